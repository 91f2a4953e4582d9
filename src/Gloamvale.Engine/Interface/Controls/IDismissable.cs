namespace Gloamvale.Engine.Interface.Controls;

/// <summary>A control in a passing state, which Escape ends.</summary>
internal interface IDismissable
{
    /// <summary>Something lies open over its window, so that this Escape means no more.</summary>
    bool IsOpen { get; }

    void Dismiss();
}
