"""All icons, drawn by hand in a 100 x 100 box with one small set of colours."""
from kit import *

# base, shade, light
HONEY = ('#FFC23D', '#EC9A1C', '#FFD978')
AMB = ('#F5A524', '#D47F10', '#FFC766')
LEAF = ('#58AE6E', '#2F8154', '#92D397')
TEAL = ('#4FA8AC', '#2E7C86', '#93D6D2')
SKY = ('#74AEE6', '#4679B9', '#B2D8F7')
INDIGO = ('#6A70C4', '#454A96', '#A3A8E8')
PLUM = ('#A578C2', '#7A4E98', '#D2B0E4')
ROSE = ('#F19A9A', '#CF6A74', '#FCC9C2')
CORAL = ('#E97B56', '#BE5334', '#F8AC8B')
BARK = ('#B07A4E', '#815130', '#D5A77C')
RUST = ('#D98148', '#A9582A', '#F0AC78')
CREAM = ('#FFE9C6', '#DDB885', '#FFF8EA')
STONE = ('#8496AE', '#5A6C86', '#B6C4D6')
WHITE = ('#FFFFFF', '#C8CEDA', '#FFFFFF')  # signs: also tinted on paper
DARK = '#4A3542'

ICONS = {}


def icon(fn):
    ICONS[fn.__name__.strip('_').replace('_', '-')] = fn()
    return fn


def L(d, c, **k):
    return lit(d, c[0], c[1], c[2], **k)


def turn(s, a, x=50, y=50):
    return '<g transform="rotate(%s %s %s)">%s</g>' % (f(a), f(x), f(y), s)


def eye(x, y, r=3.2):
    return fill(circle(x, y, r), DARK) + fill(circle(x - r * .3, y - r * .35, r * .36), '#fff')


SPROUT = ('M50 74C49 64 49 58 50 50C42 51 31 46 28 30C42 29 51 36 51 47C52 40 60 31 73 32C72 46 63 53 52 54C51 60 51 66 52 74Z')


@icon
def coin():
    return (L(circle(50, 50, 44), AMB) + fill(circle(50, 50, 34), '#DE8C14') +
            lit(circle(50, 51.5, 33), '#FFC443', '#FFC443', '#FFD981', dx=0, dy=0) +
            fill(SPROUT, '#E08E14', 1, 'transform="translate(1 -1)"') + fill(SPROUT, '#FFE9AE', .55, 'transform="translate(2.2 .6)"') +
            fill(SPROUT, '#E8981C', 1, 'transform="translate(1 -1)"') +
            glint('M15 41C18 29 26 20 37 16', 5, .8))


@icon
def bee():
    body = 'M24 58C22 42 38 32 56 33C76 34 90 46 89 60C88 74 72 83 54 81C37 80 25 72 24 58Z'
    stripes = fill('M50 26C60 40 60 68 50 88L62 88C72 70 72 42 62 26Z', DARK) + fill('M73 28C82 44 82 70 72 86L82 86C92 70 92 44 82 28Z', DARK)
    return (turn(L('M48 40C34 34 28 16 38 9C50 3 60 20 56 40Z', ('#D9EEFA', '#A8CDE8', '#FFFFFF')), 0) +
            L('M60 38C56 22 66 8 78 13C89 19 78 36 66 42Z', ('#EAF6FD', '#B9D9EE', '#FFFFFF')) +
            fill('M88 58L97 61L88 66Z', DARK) +
            L(body, HONEY, extra=stripes) +
            L('M13 60C12 47 22 40 33 42C43 44 46 54 45 63C44 73 35 79 26 77C18 75 14 69 13 60Z', ('#FFCF5C', '#EC9A1C', '#FFE296')) +
            line('M22 43C20 35 15 32 10 32', DARK, 3) + line('M30 42C31 34 27 28 22 26', DARK, 3) +
            fill(circle(10, 32, 3.4), DARK) + fill(circle(22, 26, 3.4), DARK) +
            eye(25, 58, 4.4) + fill(circle(33, 67, 4), '#F58E6C', .7) + line('M20 67C22 70 25 71 28 69', DARK, 2.4) +
            glint('M50 39C57 38 64 39 70 42', 3.5, .55))


@icon
def squirrel():
    tail = 'M60 88C78 90 95 76 94 52C93 28 78 10 62 13C50 15 46 28 54 35C60 40 66 36 70 42C75 50 66 62 58 68Z'
    return (L(tail, RUST, extra=line('M64 78C78 74 85 60 82 46C80 34 73 26 64 25', '#F3B98A', 5, .7)) +
            L('M34 90C26 90 22 82 25 72C28 60 38 52 50 54C64 57 70 70 66 82C64 88 60 90 54 90Z', RUST,
              extra=fill('M30 92C24 82 30 66 42 64C50 66 50 84 44 92Z', '#FBE3C4')) +
            L('M34 26C33 17 36 11 40 10C45 13 47 20 46 28Z', RUST) + L('M24 28C21 20 22 13 26 11C32 14 35 20 35 28Z', RUST) +
            L('M13 46C13 33 23 23 36 24C49 25 57 35 55 46C53 57 43 62 32 61C24 60 13 55 13 46Z', RUST,
              extra=fill('M10 47C16 42 28 46 30 54C30 60 22 64 12 60Z', '#FBE3C4')) +
            eye(33, 41, 4.6) + fill('M11.5 43.5C13 40.5 18 41 18.5 44C18 47 12.5 47.5 11.5 43.5Z', DARK) + fill(circle(40, 51, 4), '#F58E6C', .6) +
            L('M14 72C14 66 19 63 25 64C31 65 33 70 32 75C30 83 24 87 20 87C17 85 14 79 14 72Z', ('#D9A05E', '#A66E33', '#F0C48A')) +
            L('M11 71C11 64 17 60 24 61C31 62 36 66 35 72C27 74 19 74 11 71Z', BARK) +
            L('M50 66C42 64 34 68 31 74C31 79 36 80 40 78C46 78 52 74 50 66Z', RUST))


