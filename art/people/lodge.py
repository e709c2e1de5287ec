"""The sister who is still alive, at her window.

At first only her shadow is seen, with its hands over its eyes. Then she draws the curtain aside, searches the face of a
grown man for the boy whom she knew, finds him, and smiles."""
from math import pi, sin

from kit import VELVET, surface
from kit.people import *

LINEN = VELVET.but("#d88448", dark="#c87a40", glow=0.24, roughness=0.9, stains=0, dust=0)
LEFT, RIGHT, TOP, BOTTOM = -0.63, 0.24, 2.05, 1.08
CLOTH_AT, HELD = -0.3, 1.42  # the curtain's y, in front of the woman; the height at which she holds the curtain

woman = twin("cardigan", 30)


def looking(aside=0.0, down=0.0, lid=0.0, wide=0.0, smile=0.0, brows=0.5, glad=0.0, turned=0.0, leaning=0.0):
    """Returns a pose of her face. `glad` changes only her eyes and brows."""
    return combined(standing(), looks(turned, -3, leaning), eyes(aside, down), face(
        eye_left_closure=lid, eye_left_opened_up=wide + 0.15, eye_left_slit=0.25 * glad, eyebrows_left_inner_up=brows,
        eyebrows_left_up=0.3 + 0.1 * glad, nose_left_elevation=0.25 * smile, mouth_corner_puller=0.12 + 0.66 * smile,
        mouth_retraction=0.25 * smile))


hidden = combined(standing(), looks(bowed=7), over_eyes)
# She is turned to the side, because from the front, her shadow wouldn't show the hands over her eyes.
portray("woman-uncovers", woman, {0: hidden, 0.9: standing()}, turn=58)


def holding(edge, pose):
    """Adds her right hand to a pose. It holds the edge of the curtain, at x = `edge`."""
    return combined(pose, fingers(-1, 50, thumb=60),
                    hand(-1, (edge, CLOTH_AT - 0.045, HELD), direction=(-0.6, -0.5, 0.6), palm=(0.1, -1, 0),
                         elbow=(-0.3, 1, -1)))


def curtain(body, _):
    """The curtain, drawn aside. It is drawn furthest at the height of her hand."""
    edge, folds = grip(body, -1)[0], 9

    def point(u, v):
        height = TOP + v * (BOTTOM - TOP)
        above, below = max(0, height - HELD) / (TOP - HELD), max(0, HELD - height) / (HELD - BOTTOM)
        wide = RIGHT - LEFT + (1 - 0.38 * above ** 1.5 - 0.14 * below ** 1.5) * (edge - RIGHT)
        fold = 2 * pi * folds * (u + 0.025 * sin(9 * u + 1))
        wave = sin(fold + 0.5 * sin(4 * u + 2 * v)) + 0.25 * sin(2.3 * fold + 1)
        return LEFT + wide * u, CLOTH_AT + wave * min(0.032, 0.018 * (RIGHT - LEFT) / wide), height

    surface(point, LINEN, steps=(260, 40), spread=(1.6 * (RIGHT - LEFT), TOP - BOTTOM))


DRAWING, STEPS = 0.8, 16  # seconds, and the number of steps: with fewer, her hand would rise or sink on its way
drawing = {DRAWING * step / STEPS: holding(0.2 - 0.62 * softly(step / STEPS), looking(-5, 1, turned=-5))
           for step in range(STEPS + 1)}
searches = drawing[DRAWING]
sees, finds, blinks, brightens, is_glad, smiles = (holding(-0.42, pose) for pose in (
    looking(6, 1, turned=-5), looking(wide=0.4, brows=0.8), looking(lid=1, brows=0.7), looking(glad=0.4, brows=0.7),
    looking(glad=1, smile=0.2, brows=0.6), looking(glad=1, smile=1, brows=0.6, leaning=5)))
portray("woman-finds", woman, drawing | {1.2: searches, 1.28: sees, 1.7: sees, 1.8: finds, 2.25: finds, 2.34: blinks,
                                         2.48: brightens, 2.8: is_glad, 3.6: smiles},
        near=True, low=1.27, wide=True, beside=curtain)
