"""The kinds of views, such as scenes, close-ups, searches and boards. The script of a set (a 3D scene) calls their
methods to turn its things into zones, items, finds, states and pieces."""
import dataclasses
import difflib
import functools
import inspect
import re

from studio.camera import SCREEN
from studio.paint import Look
from studio.thing import Thing
from workshop.job import Mistake

# Strips of the screen (x, y, width, height), for exits that the picture can't show. No strip touches the raised ends of
# the bar. In BELOW, only the floor is clickable.
BELOW, LEFT, RIGHT = (204, 552, 872, 168), (0, 120, 60, 340), (1220, 120, 60, 340)
# The areas of the line that explains a puzzle, and of the plate "Back".
INSTRUCTION, EXIT = (140, 0, 1000, 34), (31, 506, 130, 44)
MEANINGFUL = ("label_", "zone_", "item_", "Shape_", "Labels_", "bg_", "shadow_", "drag_", "drug_", "_Parts")


@dataclasses.dataclass(eq=False)
class Layer:
    """A part of the view that becomes a node of its panel. If `after` is set, the layer is rendered in this state, and
    is only visible in it. But a zone also takes clicks in all other states."""

    kind: str
    name: str
    things: tuple = ()
    changes: tuple = ()
    after: "Layer" = None
    hidden: bool = False
    attributes: dict = dataclasses.field(default_factory=dict)
    details: dict = dataclasses.field(default_factory=dict)

    def states(self):
        """Returns the state `after`, preceded by all states that it requires itself."""
        return [*self.after.states(), self.after] if self.after else []


@functools.cache
def _options(kind):
    operations = [operation for _, operation in inspect.getmembers(kind, inspect.isfunction)]
    return {option for operation in operations for option in inspect.signature(operation).parameters}


class Scene:
    """A scene of the game, named like its panel. `given` are changes to the set for this view alone.

    If a method has `**attributes`, they become attributes of the node. Layers are drawn in the order in which the
    script adds them."""

    all = []
    frame = SCREEN
    floor_sort = 0
    music = None  # the default music of this kind of view; None means the chapter's music

    def __init__(self, name, camera, look=Look(), given=(), music=None, **attributes):
        if any(name == other.name for other in Scene.all):
            raise Mistake(f'the view "{name}" exists twice')
        self.name, self.camera, self.look, self.given = name, camera.use(), look, tuple(given)
        self.attributes, self.layers, self.effects, self.tracks = attributes, [], {f"Main_{name}": (None, [])}, {}
        self._refuse_misspelt(name, attributes)
        # A close-up has no music of its own, because the scene's music wouldn't return afterwards.
        opens_over_a_scene = "ZoomPositionX" in attributes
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
        """Adds an item: a thing that the player can take, with its shadow."""
        self._demand(re.match("(locked)?item_", name), name, 'must begin with "item_" or "lockeditem_"')
        return self._add(Layer("item", name, (thing,), (), after, hidden, attributes))

    def sprite(self, name, thing, after=None, hidden=False, **attributes):
        """Adds a thing that appears or disappears during the game, but that the player can't take. It is rendered with
        its shadow."""
        return self._add(Layer("sprite", name, (thing,), (), after, hidden, attributes))

    def state(self, name, *changes, after=None, hidden=True, **attributes):
        """Adds a state: a picture of everything that these changes affect. By default, it is hidden until an action
        shows it."""
        self._demand(changes and all(map(callable, changes)), name, "needs changes, such as door.turned(z=80)")
        return self._add(Layer("state", name, (), changes, after, hidden, attributes))

    def dial(self, name, thing, *changes, hidden=False):
        """Adds a dial of a code lock. Position 0 is the thing as it stands, and each change adds another position."""
        return self._add(Layer("dial", name, (thing,), changes, hidden=hidden))

    def marker(self, name):
        """Adds an empty node, for program code that expects a node with this name."""
        return self._add(Layer("marker", name))

    def place(self, name, thing, **attributes):
        """Adds an invisible node with the origin and the size of this thing. Puzzles use such nodes as slots, grids or
        areas."""
        return self._add(Layer("place", name, (thing,), attributes=attributes))

    def card(self, name, thing):
        """Adds the node from which the picture of a fact or a clue flies into the diary. At first, this picture lies on
        the thing, small and tilted."""
        return self._add(Layer("card", name, details={"thing": thing}))

    def glint(self, search, *things):
        """Adds sparkles on these things. They are visible as long as the search with this name can be played."""
        return self._add(Layer("glint", f"ho_highlight_{search}", things, attributes={"HOname": search}))

    def always(self, *plays):
        """Adds effects that run all the time. For the functions that return them, see effects.py."""
        self.effects[f"Main_{self.name}"][1].extend(plays)

    def effect(self, name, *plays, seconds=None):
        """Adds a panel of effects, which an action or the program starts. Without `seconds`, the effects run until they
        are stopped."""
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
    """A view that isn't a place of the game, with its states. Its pictures are kept in art/made/stills/, for films and
    other recipes."""


