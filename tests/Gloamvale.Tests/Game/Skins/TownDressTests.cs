/*
 * Tests what dressing does to the scene: elements are spawned for the slots, meshes are repainted
 * in place, and snow falls or lies where a look asks for it. One test walks through the real first
 * level under a thousand random changes, and another inspects that level's models. The rest build
 * a small town with LoadCafe, whose single wall belongs to the café, after they have replaced the
 * winter model by one of their own and made their choice.
 */
using System.Text.Json.Nodes;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Boot.Menu;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Skins.City;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Skins;

public sealed class TownDressTests
{
    /// <summary>
    /// None is among them on purpose: a slot without a bundle still wears its default element, as
    /// KeyOf expects.
    /// </summary>
    private static readonly BundleId[] Bundles = [BundleId.None, BundleId.Default, BundleId.Winter, BundleId.Gingerbread];

    /// <summary>
    /// Counts the changes made so far; Change stops at exactly 1000, which the test waits for.
    /// </summary>
    private int _changes;
    /// <summary>
    /// Counts those changes that came while the town was not yet loaded.
    /// </summary>
    private int _earlyChanges;

    [Fact]
    public void AThousandChangesByChanceLeaveEachSlotItsLastWishAndTheTownAsItWas()
    {
        List<Color> before = [];
        using var level = new WalkedLevel(prepare: game =>
        {
            // The colours must be read here, before any look is put on, because dressing
            // overwrites them in the loaded models.
            before = PaintsOf(game.Runtime);
            var town = game.Get<CitySkinDataHolder>();
            town.Data.Set(QuarterId.Cafe, CategoryId.Building, BundleId.Winter);

            // The changes begin with the scene's first frame, so that many come while the town is dressed for the first time.
            game.Runtime.Scenes.ActiveChanged += _ => Change(game, town).Forget(game.Runtime.Log);
        });
        var (game, town) = (level.Game, level.Game.Get<CitySkinDataHolder>());
        // The last change alone is not enough, since the looks it asked for may still be on their
        // way.
        game.Test.Until(() => _changes == 1000 && game.Get<CitySkinSpawnHandler>().IsDressed);

        // Shows that the run covered both cases: at least 10 changes fell into the first dressing
        // and at least 100 came after it.
        Assert.InRange(_earlyChanges, 10, 900);
        var worn = game.Runtime.Scenes.Active.GetAll<CityElement>().Select(element => element.Object.Name);
        // Both sides are sorted because the order of spawning does not matter. An element that is
        // missing, left over or spawned twice makes the lists differ.
        Assert.Equal(town.Data.Slots.Select(slot => KeyOf(town, slot)).Order(), worn.Order());
        // Elements may carry triggers but no solid colliders, which could block the way through
        // the level.
        Assert.All(game.Runtime.Scenes.Active.GetAll<CityElement>(), element =>
            Assert.DoesNotContain(element.Object.GetAllInChildren<Collider>(), collider => !collider.IsTrigger));
        // Without this check the comparison at the end would also pass if nothing had ever been
        // painted.
        Assert.NotEqual(before, PaintsOf(game.Runtime));

        // The scene is left in the middle of a change.
        town.Data.Set(QuarterId.Bank, CategoryId.Building, BundleId.Winter);
        town.Data.Set(QuarterId.Bank, CategoryId.Building, BundleId.Gingerbread);
        // The models stay loaded after their scene has gone, so leaving it must restore their
        // colours even with a change under way.
        game.Load("Elsewhere");
        game.Test.Run(1);
        Assert.Equal(before, PaintsOf(game.Runtime));
    }

    /// <summary>A mesh is repainted in place, so another quarter would change its colours too.</summary>
    [Fact]
    public void NoMeshOfTheTownIsSharedByTwoSlots()
    {
        using var test = new TestRuntime();
        // A slot here is quarter, category and the moving flag together. Two nodes of the café's
        // building may share a mesh, as they give one distinct slot; one node of the café and one
        // of the bank may not.
        var shared =
            from key in Level1Scene.Models
            from node in test.Runtime.Content.Require<Model>(key).Nodes
            where node.Mesh is not null
            group node by node.Mesh into users
            let slots = users.Select(node => (node.Extras.Text("quarter"), node.Extras.Text("category"), node.Extras.Flag("moving")))
                .Distinct()
            where slots.Count() > 1
            select users.First().Name;
        Assert.Empty(shared);
    }

