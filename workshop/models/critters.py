"""Blender script that renders the puppets of the beach theater and their clothes: blender -b -P critters.py -- [puppets] [things] [boxes] [quick]
A meter is 200 pixels. At half their size, a hat is 64 units above a puppet's middle, a bow 15 above, and shoes 58 below it."""
import os, subprocess, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wordkit import *

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Games/Critters/")
HEAD = (.66, .46, .44)


def puppet(coat, belly, nose="ink", muzzle=None, ears_=None, feet=None):
    """Makes a puppet with its middle at height 0. The ears are at the sides, so that every hat fits."""
    m = Clay("Puppet")
    m.lathe([(.1, -.5), (.25, -.46), (.28, -.3), (.2, -.02), (.12, .2)], coat, sides=16, steps=3, fade=.35)
    m.ball((0, -.17, -.26), (.36, .24, .36), belly, n=6)
    m.tube([(.16, 0, .0), (.32, -.05, -.02), (.4, -.1, .1)], (.07, .065, .075), coat, sides=9, steps=2, mirror=True)
    for s in (1, -1): m.tube([(s * .13, 0, -.42), (s * .14, 0, -.56)], .085, coat, sides=9, steps=1); m.ball((s * .15, -.06, -.59), (.2, .28, .13), feet or belly, n=5)
    if ears_: ears_(m)
    m.ball((0, -.03, .34), HEAD, coat, n=9, fade=.2)
    if muzzle: m.ball((0, -.2, .26), (.28, .2, .18), muzzle, n=6)
    m.eyes(.155, .37, .1)
    m.stick(.25, .27, (.1, .03, .065), "blush", n=4, mirror=True, out=-.004)
    if nose: m.stick(0, .31, (.08, .05, .055), nose, n=5)
    grin(m, .225, .055, deep=.5)
    return m


def side(color, inner, size, z=.44, x=.31):
    """Returns a function that adds round ears at the sides."""
    def grow(m):
        for s in (1, -1): m.ball((s * x, .02, z), (size, size * .5, size), color, n=6); m.ball((s * x, -.03, z), (size * .62, size * .34, size * .62), inner, n=5)
    return grow


def lop(color, inner=None, long=.34):
    """Returns a function that adds floppy ears."""
    def grow(m):
        m.tube([(.24, .02, .5), (.4, .0, .46), (.45, -.02, .46 - long)], (.06, .085, .075), color, sides=10, steps=3, flat=.6, mirror=True)
        if inner: m.tube([(.42, -.05, .42), (.45, -.065, .48 - long)], (.045, .045), inner, sides=8, steps=1, flat=.4, mirror=True)
    return grow


def pointed(color, inner):
    def grow(m):
        for s in (1, -1):
            for r, c, y in ((1, color, 0), (.6, inner, -.05)): m.lathe([(.12 * r, 0), (.08 * r, .12 * r), (0, .22 * r)], c, (s * .25, y, .44), rot=(0, s * 38, 0), sides=10, steps=2, oval=.55)
    return grow


def frog_eyes(m): m.ball((.2, -.06, .5), (.2, .2, .18), "green", n=6, mirror=True)


def penguin(m): m.ball((.36, 0, .0), (.16, .2, .4), "3A4A7A", n=5, rot=(0, 24, 0), mirror=True)


PUPPETS = [lambda: puppet("B5754A", "F0CB98", muzzle="F0CB98", ears_=side("B5754A", "F0CB98", .22)), lambda: puppet("orange", "white", "pink", "white", pointed("orange", "pink")),
           lambda: puppet("E8B878", "FFF1DC", muzzle="FFF1DC", ears_=lop("8A5A38")), lambda: puppet("A9B4C8", "FFE3EA", "pink", ears_=side("A9B4C8", "pink", .32, .42, .37)),
           lambda: puppet("FFA9BE", "FFD9E2", "FF7F9E", "FFC3D2", pointed("FFA9BE", "FF7F9E")), lambda: puppet("FFF3E4", "FFFFFF", "pink", ears_=lop("FFF3E4", "pink", .42)),
           lambda: puppet("8A5A38", "F6D7A4", None, "F6D7A4", side("8A5A38", "F6D7A4", .24, .34, .36)), lambda: puppet("green", "D9F2A6", None, ears_=frog_eyes),
           lambda: puppet("4A68B8", "white", "orange", "white", penguin, "orange"), lambda: puppet("8D62D0", "E4D4FA", "ink", "E4D4FA", side("8D62D0", "FFB8D0", .26))]


