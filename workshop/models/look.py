"""Software renderer for .glb files that looks like the game (sun, sky light, one shadow map, fog) and needs no GPU:
/usr/bin/python3 look.py OUT.png FILE.glb [FILE.glb@x,y,z,turn ...] [--eye x,y,z] [--at x,y,z] [--size WxH] [--fov 40] [--camera NODE]
Positions and rotations use the file's axes (Y up, front +Z)."""
import json, math, struct, sys, zlib
import numpy as np

SUN = np.array((-.45, .62, .65)) / np.linalg.norm((-.45, .62, .65))
TOP, LOW = np.array((.557, .827, .969)), np.array((.867, .953, .984))
TYPES = {5121: np.uint8, 5123: np.uint16, 5125: np.uint32, 5126: np.float32}
WIDE = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4, "MAT4": 16}


def read(path):
    """Reads a file. Returns (nodes, meshes); nodes are (name, matrix, mesh index or None)."""
    data = open(path, "rb").read()
    size = struct.unpack_from("<I", data, 12)[0]
    doc, blob = json.loads(data[20:20 + size]), data[28 + size:]

    def array(i):
        a = doc["accessors"][i]; view = doc["bufferViews"][a["bufferView"]]
        kind = TYPES[a["componentType"]]; n = a["count"] * WIDE[a["type"]]
        out = np.frombuffer(blob, kind, n, view.get("byteOffset", 0) + a.get("byteOffset", 0)).reshape(a["count"], -1)
        return out / np.iinfo(kind).max if a.get("normalized") else out
    meshes = []
    for mesh in doc.get("meshes", []):
        v, n, c, f, start = [], [], [], [], 0
        for p in mesh["primitives"]:
            a = p["attributes"]
            v.append(array(a["POSITION"])); n.append(array(a["NORMAL"]))
            c.append(array(a["COLOR_0"])[:, :3] if "COLOR_0" in a else np.ones_like(v[-1]))
            f.append(array(p["indices"]).reshape(-1, 3).astype(int) + start); start += len(v[-1])
        meshes.append([np.vstack(x) for x in (v, n, c, f)])
    nodes = []

    def walk(i, parent):
        node = doc["nodes"][i]; m = np.eye(4)
        x, y, z, w = node.get("rotation", (0, 0, 0, 1))
        m[:3, :3] = np.array([[1 - 2 * (y * y + z * z), 2 * (x * y - z * w), 2 * (x * z + y * w)], [2 * (x * y + z * w), 1 - 2 * (x * x + z * z), 2 * (y * z - x * w)],
                              [2 * (x * z - y * w), 2 * (y * z + x * w), 1 - 2 * (x * x + y * y)]]) * node.get("scale", (1, 1, 1))
        m[:3, 3] = node.get("translation", (0, 0, 0))
        m = parent @ m
        nodes.append((node.get("name", ""), m, node.get("mesh") if "skin" not in node or True else None))
        for c in node.get("children", []): walk(c, m)
    for i in doc["scenes"][doc.get("scene", 0)]["nodes"]: walk(i, np.eye(4))
    return nodes, meshes


def gather(places):
    """Returns all triangles of several placed files: positions, normals, colors, faces."""
    v, n, c, f, start = [], [], [], [], 0
    for path, at, turn in places:
        nodes, meshes = read(path)
        a = math.radians(turn); r = np.array([[math.cos(a), 0, math.sin(a)], [0, 1, 0], [-math.sin(a), 0, math.cos(a)]])
        for _, m, k in nodes:
            if k is None: continue
            V, N, C, F = meshes[k]
            v.append((V @ m[:3, :3].T + m[:3, 3]) @ r.T + at); n.append(N @ m[:3, :3].T @ r.T); c.append(C); f.append(F + start); start += len(V)
    return [np.vstack(x) for x in (v, n, c, f)]


def raster(xyz, faces, w, h, values):
    """Rasterises triangles with a depth buffer. Returns depth and interpolated values of each pixel. xyz: pixel coordinates and depth; the caller
    must ensure w > 0."""
    depth, out = np.full((h, w), np.inf), np.zeros((h, w, values.shape[1]))
    t = xyz[faces]
    low, high = np.floor(t[:, :, :2].min(1)).astype(int), np.ceil(t[:, :, :2].max(1)).astype(int)
    area = (t[:, 1, 0] - t[:, 0, 0]) * (t[:, 2, 1] - t[:, 0, 1]) - (t[:, 2, 0] - t[:, 0, 0]) * (t[:, 1, 1] - t[:, 0, 1])
    for i in np.nonzero((area < -1e-9) & (high[:, 0] > 0) & (high[:, 1] > 0) & (low[:, 0] < w) & (low[:, 1] < h))[0]:
        x0, y0, x1, y1 = max(low[i, 0], 0), max(low[i, 1], 0), min(high[i, 0] + 1, w), min(high[i, 1] + 1, h)
        a, b, c = t[i]
        px, py = np.arange(x0, x1) + .5, (np.arange(y0, y1) + .5)[:, None]
        u = ((b[0] - px) * (c[1] - py) - (c[0] - px) * (b[1] - py)) / area[i]
        s = ((c[0] - px) * (a[1] - py) - (a[0] - px) * (c[1] - py)) / area[i]
        q = 1 - u - s
        z = u * a[2] + s * b[2] + q * c[2]
        part = depth[y0:y1, x0:x1]
        hit = (u >= 0) & (s >= 0) & (q >= 0) & (z < part)
        if hit.any():
            part[hit] = z[hit]
            k = faces[i]
            out[y0:y1, x0:x1][hit] = u[hit][:, None] * values[k[0]] + s[hit][:, None] * values[k[1]] + q[hit][:, None] * values[k[2]]
    return depth, out


