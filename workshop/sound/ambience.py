#!/usr/bin/python3
"""Makes the sea and the birds that sound behind a scene into content/music, as loops without a seam. They also sound softly behind the tunes of the
lands; see music.py."""
import inspect
import numpy as np
from scipy.signal import butter, sosfilt
import audio, effects, loops, score, synth
from synth import RATE, line, noise, sweep, tone

LOUDNESS, QUALITY = -33, 1


def ring(seconds, sounds):
    """Places (second, side, strength, sound) on a loop; what reaches beyond its end goes on at its start."""
    n = round(seconds * RATE)
    out = np.zeros((n, 2))
    for at, side, strength, x in sounds:
        x = score.place(audio.fade(x, RATE, 0.002, 0.002)[:, None] * strength, side)
        np.add.at(out, (int(at * RATE) + np.arange(len(x))) % n, x)
    return out


def breeze(seconds, hz, width, seed):
    """Noise for a whole loop: its end is blended into its start."""
    n, blend = round(seconds * RATE), 2 * RATE
    x = noise(np.full(n + blend, float(hz)), width, seed)
    x[:blend] = x[:blend] * np.sqrt(np.linspace(0, 1, blend)) + x[n:] * np.sqrt(np.linspace(1, 0, blend))
    return x[:n]


def sea(seconds=28):
    """Small waves roll onto the sand, no two alike."""
    chance, waves = np.random.default_rng(3), []
    for i in range(int(seconds / 4)):
        length = chance.uniform(5.5, 7.5)
        rise = chance.uniform(0.35, 0.5) * length
        swell = line(length, (0, 0), (rise * 0.6, 0.25), (rise, 1), (rise + 0.5, 0.75), (length * 0.8, 0.2), (length, 0)) ** 1.5
        body = noise(sweep(length, (0, 350), (rise, 900), (length, 500)), 1.2, i)
        foam = noise(sweep(length, (0, 2500), (rise, 3500), (length, 5200)), 0.9, i + 20) * 0.3
        waves.append((i * 4 + chance.uniform(-0.6, 0.6) + 1, chance.uniform(-0.7, 0.7), chance.uniform(0.6, 1), (body + foam) * swell))
    return ring(seconds, [(0, 0, 0.09, breeze(seconds, 300, 1.2, 50)), *waves])


def harbor(seconds):
    """Ripples slap against the quay. Now and then a gull cries, far away."""
    chance, sounds = np.random.default_rng(17), []
    for i in range(int(seconds / 1.25)):
        at, length = 1.25 * i + chance.uniform(0, 1.8), chance.uniform(0.9, 2.6)
        swell = line(length, (0, 0), (length * chance.uniform(0.2, 0.5), 1), (length * 0.6, 0.5), (length, 0)) ** 1.4
        ripple = noise(sweep(length, (0, 400), (length * 0.4, chance.uniform(600, 1200)), (length, 500)), 1, i) * swell
        slap = noise(sweep(0.15, (0, 750), (0.15, 350)), 0.6, i + 40) * synth.decay(0.15, 0.02)
        sounds += [(at, chance.uniform(-0.8, 0.8), chance.uniform(0.15, 0.6), ripple), (at + length * 0.4, chance.uniform(-0.6, 0.6), chance.uniform(0, 0.4), slap)]
    cry = sosfilt(butter(2, 3000, fs=RATE, output='sos'), effects.gull())       # air takes the treble
    cry *= 0.045 / cry.std()
    for at, side, strength in ((0.15, 0.7, 1), (0.5, -0.6, 0.6), (0.53, -0.4, 0.35), (0.85, 0.2, 0.5)):
        sounds += [(at * seconds + echo, side * (1 - echo), strength * loud, cry) for echo, loud in ((0, 1), (0.19, 0.25), (0.37, 0.12), (0.6, 0.06))]    # houses answer
    return ring(seconds, [(0, 0, 0.06, breeze(seconds, 280, 1.2, 60)), *sounds])


def whistle(chance, low, high, count):
    """One bird's phrase of a few whistled notes."""
    notes, at = [], 0
    for _ in range(count):
        length, start, end = chance.uniform(0.07, 0.2), chance.uniform(low, high), chance.uniform(low, high)
        top = max(start, end) * chance.uniform(1, 1.12)
        x = tone(sweep(length, (0, start), (length * 0.4, top), (length, end)), (1, 0.04)) * np.sin(np.linspace(0, np.pi, int(length * RATE))) ** 0.8
        notes.append((at, x))
        at += length + chance.uniform(0.02, 0.12)
    return synth.after(*notes)


def birds(seconds=30):
    """A few birds, near and far, that answer each other in a light breeze."""
    chance, calls = np.random.default_rng(11), []
    singers = [(2300, 3200, 4, 0.5), (3600, 4800, 6, 0.3), (1700, 2200, 2, 0.45), (2900, 3900, 3, 0.22)]
    for i in range(int(seconds / 2)):
        low, high, count, strength = singers[i % 4 if i % 5 else 0]
        side = (-0.6, 0.5, 0.1, 0.8)[i % 4]
        song = whistle(chance, low, high, count + int(chance.integers(0, 3)))
        at = 2 * i + chance.uniform(0, 1.2)
        calls += [(at + echo, side * (1 - echo), strength * loud, song) for echo, loud in ((0, 1), (0.11, 0.18), (0.23, 0.1), (0.37, 0.05))]      # trees answer
    return ring(seconds, [(0, 0, 0.05, breeze(seconds, 500, 1.3, 5)), (0, 0.3, 0.02, breeze(seconds, 2500, 1, 6)), *calls])


def main():
    for make in (sea, birds):
        file = loops.MUSIC / f'ambience-{make.__name__}.ogg'
        made = audio.digest(inspect.getsource(make), loops.RATE, QUALITY)
        if audio.made_from(file) not in (made, ''):
            audio.write_ogg(file, audio.at_loudness(loops.finish(make()), loops.RATE, LOUDNESS), loops.RATE, QUALITY, made)
            print(file.stem)


if __name__ == '__main__':
    main()
