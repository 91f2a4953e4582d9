"""Apple Night: two rows of houses that each grow the best apple in town, with the pump between them."""
from town.houses import awning, chimney, corner_posts, crooked, patch, shut_door, sign, window
from town.props import barrel, garland, post, signpost

from . import halves
from .halves import BORDER_HEIGHT, SEAM, pane, plate

HALF_X, HALF_Z = 34, 18
HOUSES_HEIGHT = 6
STALL_HEIGHT, STEP_HEIGHT = 2.5, 1.25
# (x range, z range, what stands there)
STALLS = (((-14, -11.5), (-0.5, 1), "booth"), ((-9, -7), (1.5, 3.5), "booth"), ((-5.5, -3), (6, 7.5), "crates"),
          ((-4, -2.5), (9.5, 12), "crates"), ((-10, -8.5), (12.5, 15), "booth"), ((-23, -20.5), (4.5, 6), "booth"),
          ((-27, -25.5), (8, 10.5), "crates"), ((-26.5, -25), (-10.5, -8), "crates"))
STEPS = ((-5.5, -4), (-1, 1)), ((-17.5, -16), (-2, -0.5))
# The rows of houses at the border: where each begins, where it faces, and how wide they are.
LANE_FRONTS = ("North", (-27, HALF_Z), 180, (6, 7, 6, 8)), ("South", (-27, -HALF_Z), 0, (6, 7, 6, 8))
FRONTS = ("West", (-HALF_X, -HALF_Z), 90, (7, 7, 8, 7, 7)), *LANE_FRONTS
# Whoever comes in looks down a street with nothing in its way: (x, z, yaw), and the arrows on the ground that lead along it and out.
SPAWNS = (-33, 14.3, 86), (-33, -14.3, 94), (-33, 12.8, 80.5), (-33, -12.8, 99.5)
ARROWS = (-27.6, 14.2, 84), (-27.6, -14.2, 96), (-13, 15.6, 135), (-6.6, -15.6, 50)
GUARDS_ARROWS = (-19.8, 0.6, 98), (-13.2, -2, 140), (-10.6, -5, 155)
SHOP_X, SHOP_Z, SHOP_CLEAR = (-22, -12), (8, 14), 3


def build(m):
    halves.build(m, _half)
    with m.group("Pump", 1.2, cell="Outside", shadow=0):
        _pump(m)


def _half(m, side):
    with side.group(m, "Ground", grid=1.8):
        _ground(m)
        _edge(m)
    # One mesh for each direction, so that what lies behind the camera isn't drawn.
    for name, start, yaw, widths in FRONTS:
        with side.group(m, f"Front{name}", grid=2.2):
            _fronts(m, side, start, yaw, widths)
            if name != "West":
                _lane_end(m, side, start[1], yaw)
    with side.group(m, "Yard"):
        _row(m, side)
        _yard(m, side)
    with side.group(m, "Street"):
        _corner_house(m, side)
        _stage(m, side)
        for x, z, kind in STALLS:
            _stall(m, side, x, z, kind)
        for x, z in STEPS:
            _step(m, x, z)
    _shop(m, side)
    _lights(m, side)
    halves.chalk(m, side, ARROWS)
    halves.guards(m, side, GUARDS_ARROWS)
    halves.anchors(
        m, side, (-32, 0, 0, 0), [(x, 0, z, yaw) for x, z, yaw in halves.in_one_lane(side, SPAWNS)], (-25.2, 0, 0),
        ((-27, -23), (-2, 2)), [(-17, 0, 12.7), (-2.75, 2.5, -2.75), (-18, 0, -15.5), (-11, 1.25, -8)],
        ((-8.5, 1.25, -10, 70), (-11, 1.25, -10)))
    for name, x, y, z, yaw in (("Lane", -33, 0, 16, 95), ("Yard", -25.5, 0, -5.5, 75), ("Gate", -12.7, 0, 2.2, 95),
                               ("Pump", -3.2, 2.5, 3.2, 95), ("Stage", -10.5, 1.25, -11.5, 70)):
        m.view(f"{name}{side.letter}", (x, y, z), yaw)


