"""The ways up the outside of the house: balcony, pergola walk and scaffold."""
from . import openings
from .plan import BALCONY, NEAR, PERGOLA, SECOND, THIRD, outdoors
from .props import fittings, furniture
from .props.clutter import barrel, bucket, crate, plant
from .walls import at

INNER_LANE, OUTER_LANE = (10.15, 11.6), (11.6, 13.05)
SCAFFOLD_FOOT, DECK = 1, (8, 9.75)


def build(m):
    with outdoors(m, "West", "Building", grid=3.5):
        _balcony(m)
        _climb(m)
    with outdoors(m, "Rear", "Building", grid=3.5):
        _pergola(m)
    with outdoors(m, "East", "Building", grid=3.5):
        _scaffold(m)


def _balcony(m):
    (west, east), (south, north) = BALCONY
    m.block((west, east), (SECOND - 0.2, SECOND), (south, north), "planks:oak", solid="Wood")
    for z in (south + 0.3, north - 0.3):
        m.beam((east - 0.15, 1.9, z), (west + 0.4, SECOND - 0.25, z), 0.18, "bark")
    edge = west + 0.06
    for start, end in (((edge, south), (edge, north)), ((edge, north), (-11.6, north)), ((-11.9, south), (-10.1, south))):
        m.railing((start[0], SECOND, start[1]), (end[0], SECOND, end[1]), "cream", spacing=0.7)
    plant(m, at(-12.5, 10.5, y=SECOND), 0.7)
    furniture.chair(m, at(-12.4, 9.4, 250, SECOND), "mustard")
    m.link("Drop_Balcony", (-10.8, SECOND, 10.4), (-10.8, 0, 12.5), "Drop")


def _climb(m):
    """A way up that a burglar sees at once: three boards in one line, over junk."""
    (west, _), (south, _) = BALCONY
    x, rise, run = west + 0.55, SECOND, 6.8
    m.ramp((x, 0, south - run), 0, 0.95, rise, run, solid="Wood", nav=0)
    for board, (start, end) in enumerate(((0, 0.37), (0.33, 0.7), (0.66, 1))):
        m.ramp((x + (0.05, -0.04, 0.02)[board], rise * start + 0.005 * board, south - run * (1 - start)), (1, -1, 0)[board], 0.9,
               rise * (end - start), run * (end - start), "planks:pine", solid=None, thickness=0.06)
    rail = west + 0.06
    m.railing((rail, rise * 0.16, south - run * 0.84), (rail, rise, south), "pine", spacing=1.5)
    crate(m, at(x, -0.5, 3), 0.85, "pine", 0.45)
    barrel(m, at(-12.35, 1.05), "teal", 1, 0.75)
    crate(m, at(-12.35, 2.6, -3), 1.4, "oak", 1.8)
    for y in (0, 1.2):
        crate(m, at(-10.9, 2.7, y=y), 1.4, "pine", 1.2)
    m.lathe((-11.1, 0, 4.2), [(0.8, 0), (0.8, 0.3), (0.74, 0.35), (0.74, 2.7), (0.8, 2.75), (0.8, 3), (0, 3)],
            ["iron", "iron", "copper", "iron", "iron", "clay"], solid="Metal")
    fittings.gauge(m, at(-11.82, 4.2, 270, 1.7), 0.22)
    m.points("BalconyClimb", [(x, rise * share, south - run * (1 - share)) for share in (0.1, 0.3, 0.5, 0.7, 0.9)])


def _pergola(m):
    (west, east), (south, north) = PERGOLA
    m.block((west, east), (SECOND - 0.2, SECOND), (south, north), "planks:oak", solid="Wood")
    for z in (17.8, 20.5, 23.2):
        for x in (west - 0.1, east + 0.1):
            m.box((x, 0, z), (0.24, SECOND + 2.6, 0.24), "bark", crooked=0.08, solid="Wood")
            _wisteria(m, (x, SECOND + 2.8, z + 0.3))
        m.box((0, SECOND - 0.45, z), (3.6, 0.25, 0.2), "bark")
    for step in range(8):
        m.box((0, SECOND + 2.65, 17.5 + step * 0.85), (4.2, 0.16, 0.12), "oak", yaw=m.random.uniform(-5, 5))
    for x in (west + 0.06, east - 0.06):
        m.railing((x, SECOND, south + 0.2), (x, SECOND, north - 0.1), "cream")
        m.beam((x * 1.1, SECOND + 2.58, 17.2), (x * 1.1, SECOND + 2.58, 23.8), 0.15, "bark")
    m.beam((0, SECOND + 2.86, 20.8), (0, SECOND + 2.86, 21.85), 0.1, "bark")
    fittings.lantern(m, at(0, 21.3, y=SECOND + 2.5))
    m.link("Drop_Roof", (0, THIRD, 14.3), (0, SECOND, 16.6), "Drop")


