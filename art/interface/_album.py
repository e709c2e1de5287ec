"""What the books of the bonus section share."""
from flat.pages import page

MAKING_OF, WALLS, FILM, OTHER_LIGHT, SEARCH, LEFT_OUT, PUZZLE, AFTERWARDS = range(8)  # the program's modes


def album_page(mode, number, *children, **settings):
    return page(f"Diary_BonusMaterials_{mode}_{number}", *children, **settings)


def detail(whole, x, y, across, size):
    """So many points `across` round a point of the screen, brought to this size."""
    down = round(across * size[1] / size[0])
    return whole.cut(x - across // 2, y - down // 2, across, down).filling(*size)
