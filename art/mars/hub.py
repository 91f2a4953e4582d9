"""The Hub: where the ring lets out, and the customs desk."""
from basement.ring import ring

from . import kit, plants
from .kit import disc
from .plan import HUB
from .plants import leaf, rosette


def build(m):
    with m.group("HubFloor", grid=1.25, daylight=0.8):
        m.floor(HUB.x, 0, HUB.z, "cobbles:silver", solid="Tiles", nav=0)
        _mosaic(m)
    with m.group("Hub", fill=(0.12, 0.1, 0.12), reach=30):
        with m.at((-5.1, 0, 3.3), yaw=130):
            _desk(m)
        with m.at((0, 2.15, -6.7), scale=0.72):
            ring(m, lit=False)
        m.solid((-3, 3), (0, 5), (-7.8, -6.3), "Metal")
        with m.at((6, 0, -3.2), yaw=-75):
            _terminal(m)
        with m.at((4.9, 0, 4), yaw=-140):
            _bench(m)
        kit.lamp_bud(m, -6.6, -3.4, 70, 4, lamp="HubWest")
        kit.lamp_bud(m, 6.7, 3.3, -110, 4, lamp="HubEast")
        kit.sign(m, 3.4, 6.4, -160, "SORRY ABOUT\nTHE WINTER")
        kit.sign(m, -6.6, -2.3, 100, "VISITORS PLEASE\nSHOW THEIR CARD", 0.15)
        for side in (-1, 1):
            plants.scatter(m, "Hub", (side * 5.2, side * 6.9), (-6.2, -4.6), 4)
        plants.scatter(m, "Hub", (4.4, 6.6), (5.6, 6.6), 3)
        plants.scatter(m, "Hub", (-3.6, -2.4), (6.6, 7.2), 2, size=(0.6, 0.8))
    plants.giant(m, (plants.paddles, "pink"), 6.5, 5.4, 2.6)
    plants.giant(m, (plants.fiddlehead,), -6.6, -4.8, 2.8)


def _mosaic(m):
    disc(m, 0, 0.5, (3.1, 3.4), "teal")
    disc(m, 0, 0.5, (0, 0.7), "coral", 0.02, 12)
    for petal in range(12):
        with m.at((0, 0.012, 0.5), petal * 30):
            m.face([(0, 0, 0.6), (0.42, 0, 2.1), (0, 0, 3.05), (-0.42, 0, 2.1)], ("turquoise", "ivory")[petal % 2], (0, 1, 0))


def _desk(m):
    """Its clerk is a flower in a peaked cap. The box with the tablet is on the left, the luggage chest on the right."""
    m.lathe((0, 0, 0), [(0.8, 0), (0.7, 0.3), (0.92, 0.78), (1.05, 0.86), (1, 0.95), (0, 0.95)],
            ["teal", "ivory", "ivory", "coral", "bone"],
            14, scale=(1.45, 1, 0.72))
    m.solid((-1.35, 1.35), (0, 0.95), (-0.6, 0.6), "Wood")
    m.pipe([(0, 0, -1), (0.1, 1.1, -1.05), (0, 2.1, -0.9)], [0.2, 0.12, 0.09], "verdigris")
    m.solid((-0.25, 0.25), (0, 2.6), (-1.25, -0.75), "Wood")
    m.glow((0, 2.6, 1.4), "amber", 5.5, 1.2)
    with m.thing("Clerk", (0, 2.2, -0.8), pitch=8):
        with m.at(pitch=90):
            rosette(m, (0, 0, 0), 11, 0.85, 0.36, "white", rise=10, curl=20, pieces=5, under="pink", fold=0)
        m.ball((0, 0, 0.02), (0.42, 0.42, 0.2), "cream", 10)
        for side in (-1, 1):
            m.ball((side * 0.15, 0.05, 0.19), (0.045, 0.07, 0.03), "ink", 6)
            m.ball((side * 0.26, -0.08, 0.15), (0.07, 0.045, 0.03), "coral", 6)
        m.pipe([(-0.13, -0.13, 0.19), (-0.05, -0.2, 0.19), (0.05, -0.2, 0.19), (0.13, -0.13, 0.19)], 0.016, "wine", 4)
        m.lathe((0, 0.3, 0.08), [(0, 0), (0.3, 0), (0.3, 0.1), (0.4, 0.24), (0, 0.28)], ["navy", "ivory", "navy", "navy"], 10, roll=-8)
        m.ball((0, 0.32, 0.34), (0.26, 0.025, 0.18), "ink", 8)
    for name, side in (("Left", 1), ("Right", -1)):
        with m.thing(f"ClerkArm{name}", (0.05, 1.45, -1)):
            if side > 0:
                # It waves, clear of the box's lid.
                m.pipe([(0, 0, 0), (0.5, -0.12, 0.1), (0.95, 0.1, 0.25), (1.1, 0.5, 0.3)], 0.05, "verdigris", 5)
                leaf(m, (1.1, 0.46, 0.3), 0.35, 0.26, "turquoise", 0, 85, 20)
            else:
                m.pipe([(0, 0, 0), (-0.5, -0.12, 0.1), (-0.6, 0, 0.5), (-0.42, 0.1, 0.85)], 0.05, "verdigris", 5)
                leaf(m, (-0.42, 0.1, 0.8), 0.35, 0.26, "turquoise", 25, 20, 40)
                m.lathe((-0.36, -0.14, 1), [(0, 0), (0.12, 0), (0.12, 0.07), (0.035, 0.09), (0.06, 0.3), (0, 0.33)], "wine", 6)
    m.point("Counter", (-0.35, 0.95, 0.05))
    with m.at((0.75, 0.95, 0.1)):
        _triangle_chest(m)
    with m.at((-2.25, 0, 0.35), yaw=12):
        _luggage_chest(m)
    with m.detail(18):
        m.text((0, 0.56, 0.66), "Customs", 0.27, "deep", pitch=14)


