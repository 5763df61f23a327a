"""Picture words: things at home such as toys, tools, kitchenware and instruments."""
from wordkit import *


@word(0, 8)
def ball(m):
    turn = Euler((math.radians(52), math.radians(24), 0))
    for k, c in enumerate(("red", "white", "blue", "white", "yellow", "white")):       # six puffed segments
        lat, lon = np.meshgrid(np.linspace(-86, 86, 13), np.linspace(k * 60, k * 60 + 60, 7), indexing="ij")
        a, b = np.radians(lat), np.radians(lon)
        puff = .4 * (1 + .035 * np.sin((lon - k * 60) / 60 * math.pi) ** .5 * np.cos(a))
        v = np.dstack([np.cos(a) * np.cos(b) * puff, np.cos(a) * np.sin(b) * puff, np.sin(a) * puff]).reshape(-1, 3)
        m.add(v, [[i * 7 + j, i * 7 + j + 1, i * 7 + j + 8, i * 7 + j + 7] for i in range(12) for j in range(6)], c, (0, 0, .4), rot=turn, fade=.2)
    for s in (1, -1): m.ball(Vector((0, 0, .4)) + turn.to_matrix() @ Vector((0, 0, s * .39)), (.17, .17, .06), "white", n=4, rot=turn)


@word(-8, 4)
def kite(m):
    top, right, low, left, middle = (0, .5), (.36, .1), (0, -.46), (-.36, .1), (0, .1)
    for a, b, c in ((top, left, "red"), (left, low, "yellow"), (low, right, "blue"), (right, top, "green")):
        plate(m, corners([middle, a, b], .04), .04, c, (.08, 0, .88), r=.012, steps=1, fade=.1)
    for a, b in ((top, low), (right, left)): m.tube([(.08 + a[0], -.04, .88 + a[1]), (.08 + b[0], -.04, .88 + b[1])], .018, "white", sides=6, steps=1)
    tail = [(.08, 0, .42), (.02, 0, .32), (-.1, 0, .25), (-.16, 0, .14), (-.06, 0, .06), (.06, 0, 0)]
    m.tube(tail, .014, "A9B4C8", sides=5, steps=3)
    for (x, _, z), c in zip((tail[1], tail[3], tail[5]), ("pink", "orange", "purple")):
        for s in (1, -1): m.ball((x + s * .065, -.01, z), (.14, .06, .11), c, n=4, rot=(0, s * -20, 0))


@word(-42, 12, "yo-yo")
def yoyo(m):
    for s in (1, -1):
        m.lathe([(.07, .0), (.07, .05), (.3, .07), (.38, .12), (.37, .19), (.25, .25), (0, .27)], "red", (0, 0, .39), rot=(90 * s, 0, 0), sides=24, steps=2, fade=.2)
        m.lathe([(.24, .24), (.23, .275), (0, .285)], "yellow", (0, 0, .39), rot=(90 * s, 0, 0), sides=20, steps=1, fade=0)
    puff(m, spline(star_shape(.17), 2, closed=True), .07, "white", (0, -.285, .39), n=4, fade=0)
    m.tube([(0, 0, .4), (.06, 0, .75), (.02, 0, 1.0), (.1, 0, 1.16)], .018, "F2E3C9", sides=6, steps=3)
    m.tube([(.12 + math.cos(a) * .07, 0, 1.22 + math.sin(a) * .07) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 11)], .018, "F2E3C9", sides=6, steps=1)


@word(-12, 12)
def umbrella(m):
    n, colors = 8, ("red", "yellow")
    for k in range(n):
        lat, lon = np.meshgrid(np.linspace(0, 1, 7), np.linspace(0, 1, 5), indexing="ij")
        a = (k + lon) * 2 * math.pi / n
        sag = 1 - .07 * np.sin(lon * math.pi) * lat                                     # scalloped between the ribs
        r = .56 * np.sin(lat * 1.35) / math.sin(1.35) * sag
        z = .62 + .36 * np.cos(lat * 1.5) + .05 * np.sin(lon * math.pi) * lat ** 4
        top = np.dstack([np.cos(a) * r, np.sin(a) * r, z]).reshape(-1, 3)
        f = [[i * 5 + j, (i + 1) * 5 + j, (i + 1) * 5 + j + 1, i * 5 + j + 1] for i in range(6) for j in range(4)]
        m.add(top, f, colors[k % 2], fade=.2)
        m.add(top - (0, 0, .02), [g[::-1] for g in f], mix(colors[k % 2], "ink", .25), fade=0)
    m.lathe([(.03, .96), (.025, 1.06), (0, 1.09)], "white", sides=8, steps=1)
    m.tube([(0, 0, .95), (0, 0, .5), (0, 0, .12), (.04, 0, .03), (.12, 0, .03), (.16, 0, .11)], (.022, .022, .032, .034, .034, .032), "blue", sides=8, steps=3)


# ---- toys
@word(-8, 6)
def balloon(m):
    m.lathe([(0, .42), (.05, .45), (.14, .5), (.32, .72), (.36, .94), (.26, 1.16), (.1, 1.25), (0, 1.26)], "red", sides=22, steps=3, fade=.3)
    m.lathe([(.07, .37), (.03, .43), (.05, .46)], "red", sides=10, steps=1, fade=0)
    m.stick(-.14, 1.06, (.1, .02, .17), "FFB3AE", n=5, out=-.002, fade=0)
    m.tube([(0, 0, .4), (.04, 0, .28), (-.03, 0, .16), (.03, 0, .05), (0, 0, -.02)], .011, "A9B4C8", sides=5, steps=3, fade=0)


@word(-26, 20)
def dice(m):
    spots = {1: [(0, 0)], 2: [(-1, -1), (1, 1)], 3: [(-1, -1), (0, 0), (1, 1)], 5: [(-1, -1), (1, 1), (0, 0), (-1, 1), (1, -1)]}
    for at, turn, size, faces in (((-.2, -.06, .28), 0, .56, (5, 3, 1)), ((.4, .2, .22), 35, .44, (3, 1, 2))):
        r = Euler((0, 0, math.radians(turn)))
        m.box(at, (size,) * 3, "white", r=size * .17, n=7, rot=(0, 0, turn), fade=.1)
        for k, n in enumerate(faces):
            for a, b in spots[n]:
                q = size / 2 * .985; a, b = a * size * .25, b * size * .25
                p = [Vector((a, -q, b)), Vector((q, a, b)), Vector((a, b, q))][k]
                s = size * .2; flat = size * .06
                m.ball(Vector(at) + r.to_matrix() @ p, [(s, flat, s), (flat, s, s), (s, s, flat)][k], "red", n=4, rot=(0, 0, turn), fade=0)


@word(-14, 8)
def robot(m):
    m.box((0, 0, .46), (.5, .36, .44), "sky", r=.07, n=5, fade=.2)
    m.box((0, 0, .88), (.56, .4, .38), "8FB4E8", r=.09, n=5, fade=.1)
    m.box((0, -.19, .89), (.44, .05, .25), "navy", r=.024, n=5, fade=0)
    for s in (1, -1): m.stick(s * .1, .91, (.1, .03, .11), "7CF0E0", n=5, fade=0)
    m.line([(-.07, .82), (0, .805), (.07, .82)], .012, "7CF0E0", fade=0)
    m.tube([(0, 0, 1.05), (0, 0, 1.2)], .02, "stone", sides=7, steps=1); m.ball((0, 0, 1.23), (.11, .11, .11), "red", n=5)
    for s in (1, -1): m.lathe([(.09, 0), (.09, .05), (0, .06)], "yellow", (s * .27, 0, .88), rot=(0, s * 90, 0), sides=12, steps=1, fade=0)
    m.tube([(.26, 0, .58), (.4, -.02, .48), (.42, -.08, .32)], .05, "stone", sides=9, steps=2, mirror=True)
    m.ball((.42, -.09, .28), (.15, .15, .14), "yellow", n=5, mirror=True)
    m.tube([(.13, 0, .26), (.13, 0, .1)], .065, "stone", sides=9, steps=1, mirror=True)
    m.box((.14, -.04, .055), (.2, .3, .11), "yellow", r=.045, n=5, mirror=True)
    m.box((0, -.175, .47), (.32, .04, .22), "white", r=.02, n=5, fade=0)
    for x, c in ((-.09, "red"), (0, "yellow"), (.09, "green")): m.stick(x, .5, (.06, .03, .06), c, n=4, fade=0)
    m.box((0, -.2, .41), (.24, .02, .03), "stone", r=.008, n=3, fade=0)


@word(-20, 10)
def swing(m):
    for x in (-.5, .5):
        for y in (-.26, .26): m.tube([(x * 1.08, y, 0), (x, 0, 1.04)], .036, "red", sides=8, steps=1, fade=.1)
    m.tube([(-.56, 0, 1.05), (.56, 0, 1.05)], .042, "yellow", sides=9, steps=1, fade=0)
    for x in (-.17, .17): m.tube([(x, 0, 1.04), (x, -.07, .32)], .014, "wood", sides=6, steps=1, fade=0)
    m.box((0, -.07, .3), (.48, .22, .06), "blue", r=.028, n=5, fade=0)


@word(-10, 16)
def top(m):
    m.lathe([(0, 0), (.03, .04), (.06, .12), (.26, .24), (.42, .4)], "blue", sides=24, steps=2, fade=.2)
    m.lathe([(.4, .38), (.46, .42), (.46, .48), (.4, .52)], "yellow", sides=24, steps=1, fade=0)
    m.lathe([(.42, .5), (.32, .6), (.14, .68), (.06, .72)], "red", sides=24, steps=2, fade=0)
    m.lathe([(.05, .68), (.04, .9), (.075, .93), (.07, 1.0), (0, 1.02)], "wood", sides=12, steps=1, fade=0)
    for k in range(6):
        a = k * math.pi / 3
        m.ball((math.cos(a) * .3, math.sin(a) * .3, .615), (.12, .12, .03), "white", n=4, rot=Vector((math.cos(a) * .5, math.sin(a) * .5, 1)).to_track_quat("Z", "Y"), fade=0)


