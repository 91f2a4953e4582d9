"""Level 2: its theme, the sounds of its rooms and of its machines. All are tuned to the ring's hum, a low D."""
import numpy as np

from music import BASSOON, CELESTA, CLARINET, HARP, HIGH_BLOCK, LOW_BLOCK, MUSIC_BOX, PIZZICATO, STRINGS, TRIANGLE, VIBRAPHONE
from score import Score
from synth import (GLASS, METAL, WOOD, band, bubble, clock, creak, curve, dice, echo, fold, hiss, mix, noise, ring, scatter, thud, tone,
                   unit,
                   wander, write_bed, write_effect)

ORGAN, CHOIR, BOWED_GLASS = 19, 52, 92
D = 73.4
# The town's tune upside down: it goes down the stairs, and finds a step too many.
DOWNSTAIRS = """A5:1 F5 E5 | D5:2 r:1 | G#4:1 A4 r | r:3 | Bb4:1 D5 F5 | E5:2 D5:1 | G#4:1 B4 E5 | C#5:2 r:1 |
                A5:1 F5 E5 | D5:2 r:1 | Eb5:1 D5 r | r:3 | G4:1 Bb4 Eb5 | D5:2 A4:1 | E4:1 G4 C#5 | D5:2 r:1"""
DOWNSTAIRS_CHORDS = "Dm Dm Dm Dm Bb Bb E7 A7 Dm Dm Eb Eb Eb Dm A7 Dm"
WONDER = """F#5:3 | G#5:2 E5:1 | A5:3 | G#5:2 B5:1 | A5:2 F5:1 | G5:2 E5:1 | F#5:3 | r:3 |
            F5:3 | G5:2 E5:1 | A5:2 C6:1 | Bb5:2 G5:1 | F5:2 D5:1 | E5:2 G#5:1 | A5:3 | r:3"""
WONDER_CHORDS = "D E D E Bb C D D Bb C F Eb Dm E7 A A7"


def theme():
    """A lullaby for something too large for its cot, with rests in which only the hum is heard."""
    score = Score("Basement", tempo=84, beats=3, bars=72)
    box, celesta = score.player(MUSIC_BOX, 104, 18, 2), score.player(CELESTA, 96, -24, 1.5)
    harp, glass = score.player(HARP, 86, -30, 2.5), score.player(BOWED_GLASS, 62, 10, 1)
    choir, organ = score.player(CHOIR, 64, held=1), score.player(ORGAN, 46, held=1)
    plucks, bassoon = score.player(PIZZICATO, 84, -18), score.player(BASSOON, 92, -8, 0.6)
    clarinet, vibes = score.player(CLARINET, 80, 16, 0.95), score.player(VIBRAPHONE, 80, 30, 2)
    strings, drums = score.player(STRINGS, 56, held=1), score.player(None, 58)
    box.play(0, DOWNSTAIRS)
    glass.accompany(0, DOWNSTAIRS_CHORDS, "C", 53, 56)
    harp.accompany(0, DOWNSTAIRS_CHORDS, "R.F", 38)
    celesta.play(16, WONDER, force=84)
    clarinet.play(24, WONDER.split("|", 8)[8], -1, 70)
    choir.accompany(16, WONDER_CHORDS, "C", 55, 60)
    organ.accompany(16, WONDER_CHORDS, "R", 36)
    harp.accompany(16, WONDER_CHORDS, "123123", 62, 56)
    drums.tap(range(16, 32, 4), TRIANGLE, "x", 44)
    vibes.play(33, "r:1 G#5:.5 A5 r:1 | r:3 | r:3 | r:1 Eb5:.5 D5 r:1 | r:3 | r:3 | A4:1 r r", force=60)
    bassoon.play(40, DOWNSTAIRS, -2, 88)
    plucks.accompany(40, DOWNSTAIRS_CHORDS, ".CC", 55, 58)
    drums.tap(range(40, 56, 2), HIGH_BLOCK, "....x.", 44)
    drums.tap(range(41, 56, 2), LOW_BLOCK, "....x.", 44)
    box.play(56, WONDER.split("|", 8)[8])
    strings.accompany(56, " ".join(WONDER_CHORDS.split()[8:]), "C", 53, 56)
    vibes.play(65, "A5:1 F5 E5 | D5:3 | r:3 | G#4:1 A4 r", force=54)
    score.write()


