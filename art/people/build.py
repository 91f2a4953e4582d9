"""Writes content/Models/People, all of it or the names given: blender -b -P art/people/build.py -- Neighbor PlayerHands"""
import sys
from functools import partial
from pathlib import Path

ART = Path(__file__).resolve().parents[1]
sys.path.insert(0, str(ART))

from people import agatha, alien_cat, brancy, courier, mary, mr_cao, neighbor, neighbor_costumes, peter, player_hands, policeman
from people import bug, dendroid, neighbor_attic, neighbor_feasts, neighbor_wardrobe, policeman_attic, policeman_costumes, policeman_wardrobe
from people import robocat, scorpion, sleuth
from people.export import export

MAKERS = {
    "PlayerHands": player_hands.make,
    "Neighbor": neighbor.make,
    "Policeman": policeman.make,
    "MrCao": mr_cao.make,
    "Peter": peter.make,
    "Agatha": agatha.make,
    "Brancy": brancy.make,
    "Sleuth": sleuth.make,
    "Courier": courier.make,
    "Mary": mary.make,
    "AlienCat": alien_cat.make,
    "Scorpion": lambda: scorpion.make("Scorpion", scorpion.SCRAP),
    "ScorpionIvory": lambda: scorpion.make("ScorpionIvory", scorpion.IVORY),
    "Bug": bug.make,
    **{name: partial(kin.make, name, *looks) for kin in (dendroid, robocat) for name, looks in kin.KINDS.items()},
    "Skins/SKIN_NEIGHBOUR_1_BATH": neighbor_costumes.bath_night,
    "Skins/SKIN_NEIGHBOUR_2_GNOME": neighbor_costumes.garden_gnome,
    "Skins/SKIN_NEIGHBOUR_3_DIVER": neighbor_costumes.deep_sea_diver,
    "Skins/SKIN_POLICEMAN_1_HEDGE": policeman_costumes.undercover_hedge,
    "Skins/SKIN_POLICEMAN_2_SWAN": policeman_costumes.swan_lake_patrol,
    "Skins/SKIN_POLICEMAN_3_MOUNTED": policeman_costumes.mounted_division,
    "Skins/SKIN_NEIGHBOUR_1_CURTAIN": neighbor_attic.well_hidden,
    "Skins/SKIN_NEIGHBOUR_1_LOST": neighbor_attic.lost_property,
    "Skins/SKIN_NEIGHBOUR_2_BEE": neighbor_attic.keeper_of_one_bee,
    "Skins/SKIN_NEIGHBOUR_2_SNOWMAN": neighbor_attic.out_of_season,
    "Skins/SKIN_NEIGHBOUR_3_CUPID": neighbor_feasts.cupid_retired,
    "Skins/SKIN_NEIGHBOUR_3_GHOST": neighbor_feasts.electricity_bill,
    "Skins/SKIN_NEIGHBOUR_CHINESE_3_DRAGON": neighbor_feasts.half_a_dragon,
    "Skins/SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER": neighbor_feasts.lamplighter,
    "Skins/SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR": neighbor_feasts.ox_with_a_cold,
    "Skins/SKIN_POLICEMAN_1_TEAPOT": policeman_attic.tea_break,
    "Skins/SKIN_POLICEMAN_1_ZEBRA": policeman_attic.crossing_duty,
    "Skins/SKIN_POLICEMAN_2_DOUGHNUT": policeman_attic.the_evidence,
    "Skins/SKIN_POLICEMAN_2_LOLLY": policeman_attic.frozen_assets,
    "Skins/SKIN_NEIGHBOUR_1_LAUNDRY": neighbor_wardrobe.laundry_day,
    "Skins/SKIN_NEIGHBOUR_2_SNAIL": neighbor_wardrobe.snail_holiday,
    "Skins/SKIN_NEIGHBOUR_3_ADMIRAL": neighbor_wardrobe.admiral,
    "Skins/SKIN_NEIGHBOUR_3_LEEK": neighbor_wardrobe.master_of_the_leek,
    "Skins/SKIN_NEIGHBOUR_3_PIXELMAN": neighbor_wardrobe.this_way_up,
    "Skins/SKIN_POLICEMAN_2_GRANDAD": policeman_wardrobe.retired_since_tuesday,
    "Skins/SKIN_POLICEMAN_3_LIGHTHOUSE": policeman_wardrobe.secret_lighthouse,
    "Skins/SKIN_POLICEMAN_3_PIXELMAN": policeman_wardrobe.return_to_sender,
}

names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
for name in names or MAKERS:
    export(*MAKERS[name](), ART.parent / "content" / "Models" / "People" / f"{name}.glb")
