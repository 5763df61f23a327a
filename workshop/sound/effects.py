#!/usr/bin/python3
"""Makes the effects below into content/effects, those that are missing or whose lines here have changed; names make only those."""
import inspect, sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
import numpy as np
import audio, synth
from synth import RATE, after, decay, drum, line, noise, notes, sweep, time, tone

EFFECTS = Path(__file__).parents[2] / 'content/effects'
QUALITY = 1
MADE = {}


def effect(loudness):
    """Loudness in LUFS over 0.4 seconds; voices speak at -18."""
    def remember(make):
        MADE[make.__name__.replace('_', '-')] = (make, loudness)
        return make
    return remember


def blip(start, end, seconds, half, overtones=(1, 0.15)):
    """A soft bubble of sound, rising or falling."""
    return tone(sweep(seconds, (0, start), (seconds * 0.4, end)), overtones) * decay(seconds, half)


def knock(hz, half=0.012, seconds=0.15):
    """Something wooden is touched."""
    return tone(np.full(int(seconds * RATE), hz), (1, 0, 0.25)) * decay(seconds, half) + 0.3 * noise(np.full(int(seconds * RATE), hz * 3), 0.8) * decay(seconds, half / 4)


# Touching the screen

@effect(-33)
def hover():
    return blip(1100, 1250, 0.07, 0.012, (1,))

@effect(-28)
def tap():
    return after((0, blip(420, 640, 0.12, 0.018)), (0, knock(1500, 0.004, 0.03), 0.25))

@effect(-29)
def click():
    return knock(1250, 0.008, 0.08)

@effect(-26)
def pop():
    return blip(260, 1100, 0.16, 0.022)

@effect(-27)
def open():
    return after((0, blip(350, 700, 0.14, 0.03)), (0.07, blip(520, 1050, 0.16, 0.03)))

@effect(-27)
def close():
    return after((0, blip(1050, 560, 0.14, 0.03)), (0.07, blip(700, 350, 0.16, 0.03)))

@effect(-28)
def toggle():
    return after((0, knock(900)), (0.06, knock(1350)))

@effect(-28)
def page():
    swish = noise(sweep(0.42, (0, 1600), (0.2, 4200), (0.42, 2400)), 0.9) * line(0.42, (0, 0), (0.1, 0.5), (0.2, 1), (0.26, 0.35), (0.42, 0))
    return after((0, swish), (0.24, noise(np.full(3000, 1100.0), 1.0, 3) * decay(3000 / RATE, 0.012), 0.8))

@effect(-27)
def whoosh():
    return noise(sweep(0.5, (0, 450), (0.28, 2300), (0.5, 900)), 0.7) * line(0.5, (0, 0), (0.25, 1), (0.5, 0)) ** 2


# Answers and rewards

@effect(-23)
def right():
    return after((0, notes('marimba', 'G5 C6 E6', 0.09, 1.1)), (0.18, notes('glockenspiel', 'E6+G6', 0.1, 1.1), 0.35))

@effect(-26)
def wrong():
    return notes('marimba', 'Eb4 C4', 0.16, 0.8, velocity=75)

@effect(-25)
def coin():
    return notes('glockenspiel', 'B5 E6', 0.07, 0.9, velocity=90)

@effect(-24)
def coins():
    return after(*[(0.07 * i + 0.01 * (i % 3), notes('glockenspiel', pair, 0.05, 0.7, velocity=70 + 4 * i), 0.6)
                   for i, pair in enumerate(('B5 E6', 'C6 F6', 'A5 D6', 'D6 G6', 'B5 E6', 'E6 A6'))])

@effect(-23)
def star():
    return after((0, notes('celesta', 'C5 E5 G5 C6 E6 G6', 0.06, 1.6)), (0.36, notes('glockenspiel', 'C6+G6', 0.1, 1.2), 0.5),
                 (0.3, noise(sweep(0.9, (0, 5000), (0.9, 9000)), 0.4) * line(0.9, (0, 0), (0.1, 0.12), (0.9, 0))))

