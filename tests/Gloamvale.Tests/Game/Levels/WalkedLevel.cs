using System.Collections;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Core;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>Level 1 with its real player and his pilot.</summary>
internal sealed class WalkedLevel : IDisposable
{
    public WalkedLevel()
    {
        Game.Test.Load(Scenes.Level1);
        Walker = new Walker(Game);
        Game.Test.Until(() => Walker.IsGrounded);

        // Posing the arms would take most of the time of a frame that isn't drawn.
        Walker.Player.Animation.ItemAnimator.Enabled = false;
    }

    public TestGame Game { get; } = new();

    public Walker Walker { get; }

    public LevelModel Level => Game.Get<LevelModel>();

    public Vector3 Home => Level["Pt_Default"].Object.Position;

    /// <summary>Every place that can be reached from the player's door.</summary>
    public List<Place> Survey()
    {
        var map = Game.Pilot.Map;
        map.Refresh();
        return [.. map.Spread(map.PlaceNear(Home)!).Select(step => step.Place)];
    }

    /// <summary>Null when he did it, else why not.</summary>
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
}
