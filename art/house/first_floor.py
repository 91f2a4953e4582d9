"""Where he lives: boots without partners, a table laid for two, and a chair that faces the street."""
from .plan import HALL, KITCHEN, LIFT, LIVING_ROOM, SCULLERY, SIDE_ROOM, STAIRWELL, STOREY
from .props import clutter, fittings, furniture, noisy, prop, rugs, spread
from .props.clutter import boot, card, duck, jar, plates, tin
from .props.furniture import COUNTER_TOP, TABLE_TOP, row_of
from .walls import at


def build(m):
    for room, furnish in ((HALL, _hall), (SIDE_ROOM, _side_room), (LIVING_ROOM, _living_room), (KITCHEN, _kitchen),
                          (SCULLERY, _scullery), (STAIRWELL, _stairwell)):
        with room.furnishing(m):
            furnish(m, room)


def _hall(m, room):
    rugs.oblong(m, at(0, 7.5), 1.6, 11.5, ("wine", "mustard", "navy"), rugs.diamonds, 0.7)
    fittings.pendant(m, at(0, 3.4), shade="coal", power=1.4, kind=fittings.hall_lantern)
    fittings.pendant(m, at(0, 9.2), "Hall", shade="coal", power=1.4, kind=fittings.hall_lantern)
    fittings.sconce(m, room.east(13.9, 2.0))
    _long_clock(m, room.east(6.3))
    furniture.drawers(m, room.east(8.6), "Hall", 1.4, depth=0.45)
    _telephone(m, room.east(8.25, COUNTER_TOP, 0.25))
    noisy(m, "HallVase", room.east(9.05, COUNTER_TOP, 0.25), clutter.vase)
    fittings.picture(m, room.east(8.6, 1.95), fittings.boot_portrait, 0.9, "cream")
    furniture.shelves(m, room.west(7.9), 2.0, [row_of(boot, 0.3, paint=paint) for paint in ("moss", "mustard")], spacing=0.55)
    fittings.sign(m, room.west(7.9, 1.75), "LEFT", 0.8, 0.24)
    furniture.shelves(m, room.west(10.3), 1.5, [lambda *_: None] * 2, spacing=0.55)
    fittings.sign(m, room.west(10.3, 1.75), "RIGHT", 0.9, 0.24)
    fittings.picture(m, room.east(10.4, 1.9), fittings.ancestor, 0.6, "olive")
    fittings.picture(m, room.west(3.95, 1.9), fittings.landscape, 0.45, "rose")
    _way_down(m, room.west(5.25, 2.95))
    _coat_stand(m, at(1.4, 2.1))
    furniture.screen(m, at(1.2, 9.8), ("mustard", "wine"))
    clutter.plant(m, at(-1.4, 0.7), 0.8)
    fittings.plumbing(m, [(1.7, 0, 0.3), (1.7, 2.65, 0.3), (1.7, 2.65, 14.7), (1.7, 3.1, 14.7)], 0.06)


@prop
def _way_down(m):
    """A shop's sign over the stairs' arch, and one on it: from the hall one sees only the flight that leads up."""
    m.beam((0, 0, 0), (0, 0, 1.25), 0.05, "iron")
    for side in (-1, 1):
        with m.at((side * 0.03, -0.2, 0.7), side * 90):
            fittings.sign(m, at(0, 0), "CELLAR", 1.0, 0.24, "mustard")
    fittings.sign(m, at(0, 0.13, y=-0.42), "CELLAR", 1.0, 0.24, "mustard")
    m.glow((0, -0.3, 0.7), "flame", 2.2, 0.9)


@prop
def _long_clock(m):
    m.box((0, 0, 0.25), (0.7, 0.5, 0.45), "walnut", bevel=0.04, solid="Wood")
    m.box((0, 0.5, 0.24), (0.45, 1.3, 0.36), "oak", bevel=0.03, taper=1.2, lean=(0.08, 0), solid="Wood")
    with m.at((0.08, 1.78, 0.27), roll=-7):
        m.box((0, 0, 0), (0.72, 0.68, 0.48), "walnut", bevel=0.06)
        m.prism((0, 0.66, 0), [(-0.44, 0), (0.44, 0), (0.05, 0.3)], 0.5, "bark")
        clutter.clock_face(m, at(0, 0.25, y=0.34), 0.27)
    card(m, at(0.04, 0.455, y=1.15), 0.26, 0.95, "ink", pitch=2, roll=-3)
    m.beam((0.06, 1.6, 0.48), (0, 0.9, 0.47), 0.02, "gold")
    clutter.disc(m, at(0, 0.49, y=0.88), 0.09, "gold")


