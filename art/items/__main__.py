"""Writes the models and icons of all items and bullets, or of those named in ONLY, as in ONLY=Apple,Gun."""
import os

from lib import glb
from lib.model import CONTENT

from . import bullets, cardboard, gadgets, garden, guns, icon, keys, melee, papers, party, tools, traps, vessels  # noqa: F401 (they fill ENTRIES)
from .catalogue import ENTRIES
from .finish import drawn, settle, shade, surfaces


def write(entry):
    nodes = drawn(entry)
    shade(nodes)
    settle(nodes, entry.grip)
    glb.write(CONTENT / f"{entry.key}.glb", nodes)
    if entry.view:
        path = CONTENT / "Pictures" / "Items" / f"{entry.name}.png"
        path.parent.mkdir(exist_ok=True)
        icon.render(nodes, entry.view).save(path, optimize=True)
    print(f"{entry.key}: {sum(len(surface.triangles) for _, surface in surfaces(nodes))} triangles, {len(surfaces(nodes))} calls")


only = os.environ.get("ONLY")
for wanted in ENTRIES:
    if not only or wanted.name in only.split(","):
        write(wanted)
