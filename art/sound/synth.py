"""The few building blocks that every synthesised sound is made of, and the way to the .ogg file."""
import re
import subprocess
import zlib
from pathlib import Path

import numpy as np
from scipy import signal

RATE = 44100
OUT = Path(__file__).resolve().parents[2] / "content" / "Sounds"
BED_LOUDNESS = -23.0  # LUFS of all music and ambience


def dice(name):
    """Each sound has its own generator, so changing one sound leaves the bytes of all others alone."""
    return np.random.default_rng(zlib.crc32(name.encode()))


def clock(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def curve(seconds, *points):
    """Straight lines through evenly spaced points."""
    return np.interp(clock(seconds), np.linspace(0, seconds, len(points)), points)


def strike(seconds, attack, decay):
    t = clock(seconds)
    return (1 - np.exp(-t / attack)) * np.exp(-t / decay) * np.minimum(1, (seconds - t) / (0.2 * seconds))


def unit(sound):
    return sound / np.abs(sound).max()


def band(sound, low, high, order=2):
    """Filters around the circle, so that a loop stays a loop."""
    f = np.fft.rfftfreq(len(sound), 1 / RATE) + 1e-6
    gain = 1 / np.hypot(1, (low / f) ** order) / np.hypot(1, (f / high) ** order)
    return np.fft.irfft(np.fft.rfft(sound) * gain, len(sound))


def noise(rng, seconds, low, high, order=2):
    return unit(band(rng.standard_normal(round(seconds * RATE)), low, high, order))


def wander(rng, seconds, per_second):
    """A slow random line between 0 and 1 that ends where it began."""
    line = noise(rng, seconds, 0.01, per_second, 4)
    return (line - line.min()) / np.ptp(line)


def tone(hertz, harmonics=(1,)):
    """Follows a pitch curve."""
    phase = 2 * np.pi * np.cumsum(hertz) / RATE
    return sum(level * np.sin((n + 1) * phase) for n, level in enumerate(harmonics))


def hiss(rng, low, high, decay, attack=0.001):
    seconds = 6 * decay + 3 * attack
    return unit(noise(rng, seconds, low, high) * strike(seconds, attack, decay))


def thud(hertz, decay):
    seconds = 6 * decay
    return unit(tone(hertz * (1 + 0.7 * np.exp(-clock(seconds) / 0.012)), (1, 0.3, 0.1)) * strike(seconds, 0.0015, decay))


def ring(rng, hertz, decay, modes, spread=0.02):
    """A struck body. Modes are (ratio, level); higher ones die sooner."""
    seconds = 6 * decay
    t = clock(seconds)
    return unit(sum(level * np.sin(2 * np.pi * hertz * ratio * rng.normal(1, spread) * t) * strike(seconds, 0.0004, decay / ratio ** 0.6)
                    for ratio, level in modes))


WOOD = ((1, 1), (1.6, 0.8), (2.3, 0.7), (3.4, 0.5), (4.9, 0.35), (7.1, 0.2))
METAL = ((1, 1), (1.51, 0.7), (2.09, 0.8), (2.76, 0.6), (3.93, 0.5), (5.4, 0.45), (7.2, 0.3), (8.9, 0.25))
GLASS = ((1, 1), (2.32, 0.5), (4.25, 0.2))


def bubble(hertz, decay):
    seconds = 6 * decay
    return tone(hertz * curve(seconds, 1, 1.9)) * strike(seconds, 0.0005, decay)


def creak(rng, rate, body):
    """Something sticks and slips `rate` times a second, and each slip knocks on a body."""
    seconds = len(rate) / RATE
    slips = np.diff(np.floor(np.cumsum(rate * (1 + 0.08 * noise(rng, seconds, 5, 60))) / RATE), prepend=0)
    return unit(signal.fftconvolve(slips * np.hanning(len(rate)) ** 0.6, ring(rng, body, 0.008, WOOD)))


def mix(*layers):
    """Layers are (start in seconds, level, sound)."""
    out = np.zeros(max(round(start * RATE) + len(sound) for start, _, sound in layers))
    for start, level, sound in layers:
        at = round(start * RATE)
        out[at:at + len(sound)] += level * sound
    return out


def scatter(rng, count, seconds, grain):
    """Grains that thin out and fade over time."""
    return unit(mix(*[(at * seconds, rng.uniform(0.2, 1) * (1 - 0.85 * at), grain()) for at in rng.random(count) ** 1.7]))


def echo(rng, sound, decay, wet, high=3500):
    tail = hiss(rng, 150, high, decay, 0.01)
    return mix((0, 1 - wet, sound), (0.02, wet, signal.fftconvolve(sound, tail / np.linalg.norm(tail))))


def fold(sound, seconds):
    """Lays whatever rings on past the end over the beginning: a loop without a seam."""
    length = round(seconds * RATE)
    padded = np.concatenate([sound, np.zeros((-len(sound) % length, *sound.shape[1:]))])
    return padded.reshape(-1, length, *sound.shape[1:]).sum(axis=0)


def _ffmpeg(sound, *arguments):
    source = ["-f", "f32le", "-ar", str(RATE), "-ac", str(sound.ndim), "-i", "-"]
    return subprocess.run(["ffmpeg", "-y", "-nostats", *source, *arguments], input=sound.astype("<f4").tobytes(),
                          capture_output=True, check=True).stderr.decode()


def _write(name, sound):
    assert np.abs(sound).max() < 0.97, f"{name} would clip"
    path = OUT / f"{name}.ogg"
    path.parent.mkdir(parents=True, exist_ok=True)
    beside = path.with_suffix(".part")
    _ffmpeg(sound, "-c:a", "libvorbis", "-q:a", "4", "-fflags", "+bitexact", "-flags:a", "+bitexact", "-f", "ogg", str(beside))
    beside.replace(path)


def write_effect(name, sound):
    """Effects are equally strong in their loudest tenth of a second; the event table sets the balance."""
    sound = signal.sosfilt(signal.butter(2, 35, "highpass", fs=RATE, output="sos"), sound)
    strongest = np.sqrt(signal.fftconvolve(sound ** 2, np.full(RATE // 10, 10 / RATE)).max())
    sound *= min(0.16 / strongest, 0.85 / np.abs(sound).max())
    _write(name, sound[:np.flatnonzero(np.abs(sound) > 3e-4)[-1]])


def write_bed(name, sound, louder=0):
    """Music and ambience are equally loud to the ear, but for what is meant to stand out by some LU."""
    loudness = float(re.findall(r"I:\s+(\S+) LUFS", _ffmpeg(unit(sound), "-af", "ebur128", "-f", "null", "-"))[-1])
    _write(name, unit(sound) * 10 ** ((BED_LOUDNESS + louder - loudness) / 20))


def write_loop(name, sound):
    """As strong as an effect, and neither filtered nor trimmed, which would leave a seam."""
    strongest = np.sqrt(signal.fftconvolve(sound ** 2, np.full(RATE // 10, 10 / RATE)).max())
    _write(name, sound * min(0.16 / strongest, 0.85 / np.abs(sound).max()))
