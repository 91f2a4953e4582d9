"""Zones and points that span several quarters. Points are (x, y, z) or (x, y, z, yaw)."""
from .plan import EAST, NORTH, PLATEAU, PLOT_X, PLOT_Z, RING_Z, SOUTH, WEST

UP = PLATEAU
HEAD_ROOM, OPEN_AIR = (0, 3), (-0.5, 22)
HOME_PLOT = (-19.5, 4.5), (0, 8), (-46, -24.4)


def build(m):
    _zones(m)
    _people(m)
    _finds(m)
    _mini_games(m)
    m.view("Menu", (7, 2.5, -18.5), -32, -12)
    m.view("SouthStreet", (-24, 0, -21), 75, -6)
    m.view("WestStreet", (-23, 0, 27), 165, -6)
    m.view("BackPath", (-2, 0, -49), 75, -6)


def _zones(m):
    m.zones("City", [((WEST, EAST), OPEN_AIR, (SOUTH, PLOT_Z[0])), ((WEST, EAST), OPEN_AIR, (PLOT_Z[1], NORTH)),
                     ((WEST, PLOT_X[0]), OPEN_AIR, PLOT_Z), ((PLOT_X[1], EAST), OPEN_AIR, PLOT_Z)], "City")
    m.zones("MissionsZone", [(PLOT_X, (-0.5, 6), (PLOT_Z[1], RING_Z[1])), ((13, 18), (-4, 3), (-16, -3))], "MissionsZone")
    m.zone("StopChasing_Home", *HOME_PLOT, "StopChasing")
    m.zone("StopChasing_Shop", (31, 40), HEAD_ROOM, (-21, -11), "StopChasing")
    m.zone("StopChasing_Cafe", (10, 20), HEAD_ROOM, (-43, -35), "StopChasing")
    m.zone("StopChasing_Gate", (-9, -3), HEAD_ROOM, (-19, -16.5), "StopChasing")
    m.zone("Dangerous_Pavement", PLOT_X, HEAD_ROOM, (-17.5, -16), "DangerousZone")
    m.zone("TaskDoor_Den", (-2, 3), HEAD_ROOM, (-34.5, -33), "TaskDoor")
    m.zone("RunnersSafe", *HOME_PLOT)
    m.points("RunnersSafe", [(-9, 0, -28), (-9.5, 0, -32), (-3.5, 0, -29.5), (-3.5, 0, -34)])
    halves, thirds = ((SOUTH + 2, 5), (5.5, NORTH - 2)), ((WEST + 2.5, -18), (-17.5, 17.5), (18, EAST - 2.5))
    # Only who pushes at the edge is told about it, not who follows a path along it.
    edge = 0.4
    strips = [(x, OPEN_AIR, z) for x in ((WEST, WEST + edge), (EAST - edge, EAST)) for z in halves]
    strips += [(x, OPEN_AIR, z) for z in ((SOUTH, SOUTH + edge), (NORTH - edge, NORTH)) for x in thirds]
    m.zones("MapLimitsTips", strips)
    deliveries = {"Peter": (-40.7, 0, -29.3), "Agatha": (3, UP, 37.6), "Mary": (-39, 0, 32.8), "Bandstand": (16, 0, -29),
                  "Den": (0.5, 0, -36.5), "Cafe": (13, 0, -39.4)}
    for name, (x, y, z) in deliveries.items():
        m.zone(f"Delivery_{name}", (x - 1, x + 1), (y, y + 2), (z - 1, z + 1))


def _people(m):
    m.point("Default", (-6, 0, -28))
    m.point("SpaceArcade", (17, 0, -37), 90)
    m.point("Brancy", (18, 0, -38.2), 300)
    m.point("Policeman", (40, 0, 31), 270)
    beat = [(40, 0, 29), (24, 0, 20), (25.5, 0, 2), (24, 0, -20), (4, 0, -20.5), (-9, 0, -22), (-23, 0, -18),
            (-23, 0, 14), (-12, 0, 27), (12, 0, 27)]
    m.points("PolicePatrol", beat)
    for stop, target in ((3, (33, 1.5, 3)), (6, (-12, 0, -20)), (8, (-21, 1, 18))):
        m.point(f"PolicePatrolTarget_{stop:02}", target)
    m.points("NeighborRingPatrol", [(-6, 0, -20), (22, 0, -19), (23, 0, 10), (16, 0, 27), (-22.5, 0, 26), (-23, 0, -8)])


def _finds(m):
    m.points("Collectable", [
        (-13.6, 4.5, -30.4), (-9, 0, -45.5), (2.3, 0, -39.3), (-24.8, 0, -38), (16, 0, -31), (11, 0, -44.5),
        (38.5, 0, -40.5), (46.5, 0, -46),
        (52.8, 0, -37), (42.5, 0, -9.5), (32.1, 3.5, 5.2), (46, 0, 3.3), (40.3, 0, 22), (47, 0, 12.5), (51.5, 0, 33), (43, 0, 57),
        (25, UP, 52), (-17, UP, 35), (-10.5, UP, 34), (-51, 0, 41), (-34, 0, 58), (-52.5, 1, 2), (-48.5, 0, -46), (-31, 0, -42.5)])
    m.point("KingDuckCafe", (10.9, 0, -41.7))
    sounds = (("Farm", (-31, 1, -33), "Crickets"), ("Home", (-9, 1, -32), "Crickets"), ("Mary", (-48, 1, 36), "Crickets"),
              ("Meadow", (0, UP + 1, 52), "Crickets"), ("WaterMain", (10.5, 3, -23), "Pipes"))
    for name, place, sound in sounds:
        m.point(f"Ambient_{name}", place, sound=sound)
    # Whoever stands before one sees its quarter behind it.
    plates = {"Neighbor": (-7.2, 0, -22.6, 176), "BoyHome": (0.2, 0, -24), "Piter": (-27, 0, -25, 60), "Agata": (8.5, UP, 39.6, 65),
              "Shop": (28.8, 0, -12.3, 270), "PetShop": (28.8, 0, 3.2, 270), "Bank": (28.4, 0, 20.8, 270), "Mary": (-35, 0, 27.8, 150),
              "ServiceStation": (29, 0, -26, 315), "Cafe": (19, 0, -24.7), "PoliceStation": (37, 0, 33.6, 180)}
    for quarter, (x, y, z, *yaw) in plates.items():
        m.point(f"NamePlate_{quarter}", (x, y, z), *yaw, quarter=quarter)


def _mini_games(m):
    m.points("PoliceAmbush", [(24, 0, 28), (31, 0, 24), (39, 0, 28), (40, 0, 35)])
    for course, start, finish in (("A", (35.5, 12, -16), (38.5, 16, 18)), ("B", (47, 6, 24), (47, 20, -22))):
        m.point(f"JumpingPuzzle{course}Start", start)
        m.point(f"JumpingPuzzle{course}Finish", finish)
