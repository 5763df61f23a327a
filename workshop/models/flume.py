"""Blender script that makes the log flume on the mountain: tiles of one meter, and everything that floats on them: blender -b -P flume.py
Tiles are modeled as on a map, with x to the right and y away from the viewer. They are only converted to the game's axes when written."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from glb import Glb
from world import *

OUT = os.path.join(CONTENT, "models", "flume")
WALL, RIM, BRACE, FLOW = "wood", "E2A869", "8A5A38", "FFFFFF"
LEVEL, HALF = .1, .3                                        # water level, and half the width of the water


def write(name, parts, marks=()):
    """Writes a .glb file. parts: (node, model, position, parent, uv), all shaded together. marks: empty nodes (name, position)."""
    whole, start = Clay(name), 0
    for node, m, at, *_ in parts:
        if not node.startswith("Water"): whole.place(m, at)
    colors = whole.shade(rays=28, reach=.5, depth=.5, floor=True)[0]
    file, turn, known, total = Glb(name), np.array((-1, -1, 1)), {}, 0
    for node, m, at, parent, uv in parts:
        v, c = np.vstack(m.v), np.vstack(m.c)
        if not node.startswith("Water"): c = colors[start:start + m.count]; start += m.count
        if uv is not None: tri = np.array([(g[0], g[i], g[i + 1]) for g in m.f for i in range(1, len(g) - 1)]); n = np.tile((0., 0., 1.), (len(v), 1))
        else: v, tri, n, c = bare(v, m.f, c)
        total += len(tri)
        known[node] = file.mesh(node, v * turn, n * turn, np.column_stack([c, np.ones(len(c))]), tri, ("Flow" if uv is not None else "Clay",), uv=uv, parent=known.get(parent, 0))
        if tuple(at) != (0, 0, 0): file.json["nodes"][known[node]]["translation"] = [round(float(x), 4) for x in (-at[0], at[2], at[1])]
    for node, at in marks: file.node(node, at=np.array(at) * turn)
    file.save(os.path.join(OUT, name + ".glb"))
    print("STAT", name, total)


def sweep(m, curve, section, color):
    """Sweeps a cross-section of (to the left, height) points along a curve on the map."""
    c = np.array(curve, float); d = np.gradient(c, axis=0, edge_order=2 if len(c) > 2 else 1); d /= np.linalg.norm(d, axis=1)[:, None]
    side, n = np.column_stack([-d[:, 1], d[:, 0]]), len(c)
    v = np.vstack([np.column_stack([c + side * s, np.full(n, z)]) for s, z in section])
    return m.add(v, [[r * n + i, r * n + i + 1, (r + 1) * n + i + 1, (r + 1) * n + i] for r in range(len(section) - 1) for i in range(n - 1)], color, fade=0)


def course(kind):
    """Returns the path of the water through a tile, from edge to edge."""
    if kind == "straight": return [(0, -.5), (0, .5)]
    a = np.linspace(0, math.pi / 2, 10)                      # from the top edge, around its corner, to the left edge
    return np.column_stack([-.5 + .5 * np.cos(a), .5 - .5 * np.sin(a)])


def trough(curve, braces):
    m = Clay("Trough")
    for s in (1, -1):
        wall = [(-.42, 0), (-.42, .2), (-.4, .23), (-.33, .23), (-.31, .2), (-.3, .05)]
        sweep(m, curve, wall if s > 0 else [(-x, z) for x, z in wall[::-1]], WALL)
        m.c[-1][:] = np.where((m.v[-1][:, 2] > .21)[:, None], linear(RIM), m.c[-1])
    c = np.array(curve, float)
    for t in braces:
        i = t * (len(c) - 1); k = min(int(i), len(c) - 2)
        (x, y), d = c[k] + (c[k + 1] - c[k]) * (i - k), c[k + 1] - c[k]
        a = math.degrees(math.atan2(d[1], d[0]))
        for s in (1, -1): m.box((x - s * .425 * math.sin(math.radians(a)), y + s * .425 * math.cos(math.radians(a)), .12), (.1, .07, .25), BRACE, r=.02, n=1, rot=(0, 0, a), fade=0)
    return m


def stream(curve, rows=None):
    """Adds the water surface with texture coordinates; v follows the flow."""
    c = np.array(curve, float); n = len(c)
    m = sweep(Clay("Water"), c, [(-HALF - .015, LEVEL), (HALF + .015, LEVEL)], FLOW)
    t = np.arange(n) / (n - 1)
    return m, np.column_stack([np.repeat((0., 1.), n), np.tile(t, 2)])


def ripples(path, size=64):
    """Writes the texture of the water: streaks along the flow that continue in the next tile."""
    y, x = np.mgrid[:size, :size] + .5
    rgba = np.ones((size, size, 4), np.float32); rgba[..., :3] = [int("5FCBEA"[i:i + 2], 16) / 255 for i in (0, 2, 4)]
    for left, low, long, tone in ((12, 14, 14, 1), (32, 36, 18, 1), (52, 10, 12, 1), (50, 50, 8, 1), (22, 54, 8, .5), (41, 16, 8, .5), (10, 42, 7, .5)):
        away = np.abs((y - low + size / 2) % size - size / 2)
        part = np.clip(2.2 - np.hypot(x - left, np.maximum(away - long / 2, 0)), 0, 1)[..., None] * tone
        rgba[..., :3] += (np.array((.77, .945, .985)) - rgba[..., :3]) * part
    image = bpy.data.images.new("Ripples", size, size); image.pixels.foreach_set(rgba.ravel())
    image.filepath_raw, image.file_format = path, "PNG"; image.save()


def tile(kind, turn=0):
    """Makes a tile. turn: quarter turns counterclockwise."""
    c = np.array(course(kind), float)
    for _ in range(turn): c = np.column_stack([-c[:, 1], c[:, 0]])
    water, uv = stream(c)
    return [("Trough", trough(c, (.25, .75)), (0, 0, 0), None, None), ("Water", water, (0, 0, 0), None, uv)]


TILES = {"topdown": ("straight", 0), "leftright": ("straight", 1), "topleft": ("curve", 0), "bottomleft": ("curve", 1), "bottomright": ("curve", 2), "topright": ("curve", 3)}


def post(m, x, y, h=.42, r=.1):
    m.tube([(x, y, 0), (x, y, h)], r, BRACE, sides=7, steps=1, ends=(0, 1)); m.ball((x, y, h + .04), (r * 2.3, r * 2.3, r * 1.7), "yellow", n=1 if r < .1 else 2, fade=0)


def dial():
    """Round pool of 2 x 2 tiles with eight openings, each closed by a plug or a gate. The tile's position is that of its upper left quarter."""
    x0, y0 = .5, -.5
    pool = Clay("Pool")
    for x in (-1, 0, 1):
        for y in (-1, 0, 1):
            if x or y: post(pool, x0 + x * .96, y0 + y * .96)
    water = Clay("Water"); k = 1
    water._put(np.array([(x0 - k, y0 - k, LEVEL), (x0 + k, y0 - k, LEVEL), (x0 + k, y0 + k, LEVEL), (x0 - k, y0 + k, LEVEL)]), [[0, 1, 2, 3]], np.tile(linear(FLOW), (4, 1)), [{}] * 4)
    wheel = Clay("Wheel")                                    # turntable on which the boat waits
    wheel.tube([(math.cos(a) * .56, math.sin(a) * .56, LEVEL + .02) for a in np.linspace(0, 2 * math.pi, 25)], .065, "FFF3DC", sides=6, steps=1, ends=(0, 0), fade=0)
    for j in range(8): a = j * math.pi / 4; wheel.ball((math.cos(a) * .56, math.sin(a) * .56, LEVEL + .05), (.17, .17, .12), ("red", "white")[j % 2], n=2, fade=0)
    parts, marks = [("Pool", pool, (0, 0, 0), None, None), ("Water", water, (0, 0, 0), None, np.array([(0, 0), (1, 0), (1, 1), (0, 1)], float)), ("Wheel", wheel, (x0, y0, 0), None, None)], [("Middle", (x0, y0, LEVEL))]
    for side, (dx, dy) in dict(Left=(-1, 0), Right=(1, 0), Top=(0, 1), Bottom=(0, -1)).items():
        for j, s in ((1, -.5), (2, .5)):                     # from the left, from the top
            at = (x0 + dx * .98 + (s if dy else 0), y0 + dy * .98 - (s if dx else 0), 0)
            plug, gate = Clay("Plug"), Clay("Gate")
            long = lambda w, d, h: (w, d, h) if dy else (d, w, h)
            for z in (.07, .2): plug.tube([(-.42 * abs(dy), -.42 * abs(dx), z), (.42 * abs(dy), .42 * abs(dx), z)], .075, (WALL, RIM)[z > .1], sides=7, steps=1, ends=(0, 0), fade=0)
            for i in range(5): gate.box(((i - 2) * .13 * bool(dy), (i - 2) * .13 * bool(dx), .21), long(.12, .08, .42), ("red", "white")[i % 2], r=.03, n=1, fade=0)
            parts += [(f"Plug{side}{j}", plug, at, None, None), (f"Gate{side}{j}", Clay("Frame").box((0, 0, .03), long(.7, .1, .05), BRACE, r=.02, n=1), at, None, None), (f"Door{side}{j}", gate, (0, 0, 0), f"Gate{side}{j}", None)]
    return parts, marks


