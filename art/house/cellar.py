"""The old waterworks, still running, and the door he can't open."""
from .plan import IRON_ROOM, LIFT, PASSAGE, PUMP_HALL, SERVER_ROOM, STORE
from .props import clutter, fittings, furniture, prop, spread
from .props.clutter import barrel, card, crate, disc, duck, jar, sack, tin
from .props.furniture import row_of
from .walls import at


def build(m):
    for room, furnish in ((PUMP_HALL, _pump_hall), (STORE, _store), (PASSAGE, _passage), (SERVER_ROOM, _server_room),
                          (IRON_ROOM, _iron_room)):
        with room.furnishing(m):
            furnish(m, room)


def _pump_hall(m, room):
    fittings.pendant(m, at(1.5, 4.5), shade="verdigris", colour="amber", power=2.6, kind=fittings.caged)
    fittings.pendant(m, at(6.8, 4.2), "PumpHall", shade="verdigris", colour="amber", power=2.6, kind=fittings.caged)
    for x in (2, 6.6):
        _pump(m, at(x, 1.4))
    fittings.plumbing(m, [(-1.6, 0, 0.5), (-1.6, 2.5, 0.5), (9.5, 2.5, 0.5), (9.5, 2.5, 8.5), (9.5, 0, 8.5)], 0.2, "verdigris", 8)
    fittings.plumbing(m, [(-1.7, 0, 8.6), (-1.7, 2.7, 8.6), (-1.7, 2.7, 1)], 0.08)
    fittings.wheel(m, at(9.2, 8.5, 270, 1.3), 0.3)
    for z in (6, 6.6, 7.2):
        fittings.gauge(m, room.east(z, 1.6 + z % 1 * 0.3), 0.2)
    _mind_reader(m, room.north(5.6, out=0.9))
    for number, x in enumerate(spread(8, 4), 1):
        position = room.north(5.6 + x, 2.45, 0.1).position
        m.ball(position, 0.09, "glow:amber" if number % 3 else "glow:mint", 6)
        m.point(f"MindReaderLamp_{number:02}", position, 180)
    m.block((3.4, 7.8), (2.3, 2.6), (8.8, 8.86), "coal")
    fittings.button(m, room.north(2.6, 1.3), "LightSwitch")
    fittings.sign(m, room.west(7.3, 1.8), "KEEP THE\nPUMPS GOING", 1.7, 0.22, "deep", "cream")
    clutter.puddle(m, at(4.2, 2.9), 0.8)
    clutter.bucket(m, at(4.3, 0.9))
    barrel(m, at(9.2, 1.2), "teal")


@prop
def _pump(m):
    m.box((0, 0, 0), (3, 0.3, 1.6), "stone", bevel=0.05)
    m.solid((-1.5, 1.5), (0, 2), (-1.25, 0.8), "Metal")
    m.lathe((-0.75, 0.3, 0), [(0.65, 0), (0.65, 0.15), (0.52, 0.2), (0.52, 1.1), (0.6, 1.15), (0.6, 1.3), (0.4, 1.65), (0, 1.75)],
            ["brass", "brass", "teal", "brass", "brass", "copper", "copper"], 12)
    fittings.plumbing(m, [(-0.75, 1.9, 0), (-0.75, 2.5, 0), (-0.75, 2.5, -0.9)], 0.13)
    fittings.gauge(m, at(-0.75, 0.5, y=1.05), 0.2)
    m.box((0.7, 0.3, 0), (0.9, 1.05, 0.5), "teal", bevel=0.06, taper=(0.35, 1))
    fittings.wheel(m, at(0.7, 0.55, y=1.25), 0.85, "mustard", 3)
    m.beam((1.1, 1.5, 0.7), (-0.4, 0.6, 0.6), 0.09, "silver")


@prop
def _mind_reader(m):
    m.point("MindReader", (0, 0, 0))
    m.cylinder((0, 0, 0), 0.85, 0.04, "iron", sides=12)
    furniture.armchair(m, at(0, 0), "plum", cushion="lilac")
    duck(m, at(0, 0.1, y=0.53), scale=0.6)
    m.pipe([(0, 0, -0.65), (0, 2.1, -0.65), (0, 2.1, 0.15), (0, 1.6, 0.15)], 0.04, "steel", 5, elbow=0.3)
    m.lathe((0, 1.3, 0.15), [(0, 0.2), (0.33, 0), (0.28, 0.2), (0, 0.34)], ["glow:mint", "silver", "silver"], 9)
    m.glow((0, 1.2, 0.6), "mint", 3, 0.9)
    for side in (-1, 1):
        m.box((side * 1.5, 0, -0.4), (0.9, 1.5, 0.65), "slate", bevel=0.06, taper=0.9, solid="Metal")
        fittings.gauge(m, at(side * 1.5, -0.11, y=1.05), 0.22)
        m.lathe((side * 1.5, 1.5, -0.4), [(r, 0.08 * i) for i, r in enumerate((0.18, 0.08) * 3 + (0.16, 0))], "copper", 7)
        m.pipe([(side * 1.5, 2, -0.4), (side * 0.8, 1.5, -0.1), (side * 0.2, 1.55, 0.15)], 0.018, "orange", 4, elbow=0.4)


