"""Shortcuts for placing the finds of a search, which are the objects that can be on its list of words."""
from mathutils import Vector

from workshop.job import Mistake


def hiding(search):
    """Returns the functions `stand`, `lay`, `hang` and `pin`. Each places a thing and adds it to the search as a find.
    `pin` hangs a flat thing in front of a wall at y = 0."""
    def stand(name, thing, at, size, **how):
        search.find(name, thing.stand(at, size=size, **how))

    def lay(name, thing, at, size, **how):
        search.find(name, thing.lay(at, size=size, **how))

    def hang(name, thing, at, size, **how):
        search.find(name, thing.hang(at, size=size, **how))

    def pin(name, thing, x, z, size, y=-0.025, lean=0):
        search.find(name, thing.put((x, y, z), size=size, tilt=(0, lean)))

    return stand, lay, hang, pin


def half_behind(clutter, screens):
    """Places decoys in front of finds, so that each decoy hides about half of a find. Decoys are things that can't be
    on the list of words.

    Each of `screens` is (name of the find, decoy, size of the decoy, side). Side 1 covers the right half of the find,
    and -1 the left half."""
    finds = {layer.name: layer.things[0] for layer in clutter.search.layers if layer.kind == "find"}
    for name, screen, size, side in screens:
        low, high = finds[name].bounds()
        left, right = screen.put(size=size).bounds()
        reach = Vector((side * (right.x - left.x) / 2, (left.y - right.y) / 2 - 0.004, 0))
        screen.stand(Vector(((low.x + high.x) / 2, low.y, low.z)) + reach, size=size)
        if abs(screen.bounds()[0].z - low.z) > 0.04:
            raise Mistake(f'there is nothing to stand on in front of "{name}"')
        clutter.keep_clear(screen)
