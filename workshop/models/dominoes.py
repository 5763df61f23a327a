"""Blender script that makes Bruno's table on the square, a domino, and the positions for dominoes: blender -b -P dominoes.py
Half a domino takes one meter. The table has ten by three such places, with the child's hand in front of them and Bruno's behind."""
import json, os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Games/Dominoes/")
WIDE, NEAR, FAR_EDGE = 11.9, -3.9, 3.0                      # edges of the table
TILT = 57                                                   # camera pitch in degrees


def table():
    land = Land()
    m = Clay("Table")
    for k in range(7): m.box((0, NEAR + .51 + k * 1.015, -.2), (WIDE, 1.0, .4), ("E3AA6C", "DDA263")[k % 2], r=.05, n=1, fade=.1)
    for y in (NEAR - .05, FAR_EDGE + .05): m.box((0, y, -.16), (WIDE + .5, .34, .5), "C98A50", r=.14, n=3, fade=.1)
    for x in (-WIDE / 2 - .1, WIDE / 2 + .1): m.box((x, (NEAR + FAR_EDGE) / 2, -.16), (.34, FAR_EDGE - NEAR + .4, .5), "C98A50", r=.14, n=3, fade=.1)
    cloth = lambda w, h, z, color: m.slab([(x * w, .2 + y * h) for x, y in ((-.97, -1), (.97, -1), (1, -.9), (1, .9), (.97, 1), (-.97, 1), (-1, .9), (-1, -.9))], .02, color, (0, 0, z), steps=1, r=.005, round_steps=1, fade=0)
    cloth(5.35, 1.75, .0, "FFF1D6"); cloth(5.22, 1.62, .008, "4FB58F")
    m.box((0, -2.92, .05), (10.6, .14, .16), "C98A50", r=.05, n=3)
    for x in (-5.4, 5.4):
        for y in (NEAR + .5, FAR_EDGE - .5): m.box((x, y, -1.6), (.5, .5, 2.6), "B97A45", r=.1, n=1)
    land.put(m, (0, 0, 0), group="Table")
    ground = Clay("Square")
    for r in range(-4, 9):
        for k in range(-7, 8): ground.box((k * 2.2 + (r % 2) * 1.1, r * 1.5 + 1, -2.95), (2.12, 1.42, .2), ("EBD3AC", "E3C89D", "F0DAB6")[(k * 5 + r * 3) % 3], r=.05, n=1, fade=0)
    ground.box((0, 4, -3.05), (40, 24, .1), "C9AE84", r=.01, n=1, fade=0)
    land.put(ground, (0, 0, 0), group="Square")
    for p, x, y, turn, s in ((barrel(), -5.6, 5.2, 0, 1.7), (crate("orange"), -7.4, 4.7, 15, 1.7), (bush("pink"), 5.2, 5.6, 0, 1.3), (bush("yellow"), 7.4, 4.6, 40, 1.4), (flower("pink"), 3.6, 5.6, 0, 1.8), (flower("white"), -3.9, 5.8, 0, 1.8)): land.put(p, (x, y, -2.85), turn, s, group="Square")
    for name, at in dict(Board=(0, .2, .03), Hand=(-.55, -2.28, .05), BrunoHand=(0, 2.45, .05), Bruno=(0, 2.25, -1.75), Away=(0, 12, -2.85)).items(): land.mark(name, at)
    a = math.radians(TILT); far = 17.4
    return land.mark("CameraStart", (0, .62 - far * math.cos(a), far * math.sin(a)), (0, math.cos(a), -math.sin(a)))


def domino():
    """Domino lying flat, two meters long less a gap. Its lower layer is white, so that games can tint it; the back shows a star."""
    m = Clay("Domino")
    m.box((0, 0, .07), (1.96, .96, .14), "FFFFFF", r=.07, n=3, fade=.2)
    star = [(math.cos(a) * r, math.sin(a) * r) for a, r in zip(np.arange(10) * math.pi / 5 + math.pi / 2, (.3, .14) * 5)]
    m.slab(star, .03, "FFE9A8", (0, 0, -.02), steps=1, r=.01, round_steps=1, fade=0)
    body = Clay("Face").box((0, 0, .17), (1.82, .82, .14), "FFF8E8", r=.06, n=3, fade=.1)
    body.box((0, 0, .245), (.035, .74, .02), "D9C7A4", r=.008, n=1, fade=0)
    for y in (-.37, .37): body.ball((0, y, .25), (.09, .09, .05), "yellow", n=1, fade=0)
    return m, body


def places():
    """Writes the board's file: two entries for each place, of which the first is where a game begins."""
    row = lambda r, *columns: [((r, c), (r, c + 1), 0) for c in columns]
    for a, b, way in row(0, 4, 2, 6, 0, 8) + [((1, 0), (2, 0), 1), ((1, 9), (2, 9), 1)] + row(2, 1, 7, 3, 5):
        for here, other in ((a, b), (b, a)): yield dict(index=dict(_Row=here[0], _Col=here[1]), linkedTileIndex=dict(_Row=other[0], _Col=other[1]), orientation=way)


if __name__ == "__main__":
    with open(FOLDER + "Boards/domino-places.json", "w") as file: file.write("[\n" + ",\n".join(json.dumps(p) for p in places()) + "\n]\n")
    fresh()
    print("STAT", table().write(FOLDER + "domino-table.glb"))
    parts = [(m.name, np.vstack(m.v), m.f, np.vstack(m.c)) for m in domino()]
    print("STAT", write_glb(FOLDER + "domino.glb", [dict(name=n, mesh=(v, f, c)) for n, v, f, c in parts]))
