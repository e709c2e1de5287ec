"""Ready-made props in their true sizes, aged for the game. `art/make --props` shows them."""
import math
import re

import bpy
import numpy as np
from mathutils import Matrix

from kit import catalogue
from kit.materials import Material
from kit.nodes import linear
from kit.shapes import wrap
from studio.probe import vertices_of
from studio.thing import Thing
from workshop import blender
from workshop.job import Mistake, misspelt

FADED = 0.75  # the fraction of a prop's original saturation that is left


def _looks(model, tint):
    """Returns {name: Material} for the materials in the model's .mtl file."""
    def plain(name):
        return re.sub(r"[\W_]", "", name.lower())  # .mtl files often get the case or folder of a file wrong

    files = {plain(path.name): path for path in model.parent.rglob("*")}
    text = "\n".join(path.read_text("latin-1") for path in model.parent.glob("*.mtl"))
    looks = {}
    for block in re.split(r"^\s*newmtl\s+", text, flags=re.M)[1:]:
        values = dict(re.findall(r"^\s*(\w+)[ \t]+(.*?)\s*$", block, re.M))
        fitting = [key for key in files if plain(values.get("map_Kd", "")).endswith(key)]
        picture = bpy.data.images.load(str(files[max(fitting, key=len)]), check_existing=True) if fitting else None
        colour = np.float32((1, 1, 1) if picture else values.get("Kd", "0.6 0.6 0.6").split()) ** 2.2
        colour = (colour * FADED + colour.mean() * (1 - FADED)).clip(0.02, 1) * tint
        looks[block.split()[0]] = Material(
            tuple(colour), picture=picture, relief=0, roughness=0.35 if float(values.get("Ns", 0)) > 60 else 0.55,
            opacity=max(0.3, float(values.get("d", "1").split()[-1])))
    return looks


def _import(model):
    before = set(bpy.data.objects)
    bpy.ops.wm.obj_import(filepath=str(model), validate_meshes=False)
    parts = sorted(set(bpy.data.objects) - before, key=lambda part: part.name)
    for part in parts:
        blender.repair(part.data)
    bpy.context.view_layer.objects.active = parts[0]
    if len(parts) > 1:
        bpy.ops.object.join()
    data = parts[0].data
    bpy.data.objects.remove(parts[0])
    return data


def _set_upright(data, entry):
    rotation = np.float32(entry.get("modelRotation", "1 0 0 0 1 0 0 0 1").split()).reshape(3, 3)
    data.transform(Matrix.Rotation(math.pi / 2, 4, "X") @ Matrix(rotation).to_4x4())
    data.transform(Matrix.Diagonal((*(entry["size"] / np.maximum(np.ptp(vertices_of(data), axis=0), 1e-6)), 1)))
    low, high = vertices_of(data).min(axis=0), vertices_of(data).max(axis=0)
    data.transform(Matrix.Translation((*-(low + high)[:2] / 2, -low[2])))


def prop(name, tint="#d8ccb8", made_of=None):
    """A ready-made prop that stands on the origin and faces the front.

    `made_of` replaces its materials. It is either one Material for everything, or {name in the .mtl file: Material}."""
    if name not in catalogue.entries():
        raise misspelt("prop", name, catalogue.entries())
    model = catalogue.unpack(name)
    data, looks = _import(model), _looks(model, linear(tint))
    _set_upright(data, catalogue.entries()[name])
    if isinstance(made_of, dict):
        if unknown := made_of.keys() - looks.keys():
            raise Mistake(f'the prop "{name}" has no part "{unknown.pop()}", only {", ".join(looks)}')
        looks |= made_of
    imported = {material for material in data.materials if material}
    for slot, material in enumerate(data.materials):
        own = looks.get(material and material.name, Material(tint, relief=0))
        data.materials[slot] = (made_of if isinstance(made_of, Material) else own).built
    bpy.data.batch_remove(imported)  # otherwise, Blender would rename the materials of the next model
    if isinstance(made_of, Material) or all(look.picture is None for look in looks.values()):
        wrap(data, made_of if isinstance(made_of, Material) else Material(tint))
    return Thing(data, name)
