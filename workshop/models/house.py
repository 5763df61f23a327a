"""Blender script that makes the modular pieces of the child's house: rooms on both sides of a stairway, and everything that joins them:
blender -b -P house.py -- [name ...]
A unit is a room or one floor of the stairway, HIGH from floor to floor, with its floor at 0. All parts of a unit stay within its sides, so that the
pieces always fit together. Left is as seen from the front. houseplan.py assembles houses and checks for gaps."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from mathutils.geometry import tessellate_polygon
import kit
from kit import *

FOLDER = os.path.join(CONTENT, "models", "house")
ROOM, STAIRS, HIGH = 8., 6., 4.                             # widths of the units, and height of a floor
FRONT, BACK, WALL, SLAB = -2., 2., .2, .2                   # two units are separated by two walls, one of each
TOP, INNER, GROUND = HIGH - SLAB, ROOM / 2 - WALL, -.5
PAPER = INNER / 4                                           # wallpaper repeats eight times between the side walls
DOOR = (-1.5, -.1, 2.6)                                     # front and back edge of a doorway, and its height
TRIM, BOARD, STONE, ROOF = "FFF4E0", "E0A466", "C3C9D8", "red"


def paper(v, n):
    """Returns texture coordinates for wallpaper that continues around the corners of a room, also across inserted side walls."""
    side, flat = np.abs(n[:, 0]) > .5, np.abs(n[:, 2]) > .5
    return np.column_stack([np.where(side, (v[:, 1] - BACK - INNER) * np.sign(n[:, 0]), v[:, 0]), np.where(flat, v[:, 1], v[:, 2])]) / PAPER


# ---- flat parts
def lines(a, b, step=2.):
    """Returns the positions of cuts across a wall, which make baked shading in its corners visible."""
    return [a, a + .22, *np.linspace(a + .75, b - .75, max(2, round((b - a - 1.5) / step) + 1)), b - .22, b]


def sheet(m, at, along, up, us, vs, color="FFFFFF", holes=()):
    """Adds a grid whose front is where `along` points to the right. holes: outlines, not too close to each other."""
    at, along, up = (np.array(x, float) for x in (at, along, up))
    boxes = [np.round([*(np.min(h, 0) - k), *(np.max(h, 0) + k)], 4) for h in holes for k in (.06 * (len(h) > 4),)]
    us, vs = (sorted({round(float(x), 4) for x in [*line, *[b[i] for b in boxes for i in (k, k + 2)]]}) for k, line in enumerate((us, vs)))
    put = lambda q: at + np.outer(np.array(q)[:, 0], along) + np.outer(np.array(q)[:, 1], up)
    points = [(u, v) for u in us for v in vs]; index = {p: i for i, p in enumerate(points)}
    free = lambda u, v: not any(b[0] < u < b[2] and b[1] < v < b[3] for b in boxes)
    m.add(put(points), [[index[a, c], index[b, c], index[b, d], index[a, d]] for a, b in zip(us, us[1:]) for c, d in zip(vs, vs[1:]) if free((a + b) / 2, (c + d) / 2)], color, fade=0)
    for hole, (u0, v0, u1, v1) in zip(holes, boxes):
        if len(hole) == 4: continue                         # rectangular holes need no extra vertices
        low, high = [u for u in us if u0 <= u <= u1], [v for v in vs if v0 < v < v1]
        rim = [(u, v0) for u in low] + [(u1, v) for v in high] + [(u, v1) for u in low[::-1]] + [(u0, v) for v in high[::-1]]
        p = np.array([*rim, *hole])
        for t in tessellate_polygon([[Vector((*q, 0)) for q in part] for part in (rim, hole)]):
            m.add(put(p[list(t if np.cross(p[t[1]] - p[t[0]], p[t[2]] - p[t[0]]) > 0 else t[::-1])]), [[0, 1, 2]], color, fade=0)
    return m


def bar(m, profile, a, b, color):
    """Adds a strip from a to b along X, open at its ends so that the next one connects. profile: (y, z) points from its top to its front."""
    p = np.array(profile, float); n = len(p)
    v = np.vstack([np.column_stack([np.full(n, x), p]) for x in (a, b)])
    return m.add(v, [[i + 1, n + i + 1, n + i, i] for i in range(n - 1)], color, fade=0)


def post(m, x, wide, z0=-.04, z1=TOP + .04):
    """Adds the rounded front edge of a wall."""
    h, y = wide / 2, FRONT - .03
    p = [(x - h, y + .14), (x - h, y - .05), (x - h + .07, y - .11), (x + h - .07, y - .11), (x + h, y - .05), (x + h, y + .14)]
    return m.add([(*q, z) for z in (z0, z1) for q in p], [[i, i + 1, i + 7, i + 6] for i in range(5)], TRIM, fade=0)


def plank(m, at, size, color): return m.box(at, size, color, r=.03, n=1, fade=0)


def frame(m, hole, y=BACK, bars=(), sill=True, color=TRIM, thick=.13):
    """Adds a window frame. bars: x or (None, z) of its glazing bars."""
    o = np.array(hole); t = np.roll(o, -1, 0) - np.roll(o, 1, 0); out = np.column_stack([t[:, 1], -t[:, 0]]) / np.linalg.norm(t, axis=1)[:, None]
    rings = [np.column_stack([(o + out * k)[:, 0], np.full(len(o), y + d), (o + out * k)[:, 1]]) for k, d in ((thick, 0), (thick * .7, -.08), (0, -.06), (0, .14))]
    v, f = loft(rings, False); m.add(v, f, color, fade=0)
    (x0, z0), (x1, z1) = o.min(0), o.max(0)
    for x in bars:
        if isinstance(x, tuple): plank(m, ((x0 + x1) / 2, y - .03, x[1]), (x1 - x0, .07, .07), color)
        else: plank(m, (x, y - .03, (z0 + z1) / 2), (.07, .07, z1 - z0), color)
    if sill: m.box(((x0 + x1) / 2, y - .12, z0 - .1), (x1 - x0 + .5, .3, .12), color, r=.05, n=1, fade=0)


def pane(land, name, holes, y):
    """Adds a window pane that game code tints: blue by day, yellow or dark in the evening. It has two highlights."""
    m = Clay(name)
    for hole in holes:
        (x0, z0), (x1, z1) = np.min(hole, 0), np.max(hole, 0); w, h = x1 - x0, z1 - z0
        m.add([(x, y, z) for x, z in hole], [list(range(len(hole)))], "D5DEE8", fade=0)
        for a, b in ((.22, .14), (.44, .07)):
            m.add([(x0 + w * q, y - .005, z0 + h * r) for q, r in ((a, .3), (a + b, .3), (a + b + .2, .72), (a + .2, .72))], [[0, 1, 2, 3]], "FFFFFF", fade=0)
    land.thing(name, m, (0, 0, 0), material="Self-Illumin/Diffuse")


oval = lambda x, z, w, h=None, n=16: [(x + math.cos(a) * w / 2, z + math.sin(a) * (h or w) / 2) for a in np.arange(n) * math.tau / n]
shift = lambda shape, x, z: [(a + x, b + z) for a, b in shape]
arch = lambda w, h, n=9: [(-w, 0), (w, 0)] + [(w * math.cos(t), h - w + w * math.sin(t)) for t in np.linspace(0, math.pi, n)]


# ---- units
def around(half):
    """Returns an approximation of a unit's surroundings, for baking its shading."""
    m = Clay("Around")
    for s in (1, -1): sheet(m, (s * (half - WALL), 0, 0), (0, -s, 0), (0, 0, 1), (FRONT, BACK), (0, TOP))
    sheet(m, (0, BACK, 0), (1, 0, 0), (0, 0, 1), (-half, half), (0, TOP))
    sheet(m, (0, 0, 0), (1, 0, 0), (0, 1, 0), (-half, half), (FRONT, BACK))
    return sheet(m, (0, 0, TOP), (1, 0, 0), (0, -1, 0), (-half, half), (-BACK, -FRONT))