def hat(kind, a, b):
    m = Clay("Hat")
    if kind == "top":
        m.lathe([(.3, -.14), (.31, -.12), (.2, -.1), (.2, .16), (.18, .18), (0, .18)], a, sides=20, steps=1); m.lathe([(.215, -.11), (.215, .03)], b, sides=20, steps=1, ends=False, fade=0)
    if kind == "cone":
        m.lathe([(.23, -.16), (.22, -.14), (.02, .2)], a, sides=20, steps=1); m.ball((0, 0, .21), (.12, .12, .12), b, n=5)
        for x, z in ((-.1, -.08), (.07, -.02), (-.02, .06), (.15, -.1), (.02, -.12)): m.stick(x, z, (.05, .03, .05), b, n=4)
    if kind == "knit":
        m.lathe([(.27, -.1), (.26, 0), (.18, .13), (0, .18)], a, sides=18, steps=3); m.lathe([(.28, -.16), (.31, -.12), (.3, -.05), (.27, -.03)], b, sides=18, steps=2); m.ball((0, 0, .2), (.15, .15, .14), b, n=6)
    if kind == "sun":
        m.lathe([(.42, -.13), (.41, -.1), (.23, -.07), (.21, .06), (.1, .14), (0, .15)], a, sides=22, steps=2); m.lathe([(.235, -.08), (.228, -.005)], b, sides=22, steps=1, ends=False, fade=0)
    if kind == "cap":
        m.lathe([(.27, -.14), (.26, 0), (.18, .11), (0, .15)], a, sides=18, steps=3); m.ball((0, -.2, -.13), (.44, .4, .07), b, n=6); m.ball((0, 0, .15), (.07, .07, .05), b, n=3)
    if kind == "crown":
        o = [(math.cos(t) * .25, math.sin(t) * .25) for t in np.arange(20) * math.pi / 10]
        v = np.array([(x, y, -.14) for x, y in o] + [(x * 1.08, y * 1.08, .16 if k % 4 == 0 else .02 + .07 * (k % 2)) for k, (x, y) in enumerate(o)] + [(x * .93, y * .93, .0) for x, y in o])
        m.add(v, [[k, (k + 1) % 20, 20 + (k + 1) % 20, 20 + k] for k in range(20)] + [[20 + k, 20 + (k + 1) % 20, 40 + (k + 1) % 20, 40 + k] for k in range(20)], a, fade=.2)
        for k in range(5): t = k * 2 * math.pi / 5; m.ball((math.cos(t) * .25, math.sin(t) * .25, .045), (.08, .08, .08), b, n=4)
        for x in (-.13, 0, .13): m.stick(x, -.07, (.06, .04, .06), "red", n=4)
    return m


def bow(a, b):
    m = Clay("Bow")
    for s in (1, -1):
        m.add(*loft([np.column_stack([np.full(12, s * x), np.cos(np.arange(12) * s * math.pi / 6) * d, np.sin(np.arange(12) * s * math.pi / 6) * h]) for x, d, h in ((.02, .03, .04), (.1, .06, .08), (.2, .07, .125), (.245, .05, .12), (.26, .02, .09))]), a, fade=.2)
    for x, z in ((.12, .02), (.19, -.05), (.2, .06)): m.stick(x, z, (.04, .02, .04), b, n=3, mirror=True)
    return m.ball((0, -.03, 0), (.1, .12, .12), a, n=5, fade=0)


