/*
 * Sets the sign of the X scale from the left-handed setting. It reads the setting on enabling and
 * follows its event until disabled, so a change made in between is caught up at the next enabling.
 */
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Game.Ui.Level.Hud;

/// <summary>Mirrors its element for left-handed players.</summary>
public sealed class UIFliper : Component
{
    [Inject]
    private SettingsHolder Settings { get; set; } = null!;

    public void Flip(bool isFlipped) => Object.LocalScale = Object.LocalScale with { X = isFlipped ? -1 : 1 };

    protected override void OnEnable()
    {
        Flip(Settings.LeftHanded);
        Settings.OnLeftHandedChanged += Flip;
    }

    protected override void OnDisable() => Settings.OnLeftHandedChanged -= Flip;
}
