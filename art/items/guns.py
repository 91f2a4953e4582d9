"""Guns are toys and inventions. The hand is at the origin, the bore runs along +z at the height BORE."""
from .catalogue import AIMING, ORIGIN, POINTING, item
from .outlines import BOLT, LEAF, SNOWFLAKE, oval, placed, softened, star

BORE = 9


def gun(kind):
    return item(kind, grip=ORIGIN, view=AIMING)


def handle(m, paint, trim, muzzle):
    """The grip and trigger that all share. `muzzle` is how far forward the shot comes out."""
    m.cube((0, 0.6, 0), (3.4, 12, 4.6), paint, bevel=1.2, pitch=12)
    m.cube((0, -5.2, -1.1), (4, 1.6, 5.6), trim, pitch=12)
    m.pipe([(0, 1.2, 2), (0, 1.2, 7), (0, 6.4, 7.4)], 0.45, trim, 5, elbow=2)
    m.pipe([(0, 6, 4), (0, 4, 4.1), (0, 2.8, 5)], 0.5, trim, 5)
    m.point("Muzzle", (0, BORE, muzzle))


def flanks(m, width, z, y=BORE):
    return m.both_faces(width, (0, y, z), yaw=90)


def egg(m, foot, radius, paint, sides=10):
    m.lathe(foot, [(0, 0), (0.55, 0.15), (0.92, 0.6), (1, 1.1), (0.85, 1.75), (0.48, 2.3), (0, 2.52)], paint, sides, scale=radius)


def bloom(m, radius, paint, petals=7):
    """A flower that faces +z."""
    for _ in m.around(petals, axis="roll"):
        m.ball((0, radius * 0.6, 0), (radius * 0.27, radius * 0.42, radius * 0.1), paint, 6, pitch=14)
    m.ball((0, 0, 0), (radius * 0.32, radius * 0.32, radius * 0.22), "gold")


@item("StickyBullet", view=POINTING)
def dart(m):
    m.barrel((0, 0, -7), [(0, 0), (0.9, 0), (0.9, 9), (1.1, 9), (1.1, 10.4), (2.4, 11.6), (3, 13), (2.6, 13), (0, 11.8)],
             ["blue"] * 2 + ["orange"] * 5 + ["rust"], 12)
    for _ in m.around(3, axis="roll"):
        with m.in_profile():
            m.plate((0, 0, 0), [(-7.6, 0.5), (-8, 3), (-5.6, 2.8), (-3, 0.5)], 0.4, "gold")


@gun("Gun")
def toy_gun(m):
    handle(m, "orange", "gold", 20)
    m.cube((0, BORE, 2.5), (5, 6.6, 15), "blue", bevel=1.6)
    m.barrel((0, BORE, 9), [(2.3, 0), (2.3, 2), (1.9, 2.2), (1.9, 7.4), (2.7, 7.6), (2.7, 10.4), (1.4, 10.6), (0, 8)],
             ["gold", "gold", "white", "orange", "orange", "orange", "ink"])
    m.rod((0, BORE, -4), (0, BORE, -7.4), 0.7, "white")
    m.hoop((0, BORE, -9), 1.8, 0.55, "orange", 12, yaw=90)
    with m.in_profile():
        m.plate((0, BORE + 3, 0), [(-3, 0), (-3.6, 2.2), (0, 1.8), (6, 0)], 1.2, "gold")
        m.plate((18, BORE + 2.4, 0), [(-1.2, 0), (-0.6, 1.8), (1.2, 0)], 0.8, "orange")
    for _ in flanks(m, 5, 2.5):
        m.mark(star(0, 0, 1.9), "gold")
        for x in (-4, 4):
            m.mark(oval(x, 0, 0.7), "white")


@gun("Blaster")
def cryo_blaster(m):
    handle(m, "navy", "silver", 27)
    m.barrel((0, BORE, -8), [(0, 0), (2.6, 0.6), (4.3, 3.6), (4.7, 8), (4.2, 14), (2.4, 18), (1.5, 18.4), (1.5, 30), (2.8, 33), (2, 33),
                             (0, 31)],
             ["blue", "blue", "white", "white", "blue", "silver", "silver", "sky", "ice", "navy"], 14)
    for z, radius in ((13, 4), (16.4, 3.3), (19.6, 2.6)):
        m.barrel((0, BORE, z), [(1.4, -0.6), (radius, 0), (1.4, 0.6)], "sky")
    for _ in m.around(3, (0, BORE, 24), axis="roll"):
        m.shard((0, 2.2, 0), 0.8, 4.6, "ice", pitch=78)
    for _ in flanks(m, 9, 0.6):
        m.prism((0, 0, 0), placed(SNOWFLAKE, 0, 0, 2.5), 0.7, "blue")
    gauge(m, (0, BORE + 4, -0.6), 1.9, 5.4, "glow:white", "blue")


