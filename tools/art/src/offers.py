"""What is sold, and what it is sold on: piggy bank, ticket, seals, cards, grounds, chest."""
import math, random
from goods import *
from things import soft
from ui import *

CORAL_SEAL = '#C95235'


def at(x, y, r, a):
    """a degrees clockwise from the top."""
    return x + r * math.sin(math.radians(a)), y - r * math.cos(math.radians(a))


# ---- the piggy bank ----------------------------------------------------------------------
PIG = 'M52 24C74 24 91 38 91 56C91 74 74 84 52 84C40 84 30 80 23 73C19 70 15 69 11 68C7 66 6 62 6 57C6 51 8 48 13 47C16 45 17 43 19 40C20 33 18 26 20 22C26 20 33 24 37 27C42 25 47 24 52 24Z'
PINK, DEEP = ('#F4A5A3', '#CF6A74', '#FDD3CC'), '#A84A58'


def heap(x, y, r, level, seed=3):
    """Coins behind a round window, as high as level (0 to 1)."""
    q = random.Random(seed)
    top = y + r - 2 * r * level
    s, row_y, n = '', top + 5, 0
    while row_y < y + r + 8:
        for i in range(9):
            cx = x - r + i * r / 4. + (r / 8. if n % 2 else 0) + q.uniform(-1.2, 1.2)
            lift = 0 if level > .95 else (1 - ((cx - x) / r) ** 2) * 5
            s += small_coin(cx, row_y - lift + q.uniform(-1, 1), 5.6, q.choice((1, .9, .72)))
        row_y += 5.4
        n += 1
    return s


def piggy():
    x, y, r = 59.5, 54.5, 22.5
    for n, level in (('1', .42), ('2', .72), ('3', 1.05)):
        full = n == '3'
        g, c = uid('g'), uid('c')
        b = line('M88 50C98 48 98 37 91.5 37C86 38 88 46 96 45', PINK[1], 3.6)
        b += L(rrect(29, 73, 14, 20, 6), PINK, dx=-1.6, dy=-2) + L(rrect(64, 73, 14, 20, 6), PINK, dx=-1.6, dy=-2)
        b += fill(rrect(29, 88, 14, 5, 2.4), DEEP, .8) + fill(rrect(64, 88, 14, 5, 2.4), DEEP, .8)
        b += L(PIG, PINK, dx=-2, dy=-2.6) + fill(rrect(45, 26.8, 27, 5.2, 2.6), DEEP)
        if full:   # It no longer closes: coins look out of the slot.
            k = uid('c')
            b += '<clipPath id="%s"><path d="M40 0H80V29.6H40Z"/></clipPath><g clip-path="url(#%s)">%s</g>' % (k, k, small_coin(52.5, 25, 6.6) + small_coin(65, 24.6, 6.6) + small_coin(58.6, 21.5, 7.8))
        b += L('M21 24C28 22 36 26 38 34C34 40 27 40 22 36Z', ('#E98488', '#CF6A74', '#F5A7A4'), dx=-1.4, dy=-1.8)
        # the window
        b += fill(circle(x, y + .6, r + 3.4), PINK[1]) + fill(circle(x - .5, y - .4, r + 3), '#FFE3DC') + '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">' % (c, circle(x, y, r), c)
        b += '<linearGradient id="%s" x1="0" y1="0" x2=".6" y2="1"><stop offset="0" stop-color="#8E4A58"/><stop offset="1" stop-color="#6E3444"/></linearGradient>' % g + fill(circle(x, y, r), 'url(#%s)' % g) + heap(x, y, r, level)
        b += '<path d="%s" fill="none" stroke="#4A1F30" stroke-width="5" opacity=".35" filter="url(#b1)" transform="translate(.6 1.4)"/></g>' % circle(x, y, r + 1)
        b += glint('M%s %sC%s %s %s %s %s %s' % tuple(map(f, (x - 17, y - 2, x - 16, y - 9.5, x - 11.5, y - 14.5, x - 6, y - 17))), 3.4, .85) + fill(circle(x - 1, y - 18.2, 1.7), '#fff', .85)
        # the face
        if full:
            b += line('M22.5 50C24 46.4 29 46.4 30.6 50', DARK, 2.2)
        else:
            b += eye(26.5, 49, 3.5)
        b += L(circle(11, 58, 7.2, 8.8), ('#F7B0AC', '#D97780', '#FFD5CE'), dx=-1.2, dy=-1.4) + fill(circle(9.2, 57, 1.5, 2.5), DEEP) + fill(circle(13.6, 57, 1.5, 2.5), DEEP)
        b += fill(circle(28.5, 58.5, 4.2), '#E86F78', .5) + line('M18 66C20 68.6 23.5 69 26 67.4', DEEP, 1.7, .9) + glint('M80 42C83.5 45.5 85.5 49.5 86 54', 2.6, .5)
        picture('ui/piggy_' + n, 300, 270, '<ellipse cx="160" cy="263" rx="124" ry="10" fill="#7A5A2A" opacity=".34" filter="url(#b2)"/><g transform="translate(0 -18) scale(3)">%s</g>' % b, (6, 24, 10, 18))
    picture('ui/piggy_broken', 300, 270, '<ellipse cx="150" cy="263" rx="130" ry="10" fill="#7A5A2A" opacity=".34" filter="url(#b2)"/><g transform="translate(17 15) scale(2.64)">%s</g>' % broken(b), (6, 24, 10, 18))