@icon
def acorn():
    return (line('M52 20C52 14 55 10 60 8', BARK[1], 6) +
            L('M20 44C20 70 36 86 50 94C64 86 80 70 80 44Z', ('#E0A45C', '#B4722F', '#F6CC90')) +
            L('M12 42C12 26 30 16 50 16C70 16 88 26 88 42C88 50 82 53 76 52C60 48 40 48 24 52C18 53 12 50 12 42Z', BARK,
              extra=''.join(line('M%s %sq5 5 10 0' % (x, y), BARK[1], 2.6, .8) for x, y in
                            ((24, 36), (40, 32), (56, 33), (32, 25), (48, 22), (64, 26), (16, 44), (70, 40)))) +
            glint('M31 59C33 68 37 74 42 79', 5, .6))


@icon
def star():
    d = 'M50 7C54 7 57 10 59 14L67 31C68 33 69 34 72 34L89 37C97 38 99 46 94 51L81 64C79 66 79 67 79 70L82 87C83 95 76 99 69 96L54 88C51 86 49 86 46 88L31 96C24 99 17 95 18 87L21 70C21 67 21 66 19 64L6 51C1 46 3 38 11 37L28 34C31 34 32 33 33 31L41 14C43 10 46 7 50 7Z'
    return '<g transform="translate(0 -3)">' + L(d, HONEY) + glint('M17 46C23 45 30 44 35 42C39 36 42 30 45 24', 5, .75) + '</g>'


@icon
def gift():
    return (L(rrect(14, 46, 72, 46, 9), ROSE) + fill('M41 46H59V92H41Z', AMB[1]) + fill('M41 46H57V92H41Z', HONEY[0]) +
            fill('M14 46H86V54H14Z', ROSE[1], .5) +
            L(rrect(8, 32, 84, 20, 8), ROSE) + fill('M40 32H60V52H40Z', AMB[1]) + fill('M40 32H58V50H40Z', HONEY[0]) +
            L('M49 32C36 33 20 29 20 18C20 9 32 6 40 13C46 18 49 26 49 32Z', HONEY, extra=fill('M45 30C36 28 27 24 27 18C28 13 34 13 38 17C42 21 45 26 45 30Z', AMB[1])) +
            L('M51 32C64 33 80 29 80 18C80 9 68 6 60 13C54 18 51 26 51 32Z', HONEY, extra=fill('M55 30C64 28 73 24 73 18C72 13 66 13 62 17C58 21 55 26 55 30Z', AMB[1])) +
            L(rrect(42, 24, 16, 13, 6), HONEY) + glint('M20 60V74', 5, .5) + glint('M16 39H28', 4, .5))


@icon
def cocoon():
    return (line('M8 16C28 20 60 18 92 8', BARK[1], 7) + line('M8 14C28 18 60 16 92 6', BARK[0], 5) +
            L('M66 13C70 26 82 34 95 30C95 18 82 9 66 13Z', LEAF, extra=line('M68 14C76 18 85 24 92 29', LEAF[1], 2)) +
            line('M48 18V28', BARK[1], 5) +
            L('M48 24C62 26 71 40 70 58C69 76 58 92 48 96C38 92 27 76 26 58C25 40 34 26 48 24Z', ('#CFE3A0', '#8DB263', '#EFF7CF'),
              extra=''.join(line('M20 %sC34 %s 62 %s 76 %s' % (y, y + 9, y + 9, y), '#8DB263', 3.4, .85) for y in (36, 49, 62, 75))) +
            glint('M37 40C33 48 33 56 34 63', 5, .7))


def butterfly(up, lo, cu, cl, spots='', spots2='', body=DARK):
    """Two wings a side, mirrored; the light stays at the upper left."""
    s = ''
    for d, c, x in ((lo, cl, spots2), (up, cu, spots)):
        for m in (0, 1):
            p = mirror(d) if m else d
            e = '<g transform="%s">%s</g>' % ('matrix(-1 0 0 1 100 0)' if m else '', x) if x else ''
            s += L(p, c, extra=e)
    return (s + line('M48 30C46 20 41 14 35 11', body, 2.8) + line('M52 30C54 20 59 14 65 11', body, 2.8) +
            fill(circle(35, 11, 3.2), body) + fill(circle(65, 11, 3.2), body) +
            lit('M50 27C55 27 57 32 56 37C58 44 57 66 50 80C43 66 42 44 44 37C43 32 45 27 50 27Z', mix(body, '#FFFFFF', .12), body, dx=-2, dy=-2))


def dots(c, *p):
    return ''.join(fill(circle(*q), c) for q in p)


@icon
def butterfly_1():  # round and blue
    return butterfly('M49 46C44 24 24 12 11 18C0 25 4 48 18 55C30 60 44 56 49 46Z', 'M49 50C36 50 20 56 18 70C18 86 36 92 44 80C48 72 50 60 49 50Z',
                     SKY, INDIGO, fill('M6 14C-2 26 4 48 18 55C10 44 10 28 22 16Z', '#4679B9', .55) + dots('#fff', (14, 32, 3.6), (17, 43, 2.6), (21, 24, 2.8)),
                     dots('#D9DBFA', (28, 74, 4.6)))


