"""The bank: a hall, a vault, and a golden pig on the dome."""
from house.props import clutter, fittings, rugs
from house.walls import at

from .gardens import bushes, footprint, ground, hedge, meadow, path, trees
from .houses import band, crooked, disc, facade, flat_eaves, lantern, windows
from .plan import EAST, RING_X, Quarter
from .props import bench, dustbin
from .rooms import CLEAR_HEIGHT, DOOR_HEIGHT, WALL, Opening, Room, ceiling_lamp, counter, door, picture, till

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
            with m.at((1.6, 0, 1.75), -50):
                _scales(m)
    with BANK.decor(m):
        bench(m, (32.8, 0, 11.3), -90)
        dustbin(m, (43.7, 0, 17.5))
        bushes(m, [(35.5, 24.3), (38.5, 24.3), (41.5, 24.3), (52.9, 12)], "forest")
        meadow(m, (44, 49), (17, 23), 20)
    m.view("BankForecourt", (22, 0, 12), 66, -12)
    m.view("BankInside", (35.4, 0, 16), 50, 2)
    m.view("Vault", (39.9, 0, 20.6), 90, 12)


def _outside(m):
    width, height, depth = size = ROOM.size
    ROOM.build(m)
    band(m, size, 3.3, "white")
    m.box((0, height, 0), (width + 0.7, 0.6, depth + 0.7), "pebble", taper=1.03, solid="Stone")
    flat_eaves(m, size, height + 0.5)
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
        m.spot("verge", (-5.3, 6.2, 2.75), (0.4, 8.25, 2.75), (5.3, 6.2, 2.75))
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
    rugs.oblong(m, at(-0.55, 1.2), 1.3, 5, ("mustard", "plum", "wine"), rugs.diamonds, 0.55)
    picture(m, (4.7, 1.9, 2.2), -90, "gold")
    picture(m, (-0.8, 1.9, -4.2), 0, "sky")
    ceiling_lamp(m, 0.8, 1.8, shade="brass", kind=fittings.chandelier)
    ceiling_lamp(m, -2, -2, shade="brass", kind=fittings.globe)


def _scales(m):
    """The banker's proof that a duck is worth more than gold."""
    m.box((0, 0, 0), (1.5, 1.0, 0.7), "bone", bevel=0.06, taper=0.92, solid="Stone")
    m.text((0, 0.55, 0.345), "TODAY'S RATE", 0.17, "wine", pitch=-1.6)
    m.lathe((0, 1, 0), [(0.2, 0), (0.05, 0.12), (0.04, 1.0), (0.09, 1.08), (0, 1.25)], "brass", 7)
    m.beam((-0.55, 1.85, 0), (0.55, 2.15, 0), 0.05, "brass")
    for x, y in ((-0.55, 1.15), (0.55, 1.45)):
        m.lathe((x, y, 0), [(0, -0.06), (0.2, -0.03), (0.28, 0.04), (0, 0)], "brass", 8)
        for side in (-0.26, 0.26):
            m.pipe([(x + side, y + 0.03, 0), (x, y + 0.7, 0)], 0.008, "iron", 3)
    clutter.duck(m, at(-0.55, 0, 40, 1.14), "lemon", scale=0.36)
    _ingots(m, (0.55, 1.46, 0), 2, 0.62)


def _ingots(m, foot, layers, size=1.0):
    """Stacked crosswise."""
    with m.at(foot, scale=size):
        for layer in range(layers):
            with m.at((0, layer * 0.115, 0), layer * 90 + m.random.uniform(-7, 7)):
                for x in (-0.125, 0.125) if layer < layers - 1 else (0,):
                    m.box((x, 0, 0), (0.21, 0.115, 0.5), "gold", bevel=0.022, taper=(0.72, 0.88), skip="-y")


def _treasure(m):
    for x, layers in ((1.9, 4), (2.6, 7), (3.3, 5)):
        _ingots(m, (x, 0.5, -3.65), layers)
    for x in (1.65, 2.2, 2.32, 2.95, 3.08, 3.55):
        m.cylinder((x, 0.5, m.random.uniform(-3.3, -3.22)), 0.055, m.random.uniform(0.06, 0.26), "gold", sides=7, roll=x % 0.3 * 15)
    for coin in range(18):
        m.cylinder((m.random.uniform(1.5, 3.9), coin / 2000, m.random.uniform(-3.1, -2.3)), 0.055, 0.015, "gold", sides=6)
    sparkle = [(0, 1), (0.14, 0.14), (1, 0), (0.14, -0.14), (0, -1), (-0.14, -0.14), (-1, 0), (-0.14, 0.14)]
    for x, y, size in ((2.68, 1.3, 0.11), (1.75, 0.84, 0.07), (3.45, 0.96, 0.08)):
        m.prism((x, y, -3.36), sparkle, 0, "glow:white", scale=size)


def _vault(m):
    (left, right), (back, front) = VAULT_X, VAULT_Z
    corner = left - WALL / 2
    doorway = (VAULT_DOOR[0] - corner, VAULT_DOOR[1] - corner), (0, DOOR_HEIGHT)
    m.wall((corner, front), (right, front), (0, CLEAR_HEIGHT), "bricks:steel", openings=[doorway], solid="Metal")
    m.wall((left, back), (left, front - WALL / 2), (0, CLEAR_HEIGHT), "bricks:steel", right="bricks:iron", solid="Metal")
    m.sheet(lambda u, v: (u, v, back + 0.05), VAULT_X, (0, CLEAR_HEIGHT), "bricks:iron", (0, 0, 1))
    m.sheet(lambda u, v: (right - 0.05, v, u), VAULT_Z, (0, CLEAR_HEIGHT), "bricks:iron", (-1, 0, 0))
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
    with m.detail():
        _treasure(m)
    m.box((2.6, 0, -3.6), (2.2, 0.5, 0.9), "wine", bevel=0.04, solid="Metal")
    for x, z in ((1.15, -3.5), (1.1, -2.7), (4.2, -3.3)):
        m.lathe((x, 0, z), [(0.25, 0), (0.38, 0.25), (0.28, 0.55), (0.08, 0.7), (0.18, 0.85), (0, 0.8)], "earth", 7, solid="Grass")
    ceiling_lamp(m, 2.6, -3.1, shade="iron", kind=fittings.caged)
    m.zone("Dangerous_Vault", (left + 0.2, right), (0, CLEAR_HEIGHT), (back, front - 0.2), "DangerousZone")
