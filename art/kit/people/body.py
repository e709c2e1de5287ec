"""Bodies of every age, from the free body model, and how they stand and move.

A body looks to -y, and its left side, 1, is at +x. Its bones have the names of the model."""
import copy
import functools
from math import radians

import bpy
import cv2
import numpy as np
from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree
from scipy.spatial import cKDTree

from kit.materials import printed
from kit.shapes import mesh
from studio.thing import Thing
from workshop import body_model, pictures
from workshop.job import misspelt

AGES = {"baby": 1, "child": 10, "young": 25, "old": 90}
MARK = {1: "L", -1: "R"}
SKINS, FINER = ("young", "woman", "mature", "man", "old_woman", "old_man"), 4
IRISES, IRIS, LARGER = ((150, 359), (361, 151)), 57, 1.2  # in the picture of the eyes; and how large they are here
SKIN, ROOTS = np.float32((0.87, 0.7, 0.6)), np.float32((0.5, 0.3, 0.19))
SCALP = (82, 25, 102, 105), (102, 25, 113, 44), (102, 88, 113, 105)  # in its picture, of 128 pixels a side
# Where in its picture, how wide, and how much: both cheeks, the tip of the nose, the ears, and round the eyes.
BLUSH = (((0.88, 0.451), 0.034, 0.22), ((0.88, 0.576), 0.034, 0.22), ((0.883, 0.514), 0.012, 0.26),
         ((0.848, 0.372), 0.02, 0.3), ((0.848, 0.66), 0.02, 0.3),
         ((0.85, 0.478), 0.013, 0.16), ((0.85, 0.548), 0.013, 0.16))
FRECKLES = {"young": 300, "woman": 200}
HANDS = "wrist", "metacarpal", "finger"
ARMS = "upperarm", "lowerarm", *HANDS


@functools.cache
def model():
    return dict(body_model.load())


def _about(axis, degrees):
    return np.array(Matrix.Rotation(radians(degrees), 3, Vector(axis)))


def _towards(way, aim):
    return np.array(Vector(way).rotation_difference(Vector(aim)).to_matrix())


def polygons(faces):
    """A triangle has its last corner twice."""
    return [face[:3] if face[2] == face[3] else face for face in np.asarray(faces).tolist()]


