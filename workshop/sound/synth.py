"""Simple synthesisers for sound effects: gliding tones, moving noise, and notes of an orchestra. All are mono with the sample rate RATE."""
import numpy as np
import audio, score

RATE = score.RATE


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def line(seconds, *points):
    """Interpolates linearly between (second, value) points."""
    return np.interp(time(seconds), *zip(*points))


def sweep(seconds, *points):
    """Like line, but interpolates exponentially, as pitches need it."""
    return np.exp(line(seconds, *[(at, np.log(value)) for at, value in points]))


def tone(hz, overtones=(1,)):
    phase = 2 * np.pi * np.cumsum(hz) / RATE
    return sum(a * np.sin(phase * (i + 1)) for i, a in enumerate(overtones))


def decay(seconds, half):
    return 0.5 ** (time(seconds) / half)


def noise(hz, width, seed=1):
    """Returns band-limited noise around a moving pitch; the width is in octaves."""
    chance, hop = np.random.default_rng(seed), 256
    out, window = np.zeros(len(hz) + 2 * hop), np.sin(np.pi * (np.arange(2 * hop) + 0.5) / (2 * hop))
    f = np.maximum(np.fft.rfftfreq(2 * hop, 1 / RATE), 1)
    for i in range(0, len(hz), hop):
        band = np.exp(-(np.log2(f / hz[i]) / width) ** 2) / np.sqrt(hz[i] * width)
        out[i:i + 2 * hop] += np.fft.irfft(np.fft.rfft(chance.standard_normal(2 * hop) * window) * band) * window
    return out[:len(hz)] * 30


def throat(hz, *formants, breath=0.0, rough=0.0, seed=1):
    """Returns an animal's voice: a pitch filtered by formants, each (centre, width) in Hz, strongest first. rough makes the pitch tremble."""
    chance = np.random.default_rng(seed)
    shake = np.interp(np.arange(len(hz)), np.arange(0, len(hz) + 400, 400), chance.standard_normal(len(hz) // 400 + 2))
    hz = hz * (1 + rough * shake)
    air = noise(np.full(len(hz), 1500.0), 2, seed) if breath else 0
    gain = lambda f: sum(0.7 ** i / (1 + ((f - centre) / width) ** 2) for i, (centre, width) in enumerate(formants))
    phase, out = 2 * np.pi * np.cumsum(hz) / RATE, 0
    for k in range(1, int(9000 / hz.min())):
        f = hz * k
        out = out + np.sin(phase * k + k * k) * gain(f) * (f < 9000) * (1 - breath)
    return out + breath * air * gain(1500)


def after(*sounds):
    """Mixes sounds: each is (second, sound) or (second, sound, strength)."""
    out = np.zeros(max(int(s[0] * RATE) + len(s[1]) for s in sounds))
    for at, x, *strength in sounds:
        start = int(at * RATE)
        out[start:start + len(x)] += audio.fade(x, RATE, 0.001, 0.003) * (strength[0] if strength else 1)
    return out


def notes(instrument, tune, gap, seconds, length=1.0, velocity=95, room=0.35):
    """Plays notes one after the other; 'C5+E5' sounds together. The instrument can be a program number of the sound font."""
    events = []
    for i, group in enumerate(tune.split()):
        events += [(i * gap, score.pitch(n) if not n.isdigit() else int(n), length, velocity + (i % 2) * 4) for n in group.split('+') if n != '-']
    program = instrument if isinstance(instrument, int) else score.PROGRAMS[instrument]
    return score.play(events, program, 60, seconds, room).mean(axis=1) * 8
