"""The house, garden and gateway of Dusk Hollow at night, which all scenes of this chapter share."""
from gate import _yard
from gate._gateway import barricade, mailbox, removal_load
from kit import *
from kit.hollow.grounds import GATE_X, GATE_Y, boundary, garden
from kit.hollow.house import house

WET_GREEN = (0.075, 0.135, 0.15)


def look(corners=0.45, **more):
    return Look(corners=corners, shadows=WET_GREEN, **more)


def by_gate(x, y, z=0):
    return GATE_X + x, GATE_Y + y, z


def night(moon, fog_from=7, front=1.0):
    """Adds a night sky with moonlight and fog. `moon` is the direction in which the moon stands, or None if it isn't in
    the picture. The fog begins `fog_from` metres from the camera. `front` is the strength of the moonlight that shines
    from the camera towards the house."""
    night_sky(moon)
    moonlight((-0.5, -0.7, -0.75), 2.2, (0.42, 0.66, 1))
    moonlight((0.55, 0.75, -0.6), front, (0.42, 0.7, 0.9))
    Fog(start=fog_from, half=24, colour="#324c58")


class Estate:
    """The house, the garden and the gateway. `burning` lists the lamps that light up their surroundings: "porch",
    "gate" or "crates". The other lamps only look lit. Leave out distant lamps, because their light only adds noise to
    the picture."""

    def __init__(self, burning):
        self.house = house(lit=("tower",), porch_watts=60)
        self.swing, self.sundial, self.bicycle = garden()
        self.swing.put((6, -5.05, 4.6), turn=-12)
        self.sundial.put((1.95, -8.9, -0.2))
        self.well = _yard.well().put((-1.5, -8.4, 0), turn=8)
        self.holly = _yard.holly().put((-3.25, -8.3, 0), turn=25)
        self.planks = [plank(1.6).put((along, -2.68, height), tilt=(0, slant))
                       for along, height, slant in ((-1.95, 1.3, 7), (-1.95, 2.25, -5), (2.15, 1.35, -8),
                                                    (2.15, 1.8, 5), (2.15, 2.2, -3))]

        with Thing() as self.gateway:
            self.gate = boundary(ajar=(0, 0), ivy_at=-2.15)
            self.barricade = barricade()
            self.mailbox = mailbox().put((1.45, -0.3, 1.32), scale=1.12)
            self.load = removal_load().put((4.15, -0.1, 0))
            tube([(-1.3, -0.28, 2.0), (-1.2, -0.5, 2.42), (-1.0, -0.7, 2.5), (-0.9, -0.72, 2.38)], 0.016, IRON)
            self.lamp = lantern(75).put((-0.9, -0.72, 2.4), scale=1.2)
        self.gateway.put(by_gate(0, 0))
        for name, lamp in (("porch", self.house.lamp), ("gate", self.lamp), ("crates", self.load.lamp)):
            lamp.light.hidden = name not in burning

        flagstones([by_gate(-30, -4.2)[:2], by_gate(30, -4.2)[:2]], width=3)
        grass(by_gate(0, -1.2), 22, 2.2, 1500, 0.16, bare=lambda x, y: -1.3 < x - GATE_X < 6.2)
        flagstones([by_gate(0.9, -2.2)[:2], by_gate(8, -2.3)[:2]], width=1.3)
        fallen_leaves(by_gate(1, -1.6, 0.005), 9, 2.4, 1300)
        for x, y, size in ((-3.1, -0.9, 0.6), (-4, -0.5, 0.8), (2.05, -0.4, 0.5), (7.3, -0.8, 0.8)):
            fern(size).put(by_gate(x, y))

    def opening(self):
        """Returns the changes that open the gate."""
        left, right = self.gate.leaves
        return left.turned(z=72), right.turned(z=-66), self.barricade.lock.gone()

    def posting(self):
        """Returns the changes that open the mailbox. They also show the letters inside, and the complete picture on its
        door."""
        return self.mailbox.leaf.turned(z=118), self.mailbox.heap.gone(), self.mailbox.picture.shown(), self.mailbox.letters.shown()
