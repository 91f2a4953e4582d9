"""The Copy: the garden liked the town so much that it grew one from a photograph, held the wrong way round."""
from mars import kit, plants
from mars.plants import rosette
from town.houses import disc

from . import halves
from .city import ARROWS, GUARDS_ARROWS, HALF_X, HALF_Z, HOUSES_HEIGHT, LANE_FRONTS, SHOP_CLEAR, SPAWNS, STALL_HEIGHT, STALLS, STEP_HEIGHT, STEPS
from .city import SHOP_X, SHOP_Z as SHOP_Z_THERE
from .halves import BORDER_HEIGHT, pane, plate


def flipped(z):
    """What the photograph does to a range or to a number."""
    return (-z[1], -z[0]) if isinstance(z, tuple) else -z


FRONTS = ("West", (-HALF_X, -11), 90, (7, 8, 7)), *LANE_FRONTS
SHOP_Z = flipped(SHOP_Z_THERE)
STAGE_X, STAGE_Z = (-12, -6), flipped((-13, -7))


def build(m):
    halves.build(m, _half)
    with m.group("Fountain", 1.4, cell="Outside", shadow=0):
        _fountain(m)


def _half(m, side):
    with side.group(m, "Ground", grid=1.9):
        m.floor((-HALF_X, 0), 0, (-HALF_Z, HALF_Z), "cobbles:lilac", [((-27, -14), (-8, 8)), (SHOP_X, SHOP_Z), ((-4, 0), (-4, 4))])
        m.solid((-HALF_X, 0), (-0.5, 0), (-HALF_Z, HALF_Z), "Stone")
        m.floor((-27, -14), 0, (-8, 8), f"turf:{side.pick('rose', 'sky')}")
        m.solid((-HALF_X - 2, -HALF_X), (0, BORDER_HEIGHT), (-HALF_Z - 2, HALF_Z + 2))
        for z in ((-HALF_Z - 2, -HALF_Z), (HALF_Z, HALF_Z + 2)):
            m.solid((-HALF_X, 0), (0, BORDER_HEIGHT), z)
    for name, start, yaw, widths in FRONTS:
        with side.group(m, f"Front{name}", grid=2.4):
            _fronts(m, side, start, yaw, widths)
            if name != "West":
                _lane_end(m, side, start[1], yaw)
    with side.group(m, "Yard", grid=1.8):
        _yard(m, side)
    with side.group(m, "Street", grid=1.8):
        _gourd(m, side, (-6, 2), flipped((14, 18)), HOUSES_HEIGHT, 0)
        _stage(m, side)
        for number, (x, z, _) in enumerate(STALLS):
            _mushroom(m, side, x, flipped(z), number)
        for x, z in STEPS:
            _step(m, x, flipped(z))
        for z, yaw in ((8.4, 100), (-8.4, 80)):
            _signpost(m, side, (-26.2, 0, z), yaw)
    _shop(m, side)
    with side.group(m, "Lamps", grid=9):
        for number, (x, z, yaw) in enumerate(((-33, -11, 90), (-33.6, 0.5, 90), (-33, 11, 90), (-23.5, -17, 0), (-12, -17, 0), (-20, 17, 180), (-10, 17, 180),
                                              (-15, 6.8, 200))):
            kit.lamp_bud(m, x, z, yaw, lamp=f"{side.name}{number}" if number in (1, 7) else None)
    with side.group(m, "Plants", grid=99, reach=24):
        for index in range(14):
            place = ((m.random.uniform(-26.5, -25.5), 0, m.random.uniform(-4.6, 4.6)), (-33.5, 0, m.random.uniform(-17, 17)))[index % 2]
            plants.plant(m, plants.DRY[index % len(plants.DRY)], place, m.random.uniform(0.5, 0.9))
    halves.chalk(m, side, [(x, -z, 180 - yaw) for x, z, yaw in ARROWS])
    halves.guards(m, side, [(x, -z, 180 - yaw) for x, z, yaw in GUARDS_ARROWS])
    halves.anchors(
        m, side, (-32, 0, 0, 180), [(x, 0, -z, 180 - yaw) for x, z, yaw in halves.in_one_lane(side, SPAWNS)], (-25.2, 0, 0),
        ((-27, -23), (-2, 2)), [(-17, 0, -12.7), (-2.75, 2.5, 2.75), (-18, 0, 15.5), (-11, STEP_HEIGHT, 8)],
        ((-8.5, STEP_HEIGHT, 10, 110), (-11, STEP_HEIGHT, 10)))
    for name, x, y, z, yaw in (("Lane", -33, 0, -16, 85), ("Yard", -25.5, 0, 5.5, 105), ("Gate", -12.7, 0, -2.2, 85),
                               ("Fountain", -3.2, 2.5, -3.2, 85), ("Stage", -10.5, STEP_HEIGHT, 11.5, 110)):
        m.view(f"{name}{side.letter}", (x, y, z), yaw)


