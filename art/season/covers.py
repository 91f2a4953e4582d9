"""A cover for every season. The game takes the people's pictures; the rest is drawn here."""
import random
import subprocess
import tempfile
from pathlib import Path

import numpy as np
from items import icon
from PIL import Image, ImageDraw, ImageFilter

from . import props

ROOT = Path(__file__).resolve().parents[2]
SIZE, WORK = 512, 1024
INK = (29, 26, 43, 255)
MODELS = ROOT / "content" / "Models" / "People"
# How often the gallery's next clip is wanted.
POSES = {"Neighbor": 3, "Peter": 0, "Agatha": 0, "Brancy": 0, "Mary": 0, "MrCao": 0}


def take_people():
    keys = sorted(path.relative_to(MODELS).with_suffix("").as_posix() for path in MODELS.rglob("*.glb") if path.stem != "PlayerHands")
    script = ["until scene Gallery/People", "press F"]
    for key in keys:
        if key in POSES:
            script += ["press Right"] * POSES[key] + ["place 0 -0.5 -7.6 0 0"]
            script += [step for ground in ("black", "white") for step in ("press B", "wait 0.1", f"shot {key}-{ground}.png")]
        script.append("press Down")
    with tempfile.TemporaryDirectory() as folder:
        (Path(folder) / "people.play").write_text("\n".join(script))
        options = ["--mute", "--data", "data", "--scene", "Gallery/People", "--size", f"{WORK}x{WORK}", "--play", "people.play"]
        subprocess.run(["dotnet", "run", "-c", "Release", "--project", ROOT / "src" / "Gloamvale", "--", *options], cwd=folder, check=True)
        return {key: cut_out(*(Image.open(Path(folder) / f"{key}-{ground}.png") for ground in ("black", "white"))) for key in POSES}


def cut_out(black, white):
    black, white = (np.asarray(picture.convert("RGB"), np.float32) for picture in (black, white))
    alpha = (255 - (white - black).mean(axis=2, keepdims=True)).clip(0, 255)
    picture = Image.fromarray(np.dstack([(black * 255 / np.maximum(alpha, 1)).clip(0, 255), alpha]).round().astype(np.uint8))
    return picture.crop(picture.getchannel("A").point(lambda value: 255 * (value > 32)).getbbox())


