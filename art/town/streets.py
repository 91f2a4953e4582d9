"""The ring street around the neighbour's plot."""
from math import cos, sin, tau

from .gardens import along, meadow
from .houses import disc, patch, sign
from .plan import DECOR_REACH, PLOT_X, PLOT_Z, RING_X, RING_Z, SHAFT
from .props import bench, cart, crate, dustbin, garland, post, signpost, street_lamp

OUTER_KERB, INNER_KERB = ((-24.5, 26.5), (-22.5, 28.8)), ((-20.75, 21.5), (-17.5, 25))
FLAGS = ("gold", "teal", "cream", "rose", "lilac")


def build(m):
    for name, draw, decorate in (("South", _south, _south_decor), ("West", _west, _west_decor),
                                 ("East", _east, _east_decor), ("North", _north, _north_decor)):
        with m.group(f"Street{name}", grid=2, cell="Outside"):
            draw(m)
        with m.group(f"Street{name}Decor", grid=4, cell="Outside", reach=DECOR_REACH):
            decorate(m)


def _paving(m, x, z, holes=()):
    """One side of the ring: dark cobbles on the road, pale ones on its pavements."""
    def within(rectangle):
        return tuple((max(span[0], limit[0]), min(span[1], limit[1])) for span, limit in zip(rectangle, (x, z)))

    road, island = within(OUTER_KERB), within(INNER_KERB)
    m.floor(x, 0, z, "cobbles:pebble", [road], solid="Stone")
    m.floor(island[0], 0, island[1], "cobbles:pebble", solid="Stone")
    m.floor(road[0], 0, road[1], "cobbles:ash", [island, *holes], solid="Stone")


def _kerbs(m, first, second):
    """The outer and the inner kerb between two corners, each named by its ends (0 or 1) along x and z."""
    for x, z in (OUTER_KERB, INNER_KERB):
        frame, length = along(m, *((x[i], z[j]) for i, j in (first, second)))
        with frame, m.fineness(4):
            m.block((-0.12, length - 0.12), (0, 0.04), (-0.12, 0.12), "silver", skip="-y")


def _south(m):
    _paving(m, RING_X, (RING_Z[0], PLOT_Z[0]), [SHAFT])
    _kerbs(m, (0, 0), (1, 0))
    street_lamp(m, (-1.5, 0, -23.3), 0, "StreetGate")
    street_lamp(m, (-18, 0, -23.3), 0)
    street_lamp(m, (13.5, 0, -23.3), 0, "StreetCafe")
    street_lamp(m, (27.2, 0, -23.2), -45)
    _water_main(m, (10.5, 0, -20), 3.3, "GLOAMVALE\nWATERWORKS")


def _west(m):
    _paving(m, (RING_X[0], PLOT_X[0]), PLOT_Z)
    _kerbs(m, (0, 1), (0, 0))
    # No lamp stands between the slingshot and its targets.
    street_lamp(m, (-25.4, 0, -13), 90)
    street_lamp(m, (-25.4, 0, 20), 90, "StreetWest")
    _way_up_the_bank(m)


def _east(m):
    _paving(m, (PLOT_X[1], RING_X[1]), PLOT_Z)
    _kerbs(m, (1, 0), (1, 1))
    street_lamp(m, (27.3, 0, -7.5), -90, "StreetEast")
    street_lamp(m, (27.3, 0, 9), -90)
    street_lamp(m, (27.3, 0, 25), -90, "StreetSquare")


def _north(m):
    _paving(m, RING_X, (PLOT_Z[1], RING_Z[1]))
    _kerbs(m, (1, 1), (0, 1))
    street_lamp(m, (-14, 0, 29.4), 180)
    street_lamp(m, (11, 0, 29.4), 180)


def _water_main(m, middle, half_span, words):
    """One of the old mains, arching over the street with a sign."""
    height = 6
    with m.at(middle), m.fineness(30):
        m.pipe([(0, 0, -half_span), (0.15, height, -half_span), (-0.1, height + 0.4, half_span), (0, 0, half_span)],
               0.3, "verdigris", elbow=1)
        for z in (-half_span, half_span):
            m.lathe((0, 0, z), [(0.5, 0), (0.5, 0.5), (0.3, 0.6)], "copper", 6)
            m.solid((-0.3, 0.3), (0, height), (z - 0.3, z + 0.3), "Metal", nav=0)
        with m.detail():
            m.ring((-0.4, 1.5, -half_span), 0.32, 0.045, "brass", 8, roll=90)
            m.beam((0, 1.5, -half_span), (-0.42, 1.5, -half_span), (0.07, 0.6), "brass")
            for z in (-1.2, 1.2):
                m.box((0, height - 0.6, z), (0.05, 0.8, 0.05), "coal", skip="-y +y")
            for side in (-1, 1):
                with m.at((side * 0.08, height - 1.1, 0), side * 90):
                    sign(m, (0, 0, 0), words, (3.4, 1.25), "deep", letters=0.48, roll=side * 4)


