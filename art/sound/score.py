"""A small notation, written as MIDI and played by FluidSynth.

A line is bars between "|". A note is "F#4:1.5": pitch and beats; without beats it is as long as the one before. "r" is a rest.
"""
import os
import struct
import subprocess
import tempfile
from pathlib import Path

import numpy as np

from synth import RATE, band, dice, fold, write_bed

SOUND_FONT = os.environ.get("SOUND_FONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
TICKS = 480
DRUM_CHANNEL = 9
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 10)}


def pitch_class(name):
    return "C D EF G A B".index(name[0]) + name.count("#") - name[1:].count("b")


def chord_notes(name, lowest):
    """Root, third and fifth (or seventh), each in the octave above `lowest`, so that chords move by small steps."""
    root = name.rstrip("m7")
    return [lowest + (pitch_class(root) + step - lowest) % 12 for step in CHORDS[name[len(root):]]]


class Score:
    def __init__(self, name, tempo, beats, bars, swing=0.0, rests=None, sparkle=0.0):
        """`rests` are bars of silence, by the bar before which they come. `sparkle` adds so many times what lies above 2 kHz."""
        self.name, self.tempo, self.beats, self.bars, self.swing = name, tempo, beats, bars, swing
        self.rests, self.sparkle = rests or {}, sparkle
        self.bars += sum(self.rests.values())
        self.rng = dice(name)
        self.events = []
        self.channels = (channel for channel in range(16) if channel != DRUM_CHANNEL)

    def player(self, program, volume, pan=0, held=0.9):
        """A General MIDI instrument, or the drums for None. `held` is the part of each note that sounds."""
        channel = DRUM_CHANNEL if program is None else next(self.channels)
        for message in ([0xC0, program or 0], [0xB0, 7, volume], [0xB0, 10, 64 + pan], [0xB0, 91, 60]):
            self.events.append((0, 0, bytes([message[0] | channel, *message[1:]])))
        return Player(self, channel, held)

    def note(self, channel, beat, length, key, force):
        """Nobody plays exactly on the beat, or twice equally hard."""
        beat += self.beats * sum(bars for before, bars in self.rests.items() if beat >= before * self.beats)
        accent = 8 if beat % self.beats == 0 else 0
        beat += self.swing if beat % 1 == 0.5 else 0
        start = round(beat * TICKS + self.rng.uniform(0, 9))
        self.events.append((start, 2, bytes([0x90 | channel, key, force + accent + self.rng.integers(-5, 6)])))
        self.events.append((start + round(length * TICKS), 1, bytes([0x80 | channel, key, 0])))

    def midi(self):
        track, now = b"\0\xff\x51\x03" + round(60e6 / self.tempo).to_bytes(3, "big"), 0
        for tick, _, message in [*sorted(self.events), ((self.bars + 4) * self.beats * TICKS, 0, b"\xff\x2f\0")]:
            wait, now = tick - now, tick
            track += bytes([wait >> shift & 127 | 128 for shift in (14, 7) if wait >> shift] + [wait & 127]) + message
        return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk" + struct.pack(">I", len(track)) + track

    def render(self):
        with tempfile.TemporaryDirectory() as folder:
            midi, raw = Path(folder, "score.mid"), Path(folder, "score.raw")
            midi.write_bytes(self.midi())
            subprocess.run(["fluidsynth", "-niq", "-C0", "-r", str(RATE),
                            "-o", "synth.reverb.room-size=0.6", "-o", "synth.reverb.level=0.7",
                            "-T", "raw", "-O", "float", "-F", raw, SOUND_FONT, midi], check=True, capture_output=True)
            return np.fromfile(raw, "<f4").reshape(-1, 2).astype(float)

    def write(self, louder=0):
        loop = fold(self.render(), self.bars * self.beats * 60 / self.tempo)
        if self.sparkle:
            loop += self.sparkle * np.stack([band(ear, 2000, 9000) for ear in loop.T], axis=1)
        write_bed(f"Music/{self.name}", loop, louder)


class Player:
    def __init__(self, score, channel, held):
        self.score, self.channel, self.held = score, channel, held

    def play(self, bar, line, octave=0, force=80):
        length = 1
        for number, notes in enumerate(line.split("|"), bar):
            beat = 0
            for note in notes.split():
                name, _, beats = note.partition(":")
                length = float(beats or length)
                if name != "r":
                    self._note(number, beat, length, pitch_class(name[:-1]) + 12 * (int(name[-1]) + 1 + octave), force)
                beat += length
            assert beat == self.score.beats, f"{self.score.name}: '{notes}' has {beat} beats"

    def accompany(self, bar, chords, pattern, lowest, force=64):
        """One chord a bar. In the pattern, R is its root, F the fifth, C the chord, 1 to 3 its notes upwards, "." a rest."""
        step = self.score.beats / len(pattern)
        for number, chord in enumerate(chords.split(), bar):
            notes = chord_notes(chord, lowest)
            keys = {"R": notes[:1], "F": [lowest + (notes[0] + 7 - lowest) % 12], "C": notes, ".": [],
                    **{str(n + 1): [key] for n, key in enumerate(sorted(notes))}}
            for index, sign in enumerate(pattern):
                for key in keys[sign]:
                    self._note(number, index * step, step, key, force)

    def tap(self, bars, key, pattern, force=56):
        step = self.score.beats / len(pattern)
        for bar in bars:
            for index, sign in enumerate(pattern):
                if sign == "x":
                    self._note(bar, index * step, step, key, force)

    def _note(self, bar, beat, length, key, force):
        self.score.note(self.channel, bar * self.score.beats + beat, length * self.held, key, force)
