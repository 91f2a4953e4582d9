namespace Gloamvale.Game.Core.Time;

public interface IInternetStatus
{
    bool HasInternet { get; }

    /// <summary>Raised with the new state, and only when it changes.</summary>
    event Action<bool>? OnInternetStatusChange;
}
