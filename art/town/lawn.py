"""The siege lawn: open ground for two games, and the slingshot's mound. Nothing on it is high."""
from .gardens import bushes, meadow, path, ranch_fence, trees
from .plan import DECOR_REACH, PLOT_Z, RING_X, WEST
from .props import bench, crate, garland, post

SLINGSHOT = (-50, 1, 4)
MOWN_STRIPE = 4
MOUND_X, MOUND_Z, MOUND_RUN = (WEST, -47.5), (0.5, 7.5), 3


def build(m):
    with m.group("Lawn", grid=4, cell="Outside"):
        m.solid((WEST, RING_X[0]), (-0.5, 0), PLOT_Z, "Grass")
        for index, z in enumerate(range(*PLOT_Z, MOWN_STRIPE)):
            m.floor((WEST, RING_X[0]), 0, (z, z + MOWN_STRIPE), "turf:leaf" if index % 2 else "turf:grass")
        _mound(m)
        path(m, [(-26, 19), (-36, 19.5), (-46, 17), (-50.5, 11)], 1.6)
        ranch_fence(m, [(-26.4, -15), (-26.4, -9)])
        ranch_fence(m, [(-26.4, 11), (-26.4, 17)])
        ranch_fence(m, [(-29, 23.5), (-44, 23.5)])
        trees(m, "orange", [(-52, 20), (-51.5, -12)], size=1.2)
        trees(m, "fir", [(-48, 22), (-52.5, -7)])
        with m.thing("MiniGameFakeCatapult", SLINGSHOT, yaw=90):
            _slingshot(m)
    with m.group("LawnDecor", grid=4, cell="Outside", reach=DECOR_REACH):
        meadow(m, (-47, -27), (-15, 17), 110)
        bushes(m, [(-52.8, 14), (-52.6, -3.5), (-30, 22.3), (-45, -14.5)])
        bench(m, (-38, 0, 22.2), 180)
        crate(m, (-53, 1, 6.6), yaw=15)
        for z in MOUND_Z:
            post(m, (-53.4, 1, z), 3.2)
        garland(m, [(-53.4, 4.1, z) for z in MOUND_Z], ("gold", "leaf"), flags=True)
    m.point("MiniGameFakeCatapult", SLINGSHOT, 90, 2)
    m.view("SlingshotMound", (-53, 1, 2), 88, -6)
    m.view("SiegeLawn", (-30, 0, 14), 215, -4)


def _mound(m):
    height, width, middle = SLINGSHOT[1], MOUND_X[1] - MOUND_X[0], sum(MOUND_X) / 2
    m.block(MOUND_X, (0, height), MOUND_Z, "turf:grass", skip="-y", solid="Grass")
    south, north = MOUND_Z[0] - MOUND_RUN, MOUND_Z[1] + MOUND_RUN
    m.ramp((middle, 0, south), 0, width, height, MOUND_RUN, "turf:grass", "Grass", thickness=0.9)
    m.ramp((middle, 0, north), 180, width, height, MOUND_RUN, "turf:grass", "Grass", thickness=0.9)
    logs = round((north - south) / 0.5)
    for index in range(logs):
        z = south + (index + 0.5) * 0.5
        top = height * min(1, (z - south) / MOUND_RUN, (north - z) / MOUND_RUN) + m.random.uniform(0.08, 0.22)
        with m.detail():
            m.lathe((MOUND_X[1], 0, z), [(0.28, 0), (0.27, top), (0, top + 0.04)], ["walnut", "pine"], 5)


def _slingshot(m):
    m.pipe([(0, 0, 0), (0, 1.1, 0)], [0.26, 0.17], "oak")
    for side in (-1, 1):
        m.pipe([(0, 0.95, 0), (side * 0.6, 1.5, 0), (side * 0.75, 2.4, 0)], [0.16, 0.13, 0.11], "oak")
        m.beam((side * 0.73, 2.2, 0), (side * 0.15, 1.55, -0.7), (0.04, 0.1), "orange")
    m.box((0, 1.4, -0.72), (0.4, 0.28, 0.08), "walnut")
    m.solid((-0.2, 0.2), (0, 1.3), (-0.2, 0.2), "Wood", nav=0)
