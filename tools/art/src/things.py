"""Larger things: the honey jar, the gift at a chapter's end, the wreath; and what moves in the air."""
import math
import random
import land
from ui import *


def jar():
    """In three layers, so that the honey between them can rise: it is cut from below."""
    glass = 'M34 62C14 76 6 94 6 116V212C6 242 24 260 54 260H166C196 260 214 242 214 212V116C214 94 206 76 186 62Z'
    c, g = uid('c'), uid('g')
    wave = lambda y, k: 'M0 %sC40 %s 70 %s 110 %sC150 %s 180 %s 222 %sV262H0Z' % tuple(map(f, (y, y - 9 * k, y + 9 * k, y, y - 9 * k, y + 9 * k, y)))
    foam = ''.join(fill(circle(*p), '#FFE9A8', o) for *p, o in ((48, 214, 9, .8), (84, 178, 6, .7), (150, 200, 11, .8), (178, 164, 6, .7), (118, 232, 6, .6), (64, 146, 5, .6), (138, 138, 5, .6), (100, 118, 4, .55)))
    picture('ui/jar_back', 220, 260, '<ellipse cx="114" cy="260" rx="112" ry="16" fill="#7A5A2A" opacity=".28" filter="url(#b3)"/>' + lit(glass, '#DDEFF2', '#9FC6D2', '#F7FDFE', dx=-5, dy=-6), (26, 0, 34, 44))
    picture('ui/jar_honey', 220, 260, '<clipPath id="%s"><path d="%s"/></clipPath><linearGradient id="%s" x1="0" y1="0" x2=".6" y2="1"><stop offset="0" stop-color="#FFD05E"/><stop offset="1" stop-color="#F39A1E"/></linearGradient><g clip-path="url(#%s)">' % (c, glass, g, c) +
            fill(wave(77, 1), '#FFE08A') + fill(wave(82, -1), 'url(#%s)' % g) + foam + '<path d="M210 92C214 100 214 108 214 116V212C214 242 196 260 166 260H54C24 260 6 242 6 212V92" fill="none" stroke="#C9761A" stroke-width="14" opacity=".35" transform="translate(-5 -5)"/></g>')
    lid = rrect(16, 0, 188, 50, 16)
    picture('ui/jar_front', 220, 260, '<path d="%s" fill="none" stroke="#fff" stroke-width="5" opacity=".55"/>' % glass + glint('M27 112V186', 13, .85) + glint('M27 208V212', 13, .7) +
            lit(rrect(28, 42, 164, 24, 11), '#C9E3EA', '#93BCCB', '#F2FBFD') + shadow(lid, 3, .2) +
            L(lid, CORAL, dx=-4, dy=-6, extra=''.join(line('M%s 10V44' % (16 + i), CORAL[1], 4, .38) for i in range(22, 180, 24))), (1, 1, 1, 3))


def gift():
    """The box from behind, what springs out of it, its front; the lid flies off."""
    w, h, b = 236, 136, 34
    picture('ui/gift_inside', w, h + b, '<g transform="translate(0 %s)">' % b + '<ellipse cx="123" cy="136" rx="130" ry="13" fill="#7A5A2A" opacity=".32" filter="url(#b3)"/>' +
            fill('M0 2L20 -34H216L236 2Z', '#9C3E50') + fill('M40 2L48 -22H188L196 2Z', '#FFD98A', .92, 'filter="url(#b2)"') +
            line('M20 -34H216', ROSE[2], 5) + line('M2 0L20 -34', ROSE[0], 5) + line('M234 0L216 -34', ROSE[1], 5) + '</g>', (36, 4, 46, 42))
    front = 'M0 0H236V116A20 20 0 0 1 216 136H20A20 20 0 0 1 0 116Z'
    picture('ui/gift_front', w, h, L(front, ROSE, dx=-6, dy=-7) + fill('M91 0H145V136H91Z', AMB[1]) + fill('M91 0H139V129H91Z', HONEY[0]) +
            line('M2 1H234', '#FCD6CF', 5) + line('M93 1H143', HONEY[2], 5) + glint('M20 26V84', 9, .5), (1, 2, 1, 1))
    lid = rrect(0, 0, 252, 48, 15)
    bow = 'M-2 -14C-42 -10 -78 -22 -76 -52C-74 -78 -40 -80 -20 -58C-8 -44 -3 -30 -2 -14Z'
    hole = 'M-14 -20C-40 -18 -60 -28 -58 -46C-56 -60 -38 -60 -26 -46C-18 -38 -15 -30 -14 -20Z'
    at = 'transform="translate(126 %s)"' % 78
    picture('ui/gift_lid', 252, 112, '<g transform="translate(0 64)">' + shadow(lid, 7, .28) + '</g><g %s>' % at +
            ''.join(L(d, HONEY, extra=fill(e, AMB[1])) for d, e in ((bow, hole), (mirror(bow, 0), mirror(hole, 0)))) +
            L(rrect(-126, -14, 252, 48, 15), ROSE, dx=-5, dy=-7) + fill('M-28 -14H28V34H-28Z', AMB[1]) + fill('M-28 -14H23V27H-28Z', HONEY[0]) + L(rrect(-17, -34, 34, 28, 11), HONEY) + glint('M-108 -1H-66', 6, .5) + '</g>', (10, 0, 16, 20))


