using Gloamvale.Game.Core.Util;

namespace Gloamvale.Game.Ai;

/// <summary>
/// On an upper arm. The running clip spreads both arms wider than a doorway: an arm that would go through the wall hangs down meanwhile.
/// </summary>
public sealed class TuckedArm(Man man, SceneObject hand) : Component, ILateUpdate
{
    /// <summary>Looks so far ahead, as the arm takes that long to come down.</summary>
    private const float Ahead = 0.9f;
    private const float SecondsToPass = 0.5f;
    private const float ChangePerSecond = 7;
    private const float Surroundings = 2;

    private double _hangsUntil;
    private float _tucked;

    public void LateUpdate()
    {
        if (!Runtime.Drawing.IsInView(man.Object.Position, Surroundings, distance: float.PositiveInfinity))
            return;

        var (middle, forward) = (man.Object.Position with { Y = Object.Position.Y }, man.Object.Forward);
        var (shoulder, reach) = (middle + forward * Ahead, hand.Position + forward * Ahead);
        if (man.NavAgent.Velocity.Length() > man.WalkSpeed && Runtime.Physics.IsWallBetween(shoulder, reach, Sightlines.Barriers))
            _hangsUntil = Clock.Time + SecondsToPass;
        _tucked = Maths.MoveTowards(_tucked, Clock.Time < _hangsUntil ? 1 : 0, ChangePerSecond * Clock.Delta);
        if (_tucked == 0)
            return;

        var hanging = (Object.Position - middle).Normalized() * 0.3f - Vector3.UnitY;
        var turn = Rotations.FromTo(hand.Position - Object.Position, hanging);
        Object.Rotation = Quaternion.Slerp(Quaternion.Identity, turn, _tucked) * Object.Rotation;
    }
}
