"""Bodies of every age, made from a free body model (see workshop/body_model.py), and functions to pose them.

A body looks to -y, and its left side is at +x. The argument `side` is 1 for the left side and -1 for the right. Bones
are named as in the model."""
import copy
import functools
from math import radians

import bpy
import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree
from scipy.spatial import cKDTree

from kit.shapes import mesh
from studio.thing import Thing
from workshop import body_model
from workshop.job import misspelt

AGES = {"baby": 1, "child": 10, "young": 25, "old": 90}
MARK = {1: "L", -1: "R"}
HANDS = "wrist", "metacarpal", "finger"
ARMS = "upperarm", "lowerarm", *HANDS


@functools.cache
def model():
    return dict(body_model.load())


def _about(axis, degrees):
    return np.array(Matrix.Rotation(radians(degrees), 3, Vector(axis)))


def _towards(direction, aim):
    return np.array(Vector(direction).rotation_difference(Vector(aim)).to_matrix())


def polygons(faces):
    """Returns each face as a list of vertices. In `faces`, a triangle has its last vertex twice."""
    return [face[:3] if face[2] == face[3] else face for face in np.asarray(faces).tolist()]


class Body:
    """A body without hair or clothes. `age` is in years, `tall` in metres, and `weight` from -1 (thin) to 1 (fat).

    `face` is {shape: strength}. A shape is a change of the body model, such as a wider chin. If its name contains
    "/l-", it changes the left side of the face, and the right side is changed in the same way."""

    def __init__(self, sex, age, tall, weight=0.0, face=()):
        self.rest = model()["vertices"].astype(np.float64)
        strengths = dict(zip(AGES, (np.interp(age, list(AGES.values()), row) for row in np.eye(4))))
        loads = {"minweight": max(0, -weight), "averageweight": 1 - abs(weight), "maxweight": max(0, weight)}
        for name, strength in strengths.items():
            self.change(f"macrodetails/caucasian-{sex}-{name}", strength)
            for load, part in loads.items():
                self.change(f"macrodetails/universal-{sex}-{name}-averagemuscle-{load}", strength * part)
        for name, strength in dict(face).items():
            self.change(name, strength)
            if "/l-" in name:
                self.change(name.replace("/l-", "/r-"), strength)
        skin = np.unique(model()["skin.faces"])
        self.rest *= tall / np.ptp(self.rest[skin, 2])
        self.rest[:, 2] -= self.rest[skin, 2].min()
        self.tall, self.at, self.seat = tall, np.zeros(3), 0
        self.vertices, self.turns = self.rest, {}
        self.thick = np.zeros(len(self.rest))  # how far clothes stand off from the skin at each vertex

    def change(self, name, strength):
        """Applies the shape `name` of the body model with this `strength`."""
        if f"shape.{name}.at" not in model():
            raise misspelt("shape", name, [key[len("shape."):-len(".at")] for key in model() if key.endswith(".at")])
        if strength:
            moved = model()[f"shape.{name}.at"]
            self.rest[moved] += strength * 1e-4 * model()[f"shape.{name}.by"] @ ((1, 0, 0), (0, 0, 1), (0, -1, 0))

    # --- Poses

    @functools.cached_property
    def bones(self):
        """{bone: its parent}, with parents before their children."""
        parents, ordered = dict(model()["bones"].tolist()), {}

        def add(name):
            if name and name not in ordered:
                add(parents[name])
                ordered[name] = parents[name]

        for name in parents:
            add(name)
        return ordered

    def joint(self, bone, end=False):
        """Returns the point where a bone begins in the body at rest (without a pose). With `end`, returns the point
        where the bone ends."""
        return self.rest[model()[f"{'end' if end else 'joint'}.{bone}"]].mean(axis=0)

    def matrices(self):
        """Returns {bone: matrix}. Each matrix moves points together with the bone, from the body at rest into the
        pose."""
        matrices = {"": np.eye(4)}
        matrices[""][:3, 3] = self.at
        for bone, parent in self.bones.items():
            matrices[bone] = matrices[parent]
            if bone in self.turns:
                turn, joint, about = self.turns[bone], self.joint(bone), np.eye(4)
                about[:3, :3], about[:3, 3] = turn, joint - turn @ joint
                matrices[bone] = matrices[parent] @ about
        return matrices

    def carried(self, points, bone):
        """Moves points of the body at rest into the pose, together with `bone`, and returns them."""
        matrix = self.matrices()[bone]
        return np.asarray(points) @ matrix[:3, :3].T + matrix[:3, 3]

    def moved(self, x=0.0, y=0.0, z=0.0):
        """Moves the whole body, for example down to a seat."""
        self.at = self.at + (x, y, z)
        return self

    def seated(self, height):
        """Sets the height of the seat on which a skirt can lie. The front edge of the seat is at y = 0."""
        self.seat = height
        return self

    def turn(self, bone, axis, degrees):
        self.turns[bone] = _about(axis, degrees) @ self.turns.get(bone, np.eye(3))
        return self

    def aim(self, bone, direction, until=None):
        """Turns a bone so that it points in this direction. With `until`, the line from the start of `bone` to the end
        of `until` points there instead."""
        carried = self.matrices()[self.bones[bone]][:3, :3]
        own = carried @ (self.joint(until or bone, end=True) - self.joint(bone))
        self.turns[bone] = carried.T @ _towards(own, direction) @ carried
        return self

    def limb(self, side, kind, first, second):
        """Poses an "arm" or a "leg": `first` and `second` are the directions of its upper and lower part."""
        upper, lower = ([f"{part}{kind}{half}.{MARK[side]}" for half in ("01", "02")] for part in ("upper", "lower"))
        self.turns.pop(upper[1], None)
        self.aim(upper[0], first, upper[1]).aim(lower[0], second, lower[1])
        if kind == "arm":
            hand = self.matrices()[lower[0]][:3, :3]
            self._turn_elbow(upper, lower, np.cross(first, second))
            self.aim(lower[0], second, lower[1])
            self.turns[lower[1]] = self.matrices()[lower[0]][:3, :3].T @ hand  # the hand doesn't turn with the elbow
        return self

    def _turn_elbow(self, upper, lower, hinge):
        """Turns an upper arm about itself, until its elbow can bend about the axis `hinge`. An elbow is a hinge: if it
        bent in any other direction, the arm would look out of joint."""
        axis, ahead = (self.joint(last, end=True) - self.joint(first) for first, last in (upper, lower))
        axis /= np.linalg.norm(axis)
        own, wanted = np.cross(axis, ahead), self.matrices()[upper[0]][:3, :3].T @ hinge
        turn = np.degrees(np.arctan2(np.dot(np.cross(own, wanted), axis), np.dot(own, wanted)))
        self.turns[upper[0]] = self.turns[upper[0]] @ _about(axis, turn / 2)
        self.turns[upper[1]] = _about(axis, turn / 2)

    def reach(self, side, point, elbow):
        """Moves a wrist to a point, or as close to it as the arm can reach. The elbow bends in the direction
        `elbow`."""
        joints = [f"{name}.{MARK[side]}" for name in ("upperarm01", "lowerarm01", "wrist")]
        upper, lower = (np.linalg.norm(self.joint(b) - self.joint(a)) for a, b in zip(joints, joints[1:]))
        shoulder = self.carried(self.joint(joints[0]), joints[0])
        direction = np.subtract(point, shoulder)
        far = min(np.linalg.norm(direction), 0.999 * (upper + lower))
        direction /= np.linalg.norm(direction)
        along = (far ** 2 + upper ** 2 - lower ** 2) / 2 / far
        out = elbow - direction * np.dot(elbow, direction)
        bent = direction * along + out / np.linalg.norm(out) * np.sqrt(max(0, upper ** 2 - along ** 2))
        return self.limb(side, "arm", bent, direction * far - bent)

    def curl(self, side, degrees, fingers=(2, 3, 4, 5), thumb=0):
        """Brings the spread fingers together, and bends each of their joints by `degrees`."""
        def along(finger):
            line = self.joint(f"finger{finger}-3.{MARK[side]}", end=True) - self.joint(f"finger{finger}-1.{MARK[side]}")
            return line / np.linalg.norm(line)

        palm = side * np.cross(along(5), along(2))
        palm /= np.linalg.norm(palm)
        for finger in fingers:
            spread = np.degrees(np.dot(np.cross(along(finger), along(3)), palm))
            bent = _about(np.cross(along(finger), palm), degrees)
            first, *others = (f"finger{finger}-{number}.{MARK[side]}" for number in (1, 2, 3))
            self.turns |= {first: bent @ _about(palm, 0.8 * spread)} | dict.fromkeys(others, bent)
        self.turns[f"finger1-1.{MARK[side]}"] = _about(palm, -side * thumb)
        return self

    def posed(self):
        self.vertices = self._bent(self.rest, model()["bone_numbers"], model()["bone_weights"])
        return self

    def _bent(self, points, held_by, held):
        matrices = self.matrices()
        table = np.stack([matrices[name] for name in model()["bones"][:, 0]])
        points = np.column_stack([points, np.ones(len(points))])
        moved = np.einsum("vbij,vj,vb->vi", table[held_by], points, held, optimize=True)
        return moved[:, :3] / held.sum(axis=1)[:, None]

    def fitted(self, points):
        """Returns where the pose moves points that lie on the body at rest, such as those of a collar."""
        points, used = np.asarray(points), np.unique(model()["tights.faces"])
        _, near = cKDTree(self.rest[used]).query(points.reshape(-1, 3), k=3)
        moved = [self._bent(points.reshape(-1, 3), model()["bone_numbers"][at], model()["bone_weights"][at])
                 for at in used[near].T]
        return np.mean(moved, axis=0).reshape(points.shape)

    def unposed(self):
        other = copy.copy(self)
        other.vertices, other.turns, other.at, other.seat = self.rest, {}, np.zeros(3), 0
        return other

    # --- The parts of the body, and clothes on it

    @staticmethod
    def uvs(name):
        """Returns the texture coordinates of each face of a part of the model."""
        return model()[f"{name}.uvs"]

    def part(self, name, material, keep=slice(None)):
        """Builds a part of the model that has its own texture: skin, eyes, brows, lashes, short hair or a suit. `keep`
        selects faces."""
        uvs, (vertices, faces) = self.uvs(name)[keep], self.surface_of(name, keep)
        data = bpy.data.meshes.new(name)
        data.from_pydata(vertices.tolist(), [], polygons(faces))
        is_corner = np.column_stack([np.ones((len(faces), 3), bool), faces[:, 2] != faces[:, 3]])
        data.uv_layers.new().data.foreach_set("uv", np.float32(uvs[is_corner]).ravel())
        data.polygons.foreach_set("use_smooth", [True] * len(data.polygons))
        data.materials.append(material.built)
        return Thing(data, name)

    def surface_of(self, name, keep=slice(None)):
        """Returns the vertices and faces that `part` builds."""
        known, vertices = model(), self.vertices
        if f"{name}.on" in known:
            on, weights = known[f"{name}.on"], known[f"{name}.weights"]
            size = np.ptp(self.rest[on].reshape(-1, 3), axis=0) / np.ptp(known["vertices"][on].reshape(-1, 3), axis=0)
            vertices = (self.rest[on] * weights[..., None]).sum(axis=1) + known[f"{name}.off"] * size
            vertices = self._bent(vertices, known["bone_numbers"][on].reshape(len(on), -1),
                                  (known["bone_weights"][on] * weights[..., None]).reshape(len(on), -1))
        used, faces = np.unique(known[f"{name}.faces"][keep], return_inverse=True)
        return vertices[used], faces.reshape(-1, 4)

    def bone_weight(self, *bones):
        """Returns how much of each vertex's movement comes from these bones, from 0 to 1. `bones` are the beginnings of
        their names."""
        known = model()
        chosen = np.array([name.startswith(bones) for name in known["bones"][:, 0]])
        return (known["bone_weights"] * chosen[known["bone_numbers"]]).sum(axis=1) / known["bone_weights"].sum(axis=1)

    def worn(self, material, values, out=0.004, on="tights"):
        """Puts close-fitting cloth on the body, `out` metres from the skin. It covers the body where `values` are above
        0. There is one value for each vertex.

        By default, the cloth follows the model's surface for clothes, "tights". Strips that are narrower than a face of
        this surface can get lost. For these, set `on` to "skin", which has smaller faces."""
        faces = model()[f"{on}.faces"]
        self.thick = self.thick.copy()
        touched = np.unique(faces[(values[faces] > 0).any(axis=1)])
        self.thick[touched] = np.maximum(self.thick, out)[touched]
        return mesh(*self.cloth(values, out, on), material, crease=180)

    def cloth(self, values, out=0.004, on="tights"):
        """Returns the vertices and faces of the cloth that `worn` builds."""
        faces = model()[f"{on}.faces"]
        vertices = list(self.vertices + self.normals() * np.reshape(out, (-1, 1)))
        added, kept = {}, []
        for face in polygons(faces[(values[faces] > 0).any(axis=1)]):
            outline = []
            for a, b in zip(face, face[1:] + face[:1]):
                if values[a] > 0:
                    outline.append(a)
                if (values[a] > 0) != (values[b] > 0):
                    edge = min(a, b), max(a, b)
                    if edge not in added:
                        added[edge] = len(vertices)
                        fraction = values[edge[0]] / (values[edge[0]] - values[edge[1]])
                        vertices.append(vertices[edge[0]] * (1 - fraction) + vertices[edge[1]] * fraction)
                    outline.append(added[edge])
            kept.append(outline)
        used = np.unique(np.concatenate(kept))
        numbers = dict(zip(used.tolist(), range(len(used))))
        return np.array(vertices)[used], [[numbers[vertex] for vertex in face] for face in kept]

    def normals(self):
        """Returns the outward direction at each vertex of the skin and of the tights, the model's surface for
        clothes."""
        faces = np.concatenate([model()["tights.faces"], model()["skin.faces"]])
        a, b, c, d = (self.vertices[column] for column in faces.T)
        across = np.cross(c - a, d - b)
        sums = np.zeros_like(self.vertices)
        for column in faces.T:
            np.add.at(sums, column, across)
        return sums / np.maximum(np.linalg.norm(sums, axis=1, keepdims=True), 1e-12)

    def solid(self, kept):
        """Returns the points on which cloth falls, and the outward direction at each point. The points are those of the
        hands and of the tights (the model's surface for clothes), where `kept` is true.

        The points of the knees are moved outwards, because knees are sharper than the cloth can bend."""
        tights, skin = (np.unique(model()[f"{name}.faces"]) for name in ("tights", "skin"))
        used = np.concatenate([tights, skin[self.bone_weight(*HANDS)[skin] > 0.5]])
        used = used[kept[used]]
        out, knees = self.normals()[used], self.bone_weight("upperleg02", "lowerleg01")[used]
        return self.vertices[used] + 0.012 * knees[:, None] * out, out

    def hull(self, is_clad=False, on="tights"):
        """Returns the surface of the body, on which things can be laid. With `is_clad`, it is the surface of the
        clothes. The surface "tights" has neither face nor hands: for these, set `on` to "skin"."""
        out = self.normals() * self.thick[:, None] if is_clad else 0
        return Hull(self.vertices + out, polygons(model()[f"{on}.faces"]))


