#!/usr/bin/env python3
"""The clips that all people of the town share. Run it after changing it, or the skeleton of the person template."""
import math

from rig import clip, pose, spread

TAU = 2 * math.pi

STAND = spread({"at": (0, -.004, 0), "hips": (0, 0, 0), "chest": (1, 0, 0), "head": (0, 0, 0), "arm": (3, 0, 8),
                "fore": (-14, 0, 0), "hand": (-4, 0, -3), "foot": (.012, 0, 0), "tiptoe": (0, 9, 0)})
# On a seat 0.46 m high; short legs dangle.
SIT = pose(STAND, at=(0, -.095, -.02), hips=(-6, 0, 0), chest=(6, 0, 0), arm=(-24, 0, 10), fore=(-46, 0, 0),
           foot=(.02, .15, .265), tiptoe=(8, 10, 0))


def still(base, breath=1.0, length=4.0, **more):
    """Breathing in a pose: nobody ever stands quite still."""
    p = pose(base, **more)

    def lifted(amount):
        q = dict(p)
        q["at"] = tuple(a + b for a, b in zip(p["at"], (0, -.005 * amount, 0)))
        q["chest"] = tuple(a + b for a, b in zip(p["chest"], (-1.8 * amount, 0, 0)))
        q["head"] = tuple(a + b for a, b in zip(p["head"], (1.5 * amount, 0, 0)))
        for s, sign in (("R", 1), ("L", -1)):
            q["arm" + s] = tuple(a + b for a, b in zip(p["arm" + s], (0, 0, 1.6 * sign * amount)))
        return q
    return [(0, lifted(0)), (length * .45, lifted(breath)), (length, lifted(0))]


def shifted(p, **more):
    """A pose with angles added."""
    out = dict(p)
    for name, value in spread(more).items():
        out[name] = tuple(a + b for a, b in zip(out.get(name, (0, 0, 0)), value))
    return out


# --- standing

clip("idle", 4, still(STAND), loop=True)
lean = pose(STAND, at=(.035, -.012, 0), hips=(0, -5, 4), chest=(2, 3, -5), head=(0, 4, 3), footL=(-.03, 0, .05),
            tiptoeL=(0, -22, 0))
clip("idle-shift", 6, [(0, lean), (1.2, shifted(lean, chest=(-2, 0, 0), head=(0, 14, 0))), (2.3, shifted(lean, head=(3, -10, 0))),
                       (3, pose(STAND, at=(-.03, -.012, 0), hips=(0, 5, -4), chest=(2, -3, 5), head=(0, -3, -3))),
                       (4.6, pose(STAND, at=(-.034, -.016, 0), hips=(0, 5, -4), chest=(0, -3, 5), head=(2, -16, -3)))],
     loop=True)
akimbo = pose(STAND, chest=(-3, 0, 0), arm=(12, 28, 42), fore=(-88, 0, -34), hand=(20, 0, 0), foot=(.035, 0, 0))
clip("idle-akimbo", 4, still(akimbo), loop=True)
folded = pose(STAND, chest=(-2, 0, 0), armR=(-34, -18, 14), foreR=(-82, -52, 0), armL=(-30, 22, -14), foreL=(-88, 58, 0),
              handR=(0, 0, 0), handL=(0, 0, 0))
clip("idle-folded-arms", 5, [(0, folded), (1, shifted(folded, chest=(-2, 0, 0))), (2, shifted(folded, head=(-3, 12, 0))),
                             (3.4, shifted(folded, chest=(-2, 0, 0), head=(2, -8, 4)))], loop=True)
clip("wait-to-pay", 3.2, [(0, pose(STAND, armR=(-30, 0, 10), foreR=(-86, -24, 0))),
                          (.8, pose(STAND, armR=(-34, 0, 12), foreR=(-92, -24, 0), head=(4, 12, 0), handR=(-14, 0, 0))),
                          (1.6, pose(STAND, armR=(-30, 0, 10), foreR=(-86, -24, 0), head=(0, -14, 3))),
                          (2.0, pose(STAND, armR=(-31, 0, 11), foreR=(-90, -24, 0), tiptoeR=(-14, 12, 0))),
                          (2.2, pose(STAND, armR=(-31, 0, 11), foreR=(-90, -24, 0), tiptoeR=(0, 12, 0))),
                          (2.4, pose(STAND, armR=(-31, 0, 11), foreR=(-90, -24, 0), tiptoeR=(-14, 12, 0))),
                          (2.6, pose(STAND, armR=(-31, 0, 11), foreR=(-90, -24, 0), tiptoeR=(0, 12, 0)))], loop=True)

# --- walking: the feet roll, the hips lead, the rest follows


def gait(stride, lift, bob, lean, swing, elbow, duty=.6, sway=.016, crouch=.02, wide=0., roll=3., twist=6., toes=6.,
         head=0., arms=None):
    def foot(phase):
        phase %= 1
        if phase < duty:  # on the ground, carried backwards
            share = phase / duty
            z = stride * (.5 - share)
            strike, off = max(0, 1 - share / .18), max(0, (share - .62) / .38)
            return z, .055 * off ** 1.6, 42 * off ** 1.4 - 20 * strike
        share = (phase - duty) / (1 - duty)
        eased = share * share * (3 - 2 * share)
        return (stride * (eased - .5), .055 * (1 - share) ** 2 + lift * math.sin(math.pi * share) ** 1.2,
                42 * (1 - share) ** 1.5 - 20 * share ** 2)

    def at(phase):
        a = TAU * phase
        (zr, yr, pr), (zl, yl, pl) = foot(phase), foot(phase + .5)
        p = {"at": (sway * math.sin(a + .25), -crouch - bob * math.cos(2 * a - .35), 0),
             "hips": (lean * .4, -twist * math.cos(a), roll * math.sin(a + .25)),
             "chest": (lean * .6 + 1.5 * math.cos(2 * a), 1.9 * twist * math.cos(a), -roll * 1.2 * math.sin(a + .25)),
             "head": (head - lean * .7 - 1.8 * math.cos(2 * a), -twist * .8 * math.cos(a), roll * .3 * math.sin(a)),
             "footR": (wide, yr, zr), "footL": (-wide, yl, zl), "tiptoeR": (pr, toes, 0), "tiptoeL": (pl, -toes, 0)}
        for side, sign in (("R", 1), ("L", -1)):
            back = sign * math.cos(a)  # +1 when this arm is furthest back
            p["arm" + side] = (swing * back - 2, 0, sign * (8 + 2 * math.cos(2 * a)))
            p["fore" + side] = (-elbow - elbow * .45 * (1 - back), 0, 0)
            p["hand" + side] = (-8 * back, 0, sign * -3)
        p.update(spread(arms or {}))
        return p
    return at