# ---- instruments
@word(-10, 8)
def bell(m):
    m.lathe([(.44, 0), (.47, .03), (.42, .1), (.31, .3), (.27, .52), (.16, .66), (0, .69)], "FFC933", sides=24, steps=3, fade=.3)
    m.lathe([(.42, .01), (0, .02)], "A8741A", sides=20, steps=1, fade=0)
    m.ball((0, 0, -.03), (.2, .2, .2), "E09A1F", n=6)
    m.tube([(math.cos(a) * .1, 0, .76 + math.sin(a) * .1) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 13)], .032, "E09A1F", sides=8, steps=1, fade=0)
    for s in (1, -1):
        m.ball((s * .17, -.12, .72), (.26, .12, .18), "red", n=6, rot=(0, s * 14, 0))
        m.tube([(s * .03, -.14, .68), (s * .12, -.22, .54)], (.035, .05), "red", sides=8, steps=1, flat=.5)
    m.ball((0, -.15, .7), (.12, .12, .12), "red", n=5)


@word(-10, 20)
def drum(m):
    m.lathe([(.42, .06), (.42, .5)], "red", sides=26, steps=1, fade=.1)
    for z in (.04, .46): m.lathe([(.4, z), (.46, z + .01), (.46, z + .09), (.4, z + .1)], "FFC933", sides=26, steps=1, fade=0)
    m.lathe([(.42, .53), (.3, .56), (0, .57)], "FFF8EC", sides=26, steps=1, fade=0)
    n = 10
    for k in range(n):
        a, b = k * 2 * math.pi / n, (k + .5) * 2 * math.pi / n
        for p, q in ((a, b), (b, a + 2 * math.pi / n)):
            z0, z1 = (.48, .12) if p == a else (.12, .48)
            m.tube([(math.cos(p) * .435, math.sin(p) * .435, z0), (math.cos((p + q) / 2) * .438, math.sin((p + q) / 2) * .438, .3), (math.cos(q) * .435, math.sin(q) * .435, z1)], .013, "white", sides=5, steps=1, fade=0)
    for s in (1, -1):
        m.tube([(s * .42, -.36, .84), (s * .04, -.02, .64)], .026, "wood", sides=8, steps=1, fade=0); m.ball((s * .03, -.01, .635), (.1, .1, .1), "wood", n=5, fade=0)


@word(-8, 6)
def flute(m):
    a, b = np.array((-.5, 0, .1)), np.array((.5, 0, .78))
    d = (b - a) / np.linalg.norm(b - a); turn = Vector(d).to_track_quat("Z", "Y")
    m.tube([a, b], .062, "C7D0E4", sides=14, steps=1, fade=.1)
    for t in (0, .3, .72, 1): m.lathe([(.055, -.025), (.078, -.02), (.078, .02), (.055, .025)], "FFC933", a + (b - a) * t, rot=turn, sides=14, steps=1, fade=0)
    up = np.array((-d[2], 0, d[0]))
    for t in np.linspace(.06, .66, 8):
        if abs(t - .3) < .04: continue
        m.ball(a + (b - a) * t + np.array((0, -.055, 0)) + up * .015, (.085, .04, .085), "FFC933", n=5, fade=0)
    m.ball(a + (b - a) * .86 + np.array((0, -.05, 0)) + up * .02, (.16, .05, .12), "A9B4C8", n=5, rot=(0, -34, 0), fade=0)
    m.ball(a + (b - a) * .86 + np.array((0, -.075, 0)) + up * .02, (.07, .02, .045), "ink", n=4, rot=(0, -34, 0), fade=0)
    for x, z, c in ((-.34, .68, "purple"), (.36, .16, "teal")):                                     # two notes: it plays
        m.ball((x, 0, z), (.14, .07, .11), c, n=5, rot=(0, -20, 0)); m.tube([(x + .058, 0, z + .02), (x + .058, 0, z + .26), (x + .14, 0, z + .18)], (.018, .018, .02), c, sides=6, steps=1, fade=0)


def strings(m, top, low, xs, y, color="FFF3D0"):
    for x in xs: m.tube([(x * .7, y, top), (x, y, low)], .006, color, sides=4, steps=1, fade=0)


@word(-14, 6)
def guitar(m):
    o = [(0, -.36), (.22, -.33), (.32, -.16), (.27, .02), (.18, .1), (.2, .2), (.18, .32), (.07, .37)]
    o = o + [(-x, z) for x, z in o[::-1]]
    plate(m, o[:-1], .16, "F2A33A", (0, .08, .38), r=.05, fade=.25)
    plate(m, np.array(o[:-1]) * .9, .02, "FFC36B", (0, -.075, .38), r=.008, fade=0)
    m.stick(0, .5, (.17, .02, .17), "5A3626", n=7, fade=0)
    m.box((0, -.08, .88), (.085, .06, .72), "cocoa", r=.025, n=5, fade=0)
    m.box((0, -.06, 1.31), (.16, .07, .2), "F2A33A", r=.03, n=5, fade=0)
    for z in (1.25, 1.31, 1.37): m.ball((.1, -.06, z), (.06, .05, .045), "white", n=4, mirror=True, fade=0)
    m.box((0, -.1, .22), (.2, .05, .045), "5A3626", r=.018, n=5, fade=0)
    strings(m, 1.24, .22, (-.045, -.015, .015, .045), -.125)


@word(-14, 6)
def violin(m):
    o = [(0, -.3), (.16, -.28), (.23, -.16), (.2, -.05), (.12, -.0), (.12, .08), (.18, .15), (.16, .26), (.06, .31)]
    o = o + [(-x, z) for x, z in o[::-1]]
    plate(m, o[:-1], .14, "B5532A", (0, .07, .34), r=.045, fade=.25)
    m.box((0, -.09, .72), (.065, .05, .56), "ink", r=.02, n=5, fade=0)
    m.tube([(0, -.07, 1.0), (0, -.05, 1.08), (0, -.0, 1.12), (0, .02, 1.07)], .036, "B5532A", sides=9, steps=2)
    for s, z in ((1, .98), (-1, 1.02)): m.ball((s * .065, -.06, z), (.09, .04, .04), "ink", n=4, fade=0)
    for s in (1, -1): m.line([(s * .1, .44), (s * .085, .37), (s * .105, .3), (s * .095, .24)], (.01, .012, .012, .01), "ink", out=.0, fade=0)
    m.box((0, -.1, .27), (.14, .04, .03), "FFE0A8", r=.012, n=3, fade=0)
    m.ball((0, -.09, .14), (.08, .04, .14), "ink", n=5, fade=0)
    strings(m, .98, .16, (-.03, -.01, .01, .03), -.122)
    m.tube([(.3, -.1, .04), (.46, -.1, 1.1)], .016, "cocoa", sides=7, steps=1, fade=0)
    m.tube([(.335, -.1, .05), (.485, -.1, 1.04)], .01, "white", sides=5, steps=1, fade=0)
    m.box((.31, -.1, .09), (.06, .05, .1), "ink", r=.015, n=3, rot=(0, 8, 0), fade=0)


@word(-30, 16)
def trumpet(m):
    gold = "FFC02E"
    m.tube([(-.56, 0, .42), (.3, 0, .42)], .04, gold, sides=11, steps=1, fade=0)
    m.lathe([(.04, 0), (.05, .12), (.09, .24), (.2, .34), (.23, .36), (.17, .33), (.06, .22), (0, .2)], gold, (.28, 0, .42), rot=(0, 90, 0), sides=20, steps=2, fade=0)
    m.tube([(-.2, 0, .42), (-.3, 0, .36), (-.32, 0, .27), (-.22, 0, .19), (.08, 0, .19), (.2, 0, .24), (.2, 0, .36), (.1, 0, .42)], .034, gold, sides=10, steps=2, fade=0)
    m.lathe([(.03, 0), (.045, .06), (.07, .1), (.05, .1)], "E0E6F2", (-.53, 0, .42), rot=(0, -90, 0), sides=12, steps=1, fade=0)
    for x in (-.16, -.04, .08):
        m.tube([(x, -.02, .15), (x, -.02, .5)], .047, gold, sides=11, steps=1, fade=0)
        m.tube([(x, -.02, .52), (x, -.02, .62)], .018, "E0E6F2", sides=7, steps=1, fade=0); m.ball((x, -.02, .64), (.085, .085, .045), "E0E6F2", n=5, fade=0)


@word(-26, 16)
def piano(m):
    m.box((0, .1, .45), (1.1, .36, .86), "8A4A2E", r=.05, n=5, fade=.2)
    m.box((0, .1, .9), (1.18, .44, .07), "6E3620", r=.03, n=5, fade=0)
    m.box((0, -.18, .37), (1.1, .34, .1), "8A4A2E", r=.04, n=5, fade=0)
    for s in (1, -1): m.box((s * .5, -.26, .18), (.08, .1, .36), "6E3620", r=.03, n=5); m.box((s * .515, -.18, .46), (.08, .34, .1), "8A4A2E", r=.03, n=5, fade=0)
    for k in range(10): m.box((-.423 + k * .094, -.21, .435), (.086, .26, .05), "white", r=.016, n=3, fade=0)
    for k in range(9):
        if k % 7 not in (2, 6): m.box((-.376 + k * .094, -.155, .475), (.05, .15, .045), "ink", r=.014, n=3, fade=0)
    plate(m, corners([(-.2, 0), (.2, 0), (.2, .2), (-.2, .2)], .1), .03, "FFF8EC", (0, -.085, .57), lean=-8, r=.01, steps=1, fade=0)
    for x in (-.1, .02): m.ball((x, -.125, .64), (.05, .02, .04), "ink", n=3, fade=0); m.tube([(x + .02, -.125, .64), (x + .02, -.12, .72)], .008, "ink", sides=4, steps=1, fade=0)


