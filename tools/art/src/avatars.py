"""Forty portraits from one hand: animals of the garden, plants and people, each in a round window."""
import math
from icons import *
from picture import NONE, picture

SKIN = (('#FFDDBB', '#E3A877', '#FFF0DC'), ('#F2BE8E', '#CC8A58', '#FFDDB4'), ('#C98A5C', '#9C6038', '#E6B186'), ('#95603E', '#6C4028', '#B98360'))
BROWN, BLACK, BLOND, GINGER, SILVER = BARK, ('#54424E', '#372A36', '#786472'), ('#F2C76B', '#D09A3C', '#FFE3A0'), ('#D9743E', '#A94F24', '#F2A070'), ('#D5D9E2', '#A3ABBB', '#F4F6FA')
CHEEK, NOSE = '#F58E6C', '#5A3D48'


def pair(d, c, **k):
    """The same shape on both sides, both lit from the upper left."""
    return L(d, c, **k) + L(mirror(d), c, **k)


def spots(d, c, o=1):
    return fill(d, c, o) + fill(mirror(d), c, o)


def eyes(y=54, x=12, r=4):
    return eye(50 - x, y, r) + eye(50 + x, y, r)


def cheeks(y=62, x=20, r=4.4, o=.55):
    return fill(circle(50 - x, y, r), CHEEK, o) + fill(circle(50 + x, y, r), CHEEK, o)


def smile(y=65, w=5, c=NOSE):
    return line('M%s %sC%s %s %s %s %s %s' % tuple(map(f, (50 - w, y, 50 - w * .5, y + w * .7, 50 + w * .5, y + w * .7, 50 + w, y))), c, 2.6)


def snout(y=64, c=NOSE, w=5):
    """A nose, and the mouth below it."""
    return (fill(circle(50, y, w, w * .72), c) + line('M50 %sV%sC47 %s 43 %s 41 %sM50 %sC53 %s 57 %s 59 %s' % tuple(map(f, (
        y + 2, y + 7, y + 11, y + 11, y + 8, y + 7, y + 11, y + 11, y + 8))), c, 2.4))


def shoulders(c, w=30):
    return L('M%s 104C%s 88 %s 78 50 78C%s 78 %s 88 %s 104Z' % (50 - w, 50 - w, 50 - w * .6, 50 + w * .6, 50 + w, 50 + w), c)


def window(back, body, over=''):
    c = uid('c')
    return L(circle(50, 50, 46), back) + '<clipPath id="%s"><path d="%s"/></clipPath><g clip-path="url(#%s)">%s</g>' % (c, circle(50, 50, 43), c, body) + over


ROUND = circle(50, 58, 28, 25)


# ---- animals -----------------------------------------------------------------
def fox():
    head = 'M50 88C42 87 17 76 16 59C18 43 32 33 50 33C68 33 82 43 84 59C83 76 58 87 50 88Z'
    return window(TEAL, pair('M21 50C17 36 17 20 22 13C31 15 41 25 46 36Z', RUST, extra=fill('M25 40C23 30 23 24 25 21C31 24 35 29 38 34Z', NOSE)) +
                  L(head, RUST, extra=fill('M10 58C28 54 42 62 50 74C58 62 72 54 90 58V90H10Z', '#FFF1DD')) + eyes(56, 14) + fill(circle(50, 78, 5.5, 4.4), NOSE))


def rabbit():
    return window(LEAF, pair('M38 42C28 34 25 16 30 9C38 5 47 22 47 38Z', CREAM, extra=fill('M38 36C32 30 31 18 33 14C38 14 42 26 42 36Z', ROSE[0])) +
                  shoulders(CREAM, 26) + L(circle(50, 58, 27, 24), CREAM) + eyes(56) + cheeks(65, 19) + snout(63, '#CF6A74', 4) + fill(rrect(46.6, 71, 6.8, 7, 2), '#FFFFFF'))


