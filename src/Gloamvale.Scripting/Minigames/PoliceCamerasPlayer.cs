using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Scans one glyph after the other from the first camera of its room, and sits out whatever the neighbour does.</summary>
public sealed class PoliceCamerasPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) =>
        runtime.Find<CamerasMiniGameDataHolder>() is { State.State: GameStateDto.GameState.InProgress };

    public IEnumerable Play(Solver player)
    {
        var (runtime, run) = (player.Runtime, player.Runtime.Need<CamerasMiniGameDataHolder>());
        if (runtime.Need<IWindowHandler>().HasModalWindows())
            return player.Press(Key.Escape);
        if (runtime.Need<PoliceCamerasGlyphSpawner>().SpawnedGlyphs?.FirstOrDefault(run.IsPending) is not { } glyph
            || runtime.Need<PoliceCameraSpawner>().Camera is not { } view)
            return player.Wait(0.1f);

        var cameras = runtime.Need<PoliceCamerasMiniGameData>().Cameras;
        if (cameras[run.CameraIndex] != cameras.First(camera => camera.Room == glyph.additionalData.room))
            return player.Press(Key.E);
        if (run.IsModeShock)
            return player.Press(Key.MouseRight);

        var miss = Rotations.ToAngles(Rotations.Looking(glyph.Object.Position - view.Object.Position)) - view.Object.Angles;
        runtime.Input.FeedMovement(new Vector2(Rotations.Signed(miss.Y), Rotations.Signed(miss.X)) / PoliceCameraHandler.DegreesPerPixel);
        return player.Wait(0.1f);
    }
}
