from house.walls import at
from lib.model import Model

from . import anchors, den, doors, dynamo, hideout, landing, laundry, lost_property, nave, playpen, shell, tank, ward
from .appliances import probe, toaster


def piece_of(node):
    room = node.extras["cell"].split(",")[0]
    if room == "Nave":
        return "Ring" if node.extras.get("category") == "Ring" else "Nave"
    return "South" if room in ("LostProperty", "Ward") else "West" if room in ("Tank", "Grotto") else \
        "North" if room in ("Laundry", "Hideout", "Den") else "East"


model = Model()
for section in (shell, doors, nave, playpen, landing, lost_property, ward, tank, laundry, hideout, den, dynamo, anchors):
    section.build(model)
model.save("Models/Level2/Basement", piece_of)

for name, draw in (("Probe", probe), ("Toaster", toaster)):
    model = Model()
    with model.group(name, 9, fill=(0.12, 0.1, 0.12)):
        draw(model, at(0, 0))
    model.save(f"Models/Level2/{name}")
