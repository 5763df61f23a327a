"""Pure sounds of letters, cut out of words that the voice has spoken: "mmm" and "sss" are held, and "t" has no "uh" after it.

phonics.tsv says in which word a sound is heard best, and what it is:
hum    a voiced sound that can be held: its steadiest periods are repeated
hiss   a voiceless one: new noise with the same spectrum
buzz   both at once: the lower half hums, the upper half hisses
breath ends where the voice of the next sound begins
puff   a voiceless stop, which ends there, too
tap    a voiced stop: ends just after that, as a "b" without any voice would be a "p"
glide  a short hum that opens a little, as a "w" would otherwise be an "oo"
row    several sounds, one right after the other

After a change here or in the table, delete the clips "phoneme-…" and "sound-…" that it concerns, and voices.py makes them again.
"""
from pathlib import Path
import numpy as np
from scipy.signal import butter, sosfiltfilt
import audio

RATE = 24000
LONG = 0.7          # seconds of a sound that can be held
PAUSE = 0.4         # seconds between a sound and "as in fish"
GAP = 960           # samples of silence around a sound, which keep sounds apart that are played one after another
STEP = 120          # samples between two spectra
MANY = 9            # periods that are repeated
TABLE = {row[0]: row[1:] for row in (line.split('\t') for line in Path(__file__).with_suffix('.tsv').read_text().splitlines()[1:])}


def band(x, hz, kind):
    return sosfiltfilt(butter(4, hz, kind, output='sos', fs=RATE), x)


def spectra(x, n=600):
    """Returns the levels of 20 bands in dB, for every STEP samples."""
    power = np.abs(np.fft.rfft(x[np.arange(0, len(x) - n, STEP)[:, None] + np.arange(n)] * np.hanning(n), 1024)) ** 2
    hz = np.fft.rfftfreq(1024, 1 / RATE)
    edges = np.concatenate((np.arange(100, 1000, 150), np.geomspace(1000, 11000, 15)))
    return np.stack([10 * np.log10(power[:, (hz >= a) & (hz < b)].mean(axis=1) + 1e-9) for a, b in zip(edges, edges[1:])], axis=1)


def find(x, where):
    """Returns start and end of a word's first or last sound, or of its vowel. The spectrum changes most where one sound meets another."""
    levels, m = spectra(x), 6
    total = 10 * np.log10((10 ** (levels[:, :12] / 10)).sum(axis=1))
    at = lambda frame: int(frame) * STEP + 300
    if where == 'vowel':
        loud = np.flatnonzero(total > total.max() - 14)
        return at(loud[0] + 0.2 * (loud[-1] - loud[0])), at(loud[0] + 0.6 * (loud[-1] - loud[0]))
    change = lambda i: np.linalg.norm(levels[max(0, i - m):i].mean(axis=0) - levels[i:i + m].mean(axis=0))
    if where == 'first':
        start = np.flatnonzero(levels.max(axis=1) > levels.max() - 45)[0]
        return at(start + 2), at(max(range(start + 8, start + 50), key=change) - 3)
    end = np.flatnonzero(total > total.max() - 16)[-1]
    return at(max(range(end - 45, end - 12), key=change) + 4), at(end - 2)


def voice_start(x):
    """Returns where the vowel of a short word begins."""
    loud = np.sqrt(np.convolve(band(x, (90, 450), 'band') ** 2, np.ones(240) / 240, 'same'))
    return int(np.argmax(loud > 0.3 * loud.max()))


def periods(x, start, end):
    """Cuts a voiced sound into overlapping pieces of two periods. Returns their middles, the pieces and the length of a period."""
    part = x[start:end] - x[start:end].mean()
    alike = np.correlate(part, part, 'full')[len(part) - 1:] / np.arange(len(part), 0, -1)
    n = RATE // 330 + int(np.argmax(alike[RATE // 330:min(RATE // 110, len(part) // 2)]))
    low, half = band(x, 900, 'low'), n // 2
    near = lambda i: low[i - half:i + half] / (np.linalg.norm(low[i - half:i + half]) + 1e-9)
    at = [start + n + int(np.argmax(low[start + n:start + 2 * n]))]
    while at[-1] + 2 * n < end:
        at.append(max(range(at[-1] + int(0.88 * n), at[-1] + int(1.12 * n) + 1), key=lambda i: near(at[-1]) @ near(i)))
    return np.array(at), np.stack([x[i - n:i + n] * np.hanning(2 * n + 1)[:-1] for i in at]), n


