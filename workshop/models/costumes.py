"""More clothing in the style of wardrobe.py: hairstyles, clothes, shoes, hats, backpacks and wings, and face paint."""
from wardrobe import *

FLAME, NIGHT = "orange", "3A3350"


# ---- hair
def fringe(m):
    lock(m, [(.0, 1.25), (.03, 1.17), (.055, 1.1)], (.05, .07, .03), steps=1)
    lock(m, [(-.05, 1.24), (.05, 1.16), (.16, 1.08), (.24, .98)], (.05, .08, .07, .02))
    lock(m, [(-.04, 1.23), (-.13, 1.14), (-.21, 1.05), (-.25, .96)], (.04, .06, .05, .015))


def hair_braids(m):
    cap(m); fringe(m)
    m.tube([(.322 - .008 * k, .075 - .011 * k, .965 - .033 * k) for k in range(9)], [(.036, .06)[k % 2] - .002 * k for k in range(9)], HAIR, sides=4, steps=1, ends=(0, 0),
        bone="TailL", mirror=True, fade=.05, firm=True)
    m.ball((.322, .085, .985), (.1, .1, .05), TRIM, n=1, bone="HairScale", mirror=True)
    m.ball((.283, .0, .672), (.075, .075, .045), TRIM, n=1, bone="TailL", mirror=True)
    m.tube([(.282, 0, .66), (.275, -.005, .615)], (.032, .012), HAIR, sides=5, steps=1, ends=(0, 1), bone="TailL", mirror=True)


def hair_long(m):
    cap(m, 1.02)
    m.stack([(.48, .225, .34, .1), (.5, .225, .47, .15), (.66, .2, .56, .2), (.8, .16, .64, .34), (.98, .1, .67, .54)], HAIR, sides=14, ends=(True, False),
        bone="HairScale", fade=.35)
    fringe(m)


def hair_spikes(m):
    cap(m, .98)
    for x, y, z, out in ((0, -.07, 1.32, .13), (.11, .01, 1.33, .16), (.09, .14, 1.33, .14),                     # within the ring of a crown, and below it
            (.09, -.18, 1.2, .12), (.2, -.1, 1.2, .17), (.29, .03, 1.17, .15), (.28, .17, 1.19, .18), (.17, .3, 1.19, .15), (0, .35, 1.19, .17)):
        d = np.array((x, y - .1, z - (1.03 if z < 1.3 else .98))); d /= np.linalg.norm(d)
        a = np.array((x, y, z)) - d * .12
        m.tube([a, a + d * .13, a + d * (.12 + out)], (.1, .075, .008), HAIR, sides=6, steps=1, ends=(0, 0), bone="Crown", mirror=x > 0, fade=.05)
    for x, z in ((-.17, 1.03), (-.03, 1.04), (.11, 1.035)):
        lock(m, [(x - .03, 1.2), (x, 1.12), (x + .03, z)], (.05, .06, .01), steps=1)


def hair_puffs(m):
    cap(m, .98)
    lock(m, [(.03, 1.22), (-.1, 1.15), (-.2, 1.06), (-.255, .96)], (.04, .055, .05, .02))
    lock(m, [(-.03, 1.22), (.1, 1.15), (.2, 1.06), (.255, .96)], (.04, .055, .05, .02))
    m.ball((.3, .13, 1.24), (.36, .35, .36), HAIR, n=4, bone="Crown", mirror=True, fade=.2)
    m.tube([(.19, .12, 1.17), (.215, .122, 1.185)], (.085, .08), TRIM, sides=7, steps=1, ends=(1, 0), bone="Crown", mirror=True)


def ponytail_bones(p):
    """Returns the bone weights of a ponytail: below a hat, it hangs from the neck."""
    up = min(1, max(0, (p[2] - .9) / .25)) ** 2
    return {b: x for b, x in dict(Crown=up, TailL=(1 - up) / 2, TailR=(1 - up) / 2).items() if x > .01}


def hair_ponytail(m):
    cap(m); fringe(m)
    m.tube([(0, .36, 1.2), (0, .4, 1.215)], (.07, .07), TRIM, sides=8, steps=1, ends=(1, 1), bone="Crown")
    m.tube([(0, .39, 1.21), (0, .5, 1.2), (0, .54, 1.05), (0, .5, .88), (0, .53, .78)], (.05, .1, .105, .07, .01), HAIR, sides=8, steps=1, ends=(0, 0), bone=ponytail_bones,
        fade=.2)


# ---- tops
def heart(size):
    return [(x * size, z * size) for x, z in ((0, -.5), (.32, -.14), (.5, .16), (.42, .4), (.2, .44), (0, .26), (-.2, .44), (-.42, .4), (-.5, .16), (-.32, -.14))]


