#!/usr/bin/python3
"""Generates the camera paths and timelines of the films that open and end the story, and that introduce each land.
In a land, the camera follows the whole path, visits two animals and the friends at the first stone, and ends where the map's own camera is. In the
story, it shows the village, the four lands and the friends."""
import re, subprocess
from pathlib import Path

PROJECT = Path(__file__).parents[2]
FOLDER = PROJECT / 'src/Game/Media/Cutscene'
STORY = dict(Opening=PROJECT / 'src/Game/Account/FirstUse/Opening', Finale=PROJECT / 'src/Game/Map/End/Screen')
START, FRIENDS, MAP = (-11, 8.5), (12.7, 1.6, 5.2), ((9.5, 7.0, 9.2), (36, 180))
HEIGHT = dict(Mountain=8.0)
VISITS = dict(Harbour=((-2.9, -.2, -6.2), (6.4, 0, -3.4)), Forest=((-8.2, .1, -2.6), (2.9, .7, -3.2)), Beach=((9.8, 0, 2.6), (-1.1, -.3, -7.2)), Mountain=((4.6, .8, -3), (-9.9, 2.9, 2.2)))
ALONG, VISIT = 6.5, 2.2                  # seconds
APART = 100                              # distance between the lands in the story's film


def length(voice):
    info = subprocess.run(['ogginfo', PROJECT / f'content/voices/{voice}.ogg'], capture_output=True, text=True).stdout
    return float(re.search(r'Playback length: 0m:([\d.]+)s', info)[1])


def near(who, away=1.0):
    """Returns a camera position close to an animal: in front, slightly above and to one side."""
    return (who[0] + 1.2 * away, who[1] + .35 + away, who[2] + 3.0 * away), (15, 200)


def write(folder, name, shots, sounds, others):
    """Writes a camera path and its timeline. Shots are (second, position, rotation); the camera eases from one to the next."""
    at, turn, end = [], [], shots[-1][0]
    for (t0, p0, x0), (t1, p1, x1) in zip(shots, shots[1:]):
        steps = max(int((t1 - t0) / .15), 1) if (p0, x0) != (p1, x1) else 1
        for i in range(steps):
            s = i / steps
            s = s * s * s * (s * (6 * s - 15) + 10)
            when = t0 + (t1 - t0) * i / steps
            at.append(f'{when:.2f}:' + ','.join(f'{a + (b - a) * s:.2f}' for a, b in zip(p0, p1)))
            turn.append(f'{when:.2f}:' + ','.join(f'{a + (b - a) * s:.1f}' for a, b in zip(x0, x1)) + ',0')
    at.append(f'{end:.2f}:' + ','.join(f'{v:.2f}' for v in shots[-1][1]))
    turn.append(f'{end:.2f}:' + ','.join(f'{v}' for v in shots[-1][2]) + ',0')
    head = '<!-- Made by workshop/film/flights.py. -->\n'
    (folder / f'{name}Flight.xml').write_text(f'{head}<clip length="{end:.2f}">\n  <track moves="at" keys="{" ".join(at)}"/>\n  <track moves="turn" keys="{" ".join(turn)}"/>\n</clip>\n')
    said = ''.join(f'  <Sounds Clip="{voice}" At="{when:.2f}"/>\n' for voice, when in sounds)
    (folder / f'{name}Film.xml').write_text(f'{head}<Timeline Length="{end:.2f}">\n  <Clips Of="Camera" Clip="{name}Flight"/>\n{said}{others}</Timeline>\n')
    print(name, f'{end:.1f} s')


# Timeline events for the end of a film: the friends wave.
def wave(when):
    return f'  <Calls Of="Friend" Do="Play" With="TrickDance"/>\n  <Calls Of="Pip" Do="Play" With="Wave" At="{when - .4:.2f}"/>\n  <Calls Of="Stars" Do="Play" At="{when + .5:.2f}"/>\n'


# The same, but they dance.
def dance(when):
    return f'  <Calls Of="Friend" Do="Play" With="TrickDance"/>\n  <Calls Of="Pip" Do="Play" With="Dance"/>\n  <Calls Of="Bruno" Do="Play" With="Cheer"/>\n  <Calls Of="Stars" Do="Play" At="{when + .5:.2f}"/>\n  <Calls Of="Confetti" Do="Play" At="{when + .2:.2f}"/>\n'


def land(name, visits):
    """Makes the film that introduces a land."""
    voices = [f'land-{name.lower()}-{i}' for i in (1, 2, 3)]
    start = (START[0], HEIGHT.get(name, 4.6), START[1]), (24, 180)
    time = .4 + ALONG
    shots = [(0, *start), (.4, *start), (time, (10.5, 4.2, 8.2), (22, 180))]
    said = [.8, time + .3]
    visit = max(VISIT, (length(voices[1]) + .5) / 2)
    for who in visits:
        shots += [(time, *near(who, 1.25)), (time + visit, *near(who, 1.1))]
        time += visit
    said.append(time + .4)
    shots.append((time, FRIENDS, (11, 180)))
    time = said[2] + length(voices[2]) + .6
    shots += [(time, (FRIENDS[0], FRIENDS[1] - .05, FRIENDS[2] - .3), (11, 180)), (time + 1.8, *MAP)]
    write(FOLDER, name, shots, zip(voices, said), wave(said[2]))


def meeting(name):
    """Makes the last part of a land's film by itself, for children who have just seen the land in the film that opens the story."""
    voice = f'land-{name.lower()}-3'
    time = .4 + length(voice) + .6
    shots = [(0, FRIENDS, (11, 180)), (time, (FRIENDS[0], FRIENDS[1] - .05, FRIENDS[2] - .3), (11, 180)), (time + 1.8, *MAP)]
    write(FOLDER, f'{name}Friends', shots, [(voice, .4)], wave(.4))


def story(film):
    """Makes the film that opens or ends the story. The lands are placed side by side with large gaps, and the friends are those of the harbor."""
    voices = [f'{film.lower()}-{i}' for i in (1, 2, 3, 4)]
    shots = [(0, (-9, 4.6, 9.5), (20, 180)), (5, (5.5, 4.2, 8.5), (20, 180))]
    said = [(voices[0], .8), (voices[1], 5.3)]
    time = 5
    for i, name in enumerate(VISITS):
        stay = max(4.2, length(voices[1]) + 2.4) if i == 0 else 2.5
        high = HEIGHT.get(name, 4.6)
        far = 4 if i == 0 else 0                                  # far enough to show the whole village
        shots += [(time, (i * APART + 3, high + .6 + far / 2, 9.6 + far), (22, 180)), (time + stay, (i * APART + 1, high + far / 2, 8.6 + far), (22, 180))]
        said.append((f'land-{name.lower()}-name', time + stay - 1.7))
        time += stay
    friends = time + .6
    said += [(voices[2], friends), (voices[3], friends + length(voices[2]) + .7)]
    end = said[-1][1] + length(voices[3]) + (1 if film == 'Opening' else 4)
    shots += [(time, (FRIENDS[0], FRIENDS[1] + .1, FRIENDS[2] + .4), (11, 180)), (end, (FRIENDS[0], FRIENDS[1] - .05, FRIENDS[2] - .3), (11, 180))]
    write(STORY[film], film, shots, said, wave(friends) if film == 'Opening' else dance(friends))


for name, visits in VISITS.items():
    land(name, visits)
meeting('Harbour')
for film in STORY:
    story(film)
