"""What Peter, Agatha and Brancy have lost, need or set up: `art/make errands`. Each is a thing that stands on its own origin."""
import math

from lib.model import Model
from town.houses import disc, patch

PROPS = {}
APART = 14


def prop(name):
    def listed(draw):
        PROPS[name] = draw
        return draw
    return listed


def straw(m, root, length, count=5, **pose):
    with m.at(root, **pose):
        for _ in range(count):
            m.cylinder((0, 0, 0), 0.014, length * m.random.uniform(0.7, 1.1), "lemon", top=0, sides=3,
                       pitch=m.random.uniform(-30, 30), roll=m.random.uniform(-30, 30))


def eyes(m, y, z, apart, size, look=(0, 0)):
    for side in (-1, 1):
        m.ball((side * apart, y, z), (size, size * 1.15, size * 0.5), "white", 8)
        m.ball((side * apart + look[0] * size, y + look[1] * size, z + size * 0.4), size * 0.42, "ink", 6)


def feet(m, apart, height):
    """Whatever has run away has grown a pair."""
    for side in (-1, 1):
        m.pipe([(side * apart, height + 0.01, 0), (side * apart * 1.15, 0.02, 0)], 0.013, "steel", 5)
        m.box((side * apart * 1.15, 0, 0.02), (0.06, 0.035, 0.11), "orange", bevel=0.014, yaw=side * 15)


@prop("HayBale")
def hay_bale(m):
    """Pressed layers, squeezed where the twine goes round."""
    for x, width, height in ((-0.255, 0.16, 0.36), (-0.085, 0.17, 0.4), (0.085, 0.17, 0.39), (0.255, 0.16, 0.37)):
        for y, paint in ((0, "mustard"), (0.34, "gold"), (0.67, "lemon")):
            m.box((x, height * y, 0), (width, height * 0.35, 0.44 - 0.05 * abs(y - 0.34)), paint, bevel=0.035, crooked=0.014)
    for x in (-0.17, 0.17):
        m.pipe([(x, 0.01, -0.222), (x, 0.4, -0.2), (x, 0.4, 0.2), (x, 0.01, 0.222)], 0.013, "walnut", 4, closed=True)
    for side in (-1, 1):
        for y, z in ((0.08, -0.12), (0.2, 0.1), (0.12, 0.04), (0.3, -0.09), (0.32, 0.12)):
            straw(m, (side * 0.31, y, z), 0.12, 4, roll=-side * 90)
            straw(m, (side * (y + 0.02), 0.1 + z * 0.4, side * 0.2), 0.1, 3, pitch=side * 80)
        straw(m, (side * 0.14, 0.36, 0.06 * side), 0.12, 5, roll=-side * 25)


@prop("Scarecrow")
def scarecrow(m):
    m.cylinder((0, 0, -0.12), 0.04, 1.6, "oak", sides=5)
    m.box((0, 0.95, 0), (0.52, 0.62, 0.28), "plum", bevel=0.07, taper=0.82)
    m.box((0, 0.8, 0), (0.42, 0.2, 0.25), "blue", bevel=0.05)
    m.box((-0.11, 1.2, 0.125), (0.11, 0.11, 0.02), "verdigris", roll=12)
    for y in (1.15, 1.3):
        m.ball((0.03, y, 0.13), 0.025, "gold", 5)
    for side, wave in ((-1, 1.42), (1, 1.78)):
        m.pipe([(side * 0.15, 1.46, 0), (side * 0.42, 1.45, 0), (side * 0.62, wave, 0.04)], 0.085, "plum", 6)
        straw(m, (side * 0.62, wave, 0.04), 0.22, roll=-side * (100 if side < 0 else 30))
        m.pipe([(side * 0.1, 0.85, 0), (side * 0.14, 0.55, 0.04), (side * 0.16, 0.28, 0)], 0.09, "blue", 6)
        m.box((side * 0.17, 0.12, 0.06), (0.15, 0.14, 0.28), "walnut", bevel=0.04, yaw=side * 12)
        straw(m, (side * 0.17, 1.88, 0), 0.2, roll=-side * 120)
        m.prism((side * 0.08, 1.83, 0.2), disc(0.045, 8), 0.03, "navy" if side > 0 else "teal")
    m.ball((0, 1.78, 0), 0.22, "sand", 9)
    m.cylinder((0, 1.76, 0.19), 0.035, 0.15, "orange", top=0, sides=5, pitch=90)
    m.pipe([(-0.11, 1.71, 0.17), (-0.05, 1.665, 0.185), (0.05, 1.665, 0.185), (0.11, 1.71, 0.17)], 0.009, "bark", 4)
    m.lathe((0, 1.92, 0), [(0, 0), (0.34, 0), (0.18, 0.04), (0.17, 0.1), (0.12, 0.24), (0, 0.26)], ["moss", "moss", "rose", "moss", "moss"],
            9, roll=10, pitch=-10)


