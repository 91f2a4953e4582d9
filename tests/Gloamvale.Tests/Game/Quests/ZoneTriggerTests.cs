using Gloamvale.Game.World.Triggers;
using Gloamvale.Tests.Game.Inventory;

namespace Gloamvale.Tests.Game.Quests;

public sealed class ZoneTriggerTests
{
    [Theory]
    [InlineData("he throws it", 0, 1)]
    [InlineData("he throws it and steps out", 0, 1)]
    [InlineData("he takes something else", 0, 1)]
    [InlineData("he throws it out of the zone", 1.4f, 1)]
    [InlineData("he steps out and throws it", -5, 0)]
    public void AThingThatIsDroppedInAZoneEntersItOnce(string how, float z, int times)
    {
        using var game = new TestGame();
        List<QuestObject> entered = [];
        var he = new Handler(game, scene =>
        {
            var zone = scene.Add("Zone", Vector3.UnitY);
            zone.Add(new BoxCollider { Size = new Vector3(4, 2, 4), IsTrigger = true });
            zone.Add<ZoneTrigger>().OnObjectInZone += entered.Add;
        });
        game.Fill("b0 Pan");
        var box = he.LayOutBox();
        box.Object.Add(new QuestObject(QuestObjectType.Box));
        he.Take(box);
        game.Test.Run(1);
        entered.Clear();

        he.Walker.Place(new Vector3(0, 0, z));
        game.Test.Run(0.3f);
        if (how == "he takes something else")
            game.Test.Await(he.Hands.SwapToItem(game.At("b0"), hideIfSame: false));
        else
            he.Throw(charge: z > 0 ? 0.6f : 0.05f);
        game.Test.Until(() => he.Hands.ItemInHands != box.Object);
        if (how == "he throws it and steps out")
            he.Walker.Place(new Vector3(0, 0, -9));
        game.Test.Run(2);

        Assert.Equal(times, entered.Count);
    }
}
