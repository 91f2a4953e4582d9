"""The passages under the town."""
from . import openings
from .plan import BASEMENT, CELLAR, DAMP, DUCK_HALL, NEAR, OUTSIDE, PIT, SEWER, SHAFT, interior
from .props import fittings, prop, spread
from .props.clutter import bottle, crate, duck, mushrooms, puddle
from .tunnels import Tunnel
from .walls import Wall, at, rectangle, walls_around

# From further off, nobody looks down the shaft steeply enough to see its foot.
SHAFT_REACH = 8

RIDE = Tunnel("Tunnel", [(-24, SEWER, -16), (-26.5, SEWER, -16), (-31, SEWER, 10), (-30, SEWER, 31.5), (-30, SEWER, 34)], 3, 3)
PIT_GALLERY = Tunnel("PitGallery", [(-10, SEWER, -18.75), (14.75, SEWER, -18.75), (14.75, SEWER, -3.5)], 2.5, 2.95)
PIT_RAMP = Tunnel("PitGallery", [(14.75, SEWER, -3.5), (14.75, PIT, -1.25), (14.75, PIT, -1)], 2.5, 2.0)
DRAIN_MOUTH = Tunnel("Drain", [(-10, SEWER, -12), (-7, SEWER, -12), (-7, SEWER, -10.95)], 2, 2.75)
CRAWL = Tunnel("Drain", [(-7, SEWER, -10.95), (-7, SEWER, -7.15)], 1, 1.25)
DRAIN_RAMP = Tunnel("Drain", [(-7, SEWER, -7.15), (-7, CELLAR, -0.15), (-7, CELLAR, 0)], 1.5, 2.25)
CULVERT = Tunnel("Culvert", [(-22, SEWER, 36), (-21.85, SEWER, 36), (-10, -1, 36), (-9, -1, 36), (-9, -1, 35), (-9, 0, 33), (-9, 0, 30.5)],
                 2, 2.5)
MARY_RAMP = Tunnel("MaryRamp",
                   [(-34, SEWER, 43.1), (-34.15, SEWER, 43.1), (-40.2, BASEMENT, 43.1), (-41, BASEMENT, 43.1), (-41, BASEMENT, 42)],
                   1.5, 2.4)
MARY_EXIT = Tunnel("MaryExit", [(-44, BASEMENT, 41), (-45.1, BASEMENT, 41), (-45.1, BASEMENT, 40), (-45.1, -3, 38)], 1.5, 2.4)


def build(m):
    for tunnel, colour in ((RIDE, "mint"), (PIT_GALLERY, "amber"), (DRAIN_RAMP, "amber"), (CULVERT, "amber"), (MARY_RAMP, "lilac")):
        with interior(m, tunnel.cell, DAMP, grid=1.3):
            tunnel.build(m, surface="Water" if tunnel is RIDE else "Stone")
            _dress(m, tunnel, colour)
    for tunnel in (PIT_RAMP, DRAIN_MOUTH, CRAWL):
        with interior(m, tunnel.cell, DAMP):
            tunnel.build(m)
    _ride(m)
    _pit_gallery(m)
    _drain(m)
    _culvert_door(m)
    _street_shaft(m)
    _mary_exit(m)
    _garden_ramp(m)


def _dress(m, tunnel, colour):
    half = tunnel.width / 2
    along, inside_wall = (tunnel.line(offset - half, tunnel.height * 0.62) for offset in (0.1, -0.15))
    starts, ends = tunnel.ways[0] * 0.1, tunnel.ways[-1] * 0.1
    run = [inside_wall[0] + starts, along[0] + starts, *along[1:-1], along[-1] - ends, inside_wall[-1] - ends]
    fittings.plumbing(m, run, 0.07, "copper", 5)
    for position, yaw in tunnel.stations(8):
        with m.at(position, yaw):
            fittings.sconce(m, at(half, 0.4, 270, tunnel.height * 0.68), colour, 2.2, 5)
            if tunnel.width > 2:
                mushrooms(m, at(0.2 - half, m.random.uniform(-2, 2), 90), scale=m.random.uniform(1, 1.8))


def _bulkhead(m, z, wide, narrow, facing):
    """Closes the step between two passages that meet at z."""
    middle, half, margin = narrow.path[0].x, wide.width / 2, (wide.width - narrow.width) / 2 + 0.01
    z -= facing * 0.04
    mouth = (margin, wide.width - margin), (SEWER, SEWER + narrow.height - 0.01)
    m.wall((middle - half, z), (middle + half, z), (SEWER, SEWER + wide.height), "bricks:stone", 0.1, [mouth])


