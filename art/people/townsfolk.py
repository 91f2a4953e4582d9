"""What the story's friendly people share: a plain kind of head, and their feelings."""
from . import face
from .acting import BLISS, GLAD, GLUM, act, breath, loop, wave
from .enemy_clips import paralyzed
from .figure import HEAD
from .posing import pose
from .skeleton import Face

FRIENDLY = dict(brows=(0.25, -4, 0), lids=(0.2, 0, 0), mouth=(0, 0.6, 0))
CROSS = dict(brows=(-0.3, 26, 0), lids=(0.3, 0, 0.05), mouth=(0.1, -1, 0))
AKIMBO = dict(hand=(0.18, 0, -0.55), grip=(70, 40, 0.9), aim=(-0.6, 0.3, -0.8), palm=(0, -1, 0), elbows=0.6)
FOREFINGER = dict(gripR=(0, 0, 1), pointR=1, aimR=(0, 0.15, 1), palmR=(-0.6, 1, 0))


def oval(wide, high, eye, chin=1.0):
    """A head of this half width and height, with eyeballs of this radius."""
    rows = ((-0.2, 0.3 * chin, 0.3), (-0.13, 0.68 * chin, 0.2), (0.06, 0.5 + 0.44 * chin, 0.1), (0.3, 1, 0.06), (0.52, 0.95, 0.04),
            (0.7, 0.72, 0.02), (0.8, 0.3, 0))
    skull = tuple((z * high, size * wide, size * wide * 0.95, y * wide) for z, size, y in rows)
    return Face(skull, eye=(wide * 0.39, wide * 0.92 - eye * 0.58, high * 0.33), eye_radii=(eye, eye),
                brow=(wide * 0.42, wide * 0.96, high * 0.33 + eye * 1.55), mouth=(high * 0.03, wide * 0.38), crown=high * 0.66)


def head(figure, skin, blush, brow, iris=None, nose=(0.022, 0.024, 0.02), brow_size=0.011):
    """Returns the view on the head."""
    shape, its = figure.on(HEAD), figure.build.face
    wide, middle = its.skull[3][1], (its.eye[2] + its.mouth[0]) / 2
    figure.neck(skin, wide * 0.34)
    face.head(shape, its, skin, skin, iris, sides=16)
    face.brows(shape, brow, wide * 0.62, brow_size)
    face.ears(shape, blush, (wide * 1.02, 0, its.eye[2] - 0.02), wide * 0.25)
    shape.ball(blush, (0, face.skin_ahead(its, 0, middle) + nose[1] * 0.4, middle + 0.005), nose)
    return shape


def hair(shape, its, colour, tilt=36):
    """A cap of it, tipped back from the brow to the nape."""
    wide, top = its.skull[3][1], its.skull[-1][0]
    centre = top * 0.5
    high = (top - centre) * 1.22
    rows = [(-0.02, 0.95), (0, 1.1), (0.35 * high, 1.1), (0.72 * high, 0.86), (0.96 * high, 0.45), (1.03 * high, 0)]
    shape.at((0, -0.004, centre), (-tilt, 0, 0)).lathe(colour, [(z, (size * wide, size * wide * 1.05)) for z, size in rows], 14)
    shape.ball(colour, (0, -wide * 0.3, top * 0.3), (wide * 0.92, wide * 0.78, top * 0.42), sides=10)


def clips(build, rest, idle):
    """`idle` tells when its sound begins and ends."""
    return {"idle": idle, "happy": _happy(rest), "sad": _sad(build, rest), "angry": _angry(rest), "shocked": paralyzed(pose()),
            "talk": _talk(rest)}


def _happy(rest):
    crouched = pose(**GLAD, shift=(0, -0.03, -0.2), back=(14, 0, 0), head=(-14, 0, 0), hand=(0.25, 0.45, -0.2), grip=(0, 0, 1))
    aloft = pose(**GLAD, shift=(0, 0, 0.24), foot=(-0.12, 0.36, 45), back=(-10, 0, 0), hand=(0.6, 0.15, 0.72), grip=(-10, 70, 0),
                 hat=(0.07, -8, 0))
    clapping = pose(**BLISS, head=(-4, 0, 10), hand=(-0.08, 0.58, -0.18), grip=(0, 0, 0.05), aim=(0, 0.6, 0.8), palm=(-1, 0, 0))
    return act((0, rest), (0.22, crouched), (0.48, aloft), (0.74, crouched), (1, 1.7, clapping), (2, rest),
               waves=[wave(3, 0.95, 1.75, handL=(0.12, 0, 0), handR=(0.12, 0, 0), shift=(0, 0, 0.012))])


