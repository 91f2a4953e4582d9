/*
 * Takes one mini-game through a series of named states in which a caller can measure it. Of does
 * the preparation and begins the game before it returns, then hands over the iterator that Games
 * holds for it. The iterators with steps of their own are lazy: asking for the next name moves the
 * game on, so the caller has to measure a moment before it asks again. Everything happens in the
 * one runtime of the bench, and later moments build on what earlier ones left.
 */
using Gloamvale.Benchmarks.Frames;
using Gloamvale.Engine.Play;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Minigames.Catapult;
using Gloamvale.Game.Minigames.Jumping;
using Gloamvale.Game.Minigames.Lever;
using Gloamvale.Game.Minigames.PoliceCameras;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Player;
using Gloamvale.Game.Quests;
using Gloamvale.Scripting;
using Gloamvale.Scripting.Solving;
using TaskStatus = Gloamvale.Game.Quests.TaskStatus;

namespace Gloamvale.Benchmarks.Minigames;

/// <summary>Brings a mini-game to its fullest moments, one after the other, in a town whose story has begun.</summary>
internal sealed class Heights(Bench bench)
{
    /// <summary>
    /// A key is also the word that follows "begin" in the script, so it has to be a name the script
    /// knows. A game that is missing here fails in Of, but only after it was begun.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<Heights, IEnumerable<string>>> Games =
        new Dictionary<string, Func<Heights, IEnumerable<string>>>
        {
            ["Lever"] = static heights => heights.Lever(),
            ["MiniGameWiresPeter"] = static _ => ["board"],
            ["Bugs"] = static heights => heights.Shooter(),
            ["Dendroid"] = static heights => heights.Shooter(),
            ["Robocat"] = static heights => heights.Shooter(),
            ["Catapult"] = static heights => heights.Duel(),
            ["PoliceCameras"] = static heights => heights.Cameras(),
            ["JumpingPuzzlePathway1"] = static heights => heights.Course(),
            ["JumpingPuzzlePathway2"] = static heights => heights.Course(),
        };

    private Runtime Runtime => bench.Runtime;

    /// <summary>Names each moment while it lasts.</summary>
    public IEnumerable<string> Of(string game)
    {
        bench.Skip(new Solver(Runtime).Settle(() => Runtime.StatusOf(TaskId.Neighbor_Quest1_Task1) == TaskStatus.Active));
        Play("wait 2");
        bench.Skip(new Solver(Runtime).Settle());
        bench.DrawFirstPictures();
        Prepare();
        Play($"begin {game}\nwait 1");
        return Games[game](this);
    }

    /// <summary>Leaves out the pages of rules, and lets all enemies miss, so that the player lives until they are all there.</summary>
    private void Prepare()
    {
        // Takes the stages from the enum, so a stage added there counts as passed without a change
        // here.
        Runtime.Need<CamerasMiniGameTutorialHolder>().Data.passedStages = [.. Enum.GetValues<TutorialStage>()];
        var records = Runtime.Need<IConfigHolder>().MiniGamesConfig;
        // Goes through the waves by reference, so that the zero lands in the array itself even if
        // a wave is a struct.
        foreach (ref var wave in records.miniDendroid.waveIntervals.AsSpan())
            wave.hitProbability = 0;
        foreach (ref var wave in records.robocat.waveIntervals.AsSpan())
            wave.hitProbability = 0;
    }

    private IEnumerable<string> Lever()
    {
        Play("wait 1\npress Space");
        yield return "safe";
        // Waits for the flag rather than for a fixed time, because the second press has to come
        // while the lever isn't safe.
        bench.Skip(Runtime.FramesUntil(new(() => !Runtime.Need<MinigameLeverDataHolder>().IsLeverSafe, () => "it is never live"), 30));
        Play("press Space");
        yield return "shocked";
    }

    private IEnumerable<string> Shooter()
    {
        // After 25 seconds all waves have come for which there is room.
        Play("wait 25");
        var gun = Runtime.Need<Gunner>().Gun!;
        // The last step may stop short of the limit: from -60 to 60 it would name -60, -35, -10,
        // 15 and 40.
        for (var turn = gun.TurnLimits.Least; turn <= gun.TurnLimits.Most; turn += 25)
        {
            gun.Aim = new Vector2(turn, gun.RestingAim.Y);
            yield return $"turn {turn}";
        }
    }

    private IEnumerable<string> Duel()
    {
        var duel = Runtime.Need<Provider>();
        duel.PlayerData.SetPlayerHealth(duel.PlayerData.PlayerHealth - 1);
        // Gives seven moments, with 0 and 180 both included.
        for (var yaw = 0; yaw <= 180; yaw += 30)
        {
            duel.PlayerData.PlayerRotation = Vector3.UnitY * yaw;
            yield return $"turn {yaw}";
        }
    }

    private IEnumerable<string> Cameras()
    {
        var (run, stuns) = (Runtime.Need<CamerasMiniGameDataHolder>(), Runtime.Need<CamerasMinigameStunHolder>());
        run.IsModeShock = false;
        for (var camera = 0; camera < stuns.Cameras.Count; camera++)
        {
            run.CameraIndex = camera;
            Play("wait 2");
            yield return $"camera {camera + 1}";
        }

        // The index still points at the last camera of the loop, so that one is stunned. After the
        // wait about 3.5 of the 5 seconds are left for measuring.
        stuns.SetCameraStunTime(run.CameraIndex, Runtime.Clock.Time + 5);
        Play("wait 1.5");
        yield return "snow";
    }

    private IEnumerable<string> Course()
    {
        Play("until text JUMPING_START\nwait 1.5");
        var footholds = Runtime.Scenes.Active.GetAll<JumpingPuzzlePathway>().Single().Footholds;
        // Starts at 1 because a jump leads from the foothold before it: four footholds give three
        // moments. The player is placed at the exit of one, looking at the entry of the next.
        for (var jump = 1; jump < footholds.Count; jump++)
        {
            var (here, next) = (footholds[jump - 1].Exit, footholds[jump].Entry);
            ((IPlaceable)Runtime.Need<PlayerControllerNew>()).Place(here, Rotations.ToAngles(Rotations.Looking(next - here)).Y, pitch: 10);
            Play("wait 0.5");
            yield return $"jump {jump}";
        }
    }

    /// <summary>
    /// Plays the lines in order, and hands all frames of one to the bench before it turns to the
    /// next.
    /// </summary>
    private void Play(string script)
    {
        var commands = new ScriptCommands(Runtime, words: GameScripts.Vocabulary());
        ScriptLine.Parse(script).ForEach(line => bench.Skip(commands.FramesOf(line)));
    }
}
