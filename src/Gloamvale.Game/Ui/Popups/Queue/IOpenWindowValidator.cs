using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Popups.Queue;

/// <summary>Asked before every opening. One that refuses shows another window instead, or opens this one later.</summary>
public interface IOpenWindowValidator
{
    /// <summary>Whether the window may open now.</summary>
    Task<bool> Validate(WindowType type, object? openData);

    /// <summary>Whether it has refused a window of this type and is still going to open it.</summary>
    bool IsHolding(WindowType type) => false;
}
