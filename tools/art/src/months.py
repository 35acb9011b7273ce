"""The calendar of daily puzzles: twelve months, their days and gifts, and the butterfly of leaves."""
import random
import land
from land import G_MID, cottage, lantern, tree
from ui import *
from icons import TEAL   # With shade and light: that of `ui` is one colour.

W, H = 520, 132   # Of a month's picture.
FILLED = dict(face=(mul('#4673A7', .95), mul('#4673A7', .87)), under=mul('#4673A7', .62), light='#4673A7')

DAY, WARM, COLD, DUSK = ('#8FB8E4', '#FBE3CF'), ('#7FB6E0', '#FFE9C4'), ('#9DB9DC', '#F3E3E6'), ('#8C8AC4', '#FBCFB4')
SNOW = (('#B9CCE2', '#EAF0F6'), ('#DCE8F2', '#F6F8FB'), ('#F4F8FC', '#DDE8F2'))
GREENS = (('#9CC7B4', '#DCE8CC'), ('#82BC92', '#C2DFA6'), ('#5C9F78', '#45866A'))
BLOSSOM, PALE = ('#F7BECB', '#DC8BA0', '#FEE2E8'), ('#FFF3F1', '#E2B9C4', '#FFFFFF')
MOSS = ('#8DB06A', '#5E8446', '#BCD494')
GOLD, RED, BROWN = ('#F4B04A', '#CB7428', '#FFD484'), ('#E57C55', '#B64B36', '#F8AF8A'), ('#C98A52', '#945A32', '#E6B684')


def placed(x, y, k, s):
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(k), s)


def clipped(d, s):
    c = uid('c')
    return '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">%s</g>' % (c, d, c, s)


# ---- what stands in the months -------------------------------------------------
def trees(*each):
    return ''.join(tree(x, y, h, c, kind) for x, y, h, c, kind in each)


def pine(x, y, h):
    snow = ((.24, .2), (.19, .45), (.12, .68))
    return tree(x, y, h, ('#5F8FA0', '#3D6678', '#8FB6C2'), 'pine') + ''.join(line('M%s %sQ%s %s %s %s' % tuple(map(f, (
        x - h * a, y - h * b, x - h * a * .2, y - h * (b + .16), x + h * .01, y - h * (b + .2)))), '#FFFFFF', h * .055, .95) for a, b in snow)


def snowman(x, y, k):
    w = ('#FFFFFF', '#C6D6E6', '#FFFFFF')
    return placed(x, y, k, L(circle(0, -13, 15), w) + L(circle(0, -36, 11), w) + fill(rrect(-9, -52, 18, 9, 2), '#4A4A5E') + fill(rrect(-13, -45, 26, 4, 2), '#4A4A5E') +
                  line('M-9 -27C-3 -24 4 -24 10 -27L12 -16', CORAL[0], 4.4) + fill('M0 -37L12 -34L0 -33Z', '#F39A4A') + fill(circle(-4, -39, 1.6), DARK) + fill(circle(4, -39, 1.6), DARK))


def sail(x, y, k):
    return placed(x, y, k, lit('M-2 -92C30 -62 40 -30 38 -6H-2Z', '#FFF8EA', '#DCC8B4', dx=-4, dy=0) + lit('M-8 -78C-26 -52 -34 -28 -34 -6H-8Z', '#F0917A', '#C9604E', dx=-3, dy=0) +
                  line('M-5 -94V2', '#7A5640', 3.4) + lit('M-48 0H48C44 14 36 20 24 20H-26C-38 20 -46 12 -48 0Z', '#B87A50', '#7F4F38', '#D9A67E', dx=-2, dy=-4))


def balloon(x, y, k):
    d = 'M0 -40C24 -40 34 -20 28 0C24 14 14 22 8 30H-8C-14 22 -24 14 -28 0C-34 -20 -24 -40 0 -40Z'
    return placed(x, y, k, line('M-7 30L-5 42M7 30L5 42', '#7A5640', 1.6) + L(d, CORAL, extra=fill('M-9 -44C-18 -20 -16 10 -6 32H6C16 10 18 -20 9 -44Z', '#FFF0D6')) + L(rrect(-7, 41, 14, 10, 3), BARK))


