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


def trunk(x, w, c, lean=0, y=1200, up=-280):
    base, shade, light = c
    d = 'M%s %sC%s %s %s %s %s %sH%sC%s %s %s %s %s %sZ' % tuple(f(float(v)) for v in (
        x - w * .9, y, x - w * .45, y - 160, x - w * .5, y - 500, x - w * .42 + lean, up, x + w * .42 + lean, x + w * .5, y - 500, x + w * .45, y - 160, x + w * .9, y))
    return lit(d, base, shade, light, dx=-w * .16, dy=0)


def fireflies(seed, n, top=560):
    """Small lights towards the edges."""
    r = random.Random(seed)
    s = ''
    for i in range(n):
        x = (r.random() ** 1.6) * 170
        x, y = (x if i % 2 else 640 - x), top + r.random() * (1110 - top)
        s += '<circle cx="%s" cy="%s" r="10" fill="#FFE58A" opacity=".38" filter="url(#b2)"/>' % (f(x), f(y)) + fill(circle(x, y, 2.6), '#FFF6C4')
    return s


def canopy(pts, c):
    """Leaves hanging in from above: a chain of rounded masses."""
    base, shade, light = c
    d = 'M-140 -280H780V%s' % pts[-1][1]
    for (x0, y0), (x1, y1) in zip(pts[::-1], pts[-2::-1]):
        r = abs(x1 - x0) * .56
        d += 'A%s %s 0 0 1 %s %s' % (f(r), f(r * .86), f(float(x1)), f(float(y1)))
    return '<path d="%sZ" fill="#12343A" opacity=".28" transform="translate(4 12)" filter="url(#b3)"/>' % d + lit(d + 'Z', base, shade, light, dx=-5, dy=-9)


def forest():
    s = sky(((0, '#173F4A'), (.3, '#255B60'), (.55, '#3F8076'), (.72, '#68A188'), (1, '#4A8A78')))
    s += glow(230, 500, 400, '#D9E8A8', .42, 'normal')
    for x, w, ln in ((196, 17, 6), (470, 18, -4), (540, 24, 8), (116, 24, -8)):
        s += trunk(x, w, ('#3A7872', '#2D6564', '#4F9082'), ln, 760)
    s += layer([(-120, 690), (0, 684), (150, 700), (320, 716), (480, 704), (620, 686), (760, 680)], '#4A8C7A', '#82B890', 160, halo=.08)
    for x, w, ln in ((58, 40, 10), (590, 44, -10), (152, 24, -6)):
        s += trunk(x, w, ('#2A6162', '#1D4B52', '#417C76'), ln, 900)
    s += layer([(-120, 812), (0, 816), (140, 852), (320, 880), (480, 862), (620, 822), (760, 810)], '#37776A', '#5A9C7C', 220, halo=.12)
    # light between the trees
    s += '<g style="mix-blend-mode:soft-light" filter="url(#b4)">' + ''.join(fill('M%s -280H%sL%s 1000H%sZ' % p, '#FFF8D0', o) for p, o in (((-60, 30, 330, 130), .75), ((90, 150, 520, 390), .6), ((230, 262, 680, 590), .45))) + '</g>'
    for x, w, ln in ((-94, 60, 8), (738, 64, -8), (-8, 86, 16), (652, 92, -18)):
        s += trunk(x, w, ('#1D4A50', '#133740', '#326460'), ln, 1100)
    s += canopy([(-140, 190), (-50, 214), (22, 190), (84, 136), (150, 112), (214, 66), (290, 46), (366, 40), (440, 62), (504, 104), (566, 126), (622, 184), (700, 206), (780, 190)], ('#2C6A62', '#1C4E50', '#4A8C78'))
    s += canopy([(-140, 120), (-60, 150), (10, 124), (64, 80), (136, 56), (204, 14), (290, -10), (380, -8), (450, 20), (520, 52), (580, 84), (640, 128), (710, 148), (780, 120)], ('#1B4A4C', '#10343C', '#2F6A64'))
    s += layer([(-120, 980), (0, 990), (130, 1040), (300, 1080), (460, 1074), (580, 1030), (760, 980)], '#225752', '#12383E', 160, halo=.24, rim='#4C8C78')
    def shroom(x, y, k):
        return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x), f(y), f(k), lit('M-8 0C-6 -12 -7 -20 -6 -30H6C7 -20 6 -12 8 0Z', '#FFF0D8', '#D3B596', dx=-2, dy=0) + lit('M-26 -24C-26 -48 -12 -56 0 -56C12 -56 26 -48 26 -24C14 -20 -14 -20 -26 -24Z', '#E8795A', '#B34A40', '#F7AA8C', dx=-3, dy=-4) + fill(circle(-9, -40, 4.4), '#FFF0D8') + fill(circle(7, -45, 3.2), '#FFF0D8') + fill(circle(13, -32, 3.6), '#FFF0D8'))
    s += shroom(130, 1064, 1.05) + shroom(164, 1080, .72) + shroom(508, 1068, .85)
    F = ('#3A7F6C', '#1F5450', '#68AC86')
    for x, a, h in ((-92, 8, 170), (-50, -10, 200), (690, 10, 210), (736, -8, 170), (30, -18, 210), (20, 14, 190), (84, 26, 140), (612, 16, 220), (624, -14, 190), (556, -28, 140)):
        s += sprig(x, 1170, h, a, F if h > 150 else G_NEAR, 7, .82)
    return s + fireflies(4, 22) + grain(.05)


