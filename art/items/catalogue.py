"""What the modules of this folder offer, by the decorators `item` and `bullet`."""
from dataclasses import dataclass

# How an icon turns its model: (yaw, pitch, roll).
STANDING = (-25, 18, 0)
FLAT = (-16, 6, -10)
LONG = (-18, 8, 42)
EDGEWAYS = (-72, 8, 42)
POINTING = (-72, 14, -38)
AIMING = (-64, 12, -26)

ORIGIN = (0, 0, 0)
UNPACKED = "@Parcel"


@dataclass(frozen=True)
class Entry:
    name: str
    draw: object
    args: tuple
    grip: tuple = None
    view: tuple = None

    @property
    def key(self):
        return f"Models/{'Items' if self.view or UNPACKED in self.name else 'Bullets'}/{self.name}"


ENTRIES = []


def item(kind, *args, grip=None, view=STANDING):
    """`draw(kit, *args)` makes the item of that kind. `grip` becomes its origin; without one, its middle does."""
    return lambda draw: ENTRIES.append(Entry(kind, draw, args, grip, view)) or draw


def unpacked(kind):
    """What the cardboard town has in the place of an item's model. It keeps the icon."""
    return lambda draw: ENTRIES.append(Entry(kind + UNPACKED, draw, (), ORIGIN)) or draw


def bullet(name, *args):
    return lambda draw: ENTRIES.append(Entry(name, draw, args, ORIGIN)) or draw
