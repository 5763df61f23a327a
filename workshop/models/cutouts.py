"""Renders pieces of the kit as pictures with a transparent background, for games that show many of them among their widgets:
/usr/bin/python3 cutouts.py FOLDER kit-bush kit-stump ... (needs pngquant)"""
import os, subprocess, sys
import numpy as np
from look import draw, gather, png

MODELS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models/world")


def cut(name, folder, width=340):
    """Renders a piece from the front, slightly from above, and crops the picture."""
    places = [(f"{MODELS}/{name}.glb", np.zeros(3), 0)]
    v = gather(places)[0]
    middle, size = (v.min(0) + v.max(0)) / 2, np.ptp(v, 0).max()
    picture, _ = draw(places, middle + (0, size * 1.6, size * 9), middle, (width, width), 7.4, smooth=4, clear=True)
    rows, columns = np.nonzero(picture[..., 3].any(1))[0], np.nonzero(picture[..., 3].any(0))[0]
    path = f"{folder}/{name.removeprefix('kit-')}-cut.png"
    png(path, picture[rows[0]:rows[-1] + 1, columns[0]:columns[-1] + 1])
    subprocess.run(["pngquant", "--force", "--skip-if-larger", "--output", path, "--", path])


if __name__ == "__main__":
    for name in sys.argv[2:]: cut(name, sys.argv[1])
