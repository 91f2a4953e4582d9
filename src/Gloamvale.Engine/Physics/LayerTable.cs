namespace Gloamvale.Engine.Physics;

/// <summary>Which layers meet, as solids and as triggers. At first all do. Queries bring their own mask.</summary>
public sealed class LayerTable
{
    private readonly LayerMask[] _passedThrough = new LayerMask[LayerNames.Count];

    internal event Action? Changed;

    public bool Meet(int a, int b) => !_passedThrough[a].Contains(b);

    public void SetMeet(int layer, LayerMask others, bool meet)
    {
        for (var other = 0; other < LayerNames.Count; other++)
        {
            if (!others.Contains(other))
                continue;

            Set(layer, other);
            Set(other, layer);
        }

        Changed?.Invoke();

        void Set(int a, int b) => _passedThrough[a] = meet ? _passedThrough[a] & ~LayerMask.Of(b) : _passedThrough[a] | LayerMask.Of(b);
    }
}
