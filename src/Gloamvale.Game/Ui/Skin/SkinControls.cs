using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Game.Ui.Skin;

public enum ButtonKind
{
    /// <summary>Amber: the one answer that a window suggests. Enter and the pad begin here.</summary>
    Primary,
    Secondary,

    /// <summary>Green: buying, collecting, watching.</summary>
    Positive,

    /// <summary>Red: closing, deleting, leaving. It has the first focus only where nothing else can.</summary>
    Danger,
}

/// <summary>The game's controls. The name is what play scripts and tests click on.</summary>
public static class SkinControls
{
    public static Button AddButton(
        this Element parent, string name, string? term, ButtonKind kind = ButtonKind.Primary, Artwork? icon = null)
    {
        var button = parent.AddRaised(name, kind).Sized(null, 96).Padded(new Insets(40, 4, 40, 4 + SkinArt.Lip));
        (button.MinSize, button.StandsBack) = (new Vector2(260, 0), kind == ButtonKind.Danger);
        if (icon is not null)
            button.AddIcon(icon, 44, InkOn(kind));
        button.AddStyled("Caption", term, SkinText.Strong, 38, InkOn(kind)).Wraps = false;
        return button;
    }

    /// <summary>For an answer that stands back behind another.</summary>
    public static Button Smaller(this Button button)
    {
        (button.Sized(null, 76).Padded(new Insets(28, 2, 28, SkinArt.Lip)).MinSize, button.Caption!.FontSize) = (new Vector2(140, 0), 30);
        return button;
    }

    /// <summary>For the answer that anybody should find first.</summary>
    public static Button Larger(this Button button)
    {
        (button.Sized(null, 112).MinSize, button.Caption!.FontSize) = (new Vector2(440, 0), 46);
        return button;
    }

    public static Button AddIconButton(
        this Element parent, string name, Artwork icon, ButtonKind kind = ButtonKind.Secondary, float size = 96)
    {
        var button = parent.AddRaised(name, kind).Sized(size, size).Padded(new Insets(0, 0, 0, SkinArt.Lip - 2));
        button.AddIcon(icon, size * 0.54f, InkOn(kind));
        button.StandsBack = kind == ButtonKind.Danger;
        return button;
    }

    /// <summary>The red cross or arrow that leads out of a window, as that button of the pad does everywhere.</summary>
    public static Button AddWayOut(this Element parent, string name, Artwork icon, float size)
    {
        var button = parent.AddIconButton(name, icon, ButtonKind.Danger, size);
        button.AddCornerKeyCap(Key.PadEast);
        return button;
    }

    /// <summary>A card that can be clicked. It lays its children out in a column.</summary>
    public static Button AddCardButton(this Element parent, string name) =>
        parent.AddControl<Button>(name, SkinArt.Card, growth: 0.015f).LaidOut(new Column(12)).Padded(22);

    /// <summary>One of several cards to pick from at no cost. Say which one is picked by <see cref="Control.IsChosen"/>.</summary>
    public static Button AddOptionCard(this Element parent, string name) => parent.AddCardButton(name).With(card => card.IsOption = true);

    public static Toggle AddToggle(this Element parent, string name)
    {
        var toggle = parent.AddControl<Toggle>(name, SkinArt.Well).Sized(132, 60);
        toggle.OffMark = toggle.AddImage("Off", SkinArt.BlueButton).At(Anchor.Left, 2).Sized(60, 60);
        toggle.OnMark = toggle.AddImage("On", SkinArt.Bar, SkinColors.Amber).Filling(4);
        toggle.OnMark.AddIcon(Icons.Check, 34, SkinColors.Ink).At(Anchor.Left, 16);
        toggle.OnMark.AddImage("Knob", SkinArt.Knob).At(Anchor.Right, 2).Sized(60, 60);
        return toggle;
    }

    public static Slider AddSlider(this Element parent, string name, float width = 400)
    {
        var slider = parent.AddControl<Slider>(name, null).Sized(width, 60).Padded(new Insets(22, 0));
        slider.Color = Color.Clear;
        slider.Bar = slider.AddProgressBar(30).Spanning(Anchor.Left, Anchor.Right, new Insets(8, 0)).Bar;
        slider.Handle = slider.AddImage("Handle", SkinArt.Knob).Sized(42, 56);
        return slider;
    }

