"""All the small things of the kit, each over its name, to choose from."""
from kit import *

COLUMNS, STEP = 14, 0.17

builders = {name: build for name, build in vars(small).items()
            if getattr(build, "__module__", "").startswith("kit.small.") and hasattr(build, "__wrapped__")}
rows = -(-len(builders) // COLUMNS)
box((4, 0.02, 3), VELVET.but("#4c4038"), (0, 0.1, 0))
for number, (name, build) in enumerate(builders.items()):
    x, z = (number % COLUMNS - (COLUMNS - 1) / 2) * STEP, ((rows - 1) / 2 - number // COLUMNS) * STEP * 1.1
    build().hang((x, 0.09, z + 0.015), tilt=(15, 0), size=STEP * 0.84)
    lettering(name, 0.018, PAPER, (x, 0.08, z - 0.075))
fill((-1, -2, 1.5), (0, 0, 0), 60, BULB)
fill((2, -1.5, 0.5), (0, 0, 0), 25)

Scene("small_things", Camera.facing((0, 0, 0), COLUMNS * STEP), Look(corners=0.05, vignette=0))
shoot()
