"""Blender script that makes the quay for counting games: blender -b -P quay.py
The camera looks straight ahead from a distance of 12 meters, at the height EYE. There, a meter is 104.6 screen units; at the board it is 139.5. The
board and the rack are for tally marks, the gauge for columns of crates. Games hide what they don't need."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from world import *

EYE, CRATE, SHELF = 1.85, .44, 1.85                         # height of the camera, size of a crate in the columns, and distance between the shelves


def floor():
    """Adds large paving stones, a white edge, and the wall down to the water."""
    m = Clay("Floor")
    for row in range(8):
        for k in range(13):
            x = (k - 6) * 1.5 + (row % 2) * .75
            m.box((x, 3.0 - row * 1.3, -.1), (1.46, 1.26, .2), ("E6D3B3", "DEC8A4", "EAD9BC")[(k * 5 + row * 3) % 3], r=.05, n=1, fade=.05)
    m.box((0, -2, -.16), (24, 12, .2), "CDB48D", r=.02, n=1, fade=0)
    m.box((0, 3.3, -.6), (24, .5, 1), "B9A68A", r=.02, n=1, fade=.3)
    for k in range(16): m.box(((k - 7.5) * 1.5, 3.9, -.02), (1.46, .6, .3), "FFF8EC", r=.08, n=1, fade=.1)
    return m


def bay():
    """Adds water in bands that get darker with the distance."""
    m = Clay("Water")
    edges = (4, 5.2, 8, 14, 26, 60, 150)
    for a, b, color in zip(edges, edges[1:], ("A5EBEE", "6FD8E8", "56CBE8", "45BCE6", "3FB0E4", "3AA5E2")):
        v = [(x, y, 0) for y in (a, b) for x in (-60, 60)]
        m._put(np.array(v, float), [[0, 1, 3, 2]], np.tile(linear(color), (4, 1)), [{}] * 4)
    return m


def slate():
    """Blackboard on the ground, with space for four rows in the middle."""
    m = Clay("Board")
    m.box((0, .04, 2.17), (3.55, .08, 4.1), "3F6F73", r=.03, n=1, fade=.1)
    for z in (.12, 4.24): m.box((0, 0, z), (3.85, .2, .2), "D99A5B", r=.08, n=3, fade=.1)
    for x in (-1.82, 1.82): m.box((x, 0, 2.17), (.2, .2, 4.3), "D99A5B", r=.08, n=3, fade=.1)
    for x in (-1.82, 1.82):
        for z in (.12, 4.24): m.ball((x, -.11, z), (.11, .05, .11), "yellow", n=2, fade=0)
    return m


def rack():
    """Rack with two shelves for five objects each, hanging from a crane."""
    m = Clay("Rack")
    for k in range(2):
        m.box((0, 0, k * SHELF - .05), (5.2, .9, .1), "E0A466", r=.04, n=3, fade=.1)
        m.box((0, -.45, k * SHELF + .02), (5.2, .05, .1), "F04A45", r=.02, n=1, fade=0)
    for x in (-2.57, 2.57): m.box((x, 0, SHELF), (.11, .8, 2 * SHELF), "C98A50", r=.03, n=1, fade=.1)
    m.box((0, 0, 2 * SHELF), (5.3, .9, .12), "C98A50", r=.04, n=3)
    for x in (-2.3, 2.3): m.tube([(x, 0, 2 * SHELF), (0, 0, 2 * SHELF + .6)], .04, "cream", sides=5, steps=1, fade=0)
    m.tube([(0, 0, 2 * SHELF + .55), (0, 0, 7)], .045, "navy", sides=5, steps=1, fade=0)
    m.ball((0, 0, 2 * SHELF + .62), (.28, .24, .3), "yellow", n=3)
    return m


def gauge():
    """Post with ten fields, each as high as a crate."""
    m = Clay("Gauge")
    for k in range(10): m.box((0, 0, CRATE * (k + .5)), (.62, .16, CRATE), ("F04A45", "FFF8EC")[k % 2], r=.03, n=3, fade=0)
    m.ball((0, 0, CRATE * 10 + .1), (.34, .3, .34), "yellow", n=3)
    m.box((0, 0, .03), (.9, .5, .1), "B9A68A", r=.04, n=3)
    return m


def quay():
    land = Land()
    land.put(floor(), (0, 0, 0), group="Floor").thing("Water", bay(), (0, 0, -.85), material="Water")
    for x in (-7.2, -2.4, 2.4, 7.2): land.put(bollard(), (x, 3.85, .12), 0, 1.1)
    for p, x, y, turn, s in ((barrel(), 6.5, 1.8, 0, 1), (barrel(), 7.2, 2.3, 0, 1), (crate("orange"), -7.0, 2.2, 14, 1.1), (crate(), -6.1, 2.6, -12, 1), (lamp(), 5.5, 2.9, 0, 1.2)): land.put(p, (x, y, 0), turn, s)
    land.thing("Boat1", sailboat(), (-3.4, 7.4, -.85), 12, 1.15).thing("Boat2", sailboat("blue", "FFE9C4"), (3.6, 10.5, -.85), 168, 1.2).thing("Boat3", rowing_boat(), (.6, 6.2, -.85), -8, 1.1)
    land.put(lighthouse(), (13, 30, -1), -20, 1.3, group="Far")
    for color, x, y, w, h in (("5FC767", -17, 46, 24, 5.2), ("77CF62", -2, 52, 26, 4), ("4DB86B", 22, 50, 22, 4.6)): land.put(hill(color, w, h), (x, y, -1), 0, group="Far")
    for i, (x, y, z, s) in enumerate(((-9, 30, 8.8, 1.6), (2, 34, 10.4, 2), (14, 32, 9, 1.5))): land.thing("Cloud%d" % (i + 1), cloud(), (x, y, z), 0, s)
    land.thing("Board", slate(), (1.62, -3, 0)).thing("Rack", rack(), (-3.12, 0, .2)).thing("Gauge", gauge(), (-4.5, 0, 0))
    land.mark("Cargo", (0, 0, 0))
    for k in range(10): land.mark("C%02d" % (k + 1), (-3.12 + (k % 5 - 2) * 1.0, -.02, .21 + (1 - k // 5) * SHELF), parent="Cargo")
    return land.mark("CameraStart", (0, -12, EYE), (0, 1, 0))


if __name__ == "__main__":
    fresh()
    print("STAT", quay().write(os.path.join(CONTENT, "models", "world", "quay.glb")))
