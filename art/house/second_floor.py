"""What he is proud of, where he sleeps, and what he hides."""
import math

from .plan import BATH, BEDROOM, GALLERY, ORRERY, STUDY, TROPHY_ROOM, WINTER_GARDEN
from .props import clutter, fittings, furniture, noisy, prop, rugs, spread
from .props.clutter import books, card, cup, disc, duck, plant, toy_ball
from .props.furniture import TABLE_TOP, row_of
from .walls import at

STUDY_CODE = "4173"


def build(m):
    for room, furnish in ((GALLERY, _gallery), (TROPHY_ROOM, _trophy_room), (WINTER_GARDEN, _winter_garden), (BEDROOM, _bedroom),
                          (BATH, _bath), (STUDY, _study), (ORRERY, _orrery)):
        with room.furnishing(m):
            furnish(m, room)


def _gallery(m, room):
    rugs.oblong(m, at(0, 7.5), 1.6, 11.5, ("deep", "mustard", "teal"), rugs.zigzag, 0.6)
    fittings.pendant(m, at(0, 3.4), shade="brass", power=1.5, kind=fittings.chandelier)
    fittings.pendant(m, at(0, 9.2), "Gallery", shade="brass", power=1.5, kind=fittings.chandelier)
    fittings.sconce(m, room.east(14, 2.0))
    for z, subject, size, ground in ((7, fittings.ancestor, 0.9, "teal"), (8.6, fittings.ancestor, 1.1, "olive"),
                                     (10.3, fittings.duck_portrait, 0.9, "wine")):
        fittings.picture(m, room.west(z, 1.9), subject, size, ground)
    for z, subject, size, ground in ((4.9, fittings.landscape, 0.8, "peach"), (6.3, fittings.ancestor, 0.7, "navy"),
                                     (9.7, fittings.ancestor, 0.8, "rust"),
                                     (1.2, fittings.boot_portrait, 0.6, "sand")):
        fittings.picture(m, room.east(z, 1.9), subject, size, ground)
    _diver(m, room.east(8, out=0.42))
    for z in (11.4, 0.8):
        furniture.pedestal(m, at(-1.45, z))
    noisy(m, "GalleryVase", at(-1.45, 0.8, y=1), clutter.vase, "teal", scale=1.4)
    noisy(m, "Bust", at(-1.45, 11.4, 90, 1), duck, "bone", scale=0.55)
    furniture.bench(m, room.west(8.6, out=0.36), paint="wine")
    furniture.screen(m, at(1.2, 5.6), ("teal", "gold"))
    fittings.curtains(m, room.south(0), 1.25, "mustard")
    fittings.frame(m, room.east(11.35, 1.2), 0.22, 0.3, "glow:amber", "iron")
    plant(m, at(1.4, 0.7), 0.7)


@prop
def _diver(m):
    """The suit he searches the sewers in."""
    for side in (-1, 1):
        m.pipe([(side * 0.16, 0.1, 0), (side * 0.17, 0.55, 0.03), (side * 0.12, 1.0, 0)], [0.11, 0.13, 0.16], "sand")
        m.pipe([(side * 0.25, 1.55, 0), (side * 0.44, 1.2, 0), (side * 0.42, 0.9, 0.15)], [0.12, 0.1, 0.08], "sand")
        m.ball((side * 0.42, 0.85, 0.17), 0.1, "coal", 6)
    clutter.boot(m, at(0.16, 0.06), "iron", scale=1.3)
    clutter.bucket(m, at(-0.18, 0.03))
    m.lathe((0, 0.9, 0), [(0.26, 0), (0.3, 0.15), (0.3, 0.25), (0.32, 0.6), (0.15, 0.78)], ["sand", "bark", "sand", "copper"], 8)
    m.ball((0, 1.9, 0), 0.3, "copper", 10)
    m.rim((0, 1.9, 0.27), 0.16, 0.04, "brass", 10)
    with m.at((0, 1.9, 0.3)):
        m.dial(0.15, "glow:teal")
    m.solid((-0.45, 0.45), (0, 2.2), (-0.3, 0.3), "Metal")