@prop
def _telephone(m):
    m.box((0, 0, 0), (0.3, 0.16, 0.26), "coal", bevel=0.03, taper=0.65)
    m.pipe([(-0.17, 0.15, 0), (-0.13, 0.23, 0), (0.13, 0.23, 0), (0.17, 0.15, 0)], [0.055, 0.03, 0.03, 0.055], "coal", 5)
    clutter.disc(m, at(0, 0.125, y=0.08), 0.055, "cream", pitch=-16)


@prop
def _coat_stand(m):
    m.lathe((0, 0, 0), [(0.26, 0), (0.05, 0.12), (0.035, 2.1), (0, 2.1)], "bark", 6, solid="Wood")
    m.lathe((-0.13, 0.6, 0), [(0.28, 0), (0.2, 0.9), (0.22, 1.15), (0, 1.3)], "mustard", 6, smooth=False, scale=(0.7, 1, 1))
    m.lathe((0, 2.02, 0), [(0, 0), (0.27, 0), (0.15, 0.04), (0.18, 0.36), (0, 0.36)], "coal", 8, roll=15)


def _side_room(m, room):
    rugs.oblong(m, at(-6, 2.2), 3, 2.2, ("forest", "sand", "olive"), rugs.tartan, 0.4)
    fittings.pendant(m, at(-5.6, 2.3), shade="leaf")
    furniture.table(m, room.west(2.1, out=0.5), 2.2, 0.9)
    fittings.pinboard(m, room.west(2.2, 1.9), 3.0, 1.3, notes=18)
    fittings.standard_lamp(m, at(-9.45, 1.25, y=TABLE_TOP), 0.62, "lime", scale=0.8)
    clutter.pile(m, at(-9.4, 2.95, y=TABLE_TOP), 6)
    clutter.papers(m, at(-9.35, 2.1, y=TABLE_TOP), 4, 0.25)
    m.point("Note_SideRoom", (-9.1, TABLE_TOP, 2.1), 90)
    noisy(m, "Teapot", at(-9.15, 1.7, y=TABLE_TOP), clutter.teapot, "sky")
    furniture.chair(m, at(-8.5, 1.6, 290), "wine")
    furniture.telescope(m, at(-6.2, 0.95, 185))
    furniture.stool(m, at(-7, 1.2), 0.65)
    fittings.curtains(m, room.south(-6), 2, "forest")
    furniture.shelves(m, room.north(-5.2), 2)
    clutter.pile(m, at(-9.3, 3.9), 12, (0.5, 0.1, 0.38), ("bone", "cream", "pebble"))
    # The town's post, which never arrived.
    for x, z, y, size in ((-3.2, 0.6, 0, 1.5), (-4, 0.55, 0, 1.2), (-3.3, 0.55, 0.53, 1.1), (-2.6, 0.6, 0, 0.8), (-3.25, 0.5, 0.92, 0.7)):
        clutter.parcel(m, at(x, z, m.random.uniform(-20, 20), y), scale=size)
    m.solid((-4.3, -2.15), (0, 0.55), (0.15, 0.9), "Wood")
    m.solid((-3.55, -3), (0.55, 1.15), (0.15, 0.75), "Wood")
    fittings.picture(m, room.north(-3.2, 1.9), fittings.ancestor, 0.6, "teal")
    fittings.tallies(m, room.south(-8.6, 2.1), paint="bark")


def _living_room(m, room):
    hearth = room.walls[1]
    _fireplace(m, hearth.pose(8.5))
    rugs.round_rug(m, at(-7.3, 8.6), 3.2, 3.8, ("navy", "mustard", "teal"), rugs.SUN)
    furniture.armchair(m, at(-7.4, 10.3, 140), "teal", back=1.7)
    furniture.armchair(m, at(-6.4, 6.7, 20), "mustard", cushion="wine", scale=0.55)
    duck(m, at(-6.38, 6.76, 20, 0.29), scale=0.42)
    furniture.stool(m, at(-6.3, 10.5), 0.6, radius=0.32)
    noisy(m, "Bottle", at(-6.3, 10.5, y=0.6), clutter.bottle)
    fittings.standard_lamp(m, at(-9.3, 10.6))
    fittings.curtains(m, room.west(7.75), 2.5, "teal", bottom=0.1)
    fittings.curtains(m, room.north(-5.25), 2, "teal")
    fittings.pendant(m, at(-6.3, 12.8), shade="wine", power=1.2, kind=fittings.fringed)
    _organ(m, room.north(-8.35))
    furniture.stool(m, at(-8.3, 13.3), paint="wine")
    furniture.armchair(m, room.north(-5.25, out=0.62), "plum", 3, 1.1, "lilac")
    rugs.oblong(m, at(-5.6, 12.7, 90), 1.8, 3.2, ("wine", "sand", "rust"), rugs.zigzag, 0.36)
    furniture.shelves(m, room.walls[2].pose(-3.6), 2.2)
    fittings.picture(m, hearth.pose(5.7, 1.9), fittings.landscape, 0.7, "peach")
    fittings.picture(m, room.west(10.5, 2.1), fittings.ancestor, 0.55, "forest")
    clutter.plant(m, at(-9.35, 11.9), 0.6)
    clutter.plant(m, at(-5.65, 5.15))


