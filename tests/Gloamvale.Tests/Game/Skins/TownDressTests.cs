using System.Text.Json.Nodes;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Tests.Game.Skins;

public sealed class TownDressTests
{
    /// <summary>A mesh is repainted in place, so another quarter would change its colours too.</summary>
    [Fact]
    public void NoMeshOfTheTownIsSharedByTwoSlots()
    {
        using var test = new TestRuntime();
        var shared =
            from key in Level1Scene.Models
            from node in test.Runtime.Content.Require<Model>(key).Nodes
            where node.Mesh is not null
            group node by node.Mesh into users
            let slots = users.Select(node => (node.Extras.Text("quarter"), node.Extras.Text("category"), node.Extras.Flag("moving"))).Distinct()
            where slots.Count() > 1
            select users.First().Name;
        Assert.Empty(shared);
    }

    /// <summary>A café of one wall, and a bundle that has less than it should.</summary>
    [Theory]
    [InlineData(CategoryId.Building, "0000ff", "CsWinter-CafeBuilding")]
    [InlineData(CategoryId.Territory, "ffffff", "CsDefault-CafeTerritory")]
    [InlineData(CategoryId.Decor, "ffffff", null)]
    public void WhatIsMissingOrBrokenCostsOnlyItself(CategoryId category, string paint, string? element)
    {
        using var game = new TestGame();
        var wall = Shapes.Box(Vector3.One);
        game.Runtime.Content.Add(CityElement.ModelOf(BundleId.Winter), () => new Model("Winter",
            [new ModelNode("CsWinter-CafeBuilding") { Extras = Extras("""{"planks":"0000ff"}""") }, new ModelNode("CsWinter-CafeDecor")], []));
        game.Runtime.Content.AddTemplate("CsWinter-CafeDecor", _ => throw new InvalidDataException("torn"));
        var town = game.Get<CitySkinDataHolder>();
        town.Data.Add(new() { quarterId = (QuarterId)1234, categories = [new() { categoryId = CategoryId.Building }] });
        town.Data.Set(QuarterId.Cafe, category, BundleId.Winter);

        game.Load("Town", scene =>
        {
            var node = new ModelNode("Vis_Wall")
            {
                Mesh = wall,
                Materials = [new Material { Name = "Planks" }],
                Extras = Extras($$"""{"quarter":"Cafe","category":"{{category}}"}"""),
            };
            scene.Container.BindInstance(new LevelModel(scene.Add("Level"), new Model("Level", [node], [])));
            scene.Container.Install(new CitySkinInstaller(isLevel: true));
        });
        game.Test.Until(() => town.IsLoaded);

        Assert.All(wall.Vertices, vertex => Assert.Equal(Color.Hex(Convert.ToUInt32(paint, 16)), vertex.Paint));
        var elements = game.Runtime.Scenes.Active.GetAll<CityElement>().Select(each => each.Object.Name).ToList();
        Assert.Equal(element is null ? 32 : 33, elements.Count);
        Assert.True(element is null || elements.Contains(element));
        Assert.Equal(element is null ? 1 : 0, game.Test.TakeExceptions().Count);

        static Extras Extras(string json) => new(JsonNode.Parse(json));
    }
}
