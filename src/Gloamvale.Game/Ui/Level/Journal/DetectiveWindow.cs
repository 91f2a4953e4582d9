/*
 * Runs the journal: opening pauses the game, makes a tab for each quest giver and shows the quests
 * of the selected one; closing undoes the pause and the subscriptions. Clicks turn the page with a
 * slide, while a change in a quest or task rebuilds the quest page at once. Both ways count up the
 * same turn number, so that a slide still under way gives up when something newer is to be shown.
 * While a hint video is awaited, the journal refuses to be left.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Skins.Houses;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Level.Journal;

public interface ICloseClick : IEvent<ICloseClick>;

public interface ICharacterClick : IEvent<ICharacterClick, NpcType>;

public interface IQuestClick : IEvent<IQuestClick>;

/// <summary>The journal: a tab for each person, with a page of facts and a page of quests. Pages are built within the call.</summary>
public sealed class DetectiveWindow(
    DetectiveWindowView view,
    IWindowHandler windows,
    QuestStatusHolder statuses,
    QuestTaskStatusHolder tasks,
    QuestViewDataBase catalogue,
    NpcInfoDataList people,
    HouseSkinSavesHolder houseSkins,
    TimeManager time,
    IAudioSystem audio,
    Container container,
    TaskNews? news = null) : Controller<DetectiveWindowView>(view, windows),
    ICloseClick, ICharacterClick, IQuestClick, IQuestDataObserver<QuestStatus>, IQuestDataObserver<QuestTaskStatuses>
{
    private const string PageSound = "event:/General/Paper/ShowPaper";

    private readonly List<DetectiveQuestPanel> _questPanels = [];
    private readonly HintVideos _videos = container.Create<HintVideos>();
    private bool _isObserving;
    private int _turns;

    public override void Open(object? openData)
    {
        time.PauseGame(this);
        var givers = catalogue.GetAll().Select(quest => quest.npcType).Distinct().Where(IsListed).ToList();
        ConcreteView.SetPeople(
            givers.Select(giver => (giver, PortraitOf(people.GetInfoByNpcType(giver).shortSpriteName), HasMet(giver))), OpenCharacter);
        // Without news, or with a quest that isn't found, the giver is null, which fits no tab,
        // and nothing is marked.
        ConcreteView.MarkTask(catalogue.Find(news?.CurrentQuest ?? 0)?.npcType);

        // Prefers the person whom the view still has selected, then the neighbour, then the first
        // giver. Somebody who has no tab this time is passed over.
        ConcreteView.SelectNpc(new[] { ConcreteView.CurrentNpcType, NpcType.Neighbor }.Where(givers.Contains)
            .Concat(givers).FirstOrDefault());
        // Updates that come in while attaching are ignored, so the page is built just once, by the
        // call at the end, when everything is connected.
        _isObserving = false;
        tasks.Attach(this);
        statuses.Attach(this);
        _videos.OnAdsStatusChange = isWaiting => ConcreteView.SetCloseButtonInteractable(!isWaiting);
        _isObserving = true;
        LoadQuests();
    }

    public override void OnClose()
    {
        tasks.Detach(this);
        statuses.Detach(this);
        ClearPanels();
        time.ResumeGame(this);
    }

    public override void Back() => Leave();

    void IEvent<ICloseClick>.OnEvent() => Leave();

    void IEvent<IQuestClick>.OnEvent()
    {
        if (!ConcreteView.ShowsQuests)
            TurnTo(ShowQuests).Forget(Runtime.Log);
    }

    public void OnEvent(NpcType person)
    {
        if (!_videos.IsWaiting)
            OpenCharacter(person);
    }

    public void Update(int questId, QuestStatus data) => LoadQuests();

    public void Update(int questId, QuestTaskStatuses data) => LoadQuests();

    private void OpenCharacter(NpcType person)
    {
        // On the quest page, a click on the selected person's tab still leads to the facts. Only
        // when these are open already is there nothing to turn.
        if (person == ConcreteView.CurrentNpcType && !ConcreteView.ShowsQuests)
            return;

        // Has to come before the turn: ShowCharacter reads the selected person when the old page
        // has gone.
        ConcreteView.SelectNpc(person);
        TurnTo(ShowCharacter).Forget(Runtime.Log);
    }

    private void Leave()
    {
        if (!_videos.IsWaiting)
            Close();
    }

    /// <summary>
    /// The neighbour is listed with any house skin, the others only while the cardboard one isn't
    /// chosen.
    /// </summary>
    private bool IsListed(NpcType giver) =>
        giver != NpcType.None && (giver == NpcType.Neighbor || !houseSkins.IsCardboardChosen);

    /// <summary>
    /// The person's first quest in the catalogue decides: its status must be other than None,
    /// unless it opens the whole catalogue. Somebody without quests counts as not met.
    /// </summary>
    private bool HasMet(NpcType person) => catalogue.GetAll().FirstOrDefault(quest => quest.npcType == person) is { } first
        && (first == catalogue.GetAll()[0] || statuses.GetOrDefault(first.id) != QuestStatus.None);

    private PictureArtwork? PortraitOf(string? key) =>
        key is not null && Runtime.Content.Has<Picture>(key) ? new PictureArtwork(Runtime.Content.Require<Picture>(key)) : null;

    private void LoadQuests()
    {
        if (!_isObserving)
            return;

        // Outdates a turn that is still waiting: if it holds 3, the counter is now 4, and it won't
        // put its own page over the quests. Its half-done slide is taken back below.
        _turns++;
        ShowQuests();
        ConcreteView.PutPageBack();
    }

    // A later turn takes over from an earlier one.
    private async Task TurnTo(Action show)
    {
        // Both are taken before the wait. After two quick clicks with turns 5 and 6, the first
        // wakes to find 6, and leaves it to the second to fill the page and bring it back.
        var (turn, token) = (++_turns, Token);
        audio.PlaySound(PageSound);
        await ConcreteView.HidePage();
        if (turn != _turns || token.IsCancellationRequested)
            return;

        show();
        ConcreteView.ShowPage();
    }

    private void ShowCharacter()
    {
        var person = people.GetInfoByNpcType(ConcreteView.CurrentNpcType);
        if (HasMet(person.npcType))
            ConcreteView.SetCharacterInfo(PortraitOf(person.fullSpriteName), person.titleKey, person.descriptionKey);
        else
            ConcreteView.SetCharacterInfo(null, person.titleKey, "JOURNAL_STRANGER_TEXT");
    }

    private void ShowQuests()
    {
        var person = ConcreteView.CurrentNpcType;
        ClearPanels();
        ConcreteView.SetQuestInfo(people.GetInfoByNpcType(person).titleKey ?? "JOURNAL_EMPTY");
        // Quests without any task to show get no card.
        foreach (var quest in catalogue.GetAll().Where(quest => quest.npcType == person && quest.taskViewInfo.Length > 0))
        {
            var card = ConcreteView.QuestPanelRoot.Add<DetectiveQuestPanelView>($"Quest{quest.id}");
            _questPanels.Add(container.Create<DetectiveQuestPanel>(quest, card, _videos));
            // Counted after the panel was added, so the numbers on the cards begin at 1 and have
            // no gaps for quests left out.
            _questPanels[^1].SetData(_questPanels.Count, statuses.GetOrDefault(quest.id), tasks.GetOrDefault(quest.id));
        }

        ConcreteView.ScrollTo(_questPanels.Find(panel => panel.CurrentTask is not null)?.CurrentTask);
    }

    private void ClearPanels()
    {
        _questPanels.ForEach(panel => panel.Dispose());
        _questPanels.Clear();
    }
}