def gauge(m, foot, radius, height, liquid, trim):
    """An open cage whose content, Vis_Ammo, the game scales from its foot."""
    with m.at(foot):
        m.cylinder((0, -1, 0), radius + 0.5, 1.8, trim, bevel=0.3)
        m.lathe((0, height + 0.8, 0), [(0, 0), (radius + 0.5, 0), (radius + 0.3, 0.9), (0, 1.5)], trim)
        for _ in m.around(4, start=45):
            m.rod((0, 0, radius + 0.1), (0, height + 1, radius + 0.1), 0.25, "silver", 4)
        with m.thing("Ammo", (0, 0.8, 0)):
            m.cylinder((0, 0, 0), radius - 0.1, height, liquid)


@gun("Shocker")
def shocker(m):
    handle(m, "iron", "copper", 21)
    m.cube((0, BORE, 1.5), (6, 7, 13), "mustard", bevel=1.3)
    m.rod((0, BORE, 7), (0, BORE, 15), 1.5, "iron")
    m.coil((0, BORE, 8.2), 2.1, 5.6, 4, 0.5, "copper", pitch=90)
    for side in (-1, 1):
        m.pipe([(0, BORE, 14.6), (0, BORE + side * 3.6, 15.4), (0, BORE + side * 3, 21)], 0.6, "silver", elbow=1.5)
        m.ball((0, BORE + side * 3, 21), 1.25, "silver")
    m.hose([(0, BORE - 1, -4.6), (0, BORE - 3, -7.4), (0, 0, -6.4), (0, -4.6, -3.4)], 0.4, "teal", 5)
    for _ in flanks(m, 6, 1.5):
        m.mark(placed(BOLT, 0, 0, 2.2), "ink")
        for x in (-3.8, 3.8):
            m.cube((x, 0, 0), (1, 3.8, 0.5), "iron", 0)
    m.cylinder((0, BORE + 3.2, -1.4), 1.9, 1, "iron")
    with m.thing("Lamp", (0, BORE + 4.4, -1.4)):
        m.ball((0, 0.4, 0), (1.5, 1.9, 1.5), "glow:toxic", 10)


@gun("AppleGun")
def apple_gun(m):
    handle(m, "walnut", "brass", 32)
    m.barrel((0, BORE + 1, -6), [(0, 0), (3.6, 0), (4.6, 3), (4.6, 4.4), (5, 9), (4.6, 13.6), (4.6, 15), (3.4, 17), (3.2, 28), (4.2, 33),
                                 (6.4, 37),
                                 (5.7, 37.2), (3.2, 32), (0, 31)],
             ["oak", "oak", "iron", "oak", "oak", "iron", "oak", "copper", "copper", "brass", "gold", "bark", "ink"], 14)
    m.hoop((0, BORE + 1, 19), 3.4, 0.55, "brass", 12)
    m.leaf((0, BORE + 4, 19), 6, "grass", pitch=-30, yaw=20)
    for _ in flanks(m, 9.8, 3, BORE + 1):
        m.ball((0, -0.3, 0), (2, 1.8, 0.7), "red")
        m.mark(placed(LEAF, 0, 1.2, 1.8), "lime", 4)
    m.point("Apple", (0, BORE + 1, 30))
    with m.thing("Plunger", (0, BORE + 1, -6)):
        m.rod((0, 0, 6), (0, 0, -3.4), 0.8, "silver")
        m.ball((0, 0, -4.2), (2.2, 2.2, 1.6), "grass", 10)


@gun("DragonGun")
def dragon_gun(m):
    handle(m, "wine", "gold", 24)
    m.hose([(0, BORE + 5, -11), (0, BORE + 0.6, -8), (0, BORE, -1), (0, BORE + 0.4, 7), (0, BORE + 1, 13)], [0.4, 1.8, 4, 3.6, 3.2], "leaf",
           10)
    m.ball((0, BORE + 1.4, 14), (4.2, 4.2, 4.8), "leaf", 10)
    m.cube((0, BORE + 2.6, 19.6), (5.6, 2.8, 8.4), "leaf", bevel=1.1, pitch=-12)
    m.cube((0, BORE - 2, 18.4), (4.8, 1.7, 8), "lime", pitch=16)
    m.rod((0, BORE, 15), (0, BORE, 21), 1.3, "orange")
    m.eyes((0, BORE + 4.6, 16), 4.6, 1.4)
    with m.in_profile():
        for z in (-4, 0, 4, 8):
            m.prism((z, BORE + 3, 0), [(-1.8, 0), (-1.2, 3.4), (1.8, 0)], 0.8, "orange")
    for _ in m.both_sides():
        m.pipe([(2, BORE + 4.6, 13), (3, BORE + 7, 11.6), (3.2, BORE + 8.4, 8.8)], [0.9, 0.65, 0.1], "cream", 5)
        m.lathe((2, BORE + 2, 22.4), [(0.6, 0), (0, 2)], "white", 5, roll=180)
        with m.at((3.4, BORE, 5), yaw=-112):
            m.prism((0, 0, 0), [(0, 0), (-2.4, 5), (-9.4, 4.6), (-7, 2.4), (-7.6, 0), (-4.6, 0), (-4, -2)], 0.5, "gold")


