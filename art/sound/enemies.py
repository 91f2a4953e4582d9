"""The enemies' voices, the sounds of their stuns, and the sting of the chase. Nobody speaks a language: it is all in the tune."""
import numpy as np

from music import CYMBAL, MUTED_TRUMPET, TIMPANI, TREMOLO, TROMBONE
from score import Score
from synth import (GLASS, METAL, RATE, band, bubble, clock, creak, curve, dice, fold, hiss, mix, noise, ring, scatter, strike, thud, tone,
                   unit,
                   write_effect, write_loop)

VOWELS = {"a": (750, 1200, 2500), "e": (520, 1800, 2500), "i": (300, 2200, 2900), "o": (480, 830, 2450), "u": (320, 720, 2350),
          "@": (560, 1250, 2450), "m": (240, 950, 2200), "r": (430, 1100, 1600)}


class Throat:
    """Sings vowels. `size` above 1 is a smaller throat, `rasp` a rougher one."""

    def __init__(self, hertz, size, rasp):
        self.hertz, self.size, self.rasp = hertz, size, rasp

    def say(self, rng, vowels, seconds, tune, loud=(0.7, 1, 0.9, 0.5), breath=0.06, growl=0.0):
        t = clock(seconds)
        pitch = self.hertz * curve(seconds,
                                   *tune) * (1 + 0.015 * np.sin(2 * np.pi * 5.5 * t) + 0.03 * self.rasp * noise(rng, seconds, 8, 70))
        formants = [self.size * curve(seconds, *[VOWELS[vowel][n] for vowel in vowels + vowels[-1]]) for n in range(3)]
        closed = curve(seconds, *[vowel == "m" for vowel in vowels + vowels[-1]])
        phase = 2 * np.pi * np.cumsum(pitch) / RATE
        voice = np.zeros(len(t))
        for n in range(1, int(5000 / pitch.max())):
            peaks = [1 / (1 + ((n * pitch - formant) / width) ** 2) for formant, width in zip(formants, (70, 95, 140))]
            voice += (peaks[0] + (1 - 0.9 * closed) * (0.9 * peaks[1] + 0.5 * peaks[2]) + 0.015) / n ** 0.55 * np.sin(n * phase)
        voice = unit(voice) * (1 - (0.25 * self.rasp + growl) * (0.5 + 0.5 * np.sin(phase / 3)))
        air = sum(noise(rng, seconds, 0.85 * formant.mean(), 1.15 * formant.mean(), 4) for formant in formants) / 2
        edges = np.minimum(1, np.minimum(t / 0.02, (seconds - t) / 0.05))
        return (voice + breath * air) * curve(seconds, *loud) * edges

    def babble(self, rng, syllables, tune, gap=0.03, **how):
        """One syllable for each group of vowels, along the tune."""
        layers, at = [], 0
        for vowels, pitch in zip(syllables.split(), tune):
            seconds = rng.uniform(0.07, 0.09) * (1 + len(vowels))
            layers.append((at, 1, self.say(rng, vowels, seconds, (pitch, pitch * 1.03, pitch * 0.94), **how)))
            at += seconds + gap
        return mix(*layers)


NEIGHBOUR, POLICEMAN, CAO = Throat(88, 0.88, 1), Throat(150, 1.03, 0.25), Throat(190, 1.1, 0.1)
CAT, HEN, DUCK, PONY = Throat(560, 1.9, 0.2), Throat(380, 1.5, 0.8), Throat(230, 1.45, 1.6), Throat(520, 1.4, 0.6)
# The town's tune, as the men hum it: it climbs the stairs and treads on the loose board.
HUMS = ((1, 1.335, 1.5, 1.587, 1.887, 2), (1.782, 1.587, 1.5, 1.587, 1.5, 1.335))


def lines(man):
    return {
        "Startle": lambda rng: man.say(rng, "@a@", 0.32, (1.3, 1.4, 2.4), breath=0.2),
        "Oof": lambda rng: mix((0, 1, man.say(rng, "ou", 0.2, (2.3, 1.2), breath=0.3)),
                               (0.5, 0.55, man.say(rng, "uauauo", 1.5, (1.3, 1.9, 1.2, 1.7, 1, 1.3, 0.9)))),
        "Gloat": lambda rng: mix((0, 1, man.say(rng, "@a", 0.2, (1.3, 1.4))),
                                 (0.26, 1, man.say(rng, "aa", 0.45, (2.3, 2.4, 1.7), breath=0.2)),
                                 (0.85, 0.8, man.babble(rng, "e e e e @", (1.9, 1.75, 1.6, 1.45, 1.2), 0.05, breath=0.45))),
        "Angry": lambda rng: mix((0, 1, man.say(rng, "rra", 0.7, (1, 1.2, 1.9), growl=0.5)),
                                 (0.75, 0.9, man.babble(rng, "ra e ro a", (1.9, 1.6, 1.9, 1.3), growl=0.35))),
        "Hum1": lambda rng: man.babble(rng, "mum mum mum mumm mu mumm", HUMS[0], breath=0.01),
        "Hum2": lambda rng: man.babble(rng, "mumm mu mum mumm mu mummm", HUMS[1], breath=0.01),
    }


