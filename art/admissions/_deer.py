"""The bronze stag of the entrance hall, into whose mouth visitors put their pennies."""
from admissions._building import BRONZE, DARK_GLAZE, sign
from admissions._things import emerald, ruby
from kit import *


@thing
def _head():
    """Looks to the front, around the middle of its skull."""
    blob([[(0, 0.04, -0.005, 0.074), (0, -0.03, 0.008, 0.08), (0, -0.13, -0.034, 0.044), (0, -0.235, -0.068, 0.029)],
          *([(side * 0.026, 0.01, -0.04, 0.046), (side * 0.016, -0.12, -0.056, 0.028),
             (side * 0.01, -0.228, -0.076, 0.02)]
            for side in (-1, 1)),
          *([(side * 0.03, -0.08, 0.034, 0.02), (side * 0.058, -0.04, 0.042, 0.02)] for side in (-1, 1))], BRONZE)
    blob([[(-0.014, -0.25, -0.055, 0.013), (0.014, -0.25, -0.055, 0.013)],
          [(0, -0.25, -0.056, 0.014), (0, -0.257, -0.076, 0.007)]], BRONZE.but("#584028", roughness=0.7, metal=0.3))
    sockets, eyes = [], []
    for side, stone in ((-1, emerald), (1, ruby)):
        at = (side * 0.056, -0.09, 0.013)
        with Thing() as socket:
            lids = [*curves.arc(0.031, 27, 153, 8, (0, -0.014))[:-1], *curves.arc(0.031, 207, 333, 8, (0, 0.014))[:-1]]
            slab(lids, 0.014, BLACK, tilt=(0, -side * 24))
            tube(curves.upright(lids, -0.007), 0.003, GOLD, closed=True, bent=False, tilt=(0, -side * 24))
        sockets.append(socket.put(at, turn=side * 42))
        eyes.append(stone().put((at[0] + side * 0.007, at[1] - 0.008, at[2]), turn=side * 42, scale=1.0).hide())
        with Thing() as ear:
            outline = curves.smooth(curves.mirrored([(0, 0), (0.026, 0.035), (0.038, 0.085), (0.02, 0.14), (0, 0.17)]),
                                    True)
            slab(outline, 0.012, BRONZE.but("#6c6840"))
            tube(curves.upright(outline, -0.008), 0.008, BRONZE, closed=True)
        ear.put((side * 0.06, 0.03, 0.03), tilt=(0, side * 62), turn=side * 12)
        beam = [(0.035, 0.01, 0.06), (0.08, 0.03, 0.17), (0.19, 0.07, 0.29), (0.25, 0.06, 0.44), (0.2, 0.02, 0.6)]
        tines = [[(0.06, 0.02, 0.13), (0.08, -0.07, 0.17), (0.07, -0.12, 0.25)],
                 [(0.15, 0.055, 0.25), (0.12, -0.02, 0.33), (0.1, -0.04, 0.42)],
                 [(0.21, 0.07, 0.33), (0.31, 0.05, 0.38), (0.36, 0.03, 0.48)],
                 [(0.25, 0.06, 0.44), (0.3, 0.08, 0.53), (0.3, 0.07, 0.62)]]
        for points, thick in ((beam, 0.019), *((tine, 0.013) for tine in tines)):
            tube([(side * x, y, z) for x, y, z in points], (thick, thick * 0.75, 0.003), BRONZE)
        ball((0.027, 0.027, 0.012), BRONZE, (side * 0.04, 0.012, 0.078))
    ball((0.03, 0.07, 0.022), BLACK, (0, -0.1, -0.083))
    with Thing() as jaw:
        blob([[(0, 0, 0, 0.034), (0, -0.11, -0.014, 0.024), (0, -0.195, -0.028, 0.016)]], BRONZE)
    jaw.put((0, -0.03, -0.072))
    return {"sockets": sockets, "eyes": eyes, "jaw": jaw}


@thing
def deer():
    """On its plinth. It stands to the right, and looks to the front."""
    stone = MARBLE.but("#c8c8b4")
    box((1.3, 0.7, 0.12), DARK_GLAZE, (0, 0, 0.06), edge=0.02)
    box((1.16, 0.56, 0.42), stone, (0, 0, 0.33))
    box((1.28, 0.68, 0.07), stone, (0, 0, 0.575), edge=0.025)
    plate = sign("For the comfort\nof our children", 0.8, 0.3, "#b08c48", "#281c10").put((0, -0.285, 0.33))
    with Thing() as animal:
        limbs = [[(-0.33, 0, 0.72, 0.15), (-0.05, 0, 0.68, 0.145), (0.22, 0, 0.7, 0.17)],
                 [(0.25, 0, 0.74, 0.135), (0.36, -0.01, 0.93, 0.095), (0.41, -0.03, 1.1, 0.068),
                  (0.42, -0.04, 1.18, 0.06)],
                 [(-0.45, 0, 0.8, 0.035), (-0.53, 0, 0.74, 0.028)]]
        legs = [[(0.23, 0.08, 0.66, 0.08), (0.24, 0.08, 0.45, 0.042), (0.24, 0.08, 0.33, 0.03),
                 (0.24, 0.08, 0.05, 0.02)],
                [(0.25, -0.08, 0.66, 0.08), (0.37, -0.08, 0.54, 0.045), (0.48, -0.08, 0.46, 0.03),
                 (0.42, -0.08, 0.22, 0.02)],
                *([(-0.33, y, 0.7, 0.115), (-0.31 + step, y, 0.52, 0.066), (-0.43 + step, y, 0.36, 0.032),
                   (-0.42 + step * 1.5, y, 0.05, 0.02)] for y, step in ((-0.075, -0.03), (0.075, 0.1)))]
        blob(limbs + legs, BRONZE)
        for x, y, z, _ in (leg[-1] for leg in legs):
            lathe([(0, -0.05), (0.032, -0.05), (0.021, 0.01), (0, 0.02)], BRONZE, (x, y, z))
        head = _head().put((0.42, -0.07, 1.24), turn=8, tilt=(4, 0), scale=1.15)
    animal.put((0, 0, 0.61))
    return {"head": head, "animal": animal, "plate": plate}
