"""Writes the panel of a view, and the models that it shows. Most positions and clickable areas are calculated from the
3D scene. The drawing order follows the order in which the script adds the layers."""
import cv2
import numpy as np

from flat.panels import CREAM, attributes, control, text
from studio import glows, zones
from studio.camera import HEIGHT, WIDTH
from studio.cutting import Cutout
from studio.effects import SORT
from studio.shot import outline
from studio.thing import Thing
from studio.views import BELOW, Search
from workshop.documents import element, once, spline
from workshop.pictures import blur

LABELS = "Labels_List"  # an empty node with this name shows the list of words of a search


def _sparkle(size, side=20):
    """Returns a star with four rays, centred on the origin."""
    down, across = np.abs(np.mgrid[-side:side + 1, -side:side + 1])
    rays = np.exp(-np.minimum(down, across) / 0.9) * (1 - np.maximum(down, across) / size).clip(0, 1)
    alpha = (rays + np.exp(-np.hypot(down, across) / (0.2 * size))).clip(0, 1) * size / side
    return Cutout.of(np.full((*alpha.shape, 3), (1, 0.94, 0.76), np.float32), np.float32(alpha), -side, -side)


def _make_child(parent, child):
    """Makes `child` a child of `parent`, at the same place on the screen."""
    for axis in "xy":
        child.set(axis, str(int(child.get(axis, 0)) - int(parent.get(axis, 0))))
    parent.append(child)


