#!/usr/bin/python3
"""Generates the animated films of src/Games/Films and the cinema's playlists from content/curriculum/films.tsv and film-scenes.tsv: for each film a
template, a timeline in time with its words, and a tune (melodies.py).

A scene has a background and some objects: PICTURE@X,Y*SIZE, measured from the middle of the screen, or "=WORD" for a text instead of a picture. After
"~" follow the names of its entrance and its idle animation (moves.py).
Debian: python3-numpy, python3-pil, python3-scipy, vorbis-tools, fluidsynth, musescore-general-soundfont-small.
"""
import json, re, subprocess
from pathlib import Path
from PIL import Image
import melodies, moves, places
from melodies import audio

PROJECT = Path(__file__).parents[2]
FILMS = PROJECT / 'src/Games/Films'
LISTS = PROJECT / 'src/Game/Media/Video/Screen/Data'
FIRST, BREATH, LAST = 1.0, 0.5, 1.2      # seconds before the first beat, between lines, and after the last one
NEXT = 0.28                              # delay between the entrances of two objects, in seconds

COLOURS = ['#E5484D', '#F08A24', '#3E9B4F', '#2F7FD6', '#8E5BD0']
AT_NIGHT = ['#FF9DA0', '#FFC98A', '#A6E6B2', '#A9D2FF', '#D6BBFF']
IN_THE_DARK = {'house', 'tree'}                           # not lit at night
RENDERED = {'meadow', 'sea', 'room'}                      # rendered by look/places.py
FLAT = {'pond', 'hill', 'house', 'tree', 'film-pan', 'log', 'nest', 'flower', 'rose', 'leaf', 'cloud', 'kite', 'moon', 'star', 'sun'}     # no shadow: they lie on the ground or include their own
GRADES = {'P': 'Preschool', 'K': 'Kindergarten', '1': 'First', '2': 'Second'}
SHELVES = {'songs': ('Songs', 'drum'), 'poems': ('Poems', 'feather'), 'learn': ('Numbers and days', 'cube')}


def table(name):
    head, *rows = [line.split('\t') for line in (PROJECT / f'content/curriculum/{name}.tsv').read_text().splitlines()]
    return [dict(zip(head, row)) for row in rows]


def play(film):
    return 'Film' + ''.join(part.capitalize() for part in film.split('-'))


def seconds(voice):
    info = subprocess.run(['ogginfo', PROJECT / f'content/voices/{voice}.ogg'], capture_output=True, text=True).stdout
    minutes, rest = re.search(r'Playback length: (\d+)m:([\d.]+)s', info).groups()
    return int(minutes) * 60 + float(rest)


def foot(what):
    """Returns where the thing in a picture ends, measured from the middle: a cheese is wide and leaves much room below it."""
    file = next((file for folder in (PROJECT / 'content/pictures/words', FILMS) if (file := folder / f'{what}.png').exists()), None)
    if not file:
        return -.47
    alpha = Image.open(file).convert('RGBA').getchannel('A')
    return .5 - alpha.point(lambda a: 255 if a > 128 else 0).getbbox()[3] / alpha.height


def shadow(what, y, size, acts, place):
    """Returns the shadow of an object that stands on the ground, or an empty string."""
    if place in places.WAVES or what[0] == '=' or y - size / 2 > -110 or {'climb', 'over', 'toss', 'wind', 'down', 'up'} & set(acts) or what in FLAT:
        return ''
    return f'<object name="Shadow" at="0,{size * foot(what):.0f}" size="{size * .8:.0f},{size * .17:.0f}"><Image Sprite="film-shadow"/></object>'


def thing(text, number, place, owner, start):
    """Returns the XML of an object and of its clips in the timeline."""
    what, x, y, size, acts = re.fullmatch(r'(.+)@(-?\d+),(-?\d+)\*(\d+)(?:~(.+))?', text).groups()
    acts = (acts or '').split('+')
    is_night = place in ('night', 'starry')
    colours = AT_NIGHT if is_night else COLOURS
    dark = ' Color="#7C86C0"' if is_night and what in IN_THE_DARK else ''
    way = next((act for act in acts if act in moves.WAYS), None)
    habit = next((act for act in acts if act in moves.HABITS), None if 'still' in acts or way in ('over', 'toss', 'wind') else 'sway')
    look = (f'<Text Content="{what[1:]}" Size="{int(size) - 10}" Style="Bold" Alignment="MiddleCenter" Color="{colours[number % 5]}" BestFit="true" LargestSize="{int(size) - 10}"/>' if what[0] == '='
            else f'<Image Sprite="{what}" KeepAspect="true"{dark}/>')
    clips = [f'  <Clips Of="{owner}/Thing{number}/Way" Clip="FilmWay{way.capitalize()}" At="{start + .1 + NEXT * number:.2f}"/>\n'] if way else []
    if habit:
        clips.append(f'  <Clips Of="{owner}/Thing{number}/Way/Look" Clip="FilmHabit{habit.capitalize()}" At="{start + .07 * number:.2f}" Loops="true"/>\n')
    return (f'      <object name="Thing{number}" at="{x},{y}" size="{size}"><object name="Way" size="{size}"{moves.start(way) if way else ""}>{shadow(what, int(y), int(size), acts, place)}<object name="Look" size="{size}">{look}</object></object></object>\n', ''.join(clips))


