"""Guns, bats and traps. They are toys, and a hit is a joke: nothing here sounds like a real weapon."""
from synth import GLASS, METAL, WOOD, bubble, creak, curve, dice, echo, fold, hiss, mix, ring, scatter, strike, thud, tone, write_effect

BUZZ = (1, 0.6, 0.5, 0.4, 0.3, 0.25, 0.2, 0.15)
NASAL = (0.4, 0.8, 1, 0.9, 0.5, 0.6, 0.3, 0.2)
GONG = ((1, 1), (1.005, 0.6), (2.02, 0.5), (2.76, 0.4), (4.1, 0.2))


def glide(seconds, hertz, harmonics=(1,), attack=0.004):
    return tone(curve(seconds, *hertz), harmonics) * strike(seconds, attack, seconds / 4)


def tinkle(rng, count, seconds, low, high):
    return scatter(rng, count, seconds, lambda: ring(rng, rng.uniform(low, high), rng.uniform(0.01, 0.06), GLASS))


def crackle(rng, count, seconds):
    return scatter(rng, count, seconds, lambda: hiss(rng, 1200, 8000, rng.uniform(0.002, 0.008)))


def notes(rng, gap, decay, *pitches):
    return mix(*[(n * gap, 1, ring(rng, hertz, decay, GLASS, 0)) for n, hertz in enumerate(pitches)])


def click(rng):
    return mix((0, 0.7, ring(rng, 1300, 0.005, METAL)), (0.05, 1, ring(rng, 620, 0.012, WOOD)))


def pop(rng, hertz):
    return mix((0, 1, bubble(hertz, 0.025)), (0, 0.6, thud(120, 0.03)), (0, 0.4, hiss(rng, 600, 5000, 0.02)))


def splat(rng, hertz):
    drops = scatter(rng, 9, 0.25, lambda: bubble(rng.uniform(hertz, 3 * hertz), 0.015))
    return mix((0, 0.8, hiss(rng, 300, 2500, 0.05)), (0, 0.7, thud(110, 0.04)), (0.02, 0.6, drops))


def boom(rng, hertz):
    return echo(rng, mix((0, 1, thud(hertz, 0.12)), (0, 0.8, hiss(rng, 100, 2500, 0.12))), 0.25, 0.3)


def whoosh(rng, low, high):
    return mix((0.06, 1, hiss(rng, low, high, 0.05, 0.12)))


def bonk(rng, voice):
    return mix((0, 0.7, thud(130, 0.04)), (0, 0.3, hiss(rng, 500, 4000, 0.008)), (0.005, 1, voice))


def last_seconds(rng):
    """Ten of them: a step up with each, a heart that beats faster, and something that comes nearer."""
    steps = (294, 330, 349, 392, 440, 466, 523, 587, 659, 698)
    ticks = [(second, 0.35 + second * 0.05, ring(rng, hertz, 0.07, WOOD, 0)) for second, hertz in enumerate(steps)]
    late = [(second + 0.5, 0.3 + second * 0.04, ring(rng, steps[second], 0.05, WOOD, 0)) for second in range(5, 10)]
    heart = [(beat, 0.25 + beat * 0.05, thud(62, 0.09)) for second in range(10) for beat in (second, second + (0.3 if second < 6 else 0.25))]
    rise = tone(curve(10, 147, 165, 196, 294), (1, 0.5, 0.3)) * curve(10, 0, 0.05, 0.12, 0.26) * (1 + 0.3 * tone(curve(10, 4, 6, 12)))
    return mix(*ticks, *late, *heart, (0, 1, rise))


