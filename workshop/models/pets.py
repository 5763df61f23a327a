"""Blender script that makes the four kinds of pets in three ages, and their eggs: blender -b -P pets.py"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from claykit import *
from petmoves import egg_clips, pet_clips

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models/pets/")
SKELETON = dict(
    MainRoot=("", (0, 0, 0)), Root=("MainRoot", (0, .14, .2)), Chest=("Root", (0, .0, .22)), Shoulders=("Chest", (0, -.06, .3)), Neck=("Shoulders", (0, -.1, .35)),
    Look=("Neck", (0, -.1, .35)), Head=("Look", (0, -.1, .35)), Eyes=("Head", (0, -.3, .46)), Shut=("Head", (0, -.3, .46)), Brow=("Head", (0, -.3, .515)),
    Nose=("Head", (0, -.31, .41)), Jaw=("Head", (0, -.3, .37)), EarL=("Head", (.11, -.1, .57)), TipL=("EarL", (.165, -.1, .69)),
    He=("Head", (0, -.13, .53)), She=("Head", (0, -.13, .53)),
    Seat=("Chest", (0, .05, .34)), WingL=("Chest", (.07, .04, .31)), TailA=("Root", (0, .26, .26)), TailB=("TailA", (0, .34, .36)),
    FrontL=("Chest", (.085, -.08, .16)), PawL=("FrontL", (.085, -.09, .07)), BackL=("Root", (.095, .17, .16)), HeelL=("BackL", (.095, .165, .07)))
EARS = dict(paddle=dict(EarL=("Head", (.135, -.09, .535)), TipL=("EarL", (.16, -.09, .56))),      # ear positions of these kinds
    pebble=dict(EarL=("Head", (.14, -.085, .505)), TipL=("EarL", (.22, -.085, .53))))
NAMES = dict(Chest="jChest", Shoulders="jShoulders", Neck="jHead", Look="Head_J", Head="HeadJScale", Seat="AvatarConstraint_J", PawL="LFinger", PawR="RFinger")
LIMBS = dict(PawL=("FrontL", "", "MainRoot", (0, 0, 1), True), HeelL=("BackL", "", "MainRoot", (0, 0, 1), True))
COAT, BELLY, MARKS = "@1", "@2", "@3"


def fluff(center, size, k, r, turn=0):
    """Returns balls spread over an ellipsoid, for a fluffy coat."""
    i = np.arange(k) + .5; z = 1 - 2 * i / k; a = i * 2.399963 + turn
    d = np.column_stack([np.cos(a) * np.sqrt(1 - z * z), np.sin(a) * np.sqrt(1 - z * z), z])
    return [(*(np.array(center) + d_ * np.array(size)), r) for d_ in d]


def face(m, x, z, eye, nose, mouth, cheek, snout=((0, .052, .036),)):
    """Adds eyes, nose and mouth to the front; closed eyes, another mouth and brows are hidden inside the head. snout: (x, width, height) of a nose or
    of nostrils."""
    m.eyes(x, z, eye, bone="Eyes", out=-.002, shut="Shut", arch=-1)
    m.loose |= {"Jaw", "Brow"}
    for s in (1, -1):
        if cheek: m.decal(s * cheek[0], cheek[1], [(math.cos(a) * .03, math.sin(a) * .02) for a in np.arange(8) * math.pi / 4], "blush", out=.007, steps=1, bone="Head")
        m.ribbon([(s * (x - .04), z + .046), (s * (x - .005), z + .062), (s * (x + .032), z + .07)][::s], .022, "ink", out=.009, at=(0, 2 * SHUT, 0), bone="Brow")
    for at, w, h in snout: m.spot(at, nose, (w, .024, h), "ink", sides=8, bone="Nose")
    m.ribbon([(-.045, mouth), (-.03, mouth - .016), (-.012, mouth - .016), (0, mouth + .002), (.012, mouth - .016), (.03, mouth - .016), (.045, mouth)], .013, "ink",
        steps=2, bone="Head")
    m.decal(0, mouth - .026, [(math.cos(a) * .034, math.sin(a) * .027) for a in np.arange(8) * math.pi / 4], "8E2F3C", out=.006, steps=1, at=(0, SHUT, 0), bone="Jaw")
    m.decal(0, mouth - .038, [(math.cos(a) * .02, math.sin(a) * .011) for a in np.arange(6) * math.pi / 3], "blush", out=.01, steps=1, at=(0, SHUT, 0), bone="Jaw")


def paws(m, color, r=.06, sock=None):
    for x, front, back, chain in ((.085, -.08, -.09, ("FrontL", "PawL")), (.095, .17, .165, ("BackL", "HeelL"))):
        if sock: m.tube([(x, front, .18), (x, front, .1)], r * .94, color, sides=7, steps=1, ends=(1, 0), bone=chain, mirror=True, soft=.03)
        m.tube([(x, front, .105 if sock else .18), (x, (front + back) / 2, .1 if sock else .12), (x, back, r)], r, sock or color, sides=7, steps=1,
            ends=(-1 if sock else 0, 2), bone=chain, mirror=True, soft=.03, firm=True)


def tufts(m, brow=.535):
    """Adds hair for both sexes: a curl and stripes on one bone for boys, a bow and a heart on another for girls. The game scales one of the bones to
    zero and the other to one. The bow has colors of its own, or it would merge with the ears."""
    m.loose |= {"He", "She"}; m.folded = {"She"}
    top = m.tree().ray_cast(Vector((0, -.14, 2)), Vector((0, 0, -1)))[0].z - .012
    m.tube([(0, -.14, top), (0, -.155, top + .055), (.012, -.19, top + .07), (.02, -.215, top + .045)], (.034, .032, .024, .008), MARKS, sides=6, steps=1, ends=(0, 1), bone="He")
    m.tube([(.006, -.15, top + .018), (.03, -.152, top + .026), (.056, -.152, top + .036), (.07, -.15, top + .038)], (.01, .022, .036, .034), "red", sides=6, steps=1,
        ends=(0, 1), flat=.6, bone="She", mirror=True)
    m.ball((0, -.16, top + .02), (.034, .034, .036), "yellow", n=1, bone="She")
    for x in (-.034, 0, .034): m.ribbon([(x * 1.2, brow + .026 - abs(x) * .2), (x * .8, brow - .026 + abs(x) * .4)], .026, MARKS, out=.007, bone="He")
    m.decal(0, brow, [(0, -.034), (.036, .006), (.018, .03), (0, .016), (-.018, .03), (-.036, .006)], MARKS, out=.007, steps=1, bone="She")


def hopper(m, age):
    """Woolly pet that flies with its ears."""
    paws(m, BELLY)
    m.cloud(fluff((0, .07, .215), (.125, .17, .09), 20, .09), COAT, n=8, blend=.016, bone=("Root", "Chest"), soft=.08)
    m.cloud(fluff((0, .36, .4), (.055, .055, .07), 10, .062, 1), BELLY, n=5, blend=.005, bone="TailB")
    m.tube([(0, .22, .26), (0, .3, .3), (0, .35, .36)], .04, COAT, sides=6, steps=1, ends=(0, 0), bone=("TailA", "TailB"))
    if age == "grown": m.cloud(fluff((0, -.1, .3), (.13, .1, .06), 14, .07), BELLY, n=6, blend=.016, bone=("Chest", "Shoulders"))
    m.cloud(fluff((0, -.12, .44), (.165, .125, .13), 26, .078, 2), COAT, n=9, blend=.024, bone="Head")
    m.tube([(.1, -.1, .58), (.14, -.1, .65), (.17, -.1, .71), (.19, -.09, .77)], (.06, .064, .058, .03), COAT, sides=7, steps=1, flat=.5, ends=(0, 1),
        bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.tube([(.118, -.126, .62), (.145, -.131, .66), (.17, -.129, .71), (.184, -.118, .745)], (.026, .036, .032, .012), MARKS, sides=6, steps=1, flat=.4, ends=(1, 1),
        bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.cloud([(.08, -.235, .455, .12), (-.08, -.235, .455, .12), (0, -.25, .4, .115)], BELLY, n=7, blend=.02, bone="Head", center=(0, -.22, .43), firm=True)
    face(m, .092, .46, .088, .416, .388, (.135, .4))
    tufts(m, .528)


def flit(m, age):
    """Fox-like pet with wings on its back."""
    paws(m, COAT, .052, MARKS)
    m.cloud([(0, -.05, .23, .13), (0, .05, .22, .125), (0, .16, .215, .135)], COAT, n=6, blend=.03, bone=("Root", "Chest"), soft=.08)
    m.cloud([(0, -.13, .235, .085), (.04, -.1, .28, .07), (-.04, -.1, .28, .07), (0, -.11, .18, .07)], BELLY, n=5, blend=.015, bone="Chest")
    m.tube([(0, .24, .24), (0, .31, .27), (0, .39, .36), (0, .42, .47)], (.045, .085, .115, .08), COAT, sides=9, steps=2, ends=(0, 0), bone=("TailA", "TailB"), soft=.08)
    m.tube([(0, .414, .43), (0, .42, .52), (0, .39, .61)], (.12, .088, .008), BELLY, sides=9, steps=1, ends=(-1, 1), bone="TailB", firm=True)
    m.cloud([(0, -.12, .44, .165), (.1, -.14, .41, .09), (-.1, -.14, .41, .09), (0, -.16, .47, .14)], COAT, n=8, blend=.03, bone="Head")
    m.cloud([(.13, -.17, .385, .07), (.185, -.14, .385, .035), (.15, -.16, .42, .05)], BELLY, n=4, blend=.02, bone="Head", mirror=True)
    m.cloud([(0, -.27, .4, .07), (.045, -.24, .395, .065), (-.045, -.24, .395, .065), (0, -.3, .405, .045)], BELLY, n=5, blend=.02, bone="Head", firm=True)
    for points, radii, color, ends in (([(.085, -.1, .54), (.13, -.1, .63), (.146, -.097, .672)], (.085, .062, .032), COAT, (0, 0)),
        ([(.142, -.0975, .66), (.175, -.09, .755)], (.051, .006), MARKS, (-1, 1))):
        m.tube(points, radii, color, sides=7, steps=1, flat=.5, ends=ends, bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.tube([(.1, -.14, .57), (.125, -.138, .62), (.143, -.126, .67)], (.036, .036, .012), BELLY, sides=6, steps=1, flat=.35, ends=(1, 1), bone=("EarL", "TipL"),
        mirror=True, soft=.06)
    lean = Euler((math.radians(76), 0, math.radians(60)))
    for outline, color, at in (([(0, -.03), (.14, -.05), (.27, .0), (.33, .1), (.2, .14), (.06, .09)], MARKS, (.05, .04, .31)),
        ([(0, -.03), (.1, -.03), (.19, .02), (.22, .08), (.1, .1)], BELLY, (.062, .03, .315))):
        m.slab(outline, .03, color, at, rot=lean, r=.015, steps=2, round_steps=1, bone="WingL", mirror=True)
    face(m, .1, .475, .086, .44, .38, None)
    tufts(m)


def paddle(m, age):
    """Round pet with an otter's face and a flat tail."""
    paws(m, COAT, .056, MARKS)
    m.cloud([(0, -.02, .235, .15), (0, .07, .245, .172), (0, .15, .225, .145)], COAT, n=7, blend=.03, bone=("Root", "Chest"), soft=.08)
    m.cloud([(0, -.1, .205, .128), (0, -.05, .18, .13), (0, -.1, .28, .09), (0, .07, .175, .135), (0, .14, .18, .125)], BELLY, n=7, blend=.02, bone=("Root", "Chest"), soft=.08)
    side = [(.05, 0), (.1, .07), (.155, .2), (.15, .33), (.08, .42)]
    flat = side + [(-x, y) for x, y in side[::-1]]
    m.slab(flat, .06, COAT, (0, .17, .16), rot=(38, 0, 0), r=.03, steps=1, round_steps=2, bone=("TailA", "TailB"), soft=.1, firm=True)
    m.slab([(x * .7, .12 + y * .66) for x, y in flat], .03, MARKS, (0, .136, .203), rot=(38, 0, 0), r=.015, steps=1, round_steps=1, bone=("TailA", "TailB"), soft=.1, firm=True)
    m.cloud([(0, -.11, .455, .172), (.085, -.12, .42, .138), (-.085, -.12, .42, .138)], COAT, n=8, blend=.03, bone="Head")
    m.cloud([(.07, -.225, .385, .1), (-.07, -.225, .385, .1), (0, -.23, .365, .1)], BELLY, n=8, blend=.02, bone="Head", center=(0, -.2, .385), firm=True)
    m.tube([(.13, -.09, .53), (.175, -.09, .575)], (.05, .045), COAT, sides=8, steps=1, flat=.6, ends=(0, 2), bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.tube([(.145, -.118, .545), (.173, -.115, .573)], (.026, .026), MARKS, sides=6, steps=1, flat=.4, ends=(0, 1), bone=("EarL", "TipL"), mirror=True, soft=.06)
    for s in (1, -1):
        for z in (.385, .363): m.ribbon([(s * .09, z), (s * .15, z * 1.5 - .185)][::s], .008, "ink", steps=2, bone="Head")
    face(m, .1, .492, .09, .434, .39, (.132, .42), ((0, .07, .046),))
    tufts(m)


def pebble(m, age):
    """Small dragon with moss on its back."""
    paws(m, COAT, .062)
    m.cloud([(0, -.03, .23, .145), (0, .07, .235, .16), (0, .16, .215, .132)], COAT, n=6, blend=.03, bone=("Root", "Chest"), soft=.08)
    m.cloud([(0, -.1, .205, .122), (0, -.05, .18, .125), (0, -.1, .28, .09), (0, .06, .17, .125)], BELLY, n=6, blend=.02, bone=("Root", "Chest"), soft=.08)
    m.tube([(0, .18, .22), (0, .31, .22), (0, .42, .27), (0, .465, .36)], (.11, .085, .06, .036), COAT, sides=8, steps=1, ends=(0, 0), bone=("TailA", "TailB"), soft=.08)
    m.tube([(0, .463, .34), (0, .465, .42), (0, .435, .51)], (.03, .085, .006), MARKS, sides=6, steps=1, flat=.4, ends=(1, 1), bone="TailB", firm=True)
    m.cloud(fluff((0, .09, .3), (.115, .16, .055), 15, .06), MARKS, n=7, blend=.012, bone=("Root", "Chest"), soft=.08)
    lean = Euler((math.radians(80), 0, math.radians(50)))
    m.slab([(0, -.02), (.07, -.07), (.12, -.03), (.19, -.06), (.26, .02), (.2, .11), (.02, .08)], .03, MARKS, (.065, .04, .32), rot=lean, r=.015, steps=1,
        round_steps=2, bone="WingL", mirror=True)
    m.cloud([(0, -.11, .455, .17), (.07, -.12, .42, .138), (-.07, -.12, .42, .138)], COAT, n=7, blend=.03, bone="Head")
    m.cloud([(.045, -.245, .385, .08), (-.045, -.245, .385, .08), (0, -.235, .365, .085)], BELLY, n=6, blend=.02, bone="Head", center=(0, -.2, .38), firm=True)
    m.cloud(fluff((0, -.04, .575), (.085, .09, .035), 11, .05), MARKS, n=4, blend=.01, bone="Head", firm=True)
    m.tube([(.075, -.13, .585), (.1, -.13, .64), (.1, -.15, .675)], (.034, .026, .012), BELLY, sides=6, steps=1, ends=(0, 1), bone="Head", mirror=True)
    fin = [(0, -.04), (.07, -.06), (.13, -.05), (.142, -.015), (.125, .005), (.15, .035), (.145, .07), (.1, .075), (.085, .11), (.05, .11), (0, .05)]
    m.slab(fin, .03, MARKS, (.14, -.085, .5), rot=(80, 0, 14), r=.015, steps=1, round_steps=1, bone=("EarL", "TipL"), mirror=True, soft=.06, firm=True)
    for x, y in ((.05, .15), (-.06, .19), (.01, .25), (-.05, -.03), (.06, .0)) if age == "grown" else ():
        m.ball(m.tree().ray_cast(Vector((x, y, 2)), Vector((0, 0, -1)))[0], (.05, .05, .04), BELLY, n=1, bone="Head" if y < .1 else "Root")
    face(m, .1, .485, .092, .425, .378, (.152, .425), ((.026, .02, .022), (-.026, .02, .022)))
    tufts(m)


SPOTS = [(-90, .1, .075, MARKS), (-38, .15, .055, BELLY), (-140, .17, .06, BELLY), (-75, .32, .07, BELLY), (-15, .31, .06, MARKS), (-150, .32, .055, MARKS),
         (30, .1, .07, MARKS), (85, .16, .06, BELLY), (145, .09, .065, MARKS), (60, .32, .07, MARKS), (115, .33, .05, BELLY)]  # (angle around the egg, height, size, color)


def egg(m, kind):
    """Adds a shell in two halves with a jagged rim, so that the upper one can come off."""
    sides, top, rim = 16, .42, .235
    turn = np.arange(sides) * 2 * math.pi / sides

    def ring(z, inset=0, jag=0):
        z = z + jag * (-1) ** np.arange(sides)
        t = z / top * 2 - 1
        r = .165 * np.sqrt(np.maximum(1 - t * t, 0)) * (1 - .16 * t) - inset
        return np.column_stack([np.cos(turn) * r, np.sin(turn) * r, z])

    for bone, zs in (("Root", (.004, .03, .085, .16)), ("Lid", (.3, .355, .395, .416))):
        lower = bone == "Root"
        edge, lip = ring(rim, 0, .017), ring(rim, .012, .017)
        outer, inner = [ring(z) for z in zs], [ring(z, .012) for z in zs[::-1][not lower:len(zs) - lower]]
        m.chart = "shell"
        m.add(*loft(outer + [edge] if lower else [edge] + outer, (lower, not lower)), COAT, bone=bone, fade=0)
        m.chart = ""
        m.add(*loft([edge, lip] + inner if lower else inner + [lip, edge], (not lower, lower)), BELLY, bone=bone, fade=0)

    shape = [(math.cos(a) * r, math.sin(a) * r) for a, r in zip(np.arange(10) * math.pi / 5 + math.pi / 2, KINDS[kind][2])]
    tree = m.tree()
    for a, z, size, color in SPOTS:
        away = Vector((math.cos(math.radians(a)), math.sin(math.radians(a)), 0))
        at, normal, *_ = tree.ray_cast(away + Vector((0, 0, z)), -away)
        side = Vector((-away.y, away.x, 0)); up = normal.cross(side)
        hits = [tree.ray_cast(at + (side * x + up * y) * size / 2 + normal * .1, -normal) for x, y in [*shape, (0, 0)]]
        m.add([h[0] + h[1] * .005 for h in hits], [[i, (i + 1) % len(shape), len(shape)] for i in range(len(shape))], color, bone="Root" if z < rim else "Lid", fade=0)


def egg_chart(p, front):
    """Returns texture coordinates for an egg: two round maps for its front and back."""
    d = (p - Vector((0, 0, .21))).normalized()
    far, side = math.acos(max(-1, min(1, -d.y if front else d.y))) / math.pi * .47, math.atan2(d.z, d.x if front else -d.x)
    return (.25 if front else .75) + math.cos(side) * far, .74 + math.sin(side) * far


KINDS = dict(                                                                 # (model, colors, how far an egg's spots reach in ten directions, from the top)
    hopper=(hopper, ("pink", "cream", "FFB3C7"), (.95,) * 10), flit=(flit, ("orange", "cream", "8D62D0"), (1, .5) * 5),
    paddle=(paddle, ("5BC8E0", "FFF4DC", "2F7FC4"), (1.3, .75, .75, .85, .9, .9, .9, .85, .75, .75)),
    pebble=(pebble, ("B9A5EE", "FFF0C8", "45A85A"), (1.2, .75, .6, .6, .8, 1.1, .8, .6, .6, .75)))
SCENE_CLIPS = "IdleStand IdleSit IdleSleep Sleep Walk WalkTrot Run Swim FlyIdle FlyForward EatFoodBowl BathShakeFur PicturePose Trick360 TrickDance TrickForwardFlip".split()
AGES = dict(                                                                  # (scale, proportions, triangles)
    baby=(.62, dict(Head=(1.12, 1.1, 1.08), Root=(.86, .8, .92), Chest=(.86, .8, .92), EarL=(.9, .9, .75), TipL=(.9, .9, .7), TailA=(.8, .8, .8), TailB=(.75, .75, .75),
        FrontL=(.95, .95, .7), BackL=(.95, .95, .7), PawL=(1, 1, 1), HeelL=(1, 1, 1), WingL=(.6, .6, .6)), 2000),
    child=(1, {}, 2200),
    grown=(1.75, dict(Head=(.86, .86, .86), Root=(1.02, 1.12, 1.05), Chest=(1.05, 1.1, 1.08), EarL=(.95, .95, 1.2), TipL=(1, 1, 1.25), TailA=(1.1, 1.15, 1.1),
        TailB=(1.15, 1.15, 1.15), FrontL=(1, 1, 1.5), BackL=(1, 1, 1.5), PawL=(1, 1, 1), HeelL=(1, 1, 1), WingL=(1.45, 1.45, 1.45)), 2150))


def pet(name, kind, age, tints=None):
    make, colors, _ = KINDS[kind]
    size, shape, triangles = AGES[age]
    soft = dict(EarL=(.12, 2.6, .2), TipL=(.1, 2.8, .18), TailB=(.12, 2.2, .2))
    m = Clay(name, {**SKELETON, **EARS.get(kind, {})}, lambda b: NAMES.get(b, b), LIMBS, soft, dict(zip((1, 2, 3), colors)) if tints else None)
    make(m, age)
    m.grow(shape, size)
    m.build(triangles)
    pet_clips(m, kind)
    return m


def shell(name, kind, tints=None):
    m = Clay(name, dict(MainRoot=("", (0, 0, 0)), Root=("MainRoot", (0, 0, 0)), Lid=("Root", (0, .14, .24))),
        tints=dict(zip((1, 2, 3), KINDS[kind][1])) if tints else None)
    egg(m, kind)
    m.build()
    egg_clips(m)
    return m


if __name__ == "__main__":
    fresh(); os.makedirs(OUT, exist_ok=True)
    for kind in KINDS:
        for age in AGES:
            m = pet(f"{kind}-{age}", kind, age)
            print("made", m.name, *m.unwrap().settle().export(OUT + m.name + ".glb"))
        m = shell(kind + "-egg", kind)
        print("made", m.name, *m.unwrap(dict(shell=egg_chart), (0, 0, 1, .46)).export(OUT + m.name + ".glb"))
        m = pet(f"pet-{kind}-child", kind, "child", True)                      # in its own colors, for scenes
        print("made", m.name, *m.settle().export(OUT + m.name + ".glb", clips=SCENE_CLIPS))
