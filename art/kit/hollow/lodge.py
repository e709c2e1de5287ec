"""The lodge at the gate, where the player's character lived as a child."""
from kit import *
from kit.hollow.house import roof, sash

WINDOW = (0.45, -1.55, 1.5)


def lodge(room=None):
    """The lodge, which stands on the origin. `room` is the glowing material of a lit room behind the window."""
    with Thing() as whole:
        masonry(3.2, 2.5, 3, block=(0.42, 0.2))
        roof(3.3, 3, 1.7).put((0, 0, 2.5))
        sash(0.8, 1.05, room, shutters=True).put(WINDOW)
        ivy(1.6, 3.4, stems=12).put((-0.9, -1.56, 0))
        masonry(0.55, 1.5, 0.5, block=(0.24, 0.11)).put((0.8, 0, 3.3))
    return whole
