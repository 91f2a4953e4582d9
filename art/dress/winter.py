"""Private Winter: it snows up to the fence and no further."""
from itertools import chain

from mathutils import Vector

from .looks import Look

LOOK = Look(("slate", "dusk", "deep"), ("silver", "sky", "lilac"), "white", "ice", "silver", "teal", ("white",))
EXTRAS = {"Territory": {"snow": 1}}
WORDS = {
    "Neighbor": "MY SNOW", "BoyHome": "SNOW DAY\nUNTIL 4", "Piter": "FROZEN\nPEAS", "Agata": "SNOW\nMADE HERE", "Shop": "SNOW\n2 A BAG",
    "PetShop": "FISH\nON ICE", "Bank": "COLD\nCASH", "Mary": "BACK\nIN MAY", "ServiceStation": "ICE\nCHANGE", "Cafe": "ICED TEA\nONLY",
    "PoliceStation": "FREEZE!",
}


def building(m, quarter, most):
    m.fill(most * 0.85, quarter.spots("eave", "verge"), lambda spot: m.fringe(spot, ("white", "ice"), 0.62, 0.62))
    m.fill(most, quarter.spots("window"), lambda spot: _sill(m, spot))


def _sill(m, spot):
    width = spot.size[0] / 2 + 0.24
    across, out = Vector((0, 1, 0)).cross(spot.facing) * width, spot.facing
    near, far, up = spot.points[0] + out * 0.14, spot.points[0] - out * 0.04, Vector((0, 0.13, 0))
    m.face([near - across, near + across, near + across * 0.85 + up - out * 0.05, near - across * 0.85 + up - out * 0.05], "white", out)
    m.face([near - across * 0.85 + up - out * 0.05, near + across * 0.85 + up - out * 0.05, far + across + up, far - across + up], "white",
           (0, 1, 0))


def territory(m, quarter, most):
    for spot in quarter.spots("lamp"):
        m.cap(spot.points[0], 0.46, 0.24, "white", 5)
    places = chain(quarter.along("fence", 1.4, 0.1), quarter.along("hedge", 1.6, 0.6), quarter.along("path", 3.1, 0.5))
    m.fill(most, places, lambda place: m.heap(place[0], m.random.uniform(0.5, 0.85), m.random.uniform(0.25, 0.42), "white", 5))


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        snowman(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "oak", "white")
        if quarter.name == "Neighbor":
            _foot_in_a_bucket(m)
    if quarter.name == "Neighbor":
        _ammunition(m)


def snowman(m, owner):
    m.ball((0, 0.34, 0), (0.42, 0.37, 0.42), "white", 7)
    m.ball((0, 0.86, 0), (0.29, 0.28, 0.29), "white", 6)
    m.lathe((0, 0.87, 0.25), [(0.05, 0), (0, 0.3)], "orange", 4, pitch=90)
    for side in (-1, 1):
        m.prism((side * 0.11, 0.96, 0.27), [(-0.035, -0.035), (0.035, -0.035), (0.035, 0.035), (-0.035, 0.035)], 0, "ink")
        m.pipe([(side * 0.34, 0.48, 0), (side * 0.68, 0.72, 0.08)], [0.03, 0.015], "bark", 3)
    m.hat(owner, position=(0, 1.07, 0), roll=5)


def _foot_in_a_bucket(m):
    m.pipe([(0.3, 0.25, 0.1), (0.62, 0.32, 0.2), (0.72, 0.12, 0.25)], [0.15, 0.13, 0.12], "white", 5)
    m.lathe((0.72, -0.05, 0.25), [(0.17, 0), (0.24, 0.34), (0.2, 0.34), (0, 0.26)], ["steel", "silver", "white"], 7, roll=8)


def _ammunition(m):
    """He has counted them."""
    with m.at((-3.6, 0, -9.4), 215):
        for layer in range(2):
            for x in range(3 - layer):
                for z in range(3 - layer):
                    m.bead(((x - 1 + layer / 2) * 0.36, 0.17 + layer * 0.26, (z - 1 + layer / 2) * 0.36), 0.19, "white", 6)
        with m.at((0, 0.2, 0.66), pitch=-20):
            m.board("13", "oak", "white", 0.24)