@word(-14, 34)
def xylophone(m):
    for s in (1, -1): m.tube([(-.55, s * .26, .05), (.55, s * .15, .05)], .05, "wood", sides=8, steps=1)
    for k, c in enumerate(("red", "orange", "yellow", "green", "teal", "blue", "purple")):
        x = -.48 + k * .16; l = .82 - k * .065
        m.box((x, 0, .13), (.135, l, .06), c, r=.028, n=5, fade=0)
        for s in (1, -1): m.ball((x, s * l * .36, .16), (.045, .045, .03), "white", n=3, fade=0)
    for a, b, c in (((.62, -.3, .34), (.1, -.02, .22), "red"), ((.34, -.5, .36), (-.2, -.12, .22), "blue")): m.tube([a, b], .02, "wood", sides=7, steps=1, fade=0); m.ball(b, (.12, .12, .12), c, n=5, fade=0)


# ---- tools
def stick(m, a, b, r=.035, color="wood"):
    m.tube([a, b], r, color, sides=9, steps=1, fade=.1)


@word(-8, 6)
def axe(m):
    m.tube([(-.14, 0, 0), (-.04, 0, .34), (.04, 0, .66), (.08, 0, 1.0)], (.058, .046, .044, .05), "wood", sides=10, steps=2)
    plate(m, corners([(.14, .66), (-.1, .68), (-.34, .56), (-.4, .82), (-.34, 1.06), (-.1, .9), (.16, .9)], .15), .14, "red", (0, .07, 0), r=.05, steps=1, fade=0)
    plate(m, corners([(-.3, .57), (-.36, .5), (-.46, .62), (-.5, .82), (-.46, 1.02), (-.36, 1.12), (-.3, 1.05), (-.35, .82)], .2), .09, "D5DDEC", (0, .045, 0), r=.035, steps=1, fade=0)


@word(-8, 6)
def hammer(m):
    m.tube([(-.2, 0, 0), (.1, 0, .78)], (.05, .042), "FF9238", sides=10, steps=1, fade=.1)
    m.tube([(-.2, 0, 0), (-.08, 0, .3)], (.062, .056), "red", sides=10, steps=1, fade=0)
    head = Euler((0, math.radians(21), 0))
    m.box((.1, 0, .82), (.3, .17, .17), "A9B4C8", r=.04, n=5, rot=(0, 21, 0), fade=0)
    at = Vector((.1, 0, .82))
    m.lathe([(.06, 0), (.07, .1), (.11, .13), (.11, .21), (0, .22)], "A9B4C8", at + head.to_matrix() @ Vector((.12, 0, 0)), rot=(0, 21 + 90, 0), sides=14, steps=1, fade=0)
    for s in (1, -1): m.tube([at + head.to_matrix() @ Vector(p) for p in ((-.1, s * .03, .02), (-.24, s * .045, 0), (-.36, s * .055, -.09))], (.07, .05, .014), "A9B4C8", sides=8, steps=2, fade=0)


@word(-8, 6)
def saw(m):
    teeth = [(x, .26 - (.055 if k % 2 else 0) + (x + .55) * .06) for k, x in enumerate(np.linspace(-.55, .26, 25))]
    plate(m, np.array(teeth + [(.3, .58), (-.55, .42)]), .035, "D5DDEC", (0, .017, 0), r=.01, steps=1, round_steps=2, fade=0)
    handle = [(.24, .26), (.34, .18), (.5, .14), (.6, .22), (.58, .4), (.62, .56), (.54, .66), (.42, .62), (.26, .62)]
    plate(m, handle, .13, "red", (0, .065, 0), r=.05, fade=.1)
    m.stick(.45, .4, (.13, .03, .2), "7A1F28", n=6, out=0, fade=0)
    for z in (.36, .52): m.stick(.3, z, (.05, .03, .05), "yellow", n=4, fade=0)


@word(-8, 6)
def broom(m):
    stick(m, (.3, 0, 1.2), (0, 0, .42), .032)
    d = np.array((-.3, 0, -.78)) / math.hypot(.3, .78)
    side = np.array((-d[2], 0, d[0]))
    top = np.array((0, 0, .42))
    for k in range(9):
        t = (k - 4) / 4
        m.tube([top + side * t * .05, top + d * .16 + side * t * .13, top + d * .42 + side * t * .23], (.05, .065, .04), mix("yellow", "wood", .25 + .25 * (k % 2)), sides=7, steps=2, fade=.2)
    for q, r in ((.05, .105), (.14, .155)): m.tube([top + d * q - side * r, top + d * q + np.array((0, -.075, 0)), top + d * q + side * r], .024, "red", sides=7, steps=2, fade=0)


@word(-10, 8)
def mop(m):
    stick(m, (.28, 0, 1.24), (0, 0, .42), .03, "blue")
    m.box((0, 0, .4), (.34, .14, .1), "red", r=.045, n=5, fade=0)
    for k in range(15):
        a = k * 2.4; x, y = math.cos(a) * .13 * (.4 + .6 * (k % 3) / 2), math.sin(a) * .06
        m.tube([(x, y, .38), (x * 1.9, y * 2.2, .22), (x * 2.5 + .02 * math.sin(k), y * 3.2, .04)], (.045, .05, .04), ("white", "EFE6D8", "D9EAF7")[k % 3], sides=7, steps=2, fade=.2)


@word(-10, 10)
def brush(m):
    m.tube([(.34, 0, 1.0), (.2, 0, .74), (.1, 0, .54)], (.05, .042, .06), "blue", sides=10, steps=3, flat=.7, fade=.1)
    d = np.array((-.3, 0, -.56)) / math.hypot(.3, .56); at = np.array((.1, 0, .54))
    m.box(at + d * .07, (.22, .13, .17), "D5DDEC", r=.03, n=5, rot=(0, 28, 0), fade=0)
    side = np.array((-d[2], 0, d[0]))
    for k in range(6): m.tube([at + d * .14 + side * (k - 2.5) * .034, at + d * .34 + side * (k - 2.5) * .036, at + d * .46 + side * (k - 2.5) * .022], (.042, .042, .02), "wood", sides=7, steps=2, fade=0)
    m.tube([at + d * .36 - side * .0, at + d * .5, at + d * .6], (.1, .07, .015), "red", sides=10, steps=2, flat=.8, fade=0)


@word(-12, 18)
def bucket(m):
    m.lathe([(.26, 0), (.29, .02), (.4, .56), (.44, .57), (.44, .63), (.4, .64), (.36, .58), (.3, .12), (0, .1)], "red", sides=24, steps=1, fade=.2)
    m.lathe([(.366, .46), (0, .47)], "5BC8F0", sides=22, steps=1, fade=0)
    m.tube([(.44, 0, .58), (.42, -.1, .84), (.24, -.2, 1.02), (0, -.24, 1.08), (-.24, -.2, 1.02), (-.42, -.1, .84), (-.44, 0, .58)], .018, "D5DDEC", sides=7, steps=2, fade=0)
    m.tube([(.14, -.225, 1.06), (0, -.24, 1.08), (-.14, -.225, 1.06)], .04, "yellow", sides=8, steps=1, fade=0)
    m.lathe([(.3, .22), (.342, .23), (.354, .32), (.32, .33)], "white", sides=24, steps=1, fade=0)


@word(-16, 8)
def ladder(m):
    for x in (-.2, .2): m.box((x, 0, .6), (.07, .06, 1.2), "yellow", r=.025, n=5, fade=.15)
    for k in range(6): m.tube([(-.2, 0, .12 + k * .19), (.2, 0, .12 + k * .19)], .028, "orange", sides=8, steps=1, fade=0)
    for x in (-.2, .2): m.box((x, 0, .03), (.11, .1, .07), "ink", r=.03, n=3)


@word(-8, 10)
def nail(m):
    a, b = np.array((.26, 0, .9)), np.array((-.26, 0, .06))
    d = (b - a) / np.linalg.norm(b - a)
    m.tube([a, a + (b - a) * .84, b], (.05, .05, .006), "A9B4C8", sides=12, steps=1, fade=.1)
    m.lathe([(0, -.03), (.13, -.03), (.15, .0), (.13, .03), (0, .03)], "C9D2E3", a, rot=Vector(-d).to_track_quat("Z", "Y"), sides=18, steps=1, fade=0)
    for t in (.1, .15, .2): m.lathe([(.045, -.012), (.058, 0), (.045, .012)], "8994AC", a + (b - a) * t, rot=Vector(d).to_track_quat("Z", "Y"), sides=12, steps=1, fade=0)


@word(-8, 8)
def rake(m):
    stick(m, (.3, 0, 1.2), (0, 0, .34), .032)
    d = np.array((-.3, 0, -.86)) / math.hypot(.3, .86); side = np.array((-d[2], 0, d[0])); at = np.array((0, 0, .34))
    m.tube([at - side * .32, at + side * .32], .042, "red", sides=8, steps=1, fade=0)
    for k in range(7): m.tube([at + side * (k - 3) * .1, at + side * (k - 3) * .1 + d * .16 + np.array((0, -.02, 0)), at + side * (k - 3) * .1 + d * .24 + np.array((0, -.1, 0))], (.026, .024, .01), "red", sides=7, steps=2, fade=0)


@word(-8, 8)
def spade(m):
    stick(m, (.24, 0, 1.02), (0, 0, .44), .034)
    m.tube([(.12, 0, 1.1), (.25, 0, 1.05), (.38, 0, .99)], .042, "red", sides=9, steps=1, fade=0)
    d = np.array((-.24, 0, -.58)) / math.hypot(.24, .58); side = np.array((-d[2], 0, d[0])); at = np.array((0, 0, .46))
    o = [at + side * x + d * z for x, z in ((.16, .02), (.19, .2), (.14, .36), (0, .46), (-.14, .36), (-.19, .2), (-.16, .02))]
    plate(m, corners([(p[0], p[2]) for p in o][::-1], .2), .07, "blue", (0, .035, 0), r=.028, steps=1, fade=.15)
    m.tube([at + d * .0, at + d * .16], (.05, .02), "3070DC", sides=8, steps=1, fade=0)