def _way_up_the_bank(m):
    """Steps of 0.75 m: a crate, a row of them on the cart, the bank. A low wall keeps whoever lands there from running on into the yard."""
    cart(m, (-21, 0, 18), 0)
    # Two abreast, as the jump from the single one isn't always straight.
    for z, paint in ((17.09, "pine"), (17.85, "oak"), (18.61, "pine")):
        for x in (-21.19, -20.43):
            crate(m, (x, 0.75, z), paint=paint)
    crate(m, (-20.5, 0, 16.31))
    with m.fineness(8):
        m.block((-17.85, -17.53), (2, 2.55), (13.8, 20.4), "bricks:pebble", bevel=0.05, solid="Stone")


def _south_decor(m):
    signpost(m, (-9.5, 0, -23.3), "N", 0)
    signpost(m, (2.5, 0, -23.3), "E", 90)
    bench(m, (7, 0, -23.4), 0)
    dustbin(m, (8.6, 0, -23.4))
    _notice_board(m, (-20.3, 0, -23.6))
    for x, z in ((3, -20.5), (21, -19)):
        _manhole(m, x, z)
    for x, z, size in ((-3, -21.2, 0.9), (10, -18.6, 1.3), (-19, -20, 1.1)):
        _puddle(m, x, z, size)


def _west_decor(m):
    _manhole(m, -22.5, -4)
    _puddle(m, -22, 7, 1.2)
    meadow(m, (-20.4, -20.1), (-15, 14), 14)


def _east_decor(m):
    _manhole(m, 24, 3)
    _puddle(m, 23, 15, 1.2)
    bench(m, (27.4, 0, 7), -90)
    dustbin(m, (27.4, 0, -9))
    for x, z in ((27.3, -6.5), (20.6, -12), (27.3, -22), (20.6, -1)):
        post(m, (x, 0, z), 5.2)
    garland(m, [(27.3, 5.1, -22), (20.6, 5.1, -12), (27.3, 5.1, -6.5), (20.6, 5.1, -1)], FLAGS, flags=True)


def _north_decor(m):
    _manhole(m, 6, 27)
    _puddle(m, -9, 28, 1.4)
    crate(m, (16.5, 0, 29.4), yaw=10)
    dustbin(m, (17.8, 0, 29.4))
    meadow(m, (-19, 20), (29.6, 29.9), 20)


def _notice_board(m, foot):
    with m.at(foot):
        for x in (-0.95, 0.95):
            post(m, (x, 0, 0), 2.2)
        m.box((0, 0.9, 0), (1.9, 1.2, 0.08), "oak", solid="Wood")
        m.prism((0, 2.1, 0), [(-0.35, 0), (0.35, 0), (0, 0.3)], 2.3, "forest", yaw=90)
        for x, words, paper, roll in ((-0.55, "LOST\nduck", "cream", 6), (0.02, "Who is\nclanking\nat night?", "lemon", -4),
                                      (0.58, "LOST\nbucket", "ice", 5)):
            with m.at((x, 1.5, 0.05), roll=roll):
                patch(m, (-0.25, 0.25), (-0.36, 0.36), 0, paper)
                m.text((0, 0, 0.008), words, 0.125, "ink")


def _manhole(m, x, z):
    m.lathe((x, 0, z), [(0.62, 0), (0.56, 0.03), (0.46, 0.03), (0.2, 0.02), (0, 0.03)], ["iron", "steel", "iron", "steel"], 10)


def _puddle(m, x, z, size):
    """Round, dark and with the sky's streaks on it: a pale polygon would be taken for a fault."""
    turn, angles = m.random.uniform(0, tau), [i * tau / 20 for i in range(20)]
    reaches = (size * (0.62 + 0.1 * sin(2 * angle + turn) + 0.06 * sin(3 * angle - turn)) for angle in angles)
    outline = [(1.35 * reach * cos(angle), reach * sin(angle)) for angle, reach in zip(angles, reaches)]
    m.prism((x, 0.012, z), outline, 0, "water:navy", pitch=-90)
    for along, across, long in ((-0.2, 0.14, 0.3), (0.15, -0.08, 0.18)):
        m.prism((x + along * size, 0.02, z + across * size), [(a * long * size, b * 0.02 * size) for a, b in disc(1, 4)], 0, "lilac",
                pitch=-90)