@prop
def _fireplace(m):
    for side in (-1, 1):
        m.box((side * 0.8, 0, 0.28), (0.42, 1.25, 0.56), "cobbles:pebble", bevel=0.05, taper=(1.15, 1))
    m.point("Fire_Hearth", (0, 0.2, 0.33))
    m.box((0, 1.25, 0.3), (2.35, 0.2, 0.72), "bark", bevel=0.05, roll=1)
    m.box((0, 1.45, 0.15), (1.8, 1.55, 0.3), "bricks:brick", taper=(0.75, 1), skip="-z -y +y")
    m.box((0, 0, 0.45), (2.3, 0.05, 0.95), "stone", skip="-y")
    with m.fineness(0.35):
        card(m, at(0, 0.06, y=0.65), 1.3, 1.25, "bricks:walnut")
    m.glow((0, 0.3, 0.4), "orange", 1.5, 5)
    m.solid((-1.05, 1.05), (0, 1.45), (0, 0.6))
    for x in spread(9, 0.9):
        m.ball((x, 0.07, m.random.uniform(0.25, 0.55)), m.random.uniform(0.06, 0.1), m.random.choice(("glow:orange", "glow:rust", "coal")),
               5, smooth=False)
    for turn in (-15, 20):
        with m.at((0, 0.13, 0.4), turn):
            m.pipe([(-0.45, 0, 0), (0.45, 0.03, 0)], 0.08, "bark", 5)
    m.lamp("Fireplace", (0, 0.7, 0.95), "amber", 6.5, 2.0)
    fittings.picture(m, at(0, 0.31, y=2.15), fittings.duck_portrait, 0.8)
    for x in (-0.95, 0.8, 1.0):
        clutter.candle(m, at(x, 0.45, y=1.46), abs(x) * 0.25)
    m.glow((0, 2, 1), "flame", 2.5, 0.7)


@prop
def _organ(m):
    """Built from what the waterworks had left over."""
    m.box((0, 0, 0.35), (2.3, 1.15, 0.7), "walnut", bevel=0.05, solid="Wood")
    m.box((0, 0.68, 0.82), (1.9, 0.12, 0.36), "bark", bevel=0.02)
    m.box((0, 0.8, 0.84), (1.7, 0.03, 0.26), "white", skip="-y")
    for key, x in enumerate(spread(17, 1.6)):
        if key % 7 not in (2, 6):
            m.box((x, 0.83, 0.79), (0.045, 0.025, 0.15), "ink", skip="-y -z")
    for x in spread(9, 2.2):
        tall = 1.6 - abs(x) * 0.95
        m.pipe([(x, 1.15, 0.3), (x, 1.35, 0.3), (x * 1.12, 1.05 + tall, 0.3), (x * 1.16, 1.22 + tall, 0.45)], [0.04, 0.1, 0.1, 0.14],
               m.random.choice(("copper", "brass", "verdigris")))
    card(m, at(0.1, 0.72, y=1.05), 0.5, 0.32, "cream", pitch=-8)
    clutter.candle(m, at(-1, 0.6, y=1.15))
    m.glow((0, 1.6, 1.1), "flame", 3, 0.8)


