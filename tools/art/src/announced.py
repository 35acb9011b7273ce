"""What the content server announces: the pictures of a sale, and portraits for the tournament."""
import land
from avatars import window
from goods import ICONS
from icons import AMB, INDIGO, LEAF, PLUM, SKY
from kit import fill
from picture import NONE, picture

SALE = 'Sprite/Dialog/SpecialSale/'


def chest(name, height):
    """Opaque, edge to edge: who shows it rounds its corners."""
    lake = '<svg width="496" height="%s" viewBox="40 380 560 323" preserveAspectRatio="xMidYMid slice">%s</svg>' % (height, land.lake())
    shade = fill('M150 %s a98 12 0 1 0 196 0a98 12 0 1 0 -196 0Z' % (height - 84), '#1B2440', .2)
    picture(SALE + name, 496, height, lake + shade + '<g transform="translate(148 4) scale(2)">%s</g>' % ICONS['coins-5'], NONE)


def draw():
    chest('special_sale_in_shop_x2', 290)
    chest('special_sale_in_dialog_x2', 286)
    picture(SALE + 'icon_special_sale', 100, 100, ICONS['coins-5'], NONE)
    for i, back in enumerate((LEAF, INDIGO, PLUM, SKY, AMB)):
        wings = '<g transform="translate(14 14) scale(.72)">%s</g>' % ICONS['butterfly-%d' % (i + 2)]
        picture('content/trelvan/tournament/tournament_portrait_%d' % i, 100, 100, window(back, wings), NONE)