def _words(m, middle, words, size, paint="ivory", yaw=0):
    """As the photograph had them."""
    with m.at(middle, yaw, scale=(-1, 1, 1)):
        m.text((0, 0, 0), words, size, paint)


def _signpost(m, side, foot, yaw):
    """It has grown out of the stall, towards the others."""
    with m.at(foot, yaw - 90), m.fineness(9):
        m.pipe([(-0.4, 2.4, 0), (-0.5, 2.7, 0), (-0.3, 2.95, 0)], [0.16, 0.1, 0.12], "verdigris", 6)
        m.prism((0, 3.2, 0), [(-1.5, -0.24), (-1.2, -0.34), (0.7, -0.3), (1.3, 0), (0.7, 0.3), (-1.2, 0.34), (-1.5, 0.24)], 0.14, "ivory", side.pick("blue", "coral"))
        for yaw in (0, 180):
            _words(m, (-0.2, 3.2, 0.08 if yaw == 0 else -0.08), side.pick("BLUE ROW", "RED ROW"), 0.4, side.pick("blue", "red"), yaw)


def _gourd(m, side, x, z, height, number, is_solid=True):
    """A house that has grown in a box. It has no corner, but nobody fits past one either."""
    width, depth, paint = x[1] - x[0], z[1] - z[0], side.pick(("coral", "clay", "rose"), ("blue", "sky", "steel"))[number % 3]
    if is_solid:
        m.solid(x, (0, height), z, "Wood")
    with m.at(((x[0] + x[1]) / 2, 0, (z[0] + z[1]) / 2)):
        m.box((0, 0, 0), (width, height, depth), paint, bevel=0.55, skip="-y")
        with m.fineness(9):
            m.box((0, height - 0.6, 0), (width * 0.72, 1.5, depth * 0.72), side.trim, bevel=0.5, skip="-y")
            m.pipe([(0, height + 0.8, 0), (0.1, height + 1.5, 0), (0.5, height + 1.9, 0.1)], [0.3, 0.2, 0.24], "moss", 6)
            # Nobody sees the backs of those at the border.
            sides = ((0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width))
            for yaw, across, out in sides if is_solid else sides[:1]:
                with m.at(yaw=yaw), m.at((0, 0, out / 2)):
                    for index in range(int(across / 2.6)):
                        place = across * ((index + 0.5) / int(across / 2.6) - 0.5)
                        for y in (1.7, 4.3) if height > 5 else (1.7,):
                            if (index + round(y) + number) % 3:
                                _round_window(m, place, y, 0.5)


def _round_window(m, x, y, radius):
    m.lathe((x, y, 0), [(radius + 0.14, -0.05), (radius + 0.1, 0.12), (radius, 0.12), (0, 0.06)], ["ivory", "ivory", "glow:amber"], 8, pitch=90)
    m.box((x, y - radius, 0.08), (0.05, radius * 2, 0.04), "walnut", skip="-z -y +y")


def _fronts(m, side, start, yaw, widths):
    along = 0
    for number, width in enumerate(widths):
        middle, along = along + width / 2, along + width
        x, z = (start[0], start[1] + middle) if yaw == 90 else (start[0] + middle, start[1])
        with m.at((x, 0, z), yaw), m.at((0, 0, -1.7)):
            _gourd(m, side, (-width / 2, width / 2), (-1.7, 1.7), (6.6, 7.8, 6, 7.2)[number], number, is_solid=False)


def _lane_end(m, side, z, yaw):
    with m.at((-30.5, 0, z), yaw):
        m.box((0, 0, -0.3), (7.2, 3.2, 0.6), "ivory", bevel=0.25, skip="-y")
        _words(m, (0, 1.9, 0.02), "THE SEA" if side.twin == (z < 0) else side.pick("RED ROW", "BLUE ROW"), 0.95, side.cloth)
    with m.at((-HALF_X, 0, z * 14.5 / HALF_Z), 90):
        m.box((0, 0, -0.3), (7.2, 3.2, 0.6), "ivory", bevel=0.25, skip="-y")


