"""The people in the film about the doctor's message: Mrs Marsh, who listens to it, and the child who counts."""
from kit.people import *


def leaning(body):
    """Puts her weight on the side of the table."""
    return body.turn("spine04", (0, 1, 0), 4).turn("spine02", (0, 1, 0), -2.5)


def at_the_table(*others, clasp=16):
    """Leans on the table with her left hand. The fingers of the other hand, bent by `clasp` degrees, are at her
    brooch."""
    def at_the_brooch(body):
        throat = body.unposed().hull().cast(body.joint("neck01") - (0, 0, 0.07), [(0, -1.0, 0.85)], 0.022)
        hand(-1, body.fitted(throat)[0] + (0.015, -0.06, -0.01), direction=(0.65, 0.22, 0.65), palm=(0.1, 1, 0),
             elbow=(-0.4, -0.1, -1), part=1.7)(body)
        return fingers(-1, clasp, (2, clasp - 4), (5, clasp + 8), thumb=10)(body)

    on_its_edge = hand(1, (0.35, -0.2, 1), direction=(0.7, -0.7, -0.12), palm=(0.05, 0, -1), elbow=(0.3, 0.6, -0.4))
    return combined(standing(), hips(turned=12), leaning, *others, on_its_edge, fingers(1, 6, thumb=0), at_the_brooch)


sunk = combined(shoulders(7), waist(bowed=4))  # as after a long breath
listens = at_the_table(looks(6, 14, 2), eyes(12, 14), calm(eye_left_closure=0.3, eyebrows_left_inner_up=0.5))
hopes = at_the_table(looks(13, 10, 9), eyes(9, 12), calm(eye_left_closure=0.1, eyebrows_left_inner_up=0.75))
looks_up = at_the_table(looks(-8, 1, 0), eyes(-4, -1),
                        calm(eye_left_opened_up=0.4, eyebrows_left_inner_up=0.9, eyebrows_left_up=0.35))
understands = at_the_table(looks(-21, 7, -5), eyes(-12, 10), sunk,
                           calm(eye_left_closure=0.25, eyebrows_left_inner_up=0.9, mouth_depression=0.35), clasp=26)
closes = at_the_table(looks(-17, 16, -6), eyes(-4, 8), sunk,
                      calm(eye_left_closure=1.2, eye_left_opened_up=0, eyebrows_left_inner_up=0.8,
                           mouth_compression=0.4), clasp=30)
hears = {0: listens, 0.7: hopes, 1.9: hopes, 2.5: looks_up, 3.1: looks_up, 3.9: understands, 4.3: understands,
         5.1: closes}
portray("mother-listens", mother(), hears, near=0.75, wide=True, low=0.85, blinks=True)


def one(body):
    """Raises a forefinger, to count "one"."""
    shoulder = body.carried([body.joint("upperarm01.L")], "upperarm01.L")[0]
    hand(1, shoulder + (0.06, -0.15, 0.08), direction=(0.05, -0.05, 1), palm=(-0.15, -1, 0), elbow=(0.5, 0.3, -1))(body)
    return fingers(1, 72, (2, 9), thumb=50)(body)


counts = combined(standing(), looks(4, 3), one, calm())
has_heard = combined(counts, eyes(-12, 2), calm(eyebrows_left_inner_up=0.3))
is_sure = combined(standing(), looks(4, 7), one, calm(eye_left_closure=1.2, eye_left_opened_up=0))
portray("twin-counts", twin(), {0: counts, 0.12: has_heard, 0.9: has_heard, 1.3: is_sure}, near=True)
