"""Every odd sock of the town, and what they give off. Lamps mark the islands of clear air."""
from house.props.clutter import bucket
from house.props.fittings import plumbing, sign, washing_line
from house.walls import at

from .appliances import ENAMELS, flat_iron, washer
from .kit import bulkhead, cord, hanging_lamp, pool
from .plan import LAUNDRY

# None is longer than a crouching player's breath.
CLOUDS = [((-13.75, -8.4), (17.5, 22.3)), ((-10.4, -4.4), (22.7, 25.75)), ((-3.6, -1.4), (16.6, 22))]
SOCKS = ("orange", "sky", "lemon", "rose", "lime", "white", "violet")


def build(m):
    with LAUNDRY.group(m):
        _machines(m)
        for number, (x, z) in enumerate(CLOUDS, 1):
            m.zone(f"Gas{number}", x, (0, 2.8), z)
            middle = sum(x) / 2, sum(z) / 2
            m.glow((middle[0], 1.2, middle[1]), "lime", 6, 1.5)
            pool(m, *middle, 1.0, "moss")
        for x, z, radius in ((-13, 19, 0.8), (-13.1, 21, 0.6), (-7.6, 25.2, 0.7), (-5.6, 25.3, 0.55), (-2.4, 14.9, 0.6), (0.9, 25, 0.9)):
            _heap(m, x, z, radius)
        for x, z, name in ((-11, 15.6, "Laundry"), (-12.2, 24.2, None), (-2, 24, "Island"), (0.4, 15.8, None)):
            hanging_lamp(m, at(x, z), 3.1, 2.55, name, power=1.3, reach=5.5)
        for z in (18.2, 19.7, 21.2):
            washing_line(m, (-13.7, 2.6, z), (-8.4, 2.6, z + 0.5), 9)
        for z in (23.4, 24.8):
            washing_line(m, (-10.5, 2.55, z), (-4, 2.55, z), 11)
        sign(m, at(-13.75, 16, 90, 1.8), "ODD SOCKS\nrun, don't breathe", 2, 0.22)
        plumbing(m, [(-13.5, 0, 25.5), (-13.5, 2.6, 25.5), (1.6, 2.6, 25.5)], 0.11, "verdigris")
        bucket(m, at(-13.1, 24.6))
        cord(m, [(-10.2, 0, 14), (-10.4, 0, 23.4), (-2.6, 0, 23.2), (-2.4, 0, 15.9), (0.6, 0, 16), (1.6, 0, 17.2)])
        with m.at((-2, 0, 24.6)):
            m.box((0, 0.8, 0), (1.6, 0.06, 0.5), "sky", bevel=0.025)
            for side in (-1, 1):
                m.beam((side * 0.5, 0, 0), (-side * 0.4, 0.8, 0), (0.3, 0.03), "silver")
            m.solid((-0.8, 0.8), (0, 0.86), (-0.25, 0.25), "Wood", nav=0)
            flat_iron(m, at(0.55, 0, 250, 0.86))
            _sock(m, (-0.1, 0.88, -0.1), 80, "orange", 1.5)


def _machines(m):
    """Two banks of them make the way a snake."""
    m.block((-7.6, -4.4), (0, 3.1), (14.25, 21.7), "bricks:steel", skip="-y +y")
    m.solid((-8.4, -3.6), (0, 3.1), (14.25, 22.5), "Metal", nav=0)
    m.block((-0.6, 1.75), (0, 3.1), (20.3, 21.7), "bricks:steel", skip="-y +y")
    m.solid((-1.4, 1.75), (0, 3.1), (20.3, 22.5), "Metal", nav=0)
    m.solid((-1.4, -0.6), (0, 3.1), (17.3, 20.3), "Metal", nav=0)
    poses = [(x, 14.8 + i, yaw) for x, yaw in ((-8, 270), (-4, 90)) for i in range(8)] + [(-1, 17.8 + i, 270) for i in range(5)]
    for number, (x, z, yaw) in enumerate([*poses, (-7, 22.1, 0), (-6, 22.1, 0), (-5, 22.1, 0), (0.1, 22.1, 0), (1.1, 22.1, 0)]):
        for y in (0, 1.05):
            washer(m, at(x, z, yaw + m.random.uniform(-4, 4), y), m.random.choice(("white", "white", *ENAMELS)),
                   "glow:lime" if (number + int(y)) % 3 == 0 else "gloss:navy")
    bulkhead(m, at(-4.4, 15.4, 90, 2.6), power=0.8)


def _sock(m, position, yaw, paint, scale=1):
    m.prism(position, [(-0.06, 0.2), (0.06, 0.2), (0.06, -0.1), (0.2, -0.15), (0.18, -0.25), (-0.06, -0.2)], 0.03, paint, yaw=yaw,
            pitch=-90 + m.random.uniform(-25, 25) * (scale == 1), scale=scale)


def _heap(m, x, z, radius):
    m.ball((x, 0, z), (radius, radius * 0.6, radius), "olive", 7)
    for number in range(9):
        with m.at((x, 0, z), number * 137):
            far = radius * (number / 9) ** 0.5
            _sock(m, (0, 0.6 * (radius ** 2 - far ** 2) ** 0.5 + 0.02, far), number * 50, SOCKS[number % len(SOCKS)])
