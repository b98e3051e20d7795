"""Turns posed key frames into clips: legs that keep their feet on the ground, limbs that follow through, and
curves with as few keys as they need.

A pose names controls: "hips", "chest", "head", "armR", "foreR", "handR" (Euler angles in degrees), "at" (where the
hips are, in metres from where they rest), "footR" (where the foot is) and "tiptoeR" (how it is turned). A control
without a side moves both, mirrored. +x bends forward what stands up and swings back what hangs down; +z lifts the
right arm sideways; +y turns right.
"""
import json
import math
from pathlib import Path

ASSETS = Path(__file__).resolve().parents[2] / "assets"

PARTS = {"hips": "Hips", "chest": "Chest", "head": "Head"}
for s in "RL":
    PARTS.update({"arm" + s: "Arm" + s, "fore" + s: "Forearm" + s, "hand" + s: "Hand" + s,
                  "thigh" + s: "Thigh" + s, "shin" + s: "Shin" + s, "sole" + s: "Foot" + s})
# Seconds by which a part trails the hips: what hangs further out arrives later.
TRAIL = {"chest": .03, "head": .06, "armR": .05, "armL": .06, "foreR": .09, "foreL": .1, "handR": .13, "handL": .14}
MIRRORED = ("arm", "fore", "hand", "foot", "tiptoe", "thigh", "shin", "sole")


# --- rotations as 3 x 3 matrices, rows first

def mul(a, b):
    return [[sum(a[i][k] * b[k][j] for k in range(3)) for j in range(3)] for i in range(3)]


def turned(m, v):
    return [sum(m[i][k] * v[k] for k in range(3)) for i in range(3)]


def transposed(m):
    return [list(row) for row in zip(*m)]


def matrix(euler):
    """Roll, then pitch, then yaw: the engine's order."""
    x, y, z = (math.radians(a) for a in euler)
    cx, sx, cy, sy, cz, sz = math.cos(x), math.sin(x), math.cos(y), math.sin(y), math.cos(z), math.sin(z)
    return mul([[cy, 0, sy], [0, 1, 0], [-sy, 0, cy]],
               mul([[1, 0, 0], [0, cx, -sx], [0, sx, cx]], [[cz, -sz, 0], [sz, cz, 0], [0, 0, 1]]))


def euler(m):
    pitch = math.asin(max(-1, min(1, -m[1][2])))
    if abs(m[1][2]) > .9999:
        return [math.degrees(pitch), math.degrees(math.atan2(-m[2][0], m[0][0])), 0]
    return [math.degrees(a) for a in (pitch, math.atan2(m[0][2], m[2][2]), math.atan2(m[1][0], m[1][1]))]


def add(a, b, scale=1):
    return [p + q * scale for p, q in zip(a, b)]


def dot(a, b):
    return sum(p * q for p, q in zip(a, b))


def cross(a, b):
    return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]]


def unit(a):
    length = math.sqrt(dot(a, a)) or 1
    return [p / length for p in a]


# --- curves, as the engine draws them

class Curve:
    """Smooth through its keys [(time, [values])], flat where it turns."""

    def __init__(self, keys, length, loop):
        keys = sorted(keys, key=lambda k: k[0])
        if loop and len(keys) > 1:
            closed = keys[0][0] <= 1e-4 and keys[-1][0] >= length - 1e-4
            once = keys[:-1] if closed else keys
            keys = [(t + shift, v) for shift in (-length, 0, length) for t, v in once]
        self.keys = keys
        self.slopes = [[0] * len(keys[0][1]) for _ in keys]
        for i in range(1, len(keys) - 1):
            before, after = keys[i][0] - keys[i - 1][0], keys[i + 1][0] - keys[i][0]
            for c in range(len(keys[i][1])):
                a = (keys[i][1][c] - keys[i - 1][1][c]) / before
                b = (keys[i + 1][1][c] - keys[i][1][c]) / after
                if a * b > 0:
                    self.slopes[i][c] = 2 * a * b / (a + b)

    def at(self, time):
        keys = self.keys
        if time <= keys[0][0]:
            return keys[0][1]
        if time >= keys[-1][0]:
            return keys[-1][1]
        n = next(i for i, k in enumerate(keys) if k[0] > time)
        (t0, a), (t1, b) = keys[n - 1], keys[n]
        d = t1 - t0
        t = (time - t0) / d
        h = (2 * t ** 3 - 3 * t * t + 1, (t ** 3 - 2 * t * t + t) * d, 3 * t * t - 2 * t ** 3, (t ** 3 - t * t) * d)
        return [h[0] * a[c] + h[1] * self.slopes[n - 1][c] + h[2] * b[c] + h[3] * self.slopes[n][c]
                for c in range(len(a))]