LIP = [(FRONT, 0), (FRONT - .07, -.02), (FRONT - .1, -SLAB / 2), (FRONT - .07, .02 - SLAB), (FRONT, -SLAB)]
BEAM = [(FRONT, TOP), (FRONT - .05, TOP - .01), (FRONT - .05, TOP - .08), (FRONT, TOP - .1)]
SKIRTING = [(BACK, .24), (BACK - .05, .2), (BACK - .05, 0)]


def shell(land, half, holes=(), floor_holes=(), top_holes=()):
    """Adds floor, back wall, ceiling and the rounded front edge of a unit. Returns the part for everything else."""
    wall = sheet(Clay("Wall"), (0, BACK, 0), (1, 0, 0), (0, 0, 1), lines(WALL - half, half - WALL), lines(0, TOP), holes=holes)
    floor = sheet(Clay("Floor"), (0, 0, 0), (1, 0, 0), (0, 1, 0), lines(-half, half), lines(FRONT, BACK), holes=floor_holes)
    land.thing("Wall", wall, (0, 0, 0), material="Wall").thing("Floor", floor, (0, 0, 0), material="Floor")
    m = sheet(Clay("Shell"), (0, 0, TOP), (1, 0, 0), (0, -1, 0), lines(-half, half, 4), lines(-BACK, -FRONT, 4), TRIM, top_holes)
    bar(m, LIP, -half, half, TRIM); bar(m, BEAM, -half, half, TRIM); bar(m, SKIRTING, WALL - half, half - WALL, TRIM)
    return m if top_holes else sheet(m, (0, 0, TOP), (1, 0, 0), (0, 1, 0), (-half, half), (FRONT, BACK), STONE)       # a terrace if nothing is built on top