def leafpath(x, y, a, n, w):
    """A leaf from its root at x, y, a degrees from the right, n long."""
    c, q = math.cos(math.radians(a)), math.sin(math.radians(a))
    at = lambda u, v: '%.2f %.2f' % (x + u * c - v * q, y + u * q + v * c)
    return 'M%sC%s %s %sC%s %s %sZ' % (at(0, 0), at(n * .2, -w * .62), at(n * .72, -w * .6), at(n, 0), at(n * .72, w * .6), at(n * .2, w * .62), at(0, 0))


def wreath():
    """Two branches from a small bouquet below; the result stands in their middle, 150 from the top."""
    cx, cy, r, s = 150, 150, 120, ''
    for side in (-1, 1):
        at = lambda a: (cx + side * r * math.sin(math.radians(a)), cy + r * math.cos(math.radians(a)))
        along = lambda a: math.degrees(math.atan2(-math.sin(math.radians(a)), side * math.cos(math.radians(a))))
        s += line(smooth([at(a) for a in range(4, 158, 7)]), '#4A8A63', 5)
        for a in range(16, 160, 13):
            n = 50 - a * .11
            s += lit(leafpath(*at(a), along(a) + side * 38, n, n * .52), '#58AE74', '#2F7F58', '#97D49A', dx=-1.6, dy=-2)
            s += lit(leafpath(*at(a + 6), along(a) - side * 38, n * .82, n * .52), '#83C58C', '#4A9A6A', '#BFE8B4', dx=-1.6, dy=-2)
        s += lit(leafpath(*at(160), along(160), 32, 17), '#83C58C', '#4A9A6A', '#BFE8B4', dx=-1.6, dy=-2)
    picture('ui/wreath', 300, 300, s + land.daisy(cx - 40, cy + r - 4, 19, '#FFD9DC') + land.daisy(cx + 42, cy + r - 2, 17, '#FFFFFF') + land.daisy(cx, cy + r + 3, 26, '#FFFFFF'), (4, 4, 4, 8))


def around(r, radius, degrees):
    """A point of a round picture, clockwise from its top."""
    return r + radius * math.sin(math.radians(degrees)), r - radius * math.cos(math.radians(degrees))


