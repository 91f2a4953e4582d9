namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>How particles are born, fly and fade. Emitters share a style.</summary>
public sealed record ParticleStyle
{
    /// <summary>Particles a second while the emitter plays.</summary>
    public float Rate { get; init; }

    /// <summary>Particles at once when it begins to play.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds after which it stops emitting by itself.</summary>
    public float Duration { get; init; } = float.PositiveInfinity;

    public int MostParticles { get; init; } = 128;

    /// <summary>The box around the object in which they are born.</summary>
    public Vector3 Area { get; init; }

    /// <summary>Degrees that they stray from the object's up; 180 is every direction.</summary>
    public float Cone { get; init; } = 180;

    public (float Least, float Most) Lifetime { get; init; } = (1, 1);
    public (float Least, float Most) Speed { get; init; } = (1, 1);
    public (float Least, float Most) Size { get; init; } = (0.1f, 0.1f);

    /// <summary>The size at the end of a life, as a multiple of that at birth.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Gravity, wind or lift, in metres a second squared.</summary>
    public Vector3 Pull { get; init; }

    /// <summary>The share of the speed that is lost in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees a second at most, to either side.</summary>
    public float Spin { get; init; }

    public Color StartColor { get; init; } = Color.White;
    public Color EndColor { get; init; } = Color.White with { A = 0 };

    /// <summary>The share of a life in which a particle appears.</summary>
    public float FadeIn { get; init; }
}
