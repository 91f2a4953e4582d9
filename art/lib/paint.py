"""A paint is a colour ("teal"), a tinted texture ("planks:oak") or a finish ("glow:amber", "glass:sky", "water:teal").

Metals shine by themselves, and any other colour as "gloss:teal". "view:white" is the sky, seen through a window that is no hole.
"""
from dataclasses import dataclass, replace
from functools import cache

from . import palette
from .textures import TEXTURES

MIRRORS = {"mirrors_from": palette.MIRRORS_FROM}
FINISHES = {"palette": MIRRORS, "glow": {"emissive": 1, **MIRRORS}, "glass": {"transparent": 1, **MIRRORS},
            "water": {"transparent": 1, "water": 1}}
MIRRORING = {"gloss": "palette", "view": "glow", "glass": "glass"}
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
    if material in MIRRORING or not material and name in palette.METALS:
        return Paint(MIRRORING.get(material, "palette"), colour, tint=WHITE, swatch=palette.uv(name, mirrors=True))
    if material and material not in FINISHES:
        raise KeyError(f"no texture or finish '{material}'")
    return Paint(material or "palette", colour, tint=WHITE, swatch=palette.uv(name))


def casts_shade(material):
    return material == "palette" or material in TEXTURES