@word(-6, 8)
def scissors(m):
    for s in (1, -1):
        a = math.radians(17) * s
        at = lambda x, z: (x * math.cos(a) + z * math.sin(a), -.03 * s, .56 + z * math.cos(a) - x * math.sin(a))
        o = [at(x * s, z) for x, z in ((-.05, -.12), (.055, -.12), (.05, .2), (-.035, .56), (-.05, .56))]
        q = np.array([(p[0], p[2]) for p in o])
        if s < 0: q = q[::-1]
        plate(m, corners(q, .1), .035, "D5DDEC", (0, -.03 * s, 0), r=.012, steps=1, fade=0)
        c = at(-.1 * s, -.32)
        m.tube([at(0, -.08), at(-.02 * s, -.18)], .05, "red", sides=8, steps=1, fade=0)
        m.tube([(c[0] + math.cos(t) * .125, c[1], c[2] + math.sin(t) * .16) for t in np.linspace(0, 2 * math.pi, 17)], .045, "red", sides=8, steps=1, fade=.1)
    m.ball((0, -.07, .56), (.08, .06, .08), "yellow", n=5, fade=0)


# ---- at the table and in the kitchen
@word(-14, 14)
def cup(m):
    m.lathe([(.16, 0), (.19, .02), (.17, .06), (.3, .22), (.36, .5), (.33, .5), (.27, .24), (0, .14)], "FFC933", sides=24, steps=2, fade=.2)
    m.lathe([(.33, .42), (0, .425)], "A8643A", sides=20, steps=1, fade=0)
    m.tube([(.33, 0, .42), (.5, 0, .42), (.52, 0, .26), (.36, 0, .2), (.28, 0, .2)], .036, "FFC933", sides=9, steps=3, fade=0)
    m.lathe([(.2, -.05), (.5, .0), (.54, .04), (.5, .05), (.2, -.0), (0, -.0)], "white", sides=28, steps=1, fade=0)
    for x, z in ((-.17, .34), (0, .3), (.17, .34)): m.stick(x, z, (.08, .02, .08), "red", n=5, fade=0)


@word(-14, 14)
def mug(m):
    m.lathe([(.28, 0), (.32, .03), (.32, .62), (.29, .65), (.26, .6), (.26, .1), (0, .08)], "blue", sides=24, steps=1, fade=.2)
    m.lathe([(.27, .54), (0, .545)], "7A4A2E", sides=20, steps=1, fade=0)
    m.tube([(.3, 0, .52), (.5, 0, .5), (.54, 0, .32), (.48, 0, .16), (.3, 0, .14)], .048, "blue", sides=10, steps=3, fade=0)
    m.patch(0, .34, [(0, -.14), (.15, .0), (.13, .1), (.05, .12), (0, .07), (-.05, .12), (-.13, .1), (-.15, .0)], "white", thick=.03, r=.01, fade=0)
    for x in (-.1, .08): m.tube([(x, 0, .72), (x + .05, 0, .8), (x - .03, 0, .9), (x + .03, 0, 1.0)], (.01, .026, .026, .008), "E3ECF8", sides=7, steps=3, fade=0)


@word(-12, 12)
def jug(m):
    m.lathe([(.22, 0), (.28, .02), (.35, .24), (.27, .5), (.22, .64), (.26, .74), (.23, .74), (.18, .64), (0, .58)], "teal", sides=24, steps=3, fade=.25)
    m.tube([(.22, 0, .68), (.46, 0, .66), (.5, 0, .42), (.33, 0, .26)], .042, "teal", sides=10, steps=3, fade=0)
    m.ball((-.25, 0, .72), (.2, .17, .1), "teal", n=6, rot=(0, 28, 0), fade=0)
    m.lathe([(.19, .66), (0, .665)], "white", sides=18, steps=1, fade=0)
    m.lathe([(.34, -.03), (.363, 0), (.34, .03)], "white", (0, 0, .24), sides=24, steps=1, fade=0)
    for x in (-.2, -.07, .07, .2): m.stick(x, .36, (.06, .02, .06), "FFC933", n=4, fade=0)


@word(-10, 12)
def jar(m):
    m.lathe([(.28, 0), (.33, .03), (.34, .56), (.3, .66), (.26, .68), (.26, .74)], "CDEBFA", sides=24, steps=1, fade=.1)
    m.lathe([(.29, .7), (.32, .72), (.32, .84), (.29, .86), (0, .87)], "wood", sides=24, steps=1, fade=.1)
    colors = ("red", "yellow", "green", "orange", "purple", "pink", "blue")
    for row in range(4):                                         # filled with sweets, but for its shoulders
        for k in range(13):
            a = (k + row % 2 / 2) * 2 * math.pi / 13
            m.ball((math.cos(a) * .305, math.sin(a) * .305, .1 + row * .122), (.09, .155, .145), colors[(k * 3 + row * 2) % 7], n=4, rot=(0, 0, math.degrees(a)), fade=0)


@word(-14, 14)
def pot(m):
    m.lathe([(.34, 0), (.4, .03), (.42, .4), (.38, .42)], "red", sides=26, steps=1, fade=.25)
    m.lathe([(.44, .4), (.45, .43), (.4, .48), (.2, .57), (0, .59)], "F27A72", sides=26, steps=1, fade=0)
    m.lathe([(.03, .58), (.08, .64), (.07, .7), (0, .71)], "ink", sides=12, steps=1, fade=0)
    for s in (1, -1): m.tube([(s * .4, -.07, .32), (s * .55, -.06, .34), (s * .55, .06, .34), (s * .4, .07, .32)], .035, "ink", sides=8, steps=3, fade=0)


@word(-28, 34)
def pan(m):
    m.lathe([(.32, 0), (.36, .02), (.42, .13), (.4, .14), (.34, .05), (0, .045)], "ink", sides=28, steps=1, fade=0)
    m.lathe([(.33, .05), (.31, .056), (0, .058)], "6E6184", sides=28, steps=1, fade=0)
    m.tube([(.38, 0, .1), (.62, 0, .15), (.94, 0, .19)], (.045, .045, .055), "red", sides=9, steps=1, fade=0)


@word(-12, 10)
def kettle(m):
    m.lathe([(.34, 0), (.4, .03), (.38, .24), (.26, .48), (.17, .54)], "teal", sides=24, steps=2, fade=.25)
    m.lathe([(.19, .52), (.18, .56), (.1, .61), (0, .62)], "17807F", sides=18, steps=1, fade=0); m.ball((0, 0, .66), (.11, .11, .1), "yellow", n=5)
    m.tube([(-.32, 0, .2), (-.47, 0, .3), (-.55, 0, .46)], (.09, .06, .05), "teal", sides=10, steps=2, fade=0)
    m.tube([(-.28, 0, .46), (-.26, 0, .74), (0, 0, .88), (.26, 0, .74), (.28, 0, .46)], .034, "wood", sides=9, steps=3, fade=0)
    for x, z in ((-.62, .58), (-.7, .7)): m.ball((x, 0, z), (.12, .1, .1), "E3ECF8", n=5, fade=0)


@word(-6, 6)
def fork(m):
    m.tube([(0, 0, 0), (0, 0, .3), (0, 0, .6)], (.07, .05, .03), "C9D2E3", sides=10, steps=2, flat=.5, fade=.1)
    m.cloud([(0, 0, .68, .1), (0, 0, .62, .06)], "C9D2E3", n=7, blend=.03, fade=0); m.v[-1] = m.v[-1] * (1.2, .5, 1)
    for x in (-.095, -.032, .032, .095): m.tube([(x * .9, 0, .72), (x, 0, .84), (x, 0, 1.02)], (.03, .026, .014), "C9D2E3", sides=8, steps=1, fade=0)


@word(-10, 8)
def spoon(m):
    m.tube([(0, 0, 0), (0, 0, .34), (0, -.02, .66)], (.07, .05, .034), "C9D2E3", sides=10, steps=2, flat=.5, fade=.1)
    m.ball((0, 0, .84), (.34, .12, .46), "C9D2E3", n=8, fade=0)
    m.ball((0, -.045, .85), (.26, .06, .36), "A3AEC6", n=8, fade=0)


@word(-14, 14)
def candle(m):
    m.lathe([(.3, 0), (.36, .03), (.34, .07), (.14, .08), (.14, .14)], "FFC933", sides=22, steps=1, fade=.1)
    m.tube([(.3, 0, .05), (.47, 0, .08), (.46, 0, .2), (.33, 0, .1)], .032, "FFC933", sides=8, steps=3, fade=0)
    m.lathe([(.12, .08), (.12, .6), (.1, .63), (0, .62)], "red", sides=18, steps=1, fade=.1)
    for a, d in ((-1.2, .16), (-2.2, .26), (.4, .12)): m.tube([(math.cos(a) * .1, math.sin(a) * .1, .62), (math.cos(a) * .125, math.sin(a) * .125, .56), (math.cos(a) * .125, math.sin(a) * .125, .58 - d)], .032, "F58A85", sides=7, steps=1, fade=0)
    m.tube([(0, 0, .6), (0, 0, .7)], .012, "ink", sides=5, steps=1)
    m.lathe([(0, .66), (.08, .75), (.07, .85), (.02, .98), (0, 1.0)], "orange", sides=14, steps=3, fade=0)
    m.ball((0, -.05, .77), (.08, .07, .15), "yellow", n=6, fade=0)


