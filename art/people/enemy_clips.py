"""What both men do. Each function gets the pose in which the man stands when nothing happens."""
from .acting import BLISS, DAZED, FURIOUS, GLOATING, LISTENING, STARTLED, SUSPICIOUS, act, breath, loop, wave
from .posing import pose


def clips(build, rest):
    return {
        "alert": _alert(build, rest), "lookingAround": _looking_around(build, rest),
        "jump": _jump(rest), "catch": _catch(rest), "angry": _angry(rest), "stunned": _stunned(rest), "paralyzed": paralyzed(rest),
        "brokenNeckStun": _head_backwards(rest), "chickenStun": _chicken(rest), "unicornStun": _unicorn(rest), "duckStun": _duck(rest),
        "minecraftStun": _rainbow(rest),
    }


def listening(build, rest):
    ear = build.hand_by_head(build.face.skull[3][1] + 0.11, 0, -0.03)
    return pose(rest, **LISTENING, handR=ear, gripR=(0, 60, 0.2), aimR=(0.1, 0, 1), palmR=(-0.3, 1, 0), eyes=(-14, 4, 0),
                hat=(0.02, -8, -6),
                temper=0.3)


def _alert(build, rest):
    """What was that? He jumps, his hat jumps higher, and he cups his ear."""
    ducked = pose(rest, shift=(0, 0, -0.12), back=(12, 0, 0), lids=(0.9, 0, 0))
    upright = pose(rest, **STARTLED, shift=(0, 0, 0.1), foot=(0, 0.12, 30), back=(-14, 0, 0), head=(6, 0, 0), neck=(0, 0, 0.09),
                   hand=(0.7, 0.2, 0.1), grip=(-30, 70, 0), hat=(0.3, -16, 8), temper=0.6)
    cupped = pose(listening(build, rest), shift=(0.05, 0, -0.1), back=(10, 14, 14), head=(-8, 20, 10), handL=(0.6, -0.15, -0.65))
    return act((0, rest), (0.08, ducked), (0.22, 0.36, upright), (0.6, 1.2, cupped), waves=[wave(2, 0.6, 1.2, eyes=(12, 0, 0))],
               Startle=0.1)


def _looking_around(build, rest):
    """Bent double, with a hand over his eyes."""
    peering = pose(rest, **SUSPICIOUS, shift=(0, -0.08, -0.15), hips=(14, 0, 0), back=(16, 0, 0), head=(-26, 0, 0), elbows=0.5,
                   handR=build.hand_by_head(0.17, build.face.brow[1] - 0.04, build.face.brow[2] + 0.09), gripR=(55, 0, 0.05),
                   aimR=(-1, 0.4, 0.1), palmR=(0, 0, -1),
                   handL=(0.5, -0.4, -0.6), gripL=(0, 0, 0.8))
    left = pose(peering, shift=(-0.08, -0.08, -0.17), hips=(14, 20, 0), back=(16, 34, -4), head=(-26, 10, 0), eyes=(22, 0, 0))
    right = pose(peering, shift=(0.08, -0.08, -0.17), hips=(14, -20, 0), back=(16, -34, 4), head=(-26, -10, 0), eyes=(-22, 0, 0),
                 brows=(-0.1, 14, -0.6))
    return act((0, peering), (0.3, 0.75, left), (1.25, 1.7, right), (2, peering), loops=True)


def _jump(rest):
    """The code carries him through the air from the first moment, so there is hardly a crouch."""
    rest = pose(rest, **FURIOUS)
    crouched = pose(rest, shift=(0, -0.08, -0.26), hips=(20, 0, 0), back=(20, 0, 0), head=(-30, 0, 0), hand=(0.45, -0.5, -0.6))
    stretched = pose(rest, shift=(0, 0, 0.04), back=(-12, 0, 0), foot=(-0.08, 0.06, 45), hand=(0.4, 0.4, 0.75), grip=(0, 60, 0))
    tucked = pose(rest, back=(24, 0, 0), head=(-20, 0, 0), footL=(0.45, 0.55, -10), footR=(-0.3, 0.48, 50), hand=(0.85, 0.1, 0.3),
                  grip=(20, 20, 0), hat=(0.1, -12, 0))
    landed = pose(crouched, hand=(0.5, 0.55, -0.3))
    return act((0, crouched), (0.16, stretched), (0.42, 0.6, tucked), (0.87, landed), (1, pose(landed, shift=(0, 0, -0.12))),
               TakeOff=0.05, Land=0.87)