clip("walk", .92, gait(.54, .07, .016, 4, 28, 16), loop=True, events=[(.03, "step"), (.49, "step")])
clip("walk-stroll", 1.12, gait(.46, .06, .012, -2, 16, 12, sway=.026, roll=4.5, toes=14, twist=8), loop=True,
     events=[(.04, "step"), (.6, "step")])
clip("walk-tired", 1.3, gait(.40, .035, .012, 14, 10, 8, head=10, sway=.024), loop=True, events=[(.04, "step"), (.69, "step")])
clip("run", .6, gait(.82, .20, .034, 14, 48, 62, duty=.38, crouch=.045, twist=10), loop=True,
     events=[(.02, "step"), (.32, "step")])


def flailing(phase):
    p = gait(.78, .2, .034, 6, 0, 0, duty=.38, crouch=.045, twist=12)(phase)
    for side, sign in (("R", 1), ("L", -1)):
        a = TAU * phase * 2 + (0 if side == "R" else math.pi)
        p["arm" + side] = (-150 + 14 * math.sin(a), 0, sign * (26 + 12 * math.cos(a)))
        p["fore" + side] = (-30 - 22 * math.cos(a), 0, 0)
    return p


clip("run-scared", .58, flailing, loop=True, events=[(.02, "step"), (.31, "step")])
clip("sneak", 1.6, gait(.40, .15, .02, 30, 8, 60, duty=.66, crouch=.10, toes=4, head=-6,
                        arms={"arm": (-38, 0, 16), "fore": (-88, 0, 0), "hand": (46, 0, 0)}), loop=True, trail=1.5)

# --- sitting on a chair

clip("sit-wait", 5, [(0, pose(SIT, head=(0, -12, 0))), (1.2, pose(SIT, head=(-3, -16, 3), chest=(4, -3, 0))),
                     (2.2, pose(SIT, head=(2, 14, 0), chest=(6, 4, 0))), (3.6, pose(SIT, head=(-2, 18, -3))),
                     (3.9, pose(SIT, footR=(.02, .17, .33), head=(0, 16, 0))), (4.1, pose(SIT, footR=(.02, .14, .22))),
                     (4.3, pose(SIT, footL=(-.02, .17, .33))), (4.5, pose(SIT, footL=(-.02, .14, .22)))], loop=True)
TYPE = pose(SIT, hips=(2, 0, 0), chest=(8, 0, 0), head=(-4, 0, 0), arm=(-40, 0, 12), fore=(-46, -14, 0), hand=(10, 0, 0))


def typing(length, hits, base=TYPE, nod=1., mouse=False):
    keys = [(0, base)]
    for i in range(1, hits):
        t = length * i / hits
        side = 1 if (i * 7) % 3 else -1
        q = shifted(base, head=(nod * math.sin(i * 1.7) * 3, nod * math.sin(i * .9) * 6, 0),
                    chest=(math.sin(i * .8) * 1.5, 0, 0))
        q = shifted(q, **{("foreR" if side > 0 else "foreL"): (-7, 0, 0), ("handR" if side > 0 else "handL"): (14, 0, 0)})
        if mouse:
            q["armR"] = (base["armR"][0] + 3 * math.sin(i * 2.1), 6 * math.sin(i * 1.3), base["armR"][2])
        keys.append((t, q))
    return keys


clip("sit-play-pc", 3, typing(3, 14, pose(TYPE, chest=(12, 0, 0), head=(-8, 0, 0)), 1.4, mouse=True), loop=True)
clip("sit-hack", 1.8, typing(1.8, 20, pose(TYPE, chest=(17, 0, 0), head=(-4, 0, 0), at=(0, -.09, .03)), .6), loop=True)
PAD = pose(SIT, chest=(2, 0, 0), head=(-4, 0, 0), arm=(-26, -6, 8), fore=(-68, -30, 0), hand=(4, 0, 0))
clip("sit-play-console", 2.8, [
    (0, PAD), (.5, shifted(PAD, chest=(2, 5, -5), head=(0, 3, -5), handR=(12, 0, 0))),
    (.8, shifted(PAD, chest=(3, 5, -6), foreL=(-8, 0, 0))),
    (1.4, shifted(PAD, chest=(0, -6, 6), head=(-3, -4, 6), foreR=(-12, 0, 0), foreL=(-12, 0, 0))),
    (1.9, shifted(PAD, chest=(8, -2, 2), head=(-6, 0, 0), arm=(-10, 0, 0))), (2.3, shifted(PAD, handL=(14, 0, 0)))], loop=True)
clip("sit-annoyed", 2.2, [
    (0, pose(SIT, arm=(-30, 0, 20), fore=(-70, -30, 0), chest=(-2, 0, 0), head=(0, 0, 0))),
    (.3, pose(SIT, armR=(-52, 0, 14), foreR=(-96, 0, 0), armL=(-52, 0, -14), foreL=(-96, 0, 0), chest=(-4, 0, 0), head=(-12, 0, 6))),
    (.55, pose(SIT, armR=(-34, 0, 14), foreR=(-34, 0, 0), armL=(-34, 0, -14), foreL=(-34, 0, 0), chest=(14, 0, 0), head=(8, 0, 0))),
    (.9, pose(SIT, arm=(-36, 0, 16), fore=(-50, 0, 0), chest=(8, 8, 0), head=(0, 20, 0))),
    (1.2, pose(SIT, arm=(-36, 0, 16), fore=(-50, 0, 0), chest=(8, -8, 0), head=(0, -20, 0))),
    (1.5, pose(SIT, arm=(-36, 0, 16), fore=(-50, 0, 0), chest=(6, 6, 0), head=(0, 16, 0)))], loop=True)
# Standing in goggles, waving at things that are not there.
VR = pose(STAND, arm=(-48, 0, 14), fore=(-52, 0, 0), head=(-4, 0, 0), foot=(.04, 0, 0))
clip("play-vr", 4, [
    (0, VR), (.5, shifted(VR, chest=(0, 18, 0), head=(-6, 22, 0), armR=(-34, 14, 8), foreR=(34, 0, 0))),
    (1, shifted(VR, chest=(6, -12, 0), head=(4, -20, 0), armL=(-40, -18, 0), foreL=(30, 0, 0), at=(0, -.04, 0))),
    (1.7, shifted(VR, chest=(-8, -6, 4), head=(-16, -6, 0), arm=(-26, 0, 16))),
    (2.2, shifted(VR, chest=(14, 4, 0), at=(0, -.10, 0), arm=(8, 0, 0), head=(10, 8, 0))),
    (3, shifted(VR, chest=(0, 26, -4), head=(0, 30, 0), armR=(-20, 26, 14), foreR=(36, 0, 0), foreL=(-20, 0, 0)))], loop=True)