# ---- furniture and rooms
@word(-38, 18)
def bed(m):
    m.box((0, .1, .18), (.66, 1.16, .2), "wood", r=.05, n=5, fade=.2)
    m.box((0, .08, .32), (.62, 1.08, .16), "white", r=.07, n=5, fade=0)
    m.box((0, -.14, .38), (.68, .74, .14), "blue", r=.06, n=7, fade=.1)
    m.box((0, .24, .42), (.68, .14, .09), "white", r=.04, n=5, fade=0)
    m.box((0, .46, .44), (.46, .26, .14), "FFF3D0", r=.065, n=7, fade=0)
    plate(m, corners([(-.36, 0), (.36, 0), (.36, .56), (.22, .72), (-.22, .72), (-.36, .56)], .15), .09, "wood", (0, .72, .06), r=.035, steps=1, fade=.2)
    m.box((0, -.5, .3), (.72, .08, .4), "wood", r=.035, n=5, fade=.2)
    for x in (-.3, .3):
        for y in (-.48, .66): m.box((x, y, .06), (.1, .1, .14), "cocoa", r=.03, n=3)


@word(-32, 12)
def chair(m):
    for x in (-.19, .19):
        for y in (-.18, .2): m.box((x, y, .22), (.075, .075, .46), "wood", r=.03, n=5, fade=.2)
        m.box((x, .21, .72), (.075, .07, .62), "wood", r=.03, n=5, fade=0)
    m.box((0, 0, .46), (.5, .48, .08), "FF9238", r=.035, n=5, fade=0)
    m.box((0, .2, .94), (.48, .07, .2), "FF9238", r=.035, n=5, fade=0)
    m.box((0, .2, .7), (.44, .06, .1), "wood", r=.028, n=5, fade=0)


@word(-28, 18)
def table(m):
    m.box((0, 0, .56), (1.1, .7, .09), "FFB45A", r=.042, n=5, fade=0)
    m.box((0, 0, .49), (.94, .54, .09), "wood", r=.03, n=5, fade=0)
    for x in (-.43, .43):
        for y in (-.24, .24): m.tube([(x, y, .5), (x * 1.03, y * 1.03, .02)], (.055, .042), "wood", sides=9, steps=1, fade=.2)


@word(-14, 8)
def door(m):
    m.box((0, .02, .56), (.68, .1, 1.14), "white", r=.03, n=5, fade=.1)
    m.box((0, -.03, .54), (.54, .09, 1.06), "red", r=.03, n=5, fade=.15)
    for x in (-.125, .125):
        for z, h in ((.26, .34), (.7, .42)): m.box((x, -.075, z), (.17, .03, h), "F27A72", r=.014, n=3, fade=0)
    m.ball((.205, -.11, .5), (.09, .09, .09), "yellow", n=5, fade=0)
    m.box((0, -.14, .02), (.74, .3, .06), "stone", r=.028, n=5)


@word(-10, 6)
def window_(m):
    m.box((0, 0, .52), (.86, .1, .96), "white", r=.04, n=5, fade=.1)
    m.box((0, -.035, .52), (.7, .06, .8), "8AD4F8", r=.02, n=3, fade=.5)
    m.ball((.17, -.06, .74), (.17, .03, .17), "yellow", n=6, fade=0)
    m.cloud([(-.17, -.06, .66, .07), (-.25, -.06, .64, .05), (-.09, -.06, .64, .05)], "white", n=6, blend=.02, fade=0); m.v[-1][:, 1] = -.062 + (m.v[-1][:, 1] + .06) * .25
    m.box((0, -.07, .52), (.06, .07, .82), "white", r=.025, n=5, fade=0); m.box((0, -.07, .52), (.72, .07, .06), "white", r=.025, n=5, fade=0)
    m.box((0, -.1, .05), (1.0, .24, .09), "wood", r=.04, n=5)
    for s in (1, -1):
        for k in range(3): m.tube([(s * (.44 - k * .075), -.11, 1.0), (s * (.45 - k * .055), -.12, .6), (s * (.47 - k * .03), -.11, .16)], (.05, .045, .055), ("FF8DB0", "F5719B")[k % 2], sides=7, steps=2, fade=.1)
    m.tube([(-.54, -.11, 1.02), (.54, -.11, 1.02)], .03, "wood", sides=8, steps=1, fade=0)


@word(-16, 10)
def lamp(m):
    m.lathe([(.24, 0), (.26, .03), (.22, .07), (.05, .1), (.045, .52)], "teal", sides=20, steps=1, fade=.1)
    m.lathe([(.38, .48), (.4, .5), (.24, .92), (.2, .93)], "FFD25E", sides=24, steps=1, fade=.25)
    m.lathe([(.375, .5), (0, .52)], "FFF3B0", sides=20, steps=1, fade=0); m.lathe([(.21, .92), (0, .9)], "FFF3B0", sides=20, steps=1, fade=0)
    for r, z in ((.395, .51), (.225, .91)): m.lathe([(r - .02, -.02), (r + .015, -.012), (r + .005, .02), (r - .03, .025)], "orange", (0, 0, z), sides=24, steps=1, fade=0)
    m.tube([(.12, -.1, .5), (.12, -.12, .34)], .008, "ink", sides=4, steps=1); m.ball((.12, -.12, .32), (.05, .05, .05), "red", n=4)


@word(-10, 8)
def clock(m):
    m.lathe([(0, -.1), (.4, -.1), (.46, -.05), (.46, .05), (.4, .1), (0, .08)], "red", (0, 0, .56), rot=(90, 0, 0), sides=28, steps=1, fade=.2)
    m.lathe([(.37, .08), (.37, .11), (0, .115)], "FFF8EC", (0, 0, .56), rot=(90, 0, 0), sides=28, steps=1, fade=0)
    for k in range(12):
        a = k * math.pi / 6
        m.ball((math.sin(a) * .31, -.115, .56 + math.cos(a) * .31), (.05, .02, .05) if k % 3 else (.075, .025, .075), "navy", n=4, fade=0)
    m.tube([(0, -.125, .56), (.08, -.125, .698)], .026, "ink", sides=7, steps=1, fade=0); m.tube([(0, -.13, .56), (0, -.13, .8)], .02, "ink", sides=7, steps=1, fade=0)
    m.ball((0, -.135, .56), (.07, .04, .07), "red", n=4, fade=0)
    for s in (1, -1):
        m.ball((s * .27, 0, 1.0), (.27, .24, .2), "yellow", n=6, rot=(0, s * 32, 0), fade=0); m.tube([(s * .25, 0, .2), (s * .33, 0, .04)], (.05, .04), "yellow", sides=8, steps=1, fade=0)
    m.tube([(0, 0, 1.0), (0, 0, 1.12)], .03, "yellow", sides=7, steps=1, fade=0)


@word(-10, 8)
def watch(m):
    m.box((0, .03, .92), (.3, .07, .44), "blue", r=.034, n=5, taper=.82, fade=0); m.box((0, .03, .2), (.3, .07, .44), "blue", r=.034, n=5, taper=1.2, fade=0)
    m.lathe([(0, -.06), (.27, -.06), (.3, -.02), (.29, .05), (.25, .06), (.24, .04), (0, .04)], "FFC933", (0, 0, .56), rot=(90, 0, 0), sides=26, steps=1, fade=0)
    m.lathe([(.23, .04), (.22, .055), (0, .06)], "FFF8EC", (0, 0, .56), rot=(90, 0, 0), sides=24, steps=1, fade=0)
    for k in range(12): m.ball((math.sin(k * math.pi / 6) * .19, -.065, .56 + math.cos(k * math.pi / 6) * .19), (.035, .015, .035) if k % 3 else (.05, .02, .05), "navy", n=3, fade=0)
    m.tube([(0, -.075, .56), (-.09, -.075, .62)], .018, "ink", sides=6, steps=1, fade=0); m.tube([(0, -.08, .56), (.06, -.08, .7)], .014, "red", sides=6, steps=1, fade=0)
    m.ball((.31, 0, .56), (.07, .07, .08), "FFC933", n=4, fade=0)
    for z in (.84, .96): m.stick(0, z, (.04, .02, .04), "navy", n=3, fade=0)


@word(-18, 46)
def rug(m):
    m.slab(corners([(-.62, -.4), (.62, -.4), (.62, .4), (-.62, .4)], .05), .05, "red", steps=1, r=.02, fade=0)
    for s, c, z in ((.84, "FFE9C4", .045), (.72, "blue", .055), (.44, "yellow", .065)): m.slab(corners([(-.62 * s, -.4 * s), (.62 * s, -.4 * s), (.62 * s, .4 * s), (-.62 * s, .4 * s)], .06), .02, c, (0, 0, z - .01), steps=1, r=.008, fade=0)
    m.slab([(-.14, 0), (0, -.1), (.14, 0), (0, .1)], .02, "red", (0, 0, .068), steps=1, r=.006, fade=0)
    for k in range(11):
        for s in (1, -1): m.tube([(s * .6, -.36 + k * .072, .025), (s * .71, -.36 + k * .072, .018)], (.02, .014), "FFE9C4", sides=5, steps=1, fade=0)


@word(-20, 40)
def quilt(m):
    colors = ("red", "sky", "yellow", "purple", "lime")
    wave = lambda x, y: .07 * math.sin(x * 5.2 + y * 2) + .04 * math.sin(y * 6.5 - x)
    def cloth(x0, x1, y0, y1, n, lift, color):
        v = [(x, y, wave(x, y) + lift * math.sin(i / n * math.pi) ** .5 * math.sin(j / n * math.pi) ** .5) for j, y in enumerate(np.linspace(y0, y1, n + 1)) for i, x in enumerate(np.linspace(x0, x1, n + 1))]
        m.add(v, [[j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i] for j in range(n) for i in range(n)], color, fade=0)
    edge = [(-.64, -.52), (.64, -.52), (.64, .52), (-.64, .52)]
    rim = [p for a, b in zip(edge, edge[1:] + edge[:1]) for p in np.linspace(a, b, 13)[:-1]]
    cloth(-.64, .64, -.52, .52, 12, 0, "white")
    m.tube([(x, y, wave(x, y) - .02) for x, y in rim + rim[:1]], .05, "FFB9CE", sides=8, steps=1, fade=0)
    for i in range(5):
        for j in range(4): cloth(-.6 + i * .24, -.36 + i * .24, -.48 + j * .24, -.24 + j * .24, 4, .045, colors[(i + j * 2) % 5])


