"""What shuts the ways down, for nothing was built below the town; and a box for the cat, who is real."""
from house.plan import CELLAR, GARAGE, OUTSIDE, STORE, TRUCK_PIT

STRIP = 0.14
OPEN_AIR = {"cell": OUTSIDE}
NODES = "Vis_TapedShaft", "Vis_TapedDrain", "Vis_TapedPit", "Vis_TapedShed", "Vis_CatBox", "Vis_MarysSigns"


def build(m):
    with m.group("TapedShaft", **OPEN_AIR):
        with m.at((-12, 0.02, -20)):
            _lid(m, 2.9, 2.9, "NOTHING\nDOWN HERE")
    with m.group("TapedDrain", 1, *STORE.style.gloom, cell=STORE.cell, layer="InteriorCull"), m.at((-7, CELLAR, 0.27)):
        _board(m, 1.9, 2.4, "DRAIN\n(PRETEND)")
    with m.group("TapedPit", 1, *GARAGE.style.gloom, cell=GARAGE.cell, layer="InteriorCull"):
        (west, east), (south, north) = TRUCK_PIT
        with m.at(((west + east) / 2, CELLAR + 0.02, (south + north) / 2)):
            _lid(m, east - west + 0.5, north - south + 0.5, "RAN OUT\nOF BOXES")
    with m.group("TapedShed", **OPEN_AIR), m.at((-45, 0, 31.9), 180):
        _board(m, 2.1, 2.45, "MY DEN.\nNO PEEKING")
    with m.group("CatBox", **OPEN_AIR), m.at((14, 0.75, 19), 180):
        _cat_box(m)


def _strip(m, x, y, z, paint="sand"):
    m.block(x, y, z, paint, skip="-y" if y[1] - y[0] < 0.02 else "-z")


def _lid(m, width, depth, words):
    """Four flaps, taped where they meet. It is read by whoever comes from the south."""
    x, z = width / 2, depth / 2
    m.block((-x, -0.01), (-0.06, 0.01), (-z, z), "pine", skip="-y")
    m.block((0.01, x), (-0.06, 0.02), (-z, z), "pine", skip="-y")
    _strip(m, (-STRIP, STRIP), (0.02, 0.03), (-z - 0.2, z + 0.2))
    for at in (-z * 0.62, z * 0.62):
        _strip(m, (-x - 0.2, x + 0.2), (0.03, 0.04), (at - STRIP / 2, at + STRIP / 2))
    with m.at((0, 0.045, 0), pitch=-90):
        m.text((0, 0, 0), words, width / 7.5, "ink", roll=180)


def _board(m, width, height, words):
    x = width / 2
    m.block((-x, x), (0, height), (0, 0.08), "pine", skip="-y -z")
    for roll in (-1, 1):
        m.face([(-x * 1.05, height * (0.5 - 0.42 * roll), 0.09), (-x * 1.05, height * (0.5 - 0.42 * roll) + 0.18, 0.09),
                (x * 1.05, height * (0.5 + 0.42 * roll) + 0.18, 0.09), (x * 1.05, height * (0.5 + 0.42 * roll), 0.09)], "sand", (0, 0, 1))
    m.block((-x * 0.72, x * 0.72), (height * 0.38, height * 0.7), (0.08, 0.1), "cream", skip="-z")
    m.text((0, height * 0.54, 0.11), words, width / 8, "ink")


def _cat_box(m):
    half, tall = 0.42, 0.3
    m.block((-half, half), (0, 0.02), (-half, half), "pine", skip="-y")
    for turn in range(4):
        with m.at(yaw=turn * 90):
            m.block((-half, half), (0, tall), (half - 0.03, half), "pine", skip="-y")
            flap = half - 0.06, tall + 0.04, half + 0.22
            m.face([(-half, tall, half), (half, tall, half), flap, (-flap[0], *flap[1:])], "pine")
    m.block((-0.36, 0.36), (0.06, 0.24), (half, half + 0.01), "cream", skip="-z")
    m.text((0, tall * 0.5, half + 0.015), "NOT A CAT", 0.13, "ink")
