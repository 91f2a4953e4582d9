"""Small models that the game puts into the level, or into its films. Each has its origin where it is held or hinged."""
from mathutils import Vector

from basement import appliances
from house.props.fittings import sign
from house.walls import at

from . import kit
from .kit import around
from .land import moon
from .plan import DOOR_RADIUS
from .plants import leaf, rosette

LIT = dict(grid=99, fill=(0.2, 0.16, 0.14))


def door_petal(m):
    """The upper quarter of a door, about the door's middle."""
    with m.group("Petal", **LIT):
        rim = [(DOOR_RADIUS * 1.03 * point.x,
                DOOR_RADIUS * 1.03 * point.z) for point in (around(0, 0, 1, a) for a in (45, 22, 0, -22, -45))]
        # It begins where the tip ends: two edges in one plane would flicker.
        m.prism((0, 0, 0), [(-0.2, 0.2), (0.2, 0.2), *rim], 0.1, "rose")
        m.prism((0, 0, 0), [(0, 0.12), (0.62, 0.95), (0.4, 1.34), (0, 1.45), (-0.4, 1.34), (-0.62, 0.95)], 0.16, "pink")
        m.prism((0, 0, 0), [(0, 0), (0.2, 0.2), (0, 0.3), (-0.2, 0.2)], 0.24, "ivory")


def seed_pod(m):
    with m.group("Pod", **LIT):
        m.lathe((0, -0.085, 0), [(0, 0), (0.052, 0.02), (0.072, 0.08), (0.052, 0.14), (0, 0.175)], ["orange", "orange", "peach", "coral"], 8)
        leaf(m, (0, 0.08, 0), 0.08, 0.05, "turquoise", pieces=2, fold=0)


def tablet(m):
    """A leaf that lies flat; its screen is 0.56 by 0.315, the long side along x."""
    with m.group("Tablet", **LIT):
        m.box((0, -0.012, 0), (0.62, 0.036, 0.375), "ivory", bevel=0.016)
        m.floor((-0.28, 0.28), 0.026, (-0.158, 0.158), "glow:deep")
        leaf(m, (0.29, 0.01, 0.16), 0.12, 0.07, "turquoise", 45, 20, 30)


def sock(m):
    with m.group("Sock", **LIT):
        for stripe in range(4):
            m.cylinder((0, 0.06, -0.2 + stripe * 0.07), 0.06, 0.07, ("wine", "orange")[stripe % 2], sides=7, pitch=90)
        m.pipe([(0, 0.06, 0.06), (0.02, 0.06, 0.14), (0.16, 0.06, 0.2), (0.24, 0.06, 0.21)], [0.06, 0.07, 0.06, 0.035], "wine", 7)


def bumblebee(m):
    """The cargo drone, about its middle. The cell hangs 0.55 below."""
    with m.group("Hull", **LIT):
        m.lathe((0, 0, -0.62), [(0, 0), (0.2, 0.12), (0.35, 0.3), (0.41, 0.5), (0.39, 0.7), (0.28, 0.9), (0, 0.96)],
                ["ivory", "dusk", "coral", "dusk", "coral", "dusk"], 10, pitch=90)
        m.ball((0, 0.03, 0.42), 0.27, "ivory", 9)
        for side in (-1, 1):
            m.pipe([(side * 0.08, 0.25, 0.45), (side * 0.16, 0.48, 0.5), (side * 0.26, 0.52, 0.64)], 0.014, "dusk", 3)
            m.ball((side * 0.26, 0.52, 0.64), 0.05, "coral", 5)
            for z in (-0.15, 0.1):
                m.pipe([(side * 0.22, -0.28, z), (side * 0.3, -0.45, z), (side * 0.12, -0.56, z * 0.5)], 0.022, "dusk", 3)
        with m.thing("Eyes", shadow=0):
            for side in (-1, 1):
                m.ball((side * 0.13, 0.08, 0.6), (0.09, 0.12, 0.08), "glow:white", 7)
        for name, side in (("Left", -1), ("Right", 1)):
            with m.thing(f"Wing{name}", (side * 0.12, 0.36, 0), shadow=0):
                leaf(m, (0, 0, 0), 0.75, 0.42, "glow:ice", side * 108, 15, 0, fold=0)


def blossom(m):
    with m.group("Blossom", **LIT):
        for angle, size, paint in ((0, 0.75, "glow:white"), (115, 0.62, "glow:white"), (235, 0.5, "glow:white")):
            with m.at(yaw=angle), m.at((0, 0, 0.75), pitch=20, scale=size):
                rosette(m, (0, 0, 0), 6, 1, 0.62, paint, rise=50, curl=50, fold=0, under="glow:pink")
                m.ball((0, 0.2, 0), 0.2, "glow:amber", 5)


def flowerpot(m):
    """The one that Mary and the neighbour hold, for while it flies."""
    with m.group("Flowerpot", **LIT):
        m.lathe((0, 0, 0), [(0, -0.08), (0.06, -0.08), (0.085, 0.04), (0.1, 0.08), (0, 0.06)], ["clay", "clay", "orange", "earth"], 7)
        m.pipe([(0, 0.05, 0), (0, 0.2, 0)], 0.008, "leaf", 4)
        rosette(m, (0, 0.19, 0), 2, 0.15, 0.07, "leaf", 90, rise=45, curl=40, fold=0)


