"""Pets. blender -b -P pets.py [-- sheet FOLDER]"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from claykit import *
from petmoves import pet_clips

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models/pets/")
SKELETON = dict(
    MainRoot=("", (0, 0, 0)), Root=("MainRoot", (0, .14, .2)), Chest=("Root", (0, .0, .22)), Shoulders=("Chest", (0, -.06, .3)), Neck=("Shoulders", (0, -.1, .35)),
    Look=("Neck", (0, -.1, .35)), Head=("Look", (0, -.1, .35)), Eyes=("Head", (0, -.3, .46)), Shut=("Head", (0, -.3, .46)), Nose=("Head", (0, -.31, .41)), Jaw=("Head", (0, -.2, .37)),
    EarL=("Head", (.11, -.1, .57)), TipL=("EarL", (.165, -.1, .69)), Seat=("Chest", (0, .05, .34)), TailA=("Root", (0, .26, .26)), TailB=("TailA", (0, .34, .36)),
    FrontL=("Chest", (.085, -.08, .16)), PawL=("FrontL", (.085, -.09, .07)), BackL=("Root", (.095, .17, .16)), HeelL=("BackL", (.095, .165, .07)))
NAMES = dict(Chest="jChest", Shoulders="jShoulders", Neck="jHead", Look="Head_J", Head="HeadJScale", Seat="AvatarConstraint_J", PawL="LFinger", PawR="RFinger")


def fluff(center, size, k, r, turn=0):
    """Balls spread over an oval: a tufted coat."""
    i = np.arange(k) + .5; z = 1 - 2 * i / k; a = i * 2.399963 + turn
    d = np.column_stack([np.cos(a) * np.sqrt(1 - z * z), np.sin(a) * np.sqrt(1 - z * z), z])
    return [(*(np.array(center) + d_ * np.array(size)), r) for d_ in d]


def hopper(name, fur="pink", belly="cream"):
    m = Clay(name, SKELETON, lambda b: NAMES.get(b, b))
    m.tube([(.085, -.08, .17), (.085, -.09, .055)], (.06, .06), belly, sides=7, steps=1, bone=("FrontL", "PawL"), mirror=True, soft=.03)
    m.tube([(.095, .17, .17), (.095, .165, .055)], (.062, .064), belly, sides=7, steps=1, bone=("BackL", "HeelL"), mirror=True, soft=.03)
    m.cloud(fluff((0, .07, .215), (.125, .17, .09), 20, .095), fur, n=8, blend=.005, bone=("Root", "Chest"), soft=.08)
    m.cloud(fluff((0, .36, .4), (.05, .05, .07), 10, .062, 1), belly, n=4, blend=.005, bone="TailB")
    m.tube([(0, .22, .26), (0, .3, .3), (0, .35, .36)], .04, fur, sides=6, steps=1, bone=("TailA", "TailB"))
    m.cloud(fluff((0, -.12, .44), (.165, .125, .13), 26, .085, 2), fur, n=9, blend=.005, bone="Head")
    m.tube([(.1, -.1, .58), (.16, -.1, .69), (.19, -.09, .77)], (.06, .062, .035), fur, sides=7, steps=2, flat=.55, bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.tube([(.115, -.128, .61), (.163, -.135, .69), (.184, -.122, .74)], (.03, .036, .018), belly, sides=6, steps=1, flat=.4, bone=("EarL", "TipL"), mirror=True, soft=.06)
    m.cloud([(.08, -.235, .455, .12), (-.08, -.235, .455, .12), (0, -.25, .4, .115)], belly, n=7, blend=.02, bone="Head", center=(0, -.22, .43), firm=True)
    m.eyes(.092, .46, .088, bone="Eyes", out=-.002, shut="Shut", arch=-1)
    for x in (.135, -.135): m.spot(x, .398, (.056, .008, .038), "blush", out=-.002, rings=1, sides=8, bone="Head", fade=0)
    m.spot(0, .416, (.05, .022, .034), "ink", sides=8, bone="Nose")
    m.ribbon([(-.045, .388), (-.03, .372), (-.012, .372), (0, .39), (.012, .372), (.03, .372), (.045, .388)], .013, "ink", steps=2, bone="Head")
    return m


if __name__ == "__main__":
    fresh(); os.makedirs(OUT, exist_ok=True)
    m = hopper("pet-hopper-child").build(triangles=2200)
    pet_clips(m)
    print("made", m.name, *m.export(OUT + m.name + ".glb"))
    if "sheet" in sys.argv:
        from sheets import sheet
        sheet(m, sys.argv[-1], wide=.75, turn=40, tall=.95)
