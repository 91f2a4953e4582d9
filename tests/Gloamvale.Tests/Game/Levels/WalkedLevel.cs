using Gloamvale.Game.Core;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Levels;

/// <summary>Level 1 with its real player, who can be sent along the ways of a <see cref="WalkMap"/>.</summary>
internal sealed class WalkedLevel : IDisposable
{
    private const float Arrived = 0.2f;
    private const int MostStepsForAMove = 200;

    public WalkedLevel()
    {
        Game.Test.Load(Scenes.Level1);
        Walker = new Walker(Game);
        Game.Test.Until(() => Walker.IsGrounded);

        // Posing the arms would take most of the time of a frame that isn't drawn.
        Walker.Player.Animation.ItemAnimator.Enabled = false;
    }

    public TestGame Game { get; } = new();

    public Walker Walker { get; }

    public LevelModel Level => Game.Get<LevelModel>();

    public WalkMap Survey() => new(Game.Runtime.Physics, Walker.Player.MovementSettings.GroundLayer, Level["Pt_Default"].Object.Position);

    /// <summary>Null when he got to the end, else where he got stuck.</summary>
    public string? Follow(IEnumerable<WalkMap.Move> way)
    {
        var failed = way.FirstOrDefault(move => !Make(move));
        Walker.Steer(Vector3.Zero);
        return failed is null ? null : $"stuck at {Walker.Feet:F2} in a {failed.Gait} from {failed.From.Feet:F2} to {failed.To.Feet:F2}";
    }

    public void Dispose() => Game.Dispose();

    private bool Make(WalkMap.Move move)
    {
        if (move.Gait == Gait.Jump)
        {
            Walker.Steer(Vector3.Zero);
            Game.Test.Run(1);
        }

        var before = Vector3.Zero;
        for (var step = 0; step < MostStepsForAMove; step++)
        {
            var way = move.To.Feet - Walker.Feet;
            if (way.Flat().Length() < Arrived && MathF.Abs(way.Y) < 0.35f && Walker.IsGrounded)
                return true;

            var isBlocked = step > 3 && Vector3.Distance(before, Walker.Feet) < 0.005f;
            before = Walker.Feet;
            if (Walker.IsSitting != (move.Gait == Gait.Crouch))
                Walker.Tap(Key.C);
            else if (move.Gait == Gait.Jump ? step == 0 || isBlocked : isBlocked && way.Y > 0.15f)
                Walker.Tap(Key.Space);

            Walker.Steer(way.Flat().Length() < Arrived / 3 ? Vector3.Zero : way.Flat().Normalized());
            Game.Test.Step();
        }

        return false;
    }
}