    /// <summary>Set its <see cref="ProgressBar.Value"/>.</summary>
    public static ProgressBar AddProgressBar(this Element parent, float height = 40) =>
        parent.Add<ProgressBar>("Progress").Sized(null, height);

    public static DropDown AddDropDown(this Element parent, string name, float width = 400)
    {
        var dropDown = parent.AddControl<DropDown>(name, SkinArt.BlueButton).Sized(width, 76);
        dropDown.LaidOut(new Row(14)).Padded(new Insets(26, 4, 22, SkinArt.Lip));
        dropDown.CaptionPicture = dropDown.AddIcon(Icons.Star, 40).Hidden();
        dropDown.Caption = dropDown.AddStyled("Caption", null, SkinText.Strong, 34, SkinColors.Cream).Aligned(Anchor.Left).Growing();
        dropDown.Caption.Wraps = false;
        dropDown.AddIcon(Icons.Down, 32, SkinColors.Cream);

        dropDown.Popup = dropDown.AddWell("Options").Padded(6).At(Anchor.Top).Hidden().With(popup => popup.CatchesPointer = true);
        dropDown.List = dropDown.Popup.AddScrollArea("List", spacing: 10);
        dropDown.AddEntry = AddOption;
        return dropDown;
    }

    /// <param name="titleTerm">Stands above the board on which a pad types; without it, the placeholder does.</param>
    public static TextField AddTextField(
        this Element parent, string name, string? placeholderTerm = null, float width = 400, string? titleTerm = null)
    {
        var field = parent.AddControl<TextField>(name, SkinArt.Well).Sized(width, 76).Padded(new Insets(24, 6));
        field.Label.Color = SkinColors.Cream;
        (field.Placeholder.Term, field.Placeholder.Color, field.Placeholder.Wraps) = (placeholderTerm, SkinColors.Lilac, false);
        field.AddBoard = letters => TypingBoard.OpenFor(field, letters, titleTerm ?? placeholderTerm);
        return field;
    }

    /// <summary>For a control with a look of its own: it gets the game's focus mark.</summary>
    public static T AddControl<T>(this Element parent, string name, Artwork? artwork, float growth = 0) where T : Control, new()
    {
        var control = parent.Add<T>(name);
        (control.Artwork, control.HoverGrowth) = (artwork, growth);
        control.FocusMark = control.AddImage("Focus", SkinArt.FocusMark).Filling(-10).Hidden();
        return control;
    }

    private static Button AddRaised(this Element parent, string name, ButtonKind kind)
    {
        var artwork = kind switch
        {
            ButtonKind.Primary => SkinArt.AmberButton,
            ButtonKind.Positive => SkinArt.GreenButton,
            ButtonKind.Danger => SkinArt.RedButton,
            _ => SkinArt.BlueButton,
        };
        return parent.AddControl<Button>(name, artwork, growth: 0.04f).LaidOut(new Row(14))
            .With(b => b.IsDefault = kind == ButtonKind.Primary);
    }

    private static Color InkOn(ButtonKind kind) => kind == ButtonKind.Primary ? SkinColors.Ink : SkinColors.Cream;

    private static Button AddOption(Element list, DropDownOption option, bool isChosen)
    {
        var entry = list.AddCardButton("Option").Sized(null, 64).LaidOut(new Row(14)).Padded(new Insets(18, 4));
        if (option.Picture is not null)
            entry.AddIcon(option.Picture, 40);
        var caption = entry.AddStyled("Caption", null, SkinText.Body, 32, isChosen ? SkinColors.Amber : SkinColors.Cream);
        caption.Aligned(Anchor.Left).Growing().With(label => (label.Text, label.Wraps) = (option.Text, false));
        entry.AddIcon(Icons.Check, 30, SkinColors.Amber).Shown = isChosen;
        return entry;
    }
}