class Scene:
    """A square on which the latest lies on top. Places are shares of its side; `foot` is the middle of a thing's lower edge."""

    def __init__(self, render, *sky):
        self.render = render
        rows = np.linspace(0, len(sky) - 1, WORK)
        stops = np.array([tuple(bytes.fromhex(colour)) for colour in sky], np.float32)
        column = np.stack([np.interp(rows, range(len(sky)), stops[:, band]) for band in range(3)], axis=1)
        self.sheet = Image.fromarray(np.repeat(column[:, None], WORK, axis=1).round().astype(np.uint8)).convert("RGBA")

    def shape(self, corners, colour, line=0):
        layer = Image.new("RGBA", self.sheet.size)
        points = [(x * WORK, y * WORK) for x, y in corners]
        draw = ImageDraw.Draw(layer)
        draw.polygon(points, fill=f"#{colour}")
        if line:
            draw.line([*points, points[0]], fill=INK, width=line, joint="curve")
        self.sheet.alpha_composite(layer)

    def disc(self, x, y, radius, colour, blur=0):
        layer = Image.new("RGBA", self.sheet.size, f"#{colour[:6]}00")
        box = [(x - radius) * WORK, (y - radius) * WORK, (x + radius) * WORK, (y + radius) * WORK]
        ImageDraw.Draw(layer).ellipse(box, fill=f"#{colour}")
        self.sheet.alpha_composite(layer.filter(ImageFilter.GaussianBlur(blur * WORK)) if blur else layer)

    def hill(self, height, wave, colour, shift=0):
        steps = np.linspace(0, 1, 40)
        ridge = [(x, 1 - height - wave * np.sin((x + shift) * 5.2)) for x in steps]
        self.shape([(0, 1.01), *ridge, (1, 1.01)], colour)

    def houses(self, ground, height, walls, lights, seed):
        chance, x = random.Random(seed), -0.05
        while x < 1:
            width, tall, lean = (height * chance.uniform(*span) for span in ((0.6, 1), (0.5, 0.8), (-0.08, 0.08)))
            top = ground - tall
            ridge = x + width * chance.uniform(0.35, 0.65), top - height * 0.36
            self.shape([(x, ground), (x + lean, top), (x - 0.012 + lean, top), ridge, (x + width + 0.012 + lean, top),
                        (x + width + lean, top), (x + width, ground + 0.03)], walls)
            if chance.random() < 0.7:
                left, size = x + width * chance.uniform(0.25, 0.6), height * 0.13
                right = left + size
                self.shape([(left, top + size), (right, top + size * 0.9), (right, top + size * 2.3), (left, top + size * 2.4)], lights)
            x += width * chance.uniform(0.95, 1.2)

    def put(self, picture, foot, height, turn=0, mirrored=False, ink=True):
        picture = picture.crop(picture.getbbox())
        side = round(height * WORK)
        picture = picture.resize((round(picture.width * side / picture.height), side), Image.LANCZOS)
        if mirrored:
            picture = picture.transpose(Image.FLIP_LEFT_RIGHT)
        framed = Image.new("RGBA", (picture.width + 40, picture.height + 40))
        framed.paste(picture, (20, 20))
        framed = framed.rotate(turn, Image.BICUBIC, expand=True)
        if ink:
            spread = framed.getchannel("A").filter(ImageFilter.GaussianBlur(4)).point(lambda value: 255 * (value > 24))
            line = Image.new("RGBA", framed.size, INK)
            line.putalpha(spread.filter(ImageFilter.GaussianBlur(1)))
            line.alpha_composite(framed)
            framed = line
        place = round(foot[0] * WORK - framed.width / 2), round(foot[1] * WORK - framed.height + 20)
        layer = Image.new("RGBA", self.sheet.size)
        layer.paste(framed, place)
        self.sheet.alpha_composite(layer)

    def prop(self, drawing, foot, height, view=(-16, 10, 0), **pose):
        self.put(self.render(drawing, view, 640), foot, height, ink=False, **pose)

    def save(self, path):
        """With round corners and an ink line, like everything else that the shop shows."""
        mask = Image.new("L", self.sheet.size)
        ImageDraw.Draw(mask).rounded_rectangle((6, 6, WORK - 7, WORK - 7), 76, fill=255)
        frame = Image.new("RGBA", self.sheet.size, (*INK[:3], 0))
        frame.paste(self.sheet, mask=mask)
        ImageDraw.Draw(frame).rounded_rectangle((6, 6, WORK - 7, WORK - 7), 76, outline=INK, width=14)
        frame.resize((SIZE, SIZE), Image.LANCZOS).save(path, optimize=True)


def winter(scene, people):
    chance = random.Random(4)
    scene.disc(0.8, 0.17, 0.3, "fff3dc50", 0.06)
    scene.disc(0.8, 0.17, 0.075, "fff3dc")
    scene.houses(0.72, 0.34, "2b2a5e", "3f4a86", 5)
    scene.hill(0.33, 0.02, "a9c3e8")
    scene.hill(0.25, 0.03, "d8e8fa", 0.5)
    # One foot is in a bucket, and so is every other print.
    for step in range(7):
        x, y, size = 0.98 - step * 0.075, 0.8 + step * 0.022, 0.014 + step * 0.0018
        scene.disc(x, y + (step % 2) * 0.03, size, "8fa9d6" if step % 2 else "7c97cc")
    scene.put(people["Neighbor"], (0.46, 0.965), 0.82)
    scene.prop(props.radiator, (0.455, 0.735), 0.24, (-10, 6, 4))
    for _ in range(120):
        scene.disc(chance.random(), chance.random(), chance.choice((0.004, 0.006, 0.01)), "fffffff0")


