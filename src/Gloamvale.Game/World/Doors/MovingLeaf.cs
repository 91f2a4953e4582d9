/*
 * Switches a leaf's solid colliders to a passing layer for the length of a move, and back to the
 * default one when nobody overlaps them. Callers fetch the component with On, call BeginMove
 * before the tween and EndMove when it is done. EndMove starts a routine that looks once a frame.
 */
using Gloamvale.Game.Core;

namespace Gloamvale.Game.World.Doors;

/// <summary>Lets people through while it moves, and turns solid only when they are out of it: so it never shoves anybody.</summary>
public sealed class MovingLeaf : Component
{
    private static readonly LayerMask People = LayerMask.Of(Layers.Player, Layers.Enemy);

    private Routine? _settling;

    public static MovingLeaf On(SceneObject leaf) => leaf.Get<MovingLeaf>() ?? leaf.Add<MovingLeaf>();

    public void BeginMove()
    {
        // A leaf sent off again while it still waits must not turn solid in mid-swing, nor run the
        // callback of the move before.
        _settling?.Stop();
        SetLayer(Layers.DoorProcessingInteracting);
    }

    public void EndMove(Action? whenSolid = null)
    {
        _settling?.Stop();
        _settling = Routines.Start(Settle(whenSolid));
    }

    private IEnumerator<Wait> Settle(Action? whenSolid)
    {
        var solids = Solids();
        while (HoldsSomebody(solids))
            yield return Wait.NextFrame;
        SetLayer(Layers.Default);
        whenSolid?.Invoke();
    }

    private bool HoldsSomebody(List<Collider> solids)
    {
        foreach (var solid in solids)
        {
            if (Runtime.Physics.Overlaps(solid.Volume, People))
                return true;
        }

        return false;
    }

    private List<Collider> Solids() => Object.GetAllInChildren<Collider>().FindAll(collider => !collider.IsTrigger);

    private void SetLayer(int layer) => Solids().ForEach(solid => solid.Object.Layer = layer);
}
