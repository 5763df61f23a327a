"""Blender script that makes the lands of the lesson maps: blender -b -P maps.py -- [harbor] [forest] [beach] [mountain] [stones]
A path runs from left to right along the near side. The camera looks down at an angle, so nothing is visible beyond y = 14."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from world import *

SNOW = "F4F8FF"
COTTAGE, SHOP, TREE = (-1.05, -1.34), (-.6, -1.54), (-.4, -1.06)      # positions of the doors


def faceted(height):
    """Converts a height function to that of a ground mesh with one-meter squares, so that objects on it fit exactly."""
    def at(x, y):
        i, j = math.floor(x), math.floor(y); u, v = x - i, y - j
        a, b, c, d = height(i, j), height(i + 1, j), height(i + 1, j + 1), height(i, j + 1)
        return a + (b - a) * u + (c - b) * v if u > v else a + (c - d) * u + (d - a) * v
    return at


def hills(height, color, left=-26, right=26, near=-10, far=16):
    """Makes ground of one-meter squares. The color can depend on the position."""
    m = Clay("Ground")
    across, n = range(left, right + 1), right - left + 1
    v = np.array([(x, y, height(x, y)) for y in range(near, far + 1) for x in across])
    f = [[r * n + i, r * n + i + 1, (r + 1) * n + i + 1, (r + 1) * n + i] for r in range(far - near) for i in range(n - 1)]
    m._put(v, f, np.array([color(x, y) for x, y, _ in v]), [{}] * len(v))
    return m


def blend(a, b, t):
    t = max(0., min(1., t))
    return np.array(linear(a)) * (1 - t) + np.array(linear(b)) * t


class MapLand(Land):
    """Landscape whose ground has a height. Its objects are stored in several sections, so that the game only draws the visible ones."""

    def __init__(self, height=lambda x, y: 0.):
        super().__init__()
        self.height = height

    def part(self, x): return "West" if x < -6 else "East" if x > 6 else "Middle"

    def put(self, piece, at, turn=0, scale=1, group=None):
        x, y, *z = at
        return super().put(piece, (x, y, (z or [0])[0] + self.height(x, y)), turn, scale, group or self.part(x))

    def thing(self, name, piece, at, turn=0, scale=1, parent=None, material="Clay"):
        x, y, *z = at
        return super().thing(name, piece, (x, y, (z or [0])[0] + self.height(x, y)), turn, scale, parent, material)

    def home(self, house, leaf, hinge, at, turn=0, scale=1):
        """Adds a house with a door that is slightly open."""
        x, y, z = turned([c * scale for c in hinge], (*at, 0), turn)
        return self.put(house, at, turn, scale).put(leaf, (x, y, self.height(*at) - self.height(x, y)), turn - 14, scale)

    def lie(self, m, z=0., group="Ground"):
        """Adds a flat object that follows the ground."""
        for v in m.v: v[:, 2] += [self.height(x, y) for x, y in v[:, :2]]
        return Land.put(self, m, (0, 0, z), group=group)

    def fringe(self, pieces, size=1., taken=(0, 0)):
        """Scatters low plants along the near edge, beyond the path. taken: range that is occupied by something else."""
        for i in range(26):
            x, y = -16.5 + i * 1.32, -3.7 - 1.1 * ((i * 7) % 5) / 5 - .25 * math.sin(i * 2.4)
            if not taken[0] < x < taken[1]: self.put(pieces[(i * 5) % len(pieces)], (x, y), i * 53, size * (.9 + .35 * ((i * 3) % 4) / 4))
        return self

    def way(self, points, color="sand", width=1.25):
        """Adds the path below the stones, markers for its numbered points, and those for the signs at both ends."""
        self.lie(ribbon([p[:2] for p in points], width, color, .05))
        self.mark("Path", (0, 0, 0))
        for i, (x, y, *z) in enumerate(points): self.mark("P%02d" % (i + 1), (x, y, self.height(x, y) + (z or [.03])[0]), parent="Path")
        for name, (x, y, *_), side in (("SpotPrevious", points[0], -1), ("SpotNext", points[-1], 1)):
            self.mark(name, (x + side * .9, y + 1.1, self.height(x + side * .9, y + 1.1)))
        return self

    def strew(self, pieces, places):
        for i, (x, y, s) in enumerate(places): self.put(pieces[i % len(pieces)], (x, y), (x * 77 + y * 31) % 360, s)
        return self


def harbour():
    land = MapLand()
    coast = shore([(24, -9), (24, 2), (19, 4.6), (13, 3.9), (9, 4.6), (4, 3.8), (-1, 4.8), (-4, 8), (-9, 11), (-16, 13), (-24, 12), (-24, -9), (-12, -11), (0, -11.5), (12, -11)])
    land.lie(ground(*coast, beach=.8))
    land.thing("Water", water(*coast, reach=24), (0, 0, SEA), material="Water")
    land.way([(-14, -.6), (-11, .9), (-8, .4), (-5, -1.5), (-2, -1.7), (1, .2), (4, 1.1), (7, .1), (9.6, -1.4), (12, -1), (14.4, .7)])
    for house, leaf, x, y, turn in ((cottage("AEE0FA", "orange"), "teal", -12.6, 6.2, 12), (cottage("FFD3DC", "teal"), "purple", -7.6, 5.2, -8), (cottage("FFE9B8", "red"), "blue", -17.6, 5.6, 16)): land.home(house, door(leaf), COTTAGE, (x, y), turn)
    land.home(shop(), door("red", .6, 1.9), SHOP, (-2.6, 3.7), -14, .8)
    for x, y, turn in ((2.6, 4.6, 90), (10.6, 5.0, 90)): land.put(jetty(), (x, y), turn)
    land.put(lighthouse(), (17.6, 6.4, SEA + .2), -20, .72)
    land.thing("Boat1", sailboat(), (5.4, 7.2, SEA), 160).thing("Boat2", rowing_boat(), (8.2, 5.9, SEA), 30).thing("Boat3", sailboat("blue", "FFE9C4"), (13.6, 8.4, SEA), 195, .95)
    land.strew((tree("leaf", "red"), tree("green", "orange")), [(-10.2, 3.6, .8), (-15.2, 4.0, .8), (-19.8, 1.8, .9), (18.4, 1.8, .75), (-5.2, 6.8, .85), (-11, 9.2, 1)])
    land.strew((bush("pink"), bush("yellow"), bush(None)), [(-9.9, 2.4, .8), (-5.3, 3.2, .8), (-16.2, 1.6, .9), (16.6, -2.2, .9), (-13.6, -3.6, .9), (-1.2, -4.6, .9), (6.6, -4.0, .9), (12.2, -4.4, 1)])
    land.strew((flower("pink"), flower("white"), flower("purple"), flower("yellow")), [(x, y, 1.2) for x, y in ((-12.4, -2.2), (-9.6, -2.6), (-9.0, -3.1), (-6.2, 1.3), (-3.4, .6), (-2.8, 1.1), (.2, -2.6), (.9, -3.1), (3.2, -1.2), (3.8, -1.7), (5.6, 2.6), (8.6, 1.9), (11.2, 1.4), (12.8, -3.1), (-15.8, -1.9), (7.4, -2.4))])
    for p, x, y, turn in ((barrel(), 4.4, 3.2, 0), (barrel(), 5.1, 3.4, 0), (crate(), 9.1, 3.3, 20), (crate("orange"), 12.6, 3.2, -12), (barrel(), 13.4, 3.0, 0), (bench(), -10.3, 2.0, 8), (lamp(), -6.3, 2.1, 0), (lamp(), 6.9, 3.0, 0)): land.put(p, (x, y), turn)
    land.strew((rock(), grass()), [(15.8, 3.2, .8), (-17.6, -2.8, 1), (1.6, 2.9, .8), (-7.4, -3.4, 1.3), (9.4, -3.2, 1), (14.4, -2.8, 1.2)])
    land.fringe((flower("pink"), grass(), flower("yellow"), flower("white"), grass(), flower("purple"), bush("pink")), 1.25)
    return land


def forest():
    land = MapLand(faceted(lambda x, y: .35 * math.sin(x * .35 + 1) * max(0, min(1, (abs(x - 3.2) - 2) / 3)) + .05 * max(0, y - 3)))
    Land.put(land, hills(land.height, lambda x, y: blend("7CC94E", "5FB44A", .5 + .5 * math.sin(x * .7 + 1) * math.cos(y * .8 - x * .3))), (0, 0, 0), group="Ground")
    stream = [(3.4, 13), (4.4, 9), (3.4, 5.6), (3.6, 2.4), (2.7, -.8), (3.4, -3.6), (2.4, -9)]
    land.lie(ribbon(stream, 2.7, "D9B87C", .03), .004)
    for v in (brook := ribbon(stream, 2.0, "8FE3F0", .02).place(ribbon(stream, 1.65, "4CC3E6", .035))).v: v[:, 2] += [land.height(x, y) for x, y in v[:, :2]]
    Land.thing(land, "Water", brook, (0, 0, .05), material="Water")
    land.way([(-14, .4), (-11.4, -1.3), (-8.4, -1.1), (-5.6, .8), (-2.8, .9), (-1.2, .55), (.4, 0), (2.75, -.82, .38), (5.2, -1.4), (6.4, -1.2), (7.6, -.8), (9.6, 1), (12, 1.1), (14.4, -.5)], "E9C98F")
    land.put(bridge(), (2.75, -.82, .02), -17, .74)
    land.home(tree_house(), door("red", .4, 1.52), TREE, (-8.4, 4.4), 12).put(tent(), (8.4, 4.4), -20).put(campfire(), (6.3, 2.7)).thing("Flames", flames(), (6.3, 2.7))
    land.put(log(), (5.4, 3.9), 60, .8).put(log(), (-12.2, 2.2), -15, .9).put(stump(), (-2.9, 3.2), 0, .9).put(stump(), (10.2, -2.4), 30, .9)
    land.strew((pine(), pine("leaf"), birch()), [(-15.6, 4.2, 1.2), (-12.8, 5.6, 1.35), (-10.6, 8, 1.5), (-5.2, 6.4, 1.1), (-3.4, 8.6, 1.4), (-.8, 6.2, 1.2), (6, 7.4, .9), (9.8, 7.2, 1.4), (11.4, 4.8, 1.2), (13.6, 7.2, 1.1), (16, 4.6, 1.4), (18.6, 6.8, 1.3), (-18.6, 6.4, 1.3),
        (-17.6, -1, 1.1), (18, 0, 1.1), (-6.8, 9.4, 1.2), (6.2, 9.6, 1.5), (-15, 8.6, 1.3), (20.6, 3.6, 1.3), (-20.8, 2.8, 1.3)])
    land.strew((fern(), bush("pink"), fern(), bush(None)), [(-10.4, 2.3, 1), (-4.9, 3.6, .9), (8.8, 3.4, 1), (13.6, 3.2, .9), (-13.4, -3.6, 1.1), (-5.8, -3.6, 1), (5.6, -4.2, 1.1), (12.2, -3.6, 1), (-16.4, 2, 1), (-1, -3.9, .9), (16.4, -2.4, .9)])
    land.strew((mushroom(),), [(-9.8, -3.2, 1.2), (-4, -1.2, 1), (7.9, 1.4, 1.1), (11, 2.9, 1), (-6.6, 2.6, 1), (8.9, -2.9, 1.2)])
    land.strew((grass(), rock()), [(-12, -.2 + 1.3, 1.3), (-1.9, -2.3, .8), (5.4, -3, 1.2), (9.8, 3.2, .8), (-7.6, -2.9, 1.3), (14.8, 1.6, .8), (-15.4, -2.3, 1.2)])
    land.strew((flower("white"), flower("purple"), flower("yellow")), [(x, y, 1.2) for x, y in ((-10, .5), (-9.4, .9), (-3.4, -2.8), (5.4, .6), (6, .2), (9.6, -.9), (12.4, -2), (-12.8, -2.5), (-6.9, .9))])
    for x, y in ((4.8, 4.4), (1.9, -3.2), (4.9, 1.2)): land.put(reeds(), (x, y, .03), 0, .8)
    land.fringe((fern(), mushroom(), grass(), flower("white"), fern(), flower("purple"), grass()), 1.15, taken=(2.2, 4.4))
    return land


def beach():
    land = MapLand()
    coast = shore([(24, -9), (24, 3.4), (18, 5.2), (12, 4.2), (6, 5), (0, 4), (-6, 5.2), (-12, 4.4), (-18, 6), (-24, 5), (-24, -9), (-12, -11), (0, -11.5), (12, -11)])
    land.lie(ground(*coast, beach=.9, colors=("FBE6B4", "sand")))
    land.thing("Water", water(*coast, reach=24), (0, 0, SEA), material="Water")
    land.way([(-14, .9), (-11.2, -.7), (-8.2, -1.3), (-5.4, .3), (-2.4, 1.3), (.8, .5), (3.4, -1.2), (6.4, -1.6), (9.2, 0), (11.8, 1.2), (14.4, .2)], "F2CF92")
    for name, colors, x, y, turn in (("Red", ("F0645C", "white", "blue"), -16.4, 3.6, 12), ("Yellow", ("yellow", "white", "teal"), -13.2, 3.4, 4), ("Pink", ("pink", "white", "purple"), -10, 3.2, -6)): land.put(beach_hut(*colors), (x, y), turn, .9)
    for x, y, turn, s in ((-7.2, 3.2, 20, 1), (1.2, 3.1, 200, .95), (12.8, 3.4, 30, 1), (17.4, 2, 170, 1.1), (-19, 1.4, 10, 1.1)): land.put(palm(), (x, y), turn, s)
    for p, x, y, turn in ((parasol(), -3.2, 3.3, 0), (towel(), -2.1, 3.0, 70), (parasol("blue"), 6.2, 2.6, 0), (towel("orange"), 7.2, 2.3, 100), (towel("orange"), -6.8, -3.9, 20), (towel("teal"), -5.2, -4.1, 80)): land.put(p, (x, y), turn, .9)
    land.put(jetty(), (10.2, 5.8), 90)
    land.thing("Boat1", sailboat("teal"), (4.6, 8, SEA), 165).thing("Boat2", rowing_boat("red"), (7.6, 6.6, SEA), 20).thing("Boat3", sailboat("orange", "FFE9C4"), (-8.6, 8.6, SEA), 200, .9)
    land.put(sandcastle(), (3.9, 1.7), -10, .9).put(sandcastle(), (-11.6, -3.4), 30, .6)
    land.thing("Ball", beach_ball(), (-.4, -2.4))
    land.strew((starfish(), starfish("pink"), starfish("purple")), [(-9.2, .9, 1), (1.2, -1.9, 1), (9.2, -2.7, 1.1), (13.2, -1.6, 1), (-3.6, -2.2, .9), (-14.6, -2.2, 1.1), (5.4, .8, .8)])
    land.strew((rock(), grass()), [(15.6, -2, 1), (-15.4, -1, 1.3), (11.3, -3.4, .9), (2.2, -4.2, 1.3), (-8.6, -4.2, 1), (-4.6, 2.6, 1.2), (9, 3.4, .8), (14.6, 3.6, 1.2)])
    land.strew((bush("pink"), bush("yellow")), [(-17.8, -2, 1), (16.8, -.6, .9), (-12, -5, .9), (13.4, -4.6, 1)])
    land.fringe((grass(), starfish(), grass(), starfish("purple"), flower("yellow"), starfish("pink")), 1.2)
    return land


@piece(300)
def peak():
    """Adds a rock with a cap of snow."""
    m = Clay("Peak")
    m.cloud([(0, 0, 0, 1.5), (.2, .1, 1.3, 1.05), (0, 0, 2.4, .62), (-1.1, -.2, 0, 1.0), (1.2, .1, 0, .95)], "9AA3BE", n=8, blend=.12, fade=.35)
    m.cloud([(.05, -.03, 2.55, .66), (.3, -.1, 2.0, .5), (-.28, -.1, 2.1, .42)], SNOW, n=7, blend=.12, fade=.1)
    return m


def mountain():
    land = MapLand(faceted(lambda x, y: 3.2 / (1 + math.exp(-x * .3)) + .14 * max(0, y - 2) ** 1.3))
    # the snow begins halfway up
    snowy = lambda x, y: (x + 1.2 * math.sin(y * .9) + .6 * math.sin(y * 2.3) - 1.6) * .6
    meadow = lambda x, y: blend("8FD46A", "74C263", .5 + .5 * math.sin(x * .8) * math.cos(y * .9 + x * .3))
    Land.put(land, hills(land.height, lambda x, y: meadow(x, y) * (1 - max(0, min(1, snowy(x, y)))) + np.array(linear(SNOW)) * max(0, min(1, snowy(x, y)))), (0, 0, 0), group="Ground")
    land.way([(-14, -.9), (-11.2, .6), (-8.4, 1), (-5.6, -.6), (-2.8, -1.5), (.2, -.4), (3, 1.1), (5.8, .9), (8.6, -.9), (11.6, -1.1), (14.4, .6)], "E3CFA6")
    for x, y, s, turn in ((-12.4, 10.4, 1.9, 0), (-6.6, 11, 2.3, 50), (-.6, 9.6, 1.9, 120), (5.2, 10.6, 2.4, 200), (11.4, 9.6, 2, 260), (17.6, 9.8, 2.3, 20), (-18.8, 9.6, 2, 80), (20.6, 3.6, 1.2, 300)): land.put(peak(), (x, y, -.4), turn, s)
    land.home(cottage("C99560", "red"), door("blue"), COTTAGE, (-9.4, 5.4), 6).home(cottage("B98555", "FFFFFF"), door("red"), COTTAGE, (8.4, 4.8), -8, .95)
    land.strew((pine(), pine("leaf")), [(-14.6, 4.4, 1), (-12.6, 6.8, 1.2), (-5.8, 5.2, 1), (-3.6, 7, 1.2), (-17, 6.4, 1.2), (-18, 1.4, 1.1), (-16.2, -3.8, .9), (-1.4, 5, .9)])
    land.strew((snowy_pine(),), [(3.4, 5.2, 1.2), (5.2, 7, 1.3), (11.6, 5, 1.2), (13.6, 3.6, 1), (15.8, 6, 1.4), (17.8, 2.4, 1.2), (16.4, -3.4, 1), (1.6, 7.6, 1.3), (20, 6.4, 1.3)])
    land.strew((rock(),), [(-10.6, -2.6, 1), (-6.9, 2.6, 1.1), (-1.2, 1.8, 1.2), (2.6, -2.4, 1), (7, 2.9, 1.1), (12.8, 1.4, 1), (10.4, -3.6, 1.2), (-3.8, -3.8, 1.1), (-14.4, 1.6, 1)])
    land.strew((bush("yellow"), grass(), bush(None)), [(-13, -3.2, .9), (-8.6, -3.6, 1.2), (-11.8, 3, .8), (-5.4, -4, .9), (-3.2, 1.4, 1.2), (-15.8, -1.6, 1.2)])
    land.strew((flower("purple"), flower("yellow"), flower("white")), [(x, y, 1.2) for x, y in ((-12.6, -1.9), (-12, -2.3), (-9.8, 2.5), (-6.8, -2.2), (-6.2, -2.6), (-4.4, .6), (-10, -.6), (-1.4, -2.9))])
    land.put(snowman(), (6.2, -2.5), 10, 1.1)
    for x, y, s in ((10.4, 1.8, 1), (13.4, -3.2, 1.1), (5.2, 3, .9)): land.put(drift(), (x, y), x * 40, s)
    for i in range(3): land.put(rail_fence(), (-13.2 + i * 1.9, 3.2 - i * .1), 2)
    land.fringe((flower("purple"), grass(), flower("yellow"), rock(), flower("white"), grass()), 1.15, taken=(9.4, 11))
    return land


def stones():
    """Makes the stones of all paths: the large one for a lesson, in parts that the game tints, and the small one in between."""
    rim = Clay("Rim"); rim.lathe([(.98, 0), (1, .08), (.96, .2), (.84, .24), (.8, .2)], "white", sides=28, steps=2, fade=.25)
    top = Clay("Top"); top.lathe([(.82, .12), (.8, .2), (.5, .215), (0, .22)], "FFF6E2", sides=28, steps=1, fade=0)
    return [("map-stone", [("Rim", rim), ("Top", top)]), ("map-pebble", [("Pebble", Clay("Pebble").box((0, 0, 0), (.52, .4, .2), "FFF1D2", r=.09, n=3, fade=.3))])]


MAPS = {"harbour": harbour, "forest": forest, "beach": beach, "mountain": mountain}

if __name__ == "__main__":
    folder = os.path.join(CONTENT, "models", "maps"); os.makedirs(folder, exist_ok=True)
    fresh()
    for name in sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else ["stones", *MAPS]:
        t = time.time()
        if name == "stones":
            for file, parts in stones(): write_glb(os.path.join(folder, file + ".glb"), [dict(name=n, mesh=(np.vstack(m.v), m.f, np.vstack(m.c))) for n, m in parts])
            continue
        sizes = MAPS[name]().write(os.path.join(folder, "map-%s.glb" % name))
        print("STAT", name, sum(sizes.values()), sizes, "%.1fs" % (time.time() - t))