def _store(m, room):
    fittings.pendant(m, at(-6, 2.3), shade="rust", colour="amber", power=2.6, kind=fittings.caged)
    furniture.shelves(m, room.north(-4.9), 2.6, [row_of(tin, 0.22)] * 4, "oak")
    fittings.sign(m, room.north(-4.9, 2.55), "BEANS", 1.1, 0.24)
    furniture.shelves(m, room.west(2.3), 2.0, (row_of(jar), row_of(clutter.bottle), row_of(jar), row_of(clutter.bottle, paint="plum")),
                      "oak")
    for x, z in ((-9.3, 0.65), (-9.3, 3.9)):
        barrel(m, at(x, z))
    crate(m, at(-5.1, 0.7, 4), 1.0)
    crate(m, at(-5.05, 0.65, 20, 1.0), 0.7, "pine")
    crate(m, at(-4.1, 0.6, -8), 0.75)
    for x, z in ((-3.2, 0.55), (-2.6, 0.7), (-8.5, 0.5)):
        sack(m, at(x, z))
    clutter.puddle(m, at(-7, 0.9), 0.7)
    fittings.cobweb(m, at(-9.85, 0.15, 45, 2.85))
    clutter.mushrooms(m, at(-6, 0.35))
    fittings.plumbing(m, [(-2.3, 0, 0.3), (-2.3, 2.6, 0.3), (-2.3, 2.6, 4.2), (-2.3, 3, 4.2)], 0.07, "verdigris")
    for z, radius in ((3.95, 0.2), (3.55, 0.14)):
        fittings.gauge(m, room.east(z, 1.75), radius)
    fittings.sign(m, room.east(1.05, 1.95), "MORE\nBEANS", 0.95, 0.24, "mustard")
    fittings.tallies(m, room.north(-9.1, 2.3), 8)
    fittings.lost_boot_poster(m, room.north(-2.95, 1.7))
    fittings.tallies(m, room.south(-3.9, 2.3), 12)


def _passage(m, room):
    fittings.pendant(m, at(0, 12.2), shade="iron", colour="amber", power=2.6, kind=fittings.caged)
    for number, x in enumerate((-0.9, 0, 0.9), 1):
        fittings.lever(m, room.north(x, 1.35), f"IronRoomLever_{number:02}", 45)
        fittings.gauge(m, room.north(x, 2.05))
        m.pipe([room.north(x, 2.1, 0.03).position, room.north(x, 3, 0.03).position], 0.04, "copper", 5)
    for y, paint in ((2.65, "copper"), (2.45, "verdigris")):
        fittings.plumbing(m, [(-1.72, 0, 9.3 + (2.65 - y) * 1.5), (-1.72, y, 9.3 + (2.65 - y) * 1.5), (-1.72, y, 14.9)], 0.07, paint)
    fittings.sign(m, room.west(11, 1.7), "TURN BACK", 1.5, 0.24, "red", "white")
    fittings.frame(m, room.east(11, 1.2), 0.2, 0.28, "glow:sky", "iron")
    fittings.lost_boot_poster(m, room.east(13.8, 1.7))
    barrel(m, at(1.4, 9.9), "rust", radius=0.35)


def _server_room(m, room):
    m.lamp("ServerRoom", (6, 2.3, 11.8), "sky", 7, 1.7)
    m.box((6, 2.72, 11.8), (2, 0.08, 0.25), "glow:ice")
    for x in (5.3, 6.7):
        m.pipe([(x, 2.8, 11.8), (x, 3, 11.8)], 0.015, "ink", 3)
    for x in (3.9, 5.1, 6.3):
        _rack(m, room.north(x))
    for x in (3.9, 5.1):
        _rack(m, room.south(x))
    fittings.lift_frame(m)
    (west, east), (south, north) = LIFT
    for x, z in (((west - 0.1, west), (south, north)), ((west, east), (south - 0.1, south)), ((east, east + 0.1), (south, north)),
                 ((west, east), (north, north + 0.1))):
        m.block(x, (2.99, 3.48), z, "iron")
    m.portal("ServiceLift", "Scullery", room.cell, (west, east), (3.15, 3.35), (south, north), reach=6)
    fittings.button(m, at(west - 0.06, south - 0.12, 180, 1.3), "ServiceLiftButton_02")
    with m.thing("NeighborServerLever", *room.east(11, 1.3)):
        m.box((0, -0.7, 0.05), (1.3, 1.5, 0.14), "slate", bevel=0.05)
        fittings.sign(m, at(0, 0.12, y=0.56), "NEVER", 0.9, 0.2, "red", "white")
    fittings.lever(m, room.east(11, 1.2, 0.12), "NeighborServerLever", handle="NeighborServerLeverHandle")
    m.points("MinigameLever", [(8.3, 0, 11, 90)])
    m.glow((9.1, 1.9, 11), "amber", 3, 1.2)
    for z in (9.8, 10.4, 11.5):
        m.pipe([(5.7, 0.03, 9.6), (7, 0.03, z + 0.5), (8.5, 0.03, z - 0.2), (9.78, 0.03, z), (9.78, 0.7, 11)], 0.03, "coal", 4, elbow=0.6)
    fittings.garland(m, room.south(7.8, 2.45), 3.4)
    for x in (6.7, 7.25, 7.8):
        fittings.gauge(m, room.south(x, 1.6), 0.2)
    fittings.sign(m, room.south(8.9, 1.75), "TOASTERS\nGO HERE", 1.1, 0.2, "mustard")
    fittings.garland(m, room.west(13.8, 2.45), 1.7, ("coal", "orange"))
    fittings.picture(m, room.west(13.9, 1.65), lambda m: fittings.duck_portrait(m, "ice"), 0.6, "blue", "steel")
    fittings.lost_boot_poster(m, room.west(9.9, 1.7))


