/*
 * Assembles the hands beneath an eye. The animator on the root moves the Hold node, PlayerIK gets
 * that node to lead the arms, and the arms have an animator of their own. The four hold points
 * hang under Hold and move with each gesture, while the inventory anchor and the throw collider
 * hang under the root and do not.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The arms before an eye, with a camera of their own that draws them over everything else.</summary>
public sealed record HandsRig(
    SceneObject Root, Camera Camera, PlayerAnimation Animation, PlayerAnimationEventReceiver Events, PlayerInteractSystemSettings Settings)
{
    public const string ModelKey = "Models/People/PlayerHands";

    /// <summary>The main camera leaves these out.</summary>
    public static readonly LayerMask OwnLayers = LayerMask.Of(Layers.Hand, Layers.ItemInHands);

    public static HandsRig Build(SceneObject eye)
    {
        // The background is kept, so the arms are drawn onto the picture that is already there. A
        // held item needs one of OwnLayers to appear here.
        var camera = eye.AddChild("ViewCamera")
            .Add(new Camera { Order = 1, Layers = OwnLayers, Background = Background.Keep, Near = 0.03f, Far = 5 });
        var root = eye.AddChild("Hands");
        root.Layer = Layers.Hand;
        var hold = root.AddChild(HandGestures.Hold);

        var arms = root.AddChild("Arms");
        var model = eye.Runtime.Content.Require<Model>(ModelKey);
        foreach (var renderer in model.Instantiate(arms).Renderers)
            renderer.CastsShadow = false;

        var ik = arms.Add(new PlayerIK(model, hold));
        var body = arms.Add(new Animator { Controller = PlayerAnimators.Body(model) });
        var animation = new PlayerAnimation(body, ik, root.Add(new Animator { Controller = PlayerAnimators.Hands() }));
        // The argument is ignored: whichever event a body clip raises counts as the end of taking
        // the tablet.
        body.EventPassed += _ => animation.TakeTabletAnimationEnd();

        var arm = root.AddChild("ThrowCollider", new Vector3(0.14f, -0.1f, 0));
        arm.Layer = Layers.ItemInHands;
        // Starts switched off, so the collider does nothing until it is activated.
        arm.IsActive = false;
        // The holds are relative to Hold: while that is at Home, BigHold lies at (0, -0.09, 0.75)
        // from the root.
        var settings = new PlayerInteractSystemSettings(
            hold.AddChild("BigHold", new Vector3(0, 0.13f, 0.17f)),
            hold.AddChild("MiddleHold", new Vector3(0, 0.11f, 0.12f)),
            hold.AddChild("SmallHold", new Vector3(0.25f, -0.01f, 0)),
            hold.AddChild("PistolHold", new Vector3(0.24f, -0.01f, -0.04f)),
            root.AddChild("Inventory"),
            arm.Add(new BoxCollider { IsTrigger = true, Center = new Vector3(0, 0, 0.25f), Size = new Vector3(0.3f, 0.25f, 0.5f) }));
        return new HandsRig(root, camera, animation, root.Add<PlayerAnimationEventReceiver>(), settings);
    }
}
