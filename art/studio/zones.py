"""Clickable areas, made from the pixels that show a thing."""
import cv2
import numpy as np

from workshop.documents import element
from workshop.pictures import bounds, grow, without_specks

LEAST_ACROSS, FOOT = 44, 720
DRAWER = 600  # the open drawer takes the clicks from this y downwards
LEAST_EXIT = 36  # pixels: an exit needs a free square of this size, otherwise it is hard to find


def polygon(mask, least=LEAST_ACROSS, margin=3):
    """Returns a convex outline with few corners, clockwise on the screen, and at least `least` pixels wide and high."""
    hull = cv2.convexHull(cv2.findNonZero(mask.astype(np.uint8)))[:, 0]
    reach = np.maximum(margin, np.ceil((least - np.ptp(hull, axis=0)) / 2)).astype(int)
    widened = np.concatenate([hull + reach * direction for direction in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
    few = cv2.approxPolyDP(cv2.convexHull(widened.astype(np.int32)), 2, True)
    return cv2.convexHull(few, clockwise=False)[:, 0]  # clockwise on the screen: OpenCV assumes that y points up


def islands(mask, gap=16):
    """Returns the parts of the mask that lie more than `gap` pixels apart, the largest first."""
    count, numbers = cv2.connectedComponents(np.uint8(grow(mask, gap // 2)))
    return sorted((mask & (numbers == number) for number in range(1, count)), key=np.sum, reverse=True)


def floor(nearness, top=552):
    """Returns a mask of the floor in the lowest part of a picture, without the things that stand on it. `nearness` is
    an array as returned by `stills.nearness_of`.

    The nearness of level ground grows evenly down the picture. Things that stand on the ground are nearer than the
    ground behind them."""
    scale = FOOT // len(nearness)
    low = np.float32(nearness[top // scale:]) / 255
    rows, near = np.nonzero(low < 1)[0], low[low < 1]
    rng = np.random.default_rng(1)
    one, other, some = (rng.integers(len(rows), size=count) for count in (600, 600, 3000))
    slopes = (near[one] - near[other]) / np.where(rows[one] == rows[other], np.inf, rows[one] - rows[other])
    starts = near[one] - slopes * rows[one]
    fits = (np.abs(starts[:, None] + slopes[:, None] * rows[some] - near[some]) < 0.01).sum(axis=1) * (slopes > 0.0008)
    fitting = np.abs(starts[fits.argmax()] + slopes[fits.argmax()] * rows - near) < 0.012
    ground = np.polyval(np.polyfit(rows[fitting], near[fitting], 1), np.arange(len(low)))[:, None]
    stands = (low > 1.03 * ground) | (low < 0.8 * ground)
    free = ~grow(without_specks(stands, 12), 1)  # leaves and blades of grass don't count as things
    return np.pad(free.repeat(scale, axis=0).repeat(scale, axis=1), ((top, 0), (0, 0)))


def rectangles(mask, scale=4, least=800):
    """Returns rectangles that nearly fill a ragged mask, starting with the largest. Each adds at least `least`
    pixels."""
    free = mask[::scale, ::scale]
    missing, found = free.copy(), []
    while True:
        best = 0, ()
        for top in np.flatnonzero(missing.any(axis=1)):
            run, gains = free[top], np.zeros(free.shape[1], int)
            for bottom in range(top, len(free)):
                run, gains = run & free[bottom], gains + missing[bottom]
                if not run.any():
                    break
                ends = np.flatnonzero(np.diff(np.pad(np.int8(run), 1))).reshape(-1, 2)
                sums = np.concatenate([[0], gains.cumsum()])
                best = max(best, *((sums[right] - sums[left], (top, bottom + 1, left, right)) for left, right in ends))
        if best[0] * scale ** 2 < least:
            return found
        top, bottom, left, right = best[1]
        missing[top:bottom, left:right] = False
        found.append(np.zeros_like(mask))
        found[-1][top * scale:bottom * scale, left * scale:right * scale] = True


def filled(mask):
    """Returns the clickable pixels of a thing that is visible where `mask` is set."""
    area = np.zeros(mask.shape, np.uint8)
    if mask.any():
        cv2.fillConvexPoly(area, polygon(mask), 1)
    return area > 0


def is_wide_enough(area):
    """Returns whether an exit has enough room in this area while the drawer is open."""
    free = np.pad(np.uint8(area[:DRAWER]), 1)
    return cv2.erode(free, np.ones((LEAST_EXIT, LEAST_EXIT))).any()


def above_drawer(mask):
    """Returns the part of the mask that the open drawer leaves free. If there is none, returns the whole mask."""
    above = mask & (np.arange(len(mask)) < DRAWER)[:, None]
    return above if above.any() else mask


def inner_point(mask):
    """Returns a pixel deep inside the mask, as close to its middle as possible."""
    x, y, width, height = bounds(mask)
    depth = cv2.distanceTransform(np.pad(mask[y:y + height, x:x + width], 1).astype(np.uint8), cv2.DIST_L2, 3)
    deepest = np.argwhere(depth > 0.8 * depth.max())[:, ::-1] - 1
    return deepest[np.linalg.norm(deepest - (width / 2, height / 2), axis=1).argmin()] + (x, y)


def area(corners, origin=(0, 0)):
    return element("Senszone", *(element("Vector", x=x, y=y) for x, y in (corners - origin).tolist()))


def rectangle(corners, origin, sort=None):
    (left, top), (right, bottom) = corners.min(axis=0) - origin, corners.max(axis=0) - origin
    return element("Rect", xmin=round(left), ymin=round(top), xmax=round(right), ymax=round(bottom), sort=sort)


def annulus(inner, outer, sectors=24):
    """Returns a clickable ring around the origin, made of convex parts. If `inner` is 0, the ring is a full circle."""
    angles = np.linspace(0, 2 * np.pi, sectors + 1)
    directions = np.stack([np.cos(angles), np.sin(angles)], axis=1)
    parts = [[(0, 0), (outer, 0)]] if not inner else [(one * inner, one * outer, other * outer, other * inner)
                                                      for one, other in zip(directions, directions[1:])]
    return [area(np.rint(part).astype(int)) for part in parts]


def model_parts(corners, origin):
    """Returns the parts that make a model clickable inside the polygon `corners`. The model's origin is where hints
    glitter, and where an item's flight to the bar starts."""
    points = (element("Vector", id=name, x=0, y=0) for name in ("Highlight", "ItemBorn"))
    return [area(corners, origin), rectangle(corners, origin), element("Positions", *points)]
