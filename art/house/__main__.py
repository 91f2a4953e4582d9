from lib.model import Model

from . import anchors, facade, grounds, openings, rooms, sewers, terraces, tower, yard

model = Model()
for section in (rooms, openings, facade, tower, terraces, yard, grounds, sewers, anchors):
    section.build(model)
model.save("Models/Level1/House")