@effect(-24)
def gem():
    return notes('celesta', 'E6 B5 E6+G#6', 0.08, 1.2)

@effect(-24)
def magic():
    return after((0, notes('harp', 'C5 D5 E5 G5 A5 C6 D6 E6 G6 A6', 0.045, 1.5, velocity=80)), (0.2, notes('glockenspiel', 'E6 G6 C6 A6', 0.11, 1.3, velocity=60), 0.5))

@effect(-26)
def hint():
    return notes('vibraphone', 'G5 D6', 0.14, 1.3, velocity=80)

@effect(-21)
def cheer():
    clapping = notes(126, '60', 1, 2.8, 1.6, 100, 0.2) * line(2.8, (0, 0), (0.15, 1), (1.3, 1), (2.8, 0))
    return after((0, clapping), (0.05, notes('trumpet', 'C5 E5 G5', 0.11, 1.4, 0.14, 80), 0.12), (0.38, notes('brass', 'C5+E5+G5', 1, 1.6, 0.5, 80), 0.2))


# Things of the world

@effect(-25)
def door():
    creak = tone(sweep(0.5, (0, 210), (0.25, 290), (0.5, 240)) * (1 + 0.02 * np.sin(2 * np.pi * 31 * time(0.5))), (0.5, 1, 0.4, 0.5, 0.2)) * line(0.5, (0, 0), (0.1, 1), (0.35, 0.6), (0.5, 0))
    return after((0, knock(700)), (0.06, creak, 0.12), (0.5, knock(190, 0.03, 0.3), 0.9))

@effect(-24)
def splash():
    body = noise(sweep(0.9, (0, 2600), (0.12, 1500), (0.9, 700)), 1.1) * line(0.9, (0, 0), (0.015, 1), (0.9, 0)) ** 3
    chance = np.random.default_rng(4)
    drops = [(0.12 + 0.065 * i + chance.uniform(0, 0.03), blip(f := chance.uniform(500, 1000), f * 1.8, 0.09, 0.015), 0.35 - 0.03 * i) for i in range(9)]
    return after((0, body), *drops)

@effect(-30)
def step():
    n = int(0.16 * RATE)
    return after((0, noise(np.full(n, 260.0), 0.9) * decay(0.16, 0.014)), (0.035, noise(np.full(n, 1900.0), 0.9, 2) * decay(0.16, 0.012), 0.22))

@effect(-25)
def jump():
    return blip(240, 620, 0.3, 0.07, (1, 0.25, 0.08))

@effect(-25)
def boing():
    wobble = 1 + 0.10 * np.sin(2 * np.pi * 13 * time(0.7)) * decay(0.7, 0.2)
    return tone(sweep(0.7, (0, 150), (0.08, 260), (0.7, 210)) * wobble, (1, 0.5, 0.3, 0.1)) * decay(0.7, 0.13)


def main():
    def make(name):
        build, loudness = MADE[name]
        file = EFFECTS / f'{name}.ogg'
        made = audio.digest(inspect.getsource(build), inspect.getsource(synth), loudness, QUALITY)
        if audio.made_from(file) in (made, '') and name not in sys.argv:
            return 0
        x = audio.trim(build(), RATE, -55, 0.002, 0.02)
        heard = np.pad(x, (0, max(0, int(0.4 * RATE) - len(x))))
        x = audio.limit(audio.fade(x, RATE, 0.001, min(0.25, 0.3 * len(x) / RATE)) * 10 ** ((loudness - audio.loudness(heard, RATE)) / 20), RATE)
        audio.write_ogg(file, x, RATE, QUALITY, made)
        return 1
    with ThreadPoolExecutor(4) as pool:
        print(sum(pool.map(make, MADE)), 'effects made of', len(MADE))


if __name__ == '__main__':
    main()
