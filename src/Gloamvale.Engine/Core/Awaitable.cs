using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Core;

/// <summary>A wait on the frame loop. Awaiting it allocates nothing, and throws when it was cancelled.</summary>
public readonly struct Awaitable(Scheduler scheduler, Wait wait, CancellationToken token) : ICriticalNotifyCompletion
{
    public bool IsCompleted => token.IsCancellationRequested || wait.IsNeedless;

    /// <summary>The same wait, which answers false instead of throwing when it was cancelled.</summary>
    public QuietAwaitable Quietly() => new(this);

    public async Task AsTask() => await this;

    public Awaitable GetAwaiter() => this;

    public void GetResult()
    {
        if (!End())
            throw new OperationCanceledException(token);
    }

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation) => scheduler.Resume(wait, continuation, token);

    internal bool End()
    {
        scheduler.ThrowIfConditionFailed();
        return !token.IsCancellationRequested;
    }
}

/// <inheritdoc cref="Awaitable.Quietly"/>
public readonly struct QuietAwaitable(Awaitable inner) : ICriticalNotifyCompletion
{
    public bool IsCompleted => inner.IsCompleted;

    public QuietAwaitable GetAwaiter() => this;

    public bool GetResult() => inner.End();

    public void OnCompleted(Action continuation) => inner.OnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation) => inner.UnsafeOnCompleted(continuation);
}
