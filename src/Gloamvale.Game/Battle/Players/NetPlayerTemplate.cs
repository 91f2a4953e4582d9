/*
 * Puts together the object of a match's player: body, head, network parts, weapons and visible
 * figure. Parts that are handed to constructors are made first, so the order of the lines matters.
 * Others look each other up on the same object later, and need only be there by then.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Battle.Weapons;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Movement;

namespace Gloamvale.Game.Battle.Players;

/// <summary>Builds a player of a match, who has the measures of the story's.</summary>
public static class NetPlayerTemplate
{
    public const string Key = "Battle/Player";

    [Template(Key, Label = NetworkWorld.TemplateLabel)]
    internal static void Build(SceneObject player)
    {
        player.Layer = Layers.Player;
        // The centre lies at half the height, so the object's position is at the feet.
        var collider = player.Add(new CapsuleCollider
        {
            Radius = PlayerTemplate.Radius,
            Height = PlayerTemplate.Height,
            Center = Vector3.UnitY * PlayerTemplate.Height / 2,
        });
        var body = player.Add(new Body { Mass = 60, Frozen = FrozenAxes.Rotation, IsContinuous = true });
        var head = player.AddChild("Head", Vector3.UnitY * PlayerTemplate.EyeHeight);

        player.Add<ClientNetworkTransform>();
        var state = player.Add<NetPlayerState>();
        var movement = new PlayerMovementSettings(body, collider, player.AddChild("GroundChecker"));
        var controller = player.Add(new NetPlayerController(movement, head));
        player.Add(new NetPlayerTrail(state));
        player.Add(new NetPlayerGait(controller, state, movement));
        player.Add(new GunLoading(state));
        player.Add(new NetPlayerCries(state));
        var figure = player.AddChild("Figure");
        // The suffering is added first, as an argument, and shares the figure. When spawned, the
        // visual requires the IceGun added below.
        player.Add(new NetPlayerVisual(figure, player.Add(new NetPlayerSuffering(figure))));
        player.Add<IceGun>();
        player.Add<PvPPing>();
    }
}
