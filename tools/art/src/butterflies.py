"""The gardens' butterflies from one table: a shape, a pattern and three colours each.

KINDS[garden][kind] is one row. Wings and body are pictures of their own: wings beat, the body
stays. Both lie in a box of 100, head up, and are drawn as large as a newborn one is shown.
"""
import math
import re

from goods import *
from picture import picture

SIZE = 280

# Left wings, upper and lower, from where they grow and round again.
SHAPES = {
    'round':   ('M49 47C46 27 35 9 18 8C3 8 0 27 5 40C10 53 33 57 49 47Z', 'M49 49C36 50 19 55 15 67C11 80 20 92 32 90C44 87 49 66 49 49Z'),
    'swallow': ('M49 46C45 28 28 9 6 7C2 20 8 38 20 47C30 54 42 53 49 46Z', 'M49 49C36 49 18 53 15 64C13 74 21 78 22 84C22 90 16 93 17 98C26 99 31 92 32 86C43 83 49 66 49 49Z'),
    'long':    ('M49 47C43 33 24 13 4 14C-1 19 5 34 17 43C28 51 42 53 49 47Z', 'M49 49C38 49 25 54 22 65C20 77 28 89 37 87C46 83 49 65 49 49Z'),
    'lace':    ('M49 46C46 29 36 12 21 6C18 12 12 10 8 14C10 20 4 23 4 29C10 32 7 38 12 43C22 53 40 54 49 46Z', 'M49 49C36 49 24 53 15 60C19 65 13 70 15 76C21 76 19 83 23 88C29 85 31 92 37 90C45 83 49 65 49 49Z'),
    'broad':   ('M49 48C47 25 31 4 12 5C-3 7 -2 30 4 42C12 56 36 58 49 48Z', 'M49 49C34 49 13 54 10 68C8 84 26 96 38 89C47 81 49 64 49 49Z'),
    'drop':    ('M49 45C43 27 27 7 10 10C-2 14 1 30 13 39C25 48 41 51 49 45Z', 'M49 48C38 46 19 50 13 60C9 70 20 81 32 79C43 76 49 61 49 48Z'),
    'moon':    ('M49 46C46 31 33 14 11 12C3 12 1 17 4 22C13 29 11 42 21 48C32 54 43 53 49 46Z', 'M49 49C37 49 24 53 22 63C21 74 30 79 29 87C28 93 23 95 20 98C32 101 40 95 41 87C43 78 49 64 49 49Z'),
    'heart':   ('M49 47C49 28 41 8 24 6C8 6 1 22 5 36C9 51 35 57 49 47Z', 'M49 49C39 50 24 53 21 64C19 76 27 85 36 82C45 78 49 62 49 49Z'),
    'leaf':    ('M49 46C46 30 32 16 4 5C5 16 2 28 9 39C17 52 40 54 49 46Z', 'M49 49C36 48 19 51 14 60C11 68 13 77 8 84C21 88 31 88 38 83C45 76 49 62 49 49Z'),
}
ROOTS = (48, 46), (48, 51)

DARK_ = '#4A3542'
BODY = 'M50 28C54 28 55.6 32 55 37C56.4 44 55.6 64 50 78C44.4 64 43.6 44 45 37C44.4 32 46 28 50 28Z'


def wing(d, n=44):
    """Points along a wing's edge, evenly spaced."""
    v = [float(q) for q in re.findall(r'-?[\d.]+', d)]
    p = [tuple(v[i:i + 2]) for i in range(0, len(v), 2)]
    fine = []
    for i in range(0, len(p) - 1, 3):
        a, b, c, e = p[i:i + 4]
        for j in range(24):
            t = j / 24.
            u = 1 - t
            fine.append(tuple(u ** 3 * a[k] + 3 * u * u * t * b[k] + 3 * u * t * t * c[k] + t ** 3 * e[k] for k in (0, 1)))
    way = [0]
    for a, b in zip(fine, fine[1:]):
        way.append(way[-1] + math.dist(a, b))
    out, k = [], 0
    for i in range(n):
        while way[k + 1] < way[-1] * i / n:
            k += 1
        out.append(fine[k])
    return out


