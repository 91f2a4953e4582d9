using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.World.Locks;

namespace Gloamvale.Game.World.Props;

/// <summary>The two panels of a level that share one valve.</summary>
public sealed record WaterValveRefs(DoorVertical WaterPanel, DoorVertical DoorPanel);

/// <summary>A socket for the valve. Turning it raises a gate or lets water out, once; a later visit plays that again.</summary>
/// <param name="movingPart">Locked for as long as the panel has never been used.</param>
public sealed class DoorVertical(SceneObject socket, SaveComponentBase movingPart) : UsableObject, ISilentTarget
{
    private const float Speed = 0.5f;
    private const float DegreesPerMetre = 130;
    private const string AnalyticsName = "Fuset";

    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly SaveComponentModel _saves = null!;
    private bool _isBusy;

    /// <summary>A move has ended.</summary>
    public event Action? OnChangeState;

    /// <summary>It lets water out, and sounds so.</summary>
    public bool Water { get; init; }

    public float VerticalValue { get; init; } = 2;

    /// <summary>The moving part is up.</summary>
    public bool Opened { get; set; }

    public override void Interact()
    {
        ReportUse(false, AnalyticsName);
        if (_isBusy || !movingPart.IsLock)
        {
            Refuse("VALVE_DENIED");
        }
        else if (_items.CanTakeFromInventory(ItemType.WaterValve, out var valve))
        {
            Install(valve).Forget(Log);
        }
        else
        {
            Refuse("NEED_VALVE");
            InvokeInteractEvent();
        }
    }

    public override void UpdateHud() => Offer(SpecialButtonStates.UseFaucet);

    public void UninstallValve()
    {
        if (socket.GetInChildren<ValveInteract>() is not { } valve)
            return;

        valve.RemovePanel();
        valve.Interact();
    }

    protected override void OnStart() => Routines.Start(Replay());

    private IEnumerator<Wait> Replay()
    {
        // Asked before the wait, or a panel that is used in those seconds would move twice.
        if (movingPart.IsLock)
            yield break;

        yield return Wait.Seconds(2);
        BringValveBack();
        UseValve();
    }

    // Brings the valve back from the panel where it was left. After a restart it would lie where it was
    // first found, and nobody would look there.
    private void BringValveBack()
    {
        if (_items.IsInInventory(ItemType.WaterValve)
            || _references.FindReferenceInScene(ItemType.WaterValve) is not ValveInteract { Installed: false } valve)
        {
            return;
        }

        _hands.InsertItem(valve, socket, makeColliderTrigger: false);
        valve.SetPanel(this);
    }

    private async Task Install(Item item)
    {
        _isBusy = true;
        try
        {
            var view = await _references.FindReferenceAsync(item);
            _hands.InsertItemFromInventory(view, socket);
            (view as ValveInteract)?.SetPanel(this);
        }
        finally
        {
            _isBusy = false;
        }

        UseValve();
        ReportUse(true, AnalyticsName);
        InvokeInteractEvent();
    }

    private void UseValve()
    {
        PlayHere(Water ? "event:/Level2/OpenWater" : "event:/Level2/OpenPipeGate");
        movingPart.SetState(isLock: false);
        _saves.SaveLock(movingPart);
        var (travel, seconds) = (Opened ? -VerticalValue : VerticalValue, VerticalValue / Speed);
        socket.RotateBy(new Vector3(0, 0, travel * DegreesPerMetre), seconds).Eased(Ease.Linear);
        movingPart.Object.MoveTo(movingPart.Object.Position + Vector3.UnitY * travel, seconds).Eased(Ease.Linear).OnComplete(() =>
        {
            Opened = !Opened;
            Log.Raise(OnChangeState);

            // Whoever still looks at the valve can take it off now.
            _hands.UpdateHud();
        });
    }
}

[Kind(ItemType.WaterValve, View = typeof(ValveInteract), Glints = true)] public sealed class WaterValveItem : Item;

/// <summary>The valve. On a panel it can be taken back only when the water has gone, or the gate is up.</summary>
public sealed class ValveInteract : BackpackItem, IInteractable
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject(Optional = true)] private readonly Lazy<WaterValveRefs>? _panels = null;
    private DoorVertical? _currentPanel;

    public event Action? OnInteracted;

    public bool Installed => _currentPanel is not null;

    public bool Opened => _currentPanel is not null && _panels?.Value is { } panels
        && (_currentPanel == panels.WaterPanel ? !_currentPanel.Opened : _currentPanel == panels.DoorPanel && _currentPanel.Opened);

    public void SetPanel(DoorVertical panel) => _currentPanel = panel;

    public void RemovePanel() => _currentPanel = null;

    public void Interact()
    {
        if (!Installed)
            WorldItem.Interact();
        else if (Opened)
            _currentPanel!.UninstallValve();
        OnInteracted?.Invoke();
    }

    public void UpdateHud()
    {
        if (Installed && !Opened)
            _input.SpecialButtonState = SpecialButtonStates.UseFaucet;
        else
            WorldItem.UpdateHud();
    }

    public override void Clear()
    {
        base.Clear();
        RemovePanel();
    }
}
