"""Test tool that assembles houses from the pieces of house.py by the game's rules, and checks them for gaps and overlaps:
/usr/bin/python3 houseplan.py [number of houses]
Uses the engine's axes: +X left, +Y up, +Z front."""
import itertools, math, os, random, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from functools import lru_cache

HIGH, ROOM, STAIRS, TILE = 4., 8., 6., 8.


class Room:
    """Room of a house, with its position and width."""
    def __init__(self, x, floor, kind):
        self.x, self.floor, self.kind = x, floor, kind
        self.min, self.max = x - ROOM / 2, x + ROOM / 2


def rooms(counts, kinds=("bedroom",)):
    """Returns the rooms of each floor, from left to right. counts: number of rooms left and right of the stairway on each floor."""
    place = lambda k: STAIRS / 2 + ROOM * (k + .5)
    kind = itertools.cycle(kinds)
    return [[Room(x, f, next(kind)) for x in [place(k) for k in range(left)][::-1] + [-place(k) for k in range(right)]] for f, (left, right) in enumerate(counts)]


def plan(floors):
    """Returns (piece, x, y) for all pieces of a house. Must match the game's house layout."""
    top, out = len(floors) - 1, []
    put = lambda name, x, y: out.append((name, x, y))
    for f, floor in enumerate(floors):
        base = HIGH * f
        put("stairs-" + ("left-base" if f == 0 else ("left-top", "right-top")[f % 2 == 0] if f == top else ("left", "right")[f % 2]), 0, base)
        for i, r in enumerate(floor):
            put(r.kind, r.x, base)
            first, last = i == 0 and r.max > 0, i == len(floor) - 1 and r.max < 0
            put("blocker-left" if first else "door-left", r.max, base)
            put("blocker-right" if last else "door-right", r.min, base)
            if i < len(floor) - 1 or r.max > 0: put("doorway", r.min, base)
        sides = [floor and floor[0].max > 0, floor and floor[-1].max < 0]
        put("door-left" if sides[0] else "blocker-left", STAIRS / 2, base)
        put("door-right" if sides[1] else "blocker-right", -STAIRS / 2, base)
        if sides[1]: put("doorway", -STAIRS / 2, base)
    # foundations
    left, right = max([0] + [f[0].max for f in floors if f]), min([0] + [f[-1].min for f in floors if f])
    put("base-stairs", 0, 0)
    for s, side, n in ((1, "left", abs(int((left + STAIRS / 2) / TILE))), (-1, "right", abs(int((right - STAIRS / 2) / TILE)))):
        for i in range(1, n + 1):
            x = TILE * i + STAIRS / 2 - 4
            put("base", s * x, 0)
            if i == n: put("base-" + side, s * (x + 4), 0)
    # pillars
    for k in range(top, 0, -1):
        for r in floors[k]:
            side = "left" if r.max > 0 else "right"
            for g in range(k - 1, -1, -1):
                if any(q.max >= r.max if side == "left" else q.min <= r.min for q in floors[g]): break
                put("pillar-" + side, r.x, HIGH * g)
                if g == k - 1: put("pillar-%s-support" % side, r.x, HIGH * g)
    # roofs
    for k in range(top, -1, -1):
        for r in floors[k]:
            higher = [q for f in floors[k + 1:] for q in f]
            if k == top or not any(q.min < r.max <= q.max or q.min <= r.min < q.max for q in higher): put("roof", r.x, HIGH * (k + 1))
    put("roof-stairs", 0, HIGH * (top + 1))
    return out


# ---- checks
FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/models/house")
KINDS = ("bedroom", "kitchen", "living-room", "bathroom", "garden-room", "pets-room")
WIDE, TALL, FOV = 640, 360, 30


@lru_cache(None)
def piece(name):
    """Returns vertices, triangles and vertex colors of a piece."""
    import numpy as np
    from look import gather
    v, _, c, f = gather([(os.path.join(FOLDER, "house-%s.glb" % name), np.zeros(3), 0)])
    return v * (-1, 1, 1), f, c[f].mean(1)


def intruders(parts, floors):
    """Returns the pieces that extend into a room which isn't theirs."""
    import numpy as np
    for name, x, y in parts:
        p = piece(name)[0] + (x, y, 0)
        for r in [r for floor in floors for r in floor]:
            if name.startswith(("door", "blocker")) and abs(x - r.x) <= ROOM / 2 or (x, y) == (r.x, r.floor * HIGH) and name == r.kind: continue
            inside = np.all(np.abs(p - (r.x, r.floor * HIGH + 1.8, 0)) < (ROOM / 2 - .3, 1.7, 1.9), 1)
            if inside.any(): yield "%s at %g, %g reaches into %s at %g, %g" % (name, x, y, r.kind, r.x, r.floor * HIGH)


