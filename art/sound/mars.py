"""Level 3: its two themes, the music of the last film, and all that the garden does."""
import numpy as np

from music import (BASS, BASSOON, CELESTA, CLARINET, CYMBAL, FLUTE, HARP, MARIMBA, MUSIC_BOX, PIZZICATO, STRINGS, TIMPANI, TIPTOE,
                   TIPTOE_CHORDS, TRIANGLE, TUBA, VIBRAPHONE, WALTZ, WALTZ_CHORDS, WHISTLE)
from score import Score
from synth import (GLASS, METAL, RATE, WOOD, bubble, clock, creak, curve, dice, echo, fold, hiss, mix, noise, ring, scatter, thud, tone,
                   wander, write_bed, write_effect)

GLOCKENSPIEL, VOICES, HORN, GLASS_PAD = 9, 53, 60, 92
SCALE = 587, 659, 740, 880, 988, 1175, 1319, 1480, 1760
# The town's tune, which has found its way into the major: the loose board is a step up now.
HOME = "A4:1 D5 E5 | F#5:1.5 E5:.5 D5:1 | G#5 A5:2 | B5:1 A5 F#5 | G5:1.5 F#5:.5 E5:1 | F#5:1.5 E5:.5 D5:1 | E5 A4 C#5 | D5:3"
HOME_CHORDS = "D D D Bm G D A7 D"


def corridors():
    """Glass chimes over a slow pulse, with rests in which to hear boots."""
    score = Score("MarsCorridors", tempo=84, beats=4, bars=48)
    pad, bass = score.player(GLASS_PAD, 62, held=1), score.player(BASS, 88, held=0.8)
    celesta, bells = score.player(CELESTA, 96, 26, 2), score.player(GLOCKENSPIEL, 66, -30, 2)
    harp, whistle = score.player(HARP, 78, -18, 2), score.player(WHISTLE, 62, 10, 1)
    marimba, plucks = score.player(MARIMBA, 92, 18), score.player(PIZZICATO, 74, -22)
    floating = "D E D E Bm G E A"
    glass = "A5:1 D6 E6 F#6 | r G#6:.5 A6 r:2 | F#6:1.5 E6:.5 D6:2 | B5:3 r:1 | F#5:1 B5 C#6 D6 | r C#6:.5 D6 r:1 B5 | G#5:2 E6 | C#6:3 r:1"
    pad.accompany(0, f"{floating} {floating}", "C", 57, 60)
    harp.accompany(0, f"{floating} {floating}", "1.23.2..", 62, 58)
    celesta.play(0, glass, force=72)
    whistle.play(8, glass, -1, 66)
    bass.accompany(8, floating, "R..F", 33)
    bells.play(16, "r:2 G#6:.5 A6 r:1 | r:4 | r:1 E6 r D6 | r:4", force=52)
    bass.accompany(20, TIPTOE_CHORDS, "R.F.", 33, 70)
    plucks.accompany(20, TIPTOE_CHORDS, ".C.C", 55, 48)
    marimba.play(20, TIPTOE, 1, 74)
    bells.play(28, "D6:2 A6 | r:4 | r:2 G#6:.5 A6 r:1 | r:4", force=50)
    pad.accompany(32, f"{floating} D E D D", "C", 57, 60)
    bass.accompany(32, floating, "R..F", 33)
    marimba.accompany(32, floating, "1.2.3.2.", 62, 54)
    celesta.play(32, glass, force=78)
    bells.accompany(36, "Bm G E A D E", "....3.1.", 81, 46)
    return score


def greenhouse():
    """The town's hum, as a lullaby."""
    score = Score("MarsGreenhouse", tempo=76, beats=3, bars=36)
    box, voices = score.player(MUSIC_BOX, 98, 18, 2), score.player(VOICES, 70, held=1)
    harp, flute = score.player(HARP, 86, -22, 2.5), score.player(FLUTE, 72, 8, 0.98)
    chords = f"{HOME_CHORDS} {HOME_CHORDS} {WALTZ_CHORDS}"
    harp.accompany(0, f"{chords} G Gm D", "R23", 50, 58)
    box.play(0, HOME, 1, 74)
    voices.play(8, HOME, -1, 66)
    box.accompany(8, HOME_CHORDS, "..3..1", 79, 52)
    flute.play(16, WALTZ, 1, 62)
    voices.accompany(16, WALTZ_CHORDS, "C", 53, 44)
    box.play(32, "B5:3 | Bb5 | A5", force=60)
    return score