@icon
def butterfly_2():  # swallowtail, yellow
    return butterfly('M49 45C44 30 26 10 6 12C2 26 12 48 28 54C38 57 46 54 49 45Z',
                     'M49 49C38 52 24 58 24 70C24 78 20 86 14 94C24 96 32 90 34 84C44 84 49 66 49 49Z',
                     HONEY, HONEY, fill('M2 8C2 30 12 50 28 56C18 44 14 28 20 8Z', '#7A4E2A', .85) + line('M30 18C32 28 36 36 42 42', '#7A4E2A', 3.4, .85),
                     fill('M20 98C30 92 34 86 30 74L16 80Z', '#7A4E2A', .85) + dots('#74AEE6', (34, 76, 4.2)) + dots('#E97B56', (42, 66, 3)))


@icon
def butterfly_3():  # orange, dark edged
    return butterfly('M49 46C46 26 32 10 14 10C4 18 6 36 14 48C24 58 42 58 49 46Z', 'M49 50C34 50 20 54 18 66C18 80 30 90 40 84C48 78 50 62 49 50Z',
                     CORAL, AMB, fill('M14 4C-4 14 0 40 12 54C18 50 14 44 14 36C14 26 20 20 30 12Z', DARK) + dots('#fff', (9.5, 28, 2.2), (11, 38, 2.2), (15, 19, 2.4)) + line('M24 24C30 34 38 40 46 44', DARK, 2.6, .7),
                     fill('M14 58C14 84 32 98 44 84C34 82 26 76 25 64Z', DARK) + dots('#fff', (22.5, 73, 2), (28.5, 80.5, 2)))


@icon
def butterfly_4():  # moon green, long tails
    return butterfly('M49 44C42 28 26 16 8 20C6 34 16 48 30 53C40 55 47 52 49 44Z',
                     'M49 48C38 50 28 56 29 66C30 74 30 84 22 96C32 94 38 88 40 78C46 74 50 60 49 48Z',
                     ('#A9DDA6', '#66AE7C', '#D6F3C8'), ('#A9DDA6', '#66AE7C', '#D6F3C8'),
                     line('M6 19C22 15 38 26 49 42', '#B0688A', 4.5) + dots('#FFE08A', (26, 35, 5)) + dots('#7A4E98', (26, 35, 2.4)),
                     dots('#FFE08A', (37, 62, 3.6)) + dots('#7A4E98', (37, 62, 1.7)))


@icon
def butterfly_5():  # rose, heart-shaped wings
    return butterfly('M49 48C48 36 42 14 24 12C8 12 2 30 12 42C20 52 38 56 49 48Z', 'M49 50C36 50 24 52 20 64C18 78 32 86 40 80C47 74 50 62 49 50Z',
                     ROSE, PLUM, dots('#fff', (19, 26, 5), (26, 37, 3.4)) + line('M30 20C36 28 42 36 46 44', '#CF6A74', 2.6, .8), dots('#F3DDFB', (30, 68, 4.4), (39, 73, 2.6)))


@icon
def butterfly_6():  # teal, scalloped
    return butterfly('M49 46C46 30 36 14 20 14C16 16 16 20 12 21C7 23 9 29 7 32C3 36 8 41 9 45C11 50 17 49 20 52C28 58 44 56 49 46Z',
                     'M49 50C38 50 26 52 22 58C18 62 22 66 21 70C20 75 26 76 27 80C29 85 35 81 38 82C46 80 50 62 49 50Z',
                     TEAL, LEAF, dots('#F9D56E', (21, 31, 6.4)) + dots('#2A4A66', (21, 31, 3.6)) + dots('#fff', (20, 30, 1.3)) + line('M31 25C37 31 43 38 46 44', '#2E7C86', 2.6, .8),
                     dots('#F9D56E', (33, 67, 4.6)) + dots('#2A4A66', (33, 67, 2.5)))


@icon
def key():
    d = 'M50 4C67 4 78 16 78 30C78 42 70 51 59 54L59 62H66C70 62 71 64 71 67V71C71 74 70 76 66 76H59V82H69C73 82 74 84 74 87V91C74 94 73 96 69 96H50C44 96 41 93 41 88V54C30 51 22 42 22 30C22 16 33 4 50 4Z'
    hole = 'M50 42C46 38 38 34 38 27C38 21 46 20 50 25C54 20 62 21 62 27C62 34 54 38 50 42Z'
    return turn('<g transform="translate(4 4) scale(.92)">' + L(d, HONEY, extra=fill(hole, AMB[1])) + fill(hole, '#9C5A0C', .55) + glint('M30 30C30 21 36 14 44 12', 4.5, .8) + glint('M47 60V84', 3.5, .45) + '</g>', 28)


@icon
def lamp():
    g = 'M50 8C70 8 84 22 84 41C84 54 77 61 71 68C68 72 67 74 66 78H34C33 74 32 72 29 68C23 61 16 54 16 41C16 22 30 8 50 8Z'
    return (L(g, ('#FFD85E', '#F2AC2C', '#FFF1B8')) + line('M50 76V56', '#D98A12', 4.5) +
            fill('M50 58C41 59 33 54 31 43C42 42 50 48 50 58Z', '#F09A1E') + fill('M50 56C51 46 58 40 69 40C68 51 60 57 50 56Z', '#F09A1E') +
            L(rrect(33, 76, 34, 9, 4.5), STONE) + L(rrect(37, 85, 26, 9, 4.5), STONE) + glint('M27 40C27 30 33 22 42 19', 5.5, .9))


@icon
def target():
    return (L(circle(47, 53, 41), CORAL) + fill(circle(46, 52, 29.5), '#FFF6E6') + lit(circle(46, 52, 18.5), CORAL[0], CORAL[1], dx=-2, dy=-2.5) + fill(circle(46, 52, 7), '#FFF6E6') +
            line('M48 51L80 19', '#7A4E2A', 5.5) + line('M47.5 50L79 18.5', BARK[2], 2.4) +
            L('M72 28L70 16L82 5L85 15L95 18L84 30Z', LEAF) + glint('M13 47C14 36 20 27 29 22', 4.5, .65))


