namespace Gloamvale.Engine.Interface.Layouts;

/// <summary>A rule that places an element's children, in their order.</summary>
public abstract record Layout
{
    /// <summary>Where the children stand in room that they don't fill.</summary>
    public Vector2 Alignment { get; init; } = Anchor.Center;

    internal abstract Vector2 Measure(ShownChildren children, float widthLimit);

    internal abstract void Arrange(ShownChildren children, Rect room);
}
