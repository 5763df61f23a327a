#!/usr/bin/python3
"""The pictures that lie hidden under the cards of "Memory": pictures of words before a sky and a ground."""
import subprocess
from pathlib import Path

ROOT = Path(__file__).parents[2]
WORDS, GAME, SIZE = ROOT / 'content/pictures/words', ROOT / 'src/Games/Memory', 560
SCENES = {      # sky above and below, ground and where it begins, then pictures with their middle and width
    'harbour': ('#FFC27A', '#FFE9B8', '#4FA9D8', 330, 'sun@410,270*210 boat@190,360*280 boat@430,440*200'),
    'forest': ('#8ED9F5', '#DFF6E4', '#6DBB55', 400, 'tree@120,300*260 tree@440,290*280 owl@270,360*190 mushroom@430,480*110 mushroom@90,500*80'),
    'beach': ('#8FDDF9', '#E4F8FF', '#F7DFA2', 330, 'sun@460,110*150 castle@250,350*330 shell@450,470*100 crab@120,490*120'),
    'rainbow': ('#9ED3F2', '#EAF7FF', '#84CC6A', 430, 'rainbow@280,260*480 sun@110,110*150 rain@450,130*150 flower@150,480*100 flower@420,490*100'),
    'snowman': ('#A9C7EE', '#EAF2FF', '#FFFFFF', 400, 'snowman@250,310*330 cat@450,440*150 house@80,360*150 snow@450,110*110'),
    'night': ('#1E2A63', '#4A5BAE', '#32408A', 460, 'moon@270,250*290 star@90,110*90 star@470,120*80 star@440,330*60 star@110,370*60 boat@400,490*120'),
}

for name, (top, low, ground, edge, things) in SCENES.items():
    call = ['convert', '-size', f'{SIZE}x{SIZE}', f'gradient:{top}-{low}', '-fill', ground,
            '-draw', f'path "M0,{edge + 20} Q{SIZE / 4},{edge - 20} {SIZE / 2},{edge} T{SIZE},{edge} L{SIZE},{SIZE} L0,{SIZE} Z"']
    for thing in things.split():
        word, place = thing.split('@')
        (x, y), width = place.split('*')[0].split(','), int(place.split('*')[1])
        call += ['(', str(WORDS / f'{word}.png'), '-resize', f'{width}x{width}', ')', '-geometry', f'+{int(x) - width // 2}+{int(y) - width // 2}', '-composite']
    subprocess.run([*call, '-quality', '82', str(GAME / f'hidden-{name}.jpg')], check=True)