def _trophy_room(m, room):
    """Everything that ever came over his fence."""
    rugs.round_rug(m, at(-6.2, 2.2), 3, 2.6, ("wine", "cream", "forest"), rugs.DARTBOARD)
    fittings.pendant(m, at(-6.4, 2.3), shade="orange", power=1.7, kind=fittings.globe)
    balls = row_of(toy_ball, 0.38)
    furniture.shelves(m, room.north(-4.6), 2.6, (row_of(cup, 0.4), balls), spacing=0.38)
    furniture.shelves(m, room.south(-9), 1.4, (balls, row_of(cup, 0.4, paint="silver"), balls, balls))
    with room.group(m):
        _chalkboard(m, room.north(-4.6, 1.85))
    for pose, paint in ((room.south(-3.3, 2), "orange"), (room.west(3.8, 2.1), "sky"), (room.north(-9, 2.1), "lemon"),
                        (room.east(1, 2), "rose")):
        _kite(m, pose, paint)
    furniture.pedestal(m, at(-8.2, 2.3), 0.9, "walnut")
    noisy(m, "GoldenCup", at(-8.2, 2.3, y=0.9), cup, scale=2.2)
    _tricycle(m, at(-5.9, 0.7, 95))
    furniture.chest(m, at(-3.2, 0.6), "TrophyChest")
    for x, z in ((-9.3, 3.7), (-9, 4), (-4.3, 0.6)):
        toy_ball(m, at(x, z), 0.2)


@prop
def _chalkboard(m):
    """The code stands so low that the window's sill hides it from the ground: the tree house looks down on it."""
    fittings.frame(m, at(0, 0), 3.2, 1.6, "glow:forest", "oak")
    m.text((0, 0.5, 0.09), "do not forget:", 0.42, "glow:white", roll=2)
    m.text((0, -0.44, 0.09), " ".join(STUDY_CODE), 0.82, "glow:white")
    m.point("StudyCode", (0, -0.44, 0.09), code=STUDY_CODE)


@prop
def _kite(m, paint):
    with m.at((0, 0, 0.02), roll=m.random.uniform(-25, 25)):
        for side, upper, lower in ((-1, paint, "cream"), (1, "cream", paint)):
            m.prism((0, 0, 0), [(0, 0.1), (side * 0.38, 0.1), (0, 0.45)], 0, upper)
            m.prism((0, 0, 0), [(0, 0.1), (side * 0.38, 0.1), (0, -0.55)], 0, lower)
        for bow in range(3):
            disc(m, at(math.sin(bow * 2) * 0.08, 0, y=-0.65 - bow * 0.13), (0.08, 0.04), paint, 4)


@prop
def _tricycle(m):
    for x, z, radius in ((0, 0.42, 0.3), (-0.26, -0.35, 0.17), (0.26, -0.35, 0.17)):
        fittings.wheel(m, at(x, z, 90, radius + 0.03), radius, "coal", 3)
    m.pipe([(0, 0.2, -0.35), (0, 0.45, -0.1), (0, 0.68, 0.32)], 0.04, "sky", 5)
    m.pipe([(-0.26, 0.2, -0.35), (0.26, 0.2, -0.35)], 0.025, "sky", 4)
    m.pipe([(0, 0.33, 0.42), (0, 0.88, 0.28)], 0.03, "sky", 4)
    m.pipe([(-0.26, 0.9, 0.18), (0, 0.88, 0.28), (0.26, 0.9, 0.18)], 0.025, "silver", 4)
    m.ball((0, 0.55, -0.1), (0.13, 0.05, 0.17), "orange", 6)


