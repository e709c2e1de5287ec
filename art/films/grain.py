"""The grain that the game lays over every film, at another place in each frame. It also hides the video's blocks."""
import numpy as np
from PIL import Image

from cinema.panel import GRAIN, GRAIN_MARGIN
from cinema.shot import HEIGHT, WIDTH
from workshop import job

TILE = 166  # it repeats within the reach of the PNG's packing, and too often to be noticed

# Dark grains show on what is bright, and bright ones, fainter, on what is dark.
GRAINS = np.uint8([(0, 0, 0, 17), (0, 0, 0, 8), (0, 0, 0, 0), (255, 255, 255, 2), (255, 255, 255, 4)])

rows = np.random.default_rng(1).integers(len(GRAINS), size=(HEIGHT + GRAIN_MARGIN, TILE))
Image.fromarray(GRAINS[np.tile(rows, (WIDTH + GRAIN_MARGIN) // TILE)]).save(job.out(GRAIN), optimize=True)
