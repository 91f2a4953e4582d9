"""Draws a model as an icon: one light for all, an ink line around it, and nothing behind."""
import numpy as np
from PIL import Image, ImageFilter

from lib import palette
from lib.mesh import placement

SIZE = 192
SAMPLES = 3
LINE = 3.5
MARGIN = 6
GLASS_COVER = 0.38
# The eye looks down -z, so +x is on its left.
KEY = np.array((0.25, 0.62, 0.74))
RIM = np.array((-0.85, 0.25, -0.46))
SHINE = (KEY + (0, 0, 1)) / np.linalg.norm(KEY + (0, 0, 1))


def render(nodes, view, size=SIZE):
    yaw, pitch, roll = view
    turn = placement(roll=roll) @ placement(pitch=pitch) @ placement(yaw=yaw)
    parts = [(material, surface, np.array(turn @ node.matrix)) for node in nodes if node.mesh
             for material, surface in node.mesh.surfaces.items()]
    places = [np.array(surface.positions) @ matrix[:3, :3].T + matrix[:3, 3] for _, surface, matrix in parts]
    low, high = np.vstack(places).min(axis=0), np.vstack(places).max(axis=0)
    side = size * SAMPLES
    zoom = (size - 2 * MARGIN) * SAMPLES / (high - low)[:2].max()

    # Per pixel: depth, colour, normal, openness, and whether it glows.
    solid, glass = (np.full((side, side, 9), (-np.inf, *[0] * 8), np.float32) for _ in range(2))
    for (material, surface, matrix), place in zip(parts, places):
        count = len(place)
        screen = (place - (low + high) / 2) * (-zoom, -zoom, zoom) + (side / 2, side / 2, 0)
        openness = np.ones(count) if surface.light is None else surface.light[:, 3]
        values = np.column_stack([screen[:, 2], surface.colours, np.array(surface.normals) @ matrix[:3, :3].T, openness,
                                  np.full(count, material == "glow")])
        for triangle in map(list, surface.triangles):
            _fill(glass if material == "glass" else solid, screen[triangle, :2], values[triangle])

    covered, glazed = np.isfinite(solid[..., 0]), glass[..., 0] > solid[..., 0]
    colour = _lit(solid)
    colour[~covered] = palette.linear("slate")
    colour[glazed] += (_lit(glass)[glazed] - colour[glazed]) * GLASS_COVER
    return _inked(colour, covered | glazed)


def _fill(target, corners, values):
    (ax, ay), (bx, by), (cx, cy) = corners
    area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
    if area < 1e-6:
        return
    (left, top), (right, bottom) = np.floor(corners.min(axis=0)).astype(int), np.ceil(corners.max(axis=0)).astype(int)
    y, x = np.ogrid[top + 0.5:bottom, left + 0.5:right]
    b, c = ((x - ax) * (cy - ay) - (y - ay) * (cx - ax)) / area, ((bx - ax) * (y - ay) - (by - ay) * (x - ax)) / area
    a = 1 - b - c
    patch = target[top:bottom, left:right]
    nearer = (a > -1e-6) & (b > -1e-6) & (c > -1e-6) & (a * values[0, 0] + b * values[1, 0] + c * values[2, 0] > patch[..., 0])
    patch[nearer] = np.column_stack([a[nearer], b[nearer], c[nearer]]) @ values


def _lit(pixels):
    paint, normal, openness, glows = pixels[..., 1:4], pixels[..., 4:7], pixels[..., 7:8], pixels[..., 8:9]
    normal = normal / np.maximum(np.linalg.norm(normal, axis=2, keepdims=True), 1e-6)

    def facing(way):
        return np.maximum(normal @ way, 0)[..., None]

    light = openness * (0.44, 0.41, 0.5) + facing(KEY) * (0.5 + 0.5 * openness) * (1.0, 0.95, 0.8)
    gloss = facing(SHINE) ** 90 * 0.16 + facing(RIM) ** 2 * (0.16, 0.2, 0.32)
    return np.where(glows > 0.5, paint * (0.85 + 0.3 * facing(KEY)), paint * light + gloss * openness)


def _inked(colour, covered):
    colour = np.clip(colour, 0, 1)
    encoded = np.where(colour <= 0.0031308, colour * 12.92, 1.055 * colour ** (1 / 2.4) - 0.055) * 255
    # Clear pixels hold ink too, so that no fringe shows when the game scales the picture.
    encoded[~covered] = palette.srgb("ink")
    spread = Image.fromarray(covered.astype("uint8") * 255).filter(ImageFilter.GaussianBlur(LINE * SAMPLES / 1.7))
    picture = Image.fromarray(encoded.round().astype("uint8")).reduce(SAMPLES)
    picture.putalpha(spread.point(lambda value: 255 * (value > 11)).reduce(SAMPLES))
    return picture
