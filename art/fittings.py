"""Locks, lids and other small parts that the game puts together: `art/make fittings`. Each is a thing about its own origin."""
import math

from lib.model import Model

PARTS = {}
APART = 6


def part(name, *args):
    def listed(draw):
        PARTS[name] = (draw, args)
        return draw
    return listed


def disc(m, middle, radius, paint, sides=10):
    m.prism(middle, [(radius * math.cos(i * math.tau / sides), radius * math.sin(i * math.tau / sides)) for i in range(sides)], 0, paint)


def keyhole(m, x, y, z):
    disc(m, (x, y, z), 0.024, "ink", 8)
    m.prism((x, y, z), [(-0.018, -0.065), (0.018, -0.065), (0.007, -0.015), (-0.007, -0.015)], 0, "ink")


@part("PadlockGate", "verdigris", "teal", "bars")
@part("PadlockSilver", "silver", "sky", "clover")
@part("PadlockGold", "gold", "violet", "crown")
def padlock(m, paint, trim, bow):
    """It wears the colours and the bow of its key."""
    m.box((0, -0.16, 0.06), (0.28, 0.25, 0.11), paint, bevel=0.035, taper=(0.9, 1))
    m.pipe([(-0.08, 0.07, 0.06), (-0.08, 0.22, 0.06), (0.08, 0.22, 0.06), (0.08, 0.07, 0.06)], 0.022, "steel", 6, elbow=0.06)
    m.box((0, 0.16, 0.02), (0.07, 0.11, 0.1), "iron", bevel=0.015)
    keyhole(m, 0, -0.06, 0.118)
    if bow == "bars":
        for x in (-0.04, 0, 0.04):
            m.box((x, -0.02, 0.115), (0.016, 0.075, 0.016), trim)
    elif bow == "clover":
        for x, y in ((-0.03, 0.005), (0.03, 0.005), (0, 0.04)):
            m.ring((x, y, 0.116), 0.02, 0.007, trim, 8, pitch=90)
    else:
        m.prism((0, -0.02, 0.118), [(-0.05, 0), (0.05, 0), (0.07, 0.07), (0.025, 0.04), (0, 0.085), (-0.025, 0.04), (-0.07, 0.07)], 0.01,
                trim)


@part("ReaderSilver", "silver", "slate")
@part("ReaderBlue", "blue", "ice")
@part("ReaderGold", "gold", "rust")
@part("ReaderElectronic", "leaf", "gold")
def reader(m, paint, mark):
    """Its card is painted on it."""
    m.box((0, -0.19, 0.04), (0.26, 0.38, 0.08), "iron", bevel=0.02)
    m.box((0, -0.15, 0.08), (0.19, 0.13, 0.012), paint)
    disc(m, (-0.035, -0.085, 0.088), 0.032, mark, 8)
    m.box((0, 0.01, 0.085), (0.21, 0.05, 0.04), paint, bevel=0.01)
    m.box((0, 0.028, 0.1), (0.17, 0.014, 0.014), "ink")