@prop("Tub")
def tub(m):
    m.lathe((0, 0, 0), [(0.36, 0), (0.45, 0.3), (0.41, 0.3), (0.4, 0.24), (0, 0.24)], ["boards:oak", "pine", "oak", "sky"], 10)
    for index in range(9):
        turn = index * 0.7
        m.ball((0.32 * math.sin(turn), 0.28, 0.32 * math.cos(turn)), m.random.uniform(0.06, 0.11), "white", 5)


@prop("Pallet")
def pallet(m):
    m.box((0, 0, 0), (1.1, 0.1, 0.9), "planks:oak")
    for x, z in ((-0.3, -0.2), (0.3, 0.2), (0.3, -0.2), (-0.3, 0.2)):
        straw(m, (x, 0.1, z), 0.14)


@prop("CrabCrate")
def crab_crate(m):
    """It has no bottom, and tips over its back edge."""
    m.box((0, 0, 0.42), (1.04, 0.7, 0.84), "planks:pine", skip="-y")
    m.face([(-0.5, 0.01, 0.02), (0.5, 0.01, 0.02), (0.5, 0.01, 0.82), (-0.5, 0.01, 0.82)], "bark", (0, -1, 0))
    for x in (-0.48, 0.48):
        m.box((x, 0, 0.42), (0.11, 0.72, 0.88), "orange", bevel=0.015)
    m.text((0, 0.54, 0.845), "PINCHES", 0.15, "wine", roll=4)
    m.ball((0, 0.2, 0.87), (0.13, 0.1, 0.05), "orange", 8)
    m.prism((0, 0.2, 0.925), disc(0.025, 6), 0, "ink")
    for side in (-1, 1):
        m.pipe([(side * 0.1, 0.22, 0.87), (side * 0.2, 0.3, 0.88), (side * 0.12, 0.4, 0.88)], [0.02, 0.045, 0.008], "orange", 5)


@prop("FuseBox")
def fuse_box(m):
    m.box((0, 0, -0.1), (0.12, 1.7, 0.12), "walnut")
    m.box((0, 0.9, 0.04), (0.6, 0.68, 0.2), "gold", bevel=0.04)
    m.box((0, 1.58, 0.04), (0.7, 0.05, 0.34), "iron", pitch=10)
    m.prism((0, 1.3, 0.145), [(0.07, 0.2), (-0.11, -0.02), (-0.01, -0.02), (-0.06, -0.2), (0.11, 0.05), (0.01, 0.05)], 0, "ink")
    for x, paint in ((-0.18, "teal"), (0, "orange"), (0.18, "lime")):
        m.ball((x, 1, 0.14), 0.035, f"glow:{paint}", 5)
        m.pipe([(x, 0.92, 0.04), (x * 1.5, 0.5, 0.12), (x, 0.03, 0.1), (x * 0.5, 0.02, 0.6)], 0.016, paint, 4, elbow=0.15)


