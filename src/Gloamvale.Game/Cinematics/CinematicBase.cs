/*
 * Holds the game still for a derived cinematic and lets it go again. HoldGame and ReleaseGame form
 * a pair around the timeline, and OnDestroy releases too, in case the film never got to its end.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Hud;

namespace Gloamvale.Game.Cinematics;

/// <summary>Makes the game step aside for a timeline.</summary>
public abstract class CinematicBase(Timeline timeline) : Component
{
    [Inject] private readonly SettingsHolder _settings = null!;
    [Inject] private readonly TimeManager _time = null!;
    [Inject(Optional = true)] private readonly IHudHandler? _hud = null;
    private float? _volumeBeforeMute;

    public bool PauseGame { get; init; }

    protected Timeline Timeline => timeline;

    protected void HoldGame()
    {
        if (PauseGame)
        {
            _time.PauseGame(this);
            timeline.Time = TimeKind.Unscaled;
            Object.GetAllInChildren<Animator>(includeInactive: true).ForEach(animator => animator.Time = TimeKind.Unscaled);
        }

        if (_settings.Sounds)
            return;
        // Keeps the first volume when HoldGame runs twice: after 0.8 has become 0, the second call
        // must not save the 0.
        _volumeBeforeMute ??= Runtime.Sounds.Volume;
        Runtime.Sounds.Volume = 0;
    }

    // Restores the volume, and not the sounds option, which the player may have changed meanwhile.
    protected void ReleaseGame()
    {
        _time.ResumeGame(this);
        // Null means that nothing was muted, and the volume stays as it is, so a second release
        // does no harm to it.
        Runtime.Sounds.Volume = _volumeBeforeMute ?? Runtime.Sounds.Volume;
        _volumeBeforeMute = null;
    }

    protected void SetHudActive(bool isActive) => _hud?.SetHudActive(isActive);

    protected override void OnDestroy() => ReleaseGame();
}
