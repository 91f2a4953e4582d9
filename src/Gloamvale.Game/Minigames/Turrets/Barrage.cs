using Gloamvale.Game.Minigames.Shooting;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Minigames.Turrets;

/// <summary>Decides every attack on the turret by chance. What is thrown then flies as it must: at the gun, or past it.</summary>
public sealed class Barrage(Random random)
{
    private const float ArcHeight = 4;

    private readonly List<View> _flying = [];

    /// <param name="thrown">Null for a blow, which lands at once.</param>
    public void Attack(GunView turret, Wave wave, ProjectileView? thrown, Action<int> hurt)
    {
        var hits = random.NextSingle() < wave.HitProbability;
        if (thrown is null)
        {
            if (hits)
                hurt(wave.Damage);
            return;
        }

        var aside = hits ? 0 : random.Between(2f, 4f) * (random.NextSingle() > 0.5f ? 1 : -1);
        var target = turret.RotationRoot.Position + turret.Object.Right * aside;
        var apex = (thrown.Object.Position + target) / 2 + Vector3.UnitY * ArcHeight;
        _flying.Add(thrown);
        thrown.Pushed += gone => _flying.Remove(gone);
        thrown.Fly(apex, target).OnComplete(() =>
        {
            thrown.Burst();
            if (hits)
                hurt(wave.Damage);
        });
    }

    /// <summary>Nothing of one round may land in the next.</summary>
    public void Clear()
    {
        foreach (var projectile in _flying.ToArray())
            projectile.Push();
    }
}
