using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Story.Town;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Flows;
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;
using Gloamvale.Scripting.Commands;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>A level with its real player and his pilot.</summary>
internal sealed class WalkedLevel : IDisposable
{
    /// <param name="isLocked">Whether all is locked, as in a new game. Otherwise only shut doors are in the way.</param>
    public WalkedLevel(bool isLocked = false, string? dataFolder = null, Action<TestGame>? prepare = null, string scene = Scenes.Level1)
    {
        Game = new TestGame(dataFolder);
        Game.Get<GlobalDataHolder>().Data.isTutorialActive = false;
        NoStoryCommand.LeaveOutStory(Game.Runtime);
        prepare?.Invoke(Game);
        Game.Test.Load(scene);
        Walker = new Walker(Game);
        Game.Test.Until(() => Walker.IsGrounded && Game.Get<ProcessController>().IsProcessed);

        // Enemies are switched off, as these tests are about ways.
        Game.Runtime.Scenes.Active.GetAll<BaseAI>().ForEach(enemy => enemy.Object.IsActive = false);
        if (!isLocked)
            ClearTheWays();

        // Posing the arms would take most of the time of a frame that isn't drawn.
        Walker.Player.Animation.ItemAnimator.Enabled = false;
    }

    public TestGame Game { get; }

    public Walker Walker { get; }

    public LevelModel Level => Game.Get<LevelModel>();

    public Vector3 Home => Level["Pt_Default"].Object.Position;

    public T Node<T>(string name) where T : class => Level[name].Object.Require<T>();

    /// <summary>Uses a thing by keys and mouse, and then empties the player's hands.</summary>
    public void Use(SceneObject thing)
    {
        Game.Play(Game.Pilot.Use(thing));
        Game.Test.Run(1.2f);
    }

    /// <summary>Every place that can be reached from the player's door.</summary>
    public List<Place> Survey()
    {
        var map = Game.Pilot.Map;
        map.Refresh();
        return [.. map.Spread(map.PlaceNear(Home)!).Select(step => step.Place)];
    }

    /// <returns>Null when the action has succeeded, otherwise why not.</returns>
    public string? Try(IEnumerable action)
    {
        try
        {
            Game.Play(action);
            return null;
        }
        catch (ScriptException failure)
        {
            return failure.Message;
        }
    }

    public void Dispose() => Game.Dispose();

    private void ClearTheWays()
    {
        var scene = Game.Runtime.Scenes.Active;
        scene.GetAll<DoorNextLevel>().ForEach(exit => exit.Object.Require<DoorBase>().CustomLocked = true);
        scene.GetAll<DoorBase>().FindAll(door => !door.CustomLocked).ForEach(door => door.SetUnlocked());
        scene.GetAll<BrokenGlass>().ForEach(pane => pane.Break());
        scene.GetAll<SecurityDucksHandler>().ForEach(guards => guards.Open());
        Level.Find("Vis_TruckLeverHandle")?.Object.Get<InteractableFlow>()?.State = NeighborLeverTruckLiftController.Down;
        Level.Find("Vis_GarageDoor")?.Object.IsActive = false;

        // The street's shaft and the tunnel are walked as plain passages.
        foreach (var zone in Level.All("Zone_ShaftLift_").Concat(Level.All("Zone_TunnelEntry_")))
            zone.Object.IsActive = false;
        foreach (var current in scene.GetAll<TunnelLeversHandler>().SelectMany(water => water.Blockers))
            current.Objects[0].IsActive = false;

        scene.GetAll<AgathaPlatformBaseView>().ForEach(crane => crane.CompleteLowerPlatform());
        foreach (var dragon in scene.GetAll<SecretQuest>())
        {
            dragon.IsPartsConnected = true;
            dragon.CheckForSecretPart();
            Game.Test.Until(() => !dragon.IsClosed);
        }
    }
}