@word(-30, 20)
def tub(m):
    m.lathe([(.34, .02), (.42, .1), (.48, .42), (.52, .44), (.52, .5), (.48, .51), (.44, .44), (0, .36)], "white", sides=28, steps=1, oval=.62, fade=.2)
    m.v[-1][:, 0] *= 1.25
    for k in range(20):
        a = k * 2.4; r = .06 + .078 * math.sqrt(k)
        m.ball((math.cos(a) * r * 1.25, math.sin(a) * r * .66, .47 + .04 * (k % 3)), (.2, .18, .17), ("E8F6FF", "D2ECFC")[k % 2], n=4, fade=0)
    for x in (-.36, .36):
        for y in (-.16, .16): m.ball((x, y, .04), (.12, .12, .12), "FFC933", n=5)
    m.tube([(.62, .0, .4), (.66, 0, .72), (.5, 0, .78), (.46, 0, .68)], .034, "C9D2E3", sides=9, steps=3, fade=0)
    m.ball((-.12, -.06, .66), (.24, .17, .16), "yellow", n=6); m.ball((-.2, -.07, .78), (.15, .14, .14), "yellow", n=6); m.ball((-.29, -.08, .77), (.08, .07, .035), "orange", n=4)


@word(-32, 8)
def tap(m):
    m.lathe([(.17, 0), (.17, .05), (.085, .07), (.085, .5)], "C9D2E3", (.1, 0, 0), sides=16, steps=1, fade=.1)
    m.tube([(.1, 0, .42), (.08, 0, .56), (-.16, 0, .62), (-.36, 0, .56), (-.4, 0, .42)], (.085, .085, .07, .065, .065), "C9D2E3", sides=12, steps=3, fade=0)
    m.lathe([(.06, 0), (.08, .0), (.08, .05), (.06, .06)], "A3AEC6", (-.4, 0, .35), sides=12, steps=1, fade=0)
    m.tube([(.1, 0, .55), (.1, 0, .74)], .04, "A3AEC6", sides=8, steps=1, fade=0)
    for s in (1, -1): m.tube([(.1, 0, .76), (.1 + s * .2, 0, .76)], (.045, .06), "blue", sides=9, steps=1, fade=0)
    m.ball((.1, 0, .78), (.13, .13, .11), "blue", n=5, fade=0)
    m.lathe([(0, 0), (.07, .05), (.06, .11), (.0, .22)], "5BC8F0", (-.4, 0, .06), sides=12, steps=3, fade=0)


@word(-10, 6)
def fan(m):
    m.lathe([(.26, 0), (.28, .03), (.22, .07), (.05, .1), (.045, .4)], "teal", sides=20, steps=1, fade=.1)
    m.lathe([(.1, -.02), (.12, .04), (.08, .16), (0, .18)], "teal", (0, .02, .74), rot=(-90, 0, 0), sides=14, steps=1, fade=0)
    for k in range(4):
        a = k * math.pi / 2 + .4
        m.ball((math.sin(a) * .18, -.05, .74 + math.cos(a) * .18), (.2, .05, .3), "yellow", n=6, rot=(14, math.degrees(a), 0), fade=.1)
    m.ball((0, -.07, .74), (.15, .1, .15), "red", n=5, fade=0)
    ring_ = [(math.sin(a), math.cos(a)) for a in np.linspace(0, 2 * math.pi, 25)]
    for r, y in ((.38, -.03), (.39, -.09)): m.tube([(x * r, y, .74 + z * r) for x, z in ring_], .018, "white", sides=6, steps=1, fade=0)
    for k in range(12):
        x, z = ring_[k * 2]; m.tube([(x * .39, -.09, .74 + z * .39), (x * .22, -.14, .74 + z * .22), (x * .07, -.15, .74 + z * .07)], .009, "white", sides=4, steps=1, fade=0)


@word(-26, 14)
def iron(m):
    m.slab([(-.5, 0), (-.3, -.18), (.1, -.26), (.44, -.24), (.46, 0), (.44, .24), (.1, .26), (-.3, .18)], .07, "C9D2E3", steps=2, r=.02, fade=0)
    m.slab([(-.44, 0), (-.26, -.15), (.1, -.22), (.4, -.2), (.42, 0), (.4, .2), (.1, .22), (-.26, .15)], .2, "blue", (0, 0, .06), steps=2, r=.09, fade=.1)
    m.tube([(.36, 0, .2), (.42, 0, .38), (.3, 0, .48), (0, 0, .48), (-.16, 0, .4), (-.2, 0, .22)], (.06, .055, .055, .055, .05, .05), "navy", sides=10, steps=3, fade=0)
    m.stick(.12, .17, (.12, .03, .12), "yellow", n=5, fade=0)
    m.tube([(.42, 0, .36), (.6, .04, .42), (.66, .06, .28), (.76, .1, .2)], .018, "ink", sides=6, steps=3, fade=0)


# ---- small things
@word(-14, 10)
def bag(m):
    m.box((0, 0, .34), (.74, .36, .62), "red", r=.13, n=7, taper=.86, fade=.2)
    m.box((0, -.16, .26), (.5, .12, .32), "F27A72", r=.055, n=5, fade=0)
    m.box((0, -.21, .42), (.54, .06, .1), "FFC933", r=.028, n=5, fade=0); m.ball((0, -.25, .4), (.09, .05, .1), "white", n=4, fade=0)
    m.tube([(-.14, 0, .62), (-.12, 0, .8), (.12, 0, .8), (.14, 0, .62)], .035, "7C4A33", sides=8, steps=3, fade=0)
    for s in (1, -1): m.tube([(s * .22, .16, .58), (s * .44, .2, .4), (s * .3, .2, .1)], .04, "7C4A33", sides=8, steps=2, flat=.6, fade=0)
    m.tube([(-.3, -.1, .6), (0, -.13, .62), (.3, -.1, .6)], .016, "FFC933", sides=6, steps=1, fade=0)


@word(-8, 6)
def bib(m):
    o = [(-.2, .44), (-.36, .34), (-.44, .08), (-.38, -.22), (-.16, -.38), (.16, -.38), (.38, -.22), (.44, .08), (.36, .34), (.2, .44), (.12, .3), (0, .25), (-.12, .3)]
    plate(m, o, .07, "A5DAF5", (0, .035, .4), r=.03, fade=.1)
    turn = np.linspace(0, 2 * math.pi, 25)
    m.tube([(math.sin(a) * .23, .0, .87 - math.cos(a) * .21) for a in turn], .075, "A5DAF5", sides=8, steps=1, flat=.5, fade=0)    # closes round the neck
    m.tube([(math.sin(a) * .165, -.03, .87 - math.cos(a) * .145) for a in turn], .024, "red", sides=7, steps=1, fade=0)
    m.line([(p[0] * .93, p[1] * .93 + .4) for p in o[:10]], .026, "red", fade=0)
    m.ball((0, -.05, .32), (.3, .06, .26), "wood", n=6, fade=0)                                     # a bear looks out of it
    for s in (1, -1): m.ball((s * .12, -.045, .45), (.1, .05, .1), "wood", n=4, fade=0)
    m.stick(0, .28, (.14, .04, .1), "FFE9C4", n=5, fade=0); m.stick(0, .31, (.045, .03, .03), "ink", n=3, out=.01, fade=0)
    m.eyes(.07, .36, .045)


@word(-26, 20)
def book(m):
    m.box((0, .0, .045), (.78, 1.0, .05), "blue", r=.024, n=5, fade=0); m.box((.0, .0, .235), (.78, 1.0, .05), "blue", r=.024, n=5, fade=0)
    m.box((.02, 0, .14), (.7, .92, .16), "FFF8EC", r=.02, n=5, fade=0)
    m.tube([(-.38, -.48, .14), (-.38, .48, .14)], .12, "3070DC", sides=9, steps=1, fade=0)
    for k in range(3): m.box((.02, -.455, .1 + k * .04), (.7, .03, .008), "D9CDB8", r=.003, n=1, fade=0)
    puff(m, spline(star_shape(.23), 2, closed=True), .12, "yellow", (.04, .06, .275), lean=-90, fade=0)
    m.box((.04, -.3, .264), (.4, .07, .02), "white", r=.008, n=3, fade=0)
    m.tube([(.2, -.46, .14), (.2, -.58, .1), (.19, -.62, .02)], .035, "red", sides=6, steps=1, flat=.4, fade=0)


@word(-30, 24)
def box(m):
    m.box((0, 0, .3), (.78, .66, .58), "D9A05B", r=.03, n=5, fade=.2)
    m.box((0, 0, .585), (.7, .58, .03), "8A5A30", r=.01, n=3, fade=0)
    for s in (1, -1):
        m.slab(corners([(-.37, 0), (.37, 0), (.37, .3), (-.37, .3)], .06), .03, "E5B06E", (0, s * .33, .58), rot=(35 if s > 0 else 145, 0, 0), steps=1, r=.012, fade=0)
        m.slab(corners([(-.31, 0), (.31, 0), (.31, .26), (-.31, .26)], .06), .03, "E5B06E", (s * .39, 0, .58), rot=Euler((math.radians(28), 0, math.radians(-90 * s))).to_quaternion(), steps=1, r=.012, fade=0)
    m.box((0, -.335, .3), (.12, .02, .56), "F5D9A8", r=.008, n=3, fade=0)
    for s in (1, -1): m.tube([(.24 + s * .04, -.335, .12), (.24 + s * .04, -.335, .24)], .014, "8A5A30", sides=5, steps=1, fade=0); m.ball((.24 + s * .04, -.335, .26), (.06, .02, .05), "8A5A30", n=3, fade=0)


