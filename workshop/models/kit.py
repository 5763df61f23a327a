"""Landscape kit: modular pieces in meters, to scale with a child of 1.3 m. Each stands on the ground at its middle and fits the others.
Each function makes one piece; @piece sets its triangle limit."""
from functools import wraps
from lettering import *

TOY = 2.2                                                   # trees, bushes and rocks are modeled small, then scaled


FAR = False                                                 # True while making the maps, which are seen from further away


def piece(triangles, scale=1, far=None):
    """Decorator that sets a piece's triangle limit. far: lower limit for maps, which contain many copies."""
    def keep(make):
        made = {}
        @wraps(make)
        def get(*a, **k):
            key = (a, tuple(sorted(k.items())))
            if key not in made: made[key] = slim(make(*a, **k), far if FAR and far else triangles, scale)
            return made[key]
        return get
    return keep


def ring(n, r, start=0):
    a = np.arange(n) * 2 * math.pi / n + start
    return np.column_stack([np.cos(a), np.sin(a)]) * r


def ribbon(points, width=1., color="sand", z=.03):
    """Adds a soft path on the ground."""
    m = Clay("Path")
    c = spline(points, 4 if FAR else 10); r = width / 2
    s = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(c, axis=0), axis=1))])
    cap = r * (1 - np.cos(np.linspace(0, math.pi / 2, 4 if FAR else 7)))                       # round both ends
    at = np.concatenate([cap, s[(s > r * 1.2) & (s < s[-1] - r * 1.2)], s[-1] - cap[::-1]])
    c = np.column_stack([np.interp(at, s, c[:, i]) for i in range(2)])
    d = np.gradient(c, axis=0); d /= np.linalg.norm(d, axis=1)[:, None]
    t = at / s[-1] * 2 - 1; to_end = np.clip(1 - np.minimum(at, s[-1] - at) / r, 0, 1)
    side = np.column_stack([-d[:, 1], d[:, 0]]) * (r * np.sqrt(1 - to_end ** 2) * (1 + .07 * np.sin(t * 9)))[:, None]
    rows = [np.column_stack([c + side * k, np.full(len(c), h)]) for k, h in ((-1, -.02), (-.9, z), (.9, z), (1, -.02))]
    n = len(c)
    return m.add(np.vstack(rows), [[r * n + i, r * n + i + 1, (r + 1) * n + i + 1, (r + 1) * n + i] for r in range(len(rows) - 1) for i in range(n - 1)], color, fade=0)


# ---- tiles of 4 x 4 meters; the ground is at 0, the water at SEA
TILE, SEA = 4., -.32
GRASS, DEEP = "8CD252", "6FD8E8"


def tile(m, strips, bend=None):
    """Adds ground from the tile's left edge (0) to its right one (4). It is extruded along Y, or bent around the tile's near left corner.
    strips: lists of (position, height, color); each strip begins with a hard edge."""
    h = TILE / 2
    for strip in strips:
        s = np.array([p for p, _, _ in strip]); z = [q for _, q, _ in strip]
        if not bend: rows = [np.array([(p - h, y, q) for y in (-h, h)]) for p, q in zip(s, z)]
        else:
            a = np.linspace(0, math.pi / 2, 9)
            rows = [np.column_stack([np.cos(a) * p - h, np.sin(a) * p - h, np.full(9, q)]) for p, q in zip(s, z)]
            if s[-1] == TILE:                               # corner beyond the last arc
                rows.append(np.column_stack([np.minimum(np.cos(a) / np.maximum(np.cos(a), np.sin(a)), 1) * TILE - h, np.minimum(np.sin(a) / np.maximum(np.cos(a), np.sin(a)), 1) * TILE - h, np.full(9, z[-1])]))
        n = len(rows[0])
        colors = [linear(c) for _, _, c in strip] + [linear(strip[-1][2])]
        v = np.vstack(rows); f = [[r * n + i, (r + 1) * n + i, (r + 1) * n + i + 1, r * n + i + 1] for r in range(len(rows) - 1) for i in range(n - 1)]
        m._put(v, f, np.repeat(colors[:len(rows)], n, 0), [{}] * len(v))
    return m


def plain(m, color, spot=None, z=0.):
    """Adds a tile of one color, with a patch of another in its middle."""
    tile(m, [[(0, z, color), (TILE, z, color)]])
    if spot: m.cloud([(.2, .1, 0, .9), (-.5, -.4, 0, .7), (.6, -.5, 0, .5)], spot, n=7, blend=.1, fade=0); m.v[-1][:, 2] = np.where(m.v[-1][:, 2] > .05, z + .004, z - .02)
    return m


def road(m, outline):
    """Adds a path to a meadow tile. The outline ends at the tile's edges."""
    plain(m, GRASS)
    return m.slab(outline, .05, "sand", (0, 0, -.02), steps=1, r=.025, round_steps=2, fade=0)


def lane(*sides):
    """Returns the outline of paths from the middle to some of a tile's sides (0 right, 1 back, 2 left, 3 near), with round corners."""
    w, h, out = .7, TILE / 2, []
    for k, (c, s) in enumerate(((1, 0), (0, 1), (-1, 0), (0, -1))):
        here, next_ = k in sides, (k + 1) % 4 in sides
        corner = [(w + .4, w), (w + .12, w + .12), (w, w + .4)] if here and next_ else [] if here or next_ else [(w, w * .3), (w * .8, w * .8), (w * .3, w)]
        out += [(x * c - y * s, x * s + y * c) for x, y in ([(h, -w), (h, w)] if here else []) + corner]
    return out


BANK = [[(0, 0, GRASS), (.85, 0, GRASS), (1.0, -.04, GRASS), (1.02, -.12, GRASS)], [(.9, -.1, "sand"), (1.4, -.36, "sand")]]
FLOW = [(1.25, SEA, "E4FBFF"), (1.36, SEA, "E4FBFF"), (1.42, SEA, DEEP)]
mirror = lambda strips: [[(TILE - s, z, c) for s, z, c in strip[::-1]] for strip in strips[::-1]]
RIVER = BANK + [FLOW + mirror([FLOW])[0]] + mirror(BANK)
SHORE = [[(0, 0, GRASS), (1.55, 0, GRASS), (1.7, -.04, GRASS), (1.72, -.12, GRASS)], [(1.6, -.1, "sand"), (2.3, -.19, "sand"), (3.1, -.42, "sand")],
         [(2.75, SEA, "F4FFFF"), (2.9, SEA, "F4FFFF"), (2.98, SEA, "A5EBEE"), (TILE, SEA, DEEP)]]


@piece(150)
def flat_tile(color=GRASS, spot="lime"): return plain(Clay("Ground"), color, spot)


@piece(40)
def sea(): return plain(Clay("Sea"), DEEP, z=SEA)


@piece(160)
def path_tile(*sides): return road(Clay("Path"), lane(*sides))


