"""Writes the pictures of assets/ as SVG: python3 tools/art/src/draw.py [part ...]."""
import sys
import announced
import avatars
import butterflies
import games
import land
import months
import offers
import things
import ui
from goods import ICONS
from kit import SHADOW, fill, line, lit, mix, mul
from picture import NONE, picture


def icons():
    for name, body in ICONS.items():
        picture('icons/' + name.replace('-', '_'), 100, 100, body, NONE)
    picture('icons/coin_on_color', 100, 100, '<circle cx="50" cy="50" r="49" fill="#FFF3D2"/>' + ICONS['coin'], NONE)


def logo():
    """The name in thick paper; its v is a sprout."""
    c = '#2F5597'
    d = ('M8 -4H86M47 -4V122M98 36V122M98 80C99 54 112 37 131 38M155 81H231A38.5 44 0 1 0 220 110M269 -8V122'
         'M492 79A38 44 0 1 1 416 79A38 44 0 1 1 492 79ZM493 36V122M531 36V122M531 80C532 22 594 22 594 80V122')
    l1 = 'M341 135C306 124 288 84 297 28C334 38 354 82 341 135Z'
    l2 = 'M340 135C330 80 352 32 396 14C407 70 386 122 340 135Z'
    st = lambda col, w2, t='': line(d, col, w2, 1, t)
    s = '<g transform="translate(4 14)" opacity=".34" filter="url(#b2)">%s%s</g>' % (st(SHADOW, 24), fill(l1 + l2, SHADOW))
    s += st(mul(c, .62), 24, 'transform="translate(0 8)"') + st(mul(c, .62), 24, 'transform="translate(0 4)"')
    s += st(mix(c, '#FFFFFF', .45), 24) + st(c, 21.6, 'transform="translate(.8 1.2)"')
    for q, (b0, b1, b2) in ((l1, ('#4FA86E', '#2A7A54', '#98D79C')), (l2, ('#7CC487', '#3F9567', '#C6ECB8'))):
        s += fill(q, mul(b1, .72), 1, 'transform="translate(0 8)"') + fill(q, mul(b1, .72), 1, 'transform="translate(0 4)"') + lit(q, b0, b1, b2, dx=-3.5, dy=-4)
    s += line('M336 120C331 94 320 68 308 50', '#2A7A54', 3.4, .55) + line('M347 120C352 90 364 62 384 40', '#3F9567', 3.4, .6)
    picture('logo', 600, 164, '<g transform="translate(0 16)">%s</g>' % s, (16, 4, 18, 16))


def landscapes():
    """Shown at the bottom centre: the middle 640 are always seen, the rest on wide and tall screens."""
    for place in (land.dawn, land.lake, land.home):
        picture('landscapes/' + place.__name__, 860, 1400, '<g transform="translate(110 262)">%s</g>' % place(), NONE)


PARTS = {'icons': icons, 'ui': ui.draw, 'things': things.draw, 'offers': offers.draw, 'games': games.draw, 'months': months.draw, 'avatars': avatars.draw, 'announced': announced.draw, 'butterflies': butterflies.draw, 'logo': logo, 'landscapes': landscapes}

if __name__ == '__main__':
    for name in sys.argv[1:] or PARTS:
        PARTS[name]()
