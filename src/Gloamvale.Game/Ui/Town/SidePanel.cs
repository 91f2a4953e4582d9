using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Town;

/// <summary>The left third of the screen. Nothing lies over the rest, where the town changes before one's eyes.</summary>
public sealed class SidePanel : Element
{
    public const float CardWidth = 548;

    private const float PanelWidth = 660;

    // Its left and its upper and lower edges lie beyond the screen's.
    private const float Beyond = 30;

    private Image _panel = null!;

    public Label Title { get; private set; } = null!;

    /// <summary>A column that fills what the title leaves.</summary>
    public Element Body { get; private set; } = null!;

    /// <summary>Add it last, so that keys and pad begin with what the panel is about.</summary>
    /// <param name="icon">A cross, or an arrow that leads back to another panel.</param>
    public Button AddWayOut(Artwork icon) => _panel.AddWayOut("Close", icon, 80).At(Anchor.TopRight, -28, Beyond + 40);

    public void SlideIn()
    {
        Runtime.Tweens.StopFor(_panel.Object);
        _panel.Position = new Vector2(-PanelWidth, 0);
        _panel.Object.MoveLocalTo(new Vector3(-Beyond, 0, 0), 0.25f).Eased(Ease.OutQuad).Unscaled();
    }

    protected override void OnAttach()
    {
        // Clicks on the town would reach the things in it.
        this.Filling().CatchesPointer = true;
        _panel = this.AddPanel().Spanning(Anchor.TopLeft, Anchor.BottomLeft, new Insets(0, -Beyond)).Sized(PanelWidth);
        (_panel.Pivot, _panel.Position) = (Anchor.Left, new Vector2(-Beyond, 0));
        _panel.LaidOut(new Column(20)).Padded(new Insets(Beyond + 28, Beyond + 30, 34, Beyond + 24));

        Title = _panel.AddTitle().Aligned(Anchor.Left).Sized(CardWidth, 116)
            .Padded(new Insets(0, 0, 100, 0)).With(title => title.FontSize = 46);
        Body = _panel.Add("Body").Sized(CardWidth).Growing().LaidOut(new Column(18));
    }
}
