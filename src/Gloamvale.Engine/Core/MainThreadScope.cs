/*
 * Installs a synchronization context on the current thread and puts the earlier one back on
 * Dispose, so nested scopes must close in reverse order.
 */
namespace Gloamvale.Engine.Core;

/// <inheritdoc cref="Runtime.Enter"/>
public readonly struct MainThreadScope : IDisposable
{
    private readonly SynchronizationContext? _before;

    internal MainThreadScope(SynchronizationContext context)
    {
        _before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(context);
    }

    public void Dispose() => SynchronizationContext.SetSynchronizationContext(_before);
}