def seen(parts, eye, pitch):
    """Returns for each pixel the depth of the nearest surface and of the next one from another piece, and their difference in color."""
    import numpy as np
    near, next_ = np.full((TALL, WIDE), np.inf), np.full((TALL, WIDE), np.inf)
    who, color, other = np.full((TALL, WIDE), -1), np.zeros((TALL, WIDE, 3)), np.zeros((TALL, WIDE, 3))
    k, a = TALL / 2 / math.tan(math.radians(FOV / 2)), math.radians(pitch)
    for i, (name, x, y) in enumerate(parts):
        v, f, c = piece(name)
        q = v + (x, y, 0) - eye
        deep, up = -q[:, 2] * math.cos(a) - q[:, 1] * math.sin(a), q[:, 1] * math.cos(a) - q[:, 2] * math.sin(a)
        p = np.column_stack([WIDE / 2 - q[:, 0] * k / deep, TALL / 2 - up * k / deep, 1 / deep])
        t = p[f]; low, high = np.floor(t[:, :, :2].min(1)).astype(int), np.ceil(t[:, :, :2].max(1)).astype(int)
        area = (t[:, 1, 0] - t[:, 0, 0]) * (t[:, 2, 1] - t[:, 0, 1]) - (t[:, 2, 0] - t[:, 0, 0]) * (t[:, 1, 1] - t[:, 0, 1])
        for j in np.nonzero((area < -1e-9) & (high > 0).all(1) & (low < (WIDE, TALL)).all(1))[0]:
            (x0, y0), (x1, y1) = np.maximum(low[j], 0), np.minimum(high[j] + 1, (WIDE, TALL))
            (ax, ay, az), (bx, by, bz), (cx, cy, cz) = t[j]
            px, py = np.arange(x0, x1) + .5, (np.arange(y0, y1) + .5)[:, None]
            u, s = ((bx - px) * (cy - py) - (cx - px) * (by - py)) / area[j], ((cx - px) * (ay - py) - (ax - px) * (cy - py)) / area[j]
            box = np.s_[y0:y1, x0:x1]
            z = np.where((u >= -1e-9) & (s >= -1e-9) & (u + s <= 1 + 1e-9), 1 / np.maximum(u * az + s * bz + (1 - u - s) * cz, 1e-9), np.inf)
            first = z < near[box]; pushed = first & (who[box] != i); second = ~first & (z < next_[box]) & (who[box] != i)
            next_[box][pushed], other[box][pushed] = near[box][pushed], color[box][pushed]
            next_[box][second], other[box][second] = z[second], c[j]
            near[box][first], color[box][first], who[box][first] = z[first], c[j], i
    return near, next_, np.abs(color - other).max(2), who


def faults(counts, kinds=KINDS):
    import numpy as np
    floors = rooms(counts, kinds); parts = plan(floors)
    out = list(intruders(parts, floors))
    every = [r for f in floors for r in f]
    units = [(r.min, r.max, r.floor * HIGH) for r in every] + [(-STAIRS / 2, STAIRS / 2, f * HIGH) for f in range(len(floors))]
    left, right, top = max(u[1] for u in units), min(u[0] for u in units), len(floors) * HIGH
    far = 2 + max((left - right + 4) / 2 / math.tan(math.radians(FOV / 2)) * TALL / WIDE, (top + 6) / 2 / math.tan(math.radians(FOV / 2)))
    views = [((left + right) / 2, top / 2 + far * .14, far, None)] + [(r.x, r.floor * HIGH + 3.1, 10.7, r) for r in random.Random(str(counts)).sample(every, min(2, len(every)))]
    for ex, ey, ez, room in views:
        near, next_, differ, who = seen(parts, np.array((ex, ey, ez)), 8)
        k, a = TALL / 2 / math.tan(math.radians(FOV / 2)), math.radians(8)
        px, py = np.meshgrid((WIDE / 2 - np.arange(WIDE) - .5) / k, (TALL / 2 - np.arange(TALL) - .5) / k)
        dy, dz = py * math.cos(a) - math.sin(a), -math.cos(a) - py * math.sin(a)
        at = lambda z: (ex + px * (z - ez) / dz, ey + dy * (z - ez) / dz)
        (fx, fy), (bx, by) = at(2.), at(-2.)
        open_ = ~np.isfinite(near)
        for low, high, y in units:
            front = (fx > low + .08) & (fx < high - .08) & (fy > y - .18) & (fy < y + 3.78)
            window = np.zeros_like(front)
            for l, h, b in units: window |= (bx > l + .4) & (bx < h - .4) & (by > b + .4) & (by < b + 3.5)
            gap = front & open_ & ~window
            if gap.any():
                v, u = np.argwhere(gap)[0]
                out.append("a gap of %d pixels near %.1f, %.1f, seen from %.1f, %.1f, %.1f" % (gap.sum(), fx[v, u], fy[v, u], ex, ey, ez))
        flicker = np.isfinite(near) & (next_ < near + .002) & (differ > .04)
        flicker[1:, 1:] &= flicker[:-1, 1:] & flicker[1:, :-1] & flicker[:-1, :-1]          # ignore lines, where two surfaces merely intersect
        if flicker.sum() > 3:
            y, x = np.argwhere(flicker)[flicker.sum() // 2]
            out.append("%s shares its surface with another piece: %d pixels, seen from %.1f, %.1f, %.1f near %.1f, %.1f" % (parts[who[y, x]][0], flicker.sum(), ex, ey, ez, fx[y, x], fy[y, x]))
    return out


if __name__ == "__main__":
    many, chance, bad = int(sys.argv[1]) if len(sys.argv) > 1 else 40, random.Random(3), 0
    sides = [(l, r) for l in range(4) for r in range(4) if 1 <= l + r <= 5]
    for i in range(many):
        counts = [chance.choice(sides) for _ in range(i % 4 + 1)]
        kinds = KINDS[i % 6:] + KINDS[:i % 6]
        for fault in faults(counts, kinds): bad += 1; print(counts, fault, flush=True)
    print(many, "houses,", bad, "faults")
    sys.exit(bad > 0)
