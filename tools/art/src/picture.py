"""One picture: its box, what hangs out of the box, and the borders that don't stretch."""
import re
from pathlib import Path
from kit import DEFS, f

ASSETS = Path(__file__).resolve().parents[3] / 'assets'

# What hangs out of the box: left, top, right, bottom. SMOOTH is room for a soft edge between
# pixels, the others are those of the three shadows.
NONE, SMOOTH, SMALL, MIDDLE, LARGE = (0,) * 4, (1,) * 4, (5, 3, 7, 9), (10, 6, 14, 18), (23, 15, 31, 39)


def picture(path, w, h, body, pad=SMOOTH, slices=None):
    """Writes assets/PATH.svg. The box begins at 0, 0 and is w x h canvas units."""
    l, t, r, b = pad
    numbers = {}   # Ids count from 1 in each file, so that a change elsewhere doesn't touch it.
    body = re.sub(r'(id="|url\(#|href="#)([a-z]+)(\d+)(?=["\)])',
                  lambda m: m[0] if m[2] == 'b' and int(m[3]) < 5 else
                  m[1] + m[2] + str(numbers.setdefault(m[2] + m[3], len(numbers) + 1)), body)
    filters = ''.join(d + '</filter>' for d in DEFS.split('</filter>') if d and 'url(#%s)' % re.search('id="(b.)"', d)[1] in body)
    more = ''.join(' data-%s="%s"' % (n, ' '.join(f(v) for v in q)) for n, q in (('slice', slices), ('pad', pad)) if q and any(q))
    size = tuple(f(float(v)) for v in (w + l + r, h + t + b))
    text = '<svg xmlns="http://www.w3.org/2000/svg" width="%s" height="%s" viewBox="%s %s %s %s"%s>\n%s%s\n</svg>\n' % (
        *size, f(float(-l)), f(float(-t)), *size, more, '<defs>%s</defs>\n' % filters if filters else '', body.replace(' />', '/>'))
    file = Path(ASSETS, path + '.svg')
    if not file.exists() or file.read_text() != text:   # The build renders only what changed.
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(text)