def towards(root, p, t):
    return root[0] + (p[0] - root[0]) * t, root[1] + (p[1] - root[1]) * t


def shape(pts):
    return 'M' + 'L'.join('%s %s' % (f(a), f(b)) for a, b in pts) + 'Z'


class Wing:
    """One wing with its edge's far part, which patterns follow."""
    def __init__(self, d, root, flip):
        m = (lambda p: (100 - p[0], p[1])) if flip else (lambda p: p)
        self.d = mirror(d) if flip else d
        self.root = m(root)
        self.all = [m(p) for p in wing(d)]
        v = [float(q) for q in re.findall(r'-?[\d.]+', self.d)]
        self.curve = list(zip(v[::2], v[1::2]))
        far = max(math.dist(p, self.root) for p in self.all)
        self.edge = [p for p in self.all if math.dist(p, self.root) > far * .56]
        self.upper = root == ROOTS[0]

    def inner(self, t):
        p = [' '.join(map(f, towards(self.root, q, t))) for q in self.curve]
        return 'M%sC%sZ' % (p[0], ' '.join(p[1:]))

    def along(self, n, t, off=0.):
        """n places along the edge, t of the way out."""
        k = len(self.edge) - 1
        return [towards(self.root, self.edge[int(round(k * (i + .5 + off) / n))], t) for i in range(n)]


def circles(places, r, c, o=1):
    return ''.join(fill(circle(x, y, r * (1.15 - .3 * abs(2. * i / max(1, len(places) - 1) - 1))), c, o) for i, (x, y) in enumerate(places))


# Patterns: each gets a wing, its body colour, its edge's colour and the accent.
def dotted(w, a, b, c):
    return fill(w.inner(.8), a) + circles(w.along(6 if w.upper else 5, .905), 2.3, c) + circles(w.along(4, .6), 2.5, c, .55)


