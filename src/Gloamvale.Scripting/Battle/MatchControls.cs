using Gloamvale.Game.Battle.Players;
using Gloamvale.Scripting.Piloting;

namespace Gloamvale.Scripting.Battle;

/// <summary>The hands of a player in a match.</summary>
internal sealed class MatchControls(NetPlayerController player) : Controls(player.Runtime)
{
    public override Vector3 Feet => player.Object.Position;

    public override Vector3 Eye => player.Head.Position;

    public override bool IsSitting => player.IsCrouched;

    public override bool IsGrounded => player.IsGrounded;

    protected override Vector2 View => new(player.Object.Angles.Y, player.Head.LocalAngles.X);

    protected override Vector2 Sensitivity => new(player.DegreesPerMove);
}
