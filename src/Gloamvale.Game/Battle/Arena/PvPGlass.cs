using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Battle.Arena;

/// <summary>A window of an arena, on the object that carries its collider. Broken once, it stays so to the end of the match.</summary>
/// <param name="id">The same on every computer.</param>
/// <param name="boards">What goes with it.</param>
public sealed class PvPGlass(int id, params IReadOnlyList<SceneObject> boards) : Component
{
    private const string BreakSound = "event:/General/GlassBreak";

    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    public int Id => id;

    public bool IsBroken { get; private set; }

    public static PvPGlass? Of(Collider? collider) => collider?.Object.Get<PvPGlass>();

    /// <summary>The host decides, and the match tells everybody.</summary>
    public void ShowBroken(bool withEffect)
    {
        if (IsBroken)
            return;

        Show(isBroken: true);
        if (!withEffect)
            return;

        _pool.PopAsync<View>(WorldEffects.Shards, Object.Position, Object.Rotation).Forget(Log);
        _audio.PlaySound3DAtPosition(BreakSound, Object.Position);
    }

    /// <summary>As it was, for another match in the same place.</summary>
    public void Mend() => Show(isBroken: false);

    private void Show(bool isBroken)
    {
        IsBroken = isBroken;
        Object.Get<Drawable>()?.Enabled = !isBroken;
        Object.SetCollidersEnabled(!isBroken);
        foreach (var board in boards)
            board.IsActive = !isBroken;
    }
}
