using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Hud.Buttons;

/// <summary>Jumping and crouching, side by side. A quest can make the crouch button beckon until it is pressed.</summary>
public sealed class SitJumpButtonController : Element
{
    private Button _sit = null!;
    private Image _sitIcon = null!;
    private bool _isSitting;

    public event Action? OnJumpPressed;

    public event Action? OnSitPressed;

    public void ShowSitAnimation(bool status)
    {
        Runtime.Tweens.StopFor(_sit.Object);
        _sit.Object.LocalScale = Vector3.One;
        _sitIcon.Color = status || _isSitting ? SkinColors.Amber : SkinColors.Cream;
        if (status)
            _sit.Object.ScaleTo(1.3f, 0.4f).Looped(kind: LoopKind.BackAndForth);
    }

    /// <summary>While the player crouches, the button glows and shows how to stand up.</summary>
    public void ShowSitting(bool isSitting)
    {
        if (isSitting == _isSitting)
            return;

        _isSitting = isSitting;
        (_sitIcon.Artwork, _sit.Artwork) = isSitting ? (HudIcons.Jump, SkinArt.HudPlateLit) : (HudIcons.Crouch, SkinArt.HudPlate);
        ShowSitAnimation(false);
    }

    protected override void OnAttach()
    {
        Layout = new Row(12);
        _sit = this.AddHudButton("Crouch", Key.C, Key.LeftCtrl, Key.RightCtrl, Key.PadEast);
        _sitIcon = _sit.AddIcon(HudIcons.Crouch, 34, SkinColors.Cream);
        _sit.Pressed += () =>
        {
            ShowSitAnimation(false);
            OnSitPressed?.Invoke();
        };

        var jump = this.AddHudButton("Jump", Key.Space, Key.PadSouth);
        jump.AddIcon(HudIcons.Jump, 34, SkinColors.Cream);
        jump.Pressed += () => OnJumpPressed?.Invoke();
    }
}
