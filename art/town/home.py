"""The player's home: house, den and tree house, in the green and gold of safe places."""
from house.props import rugs
from house.walls import at

from .gardens import bushes, ground, hedge, meadow, path, picket_fence, pumpkins, railing, trees
from .houses import (chimney, closed_body, crooked, disc, facade, gabled, lantern, patch, round_window, shut_door, sign, windows)
from .plan import DECOR_REACH, RING_X, RING_Z, SOUTH, Quarter
from .props import barrel, crate, garland, letterbox, post, table, wheel

HOME = Quarter("BoyHome")
HOUSE, HOUSE_SIZE = (-9, 0, -41), (8, 5.6, 7)
DEN, DEN_SIZE = (0.5, 0, -37), (5, 2.7, 6)
TREE_HOUSE, DECK = (-15, 4.5, -29), 4


def build(m):
    with HOME.territory(m):
        ground(m, (RING_X[0], 5), (SOUTH, RING_Z[0]))
        path(m, [(-6, -24), (-6, -31), (-7, -37.5)])
        path(m, [(-6, -31), (-2.6, -31), (0.3, -32.2), (0.3, -34)], 1.5)
        path(m, [(-23, -24), (-22.5, -46), (-19, -48), (5, -48)])
        picket_fence(m, [(-19.5, -33), (-19.5, -24.4), (-8, -24.4)], "cream")
        picket_fence(m, [(-4, -24.4), (4.5, -24.4)], "cream")
        hedge(m, (4.5, -25), (4.5, -31))
        hedge(m, (-19.5, -45.5), (-19.5, -37))
        trees(m, "mustard", [(2.5, -44)])
        trees(m, "fir", [(-15, -50.8), (-25, -50.5)])
    with HOME.building(m):
        _house(m)
        _den(m)
        _tree_house(m)
        _old_tree(m)
    with HOME.decor(m):
        _garden(m)
        _den_furniture(m)
    m.view("Start", (-6, 0, -28), 0, -8)
    m.view("Home", (-3, 0, -25.5), 205, -8)
    m.view("Den", (0.5, 0, -33.2), 180, 5)
    m.view("TreeHouse", (-14.2, 4.5, -27.5), 20, -2)


def _house(m):
    with crooked(m, HOUSE, lean=(0.5, 0)):
        closed_body(m, HOUSE_SIZE, "planks:mint", "cream")
        gabled(m, HOUSE_SIZE, 4.6, "shingles:mustard", "planks:cream", "forest")
        chimney(m, (-2.4, 6.5, -1), 4.2, -0.4)
        upstairs = [(-2, 3.6), (2, 3.6)]
        windows(m, HOUSE_SIZE, {"+z": [(-1.8, 1.1), *upstairs], "+x": [(0, 1.1), (0, 3.6)], "-x": [(0, 3.6)],
                                "-z": [(1.5, 1.1), (-1.5, 3.6)]},
                dark=0, shutters="forest")
        with facade(m, HOUSE_SIZE, "+z"):
            round_window(m, (0, 7.2, 0), 0.6)
            with m.thing("HomeDoor", (2, 0, 0), tag="HomeDoor"):
                shut_door(m, 0, "gold")
                m.solid((-0.65, 0.65), (0, 2.3), (0, 0.22), "Wood")
            m.prism((2, 2.65, 0.5), [(-1.3, 0), (0, 0.55), (1.3, 0), (1.3, 0.16), (0, 0.75), (-1.3, 0.16)], 1.1, "forest")
            lantern(m, (0.6, 2, 0))


def _den(m):
    width, height, depth = DEN_SIZE
    x, z = width / 2, depth / 2
    with crooked(m, DEN, lean=(-0.8, 0)):
        for side in (-x, x):
            m.wall((side, -z), (side, z), (0, height), "planks:sage", 0.16, [((2.2, 3.8), (1.25, 2.1))], solid="Wood")
        m.wall((-x, -z), (x, -z), (0, height), "planks:sage", 0.16, [((0.3, 1.8), (0, 2.25))], solid="Wood")
        for side in (-x, x):
            post(m, (side, 0, z + 0.05), height, "gold")
        gabled(m, DEN_SIZE, 1.6, "shingles:forest", "planks:pine", "oak", sag=0.2, flare=0.15)
        m.ceiling((-x, x), height, (-z, z), "planks:pine")
        m.floor((-x, x), 0.012, (-z, z), "planks:oak")
        m.solid((-x, x), (-0.2, 0.015), (-z, z), "Wood")
        sign(m, (0, height + 0.45, z + 0.1), "DEN", (1.6, 0.7), "deep", "gold", roll=6)
        m.lathe((0, 2.1, 0), [(0, -0.12), (0.12, 0), (0.02, 0.18), (0.01, 0.6)], ["glow:flame", "glow:flame", "coal"], 6)
        m.lamp("Den", (0, 2.1, 0), "flame", reach=7, power=1.3)


