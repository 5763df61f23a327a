"""Turns the spectra and pitch of a statistical voice into sound.

Each period of the voice is a pulse with a breath of noise above 1 kHz, shaped by the spectrum of its moment; the usual
pulses alone buzz. `size` stretches the throat: below 1 for a child, above 1 for a bear.
"""
import numpy as np

FFT = 2048
BREATH = ((0, -40), (1000, -26), (2000, -18), (4000, -9), (6000, -5), (9000, -3), (16000, -2))    # Hz, dB of noise


def waves(order, alpha, size=1.0):
    """The curves over frequency that a mel-cepstrum adds up."""
    w = np.minimum(np.linspace(0, np.pi, FFT // 2 + 1) * size, np.pi)
    return np.cos(np.arange(order)[:, None] * (w + 2 * np.arctan2(alpha * np.sin(w), 1 - alpha * np.cos(w))))


def shelf(alpha, rate, hz, decibels, order=45):
    """The mel-cepstrum that lifts everything below a frequency."""
    lift = decibels / 8.686 / (1 + (np.fft.rfftfreq(FFT, 1 / rate) / hz) ** 4)
    return np.linalg.lstsq(waves(order, alpha).T, lift, rcond=None)[0]


def responses(cepstra, alpha, size):
    """Minimum-phase spectra, one a row."""
    c = np.fft.irfft(cepstra @ waves(cepstra.shape[1], alpha, size))
    c[:, 1:FFT // 2] *= 2
    c[:, FFT // 2 + 1:] = 0
    return np.exp(np.fft.rfft(c))


def speak(spectra, pitch, rate, hop, breath=0.0):
    """pitch holds Hz for each row of spectra, 0 where there is no voice."""
    noise = np.random.default_rng(5)
    hz = np.fft.rfftfreq(FFT, 1 / rate)
    breathing = np.interp(hz, *zip(*BREATH)) + breath
    power = np.abs(spectra) ** 2
    bright = 10 * np.log10(power[:, hz > 3000].sum(axis=1) / power.sum(axis=1) + 1e-9)
    hiss = 16 * np.clip((bright + 20) / 14, 0, 1)           # more noise where the sound is one, as in z and the start of b
    end = len(pitch) * hop
    out = np.zeros(end + 2 * FFT)
    at = 0.0
    while at < end - hop:
        row = at / hop
        i, f = int(row), row - int(row)
        spectrum = spectra[i] * (1 - f) + spectra[min(i + 1, len(spectra) - 1)] * f
        near = pitch[min(i + (f > 0.5), len(pitch) - 1)]
        period = rate / near if near else hop
        start = int(at)
        n = int(round(2 * period))
        burst = np.zeros(FFT)
        burst[:n] = noise.standard_normal(n) * np.sin(np.pi * (np.arange(n) + 0.5) / n)
        sound = np.fft.rfft(burst)
        if near:
            share = np.minimum(10 ** ((breathing + hiss[i]) / 20), 1)
            tone = np.sqrt(1 - share ** 2) * np.clip((hz - 30) / 50, 0, 1)
            sound = sound * share + np.sqrt(period) * tone * np.exp(-2j * np.pi * hz / rate * (at - start + period / 2))
        out[start:start + FFT] += np.fft.irfft(sound * spectrum)
        at += period
    return out[:end + hop]