def cuffs(m, color=TRIM):
    m.tube([(.285, 0, .467), (.308, 0, .443)], (.066, .064), color, sides=7, steps=1, ends=(-1, -1), bone="ElbL", mirror=True)


def top_jumper(m):
    m.piece = "Torso"
    shirt(m, wide=1.03); sleeves(m, CLOTH, True, 1.03); cuffs(m); neck(m)
    m.stack([(.403, 0, .27, .21), (.404, 0, .325, .252), (.435, 0, .318, .246), (.437, 0, .27, .21)], TRIM, sides=12, ends=False, bone="Hips")
    m.decal(0, .53, heart(.125), TRIM, out=.006, steps=1, bone="Chest")


def top_sailor(m):
    m.piece = "Torso"
    shirt(m, TRIM, wide=.98); arms(m); sleeves(m, TRIM)
    m.tube([(.19, 0, .566), (.226, 0, .528)], (.076, .078), CLOTH, sides=8, steps=1, ends=(-1, -1), bone="ArmL", mirror=True)
    m.stack([(.406, 0, .27, .21), (.407, 0, .326, .256), (.438, 0, .322, .252), (.44, 0, .27, .21)], CLOTH, sides=12, ends=False, bone="Hips")
    m.slab([(-.12, .06), (-.12, -.09), (.12, -.09), (.12, .06)], .018, CLOTH, (0, .118, .62), rot=(80, 0, 180), steps=1, round_steps=1, r=.006, bone="Chest")
    m.tube([(.1, .112, .648), (.122, 0, .668), (.078, -.094, .628), (.012, -.127, .566)], (.026, .03, .028, .018), CLOTH, sides=5, steps=1, ends=(0, 1), flat=.7, bone="Chest",
        mirror=True)
    m.ball((0, -.124, .555), (.045, .035, .04), "red", n=2, bone="Chest")
    m.tube([(.008, -.13, .545), (.028, -.138, .49)], (.012, .024), "red", sides=4, steps=1, ends=(0, 1), flat=.5, bone="Chest", mirror=True)


def top_vest(m):
    m.piece = "Torso"
    shirt(m, TRIM); sleeves(m, TRIM, True); neck(m, TRIM)
    rings = [(.405, 0, .27, .21), (.407, 0, .32, .25), (.5, -.004, .304, .242), (.6, 0, .27, .216), (.645, 0, .2, .17)]
    m.stack(rings, CLOTH, sides=12, ends=False, bone=("Hips", "Chest"))
    m.decal(0, .6, [(-.05, .045), (-.029, 0), (0, -.06), (.029, 0), (.05, .045), (0, .05)], TRIM, out=.008, steps=1, bone="Chest")
    for z in (.51, .46): m.spot(0, z, (.03, .012, .03), "yellow", sides=6, rings=1, bone="Chest")


def top_cape(m):
    m.piece = "Torso"
    shirt(m); sleeves(m, CLOTH, True)
    m.slab([(.11, 0), (-.11, 0), (-.17, -.2), (-.25, -.43), (0, -.46), (.25, -.43), (.17, -.2)], .018, TRIM, (0, .135, .665), rot=(100, 0, 0), steps=1, round_steps=1, r=.004,
        bone=lambda p: {"Chest": 1.})
    m.tube([(.1, .12, .66), (.12, .03, .672), (.085, -.07, .645), (0, -.112, .625)], (.028, .03, .026, .022), TRIM, sides=5, steps=1, ends=(0, 0), flat=.7, bone="Chest",
        mirror=True)
    m.decal(0, .53, [(math.cos(a) * (.06, .027)[k % 2], math.sin(a) * (.06, .027)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 + math.pi / 2)], "yellow",
        out=.006, steps=1, bone="Chest")


# ---- trousers and skirts
def legs_joggers(m):
    m.piece = "Legs"
    pelvis(m); legs(m, CLOTH, thick=1.22, low=.115)
    m.tube([(.158, 0, .34), (.166, 0, .24), (.158, 0, .14)], .017, TRIM, sides=5, steps=1, ends=(1, 1), bone=("LegL", "KneeL"), mirror=True)
    m.tube([(.09, 0, .135), (.09, 0, .105)], (.079, .077), TRIM, sides=8, steps=1, ends=(-1, -1), bone="KneeL", mirror=True)


