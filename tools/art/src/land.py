"""Landscapes of cut paper: sky, far, near, close; mist between the layers."""
import random
from kit import *

X0, X1, Y0, Y1 = -120, 760, -270, 1180


def sky(stops, more=''):
    g = uid('sky')
    return ('<linearGradient id="%s" x1="0" y1="0" x2="0" y2="760" gradientUnits="userSpaceOnUse">%s</linearGradient>' % (
        g, ''.join('<stop offset="%s" stop-color="%s"/>' % (f(o), c) for o, c in stops)) +
        '<rect x="%s" y="%s" width="%s" height="%s" fill="url(#%s)"/>' % (X0, Y0, X1 - X0, Y1 - Y0, g) + more)


def glow(x, y, r, c, o=1, blend='soft-light'):
    g = uid('glow')
    return ('<radialGradient id="%s" cx="%s" cy="%s" r="%s" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="%s" stop-opacity="%s"/>'
            '<stop offset=".35" stop-color="%s" stop-opacity="%s"/><stop offset="1" stop-color="%s" stop-opacity="0"/></radialGradient>' % (g, x, y, r, c, f(o), c, f(o * .45), c) +
            '<circle cx="%s" cy="%s" r="%s" fill="url(#%s)" style="mix-blend-mode:%s"/>' % (x, y, r, g, blend))


def cloud(x, y, w, c='#fff', o=.7):
    """Rounded masses, light on top, gone below; x, y = lower left."""
    k = w / 100.
    d = 'M%s %s' % (f(x + 3 * k), f(float(y)))
    for r, px, py in ((9.5, 15, -13), (15, 39, -23), (19, 71, -17), (10, 86, -11), (8.5, 97, 0)):
        d += 'A%s %s 0 0 1 %s %s' % (f(r * k), f(r * k), f(x + px * k), f(y + py * k))
    g = uid('cl')
    return ('<linearGradient id="%s" x1="0" y1="0" x2=".15" y2="1"><stop offset="0" stop-color="%s" stop-opacity="%s"/><stop offset="1" stop-color="%s" stop-opacity="%s"/></linearGradient>' % (g, c, f(o), c, f(o * .06)) +
            fill(d + 'Z', 'url(#%s)' % g))


def layer(pts, ridge, mist, depth=190, rim=None, halo=.16, deep=None):
    """A sheet of paper: soft halo behind its edge, a lit rim, colour that sinks into mist."""
    pts = [(X0, pts[0][1])] + list(pts) + [(X1, pts[-1][1])] if pts[0][0] > X0 else pts
    top = smooth(pts)
    d = top + 'V%sH%sZ' % (Y1, X0)
    y = min(p[1] for p in pts)
    g = uid('ly')
    rim = rim or mix(ridge, '#FFF6DC', .45)
    return ('<linearGradient id="%s" x1="0" y1="%s" x2="0" y2="%s" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="%s"/><stop offset="%s" stop-color="%s"/><stop offset="1" stop-color="%s"/></linearGradient>' % (
        g, f(y), f(y + depth), ridge, '.35', mix(ridge, deep or ridge, .5), mist) +
        ('<path d="%s" fill="none" stroke="#14304A" stroke-width="16" opacity="%s" filter="url(#b3)"/>' % (top, f(halo)) if halo else '') +
        fill(d, rim) + fill(d, 'url(#%s)' % g, 1, 'transform="translate(1.2 3)"'))


