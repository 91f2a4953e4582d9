"""Lists the places in the levels where two faces of different paint or light lie in each other and a viewpoint sees them: they flicker."""
import sys
from collections import Counter

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from check_level import LEVELS, Pose, read

# What the depth buffer still tells apart across a street.
GAP = 0.001
SIGHT, EYE_HEIGHT = 30, 1.5
SAMPLES_A_SQUARE_METRE, SMALLEST_AREA = 40, 0.02
# Less of a difference in their light can't be seen.
SAME_LIGHT = 0.06
TYPES = {5121: "uint8", 5123: "uint16", 5125: "uint32", 5126: "float32"}


def parts(path):
    """(node's name, corners of its triangles, the paint of each, the light at their corners) for everything opaque."""
    model, data = read(path), path.read_bytes()
    binary = data[-model["buffers"][0]["byteLength"]:] if "buffers" in model else b""

    def values(index):
        accessor = model["accessors"][index]
        view = model["bufferViews"][accessor["bufferView"]]
        chunk = binary[view["byteOffset"]:view["byteOffset"] + view["byteLength"]]
        numbers = np.frombuffer(chunk, TYPES[accessor["componentType"]]).reshape(accessor["count"], -1)
        if "extras" in accessor:
            return numbers * accessor["extras"]["step"] + accessor["extras"]["from"]
        return numbers / np.iinfo(numbers.dtype).max if accessor.get("normalized") else numbers

    for node in (node for node in model["nodes"] if "mesh" in node):
        pose = Pose(node)
        for part in model["meshes"][node["mesh"]]["primitives"]:
            material, attributes = model["materials"][part["material"]], part["attributes"]
            if "alphaMode" not in material:
                triangles = values(part["indices"]).reshape(-1, 3)
                colours = values(attributes.get("COLOR_1", attributes["TEXCOORD_0"]))[triangles[:, 0]]
                corners = (values(attributes["POSITION"]) * pose.size @ np.array(pose.axes) + pose.place)[triangles]
                light = values(attributes["COLOR_0"])[triangles] if "COLOR_0" in attributes else np.ones((len(triangles), 3, 4))
                yield pose.name, corners, [(material["name"], colour.tobytes()) for colour in colours], light


def flickering(models):
    drawn = [part for path in models for part in parts(path)]
    corners, lights = (np.vstack([part[column] for part in drawn]) for column in (1, 3))
    names, paints = zip(*((name, paint) for name, _, paints, _ in drawn for paint in paints))
    tree = BVHTree.FromPolygons(corners.reshape(-1, 3).tolist(), np.arange(len(corners) * 3).reshape(-1, 3).tolist())
    points = [node["translation"] for path in models for node in read(path)["nodes"] if node["name"].startswith("Pt_View_")]
    eyes = [Vector(point) + Vector((0, EYE_HEIGHT, 0)) for point in points]

    def is_seen(point, normal):
        ways = (eye - point for eye in eyes)
        return any(way.length < SIGHT and way.dot(normal) > 0 and tree.ray_cast(point + normal * 0.004, way, way.length)[0] is None
                   for way in ways)

    def light(triangle, point):
        shares = np.linalg.lstsq(np.vstack([corners[triangle].T, np.ones(3)]), np.append(point, 1), rcond=None)[0]
        return shares @ lights[triangle]

    def differ(triangle, other, point):
        return paints[other] != paints[triangle] or np.abs(light(other, point) - light(triangle, point)).max() > SAME_LIGHT

    dice, areas = np.random.default_rng(0), Counter()
    for index, across in enumerate(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])):
        area, normal = Vector(across).length / 2, Vector(across).normalized()
        count = min(60, 2 + int(area * SAMPLES_A_SQUARE_METRE))
        for point in map(Vector, (dice.dirichlet((1, 1, 1), count) * 0.94 + 0.02) @ corners[index]):
            for other_point, other_normal, other, _ in tree.find_nearest_range(point, GAP):
                lies_in_it = other_normal.dot(normal) > 0.9999 and (other_point - point).cross(normal).length < GAP / 10
                if lies_in_it and other != index and differ(index, other, point) and is_seen(point, normal):
                    areas[names[index], names[other], round(point.x), round(point.y), round(-point.z)] += area / count
    return [f"{a} and {b} near {x},{y},{z}: {area:.2f} square metres" for (a, b, x, y, z), area in areas.items() if area > SMALLEST_AREA]


def main():
    faults = [f"{level.scene}: {fault}" for level in LEVELS for fault in flickering(level.models)]
    print("\n".join(faults) or "Nothing flickers.")
    if faults:
        sys.exit(1)


main()
