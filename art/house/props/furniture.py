"""Tables, seats, shelves and cupboards."""
from ..walls import at
from . import prop, spread
from .clutter import books

TABLE_TOP = 0.8
COUNTER_TOP = 0.9


def legs(m, width, depth, height, paint, thickness=0.09):
    for x in (-1, 1):
        for z in (-1, 1):
            m.box((x * width / 2, 0, z * depth / 2), (thickness * 0.65, height, thickness * 0.65), paint, taper=1.6,
                  lean=(-x * 0.04, -z * 0.04), skip="-y +y")


@prop
def table(m, width=1.6, depth=0.9, paint="oak", cloth=None):
    legs(m, width - 0.16, depth - 0.16, TABLE_TOP - 0.08, "walnut", 0.11)
    m.box((0, TABLE_TOP - 0.09, 0), (width, 0.09, depth), paint, bevel=0.03)
    if cloth:
        m.box((0, TABLE_TOP - 0.25, 0), (width * 0.6, 0.26, depth + 0.08), cloth, taper=(1, 0.95), skip="-y")
    m.solid((-width / 2, width / 2), (0, TABLE_TOP), (-depth / 2, depth / 2), "Wood")


@prop
def stool(m, height=0.5, paint="oak", radius=0.25):
    legs(m, radius * 1.3, radius * 1.3, height - 0.05, "walnut", 0.07)
    m.cylinder((0, height - 0.07, 0), radius, 0.07, paint, bevel=0.02, sides=9)
    m.solid((-radius * 0.8, radius * 0.8), (0, height), (-radius * 0.8, radius * 0.8), "Wood")


@prop
def chair(m, paint="teal", back=0.7):
    legs(m, 0.44, 0.44, 0.44, paint, 0.07)
    m.box((0, 0.43, 0), (0.52, 0.07, 0.5), paint, bevel=0.025)
    for x in (-0.2, 0, 0.2):
        m.box((x, 0.5, -0.21), (0.055, back, 0.05), paint, lean=(x * 0.2, -0.08), skip="-y +y")
    m.box((0, 0.45 + back, -0.29), (0.6, 0.15, 0.07), paint, bevel=0.025, roll=3)
    m.solid((-0.25, 0.25), (0, 0.5), (-0.25, 0.25), "Wood")


@prop
def armchair(m, paint="teal", seats=1, back=1.3, cushion="mustard"):
    width = seats * 0.72
    legs(m, width + 0.2, 0.66, 0.16, "bark")
    m.box((0, 0.14, 0), (width + 0.1, 0.24, 0.8), paint, bevel=0.05)
    m.box((0, 0.3, -0.34), (width + 0.1, back - 0.3, 0.24), paint, bevel=0.1, taper=(1 + 0.25 / seats, 0.8), lean=(0.03, -0.14))
    for x in spread(seats, width):
        m.box((x, 0.37, 0.08), (0.69, 0.16, 0.68), cushion, bevel=0.07)
    for side in (-1, 1):
        m.box((side * (width / 2 + 0.09), 0.16, 0.02), (0.18, 0.58, 0.82), paint, bevel=0.09, taper=(1.5, 1), lean=(side * 0.04, 0))
    m.solid((-width / 2 - 0.2, width / 2 + 0.2), (0, 0.6), (-0.5, 0.42), "Wood")
    m.solid((-width / 2, width / 2), (0.6, back), (-0.5, -0.25), "Wood")


@prop
def bench(m, width=1.8, paint="teal"):
    legs(m, width - 0.2, 0.42, 0.42, "iron")
    m.box((0, 0.42, 0), (width, 0.07, 0.52), paint, bevel=0.02)
    for y in (0.62, 0.85):
        m.box((0, y, -0.27), (width, 0.16, 0.05), paint, roll=m.random.uniform(-2, 2))
    for side in (-1, 1):
        m.box((side * (width / 2 - 0.2), 0.42, -0.31), (0.07, 0.58, 0.05), "iron")
    m.solid((-width / 2, width / 2), (0, 0.5), (-0.3, 0.26), "Wood")


def row_of(draw, spacing=0.26, **options):
    """Fills a shelf with one kind of prop."""
    def fill(m, pose, width):
        with m.at(*pose):
            for x in spread(int(width / spacing), width):
                if m.random.random() < 0.85:
                    draw(m, at(x, m.random.uniform(-0.03, 0.03), m.random.uniform(-25, 25)), **options)
    return fill


