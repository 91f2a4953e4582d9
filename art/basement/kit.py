"""What many of the basement's rooms have: lamps, cords, chalk, notes and switches."""
import math
from itertools import pairwise

from mathutils import Vector

from house.props import prop
from house.props.clutter import card, disc
from house.walls import at

CORD = "glow:orange"


def shine(m, position, colour, reach, power, name=None, shaded=False):
    if name:
        m.lamp(name, position, colour, reach, power, shaded)
    else:
        m.glow(position, colour, reach, power, shaded)


@prop
def bulkhead(m, colour="amber", power=1.6, reach=6):
    """A caged wall lamp."""
    m.cylinder((0, 0, 0), 0.17, 0.07, "verdigris", pitch=90, sides=6)
    m.ball((0, 0, 0.12), (0.11, 0.14, 0.11), f"glow:{'flame' if colour == 'amber' else colour}", 5)
    m.pipe([(0, 0.17, 0.05), (0, 0.12, 0.24), (0, -0.12, 0.24), (0, -0.17, 0.05)], 0.014, "ink", 3)
    m.glow((0, 0, 0.6), colour, reach, power)
    m.halo((0, 0, 0.2), colour, 1.3)


@prop
def hanging_lamp(m, ceiling, y=2.7, name=None, colour="flame", power=1.5, reach=8, shade="verdigris"):
    m.pipe([(0, ceiling, 0), (0, y + 0.1, 0)], 0.018, "ink", 3)
    m.lathe((0, y, 0), [(0, 0.1), (0.42, -0.08), (0.24, 0.14), (0.06, 0.24), (0, 0.24)], [f"glow:{colour}", shade, shade, shade], 8, roll=4)
    m.ball((0, y - 0.04, 0), 0.1, "glow:white", 5)
    shine(m, (0, y - 0.3, 0), colour, reach, power, name, shaded=True)
    m.halo((0, y - 0.1, 0), colour, 1.5)


def cord(m, path, stray=0.22):
    """An extension cord through points of (x, y, z). On a floor it wanders, and every so often it is plugged into the next one."""
    points = [Vector(path[0])]
    for a, b in pairwise(map(Vector, path)):
        count = max(1, round((b - a).length / 1.7)) if abs(a.y - b.y) < 0.01 else 1
        aside = (b - a).cross(Vector((0, 1, 0))).normalized()
        points += [a.lerp(b, i / count) + aside * (m.random.uniform(0.3, 1) * stray * (-1) ** i if i < count else 0)
                   for i in range(1, count + 1)]
    points = [point + Vector((0, 0.035, 0)) for point in points]
    with m.fineness(9):
        m.pipe(points, 0.026, CORD, 3, elbow=0.6)
        for a, b in list(pairwise(points))[3::6]:
            m.beam(a.lerp(b, 0.5) - (b - a).normalized() * 0.13, a.lerp(b, 0.5) + (b - a).normalized() * 0.13, 0.11, "bone")


def slack(start, end, sag, steps=8):
    """The points of a line that hangs between two others."""
    return [Vector(start).lerp(Vector(end), i / steps) - Vector((0, sag * (1 - (2 * i / steps - 1) ** 2), 0)) for i in range(steps + 1)]


def stroke(m, points, paint="white", width=0.025):
    """A drawn line through (x, y) as the viewer has them: x runs to his right."""
    for (x0, y0), (x1, y1) in pairwise(points):
        way = Vector((x0 - x1, y1 - y0, 0)).normalized() * width / 2
        a, b, aside = Vector((-x0, y0, 0)) - way, Vector((-x1, y1, 0)) + way, Vector((way.y, -way.x, 0))
        m.face([a - aside, b - aside, b + aside, a + aside], paint, (0, 0, 1))


def circle(x, y, radius, corners=10):
    return [(x + radius * math.sin(i * math.tau / corners), y + radius * math.cos(i * math.tau / corners)) for i in range(corners + 1)]


def note(m, name, position, yaw, pitch=0):
    """A sheet that can be read. It faces +z."""
    with m.thing(name, position, yaw, pitch, reach=14):
        m.box((0, -0.21, 0), (0.32, 0.42, 0.012), "white")
        with m.at((0, 0, 0.009)):
            for line in range(5):
                stroke(m, [(-0.11, 0.13 - line * 0.06), (m.random.uniform(0.02, 0.12), 0.135 - line * 0.06)], "navy", 0.012)


