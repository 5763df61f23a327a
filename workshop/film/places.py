"""Draws the backgrounds of the films as SVG: soft scenery without details that would tell a story of their own."""
import random

SKIES = {'sea': ('#7CCBF5', '#E4F6FF'), 'meadow': ('#7CCBF5', '#E4F6FF'), 'evening': ('#7A63B8', '#FFC08A'), 'night': ('#1B2A5C', '#4A67A8'), 'room': ('#FFE3B8', '#FFF3DC'),
         'snow': ('#A9C9EE', '#F0F7FF'), 'rain': ('#8097B0', '#C3D2DF'),
         'starry': ('#1B2A5C', '#5570B4')}
GROUNDS = {'sea': ('#3FA7DC', '#5FC0EA'), 'evening': ('#5B6FBE', '#7D8BD2'), 'night': ('#1E3F7A', '#2C5596'), 'meadow': ('#7CCB4E', '#96DB62'), 'rain': ('#6FA85A', '#84BA6C'),
           'room': ('#C98A52', '#D9A06B'), 'snow': ('#E2EDFA', '#FFFFFF'), 'starry': ('#2F6A5E', '#3D7F6B')}
WAVES = ('sea', 'evening', 'night')


def cloud(x, y, size, colour='#fff', strength=.75):
    puffs = ((-70, 6, 44), (-24, -16, 56), (36, -8, 50), (82, 10, 36))
    return (f'<g fill="{colour}" opacity="{strength}" transform="translate({x} {y}) scale({size})">'
            + ''.join(f'<circle cx="{cx}" cy="{cy}" r="{r}"/>' for cx, cy, r in puffs) + '<rect x="-112" y="4" width="230" height="44" rx="22"/></g>')


def flower(x, y, size, colour):
    petals = ''.join(f'<circle cx="{dx}" cy="{dy}" r="6"/>' for dx, dy in ((0, -8), (8, -2), (5, 7), (-5, 7), (-8, -2)))
    return f'<g transform="translate({x} {y}) scale({size})"><g fill="{colour}">{petals}</g><circle r="5" fill="#FFD34D"/></g>'


def stars(chance):
    return ''.join(f'<circle cx="{chance.randrange(1280)}" cy="{chance.randrange(330)}" r="{chance.choice((2, 2.5, 3.5))}" fill="#FFF3C4" opacity="{chance.uniform(.5, 1):.2f}"/>' for _ in range(60))


def details(name):
    chance = random.Random(name)
    if name == 'meadow':
        tufts = ''.join(f'<path d="M{x} {y}q-3-16-9-20q8 3 10 12q1-12 7-17q-2 12-4 25z" fill="#5FB33A"/>' for x, y in ((chance.randrange(20, 1260), chance.randrange(530, 690)) for _ in range(22)))
        return (cloud(230, 130, 1) + cloud(1000, 90, .8) + '<path d="M0 400Q200 300 420 390T860 380T1280 360V470H0Z" fill="#A9E08A" opacity=".8"/>', tufts
                + ''.join(flower(chance.randrange(20, 1260), chance.randrange(540, 690), chance.uniform(.8, 1.4), colour) for colour in ('#fff', '#FF9DB5', '#fff', '#C9A2FF', '#fff', '#FF9DB5', '#FFB35C')))
    if name in WAVES:
        foam = ''.join(f'<path d="M{x} {y}q16-10 32 0t32 0" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity="{.5 if name == "sea" else .22}"/>'
                       for x, y in ((chance.randrange(10, 1200), chance.randrange(525, 700)) for _ in range(18)))
        if name == 'sea':
            return cloud(1020, 130, 1) + cloud(260, 90, .8) + '<path d="M930 436q60-70 150-66t180 66z" fill="#8FD07A"/>', foam
        if name == 'evening':
            return '<circle cx="640" cy="430" r="120" fill="#FFE3A3" opacity=".9"/><circle cx="640" cy="430" r="190" fill="#FFE3A3" opacity=".25"/>' + cloud(250, 170, .9, '#FFD3C2', .5) + cloud(1050, 120, .8, '#FFD3C2', .5), foam
        return stars(chance), foam
    if name == 'starry':
        return stars(chance) + '<path d="M0 400Q200 300 420 390T860 380T1280 360V470H0Z" fill="#2B5A66" opacity=".8"/>', ''
    if name == 'room':
        wall = ''.join(f'<path d="M{x} 0h44v470h-44z" fill="#FFD9A0" opacity=".35"/>' for x in range(20, 1280, 88))
        window = ('<rect x="70" y="70" width="240" height="220" rx="22" fill="#fff"/><rect x="86" y="86" width="208" height="188" rx="12" fill="#9ADBFA"/><path d="M86 220q60-40 110-10t98-6v58a12 12 0 0 1-12 12H98a12 12 0 0 1-12-12z" fill="#8FD07A"/>'
                  '<path d="M184 86h12v188h-12zM86 172h208v12H86z" fill="#fff"/>')
        return wall + window, '<ellipse cx="640" cy="620" rx="430" ry="70" fill="#E8665F" opacity=".55"/><ellipse cx="640" cy="620" rx="350" ry="52" fill="#FFD9A0" opacity=".6"/>'
    flakes = '#fff' if name == 'snow' else '#DDEBF5'
    fall = (''.join(f'<circle cx="{chance.randrange(1280)}" cy="{chance.randrange(460)}" r="{chance.choice((4, 6, 8))}" fill="{flakes}"/>' for _ in range(60)) if name == 'snow' else
            ''.join(f'<path d="M{x} {y}l-9 34" stroke="{flakes}" stroke-width="5" stroke-linecap="round" opacity=".7"/>' for x, y in ((chance.randrange(1280), chance.randrange(460)) for _ in range(60))))
    return cloud(250, 100, 1.1, '#F4F9FF' if name == 'snow' else '#93A6BA', .9) + cloud(1000, 130, 1, '#F4F9FF' if name == 'snow' else '#93A6BA', .9) + fall, ''


def place(name):
    (high, low), (ground, light) = SKIES[name], GROUNDS[name]
    wave = 'M0 {y}' + ''.join(f'q80 {-26 if i % 2 else 26} 160 0' for i in range(8)) + 'V720H0Z'
    edge = wave if name in WAVES else 'M0 {y}Q320 {z} 640 {y}T1280 {y}V720H0Z' if name != 'room' else 'M0 {y}H1280V720H0Z'
    behind, before = details(name)
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="1280" height="720"><defs><linearGradient id="s" x2="0" y2="1"><stop stop-color="{high}"/><stop offset="1" stop-color="{low}"/></linearGradient></defs>'
            f'<path fill="url(#s)" d="M0 0h1280v720H0z"/>{behind}<path fill="{light}" d="{edge.format(y=430, z=380)}"/><path fill="{ground}" d="{edge.format(y=500, z=560)}"/>{before}</svg>\n')
