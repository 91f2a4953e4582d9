"""The commercials' jingles, five seconds each, and the opening of a costume box."""
from music import (ACCORDION, BASS, BASSOON, CELESTA, CLARINET, CYMBAL, HARP, HARPSICHORD, MARIMBA, MUTED_TRUMPET, SNARE, TROMBONE, TUBA,
                   VIBRAPHONE, WHISTLE, XYLOPHONE)
from score import Score
from synth import GLASS, WOOD, creak, curve, dice, echo, hiss, mix, ring, thud, write_effect

# A question, an answer and a flourish, a bar of 1.5 seconds for each scene: (tune's instrument, bass's, tune, chords).
JINGLES = {
    "Pets": (MARIMBA, TUBA, "D5:.5 F#5 A5 F#5 G5:1 B5 | A5:.5 Bb5 A5 Bb5 A5 Bb5 A5:1 | F#5:.5 E5 D5:1 D6:2", "D A7 D"),
    "Store": (CLARINET, BASSOON, "A4:1 r:.5 A4 B4:1 C#5 | E5:.5 r E5 r C#5:1 A4 | F#5:.5 E5 F#5:1 D5:2", "D A7 D"),
    "Garage": (MUTED_TRUMPET, BASS, "G4:.5 Bb4 B4 D5 F5:1 F#5 | G5:.5 F5 D5 C5 Bb4 A4 F#4:1 | G4:.5 D5 G5:3", "G7 D7 G"),
    "Farm": (WHISTLE, TUBA, "G5:.5 B5 D6 B5 G5:1 D5 | E5:.5 D5 B4 G4 A4:1 D4 | G5:.5 r G5 A5 B5:1 G5", "G D7 G"),
    "Cats": (VIBRAPHONE, BASS, "E5:.5 r G5 r E5 G5 B5:1 | Bb5:.5 A5 G#5 G5 F#5 r D#5 r | E5:.5 r E6 r D#6 E6 r:1", "Em B7 Em"),
    "Cafe": (ACCORDION, BASSOON, "Bb4:1 D5:.5 F5 E5:1 F5 | G5:.5 F#5 F5 E5 Eb5:1 B4 | Bb4:.5 D5 F5 A5 Bb5:2", "Bb F7 Bb"),
    "Police": (BASSOON, TUBA, "C4:.5 r C4 E4 G4:1 E4 | r:1 F4:.5 r F4 r D4 r | C4:.5 E4 G4 E4 C4:2", "C G7 C"),
    "Wash": (XYLOPHONE, BASS, "A5:.5 E5 C#5 E5 A5 E5 C#5 E5 | B5 F#5 D5 F5 G#5 D5 B4 D5 | A5 C#6 E6 C#6 A6:2", "A E7 A"),
    "GoAway": (HARPSICHORD, BASSOON, "A4:1 D5 E5 F5 | G#5:.5 A5 r:1 G#5:.5 A5 r:1 | F5:.5 E5 C#5 E5 D5:1 D4", "Dm A7 Dm"),
    "Bank": (TROMBONE, TUBA, "F3:1.5 A3:.5 C4:1 D4 | E4:1.5 D4:.5 C4:1 Bb3 | A3:.5 C4 F4:3", "F C7 F"),
}


def jingle(name, lead, low, tune, chords):
    score = Score(f"Jingle{name}", tempo=160, beats=4, bars=4)
    score.player(lead, 110).play(0, tune, force=100)
    score.player(low, 96, held=0.6).accompany(0, chords, "R.F.", 36, 84)
    score.player(ACCORDION if low == TUBA else HARP, 76, -24, 0.5).accompany(0, chords, ".C.C", 55)
    score.player(XYLOPHONE if lead == MARIMBA else CELESTA, 80, 28).accompany(2, chords.split()[-1], "..123...", 79, 80)
    drums = score.player(None, 76)
    drums.tap(range(2), SNARE, ".x.x", 52)
    drums.tap([2], CYMBAL, "..x.", 60)
    return score


def box_opening(rng):
    """Follows the show: three bounces, a rattle that grows, and at 2.7 seconds the flash."""
    bounces = [(at, level, mix((0, 1, thud(75, 0.06)), (0, 0.7, ring(rng, 130, 0.06, WOOD))))
               for at, level in ((0.44, 1), (0.87, 0.55), (1.09, 0.3))]
    rattle = [(1.25 + n * 0.075, 0.15 + n * 0.022, ring(rng, 190 + n * 14, 0.025, WOOD, 0.08)) for n in range(19)]
    chime = [(2.72 + n * 0.08, 0.55, ring(rng, hertz, 0.45, GLASS, 0)) for n, hertz in enumerate((587, 740, 880, 1175, 1480, 1760))]
    flash = [(2.7, 0.9, thud(95, 0.08)), (2.7, 0.4, hiss(rng, 2000, 9000, 0.25)), (1.7, 0.2, creak(rng, curve(1, 30, 90, 260), 700))]
    return echo(rng, mix(*bounces, *rattle, *flash, *chime), 0.25, 0.2)


def build():
    for name, parts in JINGLES.items():
        jingle(name, *parts).write()
    write_effect("Interface/OpenSkinBox", box_opening(dice("Interface/OpenSkinBox")))
