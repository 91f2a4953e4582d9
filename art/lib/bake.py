"""Bakes shade and lamp light into the vertices, by rays through Blender's BVH tree."""
import math
import multiprocessing
import os

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from .contact import Footprints
from .paint import casts_shade

RAYS = 32
RAY_LENGTH = 8.0
SHADE_REACH = 2.2
DARKEST_SHADE = 0.18
BOUNCE = 0.7
# A shaded lamp: its strength beside and in the pool, and the cosines from straight down between which the pool ends.
SPILL, POOL, POOL_RIM = 0.3, 2.4, (0.42, 0.8)
# What moves can be used, so indoors it never sinks into the dark.
USABLE_LIGHT = (0.1, 0.075, 0.05, 0.2)
LAMP_RADIUS = 0.3
LAMP_SAMPLES = [Vector(corner) * 0.12 for corner in ((1, 1, 1), (1, -1, -1), (-1, 1, -1), (-1, -1, 1))]
# A spiral over the half sphere, denser towards the normal as light itself counts.
HEMISPHERE = [Vector((math.sqrt(t) * math.cos(i * 2.39996), math.sqrt(t) * math.sin(i * 2.39996), math.sqrt(1 - t)))
              for i, t in ((i, (i + 0.5) / RAYS * 0.96) for i in range(RAYS))]


class Scenery:
    """The vertices of some placed meshes in one list, and a tree of the triangles among them that block light."""

    def __init__(self, placed, lights):
        self.lights = lights
        self.surfaces = []
        positions, normals, inward, colours, triangles, blockers, wanted = [], [], [], [], [], [], []
        first = 0
        for mesh, matrix, blocks, is_baked in placed:
            matrix = np.array(matrix)
            for material, surface in mesh.surfaces.items():
                count, corners = len(surface.positions), np.array(surface.triangles, int).reshape(-1, 3) + first
                positions.append(np.array(surface.positions) @ matrix[:3, :3].T + matrix[:3, 3])
                normals.append(np.array(surface.normals) @ matrix[:3, :3].T)
                inward.append(np.array([way.normalized() * min(1, way.length) for way in surface.inward]) @ matrix[:3, :3].T)
                colours.append(surface.colours)
                triangles.append(corners)
                if casts_shade(material) and blocks:
                    blockers.append(corners)
                if is_baked and material != "glow":
                    wanted.append(np.arange(first, first + count))
                    self.surfaces.append((surface, slice(first, first + count), mesh))
                first += count
        self.normals, self.colours, self.triangles = np.vstack(normals), np.vstack(colours), np.vstack(triangles)
        self.blockers = np.vstack([np.empty((0, 3), int), *blockers])
        self.wanted = np.concatenate([np.empty(0, int), *wanted])
        # Rays start a little off the face and away from its rim, or a corner would look through the wall beside it.
        self.origins = np.vstack(positions) + self.normals * 0.025 + np.vstack(inward) * 0.03
        self.tree = BVHTree.FromPolygons(np.vstack(positions).tolist(), self.blockers.tolist())

    def look_around(self, vertex):
        """(openness, whether it is buried in something, direct light, the triangle that each ray met or -1)."""
        origin, normal = Vector(self.origins[vertex]), Vector(self.normals[vertex]).normalized()
        turn = normal.to_track_quat("Z", "Y")
        shade, backs, met = 0.0, 0, []
        for ray in HEMISPHERE:
            way = turn @ ray
            _, facing, triangle, distance = self.tree.ray_cast(origin, way, RAY_LENGTH)
            met.append(-1 if triangle is None else triangle)
            if triangle is not None:
                shade += max(0.0, 1 - distance / SHADE_REACH) ** 0.8
                backs += facing.dot(way) > 0
        return (1 - shade / RAYS, backs > RAYS * 0.4, *self._direct_light(origin, normal), *met)

    def _direct_light(self, origin, normal):
        total = Vector()
        for light in self.lights:
            way = light.position - origin
            distance = way.length
            if not 0 < distance < light.reach:
                continue
            facing = (normal.dot(way) / distance + 0.3) / 1.3
            if facing > 0:
                seen = sum(distance <= LAMP_RADIUS or self.tree.ray_cast(origin, way + offset, distance - LAMP_RADIUS)[2] is None
                           for offset in LAMP_SAMPLES) / len(LAMP_SAMPLES)
                strength = light.power * (_pool(way.y / distance) if light.shaded else 1.35)
                total += Vector(light.colour) * (strength * seen * facing * (1 - distance / light.reach) ** 2.4)
        return total

    def neighbour_sum(self, values):
        total = np.zeros_like(values)
        for corner in range(3):
            np.add.at(total, self.triangles[:, corner], values[self.triangles].sum(axis=1))
        return total


