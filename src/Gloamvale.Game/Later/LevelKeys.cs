using Gloamvale.Game.Contracts;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level;

/// <summary>Stands in for the HUD's settings button (O) and for the traps: Shift+F9 freezes the player, Shift+F10 stuns him.</summary>
public sealed class LevelKeys(InputState input, DesktopControls controls, IWindowHandler windows, PlayerControllerNew player) : ITickable
{
    private const float EffectSeconds = 3;

    public void Tick()
    {
        if (!controls.IsPlaying)
            return;

        if (input.WasPressed(Key.O) || input.WasPressed(Key.PadBack))
            windows.OpenWindow(WindowType.SettingsPopup);
        TrapOn(Key.F9, StunType.Freeze);
        TrapOn(Key.F10, StunType.Hit);
    }

    // Only with Shift, since screen recorders and habit reach for the bare keys.
    private void TrapOn(Key key, StunType type)
    {
        if (input.WasPressed(key) && input.IsHeld(Key.LeftShift) && player.CanBeStunned(type, EffectSeconds))
            player.Stun(type, EffectSeconds, silent: false);
    }
}