class Body:
    """`age` in years, `weight` from -1 to 1. `face` gives shapes of the model, each with its share: what it names of
    the left side happens to both."""

    def __init__(self, sex, age, tall, weight=0.0, face=()):
        self.rest = model()["corners"].astype(np.float64)
        shares = dict(zip(AGES, (np.interp(age, list(AGES.values()), row) for row in np.eye(4))))
        loads = {"minweight": max(0, -weight), "averageweight": 1 - abs(weight), "maxweight": max(0, weight)}
        for name, share in shares.items():
            self.change(f"macrodetails/caucasian-{sex}-{name}", share)
            for load, part in loads.items():
                self.change(f"macrodetails/universal-{sex}-{name}-averagemuscle-{load}", share * part)
        for name, share in dict(face).items():
            self.change(name, share)
            if "/l-" in name:
                self.change(name.replace("/l-", "/r-"), share)
        skin = np.unique(model()["skin.faces"])
        self.rest *= tall / np.ptp(self.rest[skin, 2])
        self.rest[:, 2] -= self.rest[skin, 2].min()
        self.tall, self.at, self.seat = tall, np.zeros(3), (0, 0)
        self.corners, self.turns = self.rest, {}
        self.thick = np.zeros(len(self.rest))  # how far what is worn stands off

    def change(self, name, share):
        """One of the model's shapes."""
        if f"shape.{name}.at" not in model():
            raise misspelt("shape", name, [key[len("shape."):-len(".at")] for key in model() if key.endswith(".at")])
        if share:
            moved = model()[f"shape.{name}.at"]
            self.rest[moved] += share * 1e-4 * model()[f"shape.{name}.by"] @ ((1, 0, 0), (0, 0, 1), (0, -1, 0))

    # --- Poses

    @functools.cached_property
    def bones(self):
        """{name: its parent's}, parents first."""
        parents, ordered = dict(model()["bones"].tolist()), {}

        def add(name):
            if name and name not in ordered:
                add(parents[name])
                ordered[name] = parents[name]

        for name in parents:
            add(name)
        return ordered

    def joint(self, bone, end=False):
        """Where a bone begins, or ends, in a body that isn't posed."""
        return self.rest[model()[f"{'end' if end else 'joint'}.{bone}"]].mean(axis=0)

    def matrices(self):
        """Where each bone takes what is fast to it."""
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
        """Where a bone takes these."""
        matrix = self.matrices()[bone]
        return np.asarray(points) @ matrix[:3, :3].T + matrix[:3, 3]

    def moved(self, x=0.0, y=0.0, z=0.0):
        """The whole body, such as down to a seat."""
        self.at = self.at + (x, y, z)
        return self

    def seated(self, height, front=0.0):
        """Cloth falls upon a seat of this height, whose front edge lies there."""
        self.seat = height, front
        return self

    def turn(self, bone, axis, degrees):
        self.turns[bone] = _about(axis, degrees) @ self.turns.get(bone, np.eye(3))
        return self

    def aim(self, bone, way, until=None, twist=0):
        """Lets it point some way, it alone or with those `until` another."""
        carried = self.matrices()[self.bones[bone]][:3, :3]
        own = carried @ (self.joint(until or bone, end=True) - self.joint(bone))
        self.turns[bone] = carried.T @ _about(way, twist) @ _towards(own, way) @ carried
        return self

    def limb(self, side, kind, first, second, twist=0):
        """An "arm" or a "leg", by the ways of its two parts."""
        for part, way, turn in ((f"upper{kind}", first, 0), (f"lower{kind}", second, twist)):
            self.aim(f"{part}01.{MARK[side]}", way, f"{part}02.{MARK[side]}", turn)
        return self

    def reach(self, side, point, elbow=(0, 0.5, -1), twist=0):
        """Brings a wrist to a point, with the elbow that way."""
        joints = [f"{name}.{MARK[side]}" for name in ("upperarm01", "lowerarm01", "wrist")]
        upper, lower = (np.linalg.norm(self.joint(b) - self.joint(a)) for a, b in zip(joints, joints[1:]))
        shoulder = self.carried(self.joint(joints[0]), joints[0])
        way = np.subtract(point, shoulder)
        far = min(np.linalg.norm(way), 0.999 * (upper + lower))
        way /= np.linalg.norm(way)
        along = (far ** 2 + upper ** 2 - lower ** 2) / 2 / far
        out = elbow - way * np.dot(elbow, way)
        bent = way * along + out / np.linalg.norm(out) * np.sqrt(max(0, upper ** 2 - along ** 2))
        return self.limb(side, "arm", bent, way * far - bent, twist)

    def curl(self, side, degrees, fingers=(2, 3, 4, 5), thumb=0):
        """Closes the spread fingers, and bends each of their joints by so much."""
        def along(finger):
            way = self.joint(f"finger{finger}-3.{MARK[side]}", end=True) - self.joint(f"finger{finger}-1.{MARK[side]}")
            return way / np.linalg.norm(way)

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
        self.corners = self._bent(self.rest, model()["held_by"], model()["held"])
        return self

    def _bent(self, points, held_by, held):
        matrices = self.matrices()
        table = np.stack([matrices[name] for name in model()["bones"][:, 0]])
        points = np.column_stack([points, np.ones(len(points))])
        moved = np.einsum("vbij,vj,vb->vi", table[held_by], points, held, optimize=True)
        return moved[:, :3] / held.sum(axis=1)[:, None]

    def fitted(self, points):
        """Where its pose takes what lies on the body at rest, such as a collar."""
        points, used = np.asarray(points), np.unique(model()["tights.faces"])
        _, near = cKDTree(self.rest[used]).query(points.reshape(-1, 3), k=3)
        moved = [self._bent(points.reshape(-1, 3), model()["held_by"][at], model()["held"][at])
                 for at in used[near].T]
        return np.mean(moved, axis=0).reshape(points.shape)

    def unposed(self):
        other = copy.copy(self)
        other.corners, other.turns, other.at, other.seat = self.rest, {}, np.zeros(3), (0, 0)
        return other

    # --- What is seen

    def bare(self, skin, tint="#ffffff", eyes="#ffffff", brows="#8a6040", thick=0.7, lashes=0.3, shins=True, feet=False):
        """Face, neck, forearms and perhaps shins and feet: clothes hide the rest, which is never there.
        `thick` are the brows."""
        (x, _, z), neck, elbow = self.rest.T, self.joint("neck01")[2] - 0.05, self.joint("lowerarm01.L")[0]
        knee, ankle = self.joint("lowerleg01.L")[2] + 0.1, self.joint("foot.L")[2] - 0.03
        seen = (z > neck) & (abs(x) < 0.12) | shins & (ankle < z) & (z < knee) | feet & (z <= ankle)
        seen = np.where(self.share(*ARMS) > 0.5, abs(x) > 0.57 * elbow, seen)
        self.part("skin", _look(skin, tint, 0.5), seen[model()["skin.faces"]].all(axis=1))
        x, y = np.moveaxis(self.places("eyes").mean(axis=1), 1, 0)
        self.part("eyes", _look("eyes", eyes, 0.1), (x < 0.85) | (y > 0.15))  # the lens before them has no light
        self.part("brows", _look("brows", brows, 0.8, thick))
        self.part("lashes", _look("lashes", brows, 0.8, lashes))

    @staticmethod
    def places(name):
        """Of each face of a part, in its picture."""
        return model()[f"{name}.places"]

    def part(self, name, material, keep=slice(None)):
        """A part of the model that has its own picture: skin, eyes, brows, lashes, short hair or a suit."""
        known, corners = model(), self.corners
        faces, places = known[f"{name}.faces"][keep], known[f"{name}.places"][keep]
        if f"{name}.on" in known:
            on, shares = known[f"{name}.on"], known[f"{name}.shares"]
            size = np.ptp(self.rest[on].reshape(-1, 3), axis=0) / np.ptp(known["corners"][on].reshape(-1, 3), axis=0)
            corners = (self.rest[on] * shares[..., None]).sum(axis=1) + known[f"{name}.off"] * size
            corners = self._bent(corners, known["held_by"][on].reshape(len(on), -1),
                                 (known["held"][on] * shares[..., None]).reshape(len(on), -1))
        used, faces = np.unique(faces, return_inverse=True)
        faces = faces.reshape(-1, 4)
        data = bpy.data.meshes.new(name)
        data.from_pydata(corners[used].tolist(), [], polygons(faces))
        is_corner = np.column_stack([np.ones((len(faces), 3), bool), faces[:, 2] != faces[:, 3]])
        data.uv_layers.new().data.foreach_set("uv", np.float32(places[is_corner]).ravel())
        data.polygons.foreach_set("use_smooth", [True] * len(data.polygons))
        data.materials.append(material.built)
        return Thing(data, name)

    def short_hair(self, colour, below=-9.0):
        """Of a man or a boy; red, green and blue from 0 to 1. A hat hides what isn't so far `below` the crown."""
        pixels = picture("short_hair")
        grey = pixels[..., :3].mean(axis=2, keepdims=True)
        pixels[..., :3] = np.float32(colour) * grey / np.average(grey, weights=pixels[..., 3:])
        height = (self.rest[model()["short_hair.on"]].mean(axis=1) + model()["short_hair.off"])[:, 2]
        return self.part("short_hair", printed(pixels.clip(0, 1), roughness=0.6, dust=0, stains=0),
                         (height[model()["short_hair.faces"]] < self.tall - below).all(axis=1))

    def share(self, *bones):
        """How far these hold each corner."""
        known = model()
        chosen = np.array([name.startswith(bones) for name in known["bones"][:, 0]])
        return (known["held"] * chosen[known["held_by"]]).sum(axis=1) / known["held"].sum(axis=1)

    def worn(self, material, values, out=0.004, on="tights"):
        """Close-fitting cloth. It lies where `values` are above 0, one for each corner, and stands off by `out`.

        A strip between the corners of a face is lost: for narrow ones there is the skin, whose faces are smaller."""
        faces = model()[f"{on}.faces"]
        self.thick = self.thick.copy()
        touched = np.unique(faces[(values[faces] > 0).any(axis=1)])
        self.thick[touched] = np.maximum(self.thick, out)[touched]
        return mesh(*self.cloth(values, out, on), material, crease=180)

    def cloth(self, values, out=0.004, on="tights"):
        """Corners and faces of what is `worn`."""
        faces = model()[f"{on}.faces"]
        corners = list(self.corners + self.ways_out() * np.reshape(out, (-1, 1)))
        added, kept = {}, []
        for face in polygons(faces[(values[faces] > 0).any(axis=1)]):
            outline = []
            for a, b in zip(face, face[1:] + face[:1]):
                if values[a] > 0:
                    outline.append(a)
                if (values[a] > 0) != (values[b] > 0):
                    edge = min(a, b), max(a, b)
                    if edge not in added:
                        added[edge] = len(corners)
                        share = values[edge[0]] / (values[edge[0]] - values[edge[1]])
                        corners.append(corners[edge[0]] * (1 - share) + corners[edge[1]] * share)
                    outline.append(added[edge])
            kept.append(outline)
        used = np.unique(np.concatenate(kept))
        numbers = dict(zip(used.tolist(), range(len(used))))
        return np.array(corners)[used], [[numbers[corner] for corner in face] for face in kept]

    def ways_out(self):
        """At each corner of the tights and the skin."""
        faces = np.concatenate([model()["tights.faces"], model()["skin.faces"]])
        a, b, c, d = (self.corners[column] for column in faces.T)
        across = np.cross(c - a, d - b)
        ways = np.zeros_like(self.corners)
        for column in faces.T:
            np.add.at(ways, column, across)
        return ways / np.maximum(np.linalg.norm(ways, axis=1, keepdims=True), 1e-12)

    def solid(self, kept):
        """The points that cloth falls upon, of hands and tights, and the way out at each. Knees are sharper than it."""
        tights, skin = (np.unique(model()[f"{name}.faces"]) for name in ("tights", "skin"))
        used = np.concatenate([tights[kept[tights]], skin[self.share(*HANDS)[skin] > 0.5]])
        out, knees = self.ways_out()[used], self.share("upperleg02", "lowerleg01")[used]
        return self.corners[used] + 0.012 * knees[:, None] * out, out

    def hull(self, is_clad=False):
        """The body, or what it has on, for whatever lies on that."""
        on = self.ways_out() * self.thick[:, None] if is_clad else 0
        return Hull(self.corners + on, polygons(model()["tights.faces"]))