ARCADE = pose(STAND, at=(0, -.02, .02), chest=(14, 0, 0), head=(-8, 0, 0), arm=(-42, 0, 12), fore=(-48, -10, 0), hand=(14, 0, 0))
clip("play-arcade", 2, [
    (0, ARCADE), (.2, shifted(ARCADE, armL=(0, 0, 8), handR=(16, 0, 0), chest=(0, 0, 3))), (.4, shifted(ARCADE, armL=(6, 0, -8))),
    (.6, shifted(ARCADE, handR=(16, 0, 0), armL=(-6, 0, 0))), (.9, shifted(ARCADE, chest=(4, 6, -6), head=(0, 0, -4), handR=(16, 0, 0))),
    (1.2, shifted(ARCADE, armL=(5, 0, 9), chest=(0, -5, 5))), (1.5, shifted(ARCADE, handR=(16, 0, 0), at=(0, .015, 0))),
    (1.75, shifted(ARCADE, armL=(-4, 0, -7), handR=(0, 0, 0)))], loop=True)
clip("sit-tired", 4.6, still(pose(SIT, chest=(20, 0, 0), head=(20, 0, 0), arm=(-32, -4, 4), fore=(-40, -18, 0)), 1.6, 4.6), loop=True)
clip("sit-floor", 4, still(pose(STAND, at=(0, -.52, -.05), hips=(-8, 0, 0), chest=(12, 0, 0), head=(-2, 0, 0), arm=(-36, -6, 14),
                                fore=(-58, -20, 0), footR=(-.11, 0, .22), footL=(.11, 0, .30), tiptoeR=(10, -50, 0),
                                tiptoeL=(10, 50, 0))), loop=True)
clip("squat", 4, still(pose(STAND, at=(0, -.36, -.08), hips=(14, 0, 0), chest=(18, 0, 0), head=(-20, 0, 0), arm=(-50, 0, 10),
                            fore=(-40, -16, 0), foot=(.05, 0, .02), tiptoe=(0, 22, 0))), loop=True)

# --- talking and feeling: upper body only where it is laid over walking or sitting

OPEN = pose(STAND, arm=(-26, 0, 16), fore=(-74, 20, 0), hand=(-10, 0, 10))
clip("talk", 2.6, [(0, shifted(STAND, armR=(-22, 0, 6), foreR=(-56, 10, 0))),
                   (.4, shifted(STAND, armR=(-36, 0, 12), foreR=(-50, 26, 0), handR=(-20, 0, 0), head=(4, 6, 0), chest=(2, 4, 0))),
                   (.8, shifted(STAND, armR=(-22, 0, 6), foreR=(-62, 0, 0), head=(-3, 2, 3))),
                   (1.3, shifted(STAND, armR=(-30, 0, 18), foreR=(-40, 30, 0), head=(5, -4, -3), chest=(1, -3, 0))),
                   (1.9, shifted(STAND, armR=(-18, 0, 6), foreR=(-66, 0, 0), head=(-2, 0, 4)))], loop=True)
clip("talk-both-hands", 2.8, [(0, OPEN), (.4, shifted(OPEN, arm=(-12, 0, 12), fore=(16, 12, 0), head=(5, 0, 0), chest=(3, 0, 0))),
                              (.9, shifted(OPEN, fore=(-12, -20, 0), head=(-3, 6, 4))),
                              (1.5, shifted(OPEN, armL=(-16, 0, -16), foreL=(20, 0, 0), head=(3, -8, -3), chest=(0, -6, 0))),
                              (2.1, shifted(OPEN, armR=(-16, 0, 16), foreR=(20, 0, 0), head=(4, 8, 2), chest=(0, 6, 0)))], loop=True)
POINT = pose(STAND, armR=(-66, 6, 12), foreR=(-26, 0, 0), armL=(14, 0, -34), foreL=(-86, 0, 30))
clip("talk-explain", 3, [(0, POINT), (.3, shifted(POINT, foreR=(-34, 0, 0), head=(5, 4, 0))), (.6, shifted(POINT, head=(-2, 0, 0))),
                         (.9, shifted(POINT, foreR=(-34, 0, 0), head=(6, 4, 0))), (1.5, shifted(POINT, armR=(6, -24, 0), chest=(0, -6, 0), head=(0, -8, 4))),
                         (2.2, shifted(POINT, armR=(-8, 16, 0), chest=(0, 8, 0), head=(3, 8, -3)))], loop=True)
THINK = pose(STAND, armR=(-52, -14, 8), foreR=(-122, -20, 0), armL=(-30, 26, -10), foreL=(-84, 50, 0), head=(2, 0, 6))
clip("talk-think", 3.4, [(0, THINK), (.7, shifted(THINK, head=(-8, 12, 4))), (1.5, shifted(THINK, head=(4, -4, -4), handR=(-12, 0, 0))),
                         (1.9, shifted(THINK, head=(6, -4, -4), handR=(8, 0, 0))), (2.6, shifted(THINK, head=(-6, -12, 2)))], loop=True)
JOY = pose(STAND, arm=(-150, 0, 22), fore=(-24, 0, 0), head=(-10, 0, 0), chest=(-5, 0, 0))
clip("cheer", 1.1, [(0, pose(STAND, at=(0, -.07, 0), chest=(14, 0, 0), arm=(-40, 0, 30), fore=(-100, 0, 0), head=(6, 0, 0))),
                    (.25, shifted(JOY, at=(0, .09, 0), foot=(0, .09, 0), tiptoe=(34, 0, 0))),
                    (.42, shifted(JOY, at=(0, .10, 0), foot=(0, .10, 0), tiptoe=(26, 0, 0))),
                    (.62, shifted(JOY, at=(0, -.05, 0), chest=(10, 0, 0), fore=(-40, 0, 0), arm=(10, 0, 8))),
                    (.85, shifted(JOY, at=(0, -.02, 0), head=(0, 0, 6), fore=(-50, 0, 0), arm=(20, 0, 12)))], loop=True)
clip("happy", 1.6, [(0, pose(STAND, arm=(-56, 0, 14), fore=(-96, 0, 0), head=(-4, 0, 6), chest=(-2, 0, 4))),
                    (.4, pose(STAND, arm=(-64, 0, 18), fore=(-112, 0, 0), head=(-7, 0, -6), chest=(-4, 0, -4), at=(0, .012, 0))),
                    (.8, pose(STAND, arm=(-56, 0, 14), fore=(-96, 0, 0), head=(-4, 0, 6), chest=(-2, 0, 4))),
                    (1.2, pose(STAND, arm=(-64, 0, 18), fore=(-112, 0, 0), head=(-7, 0, -6), chest=(-4, 0, -4), at=(0, .012, 0)))], loop=True)
