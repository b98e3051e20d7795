#!/usr/bin/env python3
"""The clips of the player's own hands. They rest low in the picture; a pose says how far from there a hand is
(`at`, metres), how its arm turns (`arm`), how the wrist does (`hand`) and how far the fingers are closed (`grip`, 0..1)."""
import math

from rig import Curve, thin, write

TAU = 2 * math.pi
REST = {"at": (0, 0, 0), "arm": (0, 0, 0), "hand": (0, 0, 0), "grip": .25}


def flip(pose):
    x, y, z = pose["at"]
    turn = lambda a: (a[0], -a[1], -a[2])
    return {**pose, "at": (-x, y, z), "arm": turn(pose["arm"]), "hand": turn(pose["hand"])}


def clip(name, length, right, left=None, loop=False, events=()):
    """`right`, `left`: [(time, pose)], or a function of 0..1. A left hand without a motion of its own rests; "same"
    mirrors the right one."""
    parts = {}
    for side, keys in (("R", right), ("L", left or [(0, REST)])):
        if keys == "same":
            keys = right
        if callable(keys):
            keys = [(length * i / 16, keys(i / 16)) for i in range(17)]
        keys = [(t, {**REST, **p}) for t, p in keys]
        if side == "L":
            keys = [(t, flip(p)) for t, p in keys]
        if loop and keys[-1][0] < length:
            keys.append((length, keys[0][1]))

        def track(values, tolerance, digits):
            curve = Curve(values, length, loop)
            count = max(2, math.ceil(length * 24))
            samples = [(length * i / count, curve.at(length * i / count)) for i in range(count + 1)]
            return [[round(t, 3)] + [round(v, digits) for v in vs] for t, vs in thin(samples, length, loop, tolerance)]
        x = 1 if side == "R" else -1
        parts["Forearm" + side] = {"rotation": track([(t, list(p["arm"])) for t, p in keys], .6, 1),
                                   "position": track([(t, list(p["at"])) for t, p in keys], .002, 3)}
        parts["Hand" + side] = {"rotation": track([(t, list(p["hand"])) for t, p in keys], .6, 1)}
        # The finger joints bend one after the other; the thumb closes over them.
        parts["Fingers" + side] = {"rotation": track([(t, [8 + 82 * p["grip"], 0, 0]) for t, p in keys], 1, 1)}
        parts["Tips" + side] = {"rotation": track([(t, [10 + 95 * p["grip"], 0, 0]) for t, p in keys], 1, 1)}
        parts["Thumb" + side] = {"rotation": track([(t, [14 * p["grip"], 44 * x * p["grip"], 0]) for t, p in keys], 1, 1)}
    write("characters/clips/hands/" + name, {"type": "AnimationClip", "length": length, "loop": loop,
                                             "events": [{"time": t, "name": n} for t, n in events], "parts": parts})


def bob(height, swing, forward, grip, pitch=0.):
    def at(phase):
        a = TAU * phase
        return {"at": (.008 * math.sin(a), -height * abs(math.sin(a)) + height * .5, forward * math.sin(a)),
                "arm": (pitch + swing * math.sin(a + .4), 0, 0), "hand": (swing * .6 * math.sin(a - .4), 0, 0), "grip": grip}
    return at


def later(motion, share=.5):
    return lambda phase: motion((phase + share) % 1)


clip("idle", 4, [(0, {}), (1.9, {"at": (0, -.007, 0), "arm": (1.5, 0, 0), "grip": .32})], [(0, {"at": (0, -.004, 0)}), (2.2, {"at": (0, -.009, 0), "arm": (1.5, 0, 0), "grip": .3})], loop=True)
walk, sprint = bob(.022, 5, .025, .4), bob(.05, 15, .09, .95, -14)
clip("walk", .92, walk, later(walk), loop=True)
clip("sprint", .6, sprint, later(sprint), loop=True)
GUARD = {"at": (-.015, .055, -.02), "arm": (-10, -8, -24), "grip": 1}
JAB = {"at": (-.10, .125, .30), "arm": (10, -6, -62), "grip": 1}
clip("punch-right", .5, [(0, {}), (.09, {**GUARD, "at": (.03, .03, -.10)}), (.17, JAB), (.22, {**JAB, "at": (-.105, .12, .31)}), (.34, GUARD), (.5, {})], [(0, {}), (.12, GUARD), (.36, GUARD), (.5, {})],
     events=[(.08, "swish"), (.17, "hit"), (.47, "done")])
clip("punch-left", .5, [(0, {}), (.12, GUARD), (.36, GUARD), (.5, {})], [(0, {}), (.09, {**GUARD, "at": (.03, .03, -.10)}), (.17, JAB), (.22, {**JAB, "at": (-.105, .12, .31)}), (.34, GUARD), (.5, {})],
     events=[(.08, "swish"), (.17, "hit"), (.47, "done")])