def tree(x, y, h, c, kind='round'):
    """Base at x, y. Two tones, light at the upper left."""
    base, shade, light = c
    w = h * .62
    if kind == 'tall':
        w = h * .3
        d = 'M%s %sC%s %s %s %s %s %sC%s %s %s %s %s %sZ' % tuple(f(float(v)) for v in (
            x, y - h, x + w * .62, y - h * .72, x + w * .72, y - h * .1, x, y - h * .08, x - w * .72, y - h * .1, x - w * .62, y - h * .72, x, y - h))
        return line('M%s %sV%s' % (f(x), f(y - h * .14), f(y)), mix(shade, '#3A2A2A', .5), h * .045) + lit(d, base, shade, light, dx=-h * .035, dy=-h * .03)
    if kind == 'pine':
        s = line('M%s %sV%s' % (f(x), f(y - h * .2), f(y)), mix(shade, '#3A2A2A', .5), h * .06)
        for t, b, k in ((.42, .1, 1), (.7, .36, .78), (1, .62, .56)):
            ww = w * .58 * k
            d = 'M%s %sQ%s %s %s %sQ%s %s %s %sQ%s %s %s %sZ' % tuple(f(float(v)) for v in (
                x, y - h * t, x + ww * .3, y - h * (b + .12), x + ww, y - h * b, x, y - h * (b - .07), x - ww, y - h * b, x - ww * .3, y - h * (b + .12), x, y - h * t))
            s += lit(d, base, shade, light, dx=-h * .03, dy=-h * .03)
        return s
    r = w / 2
    d = ('M%s %sC%s %s %s %s %s %sC%s %s %s %s %s %sC%s %s %s %s %s %sC%s %s %s %s %s %sZ' % tuple(f(float(v)) for v in (
        x - r * .95, y - h * .42, x - r * 1.3, y - h * .72, x - r * .75, y - h * 1.0, x + r * .05, y - h,
        x + r * .85, y - h * .99, x + r * 1.25, y - h * .7, x + r * .98, y - h * .43,
        x + r * .8, y - h * .2, x + r * .3, y - h * .2, x, y - h * .24,
        x - r * .4, y - h * .18, x - r * .85, y - h * .22, x - r * .95, y - h * .42)))
    t = mix(shade, '#4A2E2A', .6)
    return (line('M%s %sV%s' % (f(x), f(y - h * .45), f(y)), t, h * .06) + lit(d, base, shade, light, dx=-h * .045, dy=-h * .05))


def bush(x, y, w, c):
    h = w * .55
    d = ('M%s %sC%s %s %s %s %s %sC%s %s %s %s %s %sC%s %s %s %s %s %sC%s %s %s %s %s %sZ' % tuple(f(float(v)) for v in (
        x - w / 2, y + 6, x - w * .62, y - h * .5, x - w * .38, y - h * .85, x - w * .2, y - h * .66,
        x - w * .12, y - h * 1.15, x + w * .18, y - h * 1.1, x + w * .2, y - h * .62,
        x + w * .42, y - h * .8, x + w * .6, y - h * .35, x + w / 2, y + 6, x + w * .2, y + 10, x - w * .2, y + 10, x - w / 2, y + 6)))
    return lit(d, *c, dx=-w * .035, dy=-w * .045)


def blade(x, y, h, lean, w, c):
    """A leaf of grass from its root."""
    d = 'M%s %sC%s %s %s %s %s %sC%s %s %s %s %s %sZ' % tuple(f(float(v)) for v in (
        x - w / 2, y, x - w / 2, y - h * .5, x + lean * .4, y - h * .85, x + lean, y - h, x + lean * .55, y - h * .7, x + w / 2, y - h * .4, x + w / 2, y))
    return fill(d, c)


def grass(x0, x1, y, h, cols, n, seed=1, edge=None):
    r = random.Random(seed)
    s = ''
    for i in range(n):
        x = x0 + (x1 - x0) * (i + r.random()) / n
        k = 1 if edge is None else min(1, abs(x - 320) / 320) ** edge
        hh = h * (.55 + .45 * r.random()) * max(.12, k)
        s += blade(x, y + r.random() * 8, hh, (r.random() - .5) * hh * .7, 5 + hh * .06, r.choice(cols))
    return s


def sprig(x, y, h, a, c, n=4, k=1.):
    """A stem with paired leaves, leaning by a degrees."""
    base, shade, light = c
    s = line('M0 0Q%s %s 0 %s' % (f(h * .06), f(-h * .5), f(-h)), shade, h * .022)
    for i in range(n):
        t = .22 + .7 * i / n
        w = h * .3 * (1 - t * .55) * k
        for m in (-1, 1):
            d = 'M0 0C%s %s %s %s %s %sC%s %s %s %s 0 0Z' % tuple(f(float(v)) for v in (m * w * .2, -w * .5, m * w * .7, -w * .62, m * w, -w * .42, m * w * .78, 0, m * w * .3, w * .12))
            s += '<g transform="translate(%s %s)">%s</g>' % (f(h * .03 * (1 - abs(t - .5))), f(-h * t), lit(d, base, shade, light, dx=-w * .03, dy=-w * .06))
    tip = h * .13
    s += '<g transform="translate(0 %s)">%s</g>' % (f(-h * .97), lit('M0 %sC%s %s %s %s 0 %sC%s %s %s %s 0 %sZ' % tuple(f(float(v)) for v in (tip * .3, tip * .6, 0, tip * .5, -tip, -tip * 1.6, -tip * .5, -tip, -tip * .6, 0, tip * .3)), base, shade, light, dx=-1, dy=-1))
    return '<g transform="translate(%s %s) rotate(%s)">%s</g>' % (f(x), f(y), f(a), s)


