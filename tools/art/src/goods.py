"""More icons: what can be won, bought and met in events."""
from icons import *

STEEL = ('#C7D0DD', '#8E9DB2', '#EFF3F8')
PAPERS = ('#FFF6E3', '#DDBF8F', '#FFFDF7')
ORANGE = ('#F39A4A', '#C8692A', '#FFC085')


def sprout(x, y, r, tilt):
    """The coin's mark, on a face of radius r."""
    return fill(SPROUT, '#E08E14', 1, 'transform="translate(%s %s) scale(%s %s) translate(-50 -52)"' % tuple(map(f, (x, y, r / 32, r / 32 * tilt))))


def small_coin(x, y, r, tilt=1.):
    """A coin that lies or leans."""
    return (L(circle(x, y, r, r * tilt), AMB, dx=-r * .08, dy=-r * .1) + fill(circle(x, y, r * .74, r * .74 * tilt), '#DE8C14') +
            fill(circle(x + r * .03, y + r * .05, r * .7, r * .7 * tilt), '#FFC94F') +
            sprout(x + r * .03, y + r * .05, r * .7, tilt) + glint('M%s %sA%s %s 0 0 1 %s %s' % tuple(map(f, (x - r * .82, y - r * .12 * tilt, r * .84, r * .84 * tilt, x - r * .3, y - r * .78 * tilt))), r * .13, .8))


def stack(x, y, n, r=17):
    """Coins lying on one another, seen from slightly above; x, y = middle of the lowest."""
    s = ''
    for i in range(n):
        t = y - i * 7.5
        s += fill('M%s %sV%sA%s %s 0 0 0 %s %sV%sZ' % tuple(map(f, (x - r, t, t + 7, r, r * .36, x + r, t + 7, t))), AMB[1]) + fill('M%s %sV%sA%s %s 0 0 0 %s %sV%sZ' % tuple(map(f, (x - r, t, t + 5, r, r * .36, x + r * .3, t + 5 + r * .33, t))), AMB[0])
        s += fill(circle(x, t, r, r * .36), '#F0A92B') + fill(circle(x, t + .5, r * .84, r * .3), '#FFC94F')
    return s + sprout(x, t, r * .8, .36)


def sack(x, y, k):
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(k), (
        L('M36 26C28 16 24 8 30 5C38 9 44 4 50 7C56 4 62 9 70 5C76 8 72 16 64 26Z', BARK) +
        L('M36 28H64C80 42 92 62 90 78C88 92 74 96 50 96C26 96 12 92 10 78C8 62 20 42 36 28Z', ('#C99A66', '#94663A', '#E5C299')) + L(rrect(31, 23, 38, 10, 5), CORAL) + small_coin(50, 66, 17)))


@icon
def coins_1():
    return small_coin(36, 40, 24) + small_coin(64, 62, 26)


@icon
def coins_2():
    return stack(30, 72, 4) + stack(70, 74, 6) + stack(50, 84, 2, 18) + small_coin(47, 26, 18)


@icon
def coins_3():
    return stack(21, 70, 6, 15) + stack(79, 70, 7, 15) + stack(50, 68, 8, 16) + stack(72, 85, 3, 16) + small_coin(37, 71, 23)


@icon
def coins_4():
    return stack(80, 78, 5, 15) + sack(2, 2, .86) + small_coin(78, 84, 13) + small_coin(14, 88, 10)


def chest_body(lid):
    return (lid + L('M8 50H92V84C92 91 89 94 82 94H18C11 94 8 91 8 84Z', BARK, extra=line('M8 66H92M8 81H92', BARK[1], 2.6, .6)) + L('M18 50H29V94H18Z', HONEY, dx=-1.5, dy=0) + L('M71 50H82V94H71Z', HONEY, dx=-1.5, dy=0) + L(rrect(5, 46, 90, 10, 5), HONEY, dx=-1, dy=-2.4))


