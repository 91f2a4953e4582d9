"""One tune, six ways. It climbs the stairs (A D E F), treads on the loose board twice (G# A, G# A) and sneaks back down."""
from score import Score

CELESTA, MUSIC_BOX, VIBRAPHONE, MARIMBA, XYLOPHONE, ACCORDION, BASS = 8, 10, 11, 12, 13, 21, 32
TREMOLO, PIZZICATO, HARP, TIMPANI, STRINGS, TROMBONE, TUBA, MUTED_TRUMPET = 44, 45, 46, 47, 49, 57, 58, 59
HARPSICHORD, GLOCKENSPIEL, BELLS, REED_ORGAN, KALIMBA = 6, 9, 14, 20, 108
BASSOON, CLARINET, FLUTE, WHISTLE = 70, 71, 73, 78
KICK, SNARE, HI_HAT, CYMBAL, RATTLE, HIGH_BLOCK, LOW_BLOCK, TRIANGLE = 36, 38, 44, 49, 58, 76, 77, 81
MARACAS, CLAVES = 70, 75

WALTZ = """A3:1 D4 E4 | F4:1.5 E4:.5 D4:1 | G#4 A4 r | G#4:.5 A4 r:1 F4 | G4:1.5 F4:.5 E4:1 | F4:1.5 E4:.5 D4:1 | E4 G#3 B3 | A3:2 r:1 |
           A3 D4 E4 | F4:1.5 E4:.5 D4:1 | C#5 D5 r | C#5:.5 D5 r:1 C5 | Bb4:1.5 A4:.5 G4:1 | G4 Bb4 Eb4 | E4 A4 C#4 | D4 r r"""
WALTZ_CHORDS = "Dm Dm Dm Dm Gm Dm E7 A7 Dm Dm D7 D7 Gm Eb A7 Dm"
WALTZ_BELOW = """D3:3 | A3 | F3:2 r:1 | r A3 D4 | Bb3:3 | A3 | G#3:2 E3:1 | G3 F3 E3 |
                 D3:3 | A3 | F#3:2 r:1 | r A3 F#3 | G3:3 | Bb3 | A3:2 G3:1 | F3 A2 D2"""
WINDOWS = """C5:2 A4:1 | F5:2 E5:1 | D5:3 | Db5 | C5:2 A4:1 | F#4 A4 C5 | Bb4:2 D5:1 | G4:3 |
             C5:2 A4:1 | G5:2 E5:1 | F5:2 D5:1 | D5 C5 Bb4 | G4 Bb4 D5 | G#4 B4 D5 | C#5 r E5 | A5 r r"""
WINDOWS_CHORDS = "F F Bb Bbm F D7 Gm C7 F A7 Dm Bb Gm E7 A7 A7"

TIPTOE = """A3:1 D4 E4 F4 | r G#4:.5 A4 r:1 G#4:.5 A4 | G4:1 r:.5 F4 E4:1 G4 | F4:.5 E4 D4:1 r:2 |
            Bb3:1 D4 F4 G#4 | A4 r:.5 F4 D4:1 r | E4:.5 r G#3 r B3 r D4 r | C#4:1 A3 r:2"""
TIPTOE_CHORDS = "Dm Dm Gm Dm Bb7 Dm E7 A7"
TIPTOE_HOME = """A3:1 D4 E4 F4 | r C#5:.5 D5 r:1 C#5:.5 D5 | Bb4:1 r:.5 A4 G4:1 Bb4 | G4:.5 F4 Eb4:1 r:2 |
                 F4:1 A4 D4 F4 | E4:.5 r B3 r G#3:1 r | A3:.5 Bb3 A3 G#3 A3:1 C#4 | D4 r:3"""
TIPTOE_HOME_CHORDS = "Dm D7 Gm Eb Dm E7 A7 Dm"


