"""The one object that a level script talks to."""
from collections import defaultdict
from pathlib import Path

from . import glb
from .bake import bake
from .building import Building

CONTENT = Path(__file__).parents[2] / "content"


class Model(Building):
    def save(self, key, piece_of=None):
        """Bakes the light and writes content/<key>.glb.

        `piece_of(node)` sends each drawn node to content/<key>/<piece>.glb instead, so that a change rewrites a small file.
        """
        write(key, self.finished(), piece_of)

    def finished(self):
        """Every node that isn't empty, in its baked light."""
        nodes = [node for node in self.nodes.values() if node.mesh is None or node.mesh.triangle_count]
        bake(nodes, self.lights)
        for first, *others in self.kinds.values():
            for node in others:
                node.mesh = first.mesh
        return nodes


def write(key, nodes, piece_of=None, is_packed=False):
    files = defaultdict(list)
    for node in nodes:
        files[f"{key}/{piece_of(node)}" if piece_of and node.mesh else key].append(node)
    for name, members in files.items():
        glb.write(CONTENT / f"{name}.glb", members, is_packed)
    meshes = [node.mesh for node in nodes if node.mesh]
    print(f"{key}: {sum(mesh.triangle_count for mesh in meshes)} triangles, {len(set(meshes))} meshes, "
          f"{sum(node.name.startswith('Col_') for node in nodes)} collision boxes")
