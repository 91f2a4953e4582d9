"""Doors and their locks. All are modelled shut; Pt_<door> lies on the threshold and faces the side from which one first comes."""
from house.props.clutter import card, disc
from house.props.fittings import sign
from house.walls import at

from .kit import bulkhead, stroke
from .plan import HALF_WALL, OPENINGS

FACE = HALF_WALL + 0.09


def build(m):
    for name, make in (("Gate", _gate), ("LostDoor", _lost_door), ("WardDoor", _ward_door), ("DenDoor", _den_door), ("Field", _field),
                       ("Sluice", _sluice), ("PadlockDoor", _padlocked), ("GrottoDoor", _latched), ("HideoutDoor", _latched),
                       ("WardExit", _one_way), ("DenExit", _one_way), ("DynamoExit", _one_way), ("WardGrating", _bars),
                       ("HideoutGrating", _bars)):
        opening = OPENINGS[name]
        with opening.frame(m), m.fineness(1.3):
            m.point(name, (0, 0, 0))
            make(m, name, opening.width, opening.height)


def _leaf(m, name, x, y, paint, thickness=0.16, dress=None):
    """A riveted plate with its origin on the threshold."""
    with m.thing(name):
        m.block(x, y, (-thickness / 2, thickness / 2), paint, bevel=0.025)
        m.sheet(lambda u, v: (u, v, 0), x, y, "ink", None)
        m.solid(x, y, (-thickness / 2, thickness / 2), "Metal")
        for turn, side in ((0, 1), (180, -1)):
            with m.at(yaw=turn):
                for share in (0.12, 0.88):
                    for row in range(rows := max(2, round((y[1] - y[0]) / 0.45))):
                        disc(m, at(side * (x[0] + (x[1] - x[0]) * share), thickness / 2 + 0.004,
                                   y=y[0] + (row + 0.5) * (y[1] - y[0]) / rows),
                             0.03, "coal", 5)
        if dress:
            with m.at((0, 0, thickness / 2 + 0.008)):
                dress()


def _signal(m, name, height):
    with m.thing(f"{name}Lamp", (0, height + 0.14, 0), kind="Signal", reach=26):
        for side in (-1, 1):
            m.ball((0, 0, side * (FACE + 0.03)), (0.2, 0.08, 0.07), "glow:white", 6)


def _plate(m, words, width, height):
    sign(m, at(width / 2 + 1.25, HALF_WALL, y=1.95), words, 1.55, 0.24, "bone")
    bulkhead(m, at(-width / 2 - 0.75, HALF_WALL, y=height - 0.1))


def _stripes(x, y, m):
    for number in range(int((x[1] - x[0]) / 0.4)):
        left = x[0] + 0.04 + number * 0.4
        m.prism((0, y, 0), [(left, -0.1), (left + 0.17, -0.1), (left + 0.33, 0.1), (left + 0.16, 0.1)], 0, "ink")


def _gate(m, name, width, height):
    half = width / 2

    def dress(x, y, words):
        card(m, at(0, 0, y=y), width, 0.24, "mustard")
        with m.at((0, 0, 0.004)):
            _stripes(x, y, m)
        m.text((0, y + (0.55 if y > 1.5 else -0.5), 0), words, 0.6, "bone")

    _leaf(m, "GateUpper", (-half, half), (1.5, height), "slate", 0.2, lambda: dress((-half, half), 1.64, "NOTHING"))
    _leaf(m, "GateLower", (-half, half), (0, 1.5), "slate", 0.2, lambda: dress((-half, half), 1.36, "TO SEE HERE"))


def _lost_door(m, name, width, height):
    x = (-width / 2, width / 2)
    _leaf(m, f"{name}Upper", x, (1.1, height), "mustard", dress=lambda: m.text((0, 1.8, 0), "?", 1.3, "ink"))
    _leaf(m, f"{name}Lower", x, (0, 1.1), "mustard", dress=lambda: _stripes(x, 0.92, m))
    _signal(m, name, height)
    _plate(m, "LOST\nPROPERTY", width, height)


def _halves(m, name, width, height, paint):
    _leaf(m, f"{name}Left", (-width / 2, 0), (0, height), paint)
    _leaf(m, f"{name}Right", (0, width / 2), (0, height), paint)
    _leaf(m, f"{name}Upper", (-width / 2, width / 2), (height - 0.55, height), "iron", 0.26)
    _leaf(m, f"{name}Lower", (-width / 2, width / 2), (0, 0.45), "iron", 0.26)
    _signal(m, name, height)


def _ward_door(m, name, width, height):
    _halves(m, name, width, height, "white")
    _plate(m, "QUIET!\nTOASTERS", width, height)
    with m.thing(f"{name}Lock", (0, 1.25, 0.1), reach=20):
        for turn in (40, -40):
            with m.at(roll=turn):
                m.box((0, -0.11, 0.02), (0.72, 0.22, 0.06 + turn / 4000), "peach", bevel=0.025)
        m.cylinder((0, 0, 0.04), 0.11, 0.05, "gold", pitch=90, sides=10)
        card(m, at(0, 0.094), 0.035, 0.11, "ink")


