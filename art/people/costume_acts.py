"""What some costumes make the two men do: one clip each, and the things that it needs."""
from .acting import BLISS, CONTENT, FURIOUS, GLAD, GLOATING, GLUM, STARTLED, SUSPICIOUS, act, breath, wave
from .neighbor import BRASS, BUILD, COPPER, TIN
from .neighbor_clips import REST
from .neighbor_costumes import INK, LEAF, WHITE, WOOD
from .policeman_clips import LOOSE
from .posing import pose
from .shape import stripes


def spoon(figure):
    held = figure.hold("Spoon")
    held.pipe(TIN, [(0, 0, -0.08, 0.012), (0, 0, 0.26, 0.009)], 5)
    held.at((0, 0, 0.3)).lathe(stripes(TIN, "ffc84a"), [(-0.03, 0.02), (0, 0.042), (0.025, 0)], 7)


def feeds_his_bee():
    """A spoonful for the bee, who takes its time, and the rest for him."""
    offering = pose(REST, **CONTENT, back=(-6, 0, 0), head=(-20, -16, 0), eyes=(-14, 16, 0), handR=BUILD.hand_by_head(0.5, 0.34, 0.12),
                    gripR=(0, 0, 0.9), propR=(-8, 0, 24))
    pleading = pose(offering, brows=(0.9, -20, 0), shift=(0, 0, 0.03), foot=(0, 0.04, 16), handR=BUILD.hand_by_head(0.5, 0.36, 0.24))
    tasting = pose(offering, **BLISS, head=(-4, 0, 0), eyes=(0, 0, 0), handR=BUILD.hand_by_head(0.34, 0.2, -0.14), propR=(0, 0, -84))
    return act((0, REST), (0.5, 1.7, offering), (2, 2.8, pleading), (3.3, 4.1, tasting), (5, REST), loops=True, props=("Spoon",),
               waves=[wave(4, 0.5, 2.8, propR=(0, 0, 9)), breath(3)], ShowAdditionalItem=0.1, HideAdditionalItem=4.9)


def pistol(figure):
    held = figure.hold("BubblePistol").at((0, 0.02, 0))
    held.pipe(stripes(WOOD, BRASS, COPPER, BRASS), [(0, -0.04, -0.06, 0.022), (0, 0, 0.03, 0.024), (0, 0.14, 0.06, 0.02), (0, 0.3, 0.06, 0.022), (0, 0.36, 0.06, 0.05)], 7)
    held.at((0, 0.1, 0.11)).ball("8fdcff", (0, 0, 0), (0.04, 0.05, 0.04), sides=7)


def fires_on_his_duck():
    """He takes aim at his own fleet, and salutes it as it goes down."""
    aiming = pose({**REST, **SUSPICIOUS}, back=(6, -8, 0), head=(14, -6, 0), lids=(0.9, 0, 0), handR=(0.1, 0.8, 0.02), gripR=(0, 0, 0.8), propR=(24, 0, 0),
                  handL=(0.3, -0.45, -0.5))
    kicked = pose(aiming, **GLOATING, handR=(0.1, 0.68, 0.22), propR=(-14, 0, 0), back=(-6, -4, 0), hat=(0.06, -10, 0))
    saluting = pose(REST, **GLUM, back=(-6, 0, 0), handR=(0.3, 0.1, -0.6), gripR=(0, 0, 0.8), propR=(60, 0, 0), elbows=0.5,
                    handL=BUILD.hand_by_head(0.17, 0.12, 0.18), gripL=(20, 0, 0), aimL=(-0.8, 0.2, 0.6), palmL=(0, 0.4, -1))
    return act((0, REST), (0.7, 1.5, aiming), (1.62, kicked), (1.85, 2.1, aiming), (2.22, kicked), (2.45, 2.7, aiming), (2.82, kicked), (3.6, 4.5, saluting),
               (5, REST), loops=True, props=("BubblePistol",), waves=[breath(2)], OnPistolTake=0.1, OnPistolShoot=(1.55, 2.15, 2.75), OnPistolPlacedBack=4.9)


def leek(figure):
    held = figure.hold("Leek")
    held.lathe(stripes(WHITE, WHITE, "cfe6a0", "7ab84e", LEAF), [(-0.16, 0.03), (-0.12, 0.036), (0.2, 0.032), (0.42, 0.036), (0.56, 0.046), (0.62, 0.02)], 7)
    for side in held.at((0, 0, 0.56)).both():
        side.tube(LEAF, [((0, 0, 0), (0.03, 0.012)), ((0.06, 0, 0.14), (0.03, 0.01)), ((0.16, 0, 0.22), 0)], sides=4)


