"""The policeman's costumes. They have his bones and props, and play his clips."""
from math import cos, sin, tau

from . import policeman
from .figure import CHEST
from .peter import bird
from .policeman import BELLY, BRASS, GINGER, GLOVE, LAMP, LEATHER, SKIN, TROUSERS, TUNIC, hat
from .shape import gores, stripes

WHITE, PINK, WOOD, ORANGE = "fffaf0", "f4a8c4", "7a5230", "ff9a2a"


def undercover_hedge():
    """Nobody would know him, if he could bear to leave off the tie and the badge."""
    return policeman.dressed("PolicemanUncommon", _hedge, hands="8cc45a"), {}


def swan_lake_patrol():
    """Called away from the dress rehearsal."""
    return policeman.dressed("PolicemanRare", _tutu, _swan, hands=SKIN), {}


def mounted_division():
    """The town could afford the division, but not the horse."""
    return policeman.dressed("PolicemanEpic", _dragoon, _horse, policeman.lamp), {}


def _hedge(figure):
    greens = ("3f8a48", "58a04c", "34763f")
    figure.trunk(greens[2], BELLY[2:], 10)
    figure.trunk(stripes("c9683e", "dd7c4c", "dd7c4c"),
                 [(0.46, 0.32, 0.3, 0.03), (0.7, 0.42, 0.4, 0.04), (0.705, 0.455, 0.435, 0.04), (0.81, 0.46, 0.44, 0.04)])
    for row, (height, reach, count, size) in enumerate(((0.93, 0.31, 8, 0.18), (1.16, 0.22, 6, 0.17))):
        for index, clump in enumerate(figure.back(height).at((0, 0.04, height)).around(count, start=180 / count)):
            clump.ball(greens[(index + row) % 2], (0, reach, 0.02 * (index % 3 - 1)), size, sides=7 - row)
            if (index + row) % 2:
                clump.at((0.04, reach + size * 0.84, 0.07), (-28, 0, 0)).stud((PINK, WHITE)[row], (0, 0, 0), 0.045, sides=5)
    tie = ((0.19, 1.36, 0.03), (0.27, 1.33, 0.022), (0.39, 1.22, 0.045), (0.46, 1.08, 0.06), (0.5, 0.99, 0))
    figure.tube(TUNIC, [((0, y, z), (wide, wide / 3), figure.back_weights(z)) for y, z, wide in tie], sides=4)
    figure.back(0.62).at((0, 0.405, 0.61), (22, 0, 0), (1, 1, 1.2)).stud(BRASS, (0, 0, 0), 0.06, height=0.3)
    figure.arms(WOOD, (0.075, 0.055, 0.05))
    figure.cuffs(greens[1], "Forearm", 0.8, 1, 0.074)
    policeman.trousers(figure)
    hat(figure).lathe(greens[0], [(-0.01, 0.15), (0.05, 0.2), (0.15, 0.18), (0.23, 0.09)], 9)
    for clump in hat(figure).around(3, start=60):
        clump.ball(greens[1], (0, 0.14, 0.09), 0.085, sides=6)
    hat(figure).at((0, 0, 0.24), (90, 0, 0)).hoop(WOOD, (0, 0, 0), 0.085, 0.032, steps=7)
    bird(figure.on("Gauge").at((0, 0, 0.03), scale=(1.25, 1.25, 1.25)), LAMP)


def _tutu(figure):
    figure.trunk(stripes(WHITE, WHITE, WHITE, WHITE, SKIN, SKIN), BELLY, 16)
    for height, reach, colour, start in ((0.74, 0.66, PINK, 0), (0.79, 0.6, WHITE, 1)):
        _frill(figure.back(0.76), gores(colour, "ffe0ea"), height, reach, start)
    figure.trunk(LEATHER, [(0.83, 0.43, 0.41, 0.048), (0.91, 0.418, 0.395, 0.046)], sides=16)
    figure.back(0.87).hoop(BRASS, (0, 0.458, 0.87), 0.05, 0.016, steps=8)
    figure.back(1.1).at((-0.15, 0.305, 1.1), (-28, 22, 0), (1, 1, 1.2)).stud(BRASS, (0, 0, 0), 0.05, height=0.3)
    for x, z in ((0, 1.26), (0.045, 1.24), (-0.04, 1.235)):
        figure.back(1.25).at((x, 0.255 - (z - 1.23) * 0.7, z), (-34, 0, 0)).hoop(GINGER, (0, 0, 0), 0.016, 0.006, steps=5, sides=3)
    for side in figure.on(CHEST).both():
        side.pipe(WHITE, [(0.17, 0.235, -0.03, 0.016), (0.17, 0.14, 0.115, 0.016), (0.17, 0, 0.145, 0.016), (0.17, -0.2, 0.02, 0.016)], 4)
        for reach, high in ((0.42, 0.36), (0.5, 0.2), (0.46, 0.04)):
            side.tube(WHITE, [((0.08, -0.24, -0.02), 0.025), ((reach * 0.65, -0.32, high * 0.55), (0.07, 0.02)), ((reach, -0.36, high), 0)],
                      sides=4)
    figure.arms(SKIN, (0.095, 0.07, 0.052))
    figure.legs("ffe0ea", (0.14, 0.08, 0.05))
    figure.cuffs(PINK, "Calf", 0.6, 0.72, 0.066)
    figure.shoes(PINK, PINK, 0.062)


