"""Shared audio functions for voices, effects and music: loudness, trimming, and Ogg files that store a digest of their source."""
import hashlib, subprocess, zlib
from pathlib import Path
import numpy as np
from scipy.signal import lfilter, resample_poly

PICKUP = 0.45           # seconds from the start of a verse's clip to its first beat; same value as in speak.mjs


def verses():
    """Reads verses.tsv: the text of each line with a star for each beat, and the length of a beat in seconds."""
    rows = [line.split('\t') for line in Path(__file__).with_name('verses.tsv').read_text().splitlines()[1:]]
    return {key: (spoken, float(beat)) for key, beat, spoken in rows}


def k_weighted(x, rate):
    """Applies the K-weighting filter of ITU-R BS.1770 (sensitivity of the ear) for any sample rate."""
    for f0, q, gain in ((1681.97, 0.7072, 3.99984), (38.135, 0.5003, None)):
        k = np.tan(np.pi * f0 / rate)
        a0 = 1 + k / q + k * k
        a = [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0]
        if gain:
            vh, vb = 10 ** (gain / 20), 10 ** (gain / 20 * 0.4996667741545416)
            b = [(vh + vb * k / q + k * k) / a0, 2 * (k * k - vh) / a0, (vh - vb * k / q + k * k) / a0]
        else:
            b = [1, -2, 1]
        x = lfilter(b, a, x, axis=0)
    return x


def loudness(x, rate, block=0.4):
    """Returns the loudness in LUFS. Blocks 10 dB below the mean are ignored (gating); clips shorter than a block count as one block."""
    power = k_weighted(x, rate) ** 2
    power = power.sum(axis=1) if power.ndim > 1 else power
    n = min(int(block * rate), len(power))
    total = np.concatenate(([0], np.cumsum(power)))
    # Short clips need overlapping blocks with small steps, as their loudest part can be anywhere.
    starts = np.arange(0, len(power) - n + 1, max(1, n // (4 if len(power) > 2 * rate else 40)))
    blocks = (total[starts + n] - total[starts]) / n
    lufs = lambda p: -0.691 + 10 * np.log10(p + 1e-12)
    blocks = blocks[lufs(blocks) > -70]
    if not len(blocks):
        return -70.0
    return lufs(blocks[lufs(blocks) > lufs(blocks.mean()) - 10].mean())


def trim(x, rate, floor_db=-50, before=0.02, after=0.06):
    """Cuts off silence at both ends. The threshold is relative to the peak."""
    n = max(1, rate // 200)
    level = np.sqrt(np.convolve(x * x, np.ones(n) / n, 'same'))
    heard = np.flatnonzero(level > level.max() * 10 ** (floor_db / 20))
    return x[max(0, heard[0] - int(before * rate)):heard[-1] + int(after * rate)]


def fade(x, rate, start=0.005, end=0.02):
    x = x.copy()
    a, b = int(start * rate), int(end * rate)
    shape = lambda n: (0.5 - 0.5 * np.cos(np.linspace(0, np.pi, n))).reshape((-1,) + (1,) * (x.ndim - 1))
    if a:
        x[:a] *= shape(a)
    if b:
        x[-b:] *= shape(b)[::-1]
    return x


def limit(x, rate, ceiling_db=-1.5, hold=0.004):
    """Limiter: turns down only the peaks above the ceiling, smoothly enough to be inaudible."""
    top = 10 ** (ceiling_db / 20)
    peak = np.abs(x).max(axis=1) if x.ndim > 1 else np.abs(x)
    if peak.max() <= top:
        return x
    n = int(hold * rate) | 1
    from scipy.ndimage import maximum_filter1d, uniform_filter1d
    gain = np.minimum(1, top / np.maximum(maximum_filter1d(peak, 2 * n + 1), 1e-9))
    gain = uniform_filter1d(gain, n)
    return x * (gain[:, None] if x.ndim > 1 else gain)


def at_loudness(x, rate, lufs, ceiling_db=-1.5):
    """Normalises the loudness, and compensates for what the limiter takes from short loud words."""
    for _ in range(4):
        x = limit(x * 10 ** ((lufs - loudness(x, rate)) / 20), rate, ceiling_db)
    return x


def resample(x, old, new):
    g = np.gcd(old, new)
    return x if old == new else resample_poly(x, new // g, old // g, axis=0)


def digest(*parts):
    return hashlib.sha1('\0'.join(map(str, parts)).encode()).hexdigest()[:12]


def made_from(path):
    """Returns the digest that write_ogg stored in a file: None if the file is missing, '' for a recording by people."""
    if not path.exists():
        return None
    head = path.read_bytes()[:4096]
    at = head.find(b'made=')
    return head[at + 5:at + 17].decode() if at >= 0 else ''


def tidy(folder, names):
    """Deletes generated clips whose source no longer exists. Recordings by people stay."""
    for file in folder.glob('*.ogg'):
        if file.stem not in names and made_from(file):
            file.unlink()


def write_ogg(path, x, rate, quality, made, *comments):
    """Writes an Ogg file. The same samples, digest and comments always result in the same bytes."""
    x = np.clip(x, -1, 1)
    dither = np.random.default_rng(1).triangular(-1, 0, 1, x.shape)
    pcm = np.clip(np.round(x * 32767 + dither * (np.abs(x) > 0)), -32768, 32767).astype('<i2').tobytes()
    channels = 1 if x.ndim == 1 else x.shape[1]
    tags = [part for comment in (f'made={made}', *comments) for part in ('-c', comment)]
    subprocess.run(['oggenc', '-Q', '-r', '-B', '16', '-C', str(channels), '-R', str(rate), '-q', str(quality),
                    '-s', str(zlib.crc32(path.stem.encode()) & 0x7fffffff), *tags, '-o', str(path), '-'],
                   input=pcm, check=True)