def welcome(m):
    """New boards over the three on the neighbour's fence and porch, where those hang in the town."""
    with m.group("Welcome", **LIT):
        sign(m, at(-11.5, -16.07, 180, 1.3), "COME IN", 2.1, 0.4, "cream", "teal")
        sign(m, at(1, -16.07, 180, 1.3), "BALLS\nKITES\nYOU", 1.9, 0.38, "cream", "teal")
        sign(m, at(0, -2.17, 180, 3.16), "HELLO", 1.85, 0.38, "cream", "teal")


def scarf(m):
    with m.group("Scarf", **LIT):
        kit.scarf(m, (0, 0, 0), 0.3)


def seedling(m):
    with m.group("Seedling", **LIT):
        m.lathe((0, 0, 0), [(0.4, 0), (0.2, 0.1), (0, 0.13)], "earth", 8)
        m.pipe([(0, 0, 0), (0.03, 0.35, 0), (0, 0.7, 0.02)], 0.022, "ivory", 5)
        rosette(m, (0.02, 0.25, 0), 3, 0.36, 0.2, "turquoise", rise=35, curl=40)
        with m.at((0, 0.7, 0.02), pitch=55):
            rosette(m, (0, 0, 0), 6, 0.22, 0.16, "pink", rise=20, curl=20, fold=0)
            m.ball((0, 0.02, 0), 0.05, "glow:peach", 6)


def plug(m):
    """What has been drawing the town's power. Its pins look along +z."""
    with m.group("Plug", **LIT):
        m.lathe((0, 0, -0.7), [(0.12, -0.3), (0.2, 0), (0.42, 0.3), (0.46, 0.7), (0, 0.7)], ["coal", "orange", "orange", "amber"], 10,
                pitch=90)
        for x in (-0.2, 0.2):
            m.cylinder((x, 0, 0), 0.06, 0.42, "brass", sides=6, pitch=90)
        m.pipe([(0, 0, -0.9), (0.1, -0.3, -1.3), (0.6, -1.05, -1.4), (2, -1.1, -0.6), (6, -1.1, 1.5)], 0.11, "orange", 6, elbow=0.4)


def socket(m):
    with m.group("Socket", **LIT):
        m.box((0, 0, -0.2), (0.4, 1, 0.3), "bark", taper=0.8)
        m.box((0, 0.55, -0.15), (1.3, 1.3, 0.3), "bone", bevel=0.08)
        m.text((0, 1.72, 0.01), "TOWN", 0.2, "ink")
        for x in (-0.2, 0.2):
            m.cylinder((x, 1.2, -0.05), 0.08, 0.06, "ink", sides=8, pitch=90)


def backpack(m):
    with m.group("Backpack", **LIT):
        m.box((0, 0, 0), (0.42, 0.5, 0.26), "blue", bevel=0.08, taper=0.85)
        m.box((0, 0.06, 0.14), (0.3, 0.2, 0.1), "orange", bevel=0.03)
        m.box((0, 0.34, 0.02), (0.4, 0.18, 0.28), "navy", bevel=0.06, taper=0.8)
        m.ring((0, 0.52, 0), 0.07, 0.015, "walnut", 6, pitch=90)


def toaster(m):
    with m.group("Toaster", **LIT):
        appliances.toaster(m, ((0, 0, 0), 0))


def gardening_toaster(m):
    """It has found work, and a scarf."""
    toaster(m)
    with m.group("Toaster"):
        with m.at((0, 0.09, 0), yaw=-110, scale=(0.85, 0.5, 0.62)):
            m.ring((0, 0, 0), 0.32, 0.07, "wine", 8)
        for stripe in range(4):
            m.box((-0.22 - stripe * 0.07, 0.03, -0.1), (0.07, 0.03, 0.12), ("orange", "wine")[stripe % 2])
        m.pipe([(0, 0.1, -0.25), (0, 0.3, -0.42), (0, 0.72, -0.1), (0, 0.8, 0.4), (0, 0.62, 0.6)], 0.012, "coal", 4, elbow=0.2)
        with m.at((0, 0.44, 0.55), pitch=35):
            m.cylinder((0, 0, 0), 0.1, 0.18, "orange", top=0.08, sides=8)
            m.pipe([(0, 0.04, 0.08), (0, 0.2, 0.27), (0, 0.22, 0.3)], [0.025, 0.016, 0.045], "orange", 5)


def space(m):
    """The way home, seen from the origin: two moons, and a blue dot between them."""
    with m.group("Space", grid=999):
        moon(m, Vector((-62, 38, 150)), 24, "pink", 30)
        moon(m, Vector((66, 78, 190)), 15, "ice", 24)
        m.ball((8, 122, 300), 5, "glow:blue", 20)
        for x, y, size in ((-1.5, 1, 2.2), (2, -1.8, 1.5)):
            m.ball((8 + x, 121 + y, 296.6), (size, size * 0.8, 1), "glow:verdigris", 7)
        m.ball((0, -212, 110), 200, "rust", 40)


MODELS = {"DoorPetal": door_petal, "SeedPod": seed_pod, "Tablet": tablet, "Sock": sock, "Bumblebee": bumblebee, "Blossom": blossom,
          "Scarf": scarf, "Seedling": seedling, "Plug": plug, "Socket": socket, "Backpack": backpack,
          "Toaster": toaster, "GardeningToaster": gardening_toaster, "Space": space, "Flowerpot": flowerpot, "Welcome": welcome}