@icon
def rocket():
    b = 'M50 3C66 14 72 32 71 50C71 60 68 69 65 75H35C32 69 29 60 29 50C28 32 34 14 50 3Z'
    return turn(fill('M38 74C34 84 42 90 50 99C58 90 66 84 62 74Z', AMB[0]) + fill('M43 74C42 82 46 86 50 90C54 86 58 82 57 74Z', '#FFE69A') +
                L('M31 46C20 52 13 64 15 80C23 76 29 73 36 73Z', CORAL) + L('M69 46C80 52 87 64 85 80C77 76 71 73 64 73Z', CORAL) +
                L(b, CREAM, extra=fill('M20 0H80V25H20Z', CORAL[1]) + fill('M16 -4H76V22C60 27 44 27 28 22Z', CORAL[0])) +
                L(circle(50, 45, 11.5), TEAL) + fill(circle(50, 45, 7.4), '#D4F1F2') + fill(rrect(35, 66, 30, 9, 3), STONE[0]) + glint('M38 34C36 42 36 50 38 58', 4, .9), 38)


@icon
def jar():
    return (L('M20 32C13 38 11 46 11 54V76C11 88 19 94 30 94H70C81 94 89 88 89 76V54C89 46 87 38 80 32Z', ('#DDF0F4', '#A9CDD8', '#FFFFFF'),
              extra=fill('M8 56C22 50 36 62 52 56C68 50 80 58 92 54V96H8Z', AMB[1]) + fill('M8 58C22 52 36 64 52 58C68 52 78 60 88 56V90C88 90 70 88 40 88C20 88 8 86 8 80Z', '#FBB534') +
              dots('#FFE39A', (30, 74, 4.5), (62, 70, 3.2), (50, 82, 2.8), (72, 80, 4))) +
            L(rrect(18, 24, 64, 11, 5.5), ('#C9E3EA', '#93BCCB', '#F2FBFD')) +
            L(rrect(14, 6, 72, 21, 8), CORAL, extra=''.join(line('M%s 8V26' % x, CORAL[1], 2.4, .5) for x in (28, 42, 56, 70))) +
            glint('M21 50C20 58 20 66 21 74', 5.5, .85))


@icon
def trophy():
    return (line('M26 22H12C12 40 20 50 34 52', AMB[1], 8.5) + line('M74 22H88C88 40 80 50 66 52', AMB[1], 8.5) + line('M25 21H11.5C12 38 20 48 33 50', HONEY[0], 5) + line('M75 21H87C87 38 79 48 66 50', HONEY[0], 5) +
            L('M43 56H57L60 80H40Z', AMB) + L(rrect(26, 78, 48, 17, 6), BARK) +
            L('M22 8H78C80 8 81 9 81 12C81 40 72 64 50 64C28 64 19 40 19 12C19 9 20 8 22 8Z', HONEY) +
            fill('M50 20L55 30L66 31.5L58 39.5L60 50.5L50 45L40 50.5L42 39.5L34 31.5L45 30Z', '#FFF0BE', 1, 'stroke="#FFF0BE" stroke-width="3" stroke-linejoin="round"') + glint('M27 18C28 30 31 40 36 47', 4.5, .8))


def page():
    sheet = rrect(9, 14, 82, 80, 14)
    return (L(sheet, CREAM) + '<clipPath id="calc"><path d="%s"/></clipPath>' % sheet +
            '<g clip-path="url(#calc)">' + fill('M9 14H91V41H9Z', TEAL[1]) + lit('M9 10H91V37H9Z', TEAL[0], TEAL[0], TEAL[2], dx=0, dy=0) + '</g>')


def rings():
    return ''.join(L(rrect(x, 5, 10, 21, 5), STONE) for x in (26, 64))


@icon
def calendar():
    cells = ''.join(fill(rrect(x, y, 12, 10, 3.5), '#E6D5B4') for y in (50, 65, 80) for x in (20, 36, 52, 68) if (x, y) not in ((52, 65), (68, 80)))
    return page() + cells + L(circle(58, 70, 11.5), CORAL) + line('M52.5 70.5L56.5 74.5L64 66.5', '#fff', 3.6) + rings()


@icon
def calendar_day():  # The game writes the date on it.
    return page() + rings()


@icon
def map_():
    fold = lambda x, a, b, c: L('M%s %sL%s %sV%sL%s %sZ' % (x, a, x + 30, b, b + 66, x, a + 66), c, dx=0, dy=-3)
    return (fold(5, 24, 14, CREAM) + fold(35, 14, 24, ('#F6D9A8', '#CFA66F', '#FBE8C6')) + fold(65, 24, 14, CREAM) +
            fill('M5 66C14 56 24 60 35 66V80L5 90Z', LEAF[2], .9) + fill('M65 34C74 40 84 36 95 26V14L65 24Z', SKY[2], .9) +
            line('M20 70C32 52 38 78 52 68', CORAL[1], 5, 1, 'stroke-dasharray="1 10"') +
            L('M68 72C56 58 50 50 50 40A18 18 0 0 1 86 40C86 50 80 58 68 72Z', CORAL) + fill(circle(68, 40, 7), '#FFF8EA') + glint('M55 38C56 33 59 29 63 27', 3.6, .7))


@icon
def pack():
    sq = lambda x, y, c: L(rrect(x, y, 15, 15, 4), c, dx=-1.2, dy=-1.6)
    return (turn(L(rrect(24, 12, 62, 72, 10), PLUM), 12) + turn(L(rrect(20, 12, 62, 74, 10), INDIGO), 3) +
            turn(L(rrect(12, 16, 64, 76, 11), CREAM) + sq(19, 46, SKY) + sq(36, 46, SKY) + sq(53, 46, SKY) + sq(36, 29, HONEY) + sq(36, 63, HONEY), -7))


