"""The plot: ground, fence, gate, west bank, pool and sunken drive."""
import math

from lib.building import remainder

from . import openings
from .plan import BANK, CELLAR, CLOSE, DRIVE, GREENHOUSE, HOUSE, NEAR, PLOT, POOL, TOWER, outdoors
from .props import fittings, garden
from .props.clutter import duck
from .props.garden import FENCE_HEIGHT, FENCE_PANEL
from .walls import Wall, at

BANK_TOP, POOL_FLOOR, WATER = 2, -1, -0.2
GATE, WICKET = (-8, -4), 14
FENCE_INSET = 0.12
PATHS = [((-7.5, -4.5), (-16, -7)), ((-7.5, 1.5), (-7, -4.5)), ((-1.5, 1.5), (-4.5, 0)), ((1.5, 12.5), (-4, -2)), ((10, 15), (-2, 1)),
         ((13, 15), (1, 24)), ((10, 13), (10, 12)), ((-1, 1), (15, 18.5)), ((-8, 1), (18.5, 20.5))]
POOL_DECK = (-17.5, -10), (4.5, 15)
VEGETABLE_BED = (3.5, 10.5), (-13, -8)
NOT_LAWN = [HOUSE, TOWER, DRIVE, BANK, POOL_DECK, GREENHOUSE, VEGETABLE_BED, *PATHS]


def build(m):
    with outdoors(m, "Territory", "Territory", grid=1.7):
        _ground(m)
    with outdoors(m, "Grass", "Decor", reach=NEAR):
        _long_grass(m)
    with outdoors(m, "Territory", "Territory", grid=2.6):
        for section in (_fence, _gate, _bank, _pool, _drive):
            section(m)


def _ground(m):
    for x, z in remainder(*PLOT, NOT_LAWN):
        m.floor(x, 0, z, "turf:grass", solid="Grass")
    for x, z in PATHS:
        m.floor(x, 0, z, "gravel:sand", solid="Gravel")
        (west, east), (south, north), middle = x, z, (sum(x) / 2, sum(z) / 2)
        if east - west > north - south:
            m.spot("path", (west, 0.01, middle[1]), (east, 0.01, middle[1]), size=(north - south,))
        else:
            m.spot("path", (middle[0], 0.01, south), (middle[0], 0.01, north), size=(east - west,))
    m.floor(POOL_DECK[0], 0, POOL_DECK[1], "tiles:bone", [POOL], solid="Tiles")
    m.floor(GREENHOUSE[0], 0, GREENHOUSE[1], "gravel:clay", solid="Gravel")
    m.floor(VEGETABLE_BED[0], 0, VEGETABLE_BED[1], "gravel:earth", solid="Grass")


def _long_grass(m):
    """Mostly along the edges, where the mower doesn't get."""
    for _ in range(520):
        x, z = m.random.uniform(-17, 19.5), m.random.uniform(-15.5, 23.5)
        gaps = [max(xs[0] - x, x - xs[1], zs[0] - z, z - zs[1]) for xs, zs in NOT_LAWN]
        if min(gaps) > 0.05 and (min(gaps) < 0.5 or m.random.random() < 0.2):
            m.instance(garden.tuft, (x, 0, z), m.random.uniform(0, 360), scale=m.random.uniform(0.8, 1.4), args=("lime",))


def _fence(m):
    (west, east), (south, north) = ((low + FENCE_INSET, high - FENCE_INSET) for low, high in PLOT)
    runs = [((BANK[0][1], south), (GATE[0] - 0.8, south)), ((GATE[1] + 0.8, south), (DRIVE[0][0] - 0.3, south)),
            ((DRIVE[0][1] + 0.3, south), (east, south)), ((east, south), (east, north)),
            ((east, north), (WICKET + 0.75, north)), ((WICKET - 0.75, north), (BANK[0][1], north))]
    for (x0, z0), (x1, z1) in runs:
        length = math.dist((x0, z0), (x1, z1))
        count = max(1, round(length / FENCE_PANEL))
        with m.at((x0, 0, z0), math.degrees(math.atan2(z0 - z1, x1 - x0))):
            m.solid((0, length), (0, FENCE_HEIGHT), (-0.1, 0.1), "Wood", nav=0)
            m.spot("fence", (0, FENCE_HEIGHT, 0), (length, FENCE_HEIGHT, 0))
            for panel in range(count):
                m.instance(garden.fence_panel, ((panel + 0.5) * length / count, 0, 0), pitch=m.random.uniform(-2, 2),
                           scale=(length / count / FENCE_PANEL, m.random.uniform(0.97, 1.05), 1),
                           args=(m.random.choice(("dusk", "deep", "dusk")),))
    with m.at((WICKET, 0, north), 180):
        for z, yaw in ((0.15, 0), (-0.15, 180)):
            with m.at((0, 0, z), yaw):
                openings.frame(m, 1.25, 2.3, "bark", bevel=0)
        openings.door(m, "Wicket", "oak")
    for x, words, width in ((-11.5, "KEEP OUT", 1.9), (1, "NO BALLS\nNO KITES\nNO YOU", 1.7)):
        fittings.sign(m, at(x, south - 0.1, 180, 1.3), words, width, 0.32)
    fittings.lost_boot_poster(m, at(7, south - 0.12, 180, 1.2))


