"""Models/CardTown: the town as Mary built it from parcels. What the player walks on and into stays the level's own."""
import house.__main__ as house
import town.__main__ as town
from lib.model import write

from .card import CardModel, Rehearsal


def drawn(place):
    """What is to be seen of a part of the level, in card. Under the streets there is nothing but what the game moves."""
    rehearsal = Rehearsal()
    place.build(rehearsal)
    model = CardModel(rehearsal.seeds)
    place.build(model)
    return [node for node in model.finished() if node.mesh and (place.piece_of(node) != "Sewers" or "moving" in node.extras)]


for place in (house, town):
    write("Models/CardTown", drawn(place), lambda node: place.piece_of(node).replace("Sewers", "Grounds"))
