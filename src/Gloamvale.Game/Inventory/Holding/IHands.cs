using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.Inventory.Holding;

/// <summary>The player's hands, as the inventory sees them.</summary>
public interface IHands
{
    SceneObject? ItemInHands { get; }

    /// <summary>In the middle of a gesture they drop nothing.</summary>
    bool IsBusy { get; }

    /// <summary>Whose hands they are.</summary>
    SceneObject Owner { get; }

    Vector3 Eye { get; }

    /// <summary>The object leaves the hand a moment later.</summary>
    bool ThrowItem(float power);

    /// <summary>Lets the held object fall where it is.</summary>
    void ThrowItemNoAnim();
}

/// <summary>Takes what the player reaches for.</summary>
public interface ITaker
{
    /// <summary>Says on the button what can be done with the thing.</summary>
    void Offer(WorldItem thing);

    void Take(WorldItem thing);
}