@prop
def shelves(m, width=1.6, rows=(books,) * 4, paint="walnut", spacing=0.5, depth=0.4):
    """`rows` fill the boards from the bottom up."""
    height = 0.15 + len(rows) * spacing
    m.box((0, 0, 0.06), (width, height, 0.03), "bark", skip="-z -y")
    for side in (-1, 1):
        m.box((side * width / 2, 0, depth / 2), (0.08, height, depth), paint, lean=(side * 0.04, 0), skip="-y -z")
    m.box((0, height - 0.02, depth / 2 + 0.02), (width + 0.22, 0.13, depth + 0.06), paint, bevel=0.03, taper=1.06,
          roll=m.random.uniform(-2, 2))
    for number, fill in enumerate(rows):
        y = 0.15 + number * spacing
        m.box((0, y - 0.06, depth / 2), (width, 0.06, depth - 0.02), paint, skip="-z -x +x")
        fill(m, at(0, depth * 0.58, y=y), width - 0.16)
    m.solid((-width / 2 - 0.04, width / 2 + 0.04), (0, height), (0, depth), "Wood")


@prop
def wall_shelf(m, width, fill, paint="walnut"):
    m.box((0, -0.06, 0.16), (width, 0.06, 0.32), paint, bevel=0.015)
    for side in (-1, 1):
        m.box((side * (width / 2 - 0.2), -0.3, 0.03), (0.05, 0.24, 0.05), paint, taper=(1, 4.5), lean=(0, 0.09))
    fill(m, at(0, 0.17), width - 0.1)


@prop
def drawers(m, name=None, width=1.1, height=COUNTER_TOP, paint="oak", front="pine", depth=0.55):
    """With a name, the top drawer is a thing of its own and stands a little open."""
    m.box((0, 0, depth / 2), (width - 0.08, height - 0.07, depth - 0.04), paint, bevel=0.02, taper=(1.04, 1), skip="-y -z")
    m.box((0, height - 0.07, depth / 2 + 0.01), (width + 0.06, 0.07, depth + 0.04), paint, bevel=0.025)
    m.solid((-width / 2, width / 2), (0, height), (0, depth), "Wood")
    count = max(2, round(height / 0.3))
    pitch = (height - 0.18) / count

    def drawer(is_loose):
        half, high = width / 2 - 0.11, pitch - 0.04
        if is_loose:
            m.block((-half, half), (0, high), (-0.02, 0.02), front)
            m.block((0.02 - half, half - 0.02), (0.01, 0.03), (-0.42, -0.02), "pine")
            for x in (0.02 - half, half - 0.02):
                m.box((x, 0.005, -0.22), (0.02, high - 0.04, 0.4), "pine")
            m.box((half * 0.4, 0.03, -0.14), (0.16, 0.02, 0.11), "bone", yaw=20)
        else:
            m.box((0, 0, -0.15), (2 * half, high, 0.34), front, crooked=0.008, skip="-z")
        m.ball((0, pitch / 2 - 0.02, 0.045), 0.04, "gold", 5)

    for number in range(count):
        is_loose = name and number == count - 1
        place = (0, 0.1 + number * pitch, depth + (0.14 if is_loose else 0))
        with m.thing(f"Drawer_{name}", place, slide=0.14) if is_loose else m.at(place):
            drawer(is_loose)


@prop
def cupboard(m, width=1.4, height=2.3, paint="walnut", front="oak", depth=0.6):
    m.box((0, 0, depth / 2), (width, height, depth), paint, bevel=0.04, taper=(1.1, 1), skip="-y -z", solid="Wood")
    m.box((0, height - 0.02, depth / 2 + 0.03), (width * 1.18, 0.14, depth + 0.06), paint, bevel=0.04, taper=1.06, roll=2)
    for side in (-1, 1):
        m.box((side * width * 0.23, 0.18, depth), (width * 0.41, height - 0.36, 0.06), front, bevel=0.02, taper=(1.08, 1),
              lean=(side * 0.03, 0))
        m.ball((side * 0.1, height * 0.48, depth + 0.06), 0.045, "gold", 5)


