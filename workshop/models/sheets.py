"""Contact sheets of a model's clips, for looking at; they don't belong into the repository."""
from claykit import *


def sheet(m, folder, clips=None, times=(0, .25, .5, .75), turn=30, wide=.85, tall=1.75, rows=3, columns=3, size=(1500, 1040), name=None, samples=10):
    """Rows of moments, each on its own shelf, so that feet can be judged."""
    clips, page = clips or list(m.tracks), rows * columns
    for first in range(0, len(clips), page):
        still = []
        for k, clip in enumerate(clips[first:first + page]):
            for i, t in enumerate(times):
                o = m.freeze(clip, t, ((i + k % columns * (len(times) + .25)) * wide, 0, -(k // columns) * tall), turn)
                still.append(o)
        plates = []
        for r in range(-(-len(clips[first:first + page]) // columns)):
            p = Clay("Shelf"); w = (columns * (len(times) + .25)) * wide
            p.box((w / 2 - wide * .6, .1, -.01 - r * tall), (w, .9, .02), "leaf", r=.01, n=1)
            plates.append(p.build(rays=1).object)
        render(f"{folder}/{name or m.name}-{first // page}.png", still + plates, size, samples, view=(0, 9), lens=300, backdrop="62B5A8", ground=-99, game=True, fill=.98)
        for o in still + plates: bpy.data.objects.remove(o)