def homecoming():
    """Follows the last film; a bar is two of its seconds."""
    score = Score("MarsHomecoming", tempo=90, beats=3, bars=32)
    harp, strings = score.player(HARP, 92, -24, 2.5), score.player(STRINGS, 88, held=1)
    violins, horn = score.player(STRINGS - 1, 100, 14, 1), score.player(HORN, 92, -12, 0.98)
    celesta, box = score.player(CELESTA, 96, 28, 2), score.player(MUSIC_BOX, 104, 10, 2)
    bassoon, clarinet = score.player(BASSOON, 100, -8, 0.9), score.player(CLARINET, 92, 12, 0.95)
    flute, tuba = score.player(FLUTE, 88, 18, 0.98), score.player(TUBA, 76, held=0.9)
    plucks, vibraphone = score.player(PIZZICATO, 88, -20), score.player(VIBRAPHONE, 84, 22, 2)
    timpani, drums = score.player(TIMPANI, 92), score.player(None, 72)

    # The crown opens.
    harp.accompany(0, "D E G A", "123123", 62, 72)
    strings.accompany(0, "D E G A", "C", 54, 58)
    celesta.play(2, "B5:.5 D6 G6 B6 G6 D6 | C#6 E6 A6:2", force=80)
    # He bursts in, and looks back.
    plucks.play(4, "D3:.5 A3 D3 A3 G#3 A3")
    bassoon.play(5, "A2:1 D3 E3 | F3:1.5 E3:.5 D3:1 | G#3 A3:2", force=84)
    strings.accompany(5, "Dm Bb A7", "C", 50, 50)
    timpani.tap([7], 45, "......xxxxxx", 58)
    # The sun.
    sunrise = "A4:1 D5 E5 | F#5:1.5 E5:.5 D5:1 | G#5 A5:2 | B5:1 A5 F#5"
    violins.play(8, sunrise, force=96)
    horn.play(8, sunrise, -1, 88)
    for bar, chords in ((8, "D D D Bm"), (15, "D D G A7")):
        strings.accompany(bar, chords, "C", 54, 76)
        harp.accompany(bar, chords, "123231", 62, 78)
        tuba.accompany(bar, chords, "R", 33, 70)
        timpani.tap([bar], 38, "x", 90)
        drums.tap([bar], CYMBAL, "x", 54)
    celesta.accompany(10, "D Bm", "321321", 81, 76)
    # The third seat.
    clarinet.play(12, "G4:1.5 F#4:.5 E4:1 | F#4:1.5 E4:.5 D4:1 | E4 A4 C#5")
    harp.accompany(12, "G D A7", "R23", 50)
    # The flight.
    flight = "D5:1 F#5 A5 | D6:2 C#6:1 | B5:1.5 A5:.5 G5:1 | A5:3"
    violins.play(15, flight, force=100)
    flute.play(15, flight, force=84)
    horn.play(15, "F#4:3 | A4 | B4 | C#5", force=84)
    # Night, the plug, the windows.
    vibraphone.play(19, "A4:1 D5 E5 | F5:3", force=64)
    plucks.play(21, "G#3:.5 A3 r:1 G#3:.5 A3")
    celesta.play(22, "r:1.5 D5:.5 F#5 A5 | B5 D6 G6 A5 C#6 E6 | A6:3", force=88)
    strings.accompany(23, "G A7", "C", 54, 62)
    # Morning.
    flute.play(25, "A4:1 D5 E5 | F#5:1.5 E5:.5 D5:1 | G5 F#5 E5 | D5:3", force=88)
    bassoon.play(25, "D3:3 | B2 | G2:2 A2:1 | D3:3", force=72)
    harp.accompany(25, "D Bm A7 D", "123231", 57, 68)
    strings.accompany(25, "D Bm A7 D", "C", 54, 56)
    drums.tap([28], TRIANGLE, ".x.", 70)
    # The toaster.
    box.play(29, "A5:1 D6 E6 | G#6:.5 A6 r:1 G#6:.5 A6 | D6:3")
    harp.accompany(29, "G A7 D", "R23", 50)
    return score