def beach():
    shade = L('M62 92C64 74 78 66 88 66C100 66 112 74 114 92Z', CORAL, extra=fill('M80 92C80 78 84 70 88 64C92 70 96 78 96 92Z', '#FFF3DC'))
    return line('M92 128L86 88', '#B07A4E', 3.4) + turn(shade, -8, 88, 90) + fill(circle(452, 121, 7), '#E97B56') + fill(circle(450, 119, 3), '#FFF3DC')


def christmas_tree(x, y, h):
    balls = ((-10, -22, '#E97B56'), (8, -26, '#FFC23D'), (-4, -42, '#FFC23D'), (8, -48, '#E97B56'), (0, -62, '#FFC23D'))
    return pine(x, y, h) + ''.join(fill(circle(x + a, y + b, 3.4), c) for a, b, c in balls) + use('sparkle', x, y - h - 2, 20)


def flowers(seed, colors, n, y=100, h=26):
    r, s = random.Random(seed), ''
    for _ in range(n):
        a, b = r.random() * W, y + r.random() * h
        s += line('M%s %sv9' % (f(a), f(b)), '#3F8567', 1.8) + fill(circle(a, b, 3.6), r.choice(colors))
    return s


def snowfall(seed):
    r = random.Random(seed)
    return ''.join(fill(circle(r.random() * W, r.random() * 110, 1.2 + r.random() * 1.8), '#fff', .5 + r.random() * .5) for _ in range(40))


def corn():
    return ''.join(line('M%s 134Q%s 116 %s 104' % (x, x, x + 3), '#F6D37E', 3) for x in range(6, 520, 11))


# ---- the months ------------------------------------------------------------------
def sheet(y, c, mist, wave, depth=70):
    return land.layer([(-120 + 110 * i, y + wave * math.sin(i * 1.7 + y)) for i in range(9)], c, mist, depth, halo=.08)


def month(sky, sun, far, mid, near, things, front=''):
    g = uid('g')
    s = '<linearGradient id="%s" x1="0" y1="0" x2="0" y2=".62"><stop offset="0" stop-color="%s"/><stop offset="1" stop-color="%s"/></linearGradient><rect width="%s" height="%s" fill="url(#%s)"/>' % (g, *sky, W, H, g)
    s += land.glow(*sun[:2], 150, '#FFE3C0', .6, 'screen') + land.glow(*sun[:2], 52, '#FFF3D0', .8, 'screen') + fill(circle(*sun), '#FFFBF0', .97)
    s += land.cloud(300, 40, 74, '#FFFFFF', .75) + land.cloud(420, 58, 90, '#FFFFFF', .6)
    return clipped(rrect(0, 0, W, H, 18), s + sheet(62, *far, 9) + sheet(82, *mid, 7) + things + sheet(112, *near, 6, 40) + front)


