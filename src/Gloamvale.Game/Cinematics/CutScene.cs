using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Cinematics;

/// <summary>A film inside a level, without the player. A name that the level doesn't know is logged and passed by.</summary>
public sealed class CutScene(Timeline timeline) : CinematicBase(timeline)
{
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly CrossSceneObjectsHolder _objects = null!;
    [Inject] private readonly Scene _scene = null!;

    public event Action? CutSceneCompleteEvent;

    /// <summary>Where the player stands afterwards.</summary>
    public SceneObject? FinalPlayerOrientation { get; init; }

    public IReadOnlyList<CrossSceneObjectRef<SceneObject>> ObjectsToHide { get; init; } = [];

    public IReadOnlyList<CrossSceneObjectRef<SceneObject>> ObjectsToShow { get; init; } = [];

    public void Play()
    {
        Timeline.Stopped -= OnStopped;
        Timeline.Stopped += OnStopped;
        SetStage(isPlaying: true);
        HoldGame();
        Timeline.Play();
    }

    private void OnStopped()
    {
        // A timeline also stops when its level is taken down, and that completes nothing.
        if (_scene.Token.IsCancellationRequested)
            return;

        SetStage(isPlaying: false);
        ReleaseGame();
        if (FinalPlayerOrientation is { } pose)
            _player.SetPositionAndRotation(pose.Position, pose.Rotation);
        Log.Raise(CutSceneCompleteEvent);
    }

    private void SetStage(bool isPlaying)
    {
        _player.Object.IsActive = !isPlaying;
        foreach (var hidden in ObjectsToHide)
            _objects.Get(hidden)?.IsActive = !isPlaying;
        foreach (var shown in ObjectsToShow)
            _objects.Get(shown)?.IsActive = isPlaying;
        SetHudActive(!isPlaying);
    }
}