def _yard(m, side):
    plate(m, side, -25.2, 0)
    _gourd(m, side, (-30, -27), (-5, 5), HOUSES_HEIGHT, 1)
    _gourd(m, side, (-22, -14), flipped((-13, -8)), HOUSES_HEIGHT, 2)
    for z in ((-8, -3), (3, 8)):
        m.solid((-14.25, -13.75), (0, 3), z)
        m.box((-14, 0, sum(z) / 2), (0.5, 3, 5), f"turf:{side.pick('rose', 'blue')}", bevel=0.18, skip="-y")
        with m.fineness(9):
            for berry in range(8):
                m.ball((-14 + 0.26 * (-1) ** berry, m.random.uniform(0.6, 2.6), m.random.uniform(*z)), 0.14, f"gloss:{side.cloth}", 6)
    with m.fineness(9):
        for z in (-3, 3):
            m.lathe((-14, 0, z), [(0.42, 0), (0.3, 1.4), (0.36, 3.2), (0.62, 3.3), (0, 3.9)], ["ivory", "ivory", side.cloth, side.cloth], 8)
    _words(m, (-26.97, 2.9, 0), side.pick("THE BEST APPLE", "THE BETTER APPLE"), 0.62, yaw=90)


def _stage(m, side):
    m.block(STAGE_X, (0, STEP_HEIGHT), STAGE_Z, "planks:pine", skip="-y", solid="Wood")
    with m.fineness(9):
        for x in (-11.7, -6.3):
            m.lathe((x, 0, 12.7), [(0.3, 0), (0.2, 2.6), (0.9, 2.7), (0, 3.4)], ["ivory", side.cloth, side.cloth], 8)
    for x, z, yaw in ((-9, STAGE_Z[0], 180), (STAGE_X[1], 10, 90)):
        _words(m, (x + (0.03 if yaw == 90 else 0), 0.65, z - (0.03 if yaw == 180 else 0)), "JUDGING AT DAWN", 0.42, yaw=yaw)


def _step(m, x, z):
    m.solid(x, (0, STEP_HEIGHT), z, "Wood")
    m.block(x, (0, STEP_HEIGHT), z, "peach", bevel=0.14, skip="-y")


def _mushroom(m, side, x, z, number):
    """A stall, as the garden has understood it."""
    width, depth = x[1] - x[0], z[1] - z[0]
    m.solid(x, (0, STALL_HEIGHT), z, "Wood")
    with m.at(((x[0] + x[1]) / 2, 0, (z[0] + z[1]) / 2)), m.fineness(9):
        m.box((0, 0, 0), (width - 0.24, 1.9, depth - 0.24), "ivory", bevel=0.25, skip="-y")
        m.box((0, 1.7, 0), (width, STALL_HEIGHT - 1.7, depth), side.cloth, bevel=0.3)
        for _ in range(6):
            m.lathe((m.random.uniform(-0.36, 0.36) * width, STALL_HEIGHT - 0.01, m.random.uniform(-0.36, 0.36) * depth), [(0.16, 0), (0, 0.05)], "white", 6)
        for yaw, across, out in ((0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width)):
            with m.at(yaw=yaw), m.at((0, 0, out / 2)):
                for at, size in ((-0.3, 0.15), (0.05, 0.2), (0.32, 0.12)):
                    m.prism((across * at, 2.1 + at * 0.3, 0.012), disc(size, 7), 0, "white")
                if yaw % 180 == 0:
                    with m.at((0, 0, -0.12)):
                        _round_window(m, 0, 1, 0.32)


