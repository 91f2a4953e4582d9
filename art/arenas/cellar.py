"""The Cider Cellar: a press as big as a bus, between the ovens and the refrigerators, who are not on speaking terms."""
from itertools import product

from basement.appliances import eyes, fridge
from basement.kit import bulkhead, hanging_lamp, pool
from basement.nave import column, vault
from basement.plan import INK
from house.props import prop
from house.props.clutter import card
from house.props.fittings import washing_line
from house.walls import at

from . import halves
from .halves import SEAM, pane, plate

HALL, ROOMS_END, UP = 14, 26, 3.5
HALL_HEIGHT, ROOM_HEIGHT = 11.5, 6.5
EDGE = 11.5
DOOR_HEIGHT = 2.5
PRESS, DECK = 3, 2.5
BINS = ((-8, -6.5), (-2, 0.5)), ((-4.5, -2), (7, 8.5)), ((8.7, 11.1), (-17.5, -16))


def build(m):
    with _room(m, "Hall", "Hall", 1.6):
        m.floor((-HALL, HALL), 0, (-HALL, HALL), "cobbles:slate", solid="Stone")
        vault(m)
        for x, z in product((-7.5, 7.5), repeat=2):
            column(m, x, z)
        _press(m)
        for x, z in ((-5.5, -6), (5.5, 6)):
            pool(m, x, z, 0.9)
    m.cell("Hall", (-HALL, HALL), (-0.15, HALL_HEIGHT + 2), (-HALL, HALL))
    halves.build(m, _half)


def _room(m, name, cells, grid=1.6):
    # Brighter than the story's basement: here one must see who comes.
    return m.group(name, grid, 0.3, tuple(share * 2.2 for share in INK), cell=cells, shadow=0)


def _half(m, side):
    kitchen, store = f"{side.name}Kitchen", f"{side.name}Store"
    for name, x in ((kitchen, (-HALL, 2)), (store, (2, HALL))):
        m.cell(name, x, (-0.15, ROOM_HEIGHT + 0.15), (-ROOMS_END, -HALL))
    with _room(m, f"{side.name}Gallery", "Hall"):
        _gallery(m, side)
        _ramp(m)
        for x, z in BINS[:2]:
            _bin(m, side, x, z)
        _hall_walls(m, side)
        for x, z in ((-12.7, 7), (-12.7, -7), (-2, -12.7), (9, -12.7)):
            hanging_lamp(m, at(x, z), UP - 0.3, 2.75, None, side.pick("amber", "ice"), 2.4, 9, side.trim)
    with _room(m, kitchen, kitchen):
        _kitchen(m, side)
    with _room(m, store, store):
        _store(m, side)
    with _room(m, f"{side.name}Border", f"Hall,{kitchen},{store}"):
        _border(m, side)
    _openings(m, side, kitchen, store)
    # On the landing: whoever came in below it had an enemy before the only door.
    halves.anchors(
        m, side, (-7, 0, -24.5, 90), [(12.5, UP, -20.8, 0), (12.5, UP, -22.2, 0), (12.5, UP, -23.6, 0), (12.5, UP, -25, 0)],
        (-4.5, 0, -21), ((-6.5, -2.5), (-23, -19)), [(4.5, 0, -16), (-2.2, DECK, 2.2), (-12.8, 0, 4.5), (-12.75, UP, -5)])
    for name, x, y, z, yaw in (("Kitchen", 1, 0, -20, 275), ("Door", -11, 0, -13, 45), ("Gallery", -12.7, UP, -12.7, 45),
                               ("Press", -2.3, DECK, -2.3, 20), ("Landing", 12.5, UP, -15.5, 345)):
        m.view(f"{name}{side.letter}", (x, y, z), yaw)


def _border(m, side):
    """Between the hall and its two neighbours, so it is seen from all three."""
    holes = [((1.75, 4.25), (0, DOOR_HEIGHT)), ((8.5, 11), (0.5, 2.5)), ((19.75, 22.25), (0, DOOR_HEIGHT)), ((25.5, 27.5), (UP - SEAM, UP + 2.5))]
    m.wall((-HALL, -HALL), (HALL, -HALL), (0, ROOM_HEIGHT), "bricks:slate", 0.5, holes, right=f"bricks:{side.walls}")


