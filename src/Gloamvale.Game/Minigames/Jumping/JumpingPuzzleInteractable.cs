/*
 * Puts the jumping course behind a talk with a person and guards it with a wait whose end is kept
 * in the player's record. On start it shortens a wait that is too long and, if any is left, shows
 * a countdown by the person. An interaction is answered with a tutorial text, the time left or a
 * confirmation popup, checked in that order. Accepting charges the wait, then fetches the course's
 * controller, begins it and switches this object off.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Ads;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.People;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Popups.Confirmation;
using Gloamvale.Game.Ui.Popups.Toast;
using IConfigHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Minigames.Jumping;

/// <summary>Makes a person offer the jumping course. Each attempt, however it ends, costs the whole cool-down.</summary>
public sealed class JumpingPuzzleInteractable(Npc interactable) : Component
{
    public const string CourierModel = "Models/People/Courier";

    private const string TimerKey = "JumpingTimerBillboardTextView";

    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ViewPool _viewPool = null!;
    [Inject] private readonly IConfigHolder _configs = null!;
    [Inject] private readonly TimeHelper _time = null!;
    [Inject] private readonly PlayerDataHolder _playerData = null!;
    [Inject] private readonly GlobalDataHolder _global = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;

    public Vector3 TimerSpawnPosition { get; init; } = new(0, 1.9f, 0);

    /// <summary>
    /// With a stored end of 1000 this gives 60 at second 940 and 0 from second 1000 on; 0 means
    /// that the course is open.
    /// </summary>
    public long TimeLeft => Math.Max(0, _playerData.Data.nextJumpingPuzzleTime - _time.NowSeconds);

    public static void BuildCourier(SceneObject root)
    {
        var courier = new NpcCharacter(CourierModel, "JUMPING_COURIER", Voice: "event:/Quests/Mumble").Build(root);
        root.Add(new JumpingPuzzleInteractable(courier) { TimerSpawnPosition = new Vector3(0, 2.25f, 0) });
    }

    /// <summary>
    /// SpawnTimer pops its label from the pool by this same key.
    /// </summary>
    [Template(TimerKey)]
    public static void BuildTimer(SceneObject root) => root.Add<BillboardTextView>();

    protected override void OnStart()
    {
        interactable.OnInteracted += OnInteract;
        // This goes before TimeLeft is read, so that the countdown starts from the shortened end.
        ForgiveTheClock();
        if (TimeLeft > 0)
            SpawnTimer().Forget(Log);
    }

    // A wait of more than the whole cool-down comes from a clock that was set back since.
    private void ForgiveTheClock()
    {
        _configs.Get(out JumpingPuzzleConfig config);
        // The ref makes the assignment below land in the record itself. At second 1000 with a
        // delay of 600, an end of 5000 becomes 1600, while 1200 or a past end stays as it is.
        ref var end = ref _playerData.Data.nextJumpingPuzzleTime;
        end = Math.Min(end, _time.NowSeconds + (long)config.delayBetweenGames);
    }

    private void OnInteract()
    {
        ForgiveTheClock();
        if (_global.Data.isTutorialActive)
            Say(Runtime.Texts.Get("JUMPING_PRETUTOR"));
        else if (TimeLeft > 0)
            Say(Runtime.Texts.Format("JUMPING_TIME", ClockPlate.Format(TimeLeft)));
        else
            Offer();
    }

    private void Say(string text) => _windows.OpenWindow(WindowType.PopupText, new PopupTextData(text, Duration: 5000));

    private void Offer()
    {
        _configs.Get(out JumpingPuzzleConfig config);
        // The list pattern turns away null and empty lists; All by itself would accept an empty
        // one.
        if (config.pathways is not [_, ..] courses || !courses.All(IsPlayable))
        {
            Log.Error("The jumping course can't start: each of JumpingPuzzleConfig's pathways needs a known id, a duration and rewards.");
            return;
        }

        _windows.OpenWindow(WindowType.ConfirmationPopup, new ConfirmationPopupData(
            "JUMPING_TITLE", "JUMPING_TEXT", "POP_BUT_YES", "POP_BUT_NO", OnConfirmation,
            closeButtonEnabled: true, acceptForAds: true, AdPlacement.jumping_puzzle_confirmation));

        void OnConfirmation(bool isAccepted)
        {
            if (isAccepted)
                Begin(config).Forget(Log);
        }
    }

    /// <summary>
    /// The id doubles as the key of the course's template, so an id without such content is refused
    /// before the player pays with the wait.
    /// </summary>
    private bool IsPlayable(ConcreteJumpingPuzzleConfig course) =>
        course is { id: { } id, gameDuration: > 0, rewards: [_, ..] } && Runtime.Content.Has<Template>(id);

    private async Task Begin(JumpingPuzzleConfig config)
    {
        // The wait is charged before the await: a second talk while the view loads already finds
        // time left, and a failed load doesn't refund it. The cast drops fractions, so 90.9 counts
        // as 90.
        _playerData.Data.nextJumpingPuzzleTime = _time.NowSeconds + (long)config.delayBetweenGames;
        (await _viewPool.PopAsync<JumpingPuzzleController>(nameof(JumpingPuzzleController)))!.Begin(config);
        Object.IsActive = false;
    }

    private async Task SpawnTimer()
    {
        var label = (await _viewPool.PopAsync<BillboardTextView>(TimerKey, Object))!;
        label.SetTarget(_player.MainCamera.Object);
        label.SetPosition(TimerSpawnPosition);

        // Reading the player's record has it saved, so that is done once.
        for (var end = _playerData.Data.nextJumpingPuzzleTime; _time.NowSeconds < end;)
        {
            label.SetText(ClockPlate.Format(end - _time.NowSeconds));
            // Each pass compares the fixed end with the clock again, so delays that run late don't
            // add up.
            await Scheduler.Delay(1, TimeKind.Game, Token);
        }
        label.Push();
    }
}
