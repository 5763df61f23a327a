"""Palette and drawing functions for the game's vector graphics: soft toy shapes without outlines, lit from above, with a darker lower edge.
Uses only paths, gradients and plain opacity, which the game's renderer draws the same everywhere."""
import json, math, pathlib

ROOT = pathlib.Path(__file__).resolve().parents[2]

# light tone, main color, lower edge
PALETTE = {
    "red":    ("#ff7a6e", "#f04a45", "#bf2c39"),
    "berry":  ("#e0434a", "#bb2834", "#861a2b"),
    "orange": ("#ffb454", "#f98f2b", "#cd6213"),
    "yellow": ("#ffe06a", "#ffc52e", "#e08f17"),
    "green":  ("#94df52", "#64c136", "#3c9130"),
    "leaf":   ("#43b86c", "#2a9a57", "#177043"),
    "teal":   ("#3fcabb", "#17a497", "#0c7a78"),
    "blue":   ("#74ccfa", "#3fa5ee", "#2577c4"),
    "bay":    ("#4a9eea", "#2a7fd4", "#1a5ba3"),
    "sky":    ("#d9f1fd", "#b4e0f9", "#86bfe4"),
    "purple": ("#a487f0", "#7b56d8", "#5537ab"),
    "pink":   ("#ffb5d0", "#ff8ab5", "#dc5c90"),
    "brown":  ("#c98654", "#a96236", "#7c4323"),
    "cream":  ("#fffaf0", "#fbe9cd", "#e0c398"),
    "white":  ("#ffffff", "#f3f5fd", "#c6cee8"),
    "grey":   ("#b5bad2", "#969cbb", "#6d7397"),
    "ink":    ("#4b4880", "#322f5c", "#1f1d3d"),
    "skin":   ("#ffdcbf", "#fbc59d", "#df9a70"),
    "tan":    ("#c98a5f", "#ad6c43", "#854c2b"),
}

def num(v): return f"{v:.2f}".rstrip("0").rstrip(".") if v else "0"
def path(*parts): return " ".join(p if isinstance(p, str) else num(p) for p in parts)

# ---------- shapes, as path data
def circle(x, y, r, ry=None):
    ry = ry or r
    return path("M", x-r, y, "A", r, ry, 0, 1, 1, x+r, y, "A", r, ry, 0, 1, 1, x-r, y, "Z")

def box(x, y, w, h, r):
    """Returns a rounded rectangle; r is one radius or four, clockwise from the top left."""
    a, b, c, d = r if isinstance(r, tuple) else (r,)*4
    return path("M", x+a, y, "L", x+w-b, y, "A", b, b, 0, 0, 1, x+w, y+b, "L", x+w, y+h-c, "A", c, c, 0, 0, 1, x+w-c, y+h,
                "L", x+d, y+h, "A", d, d, 0, 0, 1, x, y+h-d, "L", x, y+a, "A", a, a, 0, 0, 1, x+a, y, "Z")

def soft(points, r):
    """Returns a polygon with round corners. The third number of a point sets its own radius."""
    out, n = [], len(points)
    for i, p in enumerate(points):
        (x, y), q, s = p[:2], points[i-1], points[(i+1) % n]
        a, b = math.dist((x, y), q[:2]), math.dist((x, y), s[:2])
        u, v = ((q[0]-x)/a, (q[1]-y)/a), ((s[0]-x)/b, (s[1]-y)/b)
        half = math.acos(max(-1, min(1, u[0]*v[0]+u[1]*v[1])))/2
        want = p[2] if len(p) > 2 else r
        if half > 1.56 or want <= 0: out += ["L" if i else "M", x, y]; continue
        cut = min(want/math.tan(half), a*.49, b*.49)
        rad, turn = cut*math.tan(half), 1 if u[0]*v[1]-u[1]*v[0] < 0 else 0
        out += ["L" if i else "M", x+u[0]*cut, y+u[1]*cut, "A", rad, rad, 0, 0, turn, x+v[0]*cut, y+v[1]*cut]
    return path(*out, "Z")