def daisy(x, y, r, c='#FFFFFF', eye='#F9B938', n=9, stem=None, h=60, lean=0):
    s = line('M%s %sQ%s %s %s %s' % tuple(f(float(v)) for v in (x, y, x + lean * .2, y + h * .5, x + lean, y + h)), stem, max(2.4, r * .16)) if stem else ''
    pet = ''
    for i in range(n):
        pet += '<ellipse cx="%s" cy="%s" rx="%s" ry="%s" transform="rotate(%s %s %s)"/>' % (f(x), f(y - r * .62), f(r * .24), f(r * .42), f(360. * i / n), f(x), f(y))
    return (s + '<g fill="%s" transform="translate(%s %s)">%s</g><g fill="%s">%s</g>' % (mix(c, '#5B4A7A', .28), f(r * .07), f(r * .12), pet, c, pet) +
            lit(circle(x, y, r * .3), eye, mix(eye, '#A5521A', .45), dx=-r * .05, dy=-r * .07))


def bell(x, y, s, c, stem, lean=0):
    """A nodding flower."""
    base, shade, light = c
    d = 'M0 0C9 0 12 8 13 16C14 21 17 24 19 27C13 29 9 26 6 27C3 30 -3 30 -6 27C-9 26 -13 29 -19 27C-17 24 -14 21 -13 16C-12 8 -9 0 0 0Z'
    return '<g transform="translate(%s %s) rotate(%s) scale(%s)">%s%s</g>' % (f(x), f(y), f(lean), f(s), lit(d, base, shade, light, dx=-2, dy=-2.5), line('M0 0C0 -8 6 -12 12 -10', stem, 2.6) if stem else '')


def bells(x, y, h, a, k=1., c=('#8E9BE8', '#5E68B8', '#C3CBFA'), stem='#2F6B55'):
    """An arching stem with nodding flowers."""
    P = [(0, 0), (-3, -h * .5), (4, -h * .82), (24, -h), (50, -h * .97), (68, -h * .8)]
    s = line(smooth(P), stem, 3.6)
    for px, py, q in ((69, -h * .79, .62), (47, -h * .97, .74), (20, -h * .97, .8)):
        s += line('M%s %sq4 4 3 10' % (f(float(px)), f(py)), stem, 2.8) + bell(px + 3, py + 9, q, c, None, -4)
    s += lit('M-1 0C-22 %s -30 %s -26 %sC-10 %s 0 %s -1 0Z' % tuple(f(float(v)) for v in (-h * .2, -h * .45, -h * .62, -h * .5, -h * .25)), *G_NEAR, dx=-2, dy=-1)
    return '<g transform="translate(%s %s) rotate(%s) scale(%s)">%s</g>' % (f(x), f(y), a, f(k), s)


G_FAR = ('#8DB79A', '#6C9C86', '#B3D2A8')
G_MID = ('#6BA880', '#4A8569', '#98C994')
G_NEAR = ('#4C9069', '#2F6C54', '#7DB87D')
G_CLOSE = ('#2F6B55', '#1E4E43', '#4F9470')


def grain(o=.06):
    """Paper: a fine, even noise over the whole picture."""
    return ('<filter id="grain" x="0" y="0" width="100%%" height="100%%"><feTurbulence type="fractalNoise" baseFrequency=".9" numOctaves="2" seed="4"/>'
            '<feColorMatrix values="0 0 0 0 .5  0 0 0 0 .45  0 0 0 0 .4  1.6 0 0 0 -.55"/></filter><rect x="%s" y="%s" width="%s" height="%s" filter="url(#grain)" opacity="%s"/>' % (X0, Y0, X1 - X0, Y1 - Y0, f(o)))


