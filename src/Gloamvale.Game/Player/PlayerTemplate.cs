using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Player.Look;
using Gloamvale.Game.Player.Movement;
using Gloamvale.Game.Player.Overlays;

namespace Gloamvale.Game.Player;

/// <summary>
/// Builds the player. Three objects carry the eye, each for one owner: the body turns, the container pitches and crouches,
/// and the camera bobs and shakes.
/// </summary>
public static class PlayerTemplate
{
    public const string HandsModel = HandsRig.ModelKey;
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
        var mainCamera = eye.Add(new Camera { IsMain = true, Layers = ~(HandsRig.OwnLayers | LayerMask.Of(Layers.MiniMapRender)) });
        Layers.LimitDistances(mainCamera);
        var hands = HandsRig.Build(eye);
        hands.Camera.Object.Add<FreezeEffect>();
        hands.Camera.Object.Add<PoisonedEffect>();
        hands.Camera.Object.Add<WaterEffect>();

        var settings = new PlayerControllerSettings(
            body,
            hands.Animation,
            new PlayerView(player, container),
            player.Add<PlayerAudioController>(),
            hands.Events,
            mainCamera,
            hands.Camera,
            container,
            PlayerBody: hands.Root);
        var movement = new PlayerMovementSettings(body, collider, player.AddChild("GroundChecker"));
        return player.Add(new PlayerControllerNew(settings, hands.Settings, movement));
    }
}
