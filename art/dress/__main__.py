"""Models/CitySkins: what each look of the town hangs on the quarters, and how it paints them. BUNDLES="Winter Spring" makes only those."""
import os
from importlib import import_module

from lib import glb
from lib.bake import bake_among
from lib.model import CONTENT

from . import records
from .blocks import Ornaments
from .check import Check
from .places import QUARTERS, Level

# Triangles of an element: the neighbour's, and those of the others.
MOST = {"Building": (1200, 300), "Territory": (800, 200), "Decor": (1200, 600)}


def ornaments(bundle, level):
    taste, m = import_module(f".{bundle.lower()}", __package__), Ornaments()
    for quarter in level.quarters:
        for category, limits in MOST.items():
            most = limits[quarter.name != "Neighbor"]
            extras = taste.LOOK.of(quarter.number) | getattr(taste, "EXTRAS", {}).get(category, {})
            with m.group(f"Cs{bundle}-{quarter.name}{category}", grid=30, **extras):
                getattr(taste, category.lower())(m, quarter, most)
                if not 0 < m.count <= most:
                    print(f"{bundle} {quarter.name} {category}: {m.count} triangles instead of {most}")
    nodes = list(m.nodes.values())
    for node in nodes:
        node.name = node.mesh.name
    return nodes, m.lights


records.write(QUARTERS)
level = Level()
check = Check(level)
for bundle in os.environ.get("BUNDLES", " ".join(records.BUNDLES)).split():
    nodes, lights = ornaments(bundle, level)
    print("".join(f"{node.name}: {fault}\n" for node in nodes for fault in check.faults(node)), end="")
    bake_among(nodes, level.still, level.lights + lights)
    path = CONTENT / f"Models/CitySkins/{bundle}.glb"
    glb.write(path, nodes, is_packed=True)
    print(f"{bundle}: {sum(node.mesh.triangle_count for node in nodes)} triangles, {path.stat().st_size // 1024} KB")
