"""From a drawing in centimetres to nodes that can be written."""
import math

import numpy as np
from mathutils import Vector

from lib.bake import bake

from .kit import Kit

METRES = 0.01
DARKEST = 0.45
# An item brings a warm light of its own, from over the shoulder of whoever holds it: so it keeps its form in shade and in cellars.
OWN_LIGHT = np.array((0.5, 0.44, 0.33))
OWN_LIGHT_FROM = np.array((-0.42, 0.72, -0.55))


def drawn(entry):
    kit = Kit()
    with kit.group("Body", grid=math.inf):
        entry.draw(kit, *entry.args)
    return [node for node in kit.nodes.values() if node.mesh is None or node.mesh.triangle_count]


def surfaces(nodes):
    return [(node, surface) for node in nodes if node.mesh for surface in node.mesh.surfaces.values()]


def shade(nodes):
    """Baked in centimetres, the shade that fills a room's corners lies in an item's creases."""
    bake(nodes, [])
    for node, surface in surfaces(nodes):
        if surface.light is not None:
            openness = DARKEST + (1 - DARKEST) * surface.light[:, 3:]
            facing = (np.array(surface.normals) @ np.array(node.matrix)[:3, :3].T @ OWN_LIGHT_FROM + 1)[:, None] / 2
            surface.light = np.hstack([(0.12 + 0.88 * facing ** 3) * OWN_LIGHT / 2, np.ones_like(facing)]) * openness


def settle(nodes, grip):
    """Moves the origin to the grip, and turns centimetres into metres."""
    points = np.array([node.matrix @ Vector(point) for node, surface in surfaces(nodes) for point in surface.positions])
    grip = Vector((points.min(axis=0) + points.max(axis=0)) / 2 if grip is None else grip)
    for node, surface in surfaces(nodes):
        surface.positions = (np.array(surface.positions) - (grip if node.name == "Vis_Body" else 0)) * METRES
    for node in nodes:
        if node.name != "Vis_Body":
            node.matrix.translation = (node.matrix.translation - grip) * METRES