def _hall_walls(m, side):
    bricks = "bricks:slate"
    m.sheet(lambda u, y: (u, y, 0.25 - HALL), (-HALL, HALL), (ROOM_HEIGHT, HALL_HEIGHT), bricks, (0, 0, 1))
    m.solid((-HALL, HALL), (ROOM_HEIGHT, HALL_HEIGHT + 2), (-HALL - 0.25, 0.25 - HALL))
    m.sheet(lambda u, y: (0.25 - HALL, y, u), (-HALL, HALL), (0, HALL_HEIGHT), bricks, (1, 0, 0))
    m.solid((-HALL - 1, 0.25 - HALL), (0, HALL_HEIGHT + 2), (-HALL, HALL))
    for z in (-9, 9):
        bulkhead(m, at(0.25 - HALL, z, 90, UP + 2.2), side.lamp, 2.4, 9)
    for x in (-7, 2.5):
        bulkhead(m, at(x, 0.25 - HALL, 0, UP + 2.4), side.lamp, 2.4, 9)
    with m.fineness(9):
        with m.at((0, 8, 0.3 - HALL)):
            m.box((0, -0.9, 0), (7.4, 1.8, 0.12), f"planks:{side.trim}", skip="-z")
            m.text((0, 0, 0.07), side.pick("THE OVENS\ndon't talk to THEM", "THE FRIDGES\nhave nothing to say"), 0.72, "cream")
        if not side.twin:
            washing_line(m, (0.4 - HALL, 5.6, -10), (0.4 - HALL, 5.6, 2), 9)
        else:
            _float(m)


def _float(m):
    """The copper ball that once closed the tank. Now it tells the east from the west."""
    m.ball((0.6 - HALL, 7.6, -3), 1.3, "copper", 10)
    m.pipe([(0.3 - HALL, 9.6, 0), (0.6 - HALL, 7.9, -2)], 0.09, "verdigris", 5)


def _gallery(m, side):
    """Two of its four strips. A closed parapet, for what one sees through must let a shot through."""
    for x, z in (((-HALL, HALL), (-HALL, -EDGE)), ((-HALL, -EDGE), (-EDGE, EDGE)), ((-EDGE, -9.85), (-1.1, 1.5))):
        m.floor(x, UP, z, "planks:slate", solid="Wood", thickness=0.3)
        m.ceiling(x, UP - 0.3, z, "planks:iron")
    rails = [((-EDGE, -EDGE), (-1.5, -EDGE)), ((1.5, -EDGE), (EDGE, -EDGE)), ((-EDGE, -EDGE), (-EDGE, -1.1)), ((-EDGE, 1.5), (-EDGE, EDGE)),
             ((-EDGE, 1.5), (-9.85, 1.5))]
    for start, end in rails:
        m.wall(start, end, (UP - 0.3, UP + 1), f"boards:{side.trim}", 0.16, solid="Wood")
        with m.fineness(9):
            over = [SEAM if a < b else -SEAM if a > b else 0 for a, b in zip(start, end)]
            m.beam((start[0] - over[0], UP + 1, start[1] - over[1]), (end[0] + over[0], UP + 1, end[1] + over[1]), (0.26, 0.1), "brass")
    with m.fineness(9):
        for ends in (((-1.5, -EDGE), (1.5, -EDGE)), ((-9.85, -1.1), (-9.85, 1.5))):
            m.beam((ends[0][0], UP - 0.15 - SEAM, ends[0][1]), (ends[1][0], UP - 0.15 - SEAM, ends[1][1]), (0.14, 0.3), "glow:amber")
        for x, z in ((-4, -EDGE), (4, -EDGE), (-EDGE, -4), (-EDGE, 4), (EDGE, -EDGE)):
            m.box((x, 0, z), (0.34, UP - 0.3, 0.34), "iron", skip="-y +y", solid="Metal")


def _ramp(m):
    """Up to the gallery from before the kitchen's door, in one piece down to the floor, so that nobody is caught under it."""
    _solid_ramp(m, (-10.625, 0, -9.9), 0, 1.55, 8.8)