def _ground(m):
    # The pump's own group has the middle.
    m.floor((-HALF_X, 0), 0, (-HALF_Z, HALF_Z), "cobbles:ash", [((-27, -14), (-8, 8)), (SHOP_X, SHOP_Z), ((-4, 0), (-4, 4))])
    m.solid((-HALF_X, 0), (-0.5, 0), (-HALF_Z, HALF_Z), "Stone")
    m.floor((-27, -14), 0, (-8, 8), "turf:grass")
    for x, z in (((-34, -33.2), (-18, 18)), ((-33.2, 0), (17.2, 18)), ((-33.2, 0), (-18, -17.2))):
        m.block(x, (0, 0.06), z, "cobbles:pebble", skip="-y")


def _edge(m):
    m.solid((-HALF_X - 2, -HALF_X), (0, BORDER_HEIGHT), (-HALF_Z - 2, HALF_Z + 2), "Stone")
    for z in ((-HALF_Z - 2, -HALF_Z), (HALF_Z, HALF_Z + 2)):
        m.solid((-HALF_X, 0), (0, BORDER_HEIGHT), z, "Stone")


def _fronts(m, side, start, yaw, widths):
    """Houses that close the place. Nobody gets behind them."""
    paints = side.pick(("peach", "rose", "clay", "bone"), ("ice", "sky", "bone", "steel"))
    roofs = side.pick(("wine", "plum", "rust"), ("navy", "dusk", "blue"))
    along = 0
    for number, width in enumerate(widths):
        middle = along + width / 2
        along += width
        x, z = (start[0], start[1] + middle) if yaw == 90 else (start[0] + middle, start[1])
        height = (6.6, 7.8, 6, 8.4, 7)[number]
        with crooked(m, (x, 0, z), yaw, lean=(m.random.uniform(-1, 1), m.random.uniform(-1, 1))):
            _front(m, side, width, height, paints[number % len(paints)], roofs[number % len(roofs)], number)


def _lane_end(m, side, z, yaw):
    """A low wall, so that one sees what stands beyond: the waterworks' tower in the north, the silo in the south."""
    if side.twin == (z > 0):
        words = "THE SEA\nis elsewhere"
    else:
        words = side.pick("RED ROW\nBEST APPLES IN TOWN\nSigned: Red Row", "BLUE ROW\nASK ANYONE\nIN BLUE ROW")
    with m.at((-30.5, 0, z), yaw):
        m.box((0, 0, -0.2), (7, 3.4, 0.4), f"bricks:{side.walls}", skip="-y -z")
        with m.fineness(9):
            m.box((0, 3.4, -0.2), (7.1, 0.18, 0.6), "stone", skip="-y")
            for x in (-3.2, 3.2):
                m.box((x, 0, 0), (0.7, 4, 0.7), "stone", bevel=0.06, skip="-y")
                m.ball((x, 4.25, 0), 0.32, f"gloss:{side.cloth}", 6)
            sign(m, (0.9 if yaw else -0.9, 2.1, 0.1), words, (3.9, 1.7), side.trim, letters=0.36)


def _front(m, side, width, height, paint, roof, number):
    depth = 3
    with m.at((0, 0, -depth / 2)):
        m.box((0, 0, 0), (width, height, depth), f"plaster:{paint}", skip="-y +y -z")
        with m.fineness(9):
            m.roof((0, height, 0), (width if number % 2 else depth, 2.6, depth if number % 2 else width), f"shingles:{roof}",
                   f"plaster:{paint}", yaw=0 if number % 2 else 90, sag=0.3, flare=0.3, pieces=(2, 2))
    with m.fineness(9):
        m.box((0, 0, 0.02), (width, 0.5, 0.16), "stone", skip="-y -z")
        m.box((0, height * 0.5, 0.03), (width, 0.26, 0.16), side.trim, skip="-z")
        for edge in (-width / 2, width / 2):
            m.box((edge, 0, 0), (0.34, height, 0.3), side.trim, skip="-y +y -z")
    door = width * (0.24 if number % 2 else -0.24)
    shut_door(m, door, side.trim)
    window(m, -door, 1.1, shutters=side.cloth)
    for x in (-width * 0.24, width * 0.24):
        window(m, x, height * 0.5 + 0.9, shutters=side.cloth, light="amber" if (number + (x > 0)) % 3 else None)
    if number % 3 == 1:
        chimney(m, (width * 0.25, height + 0.6, -depth / 2), 2.6)


