#!/usr/bin/python3
"""Makes the clips of content/voices/lines.tsv that are missing or whose line has changed; `voices.py -n` only names them.
New words in content/words.tsv get their lines by themselves.

A clip remembers what it was made from. A clip without that memory was recorded by people and is left alone.
"""
import re, sys, tempfile
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path
import numpy as np
import audio, speech

HERE = Path(__file__).parent
CLIPS = HERE.parents[1] / 'content/voices'
LOUDNESS, RATE, QUALITY = -18, 32000, 2
TAKE = 9        # raised when the speaking itself has changed: all clips are made anew
SPEAKERS = {
    'narrator': (speech.statistical, dict(speed=0.86, semitones=1, liveliness=1.6, size=1.08)),
    'speller': (speech.statistical, dict(speed=0.66, semitones=1, liveliness=1.6, size=1.08)),       # the narrator, slowly
    'pip': (speech.statistical, dict(speed=0.86, semitones=5, liveliness=1.9, size=0.96)),
    'bruno': (speech.spoken_by_man, dict(speed=0.8)),
}


def table(path):
    rows = [line.split('\t') for line in path.read_text().splitlines()[1:] if line]
    if len({row[0] for row in rows}) < len(rows):
        sys.exit(f'{path.name} has a key twice')
    return rows


def add_words():
    """Every picture word gets its line."""
    lines = (CLIPS / 'lines.tsv').read_text()
    keys = {line.split('\t')[0] for line in lines.splitlines()}
    for word, *_ in table(CLIPS.parent / 'words.tsv'):
        if f'word-{word}' not in keys:
            lines += f'word-{word}\tnarrator\t{word.capitalize()}.\n'
    (CLIPS / 'lines.tsv').write_text(lines)


def make(job):
    key, speaker, text, made, lexicon, lab = job
    say, settings = SPEAKERS[speaker]
    if say is speech.statistical:
        x, rate = say(lab, text, **settings)
    else:
        x, rate = say(text, lexicon, lab.with_suffix(''), **settings)
    x = audio.resample(audio.soften_hiss(x, rate), rate, RATE)
    x = audio.fade(audio.trim(x, RATE, -47), RATE)
    audio.write_ogg(CLIPS / f'{key}.ogg', audio.at_loudness(x, RATE, LOUDNESS), RATE, QUALITY, made)
    return key


def main():
    add_words()
    lexicon = dict(table(HERE / 'lexicon.tsv'))
    readings = dict(table(HERE / 'readings.tsv'))
    jobs, keys = [], set()
    for key, speaker, text in table(CLIPS / 'lines.tsv'):
        keys.add(key)
        text = readings.get(key, text)
        known = {word: phones for word, phones in lexicon.items() if re.search(rf"\b{word}\b", text, re.I)}
        made = audio.digest(text, speaker, SPEAKERS[speaker][1], known, TAKE)
        if audio.made_from(CLIPS / f'{key}.ogg') not in (made, ''):
            jobs.append((key, speaker, text, made, known))
    if '-n' in sys.argv:
        print(*[job[0] for job in jobs], sep='\n')
        return
    # Scenes put it between two lines that are spoken in a row.
    audio.write_ogg(CLIPS / 'breath.ogg', np.zeros(int(0.3 * RATE)), RATE, QUALITY, 'silence')
    audio.tidy(CLIPS, keys | {'breath'})
    with tempfile.TemporaryDirectory() as folder, ProcessPoolExecutor(4) as pool:
        folder = Path(folder)
        speech.read_aloud([job[2] for job in jobs], lexicon, folder)
        list(pool.map(make, [(*job, folder / f'{i}.lab') for i, job in enumerate(jobs)]))
    print(f'{len(jobs)} clips made of {len(keys)}')


if __name__ == '__main__':
    main()
