"""Traps stand on the origin. The three that take a battery share a base, and carry the locator that the game lifts and turns."""
from .catalogue import ORIGIN, item
from .garden import fuse
from .guns import egg
from .outlines import BOLT, SNOWFLAKE, placed, softened, star
from .party import cracker


def trap(kind):
    return item(kind, grip=ORIGIN, view=(-25, 24, 0))


def base(m, paint, trim):
    m.lathe((0, 0, 0), [(0, 0.6), (13, 0.6), (14, 2), (14, 4), (12, 6), (7, 8), (3, 8), (0, 7)],
            ["iron", "iron", trim, paint, paint, "iron", "ink"], 16)
    for _ in m.around(4, start=45):
        m.cube((0, 1.6, 14.6), (5, 3.2, 5), "iron")
        m.ball((0, 6.2, 10.4), 1.3, "red", 6)


def locator(m):
    """Its stalk reaches down into the base, so it can rise by 6 cm."""
    return m.thing("Locator", (0, 8, 0))


def stalk(m, height):
    m.rod((0, -7.4, 0), (0, height, 0), 1.3, "silver")


@trap("IceTrap")
def ice_trap(m):
    base(m, "sky", "white")
    for _ in m.around(4):
        m.shard((0, 6, 9.4), 1.7, 7, "ice", pitch=24)
    with locator(m):
        stalk(m, 5)
        m.prism((0, 12, 0), placed(SNOWFLAKE, 0, 0, 10), 1.8, "ice", edge="sky")
        m.ball((0, 12, 0), (2.6, 2.6, 2), "blue")


@trap("ElectroTrap")
def electric_trap(m):
    base(m, "mustard", "coal")
    with locator(m):
        stalk(m, 11)
        m.coil((0, 0.6, 0), 2.8, 8, 4, 0.7, "copper")
        m.ball((0, 13, 0), 4.2, "silver", 12)
        for _ in m.both_sides():
            m.plate((7.4, 14, 0), placed(BOLT, 0, 0, 4.6), 0.9, "lemon", bevel=0.2, roll=-55)


@trap("SoundTrap")
def noise_trap(m):
    base(m, "plum", "lilac")
    with locator(m):
        stalk(m, 9)
        m.ball((0, 9, 0), 2.8, "teal")
        for yaw in (75, 255):
            m.lathe((0, 9, 0), [(1.4, 0), (1.8, 5), (3.4, 9), (6.4, 12), (5.8, 12.2), (2.4, 8.6), (0, 7)],
                    ["brass"] * 3 + ["gold", "rust", "ink"], 12,
                    pitch=72, yaw=yaw)


@trap("FirecrackerTrap")
def firecracker_trap(m):
    m.cylinder((0, 0, 0), 14, 2.4, "oak", bevel=0.6, sides=14)
    cracker(m, (0, 2, 0), "red", 3, 19)
    for index in m.around(6):
        cracker(m, (0, 2, 5.6), "red" if index % 2 else "orange", 2.6, 14 + index % 2 * 2, pitch=7)
    m.ring((0, 9, 0), 8.6, 0.7, "sand", 14)
    fuse(m, (0, 21, 0), 7)


@trap("FlowerTrap")
def flower_trap(m):
    m.ball((0, 2.4, 0), (8, 2.4, 8), "earth", 10)
    for _ in m.around(6):
        m.leaf((0, 2, 3), 15, "leaf", pitch=76)
    m.hose([(0, 2, 0), (1, 6, 0), (0, 10, 0)], 1.6, "grass")
    for name, yaw in (("JawLeft", 180), ("JawRight", 0)):
        with m.thing(name, (0, 9, 0), yaw=yaw), m.at(roll=-32), m.at((0, 8, 0), roll=90):
            m.lathe((0, 0, 0), [(0, -5), (4.4, -4), (7.4, -1.4), (8, 0), (7, 0.4), (0, -2)], ["rose", "rose", "pink", "lemon", "wine"], 12)
            for _ in m.around(9):
                m.lathe((0, 0, 6.8), [(1, 0), (0, 3)], "white", 4)


@trap("EggTrap")
def egg_trap(m):
    m.cylinder((0, 0, 0), 10, 3, "walnut")
    m.ring((0, 3, 0), 10.6, 3, "oak", 12, 6)
    for index in m.around(12):
        m.rod((-6, 3 + index % 3, 12.6), (6, 6.6 - index % 2 * 3, 12), 0.5, "gold" if index % 2 else "pine", 4)
    egg(m, (0, 2, 0), 8.6, ["cream", "cream", "verdigris", "cream", "cream", "cream"], 14)
    for _ in m.around(7):
        m.prism((0, 9.4, 8.2), star(0, 0, 1.6), 0.5, "lemon", pitch=8)
        m.ball((0, 16.6, 7), (1.2, 1.2, 0.5), "rose", 6, pitch=-18)


@trap("PaintBalloonTrap")
def paint_balloon_trap(m):
    m.plate((0, 0.5, 0), softened(star(0, 0, 18, 7, 0.6)), 1, "violet", pitch=90)
    for index in m.around(3, start=25):
        with m.at((0, 0.6, 5.6), pitch=10, scale=1 + index * 0.16):
            m.lathe((0, 0, 0), [(0, 0), (3.8, 0.8), (6, 4), (6, 7.6), (3.8, 11.4), (0.8, 14), (1.6, 15.8), (0, 15.4)],
                    ("rose", "amber", "verdigris")[index], 12)
            m.ring((0, 14, 0), 0.9, 0.35, "white", 8)