def _row(m, side):
    """A closed house between the lane and the yard."""
    with m.at((-28.5, 0, 0)):
        m.box((0, 0, 0), (3, HOUSES_HEIGHT, 10), f"bricks:{side.walls}", skip="-y +y", solid="Stone")
        corner_posts(m, (3, HOUSES_HEIGHT, 10), side.trim)
        with m.fineness(9):
            m.roof((0, HOUSES_HEIGHT, 0), (3, 1.9, 10), f"shingles:{side.trim}", f"boards:{side.cloth}", sag=0.35, pieces=(2, 4))
            for yaw in (90, 270):
                with m.at(yaw=yaw), m.at((0, 0, 1.5)):
                    m.box((0, 0, 0.02), (10, 0.5, 0.14), "stone", skip="-y -z")
                    for x in (-3.2, 0, 3.2):
                        window(m, x, 3.7, shutters=side.cloth)
                    if yaw == 90:
                        sign(m, (0, 2.4, 0.1), side.pick("THE BEST\nAPPLE", "THE BETTER\nAPPLE"), (3.6, 1.5), side.trim, letters=0.62)
                    else:
                        sign(m, (0, 2.3, 0.1), side.pick("THIEVES:\nOVER THERE", "THIEVES:\nOPPOSITE"), (3.4, 1.4), side.trim, letters=0.52)


def _yard(m, side):
    plate(m, side, -25.2, 0)
    for z, openings in (((-8, -3), ()), ((3, 8), ())):
        m.wall((-14, z[0]), (-14, z[1]), (0, 3), f"bricks:{side.walls}", 0.4 - 2 * SEAM, openings)
    with m.fineness(9):
        for z in (-3, 3):
            m.box((-14, 0, z), (0.7, 3.4, 0.7), "stone", bevel=0.06, skip="-y")
            m.ball((-14, 3.65, z), 0.32, f"gloss:{side.cloth}", 6)
            m.pipe([(-14, 3.9, z), (-13.9, 4.1, z)], 0.03, "walnut", 4)
        for z in (-5.5, 5.5):
            m.block((-14.3, -13.7), (3, 3.14), (z - 2.5, z + 2.5), "stone", skip="-y")
    with m.at((-18, 0, -10.5)):
        m.box((0, 0, 0), (8, HOUSES_HEIGHT, 5), f"boards:{side.cloth}", skip="-y +y", solid="Wood")
        corner_posts(m, (8, HOUSES_HEIGHT, 5), side.trim)
        with m.fineness(9):
            m.roof((0, HOUSES_HEIGHT, 0), (5, 2.2, 8), f"shingles:{side.trim}", f"boards:{side.cloth}", yaw=90, sag=0.3, pieces=(2, 3))
        with m.at((0, 0, 2.5)), m.fineness(9):
            patch(m, (-1.5, 1.5), (0, 2.9), 0.03, f"boards:{side.trim}")
            for roll in (-1, 1):
                m.beam((-1.4 * roll, 0.15, 0.08), (1.4 * roll, 2.75, 0.08), (0.14, 0.05), "cream")
            sign(m, (0, 3.9, 0.1), "SHED", (2.2, 0.9), side.trim, letters=0.6)
        with m.at((0, 0, -2.5), 180), m.fineness(9):
            for x in (-2.2, 2.2):
                window(m, x, 1.2, shutters=side.trim)
    with m.detail(26):
        for x, z in ((-15, 6.8), (-26.5, -4), (-26.45, -3.1)):
            barrel(m, (x, 0, z))


