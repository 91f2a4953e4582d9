using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai.States;

/// <summary>Carries a man over the link where he stands, from the clip's take-off to its landing.</summary>
public abstract class JumpState(Man enemy, AnimState animation) : State<Man>(enemy)
{
    private Vector3 _floor = enemy.Object.Position;

    public override IEnumerator<Wait> Start()
    {
        var (from, to) = (Enemy.Object.Position, Enemy.NavAgent.Crossing?.To ?? Enemy.Object.Position);
        var clip = Enemy.CharacterSkin!.AnimatorController.Controller.Clips.First(clip => clip.Name == animation.Trigger());
        var (takeOff, landing) = (TimeOf("TakeOff"), TimeOf("Land"));
        Enemy.Halt(animation);
        for (var time = 0f; time < clip.Length; time += Clock.Delta)
        {
            var share = Maths.Fraction(takeOff, landing, time);
            Enemy.Object.Position = Vector3.Lerp(from, to, share) + Vector3.UnitY * (4 * share * (1 - share) * ArcOver(from, to));
            Enemy.TurnTo(to + (to - from), degreesPerSecond: 900);
            _floor = share < 0.5f ? from : to;
            yield return Wait.NextFrame;
        }

        _floor = to;
        Enemy.ReturnToPreviousState();

        float TimeOf(string moment) => clip.Events.First(passed => passed.Name == moment).Time;
    }

    // A jump that is interrupted ends on the nearer side: there may be a wall in between.
    public override void Dispose()
    {
        Enemy.NavAgent.ClearPath();
        Enemy.NavAgent.Warp(_floor);
    }

    /// <summary>How high the jump rises above the straight way. The pool's clips have an arc of their own.</summary>
    protected virtual float ArcOver(Vector3 from, Vector3 to) => 0;
}

public abstract class LeapState(Man enemy) : JumpState(enemy, AnimState.JumpForward)
{
    private const float SillHeight = 0.55f;

    public override StateAiType StateType => StateAiType.Jump;

    // A jump from a balcony has to clear the railing first.
    protected override float ArcOver(Vector3 from, Vector3 to) => SillHeight + MathF.Abs(to.Y - from.Y) / 2;
}

public sealed class NeighborJumpState(Neighbor enemy) : LeapState(enemy);

/// <summary>The policeman jumps too, or a chase could leave him on a balcony whose shortest way is always down.</summary>
public sealed class PolicemanJumpState(Policeman enemy) : LeapState(enemy);

public sealed class NeighborJumpIntoSwimmingPoolState(Neighbor enemy) : JumpState(enemy, AnimState.JumpIntoPool)
{
    public override StateAiType StateType => StateAiType.NeighborJumpIntoSwimmingPool;
}

public sealed class NeighborJumpFromSwimmingPoolState(Neighbor enemy) : JumpState(enemy, AnimState.JumpFromPool)
{
    public override StateAiType StateType => StateAiType.NeighborJumpFromSwimmingPool;
}
