"""Models/Level3: the garden, the land around it, and what moves in it. ONLY=Ship,Land makes single ones."""
import os

from lib.model import Model

from . import anchors, court, dock, glasshouse, greenhouse, hub, land, props, sand_garden, ship, skywalk, tubes

MODELS = {
    "Garden": [part.build for part in (glasshouse, hub, tubes, court, greenhouse, sand_garden, dock, skywalk, anchors)],
    "Land": [land.build],
    "Ship": [ship.build],
    **{name: [build] for name, build in props.MODELS.items()},
}

for name in os.environ["ONLY"].split(",") if "ONLY" in os.environ else MODELS:
    model = Model()
    for build in MODELS[name]:
        build(model)
    model.save(f"Models/Level3/{name}")