def cottage(x, y, s, wall='#FFF1DC', roof='#D97B5B'):
    """A small house with one warm window."""
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(s), 
        fill('M14 -46H21V-30H14Z', mix(roof, '#5A3A4A', .4)) + lit('M-22 0V-26L2 -46L26 -26V0Z', wall, mix(wall, '#8A6A8A', .4), dx=-3, dy=0) +
        lit('M-30 -24L0 -52Q2 -54 4 -52L34 -24L28 -20L2 -44L-24 -20Z', roof, mix(roof, '#6A3A5A', .4), dx=-1, dy=-2) + fill(rrect(-6, -24, 15, 14, 3), '#FFC95A') + fill('M1 -24H2.6V-10H1Z', wall))


def dawn():
    s = sky(((0, '#7FA6D6'), (.22, '#B3C6E4'), (.42, '#E9D5DC'), (.58, '#FDDCC2'), (.72, '#FFD0A4'), (1, '#F6C9A6')))
    s += glow(76, 190, 560, '#FFE3C0', .55, 'screen') + glow(76, 190, 230, '#FFE6BE', .8, 'screen') + fill(circle(76, 190, 36), '#FFFBF0', .97)
    s += cloud(-70, 330, 150, '#FFFFFF', .75) + cloud(570, 246, 170, '#FFFFFF', .85) + cloud(190, 112, 130, '#FFFFFF', .5) + cloud(488, 420, 150, '#FFF6EC', .7)
    s += layer([(-120, 520), (10, 486), (96, 508), (196, 492), (300, 520), (404, 470), (476, 432), (540, 458), (620, 440), (760, 500)], '#A3B6D0', '#F0D6C4', 130, halo=.05)
    s += layer([(-120, 512), (-20, 516), (90, 556), (210, 578), (330, 566), (450, 580), (590, 556), (760, 560)], '#8DB2BA', '#DCDCCB', 130, halo=.07)
    s += ''.join(tree(x, y, h, G_FAR, k) for x, y, h, k in ((500, 612, 44, 'tall'), (520, 606, 58, 'tall'), (622, 588, 60, 'round'))) + cottage(572, 596, .95)
    s += layer([(-120, 640), (0, 640), (140, 636), (280, 648), (400, 636), (500, 606), (600, 586), (760, 580)], '#87B795', '#D3DFB4', 180, halo=.09)
    s += ''.join(tree(x, y, h, G_MID, k) for x, y, h, k in ((-88, 676, 96, 'tall'), (-62, 676, 70, 'tall'), (-2, 674, 130, 'round'), (66, 690, 84, 'tall'), (92, 694, 62, 'tall')))
    s += layer([(-120, 660), (0, 664), (110, 690), (230, 740), (360, 776), (500, 790), (640, 784), (760, 780)], '#68A780', '#B4D198', 250, halo=.12)
    s += tree(628, 852, 150, G_MID) + tree(560, 872, 76, G_MID) + tree(712, 850, 96, G_MID, 'tall') + tree(738, 850, 70, G_MID, 'tall')
    s += layer([(-120, 934), (0, 940), (140, 946), (290, 930), (430, 892), (560, 856), (660, 842), (760, 840)], '#4F9473', '#45866A', 260, halo=.13, rim='#8CC093')
    s += bush(-96, 1040, 120, G_NEAR) + bush(-4, 1046, 150, G_NEAR) + bush(84, 1062, 90, G_NEAR)
    s += layer([(-120, 1020), (0, 1066), (130, 1090), (300, 1116), (460, 1112), (600, 1086), (760, 1040)], '#33705A', '#234F45', 120, halo=.16, rim='#4E8F70')
    s += grass(-120, 760, 1152, 120, ['#2F6B55', '#3F8567', '#28604E', '#4E9670'], 100, 4, edge=1.3)
    s += sprig(24, 1165, 210, -9, G_CLOSE, 5) + sprig(70, 1172, 130, 16, G_NEAR, 4) + sprig(616, 1160, 240, 8, G_CLOSE, 5) + sprig(568, 1174, 140, -15, G_NEAR, 4)
    s += daisy(100, 1070, 23, stem='#2F6B55', h=90, lean=-8) + daisy(142, 1102, 16, stem='#2F6B55', h=60, lean=6) + bells(520, 1164, 136, -4, .95) + bells(478, 1172, 96, -8, .8)
    return s + grain()


