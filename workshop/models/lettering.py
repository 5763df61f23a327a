"""Letters as soft 3D shapes, made from the strokes of the game's typeface."""
import re
from scenekit import *

GLYPHS = json.load(open(os.path.join(HERE, "..", "typeface", "letters.json")))["glyphs"]


def arc(a, b, rx, ry, large, sweep, steps=6):
    """Returns the points of an SVG arc without rotation, from a to b."""
    x, y = (a[0] - b[0]) / 2 / rx, (a[1] - b[1]) / 2 / ry
    s = x * x + y * y
    grow = max(1, math.sqrt(s)); rx, ry, x, y, s = rx * grow, ry * grow, x / grow, y / grow, s / grow ** 2
    k = math.sqrt(max(0, 1 / max(s, 1e-9) - 1)) * (-1 if large == sweep else 1)
    cx, cy = k * y, -k * x
    t0, t1 = math.atan2(y - cy, x - cx), math.atan2(-y - cy, -x - cx)
    if sweep and t1 < t0: t1 += 2 * math.pi
    if not sweep and t1 > t0: t1 -= 2 * math.pi
    mx, my = (a[0] + b[0]) / 2 + cx * rx, (a[1] + b[1]) / 2 + cy * ry
    return [(mx + math.cos(t) * rx, my + math.sin(t) * ry) for t in np.linspace(t0, t1, steps + 1)[1:]]


def strokes(char, steps=6):
    """Returns the strokes of a letter as lists of points, in units of the em."""
    out = []
    for path in GLYPHS[char]["strokes"]:
        points = []
        for kind, numbers in re.findall(r"([MLCAZ])([^MLCAZ]*)", path):
            n = [float(x) for x in numbers.split()]
            if kind in "ML": points += [(n[i], n[i + 1]) for i in range(0, len(n), 2)]
            elif kind == "C":
                for i in range(0, len(n), 6):
                    p = np.array([points[-1], n[i:i + 2], n[i + 2:i + 4], n[i + 4:i + 6]])
                    points += [tuple((1 - t) ** 3 * p[0] + 3 * t * (1 - t) ** 2 * p[1] + 3 * t * t * (1 - t) * p[2] + t ** 3 * p[3]) for t in np.linspace(0, 1, steps)[1:]]
            elif kind == "A":
                for i in range(0, len(n), 7): points += arc(points[-1], n[i + 5:i + 7], n[i], n[i + 1], n[i + 3], n[i + 4], steps)
        out.append(np.array(points) / 1000)
    return out


def letter(m, char, at, height, color, thick=.17, depth=.5, sides=6, steps=4):
    """Adds a letter to the front of a model (facing -Y), with its middle at `at`. height: cap height."""
    lines = strokes(char, steps)
    every = np.vstack(lines)
    middle = (every.max(0) + every.min(0)) / 2
    for line in lines:
        p = (line - middle) / .7 * height
        keep = [0] + [i for i in range(1, len(p)) if np.linalg.norm(p[i] - p[i - 1]) > .01 * height]
        p = p[keep]
        if len(p) < 2: p = np.array([p[0], p[0] + (0, .01 * height)])
        way = np.diff(p, axis=0); way /= np.linalg.norm(way, axis=1)[:, None]
        sharp = [i + 1 for i in range(len(way) - 1) if way[i] @ way[i + 1] < .5]            # start a new piece at each corner
        for a, b in zip([0] + sharp, sharp + [len(p) - 1]):
            m.tube([(at[0] + x, at[1], at[2] + z) for x, z in p[a:b + 1]], height * thick / 2, color, sides=sides, steps=1, flat=depth, fade=0)
    return m
