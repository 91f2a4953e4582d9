"""Overgrown: whatever stood still for a week was planted."""
from itertools import chain, islice
from math import cos, sin, tau

from mathutils import Vector

from .blocks import disc
from .looks import Look
from .places import UP, length_of

LOOK = Look(("leaf", "rose", "lilac"), ("rose", "pink", "mint"), "white", "lime", "cream", "pink")
PETALS = ("pink", "white", "lemon", "lilac", "orange", "sky")
WORDS = {
    "Neighbor": "I ONLY\nSAT DOWN", "BoyHome": "DO NOT\nSTAND STILL", "Piter": "IT WAS\nA CART", "Agata": "PLUGGED IN,\nGREW",
    "Shop": "HATS,\nFRESH", "PetShop": "BEES\nWELCOME", "Bank": "INTEREST\nGROWS", "Mary": "WATERED\nBY WHOM?",
    "ServiceStation": "NEW\nROOTS", "Cafe": "WAITING\nTO ORDER", "PoliceStation": "PLANTED\nEVIDENCE",
}


def building(m, quarter, most):
    for spot in quarter.spots("chimney"):
        _sunflower(m, spot.points[0], 2.1 if quarter.name == "Neighbor" else 1.2, quarter.eye)
    m.fill(most * 0.85, _vine_places(quarter), lambda place: _vine(m, *place))


def _vine_places(quarter):
    for spot in quarter.spots("verge", "eave"):
        for near, far in zip(spot.points, spot.points[1:]):
            count = max(1, round((far - near).length / 1.5))
            for i in range(count):
                yield near.lerp(far, (i + 0.5) / count) + spot.facing * 0.22, spot.facing, min(1, length_of(spot) / 9)


def _vine(m, top, facing, size):
    """Leaves over the edge, with a flower in front."""
    across = UP.cross(facing) * size
    low = m.random.uniform(0.5, 1) * size
    for side in (-1, 1):
        m.face([top + UP * 0.2 + across * side * 0.1, top + across * side * 0.75 + UP * 0.12, top + across * side * 0.3 - UP * low * 0.7],
               m.random.choice(("leaf", "grass")), facing)
    m.face([top + UP * 0.12 - across * 0.3, top + UP * 0.12 + across * 0.3, top - UP * low], "leaf", facing)
    _flower(m, top + facing * 0.05 + UP * 0.02, facing, 0.27 * size)


def _flower(m, middle, facing, radius, petals=None, heart="gold", count=5):
    across = UP.cross(facing).normalized() if abs(facing.y) < 0.9 else Vector((1, 0, 0))
    up = facing.cross(across)
    petals = petals or m.random.choice(PETALS)
    rim = [middle + (across * cos(tau * i / count) + up * sin(tau * i / count)) * radius for i in range(count)]
    for i, point in enumerate(rim):
        aside = (across * -sin(tau * i / count) + up * cos(tau * i / count)) * radius * 0.5
        inner = middle + (point - middle) * 0.55
        m.face([middle, inner - aside, point, inner + aside], petals, facing)
    m.face([middle + (across * cos(tau * i / 5) + up * sin(tau * i / 5)) * radius * 0.3 + facing * 0.02 for i in range(5)], heart, facing)


def _sunflower(m, foot, size, eye):
    facing = (eye - foot)
    facing.y = 0
    facing = (facing.normalized() + UP * 0.15).normalized()
    head = foot + UP * size * 1.15 + facing * size * 0.15
    m.pipe([foot - UP * 0.3, foot + UP * size * 0.6 - facing * size * 0.1, head], size * 0.06, "leaf", 3)
    for side in (-1, 1):
        across = UP.cross(facing).normalized() * side
        m.face([foot + UP * size * 0.3, foot + UP * size * 0.65 + across * size * 0.25, foot + UP * size * 0.6 + across * size * 0.6],
               "grass")
    _flower(m, head + facing * size * 0.05, facing, size * 0.52, "gold", "walnut", 8)


def territory(m, quarter, most):
    places = chain(quarter.along("fence", 1.5, 0.2), quarter.along("hedge", 1.5, 0.6), quarter.along("path", 1.8, 0.3))
    m.fill(most * 0.8, places, lambda place: _tall(m, place[0], quarter.eye))


def _tall(m, foot, eye):
    height = m.random.uniform(0.32, 0.5)
    facing = Vector((eye.x - foot.x, 0, eye.z - foot.z)).normalized()
    across = UP.cross(facing) * 0.05
    m.face([foot - across, foot + across, foot + UP * height], "leaf")
    m.face([foot + UP * height * 0.2, foot + across * 5 + UP * height * 0.55, foot + across * 2 + UP * height * 0.25], "grass")
    _flower(m, foot + UP * height + facing * 0.02, (facing + UP * 0.5).normalized(), 0.19)


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _planted(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "leaf", "white")
    m.fill(most * 0.85, islice(quarter.spots("letterbox", "bush"), 5), lambda spot: _bunch(m, spot.points[0], quarter.eye))


def _bunch(m, foot, eye):
    for _ in range(3):
        facing = Vector((eye.x - foot.x, 0, eye.z - foot.z)).normalized()
        side = UP.cross(facing) * m.random.uniform(-0.5, 0.5)
        _flower(m, foot + side + facing * 0.3 + UP * m.random.uniform(-0.25, 0.15), (facing + UP).normalized(), 0.28)


def _planted(m, owner):
    """A pair of boots was left standing, and came up as a flower that knows whose they are."""
    for side in (-1, 1):
        m.lathe((side * 0.17, 0, -0.05), [(0.13, 0), (0.12, 0.3), (0.17, 0.42), (0, 0.38)], ["mustard", "gold", "earth"], 6)
        m.box((side * 0.17, 0, 0.12), (0.2, 0.14, 0.26), "mustard", taper=(0.85, 0.8), skip="-y -z")
        m.pipe([(side * 0.17, 0.35, -0.05), (side * 0.07, 0.62, 0), (0, 0.95, 0)], 0.035, "leaf", 3)
        m.face([(side * 0.1, 0.55, 0), (side * 0.5, 0.78, 0.06), (side * 0.44, 0.55, 0.05)], "grass")
    with m.at((0, 1.06, 0.05)):
        outline = [(x * r, y * r) for (x, y), r in zip(disc(0.44, 20), (1, 0.72) * 10)]
        m.prism((0, 0, 0), outline, 0.05, "lemon", "gold")
        m.prism((0, 0, 0.035), disc(0.25, 9), 0, "oak")
        for side in (-1, 1):
            m.prism((side * 0.09, 0.05, 0.045), disc(0.035, 5), 0, "ink")
        m.prism((0, -0.09, 0.045), [(-0.11, 0.04), (-0.05, -0.02), (0.05, -0.02), (0.11, 0.04), (0.04, 0.02), (-0.04, 0.02)], 0, "ink")
    m.hat(owner, position=(0, 1.36, 0.02), roll=-7)
