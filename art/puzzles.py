"""The great lever, and the parcels that have got away from the courier: `art/make puzzles`. Each is a thing about its own origin."""
from lib.model import Model

APART = 14
LAMPS = 6


def lever_bar(m):
    """It points along +z from its pivot."""
    m.cylinder((0, 0, 0), 0.032, 0.48, "silver", pitch=90, sides=8)
    m.pipe([(-0.25, 0, 0.48), (0.25, 0, 0.48)], 0.03, "orange", 8)
    for x in (-0.27, 0.27):
        m.ball((x, 0, 0.48), 0.055, "orange", 8)
    m.pipe([(-0.1, 0, 0), (0.1, 0, 0)], 0.07, "iron", 10)


def lever_lamps(m):
    """Sockets for the bulbs, which the game lights."""
    m.box((0, -0.08, 0), (1.14, 0.16, 0.06), "coal", bevel=0.02)
    for lamp in range(LAMPS):
        m.ring(((lamp - (LAMPS - 1) / 2) * 0.18, 0, 0.035), 0.06, 0.014, "brass", pitch=90)


def balloon(m, knot, paint, lean):
    """It stands out to the side, clear of whoever jumps by."""
    top = (knot[0] + lean, knot[1] + 2.3, knot[2])
    m.pipe([knot, (knot[0] + lean * 0.7, knot[1] + 1.1, knot[2]), top], 0.012, "cream", 3)
    m.lathe(top, [(0.07, -0.06), (0.03, 0), (0.24, 0.2), (0.43, 0.52), (0.47, 0.76), (0.38, 1), (0.2, 1.14), (0, 1.18)],
            f"gloss:{paint}", 12)


def parcel(m, size, paper, ribbon, balloons):
    """One stands on it at y = 0."""
    x, y, z = size
    m.box((0, -y, 0), size, paper, bevel=0.05)
    m.box((0, -y - 0.012, 0), (0.14, y + 0.024, z + 0.024), ribbon)
    m.box((0, -y - 0.02, 0), (x + 0.04, y + 0.04, 0.14), ribbon)
    m.box((x * 0.27, 0, -z * 0.27), (x * 0.24, 0.012, min(0.3, z * 0.18)), "white", yaw=8)
    for turn in (0, 180):
        with m.at(yaw=turn):
            m.box((x * 0.27, -y * 0.7, z / 2), (x * 0.26, y * 0.4, 0.02), "white")
            m.box((x * 0.33, -y * 0.55, z / 2 + 0.01), (x * 0.08, y * 0.18, 0.02), "rose")
    for side, paint in zip((-1, 1), balloons):
        balloon(m, (side * x / 2, -0.1, 0), paint, side * 0.9)


def raft(m, paint="leaf"):
    """Green and gold: whoever falls comes back to the last of these."""
    m.box((0, -0.3, 0), (3, 0.3, 3), "planks:pine", bevel=0.04)
    for turn in range(0, 360, 90):
        with m.at(yaw=turn):
            m.box((0, -0.36, 1.46), (3.12, 0.38 + turn * 0.0001, 0.2), paint, bevel=0.04)
            m.ball((1.45, 0.1, 1.45), 0.11, "glow:gold")
    for side in (-1, 1):
        for z, colour in ((-1.45, "gold"), (1.45, paint)):
            balloon(m, (side * 1.45, 0, z), colour, side * 0.6)


def finish(m):
    raft(m, "amber")
    for x in (-1.3, 1.3):
        m.cylinder((x, 0, 0.6), 0.06, 3.2, "white")
        m.ball((x, 3.3, 0.6), 0.15, "glow:gold")
    m.box((0, 2.4, 0.6), (2.6, 0.7, 0.05), "violet", bevel=0.02)
    for yaw, z in ((0, 0.63), (180, 0.57)):
        m.text((0, 2.75, z), "FINISH", 0.55, "glow:flame", yaw=yaw)


def pointer(m):
    """Hangs over the next place to jump to."""
    m.lathe((0, 0, 0), [(0, 0), (0.24, 0.32), (0.09, 0.32), (0.09, 0.6), (0, 0.6)], "glow:amber", 4, smooth=False)


PARTS = {
    "LeverBar": lever_bar,
    "LeverLamps": lever_lamps,
    "Crate": lambda m: parcel(m, (2, 1.2, 2), "clay", "cream", ("sky", "rose")),
    "Present": lambda m: parcel(m, (1.5, 1, 1.5), "sky", "gold", ("lilac", "lemon")),
    "Plank": lambda m: parcel(m, (0.8, 0.45, 4), "pink", "wine", ("mint", "orange")),
    "Raft": raft,
    "Finish": finish,
    "Pointer": pointer,
}


def main():
    m = Model()
    with m.group("Puzzles"):
        for number, (name, draw) in enumerate(PARTS.items()):
            # Far apart, so that none shades another; each brings a warm light of its own.
            x = number * APART
            m.glow((x - 0.7, 2, -2), "cream", 6, 0.7)
            with m.thing(name, (x, 0, 0)):
                draw(m)
    m.save("Models/Level1/Puzzles")


main()