SHAKE = pose(STAND, armR=(-74, 0, 16), foreR=(-100, 0, 0), armL=(16, 0, -36), foreL=(-90, 0, 34), chest=(12, 0, 0), head=(4, 0, 0))
clip("angry", 1.4, [(0, SHAKE), (.16, shifted(SHAKE, foreR=(34, 0, 0), chest=(5, 0, 0), head=(6, 0, 0))), (.34, SHAKE),
                    (.5, shifted(SHAKE, foreR=(34, 0, 0), chest=(5, 0, 0), head=(6, 0, 0))), (.72, shifted(SHAKE, head=(-6, -12, 0))),
                    (1.05, shifted(SHAKE, head=(-6, 12, 0), chest=(-4, 0, 0)))], loop=True)
STAMP = pose(STAND, chest=(14, 0, 0), arm=(10, 0, 20), fore=(-34, 0, 0), head=(-6, 0, 0))
clip("angry-stamp", 1.5, [(0, STAMP), (.25, shifted(STAMP, footR=(0, .13, .02), at=(-.02, 0, 0), arm=(-10, 0, 18), fore=(-40, 0, 0), chest=(-10, 0, 0))),
                          (.4, shifted(STAMP, at=(0, -.035, 0), chest=(8, 0, 0), arm=(14, 0, 4), head=(8, 0, 0))), (.7, shifted(STAMP, head=(0, -16, 0))),
                          (1.0, shifted(STAMP, head=(0, 16, 0)))], loop=True)
SAD = pose(STAND, at=(0, -.015, 0), chest=(16, 0, 0), head=(20, 0, 0), arm=(-14, 0, 3), fore=(-8, 0, 0))
clip("sad", 4, [(0, SAD), (1.1, shifted(SAD, chest=(-5, 0, 0), head=(-4, 0, 0), at=(0, .006, 0))),
                (2.0, shifted(SAD, chest=(3, 0, 0), head=(4, 0, 0), arm=(-4, 0, 0))), (2.8, shifted(SAD, head=(0, -8, 3))),
                (3.3, shifted(SAD, head=(0, 8, -3)))], loop=True)
FEAR = pose(STAND, at=(0, -.07, -.03), hips=(6, 0, 0), chest=(10, 0, 0), head=(4, 0, 0), arm=(-58, -14, 8), fore=(-118, -24, 0),
            foot=(-.03, 0, 0), tiptoe=(0, -8, 0))
