"""Lists and unpacks the ready-made props of Debian's furniture libraries. It doesn't need Blender, so it also runs as a
command:

    art/make --props [PATTERN]    lists the props that match, and draws them in build/art/props.jpg
"""
import functools
import re
import sys
import zipfile
from pathlib import Path

import cv2
import numpy as np

from workshop import job, pictures

FOLDER = Path("/usr/share/sweethome3d/furniture")
LICENCES = {"Scopia": "CC-BY-3.0", "BlendSwap-CC-0": "CC0", "BlendSwap-CC-BY": "CC-BY-3.0",
            "KatorLegaz": "CC-BY-3.0-US", "Reallusion": "CC-BY-3.0-US"}
# Props to leave out, for example because they show a brand or a printed text.
BRANDED = re.compile(r"apple[-_]|ipod|iphone|playstation|ps4|billet|newspaper|rubix|kitchenaid|medicoscopia|_camera"
                     r"|wine|beer_bottle|tetrapak|montre|kalender|^book$|^frame\d|trunk-large|^mobile$", re.I)


@functools.cache
def _library(name):
    return zipfile.ZipFile(FOLDER / f"{name}.sh3f")


@functools.cache
def entries():
    """Returns {name: entry} for all usable props. An entry contains the library's information about the prop, and its
    `size` in metres (width, depth, height). If two props have the same name, "+" is added to the name of the second."""
    found = {}
    for library in LICENCES:
        numbered = {}
        text = _library(library).read("PluginFurnitureCatalog.properties").decode("unicode_escape")
        for key, number, value in re.findall(r"^(\w+)#(\d+)=(.*?)\s*$", text, re.M):
            numbered.setdefault(number, {"library": library})[key] = value
        for entry in numbered.values():
            name = entry["id"].split("#")[1]
            while name in found:
                name += "+"
            entry["size"] = [float(entry[key]) / 100 for key in ("width", "depth", "height")]
            found[name] = entry
    return {name: entry for name, entry in found.items()
            if not BRANDED.search(name) and not entry["category"].startswith("Vehic")}


def unpack(name):
    """Unpacks a prop's model with its textures, and returns the path of the model. Also adds the prop's maker to the
    credits."""
    entry = entries()[name]
    job.credit(entry["creator"], LICENCES[entry["library"]], entry["name"])
    library, model = _library(entry["library"]), Path(entry["model"][1:])
    target = job.BUILD / job.NAME / "props"
    own = f"{model.parent}/" if entry.get("multiPartModel") == "true" else str(model.with_suffix(""))
    library.extractall(target, [file for file in library.namelist() if file.startswith(own)])
    return target / model


def _sheet(chosen, columns=12, side=110):
    sheet = np.full((-(-len(chosen) // columns) * (side + 16), columns * side, 3), 190, np.uint8)
    for index, (name, entry) in enumerate(chosen.items()):
        icon = np.frombuffer(_library(entry["library"]).read(entry["icon"][1:]), np.uint8)
        icon = cv2.cvtColor(cv2.imdecode(icon, cv2.IMREAD_UNCHANGED), cv2.COLOR_BGR2BGRA)
        icon = cv2.resize(icon, (side, side), interpolation=cv2.INTER_AREA).astype(float)
        x, y = index % columns * side, index // columns * (side + 16)
        sheet[y:y + side, x:x + side] = 190 + (icon[..., :3] - 190) * icon[..., 3:] / 255
        cv2.putText(sheet, name, (x, y + side + 10), 0, min(0.4, 6 / len(name)), (0, 0, 0), 1, cv2.LINE_AA)
    return sheet


def show(pattern=""):
    chosen = {name: entry for name, entry in entries().items()
              if re.search(pattern, f"{name} {entry['name']} {entry['category']} {entry['tags']}", re.I)}
    if not chosen:
        sys.exit(f"No prop matches {pattern}.")
    for name, entry in chosen.items():
        print(f"{name:32}{entry['name']:32}{' x '.join(f'{side:.2f}' for side in entry['size'])}")
    job.BUILD.mkdir(parents=True, exist_ok=True)
    pictures.write(job.BUILD / "props.jpg", _sheet(chosen))


if __name__ == "__main__":
    show(*sys.argv[1:])
