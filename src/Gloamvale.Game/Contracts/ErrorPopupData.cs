namespace Gloamvale.Game.Contracts;

/// <param name="ErrorMessage">Already in the player's language.</param>
/// <param name="CallBack">Runs after the popup has closed.</param>
public readonly record struct ErrorPopupData(string ErrorMessage, Action? CallBack = null);
