"""Keys point forward from their bow; cards stand on their lower edge. Each has a shape of its own, not only a colour."""
from .catalogue import FLAT, ORIGIN, POINTING, item
from .outlines import BOLT, DROP, HEART, LEAF, cog, oval, placed, rect, softened, star


def key(kind):
    return item(kind, grip=ORIGIN, view=POINTING)


def shank(m, start, length, paint, teeth, collar=None):
    """`teeth` are the depths of the bit's steps."""
    m.barrel((0, 0, start), [(0, 0), (1.25, 0.2), (1.25, 1), (0.8, 1.4), (0.8, length - 0.6), (1.05, length - 0.2), (0, length + 0.6)],
             [collar or paint] * 3 + [paint] * 3, 10)
    back = start + length - 1 - len(teeth) * 1.4
    steps = [(back + (index + end) * 1.4, -depth) for index, depth in enumerate(teeth) for end in (0, 1)]
    with m.in_profile():
        m.plate((0, 0, 0), [(back, 0), *steps, (steps[-1][0], 0)], 0.9, paint)


@key("GateKey")
def gate_key(m):
    shank(m, 3, 13, "verdigris", (4.2, 2.4, 4.2), "teal")
    with m.in_profile():
        m.hoop((-0.6, 0, 0), 3.7, 0.85, "verdigris", 16)
        for x, height in ((-2.2, 3.1), (-0.6, 3.6), (1, 3.1)):
            m.rod((x, -height, 0), (x, height, 0), 0.35, "teal", 6)
        m.ball((-5.4, 0, 0), 1.1, "teal")


@key("SilverKey")
def silver_key(m):
    shank(m, 2, 12, "silver", (3.6, 2, 2.9))
    with m.in_profile():
        for x, y in ((-2.8, 0), (0.3, 2.2), (0.3, -2.2)):
            m.hoop((x, y, 0), 1.9, 0.65, "silver", 12)
        m.ball((-0.5, 0, 0), 1.1, "sky")


@key("GoldKey")
def gold_key(m):
    shank(m, 2.5, 13, "gold", (3.8, 2.2, 4.4, 2.8), "brass")
    with m.in_profile():
        m.plate((0, 0, 0), [(2.8, -3), (2.8, 3), (-4.4, 4.8), (-1.8, 1.8), (-5.6, 0), (-1.8, -1.8), (-4.4, -4.8)], 1.3, "gold")
        m.cube((2.3, 0, 0), (1.3, 6.8, 1.9), "brass")
        for x, y in ((-4.4, 4.8), (-5.6, 0), (-4.4, -4.8)):
            m.ball((x, y, 0), 0.9, "gold")
        m.ball((-0.2, 0, 0), (1.3, 1.3, 1.3), "violet", 6, smooth=False)


@key("MedKey")
def plaster_key(m):
    shank(m, 3, 11, "copper", (2.4, 3.6, 2.4))
    with m.in_profile():
        m.plate((0, 0, 0), oval(0, 0, 4, corners=16), 1.2, "copper")
        for roll, depth in ((45, 1.5), (-45, 1.8)):
            with m.at(roll=roll):
                m.plate((0, 0, 0), rect(0, 0, 8.6, 2.6, 1), depth, "cream", bevel=0.15)
        for _ in m.both_faces(1.8):
            m.mark(star(0, 0, 1.4, 2, 1), "rose")


@key("PrisonKey")
def padlock_key(m):
    shank(m, 2.6, 12, "steel", (4.2, 4.2, 2, 3.4), "rust")
    with m.in_profile():
        m.hoop((-0.4, 0, 0), 3.6, 1.05, "steel", 6, roll=30)
        m.hoop((-4.6, -1, 0), 1.9, 0.3, "rust", 10, 4, pitch=60)
        m.plate((-5.2, -4.8, 0), rect(0, 0, 3.4, 5, 0.7), 0.4, "sand", roll=-12)


@key("TractorsKey")
def small_key(m):
    with m.in_profile():
        m.plate((0, 0, 0), [(2, 1.1), (8.4, 1.1), (9.4, 0), (8.2, -1.3), (7.3, -0.4), (6.4, -1.4), (5.4, -0.4), (4.4, -1.4), (2, -1.4)],
                0.5, "silver")
        m.plate((0, 0, 0), oval(0, 0, 3, corners=16), 1.4, "gold")
        m.hoop((-3.8, 0, 0), 1.7, 0.28, "steel", 12, 4, pitch=35)
        for _ in m.both_faces(1.4):
            m.words(0, 0, "M", 3.6, "navy")


