/*
 * Binds the dendroid game into a level and turns its config into rules. The facade leaves the
 * round itself to TurretFacade and supplies the wave list, the volleys and the gun's turning
 * speeds. The HUD classes only fill in the types and text keys of the shared turret HUD.
 * MiniDendroidSpawner stands apart from the round and handles the runners at the checkpoints.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Spawners;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Minigames.Dendroid;

/// <param name="GunStand">The crab gun as it stands about.</param>
/// <param name="SafeZone">The runners don't follow the player into it.</param>
public sealed record MiniDendroidData(SceneObject GunStand, PlayerZone SafeZone);

public sealed class MiniDendroidInstaller(MiniDendroidData data) : IInstaller
{
    public void Install(Container container)
    {
        container.BindInstance(data);
        // The HUD and the gun's stand ask for the class itself, other code can ask for its
        // interfaces.
        container.Bind<MiniDendroidFacade>().AndInterfaces();
        container.Bind<MiniDendroidSpawner>();
    }
}

/// <summary>Trees throw stones at the crab gun.</summary>
public sealed class MiniDendroidFacade(MiniDendroidData data, IConfigHolder config)
    : TurretFacade(SpawnType.MiniDendroidGun, WindowType.HudMiniDendroid, data.GunStand)
{
    public override MiniGameType Type => MiniGameType.Dendroid;

    /// <summary>
    /// A config without wave intervals gives an empty list. A wave that Read rejects stays in the
    /// list as null, so the others keep their places.
    /// </summary>
    protected override TurretRules ReadRules()
    {
        var record = config.MiniGamesConfig.miniDendroid;
        return new(
            [.. (record.waveIntervals ?? []).Select(Read)], record.playerHealth,
            new VolleyRules(record.volleyCount, record.volleyInterval, record.shootInterval),
            record.rotationSpeed, record.rotationSpeedTouch);
    }

    /// <summary>
    /// The config may hold a number that no unit has. Were 99 such a number, ThrowerOf would give
    /// MiniDendroidThrower99, for which DendroidTemplates registers nothing, so the wave becomes
    /// null instead.
    /// </summary>
    private static Wave? Read(MiniDendroidWaveData wave) => Enum.IsDefined(wave.unit)
        ? new(new(wave.interval, DendroidTemplates.ThrowerOf(wave.unit), SpawnType.MiniDendroidWaves),
            (wave.attackIntervalMin, wave.attackIntervalMax), wave.health, wave.hitProbability)
        : null;
}

/// <summary>Sends the runners after the player, for the story, which takes them away again.</summary>
public sealed class MiniDendroidSpawner(SpawnProvider spawns)
{
    /// <summary>
    /// The old runners go first, so a second call replaces them and doesn't double them. The task
    /// is the one of the new spawn.
    /// </summary>
    public Task SpawnCheckpoint()
    {
        spawns.Despawn(SpawnType.MiniDendroidCheckPoints);
        return spawns.SpawnAsync(SpawnType.MiniDendroidCheckPoints);
    }
}

[WindowTemplate(WindowType.HudMiniDendroid, WindowAttribute.IgnoreSort)]
public sealed class HudMiniDendroidView() : TurretHudView<HudMiniDendroidController>("DENDROID_GOAL", "DENDROID_SCORE");

public sealed class HudMiniDendroidController(HudMiniDendroidView view, IWindowHandler windows, MiniDendroidFacade facade)
    : TurretHud<HudMiniDendroidView, HudMiniDendroidController>(view, windows, facade);
