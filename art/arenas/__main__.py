"""Models/Arenas: one model for each place of the online matches."""
from lib.model import Model

from . import city, horizon


def piece_of(node):
    for name in ("Red", "Green"):
        if node.name.startswith(f"Vis_{name}"):
            return name
    return "Middle"


model = Model()
city.build(model)
horizon.valley(model)
model.save("Models/Arenas/City", piece_of)
