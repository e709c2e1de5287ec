"""The views of a set. A script calls their methods to make zones, items, finds, states and pieces of its things."""
import dataclasses
import difflib
import functools
import inspect
import re

from studio.camera import SCREEN
from studio.paint import Look
from studio.thing import Thing
from workshop.job import Mistake

# Strips of the screen for exits that the picture can't show. None of them touches the raised ends of the bar. In BELOW,
# only the floor is clickable.
BELOW, LEFT, RIGHT = (204, 552, 872, 168), (0, 120, 60, 340), (1220, 120, 60, 340)
INSTRUCTION, EXIT = (140, 0, 1000, 34), (31, 506, 130, 44)  # the areas of a board's instruction and exit plate
MEANINGFUL = ("label_", "zone_", "item_", "Shape_", "Labels_", "bg_", "shadow_", "drag_", "drug_", "_Parts")


@dataclasses.dataclass(eq=False)
class Layer:
    """A node of the panel. A layer with `after` is rendered in that state, and only visible in it."""

    kind: str
    name: str
    things: tuple = ()
    changes: tuple = ()
    after: "Layer" = None
    hidden: bool = False
    attributes: dict = dataclasses.field(default_factory=dict)
    details: dict = dataclasses.field(default_factory=dict)

    def states(self):
        """Returns the states on which this layer builds, the first one first."""
        return [*self.after.states(), self.after] if self.after else []


@functools.cache
def _options(kind):
    operations = [operation for _, operation in inspect.getmembers(kind, inspect.isfunction)]
    return {option for operation in operations for option in inspect.signature(operation).parameters}


class Scene:
    """A scene of the game, named like its panel. `given` are changes to the set for this view alone.

    All methods turn further keywords into attributes of the node. Layers are drawn in the order of the script."""

    all = []
    frame = SCREEN
    floor_sort = 0
    music = None  # by default, the music of its chapter

    def __init__(self, name, camera, look=Look(), given=(), music=None, **attributes):
        if any(name == other.name for other in Scene.all):
            raise Mistake(f'the view "{name}" exists twice')
        self.name, self.camera, self.look, self.given = name, camera.use(), look, tuple(given)
        self.attributes, self.layers, self.effects, self.tracks = attributes, [], {f"Main_{name}": (None, [])}, {}
        self._refuse_misspelt(name, attributes)
        opens_over_a_scene = "ZoomPositionX" in attributes  # a close-up has no music: the scene's would not resume
        self.music = music or (None if opens_over_a_scene else self.music or name.partition("_")[0])
        Scene.all.append(self)

    def zone(self, name, *things, after=None, apart=False, first=False, **attributes):
        """Makes the visible parts of these things clickable, and also the space between them unless they are `apart`.

        Instead of things, you can pass strips of the screen: BELOW, LEFT, RIGHT or others. Where two zones overlap, the
        smaller one gets the click. Set `first` if the larger one should get it, because it stands in front of the
        other."""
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
        """Any other thing that appears or disappears, with its shadow."""
        return self._add(Layer("sprite", name, (thing,), (), after, hidden, attributes))

    def state(self, name, *changes, after=None, hidden=True, **attributes):
        """A patch that shows only what these changes affect."""
        self._demand(changes and all(map(callable, changes)), name, "needs changes, such as door.turned(z=80)")
        return self._add(Layer("state", name, (), changes, after, hidden, attributes))

    def dial(self, name, thing, *changes, hidden=False):
        """A dial of a code lock. Position 0 is the thing as it stands, and each change adds another position."""
        return self._add(Layer("dial", name, (thing,), changes, hidden=hidden))

    def marker(self, name):
        """An empty node, for a program that needs one with this name. Its picture is part of the background."""
        return self._add(Layer("marker", name))

    def place(self, name, thing, **attributes):
        """An invisible node with the origin and the size of this thing, for a slot, a grid or an area."""
        return self._add(Layer("place", name, (thing,), attributes=attributes))

    def card(self, name, thing):
        """The node from which a page's picture flies into the diary: at this thing, small and tilted."""
        return self._add(Layer("card", name, details={"thing": thing}))

    def glint(self, search, *things):
        """Sparkles on these things, as long as the search with this name can be played."""
        return self._add(Layer("glint", f"ho_highlight_{search}", things, attributes={"HOname": search}))

    def always(self, *plays):
        """Adds effects that run all the time: see effects.py."""
        self.effects[f"Main_{self.name}"][1].extend(plays)

    def effect(self, name, *plays, seconds=None):
        """A panel of effects that the program or an action starts. Without `seconds`, it lasts until it is stopped."""
        self._demand(all(name not in view.effects for view in Scene.all), name, "exists twice")
        self.effects[name] = seconds, list(plays)

    def _add(self, layer):
        self._demand(all(layer.name != other.name for other in self.layers), layer.name, "exists twice")
        self._demand(all(isinstance(thing, Thing) and thing.shapes() for thing in layer.things), layer.name,
                     "needs things that have a shape")
        self._demand(not layer.after or layer.after in self.layers and layer.after.kind == "state", layer.name,
                     "needs a state of the same view as its option `after`")
        self._refuse_misspelt(layer.name, layer.attributes)
        self.layers.append(layer)
        return layer

    def _refuse_misspelt(self, name, attributes):
        """Refuses misspelt options, which would otherwise become attributes like any unknown keyword."""
        for key in attributes:
            meant = difflib.get_close_matches(key, _options(type(self)), 1, 0.85)
            self._demand(not meant, name, f'has no option "{key}"; did you mean "{"".join(meant)}"?')

    def _demand(self, holds, name, complaint):
        if not holds:
            raise Mistake(f'"{name}" of {self.name} {complaint}')


