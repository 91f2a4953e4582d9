"""Checks that the levels' models have every node the game looks for in its place, refer to nothing that isn't there, leave room for
people and doors, and keep their budgets.

With --write-viewpoints it first writes each level's script that takes a picture at every viewpoint. Needs nothing but Python.
"""
import json
import math
import struct
import sys
from collections import Counter
from fnmatch import filter as matching
from itertools import combinations, product
from pathlib import Path
from typing import NamedTuple

ART = Path(__file__).parent


class Level(NamedTuple):
    scene: str
    folder: str
    model_names: tuple
    # The stems of its list of names and of its script.
    names: str
    play: str
    # Numbers of locks that the game adds by itself.
    other_locks: tuple
    # Triangles, meshes, materials, collision boxes, lamps, and metres of lamp reach.
    budgets: tuple

    @property
    def models(self):
        folder = ART.parent / "content/Models" / self.folder
        return [path for name in self.model_names for path in (folder / f"{name}.glb", *sorted((folder / name).glob("*.glb")))]


LEVELS = [
    Level("Level1", "Level1", ("House", "Town"), "level_names", "viewpoints", (14,), (400_000, 350, 20, 2500, 24, 8)),
    Level("Level2", "Level2", ("Basement",), "basement/names", "basement/viewpoints", (), (150_000, 140, 14, 900, 16, 20)),
    Level("Level3", "Level3", ("Garden", "Land"), "mars/names", "mars/viewpoints", (), (200_000, 180, 16, 1200, 14, 9)),
    Level("Gallery/Level1_PvP", "Arenas", ("City",), "arenas/city", "arenas/city", (), (45_000, 60, 12, 350, 8, 9)),
    Level("Gallery/Level2_PvP", "Arenas", ("Cellar",), "arenas/cellar", "arenas/cellar", (), (45_000, 60, 12, 350, 8, 17)),
    Level("Gallery/Level3_PvP", "Arenas", ("Greenhouses",), "arenas/greenhouses", "arenas/greenhouses", (), (45_000, 60, 12, 350, 8, 9)),
    Level("Gallery/MarsCity_PvP", "Arenas", ("Copy",), "arenas/copy", "arenas/copy", (), (45_000, 60, 12, 350, 8, 9)),
]
PLACE_TOLERANCE = 0.25
TALLEST_BODY = 2.2
# Somebody stands on these points.
STANDS = ("Pt_*Patrol_*", "Pt_*Patrol?_*", "Pt_*Waves*", "Pt_*CheckPoints_*", "Pt_PoliceCameraSpawn_*", "Pt_PoliceAmbush_*",
          "Pt_RunnersSafe_*", "Pt_Main_*", "Pt_Neighbor", "Pt_Policeman", "Pt_ShopKeeper", "Pt_Brancy", "Pt_Courier")


class Pose:
    """A node's place, turn and size, in the file's axes: its z runs south."""

    def __init__(self, node):
        self.name, self.place, self.size = node["name"], node["translation"], node.get("scale", (1, 1, 1))
        x, y, z, w = node.get("rotation", (0, 0, 0, 1))
        self.axes = ((1 - 2 * (y * y + z * z), 2 * (x * y + z * w), 2 * (x * z - y * w)),
                     (2 * (x * y - z * w), 1 - 2 * (x * x + z * z), 2 * (y * z + x * w)),
                     (2 * (x * z + y * w), 2 * (y * z - x * w), 1 - 2 * (x * x + y * y)))

    @property
    def yaw(self):
        return math.degrees(math.atan2(-self.axes[2][0], self.axes[2][2]))

    @property
    def where(self):
        """As the scripts and the game write it."""
        x, y, z = self.place
        return f"{x:.4g},{y:.4g},{-z:.4g}"

    def point(self, *local):
        return [start + sum(axis[i] * step * size for axis, step, size in zip(self.axes, local, self.size))
                for i, start in enumerate(self.place)]

    def holds(self, point):
        offset = [p - q for p, q in zip(point, self.place)]
        return all(abs(sum(a * b for a, b in zip(axis, offset))) < size for axis, size in zip(self.axes, self.size))


def read(path):
    data = path.read_bytes()
    (length,) = struct.unpack_from("<I", data, 12)
    return json.loads(data[20:20 + length])


def missing_or_misplaced(level, poses):
    for line in (ART / f"{level.names}.txt").read_text().splitlines():
        if line and not line.startswith("#"):
            pattern, *words = line.split()
            wanted = {"count": "1"} | dict(word.split("=") if "=" in word else ("count", word) for word in words)
            found = matching(poses, pattern)
            if len(found) != int(wanted["count"]):
                yield f"{pattern}: {len(found)} nodes, and {level.names}.txt wants {wanted['count']}"
            for pose in map(poses.get, found):
                x, y, z = pose.place
                if "at" in wanted and math.dist((x, y, -z), [float(part) for part in wanted["at"].split(",")]) > PLACE_TOLERANCE:
                    yield f"{pose.name} is at {pose.where} instead of {wanted['at']}"
                if "yaw" in wanted and abs(math.remainder(pose.yaw - float(wanted["yaw"]), 360)) > 1:
                    yield f"{pose.name} has the yaw {pose.yaw:.0f} instead of {wanted['yaw']}"


