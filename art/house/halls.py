"""The three rooms under the town: the ducks' court, the sluices, and Mary's secret."""
from .plan import DUCK_HALL, MARY_BASEMENT, SLUICE_HALL
from .props import clutter, fittings, furniture, prop, rugs, spread
from .props.clutter import card, disc, duck, mushrooms, puddle
from .props.furniture import TABLE_TOP, row_of
from .walls import at


def build(m):
    for room, furnish in ((DUCK_HALL, _duck_hall), (SLUICE_HALL, _sluice_hall), (MARY_BASEMENT, _mary_basement)):
        with room.furnishing(m):
            furnish(m, room)


@prop
def _column(m, height, paint, rings):
    m.lathe((0, 0, 0),
            [(0.55, 0), (0.55, 0.35), (0.36, 0.5), (0.32, height - 1.1), (0.42, height - 1), (0.36, height - 0.85), (0.85, height)],
            [rings, rings, paint, rings, rings, paint], 8)
    m.solid((-0.4, 0.4), (0, height), (-0.4, 0.4))


def _duck_hall(m, room):
    for x in (-20.5, -14.5):
        for z in (-18, -13.8):
            _column(m, at(x, z), room.height, "bone", "verdigris")
    fittings.pendant(m, at(-17.5, -15.5), "DuckHall", "brass", room.height, power=2.6, drop=1.0, kind=fittings.chandelier)
    rugs.oblong(m, at(-17.5, -14.6), 2, 7, ("mustard", "cream", "wine"), rugs.diamonds, 0.9)
    with m.at(*room.north(-17.5)):
        fittings.picture(m, at(0, 0, y=2.5), fittings.duck_portrait, 2.1, "deep", "gold")
        m.prism((0.3, 3.05, 0.12), [(-0.25, 0), (0.25, 0), (0.36, 0.42), (0.13, 0.22), (0, 0.5), (-0.13, 0.22), (-0.36, 0.42)], 0.02,
                "glow:gold")
        for number, x in enumerate((-2.2, 2.2), 1):
            furniture.washstand(m, at(x, 0), "cream", scale=1.2)
            fittings.frame(m, at(x, 0, y=2), 0.7, 0.9, "gloss:sky", "gold")
            m.glint((x, 2, 0.08), 0, 0.7, 0.9, "ice")
            fittings.sconce(m, at(x * 1.55, 0, y=2.3), power=1.5, reach=6)
            m.point(f"Washstand_{number:02}", (x, 1.05, 0.43))
    # The guards have stepped aside.
    for number, (x, z) in enumerate(((-10.9, -13.9), (-12.2, -13.7), (-12.3, -10.9)), 1):
        with m.thing(f"GuardDuck_{number:02}", (x, 0, z), 290 if z < -12 else 220):
            duck(m, at(0, 0), sides=10, scale=1.5)
            m.lathe((0, 1.2, 0.3), [(0.38, 0), (0.3, 0.06), (0.2, 0.22), (0.04, 0.28), (0, 0.5)], "steel", 8)
            m.pipe([(0.55, 0, 0.3), (0.55, 1.7, 0.35), (0.55, 1.72, 0.35), (0.55, 1.95, 0.35)], [0.025, 0.025, 0.1, 0.16], "rust", 6)
            m.solid((-0.5, 0.5), (0, 1.3), (-0.6, 0.65))
    m.zone("GuardDuckBlocker", (-10.9, -10.15), (0, 2.75), (-13, -11))
    with m.thing("CrownSign", *room.east(-12, 3.45)):
        fittings.sign(m, at(0, 0), "KINGS ONLY", 2.2, 0.32, "wine", "gold")
        for x in (-0.4, 0.4):
            m.prism((x, 0.28, 0.05), [(-0.15, 0), (0.15, 0), (0.22, 0.28), (0.08, 0.14), (0, 0.32), (-0.08, 0.14), (-0.22, 0.28)], 0.04,
                    "glow:gold")
    fittings.sconce(m, room.east(-15.2, 2.4), power=1.5, reach=6)
    fittings.lever(m, room.west(-18.4, 1.3), "TunnelLever_01")
    fittings.sign(m, room.west(-16, 3.6), "TO THE SLUICES", 2.8, 0.3, "deep", "cream")
    for x in (-21.5, -16.5):
        fittings.sconce(m, room.south(x, 2.4), "mint", 1.5, 7)
        furniture.bench(m, room.south(x, out=0.4), 2.2, "verdigris")
        for seat in spread(4, 2):
            duck(m, room.south(x + seat, 0.49, 0.45), scale=m.random.uniform(0.3, 0.45))
    fittings.plumbing(m, [(-23.5, 0, -10.5), (-23.5, 3.9, -10.5), (-23.5, 3.9, -21.5), (-14, 3.9, -21.5), (-14, 4.6, -21.5)], 0.2, sides=8)
    m.solid((-23.85, -23.3), (0, 3.9), (-10.7, -10.15), "Metal")
    for x, z in ((-12, -20), (-22.3, -15.5), (-19, -20)):
        puddle(m, at(x, z), 0.9, "sky")
    for x, z in ((-23.4, -21.4), (-22.6, -10.5), (-10.5, -16)):
        mushrooms(m, at(x, z), scale=2)
    m.points("WaterDrop", [(x, room.height - 0.25, z) for x, z in ((-22.3, -15.5), (-19, -20), (-12.5, -16), (-21.5, -11.5))])


