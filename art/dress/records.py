"""What the looks cost and where they are offered, for content/RemoteConfigs."""
from lib.model import CONTENT

FOLDER = CONTENT / "RemoteConfigs"
PRICES = {"Building": 30, "Territory": 20, "Decor": 15}
WHOLE_BUNDLE = 450
# In the order in which they are offered.
BUNDLES = ("Gingerbread", "Rework", "Colors1", "Circus", "Summer", "Winter", "Chinese", "Ester", "Spring", "Indian")


def write(quarters):
    offered = ", ".join(f'"{bundle}"' for bundle in ("Default", *BUNDLES))
    lines = []
    for quarter in quarters:
        # The neighbour's quarter goes by the house that the player has chosen for him, until he dresses it himself.
        start = "None" if quarter == "Neighbor" else "Default"
        categories = ",\n".join(f'        {{ "categoryId": "{category}", "bundleId": "{start}",\n          "bundleIds": [{offered}] }}'
                                for category in PRICES)
        lines.append(f'    {{\n      "quarterId": "{quarter}",\n      "categories": [\n{categories}\n      ]\n    }}')
    (FOLDER / "CitySkinConfig.json").write_text('{\n  "correctParseMarker": true,\n  "quarters": [\n' + ",\n".join(lines) + "\n  ]\n}\n")
    _write_products(quarters)


def _write_products(quarters):
    """Takes the place of those that an earlier run has added to the catalogue."""
    def product(name, price, payout):
        return f'    {{ "id": "city_skin_{name.lower()}", "saleType": "Apples", "price": {price}, "payouts": [{{ "id": "{payout}" }}] }}'

    path = FOLDER / "ProductCatalogConcreteV2.json"
    catalogue, end = path.read_text().rsplit("\n  ]", 1)
    others = "\n".join(line for line in catalogue.split("\n") if '"id": "city_skin_' not in line)
    products = [product(f"all_{bundle}", WHOLE_BUNDLE, "CitySkinBundle") for bundle in BUNDLES]
    products += [product(f"{quarter}_{category}_{bundle}", price, "CitySkinElement")
                 for bundle in BUNDLES for quarter in quarters for category, price in PRICES.items()]
    path.write_text(",\n".join([others.rstrip(","), *products]) + "\n  ]" + end)
