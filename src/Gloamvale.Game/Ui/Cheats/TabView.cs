/*
 * Provides the base page for cheat tabs, the button that selects a page, and helpers for adding
 * plain controls to it. A page builds its content in Build when attached, and is then shown or
 * hidden by switching its whole object on or off. The tab button is attached with an empty
 * caption, and Init then gives it its text and action.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Cheats;

/// <summary>A page of the cheat panel: a column that fills the tab area.</summary>
public abstract class TabView : View, ITab
{
    public void Show() => Object.IsActive = true;

    public void Hide() => Object.IsActive = false;

    /// <summary>
    /// Returns at once. The button comes back after the delay, and a failure in between goes to the
    /// log.
    /// </summary>
    public void DisableButton(Button button, float seconds) => Rest(button, seconds).Forget(Log);

    /// <summary>Nothing is injected yet.</summary>
    protected abstract void Build(Element root);

    /// <summary>
    /// Sealed so that each page starts from the same filling column; subclasses add their content
    /// through Build.
    /// </summary>
    protected sealed override void OnAttach() => Build(Object.Add<Element>().Filling().LaidOut(new Column(20)));

    private async Task Rest(Button button, float seconds)
    {
        button.Interactable = false;
        await Scheduler.Delay(seconds, Token);
        button.Interactable = true;
    }
}

[Template]
public sealed class TabButtonView : View
{
    private Button _button = null!;

    /// <summary>
    /// Needs the button made in OnAttach. It adds the action to any already there and does not
    /// replace them.
    /// </summary>
    public void Init(string text, Action action)
    {
        _button.Caption!.Text = text;
        _button.Clicked += action;
    }

    protected override void OnAttach() => _button = Object.Add<Element>().LaidOut(new Row()).AddCheat("");
}

/// <summary>The skin's controls with plain captions: developers' words are not translated.</summary>
internal static class CheatControls
{
    public static Button AddCheat(this Element parent, string text, Action? action = null)
    {
        // The last inset is larger by the lip of the button's artwork.
        var button = parent.AddButton(text, null, ButtonKind.Secondary).Sized(null, 76).Padded(new Insets(24, 4, 24, 4 + SkinArt.Lip));
        (button.MinSize, button.Caption!.Text, button.Caption.FontSize) = (default, text, 30);
        // Adding a null action changes nothing, so callers may leave it out.
        button.Clicked += action;
        return button;
    }

    public static Label AddCaption(this Element parent, string text) => parent.AddText().With(label => label.Text = text);

    public static Toggle AddSwitch(this Element parent, string text, Action<bool> changed, bool isOn = false)
    {
        var toggle = parent.AddToggle($"{text}Switch");
        parent.AddCaption(text);
        // Set before the handler is added, and silently, so that the starting state is not
        // reported as a change.
        toggle.SetSilently(isOn);
        toggle.Changed += changed;
        return toggle;
    }

    public static DropDown AddChoice(this Element parent, string name, IEnumerable<string> options, float width = 400) =>
        parent.AddDropDown(name, width).With(list => list.Options = [.. options.Select(text => new DropDownOption(text))]);
}
