"""Models/Arenas: one model for each place of the online matches. ONLY=City,Cellar makes single ones."""
import os

from lib.model import Model

from . import cellar, city, copy_of_town, greenhouses, horizon

ARENAS = {
    "City": (city.build, horizon.valley),
    "Cellar": (cellar.build,),
    "Greenhouses": (greenhouses.build, horizon.mars),
    "Copy": (copy_of_town.build, horizon.mars_behind_houses),
}


def piece_of(node):
    return next((name for name in ("Red", "Green") if node.name.startswith(f"Vis_{name}")), "Middle")


for name in os.environ["ONLY"].split(",") if "ONLY" in os.environ else ARENAS:
    model = Model()
    for build in ARENAS[name]:
        build(model)
    model.save(f"Models/Arenas/{name}", piece_of)
