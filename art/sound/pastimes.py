"""The wheel of fortune and the lonely television in the menu."""
from music import (ACCORDION, BASS, CLARINET, HI_HAT, KICK, MUTED_TRUMPET, PIZZICATO, TRIANGLE, VIBRAPHONE)
from score import Score
from synth import METAL, WOOD, bubble, creak, curve, dice, echo, hiss, mix, noise, ring, strike, thud, tone, write_effect

TUNE = """A4:.5 C5 D5 E5 G5:1 E5 | r:.5 D5 r D5 C5:1 A4 | D5:.5 F5 A5 F5 G5:1 E5 | C5:.5 D5 E5 r r:2 |
          A4:.5 C5 D5 E5 G5:1 A5 | r:.5 G#5 r A5 G5:1 E5 | F5:.5 E5 D5 B4 C5:1 B4 | C5:.5 r G5 r C5 r:1.5"""
CHORDS = "F C G7 C F A7 G7 C"


def television():
    """A variety show to an empty room: the band is cheerful, and stops to listen whether anybody claps."""
    score = Score("Television", tempo=132, beats=4, bars=24, swing=0.16)
    bass, comping = score.player(BASS, 100, held=0.7), score.player(PIZZICATO, 84, -24)
    vibraphone, clarinet = score.player(VIBRAPHONE, 98, 22, 1), score.player(CLARINET, 92, 10, 0.75)
    trumpet, accordion = score.player(MUTED_TRUMPET, 78, -14, 0.7), score.player(ACCORDION, 52, 28, 0.4)
    drums = score.player(None, 70)
    bass.accompany(0, " ".join([CHORDS] * 3), "R.F.", 31, 80)
    comping.accompany(0, " ".join([CHORDS] * 3), ".C.C", 55)
    clarinet.play(0, TUNE)
    vibraphone.play(8, TUNE, 1, 74)
    trumpet.play(16, TUNE, force=76)
    vibraphone.accompany(16, CHORDS, "1.2.3.2.", 67, 58)
    accordion.accompany(8, " ".join([CHORDS] * 2), ".C.C", 55)
    drums.tap(range(24), HI_HAT, "..x...x.", 44)
    drums.tap([bar for bar in range(24) if bar % 4 != 3], KICK, "x...x...", 52)
    drums.tap((7, 15, 23), TRIANGLE, "..x.", 50)
    return score


def valve(rng):
    """A push, and a wheel that runs and slows down for four seconds."""
    run = creak(rng, curve(3.6, 60, 46, 30, 17, 8, 3, 0.5), 420)
    rush = noise(rng, 1.6, 400, 2600) * curve(1.6, 0, 1, 0.7, 0.4, 0.2, 0.1, 0)
    return mix((0, 0.9, thud(110, 0.05)), (0.02, 0.5, ring(rng, 340, 0.12, METAL)), (0.08, 0.5, run), (0.05, 0.22, rush))


SOUNDS = {
    "Valve": valve,
    "Plate": lambda rng: mix((0, 1, ring(rng, 920, 0.03, METAL)), (0, 0.6, ring(rng, 300, 0.02, WOOD))),
    "Steam": lambda rng: mix((0, 1, noise(rng, 1.1, 1800, 9000) * strike(1.1, 0.05, 0.4)), (0.02, 0.15, tone(curve(0.9, 1350, 1700, 1650)) * strike(0.9, 0.1, 0.3))),
    "Grease": lambda rng: echo(rng, mix(*[(0.12 * n, 0.8, bubble(170 + 45 * n, 0.05)) for n in range(5)], (0.7, 0.6, ring(rng, 500, 0.1, METAL))), 0.1, 0.15),
    "Switch": lambda rng: mix((0, 1, ring(rng, 700, 0.02, WOOD)), (0.05, 0.3, hiss(rng, 3000, 9000, 0.08)), (0.04, 0.25, tone(curve(0.4, 180, 900, 1250)) * strike(0.4, 0.05, 0.12))),
    "Peep": lambda rng: mix(*[(at, 1, tone(curve(0.12, low, low * 1.35), (1, 0.3)) * strike(0.12, 0.01, 0.05)) for at, low in ((0, 700), (0.14, 900))]),
}


def build():
    television().write()
    for name, sound in SOUNDS.items():
        write_effect(f"Interface/{name}", sound(dice(f"Interface/{name}")))
