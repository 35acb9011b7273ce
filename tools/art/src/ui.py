"""Buttons, panels, rows, board and wheel as pieces that the game stretches, tints and puts together."""
import math
from icons import *
from picture import LARGE, MIDDLE, NONE, SMALL, SMOOTH, picture

VIOLET, BLUE, TEAL, NEW = '#7A5AA8', '#3E6FA8', '#2C7A80', '#C2472E'
GROOVE = '#EAD9BA'


# ---- thick paper: underside, lit rim at the upper left, face ---------------------
def own(c):
    """A button that has its own colour."""
    return dict(face=(c, mul(c, .95)), under=mul(c, .66), light=mix(c, '#FFFFFF', .40))


PAPERY = dict(face=('#FFFDF8', '#FBF1DF'), under='#D9C7A5', light='#FFFFFF')
SLIP = dict(face=('#FFFFFF', '#FFFDF6'), under='#DFCDAA', light='#FFFFFF')
GREY = dict(face=('#F2F2F2', '#DEDEDE'), under='#9E9E9E', light='#FFFFFF')   # Tinted by the game.


def slab(x, y, w, h, r, depth, rim, face, under, light):
    g = uid('s')
    return (fill(rrect(x, y, w, h, r), under) + fill(rrect(x, y, w, h - depth, r), light) +
            '<linearGradient id="%s" x1="0" y1="0" x2=".3" y2="1"><stop offset="0" stop-color="%s"/><stop offset="1" stop-color="%s"/></linearGradient>' % (g, *face) +
            fill(rrect(x + rim * .75, y + rim, w - rim * .75, h - depth - rim, r - rim * .5), 'url(#%s)' % g))


def puck(x, y, r, depth, rim, face, under, light):
    """The same, round: a true circle on top of its own thickness. x, y = middle of the whole."""
    g, t = uid('k'), y - depth / 2.
    return (fill(rrect(x - r, t - r, 2 * r, 2 * r + depth, r), under) + fill(circle(x, t, r), light) +
            '<linearGradient id="%s" x1=".2" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="%s"/><stop offset="1" stop-color="%s"/></linearGradient>' % (g, *face) +
            fill(circle(x + rim * .25, t + rim * .5, r - rim * .5), 'url(#%s)' % g))


def use(name, x, y, s):
    return '<g transform="translate(%s %s) scale(%s)">%s</g>' % (f(x - s / 2.), f(y - s / 2.), f(s / 100.), ICONS[name])


def down(depth):
    """Pressed, a face sinks to 2 units of depth."""
    return depth - 2


# ---- buttons -----------------------------------------------------------------
def buttons():
    for name, r in (('', 44), ('_small', 38), ('_large', 48)):
        for state, sunk in (('', 0), ('_pressed', down(5))):
            picture('ui/button_round%s%s' % (name, state), 2 * r, 2 * r + 5,
                    shadow(circle(r, r + 2.5 + sunk / 2, r), 6, .28) + puck(r, r + 2.5 + sunk / 2, r, 5 - sunk, 3, **PAPERY), MIDDLE)
    for name, c in (('harvest', GREEN), ('harvest_closed', SLATE)):
        for state, sunk in (('', 0), ('_pressed', down(8))):
            picture('ui/button_%s%s' % (name, state), 108, 116, shadow(circle(54, 58 + sunk / 2, 54), 6, .32) + puck(54, 58 + sunk / 2, 54, 8 - sunk, 3, **own(c)), MIDDLE)
    for color, c in (('green', GREEN), ('amber', AMBER), ('slate', SLATE), ('violet', VIOLET), ('blue', BLUE), ('teal', TEAL)):
        for name, h, depth in (('', 96, 8), ('_large', 128, 10)):
            for state, sunk in (('', 0), ('_pressed', down(depth))):
                w, d = 3 * h / 2 + 40, h - sunk
                picture('ui/button_%s%s%s' % (color, name, state), w, h,
                        shadow(rrect(0, sunk, w, d, d / 2), 6, .30) + slab(0, sunk, w, d, d / 2, depth - sunk, 3, **own(c)), MIDDLE, (h / 2 + 16, 0, h / 2 + 16, 0))


