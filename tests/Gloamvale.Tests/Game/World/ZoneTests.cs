/*
 * Compares three ways of noticing the player in one trigger: PlayerZone, ColliderHandler and
 * MultiTriggerZone. Each writes "+" for coming and "-" for going into its own text of a shared
 * diary, and the three texts must agree after every step. A fourth component, CollisionProvider,
 * is asked at the end whether it still contains him.
 */
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.World.Triggers;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.World;

public sealed class ZoneTests
{
    /// <summary>
    /// The second text is the news while his fate lasts, the third the news once he is free again.
    /// Whoever was moved away while switched off has already been reported as gone, so nothing may
    /// follow.
    /// </summary>
    [Theory]
    [InlineData("is stunned", "", "")]
    [InlineData("is in a film", "-", "+")]
    [InlineData("is in a film and then elsewhere", "-", "")]
    [InlineData("is off for a moment", "-+", "")]
    public void EveryZoneKnowsWhetherThePlayerIsInIt(string fate, string then, string afterwards)
    {
        using var game = new TestGame();
        var diary = new Diary();
        CollisionProvider sensor = null!;
        var walker = Walker.OnAFloor(game, scene =>
        {
            var zone = scene.Add("Zone");
            zone.Add(new BoxCollider { Size = new Vector3(4), IsTrigger = true });
            zone.Add<MultiTriggerZone>();
            sensor = zone.Add<CollisionProvider>();
            var (simple, relay) = (zone.Add<PlayerZone>(), zone.Add<ColliderHandler>());
            simple.Entered += () => diary.Simple += "+";
            simple.Left += () => diary.Simple += "-";
            relay.TriggerEnterEvent += _ => diary.Relayed += "+";
            relay.TriggerEventExit += _ => diary.Relayed += "-";
            // The zone's events reach the diary through the container, whereas the other two
            // components are subscribed to directly.
            scene.Container.BindInstance(diary).AndInterfaces();
        });
        var player = walker.Player.Object;
        Expect("+");

        if (fate == "is stunned")
            walker.Player.StopPlayer();
        else
            player.IsActive = false;
        // No frame runs between off and on, yet both must be reported, hence "-+".
        if (fate == "is off for a moment")
            player.IsActive = true;
        game.Test.Run(0.5f);
        Expect(then);

        if (fate == "is in a film and then elsewhere")
            player.Position = new Vector3(9, 0, 9);
        // For those who are active already this changes nothing, so all the fates can share the
        // ending.
        player.IsActive = true;
        walker.Player.UnStopPlayer();
        game.Test.Run(0.5f);
        Expect(afterwards);
        Assert.Equal(fate != "is in a film and then elsewhere", sensor.Contains(player));

        void Expect(string news)
        {
            Assert.Equal((news, news, news), (diary.Simple, diary.Relayed, diary.Counted));
            // Emptied after each look, so that the next one sees only what is new.
            diary.Simple = diary.Relayed = diary.Counted = "";
        }
    }

    private sealed class Diary : IMultiTriggerZoneEnterEvent, IMultiTriggerZoneExitEvent
    {
        public string Simple { get; set; } = "";

        public string Relayed { get; set; } = "";

        public string Counted { get; set; } = "";

        void IEvent<IMultiTriggerZoneEnterEvent, MultiTriggerZone, SceneObject>.OnEvent(MultiTriggerZone zone, SceneObject thing) =>
            Counted += "+";

        void IEvent<IMultiTriggerZoneExitEvent, MultiTriggerZone, SceneObject>.OnEvent(MultiTriggerZone zone, SceneObject thing) =>
            Counted += "-";
    }
}
