#!/usr/bin/python3
"""Measures audio files: listen.py FILE... prints loudness, peak, silence at both ends (ms) and, for loops, the jump at the seam compared with the
largest usual one; -p DIR also draws spectrograms into DIR."""
import subprocess, sys
from pathlib import Path
import numpy as np
import audio


def read(path):
    raw = subprocess.run(['ffmpeg', '-v', 'error', '-i', str(path), '-f', 'f32le', '-'], capture_output=True, check=True).stdout
    info = subprocess.run(['ffprobe', '-v', 'error', '-show_entries', 'stream=sample_rate,channels', '-of', 'csv=p=0', str(path)],
                          capture_output=True, check=True, text=True).stdout.split(',')
    return np.frombuffer(raw, 'f4').reshape(-1, int(info[1])).astype(float), int(info[0])


def main():
    files = sys.argv[1:]
    pictures = files.pop(files.index('-p') + 1) if '-p' in files else None
    for file in map(Path, [f for f in files if f != '-p']):
        x, rate = read(file)
        loud = np.flatnonzero(np.abs(x).max(axis=1) > 0.003)
        if not loud.size:
            continue
        steps = np.abs(np.diff(x, axis=0)).max(axis=1)
        print(f'{file.stem:24}{len(x) / rate:7.2f} s {file.stat().st_size / 1000:6.0f} KB {audio.loudness(x, rate):6.1f} LUFS  peak {20 * np.log10(np.abs(x).max()):5.1f} dB'
              f'  silence {loud[0] * 1000 / rate:4.0f} {(len(x) - loud[-1]) * 1000 / rate:4.0f}  seam {np.abs(x[0] - x[-1]).max():.4f} of {steps.max():.4f}')
        if pictures:
            subprocess.run(['sox', str(file), '-n', 'remix', '1', 'rate', '24k', 'spectrogram', '-x', '1400', '-y', '300', '-r',
                            '-o', f'{pictures}/{file.stem}.png'], check=True)


if __name__ == '__main__':
    main()
