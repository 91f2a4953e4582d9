using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Player;

namespace Gloamvale.Game.Story.Mars;

/// <summary>Marks a cell across the whole dome, where a line around it would be lost. The farther it is, the paler.</summary>
public sealed class EnergyCellBeam : Component, IUpdate
{
    private const float PaleAt = 60;
    private const float Palest = 0.4f;
    private static readonly Vector2 Size = new(3, 30);
    private static readonly Color Tint = Color.Hex(0xFFE040);

    [Inject] private readonly PlayerControllerNew _player = null!;
    private SpriteRenderer _beam = null!;

    public void Update()
    {
        var distance = Vector3.Distance(Object.Position, _player.Object.Position);
        _beam.Tint = Tint with { A = float.Lerp(1, Palest, MathF.Min(1, distance / PaleAt)) };
        _beam.Size = Size with { X = Size.X * (1 + 0.4f * MathF.Sin((float)Clock.Time * 6)) };
    }

    protected override void OnAttach()
    {
        _beam = Object.Add(new SpriteRenderer(Runtime.Drawing.SharedShine) { Size = Size, Tint = Tint, Lead = 1 });
        (_beam.Material = _beam.Material.Copy()).IgnoresDepth = true;
    }
}
