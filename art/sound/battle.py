"""The matches' music: each kind of match has its tune, and each arena its band."""
from music import (ACCORDION, BASS, BASSOON, CELESTA, CLARINET, GLOCKENSPIEL, HARPSICHORD, HI_HAT, HIGH_BLOCK, KALIMBA, KICK, LOW_BLOCK,
                   MARIMBA, PIZZICATO, REED_ORGAN, SNARE, STRINGS, TIMPANI, TIPTOE, TIPTOE_CHORDS, TROMBONE, TUBA, VIBRAPHONE,
                   WHISTLE, XYLOPHONE)
from score import Score

SYNTH_BASS, SQUARE_LEAD = 38, 80

# Who leads, who answers, who plucks the chords, who holds them, who walks below.
BANDS = {
    "Night": (CLARINET, XYLOPHONE, PIZZICATO, STRINGS, TUBA),
    "Basement": (BASSOON, MARIMBA, HARPSICHORD, REED_ORGAN, BASS),
    "MarsBase": (WHISTLE, VIBRAPHONE, KALIMBA, STRINGS, SYNTH_BASS),
    "MarsCity": (SQUARE_LEAD, CELESTA, ACCORDION, STRINGS, SYNTH_BASS),
}

# Two neighbours over a fence: every other bar is the other one's.
QUARREL = """D4:.5 D4 r D4 F4:1 D4 | r:4 | E4:.5 E4 r E4 G4:1 E4 | r:4 | F4:.5 F4 r F4 A4:1 F4 | r:4 | G#4:.5 A4 G#4 A4 F4 D4 r:1 | r:4"""
RETORT = """r:4 | D4:.5 r D4 r C#4:1 A3 | r:4 | E4:.5 r E4 r Eb4:1 Bb3 | r:4 | F4:.5 r F4 r E4 D4 C#4 r | r:4 | G#3:.5 A3 G#3 A3 D4:1 r"""
QUARREL_CHORDS = "Dm Dm A7 A7 Gm Gm E7 A7"

MARCH = """D4:1.5 E4:.5 F4:1 D4 | G#4:2 A4 | F4:1.5 E4:.5 D4:1 F4 | E4:3 r:1 |
           Bb4:1.5 A4:.5 G4:1 Bb4 | A4:2 F4 | G#4:1 B4 E4 G#4 | A4:3 r:1"""
MARCH_CHORDS = "Dm Dm Dm A7 Gm Dm E7 A7"

BRIDGE = """A4:2 C5:1 F5 | E5:2 D5 | Db5:3 Bb4:1 | C5:4 | F#4:1 A4 C5 D5 | Bb4:2 G4 | G#4:1 B4 D5 E5 | C#5:2 E5"""
BRIDGE_CHORDS = "F Bb Bbm F D7 Gm E7 A7"
STAIRS = """D5:.5 C#5 D5 F5 A5 F5 D5 F5 | Eb5 D5 Eb5 G5 Bb5 G5 Eb5 G5 | E5 D#5 E5 G#5 B5 G#5 E5 G#5 | A5 G#5 G5 F#5 F5 E5 C#5 r"""
STAIRS_CHORDS = "Dm Eb E7 A7"


def perform(mode, arena, tempo, tune, chords, walk, kick, snare, retort=None):
    score = Score(f"Battle/{mode}{arena}", tempo, beats=4, bars=32, swing=0.08)
    lead, answer, plucks, pad, bass = BANDS[arena]
    lead, answer = score.player(lead, 98, 12, 0.6), score.player(answer, 92, -20, 0.9)
    plucks, pad, bass = score.player(plucks, 80, -26), score.player(pad, 56, 8, 0.98), score.player(bass, 100, held=0.6)
    low, high, timpani = score.player(TROMBONE, 82, -12, 0.6), score.player(GLOCKENSPIEL, 66, 26, 1), score.player(TIMPANI, 84)
    drums = score.player(None, 78)

    every = f"{STAIRS_CHORDS} {chords} {chords} {BRIDGE_CHORDS} {STAIRS_CHORDS}"
    bass.accompany(0, every, walk, 33, 84)
    plucks.accompany(4, f"{chords} {chords}", ".C.C", 55, 66)
    for bar in (0, 28):
        answer.play(bar, STAIRS, force=84)
        timpani.accompany(bar, STAIRS_CHORDS, "R..R", 40, 76)
    lead.play(4, tune, 1, 88)
    (lead if retort is None else answer).play(12, tune, 1, 92)
    low.play(4, retort or tune, -1, 66 if retort is None else 90)
    (answer if retort is None else low).play(12, retort or tune, 0, 80)
    high.play(12, tune, 1, 52)
    lead.play(20, BRIDGE, force=76)
    pad.accompany(20, BRIDGE_CHORDS, "C", 53, 62)
    plucks.accompany(20, BRIDGE_CHORDS, "1232", 57, 58)

    loud = [*range(20), *range(28, 32)]
    drums.tap(loud, KICK, kick, 66)
    drums.tap(loud, SNARE, snare, 50)
    drums.tap(range(4, 28), HI_HAT, ".x.x.x.x", 42)
    drums.tap(range(20, 28), HIGH_BLOCK, "x...x...", 40)
    drums.tap(range(20, 28), LOW_BLOCK, "..x...x.", 40)
    return score


def build():
    for arena in BANDS:
        perform("CaptureConsole", arena, 152, TIPTOE, TIPTOE_CHORDS, "RFRF", "x...x...", "..x...xx").write(louder=2)
        perform("TeamFight", arena, 168, QUARREL, QUARREL_CHORDS, "RRFF", "x.x.x.x.", "..x..xx.", RETORT).write(louder=2)
    for arena in ("Night", "MarsCity"):
        perform("Siege", arena, 126, MARCH, MARCH_CHORDS, "R.FR", "x...x...", "x.xxx.x.x.xxxxxx").write(louder=2)