def hedgehog():
    d = ''.join(('M' if not i else 'L') + '%.1f %.1fL%.1f %.1f' % (50 + 41 * math.cos(a), 55 + 41 * math.sin(a), 50 + 32 * math.cos(a + .13), 55 + 32 * math.sin(a + .13)) for i, a in ((i, math.radians(i * 15)) for i in range(24)))
    return window(HONEY, L(d + 'Z', BARK) + spots('M30 30L36 40M20 44L29 50', BARK[1]) + L('M50 86C34 86 24 76 24 62C24 52 34 50 40 44C44 40 56 40 60 44C66 50 76 52 76 62C76 76 66 86 50 86Z', ('#FBE0BC', '#DDB07C', '#FFF3DF')) +
                  eyes(60, 11) + cheeks(69, 17) + snout(69, w=5.4))


def squirrel():
    return window(SKY, L('M58 104C84 104 96 80 95 56C94 32 82 14 66 15C54 16 50 28 57 35C63 40 69 38 72 46C76 58 68 74 56 84Z', RUST, extra=line('M70 92C84 80 88 62 84 46C81 34 74 26 66 26', '#F3B98A', 5, .7)) +
                  ''.join(L('M%s 42C%s 30 %s 22 %s 14C%s 20 %s 30 %s 40Z' % (x - 7, x - 9, x - 7, x - 3, x + 5, x + 8, x + 7), RUST) for x in (29, 53)) +
                  L('M18 104C18 88 28 78 41 78C54 78 64 88 64 104Z', RUST, extra=fill(circle(41, 104, 13, 22), '#FBE3C4')) +
                  L('M41 84C25 84 13 74 13 61C13 47 25 36 41 36C57 36 69 47 69 61C69 74 57 84 41 84Z', RUST, extra=fill(circle(41, 79, 19, 15), '#FBE3C4')) +
                  '<g transform="translate(-9 2)">' + eyes(55, 12.5, 4.6) + cheeks(66, 19) + snout(64, w=4.4) + fill(rrect(47, 72, 6, 6.4, 1.6), '#fff') + '</g>')


def mouse():
    return window(PLUM, pair(circle(25, 34, 17), STONE, extra=fill(circle(26, 35.5, 10), ROSE[0])) + shoulders(STONE, 24) +
                  L('M50 84C34 84 24 72 24 58C24 44 36 36 50 36C64 36 76 44 76 58C76 72 66 84 50 84Z', STONE) + eyes(56, 11) + cheeks(66, 18) + snout(67, '#CF6A74', 4.6) + line('M26 66L12 63M26 71L13 73M74 66L88 63M74 71L87 73', '#E9EDF4', 1.8))


def badger():
    return window(LEAF, pair(circle(27, 36, 9), BLACK) + shoulders(STONE, 30) + L(ROUND, CREAM, extra=spots('M26 26C38 26 44 46 42 84L30 84C24 66 22 44 26 26Z', '#6E5D6C')) +
                  eyes(57, 13, 4.4) + snout(72, w=6))


def bear():
    return window(SKY, pair(circle(27, 35, 11), BARK, extra=fill(circle(28, 36.5, 6), BARK[2])) + shoulders(BARK, 31) + L(circle(50, 56, 29, 26), BARK) +
                  L(circle(50, 68, 14, 11), CREAM, dx=-1.5, dy=-2) + eyes(53, 13) + cheeks(62, 22) + snout(63, w=5.4))


def panda():
    return window(ROSE, pair(circle(26, 34, 11), BLACK) + shoulders(BLACK, 31) + L(circle(50, 57, 30, 26), WHITE) + spots('M42 46C34 43 25 52 27 61C30 67 40 62 43 55C45 51 45 48 42 46Z', '#7A6877') +
                  eyes(55, 14, 4.2) + cheeks(66, 20) + snout(65, w=4.6))


def deer():
    horn = 'M38 36C34 28 34 20 36 10M35 24C29 22 26 17 26 12'
    return window(HONEY, line(horn + mirror(horn), BARK[1], 5) + pair('M32 44C20 44 12 38 12 32C20 28 32 32 36 40Z', RUST, extra=fill('M30 41C22 40 18 37 17 34C24 33 29 36 32 40Z', '#FBE3C4')) + shoulders(RUST, 24) +
                  L('M50 88C38 88 34 78 32 68C28 60 26 54 27 48C29 38 40 34 50 34C60 34 71 38 73 48C74 54 72 60 68 68C66 78 62 88 50 88Z', RUST, extra=fill(circle(50, 84, 15, 16), '#FBE3C4')) +
                  dots('#FBE3C4', (44, 42, 2), (50, 39, 2), (56, 42, 2)) + eyes(56, 14) + cheeks(67, 17, 4) + snout(76, w=5.6))