def draws_his_leek():
    """With great ceremony: a bow, the blade, one cut, and a long look along its edge."""
    bowing = pose(REST, brows=(-0.2, 12, 0), lids=(1, 0, 0), mouth=(0, -0.4, 0), back=(34, 0, 0), head=(14, 0, 0), hand=(0.1, 0.1, -0.75), grip=(0, 0, 0.2))
    reaching = pose(REST, **SUSPICIOUS, back=(-6, 0, 0), handR=(0.12, -0.15, 0.62), gripR=(40, 0, 0.9), propR=(-60, 0, 20), handL=(0.1, 0.6, -0.2),
                    elbows=0.4)
    raised = pose(reaching, **FURIOUS, shift=(0, 0, -0.1), back=(-12, 0, 0), hand=(-0.06, 0.3, 0.82), grip=(0, 0, 0.9), propR=(-30, 0, 0), stance=(0.1, 0.1, 10))
    cut = pose(raised, shift=(0, 0.06, -0.2), back=(20, 0, 0), head=(-14, 0, 0), hand=(-0.06, 0.85, -0.15), propR=(86, 0, 0))
    looking = pose(cut, **CONTENT, shift=(0, 0, 0), back=(0, 0, 0), head=(0, -14, 6), eyes=(-12, 0, 0), handR=(0.1, 0.55, 0.2), propR=(10, 0, -64),
                   handL=(0.3, -0.4, -0.6), stance=(0, 0, 0))
    return act((0, REST), (0.5, 0.9, bowing), (1.4, 1.6, reaching), (2, 2.5, raised), (2.62, 3, cut), (3.6, 4.5, looking), (5.1, reaching), (5.6, REST), loops=True,
               props=("Leek",), HandleStartIdleAnimation=0.05, TakeKatana=1.5, HideKatana=5.1, HandleEndOfIdleAnimation=5.55)


def bow(figure):
    held = figure.hold("Bow", "L")
    held.pipe(stripes(WOOD, "e88aa8", WOOD), [(0, -0.12, -0.42, 0.008), (0, 0.02, -0.2, 0.018), (0, 0.05, 0, 0.022), (0, 0.02, 0.2, 0.018), (0, -0.12, 0.42, 0.008)], 5)
    held.pipe(WHITE, [(0, -0.12, -0.42, 0.004), (0, -0.12, 0.42, 0.004)], 3)
    arrow = figure.hold("Plunger")
    arrow.pipe(WOOD, [(0, -0.05, 0, 0.009), (0, 0.62, 0, 0.009)], 4)
    arrow.tube(stripes("d8504a", "b83c38"), [((0, 0.6, 0), 0.02), ((0, 0.64, 0), 0.05), ((0, 0.7, 0), 0.07)], sides=8)


def bends_his_bow():
    """Nobody is to be safe from him. His back is another matter."""
    drawn = pose({**REST, **SUSPICIOUS}, lids=(0.1, 0.9, 0), back=(0, -30, 0), head=(0, 26, 0), handL=(0.75, 0.55, 0.02), gripL=(0, 0, 0.9), handR=(-0.1, 0.4, 0),
                 gripR=(0, 0, 0.9), propL=(0, 0, 0), propR=(0, 0, 0), elbows=0.7)
    trembling = pose(drawn, brows=(-0.3, 24, 0), mouth=(0.3, -0.9, 0), handR=(0.1, 0.3, 0), temper=0.6)
    cramped = pose({**REST, **GLUM}, lids=(1, 0, 0), mouth=(0.7, -1, 0), back=(30, 8, 14), head=(-10, 0, 0), handR=(0.2, -0.45, -0.5), gripR=(60, 0, 0.2),
                   handL=(0.4, 0.3, -0.6), gripL=(0, 0, 0.9), propL=(40, 0, 0), shift=(0, 0, -0.08))
    return act((0, REST), (0.7, 1.2, drawn), (2, 3, trembling), (3.2, 4.4, cramped), (5.2, REST), loops=True, props=("Bow", "Plunger"),
               waves=[wave(12, 2, 3, handR=(0.012, 0, 0.012), back=(0, 1.5, 0)), breath(2)])


def bulb(figure):
    held = figure.hold("Bulb")
    held.lathe(stripes(BRASS, "fff0b0", "fff0b0", "fff0b0"), [(-0.07, 0.03), (-0.01, 0.032), (0.05, 0.07), (0.11, 0.06), (0.14, 0)], 8)


