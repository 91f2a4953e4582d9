"""Eyes, lids, brows, jaw, the corners of the mouth and the hat, each on a bone of its own.

What a pose says of them:
  brows   (raised -1..1, frown in degrees, the left higher than the right -1..1)
  eyes    (to the left, up, crossed) in degrees
  lids    (shut 0..1, the left more than the right, how much the eyes swell)
  mouth   (open 0..1, smile -1..1, the left corner higher than the right -1..1)
  hat     (lifted in metres, forward, sideways)
"""
from math import cos, pi, radians, sin, sqrt, tau

from mathutils import Vector

from .shape import AHEAD, stripes
from .skeleton import SIDES, Bone, Move, turn

PLAIN = dict(brows=(0, 0, 0), eyes=(0, 0, 0), lids=(0.2, 0, 0), mouth=(0, 0, 0), hat=(0, 0, 0))
# They move over the head, so neither they nor the head may keep the other's shade.
LOOSE = {"Hat", *(part + side for part in ("Eye", "Lid", "LowerLid", "Brow", "Lip") for side in SIDES)}
WHITE, INK, LASH, THROAT, TONGUE = "fffaf0", "241c28", "4a2c30", "47182a", "e0697a"
# How far above the middle of the eye a lid's rim is, in degrees. They meet in an arch when he smiles, and low when he doesn't.
UPPER_OPEN, LOWER_OPEN, MEET, MEET_SMILING, DROOP = 52, -50, -6, 10, 24
# By this share of its radius a shut eye sinks in, for only an open one is a ball. The ball itself sinks out of the lids' way.
LIDS_SINK, BALL_SINKS = 0.35, 0.5
OFF_SKIN = 0.005
# Half the line of a shut mouth. A thinner one falls to pieces when it is seen from some metres away.
THINNEST = 0.0075
# In a shut mouth, teeth and tongue are inside out by so much, and so aren't drawn.
HIDDEN = 0.003


def bones(face, head, at):
    height, half = face.mouth
    made = {"Hat": (0, 0, face.crown), "Jaw": (0, 0, height), "Mouth": (0, skin_ahead(face, 0, height), height)}
    for side, out in SIDES.items():
        mirror = Vector((out, 1, 1))
        made["Eye" + side] = made["Lid" + side] = made["LowerLid" + side] = Vector(face.eye) * mirror
        made["Brow" + side] = Vector(face.brow) * mirror
        made["Lip" + side] = (out * half, skin_ahead(face, half, height), height)
    return {name: Bone(head, at + Vector(place)) for name, place in made.items()}


def moves(face, wanted):
    raised, frown, cocked = wanted["brows"]
    left, up, crossed = wanted["eyes"]
    shut, wink, swell = wanted["lids"]
    opened, smile, smirk = wanted["mouth"]
    lifted, forward, sideways = wanted["hat"]
    height, half = face.mouth
    drop, size = max(0, opened) * half * 1.15, (1 + swell,) * 3
    meet = MEET + (MEET_SMILING - MEET) * min(1, max(0, smile * 1.5))
    made = {"Hat": Move(turn((forward, 0, sideways)), (0, 0, lifted)), "Jaw": Move(shift=(0, 0, -drop))}
    for (side, out), radius in zip(SIDES.items(), face.eye_radii):
        closed = min(1, max(0, shut - out * wink))
        back, tilt = -radius * closed ** 2, turn((0, 0, -out * frown * 0.8 * (1 - closed)))
        made["Eye" + side] = Move(turn((-up, left + out * crossed, 0)), (0, back * BALL_SINKS, 0), size)
        for lid, opened_to, pace in (("Lid", UPPER_OPEN, 1), ("LowerLid", LOWER_OPEN, 2)):
            rim = opened_to + (meet - opened_to) * closed ** pace
            made[lid + side] = Move(tilt @ turn((opened_to - rim, 0, 0)), (0, back * LIDS_SINK, 0), size)
        made["Brow" + side] = Move(turn((0, 0, -out * frown)), (0, 0, radius * (0.55 * (raised - out * cocked) + swell)))
        rise, wide = (smile - out * smirk) * half * 0.4, half * (1 + 0.2 * max(0, smile) - 0.3 * opened * (1 - abs(smile)))
        slope = skin_ahead(face, wide, height + max(0, rise - drop * 0.4)) - skin_ahead(face, half, height)
        made["Lip" + side] = Move(shift=(out * (wide - half), slope, rise - drop * 0.4))
    return made


def skin_ahead(face, x, height):
    _, wide, deep, ahead = _row(face, height)
    return ahead + deep * sqrt(max(0, 1 - (x / wide) ** 2))


def skin_normal(face, x, height, step=0.03):
    slopes = [(skin_ahead(face, x + a, height + b) - skin_ahead(face, x - a, height - b)) / (2 * step) for a, b in ((step, 0), (0, step))]
    return Vector((-slopes[0], 1, -slopes[1])).normalized()


def _row(face, height):
    below, above = next(pair for pair in zip(face.skull, face.skull[1:]) if height <= pair[1][0])
    return tuple(Vector(below).lerp(Vector(above), (height - below[0]) / (above[0] - below[0])))


