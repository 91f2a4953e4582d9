"""Turns pieces into the vertices and triangles that are drawn."""
from math import cos, sin, sqrt
from typing import NamedTuple

import bpy
from mathutils import Color, Vector
from mathutils.bvhtree import BVHTree

from .face import LOOSE

SHADE_RAYS, SHADE_REACH, DEEPEST_SHADE = 48, 0.12, 0.55
GOLDEN_ANGLE = 2.39996
CREASE = 1.3
PROBE = Vector((0.31, 0.53, 0.79))


class Vertex(NamedTuple):
    position: tuple
    normal: tuple
    colour: tuple
    weights: tuple


def surface(pieces):
    points, weights, faces, colours, buried, normals = [], [], [], [], [], []
    solids = [(piece, _carrier(piece.weights), BVHTree.FromPolygons(piece.points, piece.faces)) for piece in pieces if piece.closed]
    for piece in pieces:
        buried += [_is_buried(piece, face, solids) for face in piece.faces]
        faces += [[len(points) + index for index in face] for face in piece.faces]
        normals += piece.normals or [None] * len(piece.points)
        points, weights, colours = points + piece.points, weights + piece.weights, colours + piece.colours
    mesh = bpy.data.meshes.new("Surface")
    mesh.from_pydata(points, [], faces)
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, CREASE
    mesh.polygons.foreach_set("use_smooth", [True] * len(faces))
    mesh.calc_normals_split()
    mesh.calc_loop_triangles()
    shades = _shades(mesh, points, faces, [not LOOSE.isdisjoint(held) for held in weights], normals)

    vertices, indices = {}, []
    for triangle in mesh.loop_triangles:
        if buried[triangle.polygon_index]:
            continue
        paint = Color([channel / 255 for channel in bytes.fromhex(colours[triangle.polygon_index])]).from_srgb_to_scene_linear()
        for index, normal in zip(triangle.vertices, triangle.split_normals):
            held = tuple((bone, share) for bone, share in weights[index].items() if share > 0)
            vertex = Vertex(tuple(points[index]), tuple(round(part, 3) for part in normals[index] or normal), tuple(paint * shades[index]), held)
            indices.append(vertices.setdefault(vertex, len(vertices)))
    return list(vertices), indices


def _carrier(weights):
    """The one bone that moves all of these, if there is one. The back bends so little that it counts as one."""
    bones = {"BipRoot" if bone.startswith("BipSpine") else bone for held in weights for bone in held}
    return bones.pop() if len(bones) == 1 else None


def _is_buried(piece, face, solids):
    """Nobody sees a face inside another piece that moves as it does."""
    carrier = _carrier([piece.weights[index] for index in face])
    corners = [piece.points[index] for index in face]
    corners.append(sum(corners, Vector()) / len(corners))

    def holds(tree, point):
        _, normal, _, _ = tree.ray_cast(point, PROBE)
        return normal is not None and normal.dot(PROBE) > 0 and tree.find_nearest(point)[3] > 0.002

    return any(carrier and its == carrier and other is not piece and all(holds(tree, corner) for corner in corners)
               for other, its, tree in solids)


def _shades(mesh, points, faces, loose, normals):
    """How much of the sky each vertex sees. Short rays, so that only creases darken and limbs leave no marks.

    What is lit as the skin around it is has also the shade of the skin.
    """
    tree = BVHTree.FromPolygons(points, [face for face in faces if not any(loose[index] for index in face)])
    spreads = [(sqrt((ray + 0.5) / SHADE_RAYS), ray * GOLDEN_ANGLE) for ray in range(SHADE_RAYS)]
    rays = [Vector((spread * cos(angle), spread * sin(angle), sqrt(1 - spread ** 2))) for spread, angle in spreads]
    shades = []
    for vertex, as_skin in zip(mesh.vertices, normals):
        place, normal = tree.find_nearest(vertex.co)[:2] if as_skin else (vertex.co, vertex.normal)
        start, turn = place + normal * 0.004, normal.to_track_quat("Z", "Y")
        blocked = 0 if loose[vertex.index] and not as_skin else sum(tree.ray_cast(start, turn @ ray, SHADE_REACH)[0] is not None for ray in rays)
        shades.append(1 - (1 - DEEPEST_SHADE) * blocked / SHADE_RAYS)
    return shades