def _corner_house(m, side):
    with m.at((-2, 0, 16 - 4 * SEAM)):
        size = (8, HOUSES_HEIGHT, 4)
        m.box((0, 0, 0), size, f"plaster:{side.walls}", skip="-y +y +z", solid="Stone")
        corner_posts(m, size, side.trim)
        with m.fineness(9):
            m.roof((0, HOUSES_HEIGHT, 0), (4, 2.4, 8), f"shingles:{side.trim}", f"plaster:{side.walls}", yaw=90, sag=0.3, pieces=(2, 3))
        with m.at((0, 0, -2), 180):
            shut_door(m, 0, side.trim)
            for x in (-2.4, 2.4):
                window(m, x, 1.1, shutters=side.cloth)
                window(m, x, 3.8, shutters=side.cloth)


def _stage(m, side):
    """The judge speaks here in the morning. Tonight it carries a catapult."""
    m.block((-12, -6), (0, STEP_HEIGHT), (-13, -7), "planks:oak", skip="-y", solid="Wood")
    with m.fineness(9):
        for x, z, yaw in ((-9, -7, 0), (-6, -10, 90), (-12, -10, 270), (-9, -13, 180)):
            with m.at((x, 0, z), yaw):
                for fold in range(10):
                    left = -3 + fold * 0.6
                    m.face([(left, STEP_HEIGHT, 0.03), (left + 0.6, STEP_HEIGHT, 0.03), (left + 0.6, 0.55, 0.03), (left + 0.3, 0.32, 0.03),
                            (left, 0.55, 0.03)], side.cloth if fold % 2 else "cream", (0, 0, 1))
        for x in (-11.8, -6.2):
            post(m, (x, STEP_HEIGHT, -12.8), 3.2, side.trim)
    with m.detail(30):
        sign(m, (-9, 4, -12.8), "JUDGING AT DAWN", (5.2, 0.9), side.trim, letters=0.5)


def _step(m, x, z):
    m.block(x, (0, STEP_HEIGHT), z, "pine", skip="-y +y", solid="Wood")
    m.floor(x, STEP_HEIGHT, z, "planks:pine")
    with m.fineness(9):
        for low in (0.04, STEP_HEIGHT - 0.18):
            m.block((x[0] - 0.02, x[1] + 0.02), (low, low + 0.14), (z[0] - 0.02, z[1] + 0.02), "walnut", skip="-y +y")


def _stall(m, side, x, z, kind):
    """Something as high as a man and as wide as its box, to hide behind or to look down from."""
    (left, right), (near, far) = x, z
    middle, width, depth = ((left + right) / 2, 0, (near + far) / 2), right - left, far - near
    m.solid(x, (0, STALL_HEIGHT), z, "Wood")
    with m.at(middle, 0 if width >= depth else 90), m.fineness(9):
        width, depth = max(width, depth), min(width, depth)
        (_booth if kind == "booth" else _crates)(m, side, width, depth)


def _booth(m, side, width, depth):
    """Open to all four sides, but for the cloth in its middle: what one sees through must let a shot through."""
    for yaw, across, along in ((0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width)):
        with m.at(yaw=yaw), m.at((0, 0, along / 2)):
            # At the corners one board ends at the other.
            board, top = (across / 2 - (yaw % 180 and thickness) for thickness in (0.12, 0.3))
            m.block((-board, board), (0, 1), (-0.12, 0), f"boards:{side.trim}", skip="-y")
            m.block((-top, top), (1, 1.1), (-0.3, 0.03), "pine")
            count = round(across / 0.42)
            for index in range(count):
                a, b = ((index + step) / count * across - across / 2 for step in (0, 1))
                m.face([(a, STALL_HEIGHT, 0.02), (b, STALL_HEIGHT, 0.02), (b, 1.98, 0.08), ((a + b) / 2, 1.84, 0.08), (a, 1.98, 0.08)],
                       "cream" if index % 2 else side.cloth)
            with side.group(m, "Apples", grid=30, reach=16):
                for apple in range(0 if yaw % 180 else count - 1):
                    m.ball((across * ((apple + 1) / count - 0.5), 1.22, -0.16), 0.13, "gloss:blue" if side.twin else "gloss:coral", 5)
    m.floor((-width / 2, width / 2), STALL_HEIGHT, (-depth / 2, depth / 2), f"planks:{side.cloth}")
    m.block((0.35 - width / 2, width / 2 - 0.35), (0, STALL_HEIGHT), (0.35 - depth / 2, depth / 2 - 0.35), f"boards:{side.cloth}", skip="-y +y")
    for x in (-width / 2 + 0.06, width / 2 - 0.06):
        for z in (-depth / 2 + 0.06, depth / 2 - 0.06):
            m.box((x, 1, z), (0.1, STALL_HEIGHT - 1, 0.1), "walnut", skip="-y +y")


