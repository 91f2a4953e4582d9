"""Where the neighbour thinks: books on children, and the planets on strings."""
from house.props import rugs
from house.props.clutter import books, card, cup, disc, papers, pile
from house.props.fittings import pinboard, standard_lamp, tallies
from house.props.furniture import armchair, shelves, table
from house.walls import at

from .kit import bulkhead, cord, hanging_lamp, note, turret, turret_switch, watcher
from .plan import DEN

SUN = (-1, 3.1, 19.5)
PLANETS = [("Mercury", 0.09, "stone"), ("Venus", 0.15, "peach"), ("Earth", 0.17, "blue"), ("Mars", 0.2, "orange"),
           ("Jupiter", 0.36, "clay"),
           ("Saturn", 0.28, "sand"), ("Uranus", 0.2, "ice"), ("Neptune", 0.2, "violet")]


def build(m):
    with DEN.group(m):
        turret(m, "Librarian", (-1, 0, 24), 180, _spectacles)
        turret_switch(m, "Librarian", (-7.45, 0, 22), 90)
        _planets(m)
        rugs.round_rug(m, at(-1, 19.5), 5.5, 5.5, ("navy", "gold", "dusk"), rugs.SUN)
        for x, z, yaw, paint in ((1.6, 17.6, 200, "wine"), (-2.2, 17.4, 170, "teal"), (-5, 18.8, 220, "forest"), (3.2, 21.2, 130, "navy")):
            with m.at((x, 0, z), yaw):
                armchair(m, at(0, 0), paint, back=1.55, scale=1.25)
        shelves(m, at(-5.9, 23.4, 270, 0), 3, (books,) * 4)
        shelves(m, at(-5.9, 21, 270, 0), 1.6, (books,) * 4)
        for x in (-3.6, 1.6):
            shelves(m, at(x, 25.75, 180), 2, (books,) * 6)
        _lectern(m)
        table(m, at(5.2, 17.6, 90), 2.2, 0.9, "walnut")
        note(m, "NoteDen", (5.1, 0.82, 17.4), 280, -90)
        pile(m, at(5.3, 18.3, y=0.8), 5)
        for z in (16.8, 17, 17.9):
            cup(m, at(5.3, z, z * 99, 0.8))
        pinboard(m, at(5.75, 17.6, 270, 2.1), 2.4, 1.3)
        tallies(m, at(-2, 14.25, 0, 2.4), 12)
        papers(m, at(3.6, 18.6), 7, 1)
        standard_lamp(m, at(5.1, 15.6))
        bulkhead(m, at(-7.75, 15.6, 90, 2.3))
        m.glow((-1, 2.4, 22.8), "ice", 4.5, 1.2)
        watcher(m, "DenCamera", (-7.75, 3.2, 19.6), 120, ((-7.5, -5.6), (0, 2.5), (16.6, 19.6)))
        cord(m, [(1.2, 0, 14), (-3.6, 0, 15.6), (-6.8, 0, 17.6), (-7.3, 0, 21.6)])


def _spectacles(m):
    for side in (-1, 1):
        m.ring((side * 0.16, 0.14, 0.39), 0.13, 0.016, "gold", 8, 3, pitch=90)
    m.ball((0, 0.24, -0.08), (0.37, 0.2, 0.36), "ash", 8)
    m.ball((0, 0.5, -0.16), 0.18, "ash", 7)
    m.beam((-0.3, 0.45, -0.16), (0.3, 0.62, -0.16), 0.025, "gold")


def _lectern(m):
    with m.at((4.2, 0, 24.9), 195):
        m.lathe((0, 0, 0), [(0.35, 0), (0.08, 0.15), (0.08, 0.85)], "walnut", 6)
        m.box((0, 0.85, 0), (1.0, 0.06, 0.7), "wine", bevel=0.02)
        for side in (-1, 1):
            m.box((side * 0.23, 0.91, 0), (0.44, 0.05, 0.6), "cream")
        m.solid((-0.5, 0.5), (0, 0.96), (-0.35, 0.35), "Wood", nav=0)
        m.text((0.23, 0.965, 0), "How to\nTalk to\nChildren", 0.11, "ink", pitch=-90)
        m.point("Bookmark", (-0.22, 0.98, 0.05))
        hanging_lamp(m, at(0, 0.3), 4.4, 2.5, power=1.4, reach=5, shade="forest")


def _planets(m):
    """Each is a thing about the sun's axis, with its arm."""
    x, y, z = SUN
    m.pipe([(x, y, z), (x, 5.5, z)], 0.05, "brass", 5)
    m.lamp("Den", (x, y - 0.9, z), "amber", 10, 1.5)
    m.glow((x, y + 0.9, z + 0.4), "amber", 7, 1.2)
    m.halo(SUN, "amber", 3)
    with m.thing("Sun", SUN):
        m.ball((0, 0, 0), 0.48, "glow:gold", 10)
    for number, (name, radius, paint) in enumerate(PLANETS):
        far, arm = 0.85 + number * 0.47, 0.62 + number * 0.08
        with m.thing(name, SUN, number * 137):
            low = -0.85 if name == "Mars" else 0
            m.pipe([(0, arm, 0), (0, arm, far), (0, low, far)], 0.014, "brass", 3)
            m.ball((0, low, far), radius, paint, 8)
            if name == "Saturn":
                m.ring((0, 0, far), 0.44, 0.035, "gold", 12, 3, roll=20)
            for turn in (90, 270) if name == "Mars" else ():
                with m.at((0, low - 0.34, far), turn):
                    card(m, at(0, 0.002), 0.26, 0.32, "white")
                    disc(m, at(0, 0.005, y=0.05), 0.095, "rust")
                    disc(m, at(0, 0.008, y=0.03), 0.07, "skin")
                    card(m, at(0, 0.011, y=-0.06), 0.16, 0.05, "leaf")