@piece(150)
def path_bend(): return tile(Clay("PathBend"), [[(0, 0, GRASS), (1.3, 0, GRASS)], [(1.28, 0, "sand"), (1.34, .03, "sand"), (2.66, .03, "sand"), (2.72, 0, "sand")], [(2.7, 0, GRASS), (TILE, 0, GRASS)]], bend=True)


@piece(400)
def river(bend=False): return tile(Clay("River"), RIVER, bend)


@piece(400)
def coast(kind="straight"):
    """Coast tile with land on the left; "corner": land only around the near left corner; "bay": water only there."""
    return tile(Clay("Shore"), mirror(SHORE) if kind == "bay" else SHORE, kind != "straight")


# ---- plants and rocks
@piece(760, TOY, 420)
def tree(crown="leaf", fruit="red"):
    m = Clay("Tree")
    m.lathe([(.17, 0), (.1, .08), (.075, .3), (.08, .6), (.05, .8)], "wood", sides=8, steps=1)
    m.tube([(.03, 0, .42), (.17, -.02, .56), (.24, 0, .66)], (.04, .035, .03), "wood", sides=5, steps=1)
    m.cloud([(0, 0, 1.3, .36), (.27, 0, 1.05, .27), (-.27, .04, 1.08, .29), (0, -.22, 1.02, .27), (0, .24, 1.05, .27), (.12, .05, 1.5, .22)], crown, n=9, blend=.04, fade=.5)
    for x, z in ((-.24, 1.1), (.06, .98), (.2, 1.24), (-.1, 1.42), (.36, 1.02)) if fruit else ():
        m.ball(m.front(x, z, .015)[0], (.1, .1, .1), fruit, n=2)
    return m


@piece(240, TOY)
def pine(color="teal"):
    m = Clay("Pine")
    m.lathe([(.11, 0), (.07, .08), (.06, .4)], "cocoa", sides=6, steps=1)
    for z, r, h in ((.28, .4, .55), (.62, .32, .5), (.95, .23, .48)):
        m.lathe([(r * .5, z + .02), (r * .97, z + .01), (r, z + .06), (r * .72, z + h * .4), (r * .25, z + h * .85), (0, z + h)], color, sides=12, steps=1, fade=.5)
    return m


@piece(480, TOY, 260)
def bush(flower="pink"):
    m = Clay("Bush")
    m.cloud([(0, 0, .16, .21), (.22, .02, .12, .16), (-.2, 0, .13, .17), (.03, -.12, .1, .15)], "green", n=8, blend=.03, fade=.5)
    for x, z in ((-.2, .2), (.02, .27), (.22, .17), (-.04, .12)) if flower else ():
        at, rot = m.front(x, z)
        m.ball(at, (.085, .04, .085), flower, n=2, rot=rot)
    return m


@piece(120, TOY)
def rock():
    m = Clay("Rock")
    m.box((0, 0, .12), (.42, .34, .28), "stone", r=.12, n=3, taper=.75, rot=(4, 5, 20), fade=.6)
    m.box((.22, -.08, .06), (.2, .18, .16), "stone", r=.07, n=3, taper=.8, rot=(0, -6, -25), fade=.6)
    return m


@piece(230, TOY, 140)
def flower(color="pink"):
    m = Clay("Flower")
    m.tube([(0, 0, 0), (.01, 0, .1), (0, 0, .18)], .013, "leaf", sides=5, steps=1)
    for k in range(5):
        turn = math.radians(72 * k + 90)
        m.ball((math.cos(turn) * .052, -.012, .2 + math.sin(turn) * .052), (.072, .032, .072), color, n=3, fade=.1)
    m.ball((0, -.03, .2), (.052, .03, .052), "yellow", n=3, fade=0)
    return m


@piece(420)
def palm():
    m = Clay("Palm")
    trunk = [(0, 0, 0), (.1, 0, .9), (.34, 0, 1.9), (.72, 0, 2.8)]
    m.tube(trunk, (.2, .15, .13, .12), "wood", sides=7, steps=2)
    top = np.array((.74, 0, 2.85))
    for k in range(8):
        a = k * math.pi / 4 + .2; d = np.array((math.cos(a), math.sin(a), 0))
        m.tube([top, top + d * .55 + (0, 0, .26), top + d * 1.15 + (0, 0, -.02), top + d * 1.45 + (0, 0, -.5)], (.07, .2, .19, .02), ("green", "leaf")[k % 2], sides=5, steps=1, flat=.5, fade=.2)
    for x, y in ((-.12, -.16), (.14, -.14), (0, .18)): m.ball(top + (x, y, -.1), (.26, .26, .26), "cocoa", n=2)
    return m


@piece(400)
def birch():
    m = Clay("Birch")
    m.tube([(0, 0, 0), (.05, 0, 1.1), (0, 0, 2.3)], (.14, .1, .07), "FFF8EC", sides=7, steps=1, fade=.1)
    for z, s in ((.4, 1), (.8, -1), (1.25, 1)): m.ball((.06 * s + .02, -.09, z), (.16, .08, .07), "ink", n=1)
    m.cloud([(0, 0, 2.5, .68), (.1, 0, 3.2, .55), (-.08, 0, 3.8, .36), (.35, .1, 2.7, .42), (-.36, -.06, 2.8, .42)], "A6DB55", n=7, blend=.06, fade=.5)
    return m


@piece(330, TOY)
def snowy_pine():
    m = Clay("SnowyPine")
    m.lathe([(.11, 0), (.07, .08), (.06, .4)], "cocoa", sides=6, steps=1)
    for z, r, h in ((.28, .4, .55), (.62, .32, .5), (.95, .23, .48)):
        m.lathe([(r * .5, z + .02), (r * .97, z + .01), (r, z + .06), (r * .66, z + h * .45)], "teal", sides=12, steps=1, fade=.5)
        m.lathe([(r * .86, z + h * .2), (r * .78, z + h * .36), (r * .28, z + h * .87), (0, z + h + .02)], "FFFFFF", sides=12, steps=1, fade=.1)
    return m


@piece(90)
def grass():
    m = Clay("Grass")
    for k in range(7):
        a = k * 2.4; d = np.array((math.cos(a), math.sin(a), 0)) * (.06 + .03 * (k % 3))
        m.tube([d * .5, d * 1.2 + (0, 0, .2 + .05 * (k % 3)), d * 2.6 + (0, 0, .34 + .07 * (k % 3))], (.035, .03, .006), ("green", "lime")[k % 2], sides=3, steps=1, fade=.4)
    return m


@piece(170)
def fern():
    m = Clay("Fern")
    for k in range(8):
        a = k * math.pi / 4; d = np.array((math.cos(a), math.sin(a), 0))
        m.tube([d * .04, d * .26 + (0, 0, .4), d * .6 + (0, 0, .42), d * .82 + (0, 0, .2)], (.03, .1, .09, .01), ("leaf", "green")[k % 2], sides=4, steps=1, flat=.5, fade=.3)
    return m


