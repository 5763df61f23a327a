#!/usr/bin/python3
"""Renders the game's children as cut-out pictures for the animated films. Each is drawn on black and on white, which gives its exact alpha
channel."""
import subprocess, tempfile
from pathlib import Path
import numpy as np
from PIL import Image

PROJECT = Path(__file__).parents[2]
FILMS = PROJECT / 'src/Games/Films'
FIGURES = {'film-girl': ('child-girl', 'Wave', .62), 'film-boy': ('child-boy', 'Cheer', -.62)}


def run(*command):
    subprocess.run(command, cwd=PROJECT, check=True, stdout=subprocess.DEVNULL)


def main():
    made = [FILMS / 'FigurePoses.xml', *(FILMS / f'FigureStudio{ground}.xml' for ground in ('Black', 'White'))]
    try:
        made[0].write_text('<Timeline Length="9">' + ''.join(f'<Calls Of="{name}" Do="Play" With="{pose}"/>' for name, (_, pose, _) in FIGURES.items()) + '</Timeline>')
        people = ''.join(f'<object name="{name}" template="{who}" at="{x},0,0"><ClipPlayer Wrap="Loop"/></object>' for name, (who, _, x) in FIGURES.items())
        for file in made[1:]:
            file.write_text('<scene><object name="Camera" at="0,0.72,5" turn="0,180,0"><Camera IsMain="true" FieldOfView="19" Clear="Color" Background="' + file.stem[12:]
                            + f'"/><SoundListener/></object><object name="Sun" turn="39,205,0"><Light/></object><object name="All"><TimelinePlayer Timeline="FigurePoses" PlayOnStart="true"/>{people}</object></scene>')
        run('dotnet', 'build', 'src/Zidaz', '-c', 'Release', '-nodeReuse:false', '-p:RunAnalyzers=false')
        with tempfile.TemporaryDirectory() as folder:
            for file in made[1:]:
                run('dotnet', 'run', '--project', 'src/Zidaz', '-c', 'Release', '--no-build', '--', '--scene', file.stem, '--size', '1920x1080', '--after', '0.9', '--shot', f'{folder}/{file.stem[12:]}.png')
            black, white = (np.asarray(Image.open(f'{folder}/{ground}.png').convert('RGB'), float) for ground in ('Black', 'White'))
        alpha = 255 - (white - black).mean(axis=2).clip(0, 255)
        picture = Image.fromarray(np.dstack([(black * 255 / np.maximum(alpha, 1)[..., None]).clip(0, 255), alpha]).astype('u1'))
        for half, name in enumerate(FIGURES):
            one = picture.crop((960 * half, 0, 960 * (half + 1), 1080))
            one = one.crop(one.getchannel('A').point(lambda a: 255 if a > 8 else 0).getbbox())
            side = max(one.size)
            square = Image.new('RGBA', (side, side))
            square.paste(one, ((side - one.width) // 2, side - one.height))
            square.resize((400, 400), Image.LANCZOS).save(FILMS / f'{name}.png', optimize=True)
    finally:
        for file in made:
            file.unlink(missing_ok=True)


main()