def cactus(x, y, h, c=('#5FA07C', '#3A7762', '#95C99C')):
    k = h / 120.
    p = 'M-13 0V-104C-13 -124 13 -124 13 -104V0ZM-13 -38H-30C-40 -38 -46 -44 -46 -54V-76C-46 -88 -28 -88 -28 -76V-58C-28 -56 -27 -55 -25 -55H-13ZM13 -28H28C38 -28 44 -34 44 -44V-92C44 -104 26 -104 26 -92V-48C26 -46 25 -45 23 -45H13Z'
    return '<g transform="translate(%s %s) scale(%s)">%s%s</g>' % (f(x), f(y), f(k), lit(p, *c, dx=-4, dy=-2), line('M-4 -100V-8M5 -100V-8M-37 -74V-56M35 -90V-46', c[1], 1.8, .45) + daisy(1, -117, 9, '#F79AA6', n=7))


def agave(x, y, r, c=('#6FB096', '#43806F', '#A9D8B8')):
    s = ''
    for a in (-78, 78, -58, 58, -36, 36, -14, 14, 0):
        n = r * (1 - abs(a) / 300.)
        s += '<g transform="translate(%s %s) rotate(%s)">%s</g>' % (f(x), f(y), a, lit('M%s 0C%s %s %s %s 0 %sC%s %s %s %s %s 0Z' % tuple(f(float(v)) for v in (-n * .12, -n * .2, -n * .5, -n * .06, -n * .8, -n, n * .06, -n * .8, n * .2, -n * .5, n * .12)), *c, dx=-2.4, dy=-1))
    return s