@piece(160)
def reeds():
    m = Clay("Reeds")
    for k in range(6):
        a = k * 2.4; x, y, h = math.cos(a) * .2, math.sin(a) * .14, .9 + .25 * (k % 3)
        m.tube([(x, y, -.3), (x * 1.3, y * 1.3, h)], .025, "green", sides=3, steps=1)
        if k % 2 == 0: m.tube([(x * 1.3, y * 1.3, h - .02), (x * 1.34, y * 1.34, h + .24)], .065, "8A5A38", sides=6, steps=1)
    return m


@piece(230, TOY)
def mushroom():
    m = Clay("Mushroom")
    for x, s in ((0, 1), (.13, .62)):
        m.lathe([(.045 * s, 0), (.035 * s, .05 * s), (.035 * s, .1 * s)], "cream", (x, x * .4, 0), sides=7, steps=1)
        m.lathe([(.03 * s, .085 * s), (.1 * s, .08 * s), (.105 * s, .1 * s), (.075 * s, .15 * s), (0, .175 * s)], "red", (x, x * .4, 0), sides=10, steps=2)
    for x, z in ((-.045, .125), (.03, .14), (.06, .11), (.13, .09)): m.stick(x, z, (.032, .012, .028), "white", n=1)
    return m


@piece(340)
def stump():
    m = Clay("Stump")
    m.lathe([(.46, 0), (.34, .12), (.32, .42)], "8A5A38", sides=11, steps=1)
    m.lathe([(.33, .4), (.3, .45), (0, .46)], "E8C08C", sides=11, steps=1, fade=0); m.lathe([(.17, .455), (.15, .475), (0, .475)], "C99560", sides=9, steps=1, fade=0)
    for a in (.4, 2.2, 4.1): m.tube([(math.cos(a) * .25, math.sin(a) * .25, .12), (math.cos(a) * .6, math.sin(a) * .6, .0)], (.12, .05), "8A5A38", sides=5, steps=1)
    return m


@piece(130)
def log():
    m = Clay("Log")
    m.tube([(-.85, 0, .22), (.85, 0, .22)], .22, "8A5A38", sides=9, steps=1)
    for s in (1, -1): m.lathe([(.21, 0), (.18, .04), (0, .045)], "E8C08C", (s * .95, 0, .22), rot=(0, s * 90, 0), sides=9, steps=1, fade=0)
    return m


@piece(90)
def stones():
    """Stepping stones along X, for paths and shallow water."""
    m = Clay("Stones")
    for k, (x, y) in enumerate(((-1.5, .1), (-.75, -.12), (0, .1), (.75, -.1), (1.5, .08))): m.box((x, y, -.12), (.62, .54, .4), ("stone", "B9C2D6")[k % 2], r=.16, n=3, rot=(0, 0, k * 37), fade=.4)
    return m


# ---- buildings
ARCH = lambda w, h: [(-w, 0), (w, 0)] + [(w * math.cos(t), h - w + w * math.sin(t)) for t in np.linspace(0, math.pi, 7)]
DOOR_AT = dict(cottage=(-.55, -1.22), shop=(0, -1.42))      # position of a house's door


def window(m, x, y, z, w=.62, h=.66, box=True):
    m.box((x, y, z), (w + .16, .1, h + .16), "white", r=.05, n=3)
    m.box((x, y - .045, z), (w, .06, h), "sky", r=.02, n=1, fade=.5)
    m.box((x, y - .07, z), (.06, .06, h), "white", r=.02, n=1); m.box((x, y - .07, z), (w, .06, .06), "white", r=.02, n=1)
    if box:
        m.box((x, y - .14, z - h / 2 - .12), (w + .24, .26, .18), "wood", r=.05, n=3)
        for k, c in enumerate(("pink", "yellow", "purple", "pink")): m.ball((x + (k - 1.5) * .21, y - .15, z - h / 2 + .04), (.22, .2, .2), c, n=2)


def gable(m, w, d, wall, roof, z, rise, over=.22, thick=.2):
    """Adds a gable roof along Y, on walls of height z."""
    m.slab([(-w / 2 + .05, 0), (w / 2 - .05, 0), (0, rise)], d - .08, wall, (0, d / 2 - .04, z - .05), rot=(90, 0, 0), steps=1, r=.04, round_steps=2, fade=0)
    slope = math.atan2(rise, w / 2); length = math.hypot(rise, w / 2) + over
    for s in (1, -1):
        m.box((s * (w / 4 + over * .38 * math.cos(slope)), 0, z + rise / 2 - over * .38 * math.sin(slope) + thick * .45), (length, d + .3, thick), roof, r=thick * .48, n=3, rot=(0, s * math.degrees(slope), 0), fade=.3)
    m.tube([(0, -d / 2 - .15, z + rise + thick * .5), (0, d / 2 + .15, z + rise + thick * .5)], thick * .62, roof, sides=6, steps=1)


