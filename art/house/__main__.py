from lib.model import Model

from . import (anchors, attic, cellar, facade, first_floor, garage, grounds, halls, openings, rooms, second_floor, sewers, terraces,
               tower, yard)

model = Model()
for section in (rooms, openings, cellar, garage, first_floor, second_floor, attic, halls, sewers, facade, tower, terraces, yard, grounds,
                anchors):
    section.build(model)
model.save("Models/Level1/House")
