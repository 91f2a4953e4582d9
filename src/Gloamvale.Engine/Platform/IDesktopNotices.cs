namespace Gloamvale.Engine.Platform;

/// <summary>Short messages that the desktop shows beside the game.</summary>
public interface IDesktopNotices
{
    /// <summary>With the number that <see cref="Show"/> gave, on the main thread.</summary>
    event Action<uint>? Clicked;

    /// <summary>Whether this desktop shows any.</summary>
    Task<bool> IsAvailable();

    /// <summary>Null where it could not be shown.</summary>
    Task<uint?> Show(string title, string text);

    void Withdraw(uint number);
}

/// <summary>A desktop without a service for them.</summary>
public sealed class NoNotices : IDesktopNotices
{
    public event Action<uint>? Clicked
    {
        add { }
        remove { }
    }

    public Task<bool> IsAvailable() => Task.FromResult(false);

    public Task<uint?> Show(string title, string text) => Task.FromResult<uint?>(null);

    public void Withdraw(uint number)
    {
    }
}
