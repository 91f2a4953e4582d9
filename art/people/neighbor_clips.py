"""What only the neighbour does."""
from dataclasses import replace

from . import enemy_clips
from .acting import BLISS, CALM, CONTENT, FURIOUS, GLOATING, GLUM, STARTLED, SUSPICIOUS, act, breath, loop, wave
from .gait import Gait, stride
from .posing import pose

WALK = Gait(seconds=1.2, speed=1.5, planted=0.55, lift=0.36, crouch=0.11, bounce=0.04, lean=10, waddle=3, swing=0.1)
RUN = Gait(seconds=0.7, speed=4.5, planted=0.32, lift=0.55, crouch=0.13, bounce=0.05, lean=24, waddle=3, swing=0.16)
REST = pose(**CALM, back=(6, 0, 0), hand=(-0.08, 0.42, -0.36), grip=(35, 45, 0.3))


def clips(build):
    strolling = pose(REST, back=(0, 0, 0), hand=(0.24, 0.08, -0.86), grip=(10, 30, 0.3))
    hunting = pose(**FURIOUS, hand=(0.34, 0.62, 0.5), grip=(10, 80, 0.35), hat=(0.01, 4, 0))
    return {
        "idle": _idle(), "defaultIdle": _showing_off(),
        "walk": stride(build, replace(WALK, lean=4, lift=0.24, swing=0.26), strolling),
        "run": stride(build, RUN, hunting, wave(2, temper=0.25, mouth=(0.2, 0, 0))),
        **enemy_clips.clips(build, REST),
        "swim": _swim(), "jumpIntoPool": _into_pool(build), "jumpFromPool": _from_pool(),
        "watching": _watching(), "warmUp": _warm_up(), "hitCamera": _hit_camera(),
        "stir": _stir(build), "water": _water(), "read": _read(),
        "scarfIdle": _shiver(), "tumble": _tumble(), "sit": _sit(), "plant": _plant(),
        "relieved": _relieved(), "worried": _worried(), "heave": _heave(), "waving": _waving(),
        "perch": _perch(), "cling": _cling(),
    }


def _idle():
    """He rubs his hands, peers about, and yawns: he has not slept for weeks."""
    left = pose(REST, shift=(-0.04, 0, -0.04), back=(10, 14, -5), head=(-8, 40, -8), eyes=(18, 0, 0), brows=(0.1, 4, 0.4))
    right = pose(REST, shift=(0.04, 0, -0.04), back=(10, -14, 5), head=(-8, -40, 8), eyes=(-18, 0, 0), brows=(0.1, 4, -0.4))
    yawn = pose(REST, back=(-8, 0, 0), head=(-16, 0, 6), mouth=(1.2, -0.1, 0), lids=(1, 0, 0), brows=(0.8, -16, 0))
    return act((0, 0.3, REST), (0.65, 1.2, left), (1.65, 2.2, right), (2.8, 3.2, yawn), (3.7, 4, REST), loops=True,
               waves=[breath(2), wave(6, handL=(0, 0.025, 0), handR=(0, -0.025, 0))])


def _showing_off():
    """For windows that show him: fists on his hips, pleased with himself."""
    proud = pose(brows=(0.1, 12, 0.4), lids=(0.3, 0, 0), mouth=(0, 0.8, 0.3), back=(-6, 0, 0), head=(2, 0, 0), hand=(0.14, -0.02, -0.46),
                 grip=(70, 40, 0.9), aim=(-0.6, 0.3, -0.8), palm=(0, -1, 0), elbows=0.6, stance=(0.05, 0.05, 6), shift=(0, 0, -0.03))
    return loop(4, proud, breath(2), wave(1, shift=(0.025, 0, 0), head=(0, 12, -4), eyes=(-10, 0, 0)))


def _paddling():
    """The pool is 0.8 m deep, and he stands on its floor: he lies that high."""
    return pose(**FURIOUS, shift=(0, -0.3, -0.42), hips=(62, 0, 0), back=(-8, 0, 0), head=(-52, 0, 0), foot=(-1.1, 0.5, 110),
                hand=(0.25, 0.35, 0.5), grip=(30, 80, 0.1))


