"""The Dock: the last ship's pad, the watering can that charges it, and the Deck."""
from mathutils import Vector

from . import kit, plants
from .kit import around, disc
from .plan import DECK_Y, DOCK, SHIP
from .plants import rosette
from .skywalk import railing

STATION, DEPARTURE = (0, 0, 47), (0, 0, 52)


def build(m):
    with m.group("DockFloor", grid=1.75):
        m.floor(DOCK.x, 0, DOCK.z, "cobbles:sky", solid="Stone")
        disc(m, SHIP[0], SHIP[2], (5.2, 5.6), "coral")
        for x in (-0.9, 0.9):
            m.floor((x - 0.08, x + 0.08), 0.02, (45.5, 53), "glow:mint")
    with m.group("Furnishings", grid=99):
        rosette(m, (SHIP[0], 0.02, SHIP[2]), 10, 4.6, 2.2, "teal", 18, rise=1, curl=-3, fold=0)
        m.solid((-0.8, 0.8), (0, 2.6), (55.2, 56.8), "Wood", nav=0)
        m.solid((-2.3, 4), (2.6, 10), (53.7, 58.3), "Wood", nav=0)
        m.point("Ship", SHIP, 90)
        m.lamp("Cabin", (3, 6, 56), "amber", 7, 1)
        m.nodes["Lamp_Cabin"].extras["halo"] = 0
        _station(m)
        _deck(m)
        kit.surprise_box(m, "SurpriseDock", -11.6, 60, 110)
        for x, z, yaw in ((-6, 44.5, 70), (6, 44.5, -70), (-11, 54, 0), (-3, 63.5, 90)):
            kit.planter(m, "Dock", x, z, 1.2, 2.6, yaw)
        for x, z, yaw, lamp in ((-4, 42, 30, "Station"), (4.6, 49.5, -100, None), (-9, 58, 100, None)):
            kit.lamp_bud(m, x, z, yaw, 4, lamp=lamp)
        for x, z in ((-12.4, 47.5), (12.4, 47.5)):
            kit.bed(m, "Dock", x, z, 1, 2.6, 5, [(plants.puffball,), (plants.fern, "turquoise"), (plants.reeds,)])
        kit.sign(m, 3.2, 43, 170, "LAST SEED\nNOW BOARDING", 0.16)
    for x, z, size in ((-9, 63.6, 3.4), (-12.2, 62, 2.4)):
        plants.giant(m, (plants.puffball,), x, z, size)


def _station(m):
    """Cells go into the funnel on its back; the spout looks at the ship."""
    m.point("Departure", DEPARTURE)
    with m.thing("Station", STATION):
        m.lathe((0, 0, 0), [(1.3, 0.15), (1.45, 0.3), (1.42, 0.5), (1.25, 2), (1.32, 2.15), (0.9, 2.4), (0.75, 2.55), (0, 2.2)],
                ["teal", "coral", "turquoise", "coral", "turquoise", "ivory", "deep"], 14)
        m.pipe([(0, 0.7, 1.1), (0, 1.3, 1.9), (0, 2.1, 2.35)], [0.36, 0.24, 0.18], "turquoise", 7)
        m.lathe((0, 2.05, 2.3), [(0.18, 0), (0.52, 0.35), (0.5, 0.42), (0, 0.47)], ["ivory", "coral", "glow:lemon"], 10, pitch=62)
        m.pipe([(0, 2.3, 0.8), (0, 3.2, 0.4), (0, 3.35, -0.6), (0, 2.9, -1.4), (0, 2.1, -1.25)], 0.12, "ivory", 6)
        for x, z in ((-0.9, -0.7), (0.9, -0.7), (-0.9, 0.7), (0.9, 0.7)):
            m.ball((x, 0.2, z), 0.24, "ivory", 6)
        for number, yaw in enumerate((180, 90, -90), 1):
            with m.at(yaw=yaw), m.at((0, 1.5, 1.28), pitch=84):
                m.lathe((0, 0, 0), [(0.62, -0.05), (0.58, 0.12), (0.5, 0.1), (0, 0.1)], ["ivory", "ivory", "deep"], 12, scale=(1.2, 1, 0.7))
            m.point(f"StationCounter_{number:02}", around(0, 0, 1.42, yaw, 1.51), yaw + 180)
        m.solid((-1.25, 1.25), (0, 2.5), (-1.25, 1.25), "Metal", name="Station")
        with m.thing("StationButton", (0, 0.82, -1.38), pitch=-90, reach=35, shadow=0):
            m.lathe((0, 0, 0), [(0.24, 0), (0.22, 0.12), (0, 0.2)], "glow:white", 10)


