/*
 * Makes and moves the marker that stands for one player. The host instantiates it from the
 * template and spawns it for a client; OnSpawned then gives controls to the owner's copy alone,
 * and Update drives only a copy that has them. ClientNetworkTransform sits on the same object for
 * its position.
 */
using Gloamvale.Engine.Network;
using Gloamvale.Game.Battle.Connection;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Online.Logging;

namespace Gloamvale.Game.Battle.ConnectionTest;

/// <summary>A coloured marker that its player drives about with the stick or the keys.</summary>
public sealed class SpikePlayer : NetComponent, IUpdate
{
    private const float Speed = 4;
    private const float ArenaHalfSize = 19;

    private static readonly Color Own = new(0.2f, 0.8f, 0.3f);
    private static readonly Color Other = new(0.9f, 0.25f, 0.2f);

    [Inject] private readonly PvPLog _log = null!;

    private InputSystem? _controls;

    [Template(Label = NetworkWorld.TemplateLabel)]
    public static void Build(SceneObject root)
    {
        // Longer along z than along x, so that one can see which way it is turned.
        root.Add(new MeshRenderer(Shapes.Box(new Vector3(1, 1, 1.6f)), new Material(Color.White)));
        root.Add<ClientNetworkTransform>();
        root.Add<PvPPing>();
        root.Add<SpikePlayer>();
    }

    public static void SpawnOnHost(Runtime runtime, ulong client, int slot)
    {
        var marker = runtime.Content.Require<Template>(nameof(SpikePlayer)).Instantiate(
            runtime.Scenes.Active.Container, position: PvPSpikeApprovalRules.SpawnPosition(slot),
            rotation: PvPSpikeApprovalRules.SpawnRotation(slot));
        runtime.Network.SpawnFor(client, marker);
    }

    public void Update()
    {
        if (_controls is not null)
            Drive(new Vector3(_controls.JoystickX, 0, _controls.JoystickY));
    }

    protected override void OnSpawned()
    {
        // Null on the copies of others, which is what keeps this player's input from moving them.
        _controls = IsOwner ? new InputSystem(Runtime.Input, Log) : null;
        Object.Require<MeshRenderer>().Tint = IsOwner ? Own : Other;
        _log.Info($"player: spawn owner={Owner} local={IsOwner} pos={Object.Position}");
    }

    protected override void OnDespawned()
    {
        _controls = null;
        _log.Info($"player: despawn owner={Owner} local={IsOwner}");
    }

    private void Drive(Vector3 direction)
    {
        // Two keys at once give (1, 1) with length 1.41, which is cut to 1 so that diagonals are
        // no faster. A slight tilt keeps its length and moves slowly.
        if (direction.LengthSquared() > 1)
            direction = Vector3.Normalize(direction);
        // The length is squared, so a tilt under 0.01 counts as rest. It also leaves LookAt with a
        // real direction.
        if (direction.LengthSquared() < 0.0001f)
            return;

        // Holds x and z within -19 to 19 and leaves the height free.
        var border = new Vector3(ArenaHalfSize, float.MaxValue, ArenaHalfSize);
        Object.Position = Vector3.Clamp(Object.Position + direction * Speed * Clock.Delta, -border, border);
        // Starts from the clamped position, so the marker still turns while the border holds it.
        Object.LookAt(Object.Position + direction);
    }
}
