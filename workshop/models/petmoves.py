"""Animation clips of the pets; axes as in moves.py."""
from claykit import SHUT
from moves import merged

OPEN, CLOSED = {"Eyes*": (1, 1, 1)}, {"Eyes*": (1.1, .08, 1)}
ASLEEP = {"Eyes@": (0, 0, -.08), "Shut@": (0, 0, SHUT)}
MOUTH, HUSH = {"Jaw@": (0, 0, SHUT + .004)}, {"Jaw@": (0, 0, 0)}
CROSS, WORRY = {"Brow@": (0, 0, 2 * SHUT)}, {"Brow@": (0, 0, 2 * SHUT), "Brow": (0, 0, 180)}
STAND = {"Paw>": (0, 0, 0), "Heel>": (0, 0, 0), "Root@": (0, 0, 0)}
SEAT = {"Root@": (0, -.055, 0), "Root": (-34, 0, 0), "Chest": (-4, 0, 0), "Neck": (32, 0, 0), "Front": (34, 0, 0), "Paw": (4, 0, 0), "Heel>": (.012, 0, .05),
    "TailA": (44, 0, 0)}
LIE = {"Root@": (0, -.078, 0), "Front": (-78, 0, 8), "Paw": (10, 0, 0), "Back": (-66, 0, 10), "Heel": (10, 0, 0)}


def blink(t):
    return {t: OPEN, t + .03: CLOSED, t + .07: OPEN}


def wag(n, by=20, high=0):
    """Returns poses in which the tail wags n times."""
    return {k / (2 * n): {"TailA": (high, by if k % 2 else -by, 0)} for k in range(2 * n)}


def breathe(by=.025):
    return {0: {"Chest*": (1, 1, 1)}, .5: {"Chest*": (1 + by, 1 + by, 1 + by * .6)}}


def gait(reach, lift):
    """Returns half a walk cycle for Clay.clip(step=True): the left front paw and the right hind paw are on the ground, while the other two swing
    forward."""
    out = {}
    for t in (0, .33, .67, 1): out[t] = {"PawL>": (0, 0, reach * (1 - 2 * t)), "HeelR>": (0, 0, reach * (1 - 2 * t))}
    for t, z, y, pitch in ((.22, -.95, .6, 34), (.52, .1, 1, 20), (.82, 1.05, .4, -14)):
        out[t] = {"PawR>": (0, y * lift, z * reach), "HeelL>": (0, y * lift, z * reach), "PawR": (pitch, 0, 0), "HeelL": (pitch, 0, 0)}
    out[0].update({"PawL": (-6, 0, 0), "HeelR": (-6, 0, 0)}); out[.33].update({"PawL": (0, 0, 0), "HeelR": (0, 0, 0)}); out[1].update({"PawL": (10, 0, 0),
        "HeelR": (10, 0, 0)})
    return out


