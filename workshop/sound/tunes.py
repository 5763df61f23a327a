"""The game's melodies. A section has its chords, one for each bar, and its lines (see score.py for the notation).

A part is (instrument, level, pan, line, sections, octaves up, note length). The line is the name of a line, or an accompaniment whose bars repeat.
One that starts with '>' is a fill, played only in the last bar of a section. A section in lowercase has the same notes, but few instruments.
'behind' is the sound of the place (see ambience.py) and its level.
"""

TUNES = {
    'menu': dict(bpm=104, beats=4, steps=8, form='A B A C a', sections={
        'A': dict(chords='F Dm Bb C F Dm Gm7 F', song='''
            C5 . F5 . A5 . G5 F5 | A5 . . F5 D5 . . . | Bb4 . D5 . F5 . D5 F5 | G5 . . E5 C5 . . . |
            C5 . F5 . A5 . G5 F5 | A5 . C6 . A5 . F5 . | G5 . Bb5 . A5 . G5 E5 | F5 . . . . . - -'''),
        'B': dict(chords='Bb F Gm7 F Bb Am Gm7 C7', song='''
            D5 . . C5 Bb4 . D5 . | C5 . . A4 F4 . . . | Bb4 . . A4 G4 . Bb4 . | A4 . . . C5 . . . |
            D5 . . C5 D5 . F5 . | E5 . . D5 C5 . . . | Bb4 . C5 . D5 . E5 . | G5 . . . - - - -'''),
        'C': dict(chords='Dm Am Bb F Gm7 Am Bb C7', song='''
            F5 . . E5 D5 . A4 . | C5 . . . E5 . . . | D5 . . C5 Bb4 . F4 . | A4 . . . . . - - |
            Bb4 . D5 . G5 . F5 . | E5 . . C5 A4 . C5 . | D5 . F5 . Bb5 . A5 . | G5 . . . - - - -'''),
    }, parts=[
        ('marimba', -22, -0.15, 'song', 'A', 0, 0.9),
        ('glockenspiel', -33, 0.3, 'song', 'A', 0, 0.9),
        ('recorder', -23, 0.1, 'song', 'B', 0, 0.95),
        ('clarinet', -23, 0.1, 'song', 'C', -0, 0.95),
        ('musicbox', -25, -0.1, 'song', 'a', 0, 1.2),
        ('guitar', -27, 0.35, '1 3 2 3 4 3 2 3 | 1 3 2 3 4 5 4 3', 'A B C', 0, 1.6),
        ('harp', -28, 0.3, '1 . 3 . 2 . 4 . | 1 . 3 . 5 . 4 .', 'a', 0, 1.5),
        ('marimba', -27, -0.15, '> - - - - 1 2 3 4', 'B C a', 1, 0.9),
        ('pizzicato', -31, -0.4, '- - c - - - c -', 'A B', 0, 0.6),
        ('softstrings', -33, 0, 'c . . . . . . .', 'B C', 0, 1),
        ('bass', -25, 0, 'r . . - f . . -', 'A B C', 0, 0.9),
    ], drums=[
        ('shaker', -38, 0.4, 'o x o x o x o x', 'A B C'),
        ('block', -38, -0.4, '- - - - - - - - | - - - - - - x o', 'A B'),
        ('bongo', -35, 0.2, '> - - - - o - x x', 'B C a'),
    ]),
    'village': dict(bpm=132, beats=3, steps=6, behind=('harbor', -30), form='A A2 B A2 C a B A2', sections={
        'A': dict(chords='C F C G C F G C', song='''
            G4 . C5 . D5 E5 | F5 . . E5 D5 . | E5 . G5 . E5 C5 | D5 . . . G4 . |
            G4 . C5 . D5 E5 | F5 . A5 . G5 F5 | E5 . D5 . B4 D5 | C5 . . . - -'''),
        'A2': dict(chords='C Am Dm G C F G C', song='''
            E5 . G5 . E5 C5 | A4 . . B4 C5 . | D5 . F5 . D5 A4 | B4 . . . G4 . |
            G4 . C5 . D5 E5 | F5 . A5 . G5 F5 | E5 . D5 . B4 D5 | C5 . . . - -'''),
        'B': dict(chords='F C G Am F C Dm7 G7', song='''
            A5 . . G5 F5 . | G5 . . E5 C5 . | D5 . . E5 F5 D5 | E5 . . . C5 . |
            A5 . . G5 F5 A5 | G5 . . E5 C5 E5 | F5 . E5 . D5 C5 | B4 . . . D5 .'''),
        'C': dict(chords='Am Em F C Am Em F G', song='''
            C5 . . B4 A4 . | B4 . . G4 E4 . | A4 . . G4 F4 A4 | G4 . . . - - |
            C5 . . D5 E5 . | G5 . . E5 B4 . | C5 . D5 . E5 F5 | D5 . . . - -'''),
    }, parts=[
        ('accordion', -25, 0.15, 'song', 'A A2', 0, 0.92),
        ('whistle', -27, -0.1, 'song', 'B', 0, 0.95),
        ('clarinet', -24, -0.1, 'song', 'C', 0, 0.95),
        ('glockenspiel', -35, -0.3, 'song', 'A2 B', 0, 0.9),
        ('musicbox', -28, 0.1, 'song', 'a', 0, 1.2),
        ('guitar', -27, -0.35, '- - c - c - | - - c - c - | - - c - c - | - - c c c - ', 'A A2 B', 0, 1.1),
        ('harp', -28, -0.35, '1 2 3 4 3 2 | 1 2 3 4 5 4', 'C', 0, 2),
        ('harp', -30, -0.35, '1 . 3 . 2 .', 'a', 0, 2),
        ('guitar', -28, -0.35, '> - - 1 2 3 4', 'C a', 1, 1.2),
        ('softstrings', -34, 0, 'c . . . . .', 'B C', 0, 1),
        ('bass', -25, 0, 'r . . . - - | f . . . - -', 'A A2 B C', 0, 0.9),
    ], drums=[
        ('tambourine', -41, 0.4, '- - o - o -', 'A2 B'),
        ('shaker', -40, -0.4, 'x - o - o -', 'A A2 B C'),
        ('tambourine', -36, 0.4, '> - - o o x x', 'a B'),
    ]),
    'forest': dict(bpm=84, beats=4, steps=8, behind=('birds', -33), form='A B C b', sections={
        'A': dict(chords='G D/F# Em C G Em Am7 D', song='''
            B4 . . D5 G5 . . . | F#5 . E5 . D5 . . . | E5 . . D5 B4 . G4 . | C5 . . B4 C5 . E5 . |
            D5 . . B4 G4 . B4 . | G5 . F#5 . E5 . . . | E5 . D5 . C5 . A4 . | D5 . . . . . - -'''),
        'B': dict(chords='C G/B Am7 Em C G Am7 D7', song='''
            E5 . . . C5 . E5 . | D5 . . . B4 . . . | C5 . . . A4 . C5 . | B4 . . . . . G4 . |
            E5 . . F#5 G5 . E5 . | D5 . . . B4 . D5 . | C5 . B4 . A4 . C5 . | A4 . . . . . - -'''),
        'C': dict(chords='G D/F# Em C G C D7 G', song='''
            B4 . . D5 G5 . . . | A5 . G5 . F#5 . D5 . | E5 . G5 . B5 . . . | G5 . E5 . C5 . . . |
            D5 . . G5 B5 . A5 . | G5 . E5 . C5 . E5 . | D5 . . C5 A4 . F#4 . | G4 . . . . . - -'''),
    }, parts=[
        ('ocarina', -24, 0.1, 'song', 'A', 0, 0.96),
        ('clarinet', -24, -0.15, 'song', 'B', 0, 0.96),
        ('flute', -25, 0.1, 'song', 'C', 0, 0.96),
        ('celesta', -33, -0.3, 'song', 'C', 0, 1),
        ('kalimba', -23, 0.1, 'song', 'b', 0, 1.5),
        ('harp', -26, -0.35, '1 2 3 4 5 4 3 2 | 1 2 3 4 5 6 5 4', 'A B C', 0, 2.5),
        ('harp', -29, -0.35, '> 1 2 3 4 5 6 7 8', 'b', 0, 2.5),
        ('softstrings', -32, 0.1, 'c . . . . . . .', 'A B C b', 0, 1),
        ('fretless', -27, 0, 'r . . . . . f . | r . . . . . . .', 'A B C', 0, 0.95),
    ], drums=[
        ('block', -40, 0.4, '- - - - - - o - | - - x - - - - -', 'A C'),
        ('triangle', -42, -0.4, 'x - - - - - - - | - - - - - - - -', 'B C'),
    ]),
    'beach': dict(bpm=112, beats=4, steps=8, behind=('sea', -31), form='A B A C a', sections={
        'A': dict(chords='D D G A D D A D', song='''
            F#5 . . A5 . . F#5 . | D5 . . . - D5 E5 F#5 | G5 . . B5 . . G5 . | E5 . . . - E5 F#5 G5 |
            F#5 . . A5 . . F#5 . | D5 . . . - D5 E5 F#5 | E5 . . C#5 . . A4 . | D5 . . . - - - -'''),
        'B': dict(chords='G D A D G D Em7 A', song='''
            B5 . . A5 G5 . . . | A5 . . F#5 D5 . . . | E5 . . F#5 G5 . E5 . | F#5 . . . A5 . . . |
            B5 . . A5 G5 . B5 . | A5 . . F#5 D5 . F#5 . | E5 . . G5 . . F#5 . | E5 . . . . . - -'''),
        'C': dict(chords='Bm G D A Bm G A A', song='''
            F#5 . . . D5 . . . | G5 . . . D5 . . . | F#5 . . E5 D5 . F#5 . | E5 . . . . . - - |
            F#5 . . . D5 . . . | B5 . . A5 G5 . . . | A5 . . G5 E5 . C#5 . | E5 . . . - - - -'''),
    }, parts=[
        ('steeldrum', -24, 0.1, 'song', 'A a', 0, 0.9),
        ('marimba', -23, -0.1, 'song', 'B', 0, 0.9),
        ('recorder', -25, 0.1, 'song', 'C', 0, 0.95),
        ('guitar', -26, -0.35, 'c - - c - c c - | c - - c - c - c', 'A B', 0, 0.8),
        ('guitar', -27, -0.35, '1 3 2 4 3 2 4 3', 'C', 0, 1.6),
        ('kalimba', -32, 0.4, '- - 5 - - 4 - 6', 'A B C a', 0, 1),
        ('marimba', -27, -0.2, '> - - - - 1 2 3 4', 'C a', 1, 0.9),
        ('softstrings', -34, 0, 'c . . . . . . .', 'C', 0, 1),
        ('bass', -25, 0, 'r . . f . . r .', 'A B C', 0, 0.85),
    ], drums=[
        ('shaker', -38, 0.4, 'x o o x o o x o', 'A B C'),
        ('conga', -36, -0.3, '- - - x - - o o', 'A B'),
        ('conga', -34, -0.3, '> o - o x - o x x', 'C a'),
        ('claves', -44, 0.2, 'x - - x - - x - | - - x - x - - -', 'B'),
    ]),
    'mountain': dict(bpm=126, beats=3, steps=6, form='A B A C a B', sections={
        'A': dict(chords='A D A E A D E A', song='''
            E5 . C#5 . E5 . | F#5 . D5 . F#5 . | E5 . C#5 E5 A5 . | G#5 . . . E5 . |
            E5 . C#5 . E5 . | F#5 . A5 . F#5 . | E5 . D5 . B4 . | A4 . . . - -'''),
        'B': dict(chords='D A D A Bm E A E7', song='''
            A4 . D5 . F#5 . | E5 . . . C#5 . | D5 . F#5 . A5 . | E5 . . . . . |
            F#5 . E5 . D5 . | B4 . D5 . E5 . | C#5 . E5 . A5 . | G#5 . . . - -''',
            echo='''
            - - - - - - | - - E4 . C#4 . | - - - - - - | - - A4 . E4 . |
            - - - - - - | - - - - - - | - - - - - - | - - B4 . E4 .'''),
        'C': dict(chords='F#m C#m D A F#m C#m D E', song='''
            C#5 . F#5 . A5 . | G#5 . E5 . . . | F#5 . D5 . A4 . | C#5 . . . . . |
            A5 . G#5 . F#5 . | E5 . C#5 . E5 . | F#5 . D5 . F#5 . | E5 . . . - -'''),
    }, parts=[
        ('dulcimer', -25, 0.15, 'song', 'A', 0, 1.2),
        ('panflute', -25, -0.1, 'song', 'A C a', 0, 0.95),
        ('horn', -24, -0.15, 'song', 'B', -1, 0.95),
        ('horn', -33, 0.5, 'echo', 'B', 0, 0.95),
        ('accordion', -33, 0.3, '- - c - c -', 'A B', 0, 0.7),
        ('harp', -27, -0.35, '1 2 3 4 3 2 | 1 2 3 4 5 4', 'C', 0, 2),
        ('harp', -30, -0.35, '1 . 3 . 2 .', 'a', 0, 2),
        ('dulcimer', -27, 0.15, '> - - 1 2 3 4', 'B C a', 1, 1.2),
        ('softstrings', -34, 0, 'c . . . . .', 'B C', 0, 1),
        ('bass', -25, 0, 'r . . . - - | f . . . - -', 'A B C', 0, 0.9),
    ], drums=[
        ('bell', -44, 0.45, '- - - - - - | - - - - x -', 'A C'),
        ('shaker', -41, -0.4, 'x - o - o -', 'A B'),
        ('tambourine', -37, 0.4, '> - - o o x x', 'B a'),
    ]),
    'thinking': dict(bpm=92, beats=4, steps=8, form='A B A b', sections={     # sparse, so that it doesn't distract from thinking
        'A': dict(chords='C Am7 Fmaj7 G C Am7 Fmaj7 G', song='''
            - - - - E5 . G5 . | E5 . . . . . - - | - - - - C5 . E5 . | D5 . . . . . - - |
            - - - - G5 . E5 . | C5 . . . . . - - | - - A4 . C5 . E5 . | D5 . . . . . - -'''),
        'B': dict(chords='Dm7 G Em7 Am7 Dm7 G C C', song='''
            F5 . . . A5 . . . | G5 . . . . . - - | G5 . . . B4 . . . | C5 . . . . . - - |
            F5 . . . E5 . D5 . | B4 . . . D5 . . . | C5 . . . . . - - | - - - - - - - -'''),
    }, parts=[
        ('celesta', -26, 0.2, 'song', 'A', 0, 1.2),
        ('vibraphone', -26, 0.1, 'song', 'B', 0, 1.2),
        ('kalimba', -24, 0.1, 'song', 'b', 0, 1.2),
        ('marimba', -27, -0.3, '1 - 3 2 - 4 3 - | 1 - 3 2 - 4 - 5', 'A B', 0, 1.5),
        ('marimba', -29, -0.3, '> - - - - 1 2 3 4', 'b', 0, 1.5),
        ('warmpad', -33, 0, 'c . . . . . . .', 'A B b', 0, 1),
        ('pizzicato', -30, 0.35, '- - - - 2 - - - | - - - - 3 - 2 -', 'A B', 0, 0.8),
        ('fretless', -28, 0, 'r . . . . . . .', 'A B', 0, 0.9),
    ], drums=[
        ('block', -43, -0.4, 'o - - - - - - -', 'A'),
        ('lowblock', -43, 0.4, '- - - - o - - -', 'A'),
        ('shaker', -43, 0.3, '- - o - - - o -', 'B'),
    ]),
    'party': dict(bpm=126, beats=4, steps=8, form='A B A C a', sections={
        'A': dict(chords='C F C G C F G C', song='''
            E5 G5 - G5 A5 G5 E5 . | F5 A5 - A5 C6 A5 F5 . | E5 G5 - G5 A5 G5 E5 C5 | D5 . D5 E5 D5 . G4 . |
            E5 G5 - G5 A5 G5 E5 . | F5 A5 - A5 C6 A5 F5 . | B5 . G5 . A5 . B5 . | C6 . G5 . C6 . - -'''),
        'B': dict(chords='Am Em F C Dm G C G7', song='''
            E5 . E5 . C5 . A4 . | G5 . G5 . E5 . B4 . | A5 . G5 . F5 . C5 . | E5 . . . G5 . . . |
            F5 . F5 . D5 . A4 . | D5 . E5 . F5 . G5 . | E5 . C5 . E5 . G5 . | G5 . . . - G4 A4 B4'''),
        'C': dict(chords='F C G C F C D7 G', song='''
            C6 . A5 . F5 . A5 . | G5 . E5 . C5 . E5 . | D5 . G5 . B5 . G5 . | E5 . G5 . C6 . . . |
            C6 . A5 . F5 . A5 . | G5 . E5 . C5 . E5 . | F#5 . A5 . D5 . F#5 . | G5 . . . - G4 A4 B4'''),
    }, parts=[
        ('clarinet', -24, 0.15, 'song', 'A', 0, 0.75),
        ('xylophone', -30, -0.2, 'song', 'A C', 0, 0.8),
        ('trumpet', -27, -0.1, 'song', 'B', 0, 0.8),
        ('whistle', -29, 0.15, 'song', 'C', 0, 0.85),
        ('marimba', -26, -0.1, 'song', 'a', 0, 0.8),
        ('piano', -27, -0.3, '- - c - - - c - | - - c - - c - c', 'A B C', 0, 0.6),
        ('pizzicato', -30, 0.3, 'r - - - f - - -', 'a', 1, 0.6),
        ('guitar', -29, 0.35, '- c - c - c - c', 'A C', 0, 0.6),
        ('softstrings', -34, 0, 'c . . . . . . .', 'B', 0, 1),
        ('bass', -24, 0, 'r . - - f . - -', 'A B C', 0, 0.9),
    ], drums=[
        ('kick', -33, 0, 'x - - - x - - -', 'A B C'),
        ('clap', -38, 0.2, '- - x - - - x -', 'B C'),
        ('tambourine', -41, -0.4, '- o - o - o - o', 'A B C'),
        ('clap', -36, 0.2, '> x - x - x x x -', 'a'),
    ]),
}

