#!/usr/bin/python3
"""Synthesises the sound effects in content/effects that are missing or whose function below has changed. A function's whole text counts, also its
comments."""
import inspect
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
import numpy as np
from scipy.signal import butter, sosfilt
import audio, synth
from synth import RATE, after, decay, line, noise, notes, sweep, time, tone

EFFECTS = Path(__file__).parents[2] / 'content/effects'
QUALITY, TAKE = 1, 3        # increase TAKE if changes to the helpers below or in synth.py alter the sound
MADE = {}


def effect(loudness, varies=False):
    """Registers a sound effect with its loudness in LUFS (over 0.4 seconds). Voices are at -18. One that varies sounds a bit different each time that the
    game plays it; for sounds without a melody."""
    def remember(make):
        MADE[make.__name__.replace('_', '-')] = (make, loudness, varies)
        return make
    return remember


def blip(start, end, seconds, half, overtones=(1, 0.15)):
    """Returns a soft blip that rises or falls."""
    return tone(sweep(seconds, (0, start), (seconds * 0.4, end)), overtones) * decay(seconds, half)


def knock(hz, half=0.012, seconds=0.15):
    """Returns the sound of knocking on wood."""
    return tone(np.full(int(seconds * RATE), hz), (1, 0, 0.25)) * decay(seconds, half) + 0.3 * noise(np.full(int(seconds * RATE), hz * 3), 0.8) * decay(seconds, half / 4)


# User interface

@effect(-33)
def hover():
    return blip(1100, 1250, 0.07, 0.012, (1,))

@effect(-28, varies=True)
def tap():
    return after((0, blip(420, 640, 0.12, 0.018)), (0, knock(1500, 0.004, 0.03), 0.25))

@effect(-29, varies=True)
def click():
    return knock(1250, 0.008, 0.08)

@effect(-26, varies=True)
def pop():
    return blip(260, 1100, 0.16, 0.022)

@effect(-27)
def panel_open():
    return after((0, blip(350, 700, 0.14, 0.03)), (0.07, blip(520, 1050, 0.16, 0.03)))

@effect(-27)
def panel_close():
    return after((0, blip(1050, 560, 0.14, 0.03)), (0.07, blip(700, 350, 0.16, 0.03)))

@effect(-28, varies=True)
def toggle():
    return after((0, knock(900)), (0.06, knock(1350)))

@effect(-28, varies=True)
def page():
    swish = noise(sweep(0.42, (0, 1600), (0.2, 4200), (0.42, 2400)), 0.9) * line(0.42, (0, 0), (0.1, 0.5), (0.2, 1), (0.26, 0.35), (0.42, 0))
    return after((0, swish), (0.24, noise(np.full(3000, 1100.0), 1.0, 3) * decay(3000 / RATE, 0.012), 0.8))

@effect(-27, varies=True)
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
    def yay(seed):
        chance = np.random.default_rng(seed)
        length, high, size = chance.uniform(0.9, 1.5), chance.uniform(300, 470), chance.uniform(0.92, 1.1)
        hz = sweep(length, (0, high), (length * 0.3, high * 1.25), (length * 0.7, high * 1.1), (length, high * 0.75))
        formants = [(size * line(length, (0, 330), (0.15, 640), (length * 0.7, 620), (length, 420)), 130, -3), (size * line(length, (0, 3000), (0.15, 2450), (length * 0.7, 2600), (length, 3000)), 220, 0), (3700 * size, 350, -5), (5000, 900, -14)]
        return synth.call(hz, formants, breath=0.12, rough=0.008, seed=seed) * line(length, (0, 0), (0.08, 1), (length * 0.6, 0.8), (length, 0)) * chance.uniform(0.5, 1)
    children = after(*[(0.05 + 0.025 * i, yay(i)) for i in range(14)])
    clapping = notes(126, '60', 1, 2.8, 1.6, 100, 0.2) * line(2.8, (0, 0), (0.15, 1), (1.3, 1), (2.8, 0))
    return after((0, clapping / clapping.std()), (0, children / children.std(), 1.3), (0.05, notes('trumpet', 'C5 E5 G5', 0.11, 1.4, 0.14, 80), 0.4), (0.38, notes('brass', 'C5+E5+G5', 1, 1.6, 0.5, 80), 0.5))


