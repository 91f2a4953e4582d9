"""Pictures of the town in each of its looks, to be judged side by side. They go to artifacts/looks: one sheet for each viewpoint.

    python3 art/looks.py [BUNDLE...] [VIEW...]
"""
import sys
import tempfile
from pathlib import Path

from PIL import Image, ImageDraw

from pictures import ROOT, play

BUNDLES = ["Default", "Gingerbread", "Rework", "Colors1", "Circus", "Summer", "Winter", "Chinese", "Ester", "Spring", "Indian"]
VIEWS = ["Gate", "Home", "Farm", "AgathaWorkshop", "EastStreet", "Shop", "Cafe", "Mary", "ServiceStation", "PoliceSquare"]
SIZE = (960, 540)
COLUMNS = 3


def main():
    bundles = [name for name in sys.argv[1:] if name in BUNDLES] or BUNDLES
    views = [name for name in sys.argv[1:] if name not in BUNDLES] or VIEWS
    target = ROOT / "artifacts" / "looks"
    target.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as folder:
        folder = Path(folder)
        steps = [step for bundle in bundles for step in
                 (f"wear {bundle}", *(line for view in views for line in (f"place View_{view}", "wait 0.2", f"shot {view}{bundle}.png")))]
        play(folder, "Level1", ["nostory", "until ready", "nointerface", *steps], SIZE)
        for view in views:
            sheet = Image.new("RGB", (SIZE[0] * min(COLUMNS, len(bundles)), SIZE[1] * -(-len(bundles) // COLUMNS)))
            for number, bundle in enumerate(bundles):
                picture = Image.open(folder / f"{view}{bundle}.png").convert("RGB")
                ImageDraw.Draw(picture).text((8, 8), bundle, "white")
                sheet.paste(picture, (number % COLUMNS * SIZE[0], number // COLUMNS * SIZE[1]))
            sheet.save(target / f"{view}.jpg", quality=88)


if __name__ == "__main__":
    main()
