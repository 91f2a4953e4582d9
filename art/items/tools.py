"""Tools stand on their handles, with the working end up."""
from .catalogue import FLAT, LONG, ORIGIN, STANDING, item
from .outlines import FLAME, cog, oval, placed, polar, softened, symmetric


def tool(kind, view=LONG):
    return item(kind, grip=ORIGIN, view=view)


def pivot(m, y, radius):
    m.barrel((0, y, -1.2), [(0, 0), (radius, 0.2), (radius, 2.2), (0, 2.4)], "brass", 10)


@tool("Nippers")
def nippers(m):
    for _ in m.both_sides():
        m.hose([(-0.6, 9, 0), (1.8, 6, 0), (3, 3, 0)], 0.8, "steel")
        m.hose([(2.2, 5.2, 0), (3.6, 0, 0), (3.2, -5, 0), (3.9, -8, 0)], [1.15, 1.25, 1.15, 1], "orange", 8)
        m.plate((0, 9, 0), [(0, -1.8), (2.8, -0.6), (4, 2.6), (3.4, 5.4), (0.7, 7.4), (1.4, 4.4), (0, 1.4)], 1.8, "silver")
    pivot(m, 9, 1.3)


@tool("Secateur")
def pruning_shears(m):
    for _ in m.both_sides():
        m.hose([(0, 8, 0), (2.6, 4, 0), (4, -2, 0), (3.6, -8, 0)], [1, 1.2, 1.3, 1.1], "grass", 8)
    m.plate((0, 8, 0.35), [(-1.6, -1.4), (2.2, -0.6), (4.6, 3.4), (4.8, 7.6), (2.6, 12), (1.4, 6), (-1.2, 2)], 0.7, "silver")
    m.plate((0, 8, -0.35), [(1.4, -1), (-2, -0.6), (-4, 3), (-4.2, 6), (-2.8, 9), (-2.2, 5), (0.6, 2)], 0.8, "slate")
    m.coil((2.6, 2, 0), 0.8, 5.2, 4, 0.2, "silver", roll=90)
    pivot(m, 8, 1.2)


@tool("Shovel")
def shovel(m):
    m.rod((0, -16, 0), (0, 34, 0), 1.9, "pine", 10)
    m.pipe([(-6, -27, 0), (-5.6, -20, 0), (0, -15, 0), (5.6, -20, 0), (6, -27, 0)], 1.3, "teal", 8, elbow=3)
    m.rod((-6.6, -26, 0), (6.6, -26, 0), 1.8, "oak", 10)
    m.lathe((0, 26, 0), [(0, 0), (2.4, 0), (2.6, 8), (0, 22)], "steel", 10)
    for _ in m.both_sides():
        with m.at((0, 34, -0.6), yaw=-14):
            m.plate((0, 0, 0), [(-0.4, 0), (11, 0), (11.4, 12), (9.6, 19), (5.4, 24.6), (-0.4, 28)], 1, "silver")
            m.cube((6.6, 0, 0), (9, 1.2, 2.4), "steel")


@tool("Wrench")
def wrench(m):
    m.plate((0, 0, 0), symmetric([(1.7, 14), (1.5, 4), (1.8, -7)]), 1.3, "silver")
    m.plate((0, 16, 0), [(-2, -4), (2, -4), (4.8, -1.4), (5, 2.6), (2.4, 6), (2.1, 0.8), (0, -0.4), (-2.1, 0.8), (-2.4, 6), (-5, 2.6),
                         (-4.8, -1.4)], 1.8, "silver", roll=14)
    m.hoop((0, -9.4, 0), 2.7, 1.1, "silver", 12)
    m.cube((0, 2, 0), (4, 12, 2), "blue", bevel=0.7)


