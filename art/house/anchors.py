"""Zones, locks, routes and places that the game looks up by name. Anchors of a visible object are made with that object."""
import math

from .plan import BALCONY, BASEMENT, CELLAR, DRIVE, FIRST, HOUSE, PERGOLA, PLOT, SECOND, SEWER, THIRD, TOWER
from .yard import GATE

ATTIC_TOP = THIRD + 3
LOCK_HEIGHT = 1.1
# Number, name, place on the floor, and the way it looks. Saves know the locks by their numbers.
LOCKS = [
    (1, "Gate", (-6, FIRST, -15.8), 180), (2, "Front", (0.5, FIRST, -0.15), 180), (3, "Back", (-0.5, FIRST, 14.85), 180),
    (4, "SculleryOuter", (10.15, FIRST, 11.5), 90), (5, "Wicket", (13.5, FIRST, 23.7), 180), (6, "Study", (1.85, SECOND, 11.5), 270),
    (7, "ScaffoldBoards", (12.85, FIRST, -0.45), 0), (8, "ServerRoom", (1.85, CELLAR, 11), 270), (9, "Garage", (10.15, CELLAR, 2.9), 90),
    (10, "Iron", (-9.6, CELLAR, 13), 90), (11, "PassageToIronRoom", (-1.85, CELLAR, 13.5), 90), (12, "Culvert", (-8.5, 0, 30.55), 0),
]
# Three places for a battery in each room, named by floor and room.
BATTERIES = {
    "First_Kitchen": [(9.5, 0.9, 6.1), (6.4, 0.8, 3.4), (3, 0, 1.6)],
    "First_LivingRoom": [(-5.5, 1.45, 7.9), (-9.3, 0, 5.3), (-5.3, 0.55, 14.2)],
    "First_SideRoom": [(-9.3, 0.8, 1.6), (-3, 0, 3.9), (-5.8, 0, 3.6)],
    "Second_Bedroom": [(8.6, 4.25, 3.2), (3, 3.5, 5.4), (6, 3.5, 1.2)],
    "Second_WinterGarden": [(-5.8, 3.5, 5.2), (-5, 4, 14.4), (-9.2, 3.5, 11.2)],
    "Second_TrophyRoom": [(-8.8, 3.5, 1), (-4.4, 3.5, 1.2), (-5, 3.5, 3.4)],
    "Third_Workshop": [(5.4, 7.8, 4.4), (-0.9, 7, 6.6), (0.4, 7, 2.6)],
    "Third_ProjectionRoom": [(-1.2, 7, 9.8), (5.5, 7, 11.8), (2, 7, 12)],
    "Outbuildings_Garage": [(19.4, -2.7, 2.4), (11, -3.5, -0.6), (17.8, -3.5, 7)],
    "Outbuildings_Greenhouse": [(-10.7, 0.8, 21.6), (-14, 0, 17.3), (-8.7, 0, 21)],
}
IMPORTANT_BATTERIES = {BATTERIES[room][0] for room in ("First_Kitchen", "Second_Bedroom", "Third_Workshop")}
# For each room of the police-camera game: its cameras (place, yaw), its spawn point and three points to patrol.
WATCHED_ROOMS = {
    "Hallway": (FIRST, [((1.5, 0.6), 340), ((-1.5, 14.4), 160)], [(0, 8), (0, 2.5), (0, 6), (0, 12.5)]),
    "Kitchen": (FIRST, [((2.6, 0.6), 60)], [(4, 2), (8, 2), (8, 6), (4.3, 6)]),
    "Upstairs": (SECOND, [((1.5, 0.6), 340), ((-1.5, 14.4), 160)], [(0, 8), (0, 2.5), (0, 6), (0, 12.5)]),
    "Sideroom": (FIRST, [((-2.6, 0.6), 295)], [(-5, 2.6), (-4.4, 2), (-6.3, 2.8), (-7.7, 2.6)]),
}
# Name, feet, yaw, pitch.
VIEWS = [
    ("Gate", (-6.8, 0, -18.5), 20, -12),
    ("FrontYard", (-6.5, 0, -11), 28, -14),
    ("FrontDoor", (0.3, 0, -5), 0, -6),
    ("Bank", (-18.7, 2, -6), 40, -6),
    ("Pool", (-16.7, 0, 15), 150, -5),
    ("Greenhouse", (-8.8, 0, 19.5), 270, 3),
    ("BackYard", (1.5, 0, 22.5), 225, -8),
    ("EastYard", (18.8, 0, 7.5), 305, -18),
    ("Drive", (15.5, 0, -16.5), 0, 6),
    ("Balcony", (-11.5, SECOND, 5.6), 345, 5),
    ("Pergola", (0, SECOND, 23.3), 180, -6),
    ("Scaffold", (12.3, SECOND, 8.8), 195, -5),
    ("RoofWalk", (8.5, THIRD, 1), 350, -22),
    ("Hall", (0, FIRST, 1.6), 0, 2),
    ("SideRoom", (-3.4, FIRST, 3.2), 255, 5),
    ("LivingRoom", (-8.9, FIRST, 6), 25, 4),
    ("Organ", (-3.6, FIRST, 12.4), 285, 2),
    ("Kitchen", (3, FIRST, 1.2), 55, 5),
    ("Scullery", (7.4, FIRST, 9.6), 325, 4),
    ("Stairwell", (-4.1, FIRST, 5.1), 8, -10),
    ("Gallery", (0, SECOND, 13.2), 180, 2),
    ("TrophyRoom", (-3.4, SECOND, 2), 275, 2),
    ("WinterGarden", (-7.4, SECOND, 6.4), 5, 3),
    ("Bedroom", (3.2, SECOND, 4.6), 110, 5),
    ("Bath", (8.8, SECOND, 8.5), 265, 6),
    ("Study", (3.4, SECOND, 12), 75, 4),
    ("Orrery", (6.2, SECOND, 15.5), 12, -14),
    ("Workshop", (-1, THIRD, 5), 85, 3),
    ("ProjectionRoom", (2.4, THIRD, 8.4), 350, 3),
    ("Lobby", (-2.4, THIRD, 3.4), 265, 6),
    ("Closet", (-2.4, THIRD, 12.1), 270, 10),
    ("PumpHall", (-1, CELLAR, 6.5), 115, 2),
    ("Store", (-3.4, CELLAR, 2), 275, 4),
    ("Passage", (0, CELLAR, 9.3), 0, 2),
    ("ServerRoom", (3.5, CELLAR, 11.6), 80, 2),
    ("IronRoom", (-4, CELLAR, 12.4), 272, 2),
    ("Garage", (18, CELLAR, 7.2), 222, 14),
    ("PitGallery", (11, SEWER, -18.75), 270, 0),
    ("DuckHall", (-17.5, SEWER, -20.3), 0, -4),
    ("GuardDucks", (-16.8, SEWER, -11.8), 100, -3),
    ("Drain", (-7, CELLAR, 0.6), 180, 22),
    ("Tunnel", (-27.3, SEWER, -11), 350, 0),
    ("SluiceHall", (-30, SEWER, 34.8), 25, -6),
    ("Culvert", (-9, 0, 27), 0, 3),
    ("MaryBasement", (-42.8, BASEMENT, 40), 130, 4),
    ("MaryRamp", (-45.1, 0, 31.5), 0, 25),
]


