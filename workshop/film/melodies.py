"""Public-domain melodies as quiet background music for the films. Each line of a film has a musical phrase and its chords, in the notation of
workshop/sound/score.py."""
import sys
from pathlib import Path
sys.path.insert(0, str(Path(__file__).parents[1] / 'sound'))
import audio, score

LOUDNESS, RATE, QUALITY = -31, 22050, -1
SHINE = [('C5 . C5 . G5 . G5 . A5 . A5 . G5 . . .', 'C C F C'), ('F5 . F5 . E5 . E5 . D5 . D5 . C5 . . .', 'F C G C'), ('G5 . G5 . F5 . F5 . E5 . E5 . D5 . . .', 'C F C G')]
CLIMB = [('C5 . C5 C5 . D5 E5 . . E5 . . D5 . C5 D5 . E5 C5 . . . . .', 'C C G C'), ('E5 . . E5 . F5 G5 . . . . . F5 . E5 F5 . G5 E5 . . . . .', 'C C F C'), ('C5 . . C5 . D5 E5 . . . . . D5 . C5 D5 . E5 C5 . . . . .', 'C C G C')]

TUNES = {
    'twinkle': ('musicbox', [SHINE[0], SHINE[1], SHINE[2], SHINE[2], SHINE[0], SHINE[1]]),
    'row': ('accordion', [('C5 . . C5 . . C5 . D5 E5 . .', 'C C'), ('E5 . D5 E5 . F5 G5 . . . . .', 'C C'), ('C6 C6 C6 G5 G5 G5 E5 E5 E5 C5 C5 C5', 'C C'), ('G5 . F5 E5 . D5 C5 . . . . .', 'G C')]),
    'spider': ('xylophone', [CLIMB[0], CLIMB[1], CLIMB[2], CLIMB[0]]),
    'farm': ('clarinet', [('G5 . G5 . G5 . D5 . E5 . E5 . D5 . . . B5 . B5 . A5 . A5 . G5 . . . . . . .', 'G C G D G')]),
    'buns': ('marimba', [('E5 . . . D5 . . . C5 . . . . . . .', 'C G C C'), ('E5 . . . D5 . . . C5 . . . . . . .', 'C G C C'), ('C5 . C5 . C5 . C5 . D5 . D5 . D5 . D5 .', 'C C G G'), ('E5 . . . D5 . . . C5 . . . . . . .', 'C G C C')]),
    'lamb': ('recorder', [('E5 . D5 . C5 . D5 . E5 . E5 . E5 . . .', 'C C'), ('D5 . D5 . D5 . . . E5 . G5 . G5 . . .', 'G C'), ('E5 . D5 . C5 . D5 . E5 . E5 . E5 . E5 .', 'C C'), ('D5 . D5 . E5 . D5 . C5 . . . . . . .', 'G C')]),
    'london': ('steeldrum', [('G5 . . A5 G5 . F5 . E5 . F5 . G5 . . .', 'C C'), ('D5 . E5 . F5 . . . E5 . F5 . G5 . . .', 'G C'), ('G5 . . A5 G5 . F5 . E5 . F5 . G5 . . .', 'C C'), ('D5 . . . G5 . . . E5 . . . C5 . . .', 'G C')]),
    'oldman': ('whistle', [('G5 . E5 . G5 . . . G5 . E5 . G5 . . .', 'C C'), ('A5 . G5 . F5 . E5 . D5 . E5 . F5 . . .', 'F G'), ('E5 . F5 . G5 . C5 . C5 . C5 . C5 . . .', 'C C'), ('G5 . D5 . D5 . F5 . E5 . D5 . C5 . . .', 'G C')]),
    'jacques': ('kalimba', [('C5 . D5 . E5 . C5 . C5 . D5 . E5 . C5 .', 'C C'), ('E5 . F5 . G5 . . . E5 . F5 . G5 . . .', 'C C'), ('G5 A5 G5 F5 E5 . C5 . G5 A5 G5 F5 E5 . C5 .', 'C C'), ('C5 . G4 . C5 . . . C5 . G4 . C5 . . .', 'C C')]),
    'clair': ('flute', [('C5 . C5 . C5 . D5 . E5 . . . D5 . . .', 'C G'), ('C5 . E5 . D5 . D5 . C5 . . . . . . .', 'C G C C'), ('D5 . D5 . D5 . D5 . A4 . . . A4 . . .', 'G Dm'), ('D5 . C5 . B4 . A4 . G4 . . . . . . .', 'G D G G')]),
    'lullaby': ('celesta', [('E5 E5 G5 . . . E5 E5 G5 . . .', 'C C'), ('E5 G5 C6 . B5 . A5 . A5 G5 . .', 'C F'), ('D5 E5 F5 . D5 . D5 E5 F5 . . .', 'G G'), ('D5 F5 B5 A5 G5 . B5 . C6 . . .', 'G C')]),
    'bonnie': ('ocarina', [('E5 . . D5 C5 . D5 . C5 . A4 . G4 . . . E4 . . . . . G4 .', 'C C F C'), ('E5 . . D5 C5 . C5 . B4 . C5 . D5 . . . . . . . . . G4 .', 'C C D G'),
                           ('E5 . . D5 C5 . D5 . C5 . A4 . G4 . . . E4 . . . . . . .', 'C C F C'), ('A4 . D5 . C5 . B4 . A4 . B4 . C5 . . . . . . . . . . .', 'F G G C')]),
}


def sound(name, lines, bar, rest, breath=0, first=0):
    """Renders one phrase for each line, from the first one given. A phrase lasts one bar of the film, including a short pause at its end."""
    instrument, phrases = TUNES[name]
    song, chords, low = [], [], []
    for i in range(lines):
        phrase, harmony = phrases[(first + i) % len(phrases)]
        song += [(i * bar + at, key, long * .9, 84) for at, keys, long in score.notes(phrase, (bar - breath) / len(phrase.split())) for key in keys]
        harmony = harmony.split()
        each = (bar - breath) / len(harmony)
        for n, chord in enumerate(harmony):
            classes, root = score.chord(chord)
            at = i * bar + n * each
            low.append((at, score.bass(root), each * .9, 80))
            chords += [(at + k * each / 4, key, each, 70) for k, key in enumerate([*score.voicing(classes, 60), score.voicing(classes, 60)[1]])]
    x = score.mix([(instrument, -24, 0, song), ('harp', -31, 0, chords), ('bass', -31, 0, low)], 60, lines * bar + rest)
    return audio.fade(audio.resample(x.mean(axis=1), score.RATE, RATE), RATE, .005, rest)


def play(file, name, lines, bar, rest, breath):
    made = audio.digest(TUNES[name], lines, round(bar, 2), rest, breath, LOUDNESS, RATE, QUALITY)
    if audio.made_from(file) != made:
        audio.write_ogg(file, audio.at_loudness(sound(name, lines, bar, rest, breath), RATE, LOUDNESS), RATE, QUALITY, made)
