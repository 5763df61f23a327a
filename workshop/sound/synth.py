"""Simple synthesisers for sound effects: gliding tones, moving noise, and notes of an orchestra. All are mono with the sample rate RATE."""
import numpy as np
from scipy.ndimage import uniform_filter1d
from scipy.signal import lfilter, resample_poly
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
    """Returns the round voice of a toy animal: a pitch filtered by formants, each (center, width) in Hz, strongest first. rough makes the pitch tremble."""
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


def jitter(n, hz, depth, chance):
    """Returns a curve around 1 that wanders at random, about so many times a second."""
    points = chance.standard_normal(max(4, int(n / RATE * hz) + 4))
    return 1 + depth * np.interp(np.arange(n) * hz / RATE, np.arange(len(points)), points)


def resonate(x, hz, width):
    """Resonator with a moving center frequency, loudest there with a gain of 1. Widths are in Hz."""
    hz, width = np.broadcast_to(hz, len(x)), np.broadcast_to(width, len(x))
    out, state, block = np.empty(len(x)), np.zeros(2), 64
    for i in range(0, len(x), block):
        r, turn = np.exp(-np.pi * width[i] / RATE), 2 * np.pi * hz[i] / RATE
        out[i:i + block], state = lfilter([1 - r, 0, r * (r - 1)], [1, -2 * r * np.cos(turn), r * r], x[i:i + block], zi=state)
    return out


def call(hz, formants, breath=0.1, rough=0.01, growl=0.0, open=0.6, seed=1):
    """Returns the call of a real animal: a source of pulses (vocal folds) and noise (breath), filtered by formants, each (center, width, decibels).
    rough makes every pulse a bit different, growl makes every other one weaker, and open is the part of a cycle in which the folds let air through."""
    chance, fine = np.random.default_rng(seed), 4      # oversampled, because the pulses are steep
    hz = uniform_filter1d(hz, RATE // 25) * jitter(len(hz), 25, rough, chance)         # no corners in the melody
    turns = np.cumsum(np.repeat(hz, fine)) / RATE / fine
    cycle = turns.astype(int)
    strength = 1 + 3 * rough * chance.standard_normal(cycle[-1] + 2)
    strength[::2] *= 1 - growl
    part = (turns - cycle) / open
    flow = np.where(part < 0.7, 0.5 - 0.5 * np.cos(np.pi * part / 0.7), np.where(part < 1, np.cos(np.pi / 2 * (part - 0.7) / 0.3), 0)) * strength[cycle]
    folds = resample_poly(np.diff(flow, prepend=0), 1, fine)[:len(hz)]
    air = np.diff(chance.standard_normal(len(hz)), prepend=0) * (0.3 + flow[::fine])
    source = folds / folds.std() * (1 - breath) + air / air.std() * breath
    return sum((-1) ** i * 10 ** (level / 20) * resonate(source, center, width) for i, (center, width, level) in enumerate(formants))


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