def cat():
    return window(INDIGO, pair('M24 52C19 38 20 24 24 18C33 21 42 29 46 38Z', AMB, extra=fill('M27 42C25 33 26 28 27 25C32 28 36 32 38 36Z', ROSE[0])) + shoulders(AMB, 27) +
                  L(ROUND, ('#F7B04A', '#D47F10', '#FFD08A'), extra=line('M50 32V42M41 33L43 42M59 33L57 42', AMB[1], 4) + fill(circle(50, 78, 16, 14), '#FFF1DD')) +
                  eyes(56, 13) + cheeks(66, 21) + snout(65, '#CF6A74', 4) + line('M28 66L12 64M28 71L13 74M72 66L88 64M72 71L87 74', '#FFF1DD', 1.8))


def dog():
    return window(LEAF, shoulders(CREAM, 27) + L(circle(50, 57, 26, 26), CREAM, extra=fill('M50 26H82V62C66 66 56 56 56 44C56 36 54 30 50 26Z', BARK[2])) +
                  pair('M30 38C18 36 12 48 13 62C14 72 24 74 28 66C31 58 31 48 34 42Z', BARK) + eyes(56, 11) + cheeks(66, 18) + snout(65, w=6) + L('M46 75H54V80C54 85 46 85 46 80Z', ROSE, dx=-1, dy=-1))


def koala():
    return window(AMB, pair(circle(22, 44, 15), STONE, extra=fill(circle(24, 46, 9), '#E9EDF4')) + shoulders(STONE, 28) + L(circle(50, 57, 27, 26), STONE) +
                  eyes(54, 14) + cheeks(66, 19) + L('M50 50C56 50 58 58 57 65C56 72 44 72 43 65C42 58 44 50 50 50Z', BLACK, dx=-1.4, dy=-1.8) + smile(76, 5))


def frog():
    return window(PLUM, pair(circle(32, 36, 12), LEAF) + shoulders(LEAF, 28) + L('M50 84C30 84 18 74 18 62C18 46 32 38 50 38C68 38 82 46 82 62C82 74 70 84 50 84Z', LEAF, extra=fill(circle(50, 88, 26, 14), '#CFEBB8')) +
                  ''.join(fill(circle(x, 36, 8), '#fff') for x in (32, 68)) + eyes(37, 17.4, 5) + cheeks(63, 24) + line('M36 64C42 71 58 71 64 64', '#2A5A44', 3))


def turtle():
    skin, shell = ('#9CCB7E', '#5F9A58', '#CDE8AE'), ('#C08653', '#8A5632', '#DDAE7E')
    plates = ''.join(fill(p, shell[1], .55) for p in (
        'M41 21H59L64 33L57 42H43L36 33Z', 'M33 24L36 21L30 34L36 44L28 54L15 50C17 38 24 29 33 24Z', 'M67 24L64 21L70 34L64 44L72 54L85 50C83 38 76 29 67 24Z'))
    return window(SKY, L('M9 68C8 36 26 15 50 15C74 15 92 36 91 68C91 76 9 76 9 68Z', shell, extra=plates) + shoulders(skin, 28) +
                  L('M50 90C34 90 25 81 25 67C25 53 36 44 50 44C64 44 75 53 75 67C75 81 66 90 50 90Z', skin) +
                  eyes(63, 12.5, 4.6) + cheeks(73, 18) + smile(74, 7, '#3F6B40') + dots('#5F9A58', (47.4, 69, 1.3), (52.6, 69, 1.3)))


def owl():
    return window(INDIGO, pair('M26 46C20 34 20 22 22 16C32 18 40 24 46 32Z', BARK) + L('M50 104C26 104 20 84 20 62C20 42 32 30 50 30C68 30 80 42 80 62C80 84 74 104 50 104Z', BARK,
                  extra=''.join(line('M%s %sq4 5 8 0' % p, BARK[2], 2.6) for p in ((34, 82), (46, 82), (58, 82), (40, 91), (52, 91)))) +
                  ''.join(L(circle(x, 53, 14.5), CREAM, dx=-1.5, dy=-2) for x in (36.5, 63.5)) + eyes(54, 12, 6) + L('M50 57C55 59 56 63 50 70C44 63 45 59 50 57Z', HONEY, dx=-1, dy=-1.5))


