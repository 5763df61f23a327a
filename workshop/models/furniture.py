"""Blender script that makes animated furniture for the child's own house: blender -b -P furniture.py -- [name ...] [quick]
Sizes are in meters, for figures that are one and a half times as large as outdoors. The origin is on the floor, at most 1 in front of the wall; for
wall decorations it is their middle, and for lamps the ceiling. Clips: LoadAnim when placed, Tap when tapped."""
import os, subprocess, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wordkit import *
from glb import AXES
from scenekit import *

MODELS, PICTURES = (os.path.join(CONTENT, "goods", kind) for kind in ("models", "pictures"))
THINGS = {}                                                 # name: (function, joints, triangles, thumbnail view, LoadAnim type)
PINE, BEAM, CREAM, GLOW = "E0A466", "C98A50", "FFF4E0", "FFE98A"


def thing(triangles=420, view=(-20, 14), lands="floor", **joints):
    """Decorator that registers a piece of furniture. joints: moving parts, each (position) or (position, parent part). The function returns the
    duration and poses of its Tap clip."""
    def keep(make):
        THINGS[make.__name__.replace("_", "-")] = (make, joints, triangles, view, LANDINGS[lands])
        return make
    return keep


LANDINGS = dict(
    floor={0: {"Anim@": (0, 1.1, 0), "Anim*": (.94, 1.08, .94)}, .36: {"Anim@": (0, 0, 0), "Anim*": (1, 1, 1)},
           .37: {"Anim@": (0, 0, 0)}, .5: {"Anim*": (1.1, .8, 1.1)}, .72: {"Anim*": (.96, 1.06, .96)}, 1: {"Anim*": (1, 1, 1), "Anim@": (0, 0, 0)}},
    wall={0: {"Anim*": (.3, .3, .3)}, .4: {"Anim*": (1.14, 1.14, 1.14)}, .7: {"Anim*": (.95, .95, .95)}, 1: {"Anim*": (1, 1, 1)}},
    ceiling={0: {"Anim*": (.7, .1, .7)}, .4: {"Anim*": (.95, 1.22, .95)}, .7: {"Anim*": (1.02, .92, 1.02)}, 1: {"Anim*": (1, 1, 1)}})


def shape(name):
    make, joints, _, _, landing = THINGS[name]
    m = Clay(name, dict(Anim=("", (0, 0, 0)), **{k: (p[1], p[0]) if len(p) == 2 else ("Anim", p) for k, p in joints.items()}))
    seconds, poses = make(m)
    m.clip("LoadAnim", .8, landing, loop=False)
    m.clip("Tap", seconds, {0: {}, **poses}, loop=False)
    return m


def write(m, path, triangles):
    """Writes each part as a node with a mesh of its own. They are simplified and shaded together."""
    v, c, owner, parts = np.vstack(m.v), np.vstack(m.c), [next(iter(w), "Anim") for w in sum(m.w, [])], {}
    size = np.zeros(len(v), int)                            # number of triangles in a vertex's connected part
    bits = islands(len(v), m.f); which = np.zeros(len(v), int)
    for i, bit in enumerate(bits): which[bit] = i
    for f in m.f: size[which[f[0]]] += len(f) - 2
    plain = size[which] <= 14                               # boards and bars can't lose any triangles
    spare = triangles - sum(len(f) - 2 for f in m.f if plain[f[0]]); count = sum(len(f) - 2 for f in m.f if not plain[f[0]])
    for bone in m.joints:
        for light in (True, False):
            mine = [f for f in m.f if owner[f[0]] == bone and plain[f[0]] == light]
            if not mine: continue
            used = np.unique(np.concatenate(mine)); new = np.zeros(len(v), int); new[used] = np.arange(len(used))
            part = Clay(bone); part._put(v[used], [new[f].tolist() for f in mine], c[used], [{}] * len(used))
            parts.setdefault(bone, Clay(bone)).place(part if light else slim(part, max(12, round(spare * sum(len(f) - 2 for f in mine) / count))))
    whole = Clay("Whole")
    for bone, part in parts.items():
        if not bone.startswith("Glow"): whole.place(part)
    colors, start, file = whole.shade(rays=40, reach=.6, floor=True)[0], 0, Glb(m.name)
    for bone, (parent, at) in m.joints.items():
        above, part = file.joints[parent] if parent else 0, parts.get(bone)
        if part:
            glows = bone.startswith("Glow")
            shown = np.vstack(part.c) if glows else colors[start:start + part.count]
            start += 0 if glows else part.count
            p, tri, n, color = bare(np.vstack(part.v) - np.array(at), part.f, shown)
            node = file.mesh(bone, p, n, np.column_stack([color, np.ones(len(color))]), tri, ("Self-Illumin/Diffuse" if glows else "Clay",), parent=above)
        else: node = file.node(bone, above)
        place = AXES @ (np.array(at) - np.array(m.joints[parent][1] if parent else (0, 0, 0)))
        if np.abs(place).max() > 1e-6: file.json["nodes"][node]["translation"] = [round(float(x), 5) for x in place]
        file.joints[bone] = node
    for name, tracks in m.tracks.items(): file.clip(name, FPS, tracks)
    file.save(path)
    return sum(len(f) - 2 for part in parts.values() for f in part.f), os.path.getsize(path)