def home():
    """The picture behind the home screen: a path to a house with its lamps lit."""
    s = sky(((0, '#6F97CF'), (.2, '#A6BCE2'), (.38, '#E3D0E0'), (.52, '#FFD9C2'), (.66, '#FFCB9C'), (1, '#F6C9A6')))
    s += glow(206, 414, 640, '#FFDDB0', .6, 'screen') + glow(206, 414, 230, '#FFF3DC', .9, 'normal') + fill(circle(206, 414, 42), '#FFFBF0', .97)
    s += cloud(-70, 150, 180, '#FFFFFF', .55) + cloud(470, 110, 210, '#FFFFFF', .6) + cloud(540, 380, 170, '#FFF6EC', .7) + cloud(-90, 400, 170, '#FFF3E4', .7)
    s += layer([(-120, 560), (0, 540), (110, 566), (220, 552), (330, 500), (410, 462), (480, 486), (560, 468), (660, 520), (760, 540)], '#9FB1D2', '#F2D2C0', 130, halo=.05)
    s += layer([(-120, 600), (0, 590), (110, 612), (240, 628), (360, 612), (500, 590), (620, 604), (760, 590)], '#8BB0BC', '#E2DACB', 120, halo=.07)
    s += ''.join(tree(x, y, h, G_FAR, k) for x, y, h, k in ((26, 650, 84, 'tall'), (52, 654, 62, 'tall'), (92, 660, 58, 'round'), (548, 660, 66, 'round'), (584, 656, 96, 'tall'), (612, 652, 74, 'tall')))
    s += layer([(-120, 640), (0, 646), (140, 662), (300, 664), (460, 662), (600, 646), (760, 640)], '#86B996', '#C9DCA9', 200, halo=.09)
    # the house on its rise, then the path
    s += tree(196, 724, 150, G_MID) + tree(250, 728, 96, G_MID, 'tall') + tree(470, 722, 116, G_MID, 'tall') + tree(520, 728, 130, G_MID)
    s += house(360, 724, 1.55)
    s += layer([(-120, 752), (0, 748), (150, 730), (320, 716), (480, 722), (620, 748), (760, 760)], '#6CAA80', '#A8CE93', 230, halo=.12)
    s += ('<linearGradient id="path" x1="0" y1="716" x2="0" y2="1140" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#F7E3BC"/><stop offset="1" stop-color="#E7C48F"/></linearGradient>' +
          fill('M346 718C340 752 268 772 262 812C256 862 420 880 424 950C428 1030 300 1050 250 1160H470C540 1080 580 1000 540 930C500 866 330 852 330 806C330 776 384 756 374 718Z', '#5C9A72', .55, 'transform="translate(3 5)"') +
          fill('M346 718C340 752 268 772 262 812C256 862 420 880 424 950C428 1030 300 1050 250 1160H470C540 1080 580 1000 540 930C500 866 330 852 330 806C330 776 384 756 374 718Z', 'url(#path)'))
    r = random.Random(5)
    for cx, cy, w, n in ((120, 800, 190, 16), (540, 806, 170, 14), (130, 880, 220, 12), (600, 900, 120, 10)):
        for i in range(n):
            a, b = (r.random() - .5) * w, (r.random() - .5) * 46
            q = .55 + .5 * (cy + b - 760) / 160
            s += line('M%s %sv%s' % (f(cx + a), f(cy + b), f(12 * q)), '#4C8E66', 1.8 * q) + fill(circle(cx + a, cy + b, 4.2 * q), r.choice(['#FFFFFF', '#F7B8C0', '#FFD778', '#C9B4EA'])) 
    s += lantern(262, 806, .72) + lantern(586, 956, 1.1)
    s += tree(-86, 930, 150, G_MID, 'tall') + tree(0, 940, 220, G_MID) + tree(656, 900, 190, G_MID) + tree(734, 910, 130, G_MID, 'tall')
    s += layer([(-120, 960), (-20, 968), (60, 992), (130, 1040), (190, 1120), (230, 1300), (230, 1420)], '#4A8F6E', '#2F6B55', 180, halo=.13, rim='#86BD90').replace('H-120Z', 'H-120Z')
    s += bush(-6, 1060, 170, G_NEAR) + bush(640, 1060, 180, G_NEAR)
    s += grass(-120, 760, 1152, 130, ['#2F6B55', '#3F8567', '#28604E', '#4E9670'], 70, 9, edge=1.5)
    s += sprig(30, 1165, 190, -8, G_CLOSE, 5) + sprig(612, 1160, 210, 8, G_CLOSE, 5)
    s += ''
    return s + grain()


