"""Animation clips for objects in films: how they enter (WAYS, played once) and their idle animations (HABITS, looped)."""
from math import sin, pi


def ease(t):
    return 1 - (1 - t) ** 3


def bounce(t):
    return 1 + 2.2 * (t - 1) ** 3 + 1.2 * (t - 1) ** 2


def keys(of, seconds, steps=12):
    """Returns keyframes of a function whose argument runs from 0 to 1."""
    return ' '.join(f'{i / steps * seconds:.2f}:' + ','.join(f'{v:.4g}' for v in of(i / steps)) for i in range(steps + 1))


def path(seconds, of, turn=None):
    tracks = [('at', keys(lambda t: (*of(t), 0), seconds))]
    return tracks + ([('turn', keys(lambda t: (0, 0, turn(t)), seconds))] if turn else [])


WAYS = {
    'left': path(1.4, lambda t: (-1000 * (1 - ease(t)), 0)),
    'right': path(1.4, lambda t: (1000 * (1 - ease(t)), 0)),
    'up': path(1.6, lambda t: (0, -620 * (1 - ease(t)))),
    'down': path(1.1, lambda t: (0, 620 * (1 - bounce(t)) if t < 1 else 0)),
    'climb': path(2.6, lambda t: (14 * sin(t * 6 * pi), -330 * (1 - t))),
    'over': path(2.6, lambda t: (-430 + 860 * t, -190 + 760 * t * (1 - t) * 1.25), lambda t: 24 - 48 * t),
    'away': path(3.8, lambda t: (1100 * max(0, t - .3) ** 1.6 / .7 ** 1.6, 0)),
    'toss': path(1.8, lambda t: (0, 300 * abs(sin(t * 2 * pi)) * (1 if t < 1 else 0)), lambda t: 360 * t),
    'wind': path(4, lambda t: (-260 + 520 * t, 70 * sin(t * 4 * pi)), lambda t: 30 * sin(t * 5 * pi)),
    'pop': [('size', keys(lambda t: (max(bounce(t), .01),) * 3, .5, 8))],
}
HABITS = {
    'sway': [('turn', '0:0,0,-4 .6:0,0,0 1.2:0,0,4 1.8:0,0,0 2.4:0,0,-4'), ('size', '0:1,1,1 1.2:1.04,1.04,1 2.4:1,1,1')],
    'rock': [('turn', keys(lambda t: (0, 0, 6 * sin(t * 2 * pi)), 2.6)), ('at', keys(lambda t: (0, 9 * sin(t * 4 * pi), 0), 2.6))],
    'hop': [('at', keys(lambda t: (0, 46 * sin(t * pi), 0), .62, 8)), ('size', '0:1.06,.92,1 .1:.97,1.05,1 .31:1,1,1 .52:.97,1.05,1 .62:1.06,.92,1')],
    'shake': [('turn', keys(lambda t: (0, 0, 7 * sin(t * 2 * pi)), .5, 8))],
    'bow': [('turn', keys(lambda t: (0, 0, -9 + 5 * sin(t * 2 * pi)), 1.8))],
}


def clip(tracks, loops):
    return f'<clip{" wrap=%sloop%s" % (chr(34), chr(34)) if loops else ""}>\n' + ''.join(f'  <track moves="{what}" keys="{k}"/>\n' for what, k in tracks) + '</clip>\n'


def start(way):
    """Returns the attribute for an object's position or scale before its entrance."""
    what, k = WAYS[way][0]
    first = k.split()[0].split(':')[1]
    return f' at="{",".join(first.split(",")[:2])}"' if what == 'at' else ' scale="0.01"'