def pet_clips(m, kind="hopper"):
    def clip(names, seconds, poses, base=STAND, **kw):
        for name in names.split(): m.clip(name, seconds, poses, base, **kw)
    still = {"Root": (0, 0, 0), "Chest": (0, 0, 0), "Neck": (0, 0, 0), "Root@": (0, 0, 0)}

    clip("IdleStand", 2.8, merged(breathe(), wag(2), blink(.6), {0: {"Neck": (0, 0, 4), "Root@": (.008, 0, 0), "Ear": (0, 0, 0)}, .25: {"Neck": (-2, 9, 0)},
        .4: {"EarL": (0, 0, 0)}, .45: {"EarL": (0, 0, -16)}, .5: {"Neck": (0, 0, -4), "Root@": (-.008, 0, 0), "EarL": (0, 0, 0)}, .75: {"Neck": (2, -9, 0)}}))
    clip("IdleSit SitIdle", 2.8, merged(breathe(), wag(2, 20, 44), blink(.4), {0: {**SEAT, "Neck": (32, 0, 6)}, .25: {"Neck": (30, 8, 0)}, .5: {"Neck": (33, 0, -6)},
        .75: {"Neck": (31, -8, 0)}}), {})
    clip("SitSad", 3, merged(breathe(), {0: {**SEAT, **WORRY, "Eyes*": (1, .75, 1), "Neck": (50, 0, 5), "Ear": (-10, 0, -50), "Tip": (0, 0, -20), "TailA": (60, 0, 0)},
        .5: {"Neck": (53, 0, -5)}, .25: {"Neck": (52, 10, 0)}}), {})
    clip("SitAngry", 1.2, merged(wag(1, 30, 44), {0: {**SEAT, **CROSS, "Neck": (38, 0, 3), "Ear": (-28, 0, -34), "HeelR>": (-.012, 0, .05), "HeelR": (0, 0, 0),
        "Chest*": (1.04, 1.02, 1.04)}, .1: {"HeelR": (-28, 0, 0)}, .2: {"HeelR": (0, 0, 0)}, .3: {"HeelR": (-28, 0, 0)}, .4: {"HeelR": (0, 0, 0)},
        .5: {"Neck": (37, 0, -5)}}), {})
    asleep = {**LIE, **ASLEEP, "Neck": (22, 0, 12), "Neck@": (.02, -.085, .02), "Ear": (-12, 0, -44), "Tip": (0, 0, -20), "TailA": (30, 55, 0), "TailB": (0, 30, 0)}
    clip("Sleep IdleSleep", 3.4, {0: {**asleep, "Chest*": (1.03, .97, 1.01)}, .42: {"Chest*": (1.08, 1.05, 1.05), "Neck@": (.02, -.074, .02), "Neck": (20, 0, 12)}}, {})

    clip("Walk", .72, merged(gait(.055, .045), {0: {"Root@": (0, -.006, 0), "Root": (0, 3, 3), "Chest": (0, -6, -3), "Neck": (3, 3, 0), "TailA": (0, 14, 0)},
        .5: {"Root@": (0, .012, 0), "Neck": (-3, 0, 0)}}), step=True)
    clip("WalkTrot", .5, merged(gait(.07, .06), {0: {"Root@": (0, -.004, 0), "Root": (-2, 3, 2), "Chest": (0, -6, -2), "Neck": (-6, 3, 0), "TailA": (14, 14, 0)},
        .5: {"Root@": (0, .035, 0), "Neck": (0, 0, 0)}}), step=True)
    clip("Run", .46, {0: {"Root@": (0, .085, 0), "Root": (9, 0, 0), "Chest": (-8, 0, 0), "Front": (-66, 0, 0), "Paw": (14, 0, 0), "Back": (62, 0, 0), "Heel": (26, 0, 0),
        "Neck": (-4, 0, 0), "TailA": (-18, 0, 0)}, .3: {"Root@": (0, .01, 0), "Root": (6, 0, 0), "Front": (2, 0, 0)},
        .52: {"Root@": (0, -.012, 0), "Root": (-9, 0, 0), "Chest": (14, 0, 0), "Front": (46, 0, 0), "Paw": (40, 0, 0), "Back": (-50, 0, 0), "Heel": (-6, 0, 0),
        "Neck": (4, 0, 0), "TailA": (22, 0, 0)}, .75: {"Back": (0, 0, 0)}}, {})
    if kind == "paddle": clip("Swim", 1.2, {0: {"Root@": (0, -.05, 0), "Root": (-148, 0, 5), "Chest": (12, 0, 0), "Neck": (92, 0, -4), "Neck@": (0, -.03, .06), "Front": (-16, 0, -30), "Paw": (-40, 0, -20),
        "BackL": (-20, 0, 6), "BackR": (14, 0, -6), "TailA": (-84, 16, 0)}, .25: {"Front": (-26, 0, 16)}, .5: {"Root@": (0, -.03, 0), "Front": (-16, 0, -30)}}, {}, step=True)  # on its back, clapping
    else: clip("Swim", .9, {0: {"Root@": (0, -.03, 0), "Root": (-9, 0, 4), "Neck": (5, 0, -3), "FrontL": (-84, 0, 10), "PawL": (-10, 0, 0), "FrontR": (14, 0, -10),
        "PawR": (34, 0, 0), "BackL": (52, 0, 0), "BackR": (6, 0, 0), "Heel": (24, 0, 0), "TailA": (36, 16, 0)}, .5: {"Root@": (0, -.012, 0)}}, {}, step=True)

    hover = {"Root": (6, 0, 0), "Neck": (-6, 0, 0), "Front": (-28, 0, 6), "Paw": (30, 0, 0), "Back": (34, 0, 4), "Heel": (26, 0, 0)}
    if kind == "paddle": up, down = {"TailA": (46, 0, 0), "TailB": (24, 0, 0)}, {"TailA": (-34, 0, 0), "TailB": (-26, 0, 0)}
    elif kind == "hopper": up, down = {"Ear": (0, 0, 24), "Tip": (0, 0, -22)}, {"Ear": (0, 0, -80), "Tip": (0, 0, 34)}
    else: up, down = {"Wing": (0, -48, 44)}, {"Wing": (0, -48, -52)}
    folded = {} if kind in ("hopper", "paddle") else {"Wing": (0, 0, 0)}
    clip("FlyIdle", .42, {0: {**hover, "Root@": (0, .18, 0), "TailA": (8, 0, 0), **up},
        .5: {"Root@": (0, .23, 0), "Back": (40, 0, 4), "TailA": (-4, 0, 0), **down}}, folded)
    clip("FlyForward", .5, {0: {**hover, "Root@": (0, .2, 0), "Root": (18, 0, 0), "Neck": (-16, 0, 0), "Back": (68, 0, 4), "Front": (-72, 0, 6),
        "TailA": (-22, 0, 0), **up}, .5: {"Root@": (0, .235, 0), "TailA": (-32, 0, 0), **down}}, folded)
    clip("GainingAltitudeFlap", .3, {0: {**hover, "Root@": (0, .16, 0), "Root": (-38, 0, 0), "Neck": (16, 0, 0), "Back": (60, 0, 4), "Front": (20, 0, 6),
        "TailA": (40, 0, 0), **up}, .5: {**down, "Root@": (0, .24, 0)}}, folded)

    no = {"Neck": (6, 26, 0)}
    clip("Refuse", 1.4, {0: still, .12: {"Neck": (4, 0, 0), "Root@": (0, -.012, -.02), **ASLEEP}, .26: {**no, "Ear": (-10, 0, -24)}, .42: {"Neck": (6, -28, 0)},
        .58: {"Neck": (6, 24, 0)}, .74: {"Neck": (5, -16, 0), "Root@": (0, -.01, -.02), **ASLEEP}, .9: {"Ear": (0, 0, 0)}, 1: {**still, "Eyes@": (0, 0, 0),
        "Shut@": (0, 0, 0)}}, loop=False)
    clip("EatFoodBowl", 1.1, merged(wag(2, 24), {0: {"Root": (9, 0, 0), "Neck": (28, 0, 0), "Neck@": (0, -.03, .05), "Ear": (-14, 0, -6), **MOUTH},
        .25: {"Neck": (19, 0, 3), "Neck@": (0, -.01, .05), **HUSH}, .5: {"Neck": (28, 0, 0), "Neck@": (0, -.03, .05), **MOUTH}, .75: {"Neck": (19, 0, -3),
        "Neck@": (0, -.01, .05), **HUSH}}))
    hold = {**SEAT, "Front": (-66, 0, -12), "Paw": (-16, 0, -10), **MOUTH}
    clip("DrinkBottle", 1.1, merged(wag(1, 20, 44), {0: {**hold, "Neck": (8, 0, 3), **ASLEEP}, .25: {"Neck": (11, 0, 0), "Chest*": (1, 1, 1)},
        .5: {"Neck": (8, 0, -3), "Chest*": (1.03, 1.02, 1.03)}, .75: {"Neck": (11, 0, 0)}}), {})
    clip("DrinkMilkshake", 1.3, merged(wag(1, 20, 44), {0: {**hold, "Neck": (42, 0, 0)}, .25: {"Neck": (45, 0, 3), "Ear": (0, 0, -8)}, .5: {"Neck": (42, 0, 0)},
        .75: {"Neck": (45, 0, -3), "Ear": (0, 0, -8)}}), {})
    clip("ShakeHeadChewToy01", .8, merged(wag(2, 30), {0: {"Root": (5, 0, 0), "Neck": (10, 30, 10), "Chest": (0, 8, 0), **CROSS}, .25: {"Neck": (14, 0, 0)},
        .5: {"Neck": (10, -30, -10), "Chest": (0, -8, 0)}, .75: {"Neck": (14, 0, 0)}}))
    clip("ShakeHeadChewToy02", 1, merged(wag(2, 30), {0: {"Root": (12, 0, 0), "Root@": (0, -.01, 0), "Neck": (26, 0, 14), **MOUTH, "PawR>": (0, 0, .02)},
        .2: {"Neck": (-10, 0, -8)}, .4: {"Neck": (24, 0, -14), **HUSH}, .6: {"Neck": (-12, 0, 8)}, .8: {"Neck": (20, 14, 0), **MOUTH}}))
    clip("TugOWar", .9, merged(wag(3, 26), {0: {**CROSS, "Root@": (0, -.03, -.05), "Root": (-4, 5, 0), "Chest": (10, 0, 0), "Neck": (-2, 10, 8), "Paw>": (0, 0, .03),
        "Heel>": (.01, 0, .02), "Ear": (-26, 0, -14)}, .25: {"Root@": (0, -.024, -.08), "Neck": (-8, 0, 0)},
        .5: {"Root@": (0, -.03, -.05), "Root": (-4, -5, 0), "Neck": (-2, -10, -8)}, .75: {"Root@": (0, -.024, -.085), "Neck": (-8, 0, 0)}}))

    belly = {"Root@": (0, .0, 0), "Root": (0, 0, -78), "Chest": (0, 0, 0), "Neck": (-10, 0, 10), "Front": (-20, 0, 0), "Paw": (30, 0, 0), "Back": (20, 0, 0),
        "Heel": (-20, 0, 0), **ASLEEP, **MOUTH}
    clip("LieDownPetting02", 1.4, merged(wag(2, 24), {0: {**belly, "BackL": (20, 0, 14)}, .25: {"BackL": (-20, 0, 24), "Root": (0, 0, -84)},
        .5: {"BackL": (20, 0, 14), "FrontL": (-50, 0, 16), "Root": (0, 0, -74), "Neck": (-14, 0, 16)}, .75: {"BackL": (-20, 0, 24), "FrontL": (-20, 0, 0)}}), {})
    clip("GlassDownPetHead", 1.6, merged(wag(3, 24), {0: {**ASLEEP, "Neck": (-8, 0, 12), "Root@": (.012, 0, 0), "Ear": (-14, 0, -34)},
        .5: {"Neck": (-4, 0, -8), "Root@": (-.004, -.008, 0)}}))
    shake = {k / 10: {"Root": (0, 0, 13 if k % 2 else -13), "Neck": (4, 0, -24 if k % 2 else 24), "Ear": (0, 0, -30)} for k in range(2, 8)}
    clip("BathShakeFur", 1.3, merged(shake, {0: {**still, "Ear": (0, 0, 0)}, .12: {"Root@": (0, -.02, 0), **ASLEEP, "Chest*": (1, 1, 1)}, .5: {"Chest*": (1.08, 1, 1.04)},
        .82: {"Chest*": (1, 1, 1), **ASLEEP}, .9: {"Root@": (0, .004, 0)}, 1: {**still, "Ear": (0, 0, 0), "Eyes@": (0, 0, 0), "Shut@": (0, 0, 0)}}), loop=False)

    curl = {"Root@": (0, -.06, 0), "Root": (20, 0, 0), "Neck": (46, 0, 0), "Front": (-50, 0, 0), "Back": (-60, 0, 0), "Root*": (.5, .5, .5), **ASLEEP}
    if m.size < 1: clip("Hatch", 2, {0: curl, .1: {"Root": (20, 0, 10)}, .18: {"Root": (20, 0, -10)}, .26: {**curl, "Root*": (.55, .5, .55)},
        .4: {"Root@": (0, .3, 0), "Root": (-20, 0, 0), "Neck": (-10, 0, 0), "Front": (-90, 0, 30), "Back": (30, 0, 10), "Root*": (.95, 1.15, .95), "Eyes@": (0, 0, 0),
        "Shut@": (0, 0, 0), **MOUTH}, .56: {"Root@": (0, -.03, 0), "Root": (0, 0, 0), "Root*": (1.1, .86, 1.1), "Front": (0, 0, 0), "Back": (0, 0, 0), "Neck": (8, 0, 0)},
        .66: {"Root@": (0, .02, 0), "Root*": (.97, 1.05, .97)}, .76: {"Root@": (0, 0, 0), "Root*": (1, 1, 1), "Neck": (0, 0, 14)}, .88: {"Neck": (0, 0, -10),
        **MOUTH}, 1: {"Neck": (0, 0, 0), **HUSH, "Root": (0, 0, 0)}}, {}, loop=False)
    clip("PicturePose", .1, {0: {**SEAT, "Neck": (28, 0, 8), "FrontR": (-62, 0, -34), "PawR": (-20, 0, 0), **MOUTH, "TailA": (44, 16, 0)}}, {})
    crouch, hop = {"Root@": (0, -.012, 0), "Root*": (1.07, .86, 1.07)}, {"Root*": (.96, 1.07, .96)}
    clip("Trick360", 1.1, {0: {**still, "Root*": (1, 1, 1), "Front": (0, 0, 0), "Back": (0, 0, 0)}, .16: {**crouch, "Root": (0, -24, 0)},
        .5: {**hop, "Root@": (0, .26, 0), "Root": (-10, 180, 0), "Front": (-40, 0, 10), "Back": (40, 0, 10), **MOUTH}, .8: {**crouch, "Root": (0, 360, 0),
        "Front": (0, 0, 0), "Back": (0, 0, 0), **MOUTH}, 1: {"Root@": (0, 0, 0), "Root": (0, 360, 0), "Root*": (1, 1, 1), **HUSH}}, {}, loop=False)
    clip("CatchTreat", 1.2, {0: {**still, "Root*": (1, 1, 1), "Front": (0, 0, 0), "Back": (0, 0, 0), **HUSH}, .18: {**crouch, "Neck": (-16, 0, 0)},
        .4: {**hop, "Root@": (0, .24, .03), "Root": (-34, 0, 0), "Neck": (6, 0, 0), "Front": (-58, 0, 14), "Back": (26, 0, 8), **MOUTH}, .5: {**HUSH}, .66: {**crouch, "Root": (0, 0, 0),
        "Front": (0, 0, 0), "Back": (0, 0, 0), "Neck": (8, 0, 0)}, .8: {"Neck": (-4, 0, 8), **MOUTH}, .9: {"Neck": (6, 0, -4), **HUSH}, 1: {**still, "Root*": (1, 1, 1)}}, {}, loop=False)
    clip("TrickDance", 1, {0: {**SEAT, "Root@": (.03, -.03, 0), "Root": (-52, 0, 10), "Neck": (48, 0, 10), "FrontL": (-70, 0, 50), "FrontR": (10, 0, -20),
        "HeelL>": (.012, 0, .05), "HeelR>": (-.012, .02, .05), **MOUTH}, .5: {"Root@": (0, -.01, 0)}}, {}, step=True)
    clip("TrickForwardFlip", 1.2, {0: {**still, "Root*": (1, 1, 1), "Front": (0, 0, 0), "Back": (0, 0, 0)}, .18: {**crouch, "Root": (-10, 0, 0)},
        .36: {**hop, "Root@": (0, .34, .02), "Root": (60, 0, 0), "Front": (-60, 0, 0), "Back": (-50, 0, 0), "Neck": (26, 0, 0)}, .5: {"Root@": (0, .46, .02),
        "Root": (180, 0, 0), "Neck": (30, 0, 0), "Root*": (1, 1, 1)}, .64: {"Root@": (0, .34, .02), "Root": (300, 0, 0), "Neck": (16, 0, 0)},
        .8: {**crouch, "Root": (360, 0, 0), "Front": (0, 0, 0), "Back": (0, 0, 0), "Neck": (4, 0, 0)}, 1: {"Root@": (0, 0, 0), "Root": (360, 0, 0), "Neck": (0, 0, 0),
        "Root*": (1, 1, 1)}}, {}, loop=False)



