"""Parts of Grandmother's bedroom: the wallpaper, the music box with its knights, and the safe."""
import numpy as np

from flat.faces import EMBLEMS
from kit import *
from mothers._signs import COLOURS, sign

LACQUER = ENAMEL.but("#6c1418", dust=0.03, roughness=0.22)
SAFE_GREEN = ENAMEL.but("#28503c", roughness=0.35, dust=0.05)
FIGURES = "/usr/share/fonts/truetype/dejavu/DejaVuSerif-Bold.ttf"
ARMOUR = SILVER.but(metal=0.5, roughness=0.35, dust=0)
# The knights from left to right: {name: (plant, number)}. The plant and the number stand for a generation of the
# family. The knight has the colour of this plant, and carries this number on his banner.
KNIGHTS = {"Green": ("twins", "IV"), "Blue": ("laurel", "I"), "Orange": ("dahlia", "III"), "Red": ("ivy", "II")}
KEYHOLE, COUNTER = (0.165, -0.153, 0.065), (0, -0.152, 0.065)


def chinoiserie(ground="#241c1c", gold="#c89c48"):
    paper, rng = prints.Print(700, 900, ground, repeats=True), random.Random(5)
    for x, z in ((-0.25, -0.55), (0.25, 0.09)):
        bough = curves.smooth([(x - 0.14, z), (x - 0.05, z + 0.16), (x - 0.12, z + 0.34), (x + 0.04, z + 0.56)])
        paper.line(bough, 0.012, gold)
        for number, start in enumerate(bough[3::2]):
            twig = curves.smooth([start, start + (0.07 * (-1) ** number, 0.015), start + (0.15 * (-1) ** number, 0.08)])
            paper.line(twig, 0.005, gold)
            for spot in twig[4::4] + (0, 0.012):
                for petal in curves.arc(0.012, steps=5, middle=spot):
                    paper.fill(curves.arc(0.008, steps=8, middle=petal), rng.choice((gold, gold, "#b83830")))
        for motif, at, size in (("🏯", (x + 0.47, z + 0.2), 0.26), ("🕊", (x + 0.44, z + 0.5), 0.14)):
            for shift in (-1, 0, 1):
                paper.write(motif, np.add(at, (shift, 0)), size, gold, f"/usr/share/fonts/{EMBLEMS.file}")
        for ripple in range(3):
            paper.line([(x + 0.3 + step * 0.02, z + 0.04 - 0.02 * ripple + 0.005 * (-1) ** step) for step in range(17)],
                       0.004, gold)
    return printed(paper.aged(0.4), (1.0, 1.286), damp=0.3, roughness=0.5)


@thing
def knight(name):
    """A knight, 18 cm high without his `lance`. The `banner` of the lance is hidden at first."""
    plant, number = KNIGHTS[name]
    coat = ENAMEL.but(COLOURS[plant], dust=0, stains=0.1, roughness=0.35)
    lathe([(0, 0), (0.026, 0), (0.026, 0.005), (0.02, 0.009), (0, 0.009)], GOLD, flutes=10)
    lathe(curves.smooth([(0.025, 0.048), (0.02, 0.07), (0.015, 0.085), (0.021, 0.108), (0.016, 0.12), (0.006, 0.124)]),
          coat,
          flutes=8, depth=0.1)
    lathe([(0.0165, 0.081), (0.0165, 0.087)], GOLD)
    for side in (-1, 1):
        tube([(side * 0.011, 0, 0.009), (side * 0.011, -0.002, 0.034), (side * 0.009, 0, 0.06)],
             (0.0055, 0.0075, 0.009), ARMOUR)
        ball((0.006, 0.013, 0.005), ARMOUR, (side * 0.011, -0.006, 0.012))
        ball(0.0082, GOLD, (side * 0.011, -0.003, 0.035))
        ball((0.012, 0.012, 0.009), ARMOUR, (side * 0.022, 0, 0.116))
        tube([(side * 0.024, 0, 0.114), (side * 0.033, -0.002, 0.095), (side * 0.036, -0.014, 0.094)], 0.006, ARMOUR)
    lathe(curves.smooth([(0.012, 0.122), (0.0155, 0.132), (0.015, 0.148), (0.008, 0.158), (0, 0.161)]), ARMOUR)
    box((0.022, 0.008, 0.0035), BLACK, (0, -0.0125, 0.144))
    box((0.003, 0.005, 0.03), GOLD, (0, -0.0155, 0.14))
    for lean in (-0.009, 0, 0.009):
        tube([(0, 0, 0.158), (lean, 0.002, 0.175), (2 * lean, 0.014, 0.178), (2.4 * lean, 0.022, 0.16)],
             (0.003, 0.008, 0.003), coat)
    outline = curves.smooth(curves.mirrored([(0, 0.022), (0.021, 0.024), (0.021, 0.024), (0.018, -0.008), (0, -0.03),
                                             (0, -0.03)]), True)
    with Thing() as shield:
        slab(outline, 0.003, GOLD)
        slab(outline * 0.88, 0.005, IVORY.but("#ecdcb8", dust=0))
        sign(plant, 0.0165).put((0, -0.0025, 0.001))
    shield.put((0.029, -0.025, 0.086), turn=12, scale=1.3)
    with Thing() as lance:
        tube([(0, 0, 0.012), (0, 0, 0.19)], 0.0022, IVORY)
        lathe([(0.002, 0.188), (0.005, 0.194), (0, 0.212)], GOLD)
        tube([(-0.002, 0, 0.15), (-0.002, 0, 0.186)], (0.003, 0.006), coat)
        with Thing() as banner:
            slab([(0, 0.186), (0.066, 0.186), (0.056, 0.166), (0.066, 0.146), (0, 0.146)], 0.002, coat)
            lettering(number, 0.024, CHINA.but("#fff4d0", dust=0, glow=0.4), (0.029, -0.002, 0.166))
    return {"lance": lance.put((-0.037, -0.018, 0)), "banner": banner.hide()}


