/*
 * Trades a rocket from the inventory for a bookcase that slides aside. A press and the input
 * system's OnSecretQuest event both lead to CheckForSecretPart, which refuses, starts Connect, or
 * goes straight to Slide if the rocket is already in place. Connect puts the rocket on its holder
 * and then starts Slide, which moves the bookcase and clears IsClosed. Checks do nothing while
 * _isBusy is set or once IsClosed is false.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.World.Doors;

namespace Gloamvale.Game.World.Props;

/// <summary>The dragon that wants its rocket, and then slides the bookcase along the world's X.</summary>
public sealed class SecretQuest(SceneObject objectToMove, float offsetDistance, SceneObject holdPlace) : UsableObject
{
    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private bool _isBusy;

    public float MoveTimeDuration { get; init; } = 2;

    /// <summary>Sweeps a metre along its parent's -X when the bookcase has arrived.</summary>
    public SceneObject? PlayerPusher { get; init; }

    /// <summary>
    /// Turns true before the slide begins, so it doesn't mean that the way is open; IsClosed tells
    /// that. If it is set from outside, the next check slides without looking for a rocket.
    /// </summary>
    public bool IsPartsConnected { get; set; }

    public bool IsClosed { get; private set; } = true;

    protected override bool EnableHighlight => IsClosed;

    public override void Interact()
    {
        ReportUse(false, nameof(SecretQuest));
        CheckForSecretPart();
        InvokeInteractEvent();
    }

    public override void UpdateHud() => Offer(IsClosed ? SpecialButtonStates.Interact : SpecialButtonStates.Inactive);

    public void CheckForSecretPart()
    {
        if (_isBusy || !IsClosed)
            return;

        if (IsPartsConnected)
            Routines.Start(Slide(delay: 0));
        else if (_items.IsInInventory(ItemType.SecretRocket, out var rocket))
            Connect(rocket).Forget(Log);
        else
            Refuse("DRAGON_TEXT");
    }

    protected override void OnStart() => _input.OnSecretQuest += CheckForSecretPart;

    /// <summary>
    /// The event holds on to its handler, so without this a check could still run on a destroyed
    /// object.
    /// </summary>
    protected override void OnDestroy() => _input.OnSecretQuest -= CheckForSecretPart;

    private async Task Connect(Item rocket)
    {
        _isBusy = true;
        // If the lookup or the insertion throws, the flag must still be cleared, or later presses
        // would be dropped. The slide below is then not started.
        try
        {
            var view = await _references.FindReferenceAsync(rocket);
            _hands.InsertItem(view, holdPlace, makeColliderTrigger: true);
            _hands.HideItemInHands();
            _references.RemoveFromInventory(view, createNewItem: true);
            IsPartsConnected = true;
        }
        finally
        {
            _isBusy = false;
        }

        Routines.Start(Slide(delay: 1));
    }

    private IEnumerator<Wait> Slide(float delay)
    {
        _isBusy = true;
        ReportUse(true, nameof(SecretQuest));
        PlayHere("event:/GeneralCity/SecretRoom/SecretRoom");
        yield return Wait.Seconds(delay);
        var leaf = MovingLeaf.On(objectToMove);
        leaf.BeginMove();
        // The target is relative to where the object stands now: from X 3 with an offsetDistance
        // of 2 it goes to X 5, and a negative distance goes the other way.
        yield return Wait.For(objectToMove.MoveTo(objectToMove.Position + Vector3.UnitX * offsetDistance, MoveTimeDuration).Ended);
        leaf.EndMove();
        (_isBusy, IsClosed) = (false, false);
        PlayerPusher?.IsActive = true;
        PlayerPusher?.MoveLocalBy(-Vector3.UnitX, 0.5f).OnComplete(() => PlayerPusher.IsActive = false);
    }
}
