/*
 * Plays the police cameras in small steps. Play looks at the present state and returns the frames
 * of one step: close a window, wait, change camera, leave shock mode or scan. When they end, play
 * is begun again and the next step is chosen from the new state.
 */
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Scripting.Minigames;

/// <summary>Scans one glyph after the other from the first camera of its room, and sits out whatever the neighbour does.</summary>
public sealed class PoliceCamerasPlayer : IMinigamePlayer
{
    public bool IsRunning(Runtime runtime) =>
        runtime.Find<CamerasMiniGameDataHolder>() is { State.State: GameStateDto.GameState.InProgress };

    public IEnumerable Play(Hands hands)
    {
        var (runtime, run) = (hands.Runtime, hands.Runtime.Need<CamerasMiniGameDataHolder>());
        if (runtime.Need<IWindowHandler>().HasModalWindows())
            return hands.Press(Key.Escape, Key.PadSouth);
        if (runtime.Need<PoliceCamerasGlyphSpawner>().SpawnedGlyphs?.FirstOrDefault(run.IsPending) is not { } glyph
            || runtime.Need<PoliceCameraSpawner>().Camera is not { } view)
            return hands.Wait(0.1f);

        var cameras = runtime.Need<PoliceCamerasMiniGameData>().Cameras;
        // One press is made, and the next call compares again, so several cameras are passed one
        // by one until the room's first is shown.
        if (cameras[run.CameraIndex] != cameras.First(camera => camera.Room == glyph.additionalData.room))
            return hands.Press(Key.E, Key.PadRightShoulder);
        return run.IsModeShock ? hands.Press(Key.MouseRight, Key.PadNorth) : Scan();

        IEnumerable Scan()
        {
            // The glyph stays the same until it is no longer pending, whatever else is spawned
            // meanwhile.
            while (run.IsPending(glyph))
            {
                var turn = Hands.TurnTo(glyph.Object.Position - view.Object.Position, view.Object.Angles);
                hands.Aim(turn, PoliceCameraHandler.DegreesPerPixel);
                yield return Clock.FixedStep;
            }

            // On the pad, Aim leaves the stick tilted, and this centres it before the next step.
            hands.LetGo();
        }
    }
}