def menu():
    """A crooked waltz."""
    score = Score("Menu", tempo=150, beats=3, bars=68)
    tuba, plucks = score.player(TUBA, 92, held=0.6), score.player(PIZZICATO, 86, -22)
    clarinet, bassoon = score.player(CLARINET, 100, 12, 0.75), score.player(BASSOON, 104, -12, 0.7)
    celesta, whistle = score.player(CELESTA, 100, 28), score.player(WHISTLE, 74, 8, 1)
    accordion, harp = score.player(ACCORDION, 66, 26, 0.45), score.player(HARP, 84, -30, 2)
    strings, drums = score.player(STRINGS, 62, held=0.98), score.player(None, 80)

    chords = " ".join(["Dm Dm Dm A7", WALTZ_CHORDS, WALTZ_CHORDS, WINDOWS_CHORDS, WALTZ_CHORDS])
    tuba.accompany(0, chords, "R..", 33, 78)
    plucks.accompany(0, chords, ".CC", 53)
    celesta.play(0, "r:3 | G#5:.5 A5 r:2 | r:3 | G#5:.5 A5 r:2")
    bassoon.play(4, WALTZ, -1, 92)
    clarinet.play(20, WALTZ, force=88)
    celesta.play(20, WALTZ, 1, 70)
    bassoon.play(20, WALTZ_BELOW, force=68)
    whistle.play(36, WINDOWS, force=76)
    harp.accompany(36, WINDOWS_CHORDS, "123231", 57)
    strings.accompany(36, WINDOWS_CHORDS, "C", 53)
    clarinet.play(52, WALTZ, force=94)
    celesta.play(52, WALTZ, 1, 84)
    bassoon.play(52, WALTZ_BELOW, force=78)
    accordion.accompany(52, WALTZ_CHORDS, ".CC", 57)
    drums.tap((11, 19, 27, 35, 59), HIGH_BLOCK, "....x.")
    drums.tap((11, 19, 27, 35, 59), LOW_BLOCK, ".....x")
    drums.tap(range(36, 68, 4), TRIANGLE, "x", 44)
    drums.tap((51,), RATTLE, ".x.", 64)
    return score


def loading():
    """The waltz from a music box, beside a clock."""
    score = Score("Loading", tempo=105, beats=3, bars=16)
    score.player(MUSIC_BOX, 104, 14, 2).play(0, WALTZ, 1)
    score.player(CELESTA, 78, -20, 1).accompany(0, WALTZ_CHORDS, ".23", 57, 54)
    score.player(HARP, 90, -8, 2.5).accompany(0, WALTZ_CHORDS, "R..", 43)
    drums = score.player(None, 56)
    drums.tap(range(0, 16, 2), HIGH_BLOCK, "x.x", 40)
    drums.tap(range(0, 16, 2), LOW_BLOCK, ".x.", 40)
    drums.tap(range(1, 16, 2), LOW_BLOCK, "x.x", 40)
    drums.tap(range(1, 16, 2), HIGH_BLOCK, ".x.", 40)
    return score