# Environment

@effect(-25)
def door():
    creak = tone(sweep(0.5, (0, 210), (0.25, 290), (0.5, 240)) * (1 + 0.02 * np.sin(2 * np.pi * 31 * time(0.5))), (0.5, 1, 0.4, 0.5, 0.2)) * line(0.5, (0, 0), (0.1, 1), (0.35, 0.6), (0.5, 0))
    return after((0, knock(700)), (0.06, creak, 0.12), (0.5, knock(190, 0.03, 0.3), 0.9))

@effect(-24, varies=True)
def splash():
    body = noise(sweep(0.9, (0, 2600), (0.12, 1500), (0.9, 700)), 1.1) * line(0.9, (0, 0), (0.015, 1), (0.9, 0)) ** 3
    chance = np.random.default_rng(4)
    drops = [(0.12 + 0.065 * i + chance.uniform(0, 0.03), blip(f := chance.uniform(500, 1000), f * 1.8, 0.09, 0.015), 0.35 - 0.03 * i) for i in range(9)]
    return after((0, body), *drops)

@effect(-27)
def shower():
    """As long as the water of the pets' bath runs."""
    water = noise(np.full(int(4 * RATE), 3200.0), 1.4, 7) * line(4, (0, 0), (0.3, 1), (3.5, 1), (4, 0))
    chance = np.random.default_rng(5)
    drops = [(0.1 + 0.075 * i + chance.uniform(0, 0.05), blip(f := chance.uniform(500, 1100), f * 1.8, 0.09, 0.013), chance.uniform(0.1, 0.3)) for i in range(46)]
    return after((0, water), *drops)

@effect(-30, varies=True)
def step():
    n = int(0.16 * RATE)
    return after((0, noise(np.full(n, 260.0), 0.9) * decay(0.16, 0.014)), (0.035, noise(np.full(n, 1900.0), 0.9, 2) * decay(0.16, 0.012), 0.22))

@effect(-25, varies=True)
def jump():
    return blip(240, 620, 0.3, 0.07, (1, 0.25, 0.08))

@effect(-25, varies=True)
def boing():
    wobble = 1 + 0.10 * np.sin(2 * np.pi * 13 * time(0.7)) * decay(0.7, 0.2)
    return tone(sweep(0.7, (0, 150), (0.08, 260), (0.7, 210)) * wobble, (1, 0.5, 0.3, 0.1)) * decay(0.7, 0.13)

@effect(-30, varies=True)
def step_sand():
    return after((0, noise(np.full(int(0.2 * RATE), 2600.0), 1.1, 5) * line(0.2, (0, 0), (0.03, 1), (0.2, 0)) ** 2), (0, noise(np.full(int(0.1 * RATE), 220.0), 0.8) * decay(0.1, 0.012), 0.5))

@effect(-29, varies=True)
def step_wood():
    return after((0, knock(210, 0.02, 0.2)), (0.03, knock(330, 0.01, 0.1), 0.4))

@effect(-27, varies=True)
def land():
    return after((0, tone(sweep(0.2, (0, 160), (0.2, 70))) * decay(0.2, 0.035)), (0, noise(np.full(int(0.15 * RATE), 700.0), 1.2) * decay(0.15, 0.014), 0.4))

@effect(-26, varies=True)
def drop():
    """Water falls into water."""
    return after((0, blip(520, 1300, 0.12, 0.02)), (0.11, blip(800, 1700, 0.1, 0.015), 0.35))

@effect(-26)
def bubbles():
    chance = np.random.default_rng(8)
    return after(*[(0.075 * i + chance.uniform(0, 0.05), blip(f := chance.uniform(280, 700), f * 2.1, 0.12, 0.02), chance.uniform(0.4, 1)) for i in range(12)])

@effect(-27, varies=True)
def swim():
    stroke = noise(sweep(0.7, (0, 500), (0.3, 1300), (0.7, 600)), 1.0, 6) * line(0.7, (0, 0), (0.25, 1), (0.7, 0)) ** 1.5
    return after((0, stroke), (0.35, blip(400, 900, 0.12, 0.02), 0.3), (0.46, blip(550, 1200, 0.1, 0.015), 0.2))