def knight_position(place):
    return (place - 1.5) * 0.138, -0.085, 0.118


def posing(name):
    figure = knight(name)
    figure.lance.put((-0.037, -0.018, 0.045))
    figure.banner.hidden = False
    return figure


def _tournament():
    view = prints.Print(720, 340, "#000000")
    view.pixels = prints.landscape("meadow", 720, 340)
    for x, width, top in ((-0.06, 0.035, 0.08), (0.06, 0.035, 0.08), (0, 0.1, 0.02), (0, 0.04, 0.11)):
        view.fill(curves.rectangle(width, top + 0.13, (x, (top - 0.13) / 2)), "#685848")
        view.fill(curves.rectangle(0.008, 0.018, (x, top - 0.025)), "#f0c060")
        view.fill([(x - width * 0.65, top), (x + width * 0.65, top), (x, top + 0.05)], "#883028")
    view.fill(curves.smooth([(-0.25, -0.25), (-0.1, -0.12), (0.1, -0.115), (0.26, -0.25)]), "#384028")
    return view.aged(0.8) * 0.62


@thing
def music_box():
    """The music box, 62 cm wide, with the origin in the middle of its base. `lid.turned(x=-97)` opens it."""
    box((0.62, 0.3, 0.075), LACQUER, (0, 0, 0.0525), edge=0.004)
    card(0.6, 0.28, VELVET.but("#302838"), (0, 0, 0.091), tilt=(-90, 0))
    for side in (-1, 1):
        box((0.62, 0.014, 0.04), LACQUER, (0, side * 0.143, 0.11), edge=0.002)
        box((0.014, 0.272, 0.04), LACQUER, (side * 0.303, 0, 0.11), edge=0.002)
        for y in (-0.14, 0.14):
            ball((0.024, 0.02, 0.014), GILT, (side * 0.29, y, 0.012))
        turned_post(0.11, 0.011, GILT, (side * 0.305, -0.15, 0.02))
    for x in (0.045, 0.19):
        scroll = [(0.012, -0.012), *curves.spiral(0.022, 1.5, 230, (0.05, 0.004))]
        tube(curves.upright([(x + u, 0.065 + v) for u, v in scroll], -0.151), 0.0025, GOLD)
    moulding(curves.rectangle(0.624, 0.304), 0.014, 0.005, GILT, (0, 0, 0.13), tilt=(-90, 0))
    moulding(curves.rectangle(0.57, 0.098), 0.006, 0.004, GILT, (0, -0.15, 0.07))
    for place in range(4):
        x, y, z = knight_position(place)
        lathe([(0.036, 0.09), (0.034, z - 0.002), (0, z - 0.002)], BRASS, (x, y, 0), flutes=14)
    disc(0.028, 0.003, IVORY, COUNTER)
    ring(0.029, 0.004, GOLD, COUNTER)
    x, y, z = KEYHOLE
    escutcheon = slab(curves.star(0.034, 0.025, 10), 0.004, GILT, KEYHOLE)
    disc(0.007, 0.003, BLACK, (x, y - 0.002, z + 0.005))
    box((0.006, 0.003, 0.018), BLACK, (x, y - 0.002, z - 0.006))
    lettering("This dance grows to", 0.0235, IVORY.but("#f8d890", stains=0, dust=0, glow=0.25),
              (-0.153, y + 0.002, z + 0.004), prints.ITALIC)
    with Thing() as lid:
        box((0.624, 0.304, 0.034), LACQUER, (0, -0.15, 0.019), edge=0.008)
        card(0.56, 0.26, printed(_tournament(), roughness=0.7), (0, -0.15, 0.001), tilt=(90, 0))
        moulding(curves.rectangle(0.6, 0.285), 0.022, 0.004, GILT, (0, -0.15, 0.001), tilt=(90, 0))
        card(0.54, 0.23, chinoiserie().but(repeat=(0.3, 0.386), roughness=0.25, damp=0), (0, -0.15, 0.0365),
             tilt=(-90, 0))
        moulding(curves.rectangle(0.57, 0.255), 0.016, 0.006, GILT, (0, -0.15, 0.036), tilt=(-90, 0))
    return {"lid": lid.put((0, 0.15, 0.135)), "escutcheon": escutcheon}