def _ride(m):
    with interior(m, RIDE.cell, DAMP):
        left, right = RIDE.line(-1.5, 0.14), RIDE.line(1.5, 0.14)
        for index in range(len(left) - 1):
            m.face([left[index], right[index], right[index + 1], left[index + 1]], "water:teal", (0, 1, 0))
        for position, yaw in RIDE.stations(9):
            with m.at(position, yaw):
                duck(m, at(m.random.uniform(-1, 1), 1, m.random.uniform(-40, 40), 0.1), scale=0.35)
    m.points("TunnelRide", [(-24, SEWER, -16), (-26.5, SEWER, -16), (-31, SEWER, 10), (-30, SEWER, 34.5)])
    m.zone("TunnelEntry_South", (-25.5, -24.3), (SEWER, SEWER + 2.5), (-17.4, -14.6))
    m.zone("TunnelEntry_North", (-31.4, -28.6), (SEWER, SEWER + 2.5), (32.5, 33.7))
    m.point("Ambient_Tunnel", (-31, SEWER + 1, 10), sound="Pipes")


def _pit_gallery(m):
    with interior(m, PIT_GALLERY.cell, DAMP):
        m.block((13.5, 16), (SEWER + 2.0, SEWER + 2.95), (-3.55, -3.45), "bricks:stone", solid="Stone")
        with m.at((0, SEWER, 0)):
            fittings.lever(m, at(5, -17.5, 180, 1.2), "TunnelLever_02")
            fittings.sconce(m, at(4.2, -17.5, 180, 1.8), power=1.8, reach=7)
            fittings.sign(m, at(15.98, -18.75, 270, 1.5), "< GARAGE", 1.3, 0.24, "mustard")
            m.glow((14.75, 1.7, -2.6), "amber", 4, 1.0)
            fittings.tallies(m, at(-2, -20, 0, 1.6))
            fittings.lost_boot_poster(m, at(8.4, -17.5, 180, 1.2))
            crate(m, at(15.5, -19.5, 10), 0.7)
            bottle(m, at(15.5, -19.5, y=0.7))
            for x, z in ((-5, -18.5), (3, -19), (11, -18.6), (14.6, -11)):
                puddle(m, at(x, z), 0.8, "deep")


def _drain(m):
    with interior(m, CRAWL.cell, DAMP):
        _bulkhead(m, CRAWL.path[0].z, DRAIN_MOUTH, CRAWL, -1)
        _bulkhead(m, CRAWL.path[-1].z, DRAIN_RAMP, CRAWL, 1)
        with m.at((0, SEWER, 0)):
            fittings.lever(m, at(-6, -12, 270, 1.2), "TunnelLever_03")
            fittings.sconce(m, at(-7.5, -13, 0, 1.9))
            fittings.sign(m, at(-7, -10.97, 180, 1.75), "DUCK!\nBEANS AHEAD", 1.55, 0.2, "mustard")
            mushrooms(m, at(-6.64, -7.6, 270))
            m.glow((-7, 0.9, -6.6), "toxic", 3, 0.7)
            mushrooms(m, at(-7.36, -9, 90))
            m.glow((-7, 0.7, -9), "toxic", 3, 0.8)
    m.zone("SitTrigger", (-7.5, -6.5), (SEWER, SEWER + 1.25), (-11.4, -6.7))


def _culvert_door(m):
    x, z = -9, 30.37
    with m.group("CulvertDoor", cell=f"{CULVERT.cell},{OUTSIDE}", reach=NEAR * 1.5):
        m.wall((x - 1, z), (x + 1, z), (0, 2.5), "bricks:stone", openings=[((0.375, 1.625), (0, 2.27))])
        m.floor((x - 1, x + 1), 0, (30, 30.5), "cobbles:ash", solid="Stone")
        for facing in (-1, 1):
            with m.at(*Wall("x", z, (x - 1, x + 1), facing).pose(x)):
                openings.frame(m, 1.25, 2.25, "iron")
        with m.at((x, 0, z)):
            openings.door(m, "Culvert", "copper")
            m.portal("Door_Culvert", CULVERT.cell, OUTSIDE, (-0.625, 0.625), (0, 2.25), (-0.15, 0.15), openings.DOOR_REACH)
        m.glow((x, 1.9, 32), "amber", 4, 1.2)