@effect(-25)
def bell():
    return after((0, notes('vibraphone', 'C6', 1, 1.6, 1.5, 90)), (0, notes('glockenspiel', 'C6', 1, 1.6, 1.5, 60), 0.5))

@effect(-26)
def boat_horn():
    horn = lambda hz: synth.throat(np.full(int(1.1 * RATE), hz), (420, 200), (900, 300)) * line(1.1, (0, 0), (0.08, 1), (0.9, 0.9), (1.1, 0))
    return after((0, horn(174.6)), (0, horn(220.0), 0.7))


# Games

@effect(-30, varies=True)
def tick():
    return knock(1700, 0.006, 0.06)

@effect(-28, varies=True)
def pick_up():
    return after((0, blip(380, 520, 0.08, 0.02)), (0.05, blip(570, 780, 0.12, 0.025)))

@effect(-27, varies=True)
def put_down():
    return after((0, knock(420, 0.02, 0.2)), (0, blip(420, 300, 0.12, 0.025), 0.6))

@effect(-30, varies=True)
def pencil():
    """One stroke of a pencil on paper."""
    grain = synth.jitter(int(0.2 * RATE), 400, 0.5, np.random.default_rng(9))
    paper = noise(sweep(0.2, (0, 1900), (0.2, 3100)), 0.8, 4) + 0.5 * noise(np.full(int(0.2 * RATE), 700.0), 0.7, 5)
    return paper * grain * line(0.2, (0, 0), (0.03, 1), (0.11, 0.7), (0.2, 0))

@effect(-24, varies=True)
def piece_in():
    return after((0, knock(980, 0.011, 0.1)), (0.035, knock(620, 0.02, 0.16), 0.8), (0.05, blip(780, 1170, 0.16, 0.03), 0.35))

@effect(-24)
def unlock():
    return after((0, knock(900)), (0.09, knock(1400)), (0.2, notes('celesta', 'G5 C6 E6', 0.07, 1.2), 0.8))

@effect(-25)
def count_up():
    return notes('marimba', 'C5 D5 E5 F5 G5 A5 B5 C6', 0.06, 1.0, velocity=85)

@effect(-27)
def sad():
    return notes('clarinet', 'G4 E4 C4', 0.24, 1.1, 0.22, 70)

@effect(-23)
def clap():
    return notes(126, '60', 1, 1.9, 1.0, 90, 0.1) * line(1.9, (0, 0), (0.1, 1), (0.8, 0.9), (1.9, 0))


# Animals

@effect(-23, varies=True)
def cat():
    n = 0.95
    hz = sweep(n, (0, 430), (0.15, 500), (0.35, 740), (0.5, 800), (0.62, 740), (n, 410))
    mouth = line(n, (0, 0), (0.12, 0.15), (0.38, 1), (0.6, 0.9), (n, 0))
    formants = [(500 + 700 * mouth, 200, -20 - 4 * mouth), (1600 + 1450 * mouth, 350, 2), (2650, 370, 0), (3900, 700, -9), (6500, 1200, -18)]
    return synth.call(hz, formants, breath=line(n, (0, 0.25), (0.3, 0.1), (0.5, 0.2), (0.7, 0.15), (n, 0.4)), rough=0.012, open=0.75) * line(n, (0, 0), (0.1, 0.35), (0.35, 1), (0.6, 0.9), (n, 0)) ** 1.3

@effect(-23, varies=True)
def dog():
    def bark(high, seed):
        x = synth.throat(sweep(0.2, (0, 260 * high), (0.05, 390 * high), (0.2, 210 * high)), (line(0.2, (0, 500), (0.06, 850), (0.2, 450)), 170), (1350, 260), (2600, 400), breath=0.12, rough=0.03, seed=seed)
        return x * line(0.2, (0, 0), (0.015, 1), (0.08, 0.85), (0.2, 0)) ** 1.3
    return after((0, bark(1, 2)), (0.34, bark(1.06, 3)))

@effect(-23, varies=True)
def cow():
    hz = sweep(1.5, (0, 115), (0.3, 138), (1.1, 132), (1.5, 100))
    return synth.throat(hz, (line(1.5, (0, 260), (0.5, 520), (1.5, 330)), 110), (line(1.5, (0, 700), (0.5, 1050), (1.5, 750)), 160), (2300, 300), breath=0.02, rough=0.008) * line(1.5, (0, 0), (0.25, 0.7), (0.5, 1), (1.1, 0.8), (1.5, 0))

