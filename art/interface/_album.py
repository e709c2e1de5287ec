"""Functions and constants that the books of the bonus section share."""
from flat.pages import page

# The numbers by which the program tells the books apart.
MAKING_OF, WALLS, FILM, OTHER_LIGHT, SEARCH, LEFT_OUT, PUZZLE, AFTERWARDS = range(8)


def album_page(mode, number, *children, **settings):
    return page(f"Diary_BonusMaterials_{mode}_{number}", *children, **settings)


def detail(whole, x, y, across, size):
    """Cuts out a part of `whole`, centred on (x, y) and `across` points wide, and scales it to `size`."""
    down = round(across * size[1] / size[0])
    return whole.cut(x - across // 2, y - down // 2, across, down).filling(*size)
