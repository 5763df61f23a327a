"""Library for simplified models and whole landscapes, based on claykit: fewer triangles, shading baked for everything that stands together, and
a single .glb with named nodes. Uses Blender's axes while building (Z up, front -Y); the files have Y up and the front at +Z."""
import json, struct
from claykit import *

HERE = os.path.dirname(os.path.abspath(__file__))
CONTENT = os.path.normpath(os.path.join(HERE, "..", "..", "content"))


def slim(m, triangles, scale=1, small=.5, **shade):
    """Returns a simplified copy with at most this many triangles, without faces hidden inside, and without shading by default.
    small: extra weight of small parts (0: none, 1: as important as large ones)."""
    if not getattr(m, "object", None): m.build(**{"rays": 8, "depth": 0, **shade})
    mesh = m.object.data.copy()
    count = sum(len(p.vertices) - 2 for p in mesh.polygons)
    v = np.empty(len(mesh.vertices) * 3); mesh.vertices.foreach_get("co", v); v = v.reshape(-1, 3)
    home = np.zeros((len(v), 4))                            # middle of each part, and its scale while it is simplified
    for part in islands(len(v), [p.vertices[:] for p in mesh.polygons]):
        low, high = v[part].min(0), v[part].max(0)
        home[part] = *((low + high) / 2), max(np.linalg.norm(high - low), 1e-4) ** -small
    mesh.vertices.foreach_set("co", ((v - home[:, :3]) * home[:, 3:]).ravel())
    mesh.attributes.new("Home", "FLOAT_COLOR", "POINT").data.foreach_set("color", home.ravel())
    o = link(bpy.data.objects.new("Slim", mesh))
    if count > triangles:
        d = o.modifiers.new("Slim", "DECIMATE")
        d.ratio = triangles / count
    o.modifiers.new("Cut", "TRIANGULATE")
    mesh = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    v, c, home = np.empty(len(mesh.vertices) * 3), np.empty(len(mesh.vertices) * 4), np.empty(len(mesh.vertices) * 4)
    mesh.vertices.foreach_get("co", v)
    mesh.attributes["Color"].data.foreach_get("color", c)
    mesh.attributes["Home"].data.foreach_get("color", home)
    home = home.reshape(-1, 4)
    out = Clay(m.name)
    out._put((v.reshape(-1, 3) / home[:, 3:] + home[:, :3]) * scale, [list(p.vertices) for p in mesh.polygons], c.reshape(-1, 4)[:, :3], [{}] * len(mesh.vertices))
    bpy.data.objects.remove(o); bpy.data.meshes.remove(mesh)
    return out


def rounded(w, h, r, n=3):
    """Returns the outline of a box with round corners."""
    return [(sx * (w / 2 - r) + math.cos(a) * r, sy * (h / 2 - r) + math.sin(a) * r) for sx, sy, start in ((1, 1, 0), (-1, 1, 90), (-1, -1, 180), (1, -1, 270))
            for a in np.radians(np.linspace(start, start + 90, n))]


def islands(n, faces):
    """Groups vertices that are connected (union-find)."""
    root = list(range(n))
    def find(i):
        while root[i] != i: root[i] = root[root[i]]; i = root[i]
        return i
    for g in faces:
        for j in g[1:]: root[find(j)] = find(g[0])
    groups = {}
    for i in range(n): groups.setdefault(find(i), []).append(i)
    return list(groups.values())


def bare(v, f, c):
    """Removes unnecessary vertices. The normals follow the larger faces, so that flat sides look flat."""
    tri = np.array([(g[0], g[i], g[i + 1]) for g in f for i in range(1, len(g) - 1)])
    n = np.cross(v[tri[:, 1]] - v[tri[:, 0]], v[tri[:, 2]] - v[tri[:, 0]])
    area = np.linalg.norm(n, axis=1)
    tri, n = tri[area > 1e-9], n[area > 1e-9]
    normal = np.zeros_like(v)
    for k in range(3): np.add.at(normal, tri[:, k], n)
    used = np.unique(tri)
    new = np.zeros(len(v), int); new[used] = np.arange(len(used))
    normal = normal[used]
    length = np.linalg.norm(normal, axis=1, keepdims=True)
    normal = np.where(length > 1e-12, normal / np.maximum(length, 1e-12), (0, 0, 1))
    return v[used], new[tri], normal, c[used]