def build(m):
    _zones(m)
    _routes(m)
    _loot(m)
    _police_cameras(m)
    for number, name, (x, y, z), yaw in LOCKS:
        m.point(f"Lock_{name}", (x, y + LOCK_HEIGHT, z), yaw, number=number)
    for name, y in (("First", FIRST), ("Second", SECOND), ("Third", THIRD), ("Ground", 0)):
        m.point(f"MiniMap_{name}", (0, y, 7.5))
    for view in VIEWS:
        m.view(*view)


def _zones(m):
    x, z = HOUSE
    # From the garage up: whoever jumps in its pit has come from the sewers.
    tall = (-2.8, 22)
    # Whoever leans on the wall or the garage door from outside isn't in it yet.
    (west, east), (south, north) = ((low + 0.6, high - 0.6) for low, high in PLOT)
    m.zones("Yard", [((west, DRIVE[0][0]), tall, (south, north)), ((DRIVE[0][0], east), tall, (DRIVE[1][1] + 0.6, north))], "Yard")
    orrery = (TOWER[0], (SECOND, SECOND + 6), TOWER[1])
    attic = [((-5, 6), (THIRD, ATTIC_TOP), (2, 13)), ((-6, -5), (THIRD, ATTIC_TOP), (2, 4.5)), ((-6, -5), (THIRD, ATTIC_TOP), (11, 13))]
    for tag in ("House", "FullHous"):
        m.zones(tag, [(x, (CELLAR, THIRD), z), orrery, *attic], tag)
    up = (THIRD, ATTIC_TOP)
    m.zones("Roof", [(x, up, (0, 2)), (x, up, (13, 15)), ((-10, -6), up, (2, 13)), ((6, 10), up, (2, 13))], "Roof")
    second = (SECOND, SECOND + 3)
    terraces = [(BALCONY[0], second, BALCONY[1]), (PERGOLA[0], second, PERGOLA[1])]
    for tag, volumes, porches in (("FirstFloor", [(x, (FIRST, 3), z)], [(x, (CELLAR, FIRST), z)]),
                                  ("SecondFloor", [(x, second, z), orrery], terraces),
                                  ("ThirdFloor", attic, [])):
        m.zones(tag, volumes, tag)
        m.zones(f"{tag}Area", volumes + porches, f"{tag}Area")
    low = (0, 2)
    ring = [((-12, 12), low, (-2, -0.5)), ((-12, 3.5), low, (15.5, 17)),
            ((-12, -10.5), low, (-0.5, 15.5)), ((10.5, 12), low, (-0.5, 15.5))]
    drain, garage_door = ((-7.75, -6.25), (CELLAR - 1.5, -1), (-2.5, -1)), (DRIVE[0], (CELLAR, -1), (-5, -3.5))
    bridge_end = (-2, 2), second, (30, 31.5)
    m.zones("Ground", [*ring, drain, garage_door, bridge_end], "Ground")
    m.zone("GateBuffer", GATE, (0, 3), (-16.25, -14.5), "StopChasing")
    m.zone("GateObstacle", GATE, (0, 2.25), (-16, -15.3))
    m.zone("TaskDoor_Front", (-1, 1), (0, 2.25), (-1.5, -0.2), "TaskDoor")
    m.zone("TaskDoor_Wicket", (13, 15), (0, 2.25), (24.1, 25.4), "TaskDoor")
    m.zone("ElectricField", (10.15, 11.6), (CELLAR, CELLAR + 2.25), (3.1, 4.9))


