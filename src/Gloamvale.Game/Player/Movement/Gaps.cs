namespace Gloamvale.Game.Player.Movement;

/// <summary>Openings above the ground, like broken windows. Whoever jumps at one is led in: he can't see where his shoulders are.</summary>
public sealed class Gaps
{
    private const float Shoulder = PlayerTemplate.Radius + 0.02f;
    private const float Reach = 0.8f;
    private const float JumpHeight = 1;

    /// <summary>The share of the walk that must lead in. Who runs past a window means to run past it.</summary>
    private const float Intent = 0.4f;

    private readonly List<SceneObject> _open = [];

    /// <param name="opening">Its scale is half its size, and it faces the way through.</param>
    public void Open(SceneObject opening) => _open.Add(opening);

    /// <param name="isOnFoot">He stands on something. Before the wall that is not enough.</param>
    public Vector3 Lead(Vector3 walk, Vector3 feet, bool isOnFoot)
    {
        foreach (var opening in _open)
        {
            var (away, room) = (feet - opening.Position, opening.Scale.X - Shoulder);
            var (aside, aboveSill) = (Vector3.Dot(away, opening.Right), away.Y + opening.Scale.Y);
            var inward = Vector3.Dot(walk, opening.Forward);
            if (MathF.Abs(Vector3.Dot(away, opening.Forward)) > Reach || MathF.Abs(aside) > room + 2 * Shoulder
                || MathF.Abs(aboveSill) > JumpHeight || (isOnFoot && aboveSill < -Shoulder)
                || MathF.Abs(inward) < Intent * walk.Length())
            {
                continue;
            }

            var pace = walk.Length();
            var goal = Math.Clamp(aside + Vector3.Dot(walk, opening.Right) * Clock.FixedStep, -room, room);
            var sideways = Math.Clamp((goal - aside) / Clock.FixedStep, -pace, pace);
            return opening.Forward * MathF.CopySign(pace, inward) + opening.Right * sideways;
        }

        return walk;
    }
}