def desert():
    s = sky(((0, '#5FAFC4'), (.22, '#9CD0CE'), (.42, '#F3E4C4'), (.58, '#FFD7A6'), (1, '#F7B982')))
    s += glow(76, 190, 560, '#FFF0C4', .6, 'screen') + glow(76, 190, 190, '#FFF4D2', .9, 'normal') + fill(circle(76, 190, 38), '#FFFDF0', .97)
    s += cloud(430, 110, 210, '#FFFFFF', .6) + cloud(-60, 330, 130, '#FFF6E6', .6) + cloud(540, 300, 150, '#FFF6E6', .6)
    mesa = lambda d, c, m: layer(d, c, m, 130, halo=.05)
    s += fill('M-120 620V476L-20 470L4 500L70 504L92 560L150 566L176 620Z', '#E0A58C') + fill('M-120 620V480L-24 474L-2 504L64 508L84 564L140 570L166 620Z', '#D4927F')
    s += fill('M430 620L452 540L494 534L510 452L590 446L604 486L660 480L760 470V620Z', '#E3AA90') + fill('M440 620L460 544L500 538L516 456L586 450L600 490L660 484L760 474V620Z', '#D89A84')
    s += layer([(-120, 590), (20, 584), (160, 602), (300, 588), (440, 600), (580, 584), (760, 590)], '#EDBE8E', '#F9DDB0', 90, halo=.07)
    s += cactus(40, 640, 84, ('#8DB193', '#6A9384', '#B5CFA8')) + cactus(596, 634, 100, ('#8DB193', '#6A9384', '#B5CFA8'))
    s += layer([(-120, 640), (0, 630), (130, 640), (260, 690), (400, 722), (540, 690), (660, 640), (760, 630)], '#F0B87C', '#FAD9A0', 200, halo=.09)
    s += layer([(-120, 700), (0, 716), (150, 790), (300, 826), (450, 800), (580, 786), (760, 800)], '#E8A465', '#F7CC8C', 240, halo=.11)
    s += cactus(612, 860, 190) + cactus(722, 850, 120)
    s += layer([(-120, 980), (0, 962), (160, 930), (320, 900), (470, 880), (640, 850), (760, 840)], '#DB8F57', '#EDB877', 230, halo=.12)
    s += cactus(-84, 1030, 110) + cactus(20, 1040, 170)
    s += layer([(-120, 1010), (0, 1024), (150, 1066), (320, 1098), (480, 1092), (620, 1050), (760, 1020)], '#C4744A', '#9C5440', 140, halo=.16, rim='#E9AA78')
    s += agave(-80, 1130, 110) + agave(716, 1130, 120) + agave(86, 1120, 120) + agave(560, 1124, 130) + agave(626, 1136, 90, ('#87BF9C', '#4F8E76', '#BDE3BE')) + agave(14, 1138, 90, ('#87BF9C', '#4F8E76', '#BDE3BE'))
    s += ''.join(lit(circle(x, y, r, r * .62), '#D99A74', '#9C5C4A', '#F0C09A', dx=-2, dy=-3) for x, y, r in ((176, 1106, 22), (208, 1114, 13), (470, 1110, 18)))
    return s + grain()


P_SNOW = ('#7FA9B8', '#54808F', '#B4D3D8')


def snowpine(x, y, h, c=P_SNOW):
    """A pine whose boughs carry snow."""
    s = line('M%s %sV%s' % (f(x), f(y - h * .2), f(y)), '#5A5060', h * .06)
    for t, b, k in ((.44, .1, 1), (.72, .36, .78), (1, .62, .56)):
        w = h * .36 * k
        P = lambda q: tuple(f(float(v)) for v in q)
        s += lit('M%s %sQ%s %s %s %sQ%s %s %s %sQ%s %s %s %sZ' % P((x, y - h * t, x + w * .3, y - h * (b + .12), x + w, y - h * b, x, y - h * (b - .07), x - w, y - h * b, x - w * .3, y - h * (b + .12), x, y - h * t)), *c, dx=-h * .03, dy=-h * .02)
        m = y - h * (t + b) / 2.
        s += fill('M%s %sQ%s %s %s %sQ%s %s %s %sQ%s %s %s %sQ%s %s %s %sZ' % P((x, y - h * t - 1, x + w * .24, m - h * .02, x + w * .5, m + h * .035, x + w * .26, m + h * .005, x + w * .08, m + h * .06, x - w * .22, m + h * .02, x - w * .5, m + h * .045, x - w * .22, m - h * .02, x, y - h * t - 1)), '#FFFFFF', .94)
    return s


