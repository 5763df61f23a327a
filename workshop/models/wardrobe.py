"""Building blocks for children and grown-ups: heads, hands, hair, clothes, shoes, hats and backpacks. Each function adds one part to a figure in its
rest pose. Colors are tint regions, set by the figure's own colors or by the game's shader."""
from claykit import *

SKIN, HAIR, EYES, CLOTH, TRIM, BLUSH, WHITES = ("@%d" % i for i in range(1, 8))           # tint regions of the shader
LIPS, TONGUE = "8E2F3C", "blush"


def face_colors(skin):
    """Returns the colors of the cheeks and lips, and of the whites of the eyes, which show only on dark skin. `Material` in the game has the same rules."""
    rgb = np.array([int(PALETTE.get(skin, skin)[i:i + 2], 16) for i in (0, 2, 4)]) / 255
    if rgb @ (.3, .59, .11) < .5: return mix(skin, "FF7A66", .5), "F2E3D9"
    return "%02X%02X%02X" % tuple(np.round(rgb * (1, .77, .72) * 255).astype(int)), skin


def skull(size, sides=20):
    """Returns a ball whose rings run around the nose: many in the face, few under the hair."""
    turn, rings = np.arange(sides) * 2 * math.pi / sides, np.radians((16, 34, 52, 70, 88, 112, 145))
    v = np.vstack([(0, -1, 0), *[np.column_stack([np.cos(turn) * math.sin(a), np.full(sides, -math.cos(a)), np.sin(turn) * math.sin(a)]) for a in rings], (0, 1, 0)])
    f = [[0, i + 1, (i + 1) % sides + 1] for i in range(sides)]
    f += [[1 + r * sides + i, 1 + (r + 1) * sides + i, 1 + (r + 1) * sides + (i + 1) % sides,
        1 + r * sides + (i + 1) % sides] for r in range(len(rings) - 1) for i in range(sides)]
    f += [[len(v) - 1, len(v) - 1 - sides + (i + 1) % sides, len(v) - 1 - sides + i] for i in range(sides)]
    return v * np.array(size) / 2, f


def oval(width, height, n=10):
    return [(math.cos(a) * width / 2, math.sin(a) * height / 2) for a in np.arange(n) * 2 * math.pi / n]


# ---- bodies
def head(m, girl=False, freckles=False, tooth=False):
    m.piece = "Head"
    v, f = skull((.6, .53, .54))
    v[:, 0] *= 1 + .05 * np.exp(-((v[:, 2] + .08) / .1) ** 2)                # cheeks
    m.add(v, f, SKIN, (0, 0, .93), bone="Head", fade=.1)
    m.ball((.3, .015, .905), (.075, .1, .13), SKIN, n=2, bone="Head", mirror=True)
    eye = .118 if girl else .112
    for x in (.117, -.117):
        at, rot = m.front(x, .92, .002)
        m.dome(at + rot @ Vector((x * .03, .001, 0)), (eye * 1.24, .0005, eye * 1.04), WHITES, 14, 1, rot=rot, bone="Eyes", fade=0)
        m.dome(at, (eye * .84, eye * .2, eye), "ink", 12, rot=rot, bone="Eyes", fade=0)
        for dx, dz, size, color, sides, out in ((0, -.13, .62, EYES, 9, .205), (0, -.1, .36, "ink", 7, .225), (.15, .2, .32, "white", 7, .235),
            (-.18, -.24, .15, "white", 5, .235)):
            m.dome(at + rot @ Vector((dx * eye, -eye * out, dz * eye)), (size * eye * .9, .001, size * eye), color, sides, 1, rot=rot, bone="Eyes", fade=0)
        s = 1 if x > 0 else -1
        m.ribbon([(x + eye * k, .92 + eye * h) for k, h in ((-.48, -.22), (-.25, .1), (0, .2), (.25, .1), (.48, -.22))], eye * .2, "ink", at=(0, SHUT, 0), bone="Happy")
        m.decal(s * .195, .838, oval(.092, .06, 9), BLUSH, out=.007, steps=1, bone="Head")
        brow = [(s * a, b) for a, b in (((.085, 1.012), (.122, 1.02), (.158, 1.004)) if girl else ((.08, 1.015), (.118, 1.026), (.158, 1.008)))]
        m.ribbon(brow[::s], .017 if girl else .025, HAIR + ":C8B8B0", bone="Head")
        if girl:
            for dx, dz, ex, ez in ((.3, .4, .52, .56), (.4, .24, .66, .34)):
                m.ribbon([(x + s * dx * eye, .92 + dz * eye), (x + s * ex * eye, .92 + ez * eye)][::s], .016, "ink", out=.008, steps=1, bone="Eyes")
    m.loose |= {"Eyes", "Happy"}
    m.swaps |= {"Eyes", "Happy"}
    m.spot(0, .868, (.052, .024, .042), BLUSH, sides=8, bone="Head")
    m.decal(0, .8, [(-.069, .026), (-.049, -.024), (0, -.044), (.049, -.024), (.069, .026), (0, .017)], BLUSH, bone="Mouth")
    m.decal(0, .8, [(-.06, .018), (-.042, -.018), (0, -.036), (.042, -.018), (.06, .018), (0, .01)], LIPS, out=.009, bone="Mouth")
    m.decal(0, .779, [(-.028, -.001), (0, -.013), (.028, -.001), (0, .01)], TONGUE, out=.012, bone="Mouth")
    if tooth: m.decal(.012, .797, [(-.014, .012), (-.012, -.012), (.012, -.012), (.014, .012)], "white", out=.014, steps=1, bone="Mouth")
    for x, z in ((.16, .868), (.198, .872), (.178, .852), (.215, .85)) if freckles else ():
        for s in (1, -1): m.decal(s * x, z, oval(.014, .012, 5), "@1:C08A70", out=.011, steps=1, bone="Head")


