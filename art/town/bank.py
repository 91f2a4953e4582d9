"""The bank: a hall, a vault, and a golden pig on the dome."""
from .gardens import bushes, footprint, ground, hedge, meadow, path, trees
from .houses import band, crooked, disc, facade, lantern, windows
from .plan import EAST, RING_X, Quarter
from .props import bench, dustbin
from .rooms import CLEAR_HEIGHT, DOOR_HEIGHT, WALL, Opening, Room, ceiling_lamp, counter, door, picture, rug, till

BANK = Quarter("Bank")
MIDDLE = (38.5, 0, 18)
ROOM = Room("Bank", (10, 6, 9), (door("BankFront", "+z", 0), door("BankBack", "-z", 3), Opening("BankWindow", "-x", 1.5)),
            outer="bricks:bone", inner="wallpaper:lilac", trim="white", floor="tiles:silver", surface="Tiles")
VAULT_X, VAULT_Z, VAULT_DOOR = (0.5, 5 - WALL), (WALL - 4.5, -0.8), (1.9, 3.4)


def build(m):
    with BANK.territory(m):
        ground(m, (RING_X[1], EAST), (9, 26), holes=[footprint(MIDDLE, 9, 10)], paved=[((28, 34), (10, 26))])
        path(m, [(51, 9), (51, 22), (48, 25), (44, 26)])
        path(m, [(43, 15), (51, 15)], 1.5)
        hedge(m, (35, 10.2), (48, 10.2), "forest")
        trees(m, "fir", [(46.5, 20)])
    with BANK.building(m), crooked(m, MIDDLE, -90, lean=(0, 0.7)):
        _outside(m)
        with ROOM.inside(m):
            _hall(m)
            _vault(m)
    with BANK.decor(m):
        bench(m, (32.8, 0, 11.3), -90)
        dustbin(m, (43.7, 0, 17.5))
        bushes(m, [(35.5, 24.3), (38.5, 24.3), (41.5, 24.3), (52.9, 12)], "forest")
        meadow(m, (44, 49), (17, 23), 20)
    m.points("ArenaBankStart", [(29.5, 0, z, -90) for z in (14, 16.5, 19.5, 22)])
    m.point("ArenaBankApple", (31, 0, 24.5))
    m.view("BankForecourt", (22, 0, 12), 66, -12)
    m.view("BankInside", (35.4, 0, 16), 65, 2)
    m.view("Vault", (39.9, 0, 20.6), 90, 12)


def _outside(m):
    width, height, depth = size = ROOM.size
    ROOM.build(m)
    band(m, size, 3.3, "white")
    m.box((0, height, 0), (width + 0.7, 0.6, depth + 0.7), "pebble", taper=1.03, solid="Stone")
    windows(m, size, {side: [(-2.5, 4), (0, 4), (2.5, 4)] for side in ("+x", "-x", "-z")}, dark=0.6, trim="white")
    with m.fineness(9):
        dome = [(2.9, 0), (2.9, 1.1), (3.2, 1.2), (2.9, 2.4), (1.9, 3.5), (0.4, 4.1), (0.9, 4.5), (0, 4.52)]
        m.lathe((0, height + 0.6, -0.5), dome, ["bone", "white", "verdigris", "verdigris", "verdigris", "gold", "gold"],
                10, smooth=False, solid="Metal")
    _pig(m, (0, height + 6.1, -0.5))
    with facade(m, size, "+z"):
        for x in (-4, -1.6, 1.6, 4):
            column = [(0.55, 0), (0.55, 0.3), (0.36, 0.4), (0.44, 2), (0.32, 4.6), (0.55, 4.9)]
            with m.fineness(9):
                m.lathe((x, 0, 1.9), column, "white", 7, roll=m.random.uniform(-1.5, 1.5), solid="Stone")
        m.box((0, 4.85, 1.25), (9.6, 1.1, 2.5), "bone", skip="-z")
        m.prism((0, 5.95, 1.3), [(-5.3, 0), (5.3, 0), (5.3, 0.25), (0.4, 2.3), (-5.3, 0.25)], 2.9, "white", "verdigris")
        m.prism((0.2, 6.9, 2.8), disc(0.6, 10), 0.12, "gold")
        m.text((0, 5.4, 2.53), "B A N K", 1.1, "deep")
        for x in (-2.8, 2.8):
            lantern(m, (x, 2.4, 0))