def _swim():
    return loop(1.2, _paddling(), wave(2, handL=(0, 0.34, 0), handR=(0, -0.34, 0), hips=(0, 0, 6), mouth=(0.3, 0, 0)),
                wave(2, phase=0.25, handL=(0, 0, 0.3), handR=(0, 0, -0.3), shift=(0, 0, 0.02)),
                wave(3, footL=(0, 0.2, 0), footR=(0, -0.2, 0)), Splash=(0.15, 0.75))


def _into_pool(build):
    """Holding his nose, knees up."""
    crouched = pose(REST, shift=(0, -0.08, -0.3), hips=(20, 0, 0), back=(20, 0, 0), head=(-30, 0, 0), hand=(0.35, -0.5, -0.7))
    ball = pose(REST, lids=(1, 0, 0), brows=(0.6, -18, 0), shift=(0, 0, 0.6), foot=(0.3, 1.2, 30), back=(14, 0, 0), handL=(0.5, 0, 0.8),
                handR=build.hand_by_head(0.1, 0.4, -0.1), gripR=(40, 0, 0.6), hat=(0.15, -10, 0))
    sunk = pose(ball, shift=(0, 0, -0.55), foot=(0.1, 0, 0), hat=(0.55, 0, 14))
    return act((0, REST), (0.2, crouched), (0.55, 0.65, ball), (1, sunk), (1.4, _paddling()), TakeOff=0.25, Splash=0.85, Land=1)


def _from_pool():
    """Out in one leap, and he shakes himself like a dog."""
    crouched = pose(REST, **FURIOUS, shift=(0, -0.08, -0.4), hips=(24, 0, 0), back=(20, 0, 0), head=(-30, 0, 0), hand=(0.5, 0.4, -0.3))
    flying = pose(crouched, shift=(0, 0, 0.45), footL=(0.4, 0.95, 0), footR=(-0.3, 0.7, 50), hand=(0.6, 0.3, 0.6), back=(0, 0, 0))
    wet = pose(REST, lids=(1, 0, 0), mouth=(0.3, -0.8, 0), shift=(0, 0, -0.12), hand=(0.6, 0.2, -0.55))
    return act((0, _paddling()), (0.22, crouched), (0.55, flying), (0.87, crouched), (1, 1.25, wet), (1.4, REST),
               waves=[wave(3, 0.95, 1.4, back=(0, 26, 0), head=(0, 30, 0))], TakeOff=0.27, Splash=0.3, Land=0.87)


def _watching():
    """Arms folded, he stares and taps his boot."""
    staring = pose(REST, **SUSPICIOUS, back=(-4, 0, 0), head=(8, 0, 0), handL=(-0.3, 0.36, -0.22), handR=(-0.3, 0.3, -0.32),
                   grip=(50, 0, 0.5),
                   elbows=0.35, footL=(0.14, 0.02, -12), shift=(0.04, 0, -0.04), neck=(0, 0.03, 0))
    return loop(3, staring, wave(6, footL=(0, 0.02, -12)), wave(1, head=(0, 14, 5), eyes=(-12, 0, 0), brows=(0, 0, 0.4)), breath(1))


def _warm_up():
    ready = pose(REST, brows=(0, 16, 0), mouth=(0.2, -0.4, 0), back=(0, 0, 0), hand=(0.95, 0.05, 0), grip=(0, 80, 0))
    bent = pose(ready, shift=(0, -0.1, -0.45), back=(10, 0, 0), hand=(0.05, 0.96, 0.15), mouth=(0.7, -0.3, 0), lids=(0.9, 0, 0))
    left = pose(ready, shift=(0.08, 0, -0.04), back=(0, 0, -38), handR=(-0.1, 0.05, 0.9), handL=(0.3, 0, -0.8))
    right = pose(ready, shift=(-0.08, 0, -0.04), back=(0, 0, 38), handL=(-0.1, 0.05, 0.9), handR=(0.3, 0, -0.8))
    return act((0, ready), (0.45, bent), (0.9, ready), (1.35, bent), (1.8, ready), (2.25, 2.4, left), (3, 3.15, right), (3.6, ready),
               loops=True)