def _gate(m):
    z, middle, leaf = PLOT[1][0] + 0.35, sum(GATE) / 2, (GATE[1] - GATE[0]) / 2
    for side, name in ((1, "Left"), (-1, "Right")):
        x = middle - side * (leaf + 0.4)
        m.box((x, 0, z), (0.8, 2.8, 0.8), "bricks:brick", bevel=0.04, lean=(-side * 0.08, 0), solid="Stone")
        m.box((x - side * 0.08, 2.8, z), (1.0, 0.22, 1.0), "pebble", bevel=0.06)
        fittings.lantern(m, at(x - side * 0.08, z, y=3.38), "Gate" if side > 0 else None, scale=1.6)
        m.glow((x, 2.4, z - 1.2), "amber", 5, 0.9)
        with m.thing(f"Gate_{name}", (middle - side * leaf, 0, z), -side * 95, shut=side * 95), m.fineness(3):
            for bar in range(7):
                u, tall = side * (0.1 + bar * 0.3), 2.0 + bar * 0.09
                m.box((u, 0.08, 0), (0.06, tall, 0.06), "coal", lean=(m.random.uniform(-0.04, 0.04), 0), skip="-y +y")
                m.cylinder((u, tall + 0.06, 0), 0.08, 0.24, "brass", top=0, sides=4)
            for y in (0.3, 1.05, 1.8):
                m.box((side * leaf / 2, y, 0), (leaf, 0.09, 0.08), "coal")
            m.ring((side * 1.75, 1.25, 0), 0.14, 0.06, "gold", 8, pitch=90)
            m.solid((0, side * leaf), (0, FENCE_HEIGHT), (-0.05, 0.05), "Metal", nav=0)
            m.point(f"GateHandle_{name}", (side * 1.75, 1.25, 0), 180)
    with m.thing("GateLock", (middle - leaf - 0.05, 0.8, z + leaf - 0.3), 90, reach=NEAR):
        m.box((0, 0, 0), (0.3, 0.26, 0.12), "gold", bevel=0.04)
        m.ring((0, 0.28, 0), 0.1, 0.025, "silver", 8, pitch=90)


def _bank(m):
    (west, east), (south, north) = BANK
    m.block((west, east), (-0.5, BANK_TOP), (south, north), "cobbles:stone", skip="+y -y")
    m.floor((west, east), BANK_TOP, (south, north), "turf:moss", solid="Grass", thickness=2.5)
    with m.fineness(8):
        # So low that whoever runs home over it needn't jump.
        m.block((west - 0.03, west + 0.3), (BANK_TOP - 0.1, BANK_TOP + 0.18), (south - 0.03, north + 0.03), "bricks:pebble", bevel=0.05,
                solid="Stone")
    _earth_ramp(m, (east + 4, 0, -13), 270, 2)
    _earth_ramp(m, (east + 0.72, 0, 16.5), 0, 1.44)
    m.block((east, east + 1.44), (0, BANK_TOP), (20.5, north - 0.2), "cobbles:stone", solid="Stone")
    for z in (south + 0.9, north - 0.9):
        m.instance(garden.cypress, (-18.7, BANK_TOP, z), z * 9)
        m.solid((west, east), (BANK_TOP, 4.5), (z - 0.9, z + 0.9), "Grass", nav=0)
        for x in (-19.4, -18):
            with m.at((x, BANK_TOP, z), x * 50, scale=1.2):
                garden.bush(m, "forest")
    inner_face = Wall("z", east - 0.15, (south, north), 1)
    for z in (-3, 6.5, 12.5):
        fittings.wall_lantern(m, inner_face.pose(z, 1.45), power=1.2, reach=5)
    with m.detail():
        for z in (-10.5, -6.5, 0.5, 3.8, 9.8, 15):
            garden.ivy(m, inner_face, z, BANK_TOP)
        for z in (-11, 2, 17):
            garden.ivy(m, Wall("z", west + 0.25, (south, north), -1), z, BANK_TOP)
    m.points("CatapultTarget", [(-18.75, BANK_TOP, z, 270) for z in (-8, -1, 6, 13)])
    for number, z in enumerate((-5, 2.5), 1):
        m.link(f"Drop_Bank_{number:02}", (-18.3, BANK_TOP, z), (-16.3, 0, z), "Drop")