def legs(m, xs, ys, h, r=.09, color=BEAM):
    for x in xs:
        for y in ys: m.lathe([(r * .8, 0), (r, h * .5), (r * 1.1, h)], color, (x, y, 0), sides=7, steps=1, fade=.1)


def upright(m, outline, thick, color, at, **kw):
    """Adds a plate with its front at `at`, drawn as seen from there."""
    return m.slab(outline, thick, color, (at[0], at[1] + thick, at[2]), rot=(90, 0, 0), **{"steps": 1, "r": .05, "round_steps": 2, "fade": .1, **kw})


# ---- beds and seats
@thing(640, (-18, 20), Blanket=(.45, 0, .75), Pillow=(-1.0, 0, .85))
def cosy_bed(m):
    m.box((0, 0, .42), (2.9, 1.6, .34), PINE, r=.08, n=3)
    m.box((0, 0, .68), (2.7, 1.46, .3), "white", r=.12, n=5, fade=0)
    for x, h in ((-1.45, 1.6), (1.45, 1.0)):
        m.box((x, 0, h / 2 + .1), (.2, 1.7, h), PINE, r=.1, n=5, fade=.15)
        m.ball((x, -.72, h + .12), (.26, .26, .26), "yellow", n=4, fade=0)
        m.ball((x, .72, h + .12), (.26, .26, .26), "yellow", n=4, fade=0)
    m.box((.42, -.02, .8), (1.9, 1.66, .3), "blue", r=.13, n=7, bone="Blanket", fade=.15); m.box((-.5, -.02, .86), (.34, 1.68, .26), "white", r=.12, n=5, bone="Blanket", fade=0)
    for x, y in ((.1, -.4), (.7, -.35), (1.1, .1), (.35, .3)): m.ball((x, y, .945), (.24, .24, .03), "FFE27A", n=4, bone="Blanket", fade=0)
    for x, z in ((0, .72), (.55, .72), (1.05, .72)): m.ball((x, -.85, z), (.22, .03, .22), "FFE27A", n=4, bone="Blanket", fade=0)
    m.box((-1.02, 0, .93), (.6, 1.1, .28), "FFF3D0", r=.13, n=7, bone="Pillow", fade=0)
    return 1.1, {.2: {"Blanket*": (1.04, 1.5, 1.04), "Pillow@": (0, .0, 0)}, .4: {"Blanket*": (1, .8, 1), "Pillow@": (0, .5, 0), "Pillow": (0, 0, 16)},
                .6: {"Blanket*": (1, 1.1, 1), "Pillow@": (0, 0, 0), "Pillow": (0, 0, -4)}, 1: {"Blanket*": (1, 1, 1), "Pillow": (0, 0, 0)}}


@thing(440, (-16, 14), CushionL=(-.62, -.1, .62), CushionR=(.62, -.1, .62))
def sofa(m):
    m.box((0, .05, .36), (2.7, 1.1, .4), "teal", r=.12, n=5)
    m.box((0, .45, .95), (2.7, .4, 1.1), "teal", r=.18, n=7)
    for s in (1, -1): m.box((s * 1.38, 0, .62), (.42, 1.2, .85), "2FC2BF", r=.2, n=7)
    for s, b in ((-1, "CushionL"), (1, "CushionR")):
        m.box((s * .6, -.1, .66), (1.16, .9, .3), "4FD3CF", r=.13, n=7, bone=b, fade=.1)
        m.box((s * .62, .2, 1.08), (.62, .26, .6), ("yellow", "pink")[s > 0], r=.12, n=7, rot=(-14, 0, s * -6), bone=b, fade=.1)
    legs(m, (-1.2, 1.2), (-.35, .4), .18)
    return .9, {.15: {"CushionL*": (1.05, .6, 1.05)}, .35: {"CushionL*": (1, 1.25, 1), "CushionL@": (0, .1, 0), "CushionR*": (1.05, .6, 1.05)},
                .6: {"CushionL*": (1, .95, 1), "CushionL@": (0, 0, 0), "CushionR*": (1, 1.25, 1), "CushionR@": (0, .1, 0)},
                1: {"CushionL*": (1, 1, 1), "CushionR*": (1, 1, 1), "CushionR@": (0, 0, 0)}}


@thing(300, (-28, 14), Seat=(0, 0, 0))
def stool(m):
    legs(m, (-.24, .24), (-.22, .24), .6, .06)
    m.lathe([(.34, .56), (.42, .6), (.42, .68), (.34, .74), (0, .76)], "orange", sides=14, steps=1, bone="Seat", fade=0)
    for x in (-.26, .26): m.box((x, .32, 1.0), (.1, .1, .75), BEAM, r=.04, n=3, bone="Seat")
    m.box((0, .32, 1.3), (.78, .12, .34), "orange", r=.055, n=5, bone="Seat", fade=0)
    return .8, {.2: {"Anim": (0, 0, 12)}, .5: {"Anim": (0, 0, -9)}, .75: {"Anim": (0, 0, 4)}, 1: {"Anim": (0, 0, 0)}}


