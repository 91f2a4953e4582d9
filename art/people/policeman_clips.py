"""What only the policeman does."""
from dataclasses import replace

from . import enemy_clips
from .acting import BLISS, CALM, CONTENT, FURIOUS, GLAD, STARTLED, SUSPICIOUS, act, breath, loop, wave
from .gait import Gait, stride
from .posing import pose

WALK = Gait(seconds=0.8, speed=1.2, planted=0.52, lift=0.22, crouch=0.1, bounce=0.04, lean=-5, waddle=5, swing=0.4)
RUN = Gait(seconds=0.5, speed=3.5, planted=0.3, lift=0.42, crouch=0.14, bounce=0.07, lean=10, waddle=5, swing=0.35)
REST = pose(**CALM, back=(-6, 0, 0), hand=(0.2, -0.55, -0.68), grip=(20, 60, 0.5))
LOOSE = pose(REST, back=(0, 0, 0), hand=(0.52, 0.05, -0.78), grip=(0, 10, 0.9))


def clips(build):
    hunting = pose(LOOSE, **FURIOUS, handL=(0.5, 0.25, -0.45), handR=(0.4, 0.3, 0.78), grip=(0, 0, 1))
    return {
        "idle": _idle(), "defaultIdle": _saluting(build),
        "walk": stride(build, WALK, LOOSE),
        "run": stride(build, replace(RUN, lean=18), pose(hunting, mouth=(0.15, -0.6, 0)), wave(1, temper=0.5, handR=(0, 0.16, 0)),
                      props=("Whistle",), still="R"),
        **enemy_clips.clips(build, LOOSE),
        "nearGarage": _ticket(), "binoculars": _binoculars(build), "nearFence": _over_the_fence(), "nearCao": _doughnut(build),
        "nearVan": _tea(build),
    }


def _idle():
    """Hands behind his back, he looks up and down the street and bobs at the knees."""
    left = pose(REST, head=(0, 40, 0), back=(-6, 10, 0), eyes=(18, 0, 0), brows=(0.2, 0, 0.4))
    right = pose(REST, head=(0, -40, 0), back=(-6, -10, 0), eyes=(-18, 0, 0), brows=(0.2, 0, -0.4))
    bobbed = pose(REST, **CONTENT, shift=(0, 0, -0.22), head=(-8, 0, 0), hat=(0.03, 0, 0))
    return act((0, REST), (0.5, 1.1, left), (1.7, 2.3, right), (2.8, REST), (3.1, bobbed), (3.45, 4, REST), waves=[breath(2)], loops=True)


def _saluting(build):
    proud = pose(LOOSE, brows=(0.4, 4, 0.3), lids=(0.2, 0, 0), mouth=(0.4, 0.9, 0), back=(-8, 0, 0), head=(4, 0, 0), elbows=0.6,
                 handR=build.hand_by_head(0.33, 0.12, 0.13), gripR=(20, 0, 0), aimR=(-0.8, 0.2, 0.7), palmR=(-0.3, 0.6, -1))
    return loop(4, proud, breath(2), wave(1, head=(0, 8, 0), eyes=(-8, 0, 0)))


def _ticket():
    """He looks the offender up and down, and writes it a ticket."""
    looking = pose(LOOSE, **SUSPICIOUS, handL=(-0.02, 0.75, -0.22), gripL=(0, -70, 0.3), propL=(-48, 0, 0), handR=(0.3, 0.6, -0.1),
                   propR=(-20, 0, 25))
    writing = pose(looking, head=(18, 0, 6), eyes=(0, -20, 0), mouth=(0.15, 0.2, 0.7), handR=(-0.2, 0.8, 0.02), gripR=(20, 50, 0.8))
    done = pose(looking, **CONTENT, back=(-10, 0, 0), handR=(0.55, 0.4, 0.45))
    return act((0, LOOSE), (0.4, 1.5, looking), (1.8, 3.8, writing), (4.1, 4.5, done), (5, LOOSE), props=("Notebook", "Pencil"),
               waves=[wave(1, 0.4, 1.6, head=(16, 0, 0), eyes=(0, -14, 0)), wave(9, 1.8, 3.8, handR=(0.05, 0.02, 0), propR=(0, 0, 10))],
               Write=1.8)


def _binoculars(build):
    spying = pose(LOOSE, mouth=(0.2, -0.4, 0), brows=(0.8, 0, 0), hand=build.hand_by_head(0.2, 0.26, 0.02), grip=(25, 0, 0.55),
                  hat=(0.01, -8, 0))
    left, right = (pose(spying, hips=(0, 14 * way, 0), back=(4, 30 * way, 0)) for way in (1, -1))
    found = pose(spying, mouth=(0.9, 0, 0), shift=(0, -0.1, -0.12), hips=(12, 0, 0), back=(4, 0, 0), hat=(0.14, -12, 0), temper=0.5)
    return act((0, LOOSE), (0.35, spying), (1.2, 1.6, left), (2.9, 3.3, right), (3.6, 4.3, found), (4.65, spying), (5, LOOSE),
               props=("Binoculars",))