# ---- labels --------------------------------------------------------------------
def labels():
    picture('ui/chip', 140, 56, shadow(rrect(0, 0, 140, 56, 28), 3, .26) + slab(0, 0, 140, 56, 28, 3.5, 2, **PAPERY), SMALL, (38, 0, 38, 0))
    picture('ui/price', 100, 35, shadow(rrect(0, 0, 100, 34, 17), 3, .25) + slab(0, 0, 100, 35, 17, 3, 1.6, **own(AMBER)), SMALL, (26, 0, 26, 0))
    for name, c in (('new', NEW), ('stock', SLATE)):
        picture('ui/badge_' + name, 41, 41, shadow(rrect(2.5, 2.5, 36, 36, 18), 3, .25) + fill(circle(20.5, 20.5, 20.5), PAPER) + fill(circle(20.5, 20.5, 18), c), SMALL, (20.2, 0, 20.2, 0))
    picture('ui/name', 100, 34, shadow(rrect(0, 0, 100, 34, 17), 3, .2) + fill(rrect(0, 0, 100, 34, 17), PAPER), SMALL, (26, 0, 26, 0))
    for name, r, c, depth, rim in (('green', 19, GREEN, 3, 1.6), ('blue', 21, BLUE, 4, 2)):
        picture('ui/disc_' + name, 2 * r, 2 * r + depth, puck(r, r + depth / 2, r, depth, rim, **own(c)))


# ---- panels ----------------------------------------------------------------------
def panels():
    paper = lambda w, h, r, depth, rim, s, o, look: shadow(rrect(0, 0, w, h, r), s, o) + slab(0, 0, w, h, r, depth, rim, **look)
    picture('ui/panel', 240, 260, paper(240, 260, 28, 7, 3, 12, .34, PAPERY), LARGE, (66, 50, 66, 66))
    # The ribbon's place is free: it would be seen through the ribbon while both fade.
    titled = '<clipPath id="t"><path d="M0 35H240V260H0Z"/></clipPath><g clip-path="url(#t)">%s</g>' % slab(0, 0, 240, 260, 28, 7, 3, **PAPERY)
    picture('ui/panel_titled', 240, 260, shadow(rrect(0, 0, 240, 260, 28), 12, .34) + titled, LARGE, (66, 50, 66, 66))
    picture('ui/note', 160, 120, paper(160, 120, 28, 6, 3, 6, .30, PAPERY), MIDDLE, (46, 38, 46, 50))
    picture('ui/card', 140, 110, paper(140, 110, 18, 6, 3, 6, .28, PAPERY), MIDDLE, (36, 28, 36, 42))
    picture('ui/world_closed', 140, 82, paper(140, 82, 22, 6, 3, 6, .26, PAPERY), MIDDLE, (40, 0, 40, 0))
    picture('ui/world_open', 140, 82, paper(140, 82, 22, 6, 3, 6, .30, own(BLUE)), MIDDLE, (40, 0, 40, 0))
    picture('ui/tray', 140, 68, paper(140, 68, 34, 7, 3, 6, .30, PAPERY), MIDDLE, (50, 0, 50, 0))
    picture('ui/count', 100, 50, paper(100, 50, 18, 4, 2, 3, .25, PAPERY), SMALL, (28, 0, 28, 0))
    picture('ui/preview', 100, 72, paper(100, 72, 20, 5, 2.4, 6, .34, PAPERY), MIDDLE, (38, 0, 38, 0))
    picture('ui/preview_tail', 30, 21, fill('M0 0H30L15 21Z', PAPERY['under']))
    picture('ui/row', 100, 88, paper(100, 88, 18, 5, 2.4, 3, .16, SLIP), SMALL, (28, 24, 28, 34))
    picture('ui/row_chosen', 100, 88, shadow(rrect(0, 0, 100, 88, 18), 3, .16) + slab(-4, -4, 108, 96, 22, 6, 2, **own(GREEN)) + fill(rrect(1, 1, 98, 81, 17), '#FFFDF6'), (6, 5, 7, 9), (28, 24, 28, 34))

    # Its ends are folded behind the panel's edges.
    w, h = 180, 80
    folds = ''.join(fill('M%s %sL%s %sL%s %sZ' % (a, h - 12, b, h - 12, b, h + 14), mul(BLUE, .5)) for a, b in ((3, 26), (w - 3, w - 26)))
    picture('ui/ribbon', w, h, folds + shadow(rrect(0, 0, w, h, 18), 6, .3) + slab(0, 0, w, h, 18, 6, 3, **own(BLUE)), MIDDLE, (44, 0, 44, 0))