def months():
    for i, m in enumerate((
            (COLD, (70, 40, 15), *SNOW, pine(60, 112, 62) + pine(96, 116, 46) + snowman(262, 114, .82) + pine(430, 114, 70) + pine(474, 116, 48), snowfall(1)),
            (DUSK, (90, 38, 14), *SNOW, pine(40, 112, 52) + cottage(250, 110, 1.12) + pine(318, 112, 58) + pine(352, 114, 40) + pine(480, 114, 62), snowfall(2)),
            (DAY, (74, 38, 15), *GREENS, trees((60, 112, 60, G_MID, 'round'), (430, 112, 66, G_MID, 'round'), (476, 114, 48, G_MID, 'tall')), flowers(3, ['#A58BE0', '#FFFFFF', '#F6CE5C'], 60, 104)),
            (DAY, (74, 36, 15), *GREENS, trees((62, 114, 74, BLOSSOM, 'round'), (120, 114, 54, PALE, 'round'), (396, 114, 60, PALE, 'round'), (452, 116, 80, BLOSSOM, 'round')) + cottage(258, 108, .9),
             flowers(4, ['#F7BECB', '#FFFFFF'], 40)),
            (WARM, (80, 36, 16), *GREENS, trees((48, 114, 70, G_MID, 'round'), (98, 112, 52, G_MID, 'tall'), (470, 114, 76, G_MID, 'round')) + cottage(372, 106, 1.) + balloon(232, 46, .62),
             flowers(5, ['#FFFFFF', '#F19A9A', '#FFD778', '#C9B4EA'], 70, 102, 28)),
            (WARM, (250, 40, 18), *GREENS, trees((48, 112, 56, G_MID, 'tall'), (72, 114, 70, G_MID, 'tall'), (448, 114, 74, G_MID, 'round')),
             flowers(6, ['#E97B56', '#E97B56', '#F6A58A', '#FFFFFF'], 90, 98, 32)),
            (('#6FB4DC', '#E6F2E4'), (84, 36, 17), ('#9BC4D6', '#D8EBE6'), ('#7CC4CE', '#A8DCDA'), ('#F2DDAE', '#E6C68C'), sail(250, 98, .58) + sail(396, 92, .38), beach()),
            (('#7FB6E0', '#FFE6B4'), (80, 40, 18), ('#B4C79A', '#E9DDA6'), ('#E9C978', '#F4DFA2'), ('#E0B050', '#C98F38'), trees((60, 112, 56, G_MID, 'round'), (470, 112, 60, G_MID, 'tall')) + balloon(256, 50, .8), corn()),
            (DAY, (74, 40, 16), ('#A9C4A8', '#E4DFB8'), ('#B4BE7C', '#E0D89E'), ('#8C9C58', '#6F8448'), trees((58, 114, 72, MOSS, 'round'), (112, 114, 56, GOLD, 'round'), (420, 114, 66, MOSS, 'round'), (470, 116, 76, GOLD, 'round')) + cottage(262, 108, 1.)),
            (('#8DB4DC', '#FFE3C0'), (76, 40, 16), ('#C9B48E', '#F0DCB8'), ('#DDA45C', '#F2CE94'), ('#B8743C', '#945A32'),
             trees((44, 114, 72, GOLD, 'round'), (96, 114, 58, RED, 'round'), (146, 114, 44, GOLD, 'tall'), (380, 114, 56, GOLD, 'round'), (430, 116, 80, RED, 'round'), (486, 116, 62, GOLD, 'round'))),
            (('#8E93C6', '#F6CDBE'), (90, 44, 15), ('#A9A3BE', '#E2CFCB'), ('#A18E92', '#D2BDB4'), ('#6E6270', '#564C5C'), trees((56, 114, 66, BROWN, 'round'), (452, 114, 72, BROWN, 'round'), (494, 116, 50, RED, 'tall')) + cottage(330, 108, .96) + lantern(238, 116, .62)),
            (('#5E6CB4', '#E9C6CE'), (84, 38, 14), *SNOW, pine(44, 112, 56) + pine(86, 114, 44) + cottage(372, 110, 1.1) + christmas_tree(250, 116, 84) + pine(478, 114, 64), snowfall(12)))):
        picture('DailyChallenge/MonthlyImage/2025/%d' % (i + 1), W, H, month(*m), NONE)
    # The same for a picture that has no round corners of its own.
    picture('ui/picture_frame', 120, 120, fill('M-2 -2H122V122H-2Z' + rrect(0, 0, 120, 120, 18), '#FEFAF1', 1, 'fill-rule="evenodd"') + '<path d="%s" fill="none" stroke="#fff" stroke-width="3"/>' % rrect(0, 0, 120, 120, 18), (2,) * 4, (30,) * 4)
    picture('ui/picture_edge', 120, 120, '<path d="%s" fill="none" stroke="#fff" stroke-width="3"/>' % rrect(0, 0, 120, 120, 18), (2,) * 4, (30,) * 4)


