using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.GenericCoins;
using Gloamvale.Game.Ui.Popups.Queue;

namespace Gloamvale.Game.Quests.Rewards;

/// <summary>
/// Pays the reward of a quest in the frame that completes it, and shows it as soon as no other window is open, one after another. What a
/// level doesn't get to show, the next one does.
/// </summary>
public sealed class QuestRewardHandler(
    QuestRewardStatusHolder rewardStatus,
    QuestStatusHolder statuses,
    IConfigHolder configs,
    IWindowHandler windows,
    IPayoutProvider payouts,
    Settlement settlement,
    IInventoryProvider inventory,
    PromptMessageWindowValidator prompts,
    QuestInitializeStatus story,
    Departure departure) : IQuestDataObserver<QuestStatus>, ITickable, IDisposable
{
    private readonly Queue<QuestRewardData> _unseen = [];
    private bool _isWatching;
    private bool _isShowing;
    private bool _isFree;
    private bool _inventoryFull;

    // A window that a film holds back would be lost with the level, if that is left behind the film.
    private bool IsScreenFree => !windows.IsCovered && !prompts.IsLocked && !departure.HasBegun;

    public void Update(int questId, QuestStatus data)
    {
        if (data != QuestStatus.Completed || rewardStatus.Collected.Contains(questId))
            return;

        foreach (var reward in RewardsOf(questId))
        {
            Pay(reward);
            _unseen.Enqueue(reward);
        }
    }

    public void Tick()
    {
        // The story's start opens the journal's button, which would lie on top of the popup and take the Escape key from it.
        if (!story.IsInit)
            return;

        if (!_isWatching)
            Watch();

        if (_isShowing || (_unseen.Count == 0 && !_inventoryFull))
            return;

        // A film ends one frame before the story goes on, which may be out of the level.
        (var wasFree, _isFree) = (_isFree, IsScreenFree);
        if (!wasFree || !_isFree)
            return;

        if (_unseen.TryDequeue(out var reward))
        {
            _isShowing = true;
            rewardStatus.Unseen.Remove(reward.questId);
            windows.OpenWindow(
                WindowType.QuestRewardWindow, new QuestRewardPopupData(reward.payouts ?? [], () => _isShowing = false));
            return;
        }

        _inventoryFull = false;
        windows.OpenWindow(
            WindowType.GenericCoinsPopup,
            new GenericCoinsPopupOpenData { BodyKey = "POP_TEXT_SENT_TO_CHEST", GreenButtonKey = "POP_BUT_GOT_IT" });
    }

    public void Dispose() => statuses.Detach(this);

    private void Watch()
    {
        _isWatching = true;
        foreach (var reward in rewardStatus.Unseen.SelectMany(RewardsOf))
            _unseen.Enqueue(reward);

        // That also pays what older saves still owe: there a reward waited for its window to close.
        statuses.Attach(this);
    }

    private IEnumerable<QuestRewardData> RewardsOf(int questId) =>
        (configs.QuestsConfigs.questRewards ?? []).Where(reward => reward.questId == questId).Take(1);

    private void Pay(QuestRewardData reward)
    {
        inventory.PayoutInventoryFullEvent += OnInventoryFull;
        settlement.Settle(() => Note(reward.questId), () => payouts.GivePayout("QuestSource", reward.payouts ?? []));
        inventory.PayoutInventoryFullEvent -= OnInventoryFull;
    }

    private void Note(int questId)
    {
        rewardStatus.Collect(questId);
        rewardStatus.Unseen.Add(questId);
    }

    private void OnInventoryFull() => _inventoryFull = true;
}