def _wisteria(m, middle):
    with m.at(middle), m.detail():
        m.ball((0, 0, 0), (0.7, 0.3, 1.3), "leaf", 6, smooth=False)
        for bunch in range(7):
            m.lathe((m.random.uniform(-0.45, 0.45), -0.05, bunch * 0.3 - 0.9), [(0, -m.random.uniform(0.5, 0.9)), (0.14, -0.2), (0.05, 0)],
                    m.random.choice(("lilac", "violet", "pink")), 4)


def _scaffold(m):
    width, run = 1.45, DECK[0] - SCAFFOLD_FOOT
    west, middle, east = INNER_LANE[0], INNER_LANE[1], OUTER_LANE[1]
    for foot, yaw in (((sum(OUTER_LANE) / 2, 0, SCAFFOLD_FOOT), 0), ((sum(INNER_LANE) / 2, SECOND, DECK[0]), 180)):
        m.ramp(foot, yaw, width, SECOND, run, "planks:pine", solid="Wood", thickness=0.12)
        with m.at(foot, yaw), m.detail():
            for cleat in range(1, 14):
                m.box((0, cleat * 0.25 - 0.02, cleat * 0.5), (width - 0.15, 0.07, 0.09), "walnut", yaw=m.random.uniform(-4, 4), skip="-y")
    m.block((west, east), (SECOND - 0.15, SECOND), DECK, "planks:pine", solid="Wood")
    m.block((west, middle), (THIRD - 0.15, THIRD), (-0.5, SCAFFOLD_FOOT), "planks:pine", solid="Wood")
    rails = [[(middle, 0, SCAFFOLD_FOOT), (middle, SECOND, DECK[0]), (middle, THIRD, SCAFFOLD_FOOT), (middle, THIRD, -0.5),
              (west, THIRD, -0.5)],
             [(east, 0, SCAFFOLD_FOOT), (east, SECOND, DECK[0]), (east, SECOND, DECK[1]), (west, SECOND, DECK[1])]]
    for rail in rails:
        for start, end in zip(rail, rail[1:]):
            m.railing(start, end, "oak", spacing=1.8)
    for x, z, top in ((east, 1, 2.6), (east, 4.5, 3.2), (east, DECK[1], 5.4), (middle, 1, 8.4), (middle, 4.5, 6.6),
                      (middle - 0.12, -0.5, 8.2)):
        m.box((x, 0, z), (0.14, top, 0.14), "steel", crooked=0.05, solid="Metal")
    m.beam((east, 0.2, 4.5), (east, SECOND - 0.2, DECK[1]), 0.08, "steel")
    m.beam((middle, 3, 1), (middle, 6.7, -0.5), 0.08, "steel")
    fittings.lantern(m, at(east, DECK[1], y=5.6))
    bucket(m, at(12.7, 9.4, y=SECOND), content="teal")
    _hoarding(m, width)


def _hoarding(m, width):
    """It runs on until the flight is too high to jump onto, and leaves its door room to swing inwards."""
    door = SCAFFOLD_FOOT - 1.6
    for x in (OUTER_LANE[0] - 0.12, OUTER_LANE[1] + 0.12):
        m.wall((x, door - 0.1), (x, SCAFFOLD_FOOT + 2), (0, 2.3), "boards:pine", 0.16, solid="Wood")
    m.beam((OUTER_LANE[0] - 0.3, 2.36, door - 0.03), (OUTER_LANE[1] + 0.3, 2.4, door - 0.03), 0.2, "walnut")
    with m.at((sum(OUTER_LANE) / 2, 0, door), 180):
        openings.door(m, "ScaffoldBoards", "pine", -1, width, reach=NEAR)
