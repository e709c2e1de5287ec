"""Areas to click, from the pixels that show a thing."""
import cv2
import numpy as np

from workshop.documents import element
from workshop.pictures import bounds, grow

LEAST_ACROSS, FOOT = 44, 720


def polygon(mask, least=LEAST_ACROSS, margin=3):
    """A convex outline of few corners, clockwise on the screen, and no narrower than `least` either way."""
    hull = cv2.convexHull(cv2.findNonZero(mask.astype(np.uint8)))[:, 0]
    reach = np.maximum(margin, np.ceil((least - np.ptp(hull, axis=0)) / 2)).astype(int)
    widened = np.concatenate([hull + reach * way for way in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
    few = cv2.approxPolyDP(cv2.convexHull(widened.astype(np.int32)), 2, True)
    return cv2.convexHull(few, clockwise=False)[:, 0]  # OpenCV's y points up


def islands(mask, gap=16):
    """Its parts that lie further apart than `gap`, the largest first."""
    count, numbers = cv2.connectedComponents(np.uint8(grow(mask, gap // 2)))
    return sorted((mask & (numbers == number) for number in range(1, count)), key=np.sum, reverse=True)


def down_to_edge(corners):
    """With the lower corners at the foot of the screen: the bar's drawer is mostly shut, and one leaves at the edge."""
    return np.where((corners[:, 1:] > corners[:, 1].mean()) & (False, True), FOOT, corners)


def heart(mask):
    """The pixel that lies deepest inside."""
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
    """A ring round the origin that can be clicked, of convex parts."""
    angles = np.linspace(0, 2 * np.pi, sectors + 1)
    ways = np.stack([np.cos(angles), np.sin(angles)], axis=1)
    parts = [[(0, 0), (outer, 0)]] if not inner else [(one * inner, one * outer, other * outer, other * inner)
                                                      for one, other in zip(ways, ways[1:])]
    return [area(np.rint(part).astype(int)) for part in parts]


def model_parts(corners, origin, outline=None):
    """What makes a model clickable within the corners, or the outline; glints and flights start at its origin."""
    points = (element("Vector", id=name, x=0, y=0) for name in ("Highlight", "ItemBorn"))
    outline = corners if outline is None else outline
    return [area(outline, origin), rectangle(corners, origin), element("Positions", *points)]
