"""Four ways to hide a thing in a search."""


def hiding(search):
    """Gives `stand`, `lay`, `hang` and `pin`, which hangs a flat thing before a wall at y = 0."""
    def stand(name, thing, at, size, **how):
        search.find(name, thing.stand(at, size=size, **how))

    def lay(name, thing, at, size, **how):
        search.find(name, thing.lay(at, size=size, **how))

    def hang(name, thing, at, size, **how):
        search.find(name, thing.hang(at, size=size, **how))

    def pin(name, thing, x, z, size, y=-0.025, lean=0):
        search.find(name, thing.put((x, y, z), size=size, tilt=(0, lean)))

    return stand, lay, hang, pin
