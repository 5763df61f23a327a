"""Animation baker: converts the key poses of a clip to values for every frame, with smooth interpolation, inverse kinematics for hands and feet, and
spring physics for soft parts (hair, ears, tails). Uses the file's axes: X to the model's left, Y up, Z to its front."""
import math
import numpy as np
from mathutils import Euler, Matrix, Quaternion, Vector

KINDS = {"": "rotation", "@": "translation", "*": "scale", ">": "reach"}


def split(key):
    """Splits a pose's key into the bone's name and the property. "Head" rotates in degrees, "Head@" moves, "Head*" scales, "FootL>" is an IK
    target."""
    return (key[:-1], key[-1]) if key[-1] in KINDS else (key, "")


def other(bone):
    return bone[:-1] + {"L": "R", "R": "L"}[bone[-1]] if bone[-1] in "LR" else bone


def flip(key, v):
    """Mirrors a value for the same bone on the other side."""
    bone, kind = split(key)
    v = v if kind == "*" else (v[0], -v[1], -v[2]) if kind == "" else (-v[0], *v[1:])
    return other(bone) + kind, v


class Motion:
    """joints: {bone: (parent, position)}, parents first, in Blender's axes.
    limbs: IK chains {end: (upper, lower, base, pole, flat)}, for example {"FootL": ("LegL", "KneeL", "Main_Root", (0, 0, 1), True)}. "FootL>" sets
    the foot's offset from its rest position, relative to the base; the knee points toward the pole, which "KneeL>" changes. The rotation of a flat
    end is relative to the base, too, so that soles stay level. Short legs without a knee (lower "") stretch instead.
    soft: {bone: (length along Y, oscillations a second, damping 0..1)}, with a negative length for parts that hang."""

    WIDEST = math.radians(40)                                      # maximum swing of soft parts

    def __init__(self, joints, limbs=None, soft=None):
        places = {b: Vector((at[0], at[2], -at[1])) for b, (_, at) in joints.items()}
        self.parents = {b: p for b, (p, _) in joints.items()}
        self.places = places
        self.offsets = {b: places[b] - (places[p] if p else Vector()) for b, p in self.parents.items()}
        self.limbs, self.soft = {}, {}
        for end, (upper, lower, base, pole, flat) in (limbs or {}).items():
            self.limbs[end] = (upper, lower, base, Vector(pole), flat)
            if end[-1] == "L": self.limbs[other(end)] = (other(upper), lower and other(lower), other(base), Vector((-pole[0], *pole[1:])), flat)
        for bone, how in (soft or {}).items(): self.soft[bone] = self.soft[other(bone)] = how

    # ---- from poses to frames
    def full(self, pose):
        """Expands names without L or R to both sides, mirrored."""
        out = {}
        for key, v in pose.items():
            bone, kind = split(key)
            if bone in self.parents: out[key] = v
            elif bone + "L" in self.parents:
                out[bone + "L" + kind] = v
                out.update([flip(bone + "L" + kind, v)])
            else: raise KeyError(f"no bone is called {bone}")
        return out

    def bake(self, frames, fps, poses, base=None, step=False, loop=True):
        """Returns {(bone, kind): a value for each frame}. For the parameters see Clay.clip."""
        keys = {t: self.full(p) for t, p in poses.items()}
        if step:                                               # one half ends with the mirrored pose in which the other begins
            halves, keys = keys, {}
            for t, p in halves.items():
                keys.setdefault(t / 2, {}).update(p)
                keys.setdefault((.5 + t / 2) % 1, {}).update(flip(k, v) for k, v in p.items())
        for k, v in self.full(base or {}).items():
            if not any(k in p for p in keys.values()): keys.setdefault(0, {})[k] = v
        tracks = {}
        for key in sorted({k for p in keys.values() for k in p}):
            ts = sorted(t for t in keys if key in keys[t])
            vs = [np.array(keys[t][key], float) for t in ts]
            if loop: ts, vs = [(ts + ts)[-2] - 1, ts[-1] - 1] + ts + [ts[0] + 1, (ts + ts)[1] + 1], [(vs + vs)[-2], vs[-1]] + vs + [vs[0], (vs + vs)[1]]
            else: ts, vs = [-1e-3] + ts + [1.001, 1.002], [vs[0]] + vs + [vs[-1]] * 2
            bone, kind = split(key)
            values = [sample(ts, vs, f / frames) for f in range(frames + 1)]
            tracks[bone, KINDS[kind]] = values if kind else [Euler([math.radians(a) for a in v], "XYZ").to_quaternion() for v in values]
        for end in self.limbs:
            if (end, "reach") in tracks: self._reach(tracks, end, frames)
        for bone in self.soft:
            if bone in self.parents: self._swing(tracks, bone, frames, fps, loop)
        return {k: [(v.x, v.y, v.z, v.w) if isinstance(v, Quaternion) else v for v in values] for k, values in tracks.items()}

    def world(self, tracks, bone, f):
        """Returns the position, rotation and scale of a bone at a frame."""
        if not bone: return Matrix()
        get = lambda kind, rest: tracks[bone, kind][f] if (bone, kind) in tracks else rest
        local = Matrix.Translation(self.offsets[bone] + Vector(get("translation", (0, 0, 0)))) @ Quaternion(get("rotation", (1, 0, 0, 0))).to_matrix().to_4x4()
        return self.world(tracks, self.parents[bone], f) @ local @ Matrix.Diagonal((*get("scale", (1, 1, 1)), 1))

    def _reach(self, tracks, end, frames):
        upper, lower, base, pole, flat = self.limbs[end]
        reach = tracks.pop((end, "reach"))
        aims = tracks.pop((lower, "reach"), [pole] * (frames + 1))            # another elbow direction for this clip
        turn = tracks.get((end, "rotation"), [Quaternion()] * (frames + 1))
        if not lower: return self._stretch(tracks, end, frames, reach, turn)
        a, b = ((self.places[lower] - self.places[upper]).length, (self.places[end] - self.places[lower]).length)
        rest_a, rest_b = frame(self.places[lower] - self.places[upper], pole), frame(self.places[end] - self.places[lower], pole)
        made = {k: [] for k in (upper, lower, end)}
        for f in range(frames + 1):
            carrier = self.world(tracks, base, f)
            hold = carrier.to_quaternion()
            body = self.world(tracks, self.parents[upper], f)
            start = body @ self.offsets[upper]
            goal = carrier @ (self.places[end] - self.places[base] + Vector(reach[f]))
            way = goal - start
            far = min(max(way.length, abs(a - b) + .01), (a + b) * .9995)
            way = way.normalized()
            side = hold @ Vector(aims[f])
            side = (side - way * side.dot(way)).normalized()
            along = (a * a - b * b + far * far) / (2 * far)
            bend = way * along + side * math.sqrt(max(0, a * a - along * along))
            first = frame(bend, side) @ rest_a.transposed()
            second = frame(way * far - bend, side) @ rest_b.transposed()
            parent = body.to_quaternion()
            q1, q2 = first.to_quaternion(), second.to_quaternion()
            made[upper].append(parent.inverted() @ q1)
            made[lower].append(q1.inverted() @ q2)
            made[end].append(q2.inverted() @ hold @ Quaternion(turn[f]) if flat else Quaternion(turn[f]))
        for bone, values in made.items(): tracks[bone, "rotation"] = values

    def _stretch(self, tracks, end, frames, reach, turn):
        upper, _, base, *_ = self.limbs[end]
        leg = self.places[end] - self.places[upper]
        turns, moves, soles = [], [], []
        for f in range(frames + 1):
            carrier, body = self.world(tracks, base, f), self.world(tracks, self.parents[upper], f)
            way = carrier @ (self.places[end] - self.places[base] + Vector(reach[f])) - body @ self.offsets[upper]
            parent = body.to_quaternion()
            turns.append(leg.rotation_difference(parent.inverted() @ way))
            moves.append(leg * (way.length / leg.length - 1))
            soles.append((parent @ turns[-1]).inverted() @ carrier.to_quaternion() @ Quaternion(turn[f]))
        tracks[upper, "rotation"], tracks[end, "translation"], tracks[end, "rotation"] = turns, moves, soles

    def _swing(self, tracks, bone, frames, fps, loop):
        """Simulates a mass on a spring at the bone's tip, pulled along by the movement of its parent."""
        length, speed, calm = self.soft[bone]
        rest, k, c = Vector((0, length, 0)), (speed * math.tau) ** 2, 2 * calm * speed * math.tau
        held = tracks.get((bone, "rotation"), [Quaternion()] * (frames + 1))
        parent = [self.world(tracks, self.parents[bone], f) for f in range(frames + 1)]
        pivots = [p @ (self.offsets[bone] + Vector(tracks[bone, "translation"][f] if (bone, "translation") in tracks else (0, 0, 0))) for f, p in enumerate(parent)]
        tips = [q + p.to_quaternion() @ (Quaternion(h) @ rest) for p, q, h in zip(parent, pivots, held)]
        at, speed_now, small = tips[0].copy(), Vector(), 6
        for lap in range(5 if loop else 1):
            out = []
            for f in range(frames + 1):
                if f:
                    for i in range(small):
                        goal = tips[f - 1].lerp(tips[f], (i + 1) / small)
                        pace = (tips[f] - tips[f - 1]) * fps
                        speed_now += ((goal - at) * k + (pace * .35 - speed_now) * c) / (fps * small)
                        at = at + speed_now / (fps * small)
                inverse = parent[f].to_quaternion().inverted()
                want = inverse @ (at - pivots[f])
                still = Quaternion(held[f])
                swing = (still @ rest).rotation_difference(want) if want.length > 1e-5 else Quaternion()
                if swing.angle > 1e-4: swing = Quaternion(swing.axis, self.WIDEST * math.tanh(swing.angle / self.WIDEST))
                out.append(swing @ still)
            if loop: at = at + tips[0] - tips[-1]                  # keeps the swing in a clip that moves forwards
        for f in range(frames + 1):                                # loops must match at both ends; other clips end at rest
            if loop: out[f] = out[f].slerp(out[0], max(0, f / frames - .8) * 5) if f < frames else out[0]
            else: out[f] = out[f].slerp(Quaternion(held[f]), max(0, f / frames - .7) / .3)
        tracks[bone, "rotation"] = out


def frame(along, pole):
    """Returns axes whose second one points along a limb, and whose first is perpendicular to its bend."""
    y = along.normalized()
    x = y.cross(pole).normalized()
    return Matrix((x, y, x.cross(y))).transposed()


def sample(ts, vs, t):
    """Interpolates smoothly at t (cubic Hermite spline, without overshoot in time)."""
    i = max(1, min(len(ts) - 3, next((k for k in range(len(ts) - 1) if ts[k] <= t < ts[k + 1]), len(ts) - 3)))
    slope = lambda k: (vs[k + 1] - vs[k - 1]) / max(ts[k + 1] - ts[k - 1], 1e-6)
    h = ts[i + 1] - ts[i]; x = min(1, max(0, (t - ts[i]) / h))
    return ((2 * x**3 - 3 * x**2 + 1) * vs[i] + (x**3 - 2 * x**2 + x) * h * slope(i)
            + (3 * x**2 - 2 * x**3) * vs[i + 1] + (x**3 - x**2) * h * slope(i + 1))