class CloseUp(Scene):
    """A smaller picture that opens over a scene. It changes its camera, so no other view can use that camera."""

    def __init__(self, name, camera, look=Look(corners=0.1, vignette=0.3), size=(800, 500), **more):
        super().__init__(name, camera, look, ZoomPositionX=0, ZoomPositionY=0, **more)
        self._demand(size[0] <= 900 and size[1] <= 540, "size", "is more than 900 x 540")
        self.frame = (640 - size[0] // 2, 320 - size[1] // 2, *size)
        camera.confine(self.frame)


class Still(Scene):
    """A picture that only films show, with its states. None of it goes into data/."""


class Search(Scene):
    """A hidden-object picture. Its attributes `goto` and `items` name the next place and the rewards."""

    music = "Search"

    def __init__(self, name, camera, look=Look(corners=0.12, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)

    def find(self, name, thing, after=None):
        """A find. Its name up to the first "_" is the word on the list: "coin_1" and "coin_2" are one entry."""
        self._demand(not any(part in name for part in MEANINGFUL), name,
                     "has a name that is reserved for another kind of node")
        return self._add(Layer("find", name, (thing,), after=after))

    def _add(self, layer):
        if layer.kind in ("state", "sprite", "marker"):
            self._demand(layer.name.startswith(("bg_", "drag_")), layer.name,
                         'must begin with "bg_" or "drag_", otherwise it appears on the list')
        return super()._add(layer)


class Board(Scene):
    """A puzzle. Build it in its solved state, and look at it with `Camera.facing`."""

    floor_sort = -200  # pieces in their places get sort values below 0, and must stay above the background
    music = "Puzzle"

    def __init__(self, name, camera, look=Look(corners=0.05, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)
        self.effects = {}

    def piece(self, name, thing, shadow=True, area=None, glow=None, tip=None, count_at=None, hidden=False,
              radii=None, **attributes):
        """A whole thing that the puzzle moves or turns about its origin. With `area`, it gets the size of that thing.

        The thing `glow` shines in an animation that the puzzle turns on and off. `tip` is the point at which a tool
        works. On a pile, the puzzle writes a number, `count_at` pixels (right, down) from the origin. A ring can be
        grabbed between its two `radii`."""
        details = {"shadow": shadow, "area": area, "glow": glow, "tip": tip, "count_at": count_at, "radii": radii}
        return self._add(Layer("piece", name, (thing,), hidden=hidden, attributes=attributes, details=details))

    def switch(self, name, thing, *changes, font=None, area=None, **attributes):
        """A thing with several positions. The first is the thing as it stands, and each change adds another.

        Clicks count where the thing is in its first position, or on the thing `area`. With a `font`, the puzzle can
        write on it, at its origin."""
        details = {"font": font, "area": area}
        return self._add(Layer("switch", name, (thing,), changes, attributes=attributes, details=details))

    def digit(self, name, thing, colour=(1, 0.45, 0.12)):
        """Ten glowing digits as tall as this thing, of which the puzzle shows one. Their sort values are 0 to 9."""
        return self._add(Layer("digit", name, details={"thing": thing, "colour": colour}))

    def gather(self, name, *layers):
        """Makes these layers children of the node `name`. If there is no such node, creates an empty one."""
        parent = next((layer for layer in self.layers if layer.name == name), None) or self.marker(name)
        for layer in layers:
            layer.details["parent"] = parent

    def drawn(self, name, draw):
        """Nodes that the script makes itself: `draw(panel)` returns their controls, like the builders in panel.py."""
        return self._add(Layer("drawn", name, details={"draw": draw}))

    def jigsaw(self, thing, columns, rows, name="item_{}", starts=None):
        """Saws the picture of a flat thing into interlocking pieces, numbered from 1 and row by row.

        `starts` is {number: pixel}: only these pieces exist, and start there. Without it, all start in a heap."""
        for number in starts or ():
            self._demand(0 < number <= columns * rows, name, f"has no piece {number}")
        return self._add(Layer("jigsaw", name, (thing,), details={"columns": columns, "rows": rows, "starts": starts}))

    def instruction(self, key):
        """The one line at the top that explains the puzzle: the text ID_`key`."""
        return self._add(Layer("instruction", "instruction_bar", details={"key": key, "strips": (INSTRUCTION,)}))

    def readout(self, name, at):
        """A small plate at this pixel, on which the puzzle writes a number."""
        return self._add(Layer("readout", name, details={"at": at}))

    def exit(self, location):
        """The plate in the lower left corner that leads back to `location`."""
        return self._add(Layer("exit", f"zone_goto_{location}", details={"strips": (EXIT,)}))

    def track(self, name, *points):
        """An animation along these points of the set, or along the origins of these things."""
        self._demand(name not in self.tracks, name, "exists twice")
        self.tracks[name] = points


class CloseBoard(Board, CloseUp):
    """A puzzle that opens over its scene, as a close-up of this `size`."""

    floor_sort = 0

    def backdrop(self, name):
        """Fills the screen around the board in a replay: with the board itself, dim and out of focus."""
        return self._add(Layer("backdrop", name))