@icon
def piggy():
    return (line('M88 50C97 48 97 38 91 38C86 39 88 46 95 45', ROSE[1], 4) +
            L(rrect(28, 74, 14, 19, 6), ROSE) + L(rrect(64, 74, 14, 19, 6), ROSE) +
            L('M52 24C74 24 91 38 91 56C91 74 74 84 52 84C40 84 30 80 23 73C19 70 15 69 11 68C7 66 6 62 6 57C6 51 8 48 13 47C16 45 17 43 19 40C20 33 18 26 20 22C26 20 33 24 37 27C42 25 47 24 52 24Z', ROSE) +
            L('M21 24C28 22 36 26 38 34C34 40 27 40 22 36Z', ('#E98488', '#CF6A74', '#F5A7A4')) +
            fill(rrect(46, 29, 25, 6.5, 3.2), '#A84A58') + L(circle(61, 15, 12), HONEY) + fill(rrect(44, 28, 29, 7, 3.5), '#A84A58') +
            eye(27, 49, 4) + L(circle(11, 58, 7.5, 9), ('#F7B0AC', '#D97780', '#FFD5CE'), dx=-2, dy=-2) + fill(circle(9.2, 57, 1.6, 2.6), '#A84A58') + fill(circle(13.8, 57, 1.6, 2.6), '#A84A58') +
            fill(circle(33, 60, 5), '#E86F78', .45) + glint('M52 42C62 42 70 45 76 50', 5, .45))


@icon
def spin():
    import math
    s = ''
    cs = [HONEY[0], CORAL[0], TEAL[0], CREAM[0], PLUM[0], LEAF[0], SKY[0], CREAM[0]]
    for i, c in enumerate(cs):
        a, b = math.radians(45 * i - 112.5), math.radians(45 * i - 67.5)
        s += fill('M50 54L%.2f %.2fA35 35 0 0 1 %.2f %.2fZ' % (50 + 35 * math.cos(a), 54 + 35 * math.sin(a), 50 + 35 * math.cos(b), 54 + 35 * math.sin(b)), c)
    return (L(circle(50, 54, 43), INDIGO) + s +
            L(circle(50, 54, 11), HONEY, dx=-1.8, dy=-2.4) + L('M50 27C44 22 38 14 38 8C38 3 42 2 50 2C58 2 62 3 62 8C62 14 56 22 50 27Z', CORAL) + glint('M14 46C17 34 25 25 34 20', 3.6, .6))


@icon
def quest():
    return (L('M24 12H78C86 12 90 17 90 24V30H74V78C74 87 69 92 60 92H26C18 92 14 87 14 79V22C14 16 18 12 24 12Z', CREAM) +
            L('M74 12C84 12 92 16 92 25V32H74Z', ('#EBD3A9', '#C9A56C', '#F6E6C6')) + L('M6 78H58C58 86 62 92 68 92H20C11 92 6 86 6 78Z', ('#EBD3A9', '#C9A56C', '#F6E6C6')) +
            ''.join(line('M%s %sl4 4l8 -8.5' % (24, y), c, 5) + line('M46 %sH64' % y, '#C9AE80', 5.5) for y, c in ((30, LEAF[0]), (47, LEAF[0]))) +
            fill(circle(30, 63, 5), '#E4CFA5') + line('M46 63H58', '#DCC598', 5.5))


@icon
def shield():
    d = 'M50 5C61 12 74 15 85 15C89 15 91 17 91 21C92 54 80 82 50 96C20 82 8 54 9 21C9 17 11 15 15 15C26 15 39 12 50 5Z'
    e = 'M50 17C59 22 69 25 79 25.5C79 52 70 72 50 83C30 72 21 52 21 25.5C31 25 41 22 50 17Z'
    return (L(d, HONEY) + '<clipPath id="shc"><path d="%s"/></clipPath>' % e + fill(e, INDIGO[1]) + '<g clip-path="url(#shc)">' + fill('M10 5H50V92H10Z', INDIGO[0]) + fill('M50 5H90V92H50Z', '#565CB0') + '</g>' +
            '<g transform="translate(0 -1)">' + fill(SPROUT, '#2F3474', .5, 'transform="translate(1.5 2)"') + fill(SPROUT, '#fff') + '</g>' + glint('M15 24C15 40 18 54 24 66', 4, .6))


@icon
def chat():
    return (L('M44 34H82C91 34 96 39 96 47V66C96 74 91 79 84 79V91C84 93 82 94 80 92L67 79H44C36 79 31 74 31 66V47C31 39 36 34 44 34Z', TEAL) +
            L('M18 9H62C71 9 76 14 76 23V43C76 52 71 57 62 57H36L22 70C20 72 18 71 18 69V57C9 57 4 52 4 43V23C4 14 9 9 18 9Z', CREAM) +
            dots(STONE[1], (23, 33, 5), (40, 33, 5), (57, 33, 5)) + glint('M12 24C13 19 16 17 21 17', 3.6, .9))


@icon
def bell():
    return (fill(circle(50, 84, 11), AMB[1]) + L(circle(50, 11, 7), AMB) +
            L('M50 11C68 11 78 24 78 42C78 58 82 64 88 70C93 76 90 82 83 82H17C10 82 7 76 12 70C18 64 22 58 22 42C22 24 32 11 50 11Z', HONEY) +
            line('M16 74C36 77 64 77 84 74', AMB[1], 4, .55) + glint('M32 38C33 29 37 23 43 20', 5.5, .85))