def robin():
    return window(SKY, line('M50 26C48 20 44 17 40 17M51 26C52 20 55 17 59 18', BARK[1], 4) +
                  L('M50 106C20 106 14 92 20 80C28 70 72 70 80 80C86 92 80 106 50 106Z', BARK, extra=fill(circle(50, 96, 20, 22), CORAL[0])) +
                  L(circle(50, 51, 28, 26), BARK, extra=fill('M50 46C46 40 34 42 32 54C31 68 40 80 50 80C60 80 69 68 68 54C66 42 54 40 50 46Z', CORAL[0])) +
                  eyes(50, 15, 4.6) + L('M41 57C45 53 55 53 59 57L50 67Z', HONEY, dx=-1, dy=-1.5))


def duck():
    return window(TEAL, line('M50 24C50 17 54 14 58 14M50 24C48 18 45 16 42 17', HONEY[1], 4) + shoulders(HONEY, 30) + L(circle(50, 52, 28, 28), HONEY) + eyes(48, 14) + cheeks(58, 21) +
                  L('M36 62C40 56 46 57 50 57C54 57 60 56 64 62C66 68 58 73 50 73C42 73 34 68 36 62Z', CORAL, dx=-1.5, dy=-2.5) + dots(CORAL[1], (46.5, 62, 1.3), (53.5, 62, 1.3)))


def bluebird():
    return window(ROSE, L('M46 30C40 20 44 12 52 10C50 16 56 20 58 30Z', SKY) + L('M50 104C24 104 20 82 22 60C23 40 34 27 50 27C66 27 77 40 78 60C80 82 76 104 50 104Z', SKY, extra=fill(circle(50, 92, 24, 26), '#FFF1DD')) +
                  eyes(51, 14) + cheeks(61, 21) + L('M42 56C46 52 54 52 58 56L50 66Z', AMB, dx=-1, dy=-1.5))


def ladybird():
    return window(LEAF, line('M42 26C40 18 35 14 30 14M58 26C60 18 65 14 70 14', DARK, 3.4) + dots(DARK, (30, 14, 3.6), (70, 14, 3.6)) + L('M50 106C22 106 18 84 18 78C18 62 32 54 50 54C68 54 82 62 82 78C82 84 78 106 50 106Z', CORAL, extra=line('M50 54V100', DARK, 3.4) + dots(DARK, (33, 74, 5), (67, 74, 5), (38, 90, 4.6), (62, 90, 4.6))) +
                  L(circle(50, 46, 25, 22), ('#FFDDBB', '#E3A877', '#FFF0DC'), extra=fill('M20 20H80V36C66 30 58 36 50 42C42 36 34 30 20 36Z', DARK)) + eyes(48, 11) + cheeks(56, 17) + smile(56, 5))


def bee():
    return window(SKY, pair('M30 70C12 70 6 56 12 50C20 44 34 54 38 66Z', ('#EAF6FD', '#B9D9EE', '#FFFFFF')) + line('M42 28C40 18 34 14 28 15M58 28C60 18 66 14 72 15', DARK, 3.4) + dots(DARK, (28, 15, 3.8), (72, 15, 3.8)) +
                  L(circle(50, 92, 25, 24), HONEY, extra=fill('M20 80H80V86H20Z', DARK)) + L(circle(50, 52, 27, 25), HONEY) + eyes(52, 12, 4.4) + cheeks(62, 19) + smile(62, 6))


def snail():
    return window(TEAL, L(circle(67, 62, 25), CORAL, extra=line('M67 62C72 62 72 70 66 70C57 70 55 57 65 54C77 51 83 66 74 75', CORAL[1], 4.4)) + L('M12 100C12 90 18 86 20 76V50C20 36 46 36 46 50V72C50 84 74 84 100 90V104H12Z', CREAM) +
                  line('M26 44L21 24M40 44L45 24', CREAM[1], 4.4) + ''.join(fill(circle(x, 22, 7), '#fff') + eye(x, 22.6, 4) for x in (20.5, 45.5)) + fill(circle(23.5, 61, 3.4), CHEEK, .55) + fill(circle(42.5, 61, 3.4), CHEEK, .55) + line('M28 59C31 63 35 63 38 59', NOSE, 2.6))


