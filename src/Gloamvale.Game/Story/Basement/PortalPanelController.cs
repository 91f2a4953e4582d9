/*
 * Runs the portal's panel from the first key to the neighbour's chase. A slot's button raises
 * OnActivated, Insert takes the key, plays its film, seats it and lights the slot, and the second
 * key opens the glass. The red button then opens the ring, and once it has sunk the alarm starts
 * and the neighbour is called. The save component hands a stored flag to Init, which goes through
 * the same end steps without films or keys.
 */
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Player;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Locks;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Story.Basement;

/// <param name="Pivot">Where its key comes to lie.</param>
/// <param name="Lights">Lamps and monitor, which shine in their tint.</param>
public sealed record PortalSlot(PortalBtn Button, SceneObject Pivot, IReadOnlyList<Drawable> Lights);

/// <summary>The last lock: the woken star key and the red card, in either order, lift the glass from the red button.</summary>
public sealed class PortalPanelController(PortalSlot keySlot, PortalSlot cardSlot, PortalBtn redButton, PortalRing ring)
    : Component, IViewWorker
{
    private const float GlassSwing = -100;
    private const float PitchToSlots = 18;
    private static readonly Color Dark = Color.Hex(0x4A4A63);

    [Inject] private readonly KeyFilms _films = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly HintModel _hints = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    [Inject] private readonly NpcLevelSpawner _characters = null!;
    [Inject] private readonly Level2NeighborCaller _caller = null!;

    /// <summary>
    /// Null until the alarm starts, and kept so that OnDisable can silence it.
    /// </summary>
    private IClipHolder? _alarmSound;

    public event Action? OnPortalActivated;

    public required SceneObject RedButtonGlass { get; init; }
    public required Drawable AlarmLamps { get; init; }

    /// <summary>Where a neighbour who ignores the player goes.</summary>
    public required SceneObject NeighborDestination { get; init; }

    /// <summary>Where the player stands after a film.</summary>
    public required SceneObject PlayerPlace { get; init; }

    public PortalBtn RedButton => redButton;
    public bool IsPortalActivated { get; private set; }

    /// <summary>A key is on its way into its slot.</summary>
    public bool IsInteracting { get; private set; }

    private PortalBtn[] Buttons => [keySlot.Button, cardSlot.Button, redButton];

    /// <summary>An activated portal opens again, with alarm and neighbour.</summary>
    public void Init(bool isPortalActivated)
    {
        if (!isPortalActivated)
            return;
        // Marks the buttons as used without raising OnActivated, so HandleUsedButton and Insert
        // don't run, and the steps below do what is left of their work.
        Array.ForEach(Buttons, static button => button.SetBtnToActivated());
        CinematicAlienKeyActivateInPanel();
        CinematicCardRedActivateInPanel();
        OpenGlass();
        // Uses the same path as a real press, so the alarm, the event and the neighbour follow
        // only when the button has sunk.
        ClickPortalButton();
    }

    public void StartWork() => ShowMarkers(true);

    public void StopWork() => ShowMarkers(false);

    /// <summary>
    /// Can be repeated: the lamps get the same tint, and the ring returns early when it is already
    /// awake.
    /// </summary>
    public void CinematicAlienKeyActivateInPanel()
    {
        keySlot.Lights.Show(SignalLamp.Yellow);
        ring.ActivatePortal();
    }

    public void CinematicCardRedActivateInPanel()
    {
        cardSlot.Lights.Show(SignalLamp.Yellow);
        ring.UpLadder();
    }

    protected override void OnAttach()
    {
        // Only the end of the glass's swing clears this. Until then a press on the red button is
        // ignored without even a refusal.
        redButton.IsDisabled = true;
        Drawable[] lamps = [.. keySlot.Lights, .. cardSlot.Lights, AlarmLamps];
        lamps.Show(Dark);
    }

    /// <summary>
    /// Paired with OnDisable, so switching the panel off and on doesn't leave two handlers on a
    /// button.
    /// </summary>
    protected override void OnEnable() => Array.ForEach(Buttons, button => button.OnActivated += HandleUsedButton);

    protected override void OnDisable()
    {
        Array.ForEach(Buttons, button => button.OnActivated -= HandleUsedButton);
        _alarmSound?.Stop();
        // Ends a CallNeighbor that is still waiting. Insert is a task and not a routine; its film
        // watches this component instead.
        Routines.StopAll();
    }

    private void HandleUsedButton(PortalBtn button)
    {
        _hints.HideHint(button.Object);
        if (button == redButton)
        {
            _audio.PlaySound3DAtPosition("event:/Level2/BasementActivatePortalButton", Object.Position);
            ClickPortalButton();
        }
        else
        {
            Insert(button == keySlot.Button ? keySlot : cardSlot).Forget(Log);
        }
    }

    private async Task Insert(PortalSlot slot)
    {
        IsInteracting = true;
        // The key leaves the pockets before the film starts, and its view is held here until Seat
        // puts it on the slot's pivot.
        var key = await _films.Take(slot == keySlot ? ItemType.AlienKey : ItemType.CardRed);
        if (IsPlayerAtPanel())
        {
            var film = slot == keySlot ? _films.Play<CinematicAlienKeyActivate>(this) : _films.Play<CinematicCardRedActivate>(this);
            // False means that the panel was switched off or cancelled before the film's end, so
            // the player isn't moved and the slot isn't lit.
            if (!await film)
                return;
            _films.Place(PlayerPlace, PitchToSlots);
        }

        KeyFilms.Seat(key, slot.Pivot);
        if (slot == keySlot)
            CinematicAlienKeyActivateInPanel();
        else
            CinematicCardRedActivateInPanel();
        _audio.PlaySound("event:/General/AlienLock");
        // The flags are set by the press, so the order of the keys doesn't matter. With the star
        // key alone the test is true and false, and the glass stays shut; with the card as well it
        // is true and true.
        if (keySlot.Button.IsActivated && cardSlot.Button.IsActivated)
            OpenGlass();
        IsInteracting = false;
        // Draws the markers afresh, since the red button becomes due once both slots are used.
        ShowMarkers(true);
    }

    // A player who reaches up from the floor below gets no film: it would end with him on the pulpit.
    private bool IsPlayerAtPanel() => _player.Object.Position.Y > PlayerPlace.Position.Y - 1;

    /// <summary>
    /// Changes only the X angle. The button is released when the turn is complete, so it can't be
    /// pressed through moving glass.
    /// </summary>
    private void OpenGlass() => RedButtonGlass.RotateLocalTo(RedButtonGlass.LocalAngles with { X = GlassSwing }, 1)
        .OnComplete(() => redButton.IsDisabled = false);

    private void ClickPortalButton()
    {
        ring.Open();
        redButton.Object.MoveTo(redButton.Object.Position - Vector3.UnitY * 0.1f, 1).OnComplete(() =>
        {
            // Set before the event is raised, so listeners already see the portal as activated.
            IsPortalActivated = true;
            Log.Raise(OnPortalActivated);
            _alarmSound = _audio.PlaySound("event:/Level2/BasementAlarm");
            // Swings the lamps' tint between dark and red, 0.6 for each way.
            Runtime.Tweens.To(this, () => Dark, tint => AlarmLamps.Tint = tint, SignalLamp.Red, 0.6f).Looped(kind: LoopKind.BackAndForth);
            Routines.Start(CallNeighbor());
        });
    }

    private IEnumerator<Wait> CallNeighbor()
    {
        // The neighbour can be looked up only after the characters have spawned. A level without
        // one ends the routine below.
        while (!_characters.IsInit || !_player.MainCamera.IsLive)
            yield return Wait.NextFrame;
        if (_characters.Neighbor is not { } neighbor)
            yield break;
        // Does nothing if an alarm, a trap or the timer has already brought him down; the rest of
        // the routine then works on the active neighbour.
        _caller.CallNeighbor();

        // Before the neighbour is there, and while the player may not be chased, a chase would end at once.
        while (!neighbor.Object.IsActive || !neighbor.IsInitialized || _player.IsOutOfBounds)
            yield return Wait.NextFrame;
        // One who ignores the player is only sent to a place, while any other gets the player as
        // target and memory before the chase begins.
        if (neighbor.IsIgnoringPlayer)
        {
            neighbor.RunTo(NeighborDestination.Position);
        }
        else
        {
            neighbor.SetTarget(_player);
            neighbor.RememberPlayer();
            neighbor.Chase();
        }
    }

    private void ShowMarkers(bool areShown)
    {
        foreach (var button in Buttons)
        {
            // Reads as: a slot is due at once, the red button only when both slots are activated.
            // Buttons that are already activated lose their marker either way.
            var isDue = button != redButton || keySlot.Button.IsActivated && cardSlot.Button.IsActivated;
            if (areShown && isDue && !button.IsActivated)
                _hints.ShowHint(new HintSettings(button.Object, HintType.AttentionIcon, HintAxis.Top)).Forget(Log);
            else
                _hints.HideHint(button.Object);
        }
    }
}

/// <summary>Its flag says that the portal is open.</summary>
public sealed class PortalAlienSaveComponent(int index, PortalPanelController panel) : SaveComponentBase(index, isLock: false)
{
    [Inject] private readonly Lazy<SaveComponentModel> _saves = null!;

    protected override void OnStart()
    {
        // Comes before the subscription, but the event is raised only after the button has sunk,
        // so a portal restored as open reaches the handler too and is saved again.
        panel.Init(IsLock);
        panel.OnPortalActivated += () =>
        {
            // The flag is set first, so that the save that follows records the new state.
            SetState(true);
            _saves.Value.SaveLock(this);
        };
    }
}
