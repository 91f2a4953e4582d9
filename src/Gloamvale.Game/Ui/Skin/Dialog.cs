using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Game.Ui.Skin;

/// <summary>
/// The frame of a popup. It is as high as its body and buttons need, and as wide if the buttons take more than its width.
/// </summary>
public sealed class Dialog : Element, ILateUpdate
{
    private float _panelWidth;

    public Image Tint { get; private set; } = null!;

    /// <summary>A long title shrinks instead of running under the close button.</summary>
    public float PanelWidth
    {
        get => _panelWidth;
        set => (_panelWidth, Panel.Width, Title.MaxSize) = (value, value, new Vector2(value - 320, 88));
    }

    /// <summary>Everything but the tint: the part that scales in.</summary>
    public Image Panel { get; private set; } = null!;

    public Label Title { get; private set; } = null!;

    /// <summary>A column.</summary>
    public Element Body { get; private set; } = null!;

    /// <summary>A row below the body. The answer that goes on stands on the right.</summary>
    public Element Buttons { get; private set; } = null!;

    /// <summary>Hide it where the player has to answer.</summary>
    public Button CloseButton { get; private set; } = null!;

    /// <summary>Adds a text to the body that scrolls when it is too long for the screen.</summary>
    public Label AddMessage(string? term = null)
    {
        var area = Body.AddScrollArea("Message").Padded(new Insets(24, 0));
        area.MaxSize = area.MaxSize with { Y = 590 };
        return area.Content!.AddText(term);
    }

    /// <summary>All the screen around the panel, for the pointer alone.</summary>
    public Button AddOutside() =>
        Tint.Add<Button>("Outside").Filling().With(button => (button.Color, button.Focusable) = (Color.Clear, false));

    // Some languages need many letters for a button.
    public void LateUpdate()
    {
        var edges = Panel.Padding.Total.X;
        Panel.Width = Math.Max(_panelWidth, Buttons.Measure(_panelWidth - edges).X + edges);
    }

    protected override void OnEnable()
    {
        Runtime.Tweens.StopFor(Panel.Object);
        Panel.Object.LocalScale = new Vector3(0.9f);
        Panel.Object.ScaleTo(1, 0.2f).Eased(Ease.OutBack).Unscaled();
    }

    protected override void OnAttach()
    {
        Tint = this.AddTint();
        Panel = this.AddPanel().At(Anchor.Center, 0, 16).LaidOut(new Column(36)).Padded(new Insets(68, 100, 68, 56));

        var ribbon = Panel.AddImage("Ribbon", SkinArt.Ribbon).At(Anchor.Top, 0, -46).Sized(null, 104).Turned(-1.2f);
        ribbon.LaidOut(new Row()).Padded(new Insets(52, 8)).MinSize = new Vector2(400, 0);
        Title = ribbon.AddStyled("Title", null, SkinText.Title, 54, SkinColors.Amber).With(title => title.Wraps = false);

        Body = Panel.Add("Body").LaidOut(new Column(24)).With(body => body.MinSize = new Vector2(0, 110));
        Buttons = Panel.Add("Buttons").LaidOut(new Row(36));
        CloseButton = Panel.AddWayOut("Close", Icons.Close, 80).At(Anchor.TopRight, 20, -20).Turned(5);
    }
}