def thin_wind(rng, seconds=31):
    gust = wander(rng, seconds, 0.13)

    def ear():
        whistles = sum(noise(rng, seconds, hertz, hertz * 1.02, 30) * np.exp(-((gust - at) / 0.15) ** 2)
                       for hertz, at in ((587, 0.4), (880, 0.65), (1245, 0.9)))
        return 0.5 * noise(rng, seconds, 200, 900) * (0.3 + gust) + 0.25 * noise(rng, seconds, 2500, 6000) * gust ** 3 + 0.2 * whistles

    return np.stack([ear(), ear()], axis=1)


def frost(rng, seconds=23):
    ticks = [(rng.uniform(0, seconds), rng.uniform(0.2, 1), ring(rng, rng.uniform(2600, 5200), 0.012, GLASS, 0.1)) for _ in range(46)]
    return fold(echo(rng, mix(*ticks), 0.25, 0.5, 8000), seconds) + 0.035 * noise(rng, seconds, 3000, 7000)


def water(rng, seconds, low, drops):
    splashes = [(rng.uniform(0, seconds), rng.uniform(0.05, 0.3), bubble(rng.uniform(500, 1900), 0.012)) for _ in range(drops)]
    return noise(rng, seconds, low, 5500) * (0.7 + 0.3 * wander(rng, seconds, 3)) + fold(mix(*splashes), seconds)


def hum(seconds, hertz, harmonics):
    return tone(np.full(round(seconds * RATE), float(hertz)), harmonics) * (0.8 + 0.2 * np.sin(clock(seconds) * 2 * np.pi * 2 / seconds))


def chimes(rng, notes, step, decay=0.25):
    return mix(*[(n * step, 1, ring(rng, hertz, decay, GLASS, 0)) for n, hertz in enumerate(notes)])


def glide(seconds, *pitches, harmonics=(1, 0.3)):
    return tone(curve(seconds, *pitches), harmonics) * curve(seconds, 0, 1, 0.9, 0.6, 0)


def whoosh(rng, seconds, low=400, high=4000):
    return noise(rng, seconds, low, high) * curve(seconds, 0, 0.6, 1, 0.4, 0) ** 2