def town():
    """On tiptoe, with long gaps in which to listen for steps."""
    score = Score("Town", tempo=100, beats=4, bars=56, swing=0.15, rests={20: 4, 36: 7, 56: 14}, sparkle=2.2)
    bass, plucks = score.player(BASS, 100, held=0.7), score.player(PIZZICATO, 86, -24)
    bassoon, clarinet = score.player(BASSOON, 98, -10, 0.55), score.player(CLARINET, 88, 16, 0.6)
    vibraphone, marimba = score.player(VIBRAPHONE, 92, 24, 1), score.player(MARIMBA, 100, 20)
    flute, harp = score.player(FLUTE, 78, 10, 0.97), score.player(HARP, 76, -28, 2)
    strings, drums = score.player(STRINGS, 56, held=0.98), score.player(None, 66)
    glockenspiel = score.player(GLOCKENSPIEL, 80, -18, 2)

    tune, tune_chords = f"{TIPTOE} | {TIPTOE_HOME}", f"{TIPTOE_CHORDS} {TIPTOE_HOME_CHORDS}"
    dusk_chords, dark_chords = "F Bb Bbm F D7 Gm E7 A7", "Dm Dm Eb Dm Dm Bb7 E7 A7"
    bass.accompany(0, f"Dm Dm Dm A7 {tune_chords} {dusk_chords}", "R.F.", 33, 78)
    plucks.accompany(2, f"Dm A7 {tune_chords}", ".C.C", 53, 52)
    bassoon.play(4, tune, -1, 86)
    for bar, answer in ((7, "r:2 G#5:.5 A5 r:1"), (11, "r:2 E5:.5 G5 Bb5 A5"), (15, "r:2 A5:.5 Bb5 r:1"), (19, "r:1 A5:.5 F5 D5:1 r")):
        vibraphone.play(bar, answer, force=62)
        glockenspiel.play(bar, answer, 1, 62)

    flute.play(20, "C5:2 A4:1 F5 | E5 D5:3 | Db5:3 Bb4:1 | C5:2 A4 | F#4:1 A4 C5 Eb5 | D5:2 Bb4 | G#4:1 B4 D5 F5 | E5:3 r:1")
    harp.accompany(20, dusk_chords, "1232", 57)
    strings.accompany(20, dusk_chords, "C", 53)

    bass.accompany(28, dark_chords, "R...", 33, 70)
    strings.accompany(28, dark_chords, "C", 50, 56)
    vibraphone.play(28, "A4:2 D5 | E5 F5 | G5:4 | G#5:1 A5:3 | r:4 | G#5:2 F5 | E5 B4 | C#5:4", force=64)
    plucks.play(29, "r:3 G#3:.5 A3 | r:4 | r:4 | D3:1 F3 G#3 A3", force=70)

    bass.accompany(36, f"{tune_chords} Dm Gm Dm A7", "R.F.", 33, 80)
    plucks.accompany(36, tune_chords, ".C.C", 53, 56)
    clarinet.play(36, TIPTOE)
    marimba.play(44, TIPTOE_HOME, 1)
    glockenspiel.play(44, TIPTOE_HOME, 2, 54)
    drums.tap([*range(4, 20), *range(36, 52)], MARACAS, "x.xxx.xx", 42)
    drums.tap((20, 24, 28, 32), TRIANGLE, "x", 46)
    bassoon.play(44, TIPTOE_HOME, -1, 76)
    vibraphone.play(52, "r:2 G#5:.5 A5 r:1 | r:4 | r:2 G#4:.5 A4 r:1", force=54)
    drums.tap([*range(12, 20), *range(36, 52)], HI_HAT, ".x.x", 48)
    drums.tap((39, 43, 47, 51), HIGH_BLOCK, "....x...")
    drums.tap((39, 43, 47, 51), LOW_BLOCK, ".....xx.")
    return score


def house():
    """His clock ticks, and the tune hardly dares to put its feet down."""
    score = Score("House", tempo=84, beats=4, bars=32, rests={12: 3, 20: 4, 32: 8}, sparkle=1.2)
    plucks, harpsichord = score.player(PIZZICATO, 96, -18), score.player(HARPSICHORD, 74, 20, 0.5)
    music_box, bassoon = score.player(MUSIC_BOX, 92, 26, 2), score.player(BASSOON, 90, -10, 0.45)
    organ, tremolo = score.player(REED_ORGAN, 52, held=0.98), score.player(TREMOLO, 54, held=0.98)
    drums = score.player(None, 58)

    plucks.accompany(0, f"Dm Dm Eb A7 {TIPTOE_CHORDS}", "R..F", 38, 66)
    harpsichord.play(1, "r:2 G#4:.5 A4 r:1 | r:4 | r:2 Bb4:.5 A4 r:1", force=66)
    harpsichord.play(4, """A3:1 r D4 r | E4 F4 r:2 | r:4 | r:2 G#4:.5 A4 r:1 |
                           Bb3:1 r D4 r | F4 G#4 r:2 | r:2 B3:.5 r D4 r | C#4:1 r:3""", force=72)
    organ.accompany(12, "Dm Bbm Dm Eb Gm Bbm E7 A7", "C", 50, 58)
    music_box.play(12, "A5:2 F5 | Db6:3 r:1 | A5:1 D6 E6 F6 | Eb6:2 r | D6 Bb5 | Db6:3 r:1 | B5 G#5 E5 r | A5:2 r", force=70)
    plucks.accompany(20, f"{TIPTOE_HOME_CHORDS} Dm Eb Dm A7", "R.F.", 38, 68)
    bassoon.play(20, TIPTOE_HOME, -1, 72)
    harpsichord.accompany(20, TIPTOE_HOME_CHORDS, "...1..23", 62, 56)
    tremolo.play(28, "A5:4 | Bb5 | A5 | G#5:2 A5", force=56)
    for key, pattern in ((HIGH_BLOCK, "x.x."), (LOW_BLOCK, ".x.x")):
        drums.tap([*range(12), *range(20, 32)], key, pattern, 38)
    return score


