using Gloamvale.Game.Minigames.Turrets;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>What the three shooting games share. Only one of them is played at a time.</summary>
public sealed class ShootingInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<Gunner>().AndInterfaces();
        container.Bind<WaveLoop>();
        container.Bind<TurretStage>();
        container.Bind<Barrage>();
    }
}