def lack_of_room(nodes, poses):
    """A door swings away from whoever opens it, so its zone must be free on both sides, and high enough for the neighbour."""
    boxes = [Pose(node) for node in nodes if node["name"].startswith("Col_") and not extras(node).get("of", "").startswith("Vis_Door")]
    yield from (f"{box.name} is flat" for box in boxes if not min(box.size))
    needs = {name: [poses[name].point(0, y, 0) for y in (0.3, 1, 1.9)] for pattern in STANDS for name in matching(poses, pattern)}
    # Close enough together that no clock or shelf fits between them.
    across, through = [step * 0.4 for step in range(-2, 3)], [step * 0.16 for step in range(-6, 7)]
    for zone in map(poses.get, matching(poses, "Zone_Door_*")):
        heights = [y / zone.size[1] - 1 for y in (0.15, 1, TALLEST_BODY)]
        needs[zone.name] = [zone.point(*local) for local in product(across, heights, through)]
    for name, points in needs.items():
        near = (box for box in boxes if math.dist(box.place, points[0]) < math.hypot(*box.size) + 4)
        yield from (f"{box.name} at {box.where} is in the way of {name}" for box in near if any(map(box.holds, points)))


def broken_references(level, nodes, names):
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
    locks = [(extras(node)["number"], node["name"]) for node in nodes if node["name"].startswith("Pt_Lock_")]
    for number, count in Counter([*level.other_locks, *(number for number, _ in locks)]).items():
        if count > 1:
            sharers = ", ".join(name for taken, name in locks if taken == number)
            yield f"{sharers}: the number {number} is taken, and both locks would open together"


def missing_in_cardboard(nodes):
    """The cardboard town has the level's anchors and collision, and must have a body for all that the game moves."""
    made = {node["name"] for path in (ART.parent / "content/Models/CardTown").glob("*.glb") for node in read(path)["nodes"]}
    yield from (f"{node['name']} is missing in the cardboard town: run art/make blocks"
                for node in nodes if "moving" in extras(node) and node["name"] not in made)


def touching_zones(nodes):
    """Leaving one of two touching zones with one tag would count as leaving both. Volumes of one zone differ in their number."""
    zones = [node for node in nodes if node["name"].startswith("Zone_") and "tag" in extras(node) and "rotation" not in node]
    for a, b in combinations(zones, 2):
        if extras(a)["tag"] == extras(b)["tag"] and a["name"].rstrip("0123456789") != b["name"].rstrip("0123456789"):
            halves = zip(a.get("scale", (1, 1, 1)), b.get("scale", (1, 1, 1)))
            if all(abs(p - q) <= sum(half) for p, q, half in zip(a["translation"], b["translation"], halves)):
                yield f"{a['name']} and {b['name']} have the same tag and touch"


def uneven_halves(poses):
    """Neither side of a match may have an advantage: what lies on one side lies on the other one, too."""
    def shape(pose, turn=1):
        x, y, z = pose.place
        return x * turn, y, z * turn, *(sum(abs(axis[i]) * size for axis, size in zip(pose.axes, pose.size)) for i in range(3))

    bodies = [pose for pose in poses.values() if pose.name.startswith(("Col_", "Zone_", "Pt_"))]
    twins = [shape(pose, -1) for pose in bodies]
    yield from (f"{pose.name} at {pose.place} has no twin" for pose in bodies if not any(math.dist(shape(pose), twin) < 0.05 for twin in twins))


def broken_budgets(level, models, nodes):
    def triangles(model, node):
        return sum(model["accessors"][part["indices"]]["count"] // 3 for part in model["meshes"][node["mesh"]]["primitives"])

    lamps = [extras(node) for node in nodes if node["name"].startswith("Lamp_")]
    for most, (what, used) in zip(level.budgets, (
        ("triangles", sum(triangles(model, node) for model in models for node in model["nodes"] if "mesh" in node)),
        ("meshes", sum(len(model.get("meshes", ())) for model in models)),
        ("materials", len({material["name"] for model in models for material in model.get("materials", ())})),
        ("collision boxes", sum(node["name"].startswith("Col_") for node in nodes)),
        ("lamps", len(lamps)),
        ("metres of lamp reach", max(lamp["reach"] for lamp in lamps)),
    )):
        print(f"{used:>9,} of {most:>7,} {what}")
        if used > most:
            yield f"over budget: {what}"


def viewpoints_play(level, names):
    # In the gallery a free camera looks round, without a player.
    start = [f"until scene {level.scene}"] if level.scene.startswith("Gallery/") else ["nostory", "until ready"]
    lines = [f"# Written by check_level.py --write-viewpoints. Play it with --scene {level.scene}.", *start]
    for view in sorted(name.removeprefix("Pt_") for name in matching(names, "Pt_View_*")):
        lines += [f"place {view}", "wait 0.3", f"shot artifacts/viewpoints/{view.removeprefix('View_')}.png"]
    return "\n".join([*lines, "quit", ""])


def extras(node):
    return node.get("extras", {})


def check(level):
    models = [read(path) for path in level.models]
    nodes = [node for model in models for node in model["nodes"]]
    poses = {node["name"]: Pose(node) for node in nodes}
    names, play = set(poses), ART / f"{level.play}.play"
    if "--write-viewpoints" in sys.argv:
        play.write_text(viewpoints_play(level, names))
    faults = [*missing_or_misplaced(level, poses), *broken_references(level, nodes, names), *touching_zones(nodes),
              *lack_of_room(nodes, poses), *broken_budgets(level, models, nodes)]
    if level.scene == "Level1":
        faults += missing_in_cardboard(nodes)
    if "Pt_BaseA" in names:
        faults += uneven_halves(poses)
    if play.read_text() != viewpoints_play(level, names):
        faults.append(f"{play.name} is out of date: run this with --write-viewpoints")
    print(f"{level.scene} {'has faults' if faults else 'is complete'}.")
    return [f"{level.scene}: {fault}" for fault in faults]


def main():
    # At the end, where they aren't overlooked.
    faults = [fault for level in LEVELS for fault in check(level)]
    for fault in faults:
        print(fault)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