@word(-30, 24)
def closed_box(m):
    """For a story only; not a word to read."""
    m.box((0, 0, .3), (.78, .66, .58), "D9A05B", r=.03, n=5, fade=.2)
    for s in (1, -1): m.box((0, s * .168, .6), (.8, .325, .045), "E5B06E", r=.014, n=5, fade=0)
    m.box((0, 0, .61), (.12, .68, .045), "F5D9A8", r=.012, n=3, fade=0); m.box((0, -.335, .4), (.12, .02, .38), "F5D9A8", r=.008, n=3, fade=0)
    for s in (1, -1): m.tube([(.24 + s * .04, -.335, .12), (.24 + s * .04, -.335, .24)], .014, "8A5A30", sides=5, steps=1, fade=0); m.ball((.24 + s * .04, -.335, .26), (.06, .02, .05), "8A5A30", n=3, fade=0)


@word(-8, 8)
def comb(m):
    m.box((0, 0, .5), (1.0, .09, .16), "pink", r=.042, n=5, fade=0)
    for k in range(13): m.tube([(-.44 + k * .0733, 0, .46), (-.44 + k * .0733, 0, .14)], (.024, .016), "FF8DB0", sides=7, steps=1, fade=.1)
    for s in (1, -1): m.box((s * .47, 0, .34), (.06, .085, .38), "pink", r=.03, n=5, fade=0)


@word(-8, 8)
def envelope(m):
    m.box((0, 0, .36), (1.0, .09, .68), "FFF3DA", r=.035, n=5, fade=.1)
    plate(m, corners([(-.47, .69), (0, .27), (.47, .69)], .05), .04, "FFE3B0", (0, -.035, 0), r=.015, steps=1, fade=0)
    for s in (1, -1): m.line([(s * .46, .05), (s * .16, .3)], .01, "E8C78E", fade=0)
    puff(m, spline([(0, -.12), (.11, -.02), (.1, .07), (.04, .09), (0, .05), (-.04, .09), (-.1, .07), (-.11, -.02)], 2, closed=True), .09, "red", (0, -.08, .33), fade=0)


@word(-22, 16)
def gift(m):
    m.box((0, 0, .3), (.7, .7, .58), "blue", r=.04, n=5, fade=.2)
    m.box((0, 0, .62), (.78, .78, .16), "4F97F5", r=.04, n=5, fade=0)
    for a in ((.14, .8), (.8, .14)):
        m.box((0, 0, .62), (*a, .175), "yellow", r=.02, n=3, fade=0); m.box((0, 0, .3), (a[0] * .9 if a[0] > .5 else a[0], a[1] * .9 if a[1] > .5 else a[1], .59), "yellow", r=.02, n=3, fade=0)
    for s in (1, -1):
        m.tube([(0, 0, .71), (s * .14, -.03, .86), (s * .3, -.04, .88), (s * .28, -.02, .74), (0, 0, .71)], (.035, .06, .07, .06, .035), "yellow", sides=8, steps=3, flat=.8, fade=.1)
        m.tube([(s * .02, -.03, .72), (s * .14, -.18, .73), (s * .2, -.3, .71)], (.03, .05, .055), "F2B41F", sides=7, steps=1, flat=.5, fade=0)
    m.ball((0, -.02, .75), (.14, .13, .12), "F2B41F", n=5)


@word(-14, 14)
def ink(m):
    m.lathe([(.3, 0), (.36, .04), (.36, .28), (.2, .4), (.14, .44), (.14, .54), (.17, .56), (.17, .62), (.13, .62)], "navy", sides=20, steps=1, fade=.2)
    m.lathe([(.14, .58), (0, .585)], "1E2A66", sides=12, steps=1, fade=0)
    m.patch(0, .17, corners([(-.2, -.09), (.2, -.09), (.2, .09), (-.2, .09)], .1), "FFF3D0", thick=.03, r=.01, steps=1, fade=0)
    m.patch(0, .17, [(0, -.07), (.055, -.035), (.05, .01), (0, .08), (-.05, .01), (-.055, -.035)], "navy", thick=.02, r=.005, out=.018, fade=0)
    quill = np.array([(0, .4), (.1, .58), (.22, .8), (.36, 1.02), (.52, 1.2)])
    wide = np.array((0, .0, .1, .12, .02)); d = np.gradient(quill, axis=0); d /= np.linalg.norm(d, axis=1)[:, None]; side = np.column_stack([d[:, 1], -d[:, 0]])
    o = np.vstack([(quill + side * wide[:, None])[1:], (quill - side * wide[:, None])[:1:-1]])
    plate(m, spline(o, 2, closed=True), .05, "FF8DB0", (0, .025, 0), r=.02, steps=1, fade=.1)
    m.tube([(x, -.02, z) for x, z in quill], .014, "FFF3D0", sides=6, steps=2, fade=0)
    m.slab([(-.62, -.3), (-.5, -.4), (-.34, -.44), (-.24, -.38), (-.32, -.28), (-.5, -.2)], .03, "navy", steps=2, r=.014, fade=0)


@word(-10, 6)
def key(m):
    gold = "FFC02E"
    m.tube([(math.cos(a) * .21, 0, .86 + math.sin(a) * .2) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 21)], .07, gold, sides=10, steps=1, fade=.1)
    m.tube([(0, 0, .66), (0, 0, .04)], .06, gold, sides=10, steps=1, fade=.2)
    m.lathe([(.06, -.04), (.1, -.02), (.1, .02), (.06, .04)], gold, (0, 0, .58), sides=14, steps=1, fade=0)
    for z, w in ((.08, .24), (.22, .18)): m.box((.03 + w / 2, 0, z), (w, .1, .09), gold, r=.025, n=5, fade=0)


@word(-12, 8)
def lock(m):
    m.box((0, 0, .32), (.72, .3, .62), "FFC02E", r=.1, n=7, fade=.2)
    m.tube([(-.2, 0, .56), (-.2, 0, .78), (-.13, 0, .94), (0, 0, 1.0), (.13, 0, .94), (.2, 0, .78), (.2, 0, .56)], .06, "A9B4C8", sides=10, steps=2, fade=0)
    m.stick(0, .38, (.16, .03, .16), "ink", n=6, fade=0)
    m.patch(0, .25, [(-.065, -.09), (.065, -.09), (.035, .1), (-.035, .1)], "ink", thick=.02, r=.006, steps=1, fade=0)


@word(-10, 8)
def map_(m):
    for k in range(4):
        x = (k - 1.5) * .29
        plate(m, corners([(-.15, 0), (.15, 0), (.15, .8), (-.15, .8)], .04), .03, ("FFEFCB", "F3D59B")[k % 2], (x, .03, .02), turn=(14, -14)[k % 2], r=.008, steps=1, fade=0)
    for x, z, w, h, c in ((-.32, .6, .3, .24, "7CCB5E"), (-.2, .52, .24, .2, "7CCB5E"), (.36, .26, .26, .24, "5BC8F0"), (.24, .2, .2, .16, "5BC8F0")): m.stick(x, z, (w, .03, h), c, n=7, fade=0)
    for x, z in ((-.42, .16), (-.34, .24), (-.23, .29), (-.11, .29), (0.02, .33), (.08, .42), (.15, .52), (.24, .6)): m.stick(x, z, (.06, .03, .045), "red", n=4, fade=0)
    for s in (1, -1): m.tube([(.41 - .06, -.06, .66 - s * .07), (.41 + .06, -.04, .66 + s * .07)], .024, "red", sides=7, steps=1, fade=0)
    for x, z, h in ((-.34, .57, .17), (-.2, .52, .13)): m.lathe([(h * .5, 0), (0, h)], "leaf", (x, -.06, z), sides=8, steps=1, fade=0)


@word(-10, 8)
def net(m):
    stick(m, (.52, 0, 0), (.08, 0, .66), .03)
    c = np.array((-.12, 0, .92))
    rim = lambda a, r=.3: c + np.array((math.cos(a) * r, math.sin(a) * r * .45, math.sin(a) * r * .8))
    m.tube([rim(a) for a in np.linspace(0, 2 * math.pi, 25)], .026, "blue", sides=7, steps=1, fade=0)
    tip = np.array((-.44, .04, .18))
    line = lambda a, t: rim(a, .29) * (1 - t) + tip * t + (np.array((-.14, 0, 0)) + (rim(a, .3) - c) * .9) * math.sin(t * math.pi) * .6
    for k in range(12): m.tube([line(k * math.pi / 6, t) for t in np.linspace(0, 1, 6)], .009, "leaf", sides=4, steps=1, fade=0)
    for t in (.18, .36, .54, .72, .87): m.tube([line(a, t) for a in np.linspace(0, 2 * math.pi, 19)], .009, "leaf", sides=4, steps=1, fade=0)


def writing(m, a, b, color, tip, lead, end, r=.075):
    """A pencil or pen from its end a to its point b."""
    a, b = np.array(a, float), np.array(b, float)
    d = (b - a) / np.linalg.norm(b - a); l = np.linalg.norm(b - a); turn = Vector(-d).to_track_quat("Z", "Y")
    at = lambda z: b - d * z
    m.lathe([(r, .2), (r, .23), (r, .5), (r, l - .13), (r, l - .1)], color, b, rot=turn, sides=6 if tip else 14, steps=1, fade=.1)
    m.lathe([(0, 0), (.02, .05)], lead, b, rot=turn, sides=8, steps=1, fade=0)
    m.lathe([(.02, .045), (r * .97, .19), (r, .2), (r, .22)], tip or "C9D2E3", b, rot=turn, sides=12, steps=1, fade=0)
    m.lathe([(r * 1.05, l - .14), (r * 1.05, l - .08)], "C9D2E3", b, rot=turn, sides=14, steps=1, fade=0)
    m.lathe([(r, l - .08), (r, l - .01), (0, l + .01)], end, b, rot=turn, sides=14, steps=1, fade=0)
    return at, d


