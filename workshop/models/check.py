"""Lists triangles, size, bones, materials and clips of .glb files: python3 check.py [FILE or FOLDER ...]; ends with 1 if one breaks its limit."""
import glob, json, os, struct, sys

LIMITS = {"people": (2800, 250), "pets": (2400, 250)}               # triangles, kilobytes


def read(path):
    with open(path, "rb") as f: data = f.read()
    size = struct.unpack("<I", data[12:16])[0]
    return json.loads(data[20:20 + size]), len(data)


def main(places):
    files = [f for p in places for f in (sorted(glob.glob(p + "/**/*.glb", recursive=True)) if os.path.isdir(p) else [p])]
    bad = 0
    for path in files:
        g, size = read(path)
        triangles = sum(g["accessors"][p["indices"]]["count"] // 3 for m in g["meshes"] for p in m["primitives"])
        most, heaviest = LIMITS.get(os.path.basename(os.path.dirname(path)), (1e9, 1e9))
        wrong = triangles > most or size > heaviest * 1024
        bad += wrong
        print(f"{'!' if wrong else ' '} {os.path.basename(path):32} {triangles:5} triangles {size / 1024:6.0f} KB {sum(len(s['joints']) for s in g.get('skins', [])):3} bones",
              ",".join(m["name"] for m in g.get("materials", [])), "|", " ".join(a["name"] for a in g.get("animations", [])))
    return bad > 0


if __name__ == "__main__":
    sys.exit(main(sys.argv[1:] or [os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models")]))