def _deck(m):
    y = DECK_Y
    with m.fineness(1.5):
        for x, z in (((4, 13), (53, 60)), ((11, 13), (60, 62))):
            m.floor(x, y, z, "planks:pink", solid="Wood", thickness=0.25, nav=0)
            m.block(x, (y - 0.3, y - 0.01), z, "ivory", skip="+y")
        m.ramp((3.5, 0, 61), 90, 2, y, 7.5, "planks:pink", "Wood", nav=0)
    for x, z in ((5, 54), (12, 54), (5, 59), (12, 61)):
        m.lathe((x, 0, z), [(0.4, 0), (0.18, 0.6), (0.16, 2.4), (0.7, y - 0.3)], "ivory", 6)
        m.solid((x - 0.2, x + 0.2), (0, y - 0.3), (z - 0.2, z + 0.2), nav=0)
    for path in ([(9, y, 53), (4, y, 53), (4, y, 54.6)], [(4, y, 57.4), (4, y, 60), (11, y, 60)],
                 [(11, y, 53), (13, y, 53), (13, y, 62), (11, y, 62), (3.5, 0, 62)]):
        railing(m, [Vector(point) for point in path])
    for i in range(12):
        m.lathe((4.2 + i * 0.6, 0, 60), [(0.09, 0), (0.04, 1), (0.07, y - 0.3)], "verdigris", 4)
    m.solid((4, 11), (0, y - 0.2), (59.94, 60.06), "Wood", nav=0)
    m.block((2.2, 4), (y - 0.15, y), (55, 57), "turquoise")
    kit.lift(m, "Deck", 10, 52, y)
    kit.lamp_bud(m, 8, 59.3, 180, 2.6, y, "Deck")
    with m.at((7, y, 56), yaw=90):
        _panel(m)


def _panel(m):
    m.lathe((0, 0, 0), [(0.45, 0), (0.16, 0.25), (0.14, 0.7), (0.52, 0.92), (0.48, 1), (0, 1)],
            ["teal", "verdigris", "ivory", "coral", "bone"], 10)
    m.solid((-0.42, 0.42), (0, 1.35), (-0.42, 0.42), name="ShipButton", nav=0)
    m.point("ShipPanel", (0, 0.4, 0))
    with m.thing("ShipButton", (0, 1, 0), reach=25, shadow=0):
        m.lathe((0, 0, 0), [(0.2, 0), (0.2, 0.1), (0.13, 0.17), (0, 0.19)], "glow:red", 12)
    with m.thing("Dewdrop", (0, 1, -0.34), reach=25, shadow=0):
        m.lathe((0, 0, 0.34), [(0.34, 0), (0.35, 0.16), (0.22, 0.36), (0, 0.52)], "water:ice", 10)
    m.pipe([(0.3, 0.9, -0.2), (0.65, 1.2, -0.3), (0.75, 1.4, -0.3)], 0.03, "verdigris", 4)
    m.lathe((0.78, 1.55, -0.3), [(0, -0.04), (0.3, 0), (0.27, 0.05), (0, 0.04)], ["teal", "ivory", "deep"], 10, pitch=90,
            scale=(1.25, 1, 0.8))
    m.point("PanelCounter", (0.78, 1.55, -0.24), 180)
