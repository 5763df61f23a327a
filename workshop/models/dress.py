"""Blender script that makes the avatar for players, all its clothing, and a thumbnail of each item: blender -b -P dress.py [-- PART ...]
content/goods/wardrobe.tsv lists the items and their colors."""
import os, struct, subprocess, sys, zlib; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from people import *

HOME = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/")
WEAR = HOME + "models/people/wardrobe/"
PIECES = dict(face=["Head"], hair=["Hair"], top=["Torso"], legs=["Legs"], feet=["FootL", "FootR"], hat=["Hat"], back=["Back"], wing=["Back"], mask=["FaceMask"])
# Triangle limits. With fewer, the layers below would show through.
LIMITS = dict(Hair=390, Torso=460, Legs=424, FootL=220, FootR=220, HandL=66, HandR=66, Hat=390, Back=300)
FACES = {"face-lashes": dict(girl=True), "face-plain": {}, "face-freckles": dict(freckles=True), "face-tooth": dict(girl=True, tooth=True)}
USUAL = dict(hair="hair-tuft", top="top-tee", legs="legs-trousers", feet="feet-sneakers")
SIGHT = dict(back=(205, 14), wing=(190, 10), feet=(38, 24), hat=(20, 8), legs=(16, 6), top=(16, 6), mask=(0, 2), face=(8, 4))
SIGHT |= {"hair-ponytail": (62, 10), "hair-long": (40, 8), "top-cape": (30, 8)}
ALONE, TONES = 128, {"": dict(skin="F0BE96", hair="8A5A3E"), "-brown": dict(skin="C08458", hair="4A2F2A", eyes="8A5A3A"),
    "-dark": dict(skin="744A34", hair="3A2E38", eyes="8A5A3A")}                                              # skin tones of the figures that wear the items in the thumbnails


def goods():
    """Returns the items from the table, with their part and their two colors."""
    lines = [line.rstrip("\n").split("\t") for line in open(HOME + "goods/wardrobe.tsv")]
    for thing in (dict(zip(lines[0], line)) for line in lines[1:]):
        if thing["model"] == "NULL": continue
        cloth, trim = thing["textures"].rsplit("colors-", 1)[1].split("-")
        yield dict(id=thing["id"], part=thing["model"].rsplit("/", 1)[1].removesuffix("-left"), cloth=cloth, trim=trim)


def kind(part): return part.split("-")[0]


def worn(part, **own):
    """Makes a figure that wears this part. Face paint comes first, since it is projected onto the face below it."""
    parts = {**USUAL, kind(part): part}
    parts.pop("face", None)
    return figure(part, dict.fromkeys(sorted(parts.values(), key=lambda p: p[:4] != "mask"), ()), **FACES.get(part, {}), **own)


def body():
    """Writes the avatar itself: every piece as a separate node, eyelids for blinking, and all clips."""
    m = figure("avatar", dict.fromkeys(USUAL.values(), ()))
    lids(m, "BlinkPlaneM", "BlinkPlaneF")
    child_clips(m.build(LIMITS, always=("Head",), closed=("Hair",)))
    names = ["Head", "Hair", "Torso", "Legs", "HandL", "HandR", "FootL", "FootR", "BlinkPlaneM", "BlinkPlaneF"]
    return m.export(OUT + "avatar.glb", pieces=names, empty=["Avatar", "Sprite"])


def strip(cloth, trim):
    """Writes a texture of two pixels: the colors of an item."""
    rgb = b"".join(bytes.fromhex(PALETTE[c]) for c in (cloth, trim))
    chunk = lambda k, d: struct.pack(">I", len(d)) + k + d + struct.pack(">I", zlib.crc32(k + d))
    open(f"{WEAR}colors-{cloth}-{trim}.png", "wb").write(
        b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", 2, 1, 8, 2, 0, 0, 0)) + chunk(b"IDAT", zlib.compress(b"\0" + rgb, 9)) + chunk(b"IEND", b""))


def picture(thing, tone=""):
    """Renders the thumbnail of an item with the game's colors, including the head where it belongs. Tone "-hair" makes a layer with nothing but
    white hair, which the game tints and puts on top."""
    part = thing["part"]; k = kind(part)
    m = figure(part, {p: (thing["cloth"], thing["trim"]) for p in sorted({**USUAL, **({} if k == "face" else {k: part})}.values(), key=lambda p: p[:4] != "mask")},
        **FACES.get(part, {}), **TONES.get(tone, {})).build({}, always=("Head",), rays=24)
    shown = set(PIECES[k]) | ({"Head"} if k in ("hair", "face", "mask") else set()) | ({"Hair"} if k in ("face", "mask") else set())
    b = bmesh.new(); b.from_mesh(m.object.data); b.faces.ensure_lookup_table()
    bmesh.ops.delete(b, geom=[f for f, piece in zip(b.faces, m.shown) if piece not in shown], context="FACES")
    b.to_mesh(m.object.data)
    objects = [m.object]
    if tone == "-hair":
        regions, rest = b.verts.layers.color["Color"], m.object.data.copy()
        hair = [all(round(v[regions].w * 8) == int(HAIR[1:]) for v in f.verts) for f in b.faces]
        for mesh, drop in ((m.object.data, False), (rest, True)):
            part_of = b.copy(); part_of.faces.ensure_lookup_table()
            bmesh.ops.delete(part_of, geom=[f for f, own in zip(part_of.faces, hair) if own == drop], context="FACES")
            part_of.to_mesh(mesh); part_of.free()
        objects.append(link(bpy.data.objects.new("Rest", rest)))
        objects[1].is_holdout = True
    b.free()
    path = f"{WEAR}icon-{thing['id']}{tone}.png"
    render(path, objects, (ALONE, ALONE), 24, view=SIGHT.get(part, SIGHT.get(k, (18, 6))), lens=90, fill=.94, game=True)
    subprocess.run(["pngquant", "--force", "--nofs", "--strip", "--output", path, "96", path], check=True)


if __name__ == "__main__":
    os.makedirs(WEAR, exist_ok=True)
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    things = [t for t in goods() if not wanted or t["part"] in wanted]
    fresh()
    if not wanted or "avatar" in wanted: print("made avatar: %d triangles, %d bytes" % body())
    for part in dict.fromkeys(t["part"] for t in things):
        m = worn(part).build(LIMITS, always=("Head",), closed=("Hair",))
        for piece in PIECES[kind(part)]:
            name = part + {"FootL": "-left", "FootR": "-right"}.get(piece, "")
            print("made %-24s %5d triangles %7d bytes" % (name, *m.export(WEAR + name + ".glb", pieces=[piece], clips=())))
    for thing in things:
        strip(thing["cloth"], thing["trim"])
        for tone in (*TONES, "-hair") if kind(thing["part"]) in ("hair", "face", "mask") else ("",):
            fresh()
            picture(thing, tone)