@icon
def coins_5():
    """An open chest, full."""
    heap = ''.join(small_coin(*c) for c in ((24, 42, 12), (76, 42, 12), (38, 34, 13), (62, 34, 13), (50, 27, 13), (50, 42, 14), (33, 46, 11), (67, 46, 11)))
    return chest_body(L('M12 44C10 16 24 5 50 5C76 5 90 16 88 44Z', BARK, extra=fill('M19 46C17 22 28 13 50 13C72 13 83 22 81 46Z', '#5E3A24')) + heap) + L(rrect(42, 52, 16, 19, 5), HONEY) + fill(circle(50, 60, 3), '#8A5210')


@icon
def chest():
    lid = L('M8 48C8 22 18 12 34 12H66C82 12 92 22 92 48Z', BARK, extra=line('M8 32H92', BARK[1], 2.6, .6)) + L('M18 48C18 26 22 16 29 13V48Z', HONEY, dx=-1.5, dy=0) + L('M71 13C78 16 82 26 82 48H71Z', HONEY, dx=-1.5, dy=0)
    return chest_body(lid) + L(rrect(41, 42, 18, 24, 6), HONEY) + fill('M50 48C54 48 56 51 56 54C56 56 55 57 54 58L55 63H45L46 58C45 57 44 56 44 54C44 51 46 48 50 48Z', '#8A5210')


@icon
def lamp_off():
    g = 'M50 8C70 8 84 22 84 41C84 54 77 61 71 68C68 72 67 74 66 78H34C33 74 32 72 29 68C23 61 16 54 16 41C16 22 30 8 50 8Z'
    return (L(g, ('#DCE5EC', '#A9B8C8', '#F7FAFC')) + line('M50 76V56', '#93A3B5', 4.5) + fill('M50 58C41 59 33 54 31 43C42 42 50 48 50 58Z', '#A3B3C4') + fill('M50 56C51 46 58 40 69 40C68 51 60 57 50 56Z', '#A3B3C4') +
            L(rrect(33, 76, 34, 9, 4.5), STONE) + L(rrect(37, 85, 26, 9, 4.5), STONE) + glint('M27 40C27 30 33 22 42 19', 5.5, .9))


@icon
def shovel():
    return turn(line('M50 10V56', BARK[1], 9) + line('M49 10V56', BARK[0], 5.5) + L(rrect(30, 3, 40, 12, 6), CORAL) + L('M32 50H68C72 50 74 52 74 56V72C74 86 62 94 50 100C38 94 26 86 26 72V56C26 52 28 50 32 50Z', STEEL, extra=line('M50 52V80', STEEL[1], 3.4, .7)) + glint('M33 60V72', 4.5, .9), 38)


@icon
def carrot():
    return turn(''.join(L(d, LEAF) for d in ('M48 34C36 30 28 18 31 7C43 9 50 21 51 34Z', 'M52 34C64 30 72 18 69 7C57 9 50 21 49 34Z', 'M50 34C43 26 43 10 50 2C57 10 57 26 50 34Z')) +
                L('M50 28C64 28 72 35 71 46C70 64 60 86 50 98C40 86 30 64 29 46C28 35 36 28 50 28Z', ORANGE, extra=line('M28 48H42M72 56H57M36 67H47M62 76H54', ORANGE[1], 3.4, .8)) + glint('M37 42C37 49 38 54 40 60', 4.5, .6), 34)


@icon
def magnifier():
    return (line('M66 66L88 88', BARK[1], 17) + line('M65 64L87 86', BARK[0], 12) + L(circle(42, 42, 36), HONEY) + L(circle(42, 42, 26), ('#CDEAF2', '#93C3D6', '#F4FCFE'), dx=3, dy=3.5) + glint('M25 42C25 33 31 26 39 24', 6, .95))


