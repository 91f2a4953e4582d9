"""Models/Level1/Town: everything above ground outside the neighbour's plot."""
from lib.model import Model

from . import (agatha, anchors, bank, cafe, hills, home, lawn, mary, pet_shop, peter, police, service_station, shop, spawn_groups,
               streets)
from .plan import EAST, NORTH, RING_X, RING_Z, SOUTH, WEST


def piece_of(node):
    """Copies of one mesh stay in one file, where they are one draw call."""
    x, _, z = node.middle
    if node.mesh.shared or not (WEST < x < EAST and SOUTH < z < NORTH):
        return "Country"
    if x > RING_X[1]:
        return "NorthEast" if z > 0 else "SouthEast"
    return "West" if x < RING_X[0] else "North" if z > RING_Z[1] else "South" if z < RING_Z[0] else "Streets"


def build(model):
    for part in (hills, streets, lawn, home, cafe, service_station, shop, pet_shop, bank, police, agatha, mary, peter, anchors,
                 spawn_groups):
        part.build(model)


if __name__ == "__main__":
    town = Model()
    build(town)
    town.save("Models/Level1/Town", piece_of)
