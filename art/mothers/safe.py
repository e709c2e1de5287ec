"""Grandmother's safe. It contains the key of the cemetery, a solicitor's letter, and everything that she kept of her
sister Ivy."""
import numpy as np

from kit import *
from mothers._bedroom import chinoiserie, safe
from mothers._look import look
from mothers._signs import sign


@thing
def cemetery_key():
    ring(0.036, 0.007, IRON.but("#8c8880"), (0, 0, 0.075))
    small.cross(GOLD).put((0, 0, 0.075), size=0.06)
    lathe([(0, -0.11), (0.007, -0.108), (0.007, 0.02), (0.014, 0.026), (0.007, 0.032), (0.011, 0.04)], STEEL)
    slab([(0, -0.1), (0.04, -0.1), (0.04, -0.088), (0.024, -0.088), (0.024, -0.076), (0.04, -0.076), (0.04, -0.062),
          (0, -0.062)], 0.008, STEEL)
    small.bow("#383040").put((0, -0.01, 0.028), size=0.06)


@thing
def present(width, height, cloth, age):
    """A birthday present for Ivy, which was wrapped but never sent."""
    silk = VELVET.but("#d8b060", roughness=0.4, dust=0)
    box((width, 0.06, height), cloth, (0, 0, height / 2), edge=0.002)
    box((0.008, 0.062, height + 0.002), silk, (0, 0, height / 2))
    box((width + 0.002, 0.062, 0.007), silk, (0, 0, height * 0.55))
    small.bow("#d8b060").put((0, -0.033, height * 0.6), size=0.035)
    slip = prints.Print(120, 70, "#e8dcb8").write(f"Ivy, {age}", (0, 0), 0.33, font=prints.HAND)
    card(0.042, 0.0245, printed(slip.aged(0.5)), (width * 0.2, -0.036, height * 0.28),
         tilt=(0, random.uniform(-16, 16)))


@thing
def shoe():
    """A child's shoe, with its toe to the front."""
    hide = LEATHER.but("#b82820", roughness=0.25, dust=0)
    ball((0.019, 0.046, 0.004), EBONY, (0, 0, 0.004))
    ball((0.018, 0.026, 0.014), hide, (0, -0.018, 0.009))
    lathe([(0.017, 0.005), (0.016, 0.028), (0.014, 0.028), (0, 0.01)], hide, (0, 0.015, 0), scale=(1, 1.7, 1))
    tube(curves.upright(curves.arc((0.017, 0.014), 0, 180, 9, (0, 0.02)), -0.002), 0.0025, hide)
    ball(0.0035, IVORY, (0.013, -0.005, 0.03))


@thing
def plait(length):
    """A plait of hair that hangs from the origin."""
    hair = ROPE.but("#8c5028", roughness=0.4)
    for strand, thread in np.ndindex(3, 7):
        t = np.linspace(0, 1, 70)
        phase = t * 26 + strand * 2 * np.pi / 3
        x, y = curves.arc(0.0038, steps=7)[thread]
        tube(np.stack([np.sin(phase) * 0.011 * (1.1 - 0.5 * t) + x, np.sin(2 * phase) * 0.005 + y, -length * t], 1),
             0.0022, hair, sides=5)
    for _ in range(26):
        tube([(0, 0, -length), (random.gauss(0, 0.007), random.gauss(0, 0.003), -length - random.uniform(0.02, 0.035))],
             (0.002, 0.0006), hair, sides=4)
    for z in (0, -length):
        small.bow("#d02820").put((0, -0.01, z), size=0.04)


def ledger(year, height):
    spine = prints.Print(60, 300, random.choice(("#284434", "#30382c", "#204038")))
    for y in (-2.1, 0.5, 2.1):
        spine.line([(-0.5, y), (0.5, y)], 0.08, "#c8a050")
    spine.write("\n".join("WARDS"), (0, -0.8), 0.42, "#d8b860").write(year, (0, 1.3), 0.55, "#d8b860")
    return box((0.026, 0.024, height), printed(spine.aged(0.6), roughness=0.5), edge=0.003)


# The camera looks straight at the safe, so that the dials look round. To make the inside look deep, its walls converge,
# and its shelves rise towards the back.
camera = Camera.facing((0, -0.13, 0), width=0.84, distance=2.2)
slab(curves.rectangle(1.4, 1), 0.002, chinoiserie().but(repeat=(0.4, 0.514)), (0, 0.001, 0),
     holes=[curves.rectangle(0.68, 0.44)])
strongbox = safe()
QUILTED = pattern("trellis", "#6c141c", "#38080c", "#a07838", width=0.06, roughness=1)
card(0.7, 0.5, QUILTED, (0, 0.14, 0))
for side in (-1, 1):
    box((0.004, 0.27, 0.42), QUILTED, (side * 0.288, 0.015, 0), turn=side * 11)
