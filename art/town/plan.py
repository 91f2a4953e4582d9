"""The measures that several parts of the town share, and how its meshes are grouped."""
WEST, EAST, SOUTH, NORTH = -54, 54, -52, 62
PLATEAU = 3.5
RING_X, RING_Z = (-26, 28), (-24, 30)
PLOT_X, PLOT_Z = (-20, 20), (-16, 24)

# Holes that the house's model lines.
SHAFT = (-13.25, -10.75), (-21.25, -18.75)
MARY_RAMP = (-46, -44), (32, 38)
CULVERT_X, CULVERT_HEIGHT = (-10, -8), 2.5

DECOR_REACH = 28


class Quarter:
    """Opens the three groups that a city skin replaces. Decor is small, and drawn only from nearby."""

    def __init__(self, name):
        self.name = name

    def building(self, m):
        return self._group(m, "Building", grid=2.5)

    def territory(self, m):
        return self._group(m, "Territory", grid=2.5)

    def decor(self, m):
        return self._group(m, "Decor", grid=4, reach=DECOR_REACH)

    def _group(self, m, category, **options):
        return m.group(self.name + category, cell="Outside", quarter=self.name, category=category, **options)
