/*
 * Hides an item's drawables behind a cardboard cube until the item is in the hands, and registers
 * a template that does so for each kind. Enabling the component packs the item and disabling it
 * unpacks it; LateUpdate keeps the cube on the ground and disables the component once the item is
 * held. The template builds the ordinary item first, because the parcel takes its size from the
 * item's WorldItem.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using SkiaSharp;

namespace Gloamvale.Game.Inventory.Views;

/// <summary>In the cardboard town, whatever lies about is packed, with its picture on each side. The first hand unpacks it.</summary>
public sealed class Parcel(BackpackItem item, Material looks) : Component, ILateUpdate
{
    private const float Smallest = 0.26f;
    private const float Largest = 0.5f;
    private const float SeenFrom = 25;

    private readonly List<Drawable> _contents = [];
    private SceneObject _box = null!;
    private float _side;
    private (Vector3, Quaternion) _pose;

    /// <summary>
    /// However the thing inside lies, its parcel stands upright on the same ground. Late, so that no hand is seen holding a box.
    /// </summary>
    public void LateUpdate()
    {
        if (item.IsInHands)
        {
            // This leads to OnDisable, which shows the contents again and hides the box.
            Enabled = false;
            return;
        }

        if (_pose == (Object.Position, Object.Rotation))
            return;

        _pose = (Object.Position, Object.Rotation);
        var shape = item.WorldItem.Shape;
        var (middle, half) = (Object.ToWorld(shape.Center), shape.Size / 2);
        // Half the thing's height as it lies now. A thing of 0.2 × 0.6 × 0.2 on its side gives
        // 0.1; its box has a side of 0.5, so the box's centre goes 0.25 - 0.1 = 0.15 above the
        // thing's, and both undersides are level.
        var height = MathF.Abs(Object.Right.Y * half.X) + MathF.Abs(Object.Up.Y * half.Y) + MathF.Abs(Object.Forward.Y * half.Z);
        _box.SetPose(middle + Vector3.UnitY * (_side / 2 - height), Rotations.FromAngles(0, Object.Angles.Y));
    }

    protected override void OnAttach()
    {
        var size = item.WorldItem.Shape.Size;
        _side = Math.Clamp(MathF.Max(size.X, MathF.Max(size.Y, size.Z)), Smallest, Largest);
        _box = Object.AddChild("Parcel");
        _box.Add(new MeshRenderer(Shapes.Box(new Vector3(_side)), looks) { Reach = SeenFrom });
    }

    protected override void OnEnable()
    {
        if (item.IsInHands)
            return;

        // Only parts that are enabled now are listed, so unpacking can't switch on one that was
        // off before. Sprites are left out: Glint switches its own shine.
        _contents.AddRange(Object.GetAllInChildren<Drawable>()
            .Where(part => part.Enabled && part is not SpriteRenderer && part.Object != _box));
        _contents.ForEach(static part => part.Enabled = false);
        _box.IsActive = true;
        // A zero quaternion is no real rotation, so the next LateUpdate is sure to place the box.
        _pose = default;
    }

    protected override void OnDisable()
    {
        _contents.ForEach(static part => part.Enabled = true);
        // Otherwise the next packing would add to the old list.
        _contents.Clear();
        _box.IsActive = false;
    }
}

/// <summary>A packed variant of every item's template. What is too round for card has a model of its own inside.</summary>
public sealed class ParcelTemplates : ITemplateSet
{
    public const string Label = "PixelModePrefab";
    private const int Side = 128;

    private static readonly string Variant = $"{AssetProvider.VariantMark}Parcel";

    public void AddTo(ContentCatalog content)
    {
        foreach (var kind in ItemTemplates.Kinds)
        {
            var key = $"{kind}{Variant}";
            var (model, unpacked) = (ItemTemplates.ModelOf(kind), ItemTemplates.ModelOf(kind) + Variant);
            // Declared inside the loop, so each kind has its own: painted when its first parcel is
            // built, then shared by later ones.
            Material? looks = null;
            content.AddTemplate(key, root =>
            {
                root.Name = $"{kind}";
                ItemTemplates.Build(root, kind, content.Has<Model>(unpacked) ? unpacked : model);
                root.Add(new Parcel(root.Require<BackpackItem>(),
                    looks ??= new Material { Picture = Paint(content.Require<Picture>(SpritesHolder.KeyOf(kind))) }));
            });
            content.Label(Label, key);
        }
    }

    private static Picture Paint(Picture icon) => Picture.Paint(Side, Side, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xC8, 0x9A, 0x62) };
        canvas.DrawRect(0, 0, Side, Side, paint);
        paint.Color = new SKColor(0xE8, 0xCF, 0x9C);
        canvas.DrawRect(0, Side * 0.44f, Side, Side * 0.12f, paint);
        (paint.Color, paint.Style, paint.StrokeWidth) = (new SKColor(0x8A, 0x62, 0x3A), SKPaintStyle.Stroke, 6);
        // The stroke is centred on the edge, so only 3 of its 6 pixels fall inside the picture.
        canvas.DrawRect(0, 0, Side, Side, paint);
        if (icon.Image is { } image)
            canvas.DrawImage(image, SKRect.Create(Side * 0.14f, Side * 0.14f, Side * 0.72f, Side * 0.72f),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    });
}