def doorway(m, x, y, w=.5, h=1.75):
    """Adds a frame, a step, and a dark interior. The door is a separate piece."""
    m.slab(ARCH(w + .13, h + .13), .14, "white", (x, y + .05, .06), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    m.slab(ARCH(w, h), .03, "5B4A78", (x, y - .09, .08), rot=(90, 0, 0), steps=1, r=.005, round_steps=2, fade=0)
    m.box((x, y - .35, .05), (w * 2 + .5, .6, .16), "stone", r=.07, n=3)


@piece(900)
def cottage(wall="cream", roof="red", chimney=True):
    m = Clay("Cottage")
    m.box((0, 0, 1.1), (2.9, 2.3, 2.3), wall, r=.14, n=3, fade=0)
    m.box((0, 0, .1), (3.04, 2.44, .34), "stone", r=.1, n=3)
    m.box((0, 0, 2.2), (3.04, 2.46, .2), "wood", r=.07, n=3)
    gable(m, 2.9, 2.3, wall, roof, 2.25, 1.35)
    if chimney:
        m.box((.85, .5, 3.3), (.42, .42, 1.1), "stone", r=.08, n=3); m.box((.85, .5, 3.85), (.56, .56, .2), "white", r=.08, n=3)
    doorway(m, *DOOR_AT["cottage"])
    window(m, .75, -1.15, 1.3)
    m.slab(ring(10, .27), .14, "white", (0, -1.06, 2.75), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    m.slab(ring(10, .19), .14, "sky", (0, -1.1, 2.75), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=.5)
    return m


@piece(1250)
def shop(wall="FFE08A", roof="blue"):
    """Wider house with a tower, for the most important door."""
    m = Clay("Shop")
    m.box((0, 0, 1.2), (4.0, 2.7, 2.5), wall, r=.16, n=3, fade=0)
    m.box((0, 0, .1), (4.16, 2.86, .34), "stone", r=.1, n=3)
    m.box((0, 0, 2.4), (4.16, 2.86, .2), "white", r=.07, n=3)
    gable(m, 4.0, 2.7, wall, roof, 2.45, 1.5)
    doorway(m, *DOOR_AT["shop"], w=.6, h=1.9)
    for s in (1, -1): window(m, s * 1.28, -1.35, 1.35, w=.56, h=.7)
    m.lathe([(.34, 3.5), (.34, 4.35), (.3, 4.4)], "white", sides=10, steps=1)
    m.lathe([(.3, 4.32), (.55, 4.34), (.54, 4.42), (.28, 4.85), (0, 5.2)], "red", sides=10, steps=1, fade=.3)
    m.ball((0, 0, 5.24), (.22, .22, .22), "yellow", n=2)
    m.ball((0, -.3, 3.98), (.34, .2, .4), "yellow", n=3)
    return m


@piece(700)
def barn(wall="E5574A", roof="6E86B8"):
    """Red barn with hay under its roof. A pet at (0, -1.5, .74) looks out over its half door."""
    m = Clay("Barn")
    shape = [(2, 0), (2, 2.1), (1.4, 3.1), (0, 3.7), (-1.4, 3.1), (-2, 2.1), (-2, 0)]
    m.slab(shape, 3, wall, (0, 1.5, 0), rot=(90, 0, 0), steps=1, r=.03, round_steps=1, fade=0)
    for (x0, z0), (x1, z1) in zip(shape[1:5], shape[2:6]):
        length, slope = math.hypot(x1 - x0, z1 - z0), math.atan2(z1 - z0, x1 - x0); out = np.array((z0 - z1, 0, x1 - x0)) / -length
        for y, deep, color, up in ((0, 3.4, roof, .09), (-1.56, .12, "white", -.06)):
            m.box(np.array(((x0 + x1) / 2, y, (z0 + z1) / 2)) + out * up, (length + .16, deep, .18), color, r=.07, n=3, rot=(0, -math.degrees(slope), 0), fade=0)
    for x in (-1.93, 1.93): m.box((x, -1.53, 1.05), (.2, .12, 2.1), "white", r=.03, n=1, fade=0)
    m.slab(ARCH(.48, .95), .05, "7C4A33", (0, -1.5, 2.2), rot=(90, 0, 0), steps=1, r=.01, round_steps=1, fade=0)
    m.slab([(-.5, -.06), (-.3, -.13), (-.1, -.05), (.12, -.14), (.3, -.06), (.5, -.08), (.47, .2), (.3, .33), (.14, .3), (-.06, .42), (-.26, .3), (-.45, .22)], .12, "FFD669", (0, -1.52, 2.2), rot=(90, 0, 0),
        steps=1, r=.05, round_steps=2, fade=.25)
    m.box((0, -1.55, 1.04), (1.36, .1, 2.08), "white", r=.03, n=1, fade=0); m.box((0, -1.58, 1.0), (1.1, .1, 1.9), "5B4A78", r=.01, n=1, fade=0)
    m.box((0, -1.72, .5), (1.2, .08, .96), wall, r=.03, n=1, fade=.1)
    for z in (.12, .88): m.box((0, -1.76, z), (1.2, .06, .14), "white", r=.02, n=1, fade=0)
    m.box((0, -1.76, .5), (1.3, .05, .12), "white", r=.02, n=1, rot=(0, 32, 0), fade=0)
    return m


@piece(90)
def door(color="teal", w=.5, h=1.75):
    """Door with its hinge at x = 0, its left edge as seen from the front."""
    m = Clay("Door")
    m.slab(ARCH(w - .01, h - .01), .1, color, (w, .03, .08), rot=(90, 0, 0), steps=1, r=.035, round_steps=2)
    m.ball((w * 1.68, -.1, .9), (.12, .12, .12), "yellow", n=2)
    return m


@piece(700)
def lighthouse():
    m = Clay("Lighthouse")
    m.box((.2, 0, -.1), (3.6, 3.0, .9), "stone", r=.4, n=3, taper=.8, rot=(0, 3, 10), fade=.6)
    m.box((-1.3, -.8, -.2), (1.4, 1.3, .8), "stone", r=.35, n=3, taper=.8, rot=(0, 3, 40), fade=.6)
    for k in range(5):
        r = lambda z: 1.0 - z * .105
        z = .2 + k * .85
        m.lathe([(r(z), z), (r(z + .85), z + .85)], ("white", "red")[k % 2], sides=14, steps=1, fade=0)
    m.lathe([(.7, 4.4), (.82, 4.45), (.82, 4.6), (.6, 4.62)], "white", sides=14, steps=1)
    m.lathe([(.42, 4.55), (.42, 5.15)], "yellow", sides=10, steps=1, fade=0)
    m.lathe([(.4, 5.1), (.66, 5.12), (.62, 5.22), (.3, 5.55), (0, 5.75)], "red", sides=12, steps=1)
    m.ball((0, 0, 5.78), (.2, .2, .2), "yellow", n=2)
    m.slab(ARCH(.28, 1.0), .2, "teal", (0, -.88, .3), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    for z in (2.1, 3.3): m.slab(ring(8, .17), .3, "sky", (0, -.55, z), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    return m


@piece(620)
def beach_hut(a="pink", b="white", roof="blue"):
    """Striped beach hut."""
    m = Clay("BeachHut")
    for k in range(7): m.box(((k - 3) * .3, 0, 1.05), (.31, 1.7, 1.9), (a, b)[k % 2], r=.03, n=1, fade=0)
    gable(m, 2.1, 1.7, b, roof, 1.95, .8, over=.2, thick=.14)
    m.box((0, 0, .06), (2.3, 2.0, .16), "wood", r=.05, n=3)
    m.slab(ARCH(.44, 1.6), .1, "white", (0, -.8, .14), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    m.slab(ARCH(.35, 1.5), .08, roof, (0, -.87, .14), rot=(90, 0, 0), steps=1, r=.03, round_steps=2); m.ball((.22, -.97, .8), (.1, .08, .1), "yellow", n=2)
    m.slab(ring(8, .17), .08, "yellow", (0, -.85, 2.15), rot=(90, 0, 0), steps=1, r=.03, round_steps=2)
    return m


@piece(620)
def tree_house():
    """Hollow tree with a door, and a window in its crown."""
    m = Clay("TreeHouse")
    m.lathe([(1.35, 0), (1.02, .3), (.86, 1.2), (.82, 2.1), (.95, 2.7)], "wood", sides=14, steps=1)
    for a in (.5, 2.4, 3.9, 5.6): m.tube([(math.cos(a) * .8, math.sin(a) * .8, .4), (math.cos(a) * 1.5, math.sin(a) * 1.5, .06)], (.3, .12), "wood", sides=6, steps=1)
    m.cloud([(0, 0, 3.9, 1.25), (1.05, 0, 3.2, .85), (-1.05, .1, 3.3, .9), (0, -.7, 3.2, .8), (0, .8, 3.3, .9), (.4, .1, 4.6, .8)], "leaf", n=9, blend=.1, fade=.5)
    m.slab(ARCH(.5, 1.65), .24, "cream", (0, -.78, .08), rot=(90, 0, 0), steps=1, r=.06, round_steps=2); m.slab(ARCH(.4, 1.52), .03, "5B4A78", (0, -1.01, .08), rot=(90, 0, 0), steps=1, r=.005, round_steps=2, fade=0)
    m.box((0, -1.3, .04), (1.1, .6, .14), "stone", r=.06, n=3)
    m.slab(ring(10, .3), .3, "cream", (0, -.62, 2.25), rot=(90, 0, 0), steps=1, r=.05, round_steps=2); m.slab(ring(10, .21), .32, "yellow", (0, -.63, 2.25), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=0)
    return m


@piece(560)
def windmill():
    """Windmill without its sails, which are a separate piece that rotates around (0, -1.05, 3.5)."""
    m = Clay("Windmill")
    m.lathe([(1.15, 0), (1.1, .15), (.75, 3.1)], "white", sides=12, steps=1, fade=.1)
    m.lathe([(1.22, 0), (1.2, .25), (1.1, .3)], "stone", sides=12, steps=1)
    m.lathe([(.95, 3.0), (.92, 3.15), (.6, 3.75), (0, 4.1)], "red", sides=12, steps=1, fade=.3)
    m.tube([(0, -.5, 3.5), (0, -1.0, 3.5)], .13, "cocoa", sides=6, steps=1)
    m.slab(ARCH(.42, 1.5), .3, "teal", (0, -.86, .05), rot=(90, 0, 0), steps=1, r=.04, round_steps=2); m.ball((.24, -1.18, .75), (.1, .08, .1), "yellow", n=2)
    m.slab(ring(8, .24), .3, "sky", (0, -.68, 2.2), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    return m


@piece(200)
def mill_sails():
    m = Clay("MillSails")
    for k in range(4):
        t = Euler((0, k * math.pi / 2 + .35, 0)).to_matrix()
        m.tube([(0, 0, 0), t @ Vector((0, 0, 1.95))], .055, "cocoa", sides=5, steps=1)
        m.box(t @ Vector((.2, 0, 1.15)), (.42, .05, 1.45), "cream", r=.02, n=1, rot=(0, k * 90 + math.degrees(.35), 0), fade=0)
    m.ball((0, -.05, 0), (.3, .24, .3), "yellow", n=2)
    return m


@piece(260)
def tent(color="orange"):
    m = Clay("Tent")
    for s in (1, -1):
        m.box((s * .6, .1, .8), (2.0, 2.3, .09), color, r=.04, n=3, rot=(0, s * 55, 0), fade=.2)
        m.box((s * .61, .1, .815), (2.0, .3, .1), "yellow", r=.04, n=1, rot=(0, s * 55, 0), fade=0)
    m.slab([(-1.05, 0), (1.05, 0), (0, 1.55)], .04, "7A3A20", (0, .7, 0), rot=(90, 0, 0), steps=1, r=.01, round_steps=2, fade=0)
    m.tube([(0, -1.15, 1.62), (0, 1.3, 1.62)], .06, "cocoa", sides=5, steps=1)
    return m


# ---- bridges and walls
@piece(500)
def bridge():
    """Arched wooden bridge, four meters along X, for a river tile."""
    m = Clay("Bridge")
    top = lambda x: .42 * math.cos(x / 2.1 * math.pi / 2)
    for k in range(11):
        x = (k - 5) * .38
        m.box((x, 0, top(x) + .02), (.4, 1.7, .1), mix("wood", "sand", .25 if k % 2 else .45), r=.03, n=1, rot=(0, math.degrees(.3 * math.sin(x / 2.1 * math.pi / 2)), 0), fade=0)
    for y in (-.82, .82):
        m.tube([(x, y, top(x) + .72) for x in (-2, -1, 0, 1, 2)], .065, "cocoa", sides=5, steps=1)
        for x in (-1.9, -.7, .7, 1.9): m.tube([(x, y, top(x) - .2), (x, y, top(x) + .74)], .075, "cocoa", sides=5, steps=1, ends=(0, 1))
    return m


@piece(330)
def stone_bridge():
    m = Clay("StoneBridge")
    outer = [(x, .5 * math.cos(x / 2.2 * math.pi / 2) + .06) for x in np.linspace(2.1, -2.1, 9)]
    inner = [(x, -.45 + .62 * math.cos(x / 1.15 * math.pi / 2)) for x in np.linspace(-1.1, 1.1, 7)]
    m.slab([(2.1, -.45)] + outer + [(-2.1, -.45)] + inner, 1.9, "B9C2D6", (0, .95, 0), rot=(90, 0, 0), steps=1, r=.04, round_steps=2, fade=.2)
    for y in (-.88, .88): m.tube([(x, y, z + .2) for x, z in outer[::2]], .17, "stone", sides=6, steps=1)
    return m


@piece(120)
def wall():
    """Low stone wall, two meters along X."""
    m = Clay("Wall")
    for k in range(4): m.box(((k - 1.5) * .5, 0, .2), (.52, .42, .42), ("stone", "B9C2D6")[k % 2], r=.09, n=3, fade=.3)
    m.box((0, 0, .45), (2.04, .5, .13), "white", r=.05, n=3)
    return m


@piece(130)
def hedge():
    """Hedge, two meters along X."""
    m = Clay("Hedge")
    m.box((0, 0, .42), (2.0, .6, .86), "green", r=.22, n=5, fade=.5)
    for x, z in ((-.6, .5), (.1, .66), (.55, .38), (-.2, .3)): m.ball((x, -.3, z), (.14, .08, .14), "pink", n=1)
    return m


@piece(120)
def rail_fence():
    """Fence of split wood, two meters along X."""
    m = Clay("RailFence")
    for x in (-.9, .1): m.tube([(x, 0, 0), (x, 0, .85)], .09, "cocoa", sides=6, steps=1)
    for z in (.35, .65): m.tube([(-1.05, -.03, z), (1.0, .03, z + .03)], .06, "wood", sides=5, steps=1)
    return m


# ---- campfire, beach and snow
@piece(190)
def bench():
    m = Clay("Bench")
    for y in (-.16, .1): m.box((0, y, .44), (1.5, .22, .08), "wood", r=.03, n=1)
    for z in (.66, .86): m.box((0, .28, z), (1.5, .07, .15), "wood", r=.03, n=1, rot=(-8, 0, 0))
    for x in (-.6, .6): m.box((x, -.02, .21), (.1, .5, .42), "navy", r=.03, n=1); m.box((x, .27, .6), (.1, .08, .72), "navy", r=.03, n=1, rot=(-8, 0, 0))
    return m


@piece(230)
def campfire():
    """Ring of stones with wood. The flames are a separate piece."""
    m = Clay("Campfire")
    for k in range(8): a = k * math.pi / 4; m.box((math.cos(a) * .58, math.sin(a) * .58, .08), (.3, .26, .26), ("stone", "B9C2D6")[k % 2], r=.09, n=3, rot=(0, 0, k * 50), fade=.4)
    for k in range(4): a = k * math.pi / 4 + .3; m.tube([(math.cos(a) * .4, math.sin(a) * .4, .1), (-math.cos(a) * .4, -math.sin(a) * .4, .2)], .08, "8A5A38", sides=5, steps=1)
    return m


@piece(120)
def flames():
    m = Clay("Flames")
    for x, y, s, c in ((0, 0, 1, "FF9238"), (.16, .04, .66, "F0504A"), (-.17, .02, .7, "F0504A"), (0, -.14, .62, "FFD34D")): m.lathe([(.1 * s, 0), (.24 * s, .2 * s), (.13 * s, .5 * s), (0, .85 * s)], c, (x, y, .14), sides=7, steps=1, fade=0)
    return m


@piece(260)
def parasol(a="red", b="white"):
    m = Clay("Parasol")
    m.tube([(0, 0, -.1), (0, 0, 2.25)], .045, "white", sides=5, steps=1)
    n = 8
    for k in range(n):
        t = np.array([k, k + 1]) * 2 * math.pi / n
        p = [np.array((math.cos(q) * r, math.sin(q) * r, z)) for r, z in ((1.3, 1.72), (.8, 2.08)) for q in t] + [np.array((0, 0, 2.3))]
        v = np.array(p + [q - (0, 0, .05) for q in p])
        m.add(v, [[0, 1, 3, 2], [2, 3, 4], [6, 5, 7, 8], [8, 7, 9], [1, 0, 5, 6]], (a, b)[k % 2], fade=.1)
    m.ball((0, 0, 2.33), (.14, .14, .14), "yellow", n=1)
    return m


@piece(60)
def towel(a="teal", b="white"):
    m = Clay("Towel")
    for k in range(5): m.box(((k - 2) * .18, 0, .02), (.185, 1.7, .04), (a, b)[k % 2], r=.01, n=1, fade=0)
    return m


@piece(420)
def sandcastle():
    m = Clay("Sandcastle")
    c = "EBC57E"
    m.lathe([(.95, -.06), (.7, .06), (0, .1)], c, sides=12, steps=1)
    for x, y, h, r in ((-.36, -.2, .5, .19), (.36, -.2, .5, .19), (0, .18, .82, .24)):
        m.lathe([(r * 1.15, .0), (r, h), (r * 1.2, h + .03), (r * 1.2, h + .14)], c, (x, y, 0), sides=9, steps=1, fade=.25)
    m.box((0, -.2, .2), (.5, .2, .4), c, r=.03, n=1, fade=.2); m.slab(ARCH(.09, .25), .04, "A8793F", (0, -.28, .04), rot=(90, 0, 0), steps=1, r=.01, round_steps=2)
    m.tube([(0, .18, .9), (0, .18, 1.4)], .02, "white", sides=4, steps=1); m.slab([(0, 0), (.3, .11), (0, .22)], .03, "red", (.01, .19, 1.16), rot=(90, 0, 0), steps=1, r=.01, round_steps=2)
    return m


@piece(110)
def starfish(color="orange"):
    m = Clay("Starfish")
    for k in range(5): a = k * 2 * math.pi / 5 + .3; m.tube([(0, 0, .04), (math.cos(a) * .26, math.sin(a) * .26, .02)], (.11, .045), color, sides=6, steps=1)
    return m


@piece(220)
def beach_ball():
    m = Clay("BeachBall")
    for k, c in enumerate(("red", "white", "blue", "white", "yellow", "white")):
        up, turn = np.meshgrid(np.linspace(0, math.pi, 7), (k + np.linspace(0, 1, 4)) * math.pi / 3, indexing="ij")
        v = np.column_stack([(np.sin(up) * np.cos(turn)).ravel(), (np.sin(up) * np.sin(turn)).ravel(), np.cos(up).ravel()]) @ np.array(Euler((.5, .3, 0)).to_matrix()).T
        m._put(v * .34 + (0, 0, .34), [[a, a + 4, a + 5, a + 1] for r in range(6) for a in range(r * 4, r * 4 + 3)], np.tile(linear(c), (len(v), 1)), [{}] * len(v))
    return m


@piece(120)
def drift(color="FFFFFF"):
    """Heap of snow or sand."""
    m = Clay("Drift")
    m.cloud([(0, 0, 0, .62), (.7, .1, 0, .42), (-.65, -.1, 0, .46)], color, n=6, blend=.1, fade=.1)
    m.v[-1] = m.v[-1] * (1.3, 1, .7)
    return m


@piece(330)
def snowman():
    m = Clay("Snowman")
    for z, r in ((.42, .46), (1.04, .35), (1.5, .27)): m.ball((0, 0, z), (r * 2, r * 1.95, r * 1.9), "FFFFFF", n=5, fade=.15)
    m.lathe([(.34, 1.66), (.34, 1.71), (.22, 1.72), (.21, 2.0), (0, 2.02)], "ink", sides=9, steps=1, fade=0)
    m.lathe([(.05, 0), (0, .3)], "orange", (0, -.24, 1.5), rot=(92, 0, 0), sides=5, steps=1, fade=0)
    for x in (-.1, .1): m.ball((x, -.245, 1.6), (.06, .05, .07), "ink", n=1)
    for z in (.9, 1.1): m.ball((0, -.35, z), (.08, .06, .08), "ink", n=1)
    m.tube([(math.cos(a) * .27, math.sin(a) * .26, 1.28) for a in np.linspace(0, 2 * math.pi, 11)], .08, "red", sides=5, steps=1, fade=0)
    for s in (1, -1): m.tube([(s * .3, 0, 1.12), (s * .75, 0, 1.4)], .03, "cocoa", sides=4, steps=1)
    return m


# ---- harbor
@piece(330)
def jetty(planks=9, length=4.6):
    """Jetty from the origin along X, with its deck level with the ground."""
    m = Clay("Jetty")
    step = length / planks
    for k in range(planks):
        m.box((step * (k + .5), 0, -.02), (step * .9, 1.5, .12), mix("wood", "sand", .25 if k % 2 else .45), r=.04, n=1, fade=0)
    for x in (.5, length / 2, length - .25):
        for y in (-.7, .7): m.tube([(x, y, -.9), (x, y, .4)], .12, "cocoa", sides=6, steps=1)
    return m


@piece(420)
def sailboat(hull="red", sail="white"):
    """Sailing boat that floats at z = 0 and sails toward +X."""
    m = Clay("Sailboat")
    shape = np.array([(-1.1, -.38), (-.2, -.5), (.7, -.38), (1.35, 0), (.7, .38), (-.2, .5), (-1.1, .38)])
    layer = lambda k, z, d=0: np.column_stack([shape * k + (d, 0), np.full(len(shape), z)])
    m.add(*loft([layer(.62, -.35), layer(.85, -.05), layer(1, .38, .03), layer(1.04, .46, .03), layer(.9, .46, .03), layer(.84, .25, .02)]), hull, fade=.4)
    m.add(*loft([layer(.9, .3, .02), layer(.88, .34, .02)]), "wood", fade=0)
    m.tube([(.1, 0, .2), (.1, 0, 3.0)], .055, "cocoa", sides=5, steps=1)
    m.slab([(0, 0), (-1.15, .05), (-.75, 1.1), (0, 2.2)][::-1], .09, sail, (.02, .045, .65), rot=(90, 0, 0), steps=2, r=.04, round_steps=2, fade=.2)
    m.slab([(0, 0), (.85, .1), (.3, 1.2), (0, 1.75)], .07, "yellow", (.2, .035, .65), rot=(90, 0, 0), steps=2, r=.03, round_steps=2, fade=.2)
    m.slab([(0, 0), (-.45, .13), (0, .26)][::-1], .05, "red", (.1, .02, 2.78), rot=(90, 0, 0), steps=1, r=.02, round_steps=2)
    return m


@piece(200)
def rowing_boat(hull="teal"):
    m = Clay("RowingBoat")
    shape = np.array([(-.95, -.3), (-.1, -.45), (.6, -.33), (1.05, 0), (.6, .33), (-.1, .45), (-.95, .3)])
    layer = lambda k, z: np.column_stack([shape * k, np.full(len(shape), z)])
    m.add(*loft([layer(.65, -.25), layer(.88, 0), layer(1, .32), layer(1.04, .38), layer(.88, .38), layer(.75, .08)]), hull, fade=.4)
    for x in (-.45, .25): m.box((x, 0, .24), (.26, .65, .07), "wood", r=.02, n=1)
    return m


@piece(160)
def barrel():
    m = Clay("Barrel")
    m.lathe([(.28, 0), (.36, .38), (.28, .78), (.22, .74)], "wood", sides=10, steps=2)
    for z in (.18, .58): m.lathe([(.33, z - .05), (.36, z), (.33, z + .06)], "stone", sides=10, steps=1)
    return m


@piece(110)
def crate(color="wood"):
    m = Clay("Crate")
    m.box((0, 0, .35), (.7, .7, .7), color, r=.05, n=3)
    for z in (.1, .6): m.box((0, 0, z), (.76, .76, .13), mix(color, "cream", .35), r=.04, n=1)
    return m


@piece(230)
def toy_block():
    """White toy block that games can tint."""
    return Clay("Block").box((0, 0, .5), (1, 1, 1), "FFFFFF", r=.13, n=5)


@piece(60)
def bollard():
    m = Clay("Bollard")
    m.lathe([(.14, 0), (.12, .28), (.19, .34), (.17, .46), (0, .5)], "navy", sides=8, steps=1)
    return m


@piece(220)
def lamp():
    m = Clay("Lamp")
    m.lathe([(.2, 0), (.18, .12), (.07, .2), (.055, 2.0), (.12, 2.08)], "navy", sides=7, steps=1)
    m.lathe([(.12, 2.06), (.2, 2.4), (.17, 2.46)], "FFE9A0", sides=8, steps=1, fade=0)
    m.lathe([(.26, 2.42), (.25, 2.48), (.1, 2.64), (0, 2.72)], "navy", sides=8, steps=1)
    return m


@piece(130)
def fence():
    """Fence, one and a half meters along X."""
    m = Clay("Fence")
    for x in (-.5, 0, .5): m.slab([(-.11, 0), (.11, 0), (.11, .55), (0, .7), (-.11, .55)], .09, "white", (x, .05, 0), rot=(90, 0, 0), steps=1, r=.03, round_steps=2)
    for z in (.18, .44): m.box((0, .06, z), (1.5, .05, .1), "white", r=.02, n=1)
    return m


# ---- background and sky
@piece(230)
def cloud():
    m = Clay("Cloud")
    m.cloud([(0, 0, .5, .75), (.85, 0, .3, .55), (-.8, .05, .32, .58), (.3, -.15, .25, .6), (-.3, 0, .2, .6)], "FFFFFF", n=7, blend=.05, fade=0)
    return m


@piece(220)
def signpost(color="wood"):
    """Signpost that points to +X."""
    m = Clay("Signpost")
    m.tube([(0, 0, 0), (0, 0, 1.35)], .09, "cocoa", sides=6, steps=1)
    m.slab([(-.57, -.24), (.4, -.24), (.7, 0), (.4, .24), (-.57, .24)], .14, color, (0, -.06, 1.1), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    m.slab([(-.35, -.06), (.1, -.06), (.1, -.15), (.38, 0), (.1, .15), (.1, .06), (-.35, .06)], .05, "cream", (0, -.18, 1.1), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=0)
    return m


@piece(90)
def hill(color="green", w=9., h=3.):
    m = Clay("Hill")
    m.lathe([(1.02, -.05), (.97, .12), (.8, .5), (.5, .83), (.2, .98), (0, 1)], color, sides=12, steps=1, fade=.3)
    m.v = [v * (w / 2, w / 2.6, h) for v in m.v]
    return m


def gull():
    """Sea bird with a skeleton and the looping clips Fly and Glide."""
    m = Clay("Gull", dict(Root=("", (0, 0, 0)), Body=("Root", (0, 0, .1)), WingL=("Body", (.09, 0, .14)), TipL=("WingL", (.42, .02, .16))))
    m.ball((0, .02, .1), (.24, .56, .22), "white", n=3, bone="Body", fade=.2)
    m.ball((0, -.25, .2), (.19, .2, .19), "white", n=3, bone="Body")
    m.lathe([(.04, 0), (.028, .06), (0, .12)], "orange", (0, -.33, .19), rot=(95, 0, 0), sides=5, steps=1, bone="Body", fade=0)
    for s in (1, -1): m.ball((s * .08, -.3, .225), (.035, .045, .05), "ink", n=1, bone="Body", fade=0)
    m.slab([(-.05, 0), (.05, 0), (.12, .2), (-.12, .2)], .03, "stone", (0, .24, .1), steps=1, r=.012, round_steps=2, bone="Body")
    m.slab([(.04, -.13), (.42, -.12), (.46, .1), (.05, .14)], .045, "white", (0, 0, .13), steps=1, r=.02, round_steps=2, bone="WingL", mirror=True)
    m.slab([(.4, -.12), (.72, .02), (.8, .12), (.44, .11)], .035, "stone", (0, 0, .135), steps=1, r=.015, round_steps=2, bone="TipL", mirror=True)
    return m


def gull_clips(m):
    m.clip("Fly", .8, {0: {"Wing": (0, 0, 32), "Tip": (0, 0, 10), "Body@": (0, -.03, 0)}, .5: {"Wing": (0, 0, -26), "Tip": (0, 0, -24), "Body@": (0, .05, 0)}})
    m.clip("Glide", 2.4, {0: {"Wing": (0, 0, 8), "Tip": (0, 0, -8), "Body": (0, 0, 4)}, .5: {"Wing": (0, 0, 12), "Tip": (0, 0, -4), "Body": (0, 0, -4)}})


# ---- signs
def board(m, w, h, z, color="wood", post=True):
    if post:
        for s in (1, -1): m.tube([(s * w * .36, .06, 0), (s * w * .36, .06, z)], .07, "cocoa", sides=6, steps=1)
    m.box((0, 0, z), (w, .16, h), color, r=.07, n=3, fade=.1)
    m.box((0, -.06, z), (w - .18, .1, h - .18), "cream", r=.04, n=3, fade=0)


@piece(900)
def sign_alphabet():
    """Sign with three toy blocks that show the first letters, for the place above a door."""
    m = Clay("SignAlphabet")
    for x, z, turn, color, char, ink in ((-.72, 0, 4, "red", "A", "white"), (0, .06, -3, "green", "b", "white"), (.72, 0, 5, "purple", "c", "white")):
        b = Clay("b")
        b.box((0, 0, 0), (.68, .34, .68), color, r=.1, n=3, fade=.2)
        letter(b, char, (0, -.17, 0), .42, ink, thick=.3, depth=.5, sides=5, steps=4)
        r = np.array(Matrix.Rotation(math.radians(turn), 3, "Y"))
        m._put(np.vstack(b.v) @ r.T + (x, 0, z), b.f, np.vstack(b.c), sum(b.w, []))
    m.box((0, .06, -.4), (2.3, .36, .12), "wood", r=.05, n=3)
    return m


@piece(330)
def sign_options():
    """Round sign with a gear: options."""
    m = Clay("SignOptions")
    m.slab(ring(14, .46), .12, "teal", (0, .06, 0), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    teeth = [np.array((math.cos(a), math.sin(a))) * r for k in range(8) for a, r in ((k * math.pi / 4 - .22, .24), (k * math.pi / 4 - .15, .34), (k * math.pi / 4 + .15, .34), (k * math.pi / 4 + .22, .24))]
    m.slab(teeth, .09, "cream", (0, -.05, 0), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=0)
    m.slab(ring(10, .11), .04, "teal", (0, -.125, 0), rot=(90, 0, 0), steps=1, r=.01, round_steps=2, fade=0)
    return m


HEART = [(0, -.3), (.2, -.12), (.33, .08), (.28, .25), (.13, .28), (0, .17), (-.13, .28), (-.28, .25), (-.33, .08), (-.2, -.12)]


@piece(260)
def sign_credits():
    """Round sign with a heart: credits."""
    m = Clay("SignCredits")
    m.slab(ring(14, .46), .12, "cream", (0, .06, 0), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    m.slab(HEART, .12, "red", (0, -.04, -.01), rot=(90, 0, 0), steps=2, r=.05, round_steps=3, fade=.2)
    return m


@piece(300)
def sign_parents():
    """Sign with a key: parents."""
    m = Clay("SignParents")
    board(m, .95, .6, 1.05, "purple")
    m.tube([(-.24 + math.cos(a) * .11, -.13, 1.05 + math.sin(a) * .11) for a in np.linspace(0, 2 * math.pi, 9)], .035, "orange", sides=5, steps=1, fade=0)
    m.tube([(-.12, -.13, 1.05), (.3, -.13, 1.05)], .035, "orange", sides=5, steps=1, fade=0)
    for x in (.17, .28): m.tube([(x, -.13, 1.05), (x, -.13, .93)], .032, "orange", sides=5, steps=1, fade=0)
    return m


@piece(150)
def notice_board():
    """Empty notice board for pictures, 2.4 x 1.4."""
    m = Clay("NoticeBoard")
    board(m, 2.6, 1.6, 1.35)
    m.box((0, -.02, 2.25), (2.9, .5, .16), "red", r=.07, n=3)
    return m


@piece(220)
def gate():
    """Garden gate between two posts, 1.3 wide."""
    m = Clay("Gate")
    for k in range(5):
        x = (k - 2) * .24; h = .95 + .12 * math.cos(x * 2.4)
        m.slab([(-.09, 0), (.09, 0), (.09, h - .1), (0, h), (-.09, h - .1)], .08, "white", (x + .6, .04, .08), rot=(90, 0, 0), steps=1, r=.025, round_steps=2)
    for z in (.3, .75): m.box((.6, .06, z), (1.16, .06, .11), "white", r=.02, n=1)
    return m


# All pieces that are exported as separate files (kit-NAME.glb): tiles, and objects to place on them.
PIECES = {
    "ground-grass": flat_tile, "ground-sand": lambda: flat_tile("sand", "FBE8B8"), "ground-snow": lambda: flat_tile("FFFFFF", "EAF4FF"), "ground-sea": sea,
    "path-straight": lambda: path_tile(1, 3), "path-bend": path_bend, "path-end": lambda: path_tile(3), "path-three": lambda: path_tile(0, 1, 3), "path-cross": lambda: path_tile(0, 1, 2, 3),
    "river": river, "river-bend": lambda: river(True), "shore": coast, "shore-corner": lambda: coast("corner"), "shore-bay": lambda: coast("bay"),
    "bridge": bridge, "bridge-stone": stone_bridge, "jetty": jetty, "stones": stones,
    "fence": fence, "fence-rail": rail_fence, "gate": gate, "hedge": hedge, "wall": wall,
    "tree-round": lambda: tree("green", None), "tree-apple": tree, "tree-pine": pine, "tree-birch": birch, "tree-palm": palm, "tree-snow": snowy_pine, "stump": stump, "log": log,
    "block": toy_block, "bush": lambda: bush(None), "bush-pink": bush, "fern": fern, "grass": grass, "reeds": reeds,
    "flower-pink": flower, "flower-yellow": lambda: flower("yellow"), "flower-purple": lambda: flower("purple"), "mushroom": mushroom, "rock": rock,
    "cottage": cottage, "shop": shop, "beach-hut": beach_hut, "tree-house": tree_house, "barn": barn, "windmill": windmill, "windmill-sails": mill_sails, "lighthouse": lighthouse, "tent": tent, "door": door,
    "signpost": signpost, "board": notice_board, "lamp": lamp, "bench": bench, "barrel": barrel, "crate": crate, "campfire": campfire, "flames": flames,
    "sailboat": sailboat, "rowing-boat": rowing_boat, "cloud": cloud, "hill": hill,
    "parasol": parasol, "towel": towel, "sandcastle": sandcastle, "starfish": starfish, "beach-ball": beach_ball, "drift-sand": lambda: drift("sand"), "drift-snow": drift, "snowman": snowman,
}
