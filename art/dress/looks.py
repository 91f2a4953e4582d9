"""What a bundle paints the quarters' own meshes with. A quarter starts one colour further than the one before."""
from typing import NamedTuple

from lib.palette import COLOURS


class Look(NamedTuple):
    roofs: tuple
    walls: tuple
    trim: str
    turf: str
    path: str
    leaf: str
    # On all that looks upwards. Several lie in patches, like powder.
    cover: tuple = ()

    def of(self, number):
        """As the game reads it."""
        paints = {"roof": self.roofs[number % 3], "trim": self.trim, "turf": self.turf, "path": self.path, "leaf": self.leaf}
        paints |= {role: self.walls[(number + step) % 3] for step, role in enumerate(("bricks", "planks", "plaster"))}
        if self.cover:
            return {key: COLOURS[name] for key, name in paints.items()} | {"cover": " ".join(COLOURS[name] for name in self.cover)}
        return {key: COLOURS[name] for key, name in paints.items()}
