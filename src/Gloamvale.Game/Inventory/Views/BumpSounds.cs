/*
 * Turns the start of a contact into one sound at the thing's place. The speed of the blow decides
 * whether it is heard and which sound plays; a pause after each sound keeps a tumbling thing from
 * rattling.
 */
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>A loose thing is heard when it lands.</summary>
public sealed class BumpSounds : Component, IContactListener
{
    public const string Hard = "event:/Items/Knock";

    private const float AudibleSpeed = 1.2f;
    private const float HardSpeed = 5;
    private const float Pause = 0.12f;

    [Inject] private readonly IAudioSystem _audio = null!;
    private double _silentUntil;

    public bool IsHeavy { get; init; }

    public void OnContactBegan(Contact contact)
    {
        // Only speed along the normal counts, so grazing a surface stays quiet.
        var speed = MathF.Abs(Vector3.Dot(contact.RelativeVelocity, contact.Normal));
        if (speed < AudibleSpeed || Clock.Time < _silentUntil || contact.Other.Object.Layer == Layers.Player)
            return;

        _silentUntil = Clock.Time + Pause;
        var sound = speed < HardSpeed ? "event:/Items/Tap" : IsHeavy ? "event:/Items/Thud" : Hard;
        _audio.PlaySound3DAtPosition(sound, Object.Position);
    }
}