def house(x, y, s):
    """The home of the game: warm windows, a door, a chimney."""
    wall, roof = ('#FFEBCB', '#D8B08A', '#FFF8E8'), ('#D9785A', '#A94F44', '#F0A183')
    b = (fill('M28 -98H43V-46H28Z', '#A0605A') + fill('M28 -98H34V-46H28Z', '#B9746A') + fill('M25 -101H46V-94H25Z', '#B9746A') +
         lit('M40 0V-34H86V0Z', *wall, dx=-4, dy=0) + lit('M34 -32L44 -56H82C86 -56 87 -54 88 -52L96 -36C97 -33 96 -31 93 -31Z', *roof, dx=-2, dy=-3) +
         fill('M46 0V-46H54V0Z', '#8A5A48', .22) + lit('M-52 0V-46L-4 -84L46 -46V0Z', *wall, dx=-4, dy=0) +
         lit('M-66 -40C-70 -44 -68 -48 -64 -51L-10 -93C-6 -96 -2 -96 2 -93L56 -51C60 -48 62 -44 58 -40C54 -37 50 -38 46 -41L-4 -79L-54 -41C-58 -38 -62 -37 -66 -40Z', *roof, dx=-2, dy=-3) +
         lit('M-12 0V-26C-12 -42 12 -42 12 -26V0Z', '#8A5A48', '#6A4038', dx=-2, dy=-2) + fill(circle(7, -14, 1.6), '#FFD778'))
    for wx, wy in ((-38, -34), (20, -34), (56, -24)):
        b += '<circle cx="%s" cy="%s" r="17" fill="#FFD06A" opacity=".35" filter="url(#b2)"/>' % (wx + 7, wy + 8) + fill(rrect(wx, wy, 14, 17, 3), '#FFCF63') + line('M%s %sv17M%s %sh14' % (wx + 7, wy, wx, wy + 8), '#FFF1D6', 1.6)
    b += fill(circle(-4, -58, 6.5), '#FFCF63') + line('M-4 -64.5v13M-10.5 -58h13', '#FFF1D6', 1.5)
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(s), b)


def lantern(x, y, s):
    """A garden lamp with its light."""
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(s),
        '<circle cx="0" cy="-66" r="46" fill="#FFD57A" opacity=".55" filter="url(#b4)"/>' + line('M0 0V-52', '#4A4A5E', 5) + fill('M-12 -52H12L9 -46H-9Z', '#4A4A5E') +
        lit('M-11 -52L-14 -78H14L11 -52Z', '#FFDF8F', '#F5B03E', '#FFF6D6', dx=-2, dy=0) + fill('M-18 -77C-12 -92 12 -92 18 -77Z', '#4A4A5E') + fill(circle(0, -92, 4), '#4A4A5E'))


def reeds(x, y, h, n, seed, cs=('#3F7F76', '#2F6B66', '#5FA08C')):
    r = random.Random(seed)
    s = ''
    for i in range(n):
        a = x + (r.random() - .5) * h * .9
        hh, ln = h * (.6 + .4 * r.random()), (r.random() - .5) * h * .22
        s += blade(a, y, hh, ln, 8, r.choice(cs))
        if i % 3 == 0:
            s += line('M%s %sQ%s %s %s %s' % tuple(f(float(v)) for v in (a, y, a, y - hh * .6, a + ln * .5, y - hh * 1.02)), cs[1], 3)
            s += lit(rrect(a + ln * .5 - 5, y - hh * 1.08, 10, hh * .2, 5), '#A8744C', '#7A4E34', '#CFA078', dx=-1.5, dy=-1)
    return s


def lily(x, y, w, flower=None):
    s = lit('M%s %sA%s %s 0 1 1 %s %sL%s %sZ' % tuple(f(float(v)) for v in (x + w * .48, y - w * .08, w * .5, w * .19, x + w * .3, y - w * .155, x, y)), '#6DB58A', '#3C8570', '#A5DBA6', dx=-1, dy=-1.5)
    if flower:
        for a, k in ((-70, .8), (70, .8), (-38, 1), (38, 1), (0, 1.1)):
            s += '<g transform="translate(%s %s) rotate(%s)">%s</g>' % (f(x - w * .1), f(y - w * .02), a, lit('M0 2C-%s -%s -%s -%s 0 -%sC%s -%s %s -%s 0 2Z' % tuple(f(float(v)) for v in (w * .1, w * .08, w * .08, w * .24, w * .32 * k, w * .08, w * .24, w * .1, w * .08)), flower, mix(flower, '#8A4A8A', .3), dx=-1, dy=-1))
    return s