def _sluice_hall(m, room):
    fittings.pendant(m, at(-28, 38.5), "SluiceHall", "verdigris", room.height, colour="amber", power=3.6, drop=1.4, kind=fittings.caged)
    for x in (-30.5, -27.5, -24.5):
        _sluice_gate(m, room.north(x))
    m.block((-31.9, -22.15), (0, 0.55), (41.6, 41.9), "cobbles:pebble", bevel=0.05, solid="Stone")
    m.block((-32.2, -31.9), (0, 0.55), (41.6, 43.85), "cobbles:pebble", bevel=0.05, solid="Stone")
    m.floor((-31.9, -22.15), 0.4, (41.9, 43.85), "water:teal")
    m.glow((-27, 1, 42.4), "mint", 7, 1.6)
    for x in (-29, -25.8):
        duck(m, at(x, 42.6, x * 40, 0.36), scale=0.4)
    with m.at(*room.east(39.7, 2.3, 0.45)):
        fittings.wheel(m, at(0, 0), 1.7, "rust", 4)
        for paddle in range(12):
            with m.at(roll=paddle * 30):
                m.box((0, 1.55, 0), (0.08, 0.5, 0.6), "oak")
        m.solid((-1.8, 1.8), (-2.3, 2), (-0.45, 0.35), "Wood")
    with m.thing("Sink", *room.west(38.5)):
        furniture.washstand(m, at(0, 0), "pink", scale=1.25)
    fittings.sconce(m, room.west(38.5, 2.2), "pink", 1.5, 6)
    fittings.sign(m, room.west(41.2, 1.8), "M. >", 0.8, 0.3, "plum", "pink")
    fittings.lever(m, room.south(-27.6, 1.3), "TunnelReverseLever")
    fittings.sconce(m, room.south(-25.5, 2.4), "amber", 1.5, 6)
    fittings.sign(m, room.east(36, 3.1), "NORTH LANE", 2, 0.28, "deep", "cream")
    fittings.plumbing(m, [(-33.4, 0, 34.6), (-33.4, 4.2, 34.6), (-22.6, 4.2, 34.6), (-22.6, 4.2, 43.9)], 0.3, "verdigris", 8)
    m.solid((-33.85, -33.1), (0, 4), (34.15, 34.9), "Metal")
    clutter.crate(m, at(-25.8, 34.8, 6))
    clutter.barrel(m, at(-24.8, 34.7), "rust")
    for x, z in ((-30, 35.3), (-26, 39.5)):
        puddle(m, at(x, z), 1.1, "teal")
    for x, z in ((-33.4, 36), (-31, 41.3), (-23.8, 41.3)):
        mushrooms(m, at(x, z), scale=2)


@prop
def _sluice_gate(m):
    card(m, at(0, 0.07, y=0.9), 1.7, 1.8, "ink")
    m.box((0, 1.5, 0.16), (1.7, 1.6, 0.14), "planks:rust", roll=m.random.uniform(-2, 2))
    m.box((0, 0.35, 0.35), (1.4, 1.15, 0.1), "water:mint", lean=(0, -0.2))
    for side in (-1, 1):
        m.box((side * 0.95, 0, 0.18), (0.22, 3.7, 0.34), "iron", bevel=0.03)
    m.box((0, 3.6, 0.18), (2.4, 0.25, 0.4), "iron", bevel=0.04)
    m.solid((-1.05, 1.05), (0, 3.85), (0, 0.35), "Metal")
    m.pipe([(0, 3, 0.2), (0, 3.7, 0.2)], 0.05, "silver", 5)
    fittings.wheel(m, at(0, 0.5, y=3.7), 0.45)


