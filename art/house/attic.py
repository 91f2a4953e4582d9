"""Where he builds a friend, watches old films, and has never thought to look for his boot."""
from .plan import CLOSET, LOBBY, PROJECTION_ROOM, WORKSHOP
from .props import clutter, fittings, furniture, noisy, prop, rugs
from .props.clutter import bucket, card, duck
from .props.furniture import TABLE_TOP, row_of
from .walls import at


def build(m):
    for room, furnish in ((WORKSHOP, _workshop), (PROJECTION_ROOM, _projection_room), (LOBBY, _lobby), (CLOSET, _closet)):
        with room.furnishing(m):
            furnish(m, room)


def _workshop(m, room):
    fittings.pendant(m, at(1.6, 4.9), "Workshop", shade="steel")
    furniture.table(m, room.east(5, out=0.45), 2.6, 0.8, "pine")
    furniture.workbench(m, room.north(-0.4), 2.2)
    furniture.drawers(m, room.south(4.6), "Tools", 1.4, paint="blue", front="sky")
    noisy(m, "OilCan", at(5.4, 5.9, y=TABLE_TOP), clutter.teapot, "steel")
    fittings.standard_lamp(m, at(5.5, 4, y=TABLE_TOP), 0.7, scale=0.8)
    _clockwork_duck(m, at(3.7, 6.1, 235))
    for pose in (room.south(0, 1.85), room.south(4.6, 1.95)):
        fittings.picture(m, pose, lambda m: fittings.duck_portrait(m, "ice"), 1.1, "blue", "bone")
    for x, z, radius in ((2.4, 5.2, 0.25), (4.5, 4.3, 0.35), (-0.6, 7.4, 0.15)):
        fittings.wheel(m, at(x, z, y=0.04 + (TABLE_TOP if x < 0 else 0)), radius, "brass", 3, pitch=-90)
    clutter.papers(m, at(1, 4.2), 6, 1)
    furniture.stool(m, at(0.3, 6.5))
    clutter.crate(m, at(5.35, 7.35, 5))
    fittings.cobweb(m, at(5.85, 2.15, 315, 2.85))


@prop
def _clockwork_duck(m):
    m.box((0, 0, 0), (1.3, 0.15, 1.6), "planks:oak")
    m.solid((-0.7, 0.7), (0, 2.4), (-0.85, 0.85), "Metal")
    for side in (-1, 1):
        m.pipe([(side * 0.3, 0.15, 0.1), (side * 0.3, 0.4, -0.1), (side * 0.3, 0.7, 0)], 0.06, "steel", 5)
        m.prism((side * 0.3, 0.18, 0.05), [(0, 0), (0.22, 0.55), (-0.22, 0.55)], 0.05, "orange", pitch=90)
        m.ring((side * 0.24, 2.15, 0.8), 0.1, 0.03, "iron", 8, pitch=90, yaw=side * 30)
    duck(m, at(0, 0, y=0.55), "brass", sides=10, scale=2.1)
    m.ball((0.24, 2.15, 0.79), 0.085, "glow:toxic", 6)
    for z, y, radius in ((0.15, 1.2, 0.26), (-0.25, 1.05, 0.18)):
        fittings.wheel(m, at(0.85, z, 90, y), radius, "copper", 3)
    m.pipe([(0, 1.6, -0.3), (0, 2.05, -0.45)], 0.04, "silver", 5)
    for side in (-1, 1):
        m.ring((side * 0.17, 2.15, -0.48), 0.15, 0.035, "silver", 8, pitch=90)
    m.pipe([(0, 2.4, 0.4), (0, 3, 0.4)], 0.015, "sand", 3)


