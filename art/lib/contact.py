"""The shade where furniture meets a floor. It follows from the collision boxes, so it is smooth where rays would be grainy."""
import numpy as np
from mathutils import Vector

SPREAD = 0.42
DEPTH = 0.86
TALLEST_FURNITURE = 2.45
HIGHEST_FOOT = 0.25
SHORTEST_EDGE = 0.3
TOLERANCE = 0.16
PASSES = 4


class Footprints:
    def __init__(self, nodes):
        # What can be seen through, a railing for example, throws no shade.
        boxes = [np.array(node.matrix) for node in nodes
                 if node.name.startswith("Col_") and "of" not in node.extras and node.extras.get("layer") != "Ignore Raycast"]
        self.boxes = [box for box in boxes if 0.1 < box[1, 1] * 2 < TALLEST_FURNITURE and abs(box[1, 0]) + abs(box[1, 2]) < 0.01]

    def shade(self, points):
        """0 on open floor and 1 under furniture, for points that look upwards."""
        shade = np.zeros(len(points))
        for box in self.boxes:
            lift = box[1, 3] - box[1, 1] - points[:, 1]
            near = np.flatnonzero((-0.06 < lift) & (lift < HIGHEST_FOOT))
            if len(near):
                axes = box[::2, :3:2]
                halves = np.linalg.norm(axes, axis=0)
                outside = np.abs((points[near, ::2] - box[::2, 3]) @ (axes / halves)) - halves
                share = np.clip(1 - np.linalg.norm(np.maximum(outside, 0), axis=1) / SPREAD, 0, 1)
                shade[near] = np.maximum(shade[near], share * share * (3 - 2 * share))
        return shade

    def light(self, surface):
        """The share of its light that each vertex keeps."""
        return 1 - DEPTH * self.shade(np.array(surface.positions)) * _looks_up(surface)

    def refine(self, surface):
        """Halves a floor's edges wherever their ends would miss the shade between them."""
        for _ in range(PASSES):
            points, is_floor = np.array(surface.positions), _looks_up(surface)
            edges = sorted({edge for corners in surface.triangles if is_floor[list(corners)].all() for edge in _edges(corners)})
            if not edges:
                return
            a, b = (points[list(ends)] for ends in zip(*edges))
            shades = [self.shade(a + (b - a) * step / 4) for step in range(5)]
            error = np.max([np.abs(shades[step] - shades[0] - (shades[4] - shades[0]) * step / 4) for step in (1, 2, 3)], axis=0)
            is_cut = (error > TOLERANCE) & (np.linalg.norm(b - a, axis=1) > SHORTEST_EDGE)
            middles = {edge: surface.add_between(*edge) for edge, cut in zip(edges, is_cut) if cut}
            surface.triangles = [piece for corners in surface.triangles for piece in _split(corners, middles, surface.positions)]


def _looks_up(surface):
    return np.array(surface.normals)[:, 1] > 0.98


def _edges(corners):
    return [tuple(sorted((corners[i], corners[(i + 1) % 3]))) for i in range(3)]


def _split(corners, middles, positions):
    """Cuts the longest marked edge first, which keeps the pieces plump."""
    marked = [((Vector(positions[a]) - Vector(positions[b])).length, i, middles[a, b])
              for i, (a, b) in enumerate(_edges(corners)) if (a, b) in middles]
    if not marked:
        return [corners]
    _, i, middle = max(marked)
    a, b, c = (corners[(i + step) % 3] for step in range(3))
    return [*_split((a, middle, c), middles, positions), *_split((middle, b, c), middles, positions)]
