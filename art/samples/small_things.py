"""All small things of the kit to choose from, each above its name."""
from kit import *

COLUMNS, ROWS, STEP = 14, 6, 0.17

builders = [(name, build) for name, build in vars(small).items()
            if getattr(build, "__module__", "").startswith("kit.small.") and hasattr(build, "__wrapped__")]
box((4, 0.02, 3), VELVET.but("#4c4038"), (0, 0.1, 0))
for page, first in enumerate(range(0, len(builders), COLUMNS * ROWS), 1):
    with Thing() as case:
        for number, (name, build) in enumerate(builders[first:first + COLUMNS * ROWS]):
            x, z = (number % COLUMNS - (COLUMNS - 1) / 2) * STEP, ((ROWS - 1) / 2 - number // COLUMNS) * STEP * 1.3
            build().hang((x, 0.09, z + 0.02), tilt=(15, 0), size=STEP * 0.84)
            lettering(name, 0.018, PAPER, (x, 0.08, z - 0.085))
    Scene(f"page{page}", Camera.facing((0, 0, 0), COLUMNS * STEP), Look(corners=0.05, vignette=0),
          given=[case.hide().shown()])
fill((-1, -2, 1.5), (0, 0, 0), 60, BULB)
fill((2, -1.5, 0.5), (0, 0, 0), 25)
shoot()
