"""Writes content/Models/People, all of it or the names given: blender -b -P art/people/build.py -- Neighbor PlayerHands"""
import sys
from pathlib import Path

ART = Path(__file__).resolve().parents[1]
sys.path.insert(0, str(ART))

from people import neighbor, player_hands, policeman
from people.export import export

MAKERS = {"Neighbor": neighbor.make, "Policeman": policeman.make, "PlayerHands": player_hands.make}

names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
for name in names or MAKERS:
    export(*MAKERS[name](), ART.parent / "content" / "Models" / "People" / f"{name}.glb")
