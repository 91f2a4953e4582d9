"""What is round becomes a stack of boxes: a few layers that keep the outline."""
from itertools import pairwise
from typing import NamedTuple

STEP = 0.5
MOST_LAYERS = 5
# A square as large as the circle.
SQUARED = 0.886
LEAST_LOSS = 0.08


class Layer(NamedTuple):
    bottom: float
    top: float
    radius: float
    paint: str

    @property
    def height(self):
        return self.top - self.bottom


def layers(profile, paints):
    """From a lathe's profile of (radius, height), with a paint for each band."""
    bands = [(*sorted((a, b), key=lambda point: point[1]), paint) for (a, b), paint in zip(pairwise(profile), paints)]
    bands = [(low, high, paint) for low, high, paint in bands if high[1] - low[1] > 1e-4]
    if not bands:
        return []
    found = []
    for bottom, top in pairwise(_cuts(bands)):
        middle = (bottom + top) / 2
        reaching = [(_radius(low, high, middle), paint) for low, high, paint in bands if low[1] < middle < high[1]]
        if reaching:
            found.append(Layer(bottom, top, *max(reaching, key=lambda pair: pair[0])))
    return _simplified(found)


def _cuts(bands):
    cuts = {height for (_, low), (_, high), _ in bands for height in (low, high)}
    for (near, low), (far, high), _ in bands:
        pieces = min(MOST_LAYERS, max(1, round((high - low) / STEP))) if abs(near - far) > 0.12 else 1
        cuts |= {low + (high - low) * piece / pieces for piece in range(1, pieces)}
    return sorted(cuts)


def _radius(low, high, height):
    return low[0] + (high[0] - low[0]) * (height - low[1]) / (high[1] - low[1])


def _simplified(stack):
    """Joins the two layers that differ least, again and again."""
    height, widest = stack[-1].top - stack[0].bottom, max(layer.radius for layer in stack)
    most = min(MOST_LAYERS, 2 + round(height / STEP))
    while len(stack) > 1:
        loss, index = min((_loss(a, b) / (height * widest), index) for index, (a, b) in enumerate(pairwise(stack)))
        if loss > LEAST_LOSS and len(stack) <= most:
            break
        a, b = stack[index], stack[index + 1]
        radius = (a.radius * a.height + b.radius * b.height) / (a.height + b.height)
        stack[index:index + 2] = [Layer(a.bottom, b.top, radius, max(a, b, key=_weight).paint)]
    return stack


def _loss(a, b):
    thinner = min(a.height, b.height)
    contrast = 0.9 if _glows(a) != _glows(b) else 0.25 if a.paint != b.paint else 0
    return (abs(a.radius - b.radius) + contrast * max(a.radius, b.radius)) * thinner


def _weight(layer):
    """A light outshines what is around it, but not a thin one a whole roof."""
    return layer.height * (4 if _glows(layer) else 1)


def _glows(layer):
    return layer.paint.startswith("glow:")
