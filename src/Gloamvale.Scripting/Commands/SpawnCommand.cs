/*
 * Puts a view from the pool in front of the player. Begin refuses an unknown key before any frame
 * passes, Spawn starts Place and waits for its task, and Place fetches, positions and then
 * initialises the view.
 */
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>spawn KEY</c>: a pooled view appears a step ahead of the player, set up as the level's spawner would.</summary>
public sealed class SpawnCommand : IScriptCommand
{
    private const float Ahead = 1.4f;
    private const float ItemHeight = 0.6f;

    public string Name => "spawn";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var key = line.Word();
        return runtime.Content.Has<Template>(key) ? Spawn(key, runtime) : throw new ScriptException($"there is no template \"{key}\"");
    }

    private static IEnumerable Spawn(string key, Runtime runtime)
    {
        var spawning = Place(key, runtime.Need<PlayerControllerNew>(), runtime.Need<ViewPool>(), runtime.Need<IViewInit>());
        foreach (var frame in runtime.FramesUntil(new(() => spawning.IsCompleted, () => "it is still being made"), seconds: 10))
            yield return frame;

        // Place fails inside its task, whose Exception is an AggregateException; the inner one has
        // the message that is of use to the script.
        if (spawning.Exception?.InnerException is { } error)
            throw new ScriptException(error.Message);
    }

    private static async Task Place(string key, PlayerControllerNew player, ViewPool pool, IViewInit setUp)
    {
        var view = await pool.PopAsync<View>(key, player.Object.Position + player.Object.Forward * Ahead, player.Object.Rotation);
        // Items to pick up are raised by 0.6 and kept clear of walls as seen from the camera;
        // other views stay level with the player's position. Both moves come before
        // InitializeView, which thus finds the view in its final place.
        if (view!.Object.Get<WorldItem>() is not null)
        {
            view.Object.Position += Vector3.UnitY * ItemHeight;
            view.Object.KeepClearOfWalls(player.MainCamera.Object.Position);
        }

        await setUp.InitializeView([view]);
    }
}
