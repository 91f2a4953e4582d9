namespace Gloamvale.Engine.Drawing;

/// <summary>A look that renderers share. To change one object alone, ask its renderer for <see cref="Drawable.OwnMaterial"/>.</summary>
public sealed class Material(Shading shading = Shading.Lit)
{
    public const int OpaqueOrder = 2000;
    public const int TransparentOrder = 3000;

    /// <summary>Lamps' halos, after everything else, so that they share few calls, and the texts that may float before them.</summary>
    public const int HaloOrder = TransparentOrder + 1;

    private const string ColorName = "_Color";

    private Dictionary<string, Vector4> _values = [];
    private int? _order;
    private Material? _seeThrough;

    public Material(Color color, Shading shading = Shading.Lit) : this(shading) => Color = color;

    public string Name { get; set; } = "";
    public Shading Shading { get; set; } = shading;
    public Blend Blend { get; set; } = shading switch
    {
        Shading.Glow => Blend.Additive,
        Shading.Water or Shading.Distant => Blend.Alpha,
        _ => Blend.Opaque,
    };

    public Picture? Picture { get; set; }
    public bool IsTwoSided { get; set; }

    /// <summary>Drawn over whatever was drawn before it, walls included.</summary>
    public bool IgnoresDepth { get; set; }

    /// <summary>Lower orders are drawn first. Unless it is set, it follows from <see cref="Blend"/>.</summary>
    public int Order
    {
        get => _order ?? (IsTransparent ? TransparentOrder : OpaqueOrder);
        set => _order = value;
    }

    public Color Color
    {
        get => GetColor(ColorName, Color.White);
        set => Set(ColorName, value);
    }

    public bool IsTransparent => Blend is Blend.Alpha or Blend.Additive;

    /// <summary>A coat covers the whole mesh and takes no part of it away from the renderer's other materials.</summary>
    public bool IsCoat => Shading is Shading.Outline or Shading.Glow;

    /// <summary>The same look on something that is tinted to be seen through.</summary>
    internal Material SeeThrough
    {
        get
        {
            if (IsTransparent)
                return this;

            var twin = _seeThrough ??= (Material)MemberwiseClone();
            twin.Shading = Shading;
            twin.Picture = Picture;
            twin.Blend = Blend.Alpha;
            twin._order = null;
            return twin;
        }
    }

    /// <summary>What is drawn where a material is missing: hard to overlook.</summary>
    public static Material StandIn() => new(new Color(1, 0, 1), Shading.Unlit) { Name = "Stand-in" };

    public void Set(string name, float value) => _values[name] = new Vector4(value, 0, 0, 0);

    public void Set(string name, Vector4 value) => _values[name] = value;

    public void Set(string name, Color value) => _values[name] = value.ToVector4();

    public float GetFloat(string name, float fallback = 0) => _values.TryGetValue(name, out var value) ? value.X : fallback;

    public Vector4 GetVector(string name, Vector4 fallback = default) => _values.GetValueOrDefault(name, fallback);

    public Color GetColor(string name, Color fallback = default) => Color.From(GetVector(name, fallback.ToVector4()));

    public Material Copy()
    {
        var copy = (Material)MemberwiseClone();
        (copy._values, copy._seeThrough) = (new Dictionary<string, Vector4>(_values), null);
        return copy;
    }
}
