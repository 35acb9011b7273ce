"""Shared shapes and rules of the look: colour, light, letters, squares, buttons, panels.

Units are the game's canvas units (640 wide). Light comes from the upper left.
"""
import re

INK, PAPER = '#3B3A4A', '#FFF9EE'
GREEN, AMBER, SLATE = '#2E8156', '#F5A524', '#5D6E86'
SHADOW = '#1B2440'

_n = [0]


def uid(p='i'):
    _n[0] += 1
    return '%s%d' % (p, _n[0])


def rgb(h):
    h = h.lstrip('#')
    return [int(h[i:i + 2], 16) for i in (0, 2, 4)]


def mix(a, b, t):
    return '#%02X%02X%02X' % tuple(round(x + (y - x) * t) for x, y in zip(rgb(a), rgb(b)))


def mul(a, g):
    """A white sprite's grey g tinted with colour a."""
    return '#%02X%02X%02X' % tuple(round(x * g) for x in rgb(a))


def f(v):
    return ('%.2f' % v).rstrip('0').rstrip('.') if isinstance(v, float) else str(v)


# ---- paths ------------------------------------------------------------------
def circle(x, y, r, ry=None):
    ry = r if ry is None else ry
    return 'M%s %sA%s %s 0 1 1 %s %sA%s %s 0 1 1 %s %sZ' % tuple(map(f, (x - r, y, r, ry, x + r, y, r, ry, x - r, y)))


def rrect(x, y, w, h, r):
    r = min(r, w / 2, h / 2)
    return ('M%s %sH%sA%s %s 0 0 1 %s %sV%sA%s %s 0 0 1 %s %sH%sA%s %s 0 0 1 %s %sV%sA%s %s 0 0 1 %s %sZ' % tuple(map(f, (
        x + r, y, x + w - r, r, r, x + w, y + r, y + h - r, r, r, x + w - r, y + h, x + r, r, r, x, y + h - r, y + r, r, r, x + r, y))))


def mirror(d, ax=50):
    """Mirror a path of absolute M L H V C Q S T A Z commands at x = ax."""
    out = []
    for c, a in re.findall(r'([MLHVCQSTAZ])([^MLHVCQSTAZ]*)', d):
        v = [float(q) for q in re.findall(r'-?[\d.]+', a)]
        if c == 'A':   # Radii, turn, large, sweep, x, y.
            v = [q for i in range(0, len(v), 7) for q in (v[i], v[i + 1], -v[i + 2], v[i + 3], 1 - v[i + 4], 2 * ax - v[i + 5], v[i + 6])]
        elif c != 'V':
            v = [2 * ax - q if i % 2 == 0 else q for i, q in enumerate(v)]
        out.append(c + ' '.join(map(f, v)))
    return ''.join(out)


def smooth(pts):
    """A soft line through points."""
    p = [pts[0]] + list(pts) + [pts[-1]]
    d = 'M%s %s' % (f(pts[0][0]), f(pts[0][1]))
    for i in range(1, len(p) - 2):
        a, b, c, e = p[i - 1:i + 3]
        d += 'C%s %s %s %s %s %s' % tuple(f(float(v)) for v in (
            b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6, c[0] - (e[0] - b[0]) / 6, c[1] - (e[1] - b[1]) / 6, c[0], c[1]))
    return d


# ---- light ------------------------------------------------------------------
def lit(d, base, shade, light=None, dx=-3.5, dy=-4.5, extra=''):
    """One body colour, one shade at the lower right, one light at the upper left."""
    c, g = uid('c'), uid('g')
    light = light or mix(base, '#FFFFFF', .22)
    return ('<clipPath id="%s"><path d="%s"/></clipPath>'
            '<linearGradient id="%s" x1="0" y1="0" x2=".75" y2="1"><stop offset="0" stop-color="%s"/><stop offset=".6" stop-color="%s"/></linearGradient>'
            '<path d="%s" fill="%s"/><g clip-path="url(#%s)"><path d="%s" fill="url(#%s)" transform="translate(%s %s)"/>%s</g>'
            % (c, d, g, light, base, d, shade, c, d, g, f(dx), f(dy), extra))


def glint(d, w=4, o=.75, c='#fff'):
    return '<path d="%s" fill="none" stroke="%s" stroke-width="%s" stroke-linecap="round" opacity="%s"/>' % (d, c, f(w), f(o))


def fill(d, c, o=1, more=''):
    return '<path d="%s" fill="%s"%s%s/>' % (d, c, '' if o == 1 else ' opacity="%s"' % f(o), ' ' + more if more else '')


def line(d, c, w, o=1, more=''):
    return '<path d="%s" fill="none" stroke="%s" stroke-width="%s" stroke-linecap="round" stroke-linejoin="round"%s %s/>' % (
        d, c, f(w), '' if o == 1 else ' opacity="%s"' % f(o), more)


DEFS = ('<filter id="b1" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="2"/></filter>'
        '<filter id="b2" x="-60%" y="-60%" width="220%" height="220%"><feGaussianBlur stdDeviation="4"/></filter>'
        '<filter id="b3" x="-60%" y="-60%" width="220%" height="220%"><feGaussianBlur stdDeviation="9"/></filter>'
        '<filter id="b4" x="-60%" y="-60%" width="220%" height="220%"><feGaussianBlur stdDeviation="18"/></filter>')


def shadow(d, size=6, o=.26, c=SHADOW):
    """Soft shadow, `size` below and a third of it to the right."""
    b = 'b1' if size <= 3 else 'b2' if size <= 7 else 'b3'
    return '<path d="%s" fill="%s" opacity="%s" transform="translate(%s %s)" filter="url(#%s)"/>' % (d, c, f(o), f(size / 3.), size, b)
