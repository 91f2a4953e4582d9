/*
 * Answers blows against a plant that holds on to something. Bullets and thrown items first ask
 * LetsGo whether they have helped, a stun doesn't, and all of them end in Shake. There the plant
 * trembles, rustles and sheds leaves from the pool, and a popup gives the advice if nothing has
 * helped.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Mars;

/// <summary>The body of a plant that won't let go of something. Every blow shakes leaves off it, and it says what would help.</summary>
/// <param name="drawn">What shakes.</param>
public sealed class ClingingPlant(SceneObject drawn, string advice) : Component, IBulletDamageable, IWorldItemDamageable, IStunnable
{
    private const string Leaves = "ShedLeaves";

    // A burst of shots counts once.
    private const float ShakeSeconds = 0.5f;

    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly ViewPool _pool = null!;

    /// <summary>
    /// Starts at zero, so the first blow always counts.
    /// </summary>
    private double _hangsStillAt;

    /// <summary>Something flew against it. True when that has helped.</summary>
    public Func<bool>? LetsGo { get; init; }

    public DamageableAttribute DamageableAttribute => DamageableAttribute.None;

    /// <summary>
    /// LetsGo is asked before Shake looks at the time, so a hit can free the thing even while the
    /// plant still trembles. Without a LetsGo the result is false and the advice appears.
    /// </summary>
    public void HandleBulletHit(BulletAttribute attributes) => Shake(LetsGo?.Invoke() == true);

    public void HandleWorldItemHit(WorldItem item) => Shake(LetsGo?.Invoke() == true);

    public void Stun(StunType stunType) => Shake();

    public void Shake(bool hasHelped = false)
    {
        // A blow at 10.0 sets the limit to 10.5: one at 10.3 is dropped with its sound, leaves and
        // popup, and one at 10.5 counts again.
        if (Clock.Time < _hangsStillAt)
            return;

        _hangsStillAt = Clock.Time + ShakeSeconds;
        drawn.Shake(0.12f, ShakeSeconds, swings: 7);
        _audio.PlaySound3DAtPosition("event:/Level3/Rustle", Object.Position);
        _pool.PopAsync<View>(Leaves, Object.Position, Quaternion.Identity).Forget(Log);
        if (!hasHelped)
            _windows.OpenWindow(WindowType.PopupText, Runtime.Texts.Get(advice));
    }

    /// <summary>
    /// Builds the leaves under the same name that Shake asks the pool for, so the two must stay
    /// equal.
    /// </summary>
    [Template(Leaves)]
    internal static void BuildLeaves(SceneObject root)
    {
        var leaves =
            Sprays.Bits with { Lifetime = (0.9f, 1.6f), Speed = (0.8f, 2.2f), Size = (0.07f, 0.16f), Pull = new Vector3(0, -3, 0) };
        root.Add<ViewParticle>();
        // Two emitters share one style and differ only in colour, which mixes green and pink bits
        // in a single burst.
        root.Add(new ParticleEmitter(leaves.Colored(0x9CD24A), Spots.Puffs()));
        root.Add(new ParticleEmitter(leaves.Colored(0xFF9AB8), Spots.Puffs()));
    }
}