@prop("Kitten")
def kitten(m):
    m.lathe((0, 0, 0), [(0, 0), (0.11, 0), (0.13, 0.07), (0.1, 0.17), (0.07, 0.22), (0.08, 0.24)],
            ["steel", "silver", "silver", "silver", "copper"], 9)
    m.ball((0, 0.15, 0.1), 0.03, "glow:mint", 6)
    m.box((0, 0.23, 0.01), (0.27, 0.19, 0.19), "silver", bevel=0.05, taper=0.92)
    m.prism((0, 0.285, 0.108), [(-0.016, 0.01), (0.016, 0.01), (0, -0.012)], 0.012, "copper")
    for side in (-1, 1):
        m.prism((side * 0.075, 0.4, 0.01), [(-0.05, 0), (0.05, 0), (side * 0.035, 0.11)], 0.035, "copper", "steel")
        m.prism((side * 0.057, 0.335, 0.1), disc(0.044, 10), 0.014, "glow:toxic", "iron")
        m.prism((side * 0.057, 0.335, 0.11), disc(0.024, 8), 0, "ink")
        m.ball((side * 0.06, 0.03, 0.12), (0.04, 0.03, 0.05), "copper", 6)
        for tilt in (-0.02, 0.02):
            m.beam((side * 0.05, 0.275, 0.105), (side * 0.19, 0.275 + tilt, 0.12), 0.005, "coal")
    m.pipe([(0, 0.04, -0.1), (0.08, 0.05, -0.19), (0.12, 0.2, -0.17)], 0.02, "steel", 5, elbow=0.05)
    m.ball((0.12, 0.22, -0.17), 0.032, "glow:mint", 6)


@prop("CatLids")
def cat_lids(m):
    """In the frame of the giant cat."""
    with m.at((0, 5, 0.2), pitch=8, roll=-7):
        for x in (-0.82, 0.82):
            m.prism((x, 1.65, 1.52), disc(0.62, 9), 0.06, "steel", "iron")
            m.pipe([(x - 0.45, 1.6, 1.57), (x - 0.2, 1.38, 1.57), (x + 0.2, 1.38, 1.57), (x + 0.45, 1.6, 1.57)], 0.05, "ink", 3)


@prop("Button")
def button(m):
    m.box((0, 0, 0), (0.36, 0.08, 0.36), "iron", bevel=0.02)
    m.cylinder((0, 0.08, 0), 0.11, 0.06, "glow:amber", bevel=0.02, sides=10)


@prop("ButtonLid")
def button_lid(m):
    m.box((0, 0, 0.17), (0.33, 0.12, 0.33), "gold", bevel=0.03)
    m.text((0, 0.06, 0.338), "NOT YET", 0.06, "ink")


@prop("KeyCard")
def key_card(m):
    m.box((0, 0, 0), (0.13, 0.02, 0.2), "glow:lilac")


@prop("BankBox")
def bank_box(m):
    m.box((0, 0, 0), (0.5, 0.6, 0.45), "steel", bevel=0.03)
    m.box((0, 0.6, 0), (0.38, 0.04, 0.33), "wine", bevel=0.015)
    m.text((0, 0.42, 0.228), "AGATHA", 0.1, "ink")
    m.ring((0, 0.22, 0.23), 0.07, 0.015, "gold", 8, pitch=90)


@prop("Console")
def console(m):
    feet(m, 0.1, 0.1)
    m.box((0, 0.1, 0), (0.4, 0.13, 0.28), "lilac", bevel=0.03)
    m.box((0, 0.23, -0.04), (0.17, 0.1, 0.04), "gold", bevel=0.01)
    eyes(m, 0.185, 0.14, 0.06, 0.036, look=(-0.3, 0))
    patch(m, (-0.07, 0.07), (0.12, 0.132), 0.142, "ink")
    for x, paint in ((-0.14, "toxic"), (0.14, "pink")):
        m.cylinder((x, 0.23, 0.06), 0.025, 0.015, f"glow:{paint}", sides=6)
    m.pipe([(0, 0.15, -0.14), (0.05, 0.2, -0.2), (0.1, 0.33, -0.17)], 0.009, "coal", 4, elbow=0.04)


@prop("Headset")
def headset(m):
    feet(m, 0.07, 0.1)
    m.box((0, 0.1, 0.04), (0.34, 0.17, 0.15), "teal", bevel=0.045)
    m.ring((0, 0.19, -0.08), 0.14, 0.02, "coal", 10)
    for side in (-1, 1):
        m.prism((side * 0.075, 0.19, 0.115), disc(0.058, 10), 0.02, "glow:ice", "gold")
        m.prism((side * 0.065, 0.2, 0.128), disc(0.028, 8), 0, "ink")
        m.prism((side * 0.04, 0.3, 0.05), [(-side * 0.04, 0), (side * 0.04, 0.04), (side * 0.04, -0.04)], 0.015, "pink")