@key("CrabKey")
def crab_key(m):
    shank(m, 2.5, 11, "brass", (3.4, 2, 3.4))
    with m.in_profile(), m.at(roll=90):
        m.ball((0, 0, 0), (3.6, 2.8, 1.4), "orange", 12)
        for _ in m.both_sides():
            m.rod((2.6, 1, 0), (4.2, 3, 0), 0.5, "orange", 6)
            m.plate((4.2, 2.6, 0), [(0, 0), (1.7, 1.2), (1.2, 3.6), (0.1, 1.8), (-1.2, 3.4), (-1.6, 1.2)], 1.1, "orange")
            for y in (-0.2, -1.4):
                m.pipe([(2.6, y, 0), (4.6, y, 0), (5.3, y - 1.3, 0)], [0.45, 0.4, 0.15], "rust", 5)
        m.eyes((0, 2.9, 0.3), 2.2, 0.95)


@key("AlienKey")
def star_key(m):
    shank(m, 2, 13, "lilac", (2.2, 3.2, 4.2), "violet")
    with m.in_profile():
        m.plate((-1, 0, 0), star(0, 0, 6, waist=0.52), 2.2, "lilac", bevel=1.1, roll=90)
        m.ball((-1, 0, 0), (2, 2, 1.5), "dusk", 10)
        with m.thing("Glow", (-1, 0, 0)):
            m.ball((0, 0, 0), (2.1, 2.1, 1.7), "glow:toxic", 10)


def card(kind, *args):
    return item(kind, *args, grip=(0, -3, 0), view=FLAT)


@card("CardSilver", "silver", "slate", cog(2.2, 8, 0.7))
@card("CardBlue", "blue", "ice", placed(DROP, 0, 0, 2.2))
@card("CardGold", "gold", "rust", star(0, 0, 2.4))
@card("CardGreen", "leaf", "cream", placed(LEAF, 0, -2.3, 4.8))
@card("CardRed", "red", "cream", placed(BOLT, 0, 0, 2.4))
@card("CardPurple", "plum", "pink", placed(HEART, 0, 0, 2.1))
def key_card(m, paint, ink, emblem):
    m.plate((0, 0, 0), rect(0, 0, 13, 8.6, 1.1), 0.5, paint)
    for _ in m.both_faces(0.5):
        m.mark(rect(0, 2.8, 12.7, 1.3), "coal")
        m.mark(placed(emblem, -3.2, -1, 1), ink)
        m.mark(rect(3.6, 0.2, 2.8, 2.2, 0.4), "flame")
        m.mark(rect(3.6, 0.2, 2.8, 0.2), "brass", 2)
        m.mark(rect(3.6, 0.2, 0.2, 2.2), "brass", 2)
        for x in (4.3, 2.5, 0.7):
            m.mark(rect(x, -2.4, 1.4, 0.6), ink)


@card("ElectronicCard")
def electronic_card(m):
    m.plate((0, 0, 0), softened([(-6.5, -4.3), (-5, -4.3), (5, -4.3), (6.5, -4.3), (6.5, -3), (6.5, 1), (3.5, 4.3), (-5, 4.3), (-6.5, 4.3),
                                 (-6.5, 3), (-6.5, -3)]), 0.5, "orange")
    m.cube((0, 0.4, 0), (4, 4, 1.1), "coal")
    m.ball((-4.6, 2.6, 0), (0.8, 0.8, 0.7), "lime")
    for _ in m.both_faces(0.5):
        for x in range(-4, 5, 2):
            m.mark(rect(x, -3.3, 1.3, 1.6), "cream")
        for _ in m.both_sides():
            for y, end in ((1, 4.6), (-0.6, 3.8)):
                m.mark(rect(end / 2, y, end, 0.3), "cream")
                m.mark(oval(end, y, 0.5, corners=8), "cream", 2)
        m.mark(placed(BOLT, 0, 0.4, 1.4), "gold", 7)