HOLD = {"at": (-.01, .05, .04), "arm": (-6, -4, -64), "grip": .85}
clip("hold", 3, [(0, HOLD), (1.5, {**HOLD, "at": (-.01, .044, .04)})], loop=True)
clip("carry", 3, [(0, {"at": (-.03, .03, .10), "arm": (-4, -6, 64), "grip": .3}), (1.5, {"at": (-.03, .024, .10), "arm": (-3, -6, 64), "grip": .3})], "same", loop=True)
UP = {"at": (.05, .24, -.04), "arm": (-62, 6, -60), "hand": (-26, 0, 0), "grip": 1}
clip("swing", .7, [(0, HOLD), (.2, UP), (.32, {"at": (-.12, .06, .20), "arm": (20, -34, -50), "hand": (24, 0, 0), "grip": 1}), (.42, {"at": (-.20, -.02, .16), "arm": (34, -48, -40), "hand": (28, 0, 0), "grip": 1}), (.7, HOLD)],
     events=[(.2, "swish"), (.32, "hit"), (.66, "done")])
clip("chop", .8, [(0, HOLD), (.28, {**UP, "at": (-.02, .26, 0)}), (.40, {"at": (-.06, .02, .20), "arm": (26, -8, -74), "hand": (30, 0, 0), "grip": 1}), (.5, {"at": (-.06, .0, .19), "arm": (30, -8, -74), "hand": (32, 0, 0), "grip": 1}), (.8, HOLD)],
     events=[(.28, "swish"), (.4, "hit"), (.76, "done")])
clip("use", .55, [(0, {}), (.2, {"at": (-.07, .10, .20), "arm": (0, -8, 0), "hand": (-6, 0, 0), "grip": .15}), (.28, {"at": (-.07, .10, .215), "arm": (2, -8, 0), "grip": .2}), (.55, {})], events=[(.24, "use"), (.52, "done")])
clip("pick-up", .6, [(0, {"grip": .1}), (.25, {"at": (-.08, -.01, .26), "arm": (14, -10, 0), "grip": .05}), (.34, {"at": (-.08, 0, .25), "arm": (12, -10, 0), "grip": .8}), (.6, {"grip": .8})], events=[(.32, "hand")])
clip("throw", .6, [(0, HOLD), (.2, {**UP, "at": (.06, .18, -.12)}), (.3, {"at": (-.06, .17, .26), "arm": (0, -10, -50), "hand": (10, 0, 0), "grip": .3}), (.4, {"at": (-.08, .06, .24), "arm": (20, -14, -50), "hand": (26, 0, 0), "grip": .1}), (.6, {})],
     events=[(.28, "release"), (.56, "done")])
clip("eat", 1.6, [(0, HOLD), (.4, {"at": (-.13, .13, -.10), "arm": (-34, -44, -50), "hand": (0, -40, 0), "grip": .85}), (.6, {"at": (-.13, .115, -.10), "arm": (-32, -44, -50), "hand": (0, -40, 0), "grip": .85}), (.8, {"at": (-.13, .135, -.10), "arm": (-35, -44, -50), "hand": (0, -40, 0), "grip": .85}),
                  (1.0, {"at": (-.13, .115, -.10), "arm": (-32, -44, -50), "hand": (0, -40, 0), "grip": .85}), (1.6, HOLD)], events=[(.5, "bite"), (.9, "bite"), (1.55, "done")])


def rubbing(phase):
    a = TAU * phase
    return {"at": (-.125 + .008 * math.cos(a), .075 + .012 * math.sin(a), .12 + .03 * math.sin(a)), "arm": (0, -32, 58), "hand": (8 * math.sin(a), 0, 0), "grip": .3}


clip("wash", .6, rubbing, later(rubbing), loop=True)
clip("ride", .5, [(0, {"at": (.125, .275, -.465), "arm": (28, -4, -14), "grip": .95}), (.25, {"at": (.125, 0.277, -.465), "arm": (28, -4, -14), "grip": .95})], "same", loop=True)
clip("wave", 1.4, [(0, {}), (.25, {"at": (-.02, .19, .16), "arm": (-66, 0, 0), "grip": 0}), (.45, {"at": (-.05, .19, .16), "arm": (-66, 0, 16), "grip": 0}), (.65, {"at": (.01, .19, .16), "arm": (-66, 0, -16), "grip": 0}), (.85, {"at": (-.05, .19, .16), "arm": (-66, 0, 16), "grip": 0}), (1.4, {})])
clip("point", 1.4, [(0, {}), (.3, {"at": (-.08, .13, .24), "arm": (4, -6, -30), "grip": .15}), (1, {"at": (-.08, .135, .245), "arm": (3, -6, -30), "grip": .15}), (1.4, {})])
