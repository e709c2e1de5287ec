"""Who hears the doctor's message: Mrs Marsh, and the child who counts."""
from kit.people import *


def at_the_table(*others):
    on_its_edge = hand(1, (0.3, -0.16, 0.93), (0.6, -0.7, -0.1), (0.05, 0, -1), (0.5, 0.5, -0.8))
    return after(standing(), *others, on_its_edge, fingers(1, 14, thumb=10))


listens = at_the_table(looks(18, 14, 2), eyes(12, 14), calm(eye_left_closure=0.3, eyebrows_left_inner_up=0.5))
looks_up = at_the_table(looks(6, 3, 2), eyes(-2, -1),
                        calm(eye_left_opened_up=0.35, eyebrows_left_inner_up=0.9, eyebrows_left_up=0.35))
closes = at_the_table(looks(6, 9, 2), eyes(-2, 4),
                      calm(eye_left_closure=1.2, eye_left_opened_up=0, eyebrows_left_inner_up=0.7, mouth_compression=0.4))
hears = {0: listens, 2.6: listens, 3.3: looks_up, 4.2: looks_up, 4.7: closes}
portray("mother-listens", mother(), hears, near=True, low=0.85)


def one(body):
    """A finger raised."""
    shoulder = body.carried([body.joint("upperarm01.L")], "upperarm01.L")[0]
    hand(1, shoulder + (0.06, -0.15, 0.08), (0.05, -0.05, 1), (-0.15, -1, 0), (0.5, 0.3, -1))(body)
    return fingers(1, 72, (2, 2), thumb=50)(body)


counts = after(standing(), looks(4, 3), one, calm())
has_heard = after(counts, eyes(-12, 2), calm(eyebrows_left_inner_up=0.3))
is_sure = after(standing(), looks(4, 7), one, calm(eye_left_closure=1.2, eye_left_opened_up=0))
portray("twin-counts", twin(), {0: counts, 0.12: has_heard, 0.9: has_heard, 1.3: is_sure}, near=True)