def side_wall(s, door):
    """Makes the left (-1) or right (1) wall of a unit, with its outer edge at 0. The part covered by wallpaper comes first."""
    land, m, (a, b, h) = Land(), Clay("Edge"), DOOR
    hole = [(-s * y, z) for y, z in ((a, 0), (b, 0), (b, h), (a, h))]
    wall = sheet(Clay("Wall"), (-s * WALL, 0, 0), (0, -s, 0), (0, 0, 1), [-s * y for y in lines(FRONT, BACK)], lines(0, TOP), holes=[hole] if door else ())
    land.thing("Wall", wall, (0, 0, 0), material="Wall")
    if not door:                                            # the post of a doorway is in front of the others
        sheet(m, (0, 0, 0), (0, s, 0), (0, 0, 1), sorted((s * FRONT, s * BACK)), (0, TOP), TRIM)
        land.thing("Edge", post(m, -s * (WALL / 2 + .01), WALL + .04), (0, 0, 0))
    return land, Clay("Beside").place(around(ROOM / 2), (-s * ROOM / 2, 0, 0))


def doorway():
    """Connects two walls with doors: a post at the front, the frame and the threshold."""
    m = Clay("Doorway")
    post(m, 0, 2 * WALL + .08)
    a, b, h = DOOR
    for y in (a, b): plank(m, (0, y, h / 2), (2 * WALL + .14, .14, h), TRIM)
    plank(m, (0, (a + b) / 2, h), (2 * WALL + .18, b - a + .34, .16), TRIM)
    plank(m, (0, (a + b) / 2, .01), (2 * WALL + .1, b - a, .04), BOARD)
    return Land().thing("Doorway", m, (0, 0, 0)), None


RUN, STEPS = (1.9, -2.0), 10                                # start and end of a flight of stairs to the left
LANES = {-1: (.7, 1.95), 1: (-.55, .7)}                     # flights to the left are behind those to the right, which leaves space for turning


def flight(m, s):
    """Adds stairs to the next floor, rising to the left (-1) or right (1)."""
    x0, x1 = (x * -s for x in RUN); (y0, y1), t = LANES[s], (x1 - x0) / STEPS
    for k in range(STEPS): m.box((x0 + t * (k + .5), (y0 + y1) / 2, HIGH * (k + 1) / STEPS - .1), (abs(t) + .08, y1 - y0 - .1, .2), (BOARD, "EDB87E")[k % 2], r=.05, n=1, fade=0)
    side = [(x0 - t * .2, 0), (x0 + t * 1.2, 0), (x1, HIGH - .62), (x1, HIGH - .02)]
    for y in (y0 + .04, y1 - .04): m.slab(side if s > 0 else side[::-1], .08, TRIM, (0, y + .04, 0), rot=(90, 0, 0), steps=1, r=.01, round_steps=1, fade=0)
    rail = lambda k: (x0 + (x1 - x0) * k, y0 + .04, HIGH * k + 1.1)
    m.tube([rail(0), rail(1)], .075, ROOF, sides=6, steps=1, fade=0, ends=(1, 1))
    for k in (0, .33, .66, 1): x, y, z = rail(k); plank(m, (x, y, z - .5), (.09, .09, 1), TRIM)
    m.ball((x0, y0 + .04, 1.2), (.24, .24, .24), "yellow", n=2, fade=0)


def well(s):
    """Returns the hole in the floor above a flight, as seen from above."""
    (x0, x1), (y0, y1) = sorted((RUN[1] * -s, (RUN[1] + 3.2) * -s)), LANES[s]
    return [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]


def hall(m):
    """Adds the contents of the hall below the first flight: a bench, coats on hooks, boots."""
    m.box((-1.75, BACK - .3, .5), (1.5, .5, .14), BOARD, r=.04, n=1, fade=0)
    for x in (-2.35, -1.15): plank(m, (x, BACK - .3, .22), (.1, .4, .44), BOARD)
    plank(m, (-1.75, BACK - .05, 1.95), (1.6, .1, .16), BOARD)
    for x, c in ((-2.3, "yellow"), (-1.75, "red"), (-1.2, "teal")):
        m.slab([(-.2, 0), (.2, 0), (.14, .68), (0, .76), (-.14, .68)], .14, c, (x, BACK - .03, 1.12), rot=(90, 0, 0), steps=1, r=.03, round_steps=1, fade=.25)
    for x in (-2.0, -1.75): m.box((x, BACK - .45, .12), (.18, .34, .2), "blue", r=.06, n=1)