def star(x, y, r, inner=.56, points=5, turn=0, soften=.16):
    ring = [(x+math.sin(a)*k, y-math.cos(a)*k) for i in range(2*points)
            for a, k in [(math.pi*i/points+math.radians(turn), r if i % 2 == 0 else r*inner)]]
    return soft(ring, r*soften)

def heart(x, y, s):
    return path("M", x, y+s*.9, "C", x-s*.5, y+s*.55, x-s, y+s*.1, x-s, y-s*.35, "C", x-s, y-s*.95, x-s*.25, y-s, x, y-s*.42,
                "C", x+s*.25, y-s, x+s, y-s*.95, x+s, y-s*.35, "C", x+s, y+s*.1, x+s*.5, y+s*.55, x, y+s*.9, "Z")

def arc(x, y, r, start, end):
    """Returns an arc for lines, in degrees clockwise from the top."""
    p = lambda a: (x+r*math.sin(math.radians(a)), y-r*math.cos(math.radians(a)))
    return path("M", *p(start), "A", r, r, 0, int(abs(end-start) > 180), int(end > start), *p(end))

_letters = json.loads((ROOT/"content/typeface/strokes.json").read_text(encoding="utf-8"))["glyphs"]
def letter(char): return " ".join(_letters[char])

class Picture:
    """SVG picture under construction."""
    def __init__(self, width, height):
        self.width, self.height, self.defs, self.body, self.known = width, height, [], [], {}

    def raw(self, text): self.body.append(text)

    def shade(self, top, bottom, spread="0 0 0 1"):
        """Creates a linear gradient, from top to bottom by default."""
        key = (top, bottom, spread)
        if key not in self.known:
            self.known[key] = name = f"g{len(self.known)}"
            x1, y1, x2, y2 = spread.split()
            self.defs.append(f'<linearGradient id="{name}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}"><stop offset="0" stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/></linearGradient>')
        return f"url(#{self.known[key]})"

    def glow(self, colour, inside=1.0, reach=.0):
        """Creates a radial gradient that fades from the middle to transparent."""
        name = f"g{len(self.known)}"; self.known[name] = name
        self.defs.append(f'<radialGradient id="{name}" cx=".5" cy=".5" r=".5"><stop offset="{reach}" stop-color="{colour}" stop-opacity="{inside}"/><stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>')
        return f"url(#{name})"

    def fill(self, d, paint, opacity=1, rule=None, move=None):
        more = (f' opacity="{num(opacity)}"' if opacity < 1 else "") + (' fill-rule="evenodd"' if rule else "") + (f' transform="{move}"' if move else "")
        self.body.append(f'<path d="{d}" fill="{paint}"{more}/>')

    def line(self, d, width, colour, tone=0, opacity=1, depth=0, move=None):
        """Draws a thick line with round ends; depth adds a lower edge as on a toy."""
        if depth: self.stroke(d, width, PALETTE[colour][2], 1, f"translate(0 {num(depth)})"+(" "+move if move else ""))
        self.stroke(d, width, PALETTE[colour][tone], opacity, move)

    def stroke(self, d, width, paint, opacity=1, move=None):
        more = (f' opacity="{num(opacity)}"' if opacity < 1 else "") + (f' transform="{move}"' if move else "")
        self.body.append(f'<path d="{d}" fill="none" stroke="{paint}" stroke-width="{num(width)}" stroke-linecap="round" stroke-linejoin="round"{more}/>')

    def part(self, d, colour, rule=None, move=None):
        """Draws a shaded part of a toy without a lower edge of its own."""
        self.fill(d, self.shade(*PALETTE[colour][:2]), 1, rule, move)

    def toy(self, d, colour, depth=4, rule=None):
        """Draws a whole toy: its lower edge, then its face."""
        self.fill(d, PALETTE[colour][2], 1, rule, f"translate(0 {num(depth)})")
        self.part(d, colour, rule)

    def save(self, file):
        defs = f"<defs>{''.join(self.defs)}</defs>\n" if self.defs else ""
        body = "\n".join(self.body)
        file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(self.width)}" height="{num(self.height)}" viewBox="0 0 {num(self.width)} {num(self.height)}">\n{defs}{body}\n</svg>\n', encoding="utf-8")