# Played once: instrument, level, pan and all notes; 'C4+E4' sounds together.
FANFARES = {
    'fanfare-star': dict(bpm=132, steps=4, parts=[
        ('trumpet', -25, 0.1, 'G4 C5 E5 G5 . E5 G5+C5 . . . . .'),
        ('brass', -29, -0.1, '- - - - - - C4+E4+G4 . . . . .'),
        ('glockenspiel', -31, 0.3, '- - - - - - C6 E6 G6 C7 . .'),
        ('harp', -29, -0.3, 'C4 E4 G4 C5 E5 G5 C6 . . . . .'),
        ('bass', -27, 0, 'C3 . . . G2 . C3 . . . . .'),
    ], drums=[('crash', -38, 0, '- - - - - - o - - - - -'), ('snare', -38, 0.1, 'o o o o x - x - - - - -')]),
    'fanfare-finish': dict(bpm=126, steps=4, parts=[
        ('trumpet', -25, 0.1, 'C5 . C5 C5 E5 . C5 . G5 . E5 . A5 . B5 . C6 . . . . . . .'),
        ('horn', -27, -0.2, 'E4 . E4 E4 G4 . E4 . C5 . G4 . F4+C5 . G4+D5 . G4+E5 . . . . . . .'),
        ('brass', -30, 0, '- - - - C4+E4+G4 . . . - - - - F4+A4 . G4+B4 . C4+E4+G4 . . . . . . .'),
        ('glockenspiel', -32, 0.35, '- - - - - - - - - - - - - - - - C6 E6 G6 E6 C7 . . .'),
        ('bass', -26, 0, 'C3 . . . C3 . . . E3 . C3 . F2 . G2 . C3 . . . . . . .'),
    ], drums=[('snare', -36, 0.1, 'x - o o x - - - x - o o x o x o x - - - - - - -'), ('crash', -35, 0, '- - - - - - - - - - - - - - - - x - - - - - - -')]),
}