def thin(samples, length, loop, tolerance):
    """The fewest of the samples whose curve still passes all of them closely enough."""
    kept = {0, len(samples) - 1}
    if max(abs(a - b) for s in samples for a, b in zip(s[1], samples[0][1])) < tolerance:
        return [samples[0]]
    while True:
        curve = Curve([samples[i] for i in sorted(kept)], length, loop)
        worst, at = 0, None
        for i, (t, values) in enumerate(samples):
            error = max(abs(a - b) for a, b in zip(values, curve.at(t)))
            if error > worst and i not in kept:
                worst, at = error, i
        if worst < tolerance or at is None:
            return [samples[i] for i in sorted(kept)]
        kept.add(at)


# --- the skeleton, read from the template that all characters share

def find(node, name):
    if node.get("name") == name:
        return node
    for child in node.get("children", []):
        if found := find(child, name):
            return found


PERSON = json.loads((ASSETS / "templates/characters/person.json").read_text())
HIPS = find(PERSON, "Hips")["position"]
HIP_JOINT = find(PERSON, "ThighR")["position"]
THIGH = -find(PERSON, "ShinR")["position"][1]
SHIN = -find(PERSON, "FootR")["position"][1]
ANKLE = HIPS[1] + HIP_JOINT[1] - THIGH - SHIN


def bend_leg(side, hips_at, hips_turn, foot, tiptoe):
    """Angles of thigh, shin and foot that put the foot where it should be."""
    s = 1 if side == "R" else -1
    joint = add(add(HIPS, hips_at), turned(hips_turn, [HIP_JOINT[0] * s, HIP_JOINT[1], HIP_JOINT[2]]))
    # On tiptoe the toes stay on the ground and the ankle goes up.
    lifted = max(foot[1], .13 * math.sin(math.radians(max(0, min(tiptoe[0], 90)))))
    ankle = [HIP_JOINT[0] * s + foot[0], ANKLE + lifted, foot[2]]
    way = add(ankle, joint, -1)
    reach = min(math.sqrt(dot(way, way)), (THIGH + SHIN) * .9995)
    way = unit(way)
    # The knee points where the toes do.
    front = turned(matrix([0, tiptoe[1] * .7, 0]), [0, 0, 1])
    if abs(dot(front, way)) > .95:
        front = turned(hips_turn, [0, 1, 0])
    front = unit(add(front, way, -dot(front, way)))
    cosine = (THIGH ** 2 + reach ** 2 - SHIN ** 2) / (2 * THIGH * reach)
    angle = math.acos(max(-1, min(1, cosine)))
    thigh = [way[i] * math.cos(angle) + front[i] * math.sin(angle) for i in range(3)]
    shin = unit(add(add([0, 0, 0], way, reach), thigh, -THIGH))
    across = unit(cross([-w for w in way], front))

    def frame(down):
        up = [-d for d in down]
        return transposed([across, up, cross(across, up)])
    a, b = frame(thigh), frame(shin)
    return {"thigh" + side: euler(mul(transposed(hips_turn), a)), "shin" + side: euler(mul(transposed(a), b)),
            "sole" + side: euler(mul(transposed(b), matrix(tiptoe)))}