def picture(name):
    return np.float32(model()[f"picture.{name}"]) / 255


def _complexion(name):
    """A skin, finer than the model's, and without the eyes that are painted on its lids. "mature" is that of a woman who
    isn't young, and not yet old."""
    pixels = 0.6 * picture("woman") + 0.4 * picture("old_woman") if name == "mature" else picture(name)
    pixels = cv2.resize(pixels, None, fx=FINER, fy=FINER, interpolation=cv2.INTER_CUBIC)
    lids, moved = np.zeros(pixels.shape[:2], np.uint8), np.zeros(len(model()["corners"]))
    for side in ("left", "right"):
        unit = f"shape.expression/units/caucasian/eye-{side}-closure"
        moved[model()[f"{unit}.at"]] = np.linalg.norm(np.float32(model()[f"{unit}.by"]), axis=1)
    shut = moved[model()["skin.faces"]].max(axis=1) > 0.2 * moved.max()
    for face in model()["skin.places"][shut]:
        cv2.fillConvexPoly(lids, np.int32((face * (1, -1) + (0, 1)) * len(pixels)), 255)
    lids = cv2.dilate(lids, np.ones((5 * FINER,) * 2))
    pixels = cv2.inpaint(np.uint8(255 * pixels.clip(0, 1)), lids, 4 * FINER, cv2.INPAINT_TELEA) / np.float32(255)
    return _uneven(_fresh(pixels) if name == "young" else pixels, FRECKLES.get(name, 0))