def _winter_garden(m, room):
    fittings.pendant(m, at(-7.4, 7.6), shade="forest", power=1.1, kind=fittings.hall_lantern)
    fittings.pendant(m, at(-5.6, 12.8), shade="forest", power=1.1, kind=fittings.hall_lantern)
    inner = room.walls[1]
    m.box((-5.6, 0, 8.6), (0.85, 0.55, 4.2), "bricks:clay", bevel=0.04, solid="Stone")
    m.box((-5.6, 0.55, 8.6), (0.65, 0.012, 4), "bark", skip="-y")
    for z in spread(7, 4):
        clutter.leaves(m, at(-5.75, 8.6 + z, y=0.55), 8, m.random.uniform(0.55, 0.85), m.random.choice(("leaf", "lime", "forest", "teal")))
        _flower(m, at(-5.75, 8.85 + z, 270 + z * 15, 0.55), m.random.uniform(0.6, 1.3))
    with m.at(*inner.pose(8.6, 1.1, 0.025)):
        for x in spread(8, 3.6):
            for lean in (-0.7, 0.7):
                m.box((x - lean / 2, 0, lean * 0.015), (0.04, 1.6, 0.02), "cream", lean=(lean, 0), skip="-z -y +y")
    for x, z, stem, length in ((-9.3, 5.3, 1.2, 1.1), (-9.3, 10.4, 1.5, 1.2), (-7.2, 14.3, 1.4, 1.1), (-2.8, 11.65, 0.9, 0.8),
                               (-3, 14.4, 1.1, 0.8)):
        plant(m, at(x, z), stem, m.random.choice(("leaf", "lime")), "teal", length)
    furniture.bench(m, room.north(-5, out=0.4), paint="cream")
    with m.at((-7.4, 0, 12.1)):
        m.lathe((0, 0, 0), [(0.35, 0), (0.13, 0.2), (0.13, 0.6), (0.65, 0.8), (0.65, 0.88), (0.55, 0.84), (0, 0.84)],
                ["bone"] * 5 + ["sky"], solid="Stone")
        for turn in (0, 130, 220):
            with m.at(yaw=turn):
                duck(m, at(0.3, 0, y=0.82), scale=0.24)
    for x, z in ((-8.8, 6.4), (-8.9, 12.4), (-4, 12)):
        m.pipe([(x, 3, z), (x, 2.5, z)], 0.01, "ink", 3)
        m.lathe((x, 2.25, z), [(0, 0), (0.2, 0.08), (0.24, 0.25), (0, 0.25)], "clay", 7)
        clutter.leaves(m, at(x, z, y=2.42), 9, 0.6, "lime", 1.5)
    noisy(m, "Geranium", at(-4.3, 14.4, y=0.5), plant, paint="rose", scale=0.6)
    clutter.bucket(m, at(-6.3, 5.9), "verdigris")


@prop
def _flower(m, tall):
    m.pipe([(0, 0, 0), (0.04, tall * 0.6, 0), (0, tall, 0.14)], 0.018, "leaf", 3)
    petals = [(r * math.sin(i * math.pi / 6), r * math.cos(i * math.pi / 6)) for i, r in enumerate((0.2, 0.11) * 6)]
    m.prism((0, tall, 0.15), petals, 0.01, m.random.choice(("pink", "lemon", "orange", "lilac")))
    m.ball((0, tall, 0.16), 0.065, "glow:flame", 5)


def _bedroom(m, room):
    rugs.oblong(m, at(6.2, 3.2), 3.4, 3.4, ("plum", "cream", "violet"), rugs.pinwheels, 0.55)
    fittings.pendant(m, at(5.2, 3.2), shade="navy", power=1.0, kind=fittings.fringed)
    _bed(m, room.east(3.2))
    furniture.stool(m, at(6.75, 3.5), 0.55, radius=0.3)
    m.box((6.75, 0.55, 3.5), (0.5, 0.13, 0.5), "white", bevel=0.06)
    clutter.bucket(m, at(6.75, 3.5, y=0.67), "gold")
    for z, name in ((1.55, "Bedside"), (4.85, None)):
        furniture.drawers(m, room.east(z), name, 0.8, 0.7)
    fittings.standard_lamp(m, at(9.55, 4.85, y=0.7), 0.75)
    noisy(m, "AlarmClock", at(9.5, 1.55, 270, 0.7), clutter.alarm_clock, scale=1.5)
    furniture.wall_shelf(m, room.south(6, 1.5), 1.0, row_of(clutter.alarm_clock, 0.28))
    furniture.wall_shelf(m, room.south(6, 2.05), 1.0, row_of(clutter.alarm_clock, 0.28, paint="teal"))
    for x in (4.25, 7.75):
        fittings.curtains(m, room.south(x), 1.25, "navy")
    furniture.cupboard(m, room.north(7.6), 1.8)
    furniture.drawers(m, room.north(3.1), "Socks", 1.3, 1.15)
    fittings.picture(m, room.north(3.1, 1.95), fittings.boot_portrait, 0.6, "pink")
    clutter.candle(m, room.north(2.7, 1.15, 0.3))
    clutter.vase(m, room.north(3.5, 1.15, 0.3), "rose", scale=0.7)
    # The duck has a bed too.
    m.box((3, 0.08, 0.8), (0.9, 0.3, 0.55), "oak", bevel=0.05, taper=1.15, solid="Wood")
    m.box((3.1, 0.36, 0.8), (0.6, 0.08, 0.56), "sky", bevel=0.035)
    for x in (2.7, 3.3):
        m.pipe([(x, 0.14, 0.4), (x, 0.03, 0.8), (x, 0.14, 1.2)], 0.03, "walnut", 4)
    duck(m, at(2.8, 0.8, 70, 0.27), scale=0.35)
    furniture.screen(m, at(4.25, 1.15), ("lilac", "navy"))
    fittings.picture(m, room.west(5.15, 1.95), fittings.ancestor, 0.95, "plum")
    fittings.picture(m, room.west(1.05, 2.0), fittings.landscape, 0.7, "peach")
    fittings.picture(m, room.north(9.3, 2.0), fittings.duck_portrait, 0.7, "navy")


