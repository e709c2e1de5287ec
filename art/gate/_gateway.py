"""Things at the gate: boards, a chain, the mailbox, and the load of a removal van."""
from gate._postcard import postcard
from gate._things import LOST, emblem, emblem_piece
from kit import *

POST_GREEN = IRON.but("#48685c", dark="#3c2c20", metal=0.2, tile=0.25)
SHOE = LEATHER.but("#b02c28", roughness=0.25)


@thing
def shoe(leather=SHOE):
    """A child's shoe with a strap. Its toe points to the left."""
    sole = curves.smooth([(-0.075, 0), (-0.05, 0.028), (0.01, 0.022), (0.06, 0.021), (0.075, 0), (0.06, -0.021),
                          (0.01, -0.022), (-0.05, -0.028)], closed=True)
    slab(sole, 0.01, EBONY, (0, 0, 0.005), tilt=(-90, 0))
    blob([[(-0.05, 0, 0.024, 0.022), (-0.02, 0, 0.027, 0.024)], [(-0.02, 0, 0.025, 0.022), (0.052, 0, 0.027, 0.022)]],
         leather)
    ball((0.036, 0.016, 0.008), BLACK.but(roughness=1), (0.03, 0, 0.045))
    tube([(0.012, y, z + 0.03) for y, z in curves.arc((0.024, 0.028), 0, 180, 16)], 0.004, leather)
    ball(0.006, IVORY, (0.012, -0.026, 0.035))


@thing
def mailbox():
    """The mailbox, whose door has an enamel picture. The origin is the middle of the mailbox's back. At first, twelve
    pieces of the picture lie in a `heap`, and the whole `picture` and the `letters` are hidden."""
    for side in (-1, 1):
        box((0.02, 0.24, 0.56), POST_GREEN, (side * 0.26, -0.12, 0))
        box((0.54, 0.24, 0.05), POST_GREEN, (0, -0.12, side * 0.265))
        box((0.36, 0.32, 0.022), POST_GREEN, (side * 0.155, -0.14, 0.385), tilt=(0, side * 27))
        tube([(side * 0.2, y - 0.11, z - 0.4) for y, z in curves.spiral(0.11, 1.5, 90)], 0.009, IRON)
    slab([(-0.27, 0.28), (0.27, 0.28), (0.27, 0.31), (0, 0.45), (-0.27, 0.31)], 0.24, POST_GREEN, (0, -0.12, 0))
    card(0.52, 0.56, BLACK, (0, -0.01, 0))
    small.horn().put((0, -0.25, 0.355), size=0.16)
    name = box((0.3, 0.008, 0.056), BRASS, (0, -0.245, 0.27))
    lettering("MARSH", 0.045, BLACK, (0, -0.25, 0.272), prints.CAPITALS)
    with Thing() as leaf:
        box((0.5, 0.014, 0.47), POST_GREEN, (-0.25, 0, 0))
        with Thing() as frame:
            moulding(curves.rectangle(0.45, 0.37), 0.03, 0.018, BRASS)
            emblem(0.4, worn=True).put((0, -0.002, 0))
        frame.put((-0.25, -0.007, -0.03))
        with Thing() as heap:
            for place, number in enumerate(sorted({*range(1, 21)} - {*LOST})):
                before, along = place % 2, place // 2
                emblem_piece(number).put((0.058 * along - 0.412 + 0.028 * before, -0.012 - 0.006 * before,
                                          -0.087 - 0.052 * before), tilt=(0, random.uniform(-60, 60)), size=0.085)
        picture = emblem(0.39).put((-0.25, -0.02, -0.03)).hide()
        slab(curves.rectangle(0.3, 0.04), 0.012, BRASS, (-0.25, -0.008, 0.195), holes=[curves.rectangle(0.27, 0.016)])
        card(0.28, 0.02, BLACK, (-0.25, -0.008, 0.195))
        for z in (-0.15, 0.15):
            tube([(0, -0.008, z - 0.04), (0, -0.008, z + 0.04)], 0.01, RUST)
    leaf.put((0.25, -0.245, 0))
    with Thing() as letters:
        for number in range(26):
            at = random.uniform(-0.14, 0.14), random.uniform(-0.24, -0.1), number * 0.015 - 0.21
            small.envelope(sealed=number % 4 == 0).put(at, random.gauss(0, 22),
                                                       (random.uniform(-60, -15), random.gauss(0, 14)), size=0.2)
    return {"leaf": leaf, "frame": frame, "heap": heap, "picture": picture, "letters": letters.hide(), "plate": name}


