"""The eight things that a town is dressed with. They are drawn in flat paints, and with few triangles."""
from itertools import pairwise
from math import ceil, cos, sin, tau

from mathutils import Vector

from lib.model import Model
from town.houses import disc

from .places import UP, length_of

# An eave's beam is round, and what hangs from it hangs in front of it.
RIM = 0.2


class Ornaments(Model):
    @property
    def count(self):
        """The triangles of the current element."""
        return self._pen.node.mesh.triangle_count

    def fill(self, most, places, draw):
        """Draws at one place after the other, as long as the element keeps to `most` triangles."""
        dearest = 0
        for place in places:
            before = self.count
            if before + dearest > most:
                return
            draw(place)
            dearest = max(dearest, self.count - before)

    def within(self, frame):
        return self._using(frame=self._pen.frame @ frame)

    # 1
    def string(self, points, hang=None, every=0.9, sag=0.4, rope="coal"):
        """A cord between high points. `hang(point, number)` draws what hangs from it."""
        number = 0
        for start, end in pairwise(map(Vector, points)):
            length = (end - start).length
            line = [start.lerp(end, i / 6) - UP * sag * 4 * i / 6 * (1 - i / 6) for i in range(7)]
            for near, far in pairwise(line):
                self.face([near, far, far - UP * 0.035, near - UP * 0.035], rope)
            count = max(1, round(length / every))
            for i in range(count) if hang else ():
                share = (i + 0.5) / count
                hang(start.lerp(end, share) - UP * sag * 4 * share * (1 - share), number)
                number += 1

    # 2
    def fringe(self, spot, paint, every, drop, shape="icicle", band=0.2, out=RIM):
        """A band along an edge with something below it: icicles, drips, scallops or flags. Paints take turns."""
        paints = paint if isinstance(paint, tuple) else (paint,)
        # Below a small gable hangs a sign.
        number, drop = 0, drop * min(1, length_of(spot) / 9)
        for near, far in pairwise(point + spot.facing * out for point in spot.points):
            count = max(1, ceil((far - near).length / every - 0.2))
            if band:
                self.face([near + UP * band, far + UP * band, far - UP * 0.06, near - UP * 0.06], paints[0], spot.facing)
            for i in range(count):
                left, right = near.lerp(far, i / count), near.lerp(far, (i + 1) / count)
                low = drop * self.random.uniform(0.45, 1) if shape in ("icicle", "drip") else drop
                middle = left.lerp(right, self.random.uniform(0.35, 0.65) if shape == "icicle" else 0.5)
                outline = {"icicle": [(0.12, 0), (0.88, 0)], "flag": [(0.04, 0), (0.96, 0)],
                           "drip": [(0, 0), (1, 0), (0.84, 0.65), (0.5, 1), (0.16, 0.65)],
                           "scallop": [(0, 0), (1, 0), (1, 0.6), (0.72, 1), (0.28, 1), (0, 0.6)]}[shape]
                points = [left.lerp(right, along) - UP * (low * down + 0.05) for along, down in outline]
                self.face([*points, middle - UP * low] if len(points) == 2 else points, paints[number % len(paints)],
                          spot.facing)
                number += 1

    # 3
    def cap(self, top, radius, height, paint, sides=6, **pose):
        """A pointed hat for a post, a lamp or a pole."""
        self.lathe(top, [(radius, 0), (radius * 0.55, height * 0.7), (0, height)], paint, sides, **pose)

    # 4
    def panel(self, outline, paint, out=0.04, middle=(0, 0), **pose):
        """Something flat on the wall whose frame we are in."""
        self.prism((*middle, out), outline, 0, paint, **pose)

    # 5
    def notice(self, quarter, words, board="oak", ink="cream", size=0.17):
        """What the figure has to say, at its feet."""
        out, down = quarter.sign
        with self.at((0, -down, out)):
            self.board(words, board, ink, size)

    def board(self, words, board="oak", ink="cream", size=0.2, roll=-3, margin=0.1):
        """Words on a plank, in whose middle we are."""
        lines = words.split("\n")
        width, height = max(map(len, lines)) * size * 0.6 + 2 * margin, len(lines) * size * 1.05 + 2 * margin
        with self.at(roll=roll):
            self.box((0, -height / 2, 0), (width, height, 0.07), board, skip="-y")
            self.text((0, -size * 0.04, 0.045), words, size, ink)

    # 6
    def heap(self, foot, radius, height, paint, sides=6, **pose):
        self.lathe(foot, [(radius, -0.03), (radius * 0.7, height * 0.65), (0, height)], paint, sides, **pose)

    # 7
    def bead(self, middle, radius, paint, sides=5, **pose):
        """The cheapest ball."""
        self.lathe(middle, [(0, -1), (0.87, -0.45), (0.87, 0.45), (0, 1)] if sides > 5 else [(0, -1), (1, 0), (0, 1)], paint, sides,
                   scale=radius, **pose)

    # 8
    def hat(self, quarter, scale=1.0, **pose):
        """What a figure has of its quarter's owner. We are on top of its head, which is about 0.5 m wide."""
        with self.at(scale=scale, **pose):
            HATS[quarter](self)


