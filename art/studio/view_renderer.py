"""Renders one view, and cuts it into layers."""
import contextlib
import functools
import itertools

import cv2
import numpy as np

from studio import cutting, jigsaw, sheet, zones
from studio.camera import HEIGHT, WIDTH
from studio.cutting import Cutout
from studio.shot import SAMPLES, Shot, alone, area_of, changed_between, outline, rough_render, widened
from studio.thing import Thing, applied
from studio.views import BELOW
from workshop import job, pictures, stills
from workshop.pictures import bounds, grow

SPRITES, PIECES = ("item", "find", "sprite"), ("piece", "switch", "dial", "jigsaw")
PLATES = ("instruction", "exit")
TURNED = ("switch", "dial")  # these have a picture for each position


class ViewRenderer:
    """Renders the layers of one view. In all methods, the state None means the view without any state."""

    def __init__(self, view):
        self.view, self.camera = view, view.camera
        self.cutouts, self.shadows, self.seen, self.flaws = {}, {}, {}, {}
        self.in_frame = np.zeros((HEIGHT, WIDTH), bool)
        self.in_frame[area_of(view.frame)] = True

    def check(self):
        """Raises a Mistake if a layer lies outside the picture. Call this before the first render."""
        x, y, width, height = self.view.frame
        for layer in self.view.layers:
            with self.staged(layer.after, layer.things):
                for thing in layer.things:
                    places = self.camera.project(thing.points(500))
                    inside = ((places > (x, y)) & (places < (x + width, y + height))).all(axis=1).mean()
                    if inside < (0.05 if layer.kind in ("zone", "glint", "sprite") else 0.97):
                        raise job.Mistake(f'"{layer.name}" of {self.view.name} lies outside the picture')

    def draft(self, state=None):
        """Saves a draft of the view and its overview sheet, from a single shot with all visible layers."""
        layers = [layer for layer in self.view.layers if layer.after in (None, state) and layer.kind != "state"]
        with self.staged(state, [thing for layer in layers if not layer.hidden for thing in layer.things]):
            shot = Shot(self.camera, self.view.look, widened(self.view.frame, 16))
            self._survey([layer for layer in layers if not layer.hidden], shot)
        self._warn_of_narrow_exits()
        self._warn_of_plates()
        self._show(shot.picture * self.in_frame[..., None], state and state.name, with_sheet=True)

    def finish(self):
        for state in [None, *self._layers("state")]:
            job.say(f"{self.view.name}: {state.name if state else 'background'}")
            if state:
                self.cutouts[state] = self.state_patch(state, 1)
            self._cut_sprites(state)
            self._survey_in(state, "zone", "glint", "place", *PLATES)
        for layer in self._layers(*PIECES):
            self._cut_piece(layer)
        self._warn_of_overlaps()
        self._warn_of_narrow_exits()
        self._warn_of_plates()
        self._show(self.composed(None), None, with_sheet=True)
        for state in self._layers("state"):
            self._show(self.composed(state), state.name)
        if self._layers("find"):
            self._show(self.composed(None, without=self._layers("find")[::2]), "half")

    def survey_zones(self):
        for state in {layer.after for layer in self._layers("zone")}:
            self._survey_in(state, "zone")
        self._warn_of_narrow_exits()

    @contextlib.contextmanager
    def staged(self, state, present=(), fraction=1):
        """Inside the block, the set is in this state. If `fraction` is below 1, the changes are only partly made: a
        door is half open, for example.

        Things that get pictures of their own are hidden, except those in `present`."""
        cut = [thing for layer in self._layers(*SPRITES, *PIECES) for thing in layer.things]
        earlier = [change for other in (state.states() if state else []) for change in other.changes]
        with (applied([*self.view.given, *(thing.gone() for thing in cut), *earlier]),
              applied(state.changes if state else (), fraction),
              applied(thing.shown() for thing in present if thing in cut)):
            yield

    @functools.cache
    def without_sprites(self, state):
        """Returns a shot of the view in this state, without the things that get pictures of their own."""
        if state:
            return self._changed(state, 1, SAMPLES)
        with self.staged(None):
            return Shot(self.camera, self.view.look, widened(self.view.frame, 16))

    def state_patch(self, state, fraction):
        """Returns the patch that shows the changes of this state. If `fraction` is below 1, the changes are only partly
        made, for one frame of an animation.

        Such a frame is rendered with few samples, because it is shown too briefly for its noise to be noticed."""
        shot = self.without_sprites(state) if fraction == 1 else self._changed(state, fraction, samples=2)
        patch = cutting.patch(self.without_sprites(state.after), shot, self._region(state, fraction))
        patch.alpha *= self.in_frame[patch.area]  # otherwise, the patch's soft edge would be visible outside a close-up
        return patch

    def seen_from(self, camera, state, changes):
        """Returns the picture that another camera takes of the set, in this state and with these changes. Things that
        get pictures of their own, such as items, are missing from it."""
        with self.staged(state), applied(changes):
            return Shot(camera, self.view.look).picture

    def background(self):
        return Cutout.of(self.without_sprites(None).picture, np.float32(self.in_frame))

    def composed(self, state, without=()):
        """Returns the picture that the game will show in this state. It is composed of the same layers as in the game,
        except those in `without`."""
        on = [None, *state.states(), state] if state else [None]
        shown = [layer for layer in self.view.layers
                 if layer in on or layer.after in on and (not layer.hidden or layer.after and layer.kind != "state")]
        shown = [layer for layer in shown if layer not in without]
        drawn = [(self.sort(layer, shadow=True), self.shadows.get(layer)) for layer in shown]
        for layer in shown:
            cutouts = self.cutouts.get(layer)
            cutouts = cutouts if layer.kind == "jigsaw" else cutouts[:1] if layer.kind in TURNED else [cutouts]
            drawn += [(self.sort(layer), cutout) for cutout in cutouts]
        picture = self.without_sprites(None).picture * self.in_frame[..., None]
        for _, cutout in sorted(drawn, key=lambda pair: pair[0]):
            if cutout:
                cutout.draw_on(picture)
        return picture

    def sort(self, layer, shadow=False):
        """Returns the layer's sort value, by which the game orders what it draws. Shadows lie below all sprites of the
        same state."""
        if shadow and layer.kind in SPRITES:
            return self.sort(next(other for other in self._layers(*SPRITES) if other.after is layer.after)) - 1
        return (0 if layer.kind in PIECES else self.view.floor_sort) + 10 + 2 * self.view.layers.index(layer)

    def _changed(self, state, fraction, samples):
        """Returns a shot of this state. Renders only the region that the state changes."""
        window, over = bounds(self._region(state, fraction)), self.without_sprites(state.after)
        with self.staged(state, fraction=fraction):
            return Shot(self.camera, self.view.look, window, over, samples=samples)

    def _layers(self, *kinds):
        return [layer for layer in self.view.layers if layer.kind in kinds]

    @functools.cache
    def _rough_render(self, state, fraction):
        """Returns a rough picture of the state, and {shape: matrix} of all shapes that aren't hidden."""
        with self.staged(state, fraction=fraction):
            shapes = {part: part.matrix() for part in Thing.everything if part.is_shape and part.is_there()}
            return rough_render(self.camera), shapes

    @functools.cache
    def _region(self, state, fraction):
        (before, stood), (after, stands) = self._rough_render(state.after, 1), self._rough_render(state, fraction)
        region = changed_between(before, after)
        moved = [part for part in stood | stands if stood.get(part) != stands.get(part)]
        for moment, shapes, how_far in ((state.after, stood, 1), (state, stands, fraction)):
            # Add the outlines of changed things, because the rough pictures miss small ones.
            with self.staged(moment, fraction=how_far):
                for part in (part for part in moved if part in shapes):
                    region |= outline(self.camera, part)
        region = grow(region, 22) & self.in_frame
        if not region.any():
            raise job.Mistake(f'"{state.name}" of {self.view.name} changes nothing in the picture')
        return self.in_frame if region.sum() > 0.6 * self.in_frame.sum() else region

    def _cut_sprites(self, state):
        """Cuts out a state's sprites, as many as possible in one render. Sprites that overlap need separate renders,
        because the front one would leave a hole in the other."""
        layers = [layer for layer in self._layers(*SPRITES) if layer.after is state]
        rounds = []
        with self.staged(state, [layer.things[0] for layer in layers]):
            outlines = {layer: outline(self.camera, layer.things[0]) for layer in layers}
        for layer, pixels in outlines.items():
            free = next((each for each in rounds if (each[1] & pixels).sum() < 0.1 * pixels.sum()), None)
            if not free:
                rounds.append(free := [[], np.zeros_like(pixels)])
            free[0].append(layer)
            free[1] |= pixels
        for together, _ in rounds:
            windows = np.zeros(self.in_frame.shape, np.uint8)
            for layer in together:
                windows[area_of(widened(bounds(outlines[layer]), 60))] = 1
            count, islands = cv2.connectedComponents(windows * self.in_frame)
            for island in range(1, count):
                near = [layer for layer in together if islands[outlines[layer]].max(initial=0) == island]
                self._cut_together(near, state, bounds(islands == island))

    def _cut_together(self, layers, state, window):
        empty, things = self.without_sprites(state), [layer.things[0] for layer in layers]
        with self.staged(state, things):
            full = Shot(self.camera, self.view.look, window, empty, cut=things)
            lamps = [lamp.source() for lamp in Thing.everything if hasattr(lamp, "source") and lamp.is_there()]
            for layer, (sprite, shadow) in zip(layers, cutting.sprites(full, empty, things, lamps)):
                self.cutouts[layer], self.shadows[layer] = sprite, shadow
            self._survey(layers, full)

    def _cut_piece(self, layer):
        job.say(f"{self.view.name}: {layer.name}")
        thing, looks = layer.things[0], []
        for changes in [(), *([change] for change in layer.changes)]:
            with self.staged(None, layer.things), applied(changes):
                looks.append(alone(self.camera, self.view.look, thing))
        picture, cover = looks[0]
        self._judge(layer, cover > 0.3, cover > 0.3, picture)
        if layer.kind == "jigsaw":
            self.cutouts[layer] = list(jigsaw.saw(picture, cover, layer.details["columns"], layer.details["rows"]))
        else:
            cutouts = [Cutout.of(*look) for look in looks]
            cutouts = [each.with_shadow() if layer.details.get("shadow", True) else each for each in cutouts]
            self.cutouts[layer] = cutouts if layer.kind in TURNED else cutouts[0]

    def _survey_in(self, state, *kinds):
        # Get the shot before the set is staged. Otherwise, the changes would be applied twice.
        shot = self.without_sprites(state)
        with self.staged(state):
            self._survey([layer for layer in self._layers(*kinds) if layer.after is state], shot)

    def _survey(self, layers, shot):
        """Records which pixels of the shot show each layer's things."""
        for layer in layers:
            if "strips" in layer.details:
                self.seen[layer] = np.logical_or.reduce([self._strip(strip, shot) for strip in layer.details["strips"]])
            elif layer.things:
                whole = np.logical_or.reduce([outline(self.camera, thing) for thing in layer.things]) & self.in_frame
                seen = np.logical_or.reduce([shot.mask_of(thing) for thing in layer.things]) & self.in_frame
                if layer.kind == "place":
                    self.seen[layer] = whole
                elif layer.kind == "zone" and not all(thing.is_there() for thing in layer.things):
                    # Some things of this zone only appear later: count the whole outline of the zone as visible.
                    self._judge(layer, whole, whole, np.ones_like(shot.picture))
                else:
                    self._judge(layer, seen, whole, shot.picture)

    def _strip(self, strip, shot):
        seen = np.zeros_like(self.in_frame)
        seen[area_of(strip)] = True
        if strip == BELOW:
            seen &= zones.floor(stills.nearness_of(self.camera.distance(shot.raw["position"])))
        return seen

    def _judge(self, layer, seen, whole, picture):
        self.seen[layer] = seen
        if not seen.any() and not job.DRAFT:
            raise job.Mistake(f'"{layer.name}" of {self.view.name} is hidden behind something')
        if layer.kind not in ("sprite", "glint"):
            self.flaws[layer] = sheet.flaws(seen, whole, picture, is_zone=layer.kind not in SPRITES)
        if layer.kind == "find":
            self.flaws[layer] += [f'overlaps "{other.name}"' for other in self._layers("find") if other is not layer
                                  and other in self.seen and (self.seen[other] & whole).sum() > 0.1 * whole.sum()]
        for flaw in self.flaws.get(layer, ()):
            job.warn(f'"{layer.name}" of {self.view.name} {flaw}')

    def zones_in_turn(self):
        """Returns the zones in the order of their priority for clicks: zones with `first`, then smaller zones before
        larger ones, and strips of the screen at the end."""
        return sorted((layer for layer in self._layers("zone") if layer in self.seen),
                      key=lambda layer: (not layer.details["first"], "strips" in layer.details, self.seen[layer].sum()))

    def _warn_of_narrow_exits(self):
        """Warns of exits that are covered too much by other zones or the bar.

        Ignores other zones that contain the same thing, because only one of them is active at a time."""
        before = []
        for zone in self.zones_in_turn():
            others = [other for other in before if not set(other.things) & set(zone.things)]
            before.append(zone)
            if not zone.name.startswith("zone_goto_"):
                continue
            whole = self.seen[zone] if "strips" in zone.details else zones.filled(self.seen[zone])
            free = whole & ~sheet.bar()
            left = np.logical_and.reduce([free, *(~zones.filled(self.seen[other]) for other in others)])
            if zones.is_wide_enough(left):
                continue
            cover = max(others, key=lambda other: (free & zones.filled(self.seen[other])).sum(), default=None)
            by = f'"{cover.name}"' if cover and zones.is_wide_enough(free) else "the bar"
            self.flaws.setdefault(zone, []).append(f"is covered too much by {by}")
            job.warn(f'"{zone.name}" of {self.view.name} {self.flaws[zone][-1]}')

    def _warn_of_overlaps(self):
        """Warns of finds under a zone, which would take their clicks, and of states that cover another layer."""
        for zone, find in itertools.product(self._layers("zone"), self._layers("find")):
            if (self.seen[zone] & self.seen[find]).any():
                job.warn(f'"{find.name}" of {self.view.name} is under "{zone.name}"')
        for state in self._layers("state"):
            solid = np.zeros_like(self.in_frame)
            solid[self.cutouts[state].area] = self.cutouts[state].alpha > 0.9
            for other in self.view.layers[:self.view.layers.index(state)]:
                below = self.cutouts.get(other) if other.kind in ("state", *SPRITES) else None
                if below and other.after is state.after and solid.sum() < 0.9 * self.in_frame.sum():
                    if (solid[below.area] * below.alpha).sum() > 0.15 * below.alpha.sum():
                        job.warn(f'"{state.name}" of {self.view.name} covers "{other.name}" while both are shown')

    def _warn_of_plates(self):
        """Warns of a puzzle's pieces under the plates for instructions and "Back": a click on the plate would also hit
        the piece."""
        for plate, piece in itertools.product(self._layers(*PLATES), self._layers(*PIECES)):
            if piece in self.seen and (self.seen[plate] & self.seen[piece]).any():
                job.warn(f'"{piece.name}" of {self.view.name} lies under "{plate.name}"')

    def _show(self, picture, ending, with_sheet=False):
        name = job.BUILD / job.NAME / (self.view.name + (f"-{ending}" if ending else ""))
        pictures.save(f"{name}.jpg", picture, quality=93)
        if with_sheet:
            marks = [(layer, self.seen[layer], self.flaws.get(layer)) for layer in self.view.layers
                     if layer in self.seen]
            pictures.save(f"{name}-sheet.jpg", sheet.draw(picture, marks))