def _sad(build, rest):
    drooping = pose(**GLUM, shift=(0, 0, -0.06), back=(18, 0, 0), head=(8, 0, 6), eyes=(0, -12, 0), hand=(0.16, 0.3, -0.92), hat=(0, 6, 0))
    wiping = pose(drooping, lids=(0.7, -0.3, 0), handR=build.hand_by_head(0.12, build.face.eye[1] + 0.08, -0.06), gripR=(30, 0, 0.9),
                  aimR=(-0.4, 0, 1), palmR=(-1, 0, 0))
    return act((0, rest), (0.6, 1.2, drooping), (1.55, 2.1, wiping), (2.5, drooping), (3, rest),
               waves=[wave(3, 0.6, 2.3, back=(3, 0, 0), mouth=(0.2, 0, 0)), wave(2, 1.5, 2.15, handR=(0.04, 0, 0))])


def _angry(rest):
    """A stamp, and a wagging finger."""
    raised = pose(**CROSS, **AKIMBO, shift=(-0.04, 0, -0.03), back=(-8, 0, 0), footR=(0.16, 0.3, -10))
    stamped = pose(raised, shift=(0, 0, -0.1), back=(16, 0, 0), head=(-16, 0, 0), footR=(0, 0, 0), hat=(0.06, 0, 0), mouth=(0.8, -0.9, 0))
    wagging = pose(stamped, **FOREFINGER, shift=(0, 0, -0.04), back=(10, 10, 0), head=(-10, -10, 0), handR=(0.2, 0.66, 0.05), hat=(0, 0, 0),
                   mouth=(0.45, -0.9, 0), elbows=0.2)
    return act((0, rest), (0.28, raised), (0.42, stamped), (0.7, 1.7, wagging), (2, rest), Stamp=0.42,
               waves=[wave(4, 0.65, 1.75, aimR=(0.45, 0, 0), handR=(0.05, 0, 0), mouth=(0.35, 0, 0), head=(0, 6, 0))])


def _talk(rest):
    easy = pose(rest, mouth=(0.38, 0.5, 0), lids=(0.15, 0, 0), head=(0, 0, 0), eyes=(0, 0, 0))
    offering = pose(easy, handR=(0.35, 0.6, -0.35), gripR=(-15, -70, 0.1), aimR=(0, 0, 0), head=(-3, 5, 7), brows=(0.9, -8, 0), elbows=0)
    insisting = pose(offering, **FOREFINGER, handR=(0.3, 0.5, 0), head=(4, -5, -5), brows=(0.3, 4, 0.5), back=(5, 0, 0))
    return act((0, easy), (0.5, 1.1, offering), (1.6, 2.4, insisting), (3, easy), loops=True,
               waves=[wave(11, mouth=(0.27, 0, 0)), wave(4, mouth=(0.14, 0.15, 0), head=(3, 0, 0), handR=(0, 0, 0.03)), breath(1)])


def seated(build, seat):
    """On a seat of this height, swinging her legs."""
    sitting = pose(**FRIENDLY, shift=(0, 0, (seat + 0.07 - build.hip_height) / build.leg), foot=(0.55, 0.12, 10), hand=(0.3, 0.15, -0.85),
                   grip=(-50, 60, 0.1))
    return loop(3, sitting, wave(3, footL=(0.16, 0.06, 0), footR=(-0.16, -0.06, 0)), wave(1, head=(0, 14, 6), eyes=(10, 0, 0)))


def marvelling(build, seat):
    """From that seat he points ahead, and can hardly keep on it."""
    pointing = pose(seated(build, seat).motion(0), **GLAD, back=(8, 0, 0), head=(-14, 0, 0), eyes=(0, 8, 0), handL=(0.45, 0.7, 0.5),
                    gripL=(0, 60, 1), pointL=1)
    return loop(1.2, pointing, wave(2, footL=(0.16, 0.06, 0), footR=(-0.16, -0.06, 0), shift=(0, 0, 0.02)), wave(1, handL=(0, 0.06, 0)))


def waving(rest):
    """With the whole arm."""
    reaching = pose(rest, **GLAD, back=(-4, 0, -5), head=(-4, 0, 8), handR=(0.62, 0.15, 0.7), gripR=(0, 0, 0), aimR=(0.3, 0, 1),
                    palmR=(0, 1, 0))
    return loop(1.5, reaching, wave(3, handR=(0.16, 0, -0.08), back=(0, 0, 2)), wave(3, shift=(0, 0, 0.012)))