@thing(440, (-20, 18), Bowl=(0, 0, .98), Apple=((.1, -.08, 1.2), "Bowl"))
def dining_table(m):
    m.lathe([(.9, .84), (1.0, .88), (1.0, .94), (.9, .98), (0, .98)], PINE, sides=22, steps=1, fade=0)
    m.add([(x, y, 1.0) for x, y in disc(16, .62)], [list(range(16))], "white", fade=0)
    m.lathe([(.5, 0), (.46, .08), (.12, .2), (.1, .6), (.3, .86)], BEAM, sides=10, steps=2)
    m.lathe([(.16, 1.0), (.3, 1.08), (.4, 1.24), (.36, 1.24), (.25, 1.12), (0, 1.1)], "sky", sides=14, steps=1, bone="Bowl", fade=.1)
    for x, y, c in ((-.14, -.06, "orange"), (.02, .12, "yellow"), (-.08, .1, "lime")): m.ball((x, y, 1.25), (.24, .24, .24), c, n=4, bone="Bowl", fade=.1)
    m.ball((.12, -.08, 1.27), (.25, .25, .24), "red", n=4, bone="Apple", fade=.1); m.tube([(.12, -.08, 1.38), (.15, -.08, 1.46)], .018, "cocoa", sides=4, steps=1, bone="Apple")
    return .9, {.2: {"Bowl*": (1.08, .8, 1.08)}, .45: {"Bowl@": (0, .16, 0), "Bowl*": (1, 1.05, 1), "Apple@": (0, .4, 0), "Apple": (0, 180, 0)},
                .72: {"Bowl@": (0, 0, 0), "Apple@": (0, 0, 0), "Apple": (0, 360, 0)}, 1: {"Bowl*": (1, 1, 1)}}


# ---- lamps
@thing(360, (-14, 8), Shade=(0, 0, 2.0), Glow=((0, 0, 2.2), "Shade"), Cord=((.2, -.16, 2.0), "Shade"))
def floor_lamp(m):
    m.lathe([(.38, 0), (.4, .05), (.32, .1), (.07, .14), (.055, 2.1)], "teal", sides=14, steps=1, fade=.1)
    m.lathe([(.5, 1.9), (.5, 1.96), (.3, 2.55), (.26, 2.55)], "yellow", sides=16, steps=1, bone="Shade", fade=.1)
    m.lathe([(.0, 1.98), (.42, 2.0), (.25, 2.5), (0, 2.52)], GLOW, sides=14, steps=1, bone="Glow", fade=0)
    m.tube([(.2, -.16, 2.0), (.2, -.16, 1.62)], .012, "ink", sides=4, steps=1, bone="Cord"); m.ball((.2, -.16, 1.58), (.1, .1, .1), "red", n=3, bone="Cord")
    return 1.6, {.08: {"Cord@": (0, -.16, 0)}, .16: {"Cord@": (0, 0, 0), "Shade": (0, 0, 6), "Glow*": (1, 1, 1)}, .2: {"Glow*": (1.28, 1.12, 1.28)}, .3: {"Shade": (0, 0, -4)},
                .45: {"Shade": (0, 0, 0)}, .9: {"Glow*": (1.28, 1.12, 1.28)}, 1: {"Glow*": (1, 1, 1)}}


@thing(300, (-14, -12), "ceiling", Swing=(0, 0, 0), Glow=((0, 0, -.95), "Swing"))
def ceiling_lamp(m):
    m.lathe([(0, -.1), (.2, -.08), (.22, 0)], CREAM, sides=12, steps=1, fade=0)
    m.tube([(0, 0, 0), (0, 0, -.62)], .022, "ink", sides=5, steps=1, bone="Swing")
    m.lathe([(.52, -1.02), (.55, -1.0), (.4, -.74), (.14, -.6), (0, -.58)], "red", sides=26, steps=1, bone="Swing", fade=0)
    m.lathe([(.5, -1.01), (.36, -.78), (0, -.7)][::-1], "FFD9A0", sides=26, steps=1, bone="Swing", fade=0, ends=False)
    m.ball((0, 0, -.96), (.34, .34, .34), GLOW, n=4, bone="Glow", fade=0)
    return 1.8, {.15: {"Swing": (0, 0, 16), "Glow*": (1.3, 1.3, 1.3)}, .38: {"Swing": (0, 0, -12)}, .6: {"Swing": (0, 0, 7)}, .8: {"Swing": (0, 0, -3), "Glow*": (1.3, 1.3, 1.3)},
                1: {"Swing": (0, 0, 0), "Glow*": (1, 1, 1)}}


# ---- bathroom
@thing(700, (-18, 22), Duck=(-.3, -.1, .95), Foam=(.3, 0, .9))
def bath_tub(m):
    v = [(.95, .16), (1.16, .3), (1.26, .86), (1.34, .92), (1.3, 1.0), (1.2, .98), (1.12, .84), (0, .8)]
    m.lathe(v, "white", sides=24, steps=1, oval=.56, fade=.12)
    for x in (-.85, .85):
        for y in (-.42, .42): m.ball((x, y, .12), (.26, .26, .26), "yellow", n=4)
    for k, (x, y, r) in enumerate(((.75, -.1, .4), (.45, .25, .42), (.35, -.3, .4), (.05, .05, .36), (.8, .2, .3), (-.15, -.35, .28), (-.8, .15, .34), (-.6, -.3, .26))):
        m.ball((x, y, .9 + .05 * (k % 3)), (r, r, r * .8), ("EAF7FF", "D5EEFC")[k % 2], n=4, bone="Foam", fade=0)
    m.ball((-.3, -.14, 1.04), (.42, .32, .28), "yellow", n=5, bone="Duck"); m.ball((-.44, -.16, 1.25), (.26, .25, .25), "yellow", n=5, bone="Duck")
    m.ball((-.6, -.18, 1.22), (.15, .13, .06), "orange", n=3, bone="Duck", fade=0)
    m.ball((-.5, -.28, 1.29), (.045, .03, .055), "ink", n=2, bone="Duck", fade=0)
    m.tube([(1.28, .1, .7), (1.36, .1, 1.34), (1.1, .06, 1.45), (1.02, .04, 1.28)], .06, "stone", sides=7, steps=2, fade=0); m.ball((1.34, .1, 1.46), (.16, .16, .14), "sky", n=3)
    return 1.5, {.2: {"Duck@": (0, .34, 0), "Duck": (0, 120, 14), "Foam*": (1.05, 1.35, 1.05)}, .45: {"Duck@": (0, -.05, 0), "Duck": (0, 250, -10), "Foam*": (1, .9, 1)},
                .65: {"Duck@": (0, .08, 0), "Duck": (0, 340, 6), "Foam*": (1, 1.08, 1)}, 1: {"Duck@": (0, 0, 0), "Duck": (0, 360, 0), "Foam*": (1, 1, 1)}}


