"""Models/Arenas: one model for each place of the online matches."""
from lib.model import Model

from . import cellar, city, horizon


def piece_of(node):
    return next((name for name in ("Red", "Green") if node.name.startswith(f"Vis_{name}")), "Middle")


for name, parts in {"City": (city.build, horizon.valley), "Cellar": (cellar.build,)}.items():
    model = Model()
    for build in parts:
        build(model)
    model.save(f"Models/Arenas/{name}", piece_of)
