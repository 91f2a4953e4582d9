"""The neighbour's four faces and the levels' cards, taken by the game itself. Needs a screen, a virtual one will do.

    python3 art/menu.py [faces] [Level1] [Level2] [Level3]
"""
import json
import struct
import subprocess
import sys
import tempfile
from pathlib import Path

from PIL import Image

from people.portraits import EYE_HEIGHT, MODELS, PICTURES, ROOT, cut_out, sittings

# The clip, and the moment in it.
FACES = {"Ghost": ("read", 1.0), "Normal": ("watching", 0.5), "Hard": ("alert", 0.9), "Insane": ("angry", 0.6)}
CARDS = {"Level1": "Pt_View_Gate", "Level2": "Pt_View_Rail", "Level3": "Pt_View_Court"}


def play(folder, scene, size, script):
    (folder / "menu.play").write_text("\n".join(script))
    options = ["--mute", "--data", "data", "--scene", scene, "--size", size, "--play", "menu.play"]
    subprocess.run(["dotnet", "run", "--project", ROOT / "src" / "Gloamvale", "--", *options], cwd=folder, check=True)


def clips_of(model):
    file = model.read_bytes()
    return [clip["name"] for clip in json.loads(file[20:20 + struct.unpack_from("<I", file, 12)[0]])["animations"]]


def faces(folder):
    clips, at = clips_of(MODELS / "Neighbor.glb"), 0
    script = ["until scene Gallery/People"] + ["press Down"] * [key for key, _ in sittings()].index("Neighbor")
    script.append(f"place 0 {1.9 - EYE_HEIGHT} -2.3 0 0")
    for mode, (clip, moment) in FACES.items():
        script += ["press Right"] * ((clips.index(clip) - at) % len(clips)) + [f"wait {moment}", "speed 0.0001"]
        at = clips.index(clip)
        for ground in ("black", "white"):
            script += ["hold B", "wait 0.00001", "release B", "wait 0.00001", f"shot {mode}-{ground}.png"]
        script.append("speed 1")
    play(folder, "Gallery/People", "768x768", script)
    (PICTURES / "Faces").mkdir(exist_ok=True)
    for mode in FACES:
        bust(cut_out(folder, mode)).save(PICTURES / "Faces" / f"{mode}.png", optimize=True)


def bust(picture):
    """Cut off flat below, it stands on the lower edge of whatever frames it."""
    picture = picture.crop(picture.getbbox())
    side = max(picture.size)
    square = Image.new("RGBA", (side, side))
    square.paste(picture, ((side - picture.width) // 2, side - picture.height))
    return square


def card(folder, level):
    """Cut from the middle of the picture, where the HUD has nothing."""
    play(folder, level, "1600x900", ["nostory", "until ready 120", f"place {CARDS[level]}", "wait 1", "shot card.png"])
    (PICTURES / "Levels").mkdir(exist_ok=True)
    picture = Image.open(folder / "card.png").convert("RGB")
    picture.paste(picture.crop((808, 444, 820, 456)), (794, 444))
    picture.crop((503, 83, 1097, 773)).save(PICTURES / "Levels" / f"{level}.jpg", quality=86)


if __name__ == "__main__":
    with tempfile.TemporaryDirectory() as temporary:
        for name in sys.argv[1:] or ["faces", *CARDS]:
            faces(Path(temporary)) if name == "faces" else card(Path(temporary), name)
