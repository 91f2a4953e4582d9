"""The shapes that small things need, on top of those of a level. Items are drawn in centimetres."""
import math

from mathutils import Vector

from lib.shapes import Shapes

from .outlines import LEAF, placed

PRINT_LAYER = 0.05
SMOOTH_CORNER = math.radians(50)


class Kit(Shapes):
    def cube(self, middle, size, paint, bevel=None, taper=1.0, **pose):
        """A box about its middle, with soft edges unless `bevel` is 0."""
        with self.at(middle, **pose):
            self.box((0, -size[1] / 2, 0), size, paint, bevel=min(size) * 0.18 if bevel is None else bevel, taper=taper)

    def rod(self, start, end, radius, paint, sides=8):
        self.pipe([start, end], radius, paint, sides)

    def barrel(self, start, profile, paint, sides=12, **options):
        """A lathe along +z."""
        self.lathe(start, profile, paint, sides, pitch=90, **options)

    def hose(self, path, radius, paint, sides=6, steps=3):
        """A tube that curves through its points. `radius` may be a list, one for each point."""
        radii = radius if isinstance(radius, list) else [radius] * len(path)
        knots = [Vector((*point, size)) for point, size in zip(path, radii)]
        padded = [knots[0], *knots, knots[-1]]
        curve = [(2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2 + (3 * b - a - 3 * c + d) * t ** 3) / 2
                 for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]) for t in (i / steps for i in range(steps))]
        self.pipe([knot.xyz for knot in (*curve, knots[-1])], [knot.w for knot in (*curve, knots[-1])], paint, sides)

    def coil(self, foot, radius, height, turns, wire, paint, **pose):
        count = turns * 8
        with self.at(foot, **pose):
            self.pipe([(radius * math.sin(i * math.tau / 8), height * i / count, radius * math.cos(i * math.tau / 8))
                       for i in range(count + 1)], wire, paint, 4)

    def hoop(self, middle, radius, thickness, paint, segments=14, sides=6, **pose):
        """A ring that faces +z."""
        with self.at(middle, **pose):
            self.ring((0, 0, 0), radius, thickness, paint, segments, sides, pitch=90)

    def plate(self, middle, outline, depth, paint, bevel=None, edge=None, **pose):
        """A prism with a rounded rim, which takes `bevel` off its faces."""
        corners = [Vector(corner) for corner in outline]
        if sum(a.cross(b) for a, b in zip(corners, corners[1:] + corners[:1])) < 0:
            corners.reverse()
        bevel = depth * 0.3 if bevel is None else bevel
        outs = [Vector((b.y - a.y, a.x - b.x)).normalized() for a, b in zip(corners, corners[1:] + corners[:1])]
        mitres = [(outs[i - 1] + outs[i]) / max(0.6, 1 + outs[i - 1].dot(outs[i])) for i in range(len(outs))]
        # Each level of the rim: how far it is set in, its z, and whether it looks along z.
        straight = max(0, depth / 2 - bevel)
        levels = [(bevel, -depth / 2, -1), *((0, z, 0) for z in sorted({-straight, straight})), (bevel, depth / 2, 1)]

        def end(corner, side, level):
            inset, z, along = level
            out = mitres[corner].normalized() if outs[corner - 1].angle(outs[corner], 0) < SMOOTH_CORNER else outs[side]
            return (*(corners[corner] - mitres[corner] * inset), z), Vector((0, 0, along) if along else (*out, 0))

        with self.at(middle, **pose):
            for z, turn in ((depth / 2, 1), (-depth / 2, -1)):
                self.prism((0, 0, z), [(corner - mitre * bevel)[:] for corner, mitre in zip(corners, mitres)], 0, paint, scale=(1, 1, turn))
            for side in range(len(corners)):
                following = (side + 1) % len(corners)
                for low, high in zip(levels, levels[1:]):
                    points, normals = zip(end(side, side, low), end(following, side, low), end(following, side, high),
                                          end(side, side, high))
                    self.face(points, edge or paint, sum(normals, Vector()), normals)

    def mark(self, outline, paint, layer=1):
        """Prints a figure on the plane z = 0; higher layers cover lower ones."""
        self.prism((0, 0, layer * PRINT_LAYER), outline, 0, paint)

    def words(self, x, y, words, size, paint, layer=2):
        self.text((x, y, layer * PRINT_LAYER), words, size, paint)

    def leaf(self, foot, length, paint, **pose):
        self.plate(foot, placed(LEAF, 0, 0, length), length * 0.07, paint, bevel=length * 0.07, **pose)

    def shard(self, foot, radius, length, paint, **pose):
        self.lathe(foot, [(0, 0), (radius * 0.7, 0), (radius, length * 0.68), (0, length)], paint, 5, smooth=False, **pose)

    def eyes(self, middle, apart, radius):
        """A pair that looks along +z."""
        for side in (-1, 1):
            with self.at(middle), self.at((side * apart / 2, 0, 0), yaw=side * 20):
                self.ball((0, 0, 0), radius, "white")
                self.ball((0, 0, radius * 0.72), (radius * 0.55, radius * 0.6, radius * 0.4), "ink", 6)

    def both_faces(self, depth, middle=(0, 0, 0), yaw=0):
        """Loops over the front and the back of something `depth` thick: z = 0 is its surface."""
        for turn in (0, 180):
            with self.at(middle, yaw + turn), self.at((0, 0, depth / 2)):
                yield turn

    def both_sides(self):
        """Loops twice, the second time with x mirrored."""
        for side in (1, -1):
            with self.at(scale=(side, 1, 1)):
                yield side

    def around(self, count, middle=(0, 0, 0), start=0, axis="yaw"):
        """Loops over even turns: about y, or with "roll" about z."""
        for index in range(count):
            with self.at(middle, **{axis: start + index * 360 / count}):
                yield index

    def in_profile(self):
        """A frame for side views: an outline's x runs forward."""
        return self.at(yaw=-90)
