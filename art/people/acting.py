"""Clips from poses at given seconds, and the moods that a face can be in."""
from math import pi, sin, tau
from typing import Callable, NamedTuple

from .posing import amount, ease, keyed

CALM = dict(brows=(-0.1, 4, 0), lids=(0.42, 0, 0), mouth=(0, -0.25, 0))
CONTENT = dict(brows=(0.4, -10, 0), lids=(0.4, 0, 0), mouth=(0, 0.9, 0))
BLISS = dict(brows=(0.8, -14, 0), lids=(1, 0, 0), mouth=(0.3, 1, 0))
GLAD = dict(brows=(0.9, -6, 0), lids=(0.08, 0, 0.05), mouth=(0.75, 1, 0))
STARTLED = dict(brows=(0.9, -10, 0), lids=(0, 0, 0.3), mouth=(0.9, -0.1, 0))
LISTENING = dict(brows=(0.5, 0, 0.7), lids=(0.12, -0.15, 0.1), mouth=(0.3, -0.2, 0))
SUSPICIOUS = dict(brows=(-0.1, 14, 0.6), lids=(0.42, -0.12, 0), mouth=(0, -0.6, 0.5), temper=0.25)
FURIOUS = dict(brows=(-0.35, 30, 0), lids=(0.25, 0, 0.1), mouth=(0.8, -0.9, 0), temper=0.9)
GLOATING = dict(brows=(-0.1, 24, 0.2), lids=(0.25, 0, 0.12), mouth=(0.55, 1, 0.15), temper=0.5)
GLUM = dict(brows=(0.3, -26, 0), lids=(0.52, 0, 0), mouth=(0, -1, 0), temper=-0.35)
DAZED = dict(brows=(0.6, -16, 0.5), lids=(0.3, 0.2, 0.1), mouth=(0.5, 0.2, 0.6), eyes=(0, 0, 18), temper=-0.35)

# Seconds by which loose parts trail the body, and the eyes lead it.
LAG = dict(head=0.04, hat=0.07, gripL=0.05, gripR=0.05, eyes=-0.08)
BLINK, BLINK_EVERY = 0.2, 2.3


class Clip(NamedTuple):
    seconds: float
    motion: Callable  # the pose at a share 0..1 of the clip
    loops: bool = False
    moments: dict = {}  # the name of each event, and its second or seconds
    props: tuple = ()  # they grow at the start and shrink at the end, unless the clip loops or keeps them
    keeps_props: bool = False


def wave(beats, start=None, end=None, phase=0, **swings):
    """Swings parts of the pose to and fro: all through the clip, or swelling and fading between two seconds."""
    def add(now, second, seconds):
        first, last = (0, seconds) if start is None else (start, end)
        if first <= second <= last:
            strength = 1 if start is None else ease(min(1, (second - first) / 0.12, (last - second) / 0.12))
            for part, swing in swings.items():
                now[part] = amount(now[part]) + amount(swing) * strength * sin(tau * (beats * (second - first) / (last - first) + phase))
    return add


def breath(beats):
    return wave(beats, shift=(0, 0, 0.007), back=(-2, 0, 0))


def act(*keys, waves=(), loops=False, props=(), **moments):
    """Keys are (second, pose) or (second, until, pose); the last one ends the clip."""
    seconds = keys[-1][-2]
    plain = keyed(*((second / seconds, key[-1]) for key in keys for second in key[:-1]))

    def motion(time):
        now, second = plain(time), time * seconds
        for part in LAG.keys() & now.keys():
            now[part] = plain(min(1, max(0, time - LAG[part] * min(1, 8 * second, 8 * (seconds - second)) / seconds)))[part]
        for add in waves:
            add(now, second, seconds)
        into = second % BLINK_EVERY - 1.3
        if "lids" in now and seconds > 2.4 and 0 < into < BLINK and second - into + BLINK < seconds:
            now["lids"].x += (1 - now["lids"].x) * min(1, 1.4 * sin(pi * into / BLINK))
        return now
    return Clip(seconds, motion, loops, moments, props)


def loop(seconds, held, *waves, props=(), **moments):
    """One pose, kept alive by waves."""
    return act((0, seconds, held), waves=waves, loops=True, props=props, **moments)