def hum(x, start, end, seconds=LONG, opening=0):
    """Repeats the steadiest periods of a sound in random order, and then opens it toward the next sound."""
    at, pieces, n = periods(x, start, end + int(opening * RATE))
    inside = np.count_nonzero(at < end)
    levels = 20 * np.log10(np.abs(np.fft.rfft(pieces, 512))[:, 2:218] + 1e-4).reshape(len(pieces), 24, 9).mean(axis=2)
    first = min(range(max(1, inside - MANY + 1)), key=lambda i: levels[i:i + MANY].std(axis=0).mean())
    held = pieces[first:min(first + MANY, inside)]
    power = np.sqrt((held ** 2).mean(axis=1, keepdims=True))
    held = held * power.mean() / power
    held = held.mean(axis=0) + 0.55 * (held - held.mean(axis=0))      # Fewer differences would buzz, more would sound hoarse.
    chance = np.random.default_rng(1)
    order = np.cumsum(chance.integers(1, len(held), int(seconds * RATE / n))) % len(held)
    row = [*held[order], *(piece * min(1, power.mean() / np.sqrt((piece ** 2).mean())) for piece in pieces[first + len(held):] if opening)]
    y, middle = np.zeros((len(row) + 4) * n * 12 // 10), float(n)
    waver, fall = 0, 0.05 if opening else 0.16
    for i, piece in enumerate(row):
        along = i / len(row)
        strength = 1 if opening else 0.65 + 0.35 * np.sin(np.pi * along ** 0.6)
        y[round(middle) - n:round(middle) + n] += piece * strength * (1 + 0.03 * chance.standard_normal())
        waver = 0.9 * waver + 0.003 * chance.standard_normal()
        middle += n * (0.98 + fall * along + waver + 0.004 * chance.standard_normal())       # The voice swells and falls, as when somebody says "mmm".
    return audio.fade(y[n:round(middle)], RATE, 0.04, 0.05 if opening else 0.1)


def hiss(x, start, end, seconds=LONG):
    n = min(512, (end - start) // 2 * 2)
    pieces = x[np.arange(start, end - n + 1, n // 4)[:, None] + np.arange(n)] * np.hanning(n)
    shape = np.sqrt((np.abs(np.fft.rfft(pieces)) ** 2).mean(axis=0))
    noise = np.random.default_rng(1).standard_normal(int(seconds * RATE))
    y = np.fft.irfft(np.fft.rfft(noise) * np.interp(np.fft.rfftfreq(len(noise)), np.fft.rfftfreq(n), shape), len(noise))
    return audio.fade(y * np.sqrt((x[start:end] ** 2).mean() / (y ** 2).mean()), RATE, 0.04, 0.1)


def cut(kind, x, where):
    """Makes a sound from a spoken word."""
    if kind in ('breath', 'puff', 'tap'):
        start, voice = int(np.argmax(np.abs(x) > 0.02 * np.abs(x).max())), voice_start(x)
        x = x[max(0, start - (1200 if kind == 'breath' else 120)):voice + (1440 if kind == 'tap' else -60)]
        return audio.fade(x, RATE, 0.01 if kind == 'breath' else 0.002, 0.03 if kind == 'tap' else 0.45 * len(x) / RATE)
    start, end = find(x, where)
    match kind:
        case 'hum':
            return hum(x, start, end)
        case 'glide':
            return hum(x, start, end, 0.3, 0.06)
        case 'hiss':
            return hiss(x, start, end)
        case 'buzz':
            low, high = hum(band(x, 1200, 'low'), start, end), hiss(band(x, 1200, 'high'), start, end)
            n = min(len(low), len(high))
            beat = band(low, (100, 300), 'band')[:n]        # The noise comes in the rhythm of the voice.
            return low[:n] + 2.5 * high[:n] * (1 + 0.6 * beat / np.abs(beat).max())       # Less noise sounds like "n".


def parts_of(text):
    """Splits "ks, as in box." into the rows of its sounds, and the words after them."""
    sound, _, words = text.partition(', ')
    kind, word, _ = TABLE[sound]
    return [TABLE[part] for part in word.split()] if kind == 'row' else [TABLE[sound]], words


def lines(key, text):
    """Returns what has to be spoken for a clip: the words that its sounds are cut out of, and those after the sound."""
    sounds, words = parts_of(text)
    return [(f'{key}.{i}', 'reader', word) for i, (_, word, _) in enumerate(sounds)] + [(f'{key}.words', 'narrator', words)] * bool(words)


def make(text, spoken, loudness):
    """Makes a clip from the spoken lines."""
    sounds, words = parts_of(text)
    y = np.zeros(GAP)
    for (kind, _, where), x in zip(sounds, spoken):
        x = audio.at_loudness(cut(kind, x, where), RATE, loudness - (2 if kind in ('hiss', 'breath') else 0))
        n = min(len(y) - GAP, 480)      # The second sound of "ks" begins while the first one fades.
        y = np.concatenate((y[:len(y) - n], y[len(y) - n:] + x[:n], x[n:]))
    if not words:
        return np.concatenate((y, np.zeros(GAP)))
    rest = audio.fade(audio.trim(spoken[-1], RATE, -47), RATE)
    return np.concatenate((y, np.zeros(int(PAUSE * RATE)), audio.at_loudness(rest, RATE, loudness)))
