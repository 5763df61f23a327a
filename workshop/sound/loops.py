"""What the loops of content/music have in common: where they are, their sample rate, and the last filter."""
from pathlib import Path
import numpy as np
from scipy.signal import butter, sosfilt
import audio, score

MUSIC = Path(__file__).parents[2] / 'content/music'
RATE = 44100


def finish(x):
    """Resamples and filters a loop circularly, so that it stays seamless. Removes rumble and harshness."""
    ring = np.concatenate([x[-score.RATE:], x, x[:score.RATE]])
    ring = audio.resample(ring, score.RATE, RATE)
    ring = sosfilt(butter(2, 45, 'high', fs=RATE, output='sos'), sosfilt(butter(1, 9000, fs=RATE, output='sos'), ring, axis=0), axis=0)
    return ring[RATE:RATE + round(len(x) * RATE / score.RATE)]
