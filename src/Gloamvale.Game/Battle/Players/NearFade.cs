namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Fades out a part of a player's figure that is so near that it would fill the picture. That happens
/// only with players who are out, as one can run through them.
/// </summary>
/// <param name="feet">The player's figure: all its parts fade by the distance to it.</param>
public sealed class NearFade(SceneObject feet) : Component, ILateUpdate
{
    private const float Whole = 0.75f;
    private const float Gone = 0.45f;
    private const float Shoulders = 1.4f;

    private readonly List<Drawable> _parts = [];

    /// <summary>How much of it is seen.</summary>
    public float Share { get; private set; } = 1;

    public void LateUpdate()
    {
        if (Runtime.Drawing.MainCamera is not { Object: var eye })
            return;

        var way = eye.Position - feet.Position;
        var distance = (way with { Y = MathF.Max(0, way.Y - Shoulders) + MathF.Min(0, way.Y) }).Length();
        var share = Maths.Clamp01((distance - Gone) / (Whole - Gone));
        if (share < 1 || Share < 1)
            Show(share);
    }

    /// <summary>Shows all of it again, for the next player who gets the thing from the pool.</summary>
    public void End() => Show(1);

    private void Show(float share)
    {
        Share = share;
        _parts.Clear();
        Object.GetAllInChildren(includeInactive: true, _parts);
        foreach (var part in _parts)
            part.Tint = part.Tint with { A = share };
    }
}