def _den_door(m, name, width, height):
    _halves(m, name, width, height, "wine")
    _plate(m, "THINKING.\nGO AWAY", width, height)
    with m.thing(f"{name}Lock", (-width / 2 - 0.62, 1.35, FACE), reach=20):
        m.box((0, -0.27, 0), (0.4, 0.56, 0.12), "mustard", bevel=0.03)
        card(m, at(0, 0.063, y=0.18), 0.3, 0.11, "ink")
        for key in range(9):
            card(m, at((key % 3 - 1) * 0.1, 0.063, y=0.04 - key // 3 * 0.1), 0.075, 0.075, "white")


def _field(m, name, width, height):
    for side in (-1, 1):
        for y in (0.35, 0.95, 1.55, 2.15):
            m.lathe((side * width / 2, y, 0), [(0.13, 0), (0.07, 0.05), (0.12, 0.1), (0.04, 0.16), (0, 0.22)], "bone", 6, roll=side * 90)
    with m.thing(name):
        for y in (0.35, 0.95, 1.55, 2.15):
            m.pipe([(width * (i / 9 - 0.5), y + (0 < i < 9) * m.random.uniform(0.06, 0.24) * (-1) ** i, 0) for i in range(10)], 0.018,
                   "glow:ice", 3)
    m.glow((0, 1.3, 0.7), "sky", 5, 1.6)
    with m.thing(f"{name}Lock", (-width / 2 - 0.85, 1.4, FACE), reach=20):
        m.box((0, -0.4, 0), (0.62, 0.8, 0.2), "mustard", bevel=0.04)
        m.prism((0, 0, 0.104), [(0.02, 0.3), (0.16, -0.03), (0.02, -0.01), (0.08, -0.3), (-0.16, 0.06), (-0.02, 0.04), (-0.1, 0.3)], 0,
                "ink")


def _sluice(m, name, width, height):
    def dress():
        for y in (0.3, 1.2, 2.1):
            m.box((0, y - 0.08, 0), (width, 0.16, 0.08), "copper")
        with m.at((0, 1.65, 0)):
            stroke(m, [(-0.3, -0.12), (0, 0.18), (0.3, -0.12)], "bone", 0.1)

    _leaf(m, name, (-width / 2, width / 2), (0, height), "verdigris", 0.2, dress)


def _hinged(m, name, width, height, paint, dress=None):
    """The leaf reaches along +x from its hinge."""
    with m.thing(name, (0.02 - width / 2, 0, 0)):
        leaf = width - 0.04
        m.block((-0.03, width), (0, height + 0.01), (-0.01, 0.01), "ink")
        for board in range(4):
            m.box(((board + 0.5) * leaf / 4, 0.02, 0), (leaf / 4 - 0.008, height - 0.04, 0.08), paint, crooked=0.003)
        for y in (0.35, height - 0.5):
            m.box((leaf / 2, y, 0), (leaf - 0.06, 0.15, 0.13), "iron")
        for side in (-1, 1):
            m.ball((leaf - 0.13, 0.95, side * 0.1), 0.06, "gold", 5)
        if dress:
            dress()
        m.solid((0, leaf), (0, height), (-0.05, 0.05), "Wood")


def _padlocked(m, name, width, height):
    x = 0.36

    def hasp():
        hook = x + width / 2 - 0.02
        m.block((hook - 0.14, hook + 0.22), (1.36, 1.56), (0.03, 0.07), "iron", bevel=0.015)
        m.block((hook - 0.035, hook + 0.035), (1.41, 1.455), (0.06, 0.21), "iron")

    _hinged(m, name, width, height, "verdigris", hasp)
    with m.thing(f"{name}Lock", (x, 1.25, 0.14), reach=16):
        m.box((0, -0.2, 0), (0.32, 0.26, 0.13), "gold", bevel=0.04)
        m.pipe([(-0.1, 0.05, 0), (-0.1, 0.22, 0), (0.1, 0.22, 0), (0.1, 0.05, 0)], 0.025, "silver", 5, elbow=0.08)
        card(m, at(0, 0.068, y=-0.07), 0.035, 0.11, "ink")
    bulkhead(m, at(1.3, HALF_WALL, y=2.1), "mint")


def _latched(m, name, width, height):
    _hinged(m, name, width, height, "oak")
    with m.thing(f"{name}Lock", (width / 2 - 0.1, 1.3, FACE), reach=16):
        m.box((0, -0.06, 0), (0.7, 0.12, 0.07), "gold", bevel=0.02)
        m.ball((-0.18, 0, 0.09), 0.07, "orange", 6)


def _one_way(m, name, width, height):
    _leaf(m, f"{name}Leaf", (-width / 2, width / 2), (0, height), "teal", dress=lambda: m.text((0, 1.75, 0), "OUT", 0.5, "cream"))
    _signal(m, name, height)
    with m.thing(f"{name}Lock", (width / 2 + 0.22, 1.3, FACE + 0.03), reach=16):
        m.box((0, -0.2, 0), (0.28, 0.42, 0.1), "mustard", bevel=0.03)
        m.cylinder((0, -0.05, 0.04), 0.08, 0.05, "orange", pitch=90, sides=8)


def _bars(m, _, width, height):
    for bar in range(1, 7):
        m.box((width * (bar / 7 - 0.5), 0, 0), (0.035, height, 0.035), "verdigris", skip="-y +y")
    m.solid((-width / 2, width / 2), (0, height), (-0.1, 0.1), "Metal", nav=0)