def _steady(seconds, hertz, harmonics):
    """A whole number of waves, so that it loops."""
    return tone(np.full(len(clock(seconds)), round(hertz * seconds) / seconds), harmonics)


def hum(rng, seconds=20):
    voices = _steady(seconds, D, (1, 0.7, 0.45, 0.3)) + 0.6 * _steady(seconds, D + 0.25, (1, 0.6, 0.4))
    overtones = sum(_steady(seconds, D * ratio, (1,)) * wander(rng, seconds, 0.2) ** 3 for ratio in (5, 6, 8, 9, 11, 12))
    return voices + 0.22 * overtones


def drips(rng, seconds=37):
    def ear():
        drops = [(rng.uniform(0, seconds), rng.uniform(0.2, 1), bubble(D * rng.choice((8, 9, 12, 16, 19, 24)), 0.02)) for _ in range(46)]
        return fold(echo(rng, mix(*drops), 0.35, 0.7, 6000), seconds)[::-1] + 0.03 * noise(rng, seconds, 1500, 6000)

    return np.stack([ear(), ear()], axis=1)


def snoring(rng, seconds=23):
    layers = []
    for count, rate, body, whistle in ((6, 34, 330, 1170), (7, 47, 520, 1570), (5, 26, 240, 880)):
        for breath in range(count):
            start = (breath + rng.uniform(0, 0.2)) * seconds / count
            layers += [(start, 0.7, creak(rng, curve(1.1, rate * 0.7, rate, rate * 1.2), body)),
                       (start + 1.4, 0.1, tone(whistle * curve(0.9, 1.1, 1, 0.8)) * curve(0.9, 0, 1, 0.4, 0))]
    return fold(echo(rng, mix(*layers, (11, 0.5, ring(rng, 1760, 0.3, GLASS))), 0.2, 0.3), seconds)


def machines(rng, seconds=16):
    tumbles = [(n * 0.8 + gap, rng.uniform(0.3, 0.7), thud(rng.uniform(70, 95), 0.06)) for n in range(20) for gap in (0, 0.27)]
    suds = [(rng.uniform(0, seconds), rng.uniform(0.05, 0.2), bubble(rng.uniform(200, 900), 0.02)) for _ in range(160)]
    return fold(mix(*tumbles, *suds), seconds) + 0.5 * noise(rng, seconds, 300, 1800) * (0.5 + 0.5 * _steady(seconds, 0.625, (1,))) ** 2


def dynamo(rng, seconds=12):
    sparks = [(rng.uniform(0, seconds), rng.uniform(0.5, 1.5), _crackle(rng, 0.3)) for _ in range(9)]
    return _steady(seconds, D * 2, (1, 0.2, 0.6, 0.1, 0.4, 0, 0.25)) * (0.7 + 0.3 * _steady(seconds, 6, (1,))) + fold(mix(*sparks), seconds)


def _crackle(rng, seconds):
    return scatter(rng, round(seconds * 90), seconds, lambda: hiss(rng, 1500, 9000, 0.003))


def _motor(seconds, *pitches):
    return unit(tone(curve(seconds, *pitches), (1, 0.6, 0.5, 0.3, 0.3, 0.2))) * np.minimum(1, 6 * np.hanning(len(clock(seconds))))


def _chimes(rng, gap, *ratios):
    return mix(*[(n * gap, 1, ring(rng, D * ratio, 0.25, GLASS, 0)) for n, ratio in enumerate(ratios)])


def _clunk(rng, hertz=140):
    return mix((0, 1, thud(hertz / 2, 0.05)), (0, 0.6, ring(rng, hertz, 0.09, METAL)))


def frog(rng):
    return echo(rng, mix((0, 1, creak(rng, curve(0.3, 38, 62, 48), 190)), (0.38, 1, creak(rng, curve(0.6, 55, 80, 34), 260))), 0.3, 0.3)


def portal_sound(rng):
    return echo(rng, mix((0, 1, _motor(5, D / 2, D, D * 1.5, D * 2, D * 2)), (1.5, 0.4, _chimes(rng, 0.3, 8, 10, 12, 16, 20, 24))), 0.5,
                0.4)


def alarm(_):
    return band(np.tanh(2 * tone(curve(2.4, 294, 415, 440, 440, 294), (1, 0.5, 0.3))) * curve(2.4, 0, 1, 1, 1, 0.6, 0), 200, 2500)