box((0.66, 0.27, 0.004), QUILTED, (0, 0.015, 0.18), tilt=(-4, 0))
with Thing() as upper:
    box((0.64, 0.23, 0.01), MAHOGANY, (0, 0.115, -0.005))
    box((0.64, 0.004, 0.012), BRASS, (0, 0, -0.005))
    with Thing() as presents:
        for x, y, z, width, height, age, colours in (
                (-0.235, 0.07, 0, 0.1, 0.06, 11, ("sprigs", "#c8b890", "#984038")),
                (-0.23, 0.075, 0.06, 0.07, 0.05, 21, ("trellis", "#385878", "#c0b080")),
                (-0.135, 0.1, 0, 0.075, 0.1, 40, ("damask", "#486850", "#b0a060")),
                (-0.075, 0.045, 0, 0.08, 0.045, 70, ("stripes", "#c8a888", "#a04848"))):
            present(width, height, pattern(*colours, width=0.05), age).put((x, y, z), turn=random.gauss(0, 8))
    leaf = sign("ivy", 0.04).put((0.01, 0.13, 0.045), tilt=(-12, 10))
    with Thing() as shoes:
        for x, turn in ((0.035, -38), (0.083, -24)):
            shoe().put((x, 0.052, 0.004), turn=turn, tilt=(8, 0), scale=1.12)
    casket = small.casket().put((0.195, 0.09, 0), size=0.13, turn=-12)
upper.put((0, -0.09, 0.035), tilt=(11, 0))
with Thing() as lower:
    box((0.64, 0.27, 0.01), VELVET.but("#581820", tile=0.1), (0, 0.135, -0.005))
    with Thing() as ledgers:
        for number, year in enumerate("I II III IV V".split()):
            ledger(year, 0.15).put((-0.27 + 0.028 * number + 0.012 * (number == 4), 0.09, 0.075),
                                   tilt=(-8, -9 * (number == 4)))
    for number in range(4):
        small.letters().put((-0.045 + 0.006 * (-1) ** number, 0.16, 0.036 * number), turn=random.gauss(0, 9), size=0.13)
    photograph = framed(prints.photograph("iris"), 0.085).put((0.1, 0.17, 0.07), tilt=(-18, 0), turn=-10)
    tin = box((0.12, 0.08, 0.06), ENAMEL.but("#20242c"), (0.205, 0.15, 0.03), turn=-12, edge=0.004)
    lettering("MARSH", 0.014, GOLD, tin.point(0, -0.041, 0.004), turn=-12)
    for x, y, count in ((0.05, 0.07, 9), (0.085, 0.085, 5), (0.02, 0.04, 2), (-0.1, 0.04, 1), (0.19, 0.05, 1)):
        for number in range(count):
            disc(0.013, 0.0028, GOLD, (x + random.gauss(0, 0.001), y, 0.002 + 0.003 * number), tilt=(90, 0))
    small.seal().put((-0.21, 0.03, 0.012), tilt=(0, 85), size=0.07)
lower.put((0, -0.12, -0.188), tilt=(14, 0))
hair = plait(0.15).put((0.275, -0.095, 0.03))
glow = Lamp((0.06, -0.3, 0.1), 2.2, halo=0.001, gentle=0.25).hide()
heading = prints.Print(420, 300, "#e4d8b8").write("Pell & Pell, Solicitors", (0, 0.27), 0.075, font=prints.CAPITALS)
heading.write("Madam, you ask whether\nthe word “only” binds you.\nIt does not.", (0, -0.02), 0.075, font=prints.HAND)
letter = paper(heading.aged(), 0.22, curl=0.03).put((-0.045, -0.095, -0.105), tilt=(-12, -4))
key = cemetery_key().put((0.16, -0.095, -0.11), tilt=(-12, 50), scale=0.85)

night_sky()
fill((0.5, -1.1, 0.55), (0, 0, 0), 6.5, (1, 0.76, 0.5), size=0.6)
fill((-0.3, -1.3, 0.1), (0, 0, 0), 1.8, (0.6, 0.75, 1), size=0.8)

close = CloseBoard("Mothers_Safe", camera, look(0.04, vignette=0.3), size=(840, 530), controlValue=2749)
close.effect("Main_Mothers_Safe")
for place, dial in enumerate(strongbox.dials, 1):
    close.piece(f"bg_button{place}", dial)
    close.zone(f"zone_button{place}", dial, bit=4 - place)
# Hints find the lock by this node, and then point at the next dial to turn.
close.place("AIAction_OpenLock", strongbox.face)
opened = close.state("bg_door_open", strongbox.door.turned(z=-112), glow.shown())
close.item("lockeditem_Mothers_CemeteryKey", key, after=opened)
close.sprite("bg_letter", letter, after=opened)
close.card("card_letter", letter)
close.zone("zone_letter", letter, key, after=opened)
for name, kept in (("presents", presents), ("shoes", shoes), ("plait", hair), ("ledgers", ledgers),
                   ("casket", casket), ("photograph", photograph), ("leaf", leaf)):
    close.zone(f"zone_look_{name}", kept, after=opened)
close.zone("zone_safe_door", strongbox.face)
icon("Mothers_CemeteryKey", cemetery_key(), tilt=(0, 40))
shoot()