@thing(340, (-18, 10), Water=(0, -.12, 1.28), Handle=(0, .14, 1.38))
def washbasin(m):
    m.lathe([(.3, 0), (.2, .12), (.16, .6), (.3, .82)], "white", (0, .1, 0), sides=12, steps=1, fade=.15)
    m.lathe([(.3, .8), (.54, .98), (.6, 1.08), (.54, 1.1), (.4, .98), (0, .94)], "white", (0, 0, 0), sides=18, steps=1, oval=.8, fade=.1)
    m.tube([(0, .3, 1.0), (0, .3, 1.34), (0, .1, 1.42), (0, -.1, 1.36), (0, -.12, 1.28)], .05, "stone", sides=7, steps=2, fade=0)
    m.ball((0, .3, 1.42), (.2, .12, .1), "red", n=4, bone="Handle", fade=0)
    m.tube([(0, -.12, 1.3), (0, -.12, 1.25)], .035, "7CCBF5", sides=6, steps=1, bone="Water", fade=0)
    upright(m, disc(18, .5), .08, "yellow", (0, .62, 2.2)); upright(m, disc(18, .41), .03, "D9F3FC", (0, .585, 2.2), r=.01, fade=.2)
    return 1.3, {.1: {"Handle": (0, 60, 0), "Water*": (1, 1, 1)}, .2: {"Water*": (1, 6, 1)}, .75: {"Water*": (1, 6, 1), "Handle": (0, 60, 0)}, .85: {"Water*": (1, 1, 1)},
                1: {"Handle": (0, 0, 0)}}


@thing(320, (-24, 16), Lid=(0, .22, .72))
def toilet(m):
    m.lathe([(.3, 0), (.26, .14), (.3, .4), (.46, .6), (.46, .66), (.34, .66), (.26, .5), (0, .42)], "white", (0, -.16, 0), sides=16, steps=1, fade=.1)
    m.box((0, .42, .92), (.9, .34, .74), "white", r=.1, n=5, fade=.1); m.ball((.22, .42, 1.32), (.16, .16, .1), "yellow", n=4, fade=0)
    m.lathe([(.48, 0), (.49, .05), (.44, .09), (0, .1)], "sky", (0, -.17, .67), sides=16, steps=1, bone="Lid", fade=0)
    return 1.2, {.25: {"Lid": (-82, 0, 0)}, .35: {"Lid": (-74, 0, 0)}, .7: {"Lid": (-78, 0, 0), "Anim*": (1, 1, 1)}, .82: {"Lid": (0, 0, 0), "Anim*": (1.03, .95, 1.03)},
                .9: {"Lid": (-9, 0, 0)}, 1: {"Lid": (0, 0, 0), "Anim*": (1, 1, 1)}}


# ---- storage
@thing(480, (-18, 10), DoorL=(-.78, -.4, .3), DoorR=(.78, -.4, .3))
def wardrobe(m):
    for x in (-.8, .8): m.box((x, 0, 1.36), (.1, .8, 2.3), PINE, r=.04, n=3)
    for z in (.24, 2.5): m.box((0, 0, z), (1.8, .9, .16), PINE, r=.06, n=3, fade=0)
    m.box((0, .36, 1.36), (1.6, .06, 2.2), "8A5A38", r=.02, n=1, fade=0); m.tube([(-.76, 0, 2.2), (.76, 0, 2.2)], .03, "stone", sides=5, steps=1)
    for x, c in ((-.5, "red"), (-.17, "yellow"), (.17, "lime"), (.5, "purple")): m.box((x, .05, 1.62), (.24, .5, 1.0), c, r=.09, n=3, taper=.7, fade=.2)
    m.ball((-.3, 0, .58), (.5, .5, .46), "tan", n=5); m.ball((-.3, -.06, .92), (.38, .36, .36), "tan", n=5); m.box((.35, 0, .5), (.5, .5, .36), "teal", r=.06, n=3)
    for s, b in ((-1, "DoorL"), (1, "DoorR")):
        m.box((s * .4, -.42, 1.36), (.78, .09, 2.08), "sky", r=.04, n=3, bone=b, fade=.1); m.box((s * .4, -.47, 1.82), (.54, .03, .9), "BFE9FB", r=.012, n=3, bone=b, fade=0)
        m.box((s * .4, -.47, .84), (.54, .03, .7), "BFE9FB", r=.012, n=3, bone=b, fade=0)
        m.ball((s * .1, -.5, 1.3), (.1, .1, .1), "yellow", n=3, bone=b, fade=0)
    legs(m, (-.7, .7), (-.3, .3), .18)
    return 1.9, {.2: {"DoorL": (0, 112, 0), "DoorR": (0, -112, 0)}, .28: {"DoorL": (0, 102, 0), "DoorR": (0, -102, 0)}, .75: {"DoorL": (0, 104, 0), "DoorR": (0, -104, 0)},
                .92: {"DoorL": (0, 0, 0), "DoorR": (0, 0, 0)}, .96: {"DoorL": (0, 5, 0), "DoorR": (0, -5, 0)}, 1: {"DoorL": (0, 0, 0), "DoorR": (0, 0, 0)}}


