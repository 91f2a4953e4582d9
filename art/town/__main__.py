"""Models/Level1/Town: everything above ground outside the neighbour's plot."""
from lib.model import Model

from . import (agatha, anchors, bank, cafe, hills, home, lawn, mary, pet_shop, peter, police, service_station, shop, spawn_groups,
               streets)

model = Model()
for part in (hills, streets, lawn, home, cafe, service_station, shop, pet_shop, bank, police, agatha, mary, peter, anchors,
             spawn_groups):
    part.build(model)
model.save("Models/Level1/Town")