@icon
def lock():
    return (line('M30 50V32C30 8 70 8 70 32V50', STONE[1], 13) + line('M29 48V31C29 8 69 8 69 31V48', STONE[2], 8) +
            L(rrect(14, 42, 72, 52, 14), HONEY) + fill('M50 58C55 58 58 62 58 66C58 69 57 71 55 73L57 82H43L45 73C43 71 42 69 42 66C42 62 45 58 50 58Z', '#8A5210') + glint('M23 54V66', 5, .7))


@icon
def home():
    return (L('M66 12H78V36L66 28Z', BARK) + L('M18 46V84C18 90 21 93 27 93H73C79 93 82 90 82 84V46L50 20Z', CREAM) +
            L('M41 93V70C41 58 59 58 59 70V93Z', BARK) + fill(circle(54.5, 79, 2), '#FFE09A') +
            L('M44 9C48 5 52 5 56 9L94 43C98 47 96 54 89 54C86 54 84 53 82 51L50 23L18 51C16 53 14 54 11 54C4 54 2 47 6 43Z', CORAL) + glint('M17 42L41 20', 4.5, .55))


@icon
def settings():
    import math
    d = ''
    for i in range(8):
        a = 45 * i
        pt = lambda r, b: (50 + r * math.cos(math.radians(a + b)), 50 + r * math.sin(math.radians(a + b)))
        (x0, y0), (x1, y1), (x2, y2), (x3, y3) = pt(35, -15), pt(45.5, -9.5), pt(45.5, 9.5), pt(35, 15)
        xm, ym = pt(48.5, 0)
        d += ('M' if not i else 'L') + '%.2f %.2fL%.2f %.2fQ%.2f %.2f %.2f %.2fL%.2f %.2f' % (x0, y0, x1, y1, xm, ym, x2, y2, x3, y3)
    d += 'Z'
    return ('<g stroke-linejoin="round">' + L(d, STONE) + '</g>' + fill(circle(50, 50, 18), STONE[1]) + fill(circle(51, 51.5, 15.5), '#FFF9EE') + glint('M22 46C23 36 28 29 36 25', 4.5, .6))


@icon
def shop():
    s = ''
    for i, c in enumerate((CORAL, CREAM, CORAL, CREAM, CORAL)):
        x = 6 + i * 17.6
        s += L('M%s 34H%s V46A8.8 10 0 0 1 %s 46Z' % (f(x), f(x + 17.6), f(x)), c, dx=-1.6, dy=-3)
    return (L(rrect(14, 42, 72, 51, 8), ('#F7E3BF', '#D9BA85', '#FFF3DC')) + L(rrect(23, 60, 26, 33, 5), TEAL) + L(rrect(56, 60, 22, 18, 5), ('#CDEAF2', '#93BCCB', '#FFFFFF')) +
            ''.join(fill(p, c[0]) for p, c in (('M18 12H32.6L23.6 36H6Z', CORAL), ('M32.6 12H44.4L41.2 36H23.6Z', CREAM), ('M44.4 12H55.6L58.8 36H41.2Z', CORAL), ('M55.6 12H67.4L76.4 36H58.8Z', CREAM), ('M67.4 12H82L94 36H76.4Z', CORAL))) +
            s + fill(rrect(16, 7, 68, 8, 4), BARK[0]) + fill(circle(44, 77, 2.2), '#FFE09A'))


@icon
def dictionary():
    return (L('M22 6H78C84 6 87 9 87 15V80H24C17 80 13 84 13 88V18C13 10 16 6 22 6Z', INDIGO) + fill('M24 80H87V94H24C9 94 9 80 24 80Z', '#E9D0A6') + fill('M26 82H87V90H26C18 90 18 82 26 82Z', '#FFF6E2') +
            line('M87 94H24C10 94 10 80 24 80H87', INDIGO[1], 5) + fill('M22 6H26V80C20 80 15 82 13 88V18C13 10 16 6 22 6Z', INDIGO[1], .55) +
            line('M42 58L55 25L68 58M47 47H63', '#2F3474', 8, .35, 'transform="translate(1.5 2)"') + line('M42 58L55 25L68 58M47 47H63', '#FFF3DC', 8))


@icon
def heart():
    return L('M50 92C36 82 6 62 6 36C6 20 17 10 30 10C39 10 46 15 50 22C54 15 61 10 70 10C83 10 94 20 94 36C94 62 64 82 50 92Z', ROSE) + glint('M17 36C17 27 22 21 30 20', 6, .8)


@icon
def crown():
    return (L('M12 84L5 36C4 30 10 27 14 31L30 46L45 17C47 12 53 12 55 17L70 46L86 31C90 27 96 30 95 36L88 84C87 89 84 91 80 91H20C16 91 13 89 12 84Z', HONEY, extra=fill('M5 74H95V80H5Z', AMB[1], .6)) +
            dots(CORAL[0], (50, 62, 7)) + dots(TEAL[0], (28, 66, 5), (72, 66, 5)) + L(circle(50, 13, 7), HONEY, dx=-1, dy=-1.5) + glint('M15 42L19 68', 4.5, .7))


HAND = 'M40 6C46 6 50 10 50 16V40L71 45C81 47 86 53 85 62L82 78C81 84 78 88 74 90H34L12 64C8 59 9 53 14 50C19 47 24 49 27 53L31 58V16C31 10 34 6 40 6Z'


@icon
def hand():
    return (L(HAND, ('#FFD2A6', '#DB9A66', '#FFEBD2'), extra=line('M51 42V55', '#DB9A66', 3.6) + line('M63 45V56', '#DB9A66', 3.6) + line('M74 48V58', '#DB9A66', 3.6)) +
            L(rrect(30, 82, 50, 15, 6), TEAL) + glint('M37.5 15V35', 4.5, .9))