def _triangle_chest(m):
    m.lathe((0, 0, 0), [(0.5, 0), (0.56, 0.12), (0.48, 0.12), (0, 0.05)], ["violet", "lilac", "glow:violet"], 3, False, yaw=60)
    m.point("Tablet", (0, 0.13, -0.08), yaw=180)
    with m.thing("TriangleCap", (0, 0.12, -0.28)):
        m.lathe((0, 0, 0.28), [(0, 0.1), (0.56, 0), (0.5, 0.12), (0, 0.3)], ["glow:lilac", "violet", "lilac"], 3, False, yaw=60)
        m.lathe((0, 0, 0.28), [(0.05, 0.27), (0.035, 0.34), (0.09, 0.38), (0.1, 0.43), (0.06, 0.48), (0, 0.49)],
                ["verdigris", "coral", "coral", "peach", "peach"], 8)
        m.solid((-0.4, 0.4), (-0.02, 0.3), (0, 0.66), "Wood", name="HubBox")


def _luggage_chest(m):
    m.lathe((0, 0, 0), [(0.7, 0), (1, 0.35), (1, 0.7), (0.88, 0.7), (0, 0.3)], ["teal", "turquoise", "ivory", "glow:deep"], 10,
            scale=(0.8, 1, 0.55))
    m.solid((-0.72, 0.72), (0, 1.05), (-0.5, 0.5), "Wood", name="Chest")
    m.point("Chest", (0, 0.8, 0.55))
    with m.thing("ChestLid", (0, 0.7, -0.52)):
        m.lathe((0, 0, 0.52), [(0, 0.2), (1.04, 0), (1, 0.12), (0.7, 0.36), (0, 0.46)], ["glow:teal", "ivory", "turquoise", "mint"], 10,
                scale=(0.8, 1, 0.55))
        m.ball((0, 0.02, 1.08), (0.12, 0.15, 0.06), "coral", 6)


def _terminal(m):
    """A vending flower: apples go into its mouth."""
    m.lathe((0, 0, 0), [(0.5, 0), (0.68, 0.4), (0.5, 0.9), (0.16, 1.2), (0.12, 1.6)], ["plum", "lilac", "lilac", "verdigris"], 10)
    m.ball((0, 0.55, 0.55), (0.3, 0.16, 0.14), "ink", 8)
    with m.at((0, 1.85, 0.05), pitch=84):
        rosette(m, (0, 0, 0), 8, 1, 0.62, "coral", rise=24, curl=40, under="wine")
        m.lathe((0, 0, 0), [(0.5, 0), (0.46, 0.22), (0, 0.24)], ["ivory", "glow:mint"], 12)
    m.text((0, 1.83, 0.31), "SHOP", 0.3, "deep", pitch=-6)
    m.glow((0, 1.8, 1), "mint", 4, 0.8)
    m.solid((-0.6, 0.6), (0, 2.4), (-0.5, 0.55), "Wood", name="Terminal")


def _bench(m):
    """A waiting room that nobody has waited in for a long time."""
    for x, size in ((-1, 0.8), (0, 0.95), (1, 0.7)):
        m.lathe((x, 0, 0), [(0.2, 0), (0.13, 0.3), (0.5, 0.36), (0.42, 0.52), (0, 0.58)], ["ivory", "peach", "coral", "coral"], 9,
                scale=size)
    m.solid((-1.35, 1.3), (0, 0.48), (-0.35, 0.35), "Wood")
    m.box((0, 0.54, 0), (0.5, 0.34, 0.18), "walnut", bevel=0.04, yaw=20)
    m.ring((0, 0.88, 0), 0.08, 0.018, "bark", 6, yaw=20, pitch=90)