def lake():
    s = sky(((0, '#6FB4CF'), (.25, '#A5D6DC'), (.48, '#E3EEDD'), (.62, '#FDF0D2'), (1, '#FBE3BE')))
    s += glow(76, 186, 560, '#FFF3CF', .6, 'screen') + glow(76, 186, 180, '#FFF7DE', .85, 'normal') + fill(circle(76, 186, 36), '#FFFDF4', .97)
    s += cloud(420, 90, 200, '#FFFFFF', .8) + cloud(-70, 270, 170, '#FFFFFF', .75) + cloud(520, 330, 190, '#FFFFFF', .7)
    for pts, c, t in ((((-120, 560), (-20, 470), (40, 430), (120, 500), (190, 470), (270, 540), (360, 570), (760, 590)), '#8FB7CC', '#E6EFE4'), (((-120, 590), (250, 580), (380, 520), (470, 430), (530, 396), (590, 450), (640, 430), (760, 520)), '#7CA9C2', '#DCEAE0')):
        s += layer(pts, c, t, 170, halo=.05)
    s += layer([(-120, 566), (0, 560), (130, 584), (270, 594), (420, 590), (560, 574), (760, 566)], '#74AD9C', '#B9D8BC', 70, halo=.07)
    s += ''.join(tree(x, y, h, G_FAR, k) for x, y, h, k in ((-90, 606, 80, 'pine'), (-64, 606, 60, 'pine'), (-30, 608, 66, 'pine'), (690, 606, 74, 'pine'), (722, 606, 90, 'pine'), (8, 608, 74, 'pine'), (40, 610, 56, 'pine'), (66, 612, 70, 'pine'), (566, 610, 60, 'pine'), (596, 608, 84, 'pine'), (628, 606, 66, 'pine')))
    s += ('<linearGradient id="wat" x1="0" y1="600" x2="0" y2="1140" gradientUnits="userSpaceOnUse"><stop offset="0" stop-color="#C6E7DE"/><stop offset=".22" stop-color="#83C6CE"/><stop offset="1" stop-color="#3C8FA8"/></linearGradient><rect x="-120" y="606" width="880" height="820" fill="url(#wat)"/>')
    r = random.Random(3)
    for i in range(46):
        y = 618 + (i / 46.) ** 1.5 * 440
        w = (20 + r.random() * 60) * (.5 + (y - 600) / 360)
        x = r.random() * 760 - 60 - w / 2
        s += fill(rrect(x, y, w, 2.4 + (y - 600) / 130., 3), '#FFFFFF', .1 + .22 * r.random())
    s += '<g transform="translate(560 706)">%s</g>' % (fill('M-46 12C-20 18 24 18 46 12L40 30C20 34 -20 34 -40 30Z', '#FFFFFF', .22) + lit('M-2 -92C30 -62 40 -30 38 -6H-2Z', '#FFF8EA', '#DCC8B4', dx=-4, dy=0) + lit('M-8 -78C-26 -52 -34 -28 -34 -6H-8Z', '#F0917A', '#C9604E', dx=-3, dy=0) + line('M-5 -94V2', '#7A5640', 3.4) + lit('M-48 0H48C44 14 36 20 24 20H-26C-38 20 -46 12 -48 0Z', '#B87A50', '#7F4F38', '#D9A67E', dx=-2, dy=-4))
    s += layer([(-120, 1010), (0, 1020), (120, 1074), (280, 1118), (430, 1114), (560, 1066), (660, 1024), (760, 1010)], '#4F9A86', '#2C6B66', 130, halo=.16, rim='#9CD3B4')
    s += lily(170, 1040, 92, '#FBC7D0') + lily(262, 1078, 70) + lily(452, 1062, 84, '#FFFFFF') + lily(92, 1000, 60)
    s += reeds(18, 1160, 230, 16, 2) + reeds(624, 1160, 250, 17, 5) + reeds(-80, 1160, 200, 12, 12) + reeds(716, 1160, 190, 12, 15) + reeds(100, 1170, 110, 8, 7) + reeds(548, 1170, 120, 8, 8)
    return s + grain()
