"""Draws a view's overview sheet, and finds things that are too hard for the player to see or reach."""
import cv2
import numpy as np

from studio import zones
from studio.camera import HEIGHT, WIDTH
from workshop.pictures import bounds, grow

BAR = [(0, 610, 1280, 110), (0, 560, 150, 50), (1130, 560, 150, 50)]
FEWEST_PIXELS, LEAST_LENGTH, LEAST_SHOWN, LEAST_BRIGHT, LEAST_CONTRAST = 280, 28, 0.5, 0.2, 0.07
GREEN, YELLOW, RED = (90, 230, 130), (255, 220, 90), (255, 70, 60)


def bar():
    covered = np.zeros((HEIGHT, WIDTH), bool)
    for x, y, width, height in BAR:
        covered[y:y + height, x:x + width] = True
    return covered


def flaws(seen, whole, picture, is_zone):
    """Returns the flaws of a thing as texts.

    `seen` are the pixels that show the thing, `whole` those that would show it if nothing stood in front of it."""
    if not seen.any():
        return ["can't be seen"]
    found, (x, y, width, height) = [], bounds(grow(seen, 5))
    if seen.sum() < FEWEST_PIXELS or max(bounds(seen)[2:]) < LEAST_LENGTH:
        found.append(f"is too small ({seen.sum()} pixels)")
    shown = (grow(seen, 1) & whole).sum() / max(1, whole.sum())
    if shown < (LEAST_SHOWN / 2 if is_zone else LEAST_SHOWN):
        found.append(f"is too hidden ({shown:.0%} visible)")
    if (seen & bar()).sum() > seen.sum() * (0.35 if is_zone else 0.02):
        found.append("is under the bar")

    area = np.s_[y:y + height, x:x + width]
    colours, body = cv2.cvtColor(picture[area], cv2.COLOR_RGB2Lab) / 100, seen[area]
    bright = np.percentile(colours[body][:, 0], 85)
    if bright < (LEAST_BRIGHT / 2 if is_zone else LEAST_BRIGHT):
        found.append(f"is too dark ({bright:.2f})")
    elif not is_zone:
        around = np.median(colours[grow(body, 4) & ~body], axis=0)
        if np.percentile(np.linalg.norm(colours[body] - around, axis=1), 70) < LEAST_CONTRAST:
            found.append("looks too similar to its surroundings")
    return found


def _write(sheet, text, at, colour):
    for ink, thickness in (((0, 0, 0), 3), (colour, 1)):
        cv2.putText(sheet, text, [int(value) for value in at], cv2.FONT_HERSHEY_SIMPLEX, 0.42, ink, thickness,
                    cv2.LINE_AA)


def draw(picture, marks):
    """Returns the overview sheet: the picture with the outlines of `marks`. Each mark is (layer, pixels, flaws).

    Zones are labelled with their names. Other layers get numbers, which a list below the picture explains."""
    listed = [mark for mark in marks if mark[0].kind != "zone"]
    sheet = np.zeros((HEIGHT + 18 * -(-len(listed) // 6) + 10, WIDTH, 3), np.uint8)
    sheet[:HEIGHT] = np.where(bar()[..., None], picture * 0.5 + (0.2, 0, 0), picture) * 255
    number = 0
    for layer, seen, faults in marks:
        colour = RED if faults else GREEN if layer.kind == "zone" else YELLOW
        label = layer.name
        if layer.kind != "zone":
            _write(sheet, f"{number + 1} {label}", (10 + number % 6 * 210, HEIGHT + 18 + number // 6 * 18), colour)
            number += 1
            label = str(number)
        if seen.any():
            corners = zones.polygon(seen, zones.LEAST_ACROSS if layer.kind == "zone" else 0)
            cv2.polylines(sheet, [corners], True, colour, 1, cv2.LINE_AA)
            _write(sheet, label, np.maximum(corners.min(axis=0), (2, 14)) - (0, 3), colour)
    return sheet / np.float32(255)
