using Gloamvale.Engine.Play;
using Gloamvale.Game.Core;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.Spawning;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Tests.Game.Player;

/// <summary>Plays the real player in a running game, through keys and mouse.</summary>
internal sealed class Walker(TestGame game)
{
    public PlayerControllerNew Player { get; } = game.Get<PlayerControllerNew>();

    public PlayerStateHolder State { get; } = game.Get<PlayerStateHolder>();

    public Vector3 Position => Player.RigidBody.Position;

    /// <summary>The lowest point of the player's body, which is above his object's origin while he crouches.</summary>
    public Vector3 Feet => Position + Vector3.UnitY * (IsSitting ? 0.15f : 0);

    public bool IsSitting => State.HasState(PlayerState.IsSitting);

    public bool IsGrounded => State.HasState(PlayerState.IsGrounded);

    /// <summary>A floor at height 0 with the player on it, looking along +Z, and all services of a level.</summary>
    public static Walker OnAFloor(TestGame game, Action<Scene>? build = null)
    {
        game.Test.Load(name: Scenes.Level1, build: scene =>
        {
            scene.Add("Floor", -Vector3.UnitY).Add(new BoxCollider { Size = new Vector3(100, 2, 100), Surface = "Wood" });
            var spawnPoints = new PlayerSpawnPoints(
            [
                new(PlayerSpawnPointType.Default, scene.Add("Start")),
                new(PlayerSpawnPointType.Portal, scene.Add("Portal", new Vector3(9, 0, 9))),
            ]);
            scene.Container.Install(new BaseLevelInstaller(PlayerTemplate.Build(scene.Add("Player")), spawnPoints));
            build?.Invoke(scene);
        });
        game.Test.Run(0.2f);
        return new Walker(game);
    }

    public void Place(Vector3 feet, float yaw = 0) => ((IPlaceable)Player).Place(feet, yaw, 0);

    public void Hold(Key key, bool isDown = true) => game.Runtime.Input.FeedKey(key, isDown);

    public void Tap(Key key)
    {
        Hold(key);
        Hold(key, false);
    }

    public void Walk(float seconds, params Key[] keys)
    {
        Array.ForEach(keys, key => Hold(key));
        game.Test.Run(seconds);
        Array.ForEach(keys, key => Hold(key, false));
        game.Test.Step();
    }

    public void Turn(float degrees) => game.Runtime.Input.FeedMovement(new Vector2(degrees / Player.View.MouseLook.XSensitivity, 0));

    /// <summary>Pushes the stick so that the player walks this way in the world, wherever he looks.</summary>
    public void Steer(Vector3 way) =>
        game.Runtime.Input.FeedSticks(new Vector2(Vector3.Dot(way, Player.Object.Right), Vector3.Dot(way, Player.Object.Forward)), default);
}
