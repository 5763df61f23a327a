#!/usr/bin/python3
"""Sets the letters' rhymes to music for the sticker book and for tracing (content/songs), if the song is missing or its rhyme has changed. The last two
phrases of a tune accompany the words, without an intro, because a child who has traced a letter waits for the end of the song."""
import subprocess, sys
from pathlib import Path
import numpy as np
sys.path.insert(0, str(Path(__file__).parents[1] / 'film'))
import audio, melodies

CONTENT = Path(__file__).parents[2] / 'content'
WORDS, TUNE, QUALITY, REST = -19, -27, 0, .8
TUNES = sorted(melodies.TUNES)
BEATS = {key: beat for key, (_, beat) in audio.verses().items()}


def read(file, rate):
    raw = subprocess.run(['ffmpeg', '-v', 'error', '-i', file, '-ac', '1', '-ar', str(rate), '-f', 'f32le', '-'], capture_output=True, check=True).stdout
    return np.frombuffer(raw, '<f4').astype(float)


def sing(rhyme, tune, beat):
    rate = melodies.RATE
    words, bar = read(rhyme, rate), 4 * beat
    music = audio.at_loudness(melodies.sound(tune, 2, bar, REST, first=-2), rate, TUNE)
    music = np.concatenate((np.zeros(round(audio.PICKUP * rate)), music))
    music[:len(words)] += audio.at_loudness(words, rate, WORDS)[:len(music)]
    return audio.limit(music, rate)


for n, rhyme in enumerate(sorted((CONTENT / 'voices').glob('rhyme-?.ogg'))):
    file, tune = CONTENT / 'songs' / f'song-{rhyme.stem[-1]}.ogg', TUNES[n % len(TUNES)]
    made = audio.digest(rhyme.read_bytes(), melodies.TUNES[tune], WORDS, TUNE, QUALITY, REST, BEATS[rhyme.stem])
    if audio.made_from(file) != made:
        file.parent.mkdir(exist_ok=True)
        audio.write_ogg(file, sing(rhyme, tune, BEATS[rhyme.stem]), melodies.RATE, QUALITY, made)
        print(file.name)