def tournaments():
    """Behind the season's cup, which stands in the middle. Shown up to twice as large as a month."""
    for name, m in (
            ('spring', (DAY, (74, 36, 15), *GREENS, trees((62, 114, 74, BLOSSOM, 'round'), (120, 114, 54, PALE, 'round'), (396, 114, 60, PALE, 'round'), (452, 116, 80, BLOSSOM, 'round')), flowers(4, ['#F7BECB', '#FFFFFF'], 40))),
            ('summer', (('#6FB4DC', '#E6F2E4'), (84, 36, 17), ('#9BC4D6', '#D8EBE6'), ('#7CC4CE', '#A8DCDA'), ('#F2DDAE', '#E6C68C'), sail(396, 98, .58) + sail(146, 92, .38), beach())),
            ('winter', (('#5E6CB4', '#E9C6CE'), (84, 38, 14), *SNOW, pine(44, 112, 56) + pine(86, 114, 44) + cottage(362, 110, .9) + pine(478, 114, 64), snowfall(12))),
            ('autumn', (('#8DB4DC', '#FFE3C0'), (76, 40, 16), ('#C9B48E', '#F0DCB8'), ('#DDA45C', '#F2CE94'), ('#B8743C', '#945A32'),
                        trees((44, 114, 72, GOLD, 'round'), (96, 114, 58, RED, 'round'), (146, 114, 44, GOLD, 'tall'), (380, 114, 56, GOLD, 'round'), (430, 116, 80, RED, 'round'), (486, 116, 62, GOLD, 'round'))))):
        picture('events/tournament_' + name, 2 * W, 2 * H, '<g transform="scale(2)">%s</g>' % month(*m), NONE)


# ---- its days, 60 x 60, and what marks them --------------------------------------------
def days():
    square = rrect(0, 0, 60, 60, 15)
    picture('ui/day_open', 60, 60, shadow(square, 3, .18) + slab(0, 0, 60, 60, 15, 4, 2, **SLIP), SMALL)
    picture('ui/day_solved', 60, 60, slab(0, 0, 60, 60, 15, 4.5, 2, **FILLED))
    picture('ui/day_chosen', 60, 60, '<path d="%s" fill="none" stroke="%s" stroke-width="5"/>' % (rrect(-4.5, -4.5, 69, 69, 19.5), GREEN), (8,) * 4)
    picture('ui/day_tick', 26, 29, puck(13, 14.5, 13, 3, 1.6, **own(GREEN)) + use('check', 13, 12.6, 17.5))
    picture('ui/day_started', 34, 8, fill(rrect(0, 0, 34, 8, 4), mix(GROOVE, '#8A6A3A', .28)) + fill(rrect(0, 1, 34, 7, 3.5), GROOVE) + fill(rrect(0, 0, 18, 8, 4), AMBER))


