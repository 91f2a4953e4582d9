"""The shop's pictures, and the costume box that opens. Drawn in centimetres with the items' kit, so that they match the items."""
import math

from PIL import Image

from items import gadgets, garden, guns, icon, keys, melee, papers, party, tools, traps, vessels  # noqa: F401 (they fill ENTRIES)
from items.catalogue import ENTRIES, STANDING, Entry
from items.finish import drawn, settle, shade
from items.outlines import LEAF, oval, placed, rect, star
from lib import glb
from lib.model import CONTENT

FOLDER = CONTENT / "Pictures" / "Shop"
SIZE = 384
ITEMS = {entry.name: entry for entry in ENTRIES}
# These are shown larger than an inventory's icon can be: on big cards, and in the commercials.
ENLARGED = "AppleGun Blaster Cheese PiranhaBucket FishNet ToyDuck KingToyDuck Gear Wrench FuelTank GoldKey".split()
BOX_SIDES = 8
BOX_RADIUS = 62
BOX_HEIGHT = 104


def golden_apple(m, place, turn=0, leaf=True):
    with m.at(place, yaw=turn * 67, roll=(turn * 37) % 40 - 20):
        garden.fruit(m, "gold", "grass" if leaf else None)


def heap(m, foot, *layers):
    """Layers of (columns, rows) from the bottom up."""
    count = 0
    for level, (columns, rows) in enumerate(layers):
        for column in range(columns):
            for row in range(rows):
                count += 1
                x, z = (column - (columns - 1) / 2) * 11, (row - (rows - 1) / 2) * 11
                golden_apple(m, (foot[0] + x, foot[1] + level * 7.4, foot[2] + z), count, leaf=count % 3 == 0 or level == len(layers) - 1)


def windfall(m):
    heap(m, (0, 0, 0), (2, 1))
    golden_apple(m, (0, 9, -1), 3)


def basket(m):
    m.lathe((0, 0, 0), [(0, 0), (11, 0), (13, 4), (14.6, 8), (15.6, 12), (14, 12), (0, 8)],
            ["oak", "pine", "oak", "pine", "oak", "bark"], 16)
    m.ring((0, 12, 0), 15.2, 1.3, "walnut", 16, 6)
    m.hose([(-15, 12, 0), (-13, 28, 0), (0, 37, 0), (13, 28, 0), (15, 12, 0)], 1.2, "walnut")
    heap(m, (0, 14, 0), (2, 2), (1, 1))


def slatted(m, size, paint):
    width, height, depth = size
    m.cube((0, height / 2, 0), (width - 3, height - 0.4, depth - 3), "bark", bevel=0)
    for level in range(3):
        m.cube((0, (level + 0.5) * height / 3, 0), (width, height / 3 - 0.9, depth), paint, bevel=0.5)
    for x in (-1, 1):
        for z in (-1, 1):
            m.cube((x * (width / 2 - 1), height / 2, z * (depth / 2 - 1)), (3.6, height + 1, 3.6), "walnut", bevel=0.5)


def crate(m):
    slatted(m, (38, 17, 27), "pine")
    heap(m, (0, 19, 0), (3, 2), (2, 1))


def barrow(m):
    m.cube((0, 23, 0), (40, 16, 27), "teal", bevel=1.4, taper=1.25)
    m.cube((0, 31, 0), (52, 2.4, 36), "verdigris", bevel=1)
    m.hoop((-22, 9, 0), 7.6, 2.2, "coal", 16)
    m.ball((-22, 9, 0), (6.4, 6.4, 1.4), "orange", 12)
    for z in (-1, 1):
        m.hose([(-22, 9, z * 3), (-10, 14, z * 11), (16, 17, z * 13), (38, 28, z * 14)], 1.3, "oak")
        m.rod((14, 17, z * 13), (17, 0, z * 13), 1.2, "iron")
    heap(m, (0, 34, 0), (4, 3), (3, 2), (2, 1), (1, 1))


def trespassers_kit(m):
    m.cube((0, 9, 0), (46, 18, 28), "walnut", bevel=2)
    with m.at((0, 18, -14), pitch=-14):
        m.cube((0, 15, -2), (46, 30, 5), "walnut", bevel=2)
        m.cube((0, 15, 0.4), (40, 24, 1), "wine", bevel=0.4)
    for x in (-15, 15):
        m.cube((x, 9, 0), (4, 18.8, 28.8), "brass", bevel=0.6)
    m.cube((0, 13, 14), (6, 7, 2), "gold")
    heap(m, (0, 19, 0), (4, 2), (3, 1), (2, 1))
    for name, x, yaw in (("IceTrap", -21, 20), ("SoundTrap", 0, 0), ("ElectroTrap", 21, -20)):
        with m.at((x, 0, 26), yaw=yaw, scale=0.62):
            ITEMS[name].draw(m, *ITEMS[name].args)
        # All traps call their lamp the same.
        m.nodes[name] = m.nodes.pop("Vis_Locator")


def boarded_television(m):
    m.cube((0, 16, 0), (40, 30, 22), "rust", bevel=3)
    m.plate((-4, 16, 11), rect(0, 0, 27, 22, 4), 1.6, "sky")
    for y in (22, 14):
        m.barrel((14.5, y, 11), [(2.4, 0), (2.2, 2), (0, 2)], "cream")
    for side in m.both_sides():
        m.rod((0, 31, 0), (11, 44, 0), 0.6, "silver")
        m.ball((11, 44, 0), 1.4, "gold")
        m.rod((13, 2, 5), (16, -6, 7), 1.4, "walnut")
        m.cube((0, 16, 14.4 + side), (46, 6.4, 1.8), "pine", bevel=0.4, roll=29)
        for y in (-1, 1):
            m.ball((y * 16.5, 16 + y * 9.2, 15.6 + side), 0.9, "iron", 6)