def sewer():
    """The waltz at half its speed, in drops, over something large that sleeps."""
    score = Score("Sewer", tempo=76, beats=3, bars=36, rests={20: 5, 36: 8}, sparkle=2)
    drops, bells = score.player(KALIMBA, 100, 22, 2), score.player(BELLS, 62, -26, 2)
    echo, tuba = score.player(CELESTA, 70, -30, 2), score.player(TUBA, 74, held=0.5)
    strings, drums = score.player(STRINGS, 58, held=0.99), score.player(None, 56)

    strings.accompany(0, f"Dm Dm Eb Dm {WALTZ_CHORDS}", "R", 38, 60)
    bells.play(0, "D4:3 | r | G#4 | A4", force=58)
    drops.play(4, WALTZ, 1, 72)
    for bar, line in ((7, "r:2 G#6:.5 A6"), (11, "r:1 E6 A6"), (15, "r:2 C#7:.5 D7"), (19, "r:1 A6 D7")):
        echo.play(bar, line, force=58)
    strings.accompany(20, WALTZ_CHORDS, "C", 50, 48)
    tuba.play(20, WALTZ_BELOW, -1, 62)
    echo.accompany(20, WALTZ_CHORDS, "...3.1", 81, 52)
    bells.play(33, "Eb4:3 | E4 | D4", force=54)
    drums.tap(range(1, 36, 3), CLAVES, "....x.", 42)
    drums.tap(range(0, 36, 4), TRIANGLE, ".x.", 34)
    return score


def pursuit():
    """A galop: he has seen you, and he is wearing those boots."""
    score = Score("Pursuit", tempo=175, beats=4, bars=32)
    tuba, plucks = score.player(TUBA, 100, held=0.6), score.player(PIZZICATO, 96, -24)
    xylophone, trumpet = score.player(XYLOPHONE, 104, 22), score.player(MUTED_TRUMPET, 92, 14, 0.6)
    trombone, tremolo = score.player(TROMBONE, 98, -14, 0.7), score.player(TREMOLO, 74, held=0.98)
    timpani, drums = score.player(TIMPANI, 96), score.player(None, 84)

    tune, tune_chords = f"{TIPTOE} | {TIPTOE_HOME}", f"{TIPTOE_CHORDS} {TIPTOE_HOME_CHORDS}"
    stairs_chords = "Dm Dm Eb Eb E7 E7 A7 A7"
    stairs = """D5:.5 C#5 D5 F5 A5 F5 D5 F5 | G#5 A5 G#5 A5 F5:1 D5 | Eb5:.5 D5 Eb5 G5 Bb5 G5 Eb5 G5 | A5 Bb5 A5 Bb5 G5:1 Eb5 |
                E5:.5 D#5 E5 G#5 B5 G#5 E5 G#5 | A#5 B5 A#5 B5 G#5:1 E5 | A5:.5 G#5 G5 F#5 F5 E5 Eb5 D5 | C#5:1 E5 A4 r"""
    chords = f"{stairs_chords} {tune_chords} {stairs_chords}"
    tuba.accompany(0, chords, "RFRF", 33, 88)
    plucks.accompany(0, chords, ".C.C.C.C", 55, 72)
    tremolo.accompany(0, chords, "C", 60)
    for bar in (0, 24):
        xylophone.play(bar, stairs, force=92)
        timpani.accompany(bar, stairs_chords, "R..R", 40, 84)
    trombone.play(8, tune, -1, 98)
    trumpet.play(16, TIPTOE_HOME, force=94)
    trumpet.play(24, stairs, -1, 84)
    drums.tap(range(32), KICK, "x.x.", 62)
    drums.tap(range(32), SNARE, "..xx..x.", 48)
    drums.tap(range(0, 32, 8), CYMBAL, "x", 62)
    return score


def build():
    for compose in (menu, loading, town, house, sewer):
        compose().write()
    pursuit().write(louder=4)