def _projection_room(m, room):
    with m.at(*room.north(1.6, 1.75)):
        fittings.frame(m, at(0, 0), 2.9, 1.7, "glow:bone", "coal")
        with m.at((0, 0, 0.09), scale=(1.5, 1.5, 1)):
            with m.at((0.42, 0, 0)):
                fittings.duck_portrait(m, "glow:oak")
            with m.at((-0.45, -0.1, 0), scale=(-1, 1, 1)):
                fittings.boot_portrait(m, "glow:walnut")
        m.glow((0, 0, 0.9), "ice", 6.5, 1.8)
    fittings.curtains(m, room.north(1.6), 3.4, "wine", bottom=0.05)
    rugs.oblong(m, at(1.8, 11, 90), 2.6, 4.4, ("coal", "plum", "wine"), rugs.stripes, 0.4)
    furniture.armchair(m, at(0.2, 10.5, 20), "wine", cushion="rose")
    furniture.chair(m, at(3.1, 10.9, 335), "wine")
    duck(m, at(3.1, 10.9, 335, 0.5), scale=0.42)
    _projector(m, at(3.9, 9.1, 328))
    furniture.shelves(m, room.south(-0.6), 2, [row_of(clutter.plates, 0.42, count=5, paint="steel"), clutter.books, row_of(clutter.tin)])
    noisy(m, "FilmCans", at(4.9, 12.3), clutter.plates, 11, "steel", 0.25)
    fittings.sconce(m, room.east(8.9, 2), "amber", 0.9)
    fittings.sconce(m, room.west(10, 2), "amber", 0.9)
    fittings.lost_boot_poster(m, room.east(12.1, 1.8))


@prop
def _projector(m):
    furniture.stool(m, at(0, 0), 1.1, radius=0.36)
    m.box((0, 1.1, 0), (0.3, 0.4, 0.6), "teal", bevel=0.05)
    m.lathe((0, 1.33, 0.3), [(0.07, 0), (0.11, 0.2), (0, 0.19)], ["brass", "glow:white"], 8, pitch=86)
    for z in (-0.28, 0.24):
        fittings.wheel(m, at(0, z, 90, 1.75), 0.24, "silver", 3)


def _lobby(m, room):
    """The roof leaks."""
    fittings.pendant(m, at(-3.8, 3.25), power=1.1)
    for x, z, paint in ((-5.3, 2.45, "steel"), (-3.6, 4, "copper"), (-4.2, 2.5, "sky")):
        bucket(m, at(x, z), paint, "sky")
    clutter.puddle(m, at(-3.9, 3.2), 0.45, "slate")
    for x, radius in ((-2.8, 0.2), (-3.3, 0.13)):
        fittings.gauge(m, room.north(x, 1.8), radius)
    with m.at(*room.north(-4.2, 1.95)):
        m.box((0, 0, 0.03), (1.0, 0.12, 0.06), "oak")
        for x, paint in ((-0.28, "mustard"), (0.26, "navy")):
            m.lathe((x, -1.15, 0.13), [(0.26, 0), (0.19, 0.85), (0.21, 1.05), (0, 1.2)], paint, 6, smooth=False, scale=(1, 1, 0.5))


def _closet(m, room):
    fittings.cobweb(m, at(-5.85, 11.15, 45, 2.85))
    fittings.cobweb(m, at(-5.85, 12.85, 135, 2.85), 0.6)
    clutter.crate(m, at(-5.4, 12.05, 4), 0.75)
    clutter.boot(m, at(-5.4, 12.05, 30, 0.75), "lime", scale=1.4)
    m.glow((-4.7, 1.9, 12), "gold", 4, 1.7)
    fittings.sconce(m, room.west(12, 2.1), "gold", 0.6)
    for y, size in ((0, 1.2), (0.42, 0.9), (0.74, 0.7)):
        clutter.parcel(m, at(-4.6, 11.45, y * 40, y), scale=size)
    furniture.wall_shelf(m, room.south(-4.6, 1.9), 1.8, row_of(clutter.jar))
    furniture.wall_shelf(m, room.north(-4.6, 1.7), 1.4, clutter.books)
    card(m, room.north(-4.6, 1.3, 0.02), 0.3, 0.22, "cream", roll=8)
