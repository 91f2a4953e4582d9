"""Writes content/Models/People: blender -b -P art/people/build.py"""
import sys
from pathlib import Path

ART = Path(__file__).resolve().parents[1]
sys.path.insert(0, str(ART))

from people import neighbor, player_hands, policeman
from people.export import export

for person in (neighbor, policeman, player_hands):
    figure, clips = person.make()
    export(figure, clips, ART.parent / "content" / "Models" / "People" / f"{figure.name}.glb")
