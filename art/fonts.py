"""Cuts the fonts for scripts that the packaged font lacks: python3 art/fonts.py, again when translations have changed.

They come from Debian's packages fonts-noto-core and fonts-noto-cjk, and keep what the texts need and the letters of every day. Needs
python3-fonttools.
"""
import json
from pathlib import Path

from fontTools import subset

PROJECT = Path(__file__).parents[1]
TEXTS = PROJECT / "content/Texts"
FONTS = PROJECT / "content/Fonts"
NOTO = Path("/usr/share/fonts")

COMMON = "".join(map(chr, range(0x20, 0x7F))) + "«»„“”‘’–—…·×°"


def block(*ranges):
    return "".join(chr(code) for first, last in ranges for code in range(first, last + 1))


def grid(codec, rows):
    """The characters of some rows of an East Asian standard, in which the common ones come first."""
    cells = (bytes((row + 0xA0, cell + 0xA0)).decode(codec, "ignore") for row in rows for cell in range(1, 95))
    return "".join(cells)


# Key: the language's folder, the packaged file, the face's number in it, and the letters of every day.
SCRIPTS = {
    "ar_main": ("ar", "truetype/noto/NotoSansArabic-Bold.ttf", 0, block((0x600, 0x6FF))),
    "fa_main": ("fa", "truetype/noto/NotoSansArabic-Bold.ttf", 0, block((0x600, 0x6FF))),
    "th_main": ("th", "truetype/noto/NotoSansThai-Bold.ttf", 0, block((0xE00, 0xE5B))),
    "ka_main": ("ka", "truetype/noto/NotoSansGeorgian-Bold.ttf", 0, block((0x10A0, 0x10FF))),
    "el_main": ("el", "truetype/noto/NotoSans-Bold.ttf", 0, block((0x370, 0x3FF))),
    "vi_main": ("vi", "truetype/noto/NotoSans-Bold.ttf", 0, block((0xC0, 0x1B0), (0x1EA0, 0x1EF9))),
    "ja_main": ("ja", "opentype/noto/NotoSansCJK-Bold.ttc", 0, grid("euc_jp", range(1, 48))),
    "ko_main": ("ko", "opentype/noto/NotoSansCJK-Bold.ttc", 1, grid("euc_kr", range(1, 41))),
    "cn_main": ("zh-CN", "opentype/noto/NotoSansCJK-Bold.ttc", 2, grid("gb2312", range(1, 56))),
}


# In the list of languages each is written in its own script, whatever language is current.
NAMES = {
    "names_ar": ("العربية فارسی", "truetype/noto/NotoSansArabic-Bold.ttf", 0),
    "names_cjk": ("中文 日本語 한국어", "opentype/noto/NotoSansCJK-Bold.ttc", 0),
    "names_ka": ("ქართული", "truetype/noto/NotoSansGeorgian-Bold.ttf", 0),
    "names_th": ("ไทย", "truetype/noto/NotoSansThai-Bold.ttf", 0),
}


def letters_of(language):
    texts = (json.loads(table.read_text("utf-8")).values() for table in (TEXTS / language).glob("*.json"))
    return "".join(text for table in texts for text in table)


def cut(name, letters, source, face):
    options = subset.Options(font_number=face, layout_features=["*"], hinting=False, desubroutinize=False, notdef_outline=True)
    font = subset.load_font(NOTO / source, options)
    cutter = subset.Subsetter(options)
    cutter.populate(text=letters)
    cutter.subset(font)
    target = FONTS / (name + (".otf" if "CFF " in font else ".ttf"))
    subset.save_font(font, target, options)
    print(f"{target.name}: {target.stat().st_size // 1024} KB")


FONTS.mkdir(exist_ok=True)
for name, (language, source, face, everyday) in SCRIPTS.items():
    cut(name, COMMON + everyday + letters_of(language), source, face)
for name, (letters, source, face) in NAMES.items():
    cut(name, letters, source, face)
