"""The dry aquarium in the living room. The twin who came back filled it with presents for her sister."""
from kit import *

WIDTH, DEPTH, HEIGHT = 1.24, 0.42, 0.6
PARLOUR = wallpaper("damask", "#6c948c", "#3c6460", "#d8c090", width=0.42)  # the wall behind the aquarium
SAND = EARTH.but("#c8ac7c", dark="#94784c", tile=0.25, roughness=0.9, relief=0.6, stains=0.5)
ROCK = STONE.but("#a09488", dark="#5c5850", tile=0.25, damp=0)
KEEP = STONE.but("#c8a098", dark="#8c6c68", tile=0.15, damp=0, relief=0.5)


def _sea():
    """A picture of the sea, for the back and the sides of the aquarium."""
    sea = prints.Print(900, 440, "#2c585c")
    for step in range(14):
        sea.fill([(-1, 1), (1, 1), *((x / 20, 0.24 - step * 0.022 + 0.006 * (x % 2)) for x in range(11, -12, -1))],
                 "#7cb0a0", 0.06)
    for _ in range(46):
        x, tall = random.uniform(-0.5, 0.5), random.uniform(0.15, 0.42)
        weed = [(x + random.gauss(0, 0.012), -0.25 + tall * part / 4) for part in range(5)]
        sea.line(curves.smooth(weed), 0.008, random.choice(("#1c3c34", "#3c6844", "#58784c")), strength=0.7)
    for _ in range(40):
        sea.line(curves.arc(random.uniform(0.003, 0.008), middle=(random.uniform(-0.5, 0.5), random.uniform(0, 0.24))),
                 0.001, "#c8e0d0", True, 0.6)
    return sea.aged()


@thing
def coral(height=0.2, colour="#c87868"):
    def branch(start, direction, length, radius):
        end = start + direction * length
        tube([start, end], (radius, radius * 0.75), IVORY.but(colour, relief=0.6, roughness=0.8), sides=6)
        for side in (-1, 1) if radius > height * 0.0095 else ():
            bent = direction + Vector((side * random.uniform(0.35, 0.8), random.gauss(0, 0.2), 0.25))
            branch(end, bent.normalized(), length * random.uniform(0.65, 0.9), radius * 0.74)

    branch(Vector(), Vector((0, 0, 1)), height * 0.28, height * 0.04)


@thing
def weed(height=0.3):
    for _ in range(9):
        lean = random.gauss(0, 0.12)
        blade = [(lean * z + random.gauss(0, 0.008), random.gauss(0, 0.008), z)
                 for z in (height * random.uniform(0.6, 1) * part / 4 for part in range(5))]
        tube(sorted(blade, key=lambda point: point[2]), (0.003, 0.007, 0.001), LEAF.but("#90a058", dark="#587040"),
             sides=4)


@thing
def castle():
    box((0.24, 0.09, 0.15), KEEP, (0, 0, 0.075))
    slab([(-0.04, 0), (0.04, 0), *curves.arc(0.04, 0, 180, 10, (0, 0.06))], 0.004, BLACK, (0, -0.045, 0))
    boxes([((0.02, 0.015, 0.02), (x * 0.036, -0.038, 0.158), (0, 0, 0)) for x in range(-2, 3)], KEEP)
    for x, y, tall, roof in ((-0.125, -0.02, 0.21, True), (0.125, -0.02, 0.19, False), (0.05, 0.045, 0.29, True)):
        lathe([(0.042, 0), (0.036, tall - 0.03), (0.047, tall - 0.02), (0.047, tall), (0, tall)], KEEP, (x, y, 0))
        box((0.012, 0.01, 0.03), BLACK, (x, y - 0.034, tall - 0.06))
        if roof:
            lathe([(0.052, tall), (0, tall + 0.08)], SLATE.but("#586c84"), (x, y, 0), flutes=10)


@thing
def present(sides, colours, age=None):
    """A wrapped present with a ribbon. If it is for a birthday, the label shows the `age`."""
    width, depth, height = sides
    box(sides, pattern(random.choice(("sprigs", "trellis", "stripes")), *colours, width=0.07), (0, 0, height / 2))
    ribbon = VELVET.but(colours[1])
    box((0.012, depth + 0.002, height + 0.002), ribbon, (-width * 0.2, 0, height / 2))
    box((width + 0.002, 0.012, height + 0.002), ribbon, (0, 0, height / 2))
    if age:
        card(0.034, 0.022, printed(prints.label(age, font=prints.HAND)),
             (width * 0.2, -depth / 2 - 0.002, height * 0.6),
             tilt=(0, random.gauss(0, 10)))


