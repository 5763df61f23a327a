"""Writer for compact .glb files: a shared skeleton, several skinned meshes, and clips with only the necessary keyframes.
The input uses Blender's axes (Z up, front -Y); the file has Y up and its front at +Z."""
import json, struct
import numpy as np

AXES = np.array([[1, 0, 0], [0, 0, 1], [0, -1, 0]], float)          # converts (x, y, z) to (x, z, -y)
FORMATS = {np.dtype("u1"): 5121, np.dtype("i2"): 5122, np.dtype("u2"): 5123, np.dtype("u4"): 5125, np.dtype("f4"): 5126}
SHAPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}
SLACK = dict(rotation=.010, translation=.001, scale=.004)            # maximum error caused by removing keyframes


class Glb:
    """Glb file under construction."""
    def __init__(self, name):
        self.bin, self.times, self.outputs, self.joined = bytearray(), {}, {}, False
        self.json = dict(asset=dict(version="2.0", generator="Zidaz workshop"), scene=0, scenes=[dict(name=name, nodes=[0])],
                         nodes=[dict(name=name, children=[])], meshes=[], materials=[], accessors=[], bufferViews=[], buffers=[])
        self.joints = {}

    def put(self, data, bounds=False, normalized=False, target=None, join=False):
        """Adds an accessor and returns its index. join: puts it into the same buffer view as the previous one, which makes the JSON part shorter."""
        data = np.ascontiguousarray(data)
        self.bin += b"\0" * (-len(self.bin) % 4)
        view = dict(buffer=0, byteOffset=len(self.bin), byteLength=data.nbytes)
        if target: view["target"] = target
        self.bin += data.tobytes()
        last = self.json["bufferViews"][-1] if join and self.joined else None
        if last: last["byteLength"] = len(self.bin) - last["byteOffset"]
        else: self.json["bufferViews"].append(view); last = view
        self.joined = join
        width = data.shape[1] if data.ndim > 1 else 1
        entry = dict(bufferView=len(self.json["bufferViews"]) - 1, componentType=FORMATS[data.dtype], count=len(data), type=SHAPES[width])
        if join: entry["byteOffset"] = view["byteOffset"] - last["byteOffset"]
        if normalized: entry["normalized"] = True
        if bounds: entry["min"], entry["max"] = ([float(str(x)) for x in np.atleast_1d(f(data, 0))] for f in (np.min, np.max))
        self.json["accessors"].append(entry)
        return len(self.json["accessors"]) - 1

    def node(self, name, parent=0, at=(0, 0, 0), **more):
        nodes = self.json["nodes"]
        node = dict(name=name, **more)
        if np.abs(at).max() > 1e-6: node["translation"] = [round(float(x), 5) for x in AXES @ np.array(at)]
        nodes.append(node)
        nodes[parent].setdefault("children", []).append(len(nodes) - 1)
        return len(nodes) - 1

    def skeleton(self, joints, spell=str, folded=()):
        """Adds the skeleton. joints: {bone: (parent, position)} with parents first, in the order of the skin's joints. folded: bones whose parts are
        scaled to zero."""
        for bone, (parent, at) in joints.items():
            place = np.array(at) - (np.array(joints[parent][1]) if parent else 0)
            self.joints[bone] = self.node(spell(bone), self.joints[parent] if parent else 0, place, **dict(scale=[.001] * 3) if bone in folded else {})
        inverse = np.tile(np.eye(4), (len(joints), 1, 1))
        inverse[:, 3, :3] = [-(AXES @ np.array(at)) for _, at in joints.values()]     # column-major: the last four numbers are the translation
        self.json["skins"] = [dict(joints=list(self.joints.values()), inverseBindMatrices=self.put(inverse.reshape(-1, 16).astype("f4")))]

    def material(self, name):
        for i, m in enumerate(self.json["materials"]):
            if m["name"] == name: return i
        self.json["materials"].append(dict(name=name, pbrMetallicRoughness=dict(metallicFactor=0, roughnessFactor=.5)))
        return len(self.json["materials"]) - 1

    def mesh(self, name, points, normals, colors, triangles, materials=("Clay",), slots=None, weights=None, uv=None, parent=0):
        """Adds a mesh. colors: linear RGBA; slots: material index of each triangle; weights: a dictionary {bone: weight} for each point."""
        vertex = dict(POSITION=self.put(steady(points, 5), True, target=34962), NORMAL=self.put(steady(normals, 4), target=34962),
                      COLOR_0=self.put(np.round(np.clip(colors, 0, 1) * 255).astype("u1"), normalized=True, target=34962))
        if uv is not None: vertex["TEXCOORD_0"] = self.put(np.round(np.clip(uv, 0, 1) * 65535).astype("u2"), normalized=True, target=34962)
        more = {}
        if weights:
            order = {bone: i for i, bone in enumerate(self.joints)}
            j, w = np.zeros((len(points), 4), "u1"), np.zeros((len(points), 4), "f4")
            for i, shares in enumerate(weights):
                for k, (bone, x) in enumerate(sorted(shares.items(), key=lambda s: -s[1])[:4]): j[i, k], w[i, k] = order[bone], x
            vertex["JOINTS_0"], vertex["WEIGHTS_0"] = self.put(j, target=34962), self.put(in_255ths(w), normalized=True, target=34962)
            more["skin"] = 0
        slots = np.zeros(len(triangles), int) if slots is None else np.asarray(slots)
        parts = [dict(attributes=vertex, indices=self.put(triangles[slots == i].ravel().astype("u2" if len(points) < 65535 else "u4"), target=34963),
                      material=self.material(m)) for i, m in enumerate(materials) if (slots == i).any()]
        self.json["meshes"].append(dict(name=name, primitives=parts))
        return self.node(name, parent, mesh=len(self.json["meshes"]) - 1, **more)

    def clip(self, name, fps, tracks, size=1, loose=(), swaps=()):
        """Adds an animation clip. tracks: {(bone, "rotation" | "translation" | "scale"): a value for each frame}, with rotations as (x, y, z, w).
        size: size of the figure; loose: bones that need less precision; swaps: bones that are either visible or hidden, such as open and closed eyes,
        and must not be interpolated."""
        clip, found, shared = dict(name=name, channels=[], samplers=[]), {}, []
        for (bone, path), values in tracks.items():
            values = np.array(values, "f4")
            if path == "rotation":
                for i in range(1, len(values)):
                    if values[i] @ values[i - 1] < 0: values[i] *= -1
            rest = dict(rotation=(0, 0, 0, 1), translation=(0, 0, 0), scale=(1, 1, 1))[path]
            if np.abs(values - rest).max() < SLACK[path] * .7: continue      # the rest pose is the default
            jumps = bone in swaps and path == "translation"
            if jumps: values = apart(values)
            if path == "translation": values = values + np.array(self.json["nodes"][self.joints[bone]].get("translation", (0, 0, 0)), "f4")
            found[bone, path] = values, changes(values) if jumps else needed(values, SLACK[path] * (size if path == "translation" else 1) * (3 if bone in loose else 1))
        for keys in sorted({keys for _, keys in found.values()}, key=len, reverse=True):
            if not any(set(keys) <= set(s) and len(s) <= len(keys) * 1.4 + 2 for s in shared): shared.append(keys)
        for (bone, path), (values, keys) in found.items():
            keys = min((s for s in shared if set(keys) <= set(s)), key=len)       # a few extra keys take less space than another list of times
            if keys not in self.times: self.times[keys] = self.put(np.array(keys, "f4") / fps, True, join=True)
            data, small = values[list(keys)], path == "rotation"
            if small: data = np.round(data * 32767).astype("i2")
            if data.tobytes() not in self.outputs: self.outputs[data.tobytes()] = self.put(data, normalized=small, join=True)
            clip["samplers"].append(dict(input=self.times[keys], output=self.outputs[data.tobytes()],
                                         **dict(interpolation="STEP") if bone in swaps and path == "translation" else {}))
            clip["channels"].append(dict(sampler=len(clip["samplers"]) - 1, target=dict(node=self.joints[bone], path=path)))
        self.json.setdefault("animations", []).append(clip)

    def save(self, path):
        self.bin += b"\0" * (-len(self.bin) % 4)
        self.json["buffers"] = [dict(byteLength=len(self.bin))]
        text = json.dumps({k: v for k, v in self.json.items() if v != []}, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        with open(path, "wb") as f:
            f.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(self.bin)))
            f.write(struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(self.bin), b"BIN\0") + self.bin)


