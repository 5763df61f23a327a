#!/usr/bin/python3
"""Makes the rhyme films of src/Games/Films from content/curriculum/rhymes.tsv: for each a template that acts it and its timeline,
as long as the voice takes. Places and things of every line stand below; a thing is PICTURE@X,Y*SIZE from the middle of the
screen, or a "=LETTER" in its place. Debian: python3, vorbis-tools."""
import re, subprocess
from pathlib import Path

PROJECT = Path(__file__).parents[2]
FILMS = PROJECT / 'src/Games/Films'
FIRST, BREATH, LAST = 1.0, 0.7, 1.2      # seconds before, between and after the lines

COLOURS = ['#E5484D', '#F08A24', '#3E9B4F', '#2F7FD6', '#8E5BD0']
AT_NIGHT = ['#FF9DA0', '#FFC98A', '#A6E6B2', '#A9D2FF', '#D6BBFF']


def row(what, count, y, size, wide=1000):
    """Several of one thing, side by side."""
    return [f'{what}@{(i - (count - 1) / 2) * wide / max(count, 3):.0f},{y + (i % 2) * 34}*{size}' for i in range(count)]


def letters(text, y=40, step=190, size=190):
    return [f'={c}@{(i - (len(text) - 1) / 2) * step:.0f},{y + (i % 2) * 40}*{size}' for i, c in enumerate(text)]


SCENES = {
    'five-boats': [('sea', row('boat', 1, -30, 330)), ('sea', row('boat', 2, -30, 300)), ('sea', row('boat', 3, -30, 270)), ('sea', row('boat', 4, -30, 250)),
                   ('evening', row('boat', 5, -30, 225, 1100)), ('night', ['house@-430,-20*330', 'moon@420,220*140', *row('boat', 5, -130, 150, 700)])],
    'letter-walk': [('sea', letters('ABCD') + ['shell@-480,-170*120', 'crab@460,-170*150']),
                    ('meadow', letters('EFGH', 70) + [f'cup@{x},-120*120' for x in (-285, -95, 95, 285)]),
                    ('meadow', ['tree@260,10*580', '=I@-400,-140*170', '=J@-230,-50*170', '=K@-60,50*170', '=L@110,170*170']),
                    ('meadow', letters('MNOP', -40) + [f'bird@{x},200*140' for x in (-280, 0, 280)]),
                    ('meadow', letters('QRSTU', 0, 170, 170) + ['shoe@-520,-170*110', 'shoe@-400,-190*110']),
                    ('night', ['moon@460,230*130', 'bed@0,-90*560'] + letters('VWXYZ', 110, 130, 130))],
    'week': [('room', ['bread@0,10*360']), ('room', ['brush@-150,10*330', 'apple@210,0*200']), ('meadow', ['kite@0,40*360']), ('meadow', ['tree@-120,0*500', 'kite@150,140*220']),
             ('sea', ['boat@-190,-40*320', 'kite@230,110*260']), ('evening', ['drum@-180,-60*280', 'trumpet@190,-40*280']), ('evening', ['boat@0,-40*340']), ('sea', ['sun@0,110*260', 'boat@300,-90*200'])],
    'year': [('snow', ['happy@-190,0*260', 'bell@200,0*240']), ('meadow', ['kite@0,40*380']), ('meadow', ['frog@-230,-70*260', 'door@210,0*340']), ('meadow', ['shoe@-170,-60*240', 'shoe@150,-90*240']),
             ('meadow', ['boat@-240,-20*300', 'train@240,-70*300']), ('rain', ['umbrella@-170,60*320', 'boot@190,-90*230']), ('room', ['cookie@-190,0*260', 'cup@200,0*260']),
             ('snow', ['cake@0,-30*300', 'candle@-290,-20*220', 'gift@290,-40*240'])],
}

SKIES = {'sea': ('#7CCBF5', '#E4F6FF'), 'meadow': ('#7CCBF5', '#E4F6FF'), 'evening': ('#7A63B8', '#FFC08A'), 'night': ('#1B2A5C', '#4A67A8'), 'room': ('#FFE3B8', '#FFF3DC'),
         'snow': ('#A9C9EE', '#F0F7FF'), 'rain': ('#8097B0', '#C3D2DF')}
GROUNDS = {'sea': ('#3FA7DC', '#5FC0EA'), 'evening': ('#5B6FBE', '#7D8BD2'), 'night': ('#1E3F7A', '#2C5596'), 'meadow': ('#7CCB4E', '#96DB62'), 'rain': ('#6FA85A', '#84BA6C'),
           'room': ('#C98A52', '#D9A06B'), 'snow': ('#E2EDFA', '#FFFFFF')}