def picture(name):
    return np.float32(model()[f"picture.{name}"]) / 255


class Hull:
    """A surface on which hair, collars or buttons can be laid."""

    def __init__(self, vertices, faces):
        self.tree = BVHTree.FromPolygons(np.asarray(vertices).tolist(), faces)

    @classmethod
    def of(cls, garment):
        """Returns the surface of a garment, which is a Thing with one mesh."""
        return cls(garment.vertices(), [face.vertices[:] for face in garment.node.data.polygons])

    def cast(self, middle, directions, out=0.0):
        """Returns the points where rays from `middle` meet the surface, moved away from `middle` by `out`."""
        directions = np.asarray(directions) / np.linalg.norm(directions, axis=-1, keepdims=True)
        far = [self.tree.ray_cast(Vector(middle), Vector(direction))[3] or 0 for direction in directions.reshape(-1, 3)]
        return middle + directions * (np.reshape(far, directions.shape[:-1]) + out)[..., None]

    def beside(self, points, out):
        """Returns the nearest points on the surface, moved outwards by `out`."""
        near = [self.tree.find_nearest(Vector(point))[:2] for point in points.reshape(-1, 3)]
        return np.reshape([place + normal * out for place, normal in near], points.shape)

    def clear(self, points, gap):
        """Moves points outwards if they are inside the surface, or closer to it than `gap`. Returns all points."""
        moved = []
        for point in points:
            near, normal, *_ = map(np.array, self.tree.find_nearest(Vector(point)))
            moved.append(point if np.dot(point - near, normal) > gap else near + normal * gap)
        return moved