@part("Keypad")
def keypad(m):
    m.box((0, -0.24, 0.04), (0.32, 0.48, 0.08), "brass", bevel=0.025)
    m.box((0, 0.1, 0.078), (0.26, 0.1, 0.012), "ink")
    for key in range(12):
        paint = {9: "orange", 11: "leaf"}.get(key, "cream")
        m.box(((key % 3 - 1) * 0.08, 0.02 - key // 3 * 0.072, 0.085), (0.06, 0.052, 0.025), paint, bevel=0.007)


@part("LatchPlate")
def latch_plate(m):
    m.box((-0.14, -0.07, 0.008), (0.5, 0.14, 0.016), "iron")
    for x in (-0.2, 0.06):
        m.box((x, -0.06, 0.045), (0.05, 0.12, 0.08), "iron", bevel=0.012)


@part("LatchBolt")
def latch_bolt(m):
    m.pipe([(-0.24, 0, 0.045), (0.22, 0, 0.045)], 0.027, "gold", 6)
    m.pipe([(0, 0, 0.045), (0, 0, 0.12)], 0.016, "gold", 5)
    m.ball((0, 0, 0.13), 0.042, "amber", 6)


@part("LeverPanel")
def lever_panel(m):
    m.box((0, -0.14, 0.03), (0.34, 0.34, 0.06), "mustard", bevel=0.02)
    for x in (-0.1, 0, 0.1):
        m.box((x, -0.1, 0.06), (0.025, 0.14, 0.008), "ink")
        m.ball((x, -0.09, 0.075), 0.026, "orange", 5)


@part("FieldPosts")
def field_posts(m):
    for x in (-0.8, 0.8):
        m.cylinder((x, 0, 0), 0.05, 2.3, "iron", sides=6)
        for y in range(5):
            m.cylinder((x, 0.27 + y * 0.44, 0), 0.085, 0.07, "copper", sides=6)


@part("FieldArcs")
def field_arcs(m):
    for row in range(5):
        y = 0.3 + row * 0.44
        m.pipe([(-0.8 + step * 0.16, y + (m.random.uniform(-0.11, 0.11) if 0 < step < 10 else 0), 0) for step in range(11)], 0.012,
               "glow:ice", 3)


@part("ChestBody")
def chest_body(m):
    m.box((0, 0, 0), (1.3, 0.5, 0.75), "leaf", bevel=0.04)
    m.box((0, 0.5, 0), (1.16, 0.006, 0.62), "ink", skip="-y")
    for x in (-0.42, 0.42):
        m.box((x, 0, 0), (0.12, 0.49, 0.8), "gold", bevel=0.02)


@part("ChestLid")
def chest_lid(m):
    """It reaches from its hinge along -z."""
    m.box((0, 0, -0.39), (1.34, 0.3, 0.8), "leaf", bevel=0.1)
    for x in (-0.42, 0.42):
        m.box((x, 0.005, -0.39), (0.12, 0.325, 0.84), "gold", bevel=0.05)
    m.box((0, -0.1, -0.8), (0.16, 0.22, 0.06), "gold", bevel=0.015)


@part("Note")
def note(m):
    m.box((0, 0.004, 0), (0.24, 0.006, 0.32), "glow:cream")
    for line in range(6):
        m.box((0, 0.01, 0.11 - line * 0.042), (m.random.uniform(0.11, 0.19), 0.002, 0.008), "navy", yaw=m.random.uniform(-3, 3))


@part("Boards")
def boards(m):
    for y, roll in ((-0.62, 7), (-0.05, -9), (0.55, 5)):
        with m.at((0, y, 0), roll=roll):
            m.box((0, -0.1, 0), (1.55, 0.2, 0.04), "pine", bevel=0.01, crooked=0.015)
            for x in (-0.68, 0.68):
                m.ball((x, 0, 0.02), 0.018, "iron", 4)


@part("Knob")
def knob(m):
    m.cylinder((0, 0, 0), 0.055, 0.04, "brass", pitch=90, sides=8)
    m.box((0, -0.055, 0.05), (0.025, 0.11, 0.035), "amber", bevel=0.006)


@part("OvenDoor")
def oven_door(m):
    """Hinged along its lower edge."""
    m.box((0, 0, 0.02), (0.62, 0.44, 0.04), "cream", bevel=0.015)
    m.box((0, 0.08, 0.04), (0.4, 0.2, 0.006), "coal")
    m.pipe([(-0.2, 0.36, 0.03), (-0.2, 0.36, 0.09), (0.2, 0.36, 0.09), (0.2, 0.36, 0.03)], 0.014, "brass", 4)


@part("DuckSeat")
def duck_seat(m):
    m.ring((0, 0, 0), 0.2, 0.028, "gold", 12)
    for point in range(6):
        with m.at(yaw=point * 60):
            m.cylinder((0, 0, 0.2), 0.03, 0.07, "gold", top=0, sides=4)


@part("Bolt")
def bolt(m):
    m.box((0, -0.05, 0.03), (0.5, 0.1, 0.06), "brass", bevel=0.02)


@part("NamePlate")
def name_plate(m):
    """A quarter's name, and a tin of paint for whoever thinks that it could look better. The game writes on it."""
    m.box((0, 0, 0), (0.11, 1.42, 0.1), "oak", bevel=0.015, crooked=0.008)
    m.box((0, 0.9, 0.075), (1.16, 0.44, 0.05), "walnut", bevel=0.02, roll=-1.5)
    m.box((0, 0.945, 0.104), (1.06, 0.35, 0.014), "cream", roll=-1.5)
    for x in (-0.49, 0.49):
        m.ball((x, 1.12 - x * 0.026, 0.112), 0.014, "iron", 5)
    # Somebody has tried three colours on its edge already.
    for x, width, drop, paint in ((0.2, 0.1, 0.13, "turquoise"), (0.3, 0.08, 0.07, "pink"), (0.395, 0.11, 0.17, "gold")):
        m.box((x, 1.345 - drop, 0.114), (width, drop, 0.016), paint, bevel=0.006, taper=(1.25, 1))
    m.box((0.3, 1.33, 0.05), (0.36, 0.03, 0.2), "oak", bevel=0.008)
    m.lathe((0.3, 1.36, 0.05), [(0, 0), (0.085, 0), (0.085, 0.15), (0.092, 0.165), (0.078, 0.165), (0.076, 0.14), (0, 0.14)],
            ["steel", "silver", "steel", "steel", "steel", "turquoise"], 9)
    m.box((0.3, 1.42, 0.132), (0.1, 0.085, 0.012), "turquoise", bevel=0.004)
    with m.at((0.33, 1.46, 0.05), roll=-24, pitch=-6):
        m.box((0, 0, 0), (0.075, 0.09, 0.03), "turquoise", taper=(0.9, 0.8))
        m.box((0, 0.09, 0), (0.08, 0.05, 0.035), "steel")
        m.box((0, 0.14, 0), (0.036, 0.17, 0.022), "amber", bevel=0.008, taper=0.7)


def main():
    m = Model()
    with m.group("Fittings"):
        for number, (name, (draw, args)) in enumerate(PARTS.items()):
            # Far apart, so that none shades another; each brings a warm light of its own.
            x = number * APART
            m.glow((x - 0.7, 1.3, 1.3 if name != "ChestLid" else -1.3), "cream", 3.6, 0.75)
            with m.thing(name, (x, 0, 0)):
                draw(m, *args)
    m.save("Models/World/Fittings")


if __name__ == "__main__":
    main()