def head(shape, face, skin, lid, iris=None, white=WHITE, sides=12):
    """Skull, mouth and eyes; `shape` is a view on the head's bone."""
    height = face.mouth[0]
    rows = [(row, "Jaw") for row in face.skull if row[0] < height - 0.015] + [(_row(face, height), {"Jaw": 0.5, shape.bone: 0.5})]
    rows += [(row, shape.bone) for row in face.skull if row[0] > height + 0.015]
    shape.tube(skin, [((0, y, z), (wide, deep), bone) for (z, wide, deep, y), bone in rows], sides=sides, axis=Vector((0, 0, 1)))
    line = max(face.mouth[1] * 0.09, THINNEST)
    _strip(shape, face, THROAT, OFF_SKIN, (line, 0), (-line, 1))
    _strip(shape, face, WHITE, OFF_SKIN + 0.006, (0, 0), (HIDDEN, 0.42))
    _strip(shape, face, TONGUE, OFF_SKIN + 0.006, (0, 0.6), (HIDDEN, 1))
    eyes(shape, face, lid, iris, white)


def _strip(shape, face, colour, off, *edges):
    """A band across the mouth. Each edge has a height and the share of the jaw's way that it goes."""
    height, half = face.mouth
    columns = (-1, -0.8, -0.42, 0, 0.42, 0.8, 1)
    points, weights = [], []
    for across in columns:
        corner = abs(across) ** 2.4
        for up, jaw in edges:
            points.append((across * half, skin_ahead(face, across * half, height + max(0, up)) + off, height + up * (1 - 0.5 * corner)))
            weights.append({"LipR" if across > 0 else "LipL": corner, "Jaw": (1 - corner) * jaw, shape.bone: (1 - corner) * (1 - jaw)})
    faces = [(2 * i + 1, 2 * i, 2 * i + 2, 2 * i + 3) for i in range(len(columns) - 1)]
    shape.add(points, weights, faces, [colour] * len(faces), closed=False,
              normals=[skin_normal(face, point[0], height) for point in points])


def eyes(shape, face, lid, iris=None, white=WHITE):
    for side, radius in zip(SIDES, face.eye_radii):
        ball = ((0, 1), (0.5, 0.87), (0.86, 0.51), (1, 0))
        pupil = ((0.84, 0.6), (1.02, 0.37), (1.06, 0)) if iris else ((0.94, 0.36), (1.04, 0.24), (1.07, 0))
        for colour, rows in ((white, ball), (stripes(iris or INK, INK), pupil)):
            shape.on("Eye" + side).tube(colour, [(AHEAD * y * radius, size * radius) for y, size in rows], sides=8)
        if iris:
            shape.on("Eye" + side).at(angles=(-15, -17, 0)).stud(white, (0, 1.05 * radius, 0), 0.2 * radius, sides=6, height=0.3)
        rim, skin = [(0, 0.97), (0, 1), (0.09, 1)], [(0.4, 1), (0.8, 1)]
        upper, lower = shape.on("Lid" + side), shape.on("LowerLid" + side)
        _lid(upper, face, UPPER_OPEN, radius * 1.1, DROOP, rim + skin, (LASH, LASH, lid, lid))
        _lid(lower, face, LOWER_OPEN, radius * 1.06, 0, rim[1:2] + skin, (lid, lid))


def _lid(eye, face, opened_to, radius, droop, rows, colours, steps=6):
    """The front of a ball above its rim, or below it, with corners that droop. Rows are (share of the way to the top, size)."""
    shape = eye.at(angles=(-opened_to, 0, 0), scale=(1, 1, 1 if opened_to > 0 else -1))
    closing, head = turn((opened_to - (MEET + MEET_SMILING) / 2, 0, 0)), shape.joint(shape.bones[shape.bone].parent)
    points, normals = [], []
    for share, size in rows:
        for step in range(steps + 1):
            around = pi * step / steps
            rim = -radians(droop) * cos(around) ** 2
            up = rim + (pi / 2 - rim) * share
            points.append(Vector((cos(up) * cos(around), cos(up) * sin(around), sin(up))) * radius * size)
            shut = eye.space @ (closing @ (eye.space.inverted() @ shape.space @ points[-1])) - head
            normals.append(closing.inverted() @ skin_normal(face, shut.x, shut.z))
    corners = [row * (steps + 1) + step for row in range(len(colours)) for step in range(steps)]
    faces = [(corner, corner + 1, corner + steps + 2, corner + steps + 1) for corner in corners]
    shape.add(points, [shape.bone] * len(points), faces, [colour for colour in colours for _ in range(steps)], closed=False, normals=normals)


def brows(shape, colour, length, thickness):
    path = ((-0.45, 0.02, -0.04, 0.6), (0, 0.02, 0.05, 1), (0.6, -0.16, -0.02, 0))
    for side, out in SIDES.items():
        shape.on("Brow" + side).pipe(colour, [(out * x * length, y * length, z * length, r * thickness) for x, y, z, r in path], 5)


def ears(shape, colour, centre, size):
    for side in shape.both():
        side.ball(colour, centre, (size * 0.62, size * 0.45, size), sides=6)


def spots(shape, face, colour, x, height, radius):
    _, wide, _, _ = _row(face, height)
    for side in shape.both():
        side.at((x, skin_ahead(face, x, height), height), (0, -62 * x / wide, 0)).stud(colour, (0, 0, 0), radius, sides=5, height=0.2)