def sign():
    """Sign above a tile, tilted back toward the camera. The flume below it is one of the tiles."""
    m = Clay("Sign")
    for s in (1, -1): m.tube([(s * .46, .4, 0), (s * .46, .46, .62)], .055, BRACE, sides=6, steps=1)
    lean = 35
    for size, d, color, r in (((1.5, .12, 1.28), 0, "3C86F0", .16), ((1.3, .06, 1.08), -.06, "FFF8EC", .1)):
        a = math.radians(lean)
        m.box((0, .62 + d * math.cos(a), 1.02 - d * math.sin(a)), size, color, r=r, n=5, rot=(-lean, 0, 0), fade=0)
    return [("Sign", m, (0, 0, 0), None, None)], [("Card", (0, .62 - .1 * math.cos(math.radians(lean)), 1.02 + .1 * math.sin(math.radians(lean))))]


def slide(leaving):
    """Slide beyond the lower edge of its tile, where boats arrive from a cave or leave below a roof."""
    c = [(0, -1.3), (0, -.5)]
    water, uv = stream(c)
    m = trough(c, (.2,))
    if leaving:
        for s in (1, -1):
            for y in (-.62, -1.3): m.tube([(s * .5, y, 0), (s * .5, y, .72)], .06, BRACE, sides=6, steps=1)
        for s in (1, -1):
            for k in range(5): m.box((s * .29, -.98 + (k - 2) * .19, .84), (.72, .19, .08), ("red", "white")[k % 2], r=.03, n=1, rot=(0, s * 30, 0), fade=0)
    else:
        for x, y, z, w in ((-.56, -1.1, .25, .62), (.56, -1.1, .25, .62), (-.42, -1.22, .66, .56), (.42, -1.22, .66, .56), (0, -1.25, .88, .62)):
            m.box((x, y, z), (w, .66, .55), ("stone", "B9C2D6")[x > 0], r=.16, n=3, rot=(0, x * 30, 20 * x), fade=.3)
        m.box((0, -1.45, .35), (.8, .1, .7), "2B3A55", r=.02, n=1, fade=0)
    return [("Chute", m, (0, 0, 0), None, None), ("Water", water, (0, 0, 0), None, uv)]


