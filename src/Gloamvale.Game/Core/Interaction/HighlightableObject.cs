namespace Gloamvale.Game.Core.Interaction;

/// <summary>Makes its object glow: a pulsing coat, and a fine line around it that shows even on an apple.</summary>
public class HighlightableObject : Component, IHighlightableObject
{
    private const float Pulse = 0.3f;
    private const float LineWidth = 3;

    private Routine? _pulse;
    private bool _isWorn;

    /// <summary>Left empty, those of the object itself, or else of its children.</summary>
    public IReadOnlyList<Drawable> Renderers { get; set; } = [];

    public bool IncludeChildren { get; init; }

    /// <summary>Of the coat. The line around it is always as strong.</summary>
    public float Strength { get; init; } = 0.62f;

    /// <summary>While this holds, it doesn't glow although it is meant.</summary>
    public Func<bool>? Rests { get; init; }

    public Material HighLightMat => field ??= NewGlow();

    public bool IsHighlightEnabled => EnableHighlight && Enabled && Object.IsActive;

    protected virtual bool EnableHighlight => true;

    private Material Line => field ??= new Material(Shading.Outline);

    public void HighLightObject(Color color)
    {
        HighLightMat.Color = color with { A = Strength };
        Line.Set("_OutlineColor", color);
        Line.Set("_OutlineWidth", LineWidth);
        Wear(Rests?.Invoke() != true);
        if (_pulse is not { IsRunning: true } && Object.IsActiveInHierarchy)
            _pulse = Routines.Start(Pulsing());
    }

    public void DisableHighLightObject()
    {
        _pulse?.Stop();
        Wear(false);
    }

    protected override void OnWake()
    {
        if (Renderers.Count == 0)
            Renderers = [.. Object.Components.OfType<Drawable>().Where(Coats.CanWear)];
        if (Renderers.Count == 0 || IncludeChildren)
            Renderers = Coats.WearersBelow(Object);
    }

    // Through the interface, for a derived class that implements it anew.
    protected override void OnDisable() => ((IHighlightableObject)this).DisableHighLightObject();

    private void Wear(bool isWorn)
    {
        _isWorn = isWorn;
        foreach (var coat in (ReadOnlySpan<Material>)[HighLightMat, Line])
        {
            if (isWorn)
                Renderers.AddCoat(coat);
            else
                Renderers.RemoveCoat(coat);
        }
    }

    private static Material NewGlow()
    {
        var glow = new Material(Shading.Glow);
        glow.Set("_Fresnel", 0.8f);
        return glow;
    }

    private IEnumerator<Wait> Pulsing()
    {
        for (var time = 0f; ; time += Clock.Delta)
        {
            HighLightMat.Color = HighLightMat.Color with { A = Strength * (1 + Pulse * MathF.Sin(2 * time)) };
            if (Rests is not null && _isWorn == Rests())
                Wear(!_isWorn);
            yield return Wait.NextFrame;
        }
    }
}
