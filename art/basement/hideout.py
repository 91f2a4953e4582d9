"""Mary's camp, left as it was. On its wall she drew what she meant to do, and somebody else has drawn the rest."""
from house.props import rugs
from house.props.clutter import candle, card, crate, cup, jar, papers, pile, plant
from house.props.fittings import pinboard
from house.props.furniture import stool, telescope
from house.walls import at

from .kit import circle, note, shine, slack, stroke
from .plan import HIDEOUT

CHALK = "glow:ice"


def build(m):
    with HIDEOUT.group(m):
        _tent(m)
        _wall(m)
        rugs.round_rug(m, at(7.5, 18), 3.6, 3.0, ("forest", "gold", "teal"), rugs.STAR)
        telescope(m, at(7, 15.3, 170), -4)
        stool(m, at(8.3, 15.2))
        crate(m, at(4, 15, 10), 0.8, "pine")
        jar(m, at(4, 15, y=0.8), "lime", scale=1.6)
        m.ball((4.2, 0.86, 15.25), (0.06, 0.045, 0.08), "gloss:teal", 6)
        pile(m, at(5, 14.8), 6)
        papers(m, at(6.6, 19.6), 6, 0.8)
        plant(m, at(2.9, 21.2), 0.3)
        pinboard(m, at(13.75, 15.9, 270, 1.85), 1.9, 1.1)
        for start, end in (((2.3, 2.8, 14.4), (13.7, 2.8, 20)), ((2.3, 2.8, 20.5), (13.7, 2.8, 14.4))):
            points = slack(start, end, 0.4, 14)
            m.pipe(points, 0.008, "ink", 3)
            for number, point in enumerate(points[1:-1]):
                m.ball((point.x, point.y - 0.05, point.z), 0.05, f"glow:{('mint', 'gold', 'flame')[number % 3]}", 4)
                if number % 3 == 0:
                    m.glow((point.x, point.y - 0.3, point.z), ("mint", "gold")[number % 2], 5, 0.7)
        shine(m, (8, 2.2, 18), "mint", 8, 0.7, "Hideout")


def _tent(m):
    with m.at((12.2, 0, 19.2), 270):
        for side in (-1, 1):
            for strip in range(4):
                z = (-1.5 + strip * 0.55, -0.95 + strip * 0.55)
                m.face([(0, 1.9, z[0]), (0, 1.9, z[1]), (side * 1.4, 0, z[1]), (side * 1.4, 0, z[0])], ("gold", "teal")[strip % 2])
            m.beam((side * 1.42, 0, 0.72), (-side * 0.2, 2.17, 0.72), 0.05, "pine")
            m.solid((side * 0.75, side * 1.35), (0, 1.8), (-1.5, 0.7), "Wood", nav=0)
        m.box((0, 0, 0.5), (0.95, 0.17, 2.3), "moss", bevel=0.08)
        m.box((0, 0.15, -0.4), (0.65, 0.14, 0.4), "cream", bevel=0.06)
        m.solid((-0.48, 0.48), (0, 0.17), (-0.65, 1.65), "Wood", nav=0)
        candle(m, at(0.6, -0.8))
        cup(m, at(-0.75, 1.3))
        m.glow((0, 1.0, 0.4), "amber", 4.5, 2)
        note(m, "NoteMary", (-0.18, 0.19, 1.25), 10, -90)
        m.point("MarysCard", (0.22, 0.19, 0.8))


def _figure(m, height, arms, skirt=False, sits=False):
    head = height * 0.13
    hip, neck = (0.06 if sits else height * 0.38), height - 2 * head
    stroke(m, circle(0, height - head, head, 8), CHALK)
    stroke(m, [(0, neck), (-height * 0.2, hip), (height * 0.2, hip), (0, neck)] if skirt else circle(0, (neck + hip) / 2, (neck - hip) / 2,
                                                                                                     8),
           CHALK)
    for side, hand in zip((-1, 1), arms):
        stroke(m, [(side * 0.04, hip), (0.3 + side * 0.05, 0.03) if sits else (side * height * 0.2, 0)], CHALK)
        stroke(m, [(0, neck - 0.04), hand], CHALK)
    if skirt:
        stroke(m, [(0.04, neck), (-0.12, neck + 0.02), (-0.22, neck - 0.04), (-0.32, neck + 0.03)], "glow:toxic", 0.04)
    else:
        stroke(m, [(-head * 1.5, height), (head * 1.5, height), (head * 0.7, height), (head * 0.6, height + 0.14),
                   (-head * 0.6, height + 0.14),
                   (-head * 0.7, height)], CHALK)


def _wall(m):
    """Three pictures, from west to east. What moves in them is a thing."""
    with m.at((6.6, 0, 21.69), 180):
        m.box((0, 0.85, 0), (7.4, 1.85, 0.06), "coal", bevel=0.02)
        for number, x in enumerate((2.4, 0, -2.4), 1):
            with m.at((x, 1.1, 0.04)):
                m.point(f"Chalk{number}", (0, 0.65, 0))
                stroke(m, [(-1.05, 0), (1.05, 0.01)], CHALK, 0.015)
                stroke(m, circle(0.62, 0.5, 0.42 if number == 1 else 0.3, 12), "glow:aura" if number < 3 else "glow:slate", 0.05)
                _scene(m, number)
    with m.at((2.28, 1.75, 20.2), 90):
        card(m, at(0, 0, y=0.18), 1.7, 1.36, "coal")
        m.text((0, 0.66, 0.006), "HIS DEN:", 0.24, CHALK)
        for x, old in ((-0.5, "7031"), (0, "2468"), (0.5, "9155")):
            m.text((x, 0.39, 0.006), old, 0.15, "silver")
            with m.at((0, 0, 0.012)):
                stroke(m, [(-x - 0.22, 0.36), (-x + 0.22, 0.42)], CHALK, 0.025)
        m.point("DenCode", (0, -0.12, 0.012))


def _scene(m, number):
    if number == 1:
        with m.thing("ChalkGirl", (0.7, 0.02, 0.003), reach=14):
            _figure(m, 0.62, ((-0.2, 0.25), (0.25, 0.45)), skirt=True)
    elif number == 2:
        stroke(m, [(0.62, 0.5), (0.45, 0.55), (0.32, 0.47), (0.2, 0.54)], "glow:toxic", 0.04)
        with m.thing("ChalkRunner", (0.65, 0.02, 0.003), reach=14):
            _figure(m, 1.1, ((0.5, 0.85), (0.52, 0.68)))
    else:
        with m.at((0.6, 0.02, 0)):
            _figure(m, 0.85, ((0.14, 0.68), (0.35, 0.3)), sits=True)
        for cord in range(3):
            with m.thing(f"ChalkCord{cord + 1}", (0.25, 0.3, 0.003), reach=14):
                stroke(m, [(0, 0), (0.2, cord * 0.22 - 0.2), (0.4, cord * 0.3 - 0.15), (0.6, cord * 0.15 + 0.05)], "glow:orange")