def legs_pleats(m):
    m.piece = "Legs"
    legs(m, top=.33, low=.135)
    n = 16; a = np.arange(n + 1) * 2 * math.pi / n
    for k in range(n):
        ring = lambda r, z, lift: np.array([(math.cos(a[i]) * (r + lift * (i % 2)) / 2, math.sin(a[i]) * (r + lift * (i % 2)) * .43, z) for i in (k, k + 1)])
        v = np.vstack([ring(.31, .47, 0), ring(.355, .36, .03), ring(.425, .235, .05), ring(.1, .3, 0)])
        m.add(v, [[0, 2, 3, 1], [2, 4, 5, 3], [4, 6, 7, 5]], (CLOTH, TRIM)[k % 2], bone=skirt_bones, fade=.1)
    m.stack([(.445, 0, .27, .21), (.45, 0, .346, .288), (.48, 0, .34, .28), (.485, 0, .26, .2)], CLOTH, sides=12, ends=False, bone="Hips")
    socks(m)


def legs_pirate(m):
    m.piece = "Legs"
    pelvis(m); legs(m, top=.24)
    m.tube([(.085, 0, .355), (.09, 0, .28), (.093, 0, .205)], (.064, .092, .098), CLOTH, sides=8, steps=1, ends=(0, -1), bone=("LegL", "KneeL"), mirror=True)
    m.stack([(.39, 0, .27, .2), (.395, 0, .342, .272), (.452, 0, .338, .27), (.457, 0, .27, .2)], TRIM, sides=12, ends=False, bone="Hips")
    m.box((0, -.138, .424), (.06, .02, .045), "yellow", r=.01, n=1, bone="Hips")
    m.box((.1, -.088, .24), (.055, .02, .055), TRIM, r=.01, n=1, rot=(0, 12, 0), bone="LegL")


def legs_leggings(m):
    m.piece = "Legs"
    pelvis(m)
    for k, z in enumerate(np.linspace(.345, .105, 9)):
        m.tube([(.088, 0, z), (.088, 0, z - .03)], np.interp((z, z - .03), (.1, .14, .26, .35), (.058, .065, .069, .05)), (CLOTH, TRIM)[k % 2], sides=8, steps=1, ends=(0, 0), bone=("LegL", "KneeL"), mirror=True, fade=0)


# ---- shoes
def feet_slippers(m):
    m.piece = "FootL"
    sole(m, TRIM, .03, 1.05)
    m.ball((.095, -.055, .06), (.165, .22, .12), CLOTH, n=3, bone="FootL", mirror=True)
    m.ball((.095, .03, .06), (.15, .13, .08), CLOTH, n=2, bone="FootL", mirror=True)
    for x in (.062, .128): m.tube([(x, -.1, .1), (x + (x - .095) * .3, -.11, .175)], (.017, .024), CLOTH, sides=5, steps=1, ends=(0, 1), flat=.6, bone="FootL", mirror=True)
    m.ball((.095, -.168, .068), (.03, .02, .024), "pink", n=1, bone="FootL", mirror=True)
    for x in (.065, .125): m.ball((x, -.148, .09), (.02, .014, .026), "ink", n=1, bone="FootL", mirror=True)


def feet_sandals(m):
    m.piece = "FootL"
    sole(m, TRIM, .03)
    m.ball((.094, -.05, .055), (.125, .2, .075), SKIN, n=3, bone="FootL", mirror=True)
    m.ball((.092, -.006, .07), (.098, .084, .09), SKIN, n=2, bone="FootL", mirror=True)
    for y, z, w in ((-.085, .098, .078), (-.005, .122, .072)):
        m.tube([(.095 - w, y, .03), (.095 - w * .8, y, z * .75), (.095, y, z), (.095 + w * .8, y, z * .75), (.095 + w, y, .03)], .016, CLOTH, sides=4, steps=1, ends=(0, 0),
            bone="FootL", mirror=True)


def feet_hightops(m):
    m.piece = "FootL"
    sole(m, TRIM)
    m.stack([(.042, -.036, .15, .234), (.07, -.036, .148, .222), (.1, -.002, .17, .18), (.16, .002, .186, .186), (.155, .002, .12, .12)], CLOTH, (.094, 0, 0),
        bone=("KneeL", "FootL"), soft=.03, mirror=True)
    m.ball((.095, -.122, .055), (.13, .08, .05), TRIM, n=2, bone="FootL", mirror=True)
    m.ball((.181, .0, .118), (.012, .05, .05), "yellow", n=1, bone="FootL", mirror=True)
    for y, z in ((-.1, .113), (-.099, .14)):
        m.tube([(.055, y + .02, z - .01), (.095, y, z), (.135, y + .02, z - .01)], .009, "white", sides=4, steps=1, ends=(0, 0),
            bone=("KneeL", "FootL"), soft=.03, mirror=True)