def _kitchen(m, room):
    fittings.pendant(m, at(6, 3.8), "Kitchen", shade="copper", power=1.7, kind=fittings.saucepan)
    _stove(m, room.east(4))
    for z, name in ((1.9, "Kitchen"), (6, None)):
        furniture.drawers(m, room.east(z), name, 1.9, paint="teal", front="verdigris", depth=0.7)
        furniture.wall_shelf(m, room.east(z, 1.7), 1.7, row_of(tin, 0.2))
        furniture.wall_shelf(m, room.east(z, 2.2), 1.4, row_of(jar))
    for row in range(3):
        for z in spread(3 - row, 0.54 - row * 0.18):
            tin(m, at(9.45, 1.6 + z, y=COUNTER_TOP + row * 0.2))
    noisy(m, "Kettle", at(9.4, 5.5, y=COUNTER_TOP), clutter.teapot)
    _refrigerator(m, room.north(8.2))
    furniture.washstand(m, room.south(8.1))
    rugs.round_rug(m, at(6, 3.8), 3.8, 3, ("rust", "cream", "clay"), rugs.BRAID)
    furniture.table(m, at(6, 3.8), 2.0, 1.1, cloth="sky")
    furniture.chair(m, at(4.75, 3.8, 95), "orange", 1.0)
    furniture.stool(m, at(7.35, 3.8), 0.72)
    duck(m, at(7.35, 3.8, 270, 0.72), scale=0.55)
    for x in (5.4, 6.6):
        plates(m, at(x, 3.8, y=TABLE_TOP + 0.01), radius=0.2)
        m.ball((x, TABLE_TOP + 0.05, 3.8), (0.11, 0.05, 0.11), "rust", 6)
    clutter.candle(m, at(6, 3.75, y=TABLE_TOP), 0.3)
    clutter.vase(m, at(6.1, 4.1, y=TABLE_TOP), "cream", scale=0.7)
    furniture.shelves(m, room.north(3.7), 2.0,
                      (row_of(jar), row_of(plates, 0.4, count=4), row_of(tin, 0.2), row_of(clutter.teapot, 0.6, paint="sky")), "cream")
    fittings.curtains(m, room.south(6), 1.25, "orange")
    fittings.sign(m, room.west(6.4, 1.9), "MON beans\nTUE beans\nWED beans\nSUN BEANS!", 1.3, 0.2, "coal", "cream")
    furniture.screen(m, at(2.9, 5.35), ("cream", "orange"))
    for x, z in ((2.7, 0.7), (3.3, 0.6)):
        clutter.sack(m, at(x, z))
    clutter.barrel(m, at(4.2, 0.65))
    clutter.clock_face(m, room.south(3.6, 2.1, 0.03), 0.3)
    m.rim(room.south(3.6, 2.1, 0.03).position, 0.31, 0.04, "orange")


@prop
def _stove(m):
    with m.at((0, 0, 0.47)):
        furniture.legs(m, 1.4, 0.7, 0.2, "coal", 0.14)
    m.box((0, 0.18, 0.47), (1.7, 0.75, 0.86), "coal", bevel=0.08)
    m.box((0, 0.92, 0.47), (1.82, 0.07, 0.95), "iron", bevel=0.025)
    m.solid((-0.9, 0.9), (0, 1), (0, 0.95), "Metal")
    for x in spread(4, 0.6):
        card(m, at(x - 0.38, 0.91, y=0.52), 0.09, 0.32, "glow:orange")
    m.box((0.4, 0.32, 0.9), (0.6, 0.45, 0.04), "cream", bevel=0.015)
    m.pipe([(-0.75, 0.82, 0.88), (-0.75, 0.82, 0.98), (0.75, 0.82, 0.98), (0.75, 0.82, 0.88)], 0.02, "brass", 4)
    m.glow((-0.35, 0.5, 1.3), "orange", 3, 1.3)
    m.box((0, 2.0, 0.45), (1.9, 0.6, 0.9), "copper", bevel=0.04, taper=(0.35, 0.5), lean=(0, -0.2))
    m.pipe([(0, 2.55, 0.25), (0.1, 2.75, 0.25), (0.05, 3.05, 0.25)], 0.17, "copper", 7)
    for x in (-0.5, 0, 0.5):
        m.cylinder((x, 1.45, 0.03), 0.15 + x * 0.06, 0.06, "copper", pitch=90, sides=8)
        m.box((x, 1.55, 0.05), (0.04, 0.35, 0.03), "coal")
    m.point("Stove", (0, 1, 0.5))
    with m.thing("Pot", (0.35, 0.99, 0.5)):
        m.lathe((0, 0, 0), [(0.22, 0), (0.32, 0.15), (0.3, 0.42), (0.33, 0.45), (0.27, 0.38), (0, 0.38)], ["silver"] * 4 + ["orange"], 9)
        m.beam((0, 0.35, 0), (0.22, 0.8, 0.1), 0.035, "pine")