SOUNDS = {
    "Empty": click,
    "Load": lambda rng: mix((0, 0.8, click(rng)), (0.1, 0.5, creak(rng, curve(0.2, 60, 120), 1400)), (0.3, 1, click(rng))),
    "Charge": lambda rng: mix((0, 0.6, click(rng)), (0.05, 1, notes(rng, 0.06, 0.07, 587, 740, 880, 1175))),
    "Dart": lambda rng: mix((0, 1, pop(rng, 520)), (0.01, 0.5, glide(0.25, (260, 340, 220, 280, 230), NASAL))),
    "AppleShot": lambda rng: mix((0, 1, pop(rng, 190)), (0, 0.6, thud(80, 0.07))),
    "AppleLoad": lambda rng: mix((0, 0.7, creak(rng, curve(0.35, 25, 70), 900)), (0.35, 1, bubble(240, 0.03)), (0.55, 0.7, click(rng))),
    "Blaster": lambda rng: mix((0, 1, glide(0.3, (2300, 900, 500), (1, 0.3))), (0, 0.5, hiss(rng, 3000, 9000, 0.07)), (0.04, 0.4, tinkle(rng, 8, 0.2, 2500, 5000))),
    "BlasterCharge": lambda rng: mix((0, 0.6, click(rng)), (0.05, 0.7, glide(1.1, (200, 500, 1400), (1, 0.3), 0.8)), (0.2, 0.4, tinkle(rng, 20, 0.9, 2000, 5000))),
    "Shocker": lambda rng: mix((0, 1, glide(0.4, (160, 110, 140, 90), BUZZ)), (0, 0.7, crackle(rng, 30, 0.3))),
    "Dragon": lambda rng: mix((0, 0.6, glide(0.14, (380, 620), NASAL, 0.06)), (0.1, 1, hiss(rng, 1500, 7000, 0.09)), (0.1, 0.6, glide(0.5, (2400, 1300)))),
    "Chakra": lambda rng: mix((0, 1, ring(rng, 440, 0.35, GONG, 0)), (0, 0.4, glide(0.5, (220, 440), (1, 0.5), 0.05))),
    "Flower": lambda rng: mix((0, 1, pop(rng, 680)), (0.03, 0.6, notes(rng, 0.035, 0.08, 1175, 1480, 1760))),
    "Hen": lambda rng: mix((0, 0.7, glide(0.09, (420, 360), NASAL)), (0.09, 1, glide(0.3, (520, 900, 760), NASAL, 0.02)), (0.02, 0.7, pop(rng, 300))),
    "Bubble": lambda rng: mix((0, 1, bubble(rng.uniform(260, 340), 0.06)), (0.04, 0.5, bubble(rng.uniform(500, 700), 0.03))),
    "BubbleCharge": lambda rng: scatter(rng, 26, 1.0, lambda: bubble(rng.uniform(200, 800), 0.03)),
    "BubbleEmpty": lambda rng: mix((0, 1, creak(rng, curve(0.3, 60, 25), 400)), (0, 0.4, hiss(rng, 1500, 5000, 0.1, 0.02))),
    "Ice": lambda rng: mix((0, 0.6, hiss(rng, 2000, 9000, 0.06)), (0, 1, tinkle(rng, 26, 0.35, 1500, 4800))),
    "Grabbed": lambda rng: echo(rng, mix((0, 0.6, whoosh(rng, 300, 2500)), (0.05, 0.5, pop(rng, 300)), (0.1, 1, notes(rng, 0.07, 0.2, 587, 784, 1175))), 0.12, 0.2),
    "BroughtHome": lambda rng: echo(rng, mix(
        (0, 0.5, whoosh(rng, 300, 3000)), (0.05, 0.8, notes(rng, 0.1, 0.15, 587, 784, 988, 1175)),
        (0.5, 1, notes(rng, 0, 0.5, 587, 784, 1175, 1568)), (0.5, 0.4, tinkle(rng, 24, 0.7, 2300, 4700))), 0.2, 0.25),
    "LastSeconds": last_seconds,
    "Snowball": lambda rng: mix((0, 1, boom(rng, 70)), (0.03, 0.6, tinkle(rng, 50, 0.8, 1500, 4800))),
    "Zap": lambda rng: mix((0, 1, crackle(rng, 40, 0.35)), (0, 0.6, glide(0.3, (900, 120), BUZZ))),
    "Fireworks": lambda rng: mix((0, 1, boom(rng, 95)), (0.1, 0.7, scatter(rng, 7, 0.7, lambda: pop(rng, rng.uniform(300, 700)))), (0.3, 0.4, crackle(rng, 60, 0.8))),
    "Petals": lambda rng: mix((0, 0.8, hiss(rng, 900, 5000, 0.07)), (0.02, 1, notes(rng, 0.05, 0.1, 1760, 1480, 1175, 880))),
    "Egg": lambda rng: mix((0, 0.8, crackle(rng, 8, 0.04)), (0.02, 1, splat(rng, 300))),
    "Gong": lambda rng: ring(rng, 147, 0.7, GONG, 0),
    "Goo": lambda rng: splat(rng, 150),
    "Paint": lambda rng: mix((0, 1, pop(rng, 400)), (0.04, 0.9, splat(rng, 220)), (0.2, 0.5, splat(rng, 330))),
    "Explosion": lambda rng: mix((0, 1, boom(rng, 60)), (0.15, 0.35, glide(0.3, (1800, 2500, 2000), (1, 0.2), 0.02))),
    "Snap": lambda rng: mix((0, 1, ring(rng, 240, 0.03, WOOD)), (0, 0.6, hiss(rng, 800, 6000, 0.02)), (0.18, 0.7, glide(0.35, (130, 95, 70), NASAL, 0.03))),
    "Beep": lambda rng: fold(glide(0.12, (1480, 1480), (1, 0.2)), 0.3),
    "Rattle": lambda rng: fold(scatter(rng, 36, 0.9, lambda: ring(rng, rng.uniform(700, 1500), 0.008, WOOD)), 0.9),
    "Honk": lambda rng: mix((0, 1, glide(0.4, (440, 466), NASAL, 0.02)), (0.22, 1, glide(0.4, (349, 330), NASAL, 0.02))),
    "Sweep": lambda rng: whoosh(rng, 600, 3000),
    "Chop": lambda rng: whoosh(rng, 250, 1500),
    "HitWood": lambda rng: bonk(rng, ring(rng, 392, 0.07, WOOD, 0)),
    "HitChicken": lambda rng: bonk(rng, glide(0.7, (700, 1050, 950, 600), NASAL, 0.03)),
    "HitDuck": lambda rng: bonk(rng, glide(0.3, (330, 300, 210), NASAL, 0.015)),
    "HitUnicorn": lambda rng: bonk(rng, notes(rng, 0.04, 0.16, 587, 740, 880, 1175, 1480, 1760)),
    "HitThunder": lambda rng: bonk(rng, mix((0, 0.7, crackle(rng, 25, 0.15)), (0.04, 1, boom(rng, 50)))),
    "HitNeonLow": lambda rng: bonk(rng, mix((0, 1, glide(0.45, (100, 100), BUZZ)), (0, 0.4, tinkle(rng, 5, 0.2, 2000, 3000)))),
    "HitNeonHigh": lambda rng: bonk(rng, mix((0, 0.7, glide(0.45, (200, 200), BUZZ)), (0, 0.8, tinkle(rng, 14, 0.3, 2500, 5000)))),
    "HitFoil": lambda rng: bonk(rng, scatter(rng, 40, 0.3, lambda: ring(rng, rng.uniform(2500, 7000), 0.006, METAL))),
    "HitPan": lambda rng: bonk(rng, ring(rng, 440, 0.4, METAL, 0)),
    "HitCardboard": lambda rng: bonk(rng, mix((0, 1, ring(rng, 180, 0.025, WOOD)), (0, 0.7, hiss(rng, 300, 1500, 0.04)))),
    "HitTape": lambda rng: bonk(rng, mix((0, 1, ring(rng, 140, 0.03, WOOD)), (0.08, 0.6, creak(rng, curve(0.2, 150, 400), 2200)))),
}


def build():
    for name, make in SOUNDS.items():
        write_effect(f"Weapons/{name}", make(dice(name)))
