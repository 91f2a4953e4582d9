"""Small tiling pictures. They are painted in pale greys: a paint such as "planks:oak" tints them."""
import math
import random

from PIL import Image, ImageChops, ImageDraw, ImageFilter

SIZE = 128
CANVAS = SIZE * 4


class Brush:
    """Paints on a canvas whose edges meet."""

    def __init__(self, ground):
        self.image = Image.new("L", (CANVAS, CANVAS), ground)
        self.draw = ImageDraw.Draw(self.image)
        self.random = random.Random(ground)

    def blob(self, points, grey):
        for dx in (-CANVAS, 0, CANVAS):
            for dy in (-CANVAS, 0, CANVAS):
                self.draw.polygon([(x + dx, y + dy) for x, y in points], fill=int(grey))

    def slab(self, x, y, width, height, grey, corner=6, wobble=2):
        """A rectangle with its corners knocked off, drawn by an unsteady hand."""
        right, bottom = x + width, y + height
        points = [(x + corner, y), (right - corner, y), (right, y + corner), (right, bottom - corner),
                  (right - corner, bottom), (x + corner, bottom), (x, bottom - corner), (x, y + corner)]
        self.blob([(px + self.random.uniform(-wobble, wobble), py + self.random.uniform(-wobble, wobble)) for px, py in points], grey)

    def oval(self, x, y, across, down, grey):
        self.blob([(x + across * math.cos(i * math.tau / 14), y + down * math.sin(i * math.tau / 14)) for i in range(14)], grey)

    def spot(self):
        return self.random.uniform(0, CANVAS), self.random.uniform(0, CANVAS)

    def courses(self, rows, columns, gap, corner, wobble, darkest, stagger=0.5):
        """Rows of slabs, each with a lit upper edge."""
        width, height = CANVAS / columns, CANVAS / rows
        for row in range(rows):
            for column in range(columns):
                x, y, grey = (column + row * stagger % 1) * width, row * height, self.random.uniform(darkest, 243)
                self.slab(x + gap / 2, y + gap / 2, width - gap, height - gap, grey, corner, wobble)
                self.slab(x + gap + corner, y + gap / 2 + 1, width - 2 * (gap + corner), 6, grey + 12, 2, 1)

    def finish(self, size=SIZE):
        return self.image.filter(ImageFilter.GaussianBlur(0.8)).reduce(CANVAS // size).convert("RGB")


def planks():
    brush = Brush(150)
    brush.courses(rows=8, columns=1, gap=6, corner=2, wobble=1.5, darkest=205, stagger=0.375)
    for _ in range(46):
        x, y = brush.spot()
        brush.oval(x, y // 64 * 64 + brush.random.uniform(16, 50), brush.random.uniform(20, 70), 1.6, 200)
    return brush.finish()


def bricks():
    brush = Brush(168)
    brush.courses(rows=12, columns=6, gap=6, corner=5, wobble=1.8, darkest=196)
    return brush.finish(SIZE * 2)


def cobbles():
    brush = Brush(165)
    brush.courses(rows=8, columns=7, gap=8, corner=13, wobble=4.5, darkest=196)
    return brush.finish(SIZE * 2)


def shingles():
    brush = Brush(140)
    step = CANVAS // 6
    for row in reversed(range(6)):
        for column in range(6):
            x, y, grey = (column + row / 2) * step, row * step, brush.random.uniform(200, 250)
            brush.slab(x + 3, y, step - 6, step * 0.6, grey, 1)
            brush.oval(x + step / 2, y + step * 0.55, step / 2 - 3, step * 0.42, grey)
            brush.slab(x + 3, y, step - 6, 12, grey - 36, 1)
    return brush.finish()


def tiles():
    brush = Brush(172)
    step = CANVAS // 4
    for row in range(4):
        for column in range(4):
            brush.slab(column * step + 3, row * step + 3, step - 6, step - 6, (248, 200)[(row + column) % 2] + brush.random.uniform(-6, 6))
    return brush.finish()


def wallpaper():
    brush = Brush(240)
    for x in (0, CANVAS // 2):
        brush.slab(x - 40, -8, 80, CANVAS + 16, 214, 0, 0)
        for side in (-56, 50):
            brush.slab(x + side, -8, 6, CANVAS + 16, 222, 0, 0)
        for y in (x / 4, x / 4 + CANVAS / 2):
            middle = x + CANVAS / 4
            brush.blob([(middle, y - 52), (middle + 20, y), (middle, y + 52), (middle - 20, y)], 200)
            for side in (-32, 32):
                brush.oval(middle + side, y, 11, 11, 204)
    return brush.finish()


def plaster():
    brush = Brush(241)
    for _ in range(70):
        brush.oval(*brush.spot(), brush.random.uniform(20, 70), brush.random.uniform(12, 34), brush.random.uniform(232, 248))
    return brush.finish()


def turf():
    brush = Brush(226)
    for _ in range(60):
        brush.oval(*brush.spot(), brush.random.uniform(25, 70), brush.random.uniform(25, 60), brush.random.uniform(216, 236))
    for _ in range(240):
        x, y = brush.spot()
        brush.blob([(x - 4, y), (x + 4, y), (x + brush.random.uniform(-9, 9), y - 22)], brush.random.choice((198, 252)))
    return brush.finish()


def gravel():
    brush = Brush(222)
    for _ in range(520):
        brush.oval(*brush.spot(), brush.random.uniform(4, 12), brush.random.uniform(4, 9), brush.random.uniform(190, 255))
    return brush.finish()


def card():
    """Parcels cut open: a seam on every half metre, brown tape over most of them, and what the post printed on a few."""
    brush, tape, cell = Brush(236), Brush(0), CANVAS // 4
    for row in range(4):
        for column in range(4):
            brush.slab(column * cell, row * cell, cell, cell, brush.random.uniform(226, 250), 0, 0)
    for y in range(0, CANVAS, 8):
        brush.slab(-8, y, CANVAS + 16, 3, 236 + y // 8 % 3 * 4, 0, 0)
    for column, row, mark in ((1, 0, _this_way_up), (3, 2, _umbrella), (0, 3, _fragile)):
        mark(brush, (column + 0.5) * cell, (row + 0.5) * cell, cell * 0.2)
    for edge in range(0, CANVAS, cell):
        brush.slab(-8, edge - 2, CANVAS + 16, 4, 190, 0, 0)
        brush.slab(edge - 2, -8, 4, CANVAS + 16, 190, 0, 0)
        for start in range(0, CANVAS, cell):
            # Torn off by hand, and never quite straight.
            wander, reach = tape.random.uniform(-2, 2), tape.random.uniform(0.75, 1.06)
            tape.slab(start - 4, edge - 8 + wander, cell * reach, 16, 255, 2, 2)
            if (edge + start) // cell % 3:
                tape.slab(start - 8 + wander, edge - 4, 16, cell * (1.7 - reach), 255, 2, 2)
    brown = Image.composite(Image.new("RGB", brush.image.size, (232, 208, 170)), Image.new("RGB", brush.image.size, "white"), tape.image)
    brush.image = ImageChops.multiply(brush.image.convert("RGB"), brown)
    return brush.finish(SIZE * 2).quantize(40)


def _this_way_up(brush, x, y, size):
    """On a wall the picture's foot is up."""
    for side in (-0.5, 0.5):
        middle = x + side * size
        brush.blob([(middle - size * 0.32, y + size * 0.2), (middle, y + size * 0.8), (middle + size * 0.32, y + size * 0.2)], 160)
        brush.slab(middle - size * 0.11, y - size * 0.5, size * 0.22, size * 0.75, 160, 0, 1)
    brush.slab(x - size, y - size * 0.76, size * 2, size * 0.14, 160, 0, 1)


def _umbrella(brush, x, y, size):
    brush.blob([(x + size * math.cos(math.pi * turn / 8), y + size * 0.8 * math.sin(math.pi * turn / 8)) for turn in range(9)], 160)
    brush.slab(x - size * 0.07, y - size * 0.8, size * 0.14, size * 0.9, 160, 0, 1)
    brush.slab(x - size * 0.3, y - size * 0.8, size * 0.3, size * 0.12, 160, 0, 1)


def _fragile(brush, x, y, size):
    brush.blob([(x - size * 0.55, y + size * 0.8), (x + size * 0.55, y + size * 0.8), (x + size * 0.12, y - size * 0.05),
                (x - size * 0.12, y - size * 0.05)], 160)
    brush.slab(x - size * 0.07, y - size * 0.7, size * 0.14, size * 0.7, 160, 0, 1)
    brush.slab(x - size * 0.4, y - size * 0.78, size * 0.8, size * 0.13, 160, 0, 1)


# Name: (painter, metres that one repeat covers).
TEXTURES = {
    "planks": (planks, 2.4), "bricks": (bricks, 1.9), "cobbles": (cobbles, 2.0),
    "shingles": (shingles, 2.6), "tiles": (tiles, 2.0), "wallpaper": (wallpaper, 1.2), "plaster": (plaster, 4.0),
    "turf": (turf, 4.0), "gravel": (gravel, 2.5), "card": (card, 2.0),
}
