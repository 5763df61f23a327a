"""Blender script that makes animated objects for games: blender -b -P toys.py [-- NAME ...]
One meter is 100 pixels in the games, and the fronts face the viewer."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *
from moves import merged

OUT = os.path.join(CONTENT, "models", "toys")


def answers(m, bone, sway=3):
    """Adds the clips of an object that shows an answer: its reactions to right and wrong ones. All its parts are on one bone."""
    m.clip("Idle", 2.6, {0: {bone: (0, 0, sway)}, .5: {bone: (0, 0, -sway)}})
    m.clip("CorrectAnswer", 1, {0: {bone + "*": (1, 1, 1), bone + "@": (0, 0, 0), bone: (0, 0, 0)}, .15: {bone + "*": (1.12, .86, 1)}, .4: {bone + "*": (.95, 1.16, 1), bone + "@": (0, .34, 0), bone: (0, 0, 9)},
        .65: {bone + "*": (1.1, .9, 1), bone + "@": (0, 0, 0), bone: (0, 0, -5)}, .85: {bone + "*": (.98, 1.04, 1), bone: (0, 0, 0)}, 1: {bone + "*": (1, 1, 1)}}, loop=False)
    m.clip("WrongAnswer", .7, {t: {bone: (0, 0, a)} for t, a in ((0, 0), (.15, 9), (.35, -9), (.55, 7), (.75, -5), (1, 0))}, loop=False)
    m.clip("Prompt", 1.2, {t: {bone + "*": (s, s, 1)} for t, s in ((0, 1), (.2, 1.14), (.4, 1), (.6, 1.14), (.8, 1), (1, 1))}, loop=False)


def ship():
    """Ship that shows its cargo on the sail. Region 1 is the hull, 2 the flag and the stripes."""
    m = Clay("Ship", dict(Root=("", (0, 0, 0)), Hull=("Root", (0, 0, .1)), Sail=("Hull", (0, 0, .5))))
    shape = np.array([(-1.02, -.2), (-.4, -.36), (.45, -.34), (1.12, 0), (.45, .34), (-.4, .36), (-1.02, .2)])
    layer = lambda k, z, d=0: np.column_stack([shape * k + (d, 0), np.full(len(shape), z)])
    on = dict(bone="Hull")
    m.add(*loft([layer(.84, .03), layer(.9, .12), layer(1, .42, .03), layer(1.03, .5, .03), layer(.9, .5, .03), layer(.86, .38, .02)]), "@1", fade=.35, **on)
    m.add(*loft([layer(.96, .23, .015), layer(1.035, .26, .015), layer(1.05, .34, .025), layer(.98, .37, .025)], False), "@2", fade=0, **on)
    m.lathe([(1.0, -.02), (1.16, .0), (1.08, .05), (.9, .04)], "F4FFFF", oval=.4, sides=24, steps=1, bone="Root", fade=0)
    m.tube([(0, .08, .3), (0, .08, 2.12)], .05, "cocoa", sides=7, steps=1, **on)
    on = dict(bone="Sail")
    for z in (.6, 2.0): m.tube([(-.82, -.02, z), (.82, -.02, z)], .05, "wood", sides=7, steps=1, fade=0, **on)
    m.box((0, -.06, 1.3), (1.52, .1, 1.36), "FFFBF0", r=.1, n=7, fade=.04, **on)
    m.slab([(0, 0), (.42, .12), (0, .24)], .04, "@2", (.03, .1, 2.02), rot=(90, 0, 0), steps=1, r=.015, round_steps=2, **on)
    return m


def ship_clips(m):
    m.clip("Idle", 2.8, {0: {"Hull": (0, 0, 2.5), "Hull@": (0, -.02, 0)}, .5: {"Hull": (0, 0, -2.5), "Hull@": (0, .03, 0)}})
    m.clip("Move", .7, {0: {"Hull": (0, 0, 0), "Sail*": (1, 1, 1)}, .35: {"Hull": (0, 0, 7), "Hull@": (0, .06, 0), "Sail*": (1.03, 1.02, 1.4)}, 1: {"Hull": (0, 0, 0), "Sail*": (1, 1, 1), "Hull@": (0, 0, 0)}}, loop=False)


def home():
    """Boathouse on an island that shows on its front who lives there. Region 1 is the roof."""
    m = Clay("Home", dict(Root=("", (0, 0, 0)), House=("Root", (0, 0, .12))))
    m.lathe([(1.16, -.1), (1.08, .02), (.9, .1), (0, .13)], "sand", oval=.62, sides=20, steps=2, bone="Root", fade=.1)
    on = dict(bone="House")
    m.box((0, .12, .74), (1.56, .5, 1.3), "FFFBF0", r=.08, n=5, fade=.08, **on)
    for s in (1, -1):
        m.box((s * .47, .05, 1.62), (1.22, .84, .15), "@1", r=.06, n=3, rot=(0, s * 28, 0), fade=.12, **on)
        m.tube([(s * .8, -.14, .05), (s * .8, -.14, 1.36)], .065, "wood", sides=7, steps=1, **on)
    m.slab([(-.76, 0), (.76, 0), (0, .42)], .36, "FFFBF0", (0, .28, 1.36), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=0, **on)
    m.slab(HEART, .05, "red", (0, -.1, 1.55), rot=(90, 0, 0), steps=2, r=.02, round_steps=2, fade=0, **on); m.v[-1][:] = (m.v[-1] - (0, -.1, 1.55)) * (.36, 1, .36) + (0, -.1, 1.55)
    for x, y, s in ((-1.0, .1, .5), (1.02, .06, .42)): m.place(bush(None), (x, y, .05), 40 * x, s)
    for w in m.w[-2:]: w[:] = [{"Root": 1.}] * len(w)
    return m


def flower_answer():
    """Large flower with space for an answer. Region 1 is its petals."""
    m = Clay("Flower", dict(Root=("", (0, 0, 0)), Stem=("Root", (0, 0, .02)), Head=("Stem", (0, 0, 1.0))))
    m.tube([(0, .1, 0), (.03, .1, .5), (0, .1, 1)], .07, "leaf", sides=7, steps=2, bone=("Root", "Stem"), soft=.3)
    for s in (1, -1): m.slab([(0, 0), (.22, -.11), (.5, 0), (.22, .13)], .05, "green", (s * .04, .1, .16), rot=(90, 0, 0 if s > 0 else 180), steps=2, r=.02, round_steps=2, bone="Stem")
    for k in range(9):
        a = k * 2 * math.pi / 9 + math.pi / 2
        m.ball((math.cos(a) * .66, .06, 1.0 + math.sin(a) * .66), (.62, .2, .46), "@1", n=3, rot=(0, -math.degrees(a), 0), bone="Head", fade=.1)
    m.lathe([(0, -.1), (.66, -.1), (.72, -.04), (.68, .06), (.6, .09), (0, .09)], "FFFBF0", (0, 0, 1.0), rot=(90, 0, 0), sides=28, steps=1, bone="Head", fade=0)
    m.tube([(math.cos(a) * .67, -.06, 1.0 + math.sin(a) * .67) for a in np.linspace(0, 2 * math.pi, 29)], .05, "yellow", sides=6, steps=1, ends=(0, 0), bone="Head", fade=0)
    return m


def busy_bee():
    m = Clay("Bee", dict(Root=("", (0, 0, 0)), Body=("Root", (0, 0, .36)), Head=("Body", (0, 0, .56)), WingL=("Body", (.1, .12, .5)), ArmL=("Body", (.2, -.06, .42)), FeelerL=("Head", (.08, 0, .92))))
    stripe = lambda p: "4A3424" if math.sin(p[2] * 21 + .9) > .25 else "FFC933"
    m.ball((0, .02, .3), (.54, .5, .62), stripe, n=9, bone="Body", fade=.06, firm=True)
    m.lathe([(.05, 0), (0, .1)], "4A3424", (0, .02, .0), rot=(180, 0, 0), sides=6, steps=1, bone="Body", fade=0)
    m.ball((0, 0, .74), (.6, .54, .52), "FFD45A", n=7, bone="Head", fade=.1)
    m.eyes(.13, .77, .14, "Head", shut=None)
    m.ribbon([(-.07, .665), (0, .635), (.07, .665)], .03, "ink", bone="Head")
    for s in (1, -1): at, rot = m.front(s * .2, .68); m.dome(at, (.09, .02, .06), "blush", 8, 1, rot=rot, bone="Head", fade=0)
    m.tube([(.08, 0, .94), (.12, -.02, 1.06), (.2, -.05, 1.12)], .018, "4A3424", sides=5, steps=2, bone="FeelerL", mirror=True, fade=0); m.ball((.21, -.05, 1.12), (.08, .08, .08), "4A3424", n=2, bone="FeelerL", mirror=True, fade=0)
    m.tube([(.22, -.08, .44), (.33, -.14, .38)], .045, "4A3424", sides=6, steps=1, bone="ArmL", mirror=True, fade=0)
    m.ball((.42, .16, .62), (.62, .06, .38), "DDF4FF", n=4, rot=(0, -24, 0), bone="WingL", mirror=True, fade=0); m.ball((.34, .17, .36), (.42, .05, .26), "C9ECFB", n=3, rot=(0, 18, 0), bone="WingL", mirror=True, fade=0)
    return m


def bee_clips(m):
    flap = lambda n: {k / (2 * n): {"Wing": (0, -38 if k % 2 else 12, 0)} for k in range(2 * n)}
    m.clip("Idle", 1.4, merged(flap(9), {0: {"Body@": (0, -.03, 0), "Feeler": (0, 0, 0)}, .5: {"Body@": (0, .04, 0), "Feeler": (8, 0, 6)}}))
    m.clip("Move", .5, merged(flap(5), {0: {"Body*": (1, 1, 1), "Body@": (0, 0, 0)}, .2: {"Body*": (1.08, .9, 1.05)}, .5: {"Body*": (.94, 1.1, .96), "Body@": (0, .08, 0), "Arm": (0, 0, 50)}, 1: {"Body*": (1, 1, 1), "Body@": (0, 0, 0), "Arm": (0, 0, 0)}}), loop=False)
    m.clip("Cheer", 1.2, merged(flap(9), {0: {"Body": (0, 0, 0), "Body@": (0, 0, 0)}, .25: {"Body": (0, 0, 16), "Body@": (0, .12, 0), "Arm": (0, 0, 80)}, .5: {"Body": (0, 0, 0), "Body@": (0, 0, 0)}, .75: {"Body": (0, 0, -16), "Body@": (0, .12, 0), "Arm": (0, 0, 80)}}))


def toy_mouse():
    """Mouse on a drum. It holds a board with an arrow that is only visible when the mouse shows a direction."""
    m = Clay("Mouse", dict(Root=("", (0, 0, 0)), Body=("Root", (0, 0, .3)), Head=("Body", (0, 0, .82)), EarL=("Head", (.2, .02, 1.22)), ArmL=("Body", (.2, -.04, .68)), Tail=("Body", (0, .2, .4)), Sign=("Body", (0, -.1, 1.95))))
    m.lathe([(.46, 0), (.46, .05), (.42, .06), (.42, .2), (.46, .21), (.46, .26), (0, .26)], lambda p: "yellow" if p[2] < .055 or p[2] > .205 else "red", sides=22, steps=1, bone="Root", fade=0)
    m.ball((0, 0, .55), (.52, .46, .62), "A9B4C8", n=6, bone="Body"); m.ball((0, -.07, .5), (.36, .36, .44), "F2F4FA", n=5, bone="Body", fade=.05)
    m.ball((0, -.02, 1.02), (.56, .52, .48), "A9B4C8", n=6, bone="Head"); m.ball((0, -.24, .94), (.24, .2, .18), "F2F4FA", n=4, bone="Head", fade=0); m.ball((0, -.35, .98), (.09, .07, .07), "pink", n=2, bone="Head", fade=0)
    m.ball((.25, .04, 1.29), (.36, .1, .36), "A9B4C8", n=4, bone="EarL", mirror=True); m.ball((.25, -.0, 1.29), (.24, .07, .24), "pink", n=3, bone="EarL", mirror=True, fade=0)
    m.eyes(.13, 1.08, .11, "Head")
    m.tube([(.2, -.06, .7), (.34, -.14, .84), (.4, -.16, 1.0)], (.07, .06, .06), "A9B4C8", sides=6, steps=2, bone="ArmL", mirror=True)
    m.tube([(0, .2, .36), (.2, .36, .4), (.42, .34, .56), (.5, .3, .78)], (.035, .03, .025, .02), "pink", sides=6, steps=3, bone="Tail")
    m.slab(ring(24, .46), .08, "FFFBF0", (0, -.06, 1.95), rot=(90, 0, 0), steps=1, r=.03, round_steps=2, bone="Sign", fade=0)
    m.tube([(math.cos(a) * .46, -.1, 1.95 + math.sin(a) * .46) for a in np.linspace(0, 2 * math.pi, 25)], .05, "3C86F0", sides=6, steps=1, ends=(0, 0), bone="Sign", fade=0)
    m.slab([(-.1, -.28), (.1, -.28), (.1, .02), (.27, .02), (0, .32), (-.27, .02), (-.1, .02)], .07, "orange", (0, -.12, 1.95), rot=(90, 0, 0), steps=1, r=.025, round_steps=2, bone="Sign", fade=0)
    return m


def mouse_clips(m):
    away = {"Sign*": (.001, .001, .001), "Sign": (0, 0, 0)}
    m.clip("Empty", 2.6, {0: {**away, "Body": (0, 0, 2), "Tail": (0, 0, 0)}, .25: {"Head": (0, 12, 0), "Ear": (0, 0, 0)}, .3: {"Ear": (0, 0, -12)}, .35: {"Ear": (0, 0, 0)}, .5: {"Body": (0, 0, -2), "Tail": (0, 16, 0)}, .75: {"Head": (0, -12, 0)}})
    m.clip("EmptyFidget", 1.2, {0: {**away, "Body@": (0, 0, 0), "Body": (0, 0, 0)}, .25: {"Body@": (0, .2, 0), "Arm": (0, 0, 50), "Body": (0, 0, 8)}, .5: {"Body@": (0, 0, 0), "Arm": (0, 0, 0)}, .75: {"Body@": (0, .2, 0), "Arm": (0, 0, 50), "Body": (0, 0, -8)}})
    for name, turn, lean in (("Up", 0, 0), ("Left", 90, 10), ("Down", 180, 0), ("Right", -90, -10)):     # left and right as seen by the viewer
        push = (-.16 if turn == 90 else .16 if turn == -90 else 0, .14 if turn == 0 else -.14 if turn == 180 else 0, 0)
        show = {"Sign": (0, 0, turn), "Sign*": (1, 1, 1), "Arm": (0, 0, 40), "Body": (0, 0, lean), "Head": (0, 0, lean)}
        m.clip(name, 1.2, {0: {**show, "Sign@": (0, 0, 0)}, .25: {"Sign@": push}, .5: {"Sign@": (0, 0, 0)}, .75: {"Sign@": push}})


def gift():
    """Gift box. Region 1 is the paper, 2 the ribbon."""
    m = Clay("Gift", dict(Root=("", (0, 0, 0)), Box=("Root", (0, 0, 0)), Lid=("Box", (0, .4, .92))))
    m.box((0, 0, .47), (1.1, .94, .94), "@1", r=.09, n=3, bone="Box", fade=.2)
    m.box((0, -.475, .47), (.2, .03, .93), "@2", r=.01, n=1, bone="Box", fade=0)
    m.box((0, 0, 1.0), (1.22, 1.06, .24), "@1", r=.09, n=3, bone="Lid", fade=.05); m.box((0, 0, 1.0), (.22, 1.09, .27), "@2", r=.03, n=1, bone="Lid", fade=0)
    for s in (1, -1): m.tube([(0, -.02, 1.13), (s * .16, -.04, 1.36), (s * .34, -.04, 1.3), (s * .2, -.03, 1.15), (0, -.02, 1.13)], .06, "@2", sides=5, steps=2, ends=(0, 0), bone="Lid", fade=0)
    m.ball((0, -.04, 1.17), (.16, .14, .14), "@2", n=2, bone="Lid", fade=0)
    return m


def gift_clips(m):
    m.clip("Idle", 2.4, {0: {"Box": (0, 0, 1.5)}, .5: {"Box": (0, 0, -1.5)}})
    m.clip("Shake", .7, {t: {"Box": (0, 0, a), "Lid@": (0, h, 0)} for t, a, h in ((0, 0, 0), (.2, 5, .05), (.45, -5, 0), (.7, 4, .05), (1, 0, 0))}, loop=False)
    # The lid lands next to the box and leans against it, with its ribbon visible.
    m.clip("Open", .9, {0: {"Lid": (0, 0, 0), "Lid@": (0, 0, 0), "Box*": (1, 1, 1)}, .2: {"Box*": (1.08, .84, 1.08)}, .45: {"Box*": (.96, 1.08, .96), "Lid": (0, 0, -20), "Lid@": (.3, .8, 0)},
        .65: {"Lid": (0, 0, -60), "Lid@": (.85, .3, .1)}, .8: {"Lid": (0, 0, -76), "Lid@": (.84, -.33, .1), "Box*": (1, 1, 1)}, .9: {"Lid": (0, 0, -64), "Lid@": (.82, -.3, .1)},
        1: {"Lid": (0, 0, -70), "Lid@": (.8, -.34, .1)}}, loop=False)


# name: (model function, clip function, triangle limit)
TOYS = {"ship": (ship, ship_clips, 900), "home": (home, lambda m: answers(m, "House", 1.4), 1100), "flower": (flower_answer, lambda m: answers(m, "Head"), 1200), "bee": (busy_bee, bee_clips, 1600),
        "mouse": (toy_mouse, mouse_clips, 2000), "gift": (gift, gift_clips, 450)}

if __name__ == "__main__":
    chosen = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else TOYS
    os.makedirs(OUT, exist_ok=True); fresh()
    for name in chosen:
        make, clips, triangles = TOYS[name]
        m = make().build(triangles, rays=24); clips(m)
        print("STAT", name, m.export(os.path.join(OUT, "toy-%s.glb" % name)))
