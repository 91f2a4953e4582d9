using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Controls;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Story.Markers;
using Gloamvale.Game.World.Interaction;

namespace Gloamvale.Game.Story.Mars;

/// <summary>A molehill, with a cell among its children. It is gone when that is.</summary>
public sealed class EnergyCellShovelContainer(Picture hintSprite) : UsableObject
{
    [Inject] private readonly HintModel _hints = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly EnergyCellSpawner _spawner = null!;

    private EnergyCellView? _energyCell;

    public override void UpdateHud() => Offer(SpecialButtonStates.TakeItem);

    public override void Interact()
    {
        if (_energyCell is not { } cell)
            return;

        if (cell.IsAvailable || _hands.ItemInHands?.Get<Shovel>() is not null)
        {
            AudioSystem.PlaySound("event:/Level3/DigEnergyCell");
            cell.SetAvailabilityToTakeItem(true);
            _hints.HideHint(Object);
            Object.IsActive = false;
        }
        else
        {
            Say("MARS_NEEDS_SHOVEL");
            _hints.ShowHint(new HintSettings(Object, HintType.AttentionIcon, HintAxis.Top, CutomSprite: hintSprite)).Forget(Log);
        }
        InvokeInteractEvent();
        cell.Interact();
    }

    protected override void OnStart() => FindCell().Forget(Log);

    private async Task FindCell()
    {
        await Scheduler.Until(() => _spawner.IsInit, Token);
        _energyCell = Object.GetInChildren<EnergyCellView>();
        Object.IsActive = _energyCell is not null;
    }
}