def _over_the_fence():
    """Too short to see over it, he tries on tiptoe, and then with two hops."""
    tiptoe = pose(LOOSE, brows=(1, -6, 0), lids=(0.1, 0, 0.1), mouth=(0.2, -0.3, 0), shift=(0, 0.05, 0.2), foot=(0.04, 0.22, 32),
                  head=(-10, 0, 0),
                  neck=(0, 0, 0.06), hand=(0.15, 0.72, 0.42), grip=(60, 80, 0.4))
    crouched = pose(LOOSE, **SUSPICIOUS, shift=(0, 0, -0.28), back=(12, 0, 0), head=(-16, 0, 0), hand=(0.6, -0.3, -0.6))
    aloft = pose(tiptoe, shift=(0, 0, 0.75), foot=(0, 0.85, 40), hand=(0.85, 0.1, -0.2), hat=(0.12, 0, 0))
    puffed = pose(crouched, shift=(0, 0, -0.14), lids=(0.6, 0, 0), brows=(0.4, -20, 0), mouth=(0.6, -0.4, 0), hand=(0.45, 0.4, -0.7))
    return act((0, LOOSE), (0.5, 2, tiptoe), (2.4, crouched), (2.68, aloft), (2.96, crouched), (3.24, aloft), (3.52, crouched),
               (3.8, 4.5, puffed),
               (5, LOOSE), waves=[wave(1, 0.5, 2, back=(0, 0, 10), eyes=(20, 0, 0)), wave(3, 3.7, 4.6, back=(5, 0, 0), mouth=(0.3, 0, 0))],
               Land=(2.9, 3.46))


def _doughnut(build):
    """Nobody is looking."""
    hiding = pose(LOOSE, **SUSPICIOUS, handR=(0.2, 0.7, -0.3), gripR=(0, 0, 0.6))
    adoring = pose(hiding, **GLAD, handR=(0.05, 0.8, 0.2), eyes=(-8, 0, 8), temper=0)
    biting = pose(adoring, handR=build.hand_by_head(0.16, 0.26, -0.14), mouth=(1.2, 0.3, 0), lids=(1, 0, 0), head=(6, 0, 0))
    chewing = pose(adoring, **BLISS, handR=(0.25, 0.65, -0.05), head=(-8, 0, 0), handL=(0.05, 0.72, -0.55), gripL=(40, 0, 0.1))
    return act((0, LOOSE), (0.3, 1.5, hiding), (1.8, 2.2, adoring), (2.5, biting), (2.65, pose(biting, mouth=(0, 0.5, 0))),
               (3, 4.5, chewing),
               (5, LOOSE), props=("Doughnut",), Bite=2.6,
               waves=[wave(1, 0.3, 1.6, head=(0, 44, 0), eyes=(24, 0, 0)), wave(5, 2.9, 4.6, mouth=(0.3, 0, 0)),
                      wave(2, 2.9, 4.6, head=(0, 0, 10), hips=(0, 0, 4), handL=(0.08, 0, 0))])


def _tea(build):
    """A sip of tea, forty winks, and he was awake all the time."""
    holding = pose(LOOSE, **CONTENT, handR=(0.15, 0.7, -0.2), gripR=(0, 0, 0.7))
    sipping = pose(holding, lids=(1, 0, 0), back=(-8, 0, 0), head=(-8, 0, 0), handR=build.hand_by_head(0.15, 0.25, -0.12),
                   propR=(-45, 0, 0))
    asleep = pose(holding, lids=(1, 0, 0), mouth=(0.45, 0, 0), shift=(0, 0, -0.1), back=(10, 0, 6), head=(22, 0, 10), hat=(0, 18, 0),
                  handR=(0.35, 0.6, -0.5), propR=(50, 0, 0), temper=-0.35)
    woken = pose(holding, **STARTLED, back=(-10, 0, 0), hat=(0.22, -10, 0), temper=0.6,
                 handL=build.hand_by_head(0.33, 0.12, 0.13), gripL=(20, 0, 0), aimL=(-0.8, 0.2, 0.7), palmL=(-0.3, 0.6, -1))
    return act((0, LOOSE), (0.4, holding), (0.9, 1.6, sipping), (2, holding), (3, 4.6, asleep), (4.75, woken),
               (5, 5.5, pose(woken, hat=(0, 0, 0))),
               (6, LOOSE), waves=[wave(2, 3, 4.6, mouth=(0.35, 0, 0), back=(-3, 0, 0))], props=("Mug",), Sip=1, Snore=3.1, Startle=4.7)