def push_button(m, name, position, yaw, post=False):
    """A big button that looks along +z. With `post` it stands on one that reaches down 1.5 m, and meets the eye."""
    with m.thing(name, position, yaw, kind="ButtonOnPost" if post else "Button", reach=22):
        m.box((0, -0.2, 0), (0.34, 0.4, 0.14), "mustard", bevel=0.03)
        m.cylinder((0, 0, 0.06), 0.1, 0.07, "orange", pitch=90, sides=8, bevel=0.02)
        if post:
            m.box((0, -1.5, 0), (0.08, 1.32, 0.08), "iron", skip="-y +y")


def lift(m, room, name, x, z, size=2.0, has_rail=False):
    """A piston whose top lies in the floor. It is solid all the way down, so nobody gets under it. The rail is on its west side."""
    half = size / 2
    # The well belongs to the room. A lowered piston, whose middle lies in it, would otherwise not be drawn.
    m.cell(room.name, (x - half, x + half), (-4, -0.1), (z - half, z + half))
    with m.thing(name, (x, 0, z)):
        m.box((0, -0.25, 0), (size, 0.31, size), "mustard", bevel=0.04)
        m.floor((0.3 - half, half - 0.3), 0.066, (0.3 - half, half - 0.3), "iron")
        # Stripes and arrows, or its top would pass for a piece of the floor.
        for turn in (0, 90, 180, 270):
            with m.at(yaw=turn):
                for stripe in range(5):
                    x = 0.14 - half + stripe * 0.38
                    m.face([(x, 0.064, half - 0.02), (x + 0.17, 0.064, half - 0.02), (x + 0.33, 0.064, half - 0.28),
                            (x + 0.16, 0.064, half - 0.28)], "ink", (0, 1, 0))
        for way in (-1, 1):
            m.face([(-0.36, 0.07, way * 0.1), (0.36, 0.07, way * 0.1), (0, 0.07, way * 0.52)], "glow:amber", (0, 1, 0))
        m.box((0, -3.7, 0), (size - 0.12, 3.45, size - 0.12), "verdigris", bevel=0.2, skip="-y +y")
        for y in (-1.1, -2.2, -3.3):
            m.box((0, y, 0), (size - 0.04, 0.16, size - 0.04), "copper")
        m.solid((-half, half), (-3.7, 0.06), (-half, half), "Metal")
        if has_rail:
            balustrade(m, (0.06 - half, 0.06, 0.05 - half), (0.06 - half, 0.06, half - 0.05))


def grating(m, x, z):
    """A channel in the floor, under bars."""
    m.floor(x, 0.008, z, "ink")
    m.floor(x, 0.016, z, "water:teal")
    runs_east = x[1] - x[0] > z[1] - z[0]
    length, width = (x, z) if runs_east else (z, x)
    bars = [((length[0] + i * 0.3, length[0] + i * 0.3 + 0.07), width) for i in range(int((length[1] - length[0]) / 0.3) + 1)]
    with m.fineness(1.5):
        for a, b in [*bars, (length, (width[0] - 0.12, width[0])), (length, (width[1], width[1] + 0.12))]:
            m.floor(*((a, 0.03, b) if runs_east else (b, 0.03, a)), "iron")


def pool(m, x, z, radius, paint="blue"):
    """A puddle that mirrors what shines above it, in stones that are wet all round."""
    waves = [(lobes, m.random.uniform(0, math.tau)) for lobes in (2, 3, 5)]
    turns = [i * math.tau / 20 for i in range(20)]
    reaches = [radius * (0.85 + sum(0.3 / lobes * math.sin(lobes * turn + phase) for lobes, phase in waves)) for turn in turns]
    for y, share, finish in ((0.006, 1.16, "glass:ink"), (0.008, 1.07, "glass:ink"), (0.014, 1, f"water:{paint}")):
        m.prism((x, y, z), [(share * r * math.sin(turn), share * r * math.cos(turn)) for r, turn in zip(reaches, turns)], 0, finish,
                pitch=-90)


def balustrade(m, start, end, height=1.0, nav=0, is_solid=True):
    """Green copper, thin enough to look through. Where there is floor on both sides of it, agents must know it (`nav=1`)."""
    start, end, up = Vector(start), Vector(end), Vector((0, height, 0))
    count = max(1, round((end - start).length / 1.15))
    with m.fineness(2.4):
        for post in range(count + 1):
            m.box(start.lerp(end, post / count), (0.05, height, 0.05), "verdigris", skip="-y +y")
        m.pipe([start + up, end + up], 0.04, "verdigris", 4)
        m.pipe([start + up * 0.45, end + up * 0.45], 0.018, "verdigris", 3)
    if not is_solid:
        return
    way = end - start
    with m.at(start, math.degrees(math.atan2(way.x, way.z)), -math.degrees(math.atan2(way.y, way.xz.length))):
        m.solid((-0.06, 0.06), (0, height * way.xz.length / way.length), (0, way.length), "Metal", nav=nav, layer="Ignore Raycast")