@icon
def no_ads():
    return (L(rrect(6, 18, 88, 60, 12), INDIGO) + fill(rrect(14, 26, 72, 44, 6), '#E6E8FA') + fill('M42 36C42 33 45 32 47 34L62 45C65 47 65 49 62 51L47 62C45 64 42 63 42 60Z', INDIGO[0]) + L(rrect(30, 82, 40, 9, 4.5), STONE) +
            line('M16 90L86 12', '#fff', 17) + line('M16 91L86 13', CORAL[1], 10) + line('M15 89L85 11', CORAL[0], 8.5))


@icon
def sale():
    return '<g transform="translate(5 2) scale(.9)">%s</g>' % turn(L('M50 3C53 3 55 4 57 6L80 30C82 32 83 34 83 38V86C83 92 80 95 74 95H26C20 95 17 92 17 86V38C17 34 18 32 20 30L43 6C45 4 47 3 50 3Z', CORAL) + fill(circle(50, 24, 7), CORAL[1]) + fill(circle(50.6, 25.4, 5.4), '#FFF3DC') +
                line('M36 80L64 48', '#FFF6EE', 7) + ''.join('<circle cx="%s" cy="%s" r="6.5" fill="none" stroke="#FFF6EE" stroke-width="6"/>' % p for p in ((37, 53), (63, 75))), 24)


@icon
def clock():
    return (L(circle(50, 52, 43), TEAL) + L(circle(50, 52, 33), PAPERS, dx=1.5, dy=2) + ''.join(line('M50 25V29', STONE[0], 4.4, 1, 'transform="rotate(%s 50 52)"' % a) for a in (0, 90, 180, 270)) + line('M50 52V35M50 52L62 59', DARK, 6) + fill(circle(50, 52, 4.6), CORAL[0]) + glint('M15 46C17 35 24 27 33 22', 4.5, .6))


@icon
def offline():
    return (L('M24 82C10 82 3 72 4 61C5 51 13 44 23 44C23 28 35 18 49 18C62 18 71 26 74 37C87 36 96 46 96 59C96 73 87 82 74 82Z', STONE) + line('M38 48L62 72M62 48L38 72', '#4C5C74', 10, .4, 'transform="translate(1.5 2.5)"') + line('M38 47L62 71M62 47L38 71', '#fff', 10) + glint('M33 38C35 31 40 27 46 26', 4.5, .7))


@icon
def team():
    def one(x, y, k, c, hair):
        return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (x, y, k, L('M-26 50C-26 28 -16 18 0 18C16 18 26 28 26 50Z', c) + L(circle(0, 0, 17), ('#FFDDBB', '#E3A877', '#FFF0DC')) + L('M-18 2C-20 -14 -10 -20 0 -20C11 -20 20 -13 18 2C10 0 4 -4 1 -9C-4 -2 -12 1 -18 2Z', hair))
    return one(26, 42, .8, TEAL, BARK) + one(74, 42, .8, PLUM, ('#54424E', '#372A36', '#786472')) + one(50, 46, 1, CORAL, ('#D9743E', '#A94F24', '#F2A070'))


def medal(c, n):
    number = {1: 'M45 56L52 51V72', 2: 'M43 56C44 49 57 49 57 57C57 63 47 66 43 72H58', 3: 'M43 54C46 49 57 50 57 56C57 60 53 61 50 61C54 61 58 62 58 67C58 74 45 74 42 69'}[n]
    return (L('M24 4H44L58 36L44 46Z', CORAL) + L('M76 4H56L42 36L56 46Z', INDIGO) + L(circle(50, 62, 32), c) + fill(circle(50, 62, 23), c[1]) + fill(circle(50.8, 63.2, 22), c[2]) + line(number, c[1], 6.5, 1, 'transform="translate(1 1.5)"') + line(number, '#fff', 6.5) + glint('M24 58C26 49 31 43 38 39', 4.5, .85))


@icon
def medal_1():
    return medal(HONEY, 1)


@icon
def medal_2():
    return medal(('#C3CDDB', '#8796AC', '#DDE4EE'), 2)


@icon
def medal_3():
    return medal(('#D99A66', '#A5663A', '#EBBd94'.upper()), 3)