def snow():
    s = sky(((0, '#86A8DA'), (.25, '#B7C9EA'), (.45, '#E3DDF0'), (.6, '#FBE3DE'), (1, '#E6ECF7')))
    s += glow(76, 190, 560, '#FFE9DC', .55, 'screen') + glow(76, 190, 190, '#FFF6EE', .9, 'normal') + fill(circle(76, 190, 36), '#FFFEFA', .97)
    s += cloud(420, 100, 210, '#FFFFFF', .6) + cloud(-70, 330, 150, '#FFFFFF', .6) + cloud(540, 290, 160, '#FFFFFF', .6)
    s += layer([(-120, 540), (-10, 470), (60, 430), (130, 486), (230, 520), (340, 470), (430, 400), (500, 450), (560, 430), (660, 500), (760, 520)], '#A9BADD', '#EDE6F2', 160, halo=.05, rim='#F3F3FC')
    s += layer([(-120, 580), (0, 570), (140, 590), (300, 600), (460, 586), (610, 560), (760, 560)], '#C3D1EA', '#EEF1FA', 110, halo=.06, rim='#FFFFFF')
    s += ''.join(snowpine(x, y, h, ('#A3BFD0', '#7F9FB6', '#C9DCE6')) for x, y, h in ((16, 626, 84), (52, 630, 64), (84, 634, 76), (520, 626, 58), (622, 608, 92)))
    s += cottage(572, 620, 1, '#FFF0DA', '#C9D6EE')
    s += layer([(-120, 616), (0, 620), (140, 644), (300, 660), (450, 640), (580, 614), (760, 606)], '#D5E0F3', '#F4F6FC', 170, halo=.09, rim='#FFFFFF')
    s += snowpine(-84, 756, 150) + snowpine(-36, 758, 100) + snowpine(20, 760, 170) + snowpine(86, 764, 110)
    s += layer([(-120, 740), (0, 744), (120, 762), (260, 800), (400, 830), (560, 836), (760, 820)], '#C6D5EE', '#EDF2FB', 230, halo=.1, rim='#FFFFFF')
    s += snowpine(716, 892, 170) + snowpine(616, 900, 200) + snowpine(556, 904, 110)
    s += layer([(-120, 960), (0, 956), (150, 958), (310, 930), (460, 900), (600, 880), (760, 870)], '#B3C7E6', '#DCE6F6', 230, halo=.1, rim='#FFFFFF')
    s += layer([(-120, 1020), (0, 1034), (150, 1070), (320, 1096), (480, 1090), (620, 1052), (760, 1020)], '#9DB6DC', '#C9D8F0', 130, halo=.12, rim='#FFFFFF')
    def berry(x, y, h, a):
        r = random.Random(int(x))
        q = line('M0 0Q4 %s 0 %s' % (-h * .5, -h), '#6A4E5C', 4) + ''.join(line('M2 %sL%s %s' % (f(-h * t), f(m * h * .3), f(-h * t - h * .2)), '#6A4E5C', 3) + lit(circle(m * h * .3, -h * t - h * .22, 9), '#E46A62', '#A93B48', '#F7A294', dx=-2, dy=-2.4) for t, m in ((.25, -1), (.4, 1), (.55, -.9), (.7, .8))) + lit(circle(0, -h, 10), '#E46A62', '#A93B48', '#F7A294', dx=-2, dy=-2.4)
        return '<g transform="translate(%s %s) rotate(%s)">%s</g>' % (x, y, a, q)
    s += berry(60, 1160, 150, -8) + berry(120, 1160, 100, 12) + berry(588, 1160, 160, 8) + berry(530, 1160, 100, -12)
    s += ''.join(lit('M%s 1170C%s 1096 %s 1096 %s 1170Z' % p, '#EEF3FC', '#A9BEDF', '#FFFFFF', dx=-4, dy=-4) for p in ((-150, -110, 0, 40), (-60, -20, 90, 130), (500, 550, 680, 720), (640, 680, 790, 830), (90, 120, 190, 220)))
    r = random.Random(8)
    s += ''.join(fill(circle(r.random() * 760 - 60, r.random() * 1100, 1.6 + 2.6 * r.random()), '#FFFFFF', .35 + .5 * r.random()) for i in range(90))
    return s + grain()


def house_row(x0, x1, y, seed, c, roof, win, k=1., lit_n=.55):
    """Town houses side by side, standing on y."""
    r = random.Random(seed)
    s, x = '', x0
    while x < x1:
        w, h = (46 + r.random() * 34) * k, (80 + r.random() * 80) * k
        b = mix(c, '#FFFFFF', r.random() * .08)
        t = y - h
        s += fill('M%s %sV%sH%sV%sZ' % tuple(map(f, (x, y + 60, t, x + w, y + 60))), b) + fill('M%s %sV%sH%sV%sZ' % tuple(map(f, (x + w * .86, y + 60, t, x + w, y + 60))), mix(b, '#0A0E2A', .35))
        kind = r.random()
        rh = (26 + r.random() * 26) * k
        if kind < .65:
            s += lit('M%s %sL%s %sL%s %sZ' % tuple(map(f, (x - 5 * k, t + 2, x + w / 2, t - rh, x + w + 5 * k, t + 2))), roof, mix(roof, '#0A0E2A', .4), dx=-3 * k, dy=-2 * k)
        else:
            s += lit('M%s %sL%s %sH%sL%s %sZ' % tuple(map(f, (x - 4 * k, t + 2, x + w * .2, t - rh * .7, x + w * .8, x + w + 4 * k, t + 2))), roof, mix(roof, '#0A0E2A', .4), dx=-3 * k, dy=-2 * k)
        if r.random() < .5:
            s += fill('M%s %sV%sH%sV%sZ' % tuple(map(f, (x + w * .66, t - rh * .2, t - rh * .9, x + w * .66 + 8 * k, t - rh * .1))), mix(roof, '#0A0E2A', .3))
        n = int(w / (19 * k))
        for i in range(n):
            for j in range(int((h - 14 * k) / (26 * k))):
                on = r.random() < lit_n
                wx, wy = x + w * (i + .5) / n - 5.5 * k, t + 14 * k + j * 26 * k
                s += fill(rrect(wx, wy, 11 * k, 15 * k, 2.6 * k), win if on else mix(b, '#0A0E2A', .3))
        x += w + 1
    return s