def eyes(w, a, b, c):
    x, y = towards(w.root, w.edge[len(w.edge) * 2 // 5 if w.upper else len(w.edge) // 2], .64)
    r = 7.6 if w.upper else 7
    return (fill(w.inner(.88), a) + fill(circle(x, y, r), c) + fill(circle(x, y, r * .72), b) + fill(circle(x, y, r * .4), mix(a, '#FFFFFF', .55)) + fill(circle(x - r * .25, y - r * .3, r * .16), '#fff'))


def veined(w, a, b, c):
    s = fill(w.inner(.86), a)
    for x, y in w.along(5, .95):
        s += line('M%s %sL%s %s' % tuple(map(f, (*w.root, x, y))), b, 2.1)
    return s + circles(w.along(5, .93, .5 / 5)[:-1], 1.7, c)


def rayed(w, a, b, c):
    s = fill(w.inner(.9), a)
    for x, y in w.along(5, .8):
        dx, dy = x - w.root[0], y - w.root[1]
        px, py = -dy * .085, dx * .085
        mx, my = towards(w.root, (x, y), .66)
        s += fill('M%s %sQ%s %s %s %sQ%s %s %s %sZ' % tuple(map(f, (*w.root, mx + px * 2, my + py * 2, x, y, mx - px * 2, my - py * 2, *w.root))), c, .9)
    return s


def ringed(w, a, b, c):
    return fill(w.inner(.87), a) + fill(w.inner(.7), c) + fill(w.inner(.55), mix(a, b, .35)) + fill(w.inner(.3), mix(a, '#FFFFFF', .3))


def spotted(w, a, b, c):
    return fill(w.inner(.93), a) + circles(w.along(5, .76), 3.1, b) + circles(w.along(3, .5), 3, c) + circles(w.along(5, .76), 1.3, c)


def tipped(w, a, b, c):
    if not w.upper:
        return fill(w.inner(.9), a) + fill(w.inner(.56), mix(a, '#FFFFFF', .28)) + circles(w.along(4, .76), 2, c)
    x, y = w.edge[len(w.edge) // 3]
    return fill(w.inner(.95), a) + fill(w.inner(.5), mix(a, '#FFFFFF', .28)) + fill(circle(x, y, 23), c) + fill(circle(x, y, 19), b) + circles(w.along(6, .86)[:4], 1.9, c)


def mooned(w, a, b, c):
    s = fill(w.inner(.94), a)
    for (x, y), (p, q) in zip(w.along(5, .84), w.along(5, .68)):
        s += fill(circle(x, y, 4.3), c) + fill(circle(x + (p - x) * .36, y + (q - y) * .36, 3.9), a)
    return s + fill(w.inner(.44), mix(a, b, .5)) + fill(w.inner(.3), c, .8)


def petalled(w, a, b, c):
    """Cells of colour between dark veins, like a window of glass."""
    s, n = '', 5 if w.upper else 4
    k = len(w.edge) - 1
    for i in range(n):
        q = [w.edge[int(k * (i + t) / n)] for t in (.1, .3, .5, .7, .9)]
        near = [towards(w.root, p, .34) for p in (q[0], q[-1])]
        pts = [towards(w.root, p, .88) for p in q]
        s += fill(shape([near[0]] + pts + [near[1]]), a if i % 2 == 0 else c, 1, 'stroke="%s" stroke-width="1.6" stroke-linejoin="round"' % (a if i % 2 == 0 else c))
    return s + fill(w.inner(.27), mix(a, '#FFFFFF', .35))


PATTERNS = dict(dotted=dotted, eyes=eyes, veined=veined, rayed=rayed, ringed=ringed, spotted=spotted, tipped=tipped, mooned=mooned, petalled=petalled)

# Body, edge, accent; the lower wings' body where it differs.
KINDS = (
    (   # Summer vacation
        ('round', 'dotted', '#F0805E', '#A83E46', '#FFE3B0', '#F7A66A'),       # Coral Flare
        ('swallow', 'rayed', '#57BFB4', '#237A84', '#DDF6E4'),                 # Sea Sprite
        ('drop', 'ringed', '#6FA8EA', '#2F5AA8', '#D3ECFF'),                   # Tide Dancer
        ('lace', 'petalled', '#F7A23E', '#3F4A94', '#FFE08A'),                 # Reef Guardian
        ('long', 'mooned', '#7A6CC8', '#3C347E', '#F3B5DA'),                   # Mystic Manta
        ('heart', 'ringed', '#F4D3A4', '#B8694A', '#FFF3DC', '#EFB98A'),       # Nautilus Dream
        ('leaf', 'spotted', '#4668C0', '#26357E', '#FFD75E'),                  # Star Current
        ('broad', 'tipped', '#7FDCDC', '#2C8FB0', '#F2FFFA'),                  # Aqua Glimmer
        ('moon', 'eyes', '#F6E8EC', '#C79AB4', '#F7B9C6'),                     # Pearl Whisper
    ), (   # Windy valley
        ('heart', 'petalled', '#F7AEC4', '#B8557E', '#FFE1EA'),                # Blossom Wisp
        ('round', 'rayed', '#FFCB45', '#D9772A', '#FFF0B4'),                   # Sun Bloom
        ('leaf', 'mooned', '#FBD9DF', '#D97A94', '#EF8FA6'),                   # Petal Glide
        ('drop', 'dotted', '#FFFAEA', '#8E9A5A', '#FFC23D'),                   # Daisy Flicker
        ('broad', 'eyes', '#E9574A', '#7E2C40', '#FFD2A0'),                    # Poppy Twirl
        ('swallow', 'petalled', '#8E86E0', '#45408E', '#FFC94E', '#F29AC0'),   # Wildflower Glimmer
        ('long', 'veined', '#C3A8EA', '#6E52A6', '#FFFFFF'),                   # Lavender Breeze
        ('lace', 'tipped', '#9CCB6E', '#4A8048', '#F5F3B4'),                   # Meadow Whisper
        ('moon', 'ringed', '#E4688A', '#8E2F58', '#FBC0CC'),                   # Rose Vortex
    ), (   # Bamboo trail
        ('long', 'rayed', '#B6D468', '#5A8A3C', '#F7F5BC'),                    # Bamboo Serenade
        ('swallow', 'dotted', '#3FA070', '#1C5A4C', '#BFF0C0'),                # Emerald Shade
        ('broad', 'ringed', '#7CCBA6', '#2E8070', '#DDF6DC'),                  # Jade Wing
        ('leaf', 'veined', '#D9D486', '#7A7A3C', '#FFFBE0'),                   # Whispering Bamboo
        ('lace', 'eyes', '#6FA88E', '#5A4A44', '#F5C77E'),                     # Forest Breeze
        ('drop', 'tipped', '#E6F0B0', '#7FAE58', '#FFFFF0'),                   # Bamboo Wisp
        ('moon', 'mooned', '#BCD2DC', '#6A8CA4', '#FFFFFF'),                   # Tranquil Mist
        ('heart', 'spotted', '#FBC4D2', '#D0688A', '#FFF6E0'),                 # Sakura Glow
        ('round', 'petalled', '#F3E9D6', '#4A4658', '#D9604E'),                # Zen Flutter
    ), (   # Peaceful village
        ('broad', 'petalled', '#F8C2D4', '#A8507E', '#FFF3F4'),                # Lotus Dream
        ('swallow', 'spotted', '#3C4690', '#1F2558', '#FFCB4E'),               # Golden Night
        ('moon', 'tipped', '#CDBEF2', '#7C6CC0', '#FFE8F2'),                   # Dreamer
        ('drop', 'mooned', '#2F6C94', '#173F66', '#F6F2E6'),                   # Pearl Deep
        ('lace', 'dotted', '#FAB7C0', '#C05E78', '#FFFFFF'),                   # Sakura Flutter
        ('leaf', 'rayed', '#4E9BE0', '#1F4F9E', '#CDEBFF'),                    # Aoi Umi
        ('heart', 'eyes', '#A8714E', '#5C3832', '#FFE2B4'),                    # Choco
        ('long', 'tipped', '#FFF8EC', '#E9703E', '#FFC07A'),                   # Koi Wing
        ('round', 'veined', '#A98CE0', '#5A3F9C', '#F4DCFF'),                  # Wisteria Twirl
    ), (   # Purple dawn
        ('swallow', 'ringed', '#FFB98E', '#A65A9A', '#FFE6C0'),                # Dawn Wings
        ('leaf', 'dotted', '#FFD968', '#5A62B8', '#FFFFFF'),                   # Morning Star
        ('broad', 'rayed', '#7A4CB4', '#3C2272', '#86E0B8'),                   # Royal Aurora
        ('moon', 'spotted', '#6A74D0', '#33388A', '#F7C4E4'),                  # Twilight Shimmer
        ('drop', 'petalled', '#B07CE0', '#5E34A0', '#E9CCFA'),                 # Violet Whisper
        ('lace', 'ringed', '#9C6A62', '#573644', '#F7BFB0'),                   # Choco Dawn
        ('round', 'mooned', '#CDB4F0', '#8468BE', '#FFF3FF'),                  # Lavender Haze
        ('heart', 'veined', '#E6CDF0', '#A67AC0', '#FFFFFF'),                  # Lilac Mist
        ('long', 'eyes', '#8E4E86', '#4A2450', '#FFC9A6'),                     # Dusky Plum
    ), (   # Snow castle
        ('leaf', 'petalled', '#4FB48A', '#1F6A5C', '#F2FFFA'),                 # Emerald Frosting
        ('lace', 'rayed', '#E08A4E', '#8E4A34', '#FFE0A8'),                    # Copper Flame
        ('heart', 'mooned', '#F5B3C4', '#B4607E', '#FFFFFF'),                  # Frosted Rose
        ('broad', 'dotted', '#F58A4A', '#6E3568', '#FFE08A'),                  # Sunset Ember
        ('swallow', 'tipped', '#8ECBF4', '#3A78C4', '#FFFFFF'),                # Azure Crystal
        ('round', 'eyes', '#B67A56', '#6A4040', '#E6F2FA'),                    # Chestnut Chill
        ('moon', 'veined', '#B596EC', '#6448B0', '#F0F6FF'),                   # Amethyst Blizzard
        ('long', 'spotted', '#9CD0B4', '#3F7E74', '#FFFFFF'),                  # Ivy Glacial
        ('drop', 'ringed', '#FFA95A', '#D9663A', '#FFF6E4'),                   # Frosty Tangerine
    ), (   # Seaside town
        ('swallow', 'veined', '#FFB83E', '#9A5428', '#FFF3CC'),                # Amber Harbor
        ('round', 'tipped', '#52B88C', '#21706A', '#FFE9A8'),                  # Emerald Shore
        ('lace', 'mooned', '#C0ACF0', '#6F5ABE', '#FFFFFF'),                   # Lavender Wave
        ('leaf', 'ringed', '#F4EBD4', '#4A88B4', '#A6D4E8'),                   # Seagrass Glider
        ('moon', 'dotted', '#DC4E56', '#7A2448', '#FFC46A'),                   # Crimson Sunset
        ('heart', 'rayed', '#A8E4C8', '#E0745E', '#FFF6EA', '#F7A890'),        # Minty Coral
        ('drop', 'eyes', '#5FBFA4', '#24707A', '#FFE2A0'),                     # Tidal Jade
        ('long', 'petalled', '#5566C8', '#282F7C', '#9CC8F4'),                 # Indigo Tide
        ('broad', 'spotted', '#B48AEA', '#6A46B0', '#FFE6F4'),                 # Violet Breeze
    ),
)


def body(c=DARK_):
    return (line('M48 30C46 20 41 14 36 10', c, 2.4) + line('M52 30C54 20 59 14 64 10', c, 2.4) + fill(circle(36, 10, 2.9), c) + fill(circle(64, 10, 2.9), c) +
            lit(BODY, mix(c, '#FFFFFF', .16), c, dx=-1.6, dy=-2))


def wings(garden, kind):
    s, pattern, a, b, c, *lower = KINDS[garden][kind]
    out = ''
    for i in (1, 0):
        for flip in (0, 1):
            w = Wing(SHAPES[s][i], ROOTS[i], flip)
            colour = lower[0] if lower and i else a if not i else mix(a, b, .1)
            inside = PATTERNS[pattern](w, colour, b, c)
            # Light falls on it from the upper left, whatever its pattern.
            g = uid('g')
            light = ('<linearGradient id="%s" x1="0" y1="0" x2=".8" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".34"/><stop offset=".55" stop-color="#fff" stop-opacity="0"/></linearGradient>' % g + fill(w.d, 'url(#%s)' % g))
            out += lit(w.d, b, mix(b, '#2A1A3A', .34), mix(b, '#FFFFFF', .12), dx=-2, dy=-2.6, extra='<g transform="translate(-1 -1.3)">%s</g>' % (inside + light))
    return out


def unseen(garden, kind):
    """A kind that nobody has hatched yet: its shape alone, to be tinted."""
    c = '#FFFFFF'
    return ''.join(fill(d, c) + fill(mirror(d), c) for d in SHAPES[KINDS[garden][kind][0]]) + fill(BODY, c) + line('M48 30C46 20 41 14 36 10M52 30C54 20 59 14 64 10', c, 2.4)


# Nine cocoons, one for each kind. They hang from what is above them.
COCOONS = (('#F7B08C', '#D0705A', '#FFDCC4'), ('#8FD0C0', '#3F9490', '#D0F2E6'), ('#A6C8F4', '#5A86CC', '#DDECFF'), ('#F9CF7A', '#D9963A', '#FFEDC0'), ('#C3ACE8', '#8464BC', '#E9DCFA'),
           ('#CFE3A0', '#8DB263', '#EFF7CF'), ('#F4B4C8', '#CC6E90', '#FCDDE6'), ('#E0C09A', '#A87A54', '#F6E4CC'), ('#A9D8A4', '#5C9E6C', '#DAF2D0'))


def cocoon(c, opened):
    d = 'M50 8C62 12 72 26 72 48C72 72 61 90 50 96C39 90 28 72 28 48C28 26 38 12 50 8Z'
    rings = ''.join(line('M22 %sC36 %s 64 %s 78 %s' % (y, y + 9, y + 9, y), c[1], 3.2, .8) for y in (20, 33, 46, 59, 72))
    silk = line('M50 -2V12', c[1], 4.4)
    if not opened:
        return silk + L(d, c, extra=rings + ''.join(fill(circle(x, y, 2.4), '#FFF3C9') for x, y in ((41, 31), (55, 33), (46, 57), (60, 58)))) + glint('M38 28C34 38 34 48 35 56', 4.6, .7)
    left = 'M50 8C38 12 28 26 28 48C28 72 39 90 50 96L45 82L52 70L43 58L50 46L42 34L49 22Z'
    halves = (L(left, c, extra=rings), 14), (L(mirror(left), c, extra=rings), -16)
    return silk + ''.join('<g transform="rotate(%d 50 8)">%s</g>' % (a, half) for half, a in halves)


def twig():
    """The branch that cocoons hang from; 520 wide, its middle 26 below."""
    s = line('M0 42C120 30 270 40 520 8', BARK[1], 17) + line('M0 39C120 27 270 37 520 5', BARK[0], 11)
    for x, y, a, k in ((72, 34, -130, 1), (146, 28, 30, .8), (370, 26, -36, 1), (440, 18, 140, .9)):
        s += '<g transform="translate(%s %s) rotate(%s) scale(%s)">%s</g>' % (x, y, a, f(k * .8), L('M0 0C4 -26 26 -42 62 -40C58 -8 34 8 0 0Z', LEAF, extra=line('M0 0C22 -10 42 -24 60 -38', LEAF[1], 3, .7)))
    return s


@icon
def basket():
    front = L('M12 46H88L79 86C78 91 75 93 70 93H30C25 93 22 91 21 86Z', ('#D9A46A', '#A06E3C', '#EFC795'), extra=''.join(line('M%s 46L%s 93' % (x, f(50 + (x - 50) * .8)), BARK[1], 2.4, .45) for x in range(22, 88, 14)) + line('M8 60H92M8 76H92', BARK[1], 2.4, .45))
    leaf = '<g transform="rotate(8 50 50)">%s</g>' % L('M50 52C36 44 36 26 50 16C64 26 64 44 50 52Z', LEAF, extra=line('M50 18V52', LEAF[1], 2.6, .7))
    return line('M24 50C24 8 76 8 76 50', BARK[1], 8) + line('M23 49C23 9 75 9 75 49', BARK[2], 4.4) + ''.join(L(circle(x, y, 12), c) for x, y, c in ((33, 42, CORAL), (66, 41, HONEY))) + leaf + front + L(rrect(7, 42, 86, 12, 6), BARK)


@icon
def album():
    cover = L('M22 6H80C85 6 88 9 88 13V76C88 80 85 83 80 83H24C19 83 15 86 15 90V14C15 9 18 6 22 6Z', PLUM, extra=fill('M15 6H27V84H15Z', PLUM[1], .7))
    who = '<g transform="translate(35 23) scale(.44)">%s</g>' % (wings(1, 1) + body())
    return L(rrect(16, 10, 72, 84, 8), PLUM) + L('M20 84H88V90C88 93 86 95 83 95H26C20 95 16 92 16 88C16 85 18 84 20 84Z', CREAM, dx=-1, dy=-2) + cover + fill(circle(57, 44, 25), '#FFF3DC') + who + glint('M33 14H46', 4, .6)


def draw():
    def large(name, drawing):
        picture('butterflies/' + name, SIZE, SIZE, '<g transform="scale(%s)">%s</g>' % (f(SIZE / 100), drawing), (9,) * 4)
    for garden in range(7):
        for kind in range(9):
            large('wings_%d_%d' % (garden + 1, kind + 1), wings(garden, kind))
            picture('butterflies/unseen_%d_%d' % (garden + 1, kind + 1), 100, 100, unseen(garden, kind), (3,) * 4)
    large('body', body())
    for i, colours in enumerate(COCOONS):
        large('cocoon_%d' % (i + 1), cocoon(colours, False))
        large('cocoon_%d_open' % (i + 1), cocoon(colours, True))
    picture('butterflies/twig', 520, 52, twig(), (16, 40, 16, 40))
