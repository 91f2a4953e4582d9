using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Damage;

namespace Gloamvale.Game.Later;

/// <summary>Stands in for the HUD's settings button (O) and for the traps (F9 freezes the player, F10 stuns him).</summary>
public sealed class LevelKeys(InputState input, DesktopControls controls, IWindowHandler windows, PlayerControllerNew player) : ITickable
{
    private const float EffectSeconds = 3;

    public void Tick()
    {
        if (!controls.IsPlaying)
            return;

        if (input.WasPressed(Key.O) || input.WasPressed(Key.PadBack))
            windows.OpenWindow(WindowType.SettingsPopup);
        else if (input.WasPressed(Key.F9))
            Trap(StunType.Freeze);
        else if (input.WasPressed(Key.F10))
            Trap(StunType.Hit);
    }

    private void Trap(StunType type)
    {
        if (player.CanBeStunned(type, EffectSeconds))
            player.Stun(type, EffectSeconds, silent: false);
    }
}