# ---- flags: cut paper, upper left lit, lower right in shade --------------------
def flag(parts):
    d = rrect(4, 18, 92, 64, 13)
    c = uid('c')
    return ('<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">%s<path d="%s%s" fill="#2B2A4A" fill-rule="evenodd" opacity=".3"/></g>' % (
        c, d, c, parts, rrect(0, 14, 100, 72, 13), rrect(.5, 13.5, 92, 64, 13)) + glint('M13 41V33C13 29 15 27 19 27H27', 4, .6))


@icon
def flag_en():
    return flag(fill('M0 14H100V86H0Z', '#3F57A6') + line('M4 18L96 82M96 18L4 82', '#FFF8EA', 13) + line('M4 18L96 82M96 18L4 82', '#DC5A48', 4.6) +
                fill('M40 14H60V86H40ZM0 40H100V60H0Z', '#FFF8EA') + fill('M44 14H56V86H44ZM0 44H100V56H0Z', '#DC5A48'))


@icon
def flag_fr():
    return flag(fill('M0 14H35V86H0Z', '#3F57A6') + fill('M35 14H65V86H35Z', '#FFF8EA') + fill('M65 14H100V86H65Z', '#DC5A48'))


@icon
def flag_de():
    return flag(fill('M0 14H100V39.4H0Z', '#3E3643') + fill('M0 39.4H100V60.6H0Z', '#DC5A48') + fill('M0 60.6H100V86H0Z', '#FFC23D'))


@icon
def picture():
    """A landscape in a frame: the choice of background."""
    return (L(rrect(5, 13, 90, 76, 13), BARK) + '<clipPath id="picc"><path d="%s"/></clipPath><g clip-path="url(#picc)">' % rrect(14, 22, 72, 58, 7) +
            lit('M10 18H90V84H10Z', SKY[0], SKY[0], SKY[2], dx=0, dy=0) + fill(circle(32, 38, 8), '#FFF3C9') +
            L('M6 84C18 60 34 56 46 68C56 46 74 40 94 58V90H6Z', TEAL) + L('M6 90C16 72 40 66 58 76C70 68 82 68 94 72V92H6Z', LEAF) + '</g>')


# ---- signs: white, for coloured buttons, tinted where a theme asks for it ------


@icon
def shuffle():
    p = 'M10 30H24C44 30 50 70 70 70H78M10 70H24C30 70 35 66 39 61M56 38C60 33 64 30 70 30H78'
    t = 'M74 16L93 30L74 44ZM74 56L93 70L74 84Z'
    up = line(p, '#fff', 11) + fill(t, '#fff', 1, 'stroke="#fff" stroke-width="5" stroke-linejoin="round"')
    lo = up.replace('#fff', WHITE[1])
    return '<g transform="translate(1.5 3)">%s</g><g>%s</g>' % (lo, up)


@icon
def play():
    return L('M24 20C24 10 33 6 41 10L84 41C91 46 91 54 84 59L41 90C33 94 24 90 24 80Z', WHITE)


@icon
def close():
    return line('M27 29L76 78M76 29L27 78', WHITE[1], 17) + line('M25 25L75 75M75 25L25 75', '#fff', 17)


@icon
def check():
    return line('M19 57L41 78L83 33', WHITE[1], 17) + line('M18 53L40 74L82 29', '#fff', 17)


@icon
def arrow():
    return line('M19 54H80M58 31L81 54L58 77', WHITE[1], 16) + line('M18 50H79M57 27L80 50L57 73', '#fff', 16)


@icon
def video():
    return (L(rrect(5, 20, 64, 60, 15), WHITE) + L('M74 42L90 30C94 28 97 30 97 34V66C97 70 94 72 90 70L74 58Z', WHITE) +
            fill('M29 38C29 34 32 33 35 35L50 46C53 48 53 52 50 54L35 65C32 67 29 66 29 62Z', SLATE))


@icon
def plus():
    return line('M51 24V81M22 53H80', WHITE[1], 18) + line('M50 21V79M21 50H79', '#fff', 18)


@icon
def sound():
    d = 'M8 42C8 38 11 36 15 36H27L45 20C49 17 53 19 53 24V76C53 81 49 83 45 80L27 64H15C11 64 8 62 8 58Z'
    w = lambda c, t='': line('M67 36C74 44 74 56 67 64M80 23C94 38 94 62 80 77', c, 10, 1, t)
    return w(WHITE[1], 'transform="translate(1.5 3)"') + L(d, WHITE) + w('#fff')


@icon
def music():
    w = lambda c, t: '<g transform="%s">%s%s%s</g>' % (t, line('M35 74V24L80 15V65', c, 10), fill(circle(25, 75, 15, 12), c), fill(circle(70, 66, 15, 12), c))
    return w(WHITE[1], 'translate(1.5 3)') + w('#fff', '')


@icon
def back():
    return line('M81 54H20M42 31L19 54L42 77', WHITE[1], 16) + line('M82 50H21M43 27L20 50L43 73', '#fff', 16)


@icon
def vibrate():
    w = lambda c, t: '<g transform="%s">%s%s</g>' % (t, line(rrect(33, 13, 34, 74, 10), c, 10), line('M47 74H53', c, 7) + line('M17 36V64M83 36V64M3 43V57M97 43V57', c, 8))
    return w(WHITE[1], 'translate(1.5 3)') + w('#fff', '')


@icon
def notice():
    return (fill(circle(51, 84, 11), WHITE[1]) + L('M50 6C55 6 58 9 58 14C70 18 77 28 77 42C77 57 81 63 87 69C92 74 89 80 82 80H18C11 80 8 74 13 69C19 63 23 57 23 42C23 28 30 18 42 14C42 9 45 6 50 6Z', WHITE) +
            fill('M40 86A11 11 0 0 0 60 86Z', '#fff'))


