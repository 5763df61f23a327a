#!/usr/bin/python3
"""Composes the pictures that are hidden under the cards of "Memory": pictures of words in the settings of the stories."""
import subprocess
from pathlib import Path

ROOT = Path(__file__).parents[2]
WORDS, GAME, SIZE = ROOT / 'content/pictures/words', ROOT / 'src/Games/Memory', 560
PLACES, NIGHT = ROOT / 'content/pictures/places', ROOT / 'src/Games/Story/Live/story-night.jpg'
SCENES = {      # background, then pictures with their middle and width
    'harbour': (PLACES / 'place-sea.jpg', 'sun@130,110*180 boat@190,340*300 boat@430,430*210'),
    'forest': (PLACES / 'place-meadow.jpg', 'tree@115,270*270 tree@450,260*290 owl@280,380*200 mushroom@440,480*120 mushroom@100,490*100'),
    'beach': (PLACES / 'place-beach.jpg', 'sun@460,100*150 castle@260,340*340 shell@450,470*110 crab@110,490*130'),
    'rainbow': (PLACES / 'place-meadow.jpg', 'rainbow@280,240*480 sun@100,100*150 rain@460,110*150 flower@140,470*130 flower@420,480*130 rabbit@280,440*170'),
    'snowman': (None, 'snowman@250,310*330 cat@450,440*150 house@80,360*150 snow@450,110*110'),
    'night': (NIGHT, 'moon@270,150*220 star@80,100*90 star@480,110*80 star@450,240*60 star@110,250*60 boat@350,420*220'),
}

for name, (place, things) in SCENES.items():
    if place: call = ['convert', str(place), '-gravity', 'center', '-crop', '480x480+0+0', '+repage', '-gravity', 'none', '-resize', f'{SIZE}x{SIZE}']
    else: call = ['convert', '-size', f'{SIZE}x{SIZE}', 'gradient:#A9C7EE-#EAF2FF', '-fill', '#FFFFFF', '-draw', f'path "M0,420 Q{SIZE / 4},380 {SIZE / 2},400 T{SIZE},400 L{SIZE},{SIZE} L0,{SIZE} Z"']
    for thing in things.split():
        word, at = thing.split('@')
        (x, y), width = at.split('*')[0].split(','), int(at.split('*')[1])
        call += ['(', str(WORDS / f'{word}.png'), '-resize', f'{width}x{width}', ')', '-geometry', f'+{int(x) - width // 2}+{int(y) - width // 2}', '-composite']
    subprocess.run([*call, '-strip', '-sampling-factor', '4:2:0', '-quality', '72', str(GAME / f'hidden-{name}.jpg')], check=True)
