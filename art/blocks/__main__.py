"""Models/CardTown: the town as Mary built it from parcels. What the player walks on and into stays the level's own."""
import house.__main__ as house
import town.__main__ as town
from lib.model import write

from . import felt_pen, parts, quilt, taped
from .card import CardModel, Rehearsal


def in_card(place, *additions):
    rehearsal = Rehearsal()
    place.build(rehearsal)
    model = CardModel(rehearsal.seeds)
    for part in (place, *additions):
        part.build(model)
    return model


def save(place, model):
    def piece_of(node):
        return "Taped" if node.name in taped.NODES else place.piece_of(node).replace("Sewers", "Grounds")

    def is_shown(node):
        """Under the streets there is nothing but what the game moves, and the frame of a door to them."""
        if not node.mesh:
            return node.name in quilt.LIGHTS
        return place.piece_of(node) != "Sewers" or "moving" in node.extras or node.name == "Vis_CulvertDoor"

    write("Models/CardTown", [node for node in model.finished() if is_shown(node)], piece_of, is_packed=True)


save(house, in_card(house, taped, felt_pen))
save(town, in_card(town, quilt))

parts_in_card = CardModel([])
parts.build(parts_in_card)
write("Models/World/CardParts", parts_in_card.finished())