def stairs(up=None, arrives=None):
    """Makes one floor of the stairway. up: direction of its own flight; arrives: direction of the flight below."""
    land, half = Land(), STAIRS / 2
    m = shell(land, half, (), [well(arrives)] if arrives else [], [[(x, -y) for x, y in well(up)][::-1]] if up else [])
    if arrives:
        pane(land, "Pane", [oval(0, 2.45, 1.2)], BACK - .02); frame(m, oval(0, 2.45, 1.2), bars=(0, (None, 2.45)), sill=False)
        (x0, y0), (x1, _), (_, y1), _ = well(arrives); a, b = (x0, x1) if arrives < 0 else (x1, x0)
        m.tube([(a, y0 - .06, 1), (b, y0 - .06, 1), (b, y1, 1)], .06, ROOF, sides=5, steps=1, fade=0, ends=(1, 1))
        for p in ((a, y0 - .06), ((a + b) / 2, y0 - .06), (b, y0 - .06)): plank(m, (*p, .5), (.09, .09, 1), TRIM)
        rim = well(arrives); m.add([(*p, z) for z in (-SLAB, 0) for p in rim], [[(i + 1) % 4, i, i + 4, (i + 1) % 4 + 4] for i in range(4)], TRIM, fade=0)
    if up:
        flight(m, up); lane = sum(LANES[up]) / 2
        land.mark("FlightFoot", (-up * (RUN[0] + .35), lane, 0)).mark("FlightTop", (-up * (RUN[1] - .35), lane, HIGH))
    if not arrives: hall(m)
    elif not up:
        x = -arrives * 1.9
        m.box((x, BACK - .4, .42), (1.1, .66, .2), "purple", r=.07, n=1); m.box((x, BACK - .4, .2), (.95, .5, .34), BOARD, r=.05, n=1, fade=0)
    return land.thing("Stairs", m, (0, 0, 0)).mark("LeftMarker", (-half, 0, 0)).mark("RightMarker", (half, 0, 0)).mark("DoorwayMarker", (half, 0, 0)), around(half)


# ---- roofs and foundations
EAVE, RIDGE = (-2.75, -.12), (.1, 2.5)


def tiles(m, half, rows=3, wide=1.):
    """Adds rounded roof tiles from the eaves to the ridge."""
    (y0, z0), (y1, z1) = EAVE, RIDGE
    long = math.hypot(y1 - y0, z1 - z0); c, s = (y1 - y0) / long, (z1 - z0) / long
    at = lambda x, up, out: (max(-half, min(half, x)), y0 + c * up - s * out, z0 + s * up + c * out)
    h = long / rows
    for r in range(rows):
        for k in range(round(2 * half / wide) + r % 2):
            x = (k + .5 - r % 2 * .5) * wide - round(half / wide) * wide
            edge = [(x + math.sin(a) * wide / 2, r * h + h * .3 * (1 - math.cos(a))) for a in np.linspace(-math.pi / 2, math.pi / 2, 5)]
            low, high = [at(*p, .15) for p in edge], [at(x + d, min((r + 1.3) * h, long), .05) for d in (wide / 2, -wide / 2)]
            m.add([*low, *high], [list(range(7))], mix(ROOF, ("white", "ink", "white")[(k * 2 + r) % 3], (.0, .07, .1)[(k * 2 + r) % 3]), fade=0)
            m.add([*low, *[at(*p, .03) for p in edge]], [[i + 5, i + 6, i + 1, i] for i in range(4)], mix(ROOF, "ink", .12), fade=0)


def roof():
    """Roof of a room. The ridge runs along the house; the dormer in the middle has a window that glows in the evening."""
    land, m, half = Land(), Clay("Roof"), ROOM / 2
    bar(m, [(BACK + .5, -.1), (RIDGE[0], RIDGE[1] + .04), (EAVE[0], EAVE[1] + .04), (EAVE[0], .04 - SLAB), (FRONT, .04 - SLAB)], -half, half, ROOF)
    for s in (1, -1): m.add([(s * half, y, z) for y, z in ((-2.7, -SLAB), (BACK + .5, -SLAB), RIDGE)], [[0, 1, 2][::s]], TRIM, fade=0)
    tiles(m, half)
    m.tube([(-half, RIDGE[0], RIDGE[1] + .1), (half, RIDGE[0], RIDGE[1] + .1)], .19, mix(ROOF, "white", .14), sides=8, steps=1, fade=0, ends=(0, 0))
    bar(m, [(FRONT, -.06), (EAVE[0] - .05, -.04), (EAVE[0] - .09, -.12), (EAVE[0] - .05, -SLAB), (FRONT, -SLAB)], -half, half, TRIM)
    dormer(land, m, 0, -2.1, .3, 1.0, 1.0)
    return land.thing("Roof", m, (0, 0, 0)), None


def dormer(land, m, x, y, z, w, h, deep=2.):
    front = [(-w, 0), (w, 0), (w, h), (0, h + w * .72), (-w, h)]
    m.slab(front, deep, TRIM, (x, y + deep, z), rot=(90, 0, 0), steps=1, r=.02, round_steps=1, fade=0)
    for s in (1, -1):
        m.box((x + s * (w * .5 + .08), y + deep / 2 - .16, z + h + w * .36 + .04), (w * 1.23 + .28, deep + .2, .17), ROOF, r=.06, n=1, rot=(0, s * 35.8, 0), fade=0)
    hole = shift(arch(w * .48, h * 1.02, 7), x, z + h * .22)
    pane(land, "Glass", [hole], y - .03)
    frame(m, hole, y, bars=(x,), thick=.1)


