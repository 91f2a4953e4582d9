using Gloamvale.Engine.Sound;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons.Traps;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Game.Story.Basement;

/// <summary>Keeps the neighbour upstairs until an alarm, a sprung trap or mere time brings him down.</summary>
public sealed class Level2NeighborCaller(
    Scene scene, IWindowHandler windows, DifficultyDataHolder difficulty, NpcLevelSpawner characters, LevelSpawner things, IAudioSystem audio)
    : INeighborCaller, IAlertEvent, INpcLevelSpawnEvent, IDisposable
{
    private const float MinInitDelay = 60;
    private const float MaxInitDelay = 120;

    private List<Trap> _traps = [];
    private Routine? _delay;
    private SceneObject? _signsOfLife;

    public void CallNeighbor()
    {
        if (characters.Neighbor is not { Object.IsActive: false } neighbor)
            return;

        _delay?.Stop();
        _signsOfLife?.IsActive = false;
        audio.PlaySound("event:/Level2/BasementDoor/BasementDoorEntrance");
        windows.OpenWindow(WindowType.PopupText, scene.Runtime.Texts.Get("SOMEONE_IN_BASEMENT"));
        neighbor.SetActiveAi(true);
    }

    public void OnEvent(Vector3 position, bool isAggressive)
    {
        if (isAggressive)
            CallNeighbor();
    }

    public void OnEvent()
    {
        if (characters.Neighbor is { } neighbor)
        {
            neighbor.SetActiveAi(false);
            AddSignsOfLife(neighbor.Object.Position);
        }

        _delay = scene.Routines.Start(CallLater());
    }

    public void Dispose() => _traps.ForEach(trap => trap.OnTrapTriggeredByPlayer -= CallNeighbor);

    // Until he comes he is heard behind his door.
    private void AddSignsOfLife(Vector3 door)
    {
        _signsOfLife = scene.Add("SignsOfLife", door);
        _signsOfLife.Add(new SoundScatterer { Path = "event:/Neighbour/Hum", Pause = (15, 35) });
        _signsOfLife.AddChild("Bucket").Add(new SoundScatterer { Path = "event:/Neighbour/Bucket", Pause = (6, 18) });
    }

    // Who lingers behind the loading window loses none of his head start.
    private IEnumerator<Wait> CallLater()
    {
        while (!things.IsInit || windows.IsOpen(WindowType.LoadingWindow))
            yield return Wait.NextFrame;

        // By now the level's own traps have been laid, and none of the player's.
        if (difficulty.GetCurrentDifficultyMode is DifficultyMode.Hard or DifficultyMode.Insane)
            _traps = [.. scene.GetAll<Trap>()];
        _traps.ForEach(trap => trap.OnTrapTriggeredByPlayer += CallNeighbor);
        yield return Wait.Seconds(scene.Runtime.Random.Between(MinInitDelay, MaxInitDelay));
        CallNeighbor();
    }
}