def lucky_wheel():
    """In layers: only the face turns. The light and the shade of the rim stay where they are."""
    r, k = 228, 200
    picture('ui/spin_rim', 2 * r, 2 * r + 9, shadow(circle(r, r + 4.5, r), 12, .34) + puck(r, r + 4.5, r, 9, 4, **own('#4A4F9E')) +
            '<circle cx="%s" cy="%s" r="%s" fill="#2F3273"/>' % (r, r, k + 5), LARGE)
    s = ''
    for i, c in enumerate((HONEY[0], CREAM[2], '#2E8A90', CREAM[2], '#C95235', CREAM[2], '#5A60B4', CREAM[2])):
        s += fill('M%s %sL%s %sA%s %s 0 0 1 %s %sZ' % tuple(map(f, (k, k, *around(k, k, 45 * i), k, k, *around(k, k, 45 * i + 45)))), c)
    s += ''.join(line('M%s %sL%s %s' % tuple(map(f, (k, k, *around(k, k - 2, 45 * i)))), '#FFFDF6', 4) for i in range(8))
    pegs = [around(k, k - 13, 45 * i) for i in range(8)]
    picture('ui/spin_face', 2 * k, 2 * k, s + ''.join(fill(circle(*peg, 7.5), '#B98A3E') + fill(circle(*peg, 6), '#FFF3D2') for peg in pegs))
    g, c = uid('g'), uid('c')
    picture('ui/spin_light', 2 * k, 2 * k, '<linearGradient id="%s" x1=".15" y1=".05" x2=".85" y2=".95"><stop offset="0" stop-color="#fff" stop-opacity=".26"/><stop offset=".45" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#1B2440" stop-opacity=".12"/></linearGradient>' % g +
            fill(circle(k, k, k), 'url(#%s)' % g) + '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)"><path d="%s" fill="none" stroke="#1B2440" stroke-width="14" opacity=".3" filter="url(#b2)" transform="translate(2 4)"/></g>' % (c, circle(k, k, k), c, circle(k, k, k + 5)))
    picture('ui/spin_hub', 92, 100, shadow(circle(46, 50, 46), 6, .34) + puck(46, 50, 46, 8, 3, face=(HONEY[2], HONEY[0]), under=AMB[1], light='#FFF1C4') +
            '<g transform="translate(19 19) scale(.54)">%s</g>' % fill('M50 4C54 34 66 46 96 50C66 54 54 66 50 96C46 66 34 54 4 50C34 46 46 34 50 4Z', '#FFF8E4'), MIDDLE)
    d = 'M34 86C22 68 6 50 6 28C6 10 18 4 34 4C50 4 62 10 62 28C62 50 46 68 34 86Z'
    picture('ui/spin_pointer', 68, 90, shadow(d, 6, .4) + fill(d, CORAL[1], 1, 'transform="translate(0 5)"') + L(d, CORAL, dx=-2.6, dy=-3.4) +
            L(circle(34, 28, 13), ('#FFF6E3', '#DDBF8F', '#FFFDF7'), dx=-1.5, dy=-2) + glint('M15 32C14 21 18 14 26 12', 4.5, .6), MIDDLE)


# ---- in the air ------------------------------------------------------------------
def soft(x, y, r, stops, c='#fff'):
    g = uid('g')
    return ('<radialGradient id="%s" cx="%s" cy="%s" r="%s" gradientUnits="userSpaceOnUse">%s</radialGradient>' % (
        g, f(x), f(y), f(r), ''.join('<stop offset="%s" stop-color="%s" stop-opacity="%s"/>' % (f(a), c, f(o)) for a, o in stops)) + fill(circle(x, y, r), 'url(#%s)' % g))


def light():
    """White, to be tinted; light fades without an edge."""
    picture('effects/glow', 200, 200, soft(100, 100, 100, ((0, .95), (.35, .43), (.7, .1), (1, 0))))
    picture('effects/dot', 32, 32, soft(16, 16, 16, ((0, 1), (.3, .9), (.5, .35), (1, 0))))
    picture('effects/spark', 64, 64, soft(32, 32, 32, ((0, .5), (.4, .12), (1, 0))) + fill('M32 0C33.4 25 39 30.6 64 32C39 33.4 33.4 39 32 64C30.6 39 25 33.4 0 32C25 30.6 30.6 25 32 0Z', '#fff'))
    picture('effects/shade', 120, 16, '<ellipse cx="60" cy="8" rx="52" ry="5" fill="#7A5A2A" opacity=".4" filter="url(#b1)"/>')
    g, r = uid('g'), 330
    at = lambda a: '%s %s' % (f(r + r * math.sin(math.radians(a))), f(r - r * math.cos(math.radians(a))))
    fan = lambda rays: ''.join(fill('M%s %sL%sL%sZ' % (r, r, at(a - w), at(a + w)), 'url(#%s)' % g) for a, w in rays)
    fade = '<radialGradient id="%s" cx="%s" cy="%s" r="%s" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#fff" stop-opacity=".95"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>' % (g, r, r, r)
    picture('effects/rays_up', 2 * r, r, fade + fan(((-62, 5), (-40, 7), (-18, 6), (4, 8), (27, 6), (48, 7), (67, 4))))
    picture('effects/rays', 2 * r, 2 * r, fade + fan((a, w) for a, w in zip(range(0, 360, 24), (7, 5, 8, 4, 6, 8, 5, 7, 4, 8, 6, 5, 7, 6, 4))))
    g = uid('g')
    picture('effects/trail', 200, 40, '<linearGradient id="%s"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#fff" stop-opacity=".85"/></linearGradient>' % g +
            fill('M0 20C70 17 130 10 200 3V37C130 30 70 23 0 20Z', 'url(#%s)' % g, 1, 'filter="url(#b1)"'))