@prop
def _bed(m):
    m.box((0, 0.15, 1.35), (1.8, 0.3, 2.6), "walnut", bevel=0.04)
    m.box((0, 0.42, 1.35), (1.7, 0.22, 2.5), "white", bevel=0.09)
    m.box((0, 0.36, 1.72), (1.86, 0.38, 1.85), "tiles:orange", bevel=0.13, crooked=0.03)
    m.box((0, 0.62, 0.45), (1.1, 0.22, 0.5), "cream", bevel=0.1, pitch=15)
    m.prism((0, 0.3, 0.1), [(-0.9, 0), (0.9, 0), (0.9, 1), (0.35, 1.25), (0, 1.55), (-0.35, 1.25), (-0.9, 1)], 0.08, "oak")
    for x in (-0.9, 0.9):
        for z in (0.12, 2.6):
            m.lathe((x, 0, z), [(0.07, 0), (0.09, 0.7), (0.04, 0.85), (0.07, 1.1), (0.04, 2.45)], "walnut", 6, roll=-x * 2)
    m.box((0, 2.35, 1.38), (2.2, 0.3, 2.75), "navy", bevel=0.06, taper=0.9, roll=2)
    m.solid((-0.95, 0.95), (0, 0.72), (0, 2.7), "Wood")


def _bath(m, room):
    fittings.pendant(m, at(5.8, 8.25), shade="teal", colour="cream", power=1.2, kind=fittings.globe)
    with m.at((3, 0, 8.25)):
        furniture.legs(m, 0.7, 1.6, 0.25, "gold", 0.14)
        m.lathe((0, 0.15, 0), [(0, 0), (0.42, 0), (0.58, 0.55), (0.66, 0.62), (0.56, 0.64), (0.52, 0.48), (0, 0.48)],
                ["white"] * 5 + ["sky"], 12,
                scale=(1, 1, 2.0), solid="Tiles")
        for z in spread(5, 1.8):
            duck(m, at(m.random.uniform(-0.2, 0.2), z, m.random.uniform(40, 140), 0.6), scale=m.random.uniform(0.28, 0.42))
            m.ball((m.random.uniform(-0.35, 0.35), 0.66, z + 0.18), 0.13, "white", 6)
    fittings.plumbing(m, [(2.3, 0, 9.6), (2.3, 2.5, 9.6), (3, 2.5, 8.8), (3, 2.25, 8.8)], 0.04)
    m.cylinder((3, 2.12, 8.8), 0.22, 0.15, "brass", top=0.05, sides=8)
    for y in (1.45, 2.0):
        furniture.wall_shelf(m, room.west(7.9, y), 2.0, row_of(duck, 0.33, scale=0.28), "white")
    furniture.washstand(m, room.south(7))
    fittings.frame(m, room.south(7, 1.8), 0.6, 0.8, "gloss:sky")
    m.glint(*room.south(7, 1.8, 0.08), 0.6, 0.8, "ice")
    with m.thing("ToyDuck", (7.25, 0.92, 7.2), 20):
        duck(m, at(0, 0), "lemon", scale=0.25)
    with m.at(*room.south(8.9)):
        m.lathe((0, 0, 0.42), [(0.2, 0), (0.15, 0.2), (0.28, 0.42), (0.3, 0.5), (0.19, 0.5), (0, 0.35)], ["white"] * 3 + ["oak", "sky"], 9,
                solid="Tiles")
        m.box((0, 2, 0.16), (0.65, 0.4, 0.3), "white", bevel=0.05, taper=1.1)
        m.pipe([(0, 0.4, 0.1), (0, 2, 0.1)], 0.035, "copper", 5)
        m.pipe([(0.36, 2.2, 0.2), (0.36, 1.4, 0.2), (0.36, 1.25, 0.2)], [0.008, 0.008, 0.04], "gold", 4)
    with m.at(*room.north(7.4)):
        m.lathe((0, 0.9, 0.3), [(0, 0), (0.3, 0.12), (0.3, 1.3), (0.07, 1.5), (0.07, 2.1)], "copper", 9, solid="Metal")
        fittings.gauge(m, at(0, 0.28 + 0.28, y=1.6), 0.12)
        m.pipe([(0, 0, 0.3), (0, 0.95, 0.3)], 0.05, "copper", 5)
    rugs.oblong(m, at(4.6, 8.25), 1.1, 1.6, ("teal", "white", "lemon"), rugs.stripes, 0.2)


