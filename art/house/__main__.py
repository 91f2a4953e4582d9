from lib.model import Model

from . import (anchors, attic, cellar, facade, first_floor, garage, grounds, halls, openings, rooms, second_floor, sewers, terraces,
               tower, yard)
from .plan import CELLAR, FIRST, OUTSIDE, ROOMS, SECOND, THIRD

FLOORS = {CELLAR: "Cellar", FIRST: "FirstFloor", SECOND: "SecondFloor", THIRD: "Attic"}


def piece_of(node):
    cell = node.extras.get("cell", OUTSIDE).split(",")[0]
    if cell == OUTSIDE:
        return "Building" if node.extras.get("category") == "Building" and not node.mesh.shared else "Grounds"
    return FLOORS.get(next((room.y for room in ROOMS if room.name == cell), None), "Sewers")


def build(model):
    for section in (rooms, openings, cellar, garage, first_floor, second_floor, attic, halls, sewers, facade, tower, terraces, yard, grounds,
                    anchors):
        section.build(model)


if __name__ == "__main__":
    house = Model()
    build(house)
    house.save("Models/Level1/House", piece_of)
