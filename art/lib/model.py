"""The one object that a level script talks to."""
from pathlib import Path

from . import glb
from .bake import bake
from .building import Building

CONTENT = Path(__file__).parents[2] / "content"


class Model(Building):
    def save(self, key):
        """Bakes the light and writes content/<key>.glb."""
        nodes = [node for node in self.nodes.values() if node.mesh is None or node.mesh.triangle_count]
        bake(nodes, self.lights)
        glb.write(CONTENT / f"{key}.glb", nodes)
        meshes = [node.mesh for node in nodes if node.mesh]
        print(f"{key}: {sum(mesh.triangle_count for mesh in meshes)} triangles, {len(set(meshes))} meshes, "
              f"{sum(node.name.startswith('Col_') for node in nodes)} collision boxes")