def key_turns(rng):
    return mix((0, 0.8, _clunk(rng, 260)), *((0.5 + n * 0.16, 0.5, ring(rng, 900 + n * 60, 0.015, METAL)) for n in range(7)),
               (1.8, 1, _clunk(rng)), (2, 0.5, _motor(2, 40, D, D * 1.5)))


def card_goes_in(rng):
    raspberry = creak(rng, curve(0.35, 90, 60), 420)
    return mix((0, 0.4, _motor(0.4, 300, 340)), (0.55, 0.9, raspberry), (1.3, 0.4, _motor(0.4, 300, 340)),
               (1.75, 0.6, _chimes(rng, 0.1, 8, 12)),
               (2.1, 0.6, creak(rng, curve(1.6, 14, 24, 18), 210)), (3.7, 1, _clunk(rng)))


def key_wakes(rng):
    yawn = tone(curve(1.3, 420, 700, 760, 640, 330), (1, 0.5, 0.25, 0.1)) * curve(1.3, 0, 0.7, 1, 0.7, 0)
    return mix((0.8, 1, _clunk(rng)), (1, 0.6, _crackle(rng, 0.9)), (1, 0.6, _motor(1.4, D * 2, D, 30)), (2.4, 0.4, yawn))


def reveal(rng):
    rising = mix((0, 1, echo(rng, bubble(D * 12, 0.02), 0.1, 0.6)[::-1]), (1, 0.5, _chimes(rng, 0.42, 8, 10, 12, 15, 16, 18, 20, 24)))
    return mix((0, 0.7, rising), (0, 0.5, hum(rng, 10) * curve(10, 0, 0.2, 0.3, 0.5, 1, 0.8, 0)), (6.2, 0.9, thud(D / 2, 0.4)))


EFFECTS = {
    "Reveal": reveal,
    "Frog": frog, "PortalSound": portal_sound, "BasementAlarm": alarm, "BasementFirstCinematic": key_turns,
    "BasementSecondCinematic": card_goes_in, "BasementCinematicActivateAlienKey": key_wakes,
    "BasementActivatePortalButton": lambda rng: echo(rng, mix((0, 1, _clunk(rng, 110)), (0.2, 0.6, _motor(1.2, D, D * 4))), 0.4, 0.4),
    "BasementJoystick": lambda rng: mix((0, 0.6, creak(rng, curve(0.8, 16, 30), 700)), (0.85, 0.7, _chimes(rng, 0.08, 8, 10, 12, 16))),
    "Elevator": lambda rng: mix((0, 1, _clunk(rng)), (0.1, 0.5, _motor(4.8, 50, D, D, D, 60)), (4.9, 0.5, hiss(rng, 900, 5000, 0.12))),
    "Teleport": lambda rng: echo(rng, mix((0, 0.7, _motor(1.6, D, D * 3, D * 16)), (0.4, 0.5, _chimes(rng, 0.09, 8, 12, 16, 20, 24, 32))),
                                 0.4, 0.5),
    "TurretShot": lambda rng: mix((0, 1, hiss(rng, 700, 6000, 0.06)), (0, 0.7, thud(190, 0.03)), (0.03, 0.3, ring(rng, 2350, 0.08, GLASS))),
    "Probe": lambda rng: mix(*((n * 0.13, 1, _motor(0.09, hertz, hertz * 1.1)) for n, hertz in enumerate((880, 1175, 988, 1480)))),
    "ProbeAlarm": lambda _: mix(*((n * 0.3, 1, _motor(0.2, 1760, 1760)) for n in range(3)), (1.19, 0.01, _motor(0.01, 1760, 1760))),
    "Chalk": lambda rng: mix(*((n * 0.28 + rng.uniform(0, 0.1), rng.uniform(0.4, 1), hiss(rng, 1500, 5000, 0.03, 0.03)) for n in range(28)),
                             (0, 0.2, ring(rng, 800, 0.01, WOOD))),
}


def build():
    theme()
    for name, make in {"Hum": hum, "Drips": drips, "Snoring": snoring, "Machines": machines, "Dynamo": dynamo}.items():
        write_bed(f"Basement/{name}", make(dice(name)))
    for name, make in EFFECTS.items():
        write_effect(f"Basement/{name}", make(dice(name)))