def roof_stairs():
    """Gable roof of the stairway."""
    land, m, half, h = Land(), Clay("Roof"), STAIRS / 2 + .25, 3.5
    m.slab([(-half + .25, -SLAB), (half - .25, -SLAB), (half - .25, .1), (0, h), (.25 - half, .1)], 4.6, TRIM, (0, BACK + .4, 0), rot=(90, 0, 0), steps=1, r=.02, round_steps=1, fade=0)
    slope = math.atan2(h, half); long = math.hypot(h, half) + .5
    for s in (1, -1): m.box((s * (half / 2 + .2), -.2, h / 2 + .06), (long, 5.3, .24), ROOF, r=.11, n=3, rot=(0, s * math.degrees(slope), 0), fade=0)
    m.tube([(0, -2.8, h + .16), (0, 2.4, h + .16)], .17, mix(ROOF, "white", .12), sides=8, steps=1, fade=0, ends=(1, 1))
    hole = shift(ring(20, .68), 0, 1.35)
    pane(land, "Glass", [hole], -2.23)
    frame(m, hole, -2.2, bars=(0, (None, 1.35)), sill=False, thick=.16)
    m.box((0, -2.42, .38), (1.9, .36, .24), BOARD, r=.05, n=1, fade=0)
    for k in range(5): m.ball(((k - 2) * .38, -2.44, .6), (.4, .34, .34), ("pink", "yellow", "purple", "white", "pink")[k], n=2, fade=0)
    m.box((1.55, 1.2, 3.2), (.7, .7, 2.), STONE, r=.05, n=1, fade=.2); m.box((1.55, 1.2, 4.2), (.9, .9, .24), TRIM, r=.07, n=1, fade=0)
    return land.thing("Roof", m, (0, 0, 0)).mark("Smoke", (1.55, 1.2, 4.4)), None


def pillar(s):
    """Pillar for the outer edge of a room with no room below it."""
    m = Clay("Pillar")
    for y in (-1.7, 1.7):
        m.lathe([(.24, -SLAB), (.24, -.02), (.15, .06), (.14, TOP - .3), (.22, TOP - .2), (.22, TOP)], TRIM, (s * (ROOM / 2 - .3), y, 0), sides=8, steps=1, fade=0, ends=(False, True))
    return Land().thing("Pillar", m, (0, 0, 0)), None


def support(s):
    """Beams and braces directly below a room."""
    m = Clay("Support")
    for y in (-1.7, 1.7):
        plank(m, (0, y, TOP - .14), (ROOM - .1, .26, .26), BOARD)
        m.tube([(s * (ROOM / 2 - .35), y, TOP - 1.5), (s * (ROOM / 2 - 1.6), y, TOP - .25)], .1, BOARD, sides=6, steps=1, fade=0)
    plank(m, (s * (ROOM / 2 - .3), 0, TOP - .14), (.26, 3.6, .26), BOARD)
    return Land().thing("Support", m, (0, 0, 0)), None


PAVED = [(BACK + .4, -SLAB), (-2.9, -SLAB), (-3., -SLAB - .05), (-3., GROUND - .1)]


def base():
    """Foundation of a room: paving that is visible if nothing is built on it, and a flower bed."""
    m = Clay("Base")
    bar(m, PAVED, -ROOM / 2, ROOM / 2, STONE)
    for k in range(8): m.box((k - 3.5, -2.62, -SLAB + .02), (.94, .5, .08), ("D6DBE6", "E3E6EE")[k % 2], r=.03, n=1, fade=0)
    m.box((0, -3.35, GROUND + .2), (7.3, .7, .5), "green", r=.22, n=3, fade=.4)
    for k in range(9): m.dome(((k - 4) * .8, -3.68 - .05 * (k % 2), GROUND + .44 + .06 * (k % 3)), (.32, .12, .32), ("pink", "white", "yellow", "purple")[k % 4], 9, 1, rot=(-25, 0, 0), fade=0)
    return Land().thing("Base", m, (0, 0, 0)), None


def base_stairs():
    """Steps to the front door, and a mat."""
    m = Clay("Base")
    bar(m, PAVED, -STAIRS / 2, STAIRS / 2, STONE)
    m.box((0, -3.2, GROUND + .12), (3.6, .9, .3), "D6DBE6", r=.08, n=3, fade=0)
    for s in (1, -1):
        m.lathe([(.3, GROUND - .05), (.42, GROUND + .55), (.46, GROUND + .6), (.36, GROUND + .6)], "orange", (s * 2.3, -3.3, 0), sides=10, steps=1, fade=.2)
        m.ball((s * 2.3, -3.3, GROUND + 1.), (.95, .95, .95), "leaf", n=4, fade=.4)
    return Land().thing("Base", m, (0, 0, 0)), None


