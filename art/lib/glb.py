"""Writes nodes as a binary glTF file: the same bytes for the same model."""
import io
import json
import os
import struct

import numpy as np

from . import palette
from .paint import FINISHES, OPACITY
from .textures import TEXTURES

COMPONENTS = {"uint8": 5121, "uint16": 5123, "uint32": 5125, "float32": 5126}
SHAPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}
VERTICES, INDICES = 34962, 34963
NEAREST, LINEAR, LINEAR_MIPMAP_NEAREST = 9728, 9729, 9985
# The game is left-handed, the file right-handed.
MIRROR = np.array((1, 1, -1))


class Writer:
    """`is_packed` halves a file whose vertices needn't be finer than their mesh's size in 65,536 steps."""

    def __init__(self, is_packed=False):
        self.is_packed = is_packed
        self.data = bytearray()
        self.lists = {"samplers": [{"magFilter": NEAREST, "minFilter": NEAREST}, {"magFilter": LINEAR, "minFilter": LINEAR_MIPMAP_NEAREST}]}
        self._made = {}

    def node(self, node):
        position, rotation, scale = node.matrix.decompose()
        entry = {"name": node.name, "translation": _tidy(np.array(position) * MIRROR)}
        if abs(rotation.w) < 1:
            entry["rotation"] = _tidy((-rotation.x, -rotation.y, rotation.z, rotation.w), 7)
        if _tidy(scale) != [1, 1, 1]:
            entry["scale"] = _tidy(scale)
        if node.extras:
            entry["extras"] = node.extras
        if node.mesh:
            entry["mesh"] = self._once("meshes", node.mesh, self._mesh)
        return self._append("nodes", entry)

    def save(self, path, roots):
        document = {"asset": {"version": "2.0", "generator": "Gloamvale art"}, "scene": 0, "scenes": [{"nodes": roots}],
                    "buffers": [{"byteLength": len(self.data)}], **self.lists}
        if not self.data:
            del document["buffers"]
        text = json.dumps(document, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        body = struct.pack("<I4s", len(text), b"JSON") + text
        if self.data:
            body += struct.pack("<I4s", len(self.data), b"BIN\0") + self.data
        path.parent.mkdir(parents=True, exist_ok=True)
        beside = path.with_suffix(".part")
        beside.write_bytes(struct.pack("<4sII", b"glTF", 2, 12 + len(body)) + body)
        os.replace(beside, path)

    def _mesh(self, mesh):
        return {"name": mesh.name, "primitives": [self._primitive(*item, mesh) for item in mesh.surfaces.items() if item[1].triangles]}

    def _primitive(self, material, surface, mesh):
        count = len(surface.positions)
        attributes = {
            "POSITION": self._vectors(np.array(surface.positions) * MIRROR, bounds=True),
            "NORMAL": self._vectors(np.array(surface.normals) * MIRROR, most=254, low=-1, high=1),
            "TEXCOORD_0": self._vectors(np.array(surface.uvs)),
            "COLOR_0": self._colours(np.tile((0, 0, 0, 1), (count, 1)) if surface.light is None else surface.light,
                                     mesh.is_indoors and not self.is_packed),
        }
        if material in TEXTURES:
            tints = np.array(surface.tints)
            attributes["COLOR_1"] = self._colours(tints if self.is_packed else np.hstack([tints, np.ones((count, 1))]))
        indices = np.array(surface.triangles, "uint16" if count < 65535 else "uint32")[:, ::-1].reshape(-1, 1)
        return {"attributes": attributes, "indices": self._accessor(indices, INDICES),
                "material": self._once("materials", material, self._material)}

    def _material(self, name):
        texture = self._once("textures", name if name in TEXTURES else "palette", self._texture)
        surface = {"baseColorTexture": {"index": texture}, "metallicFactor": 0}
        entry = {"name": name.title(), "pbrMetallicRoughness": surface}
        if FINISHES.get(name):
            entry["extras"] = FINISHES[name]
        if name in OPACITY:
            entry["alphaMode"], surface["baseColorFactor"] = "BLEND", [1, 1, 1, OPACITY[name]]
        return entry

    def _texture(self, name):
        png = io.BytesIO()
        (TEXTURES[name][0]() if name in TEXTURES else palette.picture()).save(png, "PNG")
        image = self._append("images", {"name": name.title(), "mimeType": "image/png", "bufferView": self._view(png.getvalue())})
        return {"source": image, "sampler": int(name in TEXTURES)}

    def _vectors(self, values, bounds=False, most=65535, low=None, high=None):
        if not self.is_packed:
            return self._accessor(values.astype("float32"), bounds=bounds)
        start = values.min(axis=0) if low is None else np.full(values.shape[1], low)
        step = max(((values.max(axis=0) if high is None else high) - start).max() / most, 1e-9)
        steps = np.round((values - start) / step).astype("uint8" if most < 256 else "uint16")
        return self._accessor(steps, extras={"from": start.tolist(), "step": step})

    def _colours(self, values, fine=False):
        """In the dark, eight bits would show as coloured blotches. Ten are enough, and pack better than sixteen."""
        if fine:
            return self._accessor(np.round(np.clip(values, 0, 1) * 1023).astype("uint16") * 64, normalized=True)
        return self._accessor(np.round(np.clip(values, 0, 1) * 255).astype("uint8"))

    def _accessor(self, values, target=VERTICES, bounds=False, normalized=False, extras=None):
        view = self._view(values.tobytes(), **({"target": target} if target else {}))
        entry = {"bufferView": view, "componentType": COMPONENTS[values.dtype.name],
                 "count": len(values), "type": SHAPES[values.shape[1]]}
        if extras:
            entry["extras"] = extras
        elif values.dtype == "uint8" or normalized:
            entry["normalized"] = True
        if bounds:
            entry["min"], entry["max"] = values.min(axis=0).tolist(), values.max(axis=0).tolist()
        return self._append("accessors", entry)

    def _view(self, data, **more):
        entry = {"buffer": 0, "byteOffset": len(self.data), "byteLength": len(data), **more}
        self.data += data + bytes(-len(data) % 4)
        return self._append("bufferViews", entry)

    def _once(self, kind, key, make):
        if (kind, key) not in self._made:
            self._made[kind, key] = self._append(kind, make(key))
        return self._made[kind, key]

    def _append(self, kind, entry):
        self.lists.setdefault(kind, []).append(entry)
        return len(self.lists[kind]) - 1


def _tidy(values, digits=4):
    return [round(float(value), digits) + 0.0 for value in values]


def write(path, nodes, is_packed=False):
    writer = Writer(is_packed)
    writer.save(path, roots=[writer.node(node) for node in nodes])