def effects(rng):
    def pop(hertz):
        return mix((0, 1, bubble(hertz, 0.03)), (0, 0.5, thud(hertz / 2, 0.03)))

    def spade(at):
        return at, 1, mix((0, 1, hiss(rng, 700, 6000, 0.06, 0.02)), (0, 0.5, thud(110, 0.04)))

    crackle = scatter(rng, 50, 0.6, lambda: hiss(rng, 2000, 9000, 0.004))
    return {
        "CanNotTake": mix((0, 1, glide(0.13, 330, 320)), (0.16, 1, glide(0.2, 262, 240))),
        "ChargeStation": mix(*[(n * 0.11, 0.7, pop(220 + n * 45)) for n in range(5)], (0.3, 0.4, glide(1.3, 147, 294, 587)),
                             (0.9, 0.5, chimes(rng, SCALE[3:], 0.07))),
        "DigEnergyCell": mix(spade(0), spade(0.22), (0.45, 0.5, chimes(rng, SCALE[5::3], 0.08))),
        "HubBoxOpen": mix((0, 1, pop(300)), (0.08, 0.5, chimes(rng, SCALE[:6:2], 0.1))),
        "HubBoxClose": mix((0, 0.5, chimes(rng, SCALE[4::-2], 0.1)), (0.6, 1, pop(200))),
        "HubChestOpen": mix((0, 1, pop(170)), (0.05, 0.6, creak(rng, curve(0.5, 50, 140), 420))),
        "HubChestClose": mix((0, 0.5, creak(rng, curve(0.35, 130, 50), 420)), (0.42, 1, thud(90, 0.07))),
        "KinderSurpriseInteract": mix((0, 1, pop(380)), (0.05, 0.4, glide(0.4, 300, 620, 520, 700))),
        "LiftUp": mix((0, 0.7, whoosh(rng, 1.6)), (0.1, 0.35, chimes(rng, SCALE, 0.13))),
        "LiftDown": mix((0, 0.7, whoosh(rng, 1.6)), (0.1, 0.35, chimes(rng, SCALE[::-1], 0.13))),
        "ShopClick": mix((0, 1, pop(440)), (0.07, 0.6, chimes(rng, (1175, 1760), 0.09))),
        "SparkAndStop": mix((0, 0.8, crackle), (0, 0.4, glide(0.7, 420, 260, 70, harmonics=(1, 0.6, 0.4))),
                            (0.7, 1, ring(rng, 1760, 0.4, METAL))),
        "TakeTablet": mix((0, 0.6, whoosh(rng, 0.4, 900, 6000)), (0.3, 0.5, chimes(rng, (880, 1319, 1245), 0.1, 0.12))),
        "Snip": mix((0, 1, ring(rng, 2400, 0.02, METAL)), (0.03, 0.8, pop(260)), (0.1, 0.4, whoosh(rng, 0.7, 1200, 6000))),
        "Lever": mix((0, 0.6, creak(rng, curve(0.4, 60, 110), 500)), (0.4, 1, ring(rng, 240, 0.05, WOOD))),
        "RingSpits": mix((0, 0.7, whoosh(rng, 0.5, 150, 2500)), (0.25, 1, pop(140))),
        "RingDies": mix((0, 1, pop(190)), (0, 0.5, crackle), (0.05, 0.7, glide(2.2, 440, 150, 60, 30, harmonics=(1, 0.6, 0.4, 0.2)))),
        "Bump": mix((0, 1, thud(80, 0.08)), (0, 0.5, ring(rng, 310, 0.12, METAL))),
        "Stamp": mix((0, 1, thud(120, 0.05)), (0, 0.8, ring(rng, 200, 0.04, WOOD)), (0.25, 0.4, chimes(rng, (1480, 1760), 0.1))),
        "LightClimbs": mix((0, 0.5, glide(2.4, 147, 220, 440, 880)),
                           (0, 0.4, chimes(rng, [hertz / 2 for hertz in SCALE[:5]] + [*SCALE], 0.17))),
        "Thaw": mix((0, 0.6, whoosh(rng, 2.6, 1500, 8000)),
                    (0.2, 1, scatter(rng, 70, 2.4, lambda: ring(rng, rng.uniform(1500, 4500), 0.05, GLASS)))),
        "TakeOff": mix((0, 1, pop(110)), (0.1, 0.8, whoosh(rng, 3.5, 150, 2200))),
        "TownHum": hum(6.6, 73.4, (1, 0.8, 0.5, 0.35, 0.2, 0.15)) * curve(6.6, 0, *[1] * 14, 0),
        "Unplug": mix((0, 1, pop(120)), (0, 0.5, crackle), (0.02, 0.6, glide(1.2, 147, 70, 35, harmonics=(1, 0.8, 0.5, 0.3)))),
        "Birds": mix(*[(at, 1, glide(0.09, hertz, hertz * 1.3, hertz * 0.95)) for at, hertz in
                       ((0, 3100), (0.14, 3300), (0.28, 3600), (1.7, 2700), (1.83, 2700), (3.2, 3500), (3.32, 3200), (3.44, 3700))]),
        "Toast": mix((0, 0.7, ring(rng, 420, 0.05, METAL)), (0.03, 1, ring(rng, 2349, 0.5, GLASS, 0))),
    }


def build():
    corridors().write()
    greenhouse().write()
    write_bed("Music/MarsHomecoming", homecoming().render()[:66 * RATE] * curve(66, *[1] * 33, 0)[:, None])
    rng = dice("Mars/Beds")
    for name, bed in {"Wind": thin_wind(rng), "Frost": frost(rng), "WaterNormal": water(rng, 7, 600, 260),
                      "WaterFast": water(rng, 7, 130, 500),
                      "Platform": hum(4, 73.5, (1, 0.7, 0.45, 0.1, 0.2)) + 0.2 * hum(4, 441, (1, 0.2))}.items():
        write_bed(f"Mars/{name}", bed)
    rng = dice("Mars/Effects")
    for name, sound in effects(rng).items():
        write_effect(f"Mars/{name}", echo(rng, sound, 0.12, 0.15, 7000))