def write_glb(path, nodes):
    """Writes a .glb file. nodes: dictionaries with name, at, and optionally mesh (v, f, c), material, face (a direction), parent (a name) and paper
    (a function from points and normals to texture coordinates). Returns the number of triangles."""
    blob, views, access, meshes, out, total = bytearray(), [], [], [], [], 0
    materials = []

    def put(a, kind, component, target, norm=False, bounds=False):
        while len(blob) % 4: blob.append(0)
        views.append(dict(buffer=0, byteOffset=len(blob), byteLength=a.nbytes, target=target))
        blob.extend(a.tobytes())
        e = dict(bufferView=len(views) - 1, componentType=component, count=len(a), type=kind)
        if norm: e["normalized"] = True
        if bounds: e["min"], e["max"] = a.min(0).tolist(), a.max(0).tolist()
        access.append(e)
        return len(access) - 1

    turn = lambda p: np.column_stack([p[:, 0], p[:, 2], -p[:, 1]]).astype(np.float32)
    for node in nodes:
        x, y, z = node.get("at", (0, 0, 0))
        entry = dict(name=node["name"])
        if (x, y, z) != (0, 0, 0): entry["translation"] = [round(float(a), 4) for a in (x, z, -y)]
        if "face" in node:
            q = Vector(node["face"]).to_track_quat("-Y", "Z")
            if abs(q.w) < .99999: entry["rotation"] = [round(a, 5) for a in (q.x, q.z, -q.y, q.w)]
        if node.get("mesh"):
            v, tri, n, c = bare(*node["mesh"])
            total += len(tri)
            color = np.column_stack([np.clip(c, 0, 1), np.ones(len(c))])
            name = node.get("material", "Clay")
            if name not in materials: materials.append(name)
            index = tri.ravel().astype(np.uint16 if len(v) < 65535 else np.uint32)
            wrap = dict(TEXCOORD_0=put((node["paper"](v, n) * (1, -1) + (0, 1)).astype(np.float32), "VEC2", 5126, 34962)) if node.get("paper") else {}
            meshes.append(dict(name=node["name"], primitives=[dict(
                attributes=dict(POSITION=put(turn(v), "VEC3", 5126, 34962, bounds=True), NORMAL=put(turn(n), "VEC3", 5126, 34962),
                                COLOR_0=put((color * 65535 + .5).astype(np.uint16), "VEC4", 5123, 34962, norm=True), **wrap),
                indices=put(index, "SCALAR", 5123 if index.dtype == np.uint16 else 5125, 34963), material=materials.index(name))]))
            entry["mesh"] = len(meshes) - 1
        out.append(entry)
    names = [n["name"] for n in nodes]
    children = {}
    for i, node in enumerate(nodes):
        if node.get("parent"): children.setdefault(names.index(node["parent"]), []).append(i)
    for i, c in children.items(): out[i]["children"] = c
    inner = {i for c in children.values() for i in c}
    while len(blob) % 4: blob.append(0)
    doc = dict(asset=dict(version="2.0", generator="Zidaz workshop"), scene=0, scenes=[dict(nodes=[i for i in range(len(out)) if i not in inner])],
               nodes=out)
    if meshes:
        doc.update(meshes=meshes, accessors=access, bufferViews=views, buffers=[dict(byteLength=len(blob))],
                   materials=[dict(name=m, pbrMetallicRoughness=dict(metallicFactor=0, roughnessFactor=.8)) for m in materials])
    text = json.dumps(doc, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(blob)))
        file.write(struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(blob), b"BIN\0") + blob)
    return total


class Land:
    """Landscape builder: static groups that are merged into one mesh each, separate objects that move or react, and empty nodes as markers."""

    def __init__(self):
        self.groups, self.things, self.marks = {}, [], []
        self.papers = {}                                        # {material: function}, see write_glb

    def put(self, piece, at, turn=0, scale=1, group="Village"):
        self.groups.setdefault(group, Clay(group)).place(piece, at, turn, scale)
        return self

    def thing(self, name, piece, at, turn=0, scale=1, parent=None, material="Clay"):
        """Adds a separate node at `at`. Its rotation is baked into the mesh, so that the node itself has none."""
        m = Clay(name).place(piece, at, turn, scale)
        self.things.append((name, m, at, parent, material))
        return self

    def mark(self, name, at, face=None, parent=None):
        self.marks.append(dict(name=name, at=at, parent=parent, **({"face": face} if face else {})))
        return self

    def write(self, path, rays=28, reach=.7, depth=.5, plain=("Water", "Cloud"), beside=None):
        """Bakes the shading of everything together and writes the file. Returns the triangles of each mesh. beside: models that also cast shade, but
        aren't written."""
        parts = [(n, m, (0, 0, 0), None, "Clay") for n, m in self.groups.items()] + self.things
        whole = Clay("Whole")
        for name, m, *_ in parts:
            if not name.startswith(plain): whole.place(m)
        if beside: whole.place(beside)
        colors = whole.shade(rays=rays, reach=reach, depth=depth)[0]
        nodes, start, sizes = [], 0, {}
        for name, m, at, parent, material in parts:
            v, c = np.vstack(m.v), np.vstack(m.c)
            if not name.startswith(plain):
                c = colors[start:start + m.count]; start += m.count
            nodes.append(dict(name=name, at=at, mesh=(v - np.array(at), m.f, c), parent=parent, material=material, paper=self.papers.get(material)))
            sizes[name] = sum(len(g) - 2 for g in m.f)
        write_glb(path, nodes + self.marks)
        return sizes