def make(film, scenes, texts, verses):
    """Writes the template, the timeline and the tune of a film."""
    title = play(film['film'])
    voices = [f'film-{film["film"]}-{scene["line"]}' for scene in scenes]
    beat, beats = verses[voices[0]][1], max(verses[voice][0].count('*') for voice in voices)
    breath = 0 if beats % 2 else BREATH                         # a silent beat counts, too
    bar = beat * max(4, beats + beats % 2) + breath             # words and tune share the same beat
    first = [FIRST + bar * i for i in range(len(voices))]
    told = [at - audio.PICKUP + seconds(voice) for at, voice in zip(first, voices)]
    changes = [0, *(max(end, at - audio.PICKUP) for end, at in zip(told, first[1:]))]        # a picture stays until its line has been spoken
    acts = flags = sounds = clips = ''
    for i, (scene, voice, start) in enumerate(zip(scenes, voices, changes), 1):
        end = '' if i == len(scenes) else f' To="{changes[i]:.2f}"'              # the last picture stays to the end
        flags += f'  <Active Of="Screen/Line{i}" From="{start:.2f}"{end}/>\n'
        sounds += f'  <Sounds Clip="{voice}" At="{first[i - 1] - audio.PICKUP:.2f}"/>\n'
        things = [thing(one, n, scene['place'], f'Screen/Line{i}', start) for n, one in enumerate(scene['things'].split())]
        clips += ''.join(clip for _, clip in things)
        words = texts[voice].replace('&', '&amp;').replace('"', '&quot;')
        acts += (f'    <object name="Line{i}" anchor="stretch" active="{str(i == 1).lower()}">\n      <object name="Place" anchor="stretch"><Image Sprite="{"place" if scene["place"] in RENDERED else "film"}-{scene["place"]}"/></object>\n'
                 + ''.join(look for look, _ in things)
                 + f'      <object name="Words" anchor="bottom" at="0,28" size="960,84"><Image Sprite="card-white" Kind="Sliced"/><object name="Text" anchor="stretch" margin="24,8,24,8">'
                 f'<Text Content="{words}" Size="40" Style="Bold" Alignment="MiddleCenter" Color="#322F5C" BestFit="true" LargestSize="40" SmallestSize="24"/></object></object>\n    </object>\n')
    tune = f'tune-{film["film"]}'
    melodies.play(FILMS / f'{tune}.ogg', film['tune'], len(scenes), bar, LAST, breath)
    (FILMS / f'{title}Timeline.xml').write_text(f'<Timeline Length="{FIRST + bar * len(scenes) + LAST:.2f}">\n{flags}  <Sounds Clip="{tune}" At="{FIRST:.2f}"/>\n{sounds}{clips}</Timeline>\n')
    (FILMS / f'{title}.xml').write_text(f'''<!-- Made by workshop/film/films.py. -->
<template uses="DEZidaz.Video">
  <TimelinePlayer Timeline="{title}Timeline"/>
  <FilmTune _Clip="{tune}"/>
  <object name="Camera" at="0,0,-10"><Camera IsOrthographic="true" HalfHeight="360" Clear="Color" Background="white" Layers="UI"/></object>
  <object name="Screen"><Canvas Mode="Camera" Camera="#Camera"/>
{acts}  </object>
</template>
''')
    print(title, f'{FIRST + bar * len(scenes) + LAST:.0f} s')


def list_films(films):
    """Writes the cinema's playlist for each school year."""
    for sign, grade in GRADES.items():
        shown = [film for film in films if sign in film['grades']]
        shelves = [shelf for shelf in SHELVES if any(film['shelf'] == shelf for film in shown)]
        shown.sort(key=lambda film: shelves.index(film['shelf']))
        data = dict(CategoryInfo=[dict(Name=SHELVES[shelf][0], ID=i, IconUrl=f'RS_CONTENT/{SHELVES[shelf][1]}.png', RolloverVo=f'RS_CONTENT/cinema-{shelf}.ogg') for i, shelf in enumerate(shelves, 1)],
                    VideosInfo=[dict(Title=film['title'], CategoryId=shelves.index(film['shelf']) + 1, VideoUrl=f'films/{play(film["film"])}.play', IconUrl=f'RS_CONTENT/{film["picture"]}.png') for film in shown])
        (LISTS / f'MyVideos_{grade}.json').write_text(json.dumps(data, indent=1))


def main():
    verses = audio.verses()
    for name in places.SKIES.keys() - RENDERED:
        (FILMS / f'film-{name}.svg').write_text(places.place(name))
    for kind, clips, loops in (('Way', moves.WAYS, False), ('Habit', moves.HABITS, True)):
        for name, tracks in clips.items():
            (FILMS / f'Film{kind}{name.capitalize()}.xml').write_text(moves.clip(tracks, loops))
    texts = {row[0]: row[2] for row in (line.split('\t') for line in (PROJECT / 'content/voices/lines.tsv').read_text().splitlines())}
    films, scenes = table('films'), table('film-scenes')
    for film in films:
        make(film, [scene for scene in scenes if scene['film'] == film['film']], texts, verses)
    list_films(films)


main()