# ---- its gifts: each larger and richer than the one before --------------------------------
def box(c, trim, w, h, bow, opened=False):
    """Stands at y 92; `bow` is how large that one is."""
    x, t = 50 - w / 2., 92 - h
    front = L(rrect(x, t, w, h, 9), c, dx=-3, dy=-4) + fill('M41 %sH59V92H41Z' % f(t), trim[1]) + fill('M41 %sH57V90H41Z' % f(t), trim[0])
    if opened:
        inside = fill('M%s %sL%s %sH%sL%s %sZ' % tuple(map(f, (x + 1, t + 5, x + 9, t - 11, x + w - 9, x + w - 1, t + 5))), mul(c[1], .72))
        light = '<ellipse cx="50" cy="%s" rx="%s" ry="22" fill="#FFE08A" opacity=".8" filter="url(#b2)"/>' % (f(t - 12), f(w * .36))
        return inside + light + front + line('M%s %sH%s' % (f(x + 5), f(t + 2), f(x + w - 5)), c[2], 4) + use('sparkle', 34, t - 16, 15) + use('sparkle', 60, t - 24, 20)
    loop = 'M-1 2C-14 3 -30 -1 -30 -12C-30 -21 -18 -24 -10 -17C-4 -12 -1 -4 -1 2Z'
    hole = 'M-5 0C-14 -2 -23 -6 -23 -12C-22 -17 -16 -17 -12 -13C-8 -9 -5 -5 -5 0Z'
    loops = ''.join(L(d, trim, extra=fill(e, trim[1])) for d, e in ((loop, hole), (mirror(loop, 0), mirror(hole, 0))))
    lid = L(rrect(x - 6, t - 12, w + 12, 20, 8), c, dx=-3, dy=-4) + fill('M40 %sH60V%sH40Z' % (f(t - 12), f(t + 8)), trim[1]) + fill('M40 %sH58V%sH40Z' % (f(t - 12), f(t + 6)), trim[0])
    return (front + fill('M%s %sH%sV%sH%sZ' % tuple(map(f, (x, t, x + w, t + 10, x))), c[1], .45) + lid + placed(50, t - 12, bow, loops + L(rrect(-8, -7, 16, 12, 6), trim)) +
            glint('M%s %sV%s' % (f(x + 7), f(t + 17), f(t + 28)), 4.6, .5) + glint('M%s %sH%s' % (f(x + 2), f(t - 5), f(x + 13)), 3.6, .5))


def gifts():
    pale = ('#FFF1D6', '#E0BE8C', '#FFFBF0')
    for i, g in enumerate(((TEAL, pale, 58, 36, .8), (ROSE, HONEY, 66, 40, .88), (INDIGO, HONEY, 74, 44, .94), (HONEY, CORAL, 80, 48, 1.))):
        picture('ui/month_gift_%d' % (i + 1), 100, 100, box(*g), (2,) * 4)
        picture('ui/month_gift_%d_open' % (i + 1), 100, 100, box(*g, opened=True), (12, 12, 12, 16))


# ---- on the board ------------------------------------------------------------------------
def leaf_butterfly():
    """Its wings are leaves."""
    veins = lambda d, c: line(d, c, 2.8, .75)
    picture('icons/leaf_butterfly', 100, 100, butterfly(
        'M49 46C47 30 34 12 6 10C6 26 10 40 20 48C30 56 43 54 49 46Z', 'M49 50C36 50 22 56 18 70C17 78 19 84 17 91C32 91 43 84 47 72C50 64 50 56 49 50Z',
        ('#FFB648', '#E07A26', '#FFD88A'), ('#F2876A', '#C2523E', '#FBB39A'),
        veins('M10 14C24 22 38 34 47 45M24 23L38 21M30 29L24 42M38 36L34 48', '#B9591B'), veins('M20 87C28 74 38 62 47 53M30 72L22 70M35 65L36 78', '#97392C')), (2,) * 4)


def counter():
    """A calendar's leaf, which hangs from the top of the screen."""
    w, h = 176, 84
    s = shadow(rrect(0, 0, w, h, 22), 6, .3) + slab(0, 0, w, h, 22, 5, 3, **PAPERY)
    s += clipped(rrect(2, 2, w - 4, h - 9, 20), fill('M0 0H%sV20H0Z' % w, TEAL[1]) + fill('M0 0H%sV18H0Z' % w, TEAL[0]))
    for x in (40, w - 40):
        s += fill(circle(x, 11, 5.5), mul(TEAL[1], .7)) + line('M%s 11V-6' % x, STONE[1], 7.5) + line('M%s 10V-6' % (x - 1), STONE[2], 4.5)
    picture('ui/daily_counter', w, h, s, (10, 10, 14, 18))


def draw():
    for part in (months, tournaments, days, gifts, leaf_butterfly, counter):
        part()
