/*
 * Lets the player dig out an energy cell with a shovel, after which the hill disappears. FindCell
 * waits for the spawner and remembers the cell, or hides the hill if there is none. Interact then
 * either frees the cell and hides the hill, or shows a hint about the tool, and in both cases
 * passes the interaction on to the cell.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>A molehill, with a cell among its children. It is gone when that is.</summary>
public sealed class EnergyCellShovelContainer(Picture hintSprite) : UsableObject
{
    private const string Earth = "DugEarth";

    [Inject] private readonly HintModel _hints = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    [Inject] private readonly EnergyCellSpawner _spawner = null!;
    [Inject] private readonly ViewPool _pool = null!;

    private EnergyCellView? _energyCell;

    public override void UpdateHud() => Offer(SpecialButtonStates.TakeItem);

    public override void Interact()
    {
        // Until FindCell is through, there is nothing to dig for and the press does nothing.
        if (_energyCell is not { } cell)
            return;

        // A cell that can be taken already needs no shovel.
        if (cell.IsAvailable || _hands.ItemInHands?.Get<Shovel>() is not null)
        {
            AudioSystem.PlaySound("event:/Level3/DigEnergyCell");
            _hands.PlayerController.Animation.OnAttack(UseGesture.Chop);
            _pool.PopAsync<View>(Earth, Object.Position, Object.Rotation).Forget(Log);
            // Must come before the hill is switched off: it moves the cell to the scene's root,
            // and as a child of the hill the cell would vanish with it.
            cell.SetAvailabilityToTakeItem(true);
            _hints.HideHint(Object);
            Object.IsActive = false;
        }
        else
        {
            _hints.ShowHint(new HintSettings(Object, HintType.AttentionIcon, HintAxis.Top, CutomSprite: hintSprite)).Forget(Log);
        }
        InvokeInteractEvent();
        // After digging, this takes the cell with the same press. Without a shovel, the cell plays
        // its refusal sound.
        cell.Interact();
    }

    protected override void OnStart() => FindCell().Forget(Log);

    [Template(Earth)]
    internal static void BuildEarth(SceneObject root)
    {
        // It flies long enough to be there still when the shovel comes down, and hides that the hill goes at once.
        var clods = Sprays.Bits with { Burst = 32, Lifetime = (0.7f, 1.2f), Speed = (2.5f, 5.5f), Size = (0.1f, 0.28f) };
        var dust = Sprays.Cloud with { Lifetime = (0.7f, 1.2f), Size = (0.6f, 1) };
        root.Add<ViewParticle>();
        root.Add(new ParticleEmitter(clods.Colored(0x9C4B34), Spots.Puffs()));
        root.Add(new ParticleEmitter(dust.Colored(0xE0A488), Spots.Puffs()));
    }

    private async Task FindCell()
    {
        // Before IsInit is set, cells that the station has already may still be waiting to be
        // pushed, and the hill would hold on to one of them.
        await Scheduler.Until(() => _spawner.IsInit, Token);
        _energyCell = Object.GetInChildren<EnergyCellView>();
        Object.IsActive = _energyCell is not null;
    }
}
