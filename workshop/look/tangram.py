#!/usr/bin/env python3
"""Draws the tangrams of the hatchery: seven pieces and one figure for each kind of pet, also with a few large pieces, and tables with their
positions.
Run: workshop/look/tangram.py
Positions are in units of a small triangle's leg, with y up. Angles rotate a piece counterclockwise around its first corner."""
import math
from drawing import Picture, ROOT, num, path, soft

OUT, UNIT, EDGE = ROOT/"content/pictures/stages", 84, 10
R = math.sqrt(2)
triangle = lambda leg: [(0, 0), (leg, 0), (0, leg)]
PIECES = {"large": triangle(2), "medium": triangle(R), "small": triangle(1), "square": [(0, 0), (1, 0), (1, 1), (0, 1)], "slant": [(0, 0), (R, 0), (R+R/2, R/2), (R/2, R/2)]}
H = R/2

# piece, x, y, angle, color (coat, belly or marks)
HEAD = [("square", 0, -H, 45, 1), ("medium", H, 0, 225, 0), ("large", H-1, -3, 0, 0), ("large", H+1, -1, 180, 0)]
FIGURES = {
    "flit": (("#ffa54a", "#ffd3b8", "#8d62d0"), [*HEAD, ("small", 0, H, 135, 0), ("small", 0, H, 315, 0), ("slant", H+1, -3, 45, 2)]),
    "hopper": (("#ff8fb8", "#ffcfae", "#ffc23e"), [*HEAD, ("slant", H, 0, 90, 0), ("small", 0, H, 135, 0), ("small", H+1, -3, 0, 1)]),
    "paddle": (("#5bc8e0", "#ff9a3d", "#2f7fc4"), [("large", R, -R, 45, 0), ("large", 2*R, 0, 225, 0), ("medium", 0, -R, 0, 1), ("square", 0, 0, 0, 0), ("small", 0, 0, 90, 1), ("small", 1, 1, 90, 2), ("slant", 3*R, -R, 90, 2)]),
    "pebble": (("#b9a5ee", "#fff0c8", "#45a85a"), [("large", 0, 0, 90, 2), ("large", 0, 0, 0, 2), ("small", -2, 0, 270, 0), ("small", 2, 0, 180, 0), ("medium", 1, 1, 315, 0), ("square", 2, 1, 0, 0), ("slant", -2-R, 0, 0, 0)]),
}
# The large pieces for the youngest, each merged from some of the seven. All have different shapes, so that each fits in one place only.
LARGE = {"flit": ((1, 5, 6), (3, 4, 2), (7,)), "hopper": ((1, 5, 6), (3, 4, 2), (7,)), "paddle": ((4, 5, 6), (1, 3), (2,), (7,)), "pebble": ((1, 3), (2, 4), (6, 5), (7,))}

def lie(piece, x, y, angle):
    c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
    return [(x+u*c-v*s, y+u*s+v*c) for u, v in PIECES[piece]]

def outline(rings):
    """Returns the outline of a whole figure by removing the edges that two pieces share."""
    near = lambda p: (round(p[0], 6)+0., round(p[1], 6)+0.)
    rings = [[near(p) for p in ring] for ring in rings]
    corners, edges = {p for ring in rings for p in ring}, set()
    for ring in rings:
        for a, b in zip(ring, ring[1:]+ring[:1]):
            on = sorted((math.dist(a, p), p) for p in corners if abs(math.dist(a, p)+math.dist(p, b)-math.dist(a, b)) < .001)
            edges |= {(p, q) for (_, p), (_, q) in zip(on, on[1:])}
    edges = {(a, b) for a, b in edges if (b, a) not in edges}
    a, b = min(edges); out = [a]
    while b != out[0]:
        turn = lambda e: (math.atan2(e[1][1]-b[1], e[1][0]-b[0])-math.atan2(a[1]-b[1], a[0]-b[0])) % (2*math.pi)     # where pieces only touch in a corner, stay on the same piece
        nearest = max((e for e in edges if e[0] == b), key=turn)
        if abs((b[0]-a[0])*(nearest[1][1]-b[1])-(b[1]-a[1])*(nearest[1][0]-b[0])) > .001: out.append(b)
        a, b = nearest
    return out

def shade(colour, k): return "#"+"".join("%02x" % round(int(colour[i:i+2], 16)*k) for i in (1, 3, 5))

def tile(name, rings, colours):
    """Draws a wooden tile with a lower edge, EDGE larger than its parts on all sides. Returns its middle."""
    points = [p for ring in rings for p in ring]
    left, right, low, high = min(x for x, _ in points), max(x for x, _ in points), min(y for _, y in points), max(y for _, y in points)
    picture = Picture((right-left)*UNIT+2*EDGE, (high-low)*UNIT+2*EDGE)
    put = lambda ring: soft([((x-left)*UNIT+EDGE, (high-y)*UNIT+EDGE) for x, y in ring], 5)
    faces = [(put(outline(rings)), colours[0]), *((put(ring), colour) for ring, colour in zip(rings, colours) if colour != colours[0])]
    for face, colour in faces: picture.fill(face, shade(colour, .78), move="translate(0 5)")
    for face, colour in faces: picture.fill(face, colour)
    picture.save(OUT/f"{name}.svg")
    return (left+right)/2, (low+high)/2

def holes(name, rings, middle):
    """Draws the figure as a shadow with a slot for each piece."""
    picture = Picture(590, 460)
    places = [path("M", *(n for x, y in ring for n in (295+(x-middle[0])*UNIT, 230-(y-middle[1])*UNIT)), "Z") for ring in rings]
    for place in places: picture.fill(place, "#e2d3b4")
    for place in places: picture.raw(f'<path d="{place}" fill="none" stroke="#bca985" stroke-width="4" stroke-dasharray="13 9" stroke-linejoin="round"/>')
    picture.save(OUT/f"{name}.svg")

for piece, ring in PIECES.items(): tile(f"tangram-{piece}", [ring], ["#ffffff"])
outlines, table, few = ["figure\tcorners"], ["figure\tpiece\tshape\tx\ty\tangle\tcolour"], ["figure\tpicture\tleft\tup"]
for figure, (colours, pieces) in FIGURES.items():
    rings = [lie(*p[:4]) for p in pieces]
    points = [p for ring in rings for p in ring]
    mx, my = ((min(p[k] for p in points)+max(p[k] for p in points))/2 for k in (0, 1))
    outlines.append(f"{figure}\t"+" ".join(f"{num((x-mx)*UNIT)},{num((y-my)*UNIT)}" for x, y in outline(rings)))
    holes(f"tangram-{figure}", rings, (mx, my))
    for k, (piece, x, y, angle, colour) in enumerate(pieces):
        table.append("\t".join([figure, str(k+1), piece, *(num((a-b)*UNIT) for a, b in ((x, mx), (y, my))), str(angle), colours[colour]]))
    parts = [[rings[k-1] for k in part] for part in LARGE[figure]]
    holes(f"hatch-{figure}", [outline(part) for part in parts], (mx, my))
    for k, part in enumerate(parts):
        u, v = tile(f"hatch-{figure}-{k+1}", part, [colours[pieces[i-1][4]] for i in LARGE[figure][k]])
        few.append("\t".join([figure, f"hatch-{figure}-{k+1}", num((u-mx)*UNIT), num((v-my)*UNIT)]))
for name, rows in {"tangram": table, "tangram-outlines": outlines, "hatch-pieces": few}.items(): (OUT/f"{name}.tsv").write_text("\n".join(rows)+"\n")