def _pig(m, middle):
    with m.at(middle, yaw=65):
        m.ball((0, 0, 0), (0.85, 0.8, 1.1), "gold", 8)
        m.cylinder((0, 0, 0.95), 0.3, 0.4, "brass", sides=6, pitch=90)
        for x in (-0.4, 0.4):
            m.cylinder((x, 0.55, 0.55), 0.22, 0.5, "brass", top=0, sides=4, pitch=25)
            for z in (-0.45, 0.45):
                m.box((x, -1, z), (0.22, 0.45, 0.22), "brass", taper=1.5, skip="+y")


def _hall(m):
    counter(m, (-3.1, 0, 0), 0, 3.2, "boards:wine")
    till(m, (-2.2, 1.08, 0), 180)
    for bar in range(9):
        m.box((-4.5 + bar * 0.36, 1.08, 0.3), (0.03, 1.1, 0.03), "brass", skip="-y +y")
    m.box((-3.1, 2.15, 0.3), (3.2, 0.1, 0.1), "brass")
    bench(m, (4.2, 0, 2.2), -90, "wine")
    rug(m, 0, 1.8, (1.3, 1.7), ("gold", "wine"))
    picture(m, (4.7, 1.9, 2.2), -90, "gold")
    picture(m, (-0.8, 1.9, -4.2), 0, "sky")
    ceiling_lamp(m, 0.8, 1.8)
    ceiling_lamp(m, -2, -2)


def _vault(m):
    (left, right), (back, front) = VAULT_X, VAULT_Z
    corner = left - WALL / 2
    doorway = (VAULT_DOOR[0] - corner, VAULT_DOOR[1] - corner), (0, DOOR_HEIGHT)
    m.wall((corner, front), (right, front), (0, CLEAR_HEIGHT), "bricks:steel", openings=[doorway], solid="Metal")
    m.wall((left, back), (left, front - WALL / 2), (0, CLEAR_HEIGHT), "bricks:steel", solid="Metal")
    m.sheet(lambda u, v: (u, v, back + 0.05), VAULT_X, (0, CLEAR_HEIGHT), "bricks:steel", (0, 0, 1))
    m.sheet(lambda u, v: (right - 0.05, v, u), VAULT_Z, (0, CLEAR_HEIGHT), "bricks:steel", (-1, 0, 0))
    with m.thing("Door_Vault", (VAULT_DOOR[1], 0, front + 0.3), yaw=100, shut=-100):
        m.block((-1.5, 0), (0.02, DOOR_HEIGHT), (-0.12, 0.12), "steel", bevel=0.08, solid="Metal")
        for z in (-0.2, 0.2):
            m.ring((-0.75, 1.15, z), 0.38, 0.04, "gold", pitch=90)
            for roll in (0, 60, 120):
                with m.at((-0.75, 1.15, z), roll=roll):
                    m.box((0, -0.48, 0), (0.05, 0.96, 0.05), "gold")
    m.point("Door_Vault", (sum(VAULT_DOOR) / 2, 0, front))
    m.zone("Door_Vault", VAULT_DOOR, (0, DOOR_HEIGHT), (front - 1.25, front + 1.25))
    m.point("Lock_Vault", (VAULT_DOOR[0] - 0.3, 1.2, front + 0.2), number=13)
    for layer, count in enumerate((5, 4, 3, 2)):
        for bar in range(count):
            m.box((2.6 + (bar - count / 2 + 0.5) * 0.36, 0.5 + layer * 0.16, -3.6), (0.34, 0.17, 0.6), "gold", taper=0.8, skip="-y")
    m.box((2.6, 0, -3.6), (2.2, 0.5, 0.9), "iron", bevel=0.04, solid="Metal")
    for x, z in ((1.15, -3.5), (1.1, -2.7), (4.2, -3.3)):
        m.lathe((x, 0, z), [(0.25, 0), (0.38, 0.25), (0.28, 0.55), (0.08, 0.7), (0.18, 0.85), (0, 0.8)], "sand", 7, solid="Grass")
    m.glow((2.6, 2, -2.5), "gold", reach=5, power=1.4)
    m.zone("Dangerous_Vault", (left + 0.2, right), (0, CLEAR_HEIGHT), (back, front - 0.2), "DangerousZone")
