namespace Gloamvale.Game.Ui.Popups.Alert;

/// <summary>A notice in terms. The callback runs when the player has acknowledged it.</summary>
public readonly record struct AlertPopupData(string headerKey, string alertKey, string acceptKey, Action? callback = null);