def _street_shaft(m):
    (west, east), (south, north) = SHAFT
    ceiling, x, z = DUCK_HALL.y + DUCK_HALL.height, (west + east) / 2, (south + north) / 2
    with m.group("StreetShaft", 0.8, cell=f"{DUCK_HALL.cell},{OUTSIDE}", reach=NEAR):
        for wall in walls_around(rectangle((west - 0.14, east + 0.14), (south - 0.14, north + 0.14))):
            wall.cover(m, (ceiling, 0), "bricks:stone", ())
            (x0, _, z0), (x1, _, z1) = wall.place(wall.span[0], 0, -0.01), wall.place(wall.span[1], 0, -0.3)
            m.solid((x0, x1), (ceiling, -0.5), (z0, z1), nav=0)
        m.glow((x, ceiling, z), "mint", 6.5, 1.4)
        for turn in range(4):
            with m.at((x, 0, z), turn * 90):
                m.box((0.15, -0.05, (north - south) / 2 + 0.11), (east - west + 0.3, 0.13, 0.3), "pebble", bevel=0.04)
        for side in (-1, 1):
            _barrier(m, at(x + side * 1.9, z, 90))
    m.portal("StreetShaft", DUCK_HALL.cell, OUTSIDE, (west, east), (ceiling + 0.15, ceiling + 0.35), (south, north), SHAFT_REACH)
    m.zone("ShaftLift_Rise", (west, east), (SEWER, 0.5), (south, north))
    m.zone("ShaftLift_Side", (west, east), (0.5, 2.5), (south, north))


@prop
def _barrier(m):
    for side in (-1, 1):
        for splay in (-0.25, 0.25):
            m.beam((side * 0.95, 0, splay), (side * 0.95, 0.95, 0), 0.07, "walnut")
    for stripe, x in enumerate(spread(6, 2.4)):
        m.box((x, 0.68, 0), (0.4, 0.24, 0.14), ("orange", "cream")[stripe % 2], lean=(0.14, 0))
    m.ball((0.95, 1.04, 0), 0.1, "glow:amber", 6)
    m.solid((-1.2, 1.2), (0, 0.95), (-0.12, 0.12), "Wood", nav=0)


def _mary_exit(m):
    with interior(m, MARY_EXIT.cell, DAMP):
        MARY_EXIT.build(m, "plaster:lilac", "tiles:plum", "planks:oak", "Wood")
        with m.at((0, BASEMENT, 0)):
            fittings.sconce(m, at(-45.85, 41, 90, 1.7), "pink", 1.7, 5)
            fittings.sign(m, at(-45.1, 41.75, 180, 1.4), "WIPE\nYOUR FEET", 1.1, 0.18, "cream", "plum")
            mushrooms(m, at(-45.65, 41.5, 120), scale=1.5)


def _garden_ramp(m):
    """The open end of Mary's second exit."""
    head = MARY_EXIT.path[-1]
    west, east, south = head.x - 0.75, head.x + 0.75, 32
    with m.group("MaryGardenRamp", 1.0, cell=OUTSIDE, reach=NEAR):
        m.stairs(head, 180, 1.5, -head.y, head.z - south, "pine")
        for x in ((-46.04, west), (east, -43.96)):
            m.block(x, (head.y - 0.3, 0.04), (south + 0.01, head.z), "bricks:lilac", solid="Stone")
        m.block((west, east), (head.y + MARY_EXIT.height, 0.04), (head.z - 0.05, head.z + 0.15), "bricks:lilac")
        fittings.sign(m, at(head.x, head.z - 0.05, 180, -0.28), "NOBODY HOME", 1.35, 0.17, "cream", "plum")
        for x, z, yaw, y in ((west, 36.6, 90, -0.7), (east, 34.6, 270, -0.15)):
            fittings.sconce(m, at(x, z, yaw, y), "flame", 1.7, 5)
        for step, z in enumerate((33, 34.2, 35.5, 36.8)):
            x, y = (west + 0.2, east - 0.2)[step % 2], (south - z) / 2 - 0.08
            mushrooms(m, at(x, z, 90, y), ("glow:toxic", "glow:pink")[step // 2], scale=1.3)
            m.glow((x, y + 0.7, z), "mint", 2, 0.5)
    m.portal("MaryGarden", MARY_EXIT.cell, OUTSIDE, (west, east), (head.y, head.y + MARY_EXIT.height), (head.z - 0.1, head.z + 0.1), 15)
