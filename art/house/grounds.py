"""What stands in the yard: trees, beds, the greenhouse and its hungry tenant."""
from .plan import CLOSE, GREENHOUSE, NEAR, outdoors
from .props import fittings, furniture, garden, noisy, spread
from .props.clutter import barrel, bucket, crate, duck, leaves, mushrooms, plant, puddle, sack, toy_ball
from .walls import at
from .yard import VEGETABLE_BED

EAVES, RIDGE = 2.4, 2.9
APPLE_TREE = (-12, -7)


def build(m):
    with outdoors(m, "FrontGarden", "Decor", grid=3):
        _front_garden(m)
        _fountain(m, at(-1, -10.5))
    with outdoors(m, "Vegetables", "Decor", grid=3, reach=NEAR):
        _vegetables(m)
    with outdoors(m, "BackGarden", "Decor", grid=3):
        _back_garden(m)
        _greenhouse(m)
    with outdoors(m, "Hothouse", "Decor", grid=3, reach=CLOSE):
        _hothouse_plants(m)
    with outdoors(m, "Roof", "Building"):
        _roof_clutter(m)


def _bushes(m, places):
    for x, z, size, paint in places:
        m.instance(garden.bush, (x, 0, z), m.random.uniform(0, 360), scale=size, args=("leaf", paint) if paint == "lilac" else ("forest",))
        m.solid((x - size * 0.6, x + size * 0.6), (0, size * 0.9), (z - size * 0.5, z + size * 0.5), "Grass", nav=0)


def _front_garden(m):
    x, z = APPLE_TREE
    garden.tree(m, at(x, z), "leaf", "gold")
    m.point("AppleTree", (x, 0, z))
    m.points("AppleDrop", [(x + dx, 2.6, z + dz) for dx, dz in ((1.4, 0.6), (-1.2, 1), (-0.8, -1.4), (1, -1.3))])
    _bushes(m, [(-8, -1, 1.1, "forest"), (-4, -1, 1.2, "forest"), (3.6, -0.9, 0.9, "lilac"), (-10.5, -14.8, 1.3, "forest"),
                (-2.2, -14.8, 1.2, "forest"), (11.6, -14.6, 1.5, "forest"), (11.8, -6, 1.2, "lilac"), (-16.5, -9, 1.3, "forest"),
                (-16.6, -1.5, 1.1, "lilac")])
    with m.detail():
        for pose in (at(-3.8, -8, 230), at(2.3, -4.9, 200), at(-8.4, -12.5, 130)):
            garden.gnome(m, pose)
    m.box((-8.2, 0, -5), (0.14, 2.7, 0.14), "coal", lean=(0.15, 0), solid="Metal")
    fittings.lantern(m, at(-8.05, -5, y=2.95), scale=1.3, reach=8)
    # He has dug for his boot all over the lawn.
    for x, z in ((-13.5, -2.5), (-10.5, -11), (4.5, -6)):
        m.lathe((x, 0, z), [(0.85, 0), (0.6, 0.16), (0.42, 0.03), (0, 0.03)], ["earth", "bark", "ink"], 7, smooth=False)
    m.beam((5.1, 0, -6), (5.35, 1.3, -5.9), 0.05, "pine")
    m.box((5.1, 0, -6), (0.26, 0.34, 0.04), "steel", roll=-10)


def _fountain(m, pose):
    with m.at(*pose):
        m.lathe((0, 0, 0), [(1.6, 0), (1.7, 0.55), (1.4, 0.55), (1.35, 0.4), (0, 0.4)], ["stone", "pebble", "pebble", "teal"], 10,
                solid="Stone")
        m.lathe((0, 0.4, 0), [(0.45, 0), (0.22, 0.3), (0.2, 0.9), (0.75, 1.15), (0.75, 1.25), (0, 1.2)], "pebble", 8, roll=4, solid="Stone")
        duck(m, at(-0.08, 0, 235, 1.58), "verdigris", crown=True, sides=8, scale=1.2)


