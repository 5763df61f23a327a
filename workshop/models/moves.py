"""Animation clips of the children. Poses use the file's axes: X to the model's left, Y up, Z to its front. +X bends forward; legs and arms swing
forward with -X.
Feet stay where "Foot>" puts them, whatever the hips do (inverse kinematics)."""
import math
from claykit import SHUT

SMILE = {"Eyes@": (0, 0, -.08), "Happy@": (0, 0, SHUT)}
ASLEEP = {**SMILE, "Happy": (0, 0, 180)}
FROWN = {"Mouth": (-59, 0, 180)}                                     # half a turn on the face
OPEN, CLOSED = {"Eyes*": (1, 1, 1)}, {"Eyes*": (1.1, .08, 1)}
STAND = {"Foot>": (0, 0, 0), "Foot": (0, 0, 0), "Hips@": (0, -.006, 0), "Arm": (0, 0, -23), "Elb": (-14, 0, 0)}


def foot(side, z, up=0, pitch=0, x=0):
    """Returns the pose of a foot with its toes lowered by pitch, and its sole `up` above the ground."""
    a = math.radians(pitch)
    under = max(.07 * math.cos(a) + .15 * math.sin(a), .07 * math.cos(a) - .08 * math.sin(a)) - .07
    return {f"Foot{side}>": (x if side == "L" else -x, up + under, z), f"Foot{side}": (pitch, 0, 0)}


def hand(side, x, y, z, elbow=None):
    """Returns the pose of a hand at a position relative to the figure at rest; it follows the chest. elbow: direction in which the elbow points."""
    s = 1 if side == "L" else -1
    out = {f"Hand{side}>": (s * (x - .305), y - .445, z)}
    return {**out, **({f"Elb{side}>": (s * elbow[0], *elbow[1:])} if elbow else {})}


def both(f, *args, **kw):
    return {**f("L", *args, **kw), **f("R", *args, **kw)}


def merged(*tables):
    """Merges several tables of poses by time."""
    out = {}
    for table in tables:
        for t, pose in table.items(): out.setdefault(t, {}).update(pose)
    return out


def stride(reach, lift, swing=(.2, .5, .8), stance=1.):
    """Returns half a walk cycle for Clay.clip(step=True): the left foot is on the ground and moves back evenly, while the right one swings
    forward."""
    out = {t: foot("L", reach * (1 - 2 * t / stance), 0, (-16, 0, 0, 0, 14)[i]) for i, t in enumerate((0, .14 * stance, .4 * stance, .7 * stance, stance))}
    a, b, c = swing
    for t, pose in ((a, foot("R", -reach * 1.1, lift * .35, 42)), (b, foot("R", -reach * .1, lift, 34)), (c, foot("R", reach * .95, lift * .5, -10))): out.setdefault(t,
        {}).update(pose)
    return out