def broken(pig):
    """Two halves that lean away from each other, and coins between them."""
    crack = '50 -10L46 34 54 44 47 56 55 68 48 80 52 110'
    whole = uid('p')
    out = '<defs><g id="%s">%s</g></defs>' % (whole, pig)
    for side, motion in ((-30, 'translate(-5 0) rotate(-10 30 93)'), (130, 'translate(5 0) rotate(10 72 93)')):
        half = uid('c')
        out += '<clipPath id="%s"><path d="M%s -10L%sL%s 110Z"/></clipPath><g transform="%s"><g clip-path="url(#%s)"><use href="#%s"/></g></g>' % (half, side, crack, side, motion, half, whole)
    for x, y, r in ((44, 86, 6), (58, 87, 6.4), (51, 83, 6.6), (36, 91, 5.6), (66, 91.5, 5.6), (47, 91, 6.4), (56, 92, 6)):
        out += small_coin(x, y, r)
    return out


def ticket():
    """Its prize lies in the window, under a cover that is rubbed off."""
    w, h = 448, 172
    d = 'M18 0H%sA18 18 0 0 1 %s 18V%sA13 13 0 0 0 %s %sV%sA18 18 0 0 1 %s %sH18A18 18 0 0 1 0 %sV%sA13 13 0 0 0 0 %sV18A18 18 0 0 1 18 0Z' % tuple(map(f, (
        w - 18, w, h / 2 - 13, w, h / 2 + 13, h - 18, w - 18, h, h - 18, h / 2 + 13, h / 2 - 13)))
    picture('ui/ticket', w, h + 5, shadow(d, 6, .26) + fill(d, mul(PLUM[1], .8), 1, 'transform="translate(0 5)"') + L(d, PLUM, dx=-2, dy=-2.6) +
            fill(rrect(20, 15, w - 40, h - 32, 14), mul(PLUM[1], .86)) + fill(rrect(22, 18, w - 44, h - 36, 12), '#FFF3DC') +
            soft(w / 2, h / 2, 66, ((0, .9), (.5, .45), (1, 0)), '#FFD27A'), MIDDLE)
    w, h = w - 44, h - 36
    g, c = uid('g'), uid('c')
    stars = ''.join('<g transform="translate(%s %s) scale(.2) translate(-50 -50)">%s</g>' % (22 + i * 44 + (22 if j % 2 else 0), 14 + j * 36, fill('M50 4C54 34 66 46 96 50C66 54 54 66 50 96C46 66 34 54 4 50C34 46 46 34 50 4Z', '#FFFFFF', .55))
                    for i in range(10) for j in range(4))
    picture('ui/ticket_cover', w, h, '<linearGradient id="%s" x1="0" y1="0" x2="1" y2=".6"><stop offset="0" stop-color="#E9EEF5"/><stop offset=".35" stop-color="#C3CCDA"/><stop offset=".55" stop-color="#DDE4ED"/><stop offset="1" stop-color="#A9B5C6"/></linearGradient><clipPath id="%s"><path d="%s"/></clipPath>' % (g, c, rrect(0, 0, w, h, 12)) +
            fill(rrect(0, 0, w, h, 12), 'url(#%s)' % g) + '<g clip-path="url(#%s)">%s</g>' % (c, stars) + line('M14 2.2H%s' % (w - 14), '#fff', 2, .8))


