"""Registry of the picture words, and parts that many of them share. Each word is a function that models its object with a Clay."""
from lettering import *

WORDS = {}                                                   # word: (function, view angles around and above, smoothing of its picture)


def word(round=-15, above=12, name=None, smooth=1):
    def keep(make):
        WORDS[name or make.__name__.rstrip("_").replace("_", "-")] = (make, (round, above), smooth)
        return make
    return keep


def disc(n=16, r=1., ry=None):
    a = np.arange(n) * 2 * math.pi / n
    return np.column_stack([np.cos(a) * r, np.sin(a) * (ry or r)])


def plate(m, outline, thick, color, at, lean=0, turn=0, **kw):
    """Adds an upright flat shape that faces the front. `at` is the middle of its back."""
    o = np.asarray(outline, float)
    if np.cross(o, np.roll(o, -1, 0)).sum() < 0: outline = o[::-1]                          # slabs need counterclockwise outlines
    return m.slab(outline, thick, color, at, rot=Euler((math.radians(90 + lean), 0, math.radians(turn))).to_quaternion(), **{"steps": 2, **kw})


def puff(m, outline, thick, color, at, n=5, lean=0, turn=0, **kw):
    """Adds a cushion in the shape of the outline (seen from the front, around its middle), thickest in the middle."""
    o = np.asarray(outline, float)
    ks = [math.sin(a) for a in np.linspace(.08, math.pi / 2, n)]
    rings = [np.column_stack([o[:, 0] * k, np.full(len(o), -s * thick / 2 * math.sqrt(1 - k * k)), o[:, 1] * k]) for s, order in ((-1, ks), (1, ks[-2::-1])) for k in order]
    v, f = loft(rings)
    return m.add(v, f, color, at, rot=Euler((math.radians(lean), 0, math.radians(turn))).to_quaternion(), **kw)


def facets(m, rings, color, at=(0, 0, 0), tints=("white", "white", "ink"), much=(.0, .3, .1)):
    """Adds a cut gemstone: flat faces between rings of points, each in a shade of its own."""
    n, i = len(rings[0]), 0
    for low, high in zip(rings, rings[1:]):
        for k in range(n):
            quad = np.array([low[k], low[(k + 1) % n], high[(k + 1) % n], high[k]], float)
            quad = quad[[j for j in range(4) if np.linalg.norm(quad[j] - quad[j - 1]) > 1e-6]]
            if len(quad) > 2: m.add(quad, [list(range(len(quad)))], mix(color, tints[i % 3], much[i % 3]), at, fade=0)
            i += 1


def corners(points, cut=.06):
    """Returns the outline with corners that stay sharp when it is smoothed."""
    p, out = np.asarray(points, float), []
    for a, b in zip(p, np.roll(p, -1, 0)): out += [a, a + (b - a) * cut, a + (b - a) * (1 - cut)]
    return np.array(out)


def star_shape(r, inner=.54, points=5):
    """Returns a star's outline, counterclockwise, with one point up."""
    return np.array([(-math.sin(k * math.pi / points) * q, math.cos(k * math.pi / points) * q) for k in range(points * 2) for q in [r if k % 2 == 0 else r * inner]])


def reach(profile, z, steps=3):
    """Returns the radius of a lathe profile at a height."""
    p = spline(profile, steps)
    return float(np.interp(z, p[:, 1], p[:, 0]))


def wheel(m, x, y, z=.15, r=.155, wide=.13, color="ink", hub="white", **kw):
    m.lathe([(0, -wide / 2), (r * .7, -wide / 2), (r, -wide * .27), (r, wide * .27), (r * .7, wide / 2), (0, wide / 2)], color, (x, y, z), rot=(90, 0, 0), sides=16, steps=1, **kw)
    m.lathe([(r * .5, -wide * .62), (r * .46, wide * .62), (0, wide * .65)], hub, (x, y, z), rot=(90, 0, 0), sides=12, steps=1, **kw)


def smile(m, z, w=.1, color="8E2F3C", x=0, out=.003):
    """Adds an open, laughing mouth."""
    k = w / .1
    m.patch(x, z, [(-.1 * k, .03 * k), (-.07 * k, -.03 * k), (0, -.06 * k), (.07 * k, -.03 * k), (.1 * k, .03 * k), (0, .018 * k)], color, thick=.02, r=.006, round_steps=2, steps=2, fade=0, out=out)


def grin(m, z, w=.08, r=.01, x=0, color="ink", deep=.4):
    """Adds a closed mouth: a line that is bent up (or down with a negative depth)."""
    m.line([(x - w, z), (x - w * .55, z - w * deep * .75), (x, z - w * deep), (x + w * .55, z - w * deep * .75), (x + w, z)], r, color, fade=0)


