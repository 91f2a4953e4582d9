/*
 * Keeps one costume box at a time hovering over its scene object. SpawnFreeSkinBox takes a box
 * from the pool, Update moves it, and its interaction leads to Open, which gives the box back and
 * passes the reward on to the settlement. The glow is both the light and the mark that a box is
 * there or on its way.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Skins.Boxes;

/// <summary>A costume box that floats and turns at its object, and opens when the player uses it.</summary>
public sealed class FreeSkinboxController : Component, IUpdate
{
    private const float LevitateHeight = 0.06f;
    private const float LegsPerSecond = 0.7f;
    private const float DegreesPerSecond = 60;

    [Inject] private readonly SkinboxOpenController _drops = null!;
    [Inject] private readonly Settlement _settlement = null!;
    [Inject] private readonly ViewPool _pool = null!;

    private SceneObject _glow = null!;
    private SkinBox? _box;
    private float _time;

    /// <summary>In the step that gives the costume.</summary>
    public event Action? OnSkinBoxOpened;

    public void SpawnFreeSkinBox() => Spawn().Forget(Log);

    public void Update()
    {
        if (_box is null)
            return;

        _time += Clock.Delta;
        // CosPi counts in half turns, so the box starts at +0.06, is at -0.06 after 1 / 0.7 = 1.43
        // seconds and back up after 2.86.
        _box.Object.LocalPosition = Vector3.UnitY * LevitateHeight * float.CosPi(_time * LegsPerSecond);
        _box.Object.LocalAngles = Vector3.UnitY * DegreesPerSecond * _time;
    }

    protected override void OnAttach()
    {
        _glow = Object.AddChild("Glow", Vector3.UnitY * 0.4f);
        _glow.Add(new Lamp { Color = Color.Hex(0xFFD98A), Reach = 2.5f });
        _glow.IsActive = false;
    }

    private async Task Spawn()
    {
        // The glow goes on before the await, so a second call while the box is still loading ends
        // here.
        if (_glow.IsActive)
            return;

        _glow.IsActive = true;
        _box = (await _pool.PopAsync<SkinBox>(nameof(ItemType.SkinBox), Object))!;
        _box.SetKinematic(true);
        _box.WorldItem.OnInteracted += Open;
    }

    private void Open()
    {
        (var box, _box, _glow.IsActive) = (_box!, null, false);
        // The box returns to the pool, so a handler left on it would fire for its next user.
        box.WorldItem.OnInteracted -= Open;
        box.Push();
        _settlement.Settle(() => OnSkinBoxOpened?.Invoke(), () => _drops.OpenSkinbox(NpcType.Neighbor));
    }
}