def basis(back):
    back = back / np.linalg.norm(back)
    right = np.cross((0, 1, 0), back); right /= np.linalg.norm(right)
    return np.array([right, np.cross(back, right), back])


def draw(places, eye, at, size=(1280, 720), fov=40, fog=(16, 1 / 30), shadow=1024, smooth=2, clear=False):
    v, n, c, f = gather(places)
    w, h = size[0] * smooth, size[1] * smooth
    eye, at = np.array(eye, float), np.array(at, float)
    # shadow map of the area around the middle of the view
    r = basis(SUN); reach = max(6., np.linalg.norm(eye - at) * 1.5)
    s = (v - at) @ r.T
    map_xyz = np.column_stack([(s[:, 0] / reach + 1) / 2 * shadow, (s[:, 1] / reach + 1) / 2 * shadow, -s[:, 2]])
    back = raster(map_xyz * (1, -1, 1) + (0, shadow, 0), f, shadow, shadow, np.zeros((len(v), 1)))[0]
    # the picture; y grows downwards
    b = basis(eye - at); q = (v - eye) @ b.T
    near = q[:, 2] < -.05
    k = h / 2 / math.tan(math.radians(fov) / 2)
    z = np.where(near, -q[:, 2], 1)
    xyz = np.column_stack([w / 2 + q[:, 0] * k / z, h / 2 - q[:, 1] * k / z, -1 / z])
    f = f[near[f].all(1)]
    n = n / np.maximum(np.linalg.norm(n, axis=1, keepdims=True), 1e-9)
    d = n @ SUN; turned = np.clip((d + .1) / .45, 0, 1); turned = (turned ** 2 * (3 - 2 * turned))[:, None]
    direct = c * (.62, .58, .5) * np.maximum(0, d * .6 + .4)[:, None]
    shade = c * (np.array((.5, .44, .42)) + np.array((.12, .18, .24)) * (n[:, 1:2] * .5 + .5)) + direct * (1 - turned)
    mist = np.clip((np.linalg.norm(v - eye, axis=1) - fog[0]) * fog[1], 0, 1) ** 2
    values = np.column_stack([shade, direct * turned, map_xyz * (1, -1, 1) + (0, shadow, 0), mist]) / z[:, None]
    depth, out = raster(xyz, f, w, h, np.column_stack([values, 1 / z]))
    hit = np.isfinite(depth)
    out[hit] /= out[hit][:, -1:]
    lit = np.zeros((h, w))
    for dx, dy in [(i, j) for i in (-1.2, 0, 1.2) for j in (-1.2, 0, 1.2)]:
        x, y = np.clip((out[..., 6] + dx).astype(int), 0, shadow - 1), np.clip((out[..., 7] + dy).astype(int), 0, shadow - 1)
        lit += (out[..., 8] < back[y, x] + reach * .012) / 9
    color = out[..., :3] + out[..., 3:6] * (lit * .8 + .2)[..., None]
    color = np.sqrt(np.maximum(color, 0)); color = np.clip(color * (1.1 - .1 * color), 0, 1)
    if clear:                                                                     # crop to the contents, with soft edges
        alpha = hit.reshape(size[1], smooth, size[0], smooth).mean((1, 3))[..., None]
        color = (color * hit[..., None]).reshape(size[1], smooth, size[0], smooth, 3).mean((1, 3)) / np.maximum(alpha, 1e-6)
        return np.dstack([color, alpha]), len(f)
    t = np.clip(((1 - (np.arange(h) + .5) / h) - .1) / .9, 0, 1); t = (t * t * (3 - 2 * t))[:, None, None]
    sky = LOW * (1 - t) + TOP * t + np.zeros((h, w, 1))
    m = np.where(hit, out[..., 9], 1)[..., None]
    color = color * (1 - m) + sky * m
    return color.reshape(size[1], smooth, size[0], smooth, 3).mean((1, 3)), len(f)


def png(path, color):
    a = (np.clip(color, 0, 1) * 255 + .5).astype(np.uint8)
    h, w = a.shape[:2]
    raw = np.column_stack([np.zeros((h, 1), np.uint8), a.reshape(h, -1)]).tobytes()
    chunk = lambda k, d: struct.pack(">I", len(d)) + k + d + struct.pack(">I", zlib.crc32(k + d))
    open(path, "wb").write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", w, h, 8, 6 if a.shape[2] == 4 else 2, 0, 0, 0)) + chunk(b"IDAT", zlib.compress(raw, 6)) + chunk(b"IEND", b""))


if __name__ == "__main__":
    options, files, args = {}, [], sys.argv[2:]
    while args:
        a = args.pop(0)
        if a.startswith("--"): options[a[2:]] = args.pop(0)
        else: files.append(a)
    places = []
    for a in files:
        path, _, place = a.partition("@")
        p = [float(x) for x in place.split(",")] if place else []
        places.append((path, np.array((p + [0, 0, 0])[:3]), (p + [0] * 4)[3]))
    number = lambda k, d: [float(x) for x in options[k].split(",")] if k in options else d
    eye, at = number("eye", (0, 4, 12)), number("at", (0, 1, 0))
    if "camera" in options:
        m = next(m for name, m, _ in read(places[0][0])[0] if name == options["camera"])
        eye, at = m[:3, 3], m[:3, 3] + m[:3, 2] * number("look", [10])[0]
    size = tuple(int(x) for x in options.get("size", "1280x720").split("x"))
    color, triangles = draw(places, eye, at, size, float(options.get("fov", 40)), number("fog", (16, 1 / 30)), smooth=int(options.get("smooth", 2)))
    png(sys.argv[1], color)
    print(triangles, "triangles in front of the camera")