def lids(m, *names):
    """Adds closed eyelids, a copy for each name. The game shows them for a moment instead of the eyes."""
    places = [(s, *m.front(s * .117, .92, -.022)) for s in (1, -1)]
    for m.piece in names:
        for s, at, rot in places:
            m.dome(at, (.115, .034, .14), SKIN, 10, rot=rot, bone="Head", fade=0)
            m.ribbon([(s * .117 + k, .92 + h) for k, h in ((-.046, -.004), (-.02, -.022), (.02, -.022), (.046, -.004))], .018, "ink", bone="Head")


def hands(m):
    m.piece = "HandL"
    m.tube([(.296, 0, .455), (.33, -.004, .42), (.358, -.006, .39)], (.036, .054, .044), SKIN, sides=7, steps=1, flat=.82, ends=(0, 2), bone="HandL", mirror=True)
    m.tube([(.318, -.03, .43), (.318, -.068, .432)], (.027, .022), SKIN, sides=5, steps=1, ends=(0, 1), bone="HandL", mirror=True)


def arms(m, color=SKIN, thick=1., start=.19):
    m.tube([(start, 0, .755 - start), (.235, 0, .52), (.27, 0, .483), (.307, 0, .445)], [r * thick for r in (.046, .044, .042, .038)], color, sides=7, steps=1,
        ends=(0, 0), bone=("ArmL", "ElbL"), soft=.04, mirror=True)


def legs(m, color=SKIN, top=.36, thick=1., low=.07):
    m.tube([(.085, 0, top), (.088, 0, .265), (.09, 0, .2), (.09, 0, .14), (.09, 0, low)], [r * thick for r in (.052, .066, .062, .059, .057)], color, sides=8, steps=1,
        ends=(0, -1), bone=("LegL", "KneeL"), mirror=True)


# ---- hair
def cap(m, grow=1.):
    m.piece = "Hair"
    m.ball((0, .1, .995), (.655 * grow, .62 * grow, .645 * grow), HAIR, n=7, bone="HairScale", fade=.3)


def lock(m, points, r, **kw):
    m.line(points, r, HAIR, **{"out": -.035, "sides": 6, "steps": 2, "ends": (1, 1), "bone": "HairScale", **kw})


