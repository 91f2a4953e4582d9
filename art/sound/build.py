"""Writes content/Sounds: `python3 art/sound/build.py [steps] [effects] [ambience] [music]`, all four without arguments."""
import sys

import ambience
import effects
import music
import steps

GROUPS = {"steps": steps, "effects": effects, "ambience": ambience, "music": music}

for group in sys.argv[1:] or GROUPS:
    GROUPS[group].build()