def _vegetables(m):
    (west, east), (south, north) = VEGETABLE_BED
    for x in spread(5, east - west):
        for z in spread(3, north - south):
            if x or z:
                foot = (west + east) / 2 + x + m.random.uniform(-0.3, 0.3), 0, (south + north) / 2 + z
                with m.at(foot, m.random.uniform(0, 360), scale=m.random.uniform(0.6, 1.3)):
                    m.instance(garden.pumpkin, (0, 0, 0))
                    m.solid((-0.26, 0.26), (0, 0.45), (-0.26, 0.26), "Grass", nav=0)
    with m.at(((west + east) / 2, 0, (south + north) / 2), 215, roll=5):
        m.box((0, 0, 0), (0.12, 2.3, 0.12), "walnut", solid="Wood")
        m.box((0, 1.1, 0), (0.8, 0.95, 0.3), "wine", taper=0.65, crooked=0.05)
        m.box((0, 1.8, 0), (2.0, 0.2, 0.2), "wine", roll=-7)
        m.ball((0, 2.3, 0), 0.28, "sand", 7)
        bucket(m, at(0, 0, y=2.75), roll=172, scale=1.2)
        for x in (-0.1, 0.1):
            m.box((x, 2.26, 0.24), (0.07, 0.07, 0.05), "glow:amber")


def _back_garden(m):
    barrel(m, at(14, 19), height=0.75, radius=0.42)
    m.point("AlienCat", (14, 0.75, 19), 180)
    m.point("AlienCatNoise", (14, 0, 17))
    furniture.bench(m, at(18.9, 12, 270))
    garden.tree(m, at(17.3, 20.5, 40), "mustard", scale=1.2)
    garden.tree(m, at(-4.8, 22.4, 10), "plum", scale=0.8)
    _bushes(m, [(18.8, 15, 1.3, "forest"), (18.8, 9.2, 1.1, "lilac"), (6.5, 23.3, 1, "forest"), (2.8, 16.3, 1.2, "forest"),
                (-6, 16.1, 1, "forest")])
    for z in (0, 6.5):
        m.box((17.5, 0, z), (0.12, 2.7, 0.12), "cream", crooked=0.08, solid="Wood")
    fittings.washing_line(m, (17.5, 2.6, 0), (17.5, 2.6, 6.5), 9)
    m.lathe((19, 0, -1.6), [(0.3, 0), (0.3, 1.1), (0.55, 1.15), (0, 1.55)], "verdigris", 7, solid="Metal")
    crate(m, at(10.8, 14, 8), 1.0)
    barrel(m, at(10.7, 15.3), "teal")


def _roof_clutter(m):
    toy_ball(m, at(8.2, 1, y=7))
    toy_ball(m, at(-9.3, 14.2, y=7))
    crate(m, at(-5.6, 6, 5, 7), 0.8)
    furniture.chair(m, at(-8.9, 6, 265, 7), "mustard")
    fittings.washing_line(m, (6.2, 9.7, 2.4), (9.9, 9.6, 7), 6)
    m.box((9.9, 7, 7), (0.1, 2.7, 0.1), "cream")