def _den_furniture(m):
    with m.at(DEN):
        rugs.oblong(m, at(0, 0.3), 2.4, 3, ("forest", "mustard", "leaf"), rugs.pinwheels, 0.5)
        garland(m, [(-2.4, 2.6, 3.1), (2.4, 2.6, 3.1)], ("lemon", "lime"), sag=0.25)
        garland(m, [(-2.45, 2.6, -2.7), (2.45, 2.6, 1)], ("lemon", "flame"), sag=0.25)
        table(m, (-1.9, 0, 0.6), (0.8, 0.75, 1.5))
        m.point("Note_01", (-1.9, 0.76, 0.3), 90)
        m.point("Note_02", (-1.9, 0.76, 1.0), 70)
        crate(m, (1.9, 0, 2.1), 0.6, 12)
        with m.thing("Chest", (1.85, 0, 0), yaw=-90):
            m.box((0, 0, 0), (1.3, 0.5, 0.75), "leaf", bevel=0.04, solid="Wood")
            m.box((0, 0.5, 0), (1.34, 0.3, 0.8), "leaf", bevel=0.12)
            for x in (-0.42, 0.42):
                m.box((x, 0, 0), (0.12, 0.83, 0.84), "gold", bevel=0.05)
            m.box((0, 0.38, 0.4), (0.16, 0.22, 0.06), "gold")
        with m.thing("DetectiveBoard", (0.9, 0.9, -2.85)):
            m.box((0, 0, 0), (2.4, 1.4, 0.08), "clay", bevel=0.03, solid="Wood")
            pins = [(-0.85, 1.05), (-0.2, 0.5), (0.2, 1.15), (0.85, 0.95), (0.6, 0.45), (-0.8, 0.45)]
            clues = (("cream", _his_house), ("lemon", None), ("white", None), ("ice", _boot), ("cream", _clock), ("pink", _way))
            for (x, y), (paper, clue) in zip(pins, clues):
                with m.at((x, y, 0), roll=m.random.uniform(-12, 12)):
                    patch(m, (-0.17, 0.17), (-0.34, 0.06), 0.05, paper)
                    if clue:
                        with m.at((0, -0.12, 0.054)):
                            clue(m)
            m.pipe([(x, y, 0.07) for x, y in pins], 0.01, "wine", 3)
            m.text((0.2, 0.98, 0.06), "?", 0.35, "ink")


def _his_house(m):
    patch(m, (-0.08, 0.08), (-0.06, 0.04), 0, "plum")
    m.face([(-0.11, 0.04, 0), (0.11, 0.04, 0), (0.03, 0.13, 0), (-0.02, 0.13, 0)], "wine", (0, 0, 1))
    patch(m, (0.01, 0.05), (-0.02, 0.02), 0.002, "amber")
    m.text((0, -0.14, 0), "HIM?", 0.1, "ink")


def _boot(m):
    patch(m, (-0.01, 0.06), (-0.04, 0.13), 0, "teal")
    patch(m, (-0.09, 0.06), (-0.06, 0.01), 0, "teal")
    m.text((0, -0.14, 0), "1 boot", 0.085, "ink")


def _clock(m):
    m.prism((0, 0.04, 0), disc(0.09, 12), 0, "ink")
    m.prism((0, 0.04, 0.002), disc(0.075, 12), 0, "white")
    patch(m, (-0.006, 0.006), (0.04, 0.1), 0.004, "ink")
    patch(m, (0, 0.045), (0.034, 0.046), 0.004, "ink")
    m.text((0, -0.14, 0), "9 pm", 0.095, "ink")


def _way(m):
    """Where she went, as far as anybody knows."""
    for x, y in ((0.1, 0.12), (0.05, 0.1), (0.02, 0.05), (0.03, 0), (-0.01, -0.05), (-0.06, -0.07)):
        m.prism((x, y, 0), disc(0.012, 5), 0, "wine")
    m.text((-0.09, -0.13, 0), "?", 0.13, "wine")