def valve_panel(m, name, position, yaw, words):
    """A pedestal with a bare square shaft, on which a wheel is missing."""
    with m.at(position, yaw):
        with m.thing(name):
            m.box((0, 0, 0), (0.8, 1.65, 0.4), "mustard", bevel=0.06, taper=(1.15, 1))
            m.cylinder((0, 1.05, 0.18), 0.3, 0.04, "coal", pitch=90, sides=12)
            m.box((0, 1.05, 0.2), (0.09, 0.14, 0.09), "silver", pitch=90)
            m.text((0, 1.48, 0.21), words, 0.17, "ink")
            m.ring((0, 1.05, 0.22), 0.24, 0.012, "bone", 12, 3, pitch=90)
        m.point(f"{name}Socket", (0, 1.05, 0.34))
        m.solid((-0.36, 0.36), (0, 1.6), (-0.2, 0.1), "Metal", nav=0)
        m.glow((0, 1.8, 0.9), "amber", 4, 1.2)


def turret(m, name, position, yaw, dress):
    """A refrigerated hair dryer on a stand. `dress` gives its head a character."""
    with m.at(position, yaw):
        with m.thing(name):
            m.lathe((0, 0, 0), [(0.6, 0), (0.55, 0.18), (0.2, 0.75), (0.3, 1.0), (0.12, 1.2), (0.1, 1.45)],
                    ["iron", "white", "sky", "white", "silver"], 10)
        with m.thing(f"{name}Head", (0, 1.6, 0)):
            m.ball((0, 0, 0), (0.38, 0.34, 0.42), "white", 10)
            m.lathe((0, -0.06, 0.25), [(0.17, 0), (0.11, 0.45), (0.17, 0.62), (0.12, 0.62), (0, 0.45)],
                    ["silver", "sky", "white", "glow:ice"], 8, pitch=90)
            for side in (-1, 1):
                m.ball((side * 0.16, 0.14, 0.32), (0.08, 0.05, 0.05), "glow:red", 6, roll=side * 20)
            dress(m)
        m.solid((-0.3, 0.3), (0, 0.9), (-0.3, 0.3), "Metal", nav=0)


def turret_switch(m, name, position, yaw):
    """A desk with a plunger, two lamps and a screen."""
    with m.at(position, yaw):
        m.box((0, 0, 0), (0.8, 0.95, 0.45), "teal", bevel=0.05, taper=1.1, solid="Metal")
        m.box((0, 0.95, -0.16), (0.8, 0.62, 0.14), "teal", bevel=0.04)
        with m.thing(f"{name}Button", (0, 1.0, 0.06), reach=22):
            m.lathe((0, -0.15, 0), [(0.06, 0), (0.06, 0.2), (0.19, 0.2), (0.16, 0.3), (0, 0.33)], ["silver", "orange", "orange", "orange"],
                    10)
        with m.thing(f"{name}Lamps", (0, 1.62, -0.16), reach=22):
            for side in (-1, 1):
                m.ball((side * 0.26, 0, 0), 0.08, "glow:white", 6)
        with m.thing(f"{name}Monitor", (0, 1.36, -0.08), reach=22):
            for turn in (0, 60, 120):
                card(m, at(0, 0), 0.035, 0.3, "glow:white", roll=turn)
        disc(m, at(0, -0.085, y=1.36), (0.3, 0.19), "ink")
        m.glow((0, 1.7, 0.7), "amber", 4, 1.3)


def watcher(m, name, position, yaw, sees):
    """A security camera on a wall, and the ranges (x, y, z) of the room that it watches."""
    m.zone(name, *sees)
    with m.at(position, yaw):
        m.pipe([(0, 0.3, 0), (0, 0.35, 0.35), (0, 0.1, 0.4)], 0.035, "iron", 4)
        with m.thing(name, (0, 0, 0.4), pitch=32):
            m.box((0, -0.13, 0.05), (0.3, 0.26, 0.6), "bone", bevel=0.05)
            m.cylinder((0, 0, 0.33), 0.11, 0.12, "ink", pitch=90, sides=8)
            with m.thing(f"{name}Light", (0, 0, 0.44)):
                m.ball((0, 0, 0), 0.07, "glow:white", 6)