@thing(600, (-18, 10), Book=(-.24, -.1, 1.28), Bear=(.4, 0, 2.32))
def bookshelf(m):
    for x in (-.8, .8): m.box((x, 0, 1.15), (.1, .5, 2.3), "white", r=.02, n=1, fade=.1)
    for z in (.12, .86, 1.6, 2.28): m.box((0, 0, z), (1.66, .54, .1), "white", r=.02, n=1, fade=0)
    m.box((0, .22, 1.2), (1.6, .05, 2.2), "FFD9A8", r=.02, n=1, fade=0)
    k = 0
    for z in (.17, .91, 1.65):
        x = -.72
        while x < .62:
            w, h = .13 + .05 * (k * 7 % 3), .42 + .06 * (k * 5 % 4); c = ("red", "yellow", "teal", "purple", "orange", "blue", "lime", "pink")[k * 3 % 8]
            if not (z == .91 and -.36 < x < -.1) and not (z == .17 and x > .1): m.box((x + w / 2, -.02, z + h / 2), (w - .015, .36, h), c, r=.02, n=1, fade=.1)
            x += w; k += 1
    m.ball((.42, -.02, .38), (.4, .4, .4), "red", n=4); m.box((-.24, -.04, 1.16), (.15, .38, .5), "FF5F8D", r=.02, n=1, bone="Book", fade=.1)
    m.ball((.4, 0, 2.52), (.36, .32, .4), "tan", n=5, bone="Bear"); m.ball((.4, -.03, 2.83), (.32, .3, .3), "tan", n=5, bone="Bear")
    for s in (1, -1):
        m.ball((.4 + s * .13, 0, 2.98), (.13, .09, .13), "tan", n=3, bone="Bear")
        m.ball((.4 + s * .06, -.175, 2.87), (.035, .02, .045), "ink", n=2, bone="Bear", fade=0)
        m.ball((.4 + s * .17, -.08, 2.4), (.16, .24, .14), "tan", n=3, bone="Bear")
    m.ball((.4, -.17, 2.79), (.14, .09, .1), "FFE9C4", n=3, bone="Bear", fade=0)
    return 1.3, {.2: {"Book@": (0, 0, .24), "Bear*": (1.1, .75, 1.1)}, .4: {"Book": (14, 0, 0), "Bear@": (0, .34, 0), "Bear*": (1, 1.1, 1)},
                .6: {"Book": (14, 0, 0), "Book@": (0, 0, .24), "Bear@": (0, 0, 0), "Bear*": (1.08, .85, 1.08)}, .85: {"Book": (0, 0, 0), "Book@": (0, 0, 0)}, 1: {"Bear*": (1, 1, 1)}}


@thing(340, (-24, 18), Lid=(0, .38, .74), Ball=(.2, 0, .5))
def toy_chest(m):
    m.box((0, 0, .42), (1.3, .84, .66), "red", r=.08, n=5); m.box((0, -.4, .42), (.9, .06, .36), "FF8A80", r=.02, n=3, fade=0)
    m.slab([(x * .15, z * .15) for x, z in star_shape(1)], .04, "yellow", (0, -.42, .42), rot=(90, 0, 0), steps=1, r=.01, fade=0)
    m.box((0, 0, .8), (1.38, .92, .18), "yellow", r=.08, n=5, bone="Lid", fade=0); m.ball((.2, 0, .5), (.42, .42, .42), "blue", n=5, bone="Ball", fade=.1)
    legs(m, (-.5, .5), (-.28, .28), .12)
    return 1.6, {.15: {"Lid": (-95, 0, 0), "Ball@": (0, .1, 0)}, .38: {"Ball@": (0, 1.15, 0), "Ball": (180, 0, 0)}, .6: {"Ball@": (0, 0, 0), "Ball": (360, 0, 0), "Lid": (-95, 0, 0)},
                .78: {"Lid": (0, 0, 0)}, .86: {"Lid": (-10, 0, 0)}, 1: {"Lid": (0, 0, 0)}}