# ---- plants --------------------------------------------------------------------
def petalled(n, r, length, w, c, shade):
    return ''.join('<g transform="rotate(%s 50 52)">%s</g>' % (f(360. * i / n), fill(circle(50, 52 - r, w, length), c if i % 2 else shade)) for i in range(n))


def sunflower():
    return window(SKY, line('M50 70V100', LEAF[1], 8) + petalled(18, 31, 11, 7.4, HONEY[0], AMB[0]) + L(circle(50, 52, 26), ('#C08653', '#8A5632', '#DDAE7E')) + eyes(49, 10) + cheeks(58, 16, 4, .7) + smile(58, 5))


def daisy():
    return window(LEAF, line('M50 70V100', LEAF[1], 8) + petalled(12, 29, 14, 9, '#FFFFFF', '#E9E6F4') + L(circle(50, 52, 23), HONEY) + eyes(50, 9.5) + cheeks(59, 14, 3.8) + smile(58, 5))


def tulip():
    return window(HONEY, line('M50 74V104', LEAF[1], 8) + L('M50 104C36 100 24 90 20 76C36 76 48 88 50 104Z', LEAF) + L('M50 78C28 78 22 60 24 30C32 32 38 38 41 42C43 34 46 28 50 24C54 28 57 34 59 42C62 38 68 32 76 30C78 60 72 78 50 78Z', ROSE) +
                  eyes(55, 11) + cheeks(63, 17, o=.8) + smile(63, 5))


def cactus():
    arm = 'M24 82C14 80 13 64 14 56C15 51 22 51 22 56C22 66 24 68 32 68V80Z'
    return window(AMB, pair(arm, LEAF) + L(rrect(29, 18, 42, 72, 21), LEAF, extra=line('M40 24V90M50 20V34M60 24V90', LEAF[1], 2.4, .5)) + L(rrect(20, 84, 60, 22, 5), CORAL) +
                  ''.join(fill(circle(50 + 6 * math.cos(a), 17 + 6 * math.sin(a), 5), ROSE[0]) for a in (math.radians(72 * i - 90) for i in range(5))) + fill(circle(50, 17, 3.4), HONEY[0]) + eyes(53, 9.5) + cheeks(62, 15, 3.8) + smile(62, 5))


def mushroom():
    return window(TEAL, L('M36 56H64C66 74 70 88 74 104H26C30 88 34 74 36 56Z', CREAM) + L('M50 17C76 17 88 36 88 50C88 60 76 60 66 58C56 56 44 56 34 58C24 60 12 60 12 50C12 36 24 17 50 17Z', CORAL, extra=dots('#FFF6E6', (34, 32, 6), (58, 27, 5), (75, 42, 6.4), (51, 44, 5), (20, 50, 5))) +
                  eyes(69, 8.5, 3.8) + cheeks(77, 14, 3.6) + smile(77, 4.4))


def pumpkin():
    c = ('#F39A4A', '#C8692A', '#FFC085')
    return window(INDIGO, line('M50 34C50 25 54 20 60 18', LEAF[1], 7) + L('M56 28C62 20 74 20 78 26C74 34 62 36 56 28Z', LEAF) + pair(circle(31, 61, 19, 25), c) + L(circle(50, 61, 20, 27), c) + eyes(58, 12, 4.4) + cheeks(67, 21, o=.8) + smile(68, 7))


def strawberry():
    return window(SKY, L('M50 92C34 86 18 66 19 48C20 36 32 32 50 34C68 32 80 36 81 48C82 66 66 86 50 92Z', ('#E96A5E', '#BE4040', '#FA9A88'), extra=dots('#FFE3A0', (30, 46, 1.9), (70, 46, 1.9), (50, 44, 1.9), (27, 60, 1.9), (73, 60, 1.9), (40, 78, 1.9), (60, 78, 1.9), (50, 85, 1.9))) +
                  L('M50 20C53 25 54 28 56 29C62 25 70 25 75 29C70 34 64 38 60 38C58 42 54 45 50 46C46 45 42 42 40 38C36 38 30 34 25 29C30 25 38 25 44 29C46 28 47 25 50 20Z', LEAF) + eyes(58, 11) + cheeks(66, 17, 4, .9) + smile(66, 5))