@word(-8, 8)
def pencil(m):
    writing(m, (.36, 0, 1.0), (-.3, 0, .1), "yellow", "F5D9A8", "ink", "pink", r=.085)
    m.tube([(-.3, 0, .09), (-.1, -.02, .03), (.1, .02, .08), (.28, 0, .02), (.44, 0, .06)], (.014, .018, .018, .018, .008), "ink", sides=6, steps=3, fade=0)


@word(-8, 8)
def pen(m):
    at, d = writing(m, (.36, 0, 1.0), (-.3, 0, .1), "blue", None, "navy", "3070DC", r=.072)
    side = np.array((-d[2], 0, d[0]))
    m.tube([at(1.05) + side * .05 + (0, -.06, 0), at(1.0) + side * .05 + (0, -.1, 0), at(.66) + side * .05 + (0, -.1, 0)], .024, "FFC933", sides=7, steps=1, fade=0)
    m.tube([(-.3, 0, .09), (-.22, 0, .16), (-.12, 0, .08), (-.04, 0, .02), (.04, 0, .08), (.12, 0, .15), (.2, 0, .08), (.28, 0, .03), (.42, 0, .06)], .016, "navy", sides=6, steps=3, fade=0)


@word(-8, 10)
def pin(m):
    lean = Euler((0, math.radians(32), 0)).to_quaternion()
    m.lathe([(.004, 0), (.02, .08), (.024, .4)], "A9B4C8", rot=lean, sides=9, steps=1, fade=0)
    m.lathe([(.1, .38), (.25, .4), (.27, .46), (.12, .52), (.1, .66), (.15, .78), (.22, .82), (.22, .9), (.18, .93), (0, .94)], "red", rot=lean, sides=22, steps=2, fade=.2)


@word(-12, 10)
def vase(m):
    m.lathe([(.2, 0), (.26, .02), (.4, .26), (.36, .54), (.17, .74), (.24, .88), (.2, .88), (0, .8)], "5BB5F0", sides=24, steps=3, fade=.25)
    for z, r in ((.2, .385), (.5, .385)): m.lathe([(r - .02, -.02), (r + .012, 0), (r - .02, .02)], "white", (0, 0, z), sides=24, steps=1, fade=0)
    for k in range(10): a = k * math.pi / 5; m.ball((math.cos(a) * .405, math.sin(a) * .405, .35), (.08, .08, .08), "yellow", n=4, fade=0)
    for x, z, c in ((-.13, 1.08, "F7B3C8"), (.13, 1.12, "FFE08A")):
        m.tube([(x * .2, 0, .8), (x, -.02, z)], .018, "8CCB5E", sides=6, steps=2)
        for k in range(6): m.ball((x + math.sin(k * math.pi / 3) * .06, -.04, z + math.cos(k * math.pi / 3) * .06), (.08, .05, .08), c, n=4, fade=0)
        m.ball((x, -.07, z), (.06, .05, .06), "white", n=4, fade=0)


@word(-12, 14)
def yarn(m):
    m.ball((0, 0, .4), (.76, .76, .76), "F0689A", n=9, fade=.2)
    for spin, lean in ((0, 15), (60, 60), (130, 100), (95, 35)):
        turn = Euler((math.radians(lean), 0, math.radians(spin))).to_matrix()
        for k in range(-3, 4):
            h = k * .052; r = math.sqrt(.395 ** 2 - h * h)
            m.tube([Vector((0, 0, .4)) + turn @ Vector((math.cos(a) * r, math.sin(a) * r, h)) for a in np.linspace(0, 2 * math.pi, 25)], .022, ("FF8DB0", "F77FA8")[k % 2], sides=5, steps=1, fade=0)
    m.tube([(.2, -.3, .12), (.36, -.42, .03), (.55, -.36, .03), (.62, -.2, .03), (.78, -.28, .03)], .022, "FF8DB0", sides=6, steps=3, fade=0)


@word(-20, 10, smooth=0)
def puzzle(m):
    knob = ((-.33, 0), (-.14, 0), (-.085, .04), (-.11, .11), (-.075, .185), (0, .21), (.075, .185), (.11, .11), (.085, .04), (.14, 0), (.33, 0))
    outline = [complex(x, -.42 - out * (1, -1)[k % 2]) * 1j ** k for k in range(4) for x, out in knob]
    m.slab([(p.real, p.imag) for p in outline], .2, "green", (0, .1, .6), rot=(90, 0, 0), r=.03, steps=4, round_steps=5, fade=.15)


@word(-18, 10, smooth=0)
def film(m):
    m.box((0, 0, .42), (1.1, .34, .76), "orange", r=.1, n=7, fade=.15); m.box((0, -.13, .44), (.86, .12, .54), "5BB8F5", r=.05, n=5, fade=0)
    plate(m, [(-.11, -.14), (.15, 0), (-.11, .14)], .05, "white", (0, -.17, .44), r=.01, steps=1, fade=0)
    for s in (1, -1): m.tube([(0, 0, .78), (s * .2, 0, 1.04)], .022, "8A93B8", sides=7, steps=1, fade=0); m.ball((s * .2, 0, 1.05), (.07, .07, .07), "8A93B8", n=3, fade=0)


@word(-14, 8, smooth=0)
def tally(m):
    m.box((0, .02, .42), (1.12, .12, .84), "wood", r=.05, n=5); m.box((0, -.03, .42), (.96, .08, .68), "2E5F58", r=.03, n=5, fade=0)
    for x in (-.27, -.09, .09, .27): m.tube([(x, -.085, .2), (x, -.085, .64)], .034, "white", sides=8, steps=1, fade=0)
    m.tube([(-.4, -.12, .28), (.4, -.12, .56)], .036, "FFD23E", sides=8, steps=1, fade=0)


@word(-20, 14, smooth=0)
def bars(m):
    m.box((0, 0, .03), (1.14, .42, .06), "white", r=.03, n=5)
    for x, high, color in ((-.34, .4, "yellow"), (0, .95, "blue"), (.34, .66, "red")): m.box((x, 0, .05 + high / 2), (.28, .28, high), color, r=.05, n=5, fade=.15)


@word(-10, 8, smooth=0)
def pairs(m):
    for x, y, turn in ((.22, .1, -12), (-.2, -.08, 8)):
        at = Vector((x, y, .42)); lean = Euler((0, math.radians(-turn), 0)).to_quaternion()
        m.box(at, (.62, .08, .78), "purple", r=.04, n=5, rot=lean, fade=.1); m.box(at + lean @ Vector((0, -.035, 0)), (.5, .04, .66), "white", r=.02, n=5, rot=lean, fade=0)
        m.slab(star_shape(.22), .05, "FFC933", at + lean @ Vector((0, -.05, 0)), rot=lean @ Euler((math.radians(90), 0, 0)).to_quaternion(), r=.01, steps=1, fade=0)


@word(-14, 10, smooth=0)
def domino(m):
    lean = Euler((0, math.radians(-14), 0)).to_quaternion(); at = Vector((0, 0, .42))
    m.box(at + lean @ Vector((0, .03, 0)), (1.22, .14, .66), "navy", r=.07, n=7, rot=lean, fade=0)
    m.box(at, (1.14, .16, .58), "white", r=.07, n=7, rot=lean, fade=.1); m.box(at + lean @ Vector((0, -.08, 0)), (.025, .02, .44), "navy", r=.008, n=3, rot=lean, fade=0)
    for x, z in ((-.4, .14), (-.28, 0), (-.16, -.14), (.16, .14), (.4, .14), (.16, -.14), (.4, -.14), (.28, 0)): m.ball(at + lean @ Vector((x, -.08, z)), (.1, .03, .1), "navy", n=4, rot=lean, fade=0)


def calendar_page(m):
    m.box((0, 0, .46), (1.0, .1, .92), "white", r=.05, n=5, fade=.1); m.box((0, -.02, .82), (1.02, .12, .22), "red", r=.05, n=5, fade=.1)
    for x in (-.28, .28): m.tube([(x, -.1, .84), (x, -.09, .96), (x, .04, .98), (x, .08, .88)], .026, "8A93B8", sides=7, steps=2, fade=0)
    for k in range(12): m.box((-.33 + k % 4 * .22, -.05, .58 - k // 4 * .2), (.15, .03, .13), "8FD0FF" if k % 4 else "FFB3B8", r=.012, n=3, fade=0)


@word(-14, 8, smooth=0)
def calendar(m):
    calendar_page(m)


@word(-14, 8, smooth=0)
def planner(m):
    m.box((0, 0, .46), (1.0, .1, .92), "white", r=.05, n=5, fade=.1); m.box((0, -.02, .82), (1.02, .12, .22), "blue", r=.05, n=5, fade=.1)
    for x in (-.28, .28): m.tube([(x, -.1, .84), (x, -.09, .96), (x, .04, .98), (x, .08, .88)], .026, "8A93B8", sides=7, steps=2, fade=0)
    for k in range(6): m.box((-.31 + k % 3 * .31, -.05, .53 - k // 3 * .31), (.26, .03, .26), "C9E8FA", r=.02, n=3, fade=0)
    front = Euler((math.radians(90), 0, 0)).to_quaternion()                                                # stickers for what happens on a day
    m.slab(star_shape(.13), .04, "FFC933", (-.31, -.06, .52), rot=front, r=.01, steps=1, fade=0)
    m.ball((.0, -.08, .22), (.2, .06, .2), "red", n=7, fade=0); m.ball((.0, -.085, .22), (.1, .06, .205), "white", n=6, fade=0)
    m.slab(np.array([(0, -.5), (.34, -.18), (.5, .12), (.42, .38), (.2, .44), (0, .26), (-.2, .44), (-.42, .38), (-.5, .12), (-.34, -.18)]) * .24, .04, "pink", (.31, -.06, .52), rot=front, r=.01, steps=1, fade=0)