def town():
    s = sky(((0, '#141B45'), (.3, '#27306A'), (.5, '#4A4A8C'), (.64, '#7A639C'), (.8, '#A9789C'), (1, '#3A3F78')))
    r = random.Random(12)
    s += ''.join(fill(circle(r.random() * 760 - 60, r.random() * 520 - 20, .9 + 1.7 * r.random() ** 2), '#FFF6DC', .35 + .6 * r.random()) for i in range(110))
    s += glow(76, 190, 330, '#C9CCFF', .5, 'normal') + lit(circle(76, 190, 38), '#FFF5D6', '#D9CFE0', '#FFFDF0', dx=-5, dy=-4) + fill(circle(87, 179, 6.5), '#E6DBD6', .7) + fill(circle(65, 203, 8), '#E6DBD6', .6) + fill(circle(90, 205, 4), '#E6DBD6', .6)
    s += cloud(410, 130, 220, '#8C8FD0', .38) + cloud(-80, 340, 170, '#8C8FD0', .34) + cloud(520, 330, 190, '#A58FC4', .4)
    s += layer([(-120, 540), (20, 500), (140, 520), (280, 480), (420, 520), (560, 470), (760, 510)], '#4B4F92', '#7D6BA4', 130, halo=.08, rim='#6E70B4')
    s += house_row(-130, 770, 650, 4, '#4A4C8C', '#5C5496', '#FFD98A', .62, .35)
    s += layer([(-120, 612), (0, 606), (160, 630), (320, 640), (480, 628), (620, 604), (760, 600)], '#3F4384', '#5C5898', 150, halo=.14, rim='#6468AC')
    s += house_row(-130, 110, 716, 9, '#383C7C', '#8A5A86', '#FFD078', 1., .6) + house_row(520, 770, 716, 21, '#383C7C', '#8A5A86', '#FFD078', 1., .6)
    s += layer([(-120, 700), (0, 706), (150, 740), (320, 764), (480, 742), (620, 706), (760, 700)], '#323672', '#45498A', 220, halo=.18, rim='#595EA4')
    # a street of lamps leads down
    for x, y, k in ((132, 732, .5), (508, 732, .5), (150, 1086, .78), (490, 1086, .78)):
        s += lantern(x, y, k)
    s += layer([(-120, 930), (0, 944), (150, 990), (320, 1016), (480, 990), (620, 944), (760, 930)], '#282C62', '#1C2050', 200, halo=.22, rim='#4C5198')
    D = ('#3F6A78', '#234552', '#6A96A0')
    s += bush(-10, 1070, 180, D) + bush(650, 1066, 190, D) + sprig(-70, 1165, 200, 6, D, 5) + sprig(712, 1165, 180, -6, D, 5) + sprig(36, 1165, 170, -8, D, 5) + sprig(606, 1165, 190, 8, D, 5)
    s += daisy(104, 1082, 20, '#C9C4F2', '#FFD078', stem='#234552', h=80, lean=-6) + daisy(536, 1084, 20, '#F0BFD6', '#FFD078', stem='#234552', h=80, lean=6) + daisy(146, 1110, 14, '#F0BFD6', '#FFD078', stem='#234552', h=60)
    return s + fireflies(2, 10, 860) + grain(.04)
