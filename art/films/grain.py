"""What the game lays over every film: grain, which also hides the video's blocks, and a shade behind the words."""
import numpy as np
from PIL import Image

from cinema.panel import GRAIN, GRAIN_MARGIN, SHADE, SHADE_HEIGHT, SHADE_WIDTH
from cinema.shot import HEIGHT, WIDTH
from workshop import job

TILE = 166  # it repeats within the reach of the PNG's packing, and too often to be noticed

# Dark grains show on what is bright, and bright ones, fainter, on what is dark.
GRAINS = np.uint8([(0, 0, 0, 17), (0, 0, 0, 8), (0, 0, 0, 0), (255, 255, 255, 2), (255, 255, 255, 4)])

rows = np.random.default_rng(1).integers(len(GRAINS), size=(HEIGHT + GRAIN_MARGIN, TILE))
Image.fromarray(GRAINS[np.tile(rows, (WIDTH + GRAIN_MARGIN) // TILE)]).save(job.out(GRAIN), optimize=True)

down, across = np.ogrid[-1:1:1j * SHADE_HEIGHT, -1:1:1j * SHADE_WIDTH]
shade = np.zeros((SHADE_HEIGHT, SHADE_WIDTH, 4), np.uint8)
shade[..., 3] = 218 * (1 - np.abs(down) ** 2.5) ** 3 * (1 - across ** 4) ** 3
Image.fromarray(shade).save(job.out(SHADE), optimize=True)
