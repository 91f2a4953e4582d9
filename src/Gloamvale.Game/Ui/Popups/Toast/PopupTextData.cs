namespace Gloamvale.Game.Ui.Popups.Toast;

/// <param name="CloseWidthClick">A click on the background closes it.</param>
/// <param name="TextPositionY">Above the hints at the lower edge of the screen.</param>
/// <param name="Duration">In milliseconds; 0 keeps that of the toast before.</param>
/// <param name="IsSlim">One small line, for where there is little room.</param>
public readonly record struct PopupTextData(
    string Text, bool ShowBackground = false, bool CloseWidthClick = false, int TextPositionY = PopupTextData.UsualPositionY,
    Action? OnClose = null, int Duration = 0, bool IsSlim = false)
{
    public const int UsualPositionY = 180;
}
