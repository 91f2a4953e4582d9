"""Models/World/CardParts: what the game puts into the town besides, where its own looks are too round for card."""
from fittings import chest_body, chest_lid
from main_road import pipe

APART = 6


def build(m):
    with m.group("CardParts"):
        for number, (name, draw) in enumerate({"ChestBody": chest_body, "ChestLid": chest_lid, "Pipe": pipe, "EmptyBucket": _bucket,
                                               "Pumpkin": _pumpkin}.items()):
            x = number * APART
            m.glow((x - 0.7, 1.3, 1.3 if name != "ChestLid" else -1.3), "cream", 3.6, 0.75)
            with m.thing(name, (x, 0, 0)):
                draw(m)


def _bucket(m):
    """It hangs from its handle."""
    with m.at((0, -0.34, 0)):
        m.block((-0.09, 0.09), (0, 0.02), (-0.09, 0.09), "silver")
        for turn in range(4):
            with m.at(yaw=turn * 90):
                m.block((-0.1, 0.1), (0, 0.22), (0.08, 0.1), "teal" if turn % 2 else "silver")
        for x in (-0.11, 0.11):
            m.block((x - 0.01, x + 0.01), (0.16, 0.34), (-0.015, 0.015), "pine")
        m.block((-0.12, 0.12), (0.33, 0.35), (-0.015, 0.015), "pine")


def _pumpkin(m):
    for x, y, z in ((0.14, 0.075, 0.09), (0.09, 0.075, 0.14), (0.11, 0.105, 0.11)):
        m.block((-x, x), (-y, y), (-z, z), "orange")
    m.block((-0.02, 0.02), (0.1, 0.16), (-0.02, 0.02), "moss")
    m.block((0.01, 0.1), (0.105, 0.12), (-0.03, 0.04), "leaf")