def _shop(m, side):
    x, z, clear = SHOP_X, SHOP_Z, SHOP_CLEAR
    name = f"{side.name}Shop"
    m.cell(name, (x[0] + 0.15, x[1] - 0.15), (-0.2, clear + 0.1), (z[0] + 0.15, z[1] - 0.15))
    with side.group(m, "ShopWalls", grid=1.7, cell=f"Outside,{name}"):
        paint = f"plaster:{side.pick('peach', 'ice')}"
        # The street's door lies low on the yard's side, as on the photograph.
        m.wall((x[0] + 0.15, z[0]), (x[0] + 0.15, z[1]), (0, clear), paint, openings=[((0.5, 2.5), (0, 2.5))])
        m.wall((x[1] - 0.15, z[0]), (x[1] - 0.15, z[1]), (0, clear), paint, openings=[((3.5, 5.5), (0, 2.5))])
        m.wall((x[0] + 0.3, z[0] + 0.15), (x[1] - 0.3, z[0] + 0.15), (0, clear), paint, openings=[((3.7, 5.7), (0.5, 2.5))])
        m.wall((x[0] + 0.3, z[1] - 0.15), (x[1] - 0.3, z[1] - 0.15), (0, clear), paint, openings=[((3.2, 6.2), (0.5, 2.5))])
        with m.at(((x[0] + x[1]) / 2, clear, (z[0] + z[1]) / 2)):
            m.solid((-5, 5), (0, HOUSES_HEIGHT - clear), (-3, 3), "Wood")
            m.box((0, 0, 0), (10.3, HOUSES_HEIGHT - clear, 6.3), side.pick("coral", "blue"), bevel=0.7, skip="-y")
            with m.fineness(9):
                m.box((0, 2.7, 0), (7, 1.4, 4), side.trim, bevel=0.6, skip="-y")
                for yaw in (0, 180):
                    _words(m, (0, 1.5, 3.17 if yaw == 0 else -3.17), "APPLES", 1.2, yaw=yaw)
    pane(m, side, 1, (-18.5, -15.5), (0.5, 2.5), (z[1] - 0.19, z[1] - 0.11))
    pane(m, side, 2, (-18, -16), (0.5, 2.5), (z[0] + 0.11, z[0] + 0.19))
    with side.group(m, "Shop", grid=1.5, daylight=0.35, fill=(0.12, 0.08, 0.08), cell=name):
        m.floor(x, 0.005, z, "planks:pine")
        m.ceiling((x[0] + 0.3, x[1] - 0.3), clear, (z[0] + 0.3, z[1] - 0.3), "plaster:ivory")
        counter = flipped((10.75, 11.75))
        m.solid((-19, -15), (0, 1), counter, "Wood")
        m.block((-19, -15), (0, 1), counter, side.trim, bevel=0.15, skip="-y")
        with m.fineness(9):
            for index in range(7):
                m.ball((-18.6 + index * 0.6, 1.12, -11.2), 0.14, "gloss:blue" if side.twin else "gloss:coral", 6)
        kit.bud(m, (-17, clear, -11), 1, 8, f"{side.name}Shop")
        for door, at_x, at_z in (("Back", (x[0], x[0] + 0.3), flipped((11.5, 13.5))), ("Front", (x[1] - 0.3, x[1]), flipped((8.5, 10.5)))):
            m.portal(f"{side.name}{door}", name, "Outside", at_x, (0, 2.5), at_z, 45)
        for number, at_x, at_z in ((1, (-18.5, -15.5), (z[1] - 0.3, z[1])), (2, (-18, -16), (z[0], z[0] + 0.3))):
            m.portal(f"{side.name}Window{number}", name, "Outside", at_x, (0.5, 2.5), at_z, 40)


def _fountain(m):
    half, top = 4, 2.5
    m.floor((-half, half), 0, (-half, half), "cobbles:violet")
    for x in ((-half, -1.5), (1.5, half)):
        m.block(x, (0, top), (-half, half), "plaster:ivory", skip="-y +y", solid="Stone")
    m.solid((-1.5, 1.5), (2.25, top), (-half, half), "Stone")
    m.ceiling((-1.5, 1.5), 2.25, (-half, half), "plaster:lilac")
    m.floor((-half, half), top, (-half, half), "tiles:peach")
    with m.fineness(9):
        for yaw in (0, 90, 180, 270):
            with m.at(yaw=yaw):
                m.block((-half - 0.06, half + 0.06), (top - 0.22, top + 0.02), (half - 0.05, half + 0.08), "turquoise", skip="-z")
        m.solid((-1, 1), (top, top + 1.25), (-1, 1), "Stone")
        m.box((0, top, 0), (2, 1.25, 2), "coral", bevel=0.35, skip="-y")
        m.lathe((0, top + 1.2, 0), [(0.3, 0), (0.2, 0.6), (1, 0.9), (1.05, 1.05), (0.9, 1), (0, 0.95)], ["ivory", "ivory", "turquoise", "turquoise", "water:sky"], 12)
        rosette(m, (0, top + 2.1, 0), 6, 1.1, 0.4, "ice", rise=80, curl=130, pieces=4, fold=0)
    m.lamp("Fountain", (0, 4.6, 0), "peach", 9, 1.8)
    m.glow((0, 1.6, 0), "peach", 5, 1.2)
