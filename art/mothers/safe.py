"""Grandmother's safe, and the two things that she kept from everybody."""
from kit import *
from mothers._bedroom import chinoiserie, safe
from mothers._look import look


@thing
def cemetery_key():
    ring(0.036, 0.007, IRON.but("#8c8880"), (0, 0, 0.075))
    small.cross(GOLD).put((0, 0, 0.075), size=0.06)
    lathe([(0, -0.11), (0.007, -0.108), (0.007, 0.02), (0.014, 0.026), (0.007, 0.032), (0.011, 0.04)], STEEL)
    slab([(0, -0.1), (0.04, -0.1), (0.04, -0.088), (0.024, -0.088), (0.024, -0.076), (0.04, -0.076), (0.04, -0.062),
          (0, -0.062)], 0.008, STEEL)
    small.bow("#383040").put((0, -0.01, 0.028), size=0.06)


camera = Camera.facing((0, -0.13, 0), width=0.84, distance=2.2)
card(1.4, 1, chinoiserie(), (0, 0.001, 0))
strongbox = safe()
heading = prints.Print(420, 300, "#e4d8b8").write("Pell & Pell, Solicitors", (0, 0.27), 0.075, font=prints.CAPITALS)
heading.write("Madam, you ask whether\nthe word “only” binds you.\nIt does not.", (0, -0.02), 0.075, font=prints.HAND)
letter = paper(heading.aged(), 0.27, curl=0.02).put((-0.08, -0.05, -0.088), tilt=(-14, -3))
key = cemetery_key().put((0.17, -0.06, -0.085), tilt=(-12, 52))

night_sky()
fill((0.5, -1.1, 0.55), (0, 0, 0), 8, (1, 0.76, 0.5), size=0.6)
fill((-0.3, -1.3, 0.1), (0, 0, 0), 3.5, (0.6, 0.75, 1), size=0.8)

close = CloseBoard("Mothers_Safe", camera, look(0.04, vignette=0.3), size=(840, 530), controlValue=2749)
close.effect("Main_Mothers_Safe")
for place, dial in enumerate(strongbox.dials, 1):
    close.piece(f"bg_button{place}", dial)
    close.zone(f"zone_button{place}", dial, bit=4 - place)
close.place("AIAction_OpenLock", strongbox.face)  # where the hint points
opened = close.state("bg_door_open", strongbox.door.turned(z=-112))
close.item("lockeditem_Mothers_CemeteryKey", key, after=opened)
close.sprite("bg_letter", letter, after=opened)
close.card("card_letter", letter)
close.zone("zone_letter", letter, key, after=opened)
close.zone("zone_safe_door", strongbox.face)
icon("Mothers_CemeteryKey", cemetery_key(), tilt=(0, 40))
shoot()
