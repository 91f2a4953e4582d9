namespace Gloamvale.Game.Inventory.Holding;

/// <summary>How the hands hold a kind of thing.</summary>
public enum Grip
{
    /// <summary>On the palm, or between both hands.</summary>
    AsItsSizeHasIt = 0,

    // These are in the fist.
    Aimed = 1,
    Pointed = 2,
    Shown = 3,
    ByTheHandle = 4,

    /// <summary>By the handle, and turned: from behind, a beak or a blade is only a stick.</summary>
    Swung = 5,
}
