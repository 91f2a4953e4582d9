"""The loading pictures: views of Level 1, taken by the game itself. Needs a screen, a virtual one will do.

    python3 art/pictures.py
"""
import subprocess
import tempfile
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

ROOT = Path(__file__).resolve().parent.parent
TARGET = ROOT / "content" / "Pictures" / "Loading"
SIZE = (2560, 1440)

# Where the camera stands: a viewpoint of the level, or "x y z yaw pitch".
VIEWS = {
    "Gate": "View_Gate",
    "Cafe": "View_Cafe",
    "Farm": "View_Farm",
    "Meadow": "View_Meadow",
    "Police": "View_PoliceSquare",
    "Street": "View_Start",
}


def take(folder):
    script = ["until scene Gallery/StillLevel"]
    for name, place in VIEWS.items():
        script += [f"place {place}", "wait 0.2", f"shot {name}.png"]
    (folder / "views.play").write_text("\n".join(script))
    options = ["--mute", "--data", "data", "--scene", "Gallery/StillLevel", "--size", "{}x{}".format(*SIZE), "--play", "views.play"]
    subprocess.run(["dotnet", "run", "--project", ROOT / "src" / "Gloamvale", "--", *options], cwd=folder, check=True)


def develop(shot):
    """Lets the lamps glow, and darkens the edges and the foot, where the bar and its words stand."""
    colors = np.asarray(shot, dtype=np.float32) / 255
    lights = Image.fromarray((np.clip(colors - 0.72, 0, 1) / 0.28 * 255).astype(np.uint8))
    glow = np.asarray(lights.filter(ImageFilter.GaussianBlur(SIZE[1] / 50)), dtype=np.float32) / 255
    colors = 1 - (1 - colors) * (1 - glow * 0.55)

    y, x = np.meshgrid(np.linspace(-1, 1, SIZE[1]), np.linspace(-1, 1, SIZE[0]), indexing="ij")
    shade = np.clip(0.3 * (x * x + y * y) ** 1.5 / 2 + 0.7 * np.clip((y - 0.45) / 0.55, 0, 1) ** 1.6, 0, 0.85)[..., None]
    night = np.array([0.08, 0.055, 0.18])
    return Image.fromarray(((colors * (1 - shade) + night * shade) * 255).round().astype(np.uint8))


def looks_alike(new, old):
    """Where two faces lie at the same depth, runs differ in a few pixels. That is no reason to change a file."""
    if not old.exists() or Image.open(old).size != SIZE:
        return False
    return (np.asarray(Image.open(new)) != np.asarray(Image.open(old))).mean() < 0.01


def main():
    TARGET.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as temporary:
        folder = Path(temporary)
        take(folder)
        for name in VIEWS:
            unfinished = TARGET / f"{name}.tmp"
            develop(Image.open(folder / f"{name}.png").convert("RGB")).save(unfinished, "JPEG", quality=84, optimize=True)
            if looks_alike(unfinished, TARGET / f"{name}.jpg"):
                unfinished.unlink()
            else:
                unfinished.replace(TARGET / f"{name}.jpg")


if __name__ == "__main__":
    main()