    /// <summary>The town has only one wall of a café, and the bundle lacks parts.</summary>
    [Theory]
    [InlineData(CategoryId.Building, "0000ff", "CsWinter-CafeBuilding")]
    [InlineData(CategoryId.Territory, "ffffff", "CsDefault-CafeTerritory")]
    [InlineData(CategoryId.Decor, "ffffff", null)]
    public void AMissingOrBrokenPartOfALookLeavesTheOthersAsTheyAre(CategoryId category, string paint, string? element)
    {
        using var game = new TestGame();
        var wall = Shapes.Box(Vector3.One);
        // The building has a node and a colour for planks, the decor has a node whose template
        // fails, and the territory has no node at all. The three rows of the theory meet these
        // cases in turn.
        game.Runtime.Content.Add(CityElement.ModelOf(BundleId.Winter), () => new Model("Winter",
            [new ModelNode("CsWinter-CafeBuilding") { Extras = Extras("""{"planks":"0000ff"}""") }, new ModelNode("CsWinter-CafeDecor")],
            []));
        game.Runtime.Content.AddTemplate("CsWinter-CafeDecor", _ => throw new InvalidDataException("torn"));
        var town = game.Get<CitySkinDataHolder>();
        // No part of the town belongs to quarter 1234. Its slot comes on top of the usual 33, yet
        // it must add neither an element nor an exception.
        town.Data.Add(new() { quarterId = (QuarterId)1234, categories = [new() { categoryId = CategoryId.Building }] });
        town.Data.Set(QuarterId.Cafe, category, BundleId.Winter);

        LoadCafe(game, wall, category);

        Assert.All(wall.Vertices, vertex => Assert.Equal(Color.Hex(Convert.ToUInt32(paint, 16)), vertex.Paint));
        var elements = game.Runtime.Scenes.Active.GetAll<CityElement>().Select(each => each.Object.Name).ToList();
        // A missing node falls back to the default element, so 33 remain. A template that throws
        // leaves its own slot empty, which gives 32 and one exception.
        Assert.Equal(element is null ? 32 : 33, elements.Count);
        Assert.True(element is null || elements.Contains(element));
        Assert.Equal(element is null ? 1 : 0, game.Test.TakeExceptions().Count);
    }

    [Theory]
    [InlineData(13, true)]
    [InlineData(45, false)]
    public void ItSnowsOnlyOverAQuarterInItsWinterLookAndOnlyNearBy(float viewer, bool isSeen)
    {
        using var game = new TestGame();
        game.Runtime.Content.Add(CityElement.ModelOf(BundleId.Winter), () => new Model(
            "Winter", [new ModelNode("CsWinter-CafeTerritory") { Extras = Extras("""{"snow":1}""") }], []));
        game.Get<CitySkinDataHolder>().Data.Set(QuarterId.Cafe, CategoryId.Territory, BundleId.Winter);
        LoadCafe(game, Shapes.Box(new Vector3(20, 1, 20)), CategoryId.Territory);
        // The ground is 20 wide and ends near X = 10, so a viewer at 13 stands just outside it and
        // one at 45 far away.
        game.Runtime.CreateObject("Eye", new Vector3(viewer, 1.6f, 0)).Add<Camera>();
        game.Test.Run(5);

        // The emitter exists in both rows; distance changes the number of flakes, not whether
        // there is an emitter.
        var flakes = Assert.Single(game.Runtime.Scenes.Active.GetAll<ParticleEmitter>());
        Assert.Equal(isSeen, flakes.Count > 100);
        // The flakes must keep to the quarter and not follow the viewer, who stands at 13.
        Assert.True(!isSeen || flakes.Bounds.Max.X < 11.5f);
    }