# ---- choices and progress ----------------------------------------------------------
HOLLOW = mix(GROOVE, '#8A6A3A', .28)   # The shaded upper edge of what is pressed into the paper.


def groove(w, h, r):
    return fill(rrect(0, 0, w, h, r), HOLLOW) + fill(rrect(0, 2.5, w, h - 2.5, r), GROOVE)


def choices():
    picture('ui/groove', 100, 36, groove(100, 36, 18), slices=(20, 0, 20, 0))
    for name, c in (('amber', AMBER), ('green', GREEN)):
        picture('ui/progress_' + name, 80, 28, slab(0, 0, 80, 28, 14, 3, 1.6, **own(c)), slices=(15, 0, 15, 0))
    picture('ui/progress_dot', 6, 6, fill(circle(3, 3, 3), mix(GROOVE, '#8A6A3A', .32)))
    picture('ui/toggle_off', 88, 48, groove(88, 48, 24))
    picture('ui/toggle_on', 88, 48, groove(88, 48, 24) + slab(4, 4, 80, 40, 20, 3, 1.6, **own(GREEN)) + use('check', 26, 23, 24))
    picture('ui/toggle_knob', 46, 50, shadow(circle(23, 25.5, 23), 3, .3) + puck(23, 25, 23, 4, 2.4, **PAPERY), SMALL)
    picture('ui/choice_on', 42, 46, puck(21, 23, 21, 4, 2, **own(GREEN)) + use('check', 21, 21, 28.4))
    picture('ui/choice_off', 42, 46, fill(circle(21, 23, 21), HOLLOW) + fill(circle(21, 24.2, 19.8), '#EFE1C6'))
    picture('ui/tabs', 100, 68, groove(100, 68, 24), slices=(28, 0, 28, 0))
    picture('ui/tab_chosen', 100, 60, shadow(rrect(0, 0, 100, 60, 20), 3, .25) + slab(0, 0, 100, 60, 20, 4, 2, **own(BLUE)), SMALL, (30, 0, 30, 0))
    picture('ui/field', 100, 64, fill(rrect(0, 0, 100, 64, 18), HOLLOW) + fill(rrect(1.5, 3, 97, 59.5, 16.5), '#FFFDF6'), slices=(22, 22, 22, 22))
    picture('ui/field_active', 100, 72, fill(rrect(-3, -3, 106, 78, 21), GREEN) + fill(rrect(1, 1, 98, 70, 17), '#fff'), (4, 4, 4, 4), (25, 25, 25, 25))
    picture('ui/band', 60, 48, fill(rrect(0, 0, 60, 48, 12), '#FFE3A6'), slices=(14, 14, 14, 14))
    picture('ui/plain', 8, 8, '<rect width="8" height="8" fill="#fff"/>', NONE)
    picture('ui/round', 40, 40, fill(circle(20, 20, 20), '#fff'))
    for name, c in (('groove', '#E4D4B6'), ('progress', AMBER)):
        picture('ui/ring_' + name, 80, 80, '<circle cx="40" cy="40" r="36.5" fill="none" stroke="%s" stroke-width="7"/>' % c)


