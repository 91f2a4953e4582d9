"""Writes content/Sounds: `python3 art/sound/build.py [MODULE ...]`; without arguments, every module here that has a `build`."""
import importlib
import sys
from pathlib import Path

here = Path(__file__)
for name in sys.argv[1:] or sorted(path.stem for path in here.parent.glob("*.py") if path != here):
    module = importlib.import_module(name)
    if sys.argv[1:] or hasattr(module, "build"):
        module.build()