def _hit_camera():
    """He spots it, shows it the ladle, and swats it."""
    spotted = pose(REST, **SUSPICIOUS, back=(-8, 0, 0), head=(-22, 0, 10), eyes=(0, 14, 0), handR=(0.3, 0.3, -0.5), gripR=(0, 0, 0.9),
                   propR=(50, 0, 0))
    showing = pose(spotted, **GLOATING, handR=(0.2, 0.55, 0.1), propR=(10, 0, 0), handL=(0.3, 0, -0.7))
    drawn = pose(showing, shift=(0, -0.06, -0.2), back=(-20, -34, 0), head=(-10, 30, 0), handR=(0.45, -0.35, 0.55), propR=(-80, 0, 0),
                 handL=(0.1, 0.8, 0.4))
    struck = pose(drawn, **FURIOUS, shift=(0, 0.08, 0.14), foot=(0, 0.18, 35), back=(6, 22, 0), head=(-26, -18, 0), handR=(0, 0.62, 0.76),
                  propR=(48, 0, 0), handL=(0.5, -0.3, -0.5), hat=(0.12, -10, 0))
    spent = pose(showing, shift=(0, 0, -0.18), back=(20, 20, 0), head=(-30, -16, 0), handR=(-0.1, 0.7, -0.4), propR=(120, 0, 0))
    return act((0, REST), (0.3, 0.6, spotted), (0.85, 1.35, showing), (1.7, 1.85, drawn), (2, struck), (2.25, 2.5, spent), (3, REST),
               waves=[wave(2, 0.85, 1.4, propR=(0, 0, 22))], props=("Ladle",), Hit=2)


def _stir(build):
    """He stirs something green, tastes it, shudders, and finds it just right."""
    stirring = pose(REST, **CONTENT, back=(8, 0, 0), head=(14, 0, 0), eyes=(0, -18, 0), handL=build.hand_at(0.24, 0.32, 1.22),
                    handR=build.hand_at(0.14, 0.38, 1.68), grip=(0, 0, 0.9), propR=(176, 0, 0), elbows=0.3)
    tasting = pose(stirring, back=(0, 0, 0), head=(0, 0, 0), handR=build.hand_by_head(0.46, 0.14, -0.14), propR=(0, 0, -90),
                   mouth=(0.5, 0, 0), lids=(1, 0, 0), elbows=0)
    struck = pose(tasting, **STARTLED, eyes=(0, 0, 20), hat=(0.18, 0, 0), temper=1, back=(-10, 0, 0), handR=(0.55, 0.35, -0.1),
                  propR=(10, 0, -10))
    return act((0, REST), (0.5, 3, stirring), (3.5, 4.1, tasting), (4.25, 4.9, struck), (5.2, 5.5, pose(stirring, **BLISS)), (6, REST),
               waves=[wave(4, 0.5, 3, handR=(0.06, 0, 0), hips=(0, 0, 2)), wave(4, 0.5, 3, 0.25, handR=(0, 0.06, 0)),
                      wave(5, 4.2, 4.95, head=(0, 12, 0))], props=("Ladle", "Pot"), Taste=3.6)


def _water():
    """He waters the bed, nods off over it, and wakes with a wet boot."""
    holding = pose(REST, **CONTENT, handR=(0.15, 0.6, -0.35), gripR=(0, 0, 0.9), handL=(0.3, -0.25, -0.65))
    pouring = pose(holding, hips=(8, 0, 0), back=(16, 0, 0), head=(6, 0, 8), handR=(0.1, 0.82, -0.15), propR=(48, 0, 0), eyes=(0, -16, 0))
    asleep = pose(pouring, lids=(1, 0, 0), mouth=(0.5, 0, 0), back=(26, 0, 0), head=(26, 0, 10), handR=(0.05, 0.55, -0.5),
                  propR=(80, 30, 0),
                  shift=(0, 0, -0.1), hat=(0, 12, 0))
    woken = pose(holding, **STARTLED, back=(-8, 0, 0), head=(24, 0, 0), footL=(0.25, 0.3, -10), hat=(0.18, -8, 0), handR=(0.55, 0.4, -0.2))
    return act((0, REST), (0.5, holding), (1, 3, pouring), (4.2, 4.6, asleep), (4.8, 5.4, woken), (6, REST), props=("WateringCan",),
               waves=[wave(2, 1, 3.2, back=(0, 14, 0), propR=(0, 16, 0)), wave(3, 4.85, 5.45, footL=(0.07, 0, 16))], Pour=0.9, Startle=4.7)