@prop
def _rack(m):
    m.box((0, 0, 0.38), (1.05, 2.3, 0.7), "iron", bevel=0.05, taper=(1.06, 1), solid="Metal")
    card(m, at(0, 0.74, y=1.8), 0.85, 0.6, "ink")
    for x in (-0.21, 0.21):
        fittings.wheel(m, at(x, 0.77, y=1.8), 0.16, "silver", 2)
    for y in (0.5, 0.7, 0.9, 1.1, 1.3):
        card(m, at(0, 0.74, y=y), 0.85, 0.15, "coal")
        for x in spread(6, 0.75):
            card(m, at(x, 0.75, y=y), 0.06, 0.05, m.random.choice(("glow:toxic", "glow:amber", "glow:sky", "slate")))
    m.glow((0, 1, 1.2), "toxic", 2.2, 0.4)


def _iron_room(m, room):
    _iron_door(m, room.west(13))
    furniture.chair(m, at(-6.3, 13.8, 262), "wine", 1.0)
    for x, z, tall in ((-9.2, 11.5, 0.4), (-9, 11.3, 0.2), (-9.3, 14.55, 0.3), (-6.3, 14.4, 0.25), (-8.9, 14.6, 0.15)):
        clutter.candle(m, at(x, z), tall)
    for x, z in ((-8.9, 11.5), (-6.5, 14.2)):
        m.glow((x, 0.7, z), "amber", 4.5, 1.3)
    for x in (-7.6, -5.7, -3.8):
        fittings.tallies(m, room.north(x, 2.4), 16)
    inner = room.walls[1]
    furniture.workbench(m, inner.pose(8.4))
    fittings.pendant(m, at(-7.4, 7.8), shade="iron", colour="amber", power=2.6, kind=fittings.caged)
    fittings.pinboard(m, room.west(8, 1.85), 2.2, 1.2, "navy", 10)
    crate(m, at(-9.3, 9.9, 8))
    barrel(m, at(-5.7, 5.3), "rust")
    # None of these keys fitted.
    for _ in range(16):
        with m.detail(), m.at((m.random.uniform(-9.3, -7.2), 0.02, m.random.uniform(11.7, 14.4)), m.random.uniform(0, 360)):
            disc(m, at(0, 0), 0.06, "brass", 6, pitch=-90)
            m.prism((0, 0, 0), [(-0.015, 0), (0.015, 0), (0.015, 0.16), (0.06, 0.16), (0.06, 0.23), (-0.015, 0.23)], 0, "brass", pitch=-90)


@prop
def _iron_door(m):
    m.rim((0, 1.35, 0.08), 1.3, 0.17, "coal", 16, 5)
    with m.at((0, 1.35, 0.06)):
        m.dial(1.25, "glow:toxic", 16)
    m.lamp("IronDoor", (0, 1.2, 1.1), "toxic", 6, 1.1)
    m.point("Door_Iron", (0, 0, 0), scene="Level2")
    with m.thing("Door_Iron", (-1.1, 0, 0.1)):
        m.lathe((1.1, 1.35, 0), [(1.1, 0), (1.08, 0.14), (0.85, 0.16), (0.8, 0.1), (0, 0.2)], ["iron", "steel", "iron", "slate"], 16,
                pitch=90)
        m.solid((0, 2.2), (0, 2.5), (-0.1, 0.2), "Metal")
        for turn in range(12):
            with m.at((1.1, 1.35, 0.16), roll=turn * 30):
                m.ball((0, 0.96, 0), 0.05, "silver", 5)
        fittings.wheel(m, at(1.1, 0.36, y=1.5), 0.42, "gold", 3)
        m.box((1.1, 0.68, 0.16), (0.26, 0.3, 0.08), "gold", bevel=0.03)
        m.prism((1.1, 0.75, 0.21), [(-0.04, 0), (0.04, 0), (0.015, 0.09), (0.04, 0.14), (0, 0.18), (-0.04, 0.14), (-0.015, 0.09)], 0,
                "glow:toxic")
