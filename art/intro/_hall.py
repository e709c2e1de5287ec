"""Parts of the hall that both door.py and stairs.py show. The fittings of the front door have their origin at the
middle of the door's lower edge."""
from kit import *

CHAIN, LOCK, HANDLE, PEEP_HOLE = 1.56, 1.3, 1.04, 1.66  # metres above the floor
EDGE = -0.48  # x of the door's edge with the lock
ANCHOR = EDGE - 0.07, -0.05, CHAIN
LOOSE = (ANCHOR[0], -0.06, CHAIN - 0.1), (ANCHOR[0] + 0.004, -0.06, CHAIN - 0.2)


@thing
def ironmongery():
    with Thing() as peep_hole:
        disc(0.062, 0.008, BRASS)
        beads(curves.upright(curves.arc(0.056, steps=12), -0.005), 0.006, BRASS, closed=True)
        ring(0.034, 0.008, BRASS, (0, -0.008, 0))
        ball((0.03, 0.012, 0.03), glowing("#88a8d8", 0.7))
    peep_hole.put((0, -0.006, PEEP_HOLE))
    with Thing() as lock:
        box((0.2, 0.045, 0.125), IRON, (0, -0.022, 0), edge=0.006)
        moulding(curves.rectangle(0.2, 0.125), 0.012, 0.008, BRASS, (0, -0.044, 0))
        disc(0.042, 0.008, BRASS, (0.02, -0.048, 0))
        thumb = ball((0.016, 0.02, 0.045), BRASS, (0.02, -0.068, 0))
        bolt = box((0.09, 0.02, 0.04), STEEL, (-0.09, -0.024, 0))
    lock.put((EDGE + 0.125, 0, LOCK))
    with Thing() as handle:
        plate = curves.mirrored([(0, -0.15), (0.035, -0.11), (0.026, -0.04), (0.04, 0.03), (0, 0.09)])
        slab(curves.smooth(plate, closed=True), 0.008, BRASS)
        keyhole().put((0, -0.005, -0.09))
        with Thing() as lever:
            tube([(0, 0, 0), (0, -0.05, 0), (0.03, -0.06, 0.004), (0.1, -0.06, 0.012), (0.15, -0.06, -0.004)],
                 (0.014, 0.01, 0.016), BRASS)
            ball(0.017, BRASS, (0.152, -0.06, -0.006))
    handle.put((EDGE + 0.075, -0.004, HANDLE))
    slide = slab(curves.rectangle(0.15, 0.045), 0.012, BRASS, (EDGE + 0.12, -0.026, CHAIN),
                 holes=[curves.rectangle(0.11, 0.014)])
    return {"peep_hole": peep_hole, "lock": lock, "thumb": thumb, "bolt": bolt, "handle": handle, "lever": lever,
            "slide": slide,
            # The keeper, which receives the bolt, and the staple, which holds the chain, are on the frame. So they
            # don't move with the door.
            "keeper": box((0.04, 0.05, 0.125), BRASS, (EDGE - 0.025, -0.03, LOCK), edge=0.005),
            "staple": box((0.04, 0.014, 0.075), BRASS, (ANCHOR[0], -0.035, CHAIN))}


@thing
def door_chain(*points):
    chain([ANCHOR, *points], 0.03, GOLD)
    ball(0.014, GOLD, points[-1])


def barometer():
    return framed(prints.dial("Rain . Dry .", hands=(0,)), 0.17, oval=True, frame=WALNUT)


@thing
def umbrella_stand():
    lathe([(0.11, 0), (0.12, 0.03), (0.105, 0.06), (0.105, 0.6), (0.125, 0.64), (0.1, 0.64), (0.1, 0.1)], COPPER)
    prop("umbrellaFolded", made_of=CLOTH.but("#7c4850")).put((0, 0, 0.1), tilt=(0, 5), scale=(0.35, 0.35, 1.1))
