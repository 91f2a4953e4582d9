/*
 * Moves and lights the ring in three steps that other code asks for: waking it, raising the
 * gangway and opening it. Waking fades in the spin and the tint of the teeth, and Update turns
 * them by the current spin. The tweens and Update run on unscaled time, so a paused or slowed game
 * doesn't hold them up.
 */
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Story.Basement;

/// <summary>The ring's moving parts. They also move while a film holds the game, and each step may be asked for twice.</summary>
/// <param name="whenOpen">Its light, and the trigger that leads on.</param>
public sealed class PortalRing(
    SceneObject teeth, SceneObject gangway, float raisedPitch, SceneObject faintWhirl, IReadOnlyList<SceneObject> whenOpen)
    : Component, IUpdate
{
    private const float AwakeSpin = 70;
    private const float WakingSeconds = 2;
    private static readonly Color Asleep = Color.Hex(0x3A3460);

    [Inject] private readonly IAudioSystem _audio = null!;

    private float _spin;
    private bool _isAwake;
    private bool _isRaised;

    public void ActivatePortal()
    {
        if (_isAwake)
            return;
        _isAwake = true;
        _audio.PlaySound3DAtPosition("event:/Level2/PortalSound", Object.Position);
        faintWhirl.IsActive = true;
        // Calls Wake with a share that grows from 0 to 1. At 0.5 the teeth turn at 35 degrees a
        // second and their tint is halfway to white.
        Runtime.Tweens.Number(this, 0, 1, WakingSeconds, Wake).Unscaled();
    }

    public void UpLadder()
    {
        if (_isRaised)
            return;
        _isRaised = true;
        gangway.RotateLocalTo(gangway.LocalAngles with { X = raisedPitch }, 1.7f).Eased(Ease.InOutSine).Unscaled();
    }

    public void Open() => Show(true);

    /// <summary>
    /// Speed times frame time keeps the turn independent of the frame rate: at full spin a frame of
    /// 0.02 seconds adds 1.4 degrees.
    /// </summary>
    public void Update() => teeth.LocalRotation *= Rotations.FromAngles(0, 0, _spin * Clock.UnscaledDelta);

    protected override void OnAttach()
    {
        faintWhirl.IsActive = false;
        Wake(0);
        Show(false);
    }

    private void Wake(float share)
    {
        _spin = AwakeSpin * share;
        teeth.Require<MeshRenderer>().Tint = Color.Lerp(Asleep, Color.White, share);
    }

    private void Show(bool isOpen)
    {
        foreach (var part in whenOpen)
            part.IsActive = isOpen;
    }
}
