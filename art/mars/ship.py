"""Models/Level3/Ship: a dandelion seed with three seats. Its cabin opens to +z; the crown has its own origin, to open from."""
from mathutils import Vector

from .kit import around
from .plan import DECK_Y
from .plants import rosette

TOP = 26
# Along a stave of the cabin: (radius, height).
STAVE = ((2.35, 4), (2.55, 5.3), (2.2, 6.9), (1.2, 8.4), (0.3, 9.8))


def build(m):
    with m.group("Seed", grid=99, fill=(0.16, 0.14, 0.14)):
        m.lathe((0, 0, 0), [(0, 0), (0.7, 0.3), (0.45, 1.2), (0.7, 2.2), (1.9, 2.9), (2.45, DECK_Y), (2.45, DECK_Y + 0.2),
                            (2.2, DECK_Y + 0.2),
                            (2.15, DECK_Y), (0, DECK_Y)], ["oak", "pine", "sand", "bone", "ivory", "coral", "coral", "coral", "pink"], 14)
        for angle in (52, 95, 138, 180, 222, 265, 308):
            m.pipe([around(0, 0, 2.35, angle, DECK_Y), *(around(0, 0, radius, angle, y) for radius, y in STAVE[1:])], 0.11, "ivory", 5)
        m.lathe((0, 0, 0), [(0, 8), (1.75, 7.6), (1.25, 8.5), (0.4, 9.8), (0.3, 11.5), (0.24, TOP - 1), (0.9, TOP), (0, TOP + 0.6)],
                ["peach", "turquoise", "ivory", "ivory", "glow:white", "glow:white", "glow:white"], 10)
        m.ball((0, 7.6, 0), 0.3, "glow:peach", 8)
        m.glow((0, 6, 0.8), "amber", 6, 1.3)
        for number, x in enumerate((-1.25, 0, 1.25), 1):
            # Narrow enough for a child's legs to hang down before it.
            m.lathe((x, DECK_Y, 0), [(0.2, 0), (0.14, 0.08), (0.32, 0.2), (0.28, 0.3), (0, 0.3)], ["ivory", "ivory", "coral", "coral"], 9)
            with m.at((x, DECK_Y + 0.85, -0.5), pitch=80):
                rosette(m, (0, 0, 0), 7, 0.62, 0.4, "turquoise", rise=10, curl=0, pieces=2, fold=0)
                m.ball((0, 0, 0), (0.22, 0.08, 0.22), "mint", 7)
            m.point(f"Seat{number}", (x, DECK_Y, 0.14))
        with m.thing("Crown", (0, TOP, 0), shadow=0):
            _crown(m)


def _crown(m):
    for count, reach, rise, turn in ((24, 15, 3.5, 0), (20, 12.5, 7.5, 7), (14, 8.5, 10.5, 15), (7, 3.8, 12, 3)):
        for angle in (turn + i * 360 / count for i in range(count)):
            long = m.random.uniform(0.93, 1.04)
            hair = [around(0, 0, reach * share * long, angle, rise * lift * long) for share, lift in ((0, 0), (0.45, 0.55), (1, 1))]
            m.pipe(hair, [0.13, 0.1, 0.07], "glow:white", 3)
            for tuft in range(5):
                way = (hair[2] - hair[1]).normalized() + around(0, 0, 0.8, angle + tuft * 72, 0.5 * (-1) ** tuft)
                across = way.cross(Vector((0.3, 0.4, 1))).normalized() * 0.34
                m.face([hair[2], hair[2] + way * 0.9 + across, hair[2] + way * 1.7], ("glow:white", "glow:ice")[tuft % 2])
