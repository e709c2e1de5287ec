"""What a set's script says of its pictures: which things are zones, items, finds, states and pieces."""
import dataclasses
import difflib
import functools
import inspect
import re

from studio.camera import SCREEN
from studio.paint import Look
from studio.thing import Thing
from workshop.job import Mistake

# Ways out that the picture can't show: strips of the screen, clear of the bar's ends. Of BELOW it is only the floor.
BELOW, LEFT, RIGHT = (204, 552, 872, 168), (0, 120, 60, 340), (1220, 120, 60, 340)
INSTRUCTION, EXIT = (140, 0, 1000, 34), (31, 506, 130, 44)  # what a board has over its picture
MEANINGFUL = ("label_", "zone_", "item_", "Shape_", "Labels_", "bg_", "shadow_", "drag_", "drug_", "_Parts")


@dataclasses.dataclass(eq=False)
class Layer:
    """A node of the panel. One that comes `after` a state is made with that state on, and shows only with it."""

    kind: str
    name: str
    things: tuple = ()
    changes: tuple = ()
    after: "Layer" = None
    hidden: bool = False
    attributes: dict = dataclasses.field(default_factory=dict)
    details: dict = dataclasses.field(default_factory=dict)

    def states(self):
        """The states on which it rests, the first one first."""
        return [*self.after.states(), self.after] if self.after else []


@functools.cache
def _options(kind):
    operations = [operation for _, operation in inspect.getmembers(kind, inspect.isfunction)]
    return {option for operation in operations for option in inspect.signature(operation).parameters}


class Scene:
    """A place of the game, named like its panel. `given` are changes that hold in this view alone.

    Further keywords of all operations become attributes of the node; layers are drawn in the order of the script."""

    all = []
    frame = SCREEN
    floor_sort = 0
    music = None  # that of its chapter

    def __init__(self, name, camera, look=Look(), given=(), music=None, **attributes):
        if any(name == other.name for other in Scene.all):
            raise Mistake(f'the view "{name}" is there twice')
        self.name, self.camera, self.look, self.given = name, camera.use(), look, tuple(given)
        self.attributes, self.layers, self.effects, self.tracks = attributes, [], {f"Main_{name}": (None, [])}, {}
        self._refuse_misspelt(name, attributes)
        opens_over_a_scene = "ZoomPositionX" in attributes  # whose music would not come back
        self.music = music or (None if opens_over_a_scene else self.music or name.partition("_")[0])
        Scene.all.append(self)

    def zone(self, name, *things, after=None, apart=False, first=False, **attributes):
        """Where these things are seen can be clicked, and what lies between them unless they are `apart`.

        In place of things: BELOW, LEFT, RIGHT or other strips of the screen. Where two overlap the smaller one wins,
        or what goes `first`, since it stands before the other."""
        self._demand(name.startswith("zone_"), name, 'must begin with "zone_"')
        details = {"apart": apart, "first": first}
        if things and isinstance(things[0], tuple):
            return self._add(Layer("zone", name, attributes=attributes, details=details | {"strips": things}))
        return self._add(Layer("zone", name, things, after=after, attributes=attributes, details=details))

    def item(self, name, thing, after=None, hidden=False, **attributes):
        """A thing to pick up, with its shadow."""
        self._demand(re.match("(locked)?item_", name), name, 'must begin with "item_" or "lockeditem_"')
        return self._add(Layer("item", name, (thing,), (), after, hidden, attributes))

    def sprite(self, name, thing, after=None, hidden=False, **attributes):
        """Any other thing that comes or goes, with its shadow."""
        return self._add(Layer("sprite", name, (thing,), (), after, hidden, attributes))

    def state(self, name, *changes, after=None, hidden=True, **attributes):
        """A patch of just what these changes change."""
        self._demand(changes and all(map(callable, changes)), name, "needs changes, such as door.turned(z=80)")
        return self._add(Layer("state", name, (), changes, after, hidden, attributes))

    def dial(self, name, thing, *changes, hidden=False):
        """A dial of a code lock: position 0 as it stands, and one more for each change. The lock shows one of them."""
        return self._add(Layer("dial", name, (thing,), changes, hidden=hidden))

    def marker(self, name):
        """A node without a picture, where the program asks for one that the background already shows."""
        return self._add(Layer("marker", name))

    def place(self, name, thing, **attributes):
        """An unseen node with the origin and the size of this thing: a slot, a grid, an area."""
        return self._add(Layer("place", name, (thing,), attributes=attributes))

    def card(self, name, thing):
        """Where a page's picture sets out for the diary: small and askew, at this thing."""
        return self._add(Layer("card", name, details={"thing": thing}))

    def glint(self, search, *things):
        """Sparkles on these things while that search is open."""
        return self._add(Layer("glint", f"ho_highlight_{search}", things, attributes={"HOname": search}))

    def always(self, *plays):
        """What moves in the picture all the time: see effects.py."""
        self.effects[f"Main_{self.name}"][1].extend(plays)

    def effect(self, name, *plays, seconds=None):
        """A panel for the program or an action to start. Without `seconds` it lasts until it is stopped."""
        self._demand(all(name not in view.effects for view in Scene.all), name, "is there twice")
        self.effects[name] = seconds, list(plays)

    def _add(self, layer):
        self._demand(all(layer.name != other.name for other in self.layers), layer.name, "is there twice")
        self._demand(all(isinstance(thing, Thing) and thing.shapes() for thing in layer.things), layer.name,
                     "is given something that is no thing with a shape")
        self._demand(not layer.after or layer.after in self.layers and layer.after.kind == "state", layer.name,
                     "can only come after a state of the same view")
        self._refuse_misspelt(layer.name, layer.attributes)
        self.layers.append(layer)
        return layer

    def _refuse_misspelt(self, name, attributes):
        """An unknown keyword becomes an attribute, so a slip in an option would go unseen."""
        for key in attributes:
            meant = difflib.get_close_matches(key, _options(type(self)), 1, 0.85)
            self._demand(not meant, name, f'has no option "{key}"; is it "{"".join(meant)}"?')

    def _demand(self, holds, name, complaint):
        if not holds:
            raise Mistake(f'"{name}" of {self.name} {complaint}')