def seal_path(r, n=14, k=.075):
    """Scalloped edge."""
    pts = [at(r, r, r, 360. * i / n) for i in range(n)]
    d = 'M%s %s' % tuple(map(f, pts[0]))
    q = 2 * r * math.sin(math.pi / n) * .54
    for p in pts[1:] + pts[:1]:
        d += 'A%s %s 0 0 1 %s %s' % tuple(map(f, (q, q, *p)))
    return d + 'Z'


def seals():
    d, c = seal_path(52), CORAL_SEAL
    picture('ui/seal', 104, 108, shadow(d, 3, .3) + fill(d, mul(c, .66), 1, 'transform="translate(0 4)"') + fill(d, mix(c, '#FFFFFF', .4)) + fill(d, c, 1, 'transform="translate(2 2.6) scale(.972)"'), (8, 8, 10, 12))


GOLD = dict(face=('#FFEDBE', '#FFD98C'), under='#D09A3C', light='#FFF9E6')


GOLD = dict(face=('#FFEDBE', '#FFD98C'), under='#D09A3C', light='#FFF9E6')


def cards():
    picture('ui/card_gold', 140, 110, shadow(rrect(0, 0, 140, 110, 22), 6, .26) + slab(0, 0, 140, 110, 22, 6, 3, **GOLD), MIDDLE, (36, 28, 36, 42))
    picture('ui/well', 100, 56, fill(rrect(0, 0, 100, 56, 28), mix(GROOVE, '#8A6A3A', .28)) + fill(rrect(0, 2.5, 100, 53.5, 28), '#F1E4CA'), SMOOTH, (30, 0, 30, 0))
    for name, c in (('tag_more', '#DDEFD8'), ('tag_sale', CORAL_SEAL), ('tag_sold', '#8A93A3')):
        picture('ui/' + name, 80, 32, fill(rrect(0, 0, 80, 32, 10), c), SMOOTH, (14, 0, 14, 0))
    w, h, c = 180, 80, '#3B3F55'
    folds = ''.join(fill('M%s %sL%s %sL%s %sZ' % (a, h - 12, b, h - 12, b, h + 14), mul(c, .5)) for a, b in ((3, 26), (w - 3, w - 26)))
    picture('ui/ribbon_night', w, h, folds + shadow(rrect(0, 0, w, h, 18), 6, .3) + slab(0, 0, w, h, 18, 6, 3, **own(c)), MIDDLE, (44, 0, 44, 0))


GROUNDS = {'gold': ('#FFF3CF', '#FFCF73', '#F0A63A'), 'sky': ('#E9F5FB', '#9FCBE8', '#5E97C8'), 'plum': ('#F4E4F7', '#B98BCB', '#7D559F')}
OW, OH = 496, 286


