"""Doors, locks, levers, alarms and other things that are used."""
from synth import GLASS, METAL, WOOD, bubble, creak, curve, dice, hiss, mix, noise, ring, scatter, strike, thud, tone, write_effect


def _click(rng, hertz=1500):
    return mix((0, 1, ring(rng, hertz, 0.008, METAL)), (0, 0.5, hiss(rng, 1500, 7000, 0.003)))


def _clank(rng, hertz=220, decay=0.09):
    return mix((0, 1, ring(rng, hertz, decay, METAL)), (0, 0.8, thud(hertz / 2.5, 0.035)))


def _swell(seconds):
    return curve(seconds, 0, 1, 0.9, 0.8, 0.6, 0)


def _hinge(rng, seconds, body, *rates):
    return creak(rng, curve(seconds, *rates), body)


def _beep(hertz, seconds, harmonics=(1, 0, 0.2)):
    return tone(curve(seconds, hertz, hertz), harmonics) * curve(seconds, 0, 1, 1, 1, 1, 0.8, 0.6, 0.3, 0)


def _motor(rng, seconds, *hertz):
    return mix((0, 0.6, tone(curve(seconds, *hertz), (1, 0.7, 0.5, 0.4, 0.2)) * _swell(seconds)),
               (0, 0.5, noise(rng, seconds, 150, 1100) * _swell(seconds)))


def _quack(seconds, *hertz):
    return tone(curve(seconds, *hertz), (0.4, 0.7, 1, 0.9, 0.5, 0.35, 0.2)) * _swell(seconds)


def _squeak(*hertz):
    return tone(curve(0.17, *hertz), (1, 0.5, 0.3, 0.15)) * _swell(0.17)


def door_open(rng):
    return mix((0, 0.8, _click(rng, 1100)), (0.04, 0.5, thud(140, 0.015)),
               (0.07, 0.5, _hinge(rng, 0.45, rng.uniform(420, 560), 40, 95, 130, 70)))


def door_close(rng):
    return mix((0, 1, thud(78, 0.05)), (0, 0.7, ring(rng, rng.uniform(125, 150), 0.05, WOOD)), (0.035, 0.45, _click(rng, 1250)))


def rattle(rng):
    return mix(*[layer for start in (0, 0.11, 0.2) for layer in ((start, 0.7, _click(rng, rng.uniform(750, 950))),
                                                                 (start, 0.7, ring(rng, 150, 0.025, WOOD)))])


def unlock(rng):
    return mix((0, 0.35, scatter(rng, 6, 0.15, lambda: _click(rng, rng.uniform(2000, 3000)))), (0.22, 0.7, _click(rng, 1300)),
               (0.33, 1, _clank(rng, 520, 0.05)))


def latch(rng):
    return mix((0, 0.5, _click(rng)), (0.03, 0.35, noise(rng, 0.6, 1400, 4200) * _swell(0.6)), (0.62, 1, _clank(rng, 430, 0.05)))


def gate(rng):
    return mix((0, 0.8, _clank(rng, 260)), (0.08, 0.6, _hinge(rng, 0.95, 880, 60, 170, 230, 150, 50)), (1.02, 0.5, _clank(rng, 190, 0.14)))


def heavy_door(rng):
    return mix((0, 1, _clank(rng, 95, 0.25)), (0.1, 0.4, hiss(rng, 900, 5000, 0.3, 0.05)),
               (0.2, 0.6, _hinge(rng, 1.2, 210, 18, 40, 55, 25)))


def slide(seconds, *hertz):
    return lambda rng: mix((0, 0.4, hiss(rng, 1200, 6000, 0.1, 0.01)), (0, 0.7, _motor(rng, seconds, *hertz)),
                           (seconds - 0.06, 0.8, _clank(rng, 150)))


def lever(hertz):
    return lambda rng: mix(*[(step * 0.055, 0.35, _click(rng, hertz * 4)) for step in range(5)], (0.32, 1, _clank(rng, hertz)))


def stuck(hertz):
    return lambda rng: mix((0, 0.5, _hinge(rng, 0.3, hertz * 2, 30, 70, 20)), (0.3, 0.8, _clank(rng, hertz, 0.03)))


def drawer(rng):
    return mix((0, 0.6, noise(rng, 0.3, 220, 1500) * _swell(0.3)), (0.29, 0.8, ring(rng, 210, 0.025, WOOD)))


def lid(rng):
    return mix((0, 0.5, _hinge(rng, 0.33, 640, 50, 120, 80)), (0.35, 0.7, ring(rng, 170, 0.03, WOOD)))


def notes(gap, *hertz):
    return lambda rng: mix(*[(number * gap, 1, _beep(pitch, gap * 1.3)) for number, pitch in enumerate(hertz)])


def buzz(rng):
    return mix((0, 1, _beep(147, 0.16, (1, 0.8, 0.7, 0.5, 0.4))), (0.2, 1, _beep(131, 0.28, (1, 0.8, 0.7, 0.5, 0.4))))


