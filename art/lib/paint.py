"""A paint is a colour ("teal"), a tinted texture ("planks:oak") or a finish ("glow:amber", "glass:sky", "water:teal")."""
from dataclasses import dataclass, replace
from functools import cache

from . import palette
from .textures import TEXTURES

FINISHES = {"palette": {}, "glow": {"emissive": 1}, "glass": {"transparent": 1}, "water": {"transparent": 1, "water": 1}}
OPACITY = {"glass": 0.25, "water": 0.75}
WHITE = (1.0, 1.0, 1.0)


@dataclass(frozen=True)
class Paint:
    material: str
    colour: tuple
    tint: tuple
    swatch: tuple = None
    repeat: float = None
    upright: bool = False


@cache
def parse(paint):
    material, _, name = paint.rpartition(":")
    colour = palette.linear(name)
    if material == "boards":
        # The planks' picture, turned: one material is one draw call fewer.
        return replace(parse(f"planks:{name}"), upright=True)
    if material in TEXTURES:
        return Paint(material, colour, tint=colour, repeat=TEXTURES[material][1])
    if material and material not in FINISHES:
        raise KeyError(f"no texture or finish '{material}'")
    return Paint(material or "palette", colour, tint=WHITE, swatch=palette.uv(name))


def casts_shade(material):
    return material == "palette" or material in TEXTURES
