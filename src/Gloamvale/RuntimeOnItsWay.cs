namespace Gloamvale;

/// <summary>A runtime that is set up on another thread, while the calling one opens the window.</summary>
internal sealed class RuntimeOnItsWay(Func<Runtime> setUp) : IDisposable
{
    private readonly Task<Runtime> _setUp = Task.Run(setUp);

    /// <summary>Waits for it, and throws what it has failed with.</summary>
    public Runtime Arrive() => _setUp.GetAwaiter().GetResult();

    /// <summary>Without a window nobody takes the runtime over, but it has begun to write.</summary>
    public void Dispose()
    {
        ((IAsyncResult)_setUp).AsyncWaitHandle.WaitOne();
        if (_setUp.IsCompletedSuccessfully)
            _setUp.Result.Dispose();
    }
}