def child_clips(m):
    def clip(name, seconds, poses, base=STAND, **kw): m.clip(name, seconds, poses, base, **kw)
    breathe = {0: {"Chest*": (1, 1, 1)}, .5: {"Chest*": (1.02, 1.015, 1.03)}}
    blink = lambda t, s=1: {t: OPEN, t + .03 * s: CLOSED, t + .06 * s: OPEN}

    clip("Idle", 3.2, merged(breathe, blink(.62), {0: {"Hips@": (.014, -.008, 0), "Hips": (0, 0, -2), "Chest": (0, 0, 2), "Head": (0, 4, 3), "Arm": (0, 0, -25)},
        .25: {"Head": (2, 7, 0), "Arm": (2, 0, -21)}, .5: {"Hips@": (-.014, -.008, 0), "Hips": (0, 0, 2), "Chest": (0, 0, -2), "Head": (0, -4, -3),
        "Arm": (0, 0, -25)}, .75: {"Head": (2, -7, 0), "Arm": (-2, 0, -21)}}))
    clip("Blink", .4, {0: OPEN, .3: CLOSED, .5: CLOSED, .8: OPEN}, {}, loop=False)

    clip("Walk", .84, merged(stride(.115, .06), {0: {"Hips@": (.0, -.022, 0), "Hips": (4, -7, 0), "Chest": (0, 12, 0), "Head": (-3, -6, 3), "ArmL": (34, 0, -20),
        "ArmR": (-34, 0, 20), "ElbL": (-10, 0, 0), "ElbR": (-34, 0, 0)}, .2: {"Hips@": (.010, -.03, 0)},
        .6: {"Hips@": (.016, .004, 0), "Hips": (4, 0, -3), "Head": (-3, 0, 0)}}), step=True)
    clip("Run", .56, {0: {**foot("L", .13, .0, -6), **foot("R", -.15, .13, 62), "Hips@": (0, .0, 0), "Hips": (14, -10, 0), "Chest": (2, 18, 0), "Head": (-12, -8, 2),
        "ArmL": (54, 0, -12), "ArmR": (-62, 0, 12), "ElbL": (-66, 0, 0), "ElbR": (-84, 0, 0)},
        .2: {**foot("L", .05, 0, 0), **foot("R", -.07, .15, 66), "Hips@": (0, -.04, 0)}, .5: {**foot("L", -.12, 0, 22), **foot("R", .08, .13, 30), "Hips@": (0, -.01, 0),
        "Hips": (14, 0, 0), "Head": (-12, 0, 0)}, .75: {**foot("L", -.19, .06, 52), **foot("R", .18, .09, 0), "Hips@": (0, .05, 0)}}, step=True)

    up = lambda y: {"Main_Root@": (0, y, 0)}                              # clips for characters that are moved by other means leave out this track
    tucked = {**both(foot, .0, .07, 30), **up(.36), "Hips@": (0, .0, 0), "Arm": (-12, 0, 84), "Elb": (0, 0, 16), "Chest": (-4, 0, 0), "Head": (-6, 0, 0)}
    low = {"Hips@": (0, -.1, -.02), "Hips": (12, 0, 0), "Chest": (14, 0, 0), "Head": (-14, 0, 0), "Arm": (48, 0, -14), "Elb": (-10, 0, 0)}
    landed = {**both(foot, 0), "Hips@": (0, -.105, -.02), "Hips": (10, 0, 0), "Chest": (14, 0, 0), "Head": (4, 0, 0), "Arm": (-20, 0, 12), "Elb": (-30, 0, 0)}
    rest = {**both(foot, 0), "Hips@": (0, -.006, 0), "Hips": (0, 0, 0), "Chest": (0, 0, 0), "Head": (0, 0, 0), "Arm": (0, 0, -23), "Elb": (-14, 0, 0)}
    clip("Jump", 1.1, {0: {**rest, **up(0)}, .2: {**both(foot, 0), **low}, .27: {**both(foot, 0), **low, **up(0)},
        .38: {**both(foot, 0, 0, 50), **up(.1), "Hips@": (0, .05, 0), "Hips": (0, 0, 0), "Chest": (-6, 0, 0), "Head": (-8, 0, 0), "Arm": (-30, 0, 40),
        "Elb": (-8, 0, 0)}, .55: tucked, .7: {**both(foot, .02, .02, 10), **up(.14), "Hips@": (0, 0, 0), "Arm": (-14, 0, 60)}, .78: {**landed, **up(0)}, .82: up(0),
        .9: {**both(foot, 0), "Hips@": (0, .004, 0), "Chest": (-3, 0, 0), "Head": (-3, 0, 0)}, 1: rest}, {}, loop=False)
    clip("Fall", .6, {0: {"Arm": (-10, 0, 74), "Elb": (0, 0, 26), "LegL": (-34, 0, 6), "LegR": (10, 0, -6), "KneeL": (46, 0, 0), "KneeR": (30, 0, 0), "Foot": (24, 0, 0),
        "Chest": (4, 0, 3), "Head": (14, 0, -3)}, .5: {"Arm": (-10, 0, 94), "Elb": (0, 0, 4), "LegL": (8, 0, 6), "LegR": (-34, 0, -6), "KneeL": (30, 0, 0), "KneeR": (46,
        0, 0), "Chest": (4, 0, -3), "Head": (14, 0, 3)}}, {})
    clip("Land", .6, {0: {**both(foot, .02, 0, 10), "Hips@": (0, .0, 0), "Arm": (-10, 0, 60), "Elb": (0, 0, 10), "Hips": (0, 0, 0), "Chest": (0, 0, 0),
        "Head": (8, 0, 0)}, .25: landed, .4: {**landed, "Hips@": (0, -.09, -.02)}, .75: {**rest, "Hips@": (0, .004, 0), "Chest": (-4, 0, 0), "Arm": (4, 0, -30)},
        1: rest}, {}, loop=False)

    prone = {"Hips": (74, 0, 0), "Chest": (2, 0, 0), "Head": (-58, 0, 0)}
    clip("Swim", 1.1, {0: {**prone, "Hips@": (0, .1, 0), "ArmL": (-155, 0, 30), "ArmR": (20, 0, 30), "Elb": (-8, 0, 0), "LegL": (16, 0, 0), "LegR": (-18, 0, 0),
        "KneeL": (10, 0, 0), "KneeR": (16, 0, 0), "Foot": (40, 0, 0)}, .125: {"LegL": (-18, 0, 0), "LegR": (16, 0, 0)},
        .25: {"Hips": (74, 0, 12), "Chest": (2, 8, 0), "Head": (-58, 6, 0), "ArmL": (-96, 0, 8), "ArmR": (70, 0, 88), "LegL": (16, 0, 0),
        "LegR": (-18, 0, 0)}, .375: {"LegL": (-18, 0, 0), "LegR": (16, 0, 0)},
        .5: {"Hips": (74, 0, 0), "Chest": (2, 0, 0), "Head": (-58, 0, 0), "Hips@": (0, .12, 0), "ArmL": (20, 0, -30), "ArmR": (-155, 0, -30), "LegL": (16, 0, 0),
        "LegR": (-18, 0, 0)}, .625: {"LegL": (-18, 0, 0), "LegR": (16, 0, 0)},
        .75: {"Hips": (74, 0, -12), "Chest": (2, -8, 0), "Head": (-58, -6, 0), "ArmL": (70, 0, -88), "ArmR": (-96, 0, -8), "LegL": (16, 0, 0),
        "LegR": (-18, 0, 0)}, .875: {"LegL": (-18, 0, 0), "LegR": (16, 0, 0)}}, {})
    clip("SwimIdle", 1.6, {0: {"Hips@": (0, -.02, 0), "Hips": (8, 0, 2), "Head": (-8, 0, -3), "Arm": (-44, -30, 26), "Elb": (-10, 0, 0), "LegL": (-40, 0, 12),
        "KneeL": (60, 0, 0), "LegR": (6, 0, -12), "KneeR": (20, 0, 0), "Foot": (30, 0, 0)},
        .5: {"Hips@": (0, .015, 0), "Hips": (8, 0, -2), "Head": (-8, 0, 3), "Arm": (-44, 30, 34), "LegL": (6, 0, 12), "KneeL": (20, 0, 0), "LegR": (-40, 0, -12),
        "KneeR": (60, 0, 0)}}, {})

    floor = {"Hips@": (0, -.25, 0), "Leg": (-90, 0, 11), "Knee": (3, 0, 0)}
    clip("Sit", 2.8, merged(breathe, blink(.3), {0: {**floor, "Hips": (-6, 0, 0), "Chest": (4, 0, 0), "FootL": (-8, 0, 0), "FootR": (8, 0, 0),
        **both(hand, .24, .4, .12, (.5, 0, -1)), "Head": (0, 6, 5)}, .25: {"FootL": (10, 0, 0), "FootR": (-8, 0, 0)},
        .5: {"Head": (3, -6, -5), "FootL": (-8, 0, 0), "FootR": (8, 0, 0)}, .75: {"FootL": (10, 0, 0), "FootR": (-8, 0, 0)}}), {})
    clip("Sleep", 3.6, {0: {"Hips@": (0, -.215, .1), "Hips": (-66, 0, 0), "Chest": (6, 0, 0), "Head": (14, 0, 8), "Leg": (-22, 0, 7), "Knee": (6, 0, 0),
        "Foot": (22, 0, 0), **ASLEEP, "Mouth*": (.6, .6, 1), "Chest*": (1, 1, 1), **both(hand, .13, .46, .155, (1, .0, -.3))},
        .45: {"Chest*": (1.05, 1.02, 1.09), "Head": (11, 0, 8), **both(hand, .13, .465, .165)}}, {})

    clip("Cheer", .9, merged({0: {**both(foot, 0), "Hips@": (0, -.06, 0), "Hips": (6, 0, 0), "Chest": (4, 0, 4), "Head": (-8, 0, 7), "Arm": (0, 0, 52), "Elb": (0, 0, 50),
        **SMILE}, .22: {**both(foot, 0, .0, 30), "Hips@": (0, .03, 0), "Arm": (0, 0, 80)},
        .45: {**both(foot, 0, .09, 26, .02), "Hips@": (0, .11, 0), "Hips": (-2, 0, 0), "Chest": (-5, 0, -2), "Head": (-12, 0, -4), "Arm": (0, 0, 92),
        "Elb": (0, 0, 8)}, .72: {**both(foot, 0, 0, 12), "Hips@": (0, -.01, 0), "Arm": (0, 0, 78)}}))
    clip("Sad", 2.8, merged({0: {**FROWN, "Eyes*": (1, .72, 1), "Hips": (2, 0, 0), "Chest": (9, 0, 0), "Head": (13, 0, 4), "Arm": (-8, 0, -33), "Elb": (-6, 0, 0),
        "Chest*": (1, 1, 1)}, .2: {"Chest*": (1.035, 1.02, 1.05), "Chest": (5, 0, 0), "Arm": (-6, 0, -28)},
        .42: {"Chest*": (.99, .99, .99), "Chest": (11, 0, 0), "Head": (16, 0, 0), "Arm": (-12, 0, -35)}, .6: {"Head": (15, 10, -3)}, .75: {"Head": (15, -10, -3)}}))
    chin = hand("R", .125, .745, .2, (.7, -1, .1))
    clip("Think", 3, merged(breathe, blink(.4), {0: {**chin, **hand("L", .2, .45, .09, (1, .1, -.8)), "Hips@": (-.012, -.008, 0), "Hips": (0, 0, 2), "Chest": (0, 4, 0),
        "Head": (-6, 10, -8)}, .15: hand("R", .125, .73, .205), .3: {**chin, "Head": (-8, 14, -10)},
        .5: {"Head": (-2, -4, 8), "Hips@": (.012, -.008, 0), "Hips": (0, 0, -2), "Chest": (0, -4, 0)}, .65: hand("R", .125, .73, .205), .8: {**chin,
        "Head": (-7, -8, 10)}}))
    clip("Point", 1.5, {0: {**hand("R", .31, .68, .19, (.5, -1, 0)), "HandR": (0, 0, -8), **hand("L", .19, .43, .03, (1, .1, -.8)), "Hips": (2, -4, 0),
        "Chest": (2, -8, 2), "Head": (-4, -14, 4)}, .2: {**hand("R", .24, .62, .17), "Chest": (0, -4, 0)},
        .42: {**hand("R", .32, .70, .20), "Chest": (4, -11, 3), "Head": (-5, -17, -2)}, .7: {**hand("R", .31, .69, .19)}})
    clip("Wave", .9, merged({0: {**hand("R", .385, .69, .05, (0, -1, -.2)), "HandR": (0, 0, -26), "Hips@": (.01, -.008, 0), "Hips": (0, 0, -2), "Chest": (0, 0, 4),
        "Head": (-2, 0, 8)}, .5: {**hand("R", .33, .78, .05), "HandR": (0, 0, 18), "Chest": (0, 0, 2), "Head": (-2, 0, 4)}}))
    clip("Dance", 1.1, {0: {**foot("L", 0, 0, 0, .03), **foot("R", .0, .03, 26, .03), "Hips@": (.055, -.035, 0), "Hips": (0, 6, 7), "Chest": (0, -8, -14),
        "Head": (-4, 6, 12), **SMILE, "ArmL": (-20, 0, 66), "ElbL": (0, 0, 44), "ArmR": (-50, 0, 8), "ElbR": (-50, 0, 0)}, .3: {"Hips@": (.05, -.05, 0)},
        .6: {**foot("L", 0, 0, 0, .03), **foot("R", 0, 0, 0, .03), "Hips@": (.0, .0, 0), "Head": (-8, 0, 0)}}, step=True)

    trail = {"Elb": (-6, 0, 0), "Knee": (12, 0, 0), "Foot": (46, 0, 0)}
    clip("Fly", .7, {0: {**trail, "Hips": (52, 0, 0), "Head": (-44, 0, 0), "Hips@": (0, -.02, 0), "Arm": (-20, 0, 58), "LegL": (14, 0, 3), "LegR": (-2, 0, -3),
        "Wing": (0, 34, 0)}, .5: {"Hips@": (0, .04, 0), "Arm": (-20, 0, 22), "LegL": (-2, 0, 3), "LegR": (14, 0, -3), "Wing": (0, -42, 0), "Head": (-40, 0, 0)}}, {})
    clip("Glide", 2.4, {0: {**trail, "Hips": (68, 0, 4), "Head": (-56, 0, -4), "Hips@": (0, 0, 0), "Arm": (-10, 0, 46), "Leg": (8, 0, 6), "Wing": (0, -8, 0)},
        .25: {"Wing": (0, 4, 0), "Arm": (-10, 0, 42)}, .5: {"Hips": (68, 0, -4), "Head": (-56, 0, 4), "Hips@": (0, .02, 0), "Wing": (0, -8, 0),
        "Arm": (-10, 0, 46)}, .75: {"Wing": (0, 4, 0), "Arm": (-10, 0, 42)}}, {})
    clip("Climb", 1, {0: {**hand("L", .17, .80, .2, (.8, -1, 0)), **hand("R", .17, .56, .22, (.8, -1, 0)), **foot("L", .1, .02, 8, .02), **foot("R", .12, .16, 4, .02),
        "Hips@": (.012, .03, -.02), "Hips": (6, 0, -4), "Head": (-14, 4, 0)},
        .5: {"Hips@": (0, .05, -.02), **hand("L", .17, .68, .2), **hand("R", .19, .70, .17), **foot("L", .1, .09, 8, .02), **foot("R", .06, .10, 16, .02)}}, {},
        step=True)
    clip("Carry", 2, merged(breathe, blink(.5), {0: {**both(hand, .13, .5, .215, (1, -.7, -.4)), "Hips": (-4, 0, 0), "Chest": (-4, 0, 0), "Head": (4, 5, 2),
        "Hips@": (.01, -.012, 0)}, .5: {**both(hand, .13, .508, .215), "Head": (4, -5, -2), "Hips@": (-.01, -.012, 0)}}))
    clip("Throw", .9, {0: {**rest, **hand("R", .24, .5, .08, (.5, -.3, -1))},
        .28: {**hand("R", .27, .77, -.11, (1, .2, -.6)), "ArmL": (-62, 0, -8), "ElbL": (-10, 0, 0), "Hips@": (-.03, -.03, -.04), "Hips": (-8, -16, 0),
        "Chest": (-10, -22, 0), "Head": (8, 26, 0), **foot("L", .06, .05, -10)}, .38: {**hand("R", .27, .78, -.12), "Chest": (-11, -24, 0)},
        .5: {**hand("R", .2, .76, .17, (1, .2, -.3)), "ArmL": (10, 0, -16), "Hips@": (.01, -.02, .04), "Hips": (8, 8, 0), "Chest": (10, 14, 0), "Head": (-4, -12, 0),
        **foot("L", .09, 0, 0)}, .66: {**hand("R", .0, .5, .2, (1, -.2, 0)), "Hips@": (.015, -.035, .05), "Chest": (18, 22, 0), "Head": (-12, -16, 0), **foot("L", .09, 0,
        0), **foot("R", 0, 0, 14)}, 1: {**rest, **hand("R", .24, .5, .08)}}, {}, loop=False)
