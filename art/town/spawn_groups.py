"""Where the things of each spawn group appear, in the town and in the house: Pt_<group>_01 and so on, in the group's order.

The groups of the police-camera, bug and lever games are made with their rooms.
"""
from house.plan import CELLAR, SECOND, SEWER, THIRD

from .plan import PLATEAU as UP

# The harder the mode, the deeper its keys lie. None lies behind its own lock.
KEYS = "GateKey", "SilverKey", "CardBlue", "ElectronicCard", "GoldKey", "CardGold"
KEY_PLACES = {
    "Ghost": [(-1.4, 0.75, -35.9), (-3, 0, -3), (0.9, 0, 10), (12, CELLAR, 6), (7, SECOND, 12.5), (5, SECOND, 2)],
    "Normal": [(30.2, 0, -18.5), (-11, 0, 20.5), (5, SECOND, 2), (4.3, 0, 11), (6, CELLAR, 11), (1, THIRD, 4)],
    "Hard": [(45, 0, -33), (-11.5, SECOND, 7), (2, THIRD, 11), (-5, SECOND, 13), (9, SECOND, 18), (6, CELLAR, 11)],
    "Insane": [(-12.5, 0, 18), (8, THIRD, 4), (9, SECOND, 18), (-3.9, THIRD, 11.9), (6, CELLAR, 11), (-7.5, CELLAR, 9)],
}
# The best loot of the town lies in the scrapyard.
WEAPON_PLACES = [(49, 0, -31.8), (44.5, 0, -28)]

GROUPS = {
    "Main": [(-38, 0, -30, 90), (-1, UP, 36, 90), (-6, 0, -9), (14, 0, 8), (-32.6, 0, -42.5)],
    "GhostNeighborQuest": [(5.6, 0.8, 3.9)], "NormalNeighborQuest": [(-9.2, 0.8, 2.45)],
    "HardNeighborQuest": [(8.2, SECOND + 0.8, 11.9)], "InsaneNeighborQuest": [(8, SECOND, 20.2)],
    "TutorialAppleQuest": [(0.5, 0, -35), (-2.5, 0, -32.5)], "TutorialKeyQuest": [(-2, 0, -19)],
    "TutorialProps": [(-4.5, 0, -22), (-6, 0, -13)],
    "GiftBox": [(-11, 0, -30), (20, 0, -26), (29.5, 0, 6), (8, UP, 44), (-31, 0, 16)],
    "PeterChain1Quest1": [(-36, 0, -27)], "PeterChain1Quest2": [(-32, 0, -43)], "PeterChain1Quest3": [(-36.5, 0, -39.5)],
    "PeterChain1Quest3Permanent": [(-37, 0, -33)], "PeterChain1QuestKey": [(-40.5, 0, -31.5)],
    "AgathaQuest1": [(-5, UP, 39)], "AgathaQuest1Key": [(16.5, 0, 15)], "AgathaQuest1WorldItem": [(-4.4, THIRD, 12.4)],
    "AgathaQuest1Platform": [(0, UP, 31.5)], "AgathaQuest2": [(1.5, UP, 41)],
    "AppleGunWashingCar": [(46.5, 0, -44.5)], "VenusTrapQuest": [(-12.8, 0, 20.5)], "MaryQuest": [(-48, 0, 30), (-26, SEWER, 41)],
    "BrancyQuest1": [(17.5, 0, -39.5)], "BrancyQuest2": [(-40, 0, -38), (44, 0, -28), (36, 0, 36), (-45, 0, 43)],
    "BrancyQuest2Console": [(19.2, 0.75, -39.8, 270)], "BrancyQuest2VrHeadSet": [(19.2, 0.75, -39.2, 270)],
    "BrancyQuest2Tv": [(19.2, 0.75, -38.6, 270)], "BrancyQuest3": [(17.5, 0, -36.5)],
    "MiniDendroidCheckPoints": [(x, 0, -48, 90) for x in (-16, -4, 8)],
    "MiniDendroidPatrol": [(-29, 0, -13), (-29, 0, 20), (-45, 0, 19), (-45, 0, -12)],
    "MiniDendroidGun": [(-38, 1.5, -19)],
    "MiniDendroidWaves": [(x, 0, z, 180) for x, z in ((-49, -4), (-44, 8), (-38, 14), (-32, 6), (-28, -5), (-36, -2))],
    "MinigameRobocatGun": [(-7, 7, 41.5)], "MinigameRobocatTarget": [(-7, UP, 44.5)],
    "MinigameRobocatWavesRanged": [(x, UP, z, 180) for x, z in ((-15, 54), (-9, 57), (-3, 56), (3, 54))],
    "MinigameRobocatWavesMelee": [(x, UP, z, 180) for x, z in ((9, 50), (14, 55), (-16, 48))],
    "MinigameRobocatPatrol": [(-12, UP, 49), (-12, UP, 58), (12, UP, 58), (12, UP, 48)],
}


def build(m):
    for mode, places in KEY_PLACES.items():
        for key, place in zip(KEYS, places):
            m.points(mode, [place], item=key)
        m.points(mode, WEAPON_PLACES)
    for group, places in GROUPS.items():
        m.points(group, places)