def _earth_ramp(m, foot, yaw, width):
    run = BANK_TOP * 2
    m.ramp(foot, yaw, width, BANK_TOP, run, solid="Gravel")
    with m.at(foot, yaw):
        m.prism((0, 0, 0), [(0, 0), (run, 0), (run, BANK_TOP)], width, "cobbles:stone", edge="gravel:sand", yaw=270)
        for start in (1, 2, 3):
            m.solid((-width / 2, width / 2), (0, start / 2 - 0.05), (start, start + 1), nav=0)


def _pool(m):
    (west, east), (south, north) = POOL
    m.floor((west, east), POOL_FLOOR, (south, north), "tiles:sky", solid="Water", area="Swim")
    for foot, yaw in ((north - 2.5, 0), (south + 2.5, 180)):
        m.ramp(((west + east) / 2, POOL_FLOOR, foot), yaw, east - west, -POOL_FLOOR, 2.5, "tiles:sky", solid="Water", area="Swim")
    for wall in (Wall("z", west - 0.15, (south, north), 1), Wall("z", east + 0.15, (south, north), -1)):
        wall.cover(m, (POOL_FLOOR, 0), "tiles:sky", ())
        wall.band(m, (-0.1, 0.025), 0.06, "blue")
        (x0, _, z0), (x1, _, z1) = wall.place(wall.span[0], 0), wall.place(wall.span[1], 0, -0.3)
        m.solid((x0, x1), (POOL_FLOOR, -0.5), (z0, z1), "Tiles")
    m.floor((west, east), WATER, (south + 0.5, north - 0.5), "water:verdigris")
    m.zone("Pool", (west, east), (POOL_FLOOR, WATER), (south, north), area="Swim")
    m.glow((-13.7, -0.4, 8), "mint", 5, 1.2)
    m.solid((-15.05, -14.15), (POOL_FLOOR, 0.45), (6.15, 7.05), "Wood", nav=0)
    duck(m, at(-14.6, 6.6, -20, WATER - 0.13), scale=1.3)
    with outdoors(m, "Ducklings", "Decor", reach=CLOSE):
        for x, z in ((-13.3, 9.2), (-14, 10), (-14.9, 10.4)):
            duck(m, at(x, z, x * 100, WATER - 0.04), scale=0.4)
    for number, (shore, water, z) in enumerate(((west - 0.75, west + 0.9, 8), (east + 0.7, east - 0.9, 10)), 1):
        m.link(f"SwimIn_{number:02}", (shore, 0, z), (water, POOL_FLOOR, z), "Swim", area="Swim")
        m.link(f"SwimOut_{number:02}", (water, POOL_FLOOR, z + 1), (shore, 0, z + 1), "Swim", area="Swim")


def _drive(m):
    (west, east), (south, north) = DRIVE
    middle, apron = (west + east) / 2, 1.5
    m.ramp((middle, CELLAR, north - apron), 180, east - west, -CELLAR, north - apron - south, "cobbles:ash")
    m.floor((west, east), CELLAR, (north - apron, north), "cobbles:ash", solid="Stone")
    for x in (west - 0.15, east + 0.15):
        m.wall((x, south), (x, north - 0.15), (CELLAR - 0.3, FENCE_HEIGHT), "bricks:brick")
        m.beam((x, FENCE_HEIGHT, south + 0.3), (x, FENCE_HEIGHT, north), (0.46, 0.16), "pebble")
        m.box((x, 0, south + 0.3), (0.62, 2.7, 0.62), "bricks:brick", taper=1.1, solid="Stone")
        m.ball((x, 2.95, south + 0.3), 0.3, "pebble", 7)
    m.block((west - 0.3, east + 0.3), (0, FENCE_HEIGHT + 0.3), (north - 0.15, north + 0.15), "bricks:brick", solid="Stone")
    end = Wall("x", north, (west, east), -1)
    end.cover(m, (CELLAR, 0), "bricks:brick", openings.OPENINGS)
    openings.frames(m, end, (CELLAR, 0), "mustard", outdoors=True)
    fittings.sign(m, end.pose(middle, 1.3), "GLOAMVALE\nWATERWORKS", 4, 0.52, "deep", "cream")
    fittings.wall_lantern(m, end.pose(middle, -0.15), reach=8, power=1.8)
    fittings.camera(m, end.pose(17.4, 0), "SecurityCamera_Drive", 10)
    fittings.plumbing(m, [(13.15, -3.4, -4), (13.15, 0.6, -4), (13.15, 0.6, -12), (12.9, 0.6, -12)], 0.11, "verdigris")
    with m.detail():
        for z in (-9, -4.5):
            garden.ivy(m, Wall("z", west - 0.15, (south, north), -1), z, FENCE_HEIGHT)
    fittings.sign(m, at(east, -9, 270, 0), "NO PARKING\nNO PEEKING", 2.2, 0.32, "mustard")
    m.solid((east + 0.3, PLOT[0][1]), (0, 2.6), (south, north), "Grass", nav=0)
    for step in range(6):
        m.instance(garden.cypress, (19.1, 0, south + 1.3 + step * 2.2), step * 140, scale=m.random.uniform(0.85, 1.2))
