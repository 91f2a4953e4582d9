"""The loading pictures, the photographs of Mary and of the ending, the arenas of the battle menu and the postcards of the neighbour's
house, taken by the game itself. Needs a screen, a virtual one will do.

    python3 art/pictures.py [Level1 Cardboard Level2 Level3 Home Mary Finish Arenas Houses]
"""
import subprocess
import sys
import tempfile
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

ROOT = Path(__file__).resolve().parent.parent
TARGET = ROOT / "content" / "Pictures"
SIZE = (2560, 1440)

# The folder, how the level is opened, and the viewpoint of each picture; None is the menu's own.
# No picture gives away a level's first sight.
LEVELS = {
    "Level1": ("Loading", "Gallery/StillLevel", ["until scene Gallery/StillLevel"],
               {"Gate": "Gate", "Cafe": "Cafe", "Farm": "Farm", "Meadow": "Meadow", "Police": "PoliceSquare", "Street": "Start"}),
    "Cardboard": ("Loading/Level1_Minecraft", "Gallery/CardTown", ["until scene Gallery/CardTown"], {"Police": "PoliceSquare"}),
    "Level2": ("Loading/Level2", "Level2", ["nostory", "until ready", "nointerface"], {"Den": "Den", "Fridges": "LostProperty"}),
    "Level3": ("Loading/Level3", "Level3", ["nostory", "until ready", "nointerface"], {"Tube": "EastTube", "Dunes": "SandGarden"}),
    "Home": ("Loading/Home", "Level3", ["until ready", "speed 30", "finish", "speed 1", "load MainMenu", "wait 3", "nointerface"],
             {"Morning": None}),
}
# She salutes whoever has found her.
MARY = ["until ready", "speed 30", "solve Neighbor_Quest3_Task3", "speed 1", 'until text "MARS_MARY_LATE" 20', "wait 2.9", "nointerface",
        "shot Mary.png"]
# The last film, a moment after the tower's lamp has turned green.
FINISH = ["until ready", "speed 30", "solve Neighbor_Quest3_Task5", "speed 2", 'until text "open your eyes" 90', "wait 23", "speed 1",
          "wait 1.4", "nointerface", "shot Finish.png"]

# Each arena from above: the scene, and where the free camera stands and looks.
ARENAS = {
    "City": ("Level1_PvP", "12 10 -12 -45 25"),
    "Basement": ("Level2_PvP", "-12.7 5.4 12.7 135 14"),
    "MarsBase": ("Level3_PvP", "0 6 -9.5 0 10"),
    "MarsCity": ("MarsCity_PvP", "12 10 -12 -45 25"),
}

# What the neighbour's quarter wears in each house skin, as seen from just inside his gate.
# Winter is the last, since its snow hangs in the air.
HOUSES = {
    "SKIN_DEFAULT": "Default", "skin_house_summer": "Summer", "skin_house_spring": "Spring", "skin_house_Circuse": "Circus",
    "skin_house_easter": "Ester", "skin_house_Gingerbread": "Gingerbread", "skin_house_chinese": "Chinese", "skin_house_indian": "Indian",
    "skin_house_winter": "Winter",
}
INSIDE_THE_GATE = "place -7.6 0.3 -15.4 29.5 -9.5"


def play(folder, scene, script, size):
    (folder / "views.play").write_text("\n".join(script))
    options = ["--mute", "--seed", "2", "--data", "data", "--scene", scene, "--size", "{}x{}".format(*size), "--play", "views.play"]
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


def take_level(folder, target, scene, opening, views):
    steps = [step for name, view in views.items() for step in (f"place View_{view}" if view else "", "wait 0.2", f"shot {name}.png")]
    play(folder, scene, [*opening, *steps], SIZE)
    (TARGET / target).mkdir(parents=True, exist_ok=True)
    for name in views:
        unfinished, picture = (TARGET / target / f"{name}.{ending}" for ending in ("tmp", "jpg"))
        develop(Image.open(folder / f"{name}.png").convert("RGB")).save(unfinished, "JPEG", quality=84, optimize=True)
        if looks_alike(unfinished, picture):
            unfinished.unlink()
        else:
            unfinished.replace(picture)


def take_mary(folder):
    """Cut to her head and shoulders."""
    play(folder, "Level3", MARY, (3840, 2160))
    shot = Image.open(folder / "Mary.png").convert("RGB").crop((1093, 607, 3037, 1643)).resize((1200, 640), Image.LANCZOS)
    shot.save(TARGET / "Mary.jpg", quality=86, optimize=True)


def take_finish(folder):
    """Drawn at twice the size, which keeps the small faces clear."""
    play(folder, "Level3", FINISH, (3840, 2160))
    shot = Image.open(folder / "Finish.png").convert("RGB").resize((1920, 1080), Image.LANCZOS)
    shot.save(TARGET / "Finish.jpg", quality=88, optimize=True)


def take_arenas(folder):
    """One shot for two pictures: the whole while the arena loads, its middle for the menu."""
    (TARGET / "Arenas").mkdir(parents=True, exist_ok=True)
    for name, (scene, view) in ARENAS.items():
        play(folder, f"Gallery/{scene}", ["wait 0.5", f"place {view}", "wait 0.2", f"shot {name}.png"], SIZE)
        shot = Image.open(folder / f"{name}.png").convert("RGB")
        (TARGET / "Loading" / scene).mkdir(parents=True, exist_ok=True)
        develop(shot).save(TARGET / "Loading" / scene / "Arena.jpg", quality=84, optimize=True)
        edge = (SIZE[0] - SIZE[1] * 4 // 3) // 2
        middle = shot.crop((edge, 0, SIZE[0] - edge, SIZE[1])).resize((560, 420), Image.LANCZOS)
        middle.save(TARGET / "Arenas" / f"{name}.jpg", quality=86, optimize=True)


def take_houses(folder):
    """Also of the cardboard one, which stands in a town of its own."""
    cardboard = "SKIN_DEFAULT_minecraft"
    steps = [step for name, bundle in HOUSES.items() for step in (f"wear {bundle} Neighbor", "wait 0.2", f"shot {name}.png")]
    play(folder, "Gallery/StillLevel", [INSIDE_THE_GATE, *steps], (1920, 1440))
    play(folder, "Gallery/CardTown", [INSIDE_THE_GATE, "wait 0.2", f"shot {cardboard}.png"], (1920, 1440))
    (TARGET / "Houses").mkdir(parents=True, exist_ok=True)
    for name in (*HOUSES, cardboard):
        shot = Image.open(folder / f"{name}.png").convert("RGB").resize((960, 720), Image.LANCZOS)
        shot.save(TARGET / "Houses" / f"{name}.webp", quality=84, method=6)


OTHERS = {"Mary": take_mary, "Finish": take_finish, "Arenas": take_arenas, "Houses": take_houses}


def main():
    for name in sys.argv[1:] or [*LEVELS, *OTHERS]:
        with tempfile.TemporaryDirectory() as temporary:
            if name in OTHERS:
                OTHERS[name](Path(temporary))
            else:
                take_level(Path(temporary), *LEVELS[name])


if __name__ == "__main__":
    main()
