"""Checks that Level 1's models have every node the game looks for, refer to nothing that isn't there, and keep their budgets.

With --write-viewpoints it first writes viewpoints.play, which takes a picture at every viewpoint. Needs nothing but Python.
"""
import json
import struct
import sys
from collections import Counter
from fnmatch import filter as matching
from itertools import combinations
from pathlib import Path

ART = Path(__file__).parent
MODELS = [ART.parent / "content/Models/Level1" / name for name in ("House.glb", "Town.glb")]
PLAY = ART / "viewpoints.play"
LOCK_COUNT = 13
LAMP_REACH = 8


def read(path):
    data = path.read_bytes()
    (length,) = struct.unpack_from("<I", data, 12)
    return json.loads(data[20:20 + length])


def missing_names(names):
    for line in (ART / "level_names.txt").read_text().splitlines():
        if line and not line.startswith("#"):
            pattern, wanted = (*line.split(), "1")[:2]
            if (found := len(matching(names, pattern))) != int(wanted):
                yield f"{pattern}: {found} nodes instead of {wanted}"


def broken_references(nodes, names):
    """The game finds a node by its name alone, so only instances and collision boxes may share one between the models."""
    looked_up = [node["name"] for node in nodes if not node["name"].startswith(("Col_", "Vis_")) or "moving" in extras(node)]
    for name, count in Counter(looked_up).items():
        if count > 1:
            yield f"{name} is there {count} times"
    cells = {"Outside"} | {extras(node)["cell"] for node in nodes if node["name"].startswith("Cell_")}
    for node in nodes:
        for key, known in (("to", names), ("of", names), ("pane", names), ("a", cells), ("b", cells), ("cell", cells)):
            for target in filter(None, extras(node).get(key, "").split(",")):
                if target not in known:
                    yield f"{node['name']}: {key} is {target}, which isn't there"
    numbers = sorted(extras(node)["number"] for node in nodes if node["name"].startswith("Pt_Lock_"))
    if numbers != list(range(1, LOCK_COUNT + 1)):
        yield f"the locks are numbered {numbers}"


def touching_zones(nodes):
    """Leaving one of two touching zones with one tag would count as leaving both. Volumes of one zone differ in their number."""
    zones = [node for node in nodes if node["name"].startswith("Zone_") and "tag" in extras(node) and "rotation" not in node]
    for a, b in combinations(zones, 2):
        if extras(a)["tag"] == extras(b)["tag"] and a["name"].rstrip("0123456789") != b["name"].rstrip("0123456789"):
            halves = zip(a.get("scale", (1, 1, 1)), b.get("scale", (1, 1, 1)))
            if all(abs(p - q) <= sum(half) for p, q, half in zip(a["translation"], b["translation"], halves)):
                yield f"{a['name']} and {b['name']} have the same tag and touch"


def broken_budgets(models, nodes):
    def triangles(model, node):
        return sum(model["accessors"][part["indices"]]["count"] // 3 for part in model["meshes"][node["mesh"]]["primitives"])

    lamps = [extras(node) for node in nodes if node["name"].startswith("Lamp_")]
    for what, used, most in (
        ("triangles", sum(triangles(model, node) for model in models for node in model["nodes"] if "mesh" in node), 400_000),
        ("meshes", sum(len(model["meshes"]) for model in models), 350),
        ("materials", len({material["name"] for model in models for material in model["materials"]}), 20),
        ("collision boxes", sum(node["name"].startswith("Col_") for node in nodes), 2500),
        ("lamps", len(lamps), 24),
        ("metres of lamp reach", max(lamp["reach"] for lamp in lamps), LAMP_REACH),
    ):
        print(f"{used:>9,} of {most:>7,} {what}")
        if used > most:
            yield f"over budget: {what}"


def viewpoints_play(names):
    lines = ["# Written by check_level.py --write-viewpoints. Play it with --scene Level1.", "until scene Level1"]
    for view in sorted(name.removeprefix("Pt_") for name in matching(names, "Pt_View_*")):
        lines += [f"place {view}", "wait 0.3", f"shot artifacts/viewpoints/{view.removeprefix('View_')}.png"]
    return "\n".join([*lines, "quit", ""])


def extras(node):
    return node.get("extras", {})


def main():
    models = [read(path) for path in MODELS]
    nodes = [node for model in models for node in model["nodes"]]
    names = {node["name"] for node in nodes}
    if "--write-viewpoints" in sys.argv:
        PLAY.write_text(viewpoints_play(names))
    faults = [*missing_names(names), *broken_references(nodes, names), *touching_zones(nodes), *broken_budgets(models, nodes)]
    if PLAY.read_text() != viewpoints_play(names):
        faults.append(f"{PLAY.name} is out of date: run this with --write-viewpoints")
    print("\n".join(faults) or "Level 1 is complete.")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
