"""Draws the golden apple of the window's corner as the icon that Explorer shows: python3 art/icon.py"""
import re
from pathlib import Path

from PIL import Image, ImageDraw

FINE = 1024
SIZES = [(side, side) for side in (16, 32, 48, 64, 128, 256)]
INK = (0x1A, 0x12, 0x30)
SHAPES = (  # as in Icons.Apple, on a grid of 24
    ("M12 7.2C7 4 2.2 7.6 2.8 13.4C3.4 19 7.6 23.4 12 21.4C16.6 23.4 20.8 18.6 21.2 13C21.6 7.4 16.8 4.2 12 7.2Z", (0xFF, 0xB5, 0x3F)),
    ("M12.2 6.6C12 3 14.8 1 19 1.6C18.6 5 16 6.8 12.2 6.6Z", (0x70, 0xA7, 0x80)),
)


def outline(path, steps=40):
    numbers = [float(number) * FINE / 24 for number in re.findall(r"[\d.]+", path)]
    points = list(zip(numbers[::2], numbers[1::2]))
    yield points[0]
    for start in range(0, len(points) - 1, 3):
        a, b, c, d = points[start:start + 4]
        for step in range(1, steps + 1):
            t = step / steps
            yield tuple((1 - t) ** 3 * a[i] + 3 * (1 - t) ** 2 * t * b[i] + 3 * (1 - t) * t * t * c[i] + t ** 3 * d[i] for i in (0, 1))


def shaded(color):
    """Lighter above, darker below."""
    shades = Image.new("RGBA", (1, FINE))
    for y in range(FINE):
        way = y / FINE
        light, dark = max(0, 0.5 - way), max(0, way - 0.6) * 0.5
        shades.putpixel((0, y), tuple(round(part + (255 - part) * light - part * dark) for part in color) + (255,))
    return shades.resize((FINE, FINE))


picture = Image.new("RGBA", (FINE, FINE))
for path, color in SHAPES:
    line, mask = list(outline(path)), Image.new("L", (FINE, FINE))
    ImageDraw.Draw(mask).polygon(line, fill=255)
    picture.paste(shaded(color), mask=mask)
    ImageDraw.Draw(picture).line(line + line[:2], fill=INK, width=round(FINE * 1.3 / 24), joint="curve")
picture.resize(SIZES[-1], Image.LANCZOS).save(Path(__file__).parents[1] / "src/Gloamvale/Gloamvale.ico", sizes=SIZES)