clip("scared", .7, [(i * .07, shifted(FEAR, chest=(0, 0, 1.6 * (-1) ** i), head=(0, 5 * (-1) ** (i // 3), -1.6 * (-1) ** i),
                                      fore=(3 * (-1) ** i, 0, 0))) for i in range(10)], loop=True, trail=.3)
WAVE = pose(STAND, armR=(-8, 0, 138), foreR=(-30, 0, 18), chest=(0, 0, -4), head=(0, 0, 5))
clip("wave", 1.9, [(0, STAND), (.3, WAVE), (.5, shifted(WAVE, foreR=(0, 0, 34), handR=(0, 0, 12))), (.7, shifted(WAVE, foreR=(0, 0, -24), handR=(0, 0, -12))),
                   (.9, shifted(WAVE, foreR=(0, 0, 34), handR=(0, 0, 12))), (1.1, shifted(WAVE, foreR=(0, 0, -24), handR=(0, 0, -12))),
                   (1.35, shifted(WAVE, foreR=(0, 0, 20))), (1.9, STAND)])
clip("nod", 1, [(0, STAND), (.2, shifted(STAND, head=(16, 0, 0), chest=(3, 0, 0))), (.42, shifted(STAND, head=(-4, 0, 0))),
                (.62, shifted(STAND, head=(12, 0, 0))), (1, STAND)])
clip("shake-head", 1.1, [(0, STAND), (.2, shifted(STAND, head=(3, 24, 0))), (.45, shifted(STAND, head=(3, -24, 0))),
                         (.7, shifted(STAND, head=(3, 16, 0))), (1.1, STAND)])
clip("bow", 1.6, [(0, STAND), (.4, pose(STAND, hips=(14, 0, 0), chest=(24, 0, 0), head=(16, 0, 0), arm=(-60, -18, 6), fore=(-86, -34, 0))),
                  (.9, pose(STAND, hips=(14, 0, 0), chest=(24, 0, 0), head=(18, 0, 0), arm=(-60, -18, 6), fore=(-86, -34, 0))), (1.6, STAND)])
clip("laugh", 1.2, [(i * .12, shifted(pose(STAND, chest=(-8 if i % 6 < 3 else 10, 0, 0), arm=(-34, -8, 8), fore=(-92, -40, 0), head=(-12, 0, 0)),
                                      chest=(4 * (-1) ** i, 0, 0), at=(0, -.006 * (i % 2), 0))) for i in range(10)], loop=True, trail=.6)

# --- hands full

CARRY = {"arm": (-34, -4, 6), "fore": (-58, -8, 0), "hand": (-14, 0, 0)}
clip("carry-walk", .96, gait(.46, .06, .014, -4, 0, 0, arms=CARRY), loop=True, events=[(.03, "step"), (.51, "step")])
TRAY = {"armR": (-30, 0, 16), "foreR": (-104, 12, 0), "handR": (-40, 0, 0)}
GIVE = pose(STAND, chest=(10, 0, 0), hips=(3, 0, 0), armR=(-64, -4, 4), foreR=(-16, 0, 0), handR=(-16, 0, 0), head=(-4, 0, 0))
clip("give", 1.2, [(0, STAND), (.2, shifted(STAND, armR=(-10, 0, 4), foreR=(-80, 0, 0), chest=(-3, -6, 0))), (.5, GIVE),
                   (.78, shifted(GIVE, armR=(3, 0, 0))), (1.2, STAND)], events=[(.55, "hand")])
clip("take", 1.2, [(0, STAND), (.4, GIVE), (.55, shifted(GIVE, armR=(-3, 0, 0))), (.8, shifted(STAND, armR=(-18, 0, 6), foreR=(-84, -10, 0), chest=(-3, -4, 0), head=(8, 0, 0))),
                   (1.2, STAND)], events=[(.5, "hand")])
CALL = pose(STAND, armR=(-54, -8, 30), foreR=(-140, 0, -10), handR=(-10, 0, 0), head=(2, 0, 9))
clip("phone", 4, [(0, CALL), (.8, shifted(CALL, head=(-4, -10, 0), chest=(0, -4, 0))), (1.5, shifted(CALL, head=(6, -6, 0))), (1.8, shifted(CALL, head=(0, -4, 0))),
                  (2.6, shifted(CALL, head=(0, 12, 0), chest=(0, 6, 0), armL=(-34, 0, -10), foreL=(-50, 0, 0))),
                  (3.2, shifted(CALL, head=(3, 8, 0), armL=(-28, 0, -14), foreL=(-30, 0, 0)))], loop=True)
TEXT = pose(STAND, head=(22, 0, 0), chest=(5, 0, 0), armR=(-34, -8, 8), foreR=(-92, -26, 0), armL=(-32, 8, -8), foreL=(-90, 28, 0))
clip("phone-text", 2, [(0, TEXT), (.25, shifted(TEXT, handR=(14, 0, 0))), (.5, TEXT), (.7, shifted(TEXT, handL=(14, 0, 0))), (1.1, shifted(TEXT, handR=(14, 0, 0), head=(0, 0, 3))),
                       (1.5, shifted(TEXT, handL=(12, 0, 0)))], loop=True)
BOWL = pose(STAND, armL=(-34, 10, -8), foreL=(-88, 26, 0), armR=(-40, -4, 12), foreR=(-70, -16, 0), chest=(4, 0, 0), head=(10, 0, 0))
clip("eat", 1.6, [(0, BOWL), (.3, shifted(BOWL, armR=(4, 0, 0), foreR=(10, -14, 0))), (.65, shifted(BOWL, armR=(-22, -8, 12), foreR=(-56, -14, 0), head=(6, 0, 0))),
                  (.85, shifted(BOWL, armR=(-20, -8, 12), foreR=(-54, -14, 0), head=(2, 0, 0))), (1.15, shifted(BOWL, head=(-4, 4, 0))),
                  (1.35, shifted(BOWL, head=(-1, 4, 0)))], loop=True)

# --- work

BROOM = pose(STAND, hips=(6, 0, 0), chest=(16, 0, 0), head=(6, 0, 0), armR=(-42, -10, 8), foreR=(-62, -26, 0), armL=(-46, 18, -4), foreL=(-22, 20, 0),
             footR=(.03, 0, -.04), footL=(-.03, 0, .07))
clip("sweep", 1.2, [(0, shifted(BROOM, chest=(0, 18, 0), armL=(-8, 10, 0))), (.38, shifted(BROOM, chest=(6, -20, -4), armL=(4, -14, 0), armR=(6, -10, 0), at=(-.02, -.012, 0), head=(0, 6, 0))),
                    (.58, shifted(BROOM, chest=(2, -22, -4), armL=(-14, -12, 0), armR=(-8, 0, 0))),
                    (.95, shifted(BROOM, chest=(-2, 16, 0), armL=(-16, 8, 0), armR=(-8, 0, 0)))], loop=True, events=[(.38, "stroke")])
WRENCH = pose(STAND, at=(0, -.10, 0), hips=(10, 0, 0), chest=(22, 0, 0), head=(-6, 0, 0), armL=(-54, 6, -6), foreL=(-42, 16, 0), armR=(-58, 0, 12), foreR=(-60, 0, 0),
              footL=(-.03, 0, .08), footR=(.03, 0, -.06))
clip("repair", 1.3, [(0, WRENCH), (.3, shifted(WRENCH, armR=(24, -18, 0), foreR=(10, -10, 0), chest=(3, -5, 0))), (.55, WRENCH), (.82, shifted(WRENCH, armR=(24, -18, 0), foreR=(10, -10, 0), chest=(3, -5, 0))),
                     (1.05, shifted(WRENCH, head=(5, 8, 6)))], loop=True, events=[(.3, "work"), (.82, "work")])
PAN = pose(STAND, chest=(10, 0, 0), head=(12, 0, 0), armL=(-46, 6, -10), foreL=(-44, 6, 0), armR=(-48, -8, 10), foreR=(-54, -12, 0))


def stirring(phase):
    a = TAU * phase * 2
    toss = max(0, math.sin(TAU * phase - 4)) ** 4
    return shifted(PAN, armR=(9 * math.sin(a), 12 * math.cos(a), 0), foreR=(8 * math.cos(a), 0, 0), chest=(0, 3 * math.cos(a), 0),
                   armL=(-12 * toss, 0, 0), foreL=(-26 * toss, 0, 0), head=(-8 * toss, 0, 0))


clip("cook", 1.9, stirring, loop=True)
clip("serve", 1.2, [(0, pose(STAND, **TRAY)), (.45, pose(STAND, hips=(8, 0, 0), chest=(16, 0, 0), armR=(-66, 0, 8), foreR=(-26, 0, 0), handR=(-20, 0, 0), armL=(16, 0, -20), foreL=(-70, 0, 20))),
                    (.75, pose(STAND, hips=(8, 0, 0), chest=(18, 0, 0), armR=(-62, 0, 8), foreR=(-20, 0, 0), handR=(-20, 0, 0), armL=(16, 0, -20), foreL=(-70, 0, 20))), (1.2, pose(STAND, **TRAY))], loop=True)
PAINT = pose(STAND, armR=(-92, 0, 16), foreR=(-26, 0, 0), armL=(-12, 0, -16), foreL=(-40, 0, 0), head=(-6, 4, 0))


def spraying(phase):
    a = TAU * phase
    return shifted(PAINT, armR=(20 * math.sin(a * 2), 30 * math.sin(a), 0), chest=(3 * math.sin(a * 2), 10 * math.sin(a), 0),
                   at=(.04 * math.sin(a), -.02 * (1 + math.sin(a * 2)), 0), head=(6 * math.sin(a * 2), 12 * math.sin(a), 0))


clip("paint-wall", 2.8, spraying, loop=True)
clip("paint-picture", 3.2, spraying, events=[(3.1, "OnAnimationComplete")])
KNEEL = pose(STAND, at=(0, -.32, 0), hips=(8, 0, 0), chest=(26, 0, 0), head=(10, 0, 0), footR=(.02, 0, -.24), tiptoeR=(56, 0, 0), footL=(-.03, 0, .20), arm=(-44, -4, 8), fore=(-50, -14, 0))
clip("plant-bomb", 4, [(0, STAND), (.5, KNEEL), (.9, shifted(KNEEL, armR=(-8, 0, 0), foreR=(-16, 0, 0))), (1.3, shifted(KNEEL, armL=(-10, 0, 0), handR=(20, 0, 0))),
                       (1.8, shifted(KNEEL, head=(-24, 42, 0), chest=(-8, 10, 0))), (2.3, shifted(KNEEL, foreR=(-14, 0, 0), armR=(-6, -10, 0))), (2.7, shifted(KNEEL, head=(-24, -42, 0), chest=(-8, -10, 0))),
                       (3.2, shifted(KNEEL, arm=(-6, 0, 0))), (4, STAND)])
clip("steal", 1.2, [(0, pose(KNEEL, at=(0, -.2, 0), tiptoeR=(34, 0, 0))), (.3, pose(KNEEL, at=(0, -.22, .02), armR=(-66, 0, 0), foreR=(-20, 0, 0), tiptoeR=(34, 0, 0), head=(4, 24, 0))),
                    (.6, pose(KNEEL, at=(0, -.2, 0), armR=(-20, -10, 6), foreR=(-100, -30, 0), tiptoeR=(34, 0, 0), head=(0, -30, 0))),
                    (.9, pose(KNEEL, at=(0, -.22, .02), armL=(-66, 0, 0), foreL=(-20, 0, 0), tiptoeR=(34, 0, 0), head=(4, -10, 0)))], loop=True)

# --- fighting: wind up, hit, go on a little, come back

GUARD = pose(STAND, at=(0, -.045, 0), hips=(2, 22, 0), chest=(8, 6, 0), head=(-2, -24, 0), armR=(-42, -10, 18), foreR=(-112, -10, 0), armL=(-58, 12, -14), foreL=(-98, 12, 0),
             footR=(.03, 0, -.10), footL=(-.03, 0, .12), tiptoeR=(6, 30, 0), tiptoeL=(0, 4, 0))
clip("fight", 1, [(0, GUARD), (.25, shifted(GUARD, at=(.008, .014, 0), fore=(-5, 0, 0))), (.5, shifted(GUARD, at=(0, -.004, 0), chest=(2, 0, 0))), (.75, shifted(GUARD, at=(-.008, .014, 0), fore=(-5, 0, 0)))], loop=True)


def fighting_step(phase):
    p = gait(.34, .05, .016, 6, 0, 0, crouch=.05, twist=3)(phase)
    for name in ("armR", "armL", "foreR", "foreL"):
        p[name] = GUARD[name]
    return shifted(p, fore=(-5 * math.sin(TAU * phase * 2), 0, 0))


clip("fight-walk", .74, fighting_step, loop=True, events=[(.03, "step"), (.4, "step")])
clip("punch-right", .7, [(0, GUARD), (.17, shifted(GUARD, hips=(0, 10, 0), chest=(-3, 14, 0), armR=(26, 0, 12), foreR=(-10, 0, 0), at=(0, 0, -.03))),
                         (.27, pose(GUARD, hips=(6, -18, 0), chest=(12, -28, 0), head=(-4, 32, 0), armR=(-90, 28, 4), foreR=(-4, 0, 0), armL=(-40, 12, -14), foreL=(-120, 20, 0), at=(0, -.06, .08), tiptoeR=(30, 6, 0))),
                         (.36, pose(GUARD, hips=(6, -20, 0), chest=(14, -31, 0), head=(-4, 34, 0), armR=(-92, 30, 4), foreR=(-2, 0, 0), armL=(-40, 12, -14), foreL=(-120, 20, 0), at=(0, -.065, .09), tiptoeR=(32, 6, 0))), (.7, GUARD)],
     events=[(.16, "OnAttackAnimStart"), (.29, "OnPunchDealDamage"), (.68, "OnAttackAnimDone")], trail=.25)
BAT = pose(GUARD, armR=(-58, -34, 30), foreR=(-96, -10, 0), armL=(-70, 46, -2), foreL=(-82, 30, 0), chest=(4, 18, 0))
clip("bat-idle", 1.6, [(0, BAT), (.8, shifted(BAT, chest=(2, 3, 0), at=(0, -.008, 0), fore=(-6, 0, 0)))], loop=True)
clip("hit", .55, [(0, pose(GUARD)), (.08, pose(GUARD, chest=(-22, 14, 8), head=(-30, 20, 10), arm=(-10, 0, 34), fore=(-50, 0, 0), at=(0, -.03, -.07))),
                  (.2, pose(GUARD, chest=(-14, 10, 6), head=(-8, 12, 6), arm=(-20, 0, 40), fore=(-60, 0, 0), at=(0, -.07, -.09))), (.55, GUARD)], trail=.5)
STUN = pose(STAND, at=(0, -.04, 0), chest=(12, 0, 0), head=(16, 0, 0), arm=(-8, 0, 14), fore=(-18, 0, 0))
clip("stunned", 2, lambda f: shifted(STUN, chest=(4 * math.sin(TAU * f), 0, 8 * math.cos(TAU * f)), head=(10 * math.cos(TAU * f), 0, 14 * math.sin(TAU * f)),
                                     at=(.03 * math.cos(TAU * f), 0, .025 * math.sin(TAU * f))), loop=True)
FLAT = pose(STAND, at=(0, -.57, -.25), hips=(-88, 0, 0), chest=(-2, 0, 0), head=(4, 14, 0), arm=(-6, 0, 50), fore=(-12, 0, 0), thigh=(2, 0, 9), shin=(4, 0, 0), sole=(30, 0, 0))
TIP = {"thigh": (0, 0, 3), "shin": (0, 0, 0), "sole": (0, 0, 0)}
fall = [(0, pose(STAND, **TIP)), (.18, pose(STAND, **TIP, at=(0, -.02, -.08), hips=(-18, 0, 0), chest=(-10, 0, 0), arm=(-50, 0, 40), head=(20, 0, 0)) | spread({"thigh": (-14, 0, 4), "shin": (22, 0, 0)})),
        (.46, pose(FLAT, at=(0, -.46, -.24), hips=(-72, 0, 0), head=(24, 0, 0), arm=(-70, 0, 50), thigh=(-46, 0, 10), shin=(40, 0, 0))),
        (.58, pose(FLAT, hips=(-88, 0, 0), head=(-8, 0, 0), arm=(-20, 0, 66), thigh=(-34, 0, 10), shin=(20, 0, 0))),
        (.74, pose(FLAT, at=(0, -.55, -.25), chest=(8, 0, 0), head=(16, 0, 0), thigh=(-6, 0, 10), shin=(10, 0, 0))), (.95, FLAT)]
clip("die", 1.5, [(0, pose(STAND, **TIP)), (.2, pose(STAND, **TIP, chest=(16, 0, 0), head=(14, 0, 0), arm=(-30, -8, 6), fore=(-94, -40, 0))),
                  (.45, pose(STAND, **TIP, chest=(-10, 8, 6), head=(-14, 0, 12), arm=(-30, 0, 24), fore=(-60, 0, 0)))] + [(t * .9 + .5, p) for t, p in fall[1:]],
     legs=False, trail=.4, events=[(1.0, "land")])
SLEEP = pose(FLAT, head=(0, 8, 0), armR=(-20, -14, 8), foreR=(-88, -50, 0), armL=(-4, 0, -14), thigh=(0, 0, 2), sole=(20, 0, 0))
clip("sleep", 4.4, [(0, SLEEP), (2, shifted(SLEEP, chest=(-4, 0, 0), foreR=(2, 0, 0)))], loop=True, legs=False)
clip("get-up", 1.5, [(0, FLAT), (.35, pose(FLAT, at=(0, -.54, -.2), hips=(-40, 0, 0), chest=(26, 0, 0), head=(10, 0, 0), arm=(34, 0, 30), thigh=(-44, 0, 8), shin=(70, 0, 0), sole=(0, 0, 0))),
                     (.75, pose(STAND, at=(0, -.36, -.1), hips=(24, 0, 0), chest=(30, 0, 0), head=(-16, 0, 0), arm=(-44, 0, 14), fore=(-20, 0, 0), thigh=(-112, 0, 8), shin=(120, 0, 0), sole=(-32, 0, 0))),
                     (1.15, pose(STAND, **TIP, at=(0, -.05, 0), chest=(12, 0, 0)) | spread({"thigh": (-26, 0, 2), "shin": (40, 0, 0), "sole": (-14, 0, 0)})), (1.5, pose(STAND, **TIP))], legs=False, trail=.6)
clip("throw", .95, [(0, STAND), (.32, pose(STAND, hips=(-4, 24, 0), chest=(-10, 22, 0), head=(0, -38, 0), armR=(-150, 0, 44), foreR=(-78, 0, 0), armL=(-60, 0, -10), footL=(-.02, .03, .12), at=(0, -.02, -.05))),
                    (.46, pose(STAND, hips=(8, -16, 0), chest=(22, -22, 0), head=(-12, 30, 0), armR=(-88, 6, 8), foreR=(-10, 0, 0), armL=(24, 0, -20), footL=(-.02, 0, .14), at=(0, -.05, .06), tiptoeR=(34, 0, 0))),
                    (.6, pose(STAND, hips=(10, -22, 0), chest=(30, -28, 0), head=(-16, 38, 0), armR=(-36, 26, 0), foreR=(-14, 0, 0), armL=(30, 0, -20), footL=(-.02, 0, .14), at=(0, -.06, .07), tiptoeR=(36, 0, 0))), (.95, STAND)],
     events=[(.45, "OnAttackAnimStart"), (.92, "OnAttackAnimDone")], trail=.4)
CHARGE = pose(STAND, at=(0, -.06, 0), chest=(-4, 0, 0), arm=(-60, 0, 44), fore=(-60, 0, 0), foot=(.06, 0, 0), head=(-4, 0, 0))
clip("spell-charge", .8, [(i * .1, shifted(CHARGE, fore=(5 * (-1) ** i, 0, 0), chest=(1.5 * (-1) ** i, 0, 0), at=(0, .01 * math.sin(i * .8), 0))) for i in range(8)], loop=True, trail=.3)
clip("spell-cast", 1.1, [(0, CHARGE), (.3, pose(CHARGE, arm=(-166, 0, 16), fore=(-20, 0, 0), chest=(-16, 0, 0), head=(-20, 0, 0), at=(0, .01, -.02), tiptoe=(14, 8, 0))),
                         (.45, pose(CHARGE, arm=(-84, -6, 4), fore=(-4, 0, 0), hand=(-50, 0, 0), chest=(24, 0, 0), head=(-16, 0, 0), at=(0, -.12, .04))),
                         (.7, pose(CHARGE, arm=(-80, -6, 6), fore=(-8, 0, 0), hand=(-46, 0, 0), chest=(20, 0, 0), head=(-14, 0, 0), at=(0, -.11, .04))), (1.1, STAND)], events=[(.45, "OnCastingSkill"), (1.05, "OnCastingSkillDone")], trail=.4)
JUMP = pose(STAND, at=(0, .02, 0), chest=(-8, 0, 0), arm=(-150, 0, 22), fore=(-20, 0, 0), footR=(.02, .16, .04), footL=(-.02, .20, -.06), tiptoe=(40, 0, 0))
clip("jump-smash", .7, [(0, shifted(JUMP, at=(0, .1, 0))), (.35, pose(JUMP, at=(0, .14, 0), chest=(-20, 0, 0), arm=(-172, 0, 8), fore=(-40, 0, 0))), (.7, pose(JUMP, at=(0, .12, 0), chest=(-16, 0, 0), arm=(-168, 0, 8), fore=(-34, 0, 0)))], loop=True)
clip("land", .9, [(0, pose(STAND, at=(0, -.05, 0), arm=(-110, 0, 12), fore=(-10, 0, 0), chest=(10, 0, 0), foot=(.06, 0, 0))), (.1, pose(STAND, at=(0, -.27, 0), hips=(10, 0, 0), chest=(38, 0, 0), head=(-30, 0, 0), arm=(-44, 0, 6), fore=(-4, 0, 0), foot=(.08, 0, 0))),
                  (.3, pose(STAND, at=(0, -.24, 0), hips=(10, 0, 0), chest=(34, 0, 0), head=(-26, 0, 0), arm=(-42, 0, 8), fore=(-10, 0, 0), foot=(.08, 0, 0))), (.9, STAND)], events=[(.08, "land"), (.85, "OnSkillAnimationDone")], trail=.5)
clip("charge", .46, gait(.9, .2, .03, 34, 20, 50, duty=.38, crouch=.08, head=-22, arms={"arm": (-30, 0, 30), "fore": (-90, 0, 0)}), loop=True, events=[(.02, "step"), (.25, "step")])
POWER = pose(STAND, at=(0, -.05, 0), chest=(-8, 0, 0), head=(-12, 0, 0), arm=(-20, 0, 62), fore=(-112, 0, 0), foot=(.07, 0, 0))
clip("drink-potion", 2.6, [(0, STAND), (.35, pose(STAND, armR=(-34, 0, 12), foreR=(-96, 0, 0), head=(10, 0, 0))), (.7, pose(STAND, armR=(-78, -12, 34), foreR=(-126, -16, 0), head=(-22, 0, 0), chest=(-7, 0, 0))),
                           (1.3, pose(STAND, armR=(-82, -12, 34), foreR=(-128, -16, 0), head=(-28, 0, 0), chest=(-10, 0, 0))), (1.6, pose(STAND, at=(0, -.08, 0), chest=(24, 0, 0), arm=(-20, 0, 14), fore=(-110, 0, 0), head=(16, 0, 0))),
                           (1.85, POWER), (2.3, shifted(POWER, chest=(-3, 0, 0))), (2.6, STAND)], events=[(.35, "OnStartDrinkPotion"), (1.5, "OnBodyShapeGain"), (1.6, "OnFinishDrinkPorion"), (2.55, "OnApplyBuffAnimDone")])

# --- ghosts

GHOST = pose(STAND, arm=(-82, 0, 4), fore=(-8, 0, 0), hand=(34, 0, 0), head=(6, 0, 0))
clip("ghost-float", 3, lambda f: shifted(GHOST, at=(0, .06 + .035 * math.sin(TAU * f), 0), foot=(-.03, .07 + .035 * math.sin(TAU * f), -.04), tiptoe=(40, -8, 0), arm=(4 * math.sin(TAU * f + 1), 0, 0),
                                         chest=(2 * math.sin(TAU * f), 0, 2 * math.cos(TAU * f)), head=(0, 0, 5 * math.sin(TAU * f))), loop=True, trail=2)
BIG = pose(STAND, at=(0, -.02, 0), chest=(-14, 0, 0), head=(-16, 0, 0), arm=(-136, 0, 34), fore=(-42, 0, 0), hand=(24, 0, 0), foot=(.06, 0, 0))


def scare(length):
    keys = [(0, STAND), (.35, pose(STAND, at=(0, -.12, 0), chest=(34, 0, 0), head=(20, 0, 0), arm=(-30, -10, 8), fore=(-100, 0, 0))), (.6, BIG)]
    t = .7
    while t < length - .5:
        keys.append((t, shifted(BIG, chest=(3 * (-1) ** int(t * 10), 0, 0), head=(2 * (-1) ** int(t * 10), 6 * math.sin(t * 3), 0), fore=(7 * (-1) ** int(t * 10), 0, 0))))
        t += .1
    return keys + [(length, STAND)]


clip("roar", 3, scare(3), events=[(.55, "roar")], trail=.6)
clip("ghost-scare", 2.4, scare(2.4), events=[(.55, "scream")], trail=.6)
HOP = pose(STAND, arm=(2, 0, 1), fore=(-4, 0, 0), foot=(-.05, 0, 0), tiptoe=(0, 0, 0), head=(4, 0, 0))
clip("hop", .62, [(0, pose(HOP, at=(0, -.10, 0), chest=(10, 0, 0))), (.18, pose(HOP, at=(0, .10, 0), foot=(-.05, .10, 0), tiptoe=(40, 0, 0), chest=(-2, 0, 0), head=(-4, 0, 0))),
                  (.34, pose(HOP, at=(0, .12, 0), foot=(-.05, .13, 0), tiptoe=(16, 0, 0))), (.5, pose(HOP, at=(0, -.05, 0), chest=(4, 0, 0)))], loop=True, events=[(.48, "step")])
clip("appear", 1, [(0, pose(STAND, at=(0, -.36, 0), hips=(10, 0, 0), chest=(40, 0, 0), head=(30, 0, 0), arm=(-60, -20, 6), fore=(-100, -40, 0))), (.35, pose(STAND, at=(0, -.34, 0), hips=(10, 0, 0), chest=(38, 0, 0), head=(10, 0, 0), arm=(-60, -20, 6), fore=(-100, -40, 0))),
                   (.6, pose(STAND, at=(0, .03, 0), chest=(-10, 0, 0), head=(-8, 0, 0), arm=(-30, 0, 56), fore=(-20, 0, 0), tiptoe=(20, 9, 0))), (1, STAND)], trail=.6)

# --- having fun


def dancing(phase):
    a = TAU * phase
    beat = abs(math.sin(a * 2))
    p = pose(STAND, at=(.05 * math.sin(a), -.05 * beat, 0), hips=(0, 12 * math.sin(a), 7 * math.sin(a)), chest=(4, -16 * math.sin(a), -10 * math.sin(a)), head=(5 * math.cos(a * 4), 10 * math.sin(a), 6 * math.sin(a)),
             foot=(.04, 0, 0), tiptoeR=(max(0, -28 * math.sin(a)), 16, 0), tiptoeL=(max(0, 28 * math.sin(a)), -16, 0))
    for side, s in (("R", 1), ("L", -1)):
        p["arm" + side] = (-48 - 30 * math.sin(a * 2 + s), 0, s * (26 + 10 * beat))
        p["fore" + side] = (-84 - 24 * math.cos(a * 2 + s), 0, 0)
    return p


clip("dance", 1.9, dancing, loop=True)
MOVES = [{"armR": (-88, 0, 4), "foreR": (0, 0, 0)}, {"armL": (-88, 0, -4), "foreL": (0, 0, 0)}, {"armR": (-88, 0, 4), "handR": (0, 0, 90)}, {"armL": (-88, 0, -4), "handL": (0, 0, -90)},
         {"armR": (-50, -40, 0), "foreR": (-100, -30, 0)}, {"armL": (-50, 40, 0), "foreL": (-100, 30, 0)}, {"armR": (-70, 0, 44), "foreR": (-150, 0, 0)}, {"armL": (-70, 0, -44), "foreL": (-150, 0, 0)},
         {"armR": (10, -10, 12), "foreR": (-60, -50, 0)}, {"armL": (10, 10, -12), "foreL": (-60, 50, 0)}, {"armR": (20, 0, 20), "foreR": (-70, 0, -20)}, {"armL": (20, 0, -20), "foreL": (-70, 0, 20)}]
keys, arms = [], {}
for i, move in enumerate(MOVES + [{}, {}, {}, {}]):
    arms = {**arms, **move}
    s = math.sin(i * math.pi / 2)
    wiggle = 14 if i >= 12 else 5
    keys.append((i * .3 + .12, pose(STAND, at=(.02 * s, -.012 - .02 * (i % 2), 0), hips=(0, wiggle * s, wiggle * .5 * s), chest=(2, -wiggle * s, -wiggle * .6 * s), head=(4 * (i % 2), 0, 4 * s), foot=(.03, 0, 0), **arms)))
clip("dance-show", 4.8, keys, loop=True, trail=.5)

# --- falling

clip("fall-air", .8, lambda f: pose(STAND, chest=(8, 0, 0), head=(14, 0, 0), arm=(-100 + 12 * math.sin(TAU * f), 0, 60), fore=(-40, 0, 0), thighR=(-40 + 16 * math.sin(TAU * f), 0, 8), thighL=(-20 - 16 * math.sin(TAU * f), 0, -8), shin=(50, 0, 0), sole=(20, 0, 0)),
     loop=True, legs=False)
