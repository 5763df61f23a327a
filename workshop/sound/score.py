"""Renders written notes with the instruments of a sound font.

A line of notes has one symbol for each step of the bar: a note (C4, F#5, Bb3) or several (C4+E4), '.' holds the last one, '-' is a rest. In
accompaniments, the symbols are chord tones instead: 1 is the lowest of the voicing, 'c' the whole chord, 'r' and 'f' its root and fifth in the bass.
In drum lines, 'x' is loud, 'o' soft and '-' a rest.
"""
import re, struct, subprocess, tempfile
import numpy as np
import audio

FONT = '/usr/share/sounds/sf3/MuseScore_General_Lite.sf3'
RATE, TICKS = 44100, 960
STEPS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)
CHORDS = {'': (0, 4, 7), 'm': (0, 3, 7), '7': (0, 4, 7, 10), 'm7': (0, 3, 7, 10), 'maj7': (0, 4, 7, 11), '6': (0, 4, 7, 9), 'sus': (0, 5, 7), 'add9': (0, 2, 4, 7)}
PROGRAMS = dict(piano=0, epiano=4, celesta=8, glockenspiel=9, musicbox=10, vibraphone=11, marimba=12, xylophone=13, dulcimer=15,
                accordion=21, harmonica=22, guitar=24, steelguitar=25, bass=32, fretless=35, violin=40, cello=42, pizzicato=45, harp=46,
                strings=48, softstrings=49, choir=52, trumpet=56, trombone=57, horn=60, brass=61, oboe=68, bassoon=70, clarinet=71,
                piccolo=72, flute=73, recorder=74, panflute=75, whistle=78, ocarina=79, warmpad=89, kalimba=108, steeldrum=114, woodblock=115)
DRUMS = dict(kick=36, rim=37, snare=38, clap=39, hat=42, openhat=46, crash=49, ride=51, tambourine=54, bongo=60, lowbongo=61, conga=63,
             cabasa=69, maracas=70, claves=75, block=76, lowblock=77, shaker=82, triangle=81, bell=83)


def pitch(name):
    letter, sign, octave = re.fullmatch(r'([A-G])([#b]?)(\d)', name).groups()
    return 12 * (int(octave) + 1) + STEPS[letter] + (sign == '#') - (sign == 'b')


def chord(name):
    """Returns the pitch classes of a chord such as 'Dm7' and its bass note, which can follow a slash."""
    letter, sign, kind, below = re.fullmatch(r'([A-G])([#b]?)([^/]*)(?:/([A-G][#b]?))?', name).groups()
    root = pitch(letter + sign + '0') % 12
    return [(root + step) % 12 for step in CHORDS[kind]], pitch(below + '0') % 12 if below else root


def voicing(classes, centre):
    """Returns the chord's tones, each in the octave nearest to the center, so that successive chords are connected smoothly (voice leading)."""
    return sorted(centre + (c - centre + 6) % 12 - 6 for c in classes)


def bass(pitch_class, lowest=40):
    return lowest + (pitch_class - lowest) % 12


def notes(bar, step, name=None, centre=60):
    """Returns the notes of one bar as (beat, keys, beats)."""
    classes, root = chord(name) if name else ((), 0)
    tones = voicing(classes, centre)
    found = []
    for i, sign in enumerate(bar.split()):
        if sign == '.':
            found[-1][2] += step
        elif sign == 'c':
            found.append([i * step, tones, step])
        elif sign == 'r':
            found.append([i * step, [bass(root)], step])
        elif sign == 'f':
            found.append([i * step, [bass((classes[0] + 7) % 12)], step])
        elif sign.isdigit():
            n = int(sign) - 1
            found.append([i * step, [tones[n % len(tones)] + 12 * (n // len(tones))], step])
        elif sign != '-':
            found.append([i * step, [pitch(name) for name in sign.split('+')], step])
    return found


# Encodes a number as a variable-length quantity of the MIDI format.
def variable(n):
    out = [n & 127]
    while n := n >> 7:
        out.insert(0, n & 127 | 128)
    return bytes(out)


def play(events, program, bpm, seconds, room=0.5):
    """Renders (beat, key, beats, velocity) events on one instrument in stereo. With program None, plays the drum kit."""
    channel = 9 if program is None else 0
    messages = [(0, 0, b'\xff\x51\x03' + struct.pack('>I', round(6e7 / bpm))[1:]), (0, 0, bytes([0xB0 | channel, 91, int(room * 127)]))]
    if program is not None:
        messages.append((0, 0, bytes([0xC0, program])))
    for beat, key, beats, velocity in events:
        start = round(beat * TICKS)
        messages.append((start, 2, bytes([0x90 | channel, key, int(np.clip(velocity, 1, 127))])))
        messages.append((max(start + 1, round((beat + beats) * TICKS)), 1, bytes([0x80 | channel, key, 0])))
    track, last = b'', 0
    for when, _, data in sorted(messages, key=lambda m: m[:2]):
        track += variable(when - last) + data
        last = when
    track += variable(max(0, round(seconds * bpm / 60 * TICKS) - last)) + b'\xff\x2f\x00'
    with tempfile.TemporaryDirectory() as folder:
        with open(folder + '/a.mid', 'wb') as f:
            f.write(b'MThd' + struct.pack('>IHHH', 6, 0, 1, TICKS) + b'MTrk' + struct.pack('>I', len(track)) + track)
        subprocess.run(['fluidsynth', '-ni', '-q', '-C', '0', '-R', '1', '-g', '0.5', '-r', str(RATE), '-O', 'float', '-T', 'raw', '-F', folder + '/a.raw', FONT, folder + '/a.mid'],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        x = np.fromfile(folder + '/a.raw', 'f4').reshape(-1, 2).astype(float)
    n = int(seconds * RATE)
    return np.pad(x, ((0, max(0, n - len(x))), (0, 0)))[:n]


def place(x, side):
    """Pans a part to the left (-1) or right (1) at constant loudness."""
    angle = (side + 1) * np.pi / 4
    return x * np.array([np.cos(angle), np.sin(angle)]) * np.sqrt(2)


def mix(parts, bpm, seconds):
    """Mixes parts of (instrument, level, pan, events). The level is the resulting loudness in LUFS, whatever the instrument."""
    total = np.zeros((int(seconds * RATE), 2))
    for instrument, level, side, events in parts:
        x = play(events, PROGRAMS.get(instrument), bpm, seconds)
        total += place(x * 10 ** ((level - audio.loudness(x, RATE)) / 20), side)
    return total
