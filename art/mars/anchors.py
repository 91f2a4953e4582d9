"""Where the game puts people, things and zones, and the viewpoints."""
from .plan import COURT, DECK_Y, DOCK, GREENHOUSE, SAND_GARDEN, SKYWALK_Y
from .sand_garden import height

VIEWS = {
    "Arrival": ((0, 0, -4), 0, -8), "Customs": ((-1.4, 0, -0.4), -42, 0), "DeadRing": ((1, 0, 4), 175, -12),
    "Terminal": ((2, 0, -2), 100, 0),
    "SouthTube": ((-10, 0, 0), -88, 0), "WestTube": ((-18, 0, 3), 0, 0), "EastTube": ((18, 0, 34), 180, 0),
    "NorthTube": ((-15, 0, 38), 88, 0),
    "Levers": ((0.5, 0, 9.6), 0, -12), "Court": ((-14, 0, 14.5), 65, -8), "CourtNorth": ((1, 0, 34), 190, -6),
    "Greenhouse": ((-21.5, 0, 10), -55, -14), "Tent": ((-38.5, 0, 14), -125, 0), "Mural": ((-36.5, 0, 12), 180, 0),
    "Pool": ((-33.5, 0, 24), -65, 6), "PoolFloor": ((-45, -2, 31), 130, -10), "SandGarden": ((21.5, 0, 11), 55, -2),
    "Dune": ((38, 1.6, 20), -85, -4), "Dock": ((-9, 0, 42), 38, -14), "Station": ((0.5, 0, 42.5), 0, -12), "Rim": ((-5, 0, 64.5), -15, 0),
    "Deck": ((10.5, DECK_Y, 56), -90, -4), "Skywalk": ((3, SKYWALK_Y, 26), -12, -8), "Quay": ((-25, SKYWALK_Y, 26), -108, 4),
    "SkywalkEast": ((22, SKYWALK_Y, 26), 115, 18),
}
SCORPIONS = (((29, 26), (33, 31), (38, 28), (33, 27)), ((-10, 50), (-4, 50), (-5, 56), (-9, 54)), ((32, 9), (38, 11.5), (37, 14), (31, 14)),
             ((4, 28), (12, 30), (9, 33.5), (7, 30)))
# Things to throw lie where they are wanted: below the tall bud, and along the bees' way.
PODS = ((-8.6, 12.6), (-9.4, 13.6), (-8, 13.4), (-11.5, -1), (11.5, 1), (-19, 6), (19, 6), (-17, 26), (17, 26), (-3, 39), (3, 37),
        (2.5, 27), (-30, 13), (23, 28), (-7.5, 46.5), (7.5, 46.5))
# Name: (x, y, z) of what some modes leave out.
SUPPLIES = {
    "Nippers": [(-42.4, 0.86, 8.8, 40, 90)], "Shocker": [(19.1, 0.8, 20)], "Blaster": [(-42.9, 0.95, 8.2)],
    "IceTrap": [(-34.2, 0.05, 31.5)],
    "CryoBattery": [(-43.2, 0.15, 7.4), (-6, SKYWALK_Y + 0.15, 26.4), (-44.8, 0.15, 8.6), (20.8, SKYWALK_Y + 0.15, 26.4)],
    "Battery": [(-12.85, 0.8, 30.9), (-13.15, 0.8, 31.1), (-10, 0.15, 55), (6, 0.15, 57), (2, 0.15, 10), (12, 0.15, 43)],
}
COLLECTABLES = ((4, 0, -4), (-14, 0, 1), (19, 0, 24), (-10, 0, 22), (8, 0, 12), (-26, 0, 21), (-38, 0, 16), (-38, -2, 31), (38, 1.6, 20),
                (-7, 0, 62), (12, DECK_Y, 58), (-14, SKYWALK_Y, 26))


def build(m):
    for name, (feet, yaw, pitch) in VIEWS.items():
        m.view(name, feet, yaw, pitch)
    for name in ("Default", "Portal"):
        m.point(name, (0, 0, -4))
    m.point("ShipActivationPanel", (10, DECK_Y, 56), -90)
    m.point("SpaceArcadeLvl3", (4, 0, -2.5), -60)
    m.point("Toaster", (1.7, 0, -2.6), 25)
    m.point("Cell_02", (-19.1, 0.8, 20))
    m.point("PoolMiddle", (-37.5, -0.1, 30))
    m.point("MiniMap_Ground", (0, 0, 0))
    m.point("Mary", (-44, 0.02, 10), 60)
    m.point("MaryOnDeck", (8.3, DECK_Y, 53.9), 172)
    m.point("Neighbor", (0, 0, 38), 90)
    for place, idle in (((8, 0, 38, 90), None), ((18, 0, 18, 180), None), ((29.5, 0, 19, 70), "scarfIdle"), ((6, 0, 12, -60), None),
                        ((-18, 0, 27, 180), None), ((-24.4, 0, 14.5, 90), "water"), ((-7, 0, 27, 0), None), ((-8, 0, 38, -90), None),
                        ((-4, 0, 46, 60), None)):
        m.points("NeighborPatrol", [place], idle=idle)
    m.points("DronePatrol", [(18, 0, 4), (18, 0, 28), (0, 0, 38), (-18, 0, 28), (-18, 0, 4), (-10, 0, 19), (0, 0, 28), (11, 0, 13)])
    for number, places in enumerate(SCORPIONS):
        m.points(f"Scorpion{number}", [(x, height(x, z), z) for x, z in places])
    m.points("Pod", [(x, 0.2, z, x * 50) for x, z in PODS])
    m.points("Collectable", COLLECTABLES)
    for name, places in SUPPLIES.items():
        m.points(name, places)
    _zones(m)


def _zones(m):
    def under(dome):
        return (dome.x[0] + 0.4, dome.x[1] - 0.4), (-2, dome.height), (dome.z[0] + 0.4, dome.z[1] - 0.4)

    hub = (-7.6, 7.6), (0, 9), (-8, 8)
    m.zones("Hub", [hub], "HubZone")
    m.zones("Corridor", [((-19.6, 20.5), (0, COURT.height), (8.4, 39.6)), under(SAND_GARDEN),
                         *((x, (0, 4), (-2, 8.5)) for x in ((-19.6, -8.4), (8.4, 19.6)))], "CorridorZone")
    m.zones("Greenhouse", [under(GREENHOUSE)], "GreenHouseZone")
    m.zones("Ship", [under(DOCK)], "ShipZone")
    for name, volume in (("Hub", hub), ("Tent", ((-47, -41), (0, 3), (7, 13))), ("Deck", ((4, 13), (DECK_Y + 0.2, 7), (53, 60)))):
        m.zone(f"Safe{name}", *volume, "StopChasing")