# ---- kitchen
@thing(580, (-18, 14), Kettle=(.28, -.05, 1.12), Lid=((.28, -.05, 1.5), "Kettle"), Steam=((.28, -.05, 1.36), "Kettle"), Glow=(0, -.41, .5))
def stove(m):
    m.box((0, 0, .56), (1.2, .9, 1.0), "white", r=.09, n=5, fade=.1); m.box((0, 0, 1.08), (1.26, .96, .1), "8FA3C4", r=.04, n=3, fade=0)
    for x in (-.3, .28): m.lathe([(.24, 0), (.22, .04), (0, .045)], "ink", (x, -.05, 1.12), sides=12, steps=1, fade=0)
    for k, x in enumerate((-.42, -.14, .14, .42)): m.ball((x, -.47, .92), (.14, .1, .14), ("red", "yellow", "teal", "orange")[k], n=4, fade=0)
    upright(m, rounded(.92, .56, .1), .05, "8FA3C4", (0, -.5, .48)); upright(m, rounded(.72, .38, .08), .03, "FFC46B", (0, -.52, .48), r=.01, bone="Glow", fade=0)
    m.tube([(-.36, -.56, .82), (.36, -.56, .82)], .03, "stone", sides=5, steps=1)
    m.lathe([(.26, 1.16), (.3, 1.22), (.27, 1.4), (.16, 1.5), (0, 1.52)], "red", (.28, -.05, 0), sides=14, steps=1, bone="Kettle", fade=.15)
    m.tube([(.04, -.05, 1.28), (-.12, -.05, 1.36), (-.17, -.05, 1.5)], (.07, .05, .04), "red", sides=7, steps=2, bone="Kettle", fade=0)
    m.tube([(.1, -.05, 1.5), (.16, -.05, 1.74), (.4, -.05, 1.74), (.46, -.05, 1.5)], .03, "ink", sides=5, steps=2, bone="Kettle", fade=0)
    m.lathe([(.15, 1.5), (.12, 1.55), (0, 1.56)], "yellow", (.28, -.05, 0), sides=10, steps=1, bone="Lid", fade=0); m.ball((.28, -.05, 1.59), (.09, .09, .08), "ink", n=3, bone="Lid")
    for x, y, z, r in ((.26, -.05, 1.32, .14), (.34, -.02, 1.36, .12), (.22, -.08, 1.38, .1)): m.ball((x, y, z), (r, r, r), "FFFFFF", n=3, bone="Steam", fade=0)
    return 1.6, {.12: {"Kettle": (0, 0, 5), "Lid@": (0, .06, 0)}, .2: {"Kettle": (0, 0, -5), "Lid@": (0, .01, 0), "Steam@": (-.45, .3, 0), "Steam*": (1.4, 1.4, 1.4)},
                .3: {"Kettle": (0, 0, 5), "Lid@": (0, .1, 0)}, .4: {"Kettle": (0, 0, -5), "Lid@": (0, 0, 0)},
                .5: {"Kettle": (0, 0, 4), "Lid@": (0, .08, 0), "Steam@": (-.5, .95, 0), "Steam*": (2.6, 2.6, 2.6)}, .62: {"Kettle": (0, 0, 0), "Lid@": (0, 0, 0)},
                .7: {"Steam@": (-.5, 1.3, 0), "Steam*": (.05, .05, .05)}, .72: {"Steam@": (0, 0, 0)}, 1: {"Steam*": (1, 1, 1), "Steam@": (0, 0, 0)}}


@thing(480, (-22, 12), Door=(-.56, -.42, .3), Glow=(0, .2, 1.2))
def fridge(m):
    for x in (-.57, .57): m.box((x, 0, 1.2), (.1, .86, 2.2), "8EDCC8", r=.045, n=3, fade=.1)
    for z in (.16, 2.28): m.box((0, 0, z), (1.24, .88, .16), "8EDCC8", r=.07, n=3, fade=0)
    m.box((0, .4, 1.2), (1.1, .06, 2.1), "white", r=.02, n=1, fade=0); m.box((0, .34, 1.2), (1.02, .03, 2.0), "F4FBFF", r=.01, n=1, bone="Glow", fade=0)
    for z in (.82, 1.42): m.box((0, .02, z), (1.04, .66, .05), "white", r=.02, n=1, fade=0)
    m.box((-.3, -.05, 1.0), (.24, .24, .34), "white", r=.04, n=1, fade=0); m.box((-.3, -.05, 1.0), (.25, .25, .12), "blue", r=.03, n=1, fade=0)
    m.ball((.14, -.05, .96), (.26, .26, .25), "red", n=4); m.ball((.38, 0, .96), (.24, .24, .23), "lime", n=4)
    m.box((0, 0, 1.56), (.6, .4, .2), "yellow", r=.04, n=3); m.lathe([(.3, 0), (.3, .2), (0, .22)], "pink", (0, 0, .26), sides=12, steps=1, fade=.1)
    m.ball((0, 0, .52), (.13, .13, .13), "red", n=3)
    m.box((0, -.46, 1.22), (1.2, .12, 2.16), "8EDCC8", r=.055, n=5, bone="Door", fade=.08); m.box((.4, -.56, 1.45), (.07, .08, .6), "stone", r=.03, n=3, bone="Door", fade=0)
    for x, z, c in ((-.2, 1.8, "red"), (.02, 1.66, "yellow"), (-.3, 1.45, "purple")): m.ball((x, -.53, z), (.15, .05, .15), c, n=4, bone="Door", fade=0)
    return 1.8, {.2: {"Door": (0, 116, 0)}, .28: {"Door": (0, 106, 0)}, .75: {"Door": (0, 108, 0)}, .9: {"Door": (0, 0, 0), "Anim*": (1, 1, 1)},
                .95: {"Anim*": (1.02, .98, 1.02), "Door": (0, 3, 0)}, 1: {"Door": (0, 0, 0), "Anim*": (1, 1, 1)}}