@tool("Saw", view=(-15, 8, 50))
def saw(m):
    teeth = [point for i in range(12) for point in ((-7.4 + i * 0.3, 8 + i * 3), (-5.4 + i * 0.3, 10.8 + i * 3))]
    m.prism((0, 0, 0), [(5.5, 6), (-5.5, 6), *teeth, (4.5, 44)], 0.4, "silver", edge="white")
    m.cube((5, 24, 0), (1.2, 40, 0.9), "steel", roll=1.4)
    m.plate((0, 7, 0), softened([(-7, -2), (-6.6, 4), (0, 3), (6.6, 6), (7, -2)]), 2.6, "oak")
    m.pipe([(-4.6, 6, 0), (-5.4, -1, 0), (5, 0.6, 0), (4.8, 6, 0)], 1.6, "oak", 8, elbow=2.4)
    for x in (-3, 3):
        m.ball((x, 7.8, 0), (0.9, 0.9, 1.7), "gold")


@tool("CrowBar")
def crowbar(m):
    m.pipe([(0, -11, 0), (0, 24, 0), (-2.4, 31, 0), (2, 36, 0), (8, 35.4, 0)], 1.9, "orange", 6, elbow=2.5)
    for z in (-1.1, 1.1):
        m.beam((7.4, 35.5, z), (16, 33, z * 1.7), (1.8, 3.2), "silver", taper=(0.8, 0.15))
    m.beam((0, -10, 0), (-3.4, -19, 0), (3.8, 3.4), "silver", taper=(1.3, 0.12))
    m.rod((0, -6, 0), (0, 6, 0), 2.3, "teal")


@tool("FishNet", view=(-30, 8, 40))
def fishing_net(m):
    m.rod((0, -8, 0), (0, 27, 0), 1.2, "pine")
    m.rod((0, -9, 0), (0, 5, 0), 1.7, "teal")
    m.hoop((0, 39, 0), 12.5, 1, "orange", 18)
    rings = ((12.5, 0), (11, -6), (7.5, -12), (0.4, -16))
    for _ in m.around(10, (0, 39, 0), axis="roll"):
        m.pipe([(0, radius, z) for radius, z in rings], 0.3, "cream", 4)
    for radius, z in rings[1:3]:
        m.hoop((0, 39, z), radius, 0.3, "cream", 10, 4)


@tool("FishingRod", view=(-10, 8, 35))
def fishing_rod(m):
    m.hose([(0, 8, 0), (0, 34, 0), (-4, 54, 0), (-13, 67, 0)], [1.6, 1.4, 1.1, 0.8], "pine", steps=4)
    m.lathe((0, -10, 0), [(0, 0), (2, 0.4), (2, 2), (1.7, 2.2), (1.9, 18), (0, 20)], ["teal"] * 2 + ["clay"] * 3)
    m.barrel((-4.6, 12, -1.6), [(0, 0), (4, 0), (4, 0.8), (2.8, 0.8), (2.8, 2.4), (4, 2.4), (4, 3.2), (0, 3.4)],
             ["teal"] * 3 + ["cream"] + ["teal"] * 3)
    m.pipe([(-4.6, 12, 1), (-4.6, 12, 2.4), (-7.4, 10, 2.4), (-7.4, 10, 4.4)], 0.5, "gold", 5)
    m.pipe([(-5, 14, 0), (-2, 35, 0), (-5.4, 53, 0), (-13, 66.6, 0), (-22, 48, 0)], 0.3, "cream", 4)
    m.lathe((-22, 48, 0), [(0, -3.2), (2.2, -2.2), (3, 0), (2.2, 2.2), (0, 3.2)], ["white", "white", "orange", "orange"], scale=1.4)
    m.hose([(-22, 45, 0), (-24, 39, 0), (-22.4, 36.4, 0), (-19.8, 38.6, 0)], 0.4, "silver", 4)


@item("Magnet", grip=(0, -5.5, 0), view=(-22, 12, 28))
def magnet(m):
    outer, inner = ([polar(radius, angle) for angle in range(90, 271, 18)] for radius in (7.5, 3.4))
    m.plate((0, 0, 0), [(7.5, 5), *outer, (-7.5, 5), (-3.4, 5), *inner[::-1], (3.4, 5)], 3.6, "red", bevel=0.5)
    for _ in m.both_sides():
        m.cube((5.45, 6.6, 0), (4.2, 3.8, 3.7), "silver", 0.45)


