"""What is round elsewhere, as it comes out of its parcel in the cardboard town: cut from boxes, and in the colours by which it is known."""
from .catalogue import unpacked


@unpacked("Apple")
def apple(m):
    for size in ((11.4, 6, 8), (8, 6, 11.4), (9.4, 9, 9.4)):
        m.cube((0, 0, 0), size, "red", 0)
    m.cube((0, 5.8, 0), (1.2, 3, 1.2), "walnut", 0)
    m.cube((2.8, 6.2, 0), (4.6, 0.6, 2.6), "grass", 0)


def key(m, paint, *bow):
    """Each part of the bow has its middle and size, both as (forward, up), and its paint."""
    m.cube((0, 0, 9), (1.6, 1.8, 13), paint, 0)
    for forward, length in ((11.5, 3.6), (14.6, 2.6)):
        m.cube((0, -length / 2 - 0.8, forward), (1.2, length, 1.6), paint, 0)
    for (forward, up), (length, height), part in bow:
        m.cube((0, up, forward), (1.8 if part == paint else 2.2, height, length), part, 0)


@unpacked("GateKey")
def gate_key(m):
    key(m, "verdigris", *(((-0.6, side * 3.6), (8.6, 1.4), "verdigris") for side in (-1, 1)),
        *(((forward, 0), (1.4, 5.8), "verdigris") for forward in (-4.2, 3)), ((-0.6, 0), (1.2, 5.8), "teal"))


@unpacked("SilverKey")
def silver_key(m):
    key(m, "silver", *((middle, (3.2, 3.2), "silver") for middle in ((-3, 0), (0.6, 2.6), (0.6, -2.6))), ((-0.2, 0), (2, 2), "sky"))


@unpacked("GoldKey")
def gold_key(m):
    key(m, "gold", ((0.6, 0), (3.6, 9.6), "gold"), *(((-3, up), (4.2, 2), "gold") for up in (-3.8, 0, 3.8)), ((0.6, 0), (2, 2), "violet"))


@unpacked("TractorsKey")
def small_key(m):
    m.cube((0, 0, 5.4), (1, 1.6, 7), "silver", 0)
    for forward in (5.6, 7.8):
        m.cube((0, -1.2, forward), (0.8, 1.4, 1), "silver", 0)
    m.cube((0, 0, 0), (1.6, 5.2, 5.2), "gold", 0)
    with m.in_profile():
        for _ in m.both_faces(1.6):
            m.words(0, 0, "M", 3.6, "navy")