def _frill(shape, colour, height, reach, start, pleats=24):
    """A pleated disc round the waist."""
    ways = [(cos(tau * step / pleats), sin(tau * step / pleats)) for step in range(pleats)]
    hem = [(x * reach, 0.04 + y * reach, height + (0.035 if (step + start) % 2 else -0.02)) for step, (x, y) in enumerate(ways)]
    faces = [(pleats, step, (step + 1) % pleats)
             for step in range(pleats)] + [(pleats + 1, (step + 1) % pleats, step) for step in range(pleats)]
    shape.add([*hem, (0, 0.04, height + 0.08), (0, 0.04, height - 0.2)], [shape.bone] * (pleats + 2), faces,
              [colour(0, index) for index in range(len(faces))])


def _swan(figure):
    """It sits on his head, and wears the lamp."""
    swan = hat(figure)
    swan.ball(WHITE, (0, -0.02, 0.07), (0.17, 0.21, 0.11), sides=10)
    swan.pipe(WHITE, [(0, -0.17, 0.09, 0.07), (0, -0.32, 0.21, 0)])
    swan.pipe(WHITE, [(0, 0.12, 0.08, 0.06), (0, 0.2, 0.18, 0.04), (0, 0.17, 0.3, 0.032), (0, 0.19, 0.39, 0.036), (0, 0.25, 0.41, 0.046),
                      (0, 0.3, 0.385, 0.028)], 7)
    swan.pipe(stripes(LEATHER, ORANGE), [(0, 0.29, 0.39, 0.03), (0, 0.31, 0.378, 0.028), (0, 0.39, 0.33, 0.006)], 5)
    for side in swan.both():
        side.at((0.04, 0.265, 0.42), (0, -65, 0)).stud(LEATHER, (0, 0, 0), 0.011, sides=5)
        side.tube(WHITE, [((0.13, 0.1, 0.06), 0.02), ((0.18, -0.03, 0.12), (0.03, 0.075)), ((0.2, -0.22, 0.24), 0)], sides=5)
    swan.lathe(BRASS, [(0.16, 0.05), (0.28, 0.035)], 6)
    policeman.beacon(figure)


def _dragoon(figure):
    figure.trunk(TUNIC, BELLY[2:], 14)
    policeman.buttons(figure, BRASS)
    for side in figure.both():
        side.tube(gores(BRASS, "c89a3a"), [((0.3, 0, 1.3), 0.125), ((0.29, 0, 1.39), 0.11), ((0.28, 0, 1.415), 0)], CHEST, 10)
    figure.arms(TUNIC, (0.1, 0.075, 0.06))
    figure.cuffs(GLOVE, "Forearm", 0.55, 1, 0.084)
    policeman.trousers(figure, colour="a8703c")
    policeman.helmet(figure, colour="c8d0dc")
    hat(figure).pipe(WHITE, [(0, -0.08, 0.2, 0.025), (0, -0.2, 0.3, 0.06), (0, -0.31, 0.2, 0.065), (0, -0.33, -0.02, 0)])


def _horse(figure):
    """Worn round the waist, with two little stuffed legs to show that he is riding."""
    hide, mane = "a8703c", "3a2820"
    horse = figure.back(0.7)
    rows = [(0.42, (0.5, 0.7)), (0.51, (0.495, 0.695)), (0.6, (0.49, 0.69)), (0.8, (0.47, 0.66)), (0.9, (0.38, 0.5))]
    horse.lathe(lambda band, step: (WHITE, TROUSERS)[(band + step) % 2] if band < 2 else (TROUSERS, hide)[band - 2], rows, 18)
    horse.pipe(hide, [(0, 0.48, 0.74, 0.17), (0, 0.68, 0.96, 0.12), (0, 0.76, 1.14, 0.095)], 7)
    head = horse.at((0, 0.76, 1.16), (24, 0, 0))
    head.pipe(stripes(hide, hide, LEATHER, "e8c8a4", "e8c8a4"), [(0, y, 0, radius) for y, radius in (
        (-0.11, 0.05), (0, 0.115), (0.17, 0.088), (0.2, 0.09), (0.31, 0.105), (0.37, 0.055))], 7)
    head.box(WHITE, (0, 0.335, -0.085), (0.09, 0.03, 0.06))
    for side, squint in zip(head.both(), (0.012, -0.012)):
        side.ball(WHITE, (0.07, 0.06, 0.08), 0.048, sides=6)
        side.stud(LEATHER, (0.08, 0.1, 0.09 + squint), 0.018, sides=5)
        side.at((0.04, 0.35, 0.035), (-30, -20, 0)).stud(mane, (0, 0, 0), 0.018, sides=5)
        side.pipe(hide, [(0.06, -0.04, 0.07, 0.03), (0.085, -0.07, 0.16, 0.034), (0.1, -0.09, 0.25, 0)], 4)
    for y, z in ((0.7, 1.27), (0.63, 1.17), (0.57, 1.06)):
        horse.pipe(mane, [(0, y + 0.06, z - 0.06, 0.05), (0, y - 0.07, z + 0.05, 0)], 5)
    horse.pipe(mane, [(0, -0.6, 0.82, 0.03), (0, -0.76, 0.88, 0.06), (0, -0.85, 0.7, 0.075), (0, -0.84, 0.45, 0)])
    for side in horse.both():
        side.pipe(stripes(WHITE, LEATHER), [(0.36, 0.12, 0.9, 0.07), (0.5, 0.24, 0.8, 0.052), (0.52, 0.19, 0.6, 0.04)], 6)
        side.ball(LEATHER, (0.53, 0.24, 0.58), (0.045, 0.095, 0.04), sides=6)