@prop("Television")
def television(m):
    feet(m, 0.15, 0.1)
    m.box((0, 0.1, 0), (0.54, 0.4, 0.34), "oak", bevel=0.05)
    patch(m, (-0.22, 0.11), (0.16, 0.44), 0.172, "glow:sky")
    for x in (-0.12, 0.01):
        m.prism((x, 0.34, 0.175), disc(0.025, 8), 0, "navy")
    m.pipe([(-0.14, 0.27, 0.175), (-0.09, 0.22, 0.175), (-0.02, 0.22, 0.175), (0.03, 0.27, 0.175)], 0.008, "navy", 3)
    for y in (0.37, 0.26):
        m.cylinder((0.18, y, 0.17), 0.03, 0.025, "brass", sides=7, pitch=90)
    for side in (-1, 1):
        m.pipe([(0, 0.5, 0), (side * 0.13, 0.66, 0)], 0.007, "silver", 4)
        m.ball((side * 0.13, 0.66, 0), 0.018, "gold", 5)


@prop("Stake")
def stake(m):
    """A photo is pegged to it."""
    m.box((0, 0, -0.05), (0.05, 1.25, 0.04), "pine")
    m.box((0, 0.95, -0.025), (0.26, 0.3, 0.012), "glow:amber")
    m.prism((0, 1.2, -0.05), [(0, 0), (0, 0.16), (0.19, 0.09), (0.02, 0.04)], 0.015, "glow:pink")


@prop("TapeRecorder")
def tape_recorder(m):
    m.box((0, 0, 0), (0.56, 0.46, 0.22), "walnut", bevel=0.03)
    for x in (-0.13, 0.13):
        m.prism((x, 0.3, 0.12), disc(0.115, 10), 0.02, "silver")
        m.prism((x, 0.3, 0.135), disc(0.06, 8), 0, "bark")
    patch(m, (-0.2, 0.2), (0.06, 0.12), 0.112, "glow:amber")
    m.pipe([(0.28, 0.1, 0), (0.45, 0.02, 0.1), (0.55, 0.03, 0.3)], 0.01, "coal", 4)
    m.ball((0.56, 0.045, 0.33), 0.045, "steel", 6)


@prop("BoomBox")
def boom_box(m):
    m.box((0, 0, 0), (0.6, 0.5, 0.45), "planks:pine")
    m.box((0, 0.5, 0), (0.8, 0.38, 0.24), "violet", bevel=0.04)
    m.pipe([(-0.28, 0.86, 0), (-0.28, 1, 0), (0.28, 1, 0), (0.28, 0.86, 0)], 0.016, "silver", 5, elbow=0.05)
    for yaw in (0, 180):
        with m.at(yaw=yaw):
            for x in (-0.25, 0.25):
                m.prism((x, 0.67, 0.12), disc(0.12, 10), 0.02, "coal", "gold")
                m.ball((x, 0.67, 0.125), (0.045, 0.045, 0.025), "silver", 6)
            m.prism((0, 0.68, 0.125), [(-0.045, -0.06), (0.06, 0), (-0.045, 0.06)], 0, "glow:lemon")


@prop("Drum")
def drum(m):
    for leg in range(3):
        with m.at(yaw=leg * 120):
            m.pipe([(0, 0.5, 0.15), (0, 0, 0.3)], 0.018, "steel", 4)
            m.pipe([(0, 0.55, -0.3), (0, 0.86, -0.37)], 0.012, "silver", 4)
    m.lathe((0, 0.38, 0), [(0, 0), (0.22, 0.08), (0.35, 0.3), (0.36, 0.46), (0.33, 0.47), (0, 0.47)],
            ["amber"] * 3 + ["silver", "cream"], 10)
    m.pipe([(-0.2, 0.87, 0.1), (0.12, 0.89, -0.05)], 0.01, "oak", 4)
    m.ball((0.12, 0.89, -0.05), 0.04, "amber", 5)


@prop("Chimes")
def chimes(m):
    for x in (-0.33, 0.33):
        m.box((x, 0, 0), (0.05, 0.78, 0.3), "navy", taper=(1, 0.6))
    with m.at((0, 0.78, 0), pitch=18):
        m.box((0, 0, 0), (0.78, 0.04, 0.2), "navy")
        for bar in range(7):
            m.box((-0.33 + bar * 0.11, 0.04, 0), (0.09, 0.03, 0.46 - bar * 0.035), "blue" if bar % 2 else "sky", bevel=0.01)
    for bar in range(5):
        m.cylinder((-0.22 + bar * 0.11, 0.3 + bar * 0.06, 0.05), 0.035, 0.46 - bar * 0.06, "sky", sides=5)


