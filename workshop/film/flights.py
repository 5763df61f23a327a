#!/usr/bin/python3
"""Makes the camera's flights of the films that open the lands, and their timelines: along the whole path, to two who live there, to the
friends at the first stone, and up to where the map's own camera stands."""
import re, subprocess
from pathlib import Path

PROJECT = Path(__file__).parents[2]
FOLDER = PROJECT / 'src/Game/Media/Cutscene'
START, FRIENDS, MAP = (-11, 8.5), (12.6, 1.55, 4.7), ((9.5, 7.0, 9.2), (36, 180))
HEIGHT = dict(Mountain=8.0)
VISITS = dict(Harbour=((-3.6, -.2, -6.4), (6.4, 0, -3.4)), Forest=((-8.2, .1, -2.6), (2.9, .7, -3.2)), Beach=((9.8, 0, 2.6), (1.4, -.1, -6.6)), Mountain=((4.6, .8, -3), (-9.9, 2.9, 2.2)))
ALONG, VISIT, TRAVEL = 6.5, 1.7, 1.3     # seconds


def length(voice):
    info = subprocess.run(['ogginfo', PROJECT / f'content/voices/{voice}.ogg'], capture_output=True, text=True).stdout
    return float(re.search(r'Playback length: 0m:([\d.]+)s', info)[1])


def near(who):
    """A little above an animal and before it, from the side."""
    return (who[0] + 1.2, who[1] + 1.35, who[2] + 3.0), (15, 198)


def main():
    for land, visits in VISITS.items():
        voices = [f'land-{land.lower()}-{i}' for i in (1, 2, 3)]
        high = HEIGHT.get(land, 4.6)
        shots, time = [(0, (START[0], high, START[1]), (24, 180))], .4
        shots.append((time, *shots[0][1:]))
        time += ALONG
        shots.append((time, (10.5, 4.2, 8.2), (22, 180)))
        said = [.8, time + .5]
        for who in visits:
            time += TRAVEL + (.5 if who is visits[1] and abs(visits[0][0] - who[0]) > 9 else 0)
            shots += [(time, *near(who)), (time + VISIT, *near(who))]
            time += VISIT
        time += TRAVEL
        said.append(time)
        shots.append((time, FRIENDS, (9, 180)))
        time += length(voices[2]) + .6
        shots += [(time, (FRIENDS[0], FRIENDS[1] - .05, FRIENDS[2] - .3), (8, 180)), (time + 1.8, *MAP)]
        end = time + 1.8
        at, turn = [], []
        for (t0, p0, x0), (t1, p1, x1) in zip(shots, shots[1:]):
            steps = max(int((t1 - t0) / .15), 1) if (p0, x0) != (p1, x1) else 1
            for i in range(steps):
                s = i / steps
                s = s * s * s * (s * (6 * s - 15) + 10)
                when = t0 + (t1 - t0) * i / steps
                at.append(f'{when:.2f}:' + ','.join(f'{a + (b - a) * s:.2f}' for a, b in zip(p0, p1)))
                turn.append(f'{when:.2f}:' + ','.join(f'{a + (b - a) * s:.1f}' for a, b in zip(x0, x1)) + ',0')
        at.append(f'{end:.2f}:' + ','.join(f'{v:.2f}' for v in MAP[0]))
        turn.append(f'{end:.2f}:{MAP[1][0]},{MAP[1][1]},0')
        (FOLDER / f'{land}Flight.xml').write_text(f'<!-- Made by workshop/film/flights.py. -->\n<clip length="{end:.2f}">\n  <track moves="at" keys="{" ".join(at)}"/>\n  <track moves="turn" keys="{" ".join(turn)}"/>\n</clip>\n')
        sounds = ''.join(f'  <Sounds Clip="{voice}" At="{when:.2f}"/>\n' for voice, when in zip(voices, said))
        (FOLDER / f'{land}Film.xml').write_text(f'<!-- Made by workshop/film/flights.py. -->\n<Timeline Length="{end:.2f}">\n  <Clips Of="Camera" Clip="{land}Flight"/>\n{sounds}'
                                                f'  <Calls Of="Friend" Do="Play" With="TrickDance"/>\n  <Calls Of="Pip" Do="Play" With="Wave" At="{said[2] - .4:.2f}"/>\n  <Calls Of="Stars" Do="Play" At="{said[2] + .5:.2f}"/>\n</Timeline>\n')
        print(land, f'{end:.1f} s')


main()