def _mary_basement(m, room):
    """She keeps bugs, and her own watch on the neighbour."""
    fittings.pendant(m, at(-39, 37), "MaryBasement", "plum", room.height, "pink", 1.9, kind=fittings.fringed)
    rugs.round_rug(m, at(-39, 37), 4.6, 4.6, ("plum", "lemon", "pink"), rugs.FLOWER)
    furniture.table(m, room.east(37, out=0.55), 3, 1.0, "bone")
    with m.thing("MaryBasementComputer", *room.east(37, TABLE_TOP, 0.45)):
        for x, y, turn, size in ((0, 0, 0, 1), (-0.9, 0, 18, 0.8), (0.9, 0, -18, 0.8), (0.1, 0.7, 5, 0.7)):
            with m.at((x, y, 0), turn, scale=size):
                m.box((0, 0, 0), (0.85, 0.7, 0.6), "cream", bevel=0.07)
                card(m, at(0, 0.31, y=0.37), 0.64, 0.48, "glow:teal")
                for line in range(4):
                    card(m, at(0.05, 0.32, y=0.52 - line * 0.1), m.random.uniform(0.2, 0.45), 0.03, "glow:toxic")
        m.box((0, 0, 0.46), (0.7, 0.04, 0.2), "pebble")
    m.glow((-35.6, 1.4, 37), "toxic", 4, 1.0)
    furniture.chair(m, at(-35.9, 37.2, 70), "rose")
    for x in (-41.2, -39, -36.8):
        _terrarium(m, room.south(x))
    fittings.pinboard(m, room.north(-37.3, 1.95), 3.2, 1.5, notes=16)
    fittings.picture(m, room.east(39.9, 2), fittings.ancestor, 0.9, "bone", "rose")
    fittings.sign(m, room.east(39.9, 1.25), "WHY?", 0.8, 0.22, "lemon")
    furniture.armchair(m, room.north(-37.3, out=0.62), "rose", 2, 1.05, "cream")
    fittings.standard_lamp(m, at(-35, 41.2), colour="pink")
    furniture.shelves(m, room.west(36.5), 2.6, (clutter.books, row_of(clutter.jar), clutter.books, row_of(clutter.jar, paint="glow:toxic")),
                      "cream")
    fittings.sconce(m, room.west(39, 2.2), "pink")
    clutter.plant(m, at(-34.8, 34.2), 1.1, "lilac", "plum", 1)
    furniture.table(m, at(-39.3, 38.6, 15), 1.6, 1.2, "cream")
    _model_house(m, at(-39.3, 38.6, 15, TABLE_TOP))
    clutter.papers(m, at(-37.3, 38.6, y=0.03), 7, 0.9)
    fittings.camera(m, at(-43.8, 32.2, 45, 3), "BasementSecurityCamera")
    m.points("MinigameBugsWaves",
             [(x, 0, z) for x, z in ((-41, 35), (-39, 34.5), (-37, 35), (-42, 38), (-39, 36.5), (-36.5, 38.5), (-41, 40), (-36.5, 40))])


@prop
def _model_house(m):
    """The neighbour's, for planning."""
    m.box((0, 0, 0), (1.3, 0.02, 1.0), "grass")
    for y, width, paint in ((0, 0.7, "brick"), (0.14, 0.7, "teal"), (0.28, 0.42, "mustard")):
        m.box((0, y, 0), (width, 0.14, width * 0.75), paint)
    m.cylinder((0, 0.42, 0), 0.33, 0.16, "plum", top=0, sides=4, smooth=False)
    m.lathe((0.25, 0, 0.36), [(0.11, 0), (0.1, 0.55), (0.13, 0.57), (0.13, 0.68), (0, 0.8)], ["brick", "bark", "verdigris", "plum"], 6)
    m.ball((0.25, 0.82, 0.36), 0.03, "glow:red", 5)


@prop
def _terrarium(m):
    furniture.drawers(m, at(0, 0), None, 1.7, 0.8, "plum", "lilac", 0.75)
    m.box((0, 0.8, 0.4), (1.5, 0.9, 0.6), "glass:mint", skip="-y +y -z")
    m.glint((0, 1.25, 0.71), 0, 1.5, 0.9)
    card(m, at(0, 0.1, y=1.25), 1.5, 0.9, "glow:deep")
    m.box((0, 1.7, 0.4), (1.6, 0.08, 0.68), "dusk", bevel=0.02)
    m.glow((0, 1.45, 0.6), "toxic", 3, 0.9)
    clutter.leaves(m, at(0.45, 0.35, y=0.8), 6, 0.35, "lime")
    with m.at((-0.15, 0.8, 0.4), m.random.uniform(50, 130)):
        m.ball((0, 0.2, 0), (0.18, 0.13, 0.27), m.random.choice(("violet", "teal", "orange")), 8)
        m.ball((0, 0.2, 0.29), 0.1, "ink", 6)
        for side in (-1, 1):
            disc(m, at(side * 0.05, 0.385, y=0.23), 0.03, "glow:lemon", 5)
            for z in (-0.14, 0, 0.14):
                m.pipe([(side * 0.14, 0.17, z), (side * 0.26, 0.22, z * 1.4), (side * 0.29, 0, z * 1.7)], 0.014, "ink", 3)