class CloseUp(Scene):
    """A smaller picture that opens over a scene. It takes the camera for itself."""

    def __init__(self, name, camera, look=Look(corners=0.1, vignette=0.3), size=(800, 500), **more):
        super().__init__(name, camera, look, ZoomPositionX=0, ZoomPositionY=0, **more)
        self._demand(size[0] <= 900 and size[1] <= 540, "size", "is more than 900 x 540")
        self.frame = (640 - size[0] // 2, 320 - size[1] // 2, *size)
        camera.confine(self.frame)


class Still(Scene):
    """A picture that only a film shows, with its states. Nothing of it goes into data/."""


class Search(Scene):
    """A picture to be searched. Its attributes `goto` and `items` name the way back and the rewards."""

    music = "Search"

    def __init__(self, name, camera, look=Look(corners=0.12, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)

    def find(self, name, thing, after=None):
        """The name up to its first "_" is the word on the list: "coin_1" and "coin_2" are one entry."""
        self._demand(not any(part in name for part in MEANINGFUL), name, "would be taken for another kind of node")
        return self._add(Layer("find", name, (thing,), after=after))

    def _add(self, layer):
        if layer.kind in ("state", "sprite", "marker"):
            self._demand(layer.name.startswith(("bg_", "drag_")), layer.name,
                         'must begin with "bg_" or "drag_", or it is put on the list')
        return super()._add(layer)


class Board(Scene):
    """A puzzle. Build it solved, and see it with `Camera.facing`."""

    floor_sort = -200  # pieces that are in place sink below 0
    music = "Puzzle"

    def __init__(self, name, camera, look=Look(corners=0.05, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)
        self.effects = {}

    def piece(self, name, thing, shadow=True, area=None, glow=None, tip=None, count_at=None, hidden=False,
              radii=None, **attributes):
        """The whole thing, to be moved or turned; its origin is the pivot. It measures as much as the thing `area`.

        The thing `glow` shines in a flip-book, which the puzzle turns on and off. A tool works at the point `tip`;
        on a pile the puzzle writes a figure, `count_at` pixels (right, down) from its middle. A ring is held between
        its two `radii`."""
        details = {"shadow": shadow, "area": area, "glow": glow, "tip": tip, "count_at": count_at, "radii": radii}
        return self._add(Layer("piece", name, (thing,), hidden=hidden, attributes=attributes, details=details))

    def switch(self, name, thing, *changes, font=None, area=None, **attributes):
        """A thing with positions: the first as it stands, and one more for each change.

        It takes clicks where it stands first, or on the thing `area`. With a `font` the puzzle can write on it, at its
        origin."""
        details = {"font": font, "area": area}
        return self._add(Layer("switch", name, (thing,), changes, attributes=attributes, details=details))

    def digit(self, name, thing, colour=(1, 0.45, 0.12)):
        """Ten glowing figures as tall as this thing. The sort of each is its value, and the puzzle shows one."""
        return self._add(Layer("digit", name, details={"thing": thing, "colour": colour}))

    def gather(self, name, *layers):
        """Hangs these layers under the node of this name, or under an empty one if there is none yet."""
        parent = next((layer for layer in self.layers if layer.name == name), None) or self.marker(name)
        for layer in layers:
            layer.details["parent"] = parent

    def drawn(self, name, draw):
        """Nodes that no render gives: `draw(panel)` makes their controls, as those of panel.py do."""
        return self._add(Layer("drawn", name, details={"draw": draw}))

    def jigsaw(self, thing, columns, rows, name="item_{}", starts=None):
        """Saws the picture of a flat thing into interlocking pieces, numbered from 1 and row by row.

        With `starts`, which is {number: pixel}, there are only those pieces; without it all begin in a heap."""
        for number in starts or ():
            self._demand(0 < number <= columns * rows, name, f"has no piece {number}")
        return self._add(Layer("jigsaw", name, (thing,), details={"columns": columns, "rows": rows, "starts": starts}))

    def instruction(self, key):
        """The one line at the top that explains the puzzle: the text ID_`key`."""
        return self._add(Layer("instruction", "instruction_bar", details={"key": key, "strips": (INSTRUCTION,)}))

    def readout(self, name, at):
        """A small plate at this pixel, on which the puzzle writes a figure."""
        return self._add(Layer("readout", name, details={"at": at}))

    def exit(self, location):
        """The plate that leads back there, in the lower left corner."""
        return self._add(Layer("exit", f"zone_goto_{location}", details={"strips": (EXIT,)}))

    def track(self, name, *points):
        """An animation through these points of the set, or through the origins of these things."""
        self._demand(name not in self.tracks, name, "is there twice")
        self.tracks[name] = points


class CloseBoard(Board, CloseUp):
    """A puzzle that opens over its scene, in the `size` of a close-up."""

    floor_sort = 0

    def backdrop(self, name):
        """What fills the screen round it in a replay: the board itself, dim and out of focus."""
        return self._add(Layer("backdrop", name))
