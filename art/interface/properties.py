"""Writes the game's properties and its achievements. The program loads these two documents by their file names."""
from interface._achievements import ACHIEVEMENTS, PUZZLES, SEARCHES
from interface._catalogue import DIARIES, DIARY_PAGES, FIGURINES, WALLPAPERS
from workshop import documents, job
from workshop.documents import element

POINTS = {1: 10, 2: 25, 3: 50}
COLLECTIONS = {"Figures": FIGURINES, "Wallpapers": [f"Wallpapers_{name}" for name in WALLPAPERS],
               "MakingOf": [], "DeletedScenes": []}


def described(achievement):
    name = achievement.name
    members = [other for other in ACHIEVEMENTS if other.group == achievement.group]
    return element("achievement", name=name, caption_id=f"ID_ACH_{name}", descr_id=f"ID_ACH_{name}_ABOUT",
                   icon_model=f"medal_{name}", image_model=f"medal_{name}_large", add_score=POINTS[achievement.rank],
                   value_to_open=achievement.needed or None, progress=1 if achievement.needed > 1 else None,
                   group=achievement.group or None, group_num=members.index(achievement) if achievement.group else None,
                   hide=1 if achievement.hidden else None)


properties = {f"achieve_{achievement.name}": 1 for achievement in ACHIEVEMENTS}
for kind, counts in {"Searches": SEARCHES, "Puzzles": PUZZLES}.items():
    properties |= {f"{kind}_{act}": count for act, count in counts.items()}
for collection, items in COLLECTIONS.items():
    properties[f"{collection}_num_items"] = len(items)
    properties |= {f"{collection}_item{number}_name": item for number, item in enumerate(items, 1)}
for chapter in DIARIES:
    properties |= {f"DiaryFactSound_{chapter}_{page}": "writing" for page in range(DIARY_PAGES)}
del properties["DiaryFactSound_Mothers_22"]  # found together with page 0, which already plays the sound

documents.write(job.out("Achievements.xml"), map(described, ACHIEVEMENTS))
documents.write(job.out("GameProperties.xml"),
                (element("property", name=name, value=value) for name, value in properties.items()))
