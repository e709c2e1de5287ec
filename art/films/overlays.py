"""Pictures that the game lays over its films: rain, and a dark band behind the words."""
import cv2
import numpy as np
from PIL import Image

from cinema.panel import RAIN, RAIN_MARGIN, SHADE, SHADE_HEIGHT, SHADE_WIDTH
from cinema.shot import HEIGHT, WIDTH
from workshop import job

streaks = np.zeros((HEIGHT + RAIN_MARGIN, WIDTH + RAIN_MARGIN), np.uint8)
for x, y, near in np.random.default_rng(2).random((420, 3)):
    top, length = np.array((x, y)) * streaks.shape[::-1], 20 + 70 * near ** 3
    cv2.line(streaks, np.int32(top), np.int32(top + (-0.14 * length, length)), 16 + 44 * near ** 2, 1, cv2.LINE_AA)
drops = np.full((*streaks.shape, 4), (200, 216, 240, 0), np.uint8)
drops[..., 3] = cv2.GaussianBlur(streaks, (3, 5), 0.5, sigmaY=1.5) & ~np.uint8(3)
Image.fromarray(drops).save(job.out(RAIN), optimize=True)

down, across = np.ogrid[-1:1:1j * SHADE_HEIGHT, -1:1:1j * SHADE_WIDTH]
shade = np.zeros((SHADE_HEIGHT, SHADE_WIDTH, 4), np.uint8)
shade[..., 3] = 218 * (1 - np.abs(down) ** 2.5) ** 3 * (1 - across ** 4) ** 3
Image.fromarray(shade).save(job.out(SHADE), optimize=True)