def air():
    for name, c, shade in (('rose', '#F9C6C9', '#E58F9B'), ('white', '#FFFFFF', '#D7D4E6'), ('green', '#8CCB93', '#4C9A6C'), ('gold', '#FFD77A', '#EBA12C'), ('violet', '#C9B4EA', '#9478C8')):
        picture('effects/petal_' + name, 24, 32, lit('M12 2C22 7 23 21 12 29C3 21 2 8 12 2Z', c, shade, dx=-2.4, dy=-2))
    # Grey, to be tinted.
    for name, d in (('strip', 'M3 3H13V29H3Z'), ('round', circle(11, 11, 9)), ('curl', 'M4 6C12 0 20 4 18 12C16 19 8 18 8 25C8 31 15 33 21 29L24 34C14 41 2 36 2 25C2 15 12 15 12 11C12 9 9 9 7 11Z')):
        w, h = {'strip': (16, 32), 'round': (22, 22), 'curl': (26, 40)}[name]
        picture('effects/confetti_' + name, w, h, lit(d, '#F2F2F2', '#B4B4B4', '#FFFFFF', dx=-2, dy=-2))
    arms = ''.join(turn(line('M30 30V5M30 13L23 7M30 13L37 7M30 21L24.5 16.5M30 21L35.5 16.5', '#fff', 3.4), a, 30, 30) for a in range(0, 360, 60))
    picture('effects/snowflake', 60, 60, arms)
    picture('effects/leaf', 44, 44, lit(leafpath(4, 40, -45, 50, 24), *LEAF, dx=-2, dy=-2.5, extra=line('M4 40L36 8', LEAF[1], 2, .7)))
    for i, (w, masses) in enumerate((
            (200, ((19, 30, -26), (30, 78, -46), (38, 142, -34), (20, 172, -22), (17, 194, 0))), (240, ((16, 26, -14), (24, 62, -32), (34, 120, -52), (28, 168, -40), (22, 206, -20), (15, 234, 0))),
            (150, ((15, 24, -18), (24, 66, -36), (26, 110, -28), (16, 144, 0))), (280, ((18, 30, -18), (30, 76, -42), (24, 116, -46), (36, 178, -50), (26, 222, -30), (24, 272, 0))))):
        h = 90
        d = 'M6 %s' % h + ''.join('A%s %s 0 0 1 %s %s' % (r, r, x, h + y) for r, x, y in masses) + 'Z'
        g = uid('g')
        picture('effects/cloud_%d' % (i + 1), w, h, '<linearGradient id="%s" x1="0" y1="0" x2=".1" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".85"/><stop offset="1" stop-color="#fff" stop-opacity=".05"/></linearGradient>' % g + fill(d, 'url(#%s)' % g))
    # A far bird, white to be tinted, its wings up, level and down.
    for i, d in enumerate(('M32 30C28 18 18 8 4 4C16 14 22 26 28 34C30 37 34 37 36 34C42 26 48 14 60 4C46 8 36 18 32 30Z',
                           'M32 27C26 18 14 14 2 18C14 20 22 26 28 32C30 35 34 35 36 32C42 26 50 20 62 18C50 14 38 18 32 27Z',
                           'M32 24C26 18 14 20 6 34C14 27 22 26 28 30C30 32 34 32 36 30C42 26 50 27 58 34C50 20 38 18 32 24Z')):
        picture('effects/bird_%d' % (i + 1), 64, 40, fill(d, '#fff'))
    # Eight leaves that go round while the game waits.
    ring = ''.join(fill(leafpath(40, 26, -90, 24, 13), '#fff', .25 + .75 * i / 7, 'transform="rotate(%s 40 40)"' % (45 * i)) for i in range(8))
    picture('ui/spinner', 80, 80, ring)
    rings = ''.join('<ellipse cx="80" cy="24" rx="%s" ry="%s" fill="none" stroke="#fff" stroke-width="%s" opacity="%s"/>' % q for q in ((76, 21, 3, .5), (52, 14, 2.6, .7), (26, 7, 2.2, .9)))
    picture('effects/ripple', 160, 48, rings)
    g = uid('g')
    picture('effects/god_ray', 160, 480, '<linearGradient id="%s" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".6"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>' % g +
            fill('M60 24H96L140 470H20Z', 'url(#%s)' % g, 1, 'filter="url(#b3)"'))
    # Runs over the face of a main button, 116 high.
    g = uid('g')
    picture('effects/glint', 96, 104, '<linearGradient id="%s" x1="36" y1="0" x2="89.6" y2="18.5" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset=".5" stop-color="#fff" stop-opacity=".26"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>' % g +
            fill('M36 0H96L60 104H0Z', 'url(#%s)' % g))