@prop
def _refrigerator(m):
    """Nothing in it looks like what the player or the posters are looking for."""
    m.box((0, 0.05, 0.4), (1.1, 1.95, 0.72), "mint", bevel=0.14, taper=(0.92, 1), skip="+z", solid="Metal")
    back, front, (low, wide), (high, narrow) = 0.12, 0.76, (0.19, 0.407), (1.86, 0.369)
    m.face([(-wide, low, back), (wide, low, back), (narrow, high, back), (-narrow, high, back)], "white", (0, 0, 1))
    for x in (-1, 1):
        m.face([(x * wide, low, back), (x * wide, low, front), (x * narrow, high, front), (x * narrow, high, back)], "white", (-x, 0, 0))
    for y, half, up in ((low, wide, 1), (high, narrow, -1)):
        m.face([(-half, y, back), (half, y, back), (half, y, front), (-half, y, front)], "white", (0, up, 0))
    for y in (0.62, 1.02, 1.42):
        m.box((0, y - 0.03, 0.38), (0.74, 0.03, 0.5), "silver", skip="-x +x -z")
    for x in (-0.24, 0, 0.24):
        for z in (0.28, 0.5):
            tin(m, at(x, z, y=0.62))
    plates(m, at(-0.2, 0.4, y=1.02), 3)
    clutter.bottle(m, at(0.14, 0.42, y=1.02))
    clutter.bottle(m, at(0.27, 0.36, y=1.02), "orange")
    plates(m, at(0, 0.36, y=0.19), 5)
    for x in (-0.2, 0.02, 0.24):
        tin(m, at(x, 0.38, y=1.42))
    m.glow((0, 1.75, 0.5), "ice", 1.3, 1.2)
    with m.thing("RefrigeratorDoor", (0.5, 0.15, 0.78), 8, shut=-8):
        m.box((-0.5, 0, 0), (0.98, 1.75, 0.12), "mint", bevel=0.055, taper=(0.93, 1))
        m.box((-0.85, 0.8, 0.09), (0.06, 0.45, 0.06), "gold", bevel=0.02)
        fittings.lost_boot_poster(m, at(-0.42, 0.055, y=1.2), scale=0.55)


def _scullery(m, room):
    fittings.pendant(m, at(5.6, 11.8), shade="blue", kind=fittings.globe)
    furniture.shelves(m, room.north(3.4), 2.0, [row_of(jar)] * 4, "pine")
    m.box((6.2, 0, 14.4), (2.4, 0.9, 0.85), "tiles:white", bevel=0.06, solid="Tiles")
    m.box((5.8, 0.9, 14.4), (1.2, 0.012, 0.6), "sky", skip="-y")
    for _ in range(8):
        m.ball((m.random.uniform(5.3, 6.3), 0.92, m.random.uniform(14.2, 14.6)), m.random.uniform(0.08, 0.17), "white", 6)
    fittings.plumbing(m, [(5.8, 3.1, 14.75), (5.8, 1.45, 14.75), (5.8, 1.45, 14.4), (5.8, 1.25, 14.4)], 0.045)
    plates(m, at(6.8, 14.4, y=0.9), 27, radius=0.2)
    noisy(m, "Plates", at(7.2, 14.2, y=0.9), plates, 9)
    fittings.sconce(m, room.north(4.95, 2.1))
    for z in (10.6, 13):
        fittings.washing_line(m, (2.15, 2.72, z), (9.85 if z < 12 else 8, 2.72, z - 0.3), 12)
    _mangle(m, room.south(3.5, out=0.5))
    _sheets(m, at(4.5, 10.1))
    m.lathe((8.6, 0, 8.9), [(0.5, 0), (0.62, 0.6), (0.55, 0.6), (0.52, 0.45), (0, 0.45)], ["boards:oak", "pine", "oak", "sky"],
            solid="Wood")
    duck(m, at(8.6, 8.9, 300, 0.42), scale=0.3)
    clutter.puddle(m, at(7.6, 9.6), paint="sky")
    furniture.table(m, at(6.6, 11.6, 8), 1.7, 0.8, "pine")
    for x, count in ((6.1, 6), (6.6, 3), (7.1, 8)):
        clutter.pile(m, at(x, 11.6, y=TABLE_TOP), count, colours=clutter.TOY_COLOURS)
    fittings.sign(m, room.east(12.4, 1.8), "ODD\nSOCKS", 0.8, 0.2, "navy", "cream")
    noisy(m, "Bucket", at(2.6, 10.4), clutter.bucket)
    m.beam((2.55, 0.2, 9.8), (2.2, 1.7, 9.7), 0.04, "pine")
    m.cylinder((2.55, 0, 9.8), 0.2, 0.3, "bone", top=0.05, sides=6)
    (west, east), (south, north) = LIFT
    fittings.lift_frame(m)
    fittings.button(m, at(west - 0.06, south - 0.12, 180, 1.3), "ServiceLiftButton_01")
    with m.thing("ServiceLift", ((west + east) / 2, 0, (south + north) / 2), cell="Scullery,ServerRoom", travel=-STOREY):
        m.box((0, -0.15, 0), (east - west, 0.15, north - south), "planks:mustard", solid="Metal")
    for pose, paint, ground in ((room.west(13.8, 1.9), "rose", "cream"), (room.west(9.4, 1.9), "orange", "ice")):
        fittings.picture(m, pose, lambda m: fittings.sock_portrait(m, paint), 0.75, ground, "navy")
    furniture.wall_shelf(m, room.south(8.3, 1.7), 1.7, row_of(tin, 0.2), "pine")
    fittings.sign(m, room.south(8.3, 2.45), "SOAP", 0.7, 0.2, "cream", "navy")
    fittings.sign(m, room.south(3.5, 2.2), "WRING\nTWICE", 0.9, 0.2, "cream", "navy")
    fittings.picture(m, room.east(9.2, 1.95), lambda m: fittings.duck_portrait(m, "lemon"), 0.7, "sky", "navy")