    [Fact]
    public void SnowLiesOnARoofAndNotBelowIt()
    {
        using var game = new TestGame();
        game.Runtime.Content.Add(CityElement.ModelOf(BundleId.Winter), () => new Model(
            "Winter", [new ModelNode("CsWinter-CafeBuilding") { Extras = Extras("""{"cover":"0000ff","planks":"00ff00"}""") }], []));
        game.Get<CitySkinDataHolder>().Data.Set(QuarterId.Cafe, CategoryId.Building, BundleId.Winter);
        // Two squares, a floor at height 0 reaching 2 to each side and a roof at height 3 reaching
        // 3. Both have normals that point up, so the direction of a face cannot tell them apart;
        // only the roof above the floor does.
        Vertex[] corners =
        [
            .. from floor in new[] { (Height: 0, Size: 2), (Height: 3, Size: 3) }
               from side in new[] { (X: -1, Z: -1), (X: -1, Z: 1), (X: 1, Z: 1), (X: 1, Z: -1) }
               select new Vertex(new Vector3(side.X * floor.Size, floor.Height, side.Z * floor.Size), Vector3.UnitY, default),
        ];
        var bandstand = new Mesh(corners, [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7]);
        LoadCafe(game, bandstand, CategoryId.Building);

        // A height of 1 parts the two squares: the roof gets the cover colour 0000ff, the floor
        // the 00ff00 of its planks.
        Assert.All(bandstand.Vertices, corner => Assert.Equal(Color.Hex(corner.Position.Y > 1 ? 0x0000FFu : 0x00FF00), corner.Paint));
    }

    private static Extras Extras(string json) => new(JsonNode.Parse(json));

    /// <summary>
    /// The choice must be made before this call, so that the first dressing already uses it. It
    /// returns once the looks are loaded.
    /// </summary>
    private static void LoadCafe(TestGame game, Mesh mesh, CategoryId category)
    {
        game.Load("Town", scene =>
        {
            AddWall(scene, mesh, QuarterId.Cafe, category);
            scene.Container.Install(new CitySkinInstaller(isLevel: true));
        });
        game.Test.Until(() => game.Get<CitySkinDataHolder>().IsLoaded);
    }

    /// <summary>
    /// The extras tie the wall to its slot, and the material's name is what a look's planks colour
    /// is meant for.
    /// </summary>
    private static void AddWall(Scene scene, Mesh mesh, QuarterId quarter, CategoryId category)
    {
        var node = new ModelNode("Vis_Wall")
        {
            Mesh = mesh,
            Materials = [new Material { Name = "Planks" }],
            Extras = Extras($$"""{"quarter":"{{quarter}}","category":"{{category}}"}"""),
        };
        scene.Container.BindInstance(new LevelModel(scene.Add("Level"), new Model("Level", [node], [])));
    }

    /// <summary>
    /// Makes bursts of 0 to 39 changes with pauses of 0 to 3 frames between them, so that new
    /// wishes arrive before, during and after the loading of older ones. The seed is fixed, so the
    /// draws are the same in each run.
    /// </summary>
    private async Task Change(TestGame game, CitySkinDataHolder town)
    {
        var chance = new Random(7);
        while (_changes < 1000)
        {
            // The limit is checked here too, as a burst could otherwise run past 1000 and the test
            // would wait for a count that never comes back.
            for (var burst = chance.Next(40); burst > 0 && _changes < 1000; burst--, _changes++)
            {
                var (quarter, category) = town.Data.Slots.ElementAt(chance.Next(33));
                town.Data.Set(quarter, category, Bundles[chance.Next(Bundles.Length)]);
                _earlyChanges += town.IsLoaded ? 0 : 1;
            }
            await game.Runtime.Scheduler.Frames(chance.Next(4));
        }
    }

    /// <summary>
    /// Gives the name of the element that a slot should wear. With None the café's building gives
    /// CsDefault-CafeBuilding, just as with Default.
    /// </summary>
    private static string KeyOf(CitySkinDataHolder town, (QuarterId Quarter, CategoryId Category) slot) =>
        town.Data.BundleOf(slot.Quarter, slot.Category) is var bundle && bundle == BundleId.None
            ? IdParser.SpriteName(slot.Quarter, slot.Category, BundleId.Default)
            : IdParser.SpriteName(slot.Quarter, slot.Category, bundle);

    /// <summary>
    /// Lists the colours in the fixed order of models, nodes and vertices, so two lists taken at
    /// different times can be compared entry by entry.
    /// </summary>
    private static List<Color> PaintsOf(Runtime runtime) =>
    [
        .. from key in Level1Scene.Models
           from node in runtime.Content.Require<Model>(key).Nodes
           where node.Mesh is not null
           from vertex in node.Mesh!.Vertices
           select vertex.Paint,
    ];
}
