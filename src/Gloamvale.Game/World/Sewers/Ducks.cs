/*
 * Turns the taking of a duck into a sound and an event, and fixes a king duck in place once its
 * flow leaves "IsAvailable". StateChanged then bars the king from being taken and stores its pose
 * under its uid in the spawn holder. At a later start OnStart finds that pose, puts the king back
 * there and sets the state to Complete, which leads through the same handler again.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.World.Sewers;

[Kind(ItemType.ToyDuck, View = typeof(Duck))] public sealed class ToyDuckItem : Item;
[Kind(ItemType.KingToyDuck, View = typeof(KingDuck), Glints = true)] public sealed class KingToyDuckItem : Item;

/// <summary>A rubber duck. It squeaks, and tells its washstand when it is taken away.</summary>
public class Duck : BackpackItem
{
    [Inject] private readonly IAudioSystem _audio = null!;

    public event Action<Duck>? OnTookItem;

    public override void OnTookInHands()
    {
        base.OnTookInHands();
        Taken();
    }

    public override void OnRemoveFromHands()
    {
        _audio.PlaySound3DAtPosition("event:/GeneralCity/Sewerage/Duck/HitToyDuck", Object.Position);
        base.OnRemoveFromHands();
    }

    public override void OnPush()
    {
        // Runs before the base push, so the sound and the listeners get the duck where it still
        // stands.
        Taken();
        base.OnPush();
    }

    private void Taken()
    {
        _audio.PlaySound3DAtPosition("event:/GeneralCity/Sewerage/Duck/TakeToyDuck", Object.Position);
        OnTookItem?.Invoke(this);
    }
}

/// <summary>In any state but "IsAvailable" it stays where it is, also at later visits.</summary>
public sealed class KingDuck(SceneObject item) : Duck
{
    public const string Available = "IsAvailable";
    public const string Complete = "IsComplete";

    [Inject] private readonly KingToyDuckSpawnHolder _poses = null!;

    public InteractableFlow InteractableFlow { get; } = item.Add(new InteractableFlow(Available));

    /// <summary>
    /// Hooked up at wake, so that the state which OnStart may set is already heard.
    /// </summary>
    protected override void OnWake() => InteractableFlow.OnStateChange += StateChanged;

    protected override void OnStart()
    {
        // No stored pose means that this king was never fixed in this mode, and it stays free to
        // take.
        if (_poses.Find(Uid) is not { } seat)
            return;

        SetKinematic(true);
        Object.SetPose(seat.Position, seat.Rotation);
        InteractableFlow.State = Complete;
    }

    private void StateChanged()
    {
        WorldItem.IsTakeAllowed = WorldItem.Enabled = InteractableFlow.State == Available;
        if (WorldItem.IsTakeAllowed)
            return;

        // The change is one way: after this, no later state of the flow makes the duck available
        // again.
        InteractableFlow.OnStateChange -= StateChanged;
        _poses.Add(Uid, Object.Position, Object.Rotation);
    }
}