# ---- hats
def band(m, color, r=.02):
    """Adds a hairband from ear to ear."""
    a = np.radians((-8, 25, 60, 90, 120, 155, 188))
    m.tube([(math.cos(t) * .345, .07, .995 + math.sin(t) * .34) for t in a], r, color, sides=5, steps=1, ends=(1, 1), bone="HairScale")


def hat_bunny(m):
    m.piece = "Hat"
    band(m, CLOTH)
    m.tube([(.1, .07, 1.3), (.13, .075, 1.45), (.17, .08, 1.6), (.185, .08, 1.68)], (.04, .07, .055, .015), CLOTH, sides=7, steps=1, ends=(0, 0), flat=.55, bone="HairScale", mirror=True)
    m.tube([(.112, .038, 1.35), (.138, .034, 1.46), (.17, .042, 1.59)], (.018, .04, .018), TRIM, sides=5, steps=1, ends=(0, 0), flat=.3, bone="HairScale", mirror=True)


def hat_flowers(m):
    m.piece = "Hat"
    n = 12; a = np.arange(n + 1) * 2 * math.pi / n
    m.tube([(math.cos(t) * .318, .085 + math.sin(t) * .304, 1.125 + .03 * math.sin(t)) for t in a], .022, "leaf", sides=5, steps=1, ends=(0, 0), bone="HairScale")
    for k, t in enumerate(np.radians((-90, -50, -130, -10, -170, 35, 145, 90))):
        p, turn = (math.cos(t) * .332, .085 + math.sin(t) * .32, 1.13 + .03 * math.sin(t)), (0, 0, math.degrees(t) + 90)
        m.dome(p, (.125, .05, .125), (CLOTH, TRIM)[k % 2], 7, 2, rot=turn, bone="HairScale", fade=0)
        m.dome(np.array(p) + np.array((math.cos(t), math.sin(t), 0)) * .035, (.055, .03, .055), "yellow", 6, 1, rot=turn, bone="HairScale", fade=0)


def hat_pirate(m):
    m.piece = "Hat"
    m.stack([(1.1, .08, .66, .63), (1.25, .08, .6, .57), (1.36, .08, .4, .37), (1.39, .08, .1, .1)], CLOTH, sides=12, ends=(False, True), bone="HairScale")
    n = 16; a = np.arange(n) * 2 * math.pi / n
    wave = lambda r, z, up: np.column_stack([np.cos(a) * r * 1.12, np.sin(a) * r * .95 + .08, z + up * (np.sin(a) ** 2) * np.where(np.sin(a) < 0, 1, .8)])
    m.add(*loft([wave(.33, 1.12, 0), wave(.4, 1.13, .16), wave(.405, 1.15, .19), wave(.27, 1.15, .12)], False), CLOTH, bone="HairScale")
    m.tube([wave(.408, 1.15, .185)[i % n] for i in range(n + 1)], .014, TRIM, sides=4, steps=1, ends=(0, 0), bone="HairScale")
    m.ball((0, -.286, 1.235), (.1, .03, .1), "white", n=2, bone="HairScale")
    for x in (.022, -.022): m.ball((x, -.303, 1.24), (.026, .014, .03), "ink", n=1, bone="HairScale")


def hat_wizard(m):
    m.piece = "Hat"
    m.stack([(1.11, .08, .64, .61), (1.09, .08, .95, .9), (1.115, .08, .95, .9), (1.15, .08, .62, .6), (1.34, .09, .42, .4), (1.52, .13, .21, .2), (1.66, .21, .05, .05)],
        CLOTH, sides=12, ends=(False, True), bone="HairScale")
    m.stack([(1.135, .08, .62, .6), (1.14, .08, .665, .64), (1.19, .08, .62, .595), (1.195, .08, .56, .54)], TRIM, sides=12, ends=False, bone="HairScale")
    for x, z, s in ((-.1, 1.27, .07), (.09, 1.37, .055), (-.02, 1.47, .045)): m.spot(x, z, (s, .015, s), "yellow", sides=5, rings=1, bone="HairScale")


# ---- on the back
def back_rocket(m):
    m.piece = "Back"
    m.stack([(.36, 0, .07, .07), (.4, 0, .13, .13), (.62, 0, .13, .13), (.7, 0, .085, .085), (.74, 0, .02, .02)], CLOTH, (.085, .2, 0), sides=8, bone="Chest", mirror=True)
    m.stack([(.45, 0, .12, .12), (.455, 0, .146, .146), (.49, 0, .146, .146), (.495, 0, .12, .12)], TRIM, (.085, .2, 0), sides=8, ends=False, bone="Chest", mirror=True)
    m.stack([(.25, 0, .01, .01), (.3, 0, .07, .07), (.36, 0, .085, .085), (.375, 0, .05, .05)], FLAME, (.085, .2, 0), sides=6, bone="Chest", mirror=True, fade=0)
    m.box((0, .17, .55), (.12, .08, .16), TRIM, r=.02, n=1, bone="Chest")
    straps(m)


