"""Furniture and clutter. A prop is drawn about its foot, looking along +z; one for a wall has its back at z 0."""
from functools import wraps


def prop(draw):
    """Lets `draw(m, ...)` be called as `draw(m, pose, ..., scale=1, pitch=0, roll=0)`."""
    @wraps(draw)
    def placed(m, pose, *args, scale=1, pitch=0, roll=0, **options):
        with m.at(*pose, pitch, roll, scale):
            draw(m, *args, **options)
    return placed


def small(draw):
    """A prop that is only drawn from near by."""
    @wraps(draw)
    def detailed(m, *args, **options):
        with m.detail():
            draw(m, *args, **options)
    return prop(detailed)


def noisy(m, name, pose, draw, *args, **options):
    """A prop of its own that can be knocked over."""
    with m.thing(f"Noisy_{name}", *pose):
        draw(m, ((0, 0, 0), 0), *args, **options)


def spread(count, width):
    """Evenly spaced places across a width, about its middle."""
    return [width * ((i + 0.5) / count - 0.5) for i in range(count)]
