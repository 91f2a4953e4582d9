"""Takes away what nobody can see: where boxes stand in, on or against each other."""
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from lib.paint import casts_shade

TOUCHING = 0.025
# A rug or a strip of tape doesn't hide all of what it lies on.
THIN = 0.06
SIGHT = 30
# The back of a sheet of card is no neighbour of its front.
THINNEST = 0.001
OFF_EDGE = 0.12


def remove_hidden(nodes):
    drawn = [node for node in nodes if node.mesh and node.mesh.surfaces]
    still = [node for node in drawn if "moving" not in node.extras]
    tree = _tree((node.mesh, node.matrix) for node in still)
    for mesh in dict.fromkeys(node.mesh for node in drawn):
        owner = next(node for node in drawn if node.mesh is mesh)
        if mesh.shared or "moving" in owner.extras:
            _thin_out(mesh, _tree([(mesh, None)]))
        else:
            _thin_out(mesh, tree)


def _tree(placed):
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
    middle = (a + b + c) / 3
    rim = (corner.lerp(middle, OFF_EDGE) for corner in (a, b, c, (a + b) / 2, (b + c) / 2, (c + a) / 2))
    return all(_is_covered(point, facing, tree) for point in (middle, *rim))


def _is_covered(point, facing, tree):
    if any(normal.dot(facing) < -0.99 and (near - point).dot(facing) > -THINNEST for near, normal, _, _ in tree.find_nearest_range(point, TOUCHING)):
        return True
    _, normal, _, _ = tree.ray_cast(point + facing * THIN, facing, SIGHT)
    return normal is not None and normal.dot(facing) > 0.01