def _solid_ramp(m, foot, yaw, width, run):
    with m.at(foot, yaw):
        m.ramp((0, 0, 0), 0, width, UP, run, "planks:oak", "Wood")
        for x in (-width / 2 - SEAM, width / 2 + SEAM):
            m.face([(x, 0, 0), (x, 0, run), (x, UP, run)], "bricks:stone", (x, 0, 0))
        m.face([(-width / 2, 0, run), (width / 2, 0, run), (width / 2, UP, run), (-width / 2, UP, run)], "bricks:stone", (0, 0, 1))
        for step in range(1, 5):
            near = run * step / 5
            m.solid((-width / 2, width / 2), (0, UP * step / 5 - 0.1), (near, near + run / 5), "Wood")


def _shell(m, side, x, walls):
    """Floor, ceiling and the three walls that no other room draws."""
    m.floor(x, 0, (-ROOMS_END, -HALL), f"tiles:{side.pick('clay', 'steel')}", solid="Tiles")
    m.ceiling(x, ROOM_HEIGHT, (-ROOMS_END, -HALL), "bricks:slate")
    m.solid(x, (ROOM_HEIGHT, ROOM_HEIGHT + 0.5), (-ROOMS_END, -HALL))
    m.sheet(lambda u, y: (u, y, -ROOMS_END), x, (0, ROOM_HEIGHT), walls, (0, 0, 1))
    m.solid(x, (0, ROOM_HEIGHT), (-ROOMS_END - 1, -ROOMS_END))
    outer = min(x) if min(x) < 0 else max(x)
    inward = 1 if outer < 0 else -1
    m.sheet(lambda u, y: (outer, y, u), (-ROOMS_END, -HALL), (0, ROOM_HEIGHT), walls, (inward, 0, 0))
    m.solid((outer - inward, outer), (0, ROOM_HEIGHT), (-ROOMS_END - 1, -HALL))
    with m.fineness(9):
        for z in (-23, -20, -17):
            m.block(x, (ROOM_HEIGHT - 0.35, ROOM_HEIGHT), (z - 0.15, z + 0.15), "iron", skip="+y -x +x")


def _kitchen(m, side):
    _shell(m, side, (-HALL, 2), f"bricks:{side.walls}")
    m.wall((-10, -23), (-3, -23), (0, 3), f"tiles:{side.cloth}", 0.4, right="tiles:cream")
    with m.fineness(9):
        m.block((-10.1, -2.9), (3, 3.12), (-23.3, -22.7), "iron")
        with m.at((-6.5, 2, -22.78)):
            m.text((0, 0, 0), side.pick("HOT HEADS", "COLD SHOULDERS"), 0.7, "cream")
    for x, yaw, way in ((1.78, 270, 1), (-13.97, 90, -1)):
        with m.at((x, 1.9, -24.5), yaw):
            _signpost(m, side, way)
    plate(m, side, -4.5, -21)
    for number in range(5):
        pose = at(-13.5, -21.6 + number * 1.45, 90)
        if side.twin:
            fridge(m, pose, ("sky", "ice", "cream")[number % 3], 2.5, ajar=number == 2)
        else:
            oven(m, pose, ("brick", "copper", "rust")[number % 3], lit=number != 1)
    m.solid((-14, -13), (0, 2.5), (-22.4, -15), "Metal")
    _shelf(m, side)
    hanging_lamp(m, at(-6, -17, 0), ROOM_HEIGHT, 3.6, f"{side.name}Kitchen", side.pick("amber", "ice"), 1.7, 9, side.trim)
    for x in (-10.5, -2.5):
        hanging_lamp(m, at(x, -24.6, 0), ROOM_HEIGHT, 3.4, None, side.pick("flame", "ice"), 2.2, 8, side.trim)
    m.glow((-12, 1.2, -18.5), side.pick("orange", "ice"), 7, 1.8)