def spring(scene, people):
    scene.disc(0.2, 0.72, 0.34, "fff0b0a0", 0.07)
    for x, y, size in ((0.14, 0.6, 0.07), (0.24, 0.57, 0.09), (0.34, 0.61, 0.06),
                       (0.78, 0.28, 0.05), (0.86, 0.26, 0.07), (0.95, 0.29, 0.05)):
        scene.disc(x, y, size, "fff8ee")
    scene.hill(0.2, 0.04, "7fb98a", 0.2)
    scene.houses(0.9, 0.2, "4f7f78", "ffe58a", 9)
    scene.prop(props.tower, (0.73, 1.06), 0.72, (-14, -6, 0))
    scene.hill(0.07, 0.02, "4c8a5c", 0.6)
    for x in range(11):
        scene.disc(0.05 + x * 0.09, 0.965 + x % 3 * 0.012, 0.014, ("f0b3c0", "fbf6ea", "f7e37a")[x % 3])
    for x, y, size in ((0.9, 0.1, 0.1), (0.68, 0.135, 0.125), (0.44, 0.19, 0.15),
                       (0.5, 0.55, 0.12), (0.33, 0.42, 0.14), (0.17, 0.28, 0.175)):
        scene.prop(props.toaster, (x, y + size / 2), size * 1.15, (-46, 12, 10))


def summer(scene, people):
    scene.disc(0.76, 0.2, 0.32, "fff6c0b0", 0.06)
    scene.disc(0.76, 0.2, 0.12, "fff3a6")
    scene.houses(0.66, 0.24, "c9743a", "ffe58a", 12)
    scene.hill(0.38, 0.01, "e8b25c")
    for x, y in ((0.1, 0.72), (0.42, 0.95), (0.66, 0.7), (0.9, 0.93), (0.2, 0.96)):
        scene.shape([(x, y), (x + 0.07, y + 0.012), (x + 0.1, y - 0.012), (x + 0.17, y + 0.004), (x + 0.1, y - 0.004), (x + 0.07, y + 0.02)],
                    "b9803a")
    for name, x, y, height in (("Peter", 0.9, 0.83, 0.5), ("MrCao", 0.755, 0.85, 0.45), ("Agatha", 0.6, 0.875, 0.45),
                               ("Brancy", 0.455, 0.89, 0.43), ("Mary", 0.325, 0.915, 0.37)):
        scene.put(people[name], (x, y), height)
    for x, y in ((0.4, 0.97), (0.55, 0.955), (0.7, 0.94), (0.85, 0.92)):
        scene.put(Image.open(ROOT / "content" / "Pictures" / "Shop" / "ToyDuck.png"), (x, y), 0.1, mirrored=True, ink=False)
    scene.prop(props.tap, (0.15, 0.96), 0.6, (-10, 8, 0), mirrored=True)


def autumn(scene, people):
    scene.disc(0.24, 0.56, 0.36, "ffd98ac0", 0.07)
    scene.disc(0.24, 0.56, 0.11, "fff0b8")
    scene.houses(0.74, 0.26, "7c3f56", "ffcf6a", 21)
    scene.hill(0.3, 0.02, "b5652f", 0.1)
    for row in range(5):
        y = 0.73 + row * 0.06
        scene.shape([(-0.01, y), (1.01, y - 0.02), (1.01, y - 0.006 + row * 0.002), (-0.01, y + 0.016 + row * 0.003)], "97502a")
    scene.prop(props.scarecrow, (0.53, 0.985), 0.93, (-10, 4, 3))
    scene.prop(props.pumpkin_in(props.top_hat), (0.17, 0.95), 0.25)
    scene.prop(props.pumpkin_in(props.woolly_hat), (0.87, 0.93), 0.25, (14, 10, 0))
    scene.prop(props.pumpkin_in(props.straw_hat), (0.7, 0.99), 0.19, (10, 14, 0))


SEASONS = {"winter": (winter, "1c2252", "34407e", "7d8fc9"), "spring": (spring, "7cb8e0", "b8dcf0", "ffe0d0"),
           "summer": (summer, "f7a83e", "fbc965", "ffe9a0"), "autumn": (autumn, "5b3a72", "c8605a", "ffb75e")}


def save_all(nodes_of, folder):
    def render(drawing, view, size):
        return icon.render(nodes_of("Prop", drawing), view, size)

    people = take_people()
    for season, (paint, *sky) in SEASONS.items():
        scene = Scene(render, *sky)
        paint(scene, people)
        scene.save(folder / f"golden_pass_{season}.png")