def _catch(rest):
    """He rears up, pounces, and holds the catch before his face."""
    rest = pose(rest, **FURIOUS, elbows=0)
    reared = pose(rest, back=(-18, 0, 0), head=(20, 0, 0), hand=(0.7, 0.1, 0.55), grip=(10, 70, 0.15), footL=(0.2, 0.25, 0))
    pounced = pose(rest, shift=(0, 0.15, -0.2), hips=(12, 0, 0), back=(14, 0, 0), head=(-24, 0, 0), footL=(0.4, 0, 0),
                   hand=(-0.02, 0.88, 0.1), grip=(15, 0, 0.75))
    held = pose(pounced, **GLOATING, shift=(0, 0.1, -0.12), hips=(5, 0, 0), back=(6, 0, 0), head=(-4, 0, 16), hand=(0, 0.68, -0.15))
    return act((0, rest), (0.29, reared), (0.5, 0.67, pounced), (1.04, held), (1.6, pose(held, head=(0, 0, -12))),
               waves=[wave(3, 0.9, 1.6, mouth=(0.3, 0, 0), shift=(0, 0, 0.012))], Grab=0.5)


def _angry(rest):
    """Two stamps of the right foot, then a fist shaken at the sky."""
    cross = pose(rest, **FURIOUS, elbows=0)
    raised = pose(cross, shift=(-0.06, 0, -0.03), back=(-12, 0, -8), footR=(0.25, 0.45, -15), hand=(0.5, 0.3, -0.1), grip=(0, 0, 1),
                  mouth=(0.1, -1, 0))
    stamped = pose(cross, shift=(0, 0, -0.14), back=(26, 0, 4), head=(-28, 0, 0), hand=(0.55, -0.2, -0.75), grip=(-30, 0, 1),
                   hat=(0.14, -8, 0), temper=1.3)
    fist = pose(cross, back=(-6, 14, -8), head=(-10, -14, 0), handR=(0.35, 0.32, 0.7), handL=(0.5, 0, -0.6), grip=(10, 0, 1))
    shaking = wave(4, 1, 1.8, handR=(0, 0.18, -0.08), back=(4, 0, 0), mouth=(0.25, 0, 0), temper=0.3)
    return act((0, rest), (0.28, raised), (0.4, stamped), (0.68, raised), (0.8, stamped), (1.05, 1.72, fist), (2, rest),
               waves=[shaking], Stamp=(0.4, 0.8))


def _stunned(rest):
    limp = pose(rest, **DAZED, shift=(0, 0, -0.14), back=(12, 0, 0), footL=(0.12, 0, 0), footR=(-0.1, 0, 0), grip=(35, 40, 0.1),
                hand=(0.5, 0.25, -0.78), hat=(0.02, -8, 20), elbows=0)
    return loop(2, limp, wave(1, shift=(0, 0.06, 0)), wave(1, phase=0.25, shift=(0.08, 0, 0)), wave(1, phase=-0.11, back=(14, 0, 0)),
                wave(1, phase=0.14, back=(0, 0, 16)), wave(2, head=(18, 0, 0)), wave(2, phase=0.25, head=(0, 0, 24)),
                wave(1, handL=(0.16, 0, 0), handR=(-0.16, 0, 0)), wave(3, eyes=(0, 22, 0)), wave(3, phase=0.25, eyes=(0, 0, 22)))


def paralyzed(rest):
    """Spread like a star, and rattling."""
    star = pose(rest, **STARTLED, shift=(0, 0, 0.08), foot=(0, 0.14, 25), stance=(0.25, 0.25, 20), back=(-10, 0, 0), head=(0, 0, 0),
                hand=(0.88, 0.1, 0.3), grip=(-35, 60, -0.15), hat=(0.2, 0, 0), neck=(0, 0, 0.05), temper=0.6, elbows=0)
    return loop(0.8, star, wave(6, phase=0.25, shift=(0.025, 0, 0), head=(0, 0, 9), hat=(0.03, 0, -10), temper=0.4),
                wave(4, handL=(0, 0, 0.22), handR=(0, 0, -0.22), back=(6, 0, 0), mouth=(0.25, 0, 0), eyes=(0, 0, 16)),
                wave(3, footL=(0.08, 0.05, 0), footR=(-0.08, -0.05, 0), lids=(0, 0, 0.12)))


def _head_backwards(rest):
    """The pan has spun his head round. He feels for it in front, and can't think where it has gone."""
    lost = pose(rest, **STARTLED, head=(0, 168, 0), neck=(0, 0, 0.1), shift=(0, 0, -0.08), hand=(0.15, 0.8, 0.2), grip=(-35, 80, 0.1),
                back=(-4, 0, 0), hat=(0.01, 0, -16), elbows=0)
    return loop(2.4, lost, wave(1, hips=(0, 24, 0), back=(0, 34, 0)), wave(2, head=(0, 0, 12), eyes=(24, 0, 0)),
                wave(3, handL=(0, 0.06, 0.26), handR=(0, -0.06, -0.26), gripL=(0, 0, 0.3), gripR=(0, 0, -0.3), mouth=(0.25, 0, 0)))