# ---- level select ---------------------------------------------------------------
def levels():
    # Discs, which long numbers stretch.
    ends = (33, 0, 33, 0)
    picture('ui/point', 76, 71, shadow(rrect(0, 0, 76, 71, 33), 6, .3) + slab(0, 0, 76, 71, 33, 5, 2.4, **GREY), MIDDLE, ends)
    # Clear paper with a side, like an empty square.
    face = rrect(1.4, 1, 73.2, 61.6, 30.8)
    picture('ui/point_locked', 76, 66, fill(rrect(0, 0, 76, 66, 33) + face, '#24386A', .44, 'fill-rule="evenodd"') + fill(face, '#FFFFFF', .86), slices=ends)
    picture('ui/point_current', 88, 94, '<circle cx="44" cy="47" r="56" fill="#FFF3C9" opacity=".85" filter="url(#b3)"/>' +
            shadow(circle(44, 47, 44), 6, .3) + puck(44, 47, 44, 6, 3, **own(GREEN)), (40, 40, 40, 40))

    r, x, y = 38, 40.5, 40.5   # The pin's tip is 6.5 above the lower edge, in the middle.
    tip, a = y + r * 1.62, math.acos(1 / 1.62)
    d = 'M%s %sL%s %sA%s %s 0 1 1 %s %sZ' % tuple(map(f, (x, tip, x - r * math.sin(a), y + r * math.cos(a), r, r, x + r * math.sin(a), y + r * math.cos(a))))
    edge, g = 'stroke="%s" stroke-width="5" stroke-linejoin="round"', uid('g')
    picture('ui/pin', 2 * x, tip + 6.5, shadow(d, 6, .3) + fill(d, '#D9C7A5', 1, edge % '#D9C7A5' + ' transform="translate(0 4)"') + fill(d, '#FFFFFF', 1, edge % '#FFFFFF') +
            '<linearGradient id="%s" x1="0" y1="0" x2=".3" y2="1"><stop offset="0" stop-color="#FFFDF8"/><stop offset="1" stop-color="#FBF1DF"/></linearGradient>' % g +
            fill(d, 'url(#%s)' % g, 1, 'transform="translate(.8 1.6)"'), MIDDLE)


# ---- guides and praise --------------------------------------------------------------
def guides():
    halo = lambda d: ('<path d="%s" fill="none" stroke="#FFD27A" stroke-width="34" stroke-linejoin="round" opacity=".75" filter="url(#b3)"/>' % d +
                      '<path d="%s" fill="none" stroke="#FFF6DC" stroke-width="9" stroke-linejoin="round"/>' % d)
    glow = (44, 44, 44, 44)
    picture('ui/glow_square', 80, 80, halo(rrect(0, 0, 80, 80, 15.5)), glow)
    picture('ui/glow_round', 88, 93, halo(rrect(0, 0, 88, 93, 44)), glow, (87, 0, 87, 0))
    picture('ui/square_paper', 80, 80, slab(0, 0, 80, 80, 15.5, 5.5, 2.6, **PAPERY))
    picture('ui/hand', 104, 104, '<g filter="url(#b2)" opacity=".38" transform="translate(3 8)">%s</g>' % fill(HAND, SHADOW, 1, 'transform="scale(1.04)"') + use('hand', 52, 52, 104), (10, 6, 14, 20))

    arrow = 'M31 8H49V42H66L40 70L14 42H31Z'
    body = lambda c, t='': fill(arrow, c, 1, 'stroke="%s" stroke-width="11" stroke-linejoin="round" %s' % (c, t))
    picture('ui/arrow', 80, 84, '<g filter="url(#b2)" opacity=".3">%s</g>' % body(SHADOW, 'transform="translate(2 11)"') +
            body(mul(AMBER, .66), 'transform="translate(0 6)"') + body(mix(AMBER, '#FFFFFF', .5)) + fill(arrow, AMBER, 1, 'stroke="%s" stroke-width="6.5" stroke-linejoin="round" transform="translate(.6 .9)"' % AMBER), MIDDLE)

    w, h, c = 180, 64, BLUE
    s = ''
    for m in (0, 1):
        tail = 'M28 13L-44 13L-24 %s L-44 %s L28 %s Z' % (13 + (h - 2) / 2, h + 11, h + 11)
        fold = 'M3 %s L28 %s L28 %s Z' % (h - 10, h - 10, h + 11)
        if m:
            tail, fold = mirror(tail, w / 2), mirror(fold, w / 2)
        s += shadow(tail, 6, .3) + fill(tail, mul(c, .62), 1, 'transform="translate(0 4)"') + lit(tail, mul(c, .86), mul(c, .74), mul(c, .92), dx=0, dy=0) + fill(fold, mul(c, .5))
    picture('ui/praise', w, h, s + shadow(rrect(0, 0, w, h, 16), 6, .3) + slab(0, 0, w, h, 16, 6, 3, **own(c)), (54, 6, 58, 30), (102, 0, 106, 0))


# ---- board ---------------------------------------------------------------------
def light_edge(d, w=2.4):
    """On dark boards every tinted part has this edge over it, untinted."""
    return '<path d="%s" fill="none" stroke="#fff" stroke-width="%s" opacity=".42"/>' % (d, f(w))


