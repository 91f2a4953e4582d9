using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>A thing to be carried home. It knows where it was found, in case it gets lost on the way.</summary>
public sealed class Stray : View
{
    private const float AtHand = 6;

    [Inject] private readonly PlayerInteractSystem _hands = null!;
    private (Vector3 Position, Quaternion Rotation) _found;

    /// <summary>The player holds it, or it lies beside him.</summary>
    public bool IsAtHand => Vector3.Distance(Object.Position, _hands.PlayerController.Object.Position) < AtHand;

    public void GoBack()
    {
        var body = Object.Require<Body>();
        body.Velocity = body.AngularVelocity = Vector3.Zero;
        Object.SetPose(_found.Position, _found.Rotation);
    }

    /// <summary>It leaves the player's hands, and can't be taken again.</summary>
    public void HandOver()
    {
        Object.Require<WorldItem>().Enabled = false;
        if (_hands.ItemInHands == Object)
            _hands.ThrowItemNoAnim();
    }

    public override void OnPop()
    {
        base.OnPop();
        _found = (Object.Position, Object.Rotation);
        Object.Require<WorldItem>().Enabled = true;
    }
}