def place(name):
    (high, low), (ground, light) = SKIES[name], GROUNDS[name]
    wave = 'M0 {y}' + ''.join(f'q80 {-26 if i % 2 else 26} 160 0' for i in range(8)) + 'V720H0Z'
    edge = wave if name in ('sea', 'evening', 'night') else 'M0 {y}Q320 {z} 640 {y}T1280 {y}V720H0Z' if name != 'room' else 'M0 {y}H1280V720H0Z'
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="1280" height="720"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="{high}"/><stop offset="1" stop-color="{low}"/></linearGradient></defs>'
            f'<path fill="url(#s)" d="M0 0h1280v720H0z"/><path fill="{light}" d="{edge.format(y=430, z=380)}"/><path fill="{ground}" d="{edge.format(y=500, z=560)}"/></svg>\n')


def seconds(voice):
    info = subprocess.run(['ogginfo', PROJECT / f'content/voices/{voice}.ogg'], capture_output=True, text=True).stdout
    minutes, rest = re.search(r'Playback length: (\d+)m:([\d.]+)s', info).groups()
    return int(minutes) * 60 + float(rest)


def thing(text, number, colours):
    what, x, y, size = re.match(r'(.+)@(-?\d+),(-?\d+)\*(\d+)', text).groups()
    look = (f'<Text Content="{what[1:]}" Size="{int(size) - 10}" Style="Bold" Alignment="MiddleCenter" Color="{colours[number % 5]}"/>' if what[0] == '='
            else f'<Image Sprite="{what}" KeepAspect="true"/>')
    sway = 'FilmSway' if number % 2 else 'FilmSwayBack'
    return f'      <object name="Thing{number}" at="{x},{y}" size="{size}">{look}<ClipPlayer Default="{sway}" PlayOnStart="true"/></object>\n'


def main():
    for name in SKIES:
        (FILMS / f'film-{name}.svg').write_text(place(name))
    lines = [line.split('\t') for line in (PROJECT / 'content/curriculum/rhymes.tsv').read_text().splitlines()]
    for film, scenes in SCENES.items():
        title = 'Film' + ''.join(part.capitalize() for part in film.split('-'))
        texts = [line[3] for line in lines if line[:2] == ['film', film]]
        assert len(texts) == len(scenes), film
        time, acts, flags, sounds = FIRST, '', '', ''
        for i, (text, (where, things)) in enumerate(zip(texts, scenes), 1):
            voice = f'film-{film}-{i}'
            start, time = 0 if i == 1 else time, time + seconds(voice) + (BREATH if i < len(texts) else LAST)
            said = FIRST if i == 1 else start + .25
            flags += f'  <Active Of="Screen/Line{i}" From="{start:.2f}" To="{time:.2f}"/>\n'
            sounds += f'  <Sounds Clip="{voice}" At="{said:.2f}"/>\n'
            words = text.replace('&', '&amp;').replace('"', '&quot;')
            acts += (f'    <object name="Line{i}" anchor="stretch" active="{str(i == 1).lower()}">\n      <object name="Place" anchor="stretch"><Image Sprite="film-{where}"/></object>\n'
                     + ''.join(thing(one, number, AT_NIGHT if where == 'night' else COLOURS) for number, one in enumerate(things))
                     + f'      <object name="Words" anchor="bottom" at="0,28" size="960,84"><Image Sprite="card-white" Kind="Sliced"/><object name="Text" anchor="stretch" margin="24,8,24,8">'
                     f'<Text Content="{words}" Size="40" Style="Bold" Alignment="MiddleCenter" Color="#322F5C" BestFit="true" LargestSize="40" SmallestSize="24"/></object></object>\n    </object>\n')
        (FILMS / f'{title}Timeline.xml').write_text(f'<Timeline Length="{time:.2f}">\n{flags}{sounds}</Timeline>\n')
        (FILMS / f'{title}.xml').write_text(f'''<!-- Made by workshop/film/rhymes.py. -->
<template>
  <TimelinePlayer Timeline="{title}Timeline"/>
  <object name="Camera" at="0,0,-10"><Camera IsOrthographic="true" HalfHeight="360" Clear="Color" Background="white" Layers="UI"/></object>
  <object name="Screen"><Canvas Mode="Camera" Camera="#Camera"/>
{acts}  </object>
</template>
''')
        print(title, f'{time:.0f} s')


main()