def haunts():
    """He shows them all what they cost, and throws one."""
    booing = pose(REST, **FURIOUS, shift=(0, 0, 0.05), back=(-10, 0, 0), head=(-6, 0, 0), hand=(0.4, 0.4, 0.62), grip=(50, 60, 0.15), hat=(0.06, 0, 0))
    drawing = pose(REST, **SUSPICIOUS, back=(-14, -30, 0), head=(0, 26, 0), handR=(0.35, -0.35, 0.5), gripR=(0, 0, 0.7), handL=(0.2, 0.7, 0.1))
    thrown = pose(drawing, **GLOATING, back=(20, 26, 0), head=(-14, -16, 0), handR=(-0.05, 0.85, 0.1), gripR=(40, 0, 0.1), handL=(0.4, -0.3, -0.5))
    return act((0, REST), (0.5, 1.8, booing), (2.5, 2.8, drawing), (3, 3.3, thrown), (4.2, REST), loops=True, props=("Bulb",),
               waves=[wave(5, 0.5, 1.8, handL=(0, 0, 0.06), handR=(0, 0, -0.06), head=(0, 8, 0))], ShowAllLightBombEffects=0.6, ShootSphere=3)


def hiccups():
    """Twice nothing comes of it. The third time he is the one who is startled."""
    swelling = pose({**REST, **CONTENT}, brows=(0.9, -10, 0), back=(-10, 0, 0), head=(-6, 0, 0), hand=(0.1, 0.2, -0.5), neck=(0, 0, 0.02))
    small = pose(REST, lids=(1, 0, 0), mouth=(0.5, -0.3, 0), neck=(0, 0, 0.06), shift=(0, 0, 0.03), hat=(0.08, 10, 0), handR=BUILD.hand_by_head(0.1, 0.3, -0.1))
    large = pose(REST, lids=(1, 0, 0), mouth=(1.2, 0, 0), back=(26, 0, 0), head=(-22, 0, 0), hand=(0.55, -0.4, -0.4), hat=(0.05, 6, 0), temper=1)
    startled = pose(REST, **STARTLED, shift=(0, -0.08, -0.05), back=(-16, 0, 0), hand=(0.4, 0.5, 0.1), hat=(0.12, -14, 0), grip=(-40, 70, 0))
    return act((0, REST), (0.35, swelling), (0.5, 0.7, small), (1.1, 1.3, swelling), (1.45, 1.65, small), (2.1, 2.5, pose(swelling, back=(-18, 0, 0), temper=0.5)),
               (2.65, 3.3, large), (3.5, 4.2, startled), (5, REST), loops=True, StartFireEffect=2.65, StopFireEffect=3.3)


def wick(figure):
    held = figure.hold("Wick")
    held.pipe(WOOD, [(0, 0, -0.3, 0.014), (0, 0, 0.5, 0.011)], 5)
    held.pipe(BRASS, [(0, 0, 0.5, 0.011), (0, 0.05, 0.56, 0.009), (0, 0.09, 0.54, 0.008)], 4)
    held.at((0, 0.09, 0.55)).lathe(stripes("ffd98a", "ff9a4a"), [(-0.02, 0), (0.01, 0.024), (0.06, 0)], 6)


def lights_his_hat():
    """Up, a little more to the left, there; and then he walks his own light."""
    lighting = pose(REST, brows=(0.9, 0, 0), lids=(0.1, 0, 0), mouth=(0.2, 0, 0.6), back=(-8, 0, 0), head=(0, -6, 0), eyes=(-6, 20, 0),
                    handR=BUILD.hand_by_head(0.56, 0.2, -0.02), gripR=(0, 0, 0.9), propR=(0, 0, -42))
    proud = pose(REST, **GLAD, back=(-10, 0, 0), handR=(0.4, 0.3, -0.35), gripR=(0, 0, 0.9), propR=(0, 0, 0), handL=(0.14, -0.02, -0.46), gripL=(70, 40, 0.9))
    blowing = pose(proud, mouth=(0.35, 0.1, 0), lids=(0.7, 0, 0), head=(-24, 0, 0), eyes=(0, 20, 0), neck=(0, 0, 0.03))
    return act((0, REST), (0.7, 1.9, lighting), (2.4, 4.2, proud), (4.5, 5, blowing), (5.5, REST), loops=True, props=("Wick",),
               waves=[wave(3, 0.7, 1.9, propR=(0, 0, 7)), wave(2, 2.4, 4.2, head=(0, 12, 0), shift=(0.02, 0, 0))], StartFireEffect=1.8, StopFireEffect=4.8)


