"""Things at home: toys, tools, kitchen, instruments."""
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