def pear():
    return window(PLUM, line('M50 28C50 20 52 16 56 13', BARK[1], 5) + L('M54 22C58 13 68 11 75 15C73 24 62 28 54 22Z', LEAF) + L('M50 26C62 26 63 38 66 46C70 54 78 60 78 72C78 86 66 92 50 92C34 92 22 86 22 72C22 60 30 54 34 46C37 38 38 26 50 26Z', ('#CFDD7A', '#93AA42', '#EEF5B4')) +
                  eyes(62, 11) + cheeks(71, 18) + smile(70, 5))


def acorn():
    return window(LEAF, line('M50 24C50 17 53 13 57 11', BARK[1], 5.5) + L('M22 48C22 72 38 86 50 92C62 86 78 72 78 48Z', ('#E8B673', '#B4722F', '#F9D8A6')) +
                  L('M15 47C15 31 31 21 50 21C69 21 85 31 85 47C85 54 79 56 73 54C58 51 42 51 27 54C21 56 15 54 15 47Z', BARK, extra=''.join(line('M%s %sq5 5 10 0' % p, BARK[1], 2.6, .8) for p in ((26, 41), (42, 38), (58, 38), (34, 31), (50, 28), (20, 49), (70, 46)))) +
                  eyes(62, 10.5) + cheeks(70, 16, 4) + smile(70, 5))


# ---- people --------------------------------------------------------------------
FACE = 'M29 48C29 33 38 27 50 27C62 27 71 33 71 48C71 64 62 74 50 74C38 74 29 64 29 48Z'


def person(back, skin, coat, behind='', front='', over=''):
    """Hair behind the head, the face, hair and hats before it."""
    s = SKIN[skin]
    return window(back, behind + shoulders(coat, 35) + fill('M41 66H59V80C55 87 45 87 41 80Z', s[1]) + pair(circle(29, 52, 5.5), s, dx=-1, dy=-1.4) + L(FACE, s) +
                  eyes(51, 10, 3.7) + cheeks(59.5, 16, 4.2) + smile(61, 5.4, '#8E4A40') + front, over)


def bob():
    return person(TEAL, 0, CORAL, L('M20 50C17 24 32 13 51 13C71 13 83 26 80 50C79 64 76 72 73 77H27C24 72 21 64 20 50Z', BROWN),
                  L('M27 49C25 30 36 20 52 20C66 20 75 30 73 49C67 47 61 42 58 35C51 43 39 48 27 49Z', BROWN), fill('M64 22C60 13 67 5 78 7C80 18 74 25 64 22Z', LEAF[0]))


def straw_hat():
    return person(SKY, 1, LEAF, L('M24 50C24 66 22 78 26 84H74C78 78 76 66 76 50Z', GINGER),
                  L('M31 34C31 18 39 12 50 12C61 12 69 18 69 34Z', ('#F7D58A', '#CFA04C', '#FFEBB8')) + fill('M30 28H70V35H30Z', CORAL[0]) + L('M10 39C16 32 30 33 50 33C70 33 84 32 90 39C84 46 66 44 50 44C34 44 16 46 10 39Z', ('#F7D58A', '#CFA04C', '#FFEBB8')))


def beard():
    return person(AMB, 0, INDIGO, '', L('M28 46C26 28 36 19 50 19C64 19 74 28 72 46C68 42 66 38 65 35C56 38 44 38 35 35C34 38 32 42 28 46Z', GINGER) +
                  L('M28 52C32 58 38 58 42 57C46 55 54 55 58 57C62 58 68 58 72 52C74 72 64 84 50 84C36 84 26 72 28 52Z', GINGER) + fill('M43 62C47 60 53 60 57 62C55 68 45 68 43 62Z', '#FFF1E4'))


def curls():
    hair = ''.join(L(circle(*p), BLACK, dx=-2, dy=-2.6) for p in ((24, 62, 12), (76, 62, 12), (20, 46, 12), (80, 46, 12), (25, 31, 13), (75, 31, 13), (38, 21, 13), (62, 21, 13), (50, 18, 12)))
    return person(HONEY, 3, ROSE, hair, L('M28 44C28 30 38 24 50 24C62 24 72 30 72 44C66 40 62 36 58 33C52 38 38 40 28 44Z', BLACK))