@thing
def barricade():
    """Boards, a lock and a notice in front of the gate, which is at the origin. `fallen` are the `boards` after they
    have been pried off: they lean beside the gate."""
    with Thing() as nailed:
        boards = [plank(2.4, 0.24).put((-0.1, -0.34, z), tilt=(0, slant))
                  for z, slant in ((1.62, -5), (0.76, 4), (0.34, -3))]
    with Thing() as leaning:
        fallen = [plank(1.7, 0.22).put((x, -0.68, 0.8), tilt=(-14, slant))
                  for x, slant in ((-1.95, 91), (-2.27, 88), (-2.6, 92))]
    with Thing() as lock:
        for z in (0, 0.07):
            chain([(-0.2, 0.03, z), (-0.1, -0.07, z - 0.06), (0.1, -0.07, z - 0.07), (0.2, 0.03, z + 0.02)], 0.075,
                  STEEL)
        small.padlock().put((0, -0.1, -0.2), size=0.29)
    lock.put((0, 0, 1.3))
    notice = paper(prints.label("Closed\nby order of\nDr B. Crane", width=300, height=330),
                   0.36).hang((-1.45, -0.34, 1.18), tilt=(0, 3))
    return {"nailed": nailed, "boards": boards, "leaning": leaning, "fallen": fallen, "lock": lock, "notice": notice}


def _stencil(text, width):
    return paper(prints.label(text, "#b8a47c"), width, curl=0.02)


@thing
def removal_load():
    """The chests and toys that the removal men left by the wall. The origin is at the foot of the wall."""
    chest = coffer(1.0, 0.32, 0.26, PAINT.but("#7c4030", dark="#38241c")).put((0.05, -1.2, 0), turn=-5)
    straw(0.94, 0.26).put(chest.point(z=0.15), turn=-5)
    crowbar = small.crowbar().put(chest.point(0, 0, 0.27), turn=-5, tilt=(0, -84), size=0.82)
    hamper = coffer(0.66, 0.44, 0.46, LEATHER.but("#486050", tile=0.5), BRASS).put((-0.98, -0.78, 0), turn=14)
    cushion(0.6, 0.4, 0.1, pattern("sprigs", "#8c6468", "#48503c", "#c8b090", width=0.14)).put(hamper.point(z=0.37),
                                                                                               turn=14)
    card = postcard().cut(-190, -125, 380, 250)
    news = paper(card.colour, 0.32).put(hamper.point(0, 0, 0.5), turn=6, tilt=(-42, 0))
    crate = coffer(0.6, 0.52, 0.5, PINE, DRIFTWOOD).put((1.08, -0.85, 0), turn=-16)
    straw(0.55, 0.47).put(crate.point(z=0.44), turn=-16)
    with Thing() as shoes:
        for x, leather in ((-0.19, SHOE.but("#6c3028", roughness=0.7)), (-0.09, SHOE.but("#6c3028", roughness=0.7)),
                           (0.08, SHOE), (0.18, SHOE)):
            shoe(leather).put((x, 0, 0), turn=62, tilt=(0, -20), scale=1.5)
    shoes.put(crate.point(0, -0.04, 0.5), turn=-16)
    label = _stencil("Marsh\nto be called for", 0.34).put(crate.point(0, -0.275, 0.24), turn=-16)

    prop("crate", tint="#c8c0b0").put((0.05, -0.5, 0), turn=4, size=0.56)
    horse = prop("caballito", made_of=PAINT.but("#c8bca0", tile=0.4)).put((0.12, -0.48, 0.56), turn=-8, size=0.72)
    prop("barrel", tint="#ffffff").put((1.85, -0.45, 0), size=0.85)
    prop("antiqueChair", tint="#b0a090").put((-1.75, -0.55, 0), turn=25)
    box((0.7, 0.4, 0.95), DRIFTWOOD, (2.65, -0.5, 0.47))
    spread(0.72, 0.42, 0.85, CLOTH.but("#5c6450", roughness=0.4), 0.03).put((2.65, -0.5, 0.98), turn=-6)
    suitcase = small.suitcase().put((-0.55, -0.36, 0), turn=6, size=0.56)
    framed(prints.landscape("hollow"), 0.5).stand((-1.62, -1.15, 0), tilt=(-16, 0), turn=28)
    globe = small.globe().put((1.85, -0.45, 0.85), size=0.42)
    drum = small.drum().put((1.62, -1.25, 0.02), tilt=(12, 8), size=0.32)
    lamp = lantern(42).put((-0.5, -0.05, 1.0), scale=1.3)
    return {"chest": chest, "hamper": hamper, "crate": crate, "crowbar": crowbar.hide(), "postcard": news.hide(),
            "shoes": shoes.hide(),
            "label": label, "horse": horse, "suitcase": suitcase, "globe": globe, "drum": drum, "lamp": lamp}