def hair_tuft(m):
    cap(m)
    for points in ([(.06, 1.2), (-.05, 1.13), (-.15, 1.08), (-.225, 1.0)], [(.1, 1.2), (.02, 1.12), (-.05, 1.075), (-.11, 1.05)],
        [(.08, 1.2), (.14, 1.13), (.2, 1.07), (.24, .99)]):
        lock(m, points, (.05, .075, .065, .015))
    m.tube([(-.02, .08, 1.265), (-.01, .03, 1.3), (.025, -.03, 1.315), (.08, -.075, 1.29)], (.045, .042, .034, .012), HAIR, sides=6, steps=2, ends=(0, 1), bone="Tuft")


def hair_buns(m):
    cap(m)
    for points in ([(.03, 1.22), (-.1, 1.14), (-.2, 1.05), (-.255, .94)], [(-.03, 1.22), (.1, 1.14), (.2, 1.05), (.255, .94)]):
        lock(m, points, (.045, .07, .06, .02))
    m.ball((.225, .14, 1.235), (.2, .2, .2), HAIR, n=4, bone="Crown", mirror=True)
    m.tube([(.16, .125, 1.19), (.185, .13, 1.205)], (.085, .08), TRIM, sides=8, steps=1, ends=(1, 0), bone="Crown", mirror=True)


def hair_bob(m):
    cap(m, 1.02)
    m.stack([(.72, .1, .56, .34), (.74, .1, .66, .44), (.84, .1, .69, .5), (.98, .1, .67, .56)], HAIR, sides=14, ends=(True, False), bone="HairScale", fade=.3)
    for x in (-.17, -.06, .06, .17):
        lock(m, [(x * .55, 1.22), (x * .85, 1.13), (x * 1.05, 1.035)], (.05, .068, .045), steps=1)


def hair_tails(m):
    cap(m)
    lock(m, [(.0, 1.25), (.03, 1.17), (.055, 1.1)], (.05, .07, .03), steps=1)
    lock(m, [(-.05, 1.24), (.05, 1.16), (.16, 1.08), (.24, .98)], (.05, .08, .07, .02))
    lock(m, [(-.04, 1.23), (-.13, 1.14), (-.21, 1.05), (-.25, .96)], (.04, .06, .05, .015))
    m.tube([(.29, .14, 1.03), (.35, .16, 1.02)], (.05, .05), TRIM, sides=7, steps=1, ends=(1, 1), bone="HairScale", mirror=True)
    m.tube([(.33, .16, 1.02), (.4, .17, .95), (.41, .17, .84), (.37, .16, .74)], (.045, .08, .07, .015), HAIR, sides=7, steps=1, ends=(0, 1), bone="TailL", mirror=True)


def hair_curls(m):
    cap(m, .96)
    rng = np.random.default_rng(4)
    i = np.arange(36) + .5; z = 1 - 1.4 * i / 36; a = i * 2.399963
    d = np.column_stack([np.cos(a) * np.sqrt(1 - z * z), np.sin(a) * np.sqrt(1 - z * z), z])
    d = [q for q in d if not (q[1] < -.1 and q[2] < .42)]
    m.cloud([(*(np.array((0, .09, 1.02)) + q * (.24, .23, .225) * (1.13 if q[2] < .3 else 1)), .088 + .01 * rng.random()) for q in d], HAIR, n=9, blend=.004,
        center=(0, .09, 1.02), bone="HairScale", fade=.3)


# ---- tops: a torso with its sleeves
def charted(chart):
    """Decorator for functions that add a part: its faces form one chart of the top's texture."""
    def wrap(f):
        def made(m, *args, **kw):
            m.chart = chart; f(m, *args, **kw); m.chart = ""
        return made
    return wrap


def top_flat(x):
    """Returns texture coordinates of a top: the front in the upper half, the back in the lower half, the sleeves next to the body."""
    return lambda p, front: (.42 + (p[0] + math.copysign(x, p[0]) * bool(x)) * (1 if front else -1), p[2] + (.28 if front else -.14))


@charted("body")
def shirt(m, color=CLOTH, wide=1., low=.41, **kw):
    m.stack([(low, 0, .25 * wide, .19 * wide), (low + .005, 0, .3 * wide, .232 * wide), (.5, -.004, .282 * wide, .222 * wide), (.6, 0, .248, .195), (.665, 0, .17, .14),
        (.69, 0, .08, .07)],
            color, sides=12, bone=("Hips", "Chest"), **kw)