def _tree_house(m):
    """Its ramp comes down beside the garden path, where everybody passes."""
    height, half, width, run = TREE_HOUSE[1], DECK / 2, 1.6, 6.1
    with m.at(TREE_HOUSE):
        m.block((-half, half), (-0.2, 0), (-half, half), "planks:pine", solid="Wood")
        corners = [(half, width - half), (half, half), (-half, half), (-half, -half), (half, -half)]
        railing(m, [(x, 0, z) for x, z in corners], "oak")
        for x, z in corners[1:]:
            post(m, (x * 0.97, -height, z * 0.97), height + 2.6)
        m.beam((half, -2.2, half), (0, -0.2, half), 0.14, "walnut")
        m.beam((-half, -2.2, -half), (-half, -0.2, 0), 0.14, "walnut")
        gabled(m, (DECK, 2.6, DECK), 1.4, "shingles:leaf", None, "oak", sag=0.15, flare=0.2, solid=None)
        m.beam((half, 2.6, -half), (half, 2.6, half), 0.16, "walnut")
        foot = half + run
        m.ramp((foot, -height, width / 2 - half), -90, width, height, run, "planks:pine", "Wood")
        for z in (-half, width - half):
            railing(m, [(foot, -height, z), (half, 0, z)], "oak")
            post(m, (half + run / 3, -height, z), height * 2 / 3 - 0.1)
            post(m, (foot, -height, z), 1.55)
            garland(m, [(foot, 1.5 - height, z), (half, 1.5, z)], ("lemon", "flame"), sag=0.2)
        with m.at((half, 0, -half / 2), yaw=90):
            lantern(m, (0, 2.1, 0), reach=5)
        m.glow((foot, 1.5 - height, width / 2 - half), "flame", 4, 1)
        with m.thing("Binocular", (-1.2, 0, 1.5), yaw=25, reach=DECOR_REACH):
            m.box((0, 0, 0), (0.08, 1.2, 0.08), "walnut", solid="Wood")
            m.box((0, 1.17, 0), (0.3, 0.06, 0.12), "iron", bevel=0.015)
            m.box((0, 1.23, 0), (0.1, 0.08, 0.2), "coal", bevel=0.015)
            barrel = [(0, -0.23), (0.035, -0.23), (0.05, -0.26), (0.055, -0.2), (0.04, -0.17), (0.068, -0.12), (0.072, 0.12), (0.092, 0.16),
                      (0.092, 0.26), (0.075, 0.26), (0, 0.25)]
            for side in (-0.1, 0.1):
                m.lathe((side, 1.28, 0), barrel, ["glow:sky", "coal", "coal", "coal", "gold", "walnut", "gold", "gold", "gold", "glow:sky"],
                        10, pitch=88)


def _old_tree(m):
    """Its crown begins above the tree house's roof, so that nobody up there has his head in the leaves."""
    with m.at((-18.2, 0, -30.5)), m.fineness(9):
        m.pipe([(0, -0.3, 0), (0.1, 1.5, 0), (-0.3, 4.8, 0.2), (0.4, 9.5, 0)], [1.05, 0.58, 0.48, 0.34], "bark", 6)
        m.pipe([(-0.25, 5, 0.2), (0, 6.3, 1.8), (0, 6.4, 3), (-0.4, 8.4, 3.6)], [0.3, 0.2, 0.16, 0.08], "bark", 5)
        for middle, radius, roll in (((0.6, 11.4, 0), 4.3, 12), ((-2.4, 9, 2.2), 2.8, -15), ((2.4, 10, -2.2), 2.8, 20)):
            m.ball(middle, (radius, radius * 0.75, radius), "leaf", 7, smooth=False, roll=roll)
        m.solid((-0.6, 0.6), (0, 8), (-0.6, 0.6), "Wood", nav=0)


def _garden(m):
    letterbox(m, (-3.4, 0, -25), 0, "leaf")
    with m.thing("GardenTap", (-7.7, 0, -25.1), yaw=170):
        m.pipe([(0, -0.05, 0), (0, 0.85, 0), (0, 0.97, 0.08), (0, 0.97, 0.22), (0, 0.9, 0.3), (0, 0.8, 0.3)], 0.05, "brass", 7)
        m.box((0, 0, 0), (0.3, 0.12, 0.3), "stone", bevel=0.03)
        m.ring((0, 1.1, 0.02), 0.1, 0.022, "wine", 8)
        m.beam((0, 0.95, 0.02), (0, 1.1, 0.02), 0.04, "brass")
        m.beam((-0.1, 1.1, 0.02), (0.1, 1.1, 0.02), 0.025, "wine")
    post(m, (-12.6, 0, -35.8), 2.4)
    garland(m, [(-13.1, 2.6, -31), (-12.6, 2.3, -35.8)], ("white", "sky", "lemon", "white"), flags=True, sag=0.3)
    m.box((0.5, 0, -27.5), (5, 0.06, 2.4), "earth", crooked=0.03, skip="-y")
    pumpkins(m, [(-1.3, -27), (-0.2, -28), (0.9, -27.1), (2.2, -27.9)])
    barrel(m, (-4.2, 0, -38.4))
    m.box((-18.2, 0.9, -27.6), (0.04, 5.5, 0.04), "sand")
    wheel(m, (-18.2, 0.7, -27.6), 0.42, 0.22, hub="ink")
    m.solid((-18.35, -18.05), (0.3, 1.1), (-28, -27.2), "Wood", nav=0)
    bushes(m, [(-12.3, -36.6), (-9.5, -36.7), (3.6, -32.5), (-14.2, -44)])
    meadow(m, (-18.5, -8), (-26.3, -24.8), 30)
    meadow(m, (-4, 4), (-26, -24.8), 24)
    meadow(m, (-14, -8), (-36, -27), 24)
    meadow(m, (-21, 4), (-51.5, -49.5), 24)
