"""The three shooting games: trees that groan, cats of tin, bugs, and the tune to which they all attack."""
import numpy as np

from music import BASS, CYMBAL, HIGH_BLOCK, KICK, LOW_BLOCK, MUTED_TRUMPET, SNARE, TROMBONE, XYLOPHONE
from score import Score
from synth import METAL, WOOD, clock, creak, curve, dice, echo, hiss, mix, ring, scatter, thud, tone, write_effect
from weapons import BUZZ, NASAL, boom, click, crackle, glide, notes, pop, splat, whoosh

BANJO, FIDDLE = 105, 110


def voice(seconds, hertz, flutter, harmonics=NASAL):
    """Chopped so many times a second: slowly it is a growl, fast it is a robot."""
    chopped = 0.65 + 0.35 * np.sin(2 * np.pi * flutter * clock(seconds))
    return tone(curve(seconds, *hertz), harmonics) * chopped * curve(seconds, 0, 1, 1, 0.9, 0.6, 0)


def leaves(rng, seconds):
    return scatter(rng, 40, seconds, lambda: hiss(rng, 2000, 7000, 0.015))


def debris(rng, modes, low, high):
    return scatter(rng, 16, 0.7, lambda: ring(rng, rng.uniform(low, high), 0.025, modes))


SOUNDS = {
    "TreeSpawn": lambda rng: mix((0, 0.8, hiss(rng, 50, 500, 0.2, 0.3)), (0.5, 0.7, creak(rng, curve(0.4, 25, 90), 500)),
                                 (0.6, 0.3, leaves(rng, 0.6)), (1.15, 0.9, thud(70, 0.07)), (1.25, 0.8, voice(0.55, (85, 120, 75), 27))),
    "TreeAttack": lambda rng: mix((0, 0.7, creak(rng, curve(0.6, 20, 75), 650)), (0.1, 0.8, voice(0.6, (80, 95, 140), 24)),
                                  (0.75, 0.7, whoosh(rng, 300, 1800))),
    "TreeHit": lambda rng: mix((0, 1, ring(rng, 310, 0.05, WOOD)), (0.03, 0.5, voice(0.2, (190, 120), 30)), (0, 0.3, leaves(rng, 0.3))),
    "TreeDeath": lambda rng: mix((0, 1, voice(0.9, (210, 170, 110, 60), 14)), (0.4, 0.7, creak(rng, curve(0.6, 80, 14), 420))),
    "TreeExplosion": lambda rng: mix((0, 1, boom(rng, 62)), (0.03, 0.6, debris(rng, WOOD, 250, 900)), (0.05, 0.3, leaves(rng, 0.9))),
    "TreeStep": lambda rng: mix((0, 1, thud(85, 0.04)), (0, 0.5, ring(rng, 190, 0.02, WOOD)), (0.02, 0.2, leaves(rng, 0.12))),
    "CrabShot": lambda rng: mix((0, 1, pop(rng, 230)), (0, 0.7, thud(75, 0.06)), (0.06, 0.4, click(rng))),
    "Laser": lambda rng: mix((0, 1, glide(0.22, (2100, 800, 420, 300), (1, 0.4, 0.2))), (0, 0.25, hiss(rng, 3000, 9000, 0.02))),
    "CatHitLaser": lambda rng: mix((0, 1, ring(rng, 760, 0.07, METAL)), (0, 0.5, crackle(rng, 14, 0.15))),
    "CatReaction": lambda rng: voice(0.22, (780, 1050, 700), 70),
    "CatShock": lambda rng: mix((0, 1, voice(0.9, (900, 760, 420, 130), 22, BUZZ)), (0, 0.6, crackle(rng, 50, 0.8))),
    "CatHide": lambda rng: mix((0, 1, boom(rng, 85)), (0.04, 0.6, debris(rng, METAL, 900, 3000)),
                               (0.1, 0.4, glide(0.5, (260, 420, 250, 380, 240), NASAL))),
    "CatShot": lambda rng: mix((0, 0.8, creak(rng, curve(0.7, 14, 40), 2100)), (0.2, 0.4, voice(0.5, (400, 560, 900), 60)),
                               (0.8, 0.6, whoosh(rng, 600, 3000))),
    "CatDamage": lambda rng: mix((0, 0.7, hiss(rng, 2500, 8000, 0.1, 0.08)), (0.1, 0.8, voice(0.4, (520, 880, 620), 45)),
                                 (0.55, 1, ring(rng, 260, 0.08, METAL))),
    "CatStep": lambda rng: mix((0, 0.7, thud(130, 0.02)), (0, 1, ring(rng, 980, 0.014, METAL))),
    "CatHandMeow": lambda rng: voice(0.65, (480, 760, 800, 640, 430), 62),
    "BugBuzz": lambda rng: mix((0, 0.6, pop(rng, 700)), (0.03, 1, voice(0.7, (170, 260, 215, 250, 200), 38, BUZZ))),
    "BugPop": lambda rng: mix((0, 1, splat(rng, 380)), (0, 0.5, crackle(rng, 14, 0.15)), (0.06, 0.6, notes(rng, 0.06, 0.06, 1175, 1760))),
    "Hurt": lambda rng: mix((0, 1, boom(rng, 58)), (0, 0.8, ring(rng, 170, 0.16, METAL)), (0.05, 0.3, debris(rng, METAL, 600, 1800))),
    "Refill": click,
    "Win": lambda rng: echo(rng, mix(*[(0.13 * n, 1, voice(0.16 if n < 4 else 0.8, (hertz, hertz), 6))
                                       for n, hertz in enumerate((294, 370, 440, 370, 587))]), 0.15, 0.2),
    "Lose": lambda rng: echo(rng, mix(*[(0.32 * n, 1, voice(0.3 if n < 3 else 0.9, (hertz, hertz * 0.96), 6))
                                        for n, hertz in enumerate((220, 208, 196, 185))]), 0.15, 0.2),
}


