"""The game's colours, and the one picture that holds them all."""
from PIL import Image

COLOURS = {
    # Neutrals lean to violet in the dark and to cream in the light, like the evening itself.
    "ink": "1d1a2b", "coal": "2f2b40", "iron": "4a4a63", "slate": "626a8a", "steel": "8b93ab", "silver": "c0c5d4",
    "stone": "9a8f96", "pebble": "b8aaa2", "ash": "6f6772", "bone": "e6d8bd", "cream": "f6e7c4", "white": "fbf6ea",
    "bark": "4d3430", "walnut": "6e4635", "oak": "a46f45", "pine": "cf9f62", "sand": "e0c08a", "earth": "6b5040",
    "rust": "9c5636", "brick": "b06a4e", "clay": "cf8a5e", "copper": "c4784a", "brass": "cfa245", "gold": "f2c14e",
    "amber": "ffb347", "orange": "ee8a35", "mustard": "d4a93f", "lemon": "f7e37a", "flame": "ffd98a", "peach": "f2b491",
    "skin": "eab595", "rose": "d98a94", "pink": "f0b3c0", "wine": "6e3350", "plum": "7a4a7e", "violet": "6a5aa8",
    "lilac": "ab9ad1", "dusk": "453d70", "navy": "2c3a66", "blue": "4a72b8", "sky": "8fbde3", "ice": "cfeaf2",
    "deep": "23505c", "teal": "35858a", "verdigris": "5fae9b", "mint": "a6dcbd", "forest": "2b5240", "moss": "55763f",
    "grass": "6f9a4a", "leaf": "4c8a4c", "lime": "a9cb5a", "olive": "85853f", "sage": "93ab86", "toxic": "8cf5a0",
    # Only danger is red.
    "red": "e8322e",
    # Mars.
    "apricot": "f0a672", "coral": "ee7f8e", "turquoise": "3cc2b8", "ivory": "f3e9dc",
    # The ring has a light of its own.
    "aura": "b06cff",
}
COLUMNS = 16
SWATCH = 4
# The picture's lower half has the colours once more, and what is painted from there mirrors the sky.
MIRRORS_FROM = 0.5
METALS = ("brass", "copper", "gold", "silver", "steel")
_INDEX = {name: index for index, name in enumerate(COLOURS)}


def srgb(name):
    return tuple(bytes.fromhex(COLOURS[name]))


def linear(name):
    return tuple(c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4 for c in (byte / 255 for byte in srgb(name)))


def uv(name, mirrors=False):
    """The middle of a colour's swatch, counted from the top left as glTF does."""
    row, column = divmod(_INDEX[name], COLUMNS)
    return (column + 0.5) / COLUMNS, (row + 0.5) / COLUMNS + MIRRORS_FROM * mirrors


def picture():
    swatches = Image.new("RGB", (COLUMNS, COLUMNS), srgb("white"))
    swatches.putdata([srgb(name) for name in COLOURS])
    half = round(COLUMNS * MIRRORS_FROM)
    swatches.paste(swatches.crop((0, 0, COLUMNS, half)), (0, half))
    return swatches.resize((COLUMNS * SWATCH,) * 2, Image.Resampling.NEAREST)
