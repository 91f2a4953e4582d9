/*
 * Plays one fixed course from the start screen through the three levels and back to the menu, cut
 * into named stretches. Play draws and times a frame for each step of a stretch and hands it to
 * LongFrames, which keeps the longest. Judge compares these with their limits only at the end, so
 * a slow stretch doesn't stop the run. The order matters: what one stretch has loaded or compiled
 * is no longer new in a later one.
 */
using System.Collections;
using Gloamvale.Benchmarks.Chase;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Piloting;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Frames;

/// <summary>
/// The longest frames of a first evening, where everything happens for the first time: the menu, a film, the windows, every weapon,
/// a toast, a catch, and the loading of each level. The driver has no shaders in its cache, so that it compiles them all.
/// </summary>
public sealed class RoadBenchmark : OwnProcessBenchmark
{
    private const float LongestStep = 0.1f;

    /// <summary>
    /// Ends at the loading screen's text and leaves the click on it to Uncover, which opens the
    /// next stretch.
    /// </summary>
    private const string NewGame = """
        click "Play"
        click "DIFFICULTY_Normal"
        click "DIFFICULTY_NEW_GAME"
        until text "LOADING_CONTINUE"
        """;

    public override string Name => "road";

    protected override bool IsFirstRun => true;

    protected override bool Measure(string[] arguments)
    {
        using var bench = new Bench();
        var (runtime, frames) = (bench.Runtime, new LongFrames());
        Console.WriteLine("A first evening:");
        Play("at the start", runtime.StartToMenu());
        Play("in the menu", runtime.Script(NewGame));
        Play("in the first film", runtime.Uncover().Then(() => runtime.Script("wait 1\nuntil ready 120")));
        Play("on the first walk", runtime.Script("look 300 0\npress W 2\npress Space\nwait 1"));

        Enter(Scenes.Level1);
        foreach (var key in new[] { Key.Tab, Key.J, Key.B, Key.O })
            Play($"in the window of {key}", runtime.FramesOfPress(key).Then(() => runtime.FramesFor(1)).Then(Settle));

        // Otherwise a catch could interrupt the trial of the weapons. This holds only for the
        // enemies of the level as loaded now.
        runtime.Scenes.Active.GetAll<BaseAI>().ForEach(enemy => enemy.SetIgnorePlayer(true));
        var (neighbor, pilot) = (runtime.Scenes.Active.GetAll<Neighbor>()[0], Pilot.Of(runtime));
        var armoury = new Armoury(runtime.Scenes.Active, pilot);
        foreach (var kind in Armoury.Everything)
        {
            Play($"taking {kind}", armoury.Take(kind));
            // Done anew for each kind, as the taking and using before it may have moved the player
            // or the neighbor.
            Confront(neighbor, metres: 3);
            Play($"using {kind}", armoury.Use(neighbor).Then(Settle));
        }

        Play("at a toast", ScriptFrames.Once(() => runtime.Need<IWindowHandler>().OpenWindow(WindowType.PopupText, "A toast"))
            .Then(() => runtime.FramesFor(1)));
        // Loading the level again brings enemies that haven't been told to ignore the player, so
        // that the catch can happen. The neighbor must be looked up again for the same reason.
        Enter(Scenes.Level1);
        neighbor = runtime.Scenes.Active.GetAll<Neighbor>()[0];
        Confront(neighbor, metres: 1);
        Play("at a catch", runtime.Script("until window PopupReborn\nwait 1").Then(Settle));

        Enter(Scenes.Level2);
        Enter(Scenes.Level3);
        Play("on the way to the menu", runtime.LoadBehindCover(Scenes.MenuScene).Then(runtime.Uncover).Then(() => runtime.FramesFor(1)));
        return frames.Judge();

        void Enter(string level)
        {
            // The scene is requested while this argument is evaluated, before the first timed
            // frame.
            Play($"on the way to {level}", runtime.LoadBehindCover(level));
            Play($"coming to {level}", runtime.Uncover().Then(() => runtime.FramesFor(2)));
            if (level == Scenes.Level1)
                Play($"coming to {level}", Settle());
        }

        IEnumerable Settle() => new Solver(runtime).Settle();

        void Play(string stretch, IEnumerable moves)
        {
            foreach (var wanted in moves)
            {
                // Loading goes by the clock on the wall. In play long steps save time, except where the pilot asks for a short one.
                var seconds = Math.Min(wanted as float? ?? LongestStep, LongestStep);
                // Only the frame is timed, not the work of the moves between frames. A wanted step
                // of 0.02 is kept, while 0.5 or none at all becomes 0.1.
                var milliseconds = Bench.Milliseconds(runtime.IsCovered ? () => bench.Loop.Frame() : () => bench.Frame(seconds));
                // The cover is looked for again after the frame, so a frame that opens or closes
                // it is judged by the state it leaves behind.
                frames.Add(stretch, runtime.IsCovered, milliseconds);
            }
        }
    }

    /// <summary>
    /// Puts the player in front of the enemy, face to face: if the enemy is turned to 90 degrees,
    /// the player gets 270.
    /// </summary>
    private static void Confront(BaseAI enemy, float metres) => enemy.Runtime.Scenes.Active.GetAll<IPlaceable>()[0]
        .Place(enemy.Object.Position + enemy.Object.Forward * metres, enemy.Object.Angles.Y + 180, 0);
}
