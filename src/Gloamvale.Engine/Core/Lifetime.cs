namespace Gloamvale.Engine.Core;

/// <summary>The token of something that ends and may begin again. It costs nothing until it is read; keep it in a field.</summary>
public struct Lifetime
{
    private CancellationTokenSource? _source;

    public bool HasEnded { readonly get; private set; }

    /// <summary>Cancelled from <see cref="End"/> on; after <see cref="Begin"/> it is a new one.</summary>
    public CancellationToken Token => HasEnded ? new CancellationToken(canceled: true) : (_source ??= new()).Token;

    public void Begin() => HasEnded = false;

    public void End(Log log)
    {
        (var ended, _source, HasEnded) = (_source, null, true);
        if (ended is not null)
            log.Guard(ended, static source => source.Cancel());
    }
}
