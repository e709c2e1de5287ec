"""The fuse box. The coloured studs above each switch show which fuses the switch turns on and off."""
from kit import *
from sisters._hall import fuse

CIRCUITS = (("Hall", "#c84838"), ("Stairs", "#e0b040"), ("Kitchen", "#58a060"), ("Nursery", "#5888d0"))
# The fuses that each switch turns on or off. At first, only the second fuse is off, and the player needs three of the
# four switches to turn it on. The puzzle can be solved no matter which fuses are on.
SWITCHES = ((1, 2), (2, 3), (3, 4), (1, 2, 3))
COLUMNS = (-0.225, -0.075, 0.075, 0.225)


def _rotary(x):
    disc(0.046, 0.012, BRASS, (x, -0.036, -0.145))
    with Thing() as knob:
        lathe(curves.smooth([(0.04, 0), (0.038, 0.012), (0.02, 0.022), (0, 0.024)]), CHINA, tilt=(90, 0), flutes=14)
        box((0.016, 0.026, 0.074), EBONY, (0, -0.028, 0), edge=0.006)
        ball(0.005, GOLD, (0, -0.041, 0.026))
    return knob.put((x, -0.042, -0.145), tilt=(0, -45))


@thing
def fusebox():
    """The fuse box. The origin is the middle of its back."""
    box((0.7, 0.03, 0.45), MARBLE.but("#4c5054", dark="#24282c", roughness=0.4), (0, -0.015, 0))
    moulding(curves.rectangle(0.75, 0.5), 0.035, 0.06, OAK)
    fuses, lamps = [], []
    for x, (name, colour) in zip(COLUMNS, CIRCUITS):
        ring(0.024, 0.005, BRASS, (x, -0.034, 0.168))
        ball((0.021, 0.016, 0.021), CHINA.but(colour).but(tuple(prints.rgb(colour) ** 2.2 * 0.3)), (x, -0.032, 0.168))
        lamps.append(ball((0.022, 0.018, 0.022), glowing(colour, 1.7), (x, -0.032, 0.168)).hide())
        box((0.066, 0.012, 0.135), CHINA.but("#b8ac90"), (x, -0.034, 0.06), edge=0.005)
        for z in (0.017, 0.103):
            box((0.05, 0.016, 0.014), COPPER, (x, -0.044, z))
        fuses.append(fuse().put((x, -0.06, 0.06)))
        box((0.1, 0.004, 0.034), printed(prints.label(name, height=100)), (x, -0.032, -0.032))
        tube([(x + 0.03, -0.04, 0.103), (x + 0.052, -0.036, 0.13), (x + 0.05, -0.036, 0.21), (x + 0.05, -0.07, 0.25),
              (x * 0.4, -0.02, 0.32), (x * 0.2, -0.015, 0.6), (x * 0.2, -0.015, 1.4)], 0.005, ROPE.but(colour))
    for x, linked in zip(COLUMNS, SWITCHES):
        for place, number in enumerate(linked):
            at = (x + (place - (len(linked) - 1) / 2) * 0.028, -0.031, -0.08)
            ball((0.0105, 0.006, 0.0105), CHINA.but(CIRCUITS[number - 1][1], stains=0), at)
            ring(0.0115, 0.0018, BRASS, at)
    for x, z in curves.rectangle(0.64, 0.39):
        ball((0.008, 0.004, 0.008), BRASS, (x, -0.03, z))
    fuses[1].hide()
    return {"fuses": fuses, "lamps": lamps, "burnt": fuse(burnt=True).put((COLUMNS[1], -0.06, 0.06), tilt=(0, 5)),
            "knobs": [_rotary(x) for x in COLUMNS],
            "slot": card(0.09, 0.15, BLACK, (COLUMNS[1], -0.06, 0.06)).hide()}
