"""The twins in their hiding place. One looks out and hushes the player; the other sits behind her and covers her
eyes."""
from kit.people import *
from people._floor import on_her_heels

wondering = {"eyebrows_left_inner_up": 0.6, "eyebrows_left_up": 0.3}


def on_her_lips(body):
    """Lays a finger on her lips."""
    mouth = body.carried([body.joint("oris01")], "head")[0]
    hand(-1, mouth + (-0.004, -0.05, 0.043), direction=(-0.2, 0.05, 1), palm=(0.4, 0.9, 0), elbow=(-0.9, -0.6, -1),
         part=1.75)(body)
    return fingers(-1, 76, (2, 3), thumb=70)(body)


comes = combined(standing(), looks(0, 12, 4), eyes(0, 8), calm(eye_left_closure=0.2))
finds_us = combined(standing(), looks(-6, 14, 12), eyes(6, 6), calm(eye_left_opened_up=0.4, **wondering))
hushes = combined(standing(), looks(-6, 11, 8), on_her_lips, eyes(6, 6), calm(eye_left_opened_up=0.3, **wondering))
portray("twin-hushes", twin(), {0: comes, 0.5: finds_us, 1: finds_us, 1.5: hushes}, near=True)
portray("twin-hides-behind", twin(), combined(standing(), looks(0, 10), on_her_heels, over_eyes, calm()), turn=24)
