namespace Gloamvale.Engine.Interface.Controls;

/// <summary>A control in a passing state, which Escape ends before it means anything to the game.</summary>
internal interface IDismissable
{
    void Dismiss();
}