def back_turtle(m):
    m.piece = "Back"
    shell = (0, .165, .52), (.36, .24, .4)
    m.ball(*shell, CLOTH, n=4, bone="Chest")
    m.ball((0, .135, .52), (.4, .09, .44), TRIM, n=3, bone="Chest")
    for spot in ((0, .52), (0, .64), (0, .4), (.1, .58), (.1, .46)): m.fleck(*shell, spot, .075, TRIM, bone="Chest", mirror=spot[0] > 0)
    straps(m)


def wing_feathers(m):
    m.piece = "Back"
    lean = Euler((math.radians(90), 0, math.radians(22)))
    for k, (outline, color) in enumerate((
            ([(0, .02), (.1, -.12), (.24, -.22), (.3, -.16), (.22, -.02), (.08, .1)], TRIM),
            ([(0, .04), (.16, -.06), (.36, -.1), (.42, -.02), (.3, .08), (.1, .14)], CLOTH),
            ([(0, .06), (.2, .03), (.44, .08), (.5, .2), (.36, .22), (.1, .18)], TRIM))):
        m.slab(outline, .026, color, (.03, .126 + .012 * k, .55), rot=lean, r=.012, steps=2, round_steps=1, bone="WingL", mirror=True, fade=.1)


# ---- face paint
def mask_cat(m):
    m.piece = "FaceMask"
    m.spot(0, .87, (.084, .05, .066), TRIM, sides=8, out=-.018, bone="Head", fade=0)
    for s in (1, -1):
        for z, end in ((.85, .87), (.832, .83), (.814, .79)):
            m.ribbon([(s * .13, z), (s * .19, (z + end) / 2 + .004), (s * .255, end)][::s], .014, CLOTH, out=.011, bone="Head")


def mask_tiger(m):
    m.piece = "FaceMask"
    for s in (1, -1):
        for (x, z), (x2, z2) in (((.255, .9), (.195, .888)), ((.25, .85), (.18, .845)), ((.225, .8), (.15, .812)), ((.03, 1.12), (.022, 1.05)), ((.085, 1.1), (.07, 1.05))):
            m.ribbon([(s * x, z), (s * (x + x2) / 2, (z + z2) / 2 + .006), (s * x2, z2)][::s], .026, CLOTH, out=.011, steps=1, bone="Head")
    m.spot(0, .87, (.08, .05, .062), TRIM, sides=8, out=-.018, bone="Head", fade=0)


def mask_butterfly(m):
    m.piece = "FaceMask"
    for x in (.178, -.178):
        for side in (1, -1):
            for dx, z, w, h, color in ((.031, .842, .064, .06, CLOTH), (.026, .792, .048, .044, TRIM)):
                m.decal(x + side * dx, z, [(math.cos(a) * w / 2, math.sin(a) * h / 2) for a in np.arange(7) * 2 * math.pi / 7], color, out=.011, steps=1, bone="Head")
        m.ribbon([(x, .87), (x, .82), (x, .77)], .018, "ink", out=.016, bone="Head")


def mask_stars(m):
    m.piece = "FaceMask"
    star = lambda r: [(math.cos(a) * r * (1, .48)[k % 2], math.sin(a) * r * (1, .48)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 + math.pi / 2)]
    for x, z, r, color in ((.205, .825, .042, CLOTH), (.14, .79, .024, TRIM), (-.2, .835, .03, TRIM), (0, 1.07, .038, CLOTH)):
        m.decal(x, z, star(r), color, out=.011, steps=1, bone="Head")


def mask_glasses(m):
    face_glasses(m, "FaceMask")


COSTUMES = {f.__name__.replace("_", "-"): f for f in (
    hair_braids, hair_long, hair_spikes, hair_puffs, hair_ponytail, hair_parted, top_jumper, top_sailor, top_vest, top_cape,
    legs_joggers, legs_pleats, legs_pirate, legs_leggings, feet_slippers, feet_sandals, feet_hightops,
    hat_bunny, hat_flowers, hat_pirate, hat_wizard, back_rocket, back_turtle, wing_feathers, mask_cat, mask_tiger, mask_butterfly, mask_stars, mask_glasses)}
