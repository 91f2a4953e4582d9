/*
 * Presents a networked player to the shared Controls base. While he rides, the eye and the pitch
 * come from the aim ray instead of the head, so that looking works the same on a mount.
 */
using Gloamvale.Game.Battle.Players;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Battle;

/// <summary>The hands of a player in a match.</summary>
internal sealed class MatchControls(NetPlayerController player) : Controls(player.Runtime)
{
    public override Vector3 Feet => player.Object.Position;

    public override Vector3 Eye => IsRiding ? player.AimRay.Origin : player.Head.Position;

    public override bool IsSitting => player.IsCrouched;

    public override bool IsGrounded => player.IsGrounded;

    public bool IsRiding => player.Mount is not null;

    /// <summary>
    /// X is the yaw, Y the pitch.
    /// </summary>
    protected override Vector2 View => new(
        player.Object.Angles.Y, IsRiding ? Rotations.ToAngles(Rotations.Looking(player.AimRay.Direction)).X : player.Head.LocalAngles.X);

    protected override Vector2 Sensitivity => new(player.DegreesPerMove);
}