def _pool(steepness):
    share = min(1, max(0, (steepness - POOL_RIM[0]) / (POOL_RIM[1] - POOL_RIM[0])))
    return SPILL + (POOL - SPILL) * share * share * (3 - 2 * share)


def _work(scenery, vertices, pipe):
    pipe.send(np.array([scenery.look_around(vertex) for vertex in vertices], np.float32).reshape(-1, 5 + RAYS))


def _look_everywhere(scenery):
    context = multiprocessing.get_context("fork")
    jobs = []
    for share in np.array_split(scenery.wanted, min(os.cpu_count(), 1 + len(scenery.wanted) // 20000)):
        receiver, sender = context.Pipe(duplex=False)
        context.Process(target=_work, args=(scenery, share, sender)).start()
        sender.close()
        jobs.append(receiver)
    seen = np.zeros((len(scenery.origins), 5 + RAYS))
    seen[scenery.wanted] = np.vstack([job.recv() for job in jobs])
    return seen


def _bake(placed, lights):
    scenery = Scenery(placed, lights)
    seen = _look_everywhere(scenery)
    openness, known, direct, met = seen[:, :1], seen[:, 1:2] == 0, seen[:, 2:5], seen[:, 5:].astype(int)
    given_off = np.vstack([(direct * scenery.colours)[scenery.blockers].mean(axis=1), np.zeros(3)])
    bounced = sum(given_off[met[:, ray]] for ray in range(RAYS)) / RAYS
    bounced = scenery.neighbour_sum(bounced * known) / np.maximum(scenery.neighbour_sum(known * 1.0), 1)
    light = np.hstack([(direct * (0.55 + 0.45 * openness) + bounced * BOUNCE) / 2, openness]) * known
    # A buried vertex would smear black over the visible part of its faces: it takes after its neighbours instead.
    for _ in range(3):
        count = scenery.neighbour_sum(known * 1.0)
        light = np.where(known, light, scenery.neighbour_sum(light) / np.maximum(count, 1) * 0.8)
        known = known | (count > 0)
    light[:, 3] = DARKEST_SHADE + (1 - DARKEST_SHADE) * np.where(known[:, 0], light[:, 3], 0.5)
    for surface, vertices, mesh in scenery.surfaces:
        surface.light = light[vertices] * (1, 1, 1, mesh.daylight) + light[vertices, 3:] * (*mesh.fill, 0) / 2


def bake(nodes, lights):
    """A shared mesh is shaded by itself alone. What moves is lit where it stands, and shades nothing."""
    drawn = [node for node in nodes if node.mesh and node.mesh.surfaces]
    indoors = [(surface, node.extras.get("moving")) for node in drawn if node.mesh.is_indoors
               for material, surface in node.mesh.surfaces.items() if casts_shade(material)]
    footprints = Footprints(nodes)
    for surface in (surface for surface, moves in indoors if not moves):
        footprints.refine(surface)
    _bake([(node.mesh, node.matrix, not node.extras.get("moving"), not node.mesh.shared) for node in drawn], lights)
    for surface, moves in indoors:
        surface.light = np.maximum(surface.light, USABLE_LIGHT) if moves else surface.light * footprints.light(surface)[:, None]
    for mesh in dict.fromkeys(node.mesh for node in drawn if node.mesh.shared):
        _bake([(mesh, np.identity(4), True, True)], [])


def bake_among(nodes, standing, lights):
    """Lights what is added to a place that stands already, and is shaded by that alone."""
    _bake([(node.mesh, node.matrix, True, False) for node in standing] + [(node.mesh, node.matrix, False, True) for node in nodes], lights)
