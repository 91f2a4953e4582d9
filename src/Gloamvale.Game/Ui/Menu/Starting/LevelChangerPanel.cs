/*
 * Lets the player choose which reached level the saved story goes on in. On opening, the
 * controller works out how many levels are open and which one is next, and has the view lock and
 * select its cards. A click on a card comes back as an event whose number is the card's index; it
 * moves _chosen, and Play passes the level at that index to StoryStart. LevelCard draws one card's
 * locked and chosen states.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Menu.Starting;

/// <summary>The first four are the cards, in the order of the levels.</summary>
public enum LevelChangerButtonType
{
    /// <summary>
    /// These four numbers are indexes into Levels and into the view's cards, and the code casts
    /// between them, so they must start at 0 and follow the order of Levels.
    /// </summary>
    BaseCityMap = 0,
    BasementMap = 1,
    MarsBaseMap = 2,
    MarsCityMap = 3,
    Play = 4,
    Back = 5,
}

/// <summary>Continues the saved story in one of the levels that it has reached.</summary>
public sealed class LevelChangerPanelController(
    LevelChangerPanelView view, IWindowHandler windows, PlayerDataHolder player, AnalyticProvider analytics, StoryStart story)
    : Controller<LevelChangerPanelView>(view, windows), LevelChangerPanelView.IBtnClick
{
    private int _chosen;

    public override void Open(object? openData)
    {
        // The first level counts as reached even with a count of 0. TakeWhile stops at the first
        // level without a scene: with a count of 3 and no Level2 scene, just Level1 is left.
        var reached = LevelChangerPanelView.Levels.Take(Math.Max(1, player.Data.availableLevelsCount)).TakeWhile(Runtime.Scenes.Has)
            .ToList();
        // IndexOf gives -1 for a next level that is not open, and then the first card is chosen.
        _chosen = Math.Max(0, reached.IndexOf(story.NextLevel));
        ConcreteView.InitButtons(reached.Count);
        ConcreteView.SelectButton(_chosen);
    }

    public void OnEvent(LevelChangerButtonType button)
    {
        switch (button)
        {
            case LevelChangerButtonType.Play:
                Report(ButtonId.Play);
                story.Continue(LevelChangerPanelView.Levels[_chosen]);
                break;
            case LevelChangerButtonType.Back:
                Report(ButtonId.Close);
                Close();
                break;
            // The remaining values are cards. Locked cards are not interactable, so a click keeps
            // _chosen within the open levels.
            default:
                Report(ButtonId.ChangeLevel);
                ConcreteView.SelectButton(_chosen = (int)button);
                break;
        }
    }

    private void Report(ButtonId button) => analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, button);
}

/// <summary>All four cards fit on a desktop's screen, so there is nothing to scroll.</summary>
[WindowTemplate(WindowType.ChangeLevel, WindowAttribute.Modal)]
public sealed class LevelChangerPanelView : ViewUi<LevelChangerPanelController, LevelChangerPanelView.IBtnClick>
{
    /// <summary>
    /// The names also serve as keys: LevelCard builds its picture path and title from them.
    /// </summary>
    public static readonly IReadOnlyList<string> Levels = [Scenes.Level1, Scenes.Level2, Scenes.Level3, Scenes.Level4];

    private readonly List<LevelCard> _cards = [];

    public interface IBtnClick : IEvent<IBtnClick, LevelChangerButtonType>;

    public void InitButtons(int unlocked)
    {
        foreach (var (index, card) in _cards.Index())
            card.SetLocked(index >= unlocked);
    }

    public void SelectButton(int chosen)
    {
        foreach (var (index, card) in _cards.Index())
            card.SetSelected(index == chosen);
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("LEVELS_TITLE", width: 1560);
        var row = dialog.Body.Add("Levels").LaidOut(new Row(28, Stretches: true));
        foreach (var (index, level) in Levels.Index())
        {
            var button = row.AddOptionCard(level).Growing();
            _cards.Add(new LevelCard(button, level));
            OnClick(button, () => this.Event1((LevelChangerButtonType)index));
        }

        var play = dialog.Buttons.AddButton("Play", "MENU_PLAY", icon: Icons.Play)
            .Sized(400, 104).With(button => button.Keys = [Key.PadStart]);
        OnClick(play, () => this.Event1(LevelChangerButtonType.Play));
        OnClick(dialog.CloseButton, () => this.Event1(LevelChangerButtonType.Back));
    }
}

/// <summary>A locked card gives nothing away of its level.</summary>
public sealed class LevelCard
{
    private readonly Button _button;
    private readonly string _level;
    private readonly Element _selection;
    private readonly Image _picture;
    private readonly Label _name;

    public LevelCard(Button button, string level)
    {
        (_button, _level) = (button, level);
        _selection = button.AddImage("Chosen", SkinArt.ChosenFrame).Filling();
        var well = button.AddWell().Padded(0).Sized(null, 340);
        well.AddIcon(Icons.Lock, 110, SkinColors.Blue);
        _picture = well.AddImage("Picture").Filling(5);
        _name = button.AddHeading();
    }

    public void SetLocked(bool isLocked)
    {
        var (content, key) = (_button.Runtime.Content, $"Pictures/Levels/{_level}");
        (_button.Interactable, _picture.Shown) = (!isLocked, !isLocked && content.Has<Picture>(key));
        // Loaded the first time the card is open and has a picture, and kept from then on; a card
        // that is still locked loads nothing.
        _picture.Artwork ??= _picture.Shown ? new PictureArtwork(content.Require<Picture>(key)) : null;
        // An open card shows the level's name. A closed one says locked when its scene exists, and
        // coming soon when it doesn't.
        _name.Term = !isLocked ? $"LEVELS_{_level}" : _button.Runtime.Scenes.Has(_level) ? "LEVELS_LOCKED" : "LEVELS_COMING_SOON";
    }

    public void SetSelected(bool isSelected) => _selection.Shown = _button.IsChosen = isSelected;
}
