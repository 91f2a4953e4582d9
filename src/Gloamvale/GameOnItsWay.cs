namespace Gloamvale;

/// <summary>A game that is set up on another thread, while the calling one opens the window.</summary>
internal sealed class GameOnItsWay : IDisposable
{
    private readonly Task<Runtime> _runtime;
    private readonly Task _setUp;

    public GameOnItsWay(Func<Runtime> create, Action<Runtime> setUp)
    {
        _runtime = Task.Run(create);
        _setUp = Task.Run(async () => setUp(await _runtime));
    }

    /// <summary>Waits until it is made. Its services may still be on their way.</summary>
    public Runtime Runtime => _runtime.GetAwaiter().GetResult();

    /// <summary>Waits until it can run frames, and throws what it has failed with.</summary>
    public void Arrive() => _setUp.GetAwaiter().GetResult();

    /// <summary>Also when there is no window for it: it has begun to write.</summary>
    public void Dispose()
    {
        ((IAsyncResult)_setUp).AsyncWaitHandle.WaitOne();
        if (_runtime.IsCompletedSuccessfully)
            _runtime.Result.Dispose();
    }
}
