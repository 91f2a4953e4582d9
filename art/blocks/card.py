"""The same scripts that draw the town, with square shapes: everything is made of card."""
import math
from dataclasses import replace
from functools import cache
from itertools import chain, pairwise, repeat

from mathutils import Matrix, Vector, geometry

from lib import paint as paints
from lib import palette
from lib.building import Building
from lib.mesh import Mesh, Node, placement
from lib.model import Model
from lib.shapes import Shapes

from .hanging import THICK, sticks
from .hidden import THINNEST, remove_hidden
from .quilt import behind_window
from .stack import SQUARED, STEP, layers

# How much of the bare card is seen through the paint. What was written covers it.
BARE, WRITTEN = 0.3, ("ink", "white")
# The darkest paints cover better, or light writing on them would be hard to read.
COVER = 4
STILL_FLAT = ("glow", "glass", "view")
# At both ends of a round shape, this paint stands for a hole through it.
HOLE = "ink"
# Degrees: smaller tilts are crookedness, and larger ones are meant.
CROOKED = 25
# Boxes stand square where a thing is turned so little. What lies on them must, too, or it would sink into them.
ASKEW = 4.1
# Metres. What is thinner than a string bends as the level's own does, and rounder shapes than `WIDE` take three boxes.
STRING, SHORTEST_STRING = 0.035, 0.3
# A beam that is thinner is tilted as it is, and no stair of boxes.
LATH = 0.2
LONGEST_BLADE, WIDE, FINEST = 0.6, 0.9, 3
# So much longer than wide, a body keeps its length, or its nose and tail would come off.
LONG = 3
# Metres. A kerb is a strip of tape: its shaded side would look like a gap in the paving.
KERB, TAPE = (0.05, 4), 0.012
# Nobody has the patience to cut anything smaller, unless it is a light.
SMALLEST = 0.16
# No two parcels are equally large, or faces that lie in each other would flicker. What stands still only grows: between smaller parcels
# one would see through.
UNEVEN = 0.0024


class Rehearsal(Model):
    """Notes which dice the level's own shapes roll, so that what stands at random stands in the same places again."""

    def __init__(self):
        self.seeds = []
        super().__init__()

    def dice(self, name):
        self.seeds.append(name)
        return super().dice(name)


