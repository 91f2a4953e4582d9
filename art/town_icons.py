"""The pictures of the town's looks that its windows show, taken by the game itself. Needs a screen, a virtual one will do.

    python3 art/town_icons.py [BUNDLE...]
"""
import math
import sys
import tempfile
from pathlib import Path

from PIL import Image

from looks import BUNDLES
from pictures import TARGET, play

EYES = 1.6
SHOT, ICON, BUNDLE = (1280, 960), (256, 192), (768, 576)

# For each quarter: where the camera is for the house, and what it looks at; the same for the garden; and where its owner's likeness stands
# among the things, with the side from which it is seen best.
VIEWS = {
    "Neighbor": (((-9, 5.5, -21), (1, 8, 6)), ((-15, 10.5, -19), (-4, 0, -6)), ((-1.75, 0.4, -11.55), 200)),
    "BoyHome": (((2, 4.5, -25), (-8, 4.5, -38)), ((-1, 8.5, -23), (-8, 0, -33)), ((-4.2, 0.95, -38.4), 10)),
    "Piter": (((-27, 5.5, -22), (-41, 5, -37)), ((-24, 8.5, -20), (-36, 0, -30)), ((-38.9, 0.75, -35), 50)),
    "Agata": (((12, 7.5, 44), (-3, 9, 34)), ((22, 12.5, 42), (8, 3.5, 40)), ((-1.2, 4.45, 33.6), 60)),
    "Shop": (((22, 4.5, -22), (35, 5, -14)), ((24, 9.5, -26), (33, 0, -18)), ((30.4, 0.95, -20.9), 275)),
    "PetShop": (((21, 4.5, -5), (35, 5.5, 0.5)), ((22, 9.5, 8), (33, 0, 3)), ((32.4, 0.95, 5.4), 260)),
    "Bank": (((20, 4.5, 12), (35, 5, 18)), ((22, 9.5, 8), (33, 0, 13)), ((32.8, 0.49, 11.3), 270)),
    "Mary": (((-33, 4.5, 22), (-38, 6.5, 37)), ((-30, 9.5, 24), (-38, 0, 33)), ((-41.6, 0.9, 32.8), 170)),
    "ServiceStation": (((27, 4.5, -25), (39, 3, -37)), ((26, 9.5, -24), (36, 0, -32)), ((29.3, 0.9, -38), 330)),
    "Cafe": (((22, 5.5, -21), (14, 5, -35)), ((24, 9.5, -23), (15, 0, -32)), ((8.3, 0.5, -32), 30)),
    "PoliceStation": (((26, 6, 28), (38, 9, 40)), ((28, 10.5, 24), (38, 0, 33)), ((46, 0.49, 37.4), 262)),
}
WHOLE_TOWN = ((-12, 11, -27), (6, 5, 4))


def cameras(house, garden, things):
    """One for each category."""
    (x, y, z), side = things
    way = math.radians(side)
    near = (x + 3.6 * math.sin(way), y + 1.4, z + 3.6 * math.cos(way))
    return {"Building": house, "Territory": garden, "Decor": (near, (x, y + 0.5, z))}


def place(camera, target):
    x, y, z = (b - a for a, b in zip(camera, target))
    feet = camera[0], camera[1] - EYES, camera[2]
    return "place {:.2f} {:.2f} {:.2f} {:.1f} {:.1f}".format(*feet, math.degrees(math.atan2(x, z)), -math.degrees(math.atan2(y, math.hypot(x, z))))


def steps(bundle):
    yield f"wear {bundle}"
    for quarter, views in VIEWS.items():
        for category, camera in cameras(*views).items():
            yield from (place(*camera), "wait 0.1", f"shot {bundle}-{quarter}{category}.png")
    yield from (place(*WHOLE_TOWN), "wait 0.1", f"shot {bundle}.png")


def main():
    (TARGET / "CitySkins").mkdir(parents=True, exist_ok=True)
    for bundle in sys.argv[1:] or BUNDLES:
        with tempfile.TemporaryDirectory() as folder:
            folder = Path(folder)
            play(folder, "Gallery/StillLevel", ["until scene Gallery/StillLevel", "wait 0.5", *steps(bundle)], SHOT)
            for shot in folder.glob("*.png"):
                size = ICON if "-" in shot.stem else BUNDLE
                picture = Image.open(shot).convert("RGB").resize(size, Image.LANCZOS)
                picture.save(TARGET / "CitySkins" / f"Cs{shot.stem}.webp", quality=72, method=6)


if __name__ == "__main__":
    main()
