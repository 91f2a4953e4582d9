using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>Makes a small thing that the story needs twinkle while it lies about.</summary>
public sealed class Glint(BackpackItem item) : Component, IUpdate
{
    private const float Size = 0.75f;
    private const float SeenFrom = 16;

    private SpriteRenderer _shine = null!;

    public void Update()
    {
        _shine.Enabled = !item.IsInHands && item.WorldItem is { Enabled: true, IsTakeAllowed: true } && Object.Require<Collider>().Enabled;
        _shine.Size = new Vector2(Size * (1 + 0.3f * MathF.Sin((float)Clock.Time * 4)));
    }

    protected override void OnAttach() => _shine = Object.AddChild("Glint", item.WorldItem.Shape.Center)
        .Add(new SpriteRenderer(Spots.Shine()) { Tint = Color.Hex(0xFFE9A8, 0.8f), Lead = 0.12f, Reach = SeenFrom });
}