def _signpost(m, side, way):
    """The first thing that one sees who comes in, between two bare walls: where it goes on."""
    with m.fineness(9):
        m.box((0, -0.62, 0), (2.5, 1.3, 0.07), f"planks:{side.trim}", bevel=0.02, skip="-z")
        m.text((0, 0.22, 0.05), side.pick("FRESH FROM THE OVEN", "SERVED COLD"), 0.2, "cream")
        m.box((-0.2 * way, -0.3, 0.05), (1.1, 0.18, 0.04), "glow:amber", skip="-z")
        head = [(0.3 * way, 0.05), (0.3 * way, -0.47), (0.85 * way, -0.21)]
        m.prism((0, 0, 0.07), head[::way], 0, "glow:amber")
        for x in (-0.9, 0.9):
            m.ball((x, 0.86, 0.12), 0.13, "gloss:lime" if side.twin else "gloss:coral", 6)
        m.box((0, 0.7, 0.1), (2.5, 0.06, 0.24), "pine", skip="-z")
    m.glow((0, 0.3, 1.1), side.pick("flame", "ice"), 4, 0.8)


@prop
def oven(m, paint, lit=True):
    """As high as its cook, with a mouth that glows."""
    m.box((0, 0, 0), (1.3, 2.3, 0.9), f"gloss:{paint}", bevel=0.09, skip="-y")
    card(m, at(0, 0.456, y=0.85), 0.98, 0.66, "glow:orange" if lit else "ink")
    for bar in (-0.3, 0, 0.3):
        m.box((bar, 0.52, 0.46), (0.05, 0.66, 0.03), "ink", skip="-z")
    m.box((0, 1.34, 0.47), (0.9, 0.06, 0.08), "brass", skip="-z")
    eyes(m, 1.82, 0.455, 0.27, 0.11, asleep=not lit)
    m.pipe([(0, 2.25, -0.1), (0, 4.2, -0.1), (0, 4.5, -0.4)], 0.16, "copper", 6, elbow=0.25)


def _shelf(m, side):
    """Pans above the hatch, and an apology for them."""
    with m.fineness(9), m.at((-8.2, 0, -14.35), 180):
        m.box((0, 2.9, 0.2), (2.6, 0.08, 0.4), "pine")
        for number, paint in enumerate(("copper", side.cloth, "silver", side.trim)):
            m.lathe((number * 0.62 - 0.93, 2.98, 0.2), [(0, 0), (0.2, 0), (0.22, 0.26), (0.23, 0.3), (0, 0.34)], paint, 8)
        m.text((0, 2.6, 0.06), side.pick("WE COOK. THEY SULK.", "WE KEEP. THEY BURN."), 0.24, "cream")

def _store(m, side):
    _shell(m, side, (2, HALL), "bricks:stone")
    _solid_ramp(m, (2.25, 0, -24.75), 90, 2.5, 9)
    x, z = (11.25, HALL), (-ROOMS_END, -HALL)
    m.floor(x, UP, z, "planks:slate", solid="Wood", thickness=0.3)
    m.ceiling(x, UP - 0.3, z, "planks:iron")
    m.wall((11.25, -23.5), (11.25, -HALL), (UP - 0.3, UP + 1), f"boards:{side.trim}", 0.16, solid="Wood")
    _bin(m, side, *BINS[2])
    with m.fineness(9):
        for at_z in (-21, -17.5):
            m.box((11.35, 0, at_z), (0.3, UP - 0.3, 0.3), "iron", skip="-y +y", solid="Metal")
        for level, number in product((0, 1), range(3)):
            m.lathe((3 + number * 0.9, level * 0.95, -22.8), [(0.33, 0), (0.41, 0.3), (0.41, 0.65), (0.33, 0.93), (0, 0.93)],
                    ["oak", "iron", "oak", "bark"], 8)
    m.solid((2.5, 5.3), (0, 1.9), (-23.25, -22.4), "Wood")
    hanging_lamp(m, at(7, -19.5, 0), ROOM_HEIGHT, 3.9, f"{side.name}Store", side.pick("amber", "ice"), 2, 11, side.trim)