def _read():
    """Line by line, until something in it outrages him; then a look over the top."""
    reading = pose(REST, back=(0, 0, 0), head=(10, 0, 0), eyes=(0, -10, 0), hand=(0.17, 0.62, -0.12), grip=(0, 0, 0.7), propR=(12, 0, 0))
    outraged = pose(reading, **STARTLED, back=(8, 0, 0), neck=(0, 0.05, 0), hand=(0.17, 0.6, 0.08), hat=(0.1, 0, 0), temper=0.6,
                    propR=(0, 0, 0))
    spying = pose(reading, **SUSPICIOUS, head=(-6, 0, 0), eyes=(0, 0, 0), neck=(0, 0, 0.05), hand=(0.17, 0.6, -0.25))
    return act((0, REST), (0.5, 2.8, reading), (3, 3.7, outraged), (4.1, 5.4, spying), (6, REST), props=("Newspaper",),
               waves=[wave(3, 0.5, 2.8, head=(0, 12, 0), eyes=(16, 0, 0)), wave(1, 4.1, 5.4, head=(0, 26, 0), eyes=(24, 0, 0)), breath(3)],
               Startle=2.9)


def _shiver():
    cold = pose(REST, **GLUM, shift=(0, 0, -0.1), back=(14, 0, 0), head=(-12, 0, 0), handL=(-0.3, 0.3, -0.12), handR=(-0.3, 0.36, -0.24),
                grip=(60, 0, 0.4), stance=(0, 0, -24))
    return loop(3, cold, wave(21, back=(0, 2.5, 0), hat=(0, 0, 2), mouth=(0.25, 0, 0)), wave(1, head=(0, 28, 0), eyes=(14, 0, 0)),
                props=("Scarf",))


def _tumble():
    """Head over heels, and on to his feet."""
    def rolled(degrees, height, foot):
        return pose(**STARTLED, shift=(0, 0, height), hips=(degrees, 0, 0), back=(50, 0, 0), head=(20, 0, 0), foot=foot,
                    hand=(0.7, 0.4, 0.1))
    sitting = pose(rolled(335, -0.86, (0.85, 0.1, -60)), back=(20, 0, 0), head=(0, 0, 14), hat=(0.03, 20, 16), eyes=(0, 0, 20))
    upright = pose(REST, hips=(360, 0, 0))
    return act((0, rolled(40, -0.1, (-0.5, 0.3, 60))), (0.2, rolled(130, 0.05, (-0.55, 1.3, 150))),
               (0.4, rolled(240, -0.35, (0.3, 1.3, 0))),
               (0.6, 1.1, sitting), (1.45, pose(upright, shift=(0, 0, -0.45), back=(34, 0, 0))), (1.8, upright), Land=0.6)


def _sit():
    """On a seat 0.3 m high, knees at his chin, minding a flowerpot."""
    folded = pose(**CONTENT, shift=(0, 0, -0.7), foot=(0.36, 0, 0), stance=(0.1, 0.1, 0), back=(8, 0, 0), hand=(-0.08, 0.55, -0.46),
                  grip=(10, 0, 0.4),
                  eyes=(0, -14, 0), head=(6, 0, 0))
    return loop(4, folded, breath(2), wave(1, head=(0, 10, 8)), props=("Flowerpot",))


def _perch():
    """He has sat down and doesn't know what to do with his hands, until something comes flying from his left."""
    stiff = pose(_sit().motion(0), brows=(0.6, -16, 0), mouth=(0, -0.2, 0.4), back=(0, 0, 0), head=(0, 0, 0), eyes=(16, 0, 0),
                 hand=(0.1, 0.6, -0.45), grip=(-20, 70, 0.2))
    catching = pose(stiff, **STARTLED, head=(-10, 24, 0), hand=(0.1, 0.6, -0.1), grip=(10, 0, 0), hat=(0.08, -8, 0))
    return act((0, 1, stiff), (1.2, 1.6, catching))