def windows():
    """The ground behind an offer's picture, where the store's own picture may lie instead."""
    for n, (a, b, c) in GROUNDS.items():
        g, q, m = uid('g'), uid('g'), uid('c')
        x, y = OW / 2, OH * .56
        fan = ''.join(fill('M%s %sL%s %sL%s %sZ' % tuple(map(f, (x, y, *at(x, y, 420, t - w), *at(x, y, 420, t + w)))), 'url(#%s)' % q) for t, w in zip(range(0, 360, 24), (6, 5, 7, 4, 6, 7, 5, 6, 4, 7, 6, 5, 6, 6, 4)))
        d = rrect(0, 0, OW, OH, 22)
        picture('ui/offer_' + n, OW, OH, '<radialGradient id="%s" cx="%s" cy="%s" r="330" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="%s"/><stop offset=".5" stop-color="%s"/><stop offset="1" stop-color="%s"/></radialGradient>' % (g, f(x), f(y), a, b, c) +
             '<radialGradient id="%s" cx="%s" cy="%s" r="360" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#fff" stop-opacity=".42"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>' % (q, f(x), f(y)) +
             '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">' % (m, d, m) + fill(d, 'url(#%s)' % g) + fan +
             '<path d="%s" fill="none" stroke="#1B2440" stroke-width="12" opacity=".34" filter="url(#b2)" transform="translate(1 4)"/></g>' % rrect(-3, -3, OW + 6, OH + 6, 24) +
             '<path d="%s" fill="none" stroke="#fff" stroke-width="3" opacity=".75"/>' % rrect(1.5, 1.5, OW - 3, OH - 3, 21))


def coin_at(x, y, k, a=0, thin=1.):
    return '<g transform="translate(%s %s) rotate(%s) scale(%s 1)">%s</g>' % (f(float(x)), f(float(y)), a, f(thin), '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(-k / 2.), f(-k / 2.), f(k / 100.), ICONS['coin']))


def chests():
    """Open, 280 wide: what is in it lies between its back and its front."""
    back = L('M22 112C14 40 50 8 140 8C230 8 266 40 258 112Z', BARK, dx=-4, dy=-5, extra=line('M10 44H270M10 78H270', BARK[1], 5, .5)) + \
        L('M58 112C48 50 62 22 84 14L98 12C80 34 78 70 84 112Z', HONEY, dx=-2.5, dy=-1) + L('M222 112C232 50 218 22 196 14L182 12C200 34 202 70 196 112Z', HONEY, dx=-2.5, dy=-1) + \
        fill('M36 116C32 56 62 30 140 30C218 30 248 56 244 116Z', '#5E3A24') + fill('M36 116C32 62 62 40 140 40C218 40 248 62 244 116Z', '#4A2C1C', .6)
    heap_ = ''.join(coin_at(*c) for c in ((70, 92, 54, -14), (212, 92, 54, 16), (104, 74, 58, 8), (178, 74, 58, -10), (140, 60, 62, 4), (52, 112, 50, -24, .9), (230, 112, 50, 20, .9), (92, 108, 60, -6), (190, 108, 60, 10), (140, 98, 66, -4)))
    front = (L('M16 126H264V210C264 226 256 234 240 234H40C24 234 16 226 16 210Z', BARK, dx=-5, dy=-6, extra=line('M10 164H270M10 200H270', BARK[1], 5, .55)) +
             L('M44 126H76V234H44Z', HONEY, dx=-4, dy=0) + L('M204 126H236V234H204Z', HONEY, dx=-4, dy=0) + L(rrect(8, 116, 264, 24, 11), HONEY, dx=-2, dy=-5) +
             L(rrect(116, 126, 48, 56, 14), HONEY, dx=-3, dy=-4) + fill('M140 140C147 140 152 145 152 151C152 155 150 158 147 160L149 172H131L133 160C130 158 128 155 128 151C128 145 133 140 140 140Z', '#8A5210') + glint('M30 146V196', 7, .35))
    ground = '<ellipse cx="146" cy="234" rx="140" ry="11" fill="#5A3A1A" opacity=".4" filter="url(#b2)"/>'
    picture('ui/chest_open', 280, 240, ground + back + heap_ + front, (10, 2, 14, 18))


def draw():
    for part in (piggy, ticket, seals, cards, windows, chests):
        part()
