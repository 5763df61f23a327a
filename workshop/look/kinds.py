#!/usr/bin/python3
"""The load screens that announce a kind of game: its icon, large and in a pattern."""
import re
from pathlib import Path

PICTURES = Path(__file__).parents[2] / 'content/pictures'
kinds={'avatar':('icon-child','#FFD9A8','#F7A86B'),'draw':('icon-pencil','#FFE08A','#F9B233'),'find':('icon-search','#A9E4F7','#5BB8EA'),'stories':('icon-book','#D9C4F5','#A583DD'),
'order':('icon-numbers','#BDEBA6','#79C860'),'match':('icon-shapes','#FFC6D3','#F08BA5'),'count':('icon-chart','#A6E8DB','#58C3B1'),'puzzles':('icon-puzzle','#C9DCFB','#86A9EB')}
for name,(icon,light,deep) in kinds.items():
    svg=(PICTURES/f'ui/{icon}.svg').read_text()
    w=float(re.search(r'viewBox="0 0 ([\d.]+)',svg)[1])
    inner=re.sub(r'^.*?<svg[^>]*>|</svg>\s*$','',svg,flags=re.S).strip()
    use=lambda x,y,size,turn,a: f'<use href="#i" transform="translate({x} {y}) rotate({turn}) scale({size/w:.3f}) translate({-w/2} {-w/2})" opacity="{a}"/>'
    spots=[(150,150,150,-14),(400,90,100,10),(1130,160,160,12),(890,80,110,-8),(90,430,120,8),(1190,450,130,-12),(330,560,90,14),(950,570,100,-10)]
    (PICTURES/f'kinds/kind-{name}.svg').write_text(f'''<svg xmlns="http://www.w3.org/2000/svg" width="1280" height="720" viewBox="0 0 1280 720">
<defs><linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{deep}"/></linearGradient><g id="i">{inner}</g></defs>
<rect width="1280" height="720" fill="url(#sky)"/>
{chr(10).join(use(*s,.3) for s in spots)}
<circle cx="640" cy="292" r="214" fill="#FFFFFF" opacity=".45"/><circle cx="640" cy="292" r="184" fill="#FFFFFF"/>
{use(640,292,230,0,1)}
</svg>
''')
