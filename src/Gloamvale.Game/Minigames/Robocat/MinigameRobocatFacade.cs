/*
 * Sets up the robot cat game on top of the shared turret code. The installer binds the scene's
 * objects and the facade; the facade names the gun, the HUD and the giant cat, and ReadRules turns
 * the config record into waves, health, volley and turning speeds. The HUD classes supply only
 * their texts and types, and leave the behaviour to their turret base classes.
 */
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Minigames.Turrets;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Robocat;

/// <param name="RaisedCat">The giant that sits where the turret stands.</param>
/// <param name="MeleeAttackTarget">Where the boxers run to.</param>
public sealed record MinigameRobocatData(SceneObject RaisedCat, SceneObject MeleeAttackTarget);

public sealed class MinigameRobocatInstaller(MinigameRobocatData data) : IInstaller
{
    public void Install(Container container)
    {
        // The facade takes the giant cat from this instance, and the melee cats take the place
        // they run to.
        container.BindInstance(data);
        container.Bind<MinigameRobocatFacade>().AndInterfaces();
    }
}

/// <summary>Robot cats throw at the laser on the workshop's roof, or run up and box its wall.</summary>
public sealed class MinigameRobocatFacade(MinigameRobocatData data, IConfigHolder config)
    : TurretFacade(SpawnType.MinigameRobocatGun, WindowType.HudRobocatMinigame, data.RaisedCat)
{
    public override MiniGameType Type => MiniGameType.Robocat;

    protected override TurretRules ReadRules()
    {
        // Missing wave intervals count as an empty list. The one run speed of the record is given
        // to every wave.
        var record = config.MiniGamesConfig.robocat;
        return new(
            [.. (record.waveIntervals ?? []).Select(wave => Read(wave, record.enemyRunSpeed))], record.playerHealth,
            new VolleyRules(record.volleyCount, record.volleyInterval, record.shootInterval),
            record.rotationSpeed, record.rotationSpeedTouch);
    }

    /// <summary>
    /// Gives null for a unit that the enum does not define, so the list keeps one place per
    /// configured wave.
    /// </summary>
    private static Wave? Read(MinigameRobocatWaveData wave, float runSpeed)
    {
        // Anything but CatMelee is first taken for a ranged cat; the check below then drops that
        // entry if the unit is undefined.
        WaveEntry entry = wave.unit == MinigameRobocatUnit.CatMelee
            ? new(wave.interval, RobocatTemplates.Melee, SpawnType.MinigameRobocatWavesMelee)
            : new(wave.interval, RobocatTemplates.Ranged, SpawnType.MinigameRobocatWavesRanged);
        return Enum.IsDefined(wave.unit)
            ? new(entry, (wave.attackIntervalMin, wave.attackIntervalMax), wave.health, wave.hitProbability, wave.damage, runSpeed)
            : null;
    }
}

[WindowTemplate(WindowType.HudRobocatMinigame, WindowAttribute.IgnoreSort)]
public sealed class HudMinigameRobocatView() : TurretHudView<HudMinigameRobocatController>("ROBOCAT_GOAL", "ROBOCAT_SCORE");

public sealed class HudMinigameRobocatController(HudMinigameRobocatView view, IWindowHandler windows, MinigameRobocatFacade facade)
    : TurretHud<HudMinigameRobocatView, HudMinigameRobocatController>(view, windows, facade);