def siege():
    """The game's tune as a barn dance."""
    score = Score("Siege", tempo=152, beats=4, bars=24)
    bass, banjo, fiddle = score.player(BASS, 112, held=0.7), score.player(BANJO, 78, -26), score.player(FIDDLE, 88, 18, 0.8)
    trombone, trumpet = score.player(TROMBONE, 90, -12, 0.7), score.player(MUTED_TRUMPET, 86, 12, 0.6)
    xylophone, drums = score.player(XYLOPHONE, 92, 28), score.player(None, 80)

    tune = """A4:.5 D5 E5 F5 E5 D5 A4:1 | G#5:.5 A5 r:1 G#5:.5 A5 r:1 | G5:.5 F5 E5 G5 F5 E5 D5:1 | E5:.5 C#5 A4 C#5 E5:1 r |
              A4:.5 D5 E5 F5 E5 D5 A5:1 | Bb5:.5 A5 G5 Bb5 D6:1 Bb5 | A5:.5 G5 F5 E5 A4 C#5 E5 C#5 | D5:1 A4 D5 r"""
    answer = """F4:1.5 F4:.5 A4:1 C5 | E4:1.5 E4:.5 G4:1 C5 | D4:1.5 D4:.5 F4:1 A4 | G#4:.5 A4 G#4 A4 E4:2 |
                F4:1.5 F4:.5 Bb4:1 D5 | C5:1.5 A4:.5 F4:2 | E4:1 G#4 B4 D5 | C#5:.5 A4 E4 C#4 A3:1 r"""
    tune_chords, answer_chords = "Dm Dm Gm A7 Dm Gm A7 Dm", "F C Dm A7 Bb F E7 A7"
    chords = f"{tune_chords} {answer_chords} {tune_chords}"
    bass.accompany(0, chords, "RFRF", 33, 92)
    banjo.accompany(0, chords, "13213123", 55, 70)
    fiddle.play(0, tune, force=88)
    trombone.play(8, answer, -1, 92)
    trumpet.play(8, answer, force=80)
    xylophone.play(16, tune, force=88)
    fiddle.play(16, tune, -1, 80)
    drums.tap(range(24), KICK, "x.x.", 64)
    drums.tap(range(24), SNARE, ".x.x", 46)
    drums.tap(range(8, 24), HIGH_BLOCK, "..xx..x.", 48)
    drums.tap(range(8, 24), LOW_BLOCK, "x...x...", 48)
    drums.tap(range(0, 24, 8), CYMBAL, "x", 56)
    return score


def build():
    for name, make in SOUNDS.items():
        write_effect(f"Shooters/{name}", make(dice(f"Shooters/{name}")))
    siege().write(louder=2)
