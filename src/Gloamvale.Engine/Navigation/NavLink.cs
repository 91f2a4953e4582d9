namespace Gloamvale.Engine.Navigation;

/// <summary>A way from its object to another that isn't walked: a jump, a window, a drop. Switched off, no path takes it.</summary>
public sealed class NavLink(SceneObject end) : Component
{
    /// <summary>How far an end may be from the floor.</summary>
    internal const float Reach = 1;

    public Vector3 Start => Object.Position;

    public Vector3 End => end.Position;

    public bool IsTwoWay { get; init; }

    /// <summary>Tells the code that crosses it how.</summary>
    public string Kind { get; init; } = "";

    public string? Area { get; init; }

    /// <summary>The detour in metres that an agent prefers to crossing it.</summary>
    public float ExtraCost { get; init; } = 2;

    protected override void OnEnable()
    {
        Runtime.Navigation.Links.Add(this);
        Runtime.Navigation.MarkChanged();
    }

    protected override void OnDisable()
    {
        Runtime.Navigation.Links.Remove(this);
        Runtime.Navigation.MarkChanged();
    }
}