def whistle(rng):
    def blast(seconds):
        pea = np.sin(2 * np.pi * 34 * clock(seconds))
        return (tone(2500 * (1 + 0.045 * pea), (1, 0.12)) * (0.75 + 0.25 * pea)
                + 0.15 * noise(rng, seconds, 1800, 5000)) * np.hanning(len(pea)) ** 0.15
    return mix((0, 1, blast(0.16)), (0.23, 1, blast(0.65)))


def snore(rng):
    return mix((0, 1, band(creak(rng, curve(0.8, 24, 34, 40), 210), 80, 1200)),
               (0.85, 0.012, tone(curve(0.5, 1500, 900)) * curve(0.5, 0, 9, 0)))


def water(rng, seconds, drops):
    return mix((0, 0.6, noise(rng, seconds, 700, 5000) * curve(seconds, 0, 1, 0.6, 0.3, 0)),
               (0, 1, scatter(rng, drops, seconds, lambda: bubble(rng.uniform(350, 1500), 0.012))))


def birds(rng):
    def tweet(hertz):
        return tone(hertz * curve(0.09, 1, 1.35, 1.1)) * curve(0.09, 0, 1, 0)
    return mix(*[(at, 1, tweet(rng.uniform(2300, 3000))) for at in (0, 0.13, 0.6, 0.72, 0.85, 1.4, 1.53)])


def wobble(rng, hertz):
    """A head that rings like the pan."""
    gong = ring(rng, hertz, 0.45, METAL)
    return mix((0, 1, gong * (0.6 + 0.4 * np.sin(2 * np.pi * 5 * clock(len(gong) / RATE)))), (0.3, 0.3, birds(rng)))


def unicorn(rng):
    neigh = PONY.say(rng, "iiea", 0.8, (1.2, 1.9, 1.5, 1.1, 0.7)) * (0.6 + 0.4 * np.sin(2 * np.pi * 13 * clock(0.8)))
    chimes = [(0.9 + 0.12 * n, 0.3, ring(rng, 1175 * 2 ** (step / 12), 0.15, GLASS, 0)) for n, step in enumerate((0, 4, 7, 12, 16))]
    hooves = [(at, 0.4, ring(rng, 620 + 150 * (n % 2), 0.012, METAL)) for n, at in enumerate((0, 0.15, 0.6, 0.75, 1.2, 1.35, 1.8, 1.95))]
    return mix((0, 1, neigh), *chimes, *hooves)


def hen(rng):
    clucks = [(at, 0.8, HEN.say(rng, "o@", 0.09, (1.1, 0.85))) for at in (0, 0.25, 0.45, 0.62)]
    return mix(*clucks, (0.85, 1, HEN.say(rng, "@aa", 0.45, (1.2, 2.1, 1.9))))


def spew(rng):
    gargle = NEIGHBOUR.say(rng, "ueaa@", 2.4, (1.3, 1.9, 1.7, 1.8, 1.1), growl=0.6)
    notes = [(0.8 + 0.1 * n, 0.2, np.sign(tone(np.full(4000, 587 * 2 ** ((0, 4, 7, 12)[n % 4] / 12)))) * strike(4000 / RATE, 0.002, 0.05))
             for n in range(23)]
    return mix((0, 0.6, NEIGHBOUR.babble(rng, "um um", (1.2, 1.5), 0.1)), (0.75, 1, gargle), *notes)


def shocked(rng):
    buzz = tone(np.full(round(1.6 * RATE), 100),
                [1 / n for n in range(1, 30)]) * (0.55 + 0.45 * np.sign(np.sin(2 * np.pi * 7.5 * clock(1.6))))
    return mix((0, 0.4, buzz), *[(at, 0.8, hiss(rng, 2000, 9000, 0.012)) for at in rng.uniform(0, 1.6, 22)])


def beep(*pitches, seconds=0.09):
    return mix(*[(n * seconds, 1, tone(np.full(round(seconds * RATE), hertz), (1, 0, 0.33, 0, 0.2)) * strike(seconds, 0.003, 0.1))
                 for n, hertz in enumerate(pitches)])


