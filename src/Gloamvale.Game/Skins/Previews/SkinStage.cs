using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.Skins.Previews;

/// <summary>What all stages share on which characters are filmed for the interface. They stand far below the level.</summary>
public static class SkinStage
{
    private const float Depth = -300;
    private const float Apart = 40;

    private static readonly Atmosphere Light = new()
    {
        SunBearing = 30,
        SunHeight = 35,
        Sunlight = Color.Hex(0xD8C8A8),
        Skylight = Color.Hex(0xB4AED4),
        Groundlight = Color.Hex(0x9A86A0),
    };

    public static Vector3 OpeningPlace => new(-Apart, Depth, 0);

    public static Vector3 DuplicatePlace => new(-2 * Apart, Depth, 0);

    public static Vector3 RewardPlace => new(-3 * Apart, Depth, 0);

    public static Vector3 GiftPlace(int index) => RewardPlace + Vector3.UnitZ * Apart * (index + 1);

    public static Vector3 WardrobePlace => new(-4 * Apart, Depth, 0);

    public static Vector3 BattlePlace => new(-5 * Apart, Depth, 0);

    public static Vector3 ShopPlace(int skinIndex) => new(Apart * (skinIndex + 1), Depth, 0);

    public static async Task<TStage> PopStage<TStage>(this ViewPool pool, string key, Vector3 place) where TStage : View =>
        (await pool.PopAsync<TStage>(key, place, Quaternion.Identity))!;

    /// <summary>An empty stage that draws into the picture, and goes back to the pool when the window's opening ends.</summary>
    public static async Task<Npc3DPreview> PopPreview(this ViewPool pool, Vector3 place, Picture picture, CancellationToken opening)
    {
        var preview = await pool.PopStage<Npc3DPreview>(nameof(Npc3DPreview), place);
        opening.Register(preview.Push);
        opening.ThrowIfCancellationRequested();
        (preview.Root.LocalRotation, preview.Root.LocalScale) = (Quaternion.Identity, Vector3.One);
        preview.SetRenderTexture(picture);
        return preview;
    }

    /// <summary>A camera that looks at the front of a character at the stage's origin.</summary>
    /// <param name="height">The metres that the picture spans there.</param>
    public static Camera AddCamera(SceneObject stage, float height = 2.7f, float pitch = 5)
    {
        const float FieldOfView = 24;
        var eye = stage.AddChild("Camera");
        eye.LocalRotation = Rotations.FromAngles(pitch, 180);
        var distance = height / 2 / MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        eye.LocalPosition = Vector3.UnitY * height * 0.44f - Vector3.Transform(Vector3.UnitZ, eye.LocalRotation) * distance;
        return eye.Add(new Camera
        {
            FieldOfView = FieldOfView,
            Near = 1,
            Far = distance + 6,
            Layers = Layers.ToMask(Layers.MiniMapRender),
            Background = Background.Color,
            Atmosphere = Light,
            Target = Picture.ForCamera(1, 1),
        });
    }

    /// <summary>A shaft of light from above, wide enough for a man.</summary>
    public static SceneObject AddBeam(SceneObject parent, Color color)
    {
        var glass = new Material(color with { A = 0.13f }, Shading.Unlit) { Blend = Blend.Alpha };
        var beam = parent.AddChild("Beam", Vector3.UnitY * 2.5f);
        beam.Add(new MeshRenderer(Shapes.Cylinder(0.9f, 5), glass));
        beam.Layer = Layers.MiniMapRender;
        return beam;
    }
}

/// <summary>The animators that previews play: a trigger for each of four poses.</summary>
public sealed class PreviewAnimators : ITemplateSet
{
    private static readonly (string Trigger, string Clip)[] Poses =
    [
        (Const.SkinCatalogAnimationIdle, "defaultIdle"), (Const.SkinCatalogAnimationRun, "run"),
        (Const.SkinCatalogAnimationCatch, "catch"), (Const.SkinCatalogAnimationInsane, "angry"),
    ];

    public void AddTo(ContentCatalog content)
    {
        foreach (var skin in Wardrobe.Create().SelectMany(character => character.Skins))
            content.Add(skin.ShopAnimControllerName, () =>
                Create(content.Require<Model>(skin.ClipsModel), content.Require<Model>(skin.Model)));
    }

    /// <summary>A costume that has a joke of its own plays that while it is looked at.</summary>
    private static AnimatorController Create(Model man, Model costume)
    {
        var controller = new AnimatorController();
        foreach (var (trigger, name) in Poses)
        {
            // Not every character knows every pose.
            var joke = costume != man && trigger == Const.SkinCatalogAnimationIdle ? costume.Clips.FirstOrDefault() : null;
            var clip = joke ?? man.Clips.FirstOrDefault(each => each.Name == name) ?? man.Clip("idle");
            controller.With(ParameterKind.Trigger, trigger).Base.AnyTo(controller.Base.State(trigger, clip.Looping())).On(trigger);
        }
        return controller;
    }
}