def shoes(kind, a, b):
    m = Clay("Shoes")
    for s in (1, -1):
        x = s * .155
        m.box((x, -.03, -.07), (.25, .34, .06), b, r=.03, n=5)
        m.ball((x, -.08, -.01), (.23, .25, .14), a, n=6); m.ball((x, .06, .0), (.2, .2, .17), a, n=5)
        if kind == "boot": m.lathe([(.1, 0), (.1, .12), (.115, .15)], a, (x, .05, 0), sides=14, steps=1); m.lathe([(.105, .1), (.122, .12), (.122, .16), (.1, .17)], b, (x, .05, 0), sides=14, steps=1)
        if kind == "lace":
            for z in (.0, .045): m.tube([(x - .05, -.15 + z * 1.4, .03 + z * .5), (x + .05, -.15 + z * 1.4, .03 + z * .5)], .014, "white", sides=5, steps=1)
        if kind == "bow": m.ball((x, -.15, .05), (.07, .06, .07), b, n=4)
    return m


PAIRS = [("red", "yellow"), ("blue", "white"), ("yellow", "red"), ("green", "yellow"), ("purple", "pink"), ("pink", "white"), ("orange", "cream"), ("teal", "yellow"), ("navy", "sky"), ("lime", "blue")]
HATS = [("top", "ink", "red"), ("cone", "pink", "yellow"), ("knit", "blue", "white"), ("sun", "yellow", "red"), ("cap", "red", "white"), ("crown", "yellow", "blue"), ("top", "purple", "yellow"), ("cone", "teal", "red"), ("knit", "green", "yellow"), ("sun", "sand", "blue"), ("cap", "blue", "yellow")]


def crate_of(things):
    """Makes an open box with three objects in it."""
    m = Clay("Box")
    m.box((0, 0, -.2), (1.2, .6, .5), "E0A466", r=.06, n=5, fade=.2)
    for z in (-.36, -.04): m.box((0, -.3, z), (1.24, .08, .1), "C98A50", r=.03, n=3)
    m.box((0, .0, .03), (1.08, .5, .06), "8A5A38", r=.02, n=1)
    for thing, x, y, z, turn in zip(things, (-.34, .34, 0), (.05, .05, -.08), (.15, .15, .18), (14, -14, 0)): m.place(thing, (x, y, z), turn, .88)
    return m


def snap(name, m, quick, view=(0, 8)):
    """Renders a picture that is cropped to its contents."""
    m.build(rays=16, depth=.4)
    p = np.array([v.co for v in m.object.data.vertices]); a = math.radians(view[1])
    wide, high = np.ptp(p[:, 0]), np.ptp(p[:, 2] * math.cos(a) + p[:, 1] * math.sin(a))
    path = FOLDER + name + ".png"
    render(path, [m.object], (round(wide * 200) + 6, round(high * 200) + 6), 12 if quick else 120, view=view, lens=500, fill=.98, smooth=1)
    bpy.data.objects.remove(m.object)
    subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "64", path])


if __name__ == "__main__":
    fresh()
    chosen = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    wanted = lambda part: part in chosen or not set(chosen) - {"quick"}
    quick = "quick" in chosen
    if wanted("puppets"):
        for k, make in enumerate(PUPPETS): snap("critter-%d" % k, make(), quick)
    if wanted("things"):
        for k, pair in enumerate(PAIRS): snap("CritterBow%02d" % k, bow(*pair), quick, (0, 0)); snap("CritterShoes%02d" % k, shoes(("lace", "boot", "bow")[k % 3], *pair), quick, (0, 14))
        for k, look in enumerate(HATS): snap("CritterHat%02d" % k, hat(*look), quick, (0, 6))
    if wanted("boxes"):
        for name, things in (("hats", [hat(*HATS[k]) for k in (4, 2, 1)]), ("bows", [bow(*PAIRS[k]) for k in (1, 3, 0)]), ("shoes", [shoes("lace", *PAIRS[k]) for k in (0, 7, 2)])): snap("critter-box-" + name, crate_of(things), quick, (0, 22))
