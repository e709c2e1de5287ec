"""Things that several rooms of the ground floor show, and items that the player carries between them."""
from kit import *

HALL_LOOK = Look(shadows=(0.1, 0.095, 0.135), exposure=1.1)
NEAR = Look(shadows=(0.1, 0.095, 0.135), corners=0.12, vignette=0.35)


@thing
def umbrella(cloth=CLOTH.but("#a83c44")):
    """An umbrella, rolled up and standing on its tip. If `cloth` is None, its ribs are bare."""
    tube([(0, 0, 0), (0, 0, 0.8)], 0.006, STEEL)
    tube(curves.upright([(0, 0.72), (0, 0.84), *curves.arc(0.06, 170, -25, 8, (0.06, 0.86))]), 0.015,
         IVORY if cloth else EBONY)
    if cloth:
        lathe(curves.smooth([(0.008, 0.06), (0.035, 0.3), (0.058, 0.56), (0.04, 0.62), (0.05, 0.68)]), cloth, flutes=8,
              depth=0.45)
        ring(0.044, 0.006, BRASS, (0, 0, 0.61), tilt=(90, 0))
        return
    for x, y in curves.arc(1, steps=8):
        reach = random.uniform(0.08, 0.17)
        tube([(0, 0, 0.06), (x * reach * 0.4, y * reach * 0.4, 0.4), (x * reach, y * reach, 0.72)], 0.004, STEEL)
        tube([(0, 0, 0.7), (x * reach * 0.55, y * reach * 0.55, 0.52)], 0.003, STEEL)


@thing
def clock_key():
    """The key of the clock. It hangs by its ribbon from the origin."""
    tube(curves.upright([(0, 0), (-0.022, -0.05), (0, -0.11), (0.022, -0.05)]), 0.006, VELVET.but("#c03c48"),
         closed=True)
    small.key(GOLD).put((0, 0, -0.19), size=0.2)


@thing
def clock_hand(length=0.13, metal=BRASS):
    """A hand of a clock. It points up from its pivot, which is at the origin."""
    spade = [(0, -0.22), (0.07, -0.16), (0.025, -0.08), (0.022, 0.45), (0.1, 0.56), (0.1, 0.66), (0.025, 0.76), (0, 1)]
    slab(curves.mirrored([(x * length, z * length) for x, z in spade]), length * 0.025, metal,
         holes=[curves.arc(length * 0.045, steps=12, middle=(0, length * 0.61))])
    disc(length * 0.085, length * 0.04, metal)


@thing
def fuse(burnt=False):
    """A china cartridge between two caps, upright and centred on the origin."""
    body = CHINA.but("#30261e", dark="#0c0808", roughness=0.8) if burnt else CHINA
    lathe([(0.016, -0.036), (0.018, 0), (0.016, 0.036)], body)
    for side in (-1, 1):
        lathe([(0, 0.054), (0.018, 0.054), (0.02, 0.05), (0.02, 0.034), (0.016, 0.032)], RUST if burnt else BRASS,
              tilt=(90 - 90 * side, 0))
    if burnt:
        tube([(-0.012, -0.013, 0.024), (0.003, -0.018, 0.008), (-0.005, -0.018, -0.004), (0.011, -0.014, -0.024)],
             0.0016, BLACK, bent=False)
    else:
        lathe([(0.0186, -0.006), (0.0186, 0.006)], ENAMEL)


@thing
def kitchen_key():
    small.key(STEEL).put(size=0.1)
    tube(curves.upright([(0, 0.04), (0.02, 0.055), (0.036, 0.04)], -0.004), 0.0014, ROPE)
    small.spoon().put((0.04, -0.004, 0.005), tilt=(0, 172), size=0.075)


@thing
def frames(places, photographs, views=(), facing=-1):
    """Family pictures for a wall. `places` lists (along, height, size) for each picture. The pictures are, in turn, a
    silhouette of a twin, one of the `photographs` and one of the `views`. If `facing` is -1, the first silhouette looks
    to the left, and the next one to the right."""
    for number, (x, z, width) in enumerate(places):
        picture = (prints.silhouette("twins", facing * (-1) ** number) if number % 3 == 0 else
                   prints.photograph(photographs[number // 3]) if number % 3 == 1 else
                   prints.landscape(views[number // 3]))
        framed(picture, width * (1.5 if number % 3 == 2 else 1), oval=number % 3 == 0,
               frame=(GOLD.but(stains=0.8), EBONY)[number % 2]).put((x, -0.01, z), tilt=(0, random.gauss(0, 2.5)))


@thing
def dead_roses(height=0.3):
    small.vase(pattern("sprigs", "#d8d0c0", "#4c6490", width=0.1, roughness=0.2)).put(size=height)
    for number in range(7):
        small.rose("#b86058").put((0, 0, height * 1.15), turn=number * 51, size=height * 1.3,
                                  tilt=(random.uniform(8, 24), 0))