@icon
def share():
    w = lambda c, t: '<g transform="%s">%s%s</g>' % (t, line('M72 22L28 50L72 78', c, 9), ''.join(fill(circle(x, y, 14), c) for x, y in ((73, 21), (26, 50), (73, 79))))
    return w(WHITE[1], 'translate(1.5 3)') + w('#fff', '')


@icon
def profile():
    return (L(circle(50, 50, 45), TEAL) + '<clipPath id="prc"><path d="%s"/></clipPath><g clip-path="url(#prc)">' % circle(50, 50, 41) +
            L('M12 97C12 80 28 70 50 70C72 70 88 80 88 97Z', CORAL) + fill('M41 60H59V76C55 82 45 82 41 76Z', '#E3A877') +
            L('M24 44C22 20 36 10 52 11C70 12 79 24 76 46C75 60 72 66 70 70L30 70C27 64 25 56 24 44Z', BARK) + '</g>' +
            L('M31 45C31 33 38 28 50 28C62 28 69 33 69 45C69 59 61 67 50 67C39 67 31 59 31 45Z', ('#FFDDBB', '#E3A877', '#FFF0DC')) +
            fill('M29 46C28 30 38 22 52 22C64 22 72 30 71 46C66 44 61 40 58 34C52 41 40 45 29 46Z', BARK[0]) + eye(42, 49, 3) + eye(58, 49, 3) +
            line('M45 57C48 60 52 60 55 57', '#A85A4A', 2.6) + fill(circle(36.5, 55, 3.4), '#F58E6C', .5) + fill(circle(63.5, 55, 3.4), '#F58E6C', .5) +
            fill('M66 22C62 14 68 6 78 8C80 18 75 24 66 22Z', LEAF[0]))


@icon
def cloud():
    return (L('M24 82C10 82 3 72 4 61C5 51 13 44 23 44C23 28 35 18 49 18C62 18 71 26 74 37C87 36 96 46 96 59C96 73 87 82 74 82Z', SKY) +
            line('M33 57L46 70L68 46', '#3F70B0', 10, .45, 'transform="translate(1.5 2.5)"') + line('M33 56L46 69L68 45', '#fff', 10) + glint('M33 38C35 31 40 27 46 26', 4.5, .7))


@icon
def sparkle():
    return L('M50 4C54 34 66 46 96 50C66 54 54 66 50 96C46 66 34 54 4 50C34 46 46 34 50 4Z', ('#FFD769', '#F2A93B', '#FFF6CF'))


@icon
def replay():
    p, t = 'M79 38A33 33 0 1 0 83 56', 'M86 16L84 44L58 36Z'
    w = lambda c: line(p, c, 14) + fill(t, c, 1, 'stroke="%s" stroke-width="5" stroke-linejoin="round"' % c)
    return '<g transform="translate(1.5 3)">%s</g>%s' % (w(WHITE[1]), w('#fff'))


@icon
def question():
    p = 'M31 32C31 8 70 8 70 33C70 49 51 47 51 63M51 84V85'
    return line(p, WHITE[1], 14, 1, 'transform="translate(1.5 3)"') + line(p, '#fff', 14)


@icon
def search():
    w = lambda c, t='': line('M64 64L85 85', c, 17, 1, t) + '<circle cx="42" cy="42" r="27" fill="none" stroke="%s" stroke-width="13" %s/>' % (c, t)
    return w(WHITE[1], 'transform="translate(1.5 3)"') + w('#fff')


@icon
def edit():
    return turn(L('M38 4H62V20H38ZM38 26H62V74L50 96L38 74Z', WHITE), 45)


@icon
def send():
    return L('M10 18C8 11 14 7 20 10L90 44C96 47 96 53 90 56L20 90C14 93 8 89 10 82L19 56L54 50L19 44Z', WHITE)


@icon
def leave():
    w = lambda c, t='': line('M50 14H24C18 14 15 17 15 23V77C15 83 18 86 24 86H50M42 50H86M68 31L87 50L68 69', c, 14, 1, t)
    return w(WHITE[1], 'transform="translate(1.5 3)"') + w('#fff')


@icon
def chevron():
    """At the end of a row that leads on; 24 wide."""
    return line('M31 13L69 50L31 87', '#fff', 21)


# a last nudge: scale about the middle, then move, so that each sits in its box and is centred by eye
FIT = {'bee': (1, -1, 5), 'rocket': (.95, 6, -3), 'key': (.95, -4, -2), 'butterfly-5': (1, 0, 4), 'butterfly-6': (1, 0, 4), 'butterfly-4': (1, 0, 1),
       'star': (.98, 0, 1), 'pack': (.95, 0, 0), 'piggy': (.96, 0, 1), 'spin': (.95, 0, 0), 'bell': (.97, 0, 0), 'settings': (.98, 0, 0), 'profile': (.99, 0, 0), 'sparkle': (.98, 0, 0), 'vibrate': (.93, 0, 0)}
for _n, (_k, _x, _y) in FIT.items():
    ICONS[_n] = '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(50 - 50 * _k + _x), f(50 - 50 * _k + _y), f(float(_k)), ICONS[_n])


def sign(name, x, y, s, c):
    """A white sign tinted with c."""
    k = re.sub(r'(id="|#)([cg][0-9]+)', lambda m: m.group(1) + m.group(2) + 't' + c[1:], ICONS[name])
    k = k.replace(WHITE[1], 'SHADE').replace('#fff"', c + '"').replace('#FFFFFF', c).replace('SHADE', mul(c, .72))
    return '<svg x="%s" y="%s" width="%s" height="%s" viewBox="0 0 100 100">%s</svg>' % (f(x - s / 2.), f(y - s / 2.), f(s), f(s), k)
