"""The player's arms as he sees them, in a knitted jumper. The model's origin is the eye.

The game moves the hands itself. It takes from here the pose in which they hang out of the picture, and the fingers of each grip.
"""
from .figure import Figure
from .posing import keyed, pose
from .skeleton import SIDES, Build

# The skeleton is sunk until the eye lies at the origin. The arms are far too long: held that far off, hands and things stay small.
BUILD = Build(hip_height=-0.9, hip_width=0.2, shoulder_height=-0.36, shoulder_width=0.56, head_height=-0.1,
              arm=0.86, hand=0.16, foot=0.2, ankle_height=-1.5)
JUMPER, RIB, STRIPE, SKIN, PLASTER = "3f8a6a", "2f6b55", "ecc55e", "eeb692", "f6e8cc"

REST = pose(shift=(0, 0, 0), hand=(0.02, 0.45, -0.5), grip=(0, 0, 0.3))
CURLS = dict(none=0.12, small=0.42, pistol=0.86, middle=0.2, big=0.14)


def make():
    figure = Figure("PlayerHands", BUILD)
    figure.hands(SKIN, sides=8)
    for side in SIDES:
        forearm = f"Bip{side}Forearm"
        figure.limb(JUMPER, f"Bip{side}UpperArm", forearm, (0.055, 0.05, 0.03), sides=14)
        figure.cuff(RIB, forearm, 0.89, 0.99, 0.034, sides=14)
        figure.cuff(STRIPE, forearm, 0.8, 0.84, 0.038, sides=14)
    figure.cuff(PLASTER, "BipLFinger1", 0.35, 0.8, 0.012)
    grips = {f"grip_{size}": _still(pose(REST, grip=(0, 0, curl))) for size, curl in CURLS.items()}
    return figure, {"rest": _still(REST), **grips}


def _still(held):
    return 0.1, keyed((0, held), (1, held))
