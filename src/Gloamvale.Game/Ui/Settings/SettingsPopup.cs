/*
 * Controls the settings window: Open pauses the game and fills the view from the settings, the
 * scene, the reminders and the cloud, and the OnEvent overloads write each change straight back,
 * so there is nothing to confirm or undo on closing. The view sends buttons, toggles, sliders and
 * the language choice as four separate events. While the window is open, the cloud row follows the
 * cloud status and the language; OnClose ends that and lets the game go on.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Player.Progress;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Menu.Cloud;

namespace Gloamvale.Game.Ui.Settings;

/// <summary>The options of the main menu and of every level. It only stores them: what depends on one listens to the holder.</summary>
public sealed class SettingsPopup(
    SettingsPopupView view,
    IWindowHandler windows,
    IWindowControllerFactory sceneWindows,
    SettingsHolder settings,
    DifficultyDataHolder difficulty,
    GameProgressCtrl progress,
    SceneController scenes,
    AnalyticProvider analytics,
    TimeManager pause,
    CloudSyncController cloud,
    DeviceId device,
    TimeProvider time,
    IReminderSwitch reminders,
    IHudHandler? hud = null)
    : Controller<SettingsPopupView>(view, windows), IBtnClick, ITglClick, ISldChanged, IDropDownChange
{
    private const float CloudEnableTimeout = 15;

    /// <summary>
    /// The list behind the drop-down, in the same order. The event brings back only an index, so
    /// the two must be filled together.
    /// </summary>
    private List<(string Name, string Shown)> _languages = [];

    public override void Open(object? openData)
    {
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
        pause.PauseGame(this);

        var isMenu = scenes.IsMainMenu();
        // The menu always lets the player shop, while in a level the difficulty decides. Whether
        // the scene has a shop window at all is a separate question, and without one the buttons
        // disappear.
        ConcreteView.ShowPlace(isMenu, hasShop: sceneWindows.Contains(WindowType.Shop), mayShop: isMenu || difficulty.MayShop);
        ConcreteView.GhostNote.Shown = progress.IsGhostStory;
        ConcreteView.ShowOptions(settings.Data, device.GetId());
        ConcreteView.ShowReminders(reminders.HasService, reminders.HasPermission);

        // A language without tables would be a choice that does nothing.
        var texts = Runtime.Texts;
        _languages = [.. Const.Languages.Where(language => texts.Match(language.Name) is not null)];
        // Gives -1 if no entry matches the current language, and the view then selects the first
        // one.
        ConcreteView.ShowLanguages(
            _languages.Select(language => language.Shown), _languages.FindIndex(language => texts.Match(language.Name) == texts.Language));

        cloud.StatusChanged += RefreshCloudRow;
        // The row's text is composed in code, so it must be made again when the language changes.
        texts.LanguageChanged += RefreshCloudRow;
        RefreshCloudRow();
    }

    public override void OnClose()
    {
        // The pause is held in this object's name, so it has to be released with the same one.
        pause.ResumeGame(this);
        cloud.StatusChanged -= RefreshCloudRow;
        Runtime.Texts.LanguageChanged -= RefreshCloudRow;
    }

    public override void Back() => OnEvent(BtnType.Close);

    public void OnEvent(BtnType button)
    {
        switch (button)
        {
            case BtnType.Close:
                Leave(ButtonId.Close);
                break;
            case BtnType.Menu:
                // There is no HUD where the scene supplies none, as the optional parameter allows.
                hud?.SetHudActive(false);
                Leave(ButtonId.ToMenu);
                scenes.LoadMainMenu();
                break;
            case BtnType.Shop:
                OpenShop(ButtonId.ToShop, null);
                break;
            case BtnType.GunsShop:
                OpenShop(ButtonId.ToGunsShop, new ShopOpenData { ShopName = "VendingMachine" });
                break;
            // The view has already changed the page, so this only reports it.
            case BtnType.OpacityWindowShower:
                analytics.GetEvent<IWindowSwipeButtonDesignAe>().Publish(Type, ButtonId.ToOpacity);
                break;
            case BtnType.DeviceId:
                Runtime.Desktop.Clipboard = device.GetId();
                WindowHandler.OpenWindow(WindowType.SimplePopupText, Runtime.Texts.Get("SETTINGS_COPIED"));
                break;
            case BtnType.CloudSaveSync:
                (cloud.Status == CloudSyncStatus.OptedOut ? EnableCloud() : cloud.SyncNowAsync()).Forget(Runtime.Log);
                break;
            case BtnType.CloudSaveMore:
                WindowHandler.OpenWindow(WindowType.CloudSaveWindow);
                break;
        }
    }

    /// <summary>
    /// The discard lets a switch expression stand as a statement: the chosen arm does the
    /// assignment. A new toggle without an arm throws.
    /// </summary>
    public void OnEvent(TglType toggle, bool isOn) => _ = toggle switch
    {
        TglType.Music => settings.Music = isOn,
        TglType.Sound => settings.Sounds = isOn,
        TglType.LeftHanded => settings.LeftHanded = isOn,
        TglType.Reminders => reminders.HasPermission = isOn,
        _ => throw new ArgumentOutOfRangeException(nameof(toggle)),
    };

    public void OnEvent(SldType slider, float value) => _ = slider switch
    {
        SldType.Sensitivity => settings.Sensitivity = value,
        SldType.ControlsOpacity => settings.ControlsUIOpacity = value,
        SldType.MapOpacity => settings.MapUIOpacity = value,
        SldType.PointerOpacity => settings.PointerUIOpacity = value,
        _ => throw new ArgumentOutOfRangeException(nameof(slider)),
    };

    /// <summary>
    /// If the second of three known languages has no tables, index 1 means the third, so the
    /// filtered list must be used and not Const.Languages.
    /// </summary>
    public void OnEvent(int language) => Runtime.Texts.SetLanguage(_languages[language].Name);

    private void Leave(ButtonId by)
    {
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, by);
        // Reported on leaving, so that only the final choice counts, however often the player has
        // changed it.
        analytics.GetEvent<ISettingSetDesignAe>().Publish(SubEventId.Language, Runtime.Texts.Language.Name);
        Close();
    }

    private void OpenShop(ButtonId by, ShopOpenData? shop)
    {
        WindowHandler.OpenWindow(WindowType.Shop, shop);
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, by);
        Close();
    }

    private async Task EnableCloud()
    {
        using var patience = new CancellationTokenSource();
        // False means that the time ran out first. The attempt is then cancelled, so that it
        // doesn't finish long after the player has stopped waiting.
        if (!await Runtime.Scheduler.Within(CloudEnableTimeout, cloud.EnableAsync(patience.Token)))
            patience.Cancel();
    }

    private void RefreshCloudRow() => ConcreteView.CloudRow.Show(cloud, time);
}
