"""The ring that fell from the sky. It has a twin on Mars."""
import math

from house.props.clutter import disc
from house.walls import at

from .kit import stroke

INNER, OUTER = 3.0, 4.3
STONES = 14
GLYPHS = [
    [(-0.2, -0.2), (0, 0.24), (0.2, -0.2)],
    [(-0.2, 0.2), (0.2, 0.2), (-0.2, -0.2), (0.2, -0.2)],
    [(0, 0.26), (0.2, 0), (0, -0.26), (-0.2, 0), (0, 0.26)],
    [(0.2, -0.2), (-0.2, -0.2), (-0.2, 0.2), (0.2, 0.2), (0.2, 0), (0, 0)],
    [(-0.22, 0.2), (-0.1, -0.2), (0, 0.1), (0.1, -0.2), (0.22, 0.2)],
]


def ring(m, name="Ring", lit=True):
    """About its middle, facing +z. Pt_<name> is that middle, and Vis_<name>Teeth turns about its own z."""
    light, bright = ("glow:aura", "glow:pink") if lit else ("dusk", "slate")
    m.point(name, (0, 0, 0))
    with m.fineness(3):
        m.lathe((0, 0, -0.36), [(INNER + 0.2, 0.72), (INNER + 0.2, 0), (OUTER - 0.3, 0), (OUTER - 0.3, 0.72), (INNER + 0.2, 0.72)], light,
                STONES * 2, pitch=90)
        for stone in range(STONES):
            with m.at(roll=(stone + 0.5) * 360 / STONES):
                _stone(m, stone, light, bright)
    with m.thing(f"{name}Teeth"):
        m.ring((0, 0, 0), INNER + 0.03, 0.09, bright, STONES * 2, pitch=90)
        for tooth in range(STONES * 2):
            with m.at(roll=tooth * 180 / STONES):
                m.box((0, INNER, 0), (0.34, 0.5 if tooth % 2 else 0.28, 0.3), light if tooth % 2 else bright, taper=0.1, roll=168,
                      skip="-y")
    for spoke in range(6 if lit else 0):
        for z in (-1.5, 1.5):
            m.glow((3.2 * math.sin(spoke * math.tau / 6), 3.2 * math.cos(spoke * math.tau / 6), z), "aura", 6, 0.8)


def _stone(m, number, light, bright):
    width, height = 2 * (INNER + 0.1) * math.tan(math.pi / STONES) - 0.13, OUTER - INNER - 0.1 + 0.14 * (number % 2)
    m.box((0, INNER + 0.1, 0), (width, height, 1.25), "coal" if number % 2 else "ink", bevel=0.13, taper=(1.36, 0.82))
    for turn in (0, 180):
        with m.at(yaw=turn), m.at((0, INNER + 0.68, 0.585), pitch=-5.2):
            stroke(m, GLYPHS[number % len(GLYPHS)], bright if number % 2 else light, 0.085)
            disc(m, at(0.42, 0, y=0.22), 0.06, light, 5)
    if number % 2 and abs(number + 0.5 - STONES / 2) > 2:
        m.box((0, OUTER, 0), (0.8, 0.75, 0.6), "coal", taper=(0.3, 0.4), lean=(0.35, 0), skip="-y")
        m.ball((0.5, OUTER + 1.05, 0), (0.13, 0.24, 0.13), bright, 4, roll=-25)
