"""The police's cameras: relays, static, and the glyphs' chimes."""
from synth import METAL, curve, dice, hiss, mix, ring, thud, tone, write_effect
from weapons import BUZZ, boom, click, crackle, glide, notes


def swell(seconds, *hertz):
    return tone(curve(seconds, *hertz), (1, 0.3, 0.2)) * curve(seconds, 0, 0.4, 0.6, 0.8, 1, 0)


SOUNDS = {
    "GlyphAppear": lambda rng: mix((0, 1, swell(2, 330, 660)), (0, 0.6, swell(2, 497, 992))),
    "GlyphDisappear": lambda rng: notes(rng, 0.07, 0.25, 880, 1109, 1319, 1760),
    "Switch": lambda rng: mix((0, 1, click(rng)), (0.02, 0.4, hiss(rng, 800, 7000, 0.05))),
    "Hit": lambda rng: mix((0, 1, ring(rng, 380, 0.12, METAL)), (0, 0.8, thud(90, 0.05)), (0.05, 0.5, hiss(rng, 600, 7000, 0.35))),
    "Lightning": lambda rng: mix((0, 0.8, crackle(rng, 50, 0.6)), (0, 0.7, glide(0.9, (120, 100), BUZZ)), (0, 0.7, boom(rng, 70))),
    "Win": lambda rng: notes(rng, 0.13, 0.4, 587, 740, 880, 1175, 880, 1175, 1480),
    "Lose": lambda rng: mix((0, 1, glide(1.4, (440, 200, 60), BUZZ)), (0, 0.6, click(rng))),
}


def build():
    for name, make in SOUNDS.items():
        write_effect(f"PoliceCameras/{name}", make(dice(f"PoliceCameras{name}")))