@item("Gear", view=(-24, 16, 0))
def gear(m):
    m.plate((0, 0, 0), cog(9, 10, 2.2), 2.2, "brass", bevel=0.35)
    for _ in m.both_faces(2.2):
        m.barrel((0, 0, 0), [(2.6, 0), (2.4, 0.9), (1.3, 0.9), (1.2, 0.1), (0, 0.1)], ["gold", "gold", "bark", "ink"])
        for angle in range(0, 360, 72):
            m.mark(oval(*polar(4.5, angle), 1.25), "bark")


@item("WaterValve", view=(-24, 16, 0))
def valve_wheel(m):
    m.hoop((0, 0, 0), 14, 1.9, "orange", 20, 8)
    m.barrel((0, 0, -6), [(0, 0), (1.8, 0), (1.8, 2.4), (3.8, 2.4), (3.8, 6), (0, 6)], ["steel"] * 2 + ["orange"] * 3)
    m.barrel((0, 0, 0), [(2.2, 0), (2.2, 1.6), (0, 1.8)], "gold", 6, smooth=False)
    for _ in m.around(5, axis="roll"):
        m.hose([(0, 3, -2), (1.6, 8, -1.4), (0, 13.6, 0)], 1.15, "orange")
        m.ball((0, 15, 0), 2, "orange")


@item("CupboardLockHandle", view=(-50, 25, 25))
def cupboard_handle(m):
    m.hose([(0, -6, 0), (0, -6, 3), (0, -3.4, 4.6), (0, 3.4, 4.6), (0, 6, 3), (0, 6, 0)], 0.75, "brass", 8)
    m.ball((0, 0, 4.7), (1.5, 3.6, 1.5), "white", 10)
    m.hoop((0, 0, 4.7), 1.45, 0.25, "blue", 10, 4, pitch=90)
    for y in (-6, 6):
        m.plate((0, y, 0), cog(2.5, 6, 0.5), 0.7, "brass", bevel=0.2)
        m.barrel((0, y, -2.4), [(0, 0), (0.5, 0.8), (0.5, 2.2)], "steel", 6)


@item("Scrap", view=STANDING)
def scrap_metal(m):
    m.plate((-1, 3, -2), [(-9, -6), (8, -7), (9, 2), (5, 3.4), (4, 8), (-2, 6), (-7, 8)], 0.8, "rust", pitch=-18)
    m.plate((4, 0, 1.6), cog(5.4, 8, 1.4), 1.5, "brass", bevel=0.25, pitch=-20)
    m.ball((4, 0.2, 2), (1.5, 1.5, 1), "iron")
    m.pipe([(9, -4.6, 3), (-6, -4, 4), (-7, 6, 1)], 1.6, "steel", 8, elbow=3)
    m.ring((-7, 6, 1), 1.8, 0.7, "silver", 8, pitch=-16)
    m.coil((-1, 0, 1), 1.6, 12, 4, 0.4, "silver", roll=-8)


@item("Lighter", view=FLAT)
def lighter(m):
    m.cube((0, 0, 0), (5.4, 6, 2.2), "brass")
    m.cube((4.6, 4.3, 0), (5.4, 3, 2.2), "brass", roll=-112)
    m.cube((-0.7, 4, 0), (2.6, 2.4, 1.5), "silver")
    m.barrel((1.3, 4.2, -0.5), [(0, 0), (0.9, 0), (0.9, 1), (0, 1)], "iron", 8)
    m.lathe((-0.7, 5.2, 0), [(0, 0), (1, 0.7), (1.15, 1.7), (0.5, 3.2), (0, 4.4)], ["glow:lemon"] * 2 + ["glow:amber"] * 2, 8)
    for _ in m.both_faces(2.2):
        m.mark(placed(FLAME, 0, 0, 1.8), "rust")
