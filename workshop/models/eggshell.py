#!/usr/bin/env python3
"""Makes the egg that children paint. It is as round as possible and has no spots, as its texture contains them. Bones and clips are those of the
other pet eggs.
Run: /usr/bin/python3 workshop/models/eggshell.py"""
import json, math, pathlib, struct
import numpy as np

HERE = pathlib.Path(__file__).resolve().parents[2]
TOP, RIM, SIDES, ROWS = .42, .235, 32, 10                               # same shape as in pets.py

data = (HERE/"content/models/pets/hopper-egg.glb").read_bytes()
size = struct.unpack("<I", data[12:16])[0]
file, old = json.loads(data[20:20+size]), data[28+size:]

views, bin = [], bytearray()
def keep(raw, **more):
    bin.extend(b"\0"*(-len(bin) % 4))
    views.append(dict(buffer=0, byteOffset=len(bin), byteLength=len(raw), **more)); bin.extend(raw)
    return len(views)-1

used = {file["skins"][0]["inverseBindMatrices"]} | {i for clip in file["animations"] for s in clip["samplers"] for i in (s["input"], s["output"])}
old_views = {file["accessors"][i]["bufferView"] for i in used}
moved = {i: keep(old[v.get("byteOffset", 0):v.get("byteOffset", 0)+v["byteLength"]], **{k: x for k, x in v.items() if k not in ("buffer", "byteOffset", "byteLength")})
         for i, v in enumerate(file["bufferViews"]) if i in old_views}
accessors, renumbered = [], {}
for i in sorted(used):
    accessors.append({**file["accessors"][i], "bufferView": moved[file["accessors"][i]["bufferView"]]}); renumbered[i] = len(accessors)-1

corners, faces = [], []
jag = lambda turn: .022*(abs(turn/(2*math.pi)*10 % 1-.5)*4-1)           # ten teeth
def round_at(z): t = min(max(z/TOP*2-1, -1), 1); return .165*math.sqrt(1-t*t)*(1-.16*t)

def sheet(lid, front, inside):
    """Adds a quarter of the shell or of its lining. The front and the back have texture maps of their own."""
    start, steps = len(corners), SIDES//2
    for row in range(ROWS+1):
        s = (row/ROWS)**1.7
        for side in range(steps+1):
            turn = math.pi*side/steps*(1 if front else -1)
            rim = RIM+jag(turn)*s**6
            z = TOP-s*(TOP-rim) if lid else s*rim
            r, slope = round_at(z), (round_at(z+1e-4)-round_at(z-1e-4))/2e-4
            n = np.array([math.cos(turn), -slope, math.sin(turn)]) if 1e-3 < z < TOP-1e-3 else np.array([0, 1. if lid else -1., 0]); n /= np.linalg.norm(n)
            at = np.array([math.cos(turn)*r, z, math.sin(turn)*r])
            d = at-(0, .21, 0); d /= np.linalg.norm(d)
            far, way = math.acos(min(max(d[2] if front else -d[2], -1), 1))/math.pi*.47, math.atan2(d[1], d[0] if front else -d[0])
            uv = (.5, .9) if inside else ((.25 if front else .75)+math.cos(way)*far, 1-.74-math.sin(way)*far)
            corners.append((at-n*.011 if inside and row < ROWS else at, -n if inside else n, uv, (255, 247, 230, 0) if inside else (255, 255, 255, 0), lid))
    for row in range(ROWS):
        for side in range(steps):
            a = start+row*(steps+1)+side; b, c, e = a+1, a+steps+1, a+steps+2
            faces.extend([(a, c, b), (b, c, e)] if (lid != front) != inside else [(a, b, c), (b, e, c)])

for lid in (0, 1):
    for front in (0, 1):
        for inside in (0, 1): sheet(lid, front, inside)

names = [file["nodes"][j]["name"] for j in file["skins"][0]["joints"]]
at, normal, uv, tone, lids = zip(*corners)
at = np.array(at, "f4"); normal = np.array(normal, "f4"); faces = np.array(faces)
wrong = np.einsum("ij,ij->i", np.cross(at[faces[:, 1]]-at[faces[:, 0]], at[faces[:, 2]]-at[faces[:, 0]]), normal[faces].mean(1)) < 0
faces[wrong] = faces[wrong][:, ::-1]

def put(values, kind, shape, **more):
    accessors.append(dict(bufferView=keep(np.ascontiguousarray(values).tobytes()), componentType=kind, count=len(values), type=shape, **more))
    return len(accessors)-1

joints = np.zeros((len(at), 4), "u1"); joints[:, 0] = [names.index("Lid" if lid else "Root") for lid in lids]
weights = np.zeros((len(at), 4), "f4"); weights[:, 0] = 1
file["meshes"] = [dict(name="hatch-egg", primitives=[dict(material=0, indices=put(faces.reshape(-1).astype("u2"), 5123, "SCALAR"), attributes=dict(
    POSITION=put(at, 5126, "VEC3", min=at.min(0).tolist(), max=at.max(0).tolist()), NORMAL=put(normal, 5126, "VEC3"), COLOR_0=put(np.array(tone, "u1"), 5121, "VEC4", normalized=True),
    TEXCOORD_0=put(np.array(uv, "f4"), 5126, "VEC2"), JOINTS_0=put(joints, 5121, "VEC4"), WEIGHTS_0=put(weights, 5126, "VEC4")))])]
file["skins"][0]["inverseBindMatrices"] = renumbered[file["skins"][0]["inverseBindMatrices"]]
for clip in file["animations"]:
    for s in clip["samplers"]: s["input"], s["output"] = renumbered[s["input"]], renumbered[s["output"]]
for node in file["nodes"]: node["name"] = {"hopper-egg": "hatch-egg"}.get(node["name"], node["name"])
file["nodes"][-1]["name"] = "Shell"
file["scenes"][0]["name"] = "hatch-egg"
file["materials"] = [dict(name="Diffuse")]
file.update(accessors=accessors, bufferViews=views, buffers=[dict(byteLength=len(bin))])
text = json.dumps(file, separators=(",", ":")).encode(); text += b" "*(-len(text) % 4); bin.extend(b"\0"*(-len(bin) % 4))
(HERE/"src/Pets/Hatchery/hatch-egg.glb").write_bytes(struct.pack("<4sII", b"glTF", 2, 28+len(text)+len(bin))+struct.pack("<I4s", len(text), b"JSON")+text+struct.pack("<I4s", len(bin), b"BIN\0")+bin)
print(len(at), "corners", len(faces), "triangles")