def _openings(m, side, kitchen, store):
    with _room(m, f"{side.name}Frames", f"{kitchen},{store}"):
        holes = [((3.7, 7.5), (0, DOOR_HEIGHT)), ((8.75, 10.75), (0.5, 2.5))]
        m.wall((2, -ROOMS_END), (2, -HALL), (0, ROOM_HEIGHT), "bricks:stone", 0.4, holes, right=f"bricks:{side.walls}")
    z, x = (-HALL - 0.25, 0.25 - HALL), (1.8, 2.2)
    for name, a, b, where in (
        ("KitchenDoor", "Hall", kitchen, ((-12.25, -9.75), (0, DOOR_HEIGHT), z)), ("StoreDoor", "Hall", store, ((5.75, 8.25), (0, DOOR_HEIGHT), z)),
        ("LandingDoor", "Hall", store, ((11.5, 13.5), (UP, UP + 2.5), z)), ("Hatch", "Hall", kitchen, ((-5.5, -3), (0.5, 2.5), z)),
        ("Between", kitchen, store, (x, (0, DOOR_HEIGHT), (-22.3, -18.5))), ("Pass", kitchen, store, (x, (0.5, 2.5), (-17.25, -15.25))),
    ):
        m.portal(f"{side.name}{name}", a, b, *where)
    pane(m, side, 1, (-5.5, -3), (0.5, 2.5), (-HALL - 0.04, 0.04 - HALL))
    pane(m, side, 2, (1.96, 2.04), (0.5, 2.5), (-17.25, -15.25))


def _bin(m, side, x, z):
    """A wooden bin, heaped with apples that have failed the taste."""
    m.solid(x, (0, 2.5), z, "Wood")
    m.block(x, (0, 2.1), z, "boards:oak", skip="-y +y")
    with m.fineness(9):
        for y in (0.1, 1, 1.95):
            m.block((x[0] - 0.04, x[1] + 0.04), (y, y + 0.16), (z[0] - 0.04, z[1] + 0.04), "iron", skip="-y +y")
        middle, width, depth = ((x[0] + x[1]) / 2, 1.9, (z[0] + z[1]) / 2), x[1] - x[0], z[1] - z[0]
        m.ball(middle, (width * 0.52, 0.6, depth * 0.52), side.cloth, 9, smooth=False)
        for number in range(7):
            m.ball((middle[0] + m.random.uniform(-0.36, 0.36) * width, 2.34, middle[2] + m.random.uniform(-0.36, 0.36) * depth), 0.17,
                   ("gloss:lime", "gloss:coral")[number % 2], 6)


def _press(m):
    half = PRESS
    m.solid((-half, half), (0, DECK), (-half, half), "Wood")
    m.block((-half, half), (0, DECK), (-half, half), "boards:walnut", skip="-y +y")
    m.floor((-half, half), DECK, (-half, half), "planks:oak")
    with m.fineness(9):
        for y in (0.15, 1.2, 2.22):
            m.block((-half - 0.06, half + 0.06), (y, y + 0.24), (-half - 0.06, half + 0.06), "copper", skip="-y +y")
        for yaw in (0, 180):
            with m.at(yaw=yaw):
                m.block((-4.5, -3), (0, 1.25), (-1, 1), "planks:pine", skip="-y +x", solid="Wood")
                m.box((-2.6, DECK, -2.6), (0.4, 5.2, 0.4), "walnut", skip="-y", solid="Wood")
                m.box((-2.6, DECK, 2.6), (0.4, 5.2, 0.4), "walnut", skip="-y", solid="Wood")
                m.lathe((0, 0.55, half + 0.06), [(0.5, 0), (0.42, 0.14), (0, 0.14)], ["brass", "ink"], 10, pitch=90)
                m.pipe([(0, 0.6, half), (0, 0.6, half + 0.7), (0, 0.3, half + 0.8)], 0.12, "brass", 6)
                m.beam((-2.6, 7.5, -2.6), (-2.6, 7.5, 2.6), 0.5, "walnut")
                m.text((0, 1.75, half + 0.07), "TWO APPLES, PLEASE", 0.46, "cream")
        m.beam((-2.6, 7.6 - SEAM, 0), (2.6, 7.6 - SEAM, 0), 0.7, "walnut")
        m.solid((-0.75, 0.75), (DECK, 9), (-0.75, 0.75), "Metal")
        m.lathe((0, DECK, 0), [(0.75, 0), (0.75, 0.5), (0.42, 0.55)], "brass", 12)
        m.cylinder((0, DECK + 0.5, 0), 0.42, 8, "silver", sides=10)
        for turn in range(14):
            m.ring((0, DECK + 1 + turn * 0.52, 0), 0.47, 0.09, "steel", 10, 3, roll=5)
    m.glow((0, 5.4, 0), "amber", 15, 3.2)

