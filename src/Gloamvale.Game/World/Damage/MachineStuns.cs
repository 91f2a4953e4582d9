/*
 * Tells the player that a machine was stunned, through a popup whose text is formatted with the
 * seconds and a sound played where the machine stands; it doesn't apply the stun itself.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.World.Damage;

/// <summary>How a stunned machine looks and sounds, and what the player is told.</summary>
public static class MachineStuns
{
    public const string FreezeSound = "event:/General/MechanicFreezeEffect";
    public const string ShockSound = WorldSounds.Electro;

    public static void Announce(StunType type, float seconds, SceneObject machine, IWindowHandler windows, IAudioSystem audio)
    {
        // A type other than Freeze and Shocked, such as Hit, gets the plain hit text and sound.
        var (term, sound) = type switch
        {
            StunType.Freeze => ("HIT_ENEMY_FROZEN_P1", FreezeSound),
            StunType.Shocked => ("HIT_ENEMY_STUN_P1", ShockSound),
            _ => ("HIT_ENEMY_P1", "event:/General/MechanicHitEffect"),
        };
        windows.OpenWindow(WindowType.PopupText, machine.Runtime.Texts.Format(term, seconds));
        audio.PlaySound3DAtPosition(sound, machine.Position);
    }
}
