"""What all arenas share: the two sides, the border, and the points that the game looks up."""
from contextlib import contextmanager
from dataclasses import dataclass

BORDER_HEIGHT = 12
# Two faces in one plane flicker, so what covers another stands out from it by this much.
SEAM = 0.012


@dataclass(frozen=True)
class Side:
    """One side's half. `twin` turns what is drawn for the first side into the other one's."""
    letter: str
    name: str
    twin: bool
    walls: str
    trim: str
    cloth: str
    lamp: str

    def pick(self, first, second):
        return second if self.twin else first

    @contextmanager
    def group(self, m, name, grid=1.6, **options):
        with m.group(self.name + name, grid, **{"cell": "Outside", "shadow": 0, **options}):
            yield


RED = Side("A", "Red", False, "clay", "rust", "red", "coral")
GREEN = Side("B", "Green", True, "sky", "navy", "blue", "sky")
PICKUPS = {False: (1, 2, 5, 6), True: (3, 4, 7, 8)}


def build(m, draw):
    """Draws one half for each side."""
    for side in (RED, GREEN):
        with m.at(yaw=180 if side.twin else 0):
            draw(m, side)


def anchors(m, side, base, spawns, apple, zone, pickups, catapult=None):
    """
    Places are (x, y, z) or (x, y, z, yaw); the zone is (x range, z range). At the spawns players begin and come back: near enough to the other
    side's to meet soon, and not at once.
    """
    m.point(f"Base{side.letter}", base[:3], *base[3:])
    m.points(f"Spawn{side.letter}", spawns)
    m.point(f"Apple{side.letter}", apple)
    m.zone(f"Base{side.letter}", zone[0], (0, 3), zone[1])
    for number, place in zip(PICKUPS[side.twin], pickups, strict=True):
        m.point(f"Pickup_{number:02}", place)
    if catapult:
        seat, way_out = catapult
        m.point(f"Catapult{side.letter}", seat[:3], *seat[3:])
        m.point(f"CatapultExit{side.letter}", way_out)


def in_one_lane(side, spawns):
    """One half is the other turned round, so the same spawns lead into different lanes. Whoever shall soon meet needs them in his own."""
    return spawns if side.twin else [spawns[slot ^ 1] for slot in range(len(spawns))]


def guards(m, side, arrows):
    """Lead the side that only guards in a siege from its apple to its catapult. It is always the first one."""
    if not side.twin:
        chalk(m, side, arrows, "Guard", "CATAPULT")


def chalk(m, side, arrows, name="Chalk", words=""):
    """On the ground, from where one comes in to where the houses open: the other side's apple hangs in the sky behind them."""
    with side.group(m, name, grid=30, reach=30):
        if words:
            x, z, yaw = arrows[0]
            with m.at((x, 0.03, z), yaw), m.at((0, 0, -1.7), 180, pitch=-90):
                m.text((0, 0, 0), words, 0.75, "glow:ivory")
        for x, z, yaw in arrows:
            with m.at((x, 0.03, z), yaw):
                for (x0, z0), (x1, z1) in (((0.03, -0.9), (0, 0.75)), ((-0.55, 0.15), (0.03, 0.85)), ((0.52, 0.22), (-0.03, 0.85))):
                    m.face([(x0 - 0.09, 0, z0), (x0 + 0.09, 0, z0), (x1 + 0.08, 0, z1), (x1 - 0.08, 0, z1)], "glow:ivory", (0, 1, 0))


def pane(m, side, number, x, y, z):
    """A window that breaks, on any layer that shots meet. Its number counts on in the other half."""
    m.zone(f"Window_{number + 2 * side.twin}", x, y, z, layer="Glass")


def plate(m, side, x, z):
    """Where a side's apple stands."""
    with m.at((x, 0, z)):
        m.lathe((0, 0, 0), [(1.25, 0), (1.2, 0.06), (0.95, 0.08), (0.9, 0.04), (0, 0.05)],
                ["cream", "cream", side.trim, "cream"], 14)
        for turn in (0, 120, 240):
            with m.at(yaw=turn):
                m.ball((0, 0.055, 0.42), (0.06, 0.012, 0.13), "walnut", 5)
