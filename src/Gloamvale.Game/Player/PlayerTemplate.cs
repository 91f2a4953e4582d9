using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Look;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Player;

/// <summary>
/// Builds the player. Three objects carry the eye, each for one owner: the body turns, the container pitches and crouches,
/// and the camera bobs and shakes.
/// </summary>
public static class PlayerTemplate
{
    public const string HandsModel = "Models/People/PlayerHands";
    public const float Height = 1.6f;
    public const float Radius = 0.3f;
    public const float EyeHeight = 1.5f;

    public static PlayerControllerNew Build(SceneObject player)
    {
        player.Layer = Layers.Player;
        var collider = player.Add(new CapsuleCollider { Radius = Radius, Height = Height, Center = Vector3.UnitY * Height / 2 });
        var body = player.Add(new Body { Mass = 60, Frozen = FrozenAxes.Rotation, IsContinuous = true });
        player.Add<HandlerActivateFunctionalComponent>();

        var container = player.AddChild("CameraContainer", Vector3.UnitY * EyeHeight);
        var eye = container.AddChild("MainCamera");
        var held = LayerMask.Of(Layers.Hand, Layers.ItemInHands);
        var mainCamera = eye.Add(new Camera { IsMain = true, Layers = ~(held | LayerMask.Of(Layers.MiniMapRender)) });
        Layers.LimitDistances(mainCamera);
        var viewCamera = eye.AddChild("ViewCamera")
            .Add(new Camera { Order = 1, Layers = held, Background = Background.Keep, Near = 0.03f, Far = 5 });
        viewCamera.Object.Add<FreezeEffect>();

        var hands = eye.AddChild("Hands");
        hands.Layer = Layers.Hand;
        var model = player.Runtime.Content.Require<Model>(HandsModel);
        foreach (var renderer in model.Instantiate(hands).Renderers)
            renderer.CastsShadow = false;

        var animation = new PlayerAnimation(
            player.Add(new Animator { Controller = PlayerAnimators.Body() }),
            hands.Add<PlayerIK>(),
            hands.Add(new Animator { Controller = PlayerAnimators.Hands(model) }));
        var settings = new PlayerControllerSettings(
            body,
            animation,
            new PlayerView(player, container),
            player.Add<PlayerAudioController>(),
            hands.Add<PlayerAnimationEventReceiver>(),
            mainCamera,
            viewCamera,
            container,
            PlayerBody: hands);
        return player.Add(new PlayerControllerNew(settings, new PlayerMovementSettings(body, collider, player.AddChild("GroundChecker"))));
    }
}