@thing
def dial():
    """A dial of the safe, with the digits 1 to 9. Don't move the digits: to show a digit at the top, the game turns the
    dial to a fixed angle."""
    lathe([(0.064, 0), (0.064, 0.008), (0.06, 0.01), (0, 0.01)], GOLD, flutes=18, depth=0.04, tilt=(90, 0))
    disc(0.057, 0.003, IVORY.but("#f0e4c4", dust=0, stains=0.1), (0, -0.01, 0))
    for figure in range(1, 10):
        angle = 40 + 40 * figure
        x, z = np.sin(np.radians(angle)), np.cos(np.radians(angle))
        lettering(str(figure), 0.019, BLACK.but(roughness=1), (0.042 * x, -0.012, 0.042 * z), FIGURES, tilt=(0, angle))
    lathe(curves.smooth([(0.025, 0.01), (0.023, 0.024), (0.012, 0.03), (0, 0.031)]), BRASS, flutes=9, depth=0.15,
          tilt=(90, 0))


@thing
def safe():
    """The safe, with the origin in the middle of its back. `door.turned(z=-112)` opens it."""
    moulding(curves.rectangle(0.72, 0.47), 0.045, 0.13, SAFE_GREEN,
             profile=[(0, 0), (0, 0.95), (0.15, 1), (1, 1), (1, 0)])
    for x, z in curves.evenly([*curves.rectangle(0.675, 0.425), curves.rectangle(0.675, 0.425)[0]], 0.061):
        ball(0.007, BRASS, (x, -0.13, z))
    with Thing() as leaf:
        with Thing() as face:
            box((0.625, 0.02, 0.375), SAFE_GREEN, (0, 0.008, 0), edge=0.004)
            for inset in (0.025, 0.04):
                moulding(curves.rectangle(0.625 - inset, 0.375 - inset), 0.003, 0.002, GOLD, (0, -0.002, 0))
            lettering("Hobb & Daughter", 0.032, GOLD, (0, -0.003, 0.135), prints.CAPITALS)
            dials = [dial().put(((place - 1.5) * 0.142, -0.003, 0.012)) for place in range(4)]
            for place in range(4):
                slab([(-0.012, 0.018), (0.012, 0.018), (0, 0)], 0.008, ENAMEL.but("#e03828", dust=0),
                     ((place - 1.5) * 0.142, -0.006, 0.079))
            for side in (-1, 1):
                scroll = [(0.05, 0), *curves.spiral(0.028, 1.5, 220, (0.17, 0.008))]
                tube(curves.upright([(side * u, v - 0.115) for u, v in scroll], -0.003), 0.0025, GOLD)
            disc(0.022, 0.02, BRASS, (0, -0.01, -0.115))
            tube([(-0.05, -0.026, -0.115), (0.05, -0.026, -0.115)], (0.009, 0.005, 0.009), BRASS)
            for z in (-0.12, 0, 0.12):
                tube([(-0.1, 0.026, z), (0.31, 0.026, z)], 0.011, STEEL)
            small.cog(14, 9).put((0.08, 0.04, 0))
        face.put((0.3125, 0, 0))
        for z in (-0.12, 0.12):
            tube([(-0.004, -0.006, z - 0.03), (-0.004, -0.006, z + 0.03)], 0.01, BRASS)
    return {"door": leaf.put((-0.3125, -0.132, 0)), "dials": dials, "face": face.children[0]}
