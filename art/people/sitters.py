"""Who is on the photographs: a girl, the twins, and both of them with the child from the lodge."""
import numpy as np

from kit import *
from kit.people import HAIR, boy, girl, hand_in_hand
from studio.shot import Shot
from studio.thing import applied
from workshop import job, stills

SKIN, BROWN = (1.12, 1.1, 1.08), HAIR.but("#c08a58", dark=(0.2, 0.1, 0.05))
FROCK = CLOTH.but("#787068", stains=0, dust=0)  # green or mauve: in white, a small print shows them bare
WHITE, (left, top, width, height) = (1, 1, 1), (370, 0, 540, 720)  # as upright as a print

with Thing() as one:
    girl(SKIN, BROWN, frock=FROCK, leaning=3)
with Thing() as twins:
    hand_in_hand(SKIN, BROWN, frock=FROCK, leaning=4)
with Thing() as three:
    hand_in_hand(SKIN, BROWN, frock=FROCK, leaning=4).put((-0.16, 0, 0))
    boy(SKIN, HAIR.but("#4c3424"), turned=-8, leaning=-5).put((0.32, -0.06, -0.02))
for at, watts in (((-1.2, -4, 2), 70), ((0.3, -5, 1.1), 60), ((1.8, 2, 2.2), 60)):
    fill(at, (0, 0, 1), watts, WHITE)

for name, sitters, metres, middle in (("one", one, 0.62, 0.96), ("twins", twins, 0.72, 0.94),
                                      ("three", three, 0.95, 0.82)):
    job.say(name)
    camera = Camera((0, -6, middle), (0, 0, middle), lens=36 * 6 / metres * width / 1280)
    with applied([others.gone() for others in (one, twins, three) if others is not sitters]):
        shot = Shot(camera, Look(vignette=0, corners=0.08), (left, top, width, height), transparent=True)
    seen = np.s_[top:top + height, left:left + width]
    stills.keep_people(name, shot.picture[seen], shot.raw["cover"][seen])