def board():
    line_in = rrect(1, 1, 78, 78, 16)
    # Thin clear paper: its edge, thickest below, tells a pale square from a pale sky.
    face, line = rrect(1.6, 1.2, 76.8, 74.6, 15.8), rrect(2.6, 2.2, 74.8, 72.6, 14.8)
    for name, clear, side in (('', .9, .44), ('_dark', .48, .55)):
        body = fill(rrect(0, 0, 80, 80, 17) + face, '#24386A' if clear > .5 else '#0C1430', side, 'fill-rule="evenodd"') + fill(face, '#FFFFFF', clear)
        if name:
            body += '<path d="%s" fill="none" stroke="#fff" stroke-width="2" opacity=".5"/>' % line
        picture('ui/square_empty' + name, 80, 80, body)
    picture('ui/square', 80, 80, slab(0, 0, 80, 80, 17, 6, 2.4, **GREY))
    picture('ui/square_edge', 80, 80, light_edge(line_in, 2))

    # The board's shadow is that of all squares together, cut out under them. What lies round a
    # corner between four squares depends on which of them exist: 16 tiles, each with room around.
    s, room = 86, 4
    cell, out = s + 2 * room, ''
    for n in range(16):
        x, y = n % 4 * cell, n // 4 * cell
        squares = lambda k: ''.join(rrect(x + cell / 2 + (3 + k if i % 2 else -83 + k), y + cell / 2 + (3 + k if i // 2 else -83 + k), 80 - 2 * k, 80 - 2 * k, 17)
                                    for i in range(4) if n >> i & 1)
        if n:
            m, c = uid('m'), uid('c')
            box = 'x="%s" y="%s" width="%s" height="%s"' % (x, y, cell, cell)
            out += ('<clipPath id="%s"><rect %s/></clipPath><mask id="%s" maskUnits="userSpaceOnUse" %s><rect %s fill="#fff"/>%s</mask>' % (c, box, m, box, box, fill(squares(.3), '#000')) +
                    '<g clip-path="url(#%s)"><g mask="url(#%s)"><path d="%s" fill="%s" opacity=".34" transform="translate(1.7 5)" filter="url(#b2)"/></g></g>' % (c, m, squares(0), SHADOW))
    picture('ui/board_shadow', 4 * cell, 4 * cell, out, (12,) * 4)   # A blur fades where the picture ends.


# ---- wheel -----------------------------------------------------------------------
def wheel():
    r = 190
    dish = shadow(circle(r, r + 3.5, r), 12, .32) + puck(r, r + 3.5, r, 7, 4, face=('#FFFDF8', '#F9EEDA'), under='#D6C4A1', light='#FFFFFF')
    for y, c, o in ((1.3, '#FFFFFF', 1), (0, '#E9DABD', .9)):
        dish += '<circle cx="%s" cy="%s" r="%s" fill="none" stroke="%s" stroke-width="1.8" opacity="%s"/>' % (r, f(r + y), r - 11, c, f(o))
    picture('ui/wheel', 2 * r, 2 * r + 7, dish, LARGE)
    d = circle(r, r + 3.5, r)
    picture('ui/wheel_dark', 2 * r, 2 * r + 7, shadow(d, 12, .30) + fill(d, '#101A30', .78) +
            '<circle cx="%s" cy="%s" r="%s" fill="none" stroke="#fff" stroke-width="2.4" opacity=".34"/>' % (r, r + 3.5, r - 1.2), LARGE)
    for name, w, h in (('ring', 90, 95), ('bubble', 140, 64)):
        k = h / 2
        wide = (k + 14, 0, k + 14, 0) if name == 'bubble' else None
        picture('ui/' + name, w, h, puck(45, 47.5, 45, 5, 2.4, **GREY) if name == 'ring' else slab(0, 0, w, h, k, 5, 2.4, **GREY), SMOOTH, wide)
        picture('ui/%s_shadow' % name, w, h, shadow(rrect(0, 0, w, h, k) if wide else circle(45, 47.5, 45), 6, .28), MIDDLE, wide)
        picture('ui/%s_edge' % name, w, h, light_edge(rrect(0, 0, w, h, k)), (2, 2, 2, 2), wide)


def draw():
    for part in (buttons, labels, panels, choices, levels, guides, board, wheel):
        part()