def arrow():
    """The target's arrow, flying to the right."""
    feather = lambda y: 'M4 15L14 %sL40 %sL50 15Z' % (f(15 + y), f(15 + y * .92))
    picture('effects/arrow', 130, 30, line('M12 16H104', BARK[1], 6.5) + line('M12 14.4H104', BARK[2], 3) +
            L(feather(-13), LEAF, dx=-1.5, dy=-2) + L(feather(13), (LEAF[1], '#236544', LEAF[0]), dx=-1.5, dy=-2) + line('M10 15H46', BARK[0], 3.4) +
            lit('M129 15L97 2L104 15L97 28Z', CORAL[0], CORAL[1], CORAL[2], dx=-2, dy=-3) + glint('M104 7L118 12.5', 2.4, .8), (3, 3, 3, 3))


NIGHTS = (('#4B5CB4', '#2A3575'), ('#7B57A6', '#452F70'), ('#3A7F9C', '#1F4A68'), ('#A85C84', '#5F3158'))


def packs():
    """The face of a pack's starred letters, and the skies on which its constellations stand."""
    g = uid('g')
    picture('ui/starred_face', 90, 95, '<radialGradient id="%s" cx=".35" cy=".3" r=".8"><stop offset="0" stop-color="#FFDC85"/><stop offset="1" stop-color="#FFC23D"/></radialGradient>' % g +
            fill(circle(45, 45, 38.5), 'url(#%s)' % g) + use('star', 76, 12.5, 38), (12, 12, 12, 16))
    for i, night in enumerate(NIGHTS):
        r, g = random.Random(i), uid('g')
        s = puck(50, 50, 48, 4, 2, face=('#FFFDF8', '#F4E6CC'), under='#D0BB95', light='#FFFFFF')
        s += '<radialGradient id="%s" cx=".35" cy=".28" r=".85"><stop offset="0" stop-color="%s"/><stop offset="1" stop-color="%s"/></radialGradient>' % (g, *night) + fill(circle(50, 48, 42.5), night[1]) + fill(circle(50, 48.8, 41.7), 'url(#%s)' % g)
        for _ in range(26):
            a, b = r.random() * 6.283, 40 * math.sqrt(r.random())
            s += fill(circle(50 + b * math.cos(a), 48 + b * math.sin(a), .5 + r.random() * .6), '#fff', .35 + r.random() * .4)
        picture('ui/night_%d' % (i + 1), 100, 100, s, (2,) * 4)


def draw():
    for part in (jar, gift, wreath, lucky_wheel, light, air, arrow, packs):
        part()