def grandmother():
    glasses = ''.join('<circle cx="%s" cy="51" r="8.4" fill="#fff" fill-opacity=".25" stroke="#6A70C4" stroke-width="2.6"/>' % x for x in (40, 60)) + line('M48.4 50Q50 48.6 51.6 50', '#6A70C4', 2.4)
    return person(ROSE, 0, PLUM, L(circle(50, 16, 11), SILVER), L('M27 50C24 30 35 19 50 19C65 19 76 30 73 50C69 46 67 40 66 36C58 33 54 31 50 28C46 31 42 33 34 36C33 40 31 46 27 50Z', SILVER) + glasses)


def cap():
    return person(LEAF, 2, HONEY, '', L('M28 46C26 40 27 34 30 30H70C73 34 74 40 72 46L67 40H33Z', BLACK) + L('M28 36C27 20 37 13 50 13C63 13 73 20 72 36Z', SKY, extra=line('M50 13V34', SKY[1], 2.6)) + L('M50 31C66 30 82 33 88 40C80 44 66 39 50 39C42 39 34 39 28 40V33C34 31 42 31 50 31Z', SKY[:2] + (SKY[0],)))


def headscarf():
    d = 'M50 12C72 12 80 30 78 50C77 66 76 76 84 92L50 104L16 92C24 76 23 66 22 50C20 30 28 12 50 12Z'
    scarf = 'M50 12C72 12 80 30 78 50C77 66 72 80 50 84C28 80 23 66 22 50C20 30 28 12 50 12ZM50 26C38 26 31 34 31 48C31 62 39 73 50 73C61 73 69 62 69 48C69 34 61 26 50 26Z'
    return person(ROSE, 1, TEAL, L(d, TEAL), '<path d="%s" fill="%s" fill-rule="evenodd"/>' % (scarf, TEAL[0]) + line('M31 62C34 72 42 78 50 79', TEAL[1], 2.6, .7) + line('M29 40C31 30 38 22 47 20', TEAL[2], 3.4, .8))


def braids():
    return person(INDIGO, 0, SKY, pair('M26 54C18 58 16 66 19 72C15 78 17 86 22 92C29 88 31 80 28 74C32 68 32 60 30 54Z', BLOND) + pair(circle(22, 93, 5), CORAL),
                  L('M27 50C24 29 35 18 50 18C65 18 76 29 73 50C67 46 58 38 50 28C42 38 33 46 27 50Z', BLOND))


def grandfather():
    return person(TEAL, 1, BARK, pair(circle(27, 44, 9, 11), SILVER), pair('M50 62C44 58 36 60 32 66C38 70 46 70 50 66Z', SILVER, dx=-1, dy=-1.6) + line('M35 43C38 41 42 41 44 43M56 43C58 41 62 41 65 43', SILVER[0], 3.4) + glint('M38 33C41 30 45 29 49 29', 3.6, .5))


def bun():
    return person(PLUM, 2, CREAM, L(circle(50, 15, 12), BLACK), L('M27 50C24 29 35 19 50 19C65 19 76 29 73 50C70 44 68 38 64 33C52 34 38 36 33 40C31 44 29 48 27 50Z', BLACK) + fill(circle(28.5, 60, 2.8), HONEY[0]) + fill(circle(71.5, 60, 2.8), HONEY[0]),
                  ''.join(fill(circle(69 + 5 * math.cos(a), 28 + 5 * math.sin(a), 4.4), ROSE[2]) for a in (math.radians(72 * i - 90) for i in range(5))) + fill(circle(69, 28, 3), HONEY[0]))


# The place in this list is the avatar's number: never reorder.
ALL = (bob, fox, sunflower, owl, straw_hat, rabbit, mushroom, cat, beard, frog, daisy, bear, curls, robin, acorn, hedgehog, grandmother, bluebird, cactus, dog,
       cap, squirrel, strawberry, panda, headscarf, duck, pumpkin, deer, braids, ladybird, tulip, mouse, grandfather, turtle, pear, badger, bun, bee, koala, snail)


def draw():
    for i, portrait in enumerate(ALL):
        picture('avatars/avatar_%d' % i, 100, 100, portrait(), NONE)