def mask(m):
    for _ in m.both_sides():
        m.plate((0, 0, 0), [(0, 5), (8, 10), (21, 13), (18, -5), (9, -9), (0, -3)], 2.4, "navy")
        m.mark(oval(10, 1.4, 4.6, 3), "white", 30)


def badge(m):
    m.plate((0, 0, 0), star(0, 0, 19, 6, 0.6), 3, "gold")
    m.mark(oval(0, 0, 6), "navy", 36)


def costume_box(m, wall="lilac", lid="plum", sign=mask, prefix=""):
    """Its middle is the origin. Each side is a node with its hinge at the bottom, and falls outwards by a pitch of 90 degrees."""
    floor, width = -BOX_HEIGHT / 2 - 6, 2 * BOX_RADIUS * math.tan(math.pi / BOX_SIDES)
    corner = BOX_RADIUS / math.cos(math.pi / BOX_SIDES)
    m.lathe((0, floor - 4, 0), [(0, 0), (corner + 2, 0), (corner + 2, 7), (corner - 8, 10), (0, 10)], ["gold"] * 3 + ["wine"], BOX_SIDES,
            smooth=False)
    for side in range(BOX_SIDES):
        yaw = side * 360 / BOX_SIDES
        hinge = (BOX_RADIUS * math.sin(math.radians(yaw)), floor + 2, BOX_RADIUS * math.cos(math.radians(yaw)))
        with m.thing(f"{prefix}Side{side}", hinge, yaw=yaw):
            m.cube((0, BOX_HEIGHT / 2, -2), (width, BOX_HEIGHT, 4), wall, bevel=1)
            m.cube((0, 6, -1), (width + 1, 12, 5), "gold", bevel=1)
            m.cube((0, BOX_HEIGHT / 2, -4), (width - 10, BOX_HEIGHT - 12, 2), "wine", bevel=0.8)
            m.plate((0, BOX_HEIGHT * 0.6, -5), star(0, 0, 12), 1.6, "gold")
            with m.at((0, BOX_HEIGHT * 0.5, 1)):
                if side % 4 == 0:
                    with m.at(scale=1.15):
                        sign(m)
                else:
                    m.plate((0, -14, 0), placed(LEAF, 0, 0, 28), 1.2, lid)
    with m.thing(f"{prefix}Lid", (0, floor + BOX_HEIGHT - 14, 0)):
        m.lathe((0, 0, 0), [(0, 0), (corner + 5, 0), (corner + 5, 22), (corner - 6, 28), (0, 31)], lid, BOX_SIDES, smooth=False)
        m.hose([(-26, 28, 0), (-18, 50, 0), (18, 50, 0), (26, 28, 0)], 4, "gold")


def police_box(m, prefix=""):
    costume_box(m, "sky", "navy", badge, prefix)


def three_boxes(m):
    for index, (place, draw) in enumerate((((-72, 0, 0), costume_box), ((72, 0, 0), police_box), ((0, 128, -12), costume_box))):
        with m.at(place, yaw=place[0] / 6):
            draw(m, prefix=f"Box{index}")


def save(name, entry):
    nodes = drawn(entry)
    shade(nodes)
    icon.render(nodes, entry.view, SIZE).save(FOLDER / f"{name}.png", optimize=True)


def line_up(name, *costumes):
    sheet = Image.new("RGBA", (SIZE, SIZE))
    for costume, (x, side) in zip(costumes, ((0.21, 0.76), (0.76, 0.76), (0.48, 0.96))):
        side = round(side * SIZE)
        figure = Image.open(CONTENT / "Pictures" / "Skins" / f"{costume}.png").resize((side, side), Image.LANCZOS)
        layer = Image.new("RGBA", sheet.size)
        layer.paste(figure, (round(x * SIZE - side / 2), (SIZE - side) // 2))
        sheet.alpha_composite(layer)
    sheet.save(FOLDER / f"{name}.png", optimize=True)


PICTURES = {
    "apples_free": (windfall, (-10, 14, 0)), "apples_small": (basket, STANDING), "apples_medium": (crate, STANDING),
    "apples_big": (barrow, (-22, 16, 0)), "starter_pack": (trespassers_kit, (-14, 22, 0)), "DisableAds": (boarded_television, (-16, 10, 0)),
    "NeighborSkinBox": (costume_box, (-12, 16, 0)), "PolicemanSkinBox": (police_box, (-12, 16, 0)), "skinbox_3": (three_boxes, (-4, 12, 0)),
}

FOLDER.mkdir(exist_ok=True)
for picture, (drawing, view) in PICTURES.items():
    save(picture, Entry(picture, drawing, (), view=view))
for item in ENLARGED:
    save(item, ITEMS[item])
line_up("costumes_police", "SKIN_POLICEMAN_1_HEDGE", "SKIN_POLICEMAN_3_MOUNTED", "SKIN_POLICEMAN_2_SWAN")

for man, drawing in (("Neighbor", costume_box), ("Policeman", police_box)):
    box = drawn(Entry(man, drawing, ()))
    shade(box)
    settle(box, (0, 0, 0))
    glb.write(CONTENT / "Models" / "SkinBoxes" / f"{man}.glb", box)
