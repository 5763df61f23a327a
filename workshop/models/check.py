"""Lists triangles, size, bones, materials and clips of .glb files: python3 check.py [FILE or FOLDER ...]. The exit code is 1 if a file exceeds its
limit."""
import glob, json, os, struct, sys
import numpy as np

LIMITS = {"people": (2800, 250), "pets": (2400, 250)}               # triangles, kilobytes


def read(path):
    with open(path, "rb") as f: data = f.read()
    size = struct.unpack("<I", data[12:16])[0]
    return json.loads(data[20:20 + size]), data[28 + size:], len(data)


def doubled(g, blob, size=400):
    """Returns the fraction of the used texture area that is covered by several triangles."""
    def array(i, kind):
        a = g["accessors"][i]; start = g["bufferViews"][a["bufferView"]].get("byteOffset", 0)
        return np.frombuffer(blob, kind, a["count"] * (2 if a["type"] == "VEC2" else 1), start)
    hits = np.zeros((size, size), int)
    for p in (p for m in g["meshes"] for p in m["primitives"] if "TEXCOORD_0" in p["attributes"]):
        uv = array(p["attributes"]["TEXCOORD_0"], "u2").reshape(-1, 2) / 65535 * size
        for t in uv[array(p["indices"], "u2").reshape(-1, 3)]:
            low, high = np.clip(np.floor(t.min(0)), 0, size).astype(int), np.clip(np.ceil(t.max(0)), 0, size).astype(int)
            x, y = np.meshgrid(np.arange(low[0], high[0]) + .5, np.arange(low[1], high[1]) + .5)
            side = [(b[0] - a[0]) * (y - a[1]) - (b[1] - a[1]) * (x - a[0]) for a, b in zip(t, np.roll(t, -1, 0))]
            hits[low[1]:high[1], low[0]:high[0]] += np.all(np.array(side) > 0, 0) | np.all(np.array(side) < 0, 0)
    return (hits > 1).sum() / max(1, (hits > 0).sum()) if hits.any() else None


def main(places):
    files = [f for p in places for f in (sorted(glob.glob(p + "/**/*.glb", recursive=True)) if os.path.isdir(p) else [p])]
    bad = 0
    for path in files:
        g, blob, size = read(path)
        triangles = sum(g["accessors"][p["indices"]]["count"] // 3 for m in g["meshes"] for p in m["primitives"])
        most, heaviest = LIMITS.get(os.path.basename(os.path.dirname(path)), (1e9, 1e9))
        twice = doubled(g, blob)
        wrong = (twice or 0) > .02 or triangles > most or size > heaviest * 1024
        bad += wrong
        wrap = "" if twice is None else f"texture doubled {twice:.1%} "
        print(f"{'!' if wrong else ' '} {os.path.basename(path):32} {triangles:5} triangles {size / 1024:6.0f} KB {sum(len(s['joints']) for s in g.get('skins', [])):3} bones",
              wrap + ",".join(m["name"] for m in g.get("materials", [])), "|", " ".join(a["name"] for a in g.get("animations", [])))
    return bad > 0


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:] or [os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models")]))