def sneezes():
    """He would charge. It comes over him first."""
    pawing = pose(REST, **FURIOUS, back=(24, 0, 0), head=(-4, 0, 0), hand=(0.35, 0.3, -0.6), grip=(10, 0, 0.8), footL=(-0.2, 0.05, 20))
    tickled = pose(REST, brows=(0.9, -24, 0), lids=(0.8, 0, 0), mouth=(0.9, -0.2, 0), back=(-16, 0, 0), head=(-20, 0, 0), hand=(0.5, 0.3, -0.1), grip=(-20, 60, 0))
    sneezed = pose(REST, lids=(1, 0, 0), brows=(-0.3, 20, 0), mouth=(0.5, -0.6, 0), shift=(0, -0.06, -0.16), back=(40, 0, 0), head=(6, 0, 0),
                   hand=(0.3, -0.5, -0.5), hat=(0.14, 16, 0))
    return act((0, REST), (0.4, 1.4, pawing), (2, 2.7, tickled), (2.84, 3.2, sneezed), (3.8, 4.3, pose(REST, **GLUM, head=(6, 0, 8))), (5, REST), loops=True,
               waves=[wave(3, 0.4, 1.4, footL=(0.14, 0.04, 0)), wave(5, 2, 2.7, head=(3, 0, 0))], StartSmokeEffect=(0.9, 2.84), StopSmokeEffect=(1.3, 3.3))


def stays_at_home():
    """Nobody is in. Then he looks whether they have gone."""
    hidden = pose(REST, lids=(1, 0, 0), mouth=(0, -0.4, 0), back=(20, 0, 0), head=(24, 0, 0), neck=(0, -0.06, -0.12), shift=(0, 0, -0.3), hand=(-0.1, 0.35, -0.1),
                  grip=(50, 0, 0.5), elbows=0.2)
    peeping = pose(hidden, lids=(0.3, 0.2, 0), head=(-8, 30, 0), eyes=(20, 0, 0), neck=(0, 0.02, -0.03), hat=(0.02, 0, 0))
    other = pose(peeping, head=(-8, -30, 0), eyes=(-20, 0, 0))
    return act((0, REST), (0.3, 1.4, hidden), (1.9, 2.3, peeping), (2.7, 3.1, other), (4, 4.4, pose(REST, **BLISS, back=(-8, 0, 0))), (5, REST), loops=True,
               waves=[breath(2)])


def shovel(figure):
    held = figure.hold("Shovel")
    held.pipe(WOOD, [(0, 0, 0.55, 0.018), (0, 0, -0.5, 0.016)], 5)
    held.pipe(INK, [(-0.07, 0, 0.56, 0.016), (0.07, 0, 0.56, 0.016)], 4)
    held.tube(TIN, [((0, 0, -0.48), (0.03, 0.016)), ((0, 0.01, -0.56), (0.11, 0.014)), ((0, 0.03, -0.74), (0.1, 0.012)), ((0, 0.05, -0.84), 0)], sides=6)


def digs():
    """Wherever he should watch, there is a bed to be turned."""
    stance = dict(gripR=(0, 0, 0.9), gripL=(0, 0, 0.8))
    digging = pose(LOOSE, **CONTENT, **stance, shift=(0, 0, -0.14), back=(30, 0, 0), head=(4, 0, 0), handR=(-0.05, 0.62, -0.3), handL=(0, 0.72, -0.62), propR=(14, 0, 0),
                   footL=(0.22, 0.1, -8))
    lifting = pose(digging, back=(10, 0, 0), handR=(0.1, 0.5, -0.12), handL=(0.05, 0.85, -0.3), propR=(-42, 0, 0), mouth=(0.4, -0.5, 0), footL=(0.1, 0, 0))
    throwing = pose(lifting, back=(0, -44, 0), handR=(0.3, 0.5, 0.05), handL=(-0.2, 0.85, 0), propR=(-70, -30, 0))
    resting = pose(LOOSE, **BLISS, **stance, back=(8, 0, 0), handR=(0.1, 0.6, -0.3), propR=(0, 0, 0), handL=(0.15, 0.5, 0.45), elbows=0.4)
    return act((0, LOOSE), (0.4, 0.9, digging), (1.2, lifting), (1.5, 1.7, throwing), (2.1, 2.6, digging), (2.9, lifting), (3.2, 3.4, throwing), (4, 5.3, resting),
               (6, LOOSE), props=("Shovel",), waves=[wave(3, 4, 5.3, handL=(0.05, 0, 0)), breath(3)], Dig=(0.9, 2.6))