@icon
def star_empty():
    d = 'M50 7C54 7 57 10 59 14L67 31C68 33 69 34 72 34L89 37C97 38 99 46 94 51L81 64C79 66 79 67 79 70L82 87C83 95 76 99 69 96L54 88C51 86 49 86 46 88L31 96C24 99 17 95 18 87L21 70C21 67 21 66 19 64L6 51C1 46 3 38 11 37L28 34C31 34 32 33 33 31L41 14C43 10 46 7 50 7Z'
    return '<g transform="translate(1 -1) scale(.98)">' + fill(d, mix('#EAD9BA', '#8A6A3A', .28)) + fill(d, '#EAD9BA', 1, 'transform="translate(2.5 5) scale(.95)"') + '</g>'


@icon
def watering_can():
    return '<g transform="translate(0 2) scale(.96)">%s</g>' % (line('M30 40C12 40 10 66 30 70', TEAL[1], 9) + line('M29 39C12 39 10 65 29 69', TEAL[0], 6) + line('M66 72L86 36', TEAL[1], 12) + line('M65 71L85 35', TEAL[0], 9) + turn(L(rrect(75, 22, 26, 13, 6), HONEY), 28, 88, 28) +
            line('M38 36C38 18 62 18 62 36', TEAL[1], 6) + L('M28 34H70L75 86C75 91 72 94 67 94H31C26 94 23 91 23 86Z', TEAL) + L(rrect(24, 31, 50, 9, 4.5), ('#74C2C4', TEAL[1], '#B4E6E2')) + glint('M34 52L32 76', 5, .7))


@icon
def flame():
    return L('M52 4C58 22 84 36 84 62C84 84 68 96 50 96C32 96 16 84 16 62C16 50 22 42 28 34C30 42 34 46 39 47C38 32 42 16 52 4Z', CORAL) + L('M51 44C56 54 68 60 68 74C68 86 60 92 50 92C40 92 32 86 32 74C32 66 38 62 42 56C45 60 47 60 48 60C47 54 48 48 51 44Z', HONEY) + glint('M25 60C25 54 26 51 28 48', 4.5, .7)


@icon
def scratch():
    """A card with its silver half scratched off."""
    return turn(L(rrect(8, 22, 84, 58, 10), PLUM) + fill(rrect(17, 31, 66, 40, 6), '#FFF3DC') + small_coin(37, 51, 12) + fill('M50 31H83V71H54L60 64L51 60L58 53L49 47L57 41Z', STEEL[0]) + fill('M50 31H83V36H53Z', STEEL[2]) + line('M64 46H76M64 56H76', STEEL[1], 4), -12) + turn(small_coin(76, 78, 16), 0)


@icon
def brain():
    half = 'M47 14C38 8 27 12 25 21C15 23 11 33 15 40C7 46 7 58 15 63C13 73 21 82 31 80C35 90 47 90 50 82V20C50 18 49 16 47 14Z'
    fold = 'M26 22C28 27 32 29 37 28M15 41C20 40 25 42 27 47M16 63C22 64 28 60 28 54M32 80C31 73 35 68 41 68M50 46C44 46 39 43 38 38'
    return L(half, ROSE, extra=line(fold, ROSE[1], 4)) + L(mirror(half), ROSE, extra=line(mirror(fold), ROSE[1], 4)) + line('M50 18V84', ROSE[1], 4) + glint('M33 20C36 17 40 17 43 18', 4, .7)


@icon
def globe():
    land = 'M22 30C34 26 44 32 42 42C40 50 30 48 28 58C27 68 16 60 12 50ZM58 14C70 16 84 28 88 42C80 46 72 40 70 32C62 32 54 22 58 14ZM58 54C68 50 82 54 84 62C78 76 68 86 60 84C58 74 50 62 58 54Z'
    return L(circle(50, 50, 44), SKY, extra=fill(land, LEAF[0])) + glint('M15 41C18 29 26 20 37 16', 5, .8)