@effect(-23, varies=True)
def sheep():
    n = 1.05
    bleat = np.sin(2 * np.pi * np.cumsum(line(n, (0, 9), (n, 7.5))) / RATE)
    hz = sweep(n, (0, 165), (0.12, 185), (0.7, 178), (n, 150)) * (1 + 0.03 * bleat)
    formants = [(line(n, (0, 410), (0.1, 660), (n, 600)), 160, -17), (line(n, (0, 1150), (0.1, 1380), (n, 1290)), 300, -12),
                (line(n, (0, 2000), (0.2, 2450), (n, 2300)), 420, -1), (3390, 500, 0), (4300, 800, -7), (7500, 1500, -13)]
    return synth.call(hz, formants, breath=line(n, (0, 0.75), (0.2, 0.4), (0.9, 0.32), (n, 0.7)), rough=0.015) * (1 + 0.35 * bleat) * line(n, (0, 0), (0.04, 0.5), (0.25, 1), (0.9, 0.9), (n, 0))

@effect(-23, varies=True)
def goat():
    n = 0.8
    bleat = np.sin(2 * np.pi * 11 * time(n))
    hz = sweep(n, (0, 290), (0.12, 335), (0.5, 325), (n, 270)) * (1 + 0.03 * bleat)
    formants = [(930, 300, -4), (1430, 590, -3), (2600, 890, 0), (4300, 900, -18)]
    return synth.call(hz, formants, breath=0.4, rough=0.02, growl=0.4, open=1) * (1 + 0.5 * bleat) * line(n, (0, 0), (0.1, 0.8), (0.5, 1), (n, 0))

@effect(-24, varies=True)
def hen():
    def cluck(length, low, high, seed):
        formants = [(770, 680, -6), (2000, 1000, -1), (3300, 1700, 0), (4700, 900, 5)]
        hz = sweep(length, (0, low), (length * 0.4, high), (length, low * 0.9))
        return synth.call(hz, formants, breath=0.7, rough=0.03, growl=0.5, open=1, seed=seed) * line(length, (0, 0), (0.012, 1), (length * 0.6, 0.7), (length, 0))
    return after(*[(0.2 * i, cluck(0.08, 420, 560, i), 0.6) for i in range(3)], (0.62, cluck(0.34, 520, 820, 4)))

@effect(-27, varies=True)
def chicks():
    chance, peeps = np.random.default_rng(12), []
    for i in range(7):
        length, high = chance.uniform(0.08, 0.13), chance.uniform(0.9, 1.1)
        peep = tone(sweep(length, (0, 3900 * high), (length * 0.3, 4400 * high), (length, 3000 * high)), (1, 0.08))
        peeps.append((0.13 * i + chance.uniform(0, 0.06), peep * np.sin(np.linspace(0, np.pi, len(peep))), chance.uniform(0.5, 1)))
    return after(*peeps)

@effect(-23, varies=True)
def duck():
    def quack(high, length, seed):
        hz = sweep(length, (0, 225 * high), (length * 0.45, 285 * high), (length, 235 * high))
        beak = line(length, (0, 0), (length * 0.25, 1), (length * 0.7, 0.9), (length, 0))
        formants = [(490 - 240 * beak, 330, -10), (940 + 270 * beak, 480, -4), (1960 + 150 * beak, 650, 0), (3100, 500, -13), (5000, 1200, -16)]
        return synth.call(hz, formants, breath=0.58 - 0.29 * beak, rough=0.02, growl=0.25, open=0.45, seed=seed) * line(length, (0, 0), (0.02, 0.8), (length * 0.5, 1), (length * 0.8, 0.8), (length, 0))
    return after((0, quack(1, 0.2, 1)), (0.3, quack(1.03, 0.17, 2), 0.9), (0.56, quack(0.97, 0.2, 3), 0.8))