def _study(m, room):
    rugs.oblong(m, at(6.8, 12.5, 90), 2.6, 4.4, ("wine", "bone", "navy"), rugs.checks, 0.55)
    fittings.pendant(m, at(5.6, 12.6), shade="forest", power=1.2)
    # It runs in front of the opening's frame, and hides all of it.
    with m.thing("SecretBookcase", (8.4, 0, 14.74), 180, slide=1.9):
        furniture.shelves(m, at(0, 0), 1.9, (books,) * 4 + (lambda *_: None,), spacing=0.47)
    with m.thing("DragonFigure", (8.1, 2.03, 14.5), 200):
        m.pipe([(0.25, 0.03, -0.05), (0.1, 0.06, 0), (0, 0.14, 0), (0, 0.3, 0.03), (0, 0.3, 0.17)], [0.01, 0.05, 0.08, 0.05, 0.03], "gold",
               5)
        for side in (-1, 1):
            m.face([(0, 0.14, -0.03), (side * 0.24, 0.36, -0.08), (side * 0.2, 0.14, -0.06)], "amber")
    for z in (14.42, 14.62):
        m.block((5.6, 9.3), (0, 0.02), (z - 0.015, z + 0.015), "brass", skip="-y")
    furniture.table(m, at(8.2, 12.1, 90), 2.0, 1.0, "walnut", "forest")
    furniture.armchair(m, at(9.25, 12.1, 270), "wine", back=1.45, cushion="rust", scale=0.9)
    fittings.standard_lamp(m, at(8.25, 12.85, y=TABLE_TOP), 0.7, "lime", scale=0.85)
    clutter.papers(m, at(8.2, 12, y=TABLE_TOP + 0.01), 5, 0.3)
    clutter.pile(m, at(8.3, 11.35, y=TABLE_TOP), 5)
    clutter.bottle(m, at(7.95, 12.5, y=TABLE_TOP), "navy", scale=0.6)
    clutter.papers(m, at(7, 11.3, y=0.03), 8, 0.8)
    furniture.shelves(m, room.south(7.3), 1.7)
    furniture.drawers(m, room.south(9.1), "Files", 0.9, 1.5, "olive", "sage")
    _sewer_map(m, room.north(3.9, 1.85))
    clutter.pile(m, at(2.7, 14.4), 9, (0.45, 0.1, 0.35))
    fittings.picture(m, room.south(3.2, 1.9), fittings.ancestor, 0.7, "rust")
    fittings.curtains(m, room.east(12.5), 1.25, "mustard")


