/*
 * Compares the models of the cardboard town with those that they replace, read straight from the
 * content without loading a level. Moving parts must agree in place, turn and shut value, and each
 * part with a mesh must have a name that the normal models or the item types provide.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World;

namespace Gloamvale.Tests.Game.Levels;

public sealed class CardTownTests
{
    [Fact]
    public void DoorsAndOtherMovingThingsStandAtTheSamePlacesInTheCardboardTown()
    {
        using var game = new TestGame();
        var town = MovingThings(Level1Scene.Models);
        var card = MovingThings(game.Runtime.Content.Keys<Model>("Models/CardTown/")).ToDictionary(thing => thing.Name);

        // Assert.All passes on an empty list, so without this the test would prove nothing if no
        // part were marked as moving.
        Assert.NotEmpty(town);
        Assert.All(town, thing =>
        {
            var twin = card[thing.Name];
            Assert.Equal(0, Vector3.Distance(thing.Place, twin.Place), 0.01);
            // A quaternion and its negative are the same turn, so the sign is dropped; 1 means
            // equal.
            Assert.Equal(1, MathF.Abs(Quaternion.Dot(thing.Turn, twin.Turn)), 0.001);
            Assert.Equal(thing.Shut, twin.Shut);
        });

        List<(string Name, Vector3 Place, Quaternion Turn, float Shut)> MovingThings(IEnumerable<string> models) =>
            [.. new LevelModel(game.Runtime.CreateObject("Town"), models.Select(key => game.Runtime.Content.Require<Model>(key)))
                .All("Vis_")
                .Where(node => node.Extras.Flag("moving"))
                .Select(node => (node.Name, node.Object.Position, node.Object.Rotation, node.Extras.Number("shut")))];
    }

    [Fact]
    public void EachCardboardPartHasTheNameOfThePartThatItReplaces()
    {
        using var game = new TestGame();
        var content = game.Runtime.Content;
        string[] round =
            [.. PartsOf(Fittings.ModelKey), .. PartsOf(MainRoadProps.ModelKey), .. Enum.GetNames<ItemType>().Select(kind => $"Vis_{kind}")];

        // The allowed names come first. Each cardboard part must be among them, but a name may
        // lack a cardboard part.
        Assert.Subset(round.ToHashSet(), PartsOf("Models/World/CardParts").ToHashSet());

        IEnumerable<string> PartsOf(string key) =>
            content.Require<Model>(key).Nodes.Where(node => node.Mesh is not null).Select(node => node.Name);
    }
}
