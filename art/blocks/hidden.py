"""Takes away what nobody can see: where boxes stand in, on or against each other."""
import math

from mathutils import Vector
from mathutils.bvhtree import BVHTree

from lib.paint import casts_shade

TOUCHING, GAP = 0.025, 0.09
# A rug or a strip of tape doesn't hide all of what it lies on.
THIN = 0.06
# The back of a sheet of card is no neighbour of its front.
THINNEST = 0.004
OFF_EDGE, SPACING = 0.12, 0.3


def remove_hidden(nodes):
    drawn = [node for node in nodes if node.mesh and node.mesh.surfaces]
    scenery = tree_of([(node.mesh, node.matrix) for node in drawn if "moving" not in node.extras])
    for node in {node.mesh: node for node in drawn}.values():
        is_alone = node.mesh.shared or "moving" in node.extras
        _thin_out(node.mesh, tree_of([(node.mesh, None)]) if is_alone else scenery)


def tree_of(placed):
    points, triangles = [], []
    for mesh, matrix in placed:
        for material, surface in mesh.surfaces.items():
            if casts_shade(material):
                first = len(points)
                points += [matrix @ Vector(point) if matrix else Vector(point) for point in surface.positions]
                triangles += [tuple(corner + first for corner in corners) for corners in surface.triangles]
    return BVHTree.FromPolygons(points, triangles)


def _thin_out(mesh, tree):
    for surface in mesh.surfaces.values():
        seen = [corners for corners in surface.triangles if not _is_hidden(surface, corners, tree)]
        if len(seen) < len(surface.triangles):
            surface.keep(seen)


def _is_hidden(surface, corners, tree):
    a, b, c = (Vector(surface.positions[corner]) for corner in corners)
    facing = (b - a).cross(c - a).normalized()
    if facing.dot(Vector(surface.normals[corners[0]])) < 0:
        facing.negate()
    return all(_is_covered(point, facing, tree) for point in _spots(a, b, c))


def _spots(a, b, c):
    """Points all over a triangle, so close that nothing large shows between them."""
    middle = (a + b + c) / 3
    a, b, c = (corner.lerp(middle, OFF_EDGE) for corner in (a, b, c))
    steps = max(2, math.ceil(max((a - b).length, (b - c).length, (c - a).length) / SPACING))
    yield from (a + (b - a) * (i / steps) + (c - a) * (j / steps) for i in range(steps + 1) for j in range(steps + 1 - i))


def _is_covered(point, facing, tree):
    if any(normal.dot(facing) < -0.99 and (near - point).dot(facing) > -THINNEST
           for near, normal, _, _ in tree.find_nearest_range(point, TOUCHING)):
        return True
    _, normal, _, _ = tree.ray_cast(point + facing * TOUCHING / 4, facing, GAP)
    if normal is not None and normal.dot(facing) < -0.9:
        return True
    _, normal, _, _ = tree.ray_cast(point + facing * THIN, facing)
    return normal is not None and normal.dot(facing) > 0.01
