"""The children's clips. Poses are in the file's axes: X to the model's left, Y up, Z to its front; +X bends forward, legs and arms swing forward with -X."""
from claykit import SHUT

REST = {"Arm": (0, 0, -22), "Elb": (-12, 0, 0)}
SMILE = {"Eyes@": (0, 0, -.08), "Happy@": (0, 0, SHUT)}
OPEN = {"Eyes*": (1, 1, 1)}
CLOSED = {"Eyes*": (1.1, .1, 1)}


def legs(bend, down=0, spread=0):
    """Both feet flat on the ground while the hips are low; bend in degrees at the hip."""
    return {"Leg": (-bend, 0, spread), "Knee": (bend * 1.9, 0, 0), "Foot": (-bend * .9, 0, -spread), "Hips@": (0, -down, 0)}


def child_clips(m):
    def clip(name, seconds, poses, **kw): m.clip(name, seconds, poses, REST, **kw)
    breathe = {0: {"Chest*": (1, 1, 1)}, .5: {"Chest*": (1.025, 1.015, 1.035)}}
    clip("Idle", 3, {0: {"Chest*": (1, 1, 1), "Head": (0, 0, 3), "Arm": (0, 0, -25), "Hips": (0, 0, -1.5), "Leg": (0, 0, 1.5), "Tuft": (0, 0, 4)},
        .25: {"Head": (2, 6, 1), "Tuft": (4, 0, 0)}, .5: {"Chest*": (1.025, 1.015, 1.035), "Head": (1, 0, -3), "Arm": (0, 0, -20), "Hips": (0, 0, 1.5), "Leg": (0, 0, -1.5), "Tuft": (0, 0, -4)},
        .75: {"Head": (0, -5, -1), "Tuft": (-3, 0, 0)},
        .60: OPEN, .63: CLOSED, .67: OPEN})
    clip("Blink", .4, {0: OPEN, .3: {"Eyes*": (1.1, .08, 1)}, .5: {"Eyes*": (1.1, .08, 1)}, .8: OPEN}, loop=False)
    clip("Walk", .9, {0: {"LegL": (-32, 0, 0), "KneeL": (4, 0, 0), "FootL": (-12, 0, 0), "LegR": (28, 0, 0), "KneeR": (14, 0, 0), "FootR": (16, 0, 0), "ArmL": (30, 0, -22), "ArmR": (-30, 0, 22),
            "Hips@": (0, -.012, 0), "Hips": (3, -6, 0), "Chest": (0, 9, 0), "Head": (0, -4, 3), "Tuft": (8, 0, 0)},
        .5: {"LegL": (0, 0, 0), "KneeL": (5, 0, 0), "FootL": (0, 0, 0), "LegR": (-12, 0, 0), "KneeR": (52, 0, 0), "FootR": (8, 0, 0), "ArmL": (0, 0, -18), "ArmR": (0, 0, 18),
            "Hips@": (0, .022, 0), "Head": (0, 0, 0), "Tuft": (-8, 0, 0)}}, step=True)
    clip("Run", .6, {0: {"LegL": (-58, 0, 0), "KneeL": (28, 0, 0), "LegR": (42, 0, 0), "KneeR": (62, 0, 0), "FootR": (20, 0, 0), "FootL": (-5, 0, 0), "ArmL": (52, 0, -14), "ArmR": (-58, 0, 14),
            "ElbL": (-70, 0, 0), "ElbR": (-80, 0, 0), "Hips@": (0, .05, 0), "Hips": (13, -8, 0), "Chest": (2, 14, 0), "Head": (-10, -5, 0), "Tuft": (-25, 0, 0)},
        .5: {"LegL": (-8, 0, 0), "KneeL": (22, 0, 0), "LegR": (-14, 0, 0), "KneeR": (95, 0, 0), "Hips@": (0, -.025, 0), "Tuft": (5, 0, 0)}}, step=True)
    still = {**legs(0), "Arm": (0, 0, -22), "Chest": (0, 0, 0), "Head": (0, 0, 0), "Tuft": (0, 0, 0)}
    clip("Jump", 1, {0: still,
        .2: {**legs(48, .09), "Arm": (45, 0, -15), "Chest": (16, 0, 0), "Head": (-8, 0, 0), "Tuft": (15, 0, 0)},
        .34: {"Leg": (4, 0, 2), "Knee": (4, 0, 0), "Foot": (45, 0, 0), "Hips@": (0, .12, 0), "Arm": (-20, 0, 40), "Chest": (-6, 0, 0), "Head": (-10, 0, 0), "Tuft": (-30, 0, 0)},
        .54: {"Leg": (-34, 0, 10), "Knee": (62, 0, 0), "Foot": (22, 0, 0), "Hips@": (0, .42, 0), "Arm": (-10, 0, 95), "Chest": (-4, 0, 0), "Head": (-4, 0, 0), "Tuft": (0, 0, 0)},
        .78: {**legs(44, .075), "Arm": (10, 0, 20), "Chest": (12, 0, 0), "Head": (6, 0, 0), "Tuft": (28, 0, 0)},
        .9: {"Chest": (-2, 0, 0), "Tuft": (-10, 0, 0)}, 1: still}, loop=False)
    clip("Cheer", 1, {0: {"Arm": (0, 0, 66), "Elb": (0, 0, 38), **legs(16, .012), "Head": (-4, 0, 7), "Chest": (2, 0, 3), **SMILE, "Tuft": (12, 0, 0)},
        .25: {"Tuft": (-14, 0, 0), "Arm": (0, 0, 92)},
        .5: {"Arm": (0, 0, 88), "Elb": (0, 0, 12), "Hips@": (0, .1, 0), "Leg": (0, 0, 7), "Knee": (8, 0, 0), "Foot": (24, 0, 0), "Head": (-12, 0, -7), "Chest": (-5, 0, -3), "Tuft": (0, 0, 0)}})
    frown = {"Mouth": (0, 0, 180), "Mouth@": (0, -.012, 0)}
    clip("Sad", 2.4, {0: {"Head": (20, 0, 5), "Chest": (9, 0, 0), "Arm": (-8, 0, -32), "Elb": (-6, 0, 0), **frown, "Eyes*": (1, .72, 1), **legs(6, .002), "Tuft": (14, 0, 0), "Chest*": (1, 1, 1)},
        .25: {"Head": (21, 8, 2), "Chest*": (1.03, 1.02, 1.04)}, .5: {"Head": (22, 0, -5), "Chest": (11, 0, 0), "Arm": (-10, 0, -34), "Chest*": (.99, .99, .99)}, .75: {"Head": (21, -8, -2), "Chest*": (1, 1, 1)}})
    clip("Think", 2.6, {0: {"ArmR": (-62, 18, 0), "ElbR": (-100, 0, -46), "ArmL": (-36, 0, -14), "ElbL": (-78, 0, -30), "Head": (-5, 12, -9), "Chest": (0, 4, 0), "Hips": (0, 0, 2), "Leg": (0, 0, -2), "Tuft": (0, 0, 6)},
        .3: {"Head": (-7, 16, -11), "ArmR": (-64, 18, 0)}, .5: {"Head": (-3, 2, 7), "Chest": (0, -3, 0), "Tuft": (0, 0, -8)}, .8: {"Head": (-6, -4, 9)},
        .38: OPEN, .42: CLOSED, .46: OPEN})
    clip("Point", 1.6, {0: {"ArmR": (-62, 0, -34), "ElbR": (-4, 0, 0), "ArmL": (4, 0, -26), "Chest": (4, -8, 0), "Head": (-2, -14, 4), **legs(4, .002), "Tuft": (0, 0, 0)},
        .25: {"ArmR": (-58, 0, -28), "ElbR": (-22, 0, 0), "Chest": (1, -5, 0)}, .5: {"ArmR": (-64, 0, -36), "ElbR": (-2, 0, 0), "Chest": (5, -10, 0), "Head": (-2, -16, -2), "Tuft": (10, 0, 0)}, .75: {"ArmR": (-60, 0, -30), "ElbR": (-16, 0, 0), "Chest": (2, -6, 0)}})
    clip("Wave", 1, {0: {"ArmR": (-10, 0, -66), "ElbR": (0, 0, -52), "HandR": (0, 0, -14), "ArmL": (2, 0, -26), "Chest": (0, 0, 3), "Head": (0, 0, 7), "Tuft": (0, 0, -8)},
        .5: {"ElbR": (0, 0, -8), "HandR": (0, 0, 16), "Chest": (0, 0, 1), "Head": (0, 0, 3), "Tuft": (0, 0, 8)}})
    clip("Dance", 1.2, {0: {"Hips": (0, 0, 8), "Hips@": (.05, -.02, 0), "LegL": (-8, 0, -4), "LegR": (-14, 0, -14), "KneeL": (16, 0, 0), "KneeR": (30, 0, 0), "FootL": (-8, 0, -4), "FootR": (-14, 0, 4), "Chest": (0, 12, -12), "Head": (-4, -8, 12),
            "ArmL": (-20, 0, 40), "ElbL": (-30, 0, 50), "ArmR": (-20, 0, 20), "ElbR": (-60, 0, -10), **SMILE, "Tuft": (0, 0, 14)},
        .5: {"Hips@": (0, .02, 0), "Tuft": (-10, 0, 0)}}, step=True)
    clip("Sit", 2.4, {0: {"Hips@": (0, -.25, 0), "Leg": (-92, 0, 10), "Knee": (4, 0, 0), "Foot": (-6, 0, 0), "Arm": (-12, 0, -26), "Elb": (-28, 0, 0), "Head": (0, 0, 5), "Chest*": (1, 1, 1), "Tuft": (0, 0, 5)},
        .5: {"Foot": (10, 0, 0), "Head": (3, 0, -5), "Chest*": (1.02, 1.02, 1.03), "Tuft": (0, 0, -5)}})