def _crates(m, side, width, depth):
    """Apple boxes, two high, with a cloth over them."""
    for low, high, paints in ((0, 1.2, ("pine", "oak")), (1.2, 2.35, ("oak", "pine"))):
        for half, paint in zip((-1, 1), paints):
            x = half * width / 4
            m.box((x, low, 0), (width / 2 - 0.06, high - low, depth - 0.05), f"planks:{paint}", skip="-y +y")
            for corner_x in (-1, 1):
                for corner_z in (-1, 1):
                    m.box((x + corner_x * (width / 4 - 0.07), low, corner_z * (depth / 2 - 0.06)), (0.12, high - low, 0.12), "walnut", skip="-y +y")
    m.block((-width / 2, width / 2), (2.35, STALL_HEIGHT), (-depth / 2, depth / 2), side.cloth, skip="-y")
    for yaw, across, along in ((0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width)):
        with m.at(yaw=yaw):
            m.face([(-across / 2, 2.4, along / 2 + 0.02), (across / 2, 2.4, along / 2 + 0.02), (across / 2, 1.9, along / 2 + 0.05),
                    (0, 1.65, along / 2 + 0.05), (-across / 2, 1.9, along / 2 + 0.05)], side.cloth)


def _shop(m, side):
    """The way round through a shop. Both its windows break."""
    x, z, clear = SHOP_X, SHOP_Z, SHOP_CLEAR
    name = f"{side.name}Shop"
    m.cell(name, (x[0] + 0.15, x[1] - 0.15), (-0.2, clear + 0.1), (z[0] + 0.15, z[1] - 0.15))
    with side.group(m, "ShopWalls", grid=1.6, cell=f"Outside,{name}"):
        walls = f"plaster:{side.walls}"
        west, east, low, high = (x[0] + 0.15, x[1] - 0.15, z[0] + 0.15, z[1] - 0.15)
        m.wall((west, z[0]), (west, z[1]), (0, clear), walls, openings=[((3.5, 5.5), (0, 2.5))])
        m.wall((east, z[0]), (east, z[1]), (0, clear), walls, openings=[((0.5, 2.5), (0, 2.5))])
        m.wall((x[0] + 0.3, low), (x[1] - 0.3, low), (0, clear), walls, openings=[((3.2, 6.2), (0.5, 2.5))])
        m.wall((x[0] + 0.3, high), (x[1] - 0.3, high), (0, clear), walls, openings=[((3.7, 5.7), (0.5, 2.5))])
        with m.at(((x[0] + x[1]) / 2, clear, (z[0] + z[1]) / 2)):
            size = (x[1] - x[0], HOUSES_HEIGHT - clear, z[1] - z[0])
            m.box((0, 0, 0), size, f"boards:{side.cloth}", skip="-y +y", solid="Wood")
            with m.fineness(9):
                m.roof((0, size[1], 0), (size[2], 2.4, size[0]), f"shingles:{side.trim}", f"boards:{side.cloth}", yaw=90, sag=0.4, pieces=(2, 3))
                for yaw, lines in ((0, "APPLES"), (180, side.pick("ONLY RED\nONES", "ONLY BLUE\nONES"))):
                    with m.at(yaw=yaw), m.at((0, 0, size[2] / 2)):
                        sign(m, (0, 1.7, 0.1), lines, (3.8, 1.5), side.trim, letters=0.62)
                        for at in (-3.4, 3.4):
                            window(m, at, 1, shutters=side.trim)
        with m.fineness(9):
            for at, left, right in ((z[0], -18.5, -15.5), (z[1], -18, -16)):
                m.block((left - 0.1, right + 0.1), (0.4, 0.5 + SEAM), (at - 0.25 if at == z[0] else at - 0.4, at + 0.4 if at == z[0] else at + 0.25), side.trim)
                m.block((left - 0.14, right + 0.14), (2.5 - SEAM, 2.66), (at - 0.1 if at == z[0] else at - 0.35, at + 0.35 if at == z[0] else at + 0.1), side.trim)
        with m.at((-17, 2.95, z[0]), 180):
            awning(m, 0, 0, 4.4, side.cloth, 1.1)
    pane(m, side, 1, (-18.5, -15.5), (0.5, 2.5), (z[0] + 0.11, z[0] + 0.19))
    pane(m, side, 2, (-18, -16), (0.5, 2.5), (z[1] - 0.19, z[1] - 0.11))
    with side.group(m, "Shop", grid=1.3, daylight=0.3, fill=(0.1, 0.07, 0.05), cell=name):
        inner_x, inner_z = (x[0] + 0.3, x[1] - 0.3), (z[0] + 0.3, z[1] - 0.3)
        m.floor(x, 0.005, z, "planks:oak")
        m.ceiling(inner_x, clear, inner_z, "boards:cream")
        m.block((-19, -15), (0, 1), (10.75, 11.75), f"boards:{side.trim}", skip="-y", solid="Wood")
        with m.fineness(9):
            m.block((-19.1, -14.9), (0.96, 1.03), (10.65, 11.85), "pine", skip="-y")
            for index in range(7):
                m.ball((-18.6 + index * 0.5, 1.16, 11.3), 0.14, "gloss:blue" if side.twin else "gloss:coral", 6)
            with m.at((-15.5, 1.03, 11.2), 180):
                m.box((0, 0, 0), (0.5, 0.36, 0.45), "brass", bevel=0.04, taper=(0.9, 0.5))
            m.pipe([(-17, clear, 11), (-17, 2.6, 11)], 0.02, "coal", 3)
            m.lathe((-17, 2.25, 11), [(0.1, 0), (0.34, 0.06), (0.1, 0.36), (0, 0.36)], ["glow:flame", side.trim, side.trim], 8)
        m.lamp(f"{side.name}Shop", (-17, 2.2, 11), "flame", reach=8, power=1.6)
    with m.group(f"{side.name}Shop"):
        for door, at_x, at_z in (("Back", (x[0], x[0] + 0.3), (11.5, 13.5)), ("Front", (x[1] - 0.3, x[1]), (8.5, 10.5))):
            m.portal(f"{side.name}{door}", name, "Outside", at_x, (0, 2.5), at_z, 45)
        for number, at_x, at_z in ((1, (-18.5, -15.5), (z[0], z[0] + 0.3)), (2, (-18, -16), (z[1] - 0.3, z[1]))):
            m.portal(f"{side.name}Window{number}", name, "Outside", at_x, (0.5, 2.5), at_z, 40)