def meadow(kind):
    """Makes the plants on a tile without a flume."""
    m = Clay("Meadow")
    for what, x, y in (((flower("white"), -.2, .1), (grass(), .2, -.15)), ((flower("yellow"), .15, .2), (flower("white"), .3, -.05)), ((grass(), -.1, .1),))[kind]: m.place(what, (x, y, 0), 0, .36)
    return m


def tug():
    m = Clay("Tug")
    shape = np.array([(-.19, .3), (-.21, 0), (-.15, -.22), (0, -.34), (.15, -.22), (.21, 0), (.19, .3)])     # the bow faces -Y, as all fronts do
    layer = lambda k, z: np.column_stack([shape * k, np.full(len(shape), z)])
    m.add(*loft([layer(.7, -.05), layer(.95, .03), layer(1.04, .15), layer(1.04, .18), layer(.9, .18), layer(.86, .13)]), "red", fade=.3)
    m.box((0, .08, .25), (.25, .24, .24), "cream", r=.05, n=3, fade=.1); m.box((0, .08, .385), (.3, .29, .05), "blue", r=.02, n=1, fade=0)
    m.tube([(0, .14, .4), (0, .14, .56)], .05, "yellow", sides=7, steps=1, ends=(0, 0), fade=0); m.tube([(0, .14, .54), (0, .14, .59)], .058, "ink", sides=7, steps=1, ends=(0, 1), fade=0)
    for s in (1, -1): m.ball((s * .06, -.045, .28), (.07, .03, .09), "ink", n=2, fade=0)
    return m


