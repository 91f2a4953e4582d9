"""The pictures of the costumes and people's portraits, taken by the game itself: all, or those named. Needs a screen, a virtual one will do."""
import subprocess
import sys
import tempfile
from pathlib import Path

import numpy as np
from PIL import Image

ROOT = Path(__file__).resolve().parents[2]
MODELS, PICTURES = ROOT / "content" / "Models" / "People", ROOT / "content" / "Pictures"
SIZE, SHOT, MARGIN = 512, 1536, 12
EYE_HEIGHT = 1.6
MEN = ("Neighbor", "Policeman")
WHOLE = (0, 1.2, 7.6)

# Where the camera is for a bust: to the right, up, and how far away.
BUSTS = {"Neighbor": (-0.04, 1.93, 2.35), "MrCao": (0, 1.6, 1.8), "Peter": (0, 1.96, 2.05), "Agatha": (-0.02, 1.5, 1.95),
         "Brancy": (0, 1.46, 1.85), "Mary": (0, 1.19, 1.9), "Policeman": (0, 1.6, 2.75)}


def sittings():
    """In the gallery's order: each model, and its pictures with their cameras."""
    keys = sorted(path.relative_to(MODELS).with_suffix("").as_posix() for path in MODELS.rglob("*.glb") if path.stem != "PlayerHands")
    for key in keys:
        pictures = {f"Portraits/{key}": BUSTS[key]} if key in BUSTS else {}
        if key in MEN or key.startswith("Skins/"):
            pictures[f"Skins/{key}Default" if key in MEN else key] = WHOLE
        yield key, {name: camera for name, camera in pictures.items() if not sys.argv[1:] or name in sys.argv[1:]}


def take(folder):
    script = ["until scene Gallery/People", "press F"]
    for key, pictures in sittings():
        # The men pose in their second clip; Mr Cao's first would hide him behind his notebook.
        if key in ("MrCao", *MEN) or key.startswith("Skins/"):
            script.append("press Right")
        for name, (x, height, distance) in pictures.items():
            script.append(f"place {x} {height - EYE_HEIGHT} {-distance} 0 0")
            for ground in ("black", "white"):
                script += ["press B", "wait 0.1", f"shot {_shot(name, ground)}"]
        script.append("press Down")
    (folder / "portraits.play").write_text("\n".join(script))
    options = ["--mute", "--data", "data", "--scene", "Gallery/People", "--size", f"{SHOT}x{SHOT}", "--play", "portraits.play"]
    subprocess.run(["dotnet", "run", "--project", ROOT / "src" / "Gloamvale", "--", *options], cwd=folder, check=True)


def _shot(name, ground):
    return f"{name.replace('/', '')}-{ground}.png"


def cut_out(folder, name):
    black, white = (np.asarray(Image.open(folder / _shot(name, ground)).convert("RGB"), np.float32) for ground in ("black", "white"))
    alpha = (255 - (white - black).mean(axis=2, keepdims=True)).clip(0, 255)
    colours = (black * 255 / np.maximum(alpha, 1)).clip(0, 255)
    return Image.fromarray(np.dstack([colours, alpha]).round().astype(np.uint8))


def framed(picture):
    """The whole figure, as large as a square allows."""
    left, top, right, bottom = picture.getchannel("A").point(lambda alpha: alpha > 32).getbbox()
    half, x, y = max(right - left, bottom - top) // 2 + MARGIN, (left + right) // 2, (top + bottom) // 2
    return picture.crop((x - half, y - half, x + half, y + half))


def main():
    with tempfile.TemporaryDirectory() as temporary:
        folder = Path(temporary)
        take(folder)
        for _, pictures in sittings():
            for name, camera in pictures.items():
                picture, target = cut_out(folder, name), PICTURES / f"{name}.png"
                target.parent.mkdir(parents=True, exist_ok=True)
                (framed(picture) if camera == WHOLE else picture).resize((SIZE, SIZE), Image.LANCZOS).save(target, optimize=True)


if __name__ == "__main__":
    main()
