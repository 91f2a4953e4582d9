using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.Story.Town;

/// <summary>The parts of art/main_road.py.</summary>
public static class MainRoadProps
{
    public const string ModelKey = "Models/Level1/MainRoad";
    public const string GreenCrystal = nameof(GreenCrystal);

    public static readonly Color CrystalGreen = Color.Hex(0x8CF5A0);

    public static SceneObject AsProp(this SceneObject thing, string part) => thing.Wearing(part, ModelKey);

    /// <summary>A shine that is so many metres across.</summary>
    public static SpriteRenderer AddGlow(this SceneObject thing, Color color, float size) => thing.AddChild("Glow")
        .Add(new SpriteRenderer(Spots.Shine())
        {
            Size = new Vector2(size),
            Tint = color,
        });

    internal static Actor Part(this Film film, string part, Spot at, float yaw = 0) =>
        film.Prop(part, at, thing => thing.AddChild("Looks").AsProp(part).LocalAngles = Vector3.UnitY * yaw);

    [Template(GreenCrystal)]
    internal static void BuildCrystal(SceneObject root)
    {
        root.AsProp("Crystal").MakeTakeable(root.Require<MeshRenderer>().Mesh.Bounds);
        root.AddGlow(CrystalGreen with { A = 0.5f }, 0.9f);
        root.Add(new QuestObject(QuestObjectType.GreenCrystal));
        root.Add<View>();
    }
}