def watching(rng):
    return mix(*[(step * 0.5, 0.6 + step * 0.08, _beep(880 + step * 55, 0.1)) for step in range(6)])


def alarm(rng):
    return tone(curve(1.2, 620, 930, 620, 930, 620), (1, 0.3, 0.4, 0.1)) * curve(1.2, 0, *[1] * 40, 0)


def sparks(rng):
    return mix((0, 0.7, tone(curve(0.6, 110, 96), (1, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4)) * strike(0.6, 0.005, 0.15)),
               (0, 1, scatter(rng, 26, 0.55, lambda: hiss(rng, 2000, 9000, 0.005))))


def glass(rng):
    return mix((0, 1, hiss(rng, 1800, 10000, 0.06)), (0, 0.6, thud(150, 0.02)),
               (0.02, 0.7, scatter(rng, 40, 0.9, lambda: ring(rng, rng.uniform(2200, 6200), 0.035, GLASS))))


def bookcase(rng):
    return mix((0, 0.7, unlock(rng)), (1, 0.9, noise(rng, 2, 50, 420) * _swell(2)), (1, 0.3, _hinge(rng, 2, 260, 14, 24, 20, 12)),
               (2.95, 1, thud(60, 0.08)))


def mind_reader(rng):
    return mix((0, 0.6, tone(curve(3, *[220 + step * 22 + step % 2 * 110 for step in range(24)]), (1, 0.2)) * _swell(3)),
               (0.1, 0.4, scatter(rng, 18, 2.6, lambda: bubble(rng.uniform(600, 1500), 0.03))))


def orrery(rng):
    chimes = [(step * 0.75, 0.6, ring(rng, hertz, 0.25, GLASS, 0)) for step, hertz in enumerate((587.3, 880, 784, 659.3, 587.3, 440))]
    return mix(*chimes, *[(step * 0.375, 0.12, _click(rng, 1900 - step % 2 * 400)) for step in range(16)])


def cough(rng):
    return mix(*[(start, level, mix((0, 1, hiss(rng, 350, 2200, 0.045, 0.008)), (0, 0.5, _quack(0.1, 260, 190))))
                 for start, level in ((0, 1), (0.22, 0.7))])


def gulp(rng):
    return mix((0, 0.7, hiss(rng, 500, 3000, 0.02)), (0.1, 1, bubble(150, 0.06)), (0.3, 0.8, bubble(105, 0.09)))


def water(rng):
    return mix((0, 0.6, _hinge(rng, 0.8, 760, 40, 110, 60)), (0.4, 0.8, noise(rng, 3.4, 250, 3500) * _swell(3.4)),
               (0.5, 0.4, scatter(rng, 30, 3, lambda: bubble(rng.uniform(250, 700), 0.025))))


SOUNDS = {
    "DoorOpen1": door_open, "DoorOpen2": door_open, "DoorClose1": door_close, "DoorClose2": door_close, "Rattle": rattle,
    "Unlock": unlock, "Latch": latch, "Gate": gate, "HeavyDoor": heavy_door, "Drawer": drawer, "Lid": lid,
    "SlideOpen": slide(1, 70, 120, 130), "SlideClose": slide(1, 130, 110, 65), "IrisOpen": slide(1.4, 90, 150, 110, 170),
    "IrisClose": slide(1.4, 170, 110, 140, 80), "PipeGate": slide(4, 45, 52, 48, 54, 44), "Lift": lambda rng: _motor(rng, 2, 62, 66, 62),
    "Lever": lever(300), "BigLever": lever(140), "LeverStuck": stuck(300), "BigLeverStuck": stuck(140),
    "Key": notes(0.06, 1175), "Correct": notes(0.09, 587.3, 740, 880, 1175), "Solved": notes(0.13, 440, 587.3, 880), "Buzz": buzz,
    "Watching": watching, "Alarm": alarm, "Sparks": sparks, "Dent": lambda rng: _clank(rng, 380, 0.06), "Glass": glass,
    "Bookcase": bookcase, "MindReader": mind_reader, "Orrery": orrery, "Cough": cough, "Gulp": gulp, "Water": water,
    "DuckTake": lambda rng: _squeak(1100, 1600, 1750), "DuckDrop": lambda rng: _squeak(1700, 1400, 950),
    "DuckIdle": lambda rng: _quack(0.24, 250, 235, 190),
    "DuckYes": lambda rng: mix(*[(step * 0.2, 1, _quack(0.2, pitch, pitch * 1.06)) for step, pitch in enumerate((220, 277, 330, 440))]),
    "DuckNo": lambda rng: mix((0.9, 1, _quack(0.2, 240, 215)), (1.15, 1, _quack(0.4, 190, 170, 130))),
}


def build():
    for name, make in SOUNDS.items():
        write_effect(f"World/{name}", make(dice(f"World/{name}")))
