"""Draws seamless textures of wallpapers and floors: /usr/bin/python3 papers.py [name ...]
Shapes that leave the picture on one side continue on the opposite one."""
import math, os, subprocess, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import numpy as np
from look import png

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/goods/pictures")
SIZE, SMOOTH = 256, 3


class Paper:
    """Texture under construction. Coordinates are in units of its width, with y up."""

    def __init__(self, color):
        n = SIZE * SMOOTH
        self.y, self.x = (np.mgrid[0:n, 0:n] + .5) / n
        self.y = 1 - self.y
        self.color = np.zeros((n, n, 3)) + rgb(color)

    def fill(self, mask, color, much=1.):
        self.color = np.where(mask[..., None], self.color * (1 - much) + rgb(color) * much, self.color)
        return self

    def near(self, x, y, turn=0):
        """Returns coordinates relative to a point, wrapped at the edges and rotated by degrees."""
        a, b = (self.x - x + .5) % 1 - .5, (self.y - y + .5) % 1 - .5
        c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        return a * c + b * s, b * c - a * s

    def dot(self, x, y, r, color, tall=1., turn=0, much=1.):
        a, b = self.near(x, y, turn)
        return self.fill(a ** 2 + (b / tall) ** 2 < r * r, color, much)

    def star(self, x, y, r, color, turn=0):
        a, b = self.near(x, y, turn)
        k, q, wide = np.radians(np.abs((np.degrees(np.arctan2(a, b)) + 36) % 72 - 36)), .56, math.radians(36)      # from a tip to the inner corner next to it
        return self.fill(np.hypot(a, b) < r * q * math.sin(wide) / (np.sin(k) + q * np.sin(wide - k)), color)

    def heart(self, x, y, r, color, turn=0):
        a, b = self.near(x, y, turn); a, b = a / r, b / r + .1
        return self.fill((a * a + b * b - .6) ** 3 < a * a * b ** 3 * 1.4, color)

    def save(self, name):
        path = os.path.join(FOLDER, name + ".png")
        png(path, self.color.reshape(SIZE, SMOOTH, SIZE, SMOOTH, 3).mean((1, 3)))
        subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "32", path])
        return os.path.getsize(path)


rgb = lambda h: np.array([int(h[i:i + 2], 16) / 255 for i in (0, 2, 4)])


def stars():
    p = Paper("A9CCF4")
    for x, y, r, t in ((.25, .25, .13, 8), (.75, .75, .13, -10)): p.star(x, y, r, "FFF2B8", t)
    for x, y in ((.72, .2), (.2, .72), (.5, .48), (.98, .5)): p.dot(x, y, .022, "FFFFFF")
    return p


def tiles():
    p = Paper("FFFFFF")
    for i in range(4):
        for j in range(4):
            a, b = p.near(i / 4 + .125, j / 4 + .125)
            p.fill(np.maximum(np.abs(a), np.abs(b)) < .115, "BFEBDD" if (i + j) % 2 else "F4FFFA")
    return p


def stripes():
    p = Paper("FFE2A6")
    for k in range(4): p.fill(np.abs((p.x * 4 - k + 2) % 4 - 2) < .24, "FFEFCB")
    for x in (0, .25, .5, .75):
        for y in (.25, .75): p.dot(x + .125, y + (x % .5) * 1., .024, "FFC56B")
    return p


def bubbles():
    p = Paper("B7E6F4")
    for x, y, r in ((.2, .3, .13), (.68, .16, .08), (.82, .62, .15), (.4, .74, .1), (.12, .86, .06), (.52, .44, .05)):
        p.dot(x, y, r, "DDF6FC").dot(x, y, r * .82, "C9EEF8").dot(x - r * .3, y + r * .34, r * .2, "FFFFFF")
    return p


def leaves():
    p = Paper("E9F7CF")
    for x, y, t in ((.25, .2, 30), (.75, .2, -30), (0, .7, -30), (.5, .7, 30)):
        for d in (-1, 1): p.dot(x + d * .07, y + .02, .045, "A9DC86", 2., t * .2 + d * -42)
        p.dot(x, y + .1, .045, "8FCF74", 2.)
    return p


def paws():
    p = Paper("FFD3AE")
    for x, y, t in ((.27, .25, 14), (.77, .75, -14)):
        p.dot(x, y, .085, "FFE9D2", .84, t)
        for a in (-52, -18, 18, 52):
            q = math.radians(a - t)
            p.dot(x + math.sin(q) * .135, y + math.cos(q) * .135, .034, "FFE9D2", 1.3, -a + t)
    return p


def hearts():
    p = Paper("FFC4D3")
    for x, y, t in ((.25, .25, 10), (.75, .75, -10)): p.heart(x, y, .13, "FFE6EC", t)
    for x, y in ((.75, .25), (.25, .75)): p.dot(x, y, .03, "FFF4F7")
    return p


def clouds():
    p = Paper("BFE3FA")
    for x, y in ((.3, .25), (.8, .75)):
        for a, b, r in ((0, .03, .1), (.11, 0, .075), (-.11, 0, .08), (.04, -.02, .07), (-.05, -.02, .07)): p.dot(x + a, y + b, r, "FFFFFF")
    return p


def planks(color="E9B57C", dark="D49B62"):
    p = Paper(color)
    for k in range(4):
        row = (p.y * 4).astype(int) == k
        p.fill(row, ("FFD8A0", color, "F3C48E", color)[k], .35)
        p.fill(row & (np.abs((p.x - (.1, .6, .35, .85)[k] + .5) % 1 - .5) < .008), dark)
        for x, y in ((.3, .4), (.72, .62)): p.dot((x + k * .37) % 1, (k + y) / 4, .05, dark, .09, 0, .35)
    return p.fill((p.y * 4) % 1 < .06, dark)


def checks(a="FFFFFF", b="8FD3E8"):
    p = Paper(a)
    return p.fill((p.x * 2).astype(int) != (p.y * 2).astype(int), b)


def carpet():
    p = Paper("F28C9C")
    for i in range(4):
        for j in range(4): p.dot(i / 4 + (j % 2) / 8, j / 4 + .1, .03, "FFC2CB")
    return p


def slabs():
    p = Paper("B9A58C")
    for x, y, w, h, c in ((.25, .25, .47, .47, "E8D9C0"), (.75, .13, .47, .22, "DCCBB0"), (.75, .5, .47, .47, "EADFCB"), (.25, .63, .47, .22, "E1D0B6"), (.25, .88, .47, .22, "E8D9C0"), (.75, .88, .47, .22, "DFCFB4")):
        a, b = p.near(x, y); q = np.hypot(np.maximum(np.abs(a) - w / 2 + .05, 0), np.maximum(np.abs(b) - h / 2 + .05, 0))
        p.fill(q < .05, c)
    return p


PAPERS = {"wall-stars": stars, "wall-tiles": tiles, "wall-stripes": stripes, "wall-bubbles": bubbles, "wall-leaves": leaves, "wall-paws": paws, "wall-hearts": hearts, "wall-clouds": clouds,
          "floor-planks": planks, "floor-checks": checks, "floor-carpet": carpet, "floor-slabs": slabs}

if __name__ == "__main__":
    for name in sys.argv[1:] or PAPERS: print("made", name, PAPERS[name]().save(name))
