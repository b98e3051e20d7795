#!/usr/bin/env python3
"""The clips of faces: eyes, brows and mouth each have their own layer."""
from rig import write

MOUTHS = ("Smile", "Open", "Sad", "Flat", "Laugh")


def face(name, length, parts=None, loop=False, mouth=None):
    """`mouth`: [(time, which one shows)]."""
    fields = [{"part": "Mouth/" + one, "field": "active", "keys": [[t, int(one == shown)] for t, shown in mouth]}
              for one in MOUTHS] if mouth else []
    write("characters/clips/face/" + name, {"type": "AnimationClip", "length": length, "loop": loop, "fields": fields,
                                            "parts": parts or {}})


def brows(lift, tilt):
    """Up in metres; a positive tilt lowers the inner ends."""
    return {"BrowR": {"rotation": [[0, 0, 0, tilt]], "position": [[0, 0, lift, 0]]},
            "BrowL": {"rotation": [[0, 0, 0, -tilt]], "position": [[0, 0, lift, 0]]}}


OPEN, SHUT = [1, 1, 1], [1.06, .12, 1]
face("eyes-open", 4.2, {"Eyes": {"scale": [[0, *OPEN], [1.9, *OPEN], [1.97, *SHUT], [2.08, *OPEN], [3.5, *OPEN], [3.57, *SHUT], [3.64, *OPEN],
                                           [3.7, *SHUT], [3.8, *OPEN]]}}, loop=True)
face("eyes-closed", 1, {"Eyes": {"scale": [[0, *SHUT]]}}, loop=True)
face("eyes-wide", 1, {"Eyes": {"scale": [[0, 1.12, 1.16, 1]]}}, loop=True)
face("brows-calm", 1, brows(0, 0), loop=True)
face("brows-angry", 1, brows(-.016, 24), loop=True)
face("brows-worried", 1, brows(.014, -20), loop=True)
for name in ("Smile", "Sad", "Laugh"):
    face("mouth-" + name.lower(), 1, mouth=[(0, name)], loop=True)
# Syllables: the mouth is never as regular as a machine.
face("mouth-talking", 1.5, {"Mouth/Open": {"scale": [[0, .8, .5, 1], [.1, 1, 1.1, 1], [.22, .8, .45, 1], [.34, .7, .9, 1], [.48, 1.1, .5, 1], [.62, .9, 1.2, 1],
                                                     [.8, 1, .4, 1], [.95, .8, 1, 1], [1.1, 1.1, .7, 1], [1.3, .7, .4, 1]]}},
     mouth=[(0, "Open")], loop=True)
face("mouth-asleep", 3, {"Mouth/Open": {"scale": [[0, .5, .5, 1], [1.3, .7, .8, 1]]}}, mouth=[(0, "Open")], loop=True)
