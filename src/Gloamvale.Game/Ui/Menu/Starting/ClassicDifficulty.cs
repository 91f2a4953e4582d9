/*
 * Runs a difficulty window with mode tabs, tuning bars and a tutorial switch. The view raises one
 * event for button presses and another for the switch; Difficulty handles the buttons that differ
 * here and passes the rest to DifficultyBase, which keeps the current mode and calls ShowMode to
 * redraw. Continue and New Game first open the house pages and carry on from the callback given to
 * them. The tutorial flags live in the global data, where the switch writes them and Play reads
 * them later.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Payouts;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Starting;

public interface ITutorialToggleClick : IEvent<ITutorialToggleClick, bool>;

/// <summary>
/// The older difficulty window, with bars for each mode's tuning and a switch for the tutorial. The story begins from the older catalogue
/// of houses. The menu uses the newer windows.
/// </summary>
public sealed class Difficulty(
    DifficultyView view,
    IWindowHandler windows,
    StoryStart story,
    AnalyticProvider analytics,
    DifficultyDataHolder tuning,
    GlobalDataHolder global) : DifficultyBase<DifficultyView>(view, windows, story, analytics), ITutorialToggleClick
{
    public override void Open(object? openData)
    {
        base.Open(openData);
        // A tutorial that was put off also shows as on. The switch is set silently because Changed
        // leads to OnEvent(bool), which would report a click and clear isTutorialPutOff.
        ConcreteView.TutorialToggle.SetSilently(global.Data.isTutorialActive || global.Data.isTutorialPutOff);

        // In this window a switch decides about the first night, and not whether the game was started before.
        global.Data.isFirstLaunch = false;
        WindowHandler.OpenWindow(WindowType.SkinSwipe);
    }

    public override void OnClose() => WindowHandler.CloseWindow(WindowType.SkinSwipe);

    public override void OnEvent(DifficultyBtn btnType)
    {
        switch (btnType)
        {
            case DifficultyBtn.Apple:
                WindowHandler.OpenWindow(WindowType.Shop);
                break;
            case DifficultyBtn.Play:
                ChooseHouse(Play);
                break;
            case DifficultyBtn.PlayNew:
                ChooseHouse(() => base.OnEvent(btnType));
                break;
            // Mode tabs, Back and PlayForAds go on to the base class, so a Ghost game starts
            // without the house pages.
            default:
                base.OnEvent(btnType);
                break;
        }
    }

    public void OnEvent(bool isOn)
    {
        Report(ButtonId.TutorialTogle);
        (global.Data.isTutorialActive, global.Data.isTutorialPutOff) = (isOn, false);
    }

    protected override void ShowMode()
    {
        tuning.SetDifficultyLevel(CurrentMode);
        ConcreteView.ChangeMode(CurrentMode, Story.ContinuableMode, tuning.GetDiffSettingsByMode(CurrentMode));
    }

    private void ChooseHouse(Action play) => WindowHandler.OpenWindow(WindowType.HouseSkinPages, new HouseSkinCatalogOpenData(play));

    private void Play()
    {
        if (Story.IsInOtherTown)
        {
            // The base class is called directly, as this window's own OnEvent would open the house
            // pages a second time.
            base.OnEvent(DifficultyBtn.PlayNew);
            return;
        }

        Report(ButtonId.Play);
        var next = Story.NextLevel;
        // The saved level is used when the tutorial is off and the level's scene exists; otherwise
        // the first level is loaded. With NextLevel at Level3 and the tutorial on, that gives
        // Level1.
        Story.Continue(!global.Data.isTutorialActive && Runtime.Scenes.Has(next) ? next : Scenes.Level1);
    }
}

public sealed class DifficultyView : ViewUi<Difficulty, IDifficultyBtnClick, ITutorialToggleClick>
{
    /// <summary>
    /// One colour per tab, read by the mode's number, so a new mode needs another entry here.
    /// </summary>
    private static readonly Color[] TabColors = [Color.White, new(0, 1, 0), new(1, 235f / 255, 4f / 255), new(1, 0, 0)];

    private readonly List<Button> _tabs = [];
    private readonly List<GradientProgressBar> _bars = [];
    private Button _playBtn = null!;
    private Button _playNewGameBtn = null!;
    private Button _playForAdsBtn = null!;

    public Toggle TutorialToggle { get; private set; } = null!;

    public void ChangeMode(DifficultyMode mode, DifficultyMode? saved, DifficultySettings tuning)
    {
        foreach (var (index, tab) in _tabs.Index())
        {
            // Tabs were added in the order of Enum.GetValues, which sorts by value, so position
            // and number agree while the modes count up from 0 without gaps.
            var isChosen = index == (int)mode;
            Runtime.Tweens.StopFor(tab.Object);
            tab.Object.ScaleTo(isChosen ? 1.15f : 1, 0.2f).Unscaled();
            tab.Caption!.Color = isChosen ? TabColors[index] : SkinColors.Lilac;
        }

        // Same order as the bars' captions in Build. Zip pairs them by position and stops at the
        // shorter list, so a missing entry raises no error.
        float[] values =
            [tuning.questDifficultyCoefficient, tuning.hintsCoefficient, tuning.enemyAgressivenessCoefficient,
                tuning.trapsDangerCoefficient];
        foreach (var (bar, value) in _bars.Zip(values))
        {
            Runtime.Tweens.StopFor(bar);
            bar.ValueTo(value, 0.8f).Unscaled();
        }

        _playForAdsBtn.Shown = mode == DifficultyMode.Ghost;
        // Ghost mode shows just the PlayForAds button of the three; other modes show the opposite,
        // together with the switch's parent. This reads _playForAdsBtn.Shown back, so that must be
        // set first.
        _playBtn.Shown = _playNewGameBtn.Shown = TutorialToggle.Parent!.Shown = !_playForAdsBtn.Shown;
        // A null saved mode equals none of the modes, so the button is then disabled.
        _playBtn.Interactable = mode == saved;
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("DIFFICULTY_TITLE", width: 1360);
        var tabs = dialog.Body.AddRow(44);
        foreach (var mode in Enum.GetValues<DifficultyMode>())
            _tabs.Add(Add(tabs, (DifficultyBtn)mode, $"DIFFICULTY_{mode}", ButtonKind.Secondary));
        foreach (var term in new[] { "DIFFICULTY_QUESTS", "DIFFICULTY_HINTS", "DIFFICULTY_ENEMIES", "DIFFICULTY_TRAPS" })
            _bars.Add(dialog.Body.AddCaptionedRow(term).Add<GradientProgressBar>("Tuning").Sized(760, 40));
        TutorialToggle = dialog.Body.AddCaptionedRow("DIFFICULTY_TUTORIAL").AddToggle("Tutorial");
        TutorialToggle.Changed += isOn => this.Event2(isOn);

        var apples = Add(dialog.Buttons, DifficultyBtn.Apple, null, ButtonKind.Secondary);
        apples.Caption!.Object.Add(new Purse(apples.AddIcon(Icons.Apple)));
        _playForAdsBtn = Add(dialog.Buttons, DifficultyBtn.PlayForAds, "DIFFICULTY_NEW_GAME", ButtonKind.Primary);
        _playNewGameBtn = Add(dialog.Buttons, DifficultyBtn.PlayNew, "DIFFICULTY_NEW_GAME", ButtonKind.Secondary);
        _playBtn = Add(dialog.Buttons, DifficultyBtn.Play, "DIFFICULTY_CONTINUE", ButtonKind.Primary);
        OnClick(dialog.CloseButton, () => this.Event1(DifficultyBtn.Back));

        Button Add(Element parent, DifficultyBtn type, string? term, ButtonKind kind) =>
            parent.AddButton($"{type}", term, kind).With(button => OnClick(button, () => this.Event1(type)));
    }
}