@gun("FlowerGun")
def flower_gun(m):
    handle(m, "moss", "pink", 24)
    m.barrel((0, BORE, -6), [(0, 0), (3.8, 0), (4.4, 0.8), (4.4, 4), (4.4, 6), (4.4, 10), (3.6, 11.4), (1.6, 13), (1.2, 23), (3.4, 27),
                             (0, 27.4)],
             ["verdigris"] * 3 + ["white"] + ["verdigris"] * 2 + ["leaf"] * 3 + ["forest"], 14)
    m.hose([(0, BORE + 3.6, -4.6), (0, BORE + 8, -3.4), (0, BORE + 8, 2), (0, BORE + 3.6, 3.6)], 0.6, "pink")
    for roll in (-55, 55):
        with m.at((0, BORE, 11), roll=roll):
            m.leaf((0, 0.6, 0), 7, "grass", pitch=25)
    for _ in flanks(m, 8.8, -1):
        bloom(m, 2.4, "pink", 5)
    with m.thing("Ammo", (0, BORE, 21.8)):
        bloom(m, 7, "pink")


@gun("EggGun")
def egg_gun(m):
    handle(m, "oak", "orange", 21)
    m.ball((0, BORE + 0.6, 1), (5, 4.8, 8.4), "white", 12)
    m.ball((0, BORE + 1.6, 10.6), 4, "white", 10)
    m.barrel((0, BORE, 13), [(2.6, 0), (2, 4), (2.9, 7.4), (2.2, 7.4), (0, 4)], ["orange", "orange", "amber", "ink"], 10)
    m.eyes((0, BORE + 3.6, 12.8), 4.4, 1.2)
    for index in range(3):
        m.ball((0, BORE + 6 - abs(index - 1) * 0.5, 8.4 + index * 1.7), (0.7, 1.7, 1.1), "rose", 6)
        m.leaf((0, BORE + 1, -6), 8, "clay", pitch=-40, roll=(index - 1) * 32)
    m.ball((0, BORE - 3.2, 13.6), (0.8, 1.7, 1.1), "rose", 6)
    for _ in m.both_sides():
        m.ball((4.6, BORE + 0.6, 0.4), (1.1, 2.8, 5), "clay", pitch=12)
    m.ring((0, BORE + 5, 1), 2.8, 0.9, "pine", 10)
    with m.thing("Ammo", (0, BORE + 4.6, 1)):
        egg(m, ORIGIN, 2.4, "peach")


@gun("ChakraGun")
def chakra_gun(m):
    handle(m, "plum", "gold", 24)
    m.barrel((0, BORE, -7), [(0, 0), (1.2, 1), (1, 2), (3.6, 4.4), (4.4, 8), (3.4, 12), (1.2, 14.6), (0.8, 27), (0, 28)],
             ["gold"] * 2 + ["violet"] * 4 + ["gold"] * 2)
    for index, paint in enumerate(("rose", "orange", "lemon", "lime", "sky")):
        m.hoop((0, BORE, 8.6 + index * 2.3), 2.9 - index * 0.25, 0.75, paint, 10, 5)
    for _ in m.around(6, (0, BORE, 19.6), axis="roll"):
        m.leaf((0, 0.6, 0), 6, "pink", pitch=42)
    m.ball((0, BORE, 22.4), 1.5, "lemon")
    for _ in flanks(m, 8.4, 1):
        m.prism((0, 0, 0), star(0, 0, 2.4, 8, 0.65), 0.7, "gold")
        m.ball((0, 0, 0.3), (1, 1, 0.6), "verdigris", 6)


@gun("BubbleGun")
def bubble_gun(m):
    handle(m, "teal", "lemon", 21)
    m.barrel((0, BORE, -7), [(0, 0), (2.8, 0.8), (4.2, 4), (4.2, 11), (2.6, 15), (2.6, 18), (3.4, 20), (0, 20)],
             ["teal", "rose", "rose", "pink", "white", "teal", "deep"], 14)
    m.hoop((0, BORE, 19), 4.8, 0.7, "lemon", 16)
    for _ in m.around(3, (0, BORE, 0), 60, "roll"):
        m.pipe([(0, 2.6, 11), (0, 5, 14), (0, 4.8, 19)], 0.35, "teal", 4)
    for _ in flanks(m, 8, 0.6):
        for x, y, radius in ((1.2, -0.2, 1.6), (-1.6, 1, 1), (-1.6, -1.3, 0.7)):
            m.ball((x, y, 0), (radius, radius, 0.6), "ice", 7)
    gauge(m, (0, BORE + 3.8, 0), 2.6, 5, "lilac", "teal")
    with m.thing("Fan", (0, BORE, 15)):
        m.barrel((0, 0, -2), [(0.9, 0), (0.9, 2.6), (0, 3.6)], "orange", 8)
        for _ in m.around(4, axis="roll"):
            m.plate((0, 0, 0), softened([(0, 0), (1.9, 4), (-1.9, 4)]), 0.4, "white", yaw=28)