@prop
def _sewer_map(m):
    """A true map: it shows the real sewers."""
    fittings.frame(m, at(0, 0), 2.2, 1.5, "sand", "walnut")
    with m.at((-0.25, -0.2, 0.09), scale=(0.026, 0.02, 0.02)):
        routes = ([(-24, -16), (-31, 10), (-30, 38), (-40, 38)], [(-17, -12), (-7, -12), (-7, 0)], [(-17, -19), (15, -19), (15, 0)],
                  [(-30, 36), (-9, 36), (-9, 30)])
        for route in routes:
            m.pipe([(-x, z, 0) for x, z in route], 0.7, "teal", 4)
        for x, z, width, depth, paint in ((0, 7.5, 20, 15, "clay"), (-17, -16, 14, 12, "teal"), (-28, 39, 12, 10, "teal")):
            card(m, at(-x, 0, y=z), width, depth, paint)
        m.text((16, 14, 0), "?", 18, "wine")


def _orrery(m, room):
    x, z = 7, 18.4
    rugs.round_rug(m, at(x, z), 4.4, 4.4, ("mustard", "lemon", "navy"), rugs.STAR)
    m.lathe((x, 0, z), [(0.85, 0), (0.8, 0.3), (0.35, 0.5), (0.25, 1.1), (0.5, 1.25), (0.1, 1.4), (0.07, 2.8)], "brass", solid="Metal")
    m.ball((x, 3.1, z), 0.52, "glow:amber", 12)
    m.lamp("Orrery", (x, 3.1, z), "flame", 7.5, 2.2)
    m.glow((x - 1, 1.6, z - 1.6), "sky", 4, 0.9)
    with m.thing("OrreryArms", (x, 0, z)):
        for number, (paint, size) in enumerate((("rose", 0.16), ("sky", 0.24), ("clay", 0.2), ("lilac", 0.33), (None, 0.5))):
            reach, y = 0.9 + number * 0.36, 2.55 - number * 0.12
            with m.at(yaw=number * 137 + 50):
                m.pipe([(0, y, 0), (0, y, reach), (0, 3, reach)], 0.025, "gold", 4, elbow=0.2)
                if paint:
                    m.ball((0, 3.1, reach), size, paint, 8)
                else:
                    duck(m, at(0, reach, 90, 2.95), scale=size)
        for radius, pitch, roll in ((2.55, 14, 0), (2.45, -10, 18)):
            m.ring((0, 3.3, 0), radius, 0.035, "gold", 24, pitch=pitch, roll=roll)
    for wall in room.walls:
        for _ in range(26):
            size = m.random.uniform(0.04, 0.13)
            star = [(r * size * math.sin(i * math.pi / 4), r * size * math.cos(i * math.pi / 4)) for i, r in enumerate((1, 0.35) * 4)]
            pose = wall.pose(m.random.uniform(wall.span[0] + 0.2, wall.span[1] - 0.2), m.random.uniform(2.6, 5.6), 0.02)
            m.prism(pose.position, star, 0, "glow:cream", yaw=pose.yaw)
    for pose, subject, size in ((room.east(18.5, 1.85), fittings.duck_stars, 1.25), (room.west(18.2, 1.85), fittings.boot_stars, 1.25),
                                (room.west(19.95, 1.8), fittings.duck_stars, 0.7), (room.north(7.4, 1.85), fittings.boot_stars, 0.8),
                                (room.south(8.7, 1.85), fittings.duck_stars, 0.9)):
        fittings.picture(m, pose, subject, size, "deep")
    furniture.pedestal(m, at(4.8, 16.2), 0.8, "walnut")
    with m.thing("Globe", (4.8, 1.22, 16.2), roll=20):
        m.ball((0, 0, 0), 0.36, ["white", "teal", "moss", "teal", "sand", "white"], 10)
        m.ring((0, 0, 0), 0.41, 0.02, "gold", pitch=90)
    furniture.telescope(m, at(9, 16.4, 70), -30)
    furniture.shelves(m, room.north(5.3), 1.8, (books,) * 3)
    furniture.pedestal(m, at(8.9, 20.2), 0.6, "brass")
    m.point("FreeBox", (8.9, 0.6, 20.2), 200)
    m.zone("OrrerySound", room.x, (0, room.height), room.z)