def bite(radius, teeth=7):
    """The outline of a mouthful, with a dent for each tooth."""
    return [(x * r, y * r) for (x, y), r in zip(disc(radius, teeth * 3), (0.84, 1, 1) * teeth)]


def _brimmed(brim, crown, height, paint, band=None):
    def draw(m):
        m.lathe((0, 0, 0), [(brim, 0), (brim * 0.98, 0.04), (crown, 0.05), (crown, 0.14), (crown * 0.92, height), (0, height + 0.02)],
                [paint, paint, band or paint, paint, paint], 7)
    return draw


def _bucket(m):
    m.lathe((0, -0.12, 0), [(0.33, 0), (0.26, 0.42), (0, 0.4)], ["steel", "silver"], 7, roll=9)


def _cap(m):
    m.lathe((0, -0.04, 0), [(0.27, 0), (0.24, 0.14), (0, 0.24)], "leaf", 7)
    m.face([(-0.22, 0, 0.14), (0.22, 0, 0.14), (0.16, -0.03, 0.5), (-0.16, -0.03, 0.5)], "gold")


def _funnel(m):
    m.lathe((0, -0.05, 0), [(0.33, 0), (0.07, 0.28), (0.05, 0.55)], "copper", 7, roll=-8)


def _nest(m):
    m.lathe((0, -0.05, 0), [(0.2, 0), (0.36, 0.14), (0.25, 0.16), (0, 0.08)], ["walnut", "oak", "walnut"], 7)
    for x in (-0.09, 0.1):
        m.bead((x, 0.2, 0.02), (0.09, 0.12, 0.09), "ice")


def _ribbon(m):
    for side in (-1, 1):
        m.prism((0, 0.06, 0.05), [(0, 0.04), (side * 0.34, 0.2), (side * 0.3, -0.1), (0, -0.04)], 0.06, "plum")
    m.bead((0, 0.07, 0.07), 0.08, "pink")


def _chef(m):
    m.lathe((0, -0.04, 0), [(0.2, 0), (0.2, 0.22), (0.32, 0.38), (0.24, 0.52), (0, 0.54)], "white", 7)


def _helmet(m):
    m.lathe((0, -0.04, 0), [(0.34, 0), (0.26, 0.06), (0.23, 0.28), (0, 0.42)], "navy", 7)
    m.prism((0, 0.16, 0.26), [(0.09 * r * sin(tau * i / 10), 0.09 * r * cos(tau * i / 10)) for i, r in enumerate((1, 0.45) * 5)], 0, "gold")


HATS = {
    "Neighbor": _bucket, "BoyHome": _cap, "Piter": _brimmed(0.5, 0.24, 0.26, "sand", "rust"), "Agata": _funnel,
    "Shop": _brimmed(0.36, 0.24, 0.28, "forest", "gold"), "PetShop": _nest, "Bank": _brimmed(0.36, 0.22, 0.5, "ink", "gold"),
    "Mary": _ribbon, "ServiceStation": _brimmed(0.31, 0.26, 0.24, "orange", "lemon"), "Cafe": _chef, "PoliceStation": _helmet,
}