def _ledge(x, z, width):
    """A flat stone on a heap of others."""
    for level in range(int(z / 0.045) + 1):
        for _ in range(2):
            box((width * random.uniform(0.4, 0.62), 0.11, 0.055), ROCK,
                (x + random.uniform(-0.22, 0.22) * width, 0.14, min(level * 0.045, z - 0.04)), edge=0.016,
                turn=random.gauss(0, 12), tilt=(0, random.gauss(0, 4)))
    box((width, 0.15, 0.022), ROCK, (x, 0.12, z - 0.011), edge=0.008)


@thing
def aquarium():
    """The aquarium, standing on the origin. `glass` is its front pane."""
    metal = BRASS.but("#a08850", dark="#3c5444", stains=0.8)
    for x, y in curves.rectangle(WIDTH, DEPTH):
        turned_post(HEIGHT, 0.016, metal, (x, y, 0))
        ball(0.02, metal, (x, y, HEIGHT + 0.025))
    for z in (0, HEIGHT):
        for side in (-1, 1):
            box((WIDTH, 0.02, 0.026), metal, (0, side * DEPTH / 2, z))
            box((0.02, DEPTH, 0.026), metal, (side * WIDTH / 2, 0, z))
        beads([(side * WIDTH / 2, -DEPTH / 2 - 0.011, z) for side in (-1, 1)], 0.004, BRASS)
    card(WIDTH, HEIGHT, printed(_sea()), (0, DEPTH / 2, HEIGHT / 2))
    for side in (-1, 1):
        card(DEPTH, HEIGHT, printed(_sea()), (side * WIDTH / 2, 0, HEIGHT / 2), turn=90)
    surface(lambda u, v: ((u - 0.5) * WIDTH, (v - 0.5) * DEPTH, 0.012 + 0.075 * v + random.gauss(0, 0.0012)), SAND,
            steps=(50, 20), spread=(WIDTH, DEPTH))
    for _ in range(130):
        x, y = random.uniform(-0.6, 0.6), random.uniform(-0.2, 0.1)
        ball(tuple(random.uniform(0.004, 0.011) for _ in range(3)),
             MARBLE.but(random.choice(("#c8b8a0", "#8c8078", "#b08478", "#68787c"))), (x, y, 0.05 + y * 0.18))
    for x, z, width in ((-0.45, 0.32, 0.3), (-0.2, 0.19, 0.26), (0.48, 0.26, 0.26)):
        _ledge(x, z, width)
    castle().put((0.14, 0.11, 0.07))
    for x, y, z, height, colour in ((-0.05, 0.17, 0.16, 0.3, "#c87868"), (0.56, 0.17, 0.25, 0.26, "#d8c0a0"),
                                    (-0.56, 0.17, 0.31, 0.22, "#a87890"), (0.33, 0.04, 0.05, 0.15, "#c89858")):
        coral(height, colour).put((x, y, z))
    for x, y, z, height in ((-0.3, 0.18, 0.18, 0.36), (0.34, 0.18, 0.08, 0.44), (-0.585, -0.08, 0.03, 0.3),
                            (0.59, -0.06, 0.03, 0.26)):
        weed(height).put((x, y, z))
    for sides, colours, age, at, turn in (
            ((0.15, 0.09, 0.08), ("#b87880", "#6c3040"), "11", (-0.45, 0.01, 0.045), 6),
            ((0.11, 0.08, 0.05), ("#c8bc98", "#3c6044"), "13", (-0.2, 0.0, 0.045), -8),
            ((0.14, 0.09, 0.07), ("#6c8878", "#c8a050"), "16", (0.46, 0.0, 0.045), -10),
            ((0.09, 0.06, 0.04), ("#8c7098", "#d8c8a8"), "19", (0.02, -0.13, 0.022), 14)):
        present(sides, colours, age).put(at, turn=turn)
    glass = card(WIDTH, HEIGHT, GLASS.but(opacity=0.1), (0, -DEPTH / 2, HEIGHT / 2)).shadowless()
    return {"glass": glass}