@charted("sleeve")
def sleeves(m, color, long=False, thick=1.):
    points, radii = [(.085, 0, .65), (.13, 0, .627), (.17, 0, .59), (.222, 0, .532)], [.034, .05, .063, .068]
    if long: points, radii = points[:3] + [(.235, 0, .52), (.27, 0, .483), (.303, 0, .449)], [.034, .05, .06, .058, .056, .054]
    m.tube(points, [r * thick for r in radii], color, sides=8, steps=1, ends=(0, -1), bone=("ArmL", "ElbL"), soft=.04, mirror=True)


def neck(m, color=TRIM, r=.03):
    m.lathe([(.1, .655), (.12, .645), (.115, .675), (.09, .68)], color, oval=.8, sides=10, steps=1, ends=False, bone="Chest")


def top_tee(m):
    m.piece = "Torso"
    shirt(m); arms(m); sleeves(m, CLOTH); neck(m)
    m.decal(0, .53, [(math.cos(a) * (.045, .02)[k % 2], math.sin(a) * (.045, .02)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 + math.pi / 2)], TRIM,
        steps=1, bone="Chest")


def top_stripes(m):
    m.piece = "Torso"
    rings = [(.405, 0, .25, .19), (.41, 0, .3, .232), (.455, -.002, .292, .228), (.5, -.004, .282, .222), (.55, -.002, .265, .21), (.6, 0, .248, .195),
        (.665, 0, .17, .14)]
    m.chart = "body"
    for k, (a, b) in enumerate(((0, 3), (2, 4), (3, 5), (4, 6), (5, 7))):
        m.stack(rings[a:b], (CLOTH, TRIM)[k % 2], sides=12, ends=False, bone=("Hips", "Chest"), fade=0)
    m.chart = "sleeve"
    p = [(.085, 0, .65), (.13, 0, .627), (.17, 0, .59), (.235, 0, .52), (.27, 0, .483), (.303, 0, .449)]
    r = [.034, .05, .06, .056, .053, .051]
    for k, (a, b) in enumerate(((0, 3), (2, 4), (3, 5), (4, 6))):
        m.tube(p[a:b], r[a:b], (CLOTH, TRIM)[k % 2], sides=8, steps=1, ends=(0, -(k // 3)), bone=("ArmL", "ElbL"), soft=.04, mirror=True, fade=0)
    m.chart = ""


def top_hoodie(m):
    m.piece = "Torso"
    shirt(m, wide=1.06, low=.4); sleeves(m, CLOTH, True, 1.05)
    m.tube([(-.12, -.06, .652), (-.12, .06, .662), (0, .135, .66), (.12, .06, .662), (.12, -.06, .652)], (.03, .05, .075, .05, .03), CLOTH, sides=7, steps=1, ends=(1, 1),
        bone="Chest")
    m.box((0, -.108, .522), (.17, .06, .075), TRIM, r=.02, n=1, taper=.75, bone=("Hips", "Chest"))
    for s in (1, -1): m.ribbon([(s * .03, .625), (s * .036, .57)][::s], .014, "white", bone="Chest")
    m.tube([(.29, 0, .462), (.308, 0, .443)], (.06, .058), TRIM, sides=8, steps=1, ends=(-1, -1), bone="ElbL", mirror=True)


def top_coat(m):
    m.piece = "Torso"
    m.chart = "body"
    m.stack([(.285, 0, .38, .31), (.29, 0, .475, .415), (.345, 0, .43, .373), (.4, 0, .392, .334), (.49, -.003, .356, .29), (.6, 0, .27, .212), (.665, 0, .18, .15),
        (.69, 0, .08, .07)], CLOTH, sides=12, bone=skirt_bones)
    sleeves(m, CLOTH, True, 1.08)
    m.lathe([(.1, .64), (.145, .632), (.135, .68), (.1, .675)], TRIM, oval=.82, sides=10, steps=1, ends=False, bone="Chest")
    for z in (.575, .5, .42, .345): m.spot(0, z, (.036, .014, .036), TRIM, sides=7, rings=1, bone=skirt_bones)


# ---- trousers and skirts
def socks(m, color="white", top=.15):
    """Adds socks that are wide at the top and tight in the shoes. Legs that use them end inside."""
    m.tube([(.09, 0, top), (.09, 0, top - .022), (.09, 0, .055)], (.076, .064, .052), color, sides=8, steps=1, ends=(-1, 0), bone="KneeL", mirror=True)


def pelvis(m, color=CLOTH, wide=1.):
    m.stack([(.27, 0, .06, .05), (.285, 0, .22 * wide, .17 * wide), (.345, 0, .3 * wide, .228 * wide), (.41, 0, .29 * wide, .22 * wide), (.45, 0, .26 * wide, .2 * wide)],
        color, sides=12, bone="Hips")


def legs_trousers(m):
    m.piece = "Legs"
    pelvis(m); legs(m, CLOTH, thick=1.22, low=.115)
    m.tube([(.09, 0, .135), (.09, 0, .105)], (.077, .077), TRIM, sides=8, steps=1, ends=(-1, -1), bone="KneeL", mirror=True)


def legs_shorts(m):
    m.piece = "Legs"
    pelvis(m); legs(m, top=.25, low=.135)
    m.tube([(.085, 0, .355), (.09, 0, .27), (.093, 0, .205)], (.064, .086, .086), CLOTH, sides=8, steps=1, ends=(0, -1), bone=("LegL", "KneeL"), mirror=True)
    socks(m, TRIM)


def legs_dungarees(m):
    m.piece = "Legs"
    pelvis(m, wide=1.04); legs(m, CLOTH, thick=1.22, low=.115)
    # Wide enough for a hoodie and its pocket.
    m.stack([(.345, 0, .3, .225), (.39, 0, .342, .272), (.46, 0, .342, .274), (.468, 0, .28, .22)], CLOTH, sides=12, ends=False, bone="Hips")
    m.box((0, -.128, .52), (.17, .045, .15), CLOTH, r=.02, n=3, bone="Bib", rot=(-6, 0, 0))
    m.tube([(.07, -.126, .582), (.086, -.074, .66), (.086, .0, .69), (.081, .084, .646), (.055, .128, .45)], .019, CLOTH, sides=4, steps=1, ends=(1, 0), bone="Bib",
        mirror=True)
    for x in (.066, -.066): m.spot(x, .575, (.038, .016, .038), TRIM, sides=7, rings=1, bone="Bib")


def skirt_bones(p):
    """Returns bone weights for a skirt: the lower the cloth, the more it follows the legs, and less so at the back."""
    front, left = min(1, max(0, .5 - p[1] / .2)), min(1, max(0, .5 + p[0] / .12))
    low, up = min(1, max(0, (.41 - p[2]) / .14)) * (.2 + .7 * front), min(1, max(0, (p[2] - .45) / .1))
    return {b: x for b, x in (("Hips", (1 - low) * (1 - up)), ("Chest", up), ("LegL", low * left), ("LegR", low * (1 - left))) if x > .01}


def legs_skirt(m):
    m.piece = "Legs"
    legs(m, top=.33, low=.135)
    m.stack([(.3, 0, .2, .16), (.24, 0, .38, .32), (.25, 0, .43, .365), (.345, 0, .378, .318), (.43, 0, .336, .272), (.47, 0, .3, .24)], CLOTH, sides=14,
        ends=(True, False), bone=skirt_bones)
    m.stack([(.445, 0, .27, .21), (.45, 0, .342, .274), (.48, 0, .338, .27), (.485, 0, .26, .2)], TRIM, sides=12, ends=False, bone="Hips")
    socks(m)


def legs_tutu(m):
    m.piece = "Legs"
    pelvis(m, TRIM); legs(m, TRIM, thick=1.08)
    for z, r in ((.335, .42), (.385, .38)):
        n = 18
        a = np.arange(n) * 2 * math.pi / n
        ring = lambda r, z, w: np.column_stack([np.cos(a) * r / 2, np.sin(a) * r * .43, z + w * (-1) ** np.arange(n)])
        m.add(*loft([ring(.2, z + .01, 0), ring(r, z - .03, .016), ring(r, z, .016), ring(.22, z + .045, 0)], False), CLOTH, bone=skirt_bones)


# ---- shoes
def sole(m, color="white", high=.045, wide=1.):
    m.stack([(0, -.036, .14 * wide, .22), (.008, -.036, .158 * wide, .242), (high, -.036, .158 * wide, .242)], color, (.095, 0, 0), ends=(True, False), bone="FootL",
        mirror=True, fade=0)


def feet_sneakers(m):
    m.piece = "FootL"
    sole(m)
    m.stack([(.042, -.036, .15, .234), (.07, -.036, .148, .222), (.096, -.006, .14, .158), (.126, .002, .144, .148), (.122, .002, .11, .112)], CLOTH, (.095, 0, 0),
        bone="FootL", mirror=True)
    for y, z in ((-.072, .11), (-.106, .094)):
        m.tube([(.058, y + .006, z - .012), (.095, y, z), (.132, y + .006, z - .012)], .01, TRIM, sides=4, steps=1, ends=(0, 0), bone="FootL", mirror=True)


def feet_boots(m):
    m.piece = "FootL"
    sole(m, TRIM, .035, 1.04)
    m.stack([(.032, -.034, .156, .236), (.07, -.032, .16, .228), (.105, -.008, .17, .19), (.15, .004, .172, .172), (.19, .004, .188, .188), (.185, .004, .13, .13)],
        CLOTH, (.094, 0, 0), bone=("KneeL", "FootL"), soft=.03, mirror=True)
    m.stack([(.168, .004, .17, .17), (.17, .004, .198, .198), (.194, .004, .198, .198), (.196, .004, .15, .15)], TRIM, (.094, 0, 0), ends=False, bone="KneeL",
        mirror=True)


def feet_ballerinas(m):
    m.piece = "FootL"
    sole(m, TRIM, .022, .95)
    m.stack([(.02, -.036, .148, .232), (.055, -.036, .146, .228), (.074, -.03, .12, .19)], CLOTH, (.094, 0, 0), bone="FootL", mirror=True)
    m.ball((.094, -.004, .08), (.096, .1, .09), "white", n=2, bone="FootL", mirror=True)
    m.tube([(.036, -.01, .07), (.052, -.054, .098), (.094, -.075, .104), (.136, -.054, .098), (.152, -.01, .07)], .011, CLOTH, sides=4, steps=1, ends=(0, 0), bone="FootL",
        mirror=True)


# ---- hats, backpacks and wings
def hat_cap(m):
    m.piece = "Hat"
    m.stack([(1.1, .08, .7, .69), (1.14, .08, .7, .69), (1.25, .09, .61, .58), (1.335, .08, .42, .4), (1.365, .08, .12, .11)], CLOTH, sides=14, ends=(False, True),
        bone="HairScale")
    m.slab([(-.26, 0), (-.22, -.17), (0, -.25), (.22, -.17), (.26, 0), (0, .08)], .03, TRIM, (0, -.17, 1.1), rot=(10, 0, 0), r=.012, steps=2, round_steps=1,
        bone="HairScale")
    m.ball((0, .08, 1.37), (.06, .06, .04), TRIM, n=1, bone="HairScale")


def hat_beanie(m):
    m.piece = "Hat"
    m.stack([(1.13, .09, .68, .65), (1.22, .09, .645, .615), (1.325, .08, .46, .44), (1.375, .07, .16, .15)], CLOTH, sides=14, ends=(False, True), bone="HairScale")
    m.stack([(1.06, .08, .67, .64), (1.065, .08, .735, .715), (1.14, .08, .73, .71), (1.15, .08, .66, .63)], TRIM, sides=14, ends=False, bone="HairScale")
    m.cloud([(*(np.array((0, .07, 1.43)) + np.array(q) * .045), .055) for q in cube_sphere(1)[0]], TRIM, n=3, blend=.004, bone="HairScale")


def hat_sun(m):
    m.piece = "Hat"
    m.stack([(1.12, .08, .665, .635), (1.23, .08, .63, .6), (1.325, .07, .46, .44), (1.365, .07, .14, .13)], CLOTH, sides=12, ends=(False, True), bone="HairScale")
    m.stack([(1.13, .08, .6, .58), (1.075, .08, 1.0, .96), (1.1, .08, 1.01, .97), (1.15, .08, .62, .6)], CLOTH, sides=14, ends=False, bone="HairScale")
    m.stack([(1.13, .08, .7, .67), (1.175, .08, .675, .645), (1.18, .08, .6, .58)], TRIM, sides=12, ends=False, bone="HairScale")


def hat_crown(m):
    m.piece = "Hat"
    n = 16; a = np.arange(n) * 2 * math.pi / n
    ring = lambda r, z, up=0: np.column_stack([np.cos(a) * r, np.sin(a) * r * .95 + .06, z + up * (np.arange(n) % 2)])
    m.add(*loft([ring(.22, 1.25), ring(.24, 1.255), ring(.27, 1.37, .08), ring(.255, 1.365, .08), ring(.215, 1.26)], False), CLOTH, bone="HairScale")
    for k in range(0, n, 2):
        m.dome((math.cos(a[k]) * .25, math.sin(a[k]) * .238 + .06, 1.31), (.05, .02, .05), TRIM, 7, 1, rot=(0, 0, math.degrees(a[k]) + 90), bone="HairScale")


def back_satchel(m):
    m.piece = "Back"
    m.box((0, .175, .53), (.27, .13, .29), CLOTH, r=.05, n=3, bone="Chest")
    m.box((0, .25, .475), (.19, .06, .13), TRIM, r=.025, n=3, bone="Chest")
    m.stack([(.585, .175, .28, .16), (.6, .178, .3, .175), (.67, .175, .26, .13), (.69, .17, .16, .06)], TRIM, sides=10, bone="Chest")
    straps(m)


def straps(m):
    # Tight under the arms, where a coat is hardly wider than a shirt, so that the straps fit both.
    m.tube([(.08, .12, .655), (.098, .03, .682), (.1, -.045, .662), (.1, -.08, .6), (.12, -.09, .545), (.158, -.03, .512), (.155, .05, .5), (.1, .15, .49)], .02, TRIM,
        sides=4, steps=1, ends=(0, 0), flat=1, bone="Chest", mirror=True)


def back_ladybird(m):
    m.piece = "Back"
    back = (0, .18, .53), (.3, .17, .32)
    m.ball(*back, CLOTH, n=4, bone="Chest")
    m.ball((0, .19, .69), (.17, .13, .12), "ink", n=3, bone="Chest")
    m.tube([(.03, .2, .74), (.05, .21, .79)], (.01, .016), "ink", sides=4, steps=1, ends=(0, 1), bone="Chest", mirror=True)
    for spot in ((.07, .61), (.085, .5), (.055, .4)): m.fleck(*back, spot, .062, "ink", bone="Chest", mirror=True)
    straps(m)


def wing_butterfly(m):
    m.piece = "Back"
    upper, lower = [(0, 0), (.16, .02), (.42, .1), (.5, .27), (.4, .4), (.17, .3)], [(0, .02), (.06, -.1), (.19, -.24), (.32, -.2), (.36, -.06), (.16, .0)]
    lean = Euler((math.radians(90), 0, math.radians(20)))
    for y, outline, color, spot in ((.135, upper, CLOTH, (.33, .25, .13)), (.139, lower, TRIM, (.22, -.1, .1))):
        m.slab(outline, .024, color, (.03, y, .55), rot=lean, r=.012, steps=2, round_steps=1, bone="WingL", mirror=True)
        for side in (0, 1):
            at = lean.to_matrix() @ Vector((spot[0], spot[1], (-.002, .026)[side]))
            m.dome(Vector((.03, y, .55)) + at, (spot[2], .001, spot[2]), "white", 8, 1, rot=(0, 0, 20 + 180 * (1 - side)), bone="WingL", mirror=True, fade=0)


# ---- grown-ups
def hair_knot(m):
    cap(m)
    lock(m, [(.0, 1.24), (-.12, 1.15), (-.21, 1.06), (-.26, .95)], (.05, .08, .065, .02))
    lock(m, [(.0, 1.24), (.1, 1.16), (.19, 1.08), (.25, .97)], (.04, .07, .055, .02))
    m.ball((0, .16, 1.34), (.24, .24, .2), HAIR, n=4, bone="Tuft")
    m.tube([(0, .15, 1.25), (0, .155, 1.28)], (.1, .095), TRIM, sides=8, steps=1, ends=(1, 0), bone="HairScale")


def hair_parted(m):
    cap(m)
    lock(m, [(-.12, 1.2), (-.02, 1.18), (.12, 1.12), (.24, 1.0)], (.04, .07, .07, .025))
    lock(m, [(-.12, 1.19), (-.19, 1.12), (-.25, 1.0)], (.035, .05, .02))


def face_glasses(m, piece="Head"):
    m.piece = piece
    for x in (.118, -.118):
        at, rot = m.front(x, .92, .02)
        m.tube([at + rot @ Vector((math.cos(a) * .08, 0, math.sin(a) * .08)) for a in np.arange(11) * math.pi / 5], .0085, TRIM, sides=4, steps=1, ends=(0, 0),
            bone="Head", fade=0)
    m.tube([(-.04, -.282, .93), (0, -.286, .94), (.04, -.282, .93)], .008, TRIM, sides=4, steps=1, ends=(0, 0), bone="Head", fade=0)
    m.tube([(.19, -.232, .93), (.286, -.13, .93), (.318, -.0, .93)], .008, TRIM, sides=4, steps=1, ends=(0, 0), bone="Head", mirror=True, fade=0)


def face_moustache(m):
    m.piece = "Head"
    m.tube([(0, -.262, .838), (.045, -.264, .835), (.095, -.25, .822), (.125, -.232, .842)], (.022, .03, .022, .006), HAIR, sides=6, steps=1, ends=(0, 1), bone="Head",
        mirror=True)


def top_blouse(m):
    m.piece = "Torso"
    shirt(m, low=.4); sleeves(m, CLOTH, True)
    m.tube([(-.075, -.075, .65), (0, -.125, .615), (.075, -.075, .65), (.07, .06, .665), (-.07, .06, .665), (-.075, -.075, .65)], .03, TRIM, sides=6, steps=1,
        ends=(0, 0), bone="Chest")
    m.tube([(.005, -.125, .61), (.03, -.135, .56), (.022, -.14, .51)], (.02, .03, .028), TRIM, sides=6, steps=1, flat=.4, ends=(1, 1), bone="Chest")


def legs_long(m):
    m.piece = "Legs"
    legs(m, top=.33)
    m.stack([(.2, 0, .2, .16), (.165, 0, .3, .25), (.172, 0, .335, .28), (.3, 0, .322, .26), (.4, 0, .285, .215), (.44, 0, .26, .2)], CLOTH, sides=12, ends=(True, False),
        bone=skirt_bones)


def top_apron(m):
    m.piece = "Torso"
    shirt(m); arms(m); sleeves(m, CLOTH)
    m.stack([(.255, -.008, .35, .275), (.26, -.008, .372, .3), (.36, -.008, .34, .268), (.46, -.006, .302, .24), (.475, -.006, .28, .22)], TRIM, sides=12,
        ends=(False, False), bone=skirt_bones)
    m.box((0, -.1, .53), (.18, .05, .17), TRIM, r=.02, n=3, bone="Chest", rot=(-7, 0, 0))
    m.tube([(.07, -.115, .59), (.085, -.06, .66), (.06, .03, .69), (0, .05, .69)], .014, TRIM, sides=4, steps=1, ends=(0, 0), bone="Chest", mirror=True)
    m.box((0, -.142, .36), (.13, .03, .075), TRIM + ":E8DCD0", r=.015, n=1, bone=skirt_bones)


MORE = {f.__name__.replace("_", "-"): f for f in (hair_knot, hair_parted, face_glasses, face_moustache, top_blouse, top_apron, legs_long)}
PARTS = {f.__name__.replace("_", "-"): f for f in (
    hair_tuft, hair_buns, hair_bob, hair_tails, hair_curls, top_tee, top_stripes, top_hoodie, top_coat,
    legs_trousers, legs_shorts, legs_dungarees, legs_skirt, legs_tutu, feet_sneakers, feet_boots, feet_ballerinas,
    hat_cap, hat_beanie, hat_sun, hat_crown, back_satchel, back_ladybird, wing_butterfly)}
