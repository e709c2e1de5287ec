"""Pictures that the player may keep. Any recipe can make one; the item "Wallpapers_NAME" unlocks it."""
from flat import faces
from flat.materials import GOLD
from flat.picture import Picture, stack
from flat.relief import Relief
from flat.shapes import lettering
from workshop import job, pictures

MOST = 12  # their book has one spread


def wallpaper(name, source, left=0, top=0, width=1280):
    """Cut from a Picture as large as the screen, or from the file data/`source`, and signed with the game's name."""
    whole = Picture(source.pixels) if isinstance(source, Picture) else Picture.read(job.DATA / source)
    view = whole.cut(left - 640, top - 360, width, width * 9 // 16).filling(1920, 1080)
    words = lettering("Dusk Hollow", 76, faces.STURDY_CAPITALS).moved(0, 22)
    title = Relief(520, 110).lay(words, GOLD, 2.4).lit().shadowed(4)
    pictures.save(job.out(f"wallpapers/{name}.jpg"), stack(view, title.moved(-660, 450)).colour, quality=85)


def names():
    found = sorted(file.stem for file in (job.DATA / "wallpapers").glob("*.jpg"))
    if len(found) > MOST:
        raise job.Mistake(f"the book has room for {MOST} wallpapers, and there are {len(found)}")
    return found