def raft():
    m = Clay("Raft")
    for k in range(4): m.tube([((k - 1.5) * .115, -.24, .07), ((k - 1.5) * .115, .24, .07)], .06, ("wood", "D0935B")[k % 2], sides=6, steps=1, fade=.1)
    m.tube([(0, .1, .1), (0, .1, .34)], .03, BRACE, sides=5, steps=1)
    return m


def mountain():
    """Green terrace of the mountain for a board of up to 8 x 5 meters, surrounded by pines and rocks."""
    land = Land(); random = np.random.default_rng(4)
    turf = lambda p: mix("86CB55", "74BD4A", .5 + .5 * max(-1, min(1, 2 * (math.sin(p[0] * .9 + 1) + math.sin(p[1] * 1.1 - p[0] * .5)))))
    m = Clay("Ground"); g = np.linspace(-11, 11, 23); n = len(g)
    x, y = np.meshgrid(g, g * .8); z = np.maximum(0, np.hypot(np.maximum(abs(x) - 6.4, 0), np.maximum(abs(y) - 3.8, 0))) * .45
    m.add(np.column_stack([x.ravel(), y.ravel(), z.ravel() - .01]), [[i * n + j, i * n + j + 1, (i + 1) * n + j + 1, (i + 1) * n + j] for i in range(n - 1) for j in range(n - 1)], turf, fade=0)
    land.put(m, (0, 0, 0), group="Ground")
    for k, x in enumerate(np.arange(-6.4, 6.8, .82)):         # rock face with snow on top
        w, h = random.uniform(.95, 1.25), random.uniform(.5, .95)
        cliff = Clay("Cliff")
        cliff.box((0, 0, h / 2 - .1), (w, 1, h + .2), ("A9B4C8", "B9C2D6", "9FABC2")[k % 3], r=.22, n=3, fade=.35)
        cliff.box((0, .02, h - .02), (w * .96, .96, .2), "FFFFFF", r=.1, n=3, fade=0)
        land.put(cliff, (x, 3.95 + .12 * (k % 2), 0), random.uniform(-6, 6))
    for what, places in ((snowy_pine(), ((-5.3, 4.4, .52), (-2.0, 4.5, .55), (.5, 4.5, .5), (3.5, 4.4, .55))), (pine(), ((-5.6, 2.2, .42), (5.7, 1.0, .4), (-5.5, -2.0, .42), (-4.8, -3.0, .4), (5.5, -2.9, .42))),
                         (rock(), ((-5.0, -2.2, .4), (5.0, -3.1, .4), (-3.9, -3.1, .3))), (bush("yellow"), ((-3.0, -3.2, .36), (4.2, -3.2, .36), (.6, -3.25, .3)))):
        for x, y, s in places: land.put(what, (x, y, 0), 10 * random.integers(36), s)
    for k in range(16): land.put((flower("white"), flower("yellow"))[k % 2], (random.uniform(-5.6, 5.6), random.choice((-3, 3.1)) + random.uniform(-.1, .1), 0), 0, .34)
    for m in land.groups.values(): m.v = [v * (-1, -1, 1) for v in m.v]
    return land


if __name__ == "__main__":
    os.makedirs(OUT, exist_ok=True); fresh()
    ripples(os.path.join(CONTENT, "pictures", "stages", "flume-water.png"))
    for name, (kind, turn) in TILES.items(): write("flume-" + name, tile(kind, turn))
    write("flume-dial", *dial()); write("flume-sign", *sign()); write("flume-entry", slide(False)); write("flume-exit", slide(True))
    for name, make in (("boat", tug), ("raft", raft), *(("meadow%d" % (k + 1), lambda k=k: meadow(k)) for k in range(3))): print("STAT", name, write_piece(os.path.join(OUT, f"flume-{name}.glb"), make()))
    print("STAT", "mountain", sum(mountain().write(os.path.join(OUT, "flume-mountain.glb")).values()))