@effect(-24, varies=True)
def frog():
    def croak(length, start, end, seed):
        formants = [(line(length, (0, start), (length, end)), 90, 0), (line(length, (0, start * 1.8), (length, end * 1.6)), 120, 0), (2700, 600, -5), (5000, 1500, -22)]
        return synth.call(sweep(length, (0, 44), (length, 56)), formants, breath=0.05, rough=0.02, open=0.25, seed=seed) * line(length, (0, 0), (0.03, 0.5), (length * 0.85, 1), (length, 0))
    ribbit = after((0, croak(0.26, 430, 700, 1)), (0.29, croak(0.18, 540, 1240, 2)))
    return after((0, ribbit), (0.78, ribbit, 0.8))

@effect(-24, varies=True)
def owl():
    hoot = lambda length: tone(sweep(length, (0, 355), (length * 0.3, 385), (length, 350)), (1, 0.08, 0.03)) * line(length, (0, 0), (length * 0.3, 1), (length * 0.7, 0.9), (length, 0))
    return after((0, hoot(0.22), 0.7), (0.34, hoot(0.62)))

@effect(-25, varies=True)
def gull():
    def cry(length, high, seed):
        hz = sweep(length, (0, 800 * high), (length * 0.2, 1250 * high), (length * 0.55, 1150 * high), (length, 820 * high))
        formants = [(1500, 400, -8), (2150, 350, 0), (3000, 600, -7), (5200, 1200, -18)]
        return synth.call(hz, formants, breath=0.3, rough=0.02, growl=0.15, open=0.7, seed=seed) * line(length, (0, 0), (length * 0.15, 1), (length * 0.6, 0.8), (length, 0))
    return after((0, cry(0.55, 1, 1)), (0.72, cry(0.3, 1.04, 2), 0.9), (1.08, cry(0.28, 1.02, 3), 0.7), (1.42, cry(0.26, 0.98, 4), 0.5))

@effect(-28, varies=True)
def bee():
    n = 1.5
    chance = np.random.default_rng(5)
    hz = sweep(n, (0, 205), (0.45, 245), (0.85, 228), (1.1, 240), (n, 200)) * synth.jitter(int(n * RATE), 14, 0.012, chance)
    near = line(n, (0, 0), (0.45, 1), (0.9, 0.65), (1.1, 0.8), (n, 0))
    formants = [(240, 60, -11), (480, 90, -10), (1400, 500, -2), (3000, 1200, 0), (5500, 2000, -2)]
    return synth.call(hz, formants, breath=0.45, rough=0.03, open=0.5) * near * synth.jitter(int(n * RATE), 30, 0.08, chance)


# Pets

def chirp(*points, strength=1.0):
    """Returns the small round voice of a pet."""
    length = points[-1][0]
    return strength * synth.throat(sweep(length, *points), (900, 450), (2000, 600)) * np.sin(np.linspace(0, np.pi, int(length * RATE))) ** 0.7

@effect(-24, varies=True)
def pet_happy():
    return after((0, chirp((0, 480), (0.12, 760))), (0.15, chirp((0, 560), (0.08, 900), (0.2, 820))))

@effect(-25)
def pet_sad():
    return after((0, chirp((0, 560), (0.1, 600), (0.5, 380))))

@effect(-26, varies=True)
def pet_eat():
    chance = np.random.default_rng(2)
    bite = lambda seed: noise(np.full(int(0.09 * RATE), chance.uniform(1300, 2200)), 1.0, seed) * decay(0.09, 0.016)
    return after(*[(0.2 * i + 0.03 * k, bite(10 * i + k), 1 - 0.3 * k) for i in range(5) for k in range(3)])

@effect(-26)
def pet_drink():
    return after(*[(0.17 * i, blip(300, 520, 0.1, 0.022), 0.9) for i in range(6)])

@effect(-29)
def pet_sleep():
    breath = lambda hz, length: noise(sweep(length, (0, hz), (length, hz * 1.5)), 0.7) * np.sin(np.linspace(0, np.pi, int(length * RATE))) ** 2
    return after((0, breath(500, 1.0)), (1.2, breath(900, 1.1), 0.6))

@effect(-25)
def egg_crack():
    chance = np.random.default_rng(6)
    return after(*[(at, noise(np.full(int(0.06 * RATE), chance.uniform(1800, 3200)), 0.9, i) * decay(0.06, 0.007)) for i, at in enumerate((0, 0.03, 0.16, 0.19, 0.24, 0.42, 0.44, 0.47, 0.5))])