def steady(v, digits):
    """Converts to the file's axes, and rounds so that every build has the same result."""
    return (np.round(v @ AXES.T, digits) + 0).astype("f4")


def in_255ths(w):
    """Quantises weights to multiples of 1/255 that add up to 1."""
    w = w / w.sum(1, keepdims=True) * 255
    out = np.floor(w)
    out[:, 0] += 255 - out.sum(1)
    return out.astype("u1")


def apart(values):
    """Snaps each value to the rest pose or to the extreme, whichever is closer."""
    way = np.abs(values).max(1)
    return np.where((way > way.max() / 2)[:, None], values[way.argmax()], 0).astype("f4")


def changes(values):
    """Returns the frames at which the value changes."""
    return (0, *(i for i in range(1, len(values)) if (values[i] != values[i - 1]).any()))


def needed(values, slack):
    """Keyframe reduction: returns the frames that are needed to interpolate all others linearly within the tolerance."""
    keep, open_ = {0, len(values) - 1}, [(0, len(values) - 1)]
    while open_:
        a, b = open_.pop()
        if b - a < 2: continue
        t = (np.arange(a + 1, b) - a)[:, None] / (b - a)
        off = np.abs(values[a] * (1 - t) + values[b] * t - values[a + 1:b]).max(1)
        worst = a + 1 + int(off.argmax())
        if off.max() > slack: keep.add(worst); open_ += [(a, worst), (worst, b)]
    keep = sorted(keep)
    return tuple(keep if len(keep) > 2 or np.abs(values[keep[0]] - values[keep[-1]]).max() > slack else keep[:1])
