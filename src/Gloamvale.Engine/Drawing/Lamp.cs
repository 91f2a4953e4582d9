namespace Gloamvale.Engine.Drawing;

/// <summary>A light that shines from its object to all sides and casts no shadows. The four nearest to the camera are lit.</summary>
public sealed class Lamp : Component
{
    public Color Color { get; set; } = Color.Hex(0xFFC680);
    public float Power { get; set; } = 1;

    /// <summary>The distance at which its light ends.</summary>
    public float Reach { get; set; } = 8;

    /// <summary>Meshes with baked light hold this lamp's already, so it lights only the others.</summary>
    public bool IsBaked { get; init; }

    protected override void OnEnable()
    {
        Runtime.Drawing.Lamps.Add(this);
        Runtime.Drawing.UnbakedLamps += IsBaked ? 0 : 1;
    }

    protected override void OnDisable()
    {
        Runtime.Drawing.Lamps.Remove(this);
        Runtime.Drawing.UnbakedLamps -= IsBaked ? 0 : 1;
    }
}