def _lights(m, side):
    """Warm pools eight metres apart, and lanterns in the side's own colour where it is at home."""
    with side.group(m, "Lights", grid=9):
        for z in (-12, -4, 4, 12):
            _lantern(m, (-33.4, 0, z), 90, side.lamp)
        for z, yaw in ((8.2, 100), (-8.2, 80)):
            with m.detail():
                signpost(m, (-26.4, 0, z), side.pick("BLUE ROW", "RED ROW"), yaw, 3.1, 2.7, 0.4, side.pick("navy", "wine"))
            m.glow((-27.6, 3.6, z * 0.85), "amber", 7, 2.2)
        garland(m, [(-34, 5, -14), (-30, 4.8, -5), (-34, 5.2, 0), (-30, 4.8, 5), (-34, 5, 14)], (side.lamp, "amber", "cream"), sag=0.5)
        garland(m, [(-14, 4.1, -3), (-14, 4.1, 3)], (side.lamp, "amber"), sag=0.35)
        garland(m, [(-14, 5.6, 8), (-6, 4.9, 14)], ("amber", side.lamp, "cream"), sag=0.7)
        for x, z, yaw in ((-23.5, 17.4, 180), (-12, 17.4, 180), (-22, -17.4, 0), (-12, -17.4, 0), (-3.5, -17.4, 0)):
            _lantern(m, (x, 0, z), yaw, "amber")
        m.lamp(f"{side.name}Yard", (-23.5, 3.6, 0), side.lamp, reach=9, power=1.5)
        m.lamp(f"{side.name}Lane", (-32, 3.8, 0), side.lamp, reach=9, power=1.4)
        m.glow((-8, 3.2, -5), "amber", 8, 1.6)
        m.glow((-9, 3.6, 6), "amber", 8, 1.6)
        m.glow((-2, 3.4, -9.5), "amber", 9, 1.8)


