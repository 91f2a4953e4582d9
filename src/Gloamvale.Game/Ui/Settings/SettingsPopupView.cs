/*
 * Builds the settings dialog with its two tabbed pages and sends what the player does to the
 * controller. Build runs first and fills the toggle, slider and page collections, which the Show
 * methods then use to put in the stored values. Those values are set silently; only a change by
 * the player raises Changed and is published. Buttons go through Press, which drops hasty second
 * clicks, whereas tabs, toggles and sliders publish directly.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Settings;

[WindowTemplate(WindowType.SettingsPopup, WindowAttribute.Modal)]
public sealed class SettingsPopupView : ViewUi<SettingsPopup>
{
    private const float PressInterval = 0.5f;
    private const float ControlWidth = 420;
    private const float PageHeight = 396;

    private readonly Dictionary<TglType, Toggle> _toggles = [];
    private readonly Dictionary<SldType, Slider> _sliders = [];
    /// <summary>
    /// Filled by AddPage in tab order. The first entry is the page shown at the start.
    /// </summary>
    private readonly List<(Element Page, Button Tab, Image Selector)> _pages = [];
    private DropDown _language = null!;
    private Element _reminders = null!;
    private Label _deviceId = null!;
    private Button _copy = null!;
    private Element _buttons = null!;
    private Button _shop = null!;
    private Button _gunsShop = null!;
    private Button _menu = null!;
    /// <summary>
    /// The earliest time at which the next press counts, shared by all the buttons that use Press.
    /// </summary>
    private double _nextPress;

    public CloudStatusRow CloudRow { get; private set; } = null!;

    /// <summary>What "Main menu" does to a Ghost's story.</summary>
    public Label GhostNote { get; private set; } = null!;

    /// <summary>
    /// The device id can be copied only in the menu, and the way to the menu is offered only in a
    /// level.
    /// </summary>
    public void ShowPlace(bool isMenu, bool hasShop, bool mayShop)
    {
        (_copy.Shown, _menu.Shown) = (isMenu, !isMenu);
        _shop.Shown = _gunsShop.Shown = hasShop;
        _shop.Interactable = mayShop;
        // In the menu without a shop no button would be left, so the whole row goes.
        _buttons.Shown = hasShop || !isMenu;
    }

    public void ShowOptions(in SettingsData options, string deviceId)
    {
        // Set silently, or loading the options would play sounds and send each value back to the
        // controller as if the player had chosen it.
        _toggles[TglType.Music].SetSilently(options.music);
        _toggles[TglType.Sound].SetSilently(options.sounds);
        _toggles[TglType.LeftHanded].SetSilently(options.leftHanded);
        _sliders[SldType.Sensitivity].SetSilently(options.sensitivity);
        _sliders[SldType.ControlsOpacity].SetSilently(options.controlsUIOpacity);
        _sliders[SldType.MapOpacity].SetSilently(options.mapUIOpacity);
        _sliders[SldType.PointerOpacity].SetSilently(options.pointerUIOpacity);
        _deviceId.SetTerm("SETTINGS_DEVICE_ID", deviceId);
    }

    public void ShowReminders(bool hasService, bool isOn)
    {
        // Hides the row with its caption, not just the toggle.
        _reminders.Shown = hasService;
        _toggles[TglType.Reminders].SetSilently(isOn);
    }

    public void ShowLanguages(IEnumerable<string> names, int current)
    {
        _language.Options = [.. names.Select(name => new DropDownOption(name))];
        // The controller passes -1 for an unknown language, which becomes the first entry.
        _language.SetSilently(Math.Max(current, 0));
    }

    public override Task OnPop()
    {
        // The press that closed the window also started an interval. Without the reset, a quick
        // first click after reopening would be lost.
        _nextPress = 0;
        return base.OnPop();
    }

    /// <summary>
    /// The controller is bound to each event it handles. One that is missing from this list
    /// wouldn't reach it.
    /// </summary>
    protected override void InstallBindings() =>
        BindController(typeof(IBtnClick), typeof(ITglClick), typeof(ISldChanged), typeof(IDropDownChange));

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("SETTINGS_TITLE", width: 1400);
        // A click beside the dialog closes it, and goes through Press like the close button.
        dialog.AddOutside().Clicked += () => Press(BtnType.Close);
        OnPress(dialog.CloseButton, BtnType.Close);
        // What opens it in a level, and what pauses a mini-game.
        dialog.CloseButton.Keys = [Key.O, Key.P];

        dialog.Body.LaidOut(new Column(14));
        var tabs = dialog.Body.AddRow(20);
        BuildMainPage(AddPage(dialog.Body, tabs, "Main", "SETTINGS_MAIN", SwipeClickHandler.ActionType.SwipeRight));
        BuildOpacityPage(AddPage(dialog.Body, tabs, "Opacity", "SETTINGS_OPACITY", SwipeClickHandler.ActionType.SwipeLeft));
        // Called directly rather than through SwitchTo, so opening makes no sound and reports
        // nothing. Both pages must exist by now, because this also hides the other one.
        ShowPage(_pages[0].Page);

        CloudRow = dialog.Body.Add<CloudStatusRow>("Cloud");
        OnPress(CloudRow.Sync, BtnType.CloudSaveSync);
        OnPress(CloudRow.More, BtnType.CloudSaveMore);

        var device = dialog.Body.AddRow().AddHudPlate("Device").Padded(new Insets(22, 6));
        _deviceId = device.AddNote().With(label => (label.FontSize, label.MaxSize) = (SkinText.SmallestSize, new Vector2(1100, 64)));
        _copy = OnPress(device.AddIconButton("CopyDeviceId", Icons.Copy, size: 56), BtnType.DeviceId);

        GhostNote = dialog.Body.AddNote("DIFFICULTY_GHOST_MENU").Colored(SkinColors.Cream);
        _buttons = dialog.Buttons;
        _menu = OnPress(_buttons.AddButton("ToMenu", "SETTINGS_TO_MENU", ButtonKind.Secondary, Icons.Home), BtnType.Menu);
        _gunsShop = OnPress(_buttons.AddButton("GunsShop", "SETTINGS_GUNS_SHOP", ButtonKind.Positive), BtnType.GunsShop);
        _shop = OnPress(_buttons.AddButton("Shop", "SETTINGS_SHOP", ButtonKind.Positive, Icons.Gift), BtnType.Shop);
    }

    private void BuildMainPage(Element page)
    {
        AddToggle(page, TglType.Music, "SETTINGS_MUSIC", Icons.Music);
        AddToggle(page, TglType.Sound, "SETTINGS_SOUNDS", Icons.Sound);
        AddToggle(page, TglType.LeftHanded, "SETTINGS_LEFT_HANDED", SettingsIcons.Hand);
        AddSlider(page, SldType.Sensitivity, "SETTINGS_SENSITIVITY", SettingsIcons.Eye);
        _language = page.AddCaptionedRow("SETTINGS_LANGUAGE", Icons.Globe).AddDropDown("Language", ControlWidth);
        // Opening the list is a press, for the sound; the choice itself comes through Changed.
        _language.Opened += () => Press(BtnType.Languages);
        _language.Changed += index =>
        {
            Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
            this.Publish<IDropDownChange, int>(index);
        };
    }

    private void BuildOpacityPage(Element page)
    {
        page.AddNote("SETTINGS_OPACITY_TEXT");
        // Controls faded out completely couldn't be found again, so this slider has a lower limit
        // that the other two don't get.
        AddSlider(page, SldType.ControlsOpacity, "SETTINGS_OPACITY_CONTROLS", SettingsIcons.Buttons).Min = SettingsHolder.MINOpacity;
        AddSlider(page, SldType.MapOpacity, "SETTINGS_OPACITY_MAP", SettingsIcons.Map);
        AddSlider(page, SldType.PointerOpacity, "SETTINGS_OPACITY_POINTER", SettingsIcons.Crosshair);
        // Keeps the row that AddToggle returns, for ShowReminders to hide.
        _reminders = AddToggle(page, TglType.Reminders, "SETTINGS_REMINDERS", Icons.Chat);
        page.AddNote("SETTINGS_KEYS");
    }

    private Element AddPage(Element body, Element tabs, string name, string term, SwipeClickHandler.ActionType swipe)
    {
        // Both pages have one height, so that the tabs stay under the pointer.
        var page = body.AddColumn(8).Sized(null, PageHeight);
        // Starting from a width of 0, the tabs grow to share the row, whatever the length of their
        // captions.
        var tab = tabs.AddCardButton(name).Sized(0, 72).Padded(10).Growing();
        tab.AddStyled("Caption", term, SkinText.Strong, 36, SkinColors.Cream);
        var selector = tab.AddImage("Selector", SkinArt.Bar, SkinColors.Amber).At(Anchor.Bottom, 0, 4).Sized(220, 10);
        tab.Page = page;
        _pages.Add((page, tab, selector));

        // Each tab opens its own page, by a click or by a swipe in the one direction given to it.
        tab.Clicked += () => SwitchTo(page);
        var swipes = tab.Object.Add<SwipeClickHandler>();
        swipes.AddAllowedAction(swipe);
        swipes.OnSwipeClick += action =>
        {
            if (action == swipe)
                SwitchTo(page);
        };
        return page;
    }

    /// <summary>
    /// The player's way to a page, with sounds and a report. The event doesn't change the page;
    /// ShowPage does that.
    /// </summary>
    private void SwitchTo(Element page)
    {
        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        this.Publish<IBtnClick, BtnType>(BtnType.OpacityWindowShower);
        Infrastructure.AudioSystem.PlaySound(UiSounds.Slider);
        ShowPage(page);
    }

    /// <summary>
    /// Expects a page made by AddPage. It shows that one, hides the rest, and marks its tab by
    /// colour and bar.
    /// </summary>
    private void ShowPage(Element shown)
    {
        foreach (var (page, tab, selector) in _pages)
        {
            page.Shown = selector.Shown = page == shown;
            tab.Artwork = page == shown ? SkinArt.BlueButton : SkinArt.Card;
        }

        // The chosen tab is raised above its neighbours, so that they don't cover its edge.
        _pages.Select(each => each.Tab).BringToFront(_pages.Find(each => each.Page == shown).Tab);
    }

    /// <summary>
    /// Returns the whole row, so that a caller can hide it, while the toggle itself is kept under
    /// its type for the Show methods.
    /// </summary>
    private Element AddToggle(Element page, TglType type, string term, Artwork icon)
    {
        var row = page.AddCaptionedRow(term, icon);
        _toggles[type] = row.AddToggle(type.ToString());
        _toggles[type].Changed += isOn =>
        {
            Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
            this.Publish<ITglClick, TglType, bool>(type, isOn);
        };
        return row;
    }

    /// <summary>
    /// Returns the slider, unlike AddToggle, so that a caller can set its range.
    /// </summary>
    private Slider AddSlider(Element page, SldType type, string term, Artwork icon)
    {
        var slider = _sliders[type] = page.AddCaptionedRow(term, icon).AddSlider(type.ToString(), ControlWidth);
        // Sent for each change, without a sound, so the setting follows the handle.
        slider.Changed += value => this.Publish<ISldChanged, SldType, float>(type, value);
        return slider;
    }

    private Button OnPress(Button button, BtnType type)
    {
        button.Clicked += () => Press(type);
        return button;
    }

    /// <summary>A double click counts once.</summary>
    private void Press(BtnType type)
    {
        // After a press at 10.0 the next one counts from 10.5. One at 10.3 is dropped even on
        // another button, so a double click on the shop can't also close the window.
        if (Runtime.Clock.RealTime < _nextPress)
            return;

        _nextPress = Runtime.Clock.RealTime + PressInterval;
        Infrastructure.AudioSystem.PlaySound(UiSounds.Button);
        this.Publish<IBtnClick, BtnType>(type);
    }
}