def _chicken(rest):
    hen = pose(rest, brows=(0.8, 0, 0), lids=(0, 0, 0.2), eyes=(0, 0, -24), mouth=(0.2, -0.4, 0), shift=(0, -0.1, -0.22), hips=(22, 0, 0),
               back=(-8, 0, 0), head=(-14, 0, 0), hand=(0.12, 0.22, -0.3), grip=(80, 60, 0.7), elbows=0.55)
    peck = pose(hen, hips=(42, 0, 0), back=(22, 0, 0), head=(4, 0, 0), neck=(0, 0.06, 0.04), mouth=(0.8, 0, 0), hat=(0.02, 14, 0))
    scratch = pose(hen, footR=(-0.45, 0.25, 60), head=(-14, 40, 12))
    crow = pose(hen, shift=(0, 0, -0.03), hips=(0, 0, 0), back=(-16, 0, 0), head=(-22, 0, 0), neck=(0, 0, 0.1), mouth=(1.1, 0, 0))
    return act((0, hen), (0.15, peck), (0.3, hen), (0.45, peck), (0.65, hen), (0.85, scratch), (1.05, pose(hen, head=(-14, -40, -12))),
               (1.3, 1.75, crow), (2, hen), waves=[wave(4, 1.05, 1.95, elbows=0.55, hat=(0.03, 0, 0))], loops=True, props=("Comb",))


def _unicorn(rest):
    """He has grown a horn, and has never been so happy."""
    pony = pose(rest, **BLISS, shift=(0, 0, -0.12), back=(-10, 0, 0), head=(-8, 0, 0), hand=(0.1, 0.58, -0.08), grip=(85, 80, 0.9),
                elbows=0)
    left = pose(pony, shift=(0.04, 0, 0.08), footL=(0.32, 0.55, 60), footR=(0, 0.1, 35), back=(-14, 0, 8), head=(-12, 0, 16),
                handR=(0.1, 0.6, 0.25), hat=(0.05, 0, 0))
    right = pose(pony, shift=(-0.04, 0, 0.08), footR=(0.32, 0.55, 60), footL=(0, 0.1, 35), back=(-14, 0, -8), head=(-12, 0, -16),
                 handL=(0.1, 0.6, 0.25), hat=(0.05, 0, 0))
    return act((0, pony), (0.3, left), (0.6, pony), (0.9, right), (1.2, pony), loops=True, props=("Horn",))


def _duck(rest):
    squat = pose(rest, brows=(0.7, -8, 0), lids=(0.1, 0, 0.1), eyes=(0, -6, 22), mouth=(0.45, 0, 0), shift=(0, -0.14, -0.42),
                 hips=(24, 0, 0),
                 back=(-14, 0, 0), head=(-10, 0, 0), stance=(0.08, 0.08, 32), hand=(0.55, -0.45, -0.55), grip=(-70, 0, 0), elbows=0)
    left = pose(squat, shift=(0.08, -0.14, -0.38), hips=(24, 14, 12), footL=(0.04, 0.14, -20), head=(-10, -14, -16))
    right = pose(squat, shift=(-0.08, -0.14, -0.38), hips=(24, -14, -12), footR=(0.04, 0.14, -20), head=(-10, 14, 16))
    return act((0, squat), (0.25, left), (0.5, squat), (0.75, right), (1, squat),
               waves=[wave(2, mouth=(0.45, 0, 0)), wave(4, gripL=(25, 0, 0), gripR=(25, 0, 0))], loops=True, props=("Bill",))


def _rainbow(rest):
    """Something comes up, and it has all the colours."""
    queasy = pose(rest, brows=(0.6, -22, 0), lids=(0.1, 0, 0.2), eyes=(0, 0, 20), mouth=(0, -0.7, 0), back=(-14, 0, 0), head=(14, 0, 0),
                  hand=(0.12, 0.55, -0.55), grip=(40, 0, 0.2), elbows=0)
    spewing = pose(queasy, lids=(1, 0, 0), mouth=(1.4, -0.2, 0), shift=(0, -0.1, -0.14), hips=(18, 0, 0), back=(20, 0, 0), head=(-26, 0, 0),
                   hand=(0.6, -0.5, -0.45), grip=(-30, 0, 0), hat=(0.08, -16, 0))
    spent = pose(rest, **DAZED, shift=(0, 0, -0.1), back=(16, 0, 6), hand=(0.5, 0.3, -0.75))
    return act((0, rest), (0.3, 0.6, queasy), (0.8, 3.2, spewing), (3.6, 4, spent), ShowParticle=0.75, HideParticle=3.2,
               waves=[wave(2, 0.8, 3.2, back=(0, 18, 0), head=(0, 14, 0)), wave(14, 0.8, 3.2, hat=(0.015, 0, 0)), breath(2)])