@effect(-34)
def egg_brush():
    return noise(sweep(0.6, (0, 1500), (0.3, 2100), (0.6, 1500)), 0.9, 3) * (0.65 + 0.35 * np.sin(np.linspace(0, 2 * np.pi, int(0.6 * RATE))))

@effect(-27)
def egg_knock():
    return after((0, knock(420, 0.02, 0.2)), (0.2, knock(400, 0.02, 0.2), 0.8), (0.4, knock(430, 0.02, 0.2)), (1.19, np.zeros(int(0.01 * RATE))))


# Toys of the pets

@effect(-24)
def toy_drum():
    beat = lambda hz: tone(sweep(0.3, (0, hz * 1.5), (0.05, hz), (0.3, hz * 0.9)), (1, 0.3, 0.1)) * decay(0.3, 0.05)
    skin = noise(np.full(int(0.1 * RATE), 1500.0), 1.0) * decay(0.1, 0.012)
    return after(*[(at, beat(hz), 1) for at, hz in ((0, 120), (0.3, 165), (0.45, 165), (0.6, 120), (0.9, 190))], *[(at, skin, 0.35) for at in (0, 0.3, 0.45, 0.6, 0.9)])

@effect(-25)
def toy_trumpet():
    return notes('trumpet', 'C5 C5 E5 G5 - G5', 0.17, 1.4, 0.15, 75)

@effect(-25)
def toy_xylophone():
    return notes('marimba', 'C6 E6 G6 E6 A6 G6 E6 C6', 0.15, 1.5, velocity=90)

@effect(-25)
def piano():
    return notes('piano', 'C5 E5 G5 E5 F5 D5 C5', 0.2, 1.8, velocity=85)

@effect(-25)
def guitar():
    return notes('guitar', 'C4 E4 G4 C5 E5 C5', 0.14, 1.8, velocity=90)

@effect(-27)
def toy_train():
    puff = lambda seed: noise(np.full(int(0.16 * RATE), 900.0), 1.1, seed) * decay(0.16, 0.035)
    whistle = tone(np.full(int(0.5 * RATE), 880.0), (1, 0.2)) + tone(np.full(int(0.5 * RATE), 1108.0), (1, 0.2))
    return after((0, whistle * line(0.5, (0, 0), (0.04, 1), (0.4, 0.8), (0.5, 0)), 0.3), *[(0.5 + 0.22 * i, puff(i), 1 - 0.3 * (i % 2)) for i in range(6)])

@effect(-27)
def toy_robot():
    return after(*[(0.16 * i, tone(np.full(int(0.12 * RATE), hz), (1, 0, 0.3, 0, 0.1)) * line(0.12, (0, 0), (0.01, 1), (0.1, 0.8), (0.12, 0))) for i, hz in enumerate((440.0, 660.0, 550.0, 880.0, 440.0, 740.0))])

@effect(-29)
def toy_top():
    hum = sweep(1.6, (0, 260), (0.4, 420), (1.6, 330)) * (1 + 0.015 * np.sin(2 * np.pi * 9 * time(1.6)))
    return tone(hum, (1, 0.4, 0.2)) * line(1.6, (0, 0), (0.2, 1), (1.2, 0.8), (1.6, 0))


def main():
    def make(name):
        build, loudness, varies = MADE[name]
        file = EFFECTS / f'{name}.ogg'
        made = audio.digest(inspect.getsource(build), loudness, QUALITY, TAKE)
        if audio.made_from(file) in (made, ''):
            return 0
        x = sosfilt(butter(2, 7000, fs=RATE, output='sos'), build())         # removes harsh high frequencies
        x = audio.trim(x, RATE, -55, 0.002, 0.02)
        heard = np.pad(x, (0, max(0, int(0.4 * RATE) - len(x))))
        x = audio.fade(x, RATE, 0.001, min(0.25, 0.3 * len(x) / RATE)) * 10 ** ((loudness - audio.loudness(heard, RATE)) / 20)
        audio.write_ogg(file, audio.limit(x, RATE), RATE, QUALITY, made, *['varies=yes'] * varies)
        return 1
    audio.tidy(EFFECTS, MADE)
    with ThreadPoolExecutor(4) as pool:
        print(sum(pool.map(make, MADE)), 'effects made of', len(MADE))


if __name__ == '__main__':
    main()
