"""The siege lawn: open ground for two games, and the slingshot's mound. Nothing on it is high."""
from house.props import clutter, rugs
from house.walls import at

from .gardens import bushes, meadow, path, ranch_fence, trees
from .houses import arch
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
        _fort(m)
    with m.group("LawnDecor", grid=4, cell="Outside", reach=DECOR_REACH):
        meadow(m, (-47, -27), (-15, 17), 110)
        bushes(m, [(-52.8, 14), (-52.6, -3.5), (-30, 22.3), (-45, -14.5)])
        bench(m, (-38, 0, 22.2), 180)
        crate(m, (-53, 1, 6.6), yaw=15)
        for z in MOUND_Z:
            post(m, (-53.4, 1, z), 3.2)
        garland(m, [(-53.4, 4.1, z) for z in MOUND_Z], ("gold", "leaf"), flags=True)
        _last_siege(m)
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


def _fort(m):
    """Of cardboard, at the lawn's edge."""
    with m.at((-48.4, 0, -10), 62):
        for x, width, height in ((-1.5, 0.9, 1.25), (0, 2.1, 0.9), (1.5, 0.9, 1.25)):
            m.box((x, 0, 0), (width, height, 0.9 if x else 0.6), "sand", crooked=0.04, skip="-y", solid="Wood")
            for merlon in (-0.33, 0.33) if x else (-0.6, 0, 0.6):
                m.box((x + merlon, height - 0.03, 0.2), (0.26, 0.24, 0.2), "pine", crooked=0.02, skip="-y")
        m.prism((0, 0, 0.35), arch(0.7, 0.75), 0, "walnut")
        m.beam((1.5, 1.2, 0), (1.6, 2.3, 0), 0.04, "walnut")
        m.face([(1.6, 2.3, 0), (1.56, 1.9, 0), (0.9, 2.1, 0.1)], "gold")


def _last_siege(m):
    """What was left when the children were called in for supper."""
    rugs.oblong(m, at(-34.5, 10, 25, 0.01), 2, 2, ("blue", "white", "sky"), rugs.tartan, 0.35)
    clutter.teapot(m, at(-34.3, 10.2, y=0.03), "white")
    clutter.duck(m, at(-35, 9.6, 50, 0.03), scale=0.4)
    clutter.plates(m, at(-34.1, 9.5, y=0.03), 2)
    for radius, paint in ((3, "bone"), (1.9, "bone"), (0.8, "mustard")):
        m.lathe((-38, 0.02, 3), [(radius, 0), (radius - 0.16, 0)], paint, 20)
    for x, z in ((-36.2, 5.6), (-40.5, 1), (-33, 0.5), (-41, 11), (-31.5, 9)):
        clutter.toy_ball(m, at(x, z), 0.12)
    for x, z in ((-33.5, 3), (-34.4, 1.8), (-42, 4.8), (-30.8, -8), (-44, -5)):
        m.lathe((x, 0, z), [(0.38, 0), (0.18, 0.16), (0, 0.2)], "earth", 6, smooth=False)


def _slingshot(m):
    m.pipe([(0, 0, 0), (0, 1.1, 0)], [0.26, 0.17], "oak")
    for side in (-1, 1):
        m.pipe([(0, 0.95, 0), (side * 0.6, 1.5, 0), (side * 0.75, 2.4, 0)], [0.16, 0.13, 0.11], "oak")
        m.beam((side * 0.73, 2.2, 0), (side * 0.15, 1.55, -0.7), (0.04, 0.1), "orange")
    m.box((0, 1.4, -0.72), (0.4, 0.28, 0.08), "walnut")
    m.solid((-0.2, 0.2), (0, 1.3), (-0.2, 0.2), "Wood", nav=0)