# --- clips

def spread(pose):
    """Both sides of what is given once, the left one mirrored."""
    out = {}
    for name, value in pose.items():
        if name in MIRRORED:
            x, y, z = value
            out.setdefault(name + "R", value)
            out.setdefault(name + "L", (-x, y, z) if name == "foot" else (x, -y, -z))
        else:
            out[name] = value
    return out


def pose(base, **more):
    """A pose like another one but for some controls."""
    return {**spread(base), **spread(more)}


def clip(name, length, keys, loop=False, events=(), trail=1, legs=True, only=None, fields=(), folder="characters/clips"):
    """`keys`: [(time, pose)], or a function of 0..1 for a motion that is computed. Controls that a key leaves out
    go on from the keys around it. `legs=False` takes "thighR" and so on as they are given. `only`: the parts that
    the clip has, all others are left alone."""
    if callable(keys):
        keys = [(length * i / 24, keys(i / 24)) for i in range(25)]
    keys = [(t, spread(p)) for t, p in keys]
    if loop and keys[-1][0] < length - 1e-4:
        keys.append((length, keys[0][1]))
    controls = {}
    for t, p in keys:
        for control, value in p.items():
            controls.setdefault(control, []).append((t, list(value)))
    curves = {control: Curve(k, length, loop) for control, k in controls.items()}

    def value(control, time, default=(0, 0, 0)):
        if control not in curves:
            return list(default)
        late = TRAIL.get(control, 0) * trail
        if loop:
            return curves[control].at((time - late) % length)
        # At the end everything has arrived.
        return curves[control].at(max(0, time - late * min(1, (length - time) / .25)))

    count = max(2, math.ceil(length * 24))
    rotation, position = {}, []
    for i in range(count + 1):
        time = length * i / count
        at, turn = value("at", time), value("hips", time)
        position.append((time, at))
        angles = {"hips": turn}
        for control in TRAIL:
            angles[control] = value(control, time)
        for side in "RL":
            if legs:
                angles |= bend_leg(side, at, matrix(turn), value("foot" + side, time), value("tiptoe" + side, time))
            else:
                angles |= {part + side: value(part + side, time) for part in ("thigh", "shin", "sole")}
        for control, a in angles.items():
            track = rotation.setdefault(control, [])
            if track:  # the short way round from one sample to the next
                a = [p + 360 * round((q - p) / 360) for p, q in zip(a, track[-1][1])]
            track.append((time, a))

    parts = {}

    def row(key, digits):
        t, v = key
        return [round(t, 3)] + [round(x, digits) + 0. for x in v]
    for control, samples in rotation.items():
        if only and control not in only:
            continue
        parts[PARTS[control]] = {"rotation": [row(k, 1) for k in thin(samples, length, loop, .8)]}
    if not only or "hips" in only:
        parts["Hips"]["position"] = [row(k, 3) for k in thin(position, length, loop, .003)]
    write(folder + "/" + name, {"type": "AnimationClip", "length": round(length, 3), "loop": loop,
                                "events": [{"time": t, "name": n} for t, n in events], "fields": list(fields),
                                "parts": parts})


def write(path, data):
    def tidy(value):
        if isinstance(value, float) and value == int(value):
            return int(value)
        if isinstance(value, list):
            return [tidy(v) for v in value]
        if isinstance(value, dict):
            return {k: tidy(v) for k, v in value.items()}
        return value
    lines = []
    for key, value in tidy(data).items():
        if value in ([], {}, False):
            continue
        if key == "parts":
            rows = ",\n".join(f"        {json.dumps(p)}: {json.dumps(c)}" for p, c in value.items())
            lines.append(f'    "parts": {{\n{rows}\n    }}')
        else:
            lines.append(f"    {json.dumps(key)}: {json.dumps(value)}")
    file = ASSETS / (path + ".json")
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("{\n" + ",\n".join(lines) + "\n}\n")