def base_end(s):
    """End piece of the paving, which begins at 0."""
    m = Clay("Base")
    end = [(0, -3), (s * .55, -2.9), (s * .8, -2.3), (s * .8, 1.8), (s * .6, 2.3), (0, BACK + .4)]
    m.slab(end[::s], .4, STONE, (0, 0, GROUND - .1), steps=1, r=.05, round_steps=2, fade=0)
    m.ball((s * .2, -3.35, GROUND + .25), (1., .8, .8), "green", n=4, fade=.4)
    return Land().thing("Base", m, (0, 0, 0)), None


# ---- rooms
def bedroom(m):
    m.tube([((k - 5) * .7, BACK - .03, 3.57 + .008 * (k - 5) ** 2) for k in range(11)], .018, TRIM, sides=4, steps=1, fade=0)
    for k in range(11):                                     # bunting
        at = ((k - 5) * .7, BACK - .02, 3.42 + .008 * (k - 5) ** 2)
        m.slab([(-.2, .16), (0, -.22), (.2, .16)], .02, ("yellow", "pink", "white", "teal")[k % 4], at, rot=(90, 0, 0), steps=1, r=.002, round_steps=1, fade=0)


def kitchen(m):
    m.box((0, BACK - .2, 1.45), (2.6, .34, .22), "orange", r=.05, n=1)
    for k in range(5): m.ball(((k - 2) * .48, BACK - .2, 1.64), (.44, .34, .34), ("leaf", "lime", "green")[k % 3], n=2, fade=.3)


def living_room(m):
    """Adds a fireplace in the middle. Its fire is a separate object."""
    m.box((0, BACK - .2, TOP / 2), (1.6, .44, TOP), "F0A184", r=.05, n=1, fade=0); m.box((0, BACK - .32, 1.6), (2.2, .76, .18), TRIM, r=.05, n=1, fade=0)
    m.slab(arch(.56, 1.15), .06, "4A3540", (0, BACK - .38, .08), rot=(90, 0, 0), steps=1, r=.01, round_steps=1, fade=0); m.box((0, BACK - .7, .05), (1.8, .8, .12), STONE, r=.04, n=1, fade=0)
    for s in (1, -1): m.tube([(-.34, BACK - .7, .18 + .05 * s), (.34, BACK - .62, .2 - .05 * s)], .08, "8A5A38", sides=6, steps=1, ends=(1, 1))
    for x, c in ((-.75, "yellow"), (.7, "teal")): m.lathe([(.1, 1.69), (.17, 1.82), (.07, 2.0), (.11, 2.06)], c, (x, BACK - .4, 0), sides=8, steps=1, fade=0)


def bathroom(m):
    plank(m, (-.3, BACK - .06, 1.6), (1.1, .1, .1), TRIM)
    for x, c in ((-.55, "yellow"), (-.05, "pink")): m.box((x, BACK - .12, 1.32), (.42, .08, .66), c, r=.03, n=1, fade=.2)


def garden_room(m):
    m.box((0, BACK - .24, .3), (7., .42, .5), "wood", r=.05, n=1, fade=.1)
    for k in range(7): m.ball(((k - 3) * 1.02, BACK - .24, .64), (1.0, .44, .5), ("green", "leaf", "lime")[k % 3], n=2, fade=.4)
    for x, c in ((-2.5, "red"), (-.5, "yellow"), (.6, "pink"), (2.55, "white")): plank(m, (x, BACK - .3, .95), (.05, .05, .4), "leaf"); m.ball((x, BACK - .32, 1.16), (.3, .2, .28), c, n=2, fade=0)


def pets_room(m):
    """Adds a paw-shaped window, and straw to dig in."""
    for x, y, r in ((0, 1.3, .62), (.4, 1.5, .45), (-.42, 1.45, .48)): m.ball((x, y, .05), (r * 2, r * 1.5, r * 1.1), "F5D06B", n=3, fade=.15)


# For each room: function for its fixtures, windows with their glazing bars, and positions for furniture on the floor and on the wall, from left to
# right.
ROOMS = {
    "bedroom": (bedroom, [(oval(0, 2.15, 1.4), (0, (None, 2.15)))], [(-2.2, .95), (0, 1.45), (2.75, 1.45)], [(-2.35, 2.2), (1.35, 2.3)]),
    "kitchen": (kitchen, [([(-1.15, 1.62), (1.15, 1.62), (1.15, 2.7), (-1.15, 2.7)], (0,))], [(-3.05, 1.4), (-1.7, 1.4), (.55, .9), (2.0, .85), (3.35, .9)], [(2.1, 2.35)]),
    "living-room": (living_room, [], [(-2.3, 1.1), (1.4, 1.45), (2.75, 1.55)], [(-2.35, 2.4), (0, 2.65, BACK - .43)]),
    "bathroom": (bathroom, [(oval(x, z, w, n=12), ()) for x, z, w in ((-2.7, 2.2, .9), (-1.75, 2.5, .66), (-1.6, 1.75, .5))], [(-2.2, 1.1), (.95, 1.35), (2.45, 1.3), (3.4, 1.5)], [(2.45, 2.4)]),
    "garden-room": (garden_room, [(shift(arch(1.05, 2.5), x, .7), (x, (None, 2.1))) for x in (-2.45, 0, 2.45)], [(-3.25, .9), (-1.3, .5), (0, .35), (1.3, .5), (3.25, .9)], []),
    "pets-room": (pets_room, [(oval(0, 1.75, .86, .7, 12), ()), *[(oval(x, z, .34, .44, 8), ()) for x, z in ((-.66, 2.12), (-.24, 2.5), (.24, 2.5), (.66, 2.12))]],
                  [(-2.4, 1.), (2.4, 1.)], [(-2.35, 2.45), (2.35, 2.45)]),
}