def face(m, z, gap=.14, eye=.1, mouth=.1, cheeks="blush", drop=.11):
    """Adds two eyes, cheeks and a laughing mouth to the front."""
    m.eyes(gap, z, eye)
    if cheeks: m.stick(gap * 1.65, z - drop * .95, (eye, .03, eye * .65), cheeks, n=4, mirror=True, out=-.004)
    smile(m, z - drop, mouth)


def sitting(m, coat, belly, feet=None, arms=True):
    """Adds the body of a sitting four-legged animal that faces the viewer. The head belongs at z = .66."""
    feet = feet or belly
    m.lathe([(0, .0), (.2, .02), (.25, .14), (.2, .32), (.13, .48), (0, .55)], coat, (0, .04, 0), sides=14, steps=2, fade=.35)
    m.ball((0, -.1, .25), (.22, .2, .36), belly, n=5)
    m.ball((.2, .02, .1), (.2, .3, .22), coat, n=5, mirror=True)
    m.ball((.2, -.14, .045), (.13, .18, .09), feet, n=4, mirror=True)
    if arms:
        m.tube([(.075, -.12, .3), (.08, -.17, .06)], (.05, .05), coat, sides=8, steps=1, mirror=True)
        m.ball((.08, -.2, .045), (.12, .16, .09), feet, n=4, mirror=True)


def standing(m, coat, hoof="ink", belly=None, long=.72, wide=.4, high=.44, leg=.075, legs=.34, tail=None):
    """Adds the body of an animal on four legs, with its middle at (0, .12, legs + high / 2). The neck begins at its front."""
    z = legs + high * .42
    m.ball((0, .12, z), (wide, long, high), coat, n=8, fade=.3)
    if belly: m.ball((0, .12, z - .04), (wide * .86, long * .86, high * .95), belly, n=6)
    for y in (.12 - long * .3, .12 + long * .3):
        m.tube([(wide * .28, y, z), (wide * .29, y, .1)], (leg * 1.25, leg), coat, sides=9, steps=1, mirror=True)
        m.lathe([(leg * 1.12, 0), (leg * 1.12, .07), (leg * .9, .11)], hoof, (wide * .29, y, 0), sides=9, steps=1, mirror=True, fade=0)
    if tail: m.tube([(0, .1 + long * .46, z + .08), (.02, .16 + long * .5, z + .02), (.04, .17 + long * .5, z - .14)], (.03, .026, .045), tail, sides=7, steps=2)


def band(m, color, at, size, axis, t, width, over=1.045, n=20, **kw):
    """Adds a stripe around a ball of this size: t from -1 to 1 along the axis (0 x, 1 y, 2 z)."""
    h = np.array(size, float) / 2
    a = np.arange(n) * 2 * math.pi / n
    rings = []
    for d, k in ((-1, .96), (-.8, over), (0, over + .01), (.8, over), (1, .96)):
        q = max(-.995, min(.995, t + d * width))
        r = math.sqrt(1 - q * q) * k
        p = np.zeros((n, 3)); p[:, axis] = q * h[axis]
        p[:, (axis + 1) % 3], p[:, (axis + 2) % 3] = np.cos(a) * r * h[(axis + 1) % 3], np.sin(a) * r * h[(axis + 2) % 3]
        rings.append(p)
    v, f = loft(rings)
    return m.add(v, f, color, at, **{"fade": 0, **kw})


def ears(m, coat, inner, x=.19, z=.8, lean=16, size=1., deep=-.02):
    """Adds pointed ears to a head."""
    for s in (1, -1):
        m.lathe([(.13 * size, 0), (.1 * size, .1 * size), (.045 * size, .2 * size), (0, .235 * size)], coat, (s * x, deep, z), rot=(0, s * lean, 0), sides=10, steps=2, oval=.6)
        m.lathe([(.08 * size, 0), (.06 * size, .08 * size), (.02 * size, .15 * size), (0, .165 * size)], inner, (s * x, deep - .042 * size, z + .02), rot=(8, s * lean, 0), sides=8, steps=2, oval=.5)


def round_ears(m, coat, inner, x=.23, z=.86, r=.1, y=0):
    for s in (1, -1):
        m.ball((s * x, y, z), (r * 2, r * 1.1, r * 2), coat, n=5)
        m.ball((s * x, y - r * .38, z - r * .05), (r * 1.25, r * .6, r * 1.25), inner, n=4)


def leaf(m, at, size, color="green", rot=(0, 0, 0)):
    m.ball(at, size, color, n=5, rot=rot, fade=.5)