@prop("Horn")
def horn(m):
    m.lathe((0, 0, 0), [(0.25, 0), (0.03, 0.06), (0.03, 0.35)], "iron", 6)
    m.ring((0, 0.58, 0), 0.22, 0.05, "rose", 10, 5, pitch=90)
    m.lathe((0.2, 0.6, 0), [(0.055, 0), (0.09, 0.3), (0.16, 0.48), (0.3, 0.58), (0.13, 0.5), (0, 0.4)],
            ["rose"] * 2 + ["pink", "pink", "wine"], 10, pitch=25, roll=10)
    for x in (-0.07, 0, 0.07):
        m.cylinder((x, 0.45, 0.03), 0.02, 0.3, "gold", sides=5)


@prop("Guitar")
def guitar(m):
    m.pipe([(-0.18, 0, 0.1), (0, 0.6, -0.16), (0.18, 0, 0.1)], 0.014, "iron", 4)
    m.pipe([(0, 0.6, -0.16), (0, 0, -0.35)], 0.014, "iron", 4)
    with m.at((0, 0.1, 0.08), pitch=-12):
        m.prism((0, 0.25, 0), disc(0.25, 12), 0.1, "lime", "leaf")
        m.prism((0, 0.55, 0), disc(0.18, 12), 0.098, "lime", "leaf")
        m.prism((0, 0.45, 0.053), disc(0.07, 8), 0, "ink")
        m.box((0, 0.6, 0.04), (0.07, 0.48, 0.04), "walnut")
        m.box((0, 1.08, 0.04), (0.11, 0.15, 0.04), "lime", bevel=0.012)
        for x in (-0.02, 0, 0.02):
            m.beam((x, 0.18, 0.066), (x, 1.1, 0.066), 0.004, "white")


@prop("Party")
def party(m):
    """About the middle of the bandstand: bunting, a banner, and Mary's chair with her presents."""
    paints = ("lemon", "pink", "sky", "lime")
    for side in range(6):
        with m.at(yaw=side * 60):
            for flag in range(7):
                x, y = -1.2 + flag * 0.4, 2.5 + 0.03 * (flag - 3) ** 2
                if side:
                    m.face([(x - 0.17, y, 2.5), (x + 0.17, y, 2.5), (x, y - 0.34, 2.5)], paints[(flag + side) % 4])
    m.box((0, 2.3, 2.62), (2.4, 0.5, 0.02), "cream")
    m.text((0, 2.55, 2.635), "WELCOME HOME", 0.28, "plum")
    with m.at((2.3, 0, 3.3), yaw=-20):
        for x in (-0.2, 0.2):
            m.box((x, 0, 0.2), (0.05, 0.45, 0.05), "lemon")
            m.box((x, 0, -0.2), (0.05, 1, 0.05), "lemon")
        m.box((0, 0.45, 0), (0.5, 0.05, 0.5), "lemon", bevel=0.015)
        m.box((0, 0.76, -0.19), (0.5, 0.24, 0.05), "lemon", bevel=0.015)
        m.text((0, 0.88, -0.16), "MARY", 0.16, "navy")
        for x, y, paint in ((-0.35, 1.7, "pink"), (0.05, 1.95, "sky"), (0.4, 1.6, "lime")):
            m.pipe([(0.2, 1, -0.2), (x, y - 0.2, -0.25)], 0.004, "white", 3)
            m.ball((x, y, -0.25), (0.17, 0.21, 0.17), paint, 8)


@prop("Invitation")
def invitation(m):
    with m.at(pitch=-25):
        m.box((0, 0, 0), (0.3, 0.22, 0.008), "glow:cream")
        m.text((0, 0.11, 0.006), "COME\nTOO", 0.08, "plum")


def main():
    m = Model()
    with m.group("Errands"):
        for number, (name, draw) in enumerate(PROPS.items()):
            # Far apart, so that none shades another; each brings a warm light of its own.
            x = number * APART
            m.glow((x - 0.7, 1.8, 1.6 if name != "Party" else 5), "cream", 4.5, 0.7)
            with m.thing(name, (x, 0, 0)):
                draw(m)
    m.save("Models/Level1/Errands")


main()
