"""Writes a shape and its clips as one .glb."""
from math import pi

import bpy
import numpy as np
from mathutils import Matrix, Quaternion, Vector

from lib import glb

from .acting import Clip
from .posing import ease
from .skeleton import Move
from .surface import surface

FRAMES_A_SECOND = 30
TRIANGLE_BUDGET = 5000
PROP_GROWS = 0.25
# How far a track may stray where keys are left out.
TOLERANCE = {"translation": 0.0008, "rotation": 0.002, "scale": 0.004}
Y_UP = Quaternion((1, 0, 0), -pi / 2)


def export(shape, clips, path):
    file = _File(shape)
    triangles = {name: file.mesh(name, pieces) for name, pieces in shape.meshes.items()}
    if triangles["Body"] > TRIANGLE_BUDGET:
        raise ValueError(f"{shape.name} has {triangles['Body']} triangles")
    for name, clip in clips.items():
        file.clip(name, Clip(*clip))
    file.save(path, roots=[0])
    print(f"{shape.name}: {len(shape.bones)} bones, {len(clips)} clips, {path.stat().st_size // 1000} kB, triangles {triangles}")


class _File(glb.Writer):
    def __init__(self, shape):
        super().__init__()
        self.shape = shape
        self.index = {None: 0, **{name: index + 1 for index, name in enumerate(shape.bones)}}
        self.rests = {None: Quaternion(), **{name: Y_UP @ _axes(bone) for name, bone in shape.bones.items()}}
        self.lists = {"nodes": [{"name": shape.name}], "materials": [{"name": "Person", "pbrMetallicRoughness": {"metallicFactor": 0}}]}
        for name, bone in shape.bones.items():
            self._child(bone.parent, {"name": name, **self._local(name, Move(), shown=0)})

    def _child(self, parent, node):
        self.lists["nodes"][self.index[parent]].setdefault("children", []).append(self._append("nodes", node))

    def _local(self, name, move, shown):
        bone = self.shape.bones[name]
        into_parent = self.rests[bone.parent].inverted() @ Y_UP
        offset = bone.head - (self.shape.joint(bone.parent) if bone.parent else Vector()) + Vector(move.shift)
        w, *xyz = into_parent @ move.turn @ Y_UP.inverted() @ self.rests[name]
        parts = {"translation": into_parent @ offset, "rotation": (*xyz, w),
                 "scale": Vector(move.scale).xzy * (shown if bone.hidden else 1)}
        return {path: [round(value, 5) + 0.0 for value in values] for path, values in parts.items()}

    def mesh(self, name, pieces):
        vertices, indices = surface(pieces)
        bones = sorted({bone for vertex in vertices for bone, _ in vertex.weights}, key=self.index.get)
        held = [[(bones.index(bone), share) for bone, share in vertex.weights] + [(0, 0)] * (4 - len(vertex.weights))
                for vertex in vertices]
        attributes = {
            "POSITION": self._accessor(np.array([Y_UP @ Vector(vertex.position) for vertex in vertices], "float32"), bounds=True),
            "NORMAL": self._accessor(np.array([Y_UP @ Vector(vertex.normal).normalized() for vertex in vertices], "float32")),
            "COLOR_0": self._accessor(np.array([vertex.colour for vertex in vertices], "float32")),
            "JOINTS_0": self._accessor(np.array(held)[..., 0].astype("uint16")),
            "WEIGHTS_0": self._accessor(np.array(held)[..., 1].astype("float32")),
        }
        primitive = {"attributes": attributes, "indices": self._accessor(np.array(indices, "uint16")[:, None], glb.INDICES), "material": 0}
        binds = [Matrix.LocRotScale(Y_UP @ self.shape.joint(bone), self.rests[bone], None).inverted().transposed() for bone in bones]
        skin = {"joints": [self.index[bone] for bone in bones], "inverseBindMatrices": self._numbers(np.array(binds).reshape(-1, 16))}
        self._child(None, {"name": name, "mesh": self._append("meshes", {"name": name, "primitives": [primitive]}),
                           "skin": self._append("skins", skin)})
        return len(indices) // 3

    def clip(self, name, clip):
        frames = round(clip.seconds * FRAMES_A_SECOND)
        times = np.linspace(0, clip.seconds, frames + 1)
        moves = [self.shape.moves(clip.motion(frame / frames)) for frame in range(frames + 1)]
        samplers, channels = [], []
        for bone in self.shape.bones:
            if self.shape.bones[bone].hidden and bone.removeprefix("Prop") not in clip.props:
                continue
            poses = [self._local(bone, move.get(bone, Move()), _shown(clip, time)) for move, time in zip(moves, times)]
            for path, tolerance in TOLERANCE.items():
                values = np.array([pose[path] for pose in poses])
                # A limb's rotation is always told, or a layer would let the one below it show through.
                is_needed = path == "rotation" and bone.startswith("Bip")
                if not is_needed and np.abs(values - self.lists["nodes"][self.index[bone]][path]).max() < 1e-4:
                    continue
                values = _unflipped(values) if path == "rotation" else values
                kept = [0, *_keys(values, 0, frames, tolerance * (4 if "Finger" in bone else 1))]
                channels.append({"sampler": len(samplers), "target": {"node": self.index[bone], "path": path}})
                samplers.append({"input": self._numbers(times[kept, None], bounds=True), "output": self._numbers(values[kept])})
        events = [{"name": event, "time": round(float(at), 3), **({"sure": 1} if event.startswith("Stop") else {})} for event, seconds in clip.moments.items() for at in np.atleast_1d(seconds)]
        self._append("animations",
                     {"name": name, "samplers": samplers, "channels": channels, "extras": {"loops": clip.loops, "events": events}})

    def _numbers(self, values, bounds=False):
        """Many tracks are alike, and are stored once."""
        values = values.astype("float32")
        key = (values.shape, values.tobytes())
        if key not in self._made:
            self._made[key] = self._accessor(values, target=None, bounds=bounds)
        return self._made[key]


def _axes(bone):
    if bone.tail is None:
        return Y_UP.inverted()
    return bpy.types.Bone.MatrixFromAxisRoll(bone.tail - bone.head, 0).to_quaternion()


def _shown(clip, second):
    return 1 if clip.loops or clip.keeps_props else ease(min(1, second / PROP_GROWS, (clip.seconds - second) / PROP_GROWS))


def _unflipped(rotations):
    """Of the two quaternions for each rotation, the one nearer to the last."""
    signs = np.where((rotations[1:] * rotations[:-1]).sum(axis=1) < 0, -1, 1)
    return rotations * np.cumprod([1, *signs])[:, None]


def _keys(values, first, last, tolerance):
    """The frames after `first` that a straight blend can't do without."""
    errors = np.abs(values[first:last + 1] - np.linspace(values[first], values[last], last - first + 1)).max(axis=1)
    if errors.max() <= tolerance:
        return [last]
    worst = first + int(errors.argmax())
    return _keys(values, first, worst, tolerance) + _keys(values, worst, last, tolerance)
