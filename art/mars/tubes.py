"""The glass corridors around the Court."""
from math import cos, pi, sin

from mathutils import Vector

from . import kit, plants
from .glasshouse import frost, wall
from .plan import TUBE_HEIGHT

# Of the east half: its floors (x, z), and the walls (from, to) that no dome provides.
FLOORS = (((8, 20), (-2, 2)), ((16, 20), (2, 40)), ((0, 16), (36, 40)))
WALLS = (((8, -2), (18, -2)), ((18, -2), (20, 0)), ((20, 0), (20, 7)), ((8, 2), (16, 2)), ((16, 2), (16, 11)), ((20, 33), (20, 38)),
         ((20, 38), (18, 40)), ((18, 40), (13, 40)), ((16, 33), (16, 36)), ((16, 36), (13, 36)))
# (x, z, yaw of the way through, whether a lamp hangs from it)
HOOPS = ((12, 0, 90, True), (16, 0, 90, False), (18, 2, 0, True), (18, 6.5, 0, False), (18, 12, 0, True), (18, 17.5, 0, False),
         (18, 22, 0, True), (18, 26.5, 0, False), (18, 33.5, 0, True), (18, 36, 0, False), (15, 38, 90, False), (6, 38, 90, True))


def build(m):
    for side, name in ((-1, "West"), (1, "East")):
        with m.group("TubeFloors", grid=1.35, daylight=0.75):
            for x, z in FLOORS:
                x = tuple(sorted(side * edge for edge in x))
                m.floor(x, 0, z, "cobbles:lilac", solid="Tiles")
                m.solid(x, (TUBE_HEIGHT, TUBE_HEIGHT + 0.3), z, nav=0)
        with m.group("Tubes", grid=99):
            for a, b in WALLS:
                wall(m, Vector((side * a[0], 0, a[1])), Vector((side * b[0], 0, b[1])), TUBE_HEIGHT, girth=0.94)
            for x, z, yaw, is_lit in HOOPS:
                with m.at((side * x, 0, z), yaw):
                    _hoop(m, is_lit, f"{name}Tube" if z == 22 else None)
            ridge = [(8, 0), (18, 0), (18, 38), (0, 38)]
            m.pipe([(side * x, TUBE_HEIGHT + 0.05, z) for x, z in ridge], 0.09, "turquoise", 4, elbow=2)
            for x, z, yaw in ((13.5, -1.2, 90), (16.8, 5, 0), (19.2, 15.5, 0), (16.8, 23.5, 0), (16.8, 31.5, 0), (5.5, 39.2, 90)):
                kit.planter(m, name, side * x, z, 1.1, 2, yaw)
            kit.surprise_box(m, f"Surprise{name}", side * 19.1, 20, -side * 90)
            plants.scatter(m, name, (side * 18.6, side * 19.2), (-0.6, 1), 2)
            plants.scatter(m, name, (side * 18.4, side * 19), (37.6, 38.8), 2)
    with m.group("Tubes"):
        for x, z, yaw in ((-10.5, 0.3, -90), (-16, 0.3, -70), (-18, 4, 0), (-18, 8.6, -40)):
            kit.chalk_arrow(m, x, z, yaw)
        kit.sign(m, -19.5, 5.5, 115, "SHH! SEEDLINGS\nARE SLEEPING", 0.15)
    with m.group("Tubes"):
        # For one who has taken the wrong door, and comes from the hub.
        kit.chalk_arrow(m, 10.5, 0.3, -90)
        with m.detail(30):
            m.text((11.7, 0.035, 0.3), "MARY", 0.62, "glow:white", yaw=-90, pitch=-90)
        kit.sign(m, 19.5, 5.5, -115, "THE BEES ARE\nWORKING")
        _exhibits(m)
        for side in (-1, 1):
            kit.sign(m, side * 18.9, 13.1, side * -140, ("GREENHOUSE", "SAND\nGARDEN")[side > 0], 0.18)
            kit.sign(m, side * 12.7, 39.3, side * 125, "THE LAST\nSHIP", 0.19)
            kit.sign(m, side * 7.3, 39.3, side * -125, "THE LAST\nSHIP", 0.19)


def _exhibits(m):
    """What the gardeners were proud of."""
    for z, size in ((24.6, 0.7), (25.9, 1.4), (27.2, 2.6)):
        _pot(m, 19.3, z)
        plants.plant(m, (plants.fiddlehead,), (19.3, 0.5, z), size)
    kit.sign(m, 19.5, 23.4, -115, "FRIDAY, SATURDAY,\nOH DEAR", 0.13)
    for z, kind in ((24.6, (plants.puffball,)), (26.1, (plants.fern, "leaf")), (27.6, (plants.reeds,))):
        _pot(m, -19.3, z)
        plants.plant(m, kind, (-19.3, 0.5, z), 0.6)
        m.lathe((-19.3, 0.52, z), [(0.36, 0), (0.42, 0.35), (0.36, 0.75), (0.2, 0.98), (0, 1.05)], "water:ice", 9)
        m.solid((-19.75, -18.85), (0, 1.6), (z - 0.45, z + 0.45), nav=0)
    kit.sign(m, -19.5, 23.4, 115, "WEEDS FROM EARTH\n(VERY RARE)", 0.13)


def _pot(m, x, z):
    m.lathe((x, 0, z), [(0.3, 0), (0.42, 0.42), (0.46, 0.5), (0.36, 0.5), (0, 0.46)], ["clay", "ivory", "ivory", "wine"], 8)
    m.solid((x - 0.35, x + 0.35), (0, 0.9), (z - 0.35, z + 0.35), nav=0)


def _hoop(m, is_lit, lamp):
    arch = [Vector((-2.05 * cos(i * pi / 6), TUBE_HEIGHT - 2 + 2.05 * sin(i * pi / 6), 0)) for i in range(7)]
    m.pipe([(-2, 0, 0), *arch, (2, 0, 0)], [0.24, *[0.12] * 7, 0.24], "ivory", 4)
    with frost(m):
        for a, b in zip(arch[1:5], arch[2:6]):
            share = m.random.uniform(0.1, 0.7)
            m.face([a.lerp(b, share), a.lerp(b, share + 0.15), a.lerp(b, share) - Vector((0, m.random.uniform(0.3, 0.65), 0))], "ice")
    if is_lit:
        kit.bud(m, (0, TUBE_HEIGHT - 0.12, 0), 0.85, 6.5, lamp)
