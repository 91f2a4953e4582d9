"""Puts a stick to whatever would hang in the air, since much that holds things in the level is too thin to be cut out."""
from collections import defaultdict
from typing import NamedTuple

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

# What is so near touches, and so far a stick reaches.
TOUCHING, LONGEST = 0.045, 1.6
THICK = 0.05
# Larger things stand by themselves.
LARGE = 3
WAYS = [Vector(way) for way in ((0, -1, 0), (0, 1, 0), (1, 0, 0), (-1, 0, 0), (0, 0, 1), (0, 0, -1))]
CUBE = [(0, 1, 3), (0, 3, 2), (4, 5, 7), (4, 7, 6), (0, 1, 5), (0, 5, 4), (2, 3, 7), (2, 7, 6), (0, 2, 6), (0, 6, 4), (1, 3, 7), (1, 7, 5)]


class Piece(NamedTuple):
    """Triangles that share corners: a box or a sheet."""
    node: object
    corners: np.ndarray
    triangles: list

    @property
    def is_flat(self):
        a, b, c = self.corners[self.triangles[0]]
        return np.abs((self.corners - a) @ Vector(np.cross(b - a, c - a)).normalized()).max() < 0.004

    def swollen(self):
        """Small pieces reach out a little, to touch what they lie on."""
        low, high = self.corners.min(0), self.corners.max(0)
        if len(self.corners) > 24 and (high - low).max() > 1:
            return self.corners, self.triangles
        low, high = low - TOUCHING, high + TOUCHING
        return np.array([(x, y, z) for x in (low[0], high[0]) for y in (low[1], high[1]) for z in (low[2], high[2])]), CUBE


class Groups:
    """What belongs together, as it is found out pair by pair."""

    def __init__(self, count):
        self._leaders = list(range(count))

    def leader(self, member):
        while self._leaders[member] != member:
            self._leaders[member] = member = self._leaders[self._leaders[member]]
        return member

    def join(self, a, b):
        self._leaders[self.leader(a)] = self.leader(b)

    def all(self):
        groups = defaultdict(list)
        for member in range(len(self._leaders)):
            groups[self.leader(member)].append(member)
        return list(groups.values())


def sticks(nodes):
    """(node, start, end) for each stick."""
    pieces = [piece for node in nodes if node.mesh and "moving" not in node.extras for piece in _pieces(node)]
    standing, small = [], []
    for group in _touching(pieces):
        size = np.ptp(np.vstack([pieces[index].corners for index in group]), axis=0).max()
        (standing if size > LARGE else small).append([pieces[index] for index in group])
    tree, _ = _tree([(piece.corners, piece.triangles) for group in standing for piece in group])
    return [stick for group in small if (stick := _stick(group, tree))]


def _stick(group, tree):
    """The shortest way from the middle of one of its pieces straight to something that stands."""
    nearest = None
    # Writing that stands off its board isn't seen to, nor what is drawn in many places.
    for piece in (piece for piece in group if not piece.is_flat and not piece.node.mesh.shared):
        for way in WAYS:
            place, normal, _, distance = tree.ray_cast(_middle(piece), way, LONGEST)
            if place and (not nearest or distance < nearest[0]):
                nearest = distance, normal.dot(way), (piece.node, _middle(piece), place + way * 0.01)
    # From inside, a wall is seen from behind: it hides the whole thing.
    return nearest[2] if nearest and nearest[1] < 0 else None


def _middle(piece):
    return Vector((piece.corners.min(0) + piece.corners.max(0)) / 2)


def _pieces(node):
    places, triangles = {}, []
    for surface in node.mesh.surfaces.values():
        corners = [places.setdefault((node.matrix @ Vector(point)).to_tuple(3), len(places)) for point in surface.positions]
        triangles += [tuple(corners[corner] for corner in triangle) for triangle in surface.triangles]
    places, groups, members = np.array(list(places)), Groups(len(places)), defaultdict(list)
    for a, b, c in triangles:
        groups.join(a, b)
        groups.join(b, c)
    for triangle in triangles:
        members[groups.leader(triangle[0])].append(triangle)
    for members in members.values():
        used, corners = np.unique(members, return_inverse=True)
        yield Piece(node, places[used], corners.reshape(-1, 3).tolist())


def _tree(shapes):
    """And for each triangle the number of its shape."""
    corners, triangles, owners, first = [], [], [], 0
    for number, (points, faces) in enumerate(shapes):
        corners += points.tolist()
        triangles += [tuple(first + corner for corner in face) for face in faces]
        owners += [number] * len(faces)
        first += len(points)
    return BVHTree.FromPolygons(corners, triangles), np.array(owners)


def _touching(pieces):
    if not pieces:
        return []
    tree, owners = _tree([piece.swollen() for piece in pieces])
    groups = Groups(len(pieces))
    for a, b in np.unique(owners[np.array(tree.overlap(tree))], axis=0):
        groups.join(a, b)
    return groups.all()