@prop
def chest(m, name, paint="walnut", lining="rose"):
    m.box((0, 0, 0), (1.0, 0.5, 0.6), paint, bevel=0.03, taper=1.06, solid="Wood")
    m.box((0, 0.5, 0), (0.92, 0.01, 0.52), "ink", skip="-y")
    m.box((0, 0.5, 0), (0.86, 0.025, 0.46), lining, skip="-y")
    for x in (-0.3, 0.3):
        m.box((x, 0, 0), (0.09, 0.49, 0.63), "brass", taper=1.06, skip="-y +y")
    with m.thing(f"Lid_{name}", (0, 0.5, -0.31), pitch=-35, shut=35):
        m.box((0, 0, 0.31), (1.08, 0.2, 0.66), paint, bevel=0.06, taper=(0.97, 0.7))
        m.box((0, -0.05, 0.64), (0.14, 0.16, 0.04), "gold")


@prop
def pedestal(m, height=1.0, paint="bone"):
    m.lathe((0, 0, 0), [(0.3, 0), (0.3, 0.1), (0.19, 0.18), (0.16, height - 0.16), (0.28, height - 0.07), (0.28, height), (0, height)],
            paint, 8, solid="Stone")


@prop
def screen(m, paints=("cream", "rose"), height=1.7):
    """Three folding leaves to hide behind."""
    for leaf, x in enumerate((-0.52, 0, 0.52)):
        with m.at((x, 0, 0), (25, -25)[leaf % 2]):
            m.prism((0, 0.08, 0), [(-0.28, 0), (0.28, 0), (0.28, height - 0.25), (0, height - 0.08), (-0.28, height - 0.25)], 0.04,
                    paints[0], "walnut")
            m.prism((0, height * 0.55, 0), [(0, -0.45), (0.18, 0), (0, 0.45), (-0.18, 0)], 0.06, paints[1])
            for side in (-0.28, 0.28):
                m.box((side, 0, 0), (0.05, height - 0.12, 0.06), "walnut", skip="-y")
    m.solid((-0.8, 0.8), (0, height - 0.1), (-0.14, 0.14), "Wood")


@prop
def workbench(m, width=2.4):
    table(m, at(0, 0.42), width, 0.8, "pine")
    m.box((0, 1.1, 0.06), (width - 0.2, 1.0, 0.04), "oak", roll=1.5, skip="-z")
    for x in spread(int(width / 0.32), width - 0.4):
        with m.detail(), m.at((x, m.random.uniform(1.3, 1.5), 0.11), roll=m.random.uniform(-12, 12)):
            m.box((0, 0, 0), (0.045, 0.4, 0.04), m.random.choice(("walnut", "orange", "teal")))
            m.box((0, 0.38, 0), m.random.choice(((0.2, 0.09, 0.06), (0.1, 0.2, 0.02), (0.02, 0.18, 0.02))), "silver")
    m.box((width / 2 - 0.3, TABLE_TOP, 0.7), (0.2, 0.2, 0.3), "blue", bevel=0.03)


@prop
def telescope(m, tilt=-8):
    for turn in (0, 120, 240):
        with m.at(yaw=turn):
            m.beam((0, 0, 0.42), (0, 1.4, 0.03), 0.05, "walnut")
    with m.at((0, 1.48, 0), pitch=90 + tilt):
        m.lathe((0, -0.55, 0), [(0, 0), (0.04, 0), (0.05, 0.3), (0.085, 0.32), (0.1, 0.85), (0.14, 0.88), (0.14, 1.1), (0, 1.08)],
                ["ink", "brass", "brass", "navy", "brass", "brass", "ice"], 8)
    m.solid((-0.2, 0.2), (0, 1.6), (-0.2, 0.2), "Metal")


@prop
def washstand(m, paint="white"):
    m.lathe((0, 0, 0.36), [(0.22, 0), (0.11, 0.15), (0.11, 0.6), (0.36, 0.76), (0.4, 0.92), (0.34, 0.92), (0.28, 0.82), (0, 0.82)],
            [paint] * 6 + ["sky"], 10, solid="Tiles")
    m.pipe([(0, 0.9, 0.05), (0, 1.15, 0.05), (0, 1.15, 0.26), (0, 1.05, 0.26)], 0.03, "brass", 5, elbow=0.06)