class Panel:
    def __init__(self, renderer, output):
        self.renderer, self.view, self.output = renderer, renderer.view, output
        self.models = {}  # {layer: (its model, its position)}, for the effects

    def write(self):
        view, renderer = self.view, self.renderer
        sprite = self.output.sprite("background", renderer.background(), view.frame[:2], sort=view.floor_sort)
        controls = [control("bg_background", self.output.model("background", sprite), view.frame[:2])]
        controls += self._controls(None)
        controls += self.zone_controls()
        if isinstance(view, Search):
            controls.append(control(LABELS))
        self.output.panels.append(element("Panel", *attributes(**view.attributes), *controls, name=view.name,
                                          music=view.music))
        for name, points in view.tracks.items():
            places = view.camera.project([point.point() if isinstance(point, Thing) else point for point in points])
            keys = [tuple(place) for place in places.round().astype(int).tolist()]
            self.output.animations.append(once(name, spline("position", 1, keys)))

    def zone_controls(self):
        return [self._clickable(layer) for layer in self.renderer.zones_in_turn()]

    def _controls(self, state):
        builders = {"state": self._state, "item": self._sprite, "sprite": self._sprite, "find": self._find,
                    "piece": self._piece, "switch": self._switch, "jigsaw": self._jigsaw, "place": self._place,
                    "card": self._card, "instruction": self._instruction, "exit": self._exit,
                    "glint": self._glint, "backdrop": self._backdrop, "readout": self._readout, "digit": self._digit,
                    "dial": self._dial,
                    "marker": lambda layer: [control(layer.name)], "drawn": lambda layer: layer.details["draw"](self)}
        built = {layer: list(builders[layer.kind](layer)) for layer in self.view.layers
                 if layer.after is state and layer.kind != "zone"}
        for layer in [layer for layer in built if "parent" in layer.details]:
            for child in built.pop(layer):
                _make_child(built[layer.details["parent"]][0], child)
        return [each for controls in built.values() for each in controls]

    def _control(self, layer, parts, at=(0, 0), children=()):
        model = self.output.model(layer.name, *parts) if parts else None
        self.models[layer] = model, at
        values = dict(layer.attributes)
        own = {key: values.pop(key, None) for key in ("data", "animation") if key in values and layer.kind != "zone"}
        return control(layer.name, model, at, *attributes(**values), *children, hide=layer.hidden or None, **own)

    def _picture(self, layer, origin=(0, 0)):
        return self.output.sprite(layer.name, self.renderer.cutouts[layer], origin, sort=self.renderer.sort(layer))

    def _shadow(self, layer, origin):
        shadow, sort = self.renderer.shadows[layer], self.renderer.sort(layer, shadow=True)
        return shadow and self.output.sprite(f"shadow_{layer.name}", shadow, origin, sort=sort)

    def _outlined(self, layer):
        """Returns the layer's visible pixels as a list of masks, one for each separate outline."""
        seen = self.renderer.seen[layer]
        return zones.islands(seen) if layer.details.get("apart") else [seen]

    def _clickable(self, layer, pictures=lambda origin: [], least=zones.LEAST_ACROSS):
        if BELOW in layer.details.get("strips", ()):
            return self._exit_below(layer)
        seen, *others = self._outlined(layer)
        origin = zones.inner_point(seen)
        corners = zones.polygon(seen, least)
        further = [zones.area(zones.polygon(other, least), origin) for other in others]
        return self._control(layer, pictures(origin) + further + zones.model_parts(corners, origin), origin)

    def _exit_below(self, layer):
        """Makes the zone of an exit at the lower edge (BELOW): several rectangles that fill the floor.

        The zone's origin lies outside all other zones and, if possible, above the open drawer."""
        taken = np.zeros((HEIGHT, WIDTH), np.uint8)
        for other in self.view.layers:
            if other.kind == "zone" and other is not layer:
                for part in self._outlined(other):
                    cv2.fillConvexPoly(taken, zones.polygon(part), 1)
        floor = self.renderer.seen[layer]
        origin = zones.inner_point(zones.above_drawer(floor & (taken == 0)))
        corners, *others = [zones.polygon(part, 0) for part in zones.rectangles(floor)]
        further = [zones.area(other, origin) for other in others]
        return self._control(layer, further + zones.model_parts(corners, origin), origin)

    def _state(self, layer):
        return [self._control(layer, [self._picture(layer)], children=self._controls(layer))]

    def _sprite(self, layer):
        return [self._clickable(layer, lambda origin: [self._picture(layer, origin), self._shadow(layer, origin)])]

    def _find(self, layer):
        """Returns the nodes of a find. The shadow is a separate node, because it stays behind when the find flies to
        the list."""
        find = self._clickable(layer, lambda origin: [self._picture(layer, origin)], least=24)
        shadow, name = self._shadow(layer, (0, 0)), f"shadow_{layer.name}"
        return [find] if shadow is None else [control(name, self.output.model(name, shadow)), find]

    def _pivot(self, layer):
        return self.view.camera.project(layer.things[0].point()).round().astype(int)

    def _piece(self, layer):
        pivot, area = self._pivot(layer), layer.details["area"]
        tip, count_at = layer.details.get("tip"), layer.details.get("count_at")
        parts = [self._picture(layer, pivot), self._glow(layer, pivot)]
        if area:
            sort = self.renderer.sort(layer) + 1 if count_at else None
            parts.append(zones.rectangle(self.view.camera.project(area.vertices()), pivot, sort))
        if radii := layer.details.get("radii"):
            camera = self.view.camera
            parts += zones.annulus(*np.multiply(radii, camera.focal / camera.distance(layer.things[0].point())))
        if tip is not None:
            x, y = (self.view.camera.project(tip) - pivot).round().tolist()
            parts.append(element("Positions", element("Vector", id="Cursor", x=x, y=y)))
        count = [text(None, "button", CREAM, x=count_at[0], y=count_at[1])] if count_at else ()
        return [self._control(layer, parts, pivot, count)]

    def _glow(self, layer, pivot):
        if not layer.details.get("glow"):
            return None
        with self.renderer.staged(None, layer.things):
            frames = glows.current(outline(self.view.camera, layer.details["glow"]))
        sort = self.renderer.sort(layer) + 1
        return element("Animation", *(self.output.sprite(layer.name, frame, pivot, sort=sort) for frame in frames),
                       fps=11)

    def _digit(self, layer):
        corners = self.view.camera.project(layer.details["thing"].vertices())
        figures = glows.figures(round(np.ptp(corners[:, 1])), layer.details["colour"])
        sprites = [self.output.sprite(layer.name, figure, sort=value, color="00FFFFFF")
                   for value, figure in enumerate(figures)]
        return [self._control(layer, sprites, (corners.min(axis=0) + corners.max(axis=0)) / 2)]

    def _switch(self, layer):
        pivot, positions = self._pivot(layer), []
        for number, cutout in enumerate(self.renderer.cutouts[layer]):
            name = f"position{number}_{layer.name.removeprefix('switch_')}"
            sprite = self.output.sprite(name, cutout, pivot, sort=self.renderer.sort(layer))
            positions.append(control(name, self.output.model(name, sprite), hide=number > 0 or None))
        swept = layer.details["area"]
        corners = self.view.camera.project(swept.vertices()) if swept else zones.polygon(self.renderer.seen[layer])
        if font := layer.details.get("font"):  # the text is centred in its node's box, so centre the box on the pivot
            corners = np.concatenate([corners, 2 * pivot - corners])
            positions.append(text(None, font, CREAM))
        area = zones.rectangle(corners, pivot, sort=self.renderer.sort(layer) + 1 if font else None)
        return [self._control(layer, [area], pivot, positions)]

    def _dial(self, layer):
        """Returns the node of a dial. The last digit of each picture's sort value is the position that the picture
        shows."""
        pivot, first = self._pivot(layer), self.renderer.sort(layer) // 10 * 10 + 10
        sprites = [self.output.sprite(layer.name, cutout, pivot, sort=first + position)
                   for position, cutout in enumerate(self.renderer.cutouts[layer])]
        return [self._control(layer, sprites, pivot)]

    def _jigsaw(self, layer):
        starts = layer.details["starts"] or {}
        for number, cutout in enumerate(self.renderer.cutouts[layer], 1):
            if starts and number not in starts:
                continue
            height, width = cutout.alpha.shape
            name, middle = layer.name.format(number), (cutout.x + width // 2, cutout.y + height // 2)
            sprite = self.output.sprite(name, cutout, middle, sort=self.renderer.sort(layer))
            yield control(name, self.output.model(name, sprite), middle)
        for number, at in sorted(starts.items()):
            yield control(layer.name.format(number).replace("item_", "InitialPosition_"), None, at)

    def _place(self, layer):
        corners = self.view.camera.project(layer.things[0].vertices())
        return [self._control(layer, [zones.rectangle(corners, self._pivot(layer))], self._pivot(layer))]

    def _card(self, layer):
        middle = self.view.camera.project(layer.details["thing"].vertices()).mean(axis=0)
        return [control(layer.name, None, middle, sx=0.2, sy=0.2, rot=20)]

    def _instruction(self, layer):
        return [control(layer.name, "instruction_bar", (640, 24), text(layer.details["key"], "note", CREAM))]

    def _readout(self, layer):
        return [control(layer.name, "puzzle_exit", layer.details["at"], text(None, "button", CREAM))]

    def _exit(self, layer):
        return [control(layer.name, "puzzle_exit", (96, 528), text("PUZZLE_BACK", "button", CREAM))]

    def _backdrop(self, layer, shrink=8):
        x, y, width, height = self.view.frame
        board = self.renderer.without_sprites(None).picture[y:y + height, x:x + width]
        size = WIDTH // shrink, HEIGHT // shrink
        picture = 0.4 * blur(cv2.resize(board, size, interpolation=cv2.INTER_AREA), 3)
        sprite = element("Sprite", texture=self.output.file("backdrop.jpg", picture), w=size[0], h=size[1], sort=-10)
        return [control(layer.name, self.output.model(layer.name, sprite), sx=shrink, sy=shrink)]

    def _glint(self, layer, count=9):
        pixels = np.argwhere(self.renderer.seen[layer])[:, ::-1]
        places = pixels[np.random.default_rng(1).choice(len(pixels), count)]
        frames = [self.output.sprite("sparkle", _sparkle(size), sort=SORT)
                  for size in (4, 8, 13, 17, 19, 16, 12, 8, 4, 1)]
        model = self.output.model(f"{layer.name}_sparkle", element("Animation", *frames, fps=14, flag="A_ONCE"))
        sparkles = [control(f"highlight_over_{number}", model, at) for number, at in enumerate(places)]
        return [self._control(layer, [], children=sparkles)]