SOUNDS = {
    **{f"Neighbour{line}": make for line, make in lines(NEIGHBOUR).items()},
    **{f"Policeman{line}": make for line, make in lines(POLICEMAN).items()},
    "NeighbourDoubt": lambda rng: NEIGHBOUR.say(rng, "mm@", 0.45, (1.1, 1.05, 1.9)),
    "NeighbourHeave": lambda rng: NEIGHBOUR.say(rng, "@u", 0.16, (1.6, 2.1), breath=0.5),
    "NeighbourHunt1": lambda rng: NEIGHBOUR.say(rng, "ooii", 0.7, (1.6, 2.6, 2.5, 1.7), growl=0.35, breath=0.2),
    "NeighbourHunt2": lambda rng: NEIGHBOUR.say(rng, "iuuu", 0.8, (1.5, 2.2, 2.7, 1.6), growl=0.45, breath=0.2),
    "PolicemanWhistle": whistle,
    "PolicemanSnore": snore,
    "PolicemanWrite": lambda rng: mix(*[(at, 1, hiss(rng, 2500, 6000, 0.025, 0.02)) for at in np.cumsum(rng.uniform(0.08, 0.2, 9))]),
    "PolicemanMunch": lambda rng: mix(*[(0.2 * n, 0.8 ** n, hiss(rng, 500, 2500, 0.025)) for n in range(3)],
                                      (0.6, 0.7, POLICEMAN.say(rng, "mm", 0.6, (1.1, 1.7, 1)))),
    "CaoHello": lambda rng: CAO.babble(rng, "u i me miim", (1.1, 1.45, 1.2, 1.5)),
    "CaoTalk1": lambda rng: CAO.babble(rng, "a mi mo me mi maa", (1, 1.3, 1.05, 1.25, 1.45, 1.1)),
    "CaoTalk2": lambda rng: CAO.babble(rng, "mm o mi me mu mi oo", (0.9, 1.2, 1.4, 1.2, 1, 1.3, 0.9)),
    "CaoTalk3": lambda rng: CAO.babble(rng, "mi mi ma o me mii", (1.35, 1.35, 1.1, 0.95, 1.15, 1.55)),
    "CaoAngry": lambda rng: CAO.babble(rng, "mo mo mo moo", (1.7, 1.6, 1.5, 1.15), growl=0.15),
    "CatMeow": lambda rng: CAT.say(rng, "miaaou", 0.95, (0.8, 1.3, 1.35, 1.1, 0.75)),
    "CatPurr": lambda rng: mix(*[(1.0 * n, 1 - 0.4 * (n % 2), band(creak(rng, curve(0.95, 24, 27, 23), 150), 60, 900)) for n in range(4)]),
    "CatGrowl": lambda rng: CAT.say(rng, "mrru", 0.7, (0.5, 0.62, 0.5), growl=0.5),
    "Splash": lambda rng: mix((0, 0.6, thud(110, 0.03)), (0, 1, water(rng, 0.5, 24))),
    "Pour": lambda rng: water(rng, 3, 160),
    "Slurp": lambda rng: creak(rng, curve(0.5, 35, 70, 120), 1300),
    "DroneStep1": lambda rng: scatter(rng, 3, 0.05, lambda: ring(rng, rng.uniform(900, 1400), 0.007, METAL)),
    "DroneStep2": lambda rng: scatter(rng, 3, 0.05, lambda: ring(rng, rng.uniform(900, 1400), 0.007, METAL)),
    "DroneAlert": lambda rng: beep(660, 880, 660, 1320),
    "DroneFire": lambda rng: mix((0, 1, tone(curve(0.22, 2200, 700, 300), (1, 0.4)) * strike(0.22, 0.002, 0.08)),
                                 (0, 0.4, hiss(rng, 3000, 9000, 0.05))),
    "DroneCrash": lambda rng: mix((0, 1, scatter(rng, 9, 0.3, lambda: ring(rng, rng.uniform(300, 900), 0.04, METAL))),
                                  (0.2, 0.4, beep(880, 660, 440, 220, seconds=0.14))),
}

# Each with the seconds of one round.
LOOPS = {
    "PanNeighbour": (lambda rng: wobble(rng, 196), 2.4),
    "PanPoliceman": (lambda rng: wobble(rng, 330), 2.4),
    "Unicorn": (unicorn, 2.4),
    "Hen": (hen, 2),
    "Duck": (lambda rng: mix(*[(at, 1, DUCK.say(rng, "uae", 0.19, (1, 1.15, 0.85), growl=0.3)) for at in (0, 0.5, 1, 1.25)]), 2),
    "Shocked": (shocked, 1.6),
}


def sting():
    score = Score("Sting", tempo=168, beats=4, bars=1)
    for program, octave in ((TROMBONE, -1), (MUTED_TRUMPET, 0), (TREMOLO, 1), (TREMOLO, 0)):
        score.player(program, 110).play(0, "G#4:.5 A4:.5 Eb5:2 r:1", octave, 108)
    score.player(TIMPANI, 120).play(0, "A2:.5 A2:.5 D2:3", force=112)
    score.player(None, 90).tap((0,), CYMBAL, ".x..", 90)
    return unit(score.render().mean(axis=1))


def build():
    for name, make in {**SOUNDS, "Spew": spew}.items():
        write_effect(f"Enemies/{name}", make(dice(name)))
    for name, (make, seconds) in LOOPS.items():
        write_loop(f"Enemies/{name}", fold(make(dice(name)), seconds))
    write_effect("Music/Sting", sting())