# ---- wall decorations
@thing(460, (-14, 4), "wall", Pendulum=(0, -.1, -.34), Bird=(0, -.1, .5), Hatch=(-.16, -.27, .5), Hand=(0, -.3, -.02))
def cuckoo_clock(m):
    upright(m, [(-.5, -.45), (.5, -.45), (.5, .4), (0, .85), (-.5, .4)], .26, PINE, (0, -.26, 0))
    for s in (1, -1): m.box((s * .32, -.15, .68), (.92, .42, .12), "red", r=.055, n=3, rot=(0, s * 42, 0), fade=0)
    m.lathe([(.34, 0), (.34, .05), (0, .06)], "white", (0, -.25, -.02), rot=(90, 0, 0), sides=18, steps=1, fade=0)
    for k in range(12): a = k * math.pi / 6; m.ball((math.sin(a) * .27, -.31, math.cos(a) * .27 - .02), (.04, .02, .04) if k % 3 else (.06, .025, .06), "navy", n=2, fade=0)
    m.tube([(0, -.33, -.02), (0, -.33, .2)], .022, "ink", sides=4, steps=1, bone="Hand"); m.tube([(0, -.32, -.02), (.12, -.32, .05)], .026, "red", sides=4, steps=1, fade=0)
    m.tube([(0, -.1, -.4), (0, -.1, -.84)], .02, BEAM, sides=4, steps=1, bone="Pendulum"); m.ball((0, -.1, -.9), (.22, .08, .22), "yellow", n=4, bone="Pendulum", fade=0)
    m.ball((0, -.08, .5), (.18, .24, .2), "sky", n=4, bone="Bird"); m.ball((0, -.21, .49), (.07, .1, .05), "orange", n=3, bone="Bird", fade=0)
    m.box((0, -.28, .5), (.32, .05, .32), "teal", r=.02, n=3, bone="Hatch", fade=0)
    out, back = {"Bird@": (0, .02, .42)}, {"Bird@": (0, 0, .26)}
    return 2.2, {.06: {"Hatch": (0, -118, 0), "Bird@": (0, 0, 0), "Pendulum": (0, 0, 18)}, .16: {**out, "Hand": (0, 0, -90)}, .26: {**back, "Pendulum": (0, 0, -18)}, .36: out,
                .46: {**back, "Pendulum": (0, 0, 18)}, .56: {**out, "Hand": (0, 0, -360)}, .68: {"Bird@": (0, 0, 0), "Hatch": (0, -118, 0), "Pendulum": (0, 0, -14)},
                .78: {"Hatch": (0, 0, 0)}, .88: {"Pendulum": (0, 0, 7)}, 1: {"Pendulum": (0, 0, 0)}}


@thing(420, (-10, 6), "wall", CurtainL=(-.82, -.16, .7), CurtainR=(.82, -.16, .7), GlowSky=(0, -.04, 0))
def curtain_window(m):
    upright(m, rounded(1.36, 1.22, .04), .02, "9ADBFA", (0, -.05, 0), r=.004, bone="GlowSky", fade=.1)
    m.ball((.34, -.06, .3), (.26, .02, .26), "yellow", n=4, bone="GlowSky", fade=0)
    for x, z, r in ((-.3, .08, .22), (-.14, .12, .26), (0, .06, .2)): m.ball((x, -.06, z), (r, .02, r * .7), "white", n=3, bone="GlowSky", fade=0)
    for x, w in ((-.7, .14), (0, .07), (.7, .14)): m.box((x, -.06, 0), (w, .12, 1.36), "white", r=.02, n=1, fade=0)
    for z, h in ((-.64, .14), (0, .07), (.64, .14)): m.box((0, -.056, z), (1.5, .112, h), "white", r=.02, n=1, fade=0)
    m.box((0, -.17, .78), (2.1, .07, .07), PINE, r=.02, n=1, fade=0); m.box((0, -.14, -.76), (1.7, .26, .1), "white", r=.04, n=1, fade=0)
    for s, b in ((-1, "CurtainL"), (1, "CurtainR")):
        for k in range(3):
            m.tube([(s * (.88 - k * .13), -.17, .76), (s * (.88 - k * .12), -.18, 0), (s * (.9 - k * .12), -.17, -.72)], (.08, .07, .09), ("FF8DB0", "F5719B")[k % 2], sides=6, steps=1, bone=b, fade=.1)
    shut, wide = (2.5, 1, 1), (1, 1, 1)
    return 1.7, {.22: {"CurtainL*": shut, "CurtainR*": shut}, .5: {"CurtainL*": shut, "CurtainR*": shut}, .75: {"CurtainL*": (.85, 1, 1), "CurtainR*": (.85, 1, 1)},
                1: {"CurtainL*": wide, "CurtainR*": wide}}


