"""Draws contact sheets with several moments of each clip in .glb files, to check poses, feet and loops:
blender -b -P sheets.py -- FOLDER FILE.glb [FILE.glb ...] (don't commit the pictures)"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from claykit import *
np.bool = bool                                                                # this version of Blender's importer still uses the old name

MOMENTS, ROWS, COLUMNS = 6, 4, 2


def load(path):
    """Imports a file. Returns (rig, meshes)."""
    fresh()
    bpy.ops.import_scene.gltf(filepath=path)
    rig = next(o for o in bpy.data.objects if o.type == "ARMATURE")
    for track in rig.animation_data.nla_tracks: track.mute = True
    meshes = [o for o in bpy.data.objects if o.type == "MESH" and o.parent == rig and not o.name.startswith("BlinkPlane")]
    return rig, meshes


def moment(rig, meshes, clip, t, at, turn):
    """Adds a static copy at one moment of a clip."""
    for b in rig.pose.bones: b.matrix_basis = Matrix()
    rig.animation_data.action = clip
    first, last = clip.frame_range
    bpy.context.scene.frame_set(round(first + (last - first) * t))
    out = []
    for o in meshes:
        copy = link(bpy.data.objects.new("Still", bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))))
        copy.data.color_attributes[0].name = "Color"                          # name that the material expects
        copy.location, copy.rotation_euler = at, (0, 0, math.radians(turn))
        out.append(copy)
    return out


def draw(path, folder, turn=40):
    rig, meshes = load(path)
    size = max((o.matrix_world @ v.co).z for o in meshes for v in o.data.vertices)
    clips = sorted((a for a in bpy.data.actions), key=lambda a: a.name)
    for page in range(0, len(clips), ROWS * COLUMNS):
        still = []
        for k, clip in enumerate(clips[page:page + ROWS * COLUMNS]):
            for i in range(MOMENTS):
                still += moment(rig, meshes, clip, i / MOMENTS, ((i + k % COLUMNS * (MOMENTS + .4)) * size * .68, 0, -(k // COLUMNS) * size * 1.3), turn)
        for r in range(ROWS):
            shelf, wide = Clay("Shelf"), COLUMNS * (MOMENTS + .4) * size * .68
            shelf.box((wide / 2 - size * .4, size * .1, -.01 - r * size * 1.3), (wide, size * .7, .02), "leaf", r=.01, n=1)
            still.append(shelf.build(rays=1).object)
        name = f"{os.path.splitext(os.path.basename(path))[0]}-{page // (ROWS * COLUMNS)}"
        render(f"{folder}/{name}.png", still, (1900, 1000), 10, view=(0, 9), lens=300, fill=.98, game=True)
        print("drawn", name, *[c.name.split("_")[0] for c in clips[page:page + ROWS * COLUMNS]])
        for o in still: bpy.data.objects.remove(o)


if __name__ == "__main__":
    folder, *files = sys.argv[sys.argv.index("--") + 1:]
    for path in files: draw(path, folder)
