"""Our other games: a small picture and a page for each."""
import math
from avatars import eyes, pair
from icons import *
from picture import NONE, picture

INK = '#3B3A4A'
STROKES = {'A': 'M-8 11L0 -11L8 11M-5 4H5', 'O': 'M0 -11A9 11 0 1 1 -.1 -11', 'R': 'M-7 11V-11H1A6 6 0 0 1 1 1H-7M0 1L7 11', 'W': 'M-11 -11L-6 11L0 -5L6 11L11 -11',
           '1': 'M-4 -7L1 -11V11', '2': 'M-6 -6A6.4 6.4 0 1 1 5 -1L-7 11H7', '3': 'M-6 -9A6 5.4 0 1 1 0 0A6 5.6 0 1 1 -7 8', '?': 'M-6 -6A6.4 6.4 0 1 1 3 1C0 3 0 4 0 6M0 11.5V11.6'}


def sign(ch, x, y, k=1., c=INK, w=5.4):
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(float(x)), f(float(y)), f(float(k)), line(STROKES[ch], c, w))


def tile(x, y, n, c, ch='', ink=INK, turned=0):
    """A thick square piece, n wide."""
    r = n * .22
    return '<g transform="translate(%s %s) rotate(%s)">%s</g>' % (f(float(x)), f(float(y)), f(float(turned)), (
        fill(rrect(-n / 2, -n / 2 + n * .09, n, n, r), mul(c[1], .8)) + L(rrect(-n / 2, -n / 2, n, n, r), c, dx=-1.2, dy=-1.6) + (sign(ch, 0, 0, n / 38., ink) if ch else '')))


def words():
    return tile(32, 34, 31, CREAM, 'W') + tile(32, 67, 31, HONEY, 'O') + tile(65, 67, 31, CREAM, 'R')


def letters():
    return (tile(45, 54, 62, CREAM, 'A') + '<g transform="translate(76 33) rotate(38)">%s</g>' % (
        L(rrect(-6, -30, 12, 44, 2), HONEY) + fill('M-6 14L0 27L6 14Z', CREAM[0]) + fill('M-2 22.6L0 27L2 22.6Z', INK) + L(rrect(-6, -35, 12, 9, 3), ROSE)))


def tiles():
    leaf = 'M-9 9C-11 -4 -2 -11 10 -10C11 2 4 11 -9 9Z'
    flower = ''.join(fill(circle(6.4 * math.cos(a), 6.4 * math.sin(a), 4.6), ROSE[0]) for a in (i * math.pi / 2.5 for i in range(5))) + fill(circle(0, 0, 4), HONEY[0])
    at = lambda x, y, s, k=1: '<g transform="translate(%s %s) scale(%s)">%s</g>' % (x, y, k, s)
    return (tile(34, 62, 34, CREAM) + at(34, 62, L(leaf, LEAF, dx=-1, dy=-1)) + tile(69, 62, 34, CREAM) + at(69, 62, L(leaf, TEAL, dx=-1, dy=-1), -1) +
            tile(51.5, 36, 34, CREAM) + at(51.5, 36, flower, 1.1))


def numbers():
    return tile(34, 35, 31, CORAL, '1', '#fff') + tile(67, 35, 31, HONEY, '2') + tile(34, 68, 31, TEAL, '3', '#fff') + tile(70, 70, 31, INDIGO, '2', '#fff', 12)


def pictures():
    c = uid('c')
    d = rrect(18, 22, 64, 56, 9)
    knob = lambda x, y: circle(x, y, 5.4)
    return (fill(rrect(18, 27, 64, 56, 9), '#2B2A4A', .35) + '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">' % (c, d, c) + fill(d, '#FFD9A8') + fill(circle(64, 38, 9), '#FFF6DC') +
            L('M10 62C28 40 40 44 54 58C66 48 78 50 92 60V90H10Z', SKY) + L('M10 74C30 62 48 66 60 72C72 66 84 70 92 74V90H10Z', LEAF) +
            line('M50 22V42M50 58V78M18 50H42M58 50H82', '#FFFDF6', 3) + '</g>' + fill(knob(50, 50) + rrect(48.5, 40, 3, 20, 1), '#FFFDF6', .95) + '<path d="%s" fill="none" stroke="#FFFDF6" stroke-width="4"/>' % d)