def _cling():
    """He has never flown, and shuts his eyes. Then he risks one."""
    shut = pose(_sit().motion(0), brows=(0.5, -24, 0), lids=(1, 0, 0), mouth=(0.3, -0.9, 0), back=(14, 0, 0), hand=(-0.08, 0.46, -0.42))
    peeping = pose(shut, lids=(0.55, 0.45, 0), mouth=(0.1, 0.2, 0.3), eyes=(0, 6, 0))
    won = pose(peeping, brows=(0.9, -6, 0), lids=(0.05, 0, 0.05), mouth=(0.6, 1, 0), back=(2, 0, 0), head=(-8, 0, 0))
    return act((0, 0.8, shut), (1, 1.4, peeping), (1.7, 2.6, won), waves=[wave(8, 0, 1, back=(0, 2, 0), hat=(0, 0, 4))],
               props=("Flowerpot",))._replace(keeps_props=True)


def _plant():
    holding = pose(REST, **CONTENT, hand=(-0.08, 0.55, -0.25), grip=(10, 0, 0.4), head=(14, 0, 0), eyes=(0, -16, 0))
    down = pose(holding, shift=(0, -0.2, -0.56), hips=(36, 0, 0), back=(30, 0, 0), head=(-16, 0, 0), hand=(-0.08, 0.86, -0.28),
                stance=(0, 0, 20))
    return act((0, 0.6, holding), (1.6, 2.2, down), (2.5, 4, pose(down, **BLISS, handL=(0.1, 0.7, -0.1), gripL=(0, 80, 0.1))),
               waves=[wave(3, 2.5, 3.7, handL=(0, 0.08, 0))], props=("Flowerpot",), Plant=1.6)._replace(keeps_props=True)


def _relieved():
    """He skids to a halt, stares, and weeks of worry run out of him."""
    staring = pose(REST, **STARTLED, back=(-10, 0, 0), head=(-8, 0, 0), hand=(0.6, 0.3, 0), hat=(0.14, -8, 0))
    melting = pose(REST, brows=(0.8, -24, 0), lids=(0.35, 0, 0), mouth=(0.25, 0.8, 0), temper=-0.35, shift=(0, 0, -0.07), back=(4, 0, 0),
                   head=(-10, 0, 9), handR=(-0.25, 0.32, -0.1), gripR=(40, 0, 0.2))
    return act((0, REST), (0.15, 0.7, staring), (1.3, 2.4, melting), waves=[breath(1)])


def _worried():
    """He wrings his hands over all that he would leave behind."""
    fretting = pose(REST, **GLUM, back=(8, 0, 0), head=(-6, 0, -6), hand=(-0.12, 0.42, -0.2), grip=(30, 0, 0.6))
    return loop(3, fretting, wave(5, handL=(0, 0.03, 0), handR=(0, -0.03, 0)), wave(1, head=(0, 18, 0), eyes=(12, 0, 0)))


def _heave():
    """Two tugs at something large before him; with the third it comes, and he sits down."""
    holding = pose(REST, **SUSPICIOUS, shift=(0, 0, -0.16), back=(24, 0, 0), head=(-14, 0, 0), hand=(0.06, 0.85, 0), grip=(0, 0, 0.8),
                   footL=(0.3, 0, 0))
    straining = pose(holding, brows=(-0.3, 26, 0), lids=(1, 0, 0), mouth=(0.4, -1, 0), temper=1, shift=(0, -0.26, -0.3), back=(-8, 0, 0),
                     hand=(0.06, 0.98, -0.12))
    sitting = pose(**STARTLED, shift=(0, 0, -0.86), hips=(-25, 0, 0), back=(20, 0, 0), foot=(0.85, 0.1, -60), hand=(0.7, 0.4, 0.1),
                   hat=(0.06, 20, 16))
    return act((0, holding), (0.35, 0.6, straining), (0.9, holding), (1.25, 2, straining), (2.3, 3.2, sitting),
               waves=[wave(7, 1.25, 2, back=(0, 3, 0), hat=(0, 0, 4))], Pop=2)


def _waving():
    """He is out of practice."""
    shy = pose(REST, **CONTENT, back=(0, 0, 0), head=(0, 0, 8), handR=(0.5, 0.3, 0.45), gripR=(0, 0, 0), aimR=(0.1, 0, 1), palmR=(0, 1, 0))
    return loop(2, shy, wave(3, handR=(0.1, 0, 0)), breath(1))
