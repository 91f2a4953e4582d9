"""What flies out of the guns. The game doesn't turn a bullet to its course, so each looks right from every side."""
from .catalogue import bullet
from .guns import bloom, egg
from .outlines import BOLT, placed


def burst(m, radius, length, paint):
    for pitch in (0, 180):
        m.shard((0, 0, 0), radius, length, paint, pitch=pitch)
    for _ in m.around(5):
        m.shard((0, 0, 0), radius, length, paint, pitch=63)
        m.shard((0, 0, 0), radius, length, paint, pitch=117, yaw=36)


@bullet("Blaster")
def frost(m):
    m.ball((0, 0, 0), 4, "glow:white")
    burst(m, 1.6, 9, "glow:sky")


@bullet("BlasterGrenade")
def snowball(m):
    m.ball((0, 0, 0), 9, "glow:ice", 10)
    burst(m, 3.4, 15, "sky")


@bullet("Shocker")
def spark(m):
    m.ball((0, 0, 0), 3.4, "glow:white")
    for _ in m.around(3):
        for roll in (45, 135, 225, 315):
            m.prism((0, 0, 0), placed(BOLT, 0, 6, 4.5), 0.6, "glow:lemon", roll=roll)


@bullet("DragonGun")
def fireball(m):
    m.ball((0, 0, 0), 5.6, "glow:lemon", 10)
    burst(m, 2.4, 10, "glow:orange")


@bullet("FlowerGun")
def posy(m):
    m.ball((0, 0, 0), 4, "leaf")
    for index in m.around(4):
        with m.at(pitch=index % 2 * 70 - 35), m.at((0, 0, 4)):
            bloom(m, 6, ("pink", "white")[index % 2], 6)


@bullet("EggGun")
def flying_egg(m):
    egg(m, (0, -5, 0), 4, "peach", 12)


@bullet("ChakraGun")
def halo(m):
    m.ball((0, 0, 0), 3.4, "glow:lemon")
    for index in m.around(3):
        m.ring((0, 0, 0), 7.5, 0.8, ("glow:pink", "glow:mint", "glow:lilac")[index], 14, pitch=55)


@bullet("BubbleGun")
def bubble(m):
    with m.thing("Outer"):
        m.ball((0, 0, 0), 16, "glass:ice", 16)
    with m.thing("Inner"):
        for middle, radius, paint in (((1, -1, 0), 8, "lilac"), ((-6, 5, 3), 5, "sky"), ((5, 6, -5), 4, "ice"), ((-4, -5, -7), 4, "mint")):
            m.ball(middle, radius, paint, 10)