def quiz():
    head = 'M50 90C41 89 21 79 20 64C21 50 34 43 50 43C66 43 79 50 80 64C79 79 59 89 50 90Z'
    return (pair('M25 56C10 40 8 22 13 10C27 14 40 28 44 46Z', CREAM, extra=fill('M25 46C17 34 15 25 17 18C26 23 33 32 36 42Z', ROSE[0])) +
            L(head, CREAM, extra=fill('M14 66C30 62 43 68 50 78C57 68 70 62 86 66V92H14Z', '#FFFDF6')) + eyes(63, 13) + fill(circle(50, 80, 5, 4), DARK) + tile(50, 23, 27, HONEY, '?'))


def blocks():
    n = 19.5
    spots = ((0, 0, CORAL), (1, 0, CORAL), (1, 1, CORAL), (2, 0, TEAL), (0, 1, HONEY), (0, 2, HONEY), (1, 2, HONEY), (2, 1, TEAL), (2, 2, TEAL))
    return ''.join(tile(30 + i * (n + .8), 34 + j * (n + .8), n, c) for i, j, c in spots if (i, j) != (2, 0)) + tile(76, 21, n, TEAL, turned=16)


# The order in which the game shows them, each with the colours of its ground.
GAMES = (('PromoApp1', words, ('#5D8FD6', '#2F5C9E')), ('PromoApp2', letters, ('#6FBF86', '#2F8154')), ('PromoApp4', tiles, ('#C98BD6', '#7A4E98')),
         ('PromoApp6', numbers, ('#FFE0A3', '#E9A23C')), ('PromoApp7', pictures, ('#F4A28A', '#BE5334')), ('PromoApp8', quiz, ('#63BFC0', '#2C7A80')), ('PromoApp9', blocks, ('#8A8FDC', '#454A96')))


def ground(w, h, colors):
    g = uid('g')
    return '<radialGradient id="%s" cx="%s" cy="%s" r="%s" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="%s"/><stop offset="1" stop-color="%s"/></radialGradient>' % (
        g, f(w * .4), f(h * .34), f(max(w, h) * .72), *colors), 'url(#%s)' % g


def draw():
    for name, motif, colors in GAMES:
        light, paint = ground(100, 100, colors)
        d = rrect(2, 2, 96, 96, 24)
        small = {'PromoApp4': 'PromoApp4_and', 'PromoApp6': 'PromoApp6_AND'}.get(name, name)
        picture('games/install_' + small, 100, 100, light + fill(d, paint) + motif() + '<path d="%s" fill="none" stroke="#fff" stroke-width="2.4" opacity=".5"/>' % rrect(3.2, 3.2, 93.6, 93.6, 23), NONE)
        w, h = 496, 330
        c = uid('c')
        light, paint = ground(w, h, colors)
        fan = ''.join(fill('M248 140L%s %sL%s %sZ' % tuple(map(f, (248 + 480 * math.cos(a - .1), 140 + 480 * math.sin(a - .1), 248 + 480 * math.cos(a + .1), 140 + 480 * math.sin(a + .1)))), '#fff', .1)
                      for a in (i * math.pi / 7 for i in range(14)))
        hills = fill('M-10 250C80 214 170 224 250 248C330 220 420 216 510 244V340H-10Z', colors[1], .5) + fill('M-10 288C110 258 220 272 300 284C380 268 450 270 510 282V340H-10Z', colors[1], .8)
        picture('games/' + name, w, h, light + '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">' % (c, rrect(0, 0, w, h, 22), c) + fill(rrect(0, 0, w, h, 22), paint) + fan + hills +
                '<ellipse cx="252" cy="262" rx="118" ry="12" fill="#1B2440" opacity=".3" filter="url(#b2)"/><g transform="translate(117 8) scale(2.62)">%s</g></g>' % motif())
