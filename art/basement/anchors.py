"""Zones, routes and places that the game looks up by name. Anchors of a visible object are made with that object."""
from .plan import HIDEOUT, LANDING, UP

NAVE_ROUND = [(9, 0, -4), (-1.5, 0, -8), (-9, 0, 3), (3, 0, 7.5), (12.7, UP, 8), (-12.7, UP, -4), (-15, 0, 0.5)]
PATROLS = {
    "NeighborPatrol1": NAVE_ROUND,
    "NeighborPatrol2": [*NAVE_ROUND, (5, 0, -21), (-5, 0, -20)],
    "ProbeNave": [(3, 0, -8), (-8.8, 0, -3), (-8.8, 0, 4), (-4, 0, 7.5)],
    "ProbeLost": [(8, 0, -16.5), (4.5, 0, -21), (10.3, 0, -21.8)],
    "ProbeWard": [(-1, 0, -20), (-6, 0, -20), (-8.6, 0, -20.6)],
    "ProbeDen": [(1, UP, 15.6), (-1, UP, 20.5), (-4, UP, 16)],
}
THINGS_TO_THROW = [(15.2, UP, 2.4), (12.9, UP, -4.2), (12.8, UP, 9), (9.5, 0, 3.6), (12.6, 0, -8), (-9.6, 0, -6.6), (-4, 0, 12.6),
                   (3.2, 0, -12.4), (10.4, 0, -16.4), (3.4, 0, -22), (0.8, 0, -18.2), (-15, 0, 2.6), (-18.4, -UP, -8), (-21.4, -UP, -8.4),
                   (3.9, UP, 15.4), (22.6, 0, 10)]
COLLECTABLES = [(20.6, UP, -1.8), (-12.8, UP, 12.8), (-12.8, UP, -12.8), (7.8, 0, 10.5), (12.4, UP, -24.6), (-12.8, 0, -24.8),
                (-25, 0, -3.6), (-27.6, -UP, -9.8), (-12.8, 0, 23.2), (3.2, 0, 16.4), (-7, UP, 25), (24.8, 0, 15.6)]
# Name, feet, yaw, pitch.
VIEWS = [
    ("Start", (17, UP, 0), 270, 0), ("Rail", (12.2, UP, 0), 270, -2), ("Landing", (15, UP, -1.6), 68, 4),
    ("Easel", (12.2, UP, 1.2), 20, 4), ("Pulpit", (3, UP, -12.4), 350, 2), ("GalleryWest", (-12.4, UP, 9), 122, -4),
    ("Dragon", (10.6, 0, -1.6), 283, -17), ("Arcade", (12.6, 0, -3), 185, 0), ("NaveSouth", (7, 0, -9.3), 262, -8),
    ("NaveNorth", (-9.4, 0, 2), 38, -14), ("Sluice", (-8.4, 0, 9.6), 335, 0), ("LostProperty", (9.8, 0, -15), 212, -9),
    ("Shelf", (10.5, UP, -23.6), 335, 12), ("Ward", (1, 0, -20), 270, 0), ("Beds", (-2.6, 0, -22.4), 200, 8),
    ("Tank", (-14.6, 0, -0.9), 262, -9), ("Grotto", (-21.6, -UP, -7.4), 205, -2), ("Frog", (-22, -UP, -13.4), 243, 2),
    ("Laundry", (-11, 0, 14.8), 0, 2), ("Island", (-1, 0, 23.1), 285, 4), ("Hideout", (3.6, 0, 16.8), 62, 3),
    ("Chalk", (6.6, 0, 17.6), 0, -2), ("Den", (2.6, UP, 15), 335, -7), ("Porch", (14.8, 0, 10.2), 72, -2),
    ("Dynamo", (19.2, 0, 15.4), 6, -10),
]


def build(m):
    m.point("Default", (17, UP, 0), 270)
    m.point("Portal", (7.5, 0, 0), 270)
    m.point("SpaceArcadeLvl2", (19, UP, 1.8), 270)
    m.point("Neighbor", (12.5, 0, 0), 270)
    m.point("NeighborDestination", (8, 0, -4))
    for name, places in PATROLS.items():
        m.points(name, places)
    # Where neither the neighbour goes nor the way to a panel leads, and lit red: who looks, passes.
    m.points("Trap", [(10.2, 0, 5.8), (-12.6, 0, 9.4)])
    m.points("Throwable", THINGS_TO_THROW)
    m.points("Collectable", COLLECTABLES)
    _loot(m)
    for room in (LANDING, HIDEOUT):
        m.zone(f"StopChasing{room.name}", (room.x[0] + 0.3, room.x[1]), (room.y, room.y + 3), (room.z[0] + 0.3, room.z[1]), "StopChasing")
    m.zone("Rail", (11.5, 13.8), (UP, UP + 3), (-3.4, 3.4))
    m.zone("Laundry", (-13.7, -8.4), (0, 3), (14.8, 17.4))
    m.zone("Dynamo", (14.3, 25.7), (0, 3), (14.9, 23.7))
    m.point("MiniMap_Ground", (0, UP, 0))
    for view in VIEWS:
        m.view(*view)


def _loot(m):
    m.point("WaterValve", (-9.7, 0.9, -23.3))
    m.point("PrisonKey", (-2.45, 0.9, 24.5))
    m.point("Pan", (17.5, UP + 0.82, -3.1))
    m.point("Blaster", (8.6, UP, -24.8))
    m.point("Shocker", (-3, 0.6, -15.8))
    # The harder the mode, the fewer of each list are there.
    m.points("Battery", [(0.2, 0.6, -24.2), (20.2, 0.52, 13.1), (-25, 0, 5), (-6, 0.6, -15.8), (24.6, 0, 12.4), (-18, 0, 5)])
    m.points("CryoBattery", [(-3.9, 0, -12.3), (-17.4, -UP, -17), (7.9, 0, -17.9), (-27, -UP, -10.4)])
