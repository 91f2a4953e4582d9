using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.GenericCoins;

namespace Gloamvale.Game.Quests.Rewards;

/// <summary>
/// Shows the rewards of completed quests one after another, and pays each when its window has been closed. What a level leaves
/// unpaid, the next one offers again.
/// </summary>
public sealed class QuestRewardHandler(
    QuestRewardStatusHolder rewardStatus,
    QuestStatusHolder statuses,
    IConfigHolder configs,
    IWindowHandler windows,
    IPayoutProvider payouts,
    IInventoryProvider inventory,
    PlayerStateHolder player,
    QuestInitializeStatus story,
    Departure departure,
    PlayerControllerNew body,
    Clock clock) : IQuestDataObserver<QuestStatus>, IInitializable, ITickable, IDisposable
{
    private const float StandingSpeed = 0.3f;
    private const float StandingSeconds = 0.3f;

    private readonly List<QuestRewardData> _pendingRewards = [];
    private double _movedUntil;
    private bool _isShowing;
    private bool _inventoryFull;

    // He has no control behind the loading window either.
    // A window in the middle of a run or a jump would take the key that was meant for it.
    private bool IsPlayerFree => clock.Time >= _movedUntil && !windows.IsCovered
        && !player.HasAnyState(PlayerState.IsControlDisabled | PlayerState.IsCaught);

    public void Initialize() => statuses.Attach(this);

    public void Update(int questId, QuestStatus data)
    {
        if (data == QuestStatus.Completed && !rewardStatus.Collected.Contains(questId) && !_pendingRewards.Exists(IsOfQuest))
            _pendingRewards.AddRange((configs.QuestsConfigs.questRewards ?? []).Where(IsOfQuest).Take(1));

        bool IsOfQuest(QuestRewardData reward) => reward.questId == questId;
    }

    public void Tick()
    {
        if (body.RigidBody.Velocity.Length() > StandingSpeed)
            _movedUntil = clock.Time + StandingSeconds;

        // The story's start opens the journal's button, which would lie on top of the popup and take the Escape key from it.
        if (!story.IsInit)
            return;

        // The window doesn't stop the game.
        if (_isShowing)
            body.LookRound();
        if (_isShowing || (_pendingRewards.Count == 0 && !_inventoryFull) || !IsPlayerFree || departure.HasBegun)
            return;

        if (_pendingRewards.Count > 0)
        {
            _isShowing = true;
            var reward = _pendingRewards[0];
            windows.OpenWindow(
                WindowType.QuestRewardWindow, new QuestRewardPopupData(reward.payouts ?? [], GiveRewards, reward.questId));
            return;
        }

        _inventoryFull = false;
        windows.OpenWindow(
            WindowType.GenericCoinsPopup,
            new GenericCoinsPopupOpenData { BodyKey = "POP_TEXT_SENT_TO_CHEST", GreenButtonKey = "POP_BUT_GOT_IT" });
    }

    public void Dispose() => statuses.Detach(this);

    private void GiveRewards()
    {
        if (departure.HasBegun || !_isShowing)
            return;

        (var reward, _isShowing) = (_pendingRewards[0], false);
        _pendingRewards.RemoveAt(0);
        rewardStatus.Collect(reward.questId);
        inventory.PayoutInventoryFullEvent += OnInventoryFull;
        try
        {
            payouts.GivePayout("QuestSource", reward.payouts ?? []);
        }
        finally
        {
            inventory.PayoutInventoryFullEvent -= OnInventoryFull;
        }
    }

    private void OnInventoryFull() => _inventoryFull = true;
}