def _lantern(m, foot, yaw, colour):
    with m.at(foot, yaw):
        m.pipe([(0, 3.6, -0.5), (0, 3.9, -0.1), (0, 3.6, 0.35)], 0.05, "coal", 4)
        m.lathe((0, 3, 0.35), [(0, 0), (0.14, 0), (0.25, 0.42), (0.34, 0.42), (0, 0.66)], ["coal", f"glow:{colour}", "coal", "coal"], 5, False)
        m.glow((0, 2.8, 0.6), colour, 8, 2.6, shaded=True)
        m.halo((0, 3.2, 0.35), colour, 1.6)


def _pump(m):
    """A deck on a tunnel, and on it the wheel that has always turned."""
    half, top = 4, 2.5
    m.floor((-half, half), 0, (-half, half), "cobbles:slate")
    for x in ((-half, -1.5), (1.5, half)):
        m.block(x, (0, top), (-half, half), "bricks:stone", skip="-y +y", solid="Stone")
    m.solid((-1.5, 1.5), (2.25, top), (-half, half), "Stone")
    m.ceiling((-1.5, 1.5), 2.25, (-half, half), "bricks:ash")
    m.floor((-half, half), top, (-half, half), "planks:oak")
    with m.fineness(9):
        for yaw in (0, 180):
            with m.at(yaw=yaw):
                m.block((-1.5, 1.5), (2.25, top), (half - 0.01, half), "stone", skip="-y +y -z")
                m.block((-half - 0.06, half + 0.06), (top - 0.22, top + 0.02), (half - 0.05, half + 0.08), "verdigris", skip="-z")
                for x in (-1.5, 1.5):
                    m.box((x, 0, half), (0.3, 2.3, 0.24), "stone", skip="-y")
        for yaw in (90, 270):
            with m.at(yaw=yaw):
                m.block((-half, half), (top - 0.22, top + 0.02), (half - 0.05, half + 0.08), "verdigris", skip="-z")
                m.pipe([(-3.2, 0, half + 0.12), (-3.2, 2.9, half + 0.12), (-2.6, 2.9, half - 0.4)], 0.13, "copper", 6, elbow=0.3)
        m.block((-1, 1), (top, top + 1.25), (-1, 1), "copper", bevel=0.1, skip="-y", solid="Metal")
        m.cylinder((0, top + 1.25, 0), 0.12, 1.9, "iron", sides=6)
    with m.thing("PumpWheel", (0, top + 2.9, 0)):
        m.ring((0, 0, 0), 0.9, 0.07, "brass", 16, 5, pitch=90)
        for turn in range(0, 180, 45):
            with m.at(roll=turn):
                m.box((0, -0.88, 0), (0.06, 1.76, 0.06), "brass")
    m.lamp("Pump", (0, 4.6, 0), "amber", reach=9, power=2)
    m.glow((0, 1.6, 0), "flame", 5, 1.2)
