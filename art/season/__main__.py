"""The Neighbour Watch: his odd socks, the signs of its jobs, and a cover for every season. Needs a screen, a virtual one will do."""
from items import icon
from items.catalogue import FLAT, ORIGIN, Entry
from items.finish import drawn, settle, shade
from lib import glb
from lib.model import CONTENT

from . import covers, signs, sock


def nodes_of(name, drawing, *args):
    nodes = drawn(Entry(name, drawing, args))
    shade(nodes)
    return nodes


stand = nodes_of("OddSock", sock.stand)
settle(stand, ORIGIN)
glb.write(CONTENT / "Models" / "World" / "OddSock.glb", stand)
for key, drawing, view, size in (("Items/OddSock", sock.icon, (-14, 8, 8), 192), ("Items/Television", signs.television, (-16, 10, 0), 192),
                                 ("Portraits/Boy", signs.waving_hand, (-14, 6, 0), 512)):
    icon.render(nodes_of(key, drawing), view, size).save(CONTENT / "Pictures" / f"{key}.png", optimize=True)
covers.save_all(nodes_of, CONTENT / "Pictures" / "Shop")