@prop
def _sheets(m):
    """On a clothes horse, as high as a man who doesn't want to be seen."""
    for side in (-0.95, 0.95):
        for splay in (-0.2, 0.2):
            m.beam((side, 0, splay), (side, 1.75, 0), 0.05, "pine")
    m.pipe([(-1, 1.75, 0), (1, 1.75, 0)], 0.03, "pine", 5)
    for x, width, low, paint in ((-0.48, 0.85, 0.12, "white"), (0.45, 0.9, 0.2, "sky")):
        m.box((x, low, 0), (width, 1.68 - low, 0.07), paint, taper=(0.97, 1), crooked=0.02)
        m.box((x, low + 0.12, 0), (width, 0.1, 0.08), "rose" if x < 0 else "lemon", skip="-y +y")
    m.solid((-1, 1), (0, 1.75), (-0.1, 0.1), "Wood")


@prop
def _mangle(m):
    for side in (-1, 1):
        m.box((side * 0.55, 0, 0), (0.1, 1.35, 0.7), "teal", taper=(1, 0.4), bevel=0.02)
    for y in (0.9, 1.12):
        m.cylinder((0.5, y, 0), 0.11, 1.0, "pine", roll=90, sides=8)
    m.box((0, 0.4, 0.15), (0.6, 0.62, 0.02), "rose", lean=(0, -0.05))
    fittings.wheel(m, at(0.68, 0, 90, 1.05), 0.35)
    m.solid((-0.65, 0.7), (0, 1.3), (-0.35, 0.35), "Metal")


def _stairwell(m, room):
    for flight in range(3):
        y = flight * STOREY
        fittings.sconce(m, room.north(-3.5, y + 3.9), power=1.2, reach=3.8)
        fittings.picture(m, room.north(-4.25, y + 3.2), (fittings.duck_portrait, fittings.ancestor, fittings.boot_portrait)[flight], 0.6,
                         "peach")
        fittings.picture(m, room.west(7.6, y + 2.5), fittings.ancestor, 0.55, "wine")
        fittings.picture(m, room.east(7.8, y + 4.2), fittings.landscape, 0.55, "rose")
    for floor, name in enumerate(("PUMPS", "1", "2", "3")):
        fittings.sconce(m, room.south(-3.5, floor * STOREY + 2.1), power=1.2, reach=3.8)
        fittings.sign(m, room.west(5.3, floor * STOREY + 1.7), name, 0.2 + len(name) * 0.17, 0.25, "deep", "cream")
    # On the steps into the cellar, which the railing hides, and before one's eyes at their head.
    fittings.sconce(m, room.east(8.4, STOREY + 0.5), "amber", power=1.5, reach=4)
    fittings.sign(m, room.north(-2.75, STOREY + 0.9), "CELLAR", 1.0, 0.24, "mustard")
    fittings.pendant(m, at(-3.5, 8), ceiling=13.5)