def room(name):
    fixed, windows, floor, wall = ROOMS[name]
    land, half = Land(), ROOM / 2
    outlines, opens = [w for w, _ in windows], name in ("garden-room", "pets-room")             # these have a view of the meadow
    m = shell(land, half, outlines if opens else ()); fixed(m)
    if outlines and not opens: pane(land, "Pane", outlines, BACK - .02)
    for w, bars in windows: frame(m, w, bars=bars, sill=bool(bars) and name != "garden-room", thick=.13 if bars else .07)
    land.thing("Shell", m, (0, 0, 0))
    if name == "living-room":
        fire, flames = Clay("Fire"), ((0, .62, "FF9238"), (.17, .42, "F0504A"), (-.18, .44, "F0504A"), (0, .36, "FFD34D"))
        for x, s, c in flames: fire.lathe([(.1 * s, 0), (.3 * s, .26 * s), (.16 * s, .7 * s), (0, 1.2 * s)], c, (x, BACK - (.67 if s < .4 else .62), .2), sides=7, steps=1, fade=0)
        land.thing("Fire", fire, (0, 0, 0), material="Self-Illumin/Diffuse")
    for i, (x, y) in enumerate(floor): land.mark("Floor%d" % (i + 1), (x, y, 0))
    for i, (x, z, *y) in enumerate(wall): land.mark("Wall%d" % (i + 1), (x, y[0] if y else BACK, z))
    for mark, p in dict(Rug=(0, -.75, 0), Ceiling=(0, .2, TOP), Walk1=(-2.4, -.9, 0), Walk2=(0, -1.2, 0), Walk3=(2.4, -.9, 0)).items(): land.mark(mark, p)
    return land.mark("LeftMarker", (-half, 0, 0)).mark("RightMarker", (half, 0, 0)).mark("DoorwayMarker", (half, 0, 0)), around(half)


# ---- markers for places where something can be built or placed
def badge(m, at, r, color, plus=True):
    m.lathe([(r, 0), (r * 1.04, .06), (r * .96, .12), (0, .14)], "white", at, rot=(90, 0, 0), sides=24, steps=1, fade=0)
    m.lathe([(r * .82, .12), (r * .8, .16), (0, .17)], color, at, rot=(90, 0, 0), sides=22, steps=1, fade=0)
    for turn in (0, 90)[:1 + plus]: m.box((at[0], at[1] - .2, at[2]), (r * 1.05, .12, r * .32), "white", r=r * .13, n=3, rot=(0, turn, 0), fade=0)


def slot(color, plus):
    """Frame in the size of a room, with a badge: here a room can be added or removed."""
    m = Clay("Slot")
    frame(m, shift(rounded(ROOM - .8, TOP - .6, .5, 5), 0, TOP / 2), -1.4, sill=False, color="white", thick=.24)
    badge(m, (0, -1.4, TOP / 2), .95, color, plus)
    return Land().thing("Slot", m, (0, 0, 0), material="Self-Illumin/Diffuse"), None


def spot():
    """Marker for a free furniture position, with its middle at 0."""
    m = Clay("Spot"); badge(m, (0, 0, 0), .42, "lime")
    return Land().thing("Spot", m, (0, 0, 0), material="Self-Illumin/Diffuse"), None