def egg_clips(m):
    """Adds the clips of an egg in which something wants to hatch."""
    m.clip("Idle", 2.4, {0: {"Root": (0, 0, 1.5), "Root*": (1, 1, 1)}, .5: {"Root": (0, 0, -1.5), "Root*": (1.015, .985, 1.015)}})
    m.clip("Wiggle", 1.2, {0: {"Root": (0, 0, 0), "Root@": (0, 0, 0)}, .12: {"Root": (0, 0, 13)}, .26: {"Root": (0, 0, -13)}, .4: {"Root": (0, 0, 9)},
        .52: {"Root": (0, 0, -6)}, .64: {"Root": (0, 0, 0), "Root@": (0, 0, 0)}, .74: {"Root@": (0, .05, 0)}, .84: {"Root@": (0, 0, 0)}, 1: {"Root": (0, 0, 0),
        "Root@": (0, 0, 0)}}, loop=False)
    m.clip("Hatch", 2, {0: {"Root": (0, 0, 0), "Lid": (0, 0, 0), "Lid@": (0, 0, 0)}, .08: {"Root": (0, 0, 12)}, .16: {"Root": (0, 0, -12)},
        .24: {"Root": (0, 0, 10), "Lid": (0, 0, 0)}, .3: {"Root": (0, 0, -4), "Lid": (-16, 0, 0), "Lid@": (0, 0, 0)}, .36: {"Root": (0, 0, 0),
        "Lid": (-8, 0, 0)}, .44: {"Lid": (-70, 0, 0), "Lid@": (0, .22, -.12)}, .58: {"Lid": (-150, 0, 0), "Lid@": (0, -.12, -.3)},
        .66: {"Lid": (-176, 0, 0), "Lid@": (0, -.07, -.33)}, .76: {"Lid": (-170, 0, 0), "Lid@": (0, -.085, -.34)}, 1: {"Lid": (-172, 0, 0), "Lid@": (0, -.085, -.34),
        "Root": (0, 0, 0)}}, loop=False)