class Search(Scene):
    """A hidden-object picture. `goto` names the place where the player goes afterwards, and `items` lists the items
    that they get."""

    music = "Search"

    def __init__(self, name, camera, look=Look(corners=0.12, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)

    def find(self, name, thing, after=None):
        """Adds a find, an object that the player searches for. Its name up to the first "_" is the word on the list:
        "coin_1" and "coin_2" are one entry."""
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

    # The program gives negative sort values to pieces in their right places. The background must lie below these
    # pieces.
    floor_sort = -200
    music = "Puzzle"

    def __init__(self, name, camera, look=Look(corners=0.05, vignette=0.4), **more):
        super().__init__(name, camera, look, **more)
        self.effects = {}

    def piece(self, name, thing, shadow=True, area=None, glow=None, tip=None, count_at=None, hidden=False,
              radii=None, **attributes):
        """Adds a piece: a thing that the puzzle moves, or turns about the thing's origin. With `area`, the piece has
        the size of the thing `area`.

        The thing `glow` shines in an animation that the puzzle turns on and off. `tip` is the point at which a tool
        works, such as the end of a brush. `count_at` is the position of a number that the puzzle writes, in pixels
        (right, down) from the origin. `radii` are the inner and the outer radius of a ring: the player can only grab
        the ring itself, and not its hole."""
        details = {"shadow": shadow, "area": area, "glow": glow, "tip": tip, "count_at": count_at, "radii": radii}
        return self._add(Layer("piece", name, (thing,), hidden=hidden, attributes=attributes, details=details))

    def switch(self, name, thing, *changes, font=None, area=None, **attributes):
        """Adds a thing with several positions. The first is the thing as it stands, and each change adds another.

        The clickable area is the rectangle around the thing in its first position, or around the thing `area`. With a
        `font`, the puzzle can write on the thing, at its origin."""
        details = {"font": font, "area": area}
        return self._add(Layer("switch", name, (thing,), changes, attributes=attributes, details=details))

    def digit(self, name, thing, colour=(1, 0.45, 0.12)):
        """Adds a lamp that is as tall as this thing, and can show each digit from 0 to 9. The sort value of a digit's
        picture is the digit."""
        return self._add(Layer("digit", name, details={"thing": thing, "colour": colour}))

    def gather(self, name, *layers):
        """Makes these layers children of the node `name`. If there is no such node, creates an empty one."""
        parent = next((layer for layer in self.layers if layer.name == name), None) or self.marker(name)
        for layer in layers:
            layer.details["parent"] = parent

    def drawn(self, name, draw):
        """Adds nodes that the script makes itself: `draw(panel)` returns their controls, like the methods of `Panel` in
        panel.py."""
        return self._add(Layer("drawn", name, details={"draw": draw}))

    def jigsaw(self, thing, columns, rows, name="item_{}", starts=None):
        """Saws the picture of a flat thing into interlocking pieces, which are numbered from 1, row by row.

        `starts` is {number: pixel}: only these pieces exist, and they start at these pixels. Without `starts`, all
        pieces start in a heap."""
        for number in starts or ():
            self._demand(0 < number <= columns * rows, name, f"has no piece {number}")
        return self._add(Layer("jigsaw", name, (thing,), details={"columns": columns, "rows": rows, "starts": starts}))

    def instruction(self, key):
        """Adds the line at the top that explains the puzzle. Its text is ID_`key`."""
        return self._add(Layer("instruction", "instruction_bar", details={"key": key, "strips": (INSTRUCTION,)}))

    def readout(self, name, at):
        """Adds a small plate at this pixel, on which the puzzle writes a number."""
        return self._add(Layer("readout", name, details={"at": at}))

    def exit(self, location):
        """Adds the plate "Back" in the lower left corner, which leads to `location`."""
        return self._add(Layer("exit", f"zone_goto_{location}", details={"strips": (EXIT,)}))

    def track(self, name, *points):
        """Adds an animation that moves a node along these points of the set. If you pass a thing, its origin is
        used."""
        self._demand(name not in self.tracks, name, "exists twice")
        self.tracks[name] = points


class CloseBoard(Board, CloseUp):
    """A puzzle that opens over its scene, like a close-up."""

    floor_sort = 0

    def backdrop(self, name):
        """Adds a dim, blurred picture of the board. In a replay, this picture fills the screen behind the board."""
        return self._add(Layer("backdrop", name))