def _routes(m):
    m.point("Neighbor", (0, FIRST, 8), 180)
    m.point("BasementDoor", (-8.5, CELLAR, 13), 90)
    m.point("MarySecretBasement", (-43, BASEMENT, 40), 120)
    read, stir = ((-8, FIRST, 8.6, 90), {"idle": "Read"}), ((8.2, FIRST, 4, 90), {"idle": "Stir"})
    passing = {"suppressIdle": 1}
    # All over his ground, and then where the main story has the player look for something. Not in the cellar, which has one way out.
    rounds = {
        "": [
            ((0, FIRST, 8, 180), {}),
            stir,
            ((5, FIRST, 12.5, 0), passing),
            ((17.8, 0, 12, 270), {}),
            ((-12.3, 0, 19.5, 270), {"idle": "Water"}),
            ((-10.8, 0, 12.5, 270), passing),  # Whoever comes over the wall waits there for him to go.
            read,
            ((0, SECOND, 8, 90), passing),
            ((-4.6, SECOND, 2.3, 270), {}),
        ],
        "Downstairs": [
            ((0, SECOND, 8, 90), {}), ((0, FIRST, 8, 180), passing), stir, ((0, FIRST, 12.5, 0), passing), read, ((-5, FIRST, 2.6, 90), {}),
        ],
        "Upstairs": [
            ((0, SECOND, 8, 90), {}), ((-4.6, SECOND, 2.3, 270), {}), ((-7.4, SECOND, 6.4, 5), passing), ((0, SECOND, 12.5, 90), {}), read,
        ],
    }
    for name, places in rounds.items():
        for place, marks in places:
            m.points(f"NeighborPatrol{name}", [place], **marks)


def _loot(m):
    for room, places in BATTERIES.items():
        for place in places:
            m.points(f"Battery_{room}", [place], important=1 if place in IMPORTANT_BATTERIES else None)
    m.points("Battery_Important", [(5, SECOND, 19.8), (-3.6, THIRD, 12.1), (8, CELLAR, 10)], important=1)
    m.points("Locker", [(1.3, FIRST, 10.5), (3, FIRST, 9.8), (-2.9, FIRST, 14.4), (3, SECOND, 10.8), (8, SECOND, 8), (-4, THIRD, 3),
                        (-5, CELLAR, 2.2), (18.5, CELLAR, -0.5)])
    m.point("Ambient_Pumps", (4.5, CELLAR + 1, 2), sound="Pipes")
    m.point("Ambient_Greenhouse", (-12, 1, 19.5), sound="Crickets")


def _police_cameras(m):
    for room, (y, cameras, walk) in WATCHED_ROOMS.items():
        for number, ((x, z), yaw) in enumerate(cameras, 1):
            m.point(f"PoliceCamera_{room}_{number:02}", (x, y + 2.6, z), yaw, 25)
            m.point(f"PoliceCameraHit_{room}_{number:02}", (x + math.sin(math.radians(yaw)) * 3, y, z + math.cos(math.radians(yaw)) * 3))
        m.point(f"PoliceCameraSpawn_{room}", (walk[0][0], y, walk[0][1]))
        m.points(f"PoliceCameraPatrol_{room}", [(x, y, z) for x, z in walk[1:]])
        m.points("MinigamePoliceCamerasGlyphs", [(x, y + 1.5, z) for x, z in walk], room=room)
        m.points("GlyphBlock", [(x + side, y, z) for x, z in walk for side in (-0.5, 0.5)], room=room)
    m.points("MinigamePoliceCamerasCinematicComplete", [(-0.6, FIRST, 7), (0.6, FIRST, 8), (0, FIRST, 9.5)])