# ---- the surrounding meadow
def meadow():
    """Meadow around the house, with its grass at GROUND. The area of the largest house, six rooms wide, stays empty."""
    kit.FAR = True
    land, m = Land(), Clay("Ground")
    xs, ys = np.linspace(-90, 90, 25), np.array([-64, -46, -30, -18, -12, -8, -5, -2, 3, 8, 14, 22, 34, 50.])
    turf = lambda x, y: mix("9BD84B", "84CE4C", .5 + .5 * math.sin(x * .31 + 1) * math.sin(y * .37 - x * .1))
    v = [(x, y, GROUND) for y in ys for x in xs]; n = len(xs)
    squares = [[j * n + i, j * n + i + 1, (j + 1) * n + i + 1, (j + 1) * n + i] for j in range(len(ys) - 1) for i in range(n - 1)]
    m._put(np.array(v), squares, np.array([linear(turf(x, y)) for x, y, _ in v]), [{}] * len(v))
    land.put(m, (0, 0, 0), group="Ground")
    land.put(ribbon([(0, -3.2), (.2, -5), (-.6, -7.5), (.4, -11), (2, -17), (.6, -26), (-2, -38), (0, -52), (0, -66)], 2.6), (0, 0, GROUND), group="Ground")
    def grow(piece, x, y, size, wide):
        """Adds a plant and its shadow on the grass, behind it and to the right."""
        land.put(piece, (x, y, GROUND), 40 * x, size)
        m = Clay("Shade"); m.slab(oval(.25 * wide, .35 * wide, wide * 1.3, wide * .9, 10), .03, mix("84CE4C", "leaf", .3), (x, y, GROUND - .01), steps=1, r=.01, round_steps=1, fade=0)
        land.put(m, (0, 0, 0), group="Ground")
    trees = [("leaf", "red", -15.6, 5.5, 1.5), ("green", "orange", 16.4, 6.5, 1.45), ("green", None, -23, 9, 1.7), ("leaf", "red", 25, 8, 1.6), ("green", None, -36, 8, 1.7),
             ("leaf", None, 38, 9, 1.8), ("green", "red", -8.4, 8.5, 1.15), ("leaf", None, -4.6, 9.5, 1.05), ("green", None, 5.4, 9, 1.1), ("leaf", "orange", 9.2, 8.5, 1.2)]
    for crown, fruit, x, y, s in trees: grow(tree(crown, fruit), x, y, s, 2 * s)
    for x, y, s in ((-19.5, 8.5, 1.8), (21, 10.5, 1.9), (-12.5, 11, 1.7), (12, 12, 1.6), (-30, 12, 2), (32, 12, 2.1)): grow(pine(), x, y, s, 1.6 * s)
    for f, x, y, s in (("pink", -13.6, 3.6, 1.3), ("yellow", 14, 4, 1.2), (None, -29, 4, 1.4), ("white", 29.5, 4, 1.4)): grow(bush(f), x, y, s, 1.4 * s)
    for s in (1, -1): land.put(lamp(), (s * 3.5, -7.1, GROUND), 0, .62).mark("Lamp" + "RL"[s < 0], (s * 3.5, -7.1, GROUND + 1.4))
    for s in (1, -1):
        for k in range(6): land.put(fence(), (s * (4.4 + k * 1.5), -7.2 - .1 * k, GROUND), -s * 4, 1)
    for i, (x, y) in enumerate(((-1.9, -6.3), (-5.2, -5.4), (2.2, -6.9), (5.6, -5.2), (-8.6, -5.6), (8.9, -5.5), (-12.4, -5.2), (12.6, -5.4))):
        land.put(flower(("pink", "white", "purple", "yellow")[i % 4]), (x, y, GROUND), 0, 1.5)
    for color, x, y, w, h in (("77CF62", -34, 44, 46, 11), ("5FC767", 4, 48, 52, 13), ("4DB86B", 42, 46, 44, 10), ("6CCB66", -70, 46, 44, 9), ("6CCB66", 76, 46, 44, 9)):
        land.put(hill(color, w, h), (x, y, GROUND - 1), 0, group="Far")
    for i, (x, y, z, s) in enumerate(((-15, 30, 15, 3), (13, 32, 18, 3.4), (34, 32, 15, 2.8), (-38, 30, 20, 3))): land.thing("Cloud%d" % (i + 1), cloud(), (x, y, z), 0, s)
    return land, None


PIECES = {
    "door-left": lambda: side_wall(-1, True), "door-right": lambda: side_wall(1, True), "blocker-left": lambda: side_wall(-1, False), "blocker-right": lambda: side_wall(1, False),
    "doorway": doorway, "stairs-left-base": lambda: stairs(-1), "stairs-left": lambda: stairs(-1, 1), "stairs-right": lambda: stairs(1, -1),
    "stairs-left-top": lambda: stairs(None, -1), "stairs-right-top": lambda: stairs(None, 1), "roof": roof, "roof-stairs": roof_stairs,
    "pillar-left": lambda: pillar(-1), "pillar-right": lambda: pillar(1), "pillar-left-support": lambda: support(-1), "pillar-right-support": lambda: support(1),
    "base": base, "base-stairs": base_stairs, "base-left": lambda: base_end(-1), "base-right": lambda: base_end(1),
    **{name: lambda name=name: room(name) for name in ROOMS},
    "slot-add": lambda: slot("lime", True), "slot-remove": lambda: slot("red", False), "spot": spot, "meadow": meadow,
}

if __name__ == "__main__":
    fresh()
    os.makedirs(FOLDER, exist_ok=True)
    names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in names or PIECES:
        land, beside = PIECES[name]()
        land.papers = dict(Wall=paper, Floor=paper)
        sizes = land.write(os.path.join(FOLDER, "house-" + name + ".glb"), rays=40, reach=1.1, depth=.8, beside=beside)
        print("made", name, sum(sizes.values()), sizes, flush=True)