@thing(320, (-10, 4), "wall", Frame=(0, 0, .5), Sun=((.2, -.08, .1), "Frame"))
def wall_picture(m):
    upright(m, rounded(1.3, 1.0, .1), .08, "yellow", (0, -.08, 0), bone="Frame"); upright(m, rounded(1.08, .78, .04), .02, "BFEAFB", (0, -.095, 0), r=.004, bone="Frame", fade=0)
    m.ball((.24, -.1, .12), (.26, .025, .26), "orange", n=4, bone="Sun", fade=0)
    hills = [(-.52, 0), (.52, 0), (.52, .12), (.3, .2), (.08, .12), (-.2, .28), (-.42, .24), (-.52, .14)]
    upright(m, hills, .015, "5CBF4E", (0, -.115, -.37), steps=3, r=.003, bone="Frame", fade=0)
    return 1.2, {.2: {"Frame": (0, 0, 12), "Sun@": (0, .1, 0)}, .45: {"Frame": (0, 0, -9), "Sun@": (0, -.12, 0)}, .7: {"Frame": (0, 0, 5), "Sun@": (0, .04, 0)},
                1: {"Frame": (0, 0, 0), "Sun@": (0, 0, 0)}}


# ---- floor decorations
@thing(260, (-10, 40))
def star_rug(m):
    m.lathe([(1.3, .0), (1.32, .03), (1.25, .05), (0, .05)], "purple", sides=26, steps=1, oval=.62, fade=0)
    m.lathe([(1.08, .04), (1.06, .06), (0, .06)], "C9A6F5", sides=24, steps=1, oval=.6, fade=0)
    m.slab([(x * .62, y * .4) for x, y in star_shape(1)], .02, "yellow", (0, -.02, .055), steps=1, r=.005, fade=0)
    return 1.5, {.2: {"Anim@": (0, .4, 0), "Anim": (0, 0, 7)}, .4: {"Anim@": (0, .5, 0), "Anim": (0, 0, -7)}, .6: {"Anim@": (0, .4, 0), "Anim": (0, 0, 5)},
                .85: {"Anim@": (0, 0, 0), "Anim": (0, 0, 0)}, 1: {"Anim@": (0, 0, 0)}}


@thing(380, (-14, 10), Leaves=(0, 0, .6), Flower=((0, 0, 1.5), "Leaves"))
def potted_plant(m):
    m.lathe([(.26, 0), (.36, .5), (.42, .52), (.42, .64), (.34, .64), (0, .58)], "orange", sides=14, steps=1, fade=.15)
    for k in range(7):
        a = k * 2.4; d = np.array((math.cos(a), math.sin(a), 0)); h = .75 + .2 * (k % 3)
        m.tube([(0, 0, .55), d * .26 + (0, 0, .6 + h * .6), d * .52 + (0, 0, .6 + h * .9), d * .72 + (0, 0, .6 + h * .72)], (.03, .13, .14, .02), ("green", "leaf")[k % 2], sides=6, steps=2, flat=.35, bone="Leaves", fade=.3)
    m.tube([(0, 0, .6), (0, -.02, 1.55)], .025, "leaf", sides=5, steps=1, bone="Leaves")
    for k in range(6): a = k * math.pi / 3; m.ball((math.cos(a) * .15, -.04, 1.66 + math.sin(a) * .15), (.2, .09, .2), "pink", n=3, bone="Flower", fade=0)
    m.ball((0, -.08, 1.66), (.17, .12, .17), "yellow", n=3, bone="Flower", fade=0)
    return 1.4, {.18: {"Leaves": (0, 0, 9), "Flower*": (.5, .5, .5)}, .4: {"Leaves": (0, 0, -8), "Flower*": (1.4, 1.4, 1.4), "Flower": (0, 0, 60)},
                .65: {"Leaves": (0, 0, 5), "Flower*": (.95, .95, .95)}, 1: {"Leaves": (0, 0, 0), "Flower*": (1, 1, 1), "Flower": (0, 0, 0)}}


@thing(340, (-16, 26), Cushion=(0, 0, .18), WumbleSleep=(0, -.05, .34))
def pet_basket(m):
    m.lathe([(.72, 0), (.8, .12), (.84, .34), (.78, .44), (.68, .42), (.64, .2), (0, .16)], "wood", sides=20, steps=1, oval=.78, fade=.2)
    for k in range(20): a = k * math.pi / 10; m.ball((math.cos(a) * .8, math.sin(a) * .62, .4), (.2, .16, .14), (PINE, BEAM)[k % 2], n=2, rot=(0, 0, math.degrees(a)), fade=0)
    m.ball((0, 0, .26), (1.26, .96, .26), "FF8DB0", n=5, bone="Cushion", fade=.1)
    for x, y in ((-.3, -.1), (.28, .06), (0, -.26), (-.02, .2)): m.ball((x, y, .375 - .12 * (x * x + y * y)), (.14, .14, .03), "FFE1EA", n=3, bone="Cushion", fade=0)
    return .9, {.2: {"Cushion*": (1.02, .6, 1.02)}, .45: {"Cushion*": (.98, 1.6, .98), "Anim*": (1, 1, 1)}, .7: {"Cushion*": (1, .85, 1)}, 1: {"Cushion*": (1, 1, 1)}}


if __name__ == "__main__":
    args = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in [a for a in args if a != "quick"] or THINGS:
        fresh()
        m = shape(name)
        print("made", name, write(m, os.path.join(MODELS, name + ".glb"), THINGS[name][2]), flush=True)
        if "quick" in args: continue
        icon = os.path.join(PICTURES, name + ".png")
        whole = m.build(rays=40, floor=True).object
        whole.data.use_auto_smooth, whole.data.auto_smooth_angle = True, math.radians(50)
        render(icon, [whole], (256, 256), 160, view=THINGS[name][3], lens=85)
        subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "96", icon])