def _fresh(pixels):
    """The even skin of a child: no red knees, and a little blush on the cheeks."""
    side, small = len(pixels), cv2.resize(pixels, (128, 128), interpolation=cv2.INTER_AREA)
    is_scalp = np.zeros((128, 128, 1), np.float32)
    for left, top, right, bottom in SCALP:
        is_scalp[top:bottom, left:right] = ((0.62 - small[top:bottom, left:right, 1:2]) * 9).clip(0, 1)
    pixels = pixels + 0.7 * (SKIN - cv2.resize(cv2.GaussianBlur(small, (0, 0), 5), (side, side)))
    pixels += cv2.resize(is_scalp, (side, side))[..., None] * (ROOTS - pixels)
    for place, wide, share in BLUSH:
        rows, columns = np.float32(np.mgrid[:side, :side])
        far = np.hypot(columns / side - place[0], rows / side - place[1]) / wide
        pixels = pixels * (1 - share * np.exp(-far ** 2)[..., None] * np.float32((0, 0.5, 0.42)))
    return np.float32(pixels.clip(0, 1))


def _uneven(pixels, freckles):
    """Blood shows through skin, more here than there, and the sun has left its marks on cheeks and nose."""
    side, chance = len(pixels), np.random.default_rng(3)
    blood = pictures.clouds(side, side, side // 40, 6, 0.7) - 0.5
    pixels = pixels * (1 + blood[..., None] * np.float32((0.03, 0.12, 0.13)))
    marks = np.zeros((side, side), np.float32)
    for x, y, wide, dark in zip(chance.normal(0.872, 0.013, freckles), chance.normal(0.514, 0.042, freckles),
                                chance.uniform(0.7, 2, freckles), chance.uniform(0.1, 0.7, freckles)):
        cv2.circle(marks, (int(x * side), int(y * side)), round(wide * side / 2048), float(dark), -1, cv2.LINE_AA)
    marks = pictures.blur(marks, side / 2300)
    return np.float32((pixels * (1 - marks[..., None] * np.float32((0.12, 0.26, 0.36)))).clip(0, 1))


def _wide_eyes():
    """With large irises, the pupils that one has in the dark, and a spark in them."""
    pixels = picture("eyes")
    rows, columns = np.float32(np.mgrid[:512, :512])
    for x, y in IRISES:
        far = np.hypot(columns - x, rows - y) / IRIS / LARGER
        nearer = np.where(far < 1, far.clip(1e-3) ** 0.4 / LARGER, np.interp(far, (1, 2), (1 / LARGER, 1)))
        nearer = np.float32(nearer)
        pixels = cv2.remap(pixels, x + (columns - x) * nearer, y + (rows - y) * nearer, cv2.INTER_LINEAR)
        pixels[..., :3] *= np.where(far < 1.04, np.interp(far, (0.6, 0.8, 1), (0.95, 0.6, 0.42)), 1)[..., None]
        spark = np.hypot(columns - x + 0.36 * IRIS, rows - y + 0.42 * IRIS) / IRIS
        pixels[..., :3] += (1 - pixels[..., :3]) * ((0.27 - spark) * 12).clip(0, 1)[..., None]
    return pixels


@functools.cache
def _look(name, tint, roughness, opacity=1):
    pixels = _complexion(name) if name in SKINS else _wide_eyes() if name == "eyes" else picture(name)
    if name in ("brows", "lashes"):  # as soft as a brush would lay them
        cover = cv2.GaussianBlur(pixels[..., 3], (0, 0), 3 if name == "brows" else 2)
        if name == "brows":  # thin, and thinner towards the nose, or they look cross
            inner = np.interp(np.arange(512), (20, 180), (0.2, 1))
            cover = (1.5 * cover - 0.4).clip(0, 1) * np.where(np.arange(512)[:, None] < 256, inner, inner[::-1])
        pixels = np.dstack([np.ones_like(pixels[..., :3]), np.float32(cover)])
    pixels[..., 3:] *= opacity
    return printed(pixels, colour=tint, roughness=roughness, dust=0, stains=0)


class Hull:
    """A surface to lay things on."""

    def __init__(self, corners, faces):
        self.tree = BVHTree.FromPolygons(np.asarray(corners).tolist(), faces)

    def cast(self, middle, ways, out=0.0):
        """Where rays from inside meet it, and so much farther."""
        ways = np.asarray(ways) / np.linalg.norm(ways, axis=-1, keepdims=True)
        far = [self.tree.ray_cast(Vector(middle), Vector(way))[3] or 0 for way in ways.reshape(-1, 3)]
        return middle + ways * (np.reshape(far, ways.shape[:-1]) + out)[..., None]

    def clear(self, points, gap):
        """Pushes points out that lie too near, or within."""
        moved = []
        for point in points:
            near, normal, *_ = map(np.array, self.tree.find_nearest(Vector(point)))
            moved.append(point if np.dot(point - near, normal) > gap else near + normal * gap)
        return moved
