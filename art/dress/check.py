"""Ornaments can be walked through, so they must not stand where somebody would notice it, nor hide what a player needs."""
import numpy as np

from .places import CLEAR

# Above the ground: what is lower is stepped over, what is higher is out of reach.
KNEE, HEAD = 0.72, 1.75
BESIDE, STEP = 0.55, 0.35
SLING, ROUND = (-50, 2.4, 4), 0.8


class Check:
    def __init__(self, level):
        self._level = level
        solids = [node for node in level.nodes if node.name.startswith("Col_")]
        self._boxes = np.array([np.linalg.inv(np.array(node.matrix)) for node in solids])
        self._halves = np.array([[column.length for column in node.matrix.to_3x3().col] for node in solids])
        self._tops = np.array([node.matrix.translation.y for node in solids]) + self._halves[:, 1]
        self._targets = np.array([node.matrix.translation for node in level.nodes if node.name.startswith("Pt_CatapultTarget")])

    def faults(self, node):
        points = np.vstack([np.array(surface.positions) for surface in node.mesh.surfaces.values() if surface.positions])
        grounds = np.array([self._level.ground(x, z) for x, _, z in points])
        reachable = (KNEE < points[:, 1] - grounds) & (points[:, 1] - grounds < HEAD)
        alone = [point for point, ground in zip(points[reachable], grounds[reachable]) if self._distance(point, ground) > BESIDE]
        if alone:
            yield f"{len(alone)} corners stand free, as at {np.round(alone[0], 1)}"
        for door in self._level.doors:
            near = np.hypot(points[:, 0] - door.x, points[:, 2] - door.z) < CLEAR - 0.7
            if (near & (points[:, 1] > door.y + 0.1) & (points[:, 1] < door.y + 2.2)).any():
                yield f"in the way of the door at {door[:]}"
        for target in self._targets:
            way = target - SLING
            share = np.clip((points - SLING) @ way / (way @ way), 0.05, 0.95)
            if (np.linalg.norm(SLING + share[:, None] * way - points, axis=1) < ROUND).any():
                yield "in the slingshot's line"

    def _distance(self, point, ground):
        """From the nearest collision box that keeps people off, or from what is above one."""
        local = self._boxes[:, :3, :3] @ point + self._boxes[:, :3, 3]
        outside = np.stack([np.abs(local[:, 0]) - 1, -local[:, 1] - 1, np.abs(local[:, 2]) - 1], axis=1)
        return np.linalg.norm(np.maximum(outside, 0) * self._halves, axis=1)[self._tops > ground + STEP].min()