def _greenhouse(m):
    (west, east), (south, north) = GREENHOUSE
    middle = (south + north) / 2
    sides = [((west, south), (east, south), (3.25, 4.75)), ((east, south), (east, north), (2.25, 3.75)),
             ((east, north), (west, north), None), ((west, north), (west, south), None)]
    for (x0, z0), (x1, z1), doorway in sides:
        length = abs(x1 - x0) + abs(z1 - z0)
        for start, end in ((0, doorway[0]), (doorway[1], length)) if doorway else ((0, length),):
            with m.at((x0, 0, z0), {(1, 0): 90, (0, 1): 0, (-1, 0): 270, (0, -1): 180}[(x1 - x0) / length, (z1 - z0) / length]):
                m.block((-0.1, 0.1), (0, 0.7), (start, end), "bricks:brick", skip="-y")
                m.solid((-0.1, 0.1), (0, 0.7), (start, end))
                m.solid((-0.1, 0.1), (0.7, EAVES), (start, end), layer="Glass", nav=0)
                count = round(end - start)
                for post in range(count + 1):
                    u = start + (end - start) * post / count
                    m.box((0, 0.7, u), (0.09, EAVES - 0.7, 0.09), "cream", crooked=0.03, skip="-y +y")
                    if post < count:
                        far = u + (end - start) / count
                        m.face([(0, 0.7, u), (0, 0.7, far), (0, EAVES, far), (0, EAVES, u)], "glass:mint")
                        for yaw in (90, 270):
                            m.glint((0.01 if yaw == 90 else -0.01, (0.7 + EAVES) / 2, (u + far) / 2), yaw, far - u, EAVES - 0.7)

                # Without it the panes would look like openings.
                m.beam((0, 1.6, start), (0, 1.6, end), 0.05, "cream", skip="-y +y")
        m.beam((x0, EAVES, z0), (x1, EAVES, z1), 0.14, "cream")
    m.beam((west, RIDGE, middle), (east, RIDGE, middle), 0.16, "cream")
    for z, yaw in ((south, 0), (north, 180)):
        m.ramp(((west + east) / 2, EAVES + 0.05, z), yaw, east - west, RIDGE - EAVES, middle - south, solid="Metal", thickness=0.1, nav=0)
        m.face([(west, EAVES, z), (east, EAVES, z), (east, RIDGE, middle), (west, RIDGE, middle)], "glass:mint")
        for x in range(west, east + 1):
            m.beam((x, EAVES, z), (x, RIDGE, middle), 0.08, "cream", skip="-y +y")


def _hothouse_plants(m):
    furniture.table(m, at(-10.6, 21.8), 3.6, 0.9, "pine")
    for x, paint in ((-12, "lime"), (-11.2, "rose"), (-10.2, "leaf")):
        plant(m, at(x, 21.8, y=0.8), paint=paint, scale=0.8)
    noisy(m, "FlowerPot", at(-9.3, 21.7, y=0.8), plant, paint="lilac", scale=0.7)
    furniture.chest(m, at(-9.6, 17.1), "SeedChest", "leaf", "earth")
    for packet, x in enumerate(spread(5, 0.62)):
        m.box((x - 9.6, 0.52, 17.1 + 0.1 * (-1) ** packet), (0.13, 0.12, 0.03), ("orange", "lemon", "pink", "sky", "cream")[packet],
              lean=(0.03, 0.05), yaw=packet * 37 - 70)
    sack(m, at(-15.3, 17.2))
    plant(m, at(-15.2, 21.8), 0.9, length=1)
    mushrooms(m, at(-13.2, 22))
    puddle(m, at(-11.6, 19), 0.7)
    fittings.sign(m, at(-14.3, 16.38, 180, 0.4), "DO NOT FEED", 1.6, 0.22)
    m.glow((-13, 1.9, 19.5), "toxic", 5.5, 1.2)
    m.lathe((-14.6, 0, 19.5), [(0.55, 0), (0.8, 0.6), (0.68, 0.6), (0, 0.5)], ["clay", "clay", "bark"], 9, solid="Stone")
    leaves(m, at(-14.6, 19.5, y=0.5), 9, 1.3, "leaf", 0.9)
    with m.thing("VenusTrap", (-14.6, 0.5, 19.5), 90):
        m.pipe([(0, 0, 0), (0.1, 0.5, -0.3), (0, 1.0, -0.25), (0, 1.15, 0.05)], [0.14, 0.12, 0.1, 0.1], "leaf")
        for pitch, roll in ((-35, 0), (20, 180)):
            with m.at((0, 1.15, 0), pitch=pitch, roll=roll):
                m.lathe((0, 0, 0.48), [(0, 0.06), (0.45, 0), (0.5, 0.04), (0.36, 0.24), (0, 0.32)], ["red", "rose", "lime", "lime"], 9)
                for tooth in range(7):
                    with m.at((0, 0, 0.48), tooth * 32 - 96):
                        m.cylinder((0, 0.02, 0.41), 0.05, 0.18, "white", top=0, pitch=180, sides=4)
