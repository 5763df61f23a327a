"""The game's melodies. A section has its chords, one a bar, and its lines (see score.py for the signs).

A part is (instrument, level, side, what it plays, sections, octaves up, how long its notes sound); it plays a line by name
or an accompaniment, whose bars repeat.
"""

TUNES = {
    'menu': dict(bpm=104, beats=4, steps=8, form='A B A C', sections={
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
        ('guitar', -27, 0.35, '1 3 2 3 4 3 2 3', 'A B C', 0, 1.6),
        ('pizzicato', -31, -0.4, '- - c - - - c -', 'A B', 0, 0.6),
        ('softstrings', -33, 0, 'c . . . . . . .', 'B C', 0, 1),
        ('bass', -25, 0, 'r . . - f . . -', 'A B C', 0, 0.9),
    ], drums=[
        ('shaker', -38, 0.4, 'o x o x o x o x', 'A B C'),
        ('block', -38, -0.4, '- - - - - - - - | - - - - - - x o', 'A B'),
    ]),
    'village': dict(bpm=132, beats=3, steps=6, form='A A2 B A2 C B A2', sections={
        'A': dict(chords='C F C G C F G C', song='''
            G4 . C5 . D5 E5 | F5 . . E5 D5 . | E5 . G5 . E5 C5 | D5 . . . G4 . |
            G4 . C5 . D5 E5 | F5 . A5 . G5 F5 | E5 . D5 . B4 D5 | C5 . . . - -'''),
        'A2': dict(chords='C Am F G C F G C', song='''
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
        ('guitar', -27, -0.35, '- - c - c - ', 'A A2 B', 0, 1.1),
        ('harp', -28, -0.35, '1 2 3 4 3 2', 'C', 0, 2),
        ('softstrings', -34, 0, 'c . . . . .', 'B C', 0, 1),
        ('bass', -25, 0, 'r . . . - - | f . . . - -', 'A A2 B C', 0, 0.9),
    ], drums=[
        ('tambourine', -41, 0.4, '- - o - o -', 'A2 B'),
        ('shaker', -40, -0.4, 'x - o - o -', 'A A2 B C'),
    ]),
}