class CardModel(Model):
    def __init__(self, seeds):
        self._seeds = chain(seeds, repeat(""))
        self._boxes = 0
        super().__init__()

    def dice(self, name):
        return super().dice(next(self._seeds))

    def paint(self, paint):
        return _painted_card(paint)

    def face(self, points, paint, toward=None, normals=None):
        if toward is not None:
            super().face(points, paint, toward, normals)
            return
        points = [Vector(point) for point in points]
        facing = geometry.normal(points)
        if facing.y < -0.5:
            # Flowers are looked at from above.
            facing.negate()
        # A blade of paper grass has one side: there are enough that stand the other way.
        is_blade = max((point - points[0]).length for point in points) * self._unit() < LONGEST_BLADE
        for side in (facing,) if is_blade else (facing, -facing):
            super().face([point + side * (THINNEST / self._unit()) for point in points], paint, side)

    def at(self, position=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1):
        return super().at(position, _straight(yaw, ASKEW), _straight(pitch), _straight(roll), scale)

    def text(self, middle, words, size, paint, **pose):
        """Felt pen covers the card."""
        super().text(middle, words, size, paint if ":" in paint else f"cloth:{paint}", **pose)

    def fineness(self, grid):
        return super().fineness(max(grid, FINEST))

    def group(self, name, grid=1.5, daylight=1.0, fill=(0, 0, 0), **extras):
        return super().group(name, max(grid, FINEST), daylight, fill, **extras)

    def redrawn(self, name):
        """Empties a thing; what is drawn inside takes its place."""
        node = self.nodes[name]
        node.mesh.surfaces.clear()
        return self._using(node=node, frame=node.matrix, to_mesh=node.matrix.inverted())

    def around(self, yaw):
        """What was round has four sides now."""
        return super().around(round(yaw / 90) * 90)

    def bent(self, bend):
        return self._using()

    def backdrop(self, draw, width, height):
        # Drawn in vain, too, so that all later dice fall alike.
        with self._using(node=Node("", Matrix(), {}, Mesh(""))):
            draw(self, width, height)
        behind_window(self, width, height)

    def instance(self, draw, position, yaw=0, pitch=0, roll=0, scale=1, args=(), fill=(0, 0, 0)):
        super().instance(draw, position, round(yaw / 90) * 90 if draw.__name__ != "fence_panel" else yaw, 0, 0, scale, args, fill)

    def box(self, foot, size, paint, bevel=0.0, crooked=0.0, taper=1.0, lean=(0, 0), yaw=0, pitch=0, roll=0, skip="", solid=None):
        self._roll_in_vain(crooked)
        if solid:
            with self.at(foot, yaw, pitch, roll):
                self.solid((-size[0] / 2, size[0] / 2), (0, size[1]), (-size[2] / 2, size[2] / 2), solid)
        if "-y" in skip and size[1] < KERB[0] and max(size) > KERB[1]:
            size, skip = (size[0], TAPE, size[2]), "-x +x -y -z +z"
        taper = taper if isinstance(taper, tuple) else (taper, taper)
        frame = self._pen.frame @ placement(foot, yaw, pitch, roll)
        steps = min(5, max(2, round(size[1] / STEP))) if min(taper) < 0.55 and size[1] > 0.3 else 1
        for step in range(steps):
            share = (step + 0.5) / steps
            width, depth = (size[axis] * (1 + (taper[axis // 2] - 1) * share) for axis in (0, 2))
            middle = Vector((lean[0] * share, size[1] * share, lean[1] * share))
            self._cuboid(frame, middle, (width, size[1] / steps, depth), paint, skip)

    def beam(self, start, end, thickness, paint, **options):
        self._roll_in_vain(options.get("crooked"))
        width, depth = thickness if isinstance(thickness, tuple) else (thickness, thickness)
        if max(width, depth) * self._unit() < LATH:
            way = Vector(end) - Vector(start)
            Shapes.box(self.flat, start, (width, way.length, depth), paint, yaw=math.degrees(math.atan2(way.x, way.z)),
                       pitch=math.degrees(math.atan2(way.xz.length, way.y)), skip=options.get("skip", ""))
        else:
            thin, thick = sorted((width, depth))
            self._run(Vector(start), Vector(end), thin if thin > 0.4 * thick else thick * 0.6, paint)

    def pipe(self, path, radius, paint, sides=6, elbow=0.0, closed=False):
        points = [Vector(point) for point in path]
        radii = radius if isinstance(radius, list) else [radius] * len(points)
        if max(radii) * self._unit() < STRING:
            if sum((b - a).length for a, b in pairwise(points)) * self._unit() > SHORTEST_STRING:
                super().pipe(path, radius, paint, 3, 0, closed)
            return
        for (start, near), (end, far) in pairwise(zip(points, radii)):
            self._run(start, end, (near + far) * SQUARED, paint)

    def lathe(self, foot, profile, paint, sides=10, smooth=True, yaw=0, pitch=0, roll=0, scale=1, solid=None):
        paint = paint if isinstance(paint, list) else [paint] * (len(profile) - 1)
        size = scale if isinstance(scale, tuple) else (scale,) * 3
        stack = layers([(radius, height * size[1]) for radius, height in profile], paint)
        if not stack:
            with self.at(foot, yaw, pitch, roll, scale):
                Shapes.lathe(self.flat, (0, 0, 0), [(radius * 1.25, height) for radius, height in profile], paint, 4, False)
            return
        if solid:
            half = max(radius for radius, _ in profile) * 0.85
            with self.at(foot, yaw, pitch, roll, scale):
                self.solid((-half, half), (min(y for _, y in profile), max(y for _, y in profile)), (-half, half), solid)
        frame = self._pen.frame @ placement(foot, yaw, pitch, roll)
        inner, outer = (paint[end] if profile[end][0] == 0 else None for end in (0, -1))
        widest = max(layer.radius for layer in stack)
        is_tyre = inner == outer == HOLE != stack[0].paint
        if is_tyre:
            inner = outer = None
        for index, layer in enumerate(stack):
            caps = {"-y": inner if index == 0 else None, "+y": outer if index == len(stack) - 1 else None}
            half = layer.radius * SQUARED
            x, z = half * size[0], half * size[2]
            if size[0] > LONG * size[2]:
                x = (layer.radius + widest) / 2 * size[0]
            middle = Vector((0, (layer.bottom + layer.top) / 2, 0))
            self._slab(frame, middle, (x, layer.height, z), layer.paint, caps, is_tyre)

    def rim(self, middle, radius, thickness, paint, segments=12, sides=4):
        """Four strips."""
        half, thick = radius * SQUARED, thickness * SQUARED
        with self.at(middle):
            for side in (-half, half):
                self.block((side - thick, side + thick), (-half - thick, half + thick), (-thick, thick), paint)
                self.block((thick - half, half - thick), (side - thick, side + thick), (-thick, thick), paint)

    def dial(self, radius, paint, corners=10):
        """A square. It shines, or it would look like the card behind it."""
        half = radius * SQUARED
        self.face([(x * half, y * half, 0) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))], paint if ":" in paint else "glow:pebble",
                  (0, 0, 1))

    def roof(self, foot, size, paint, gable=None, trim="bark", overhang=0.5, sag=0.25, flare=0.25, yaw=0, solid=None, pieces=(4, 6)):
        """Steps of half a metre, each with a lid that stands out a little."""
        width, height, length = size
        steps = max(2, round(height / STEP))
        rise, half, lid = height / steps, length / 2, min(0.14, height / steps / 2)
        with self.at(foot, yaw):
            reach, along = width / 2 + overhang * 0.6, (-half - overhang * 0.5, half + overhang * 0.5)
            for step in range(steps):
                outer, inner = (reach * (1 - edge / steps) for edge in (step, step + 1))
                bottom, top = step * rise, (step + 1) * rise
                body = outer - 0.1 if step else width / 2
                self.block((-body, body), (bottom, top), (-half, half), gable or paint, skip="-x +x -y +y")
                for side in (-1, 1):
                    self.block((side * (body - 0.02), side * body), (bottom, top - lid), (-half, half), paint, skip="-y +y -z +z")
                    self.block((side * max(0, inner - 0.15), side * outer), (top - lid, top), along, paint)
            if not gable:
                self.ceiling((-width / 2, width / 2), 0, (-half, half), trim)
            for side in (-1, 1) if solid else ():
                self.ramp((side * width / 2, 0.2, 0), -90 * side, length, height, width / 2, solid=solid, nav=0)

    def ramp(self, foot, yaw, width, rise, run, paint=None, solid="Stone", thickness=0.25, **extras):
        super().ramp(foot, yaw, width, rise, run, None, solid, thickness, **extras)
        if paint:
            count = max(1, round(abs(rise) / 0.25))
            with self.at(foot, yaw):
                for step in range(count):
                    top = (step + 0.5) * rise / count
                    self.block((-width / 2, width / 2), (top - thickness - abs(rise) / count, top),
                               (run * step / count, run * (step + 1) / count), paint, skip="-y")

    def finished(self):
        for node, start, end in sticks(self.nodes.values()):
            with self._using(node=node, frame=Matrix(), to_mesh=Matrix()):
                self.beam(start, end, THICK, "bark")
        remove_hidden(self.nodes.values())
        return super().finished()

    def _roll_in_vain(self, crooked):
        """For the corners that the level's own box would have moved, so that all later dice fall alike."""
        for _ in range(24 if crooked else 0):
            self.random.random()

    def _unit(self):
        return self._pen.frame.to_scale().x

    def _run(self, start, end, thickness, paint):
        """Boxes along the axes from one point to another, like a stair where the way slants."""
        way = end - start
        long, *others = sorted(range(3), key=lambda axis: -abs(way[axis]))
        drift = max(abs(way[axis]) for axis in others)
        steps = 1 if drift < thickness * 1.2 else min(8, math.ceil(drift * self._unit() / STEP) + 1)
        for step in range(steps):
            near, far = start.lerp(end, step / steps), start.lerp(end, (step + 1) / steps)
            low, high = [0, 0, 0], [0, 0, 0]
            for axis in range(3):
                a, b = sorted((near[axis], far[axis]))
                if axis == long:
                    low[axis], high[axis] = a - thickness * 0.25, b + thickness * 0.25
                else:
                    spread = max(thickness, b - a + thickness * 0.4 if steps > 1 else 0)
                    low[axis], high[axis] = (a + b - spread) / 2, (a + b + spread) / 2
            self.block(*zip(low, high), paint)

    def _slab(self, frame, middle, halves, paint, caps, is_tyre=False):
        """A box, or three of them where a circle is so wide that its corners would stick out. A tyre is four, about a hole."""
        x, height, z = halves
        if is_tyre:
            parts = [part for side in (-1, 1)
                     for part in (((side * x * 0.76, 0), (x * 0.24, z)), ((0, side * z * 0.76), (x * 0.53, z * 0.24)))]
        elif max(x, z) * frame.to_scale().x < WIDE:
            parts = [((0, 0), (x, z))]
        else:
            parts = [((0, 0), (x * 0.62, z * 1.13)), ((x * 0.875, 0), (x * 0.255, z * 0.62)), ((-x * 0.875, 0), (x * 0.255, z * 0.62))]
        for (dx, dz), (half_x, half_z) in parts:
            self._cuboid(frame, middle, (half_x * 2, height, half_z * 2), paint, "", caps, Vector((dx, 0, dz)), is_round=True)

    def _cuboid(self, frame, middle, size, paint, skip="", caps=None, offset=Vector(), is_round=False):
        """A box about `middle`, turned upright and square to what it stands on."""
        moves = "moving" in self._pen.node.extras
        if max(size) * frame.to_scale().x < SMALLEST and not moves and not paint.startswith("glow:"):
            return
        caps = {side: cap for side, cap in (caps or {}).items() if cap and cap != paint}
        self._boxes += 1
        size = [length + self._boxes % 4 * (-UNEVEN if moves else UNEVEN) for length in size]
        with self._using(frame=self._squared(frame, middle, is_round)):
            x, y, z = ((offset[axis] - size[axis] / 2, offset[axis] + size[axis] / 2) for axis in range(3))
            Shapes.box(self.flat, (offset.x, y[0], offset.z), size, paint, skip=" ".join([skip, *caps]))
            for side, cap in caps.items():
                (self.floor if side == "+y" else self.ceiling)(x, y[side == "+y"], z, cap)

    @property
    def flat(self):
        """Draws the level's own shapes among these."""
        return _Exact(self)

    def _squared(self, frame, middle, is_round):
        base = self._pen.to_mesh
        local = base @ frame
        place, turn, scale = local.decompose()
        axes = turn.to_matrix()
        up = max(range(3), key=lambda axis: abs(axes.col[axis].y))
        others = [axis for axis in range(3) if axis != up]
        columns = [None] * 3
        columns[up] = Vector((0, math.copysign(1, axes.col[up].y), 0))
        ahead = axes.col[others[0]].copy()
        ahead.y = 0
        if ahead.length < 1e-3:
            return frame
        heading = math.degrees(math.atan2(ahead.x, ahead.z))
        square = round(heading / 90) * 90
        if abs(heading - square) < 12 or is_round and up == 1:
            heading = square
        columns[others[0]] = Vector((math.sin(math.radians(heading)), 0, math.cos(math.radians(heading))))
        sign = 1 if (others[0] - up) % 3 == 1 else -1
        columns[others[1]] = columns[up].cross(columns[others[0]]) * sign
        squared = Matrix(columns).transposed().to_4x4() @ Matrix.Diagonal((*scale, 1))
        centre = local @ middle
        return base.inverted() @ (Matrix.Translation(centre) @ squared)


class _Exact:
    """The level's own shapes, drawn into the card model as they are."""

    def __init__(self, model):
        self._model = model

    def __getattr__(self, name):
        return getattr(self._model, name)

    def at(self, position=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1):
        return Building.at(self._model, position, yaw, pitch, roll, scale)

    def _hexahedron(self, *shape):
        Shapes._hexahedron(self._model, *shape)


def _straight(angle, least=CROOKED):
    square = round(angle / 90) * 90
    return square if abs(angle - square) < least else angle


@cache
def _painted_card(paint):
    material, _, name = paint.rpartition(":")
    if material == "cloth":
        return paints.parse(name)
    if material in STILL_FLAT:
        return paints.parse(paint)
    card, kraft = paints.parse(f"card:{name}"), palette.linear("pine")
    bare = 0 if name in WRITTEN else min(BARE, COVER * max(card.tint[:3]))
    tint = tuple(a + (b - a) * bare for a, b in zip(card.tint, kraft))
    return replace(card, colour=tint, tint=tint, upright=material == "boards")
