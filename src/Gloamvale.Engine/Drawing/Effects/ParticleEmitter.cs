/*
 * Simulates particles on the processor and hands each living one to the draw list as a quad. Play
 * arms the emitter and owes the burst; LateUpdate then calls Advance, which ages and moves the
 * living particles before it adds those that are due. The base class reaches Measure through
 * Refresh, and Draw turns the same particles into squares for one viewpoint; neither of them
 * changes the particles. Everything rests on the living ones filling the first Count places of the
 * array.
 */
namespace Gloamvale.Engine.Drawing.Effects;

/// <summary>Sends out particles: squares that face the viewer, all drawn in one call. They live on game time, seen or not.</summary>
public sealed class ParticleEmitter(ParticleStyle style, Material material) : Drawable([material]), ILateUpdate
{
    /// <summary>
    /// As wide as so much of its distance, a particle begins to veil the picture; as wide as all of it, it would be the picture.
    /// </summary>
    private const float Veiling = 0.4f;

    /// <summary>
    /// The first Count entries are alive, in order of birth; what lies behind them is left over.
    /// The array never grows.
    /// </summary>
    private readonly Particle[] _particles = new Particle[style.MostParticles];
    private float _played;
    /// <summary>
    /// Particles due but not yet born. The fraction is carried from step to step, so low rates work
    /// at any frame rate.
    /// </summary>
    private float _owed;
    private bool _wasAlive;

    /// <summary>It emits no more, and its last particle has died.</summary>
    public event Action? Stopped;

    public bool PlaysOnEnable { get; init; } = true;

    /// <summary>Living particles move with the object, instead of staying where they are in the world.</summary>
    public bool IsLocal
    {
        get;
        set
        {
            if (field == value)
                return;
            // Positions are converted so that nothing jumps at the switch. With no living
            // particles the object isn't touched.
            foreach (ref var particle in _particles.AsSpan(0, Count))
                particle.Position = value ? Object.ToLocal(particle.Position) : Object.ToWorld(particle.Position);
            field = value;
        }
    }

    /// <summary>The box in which new particles begin.</summary>
    public Vector3 Area { get; set; } = style.Area;

    public bool IsEmitting { get; private set; }
    public int Count { get; private set; }
    public bool IsAlive => IsEmitting || Count > 0;

    internal override Mesh Geometry => Runtime.Drawing.Quad;

    public void Play()
    {
        IsEmitting = true;
        _wasAlive = true;
        _played = 0;
        _owed = style.Burst;
    }

    /// <summary>The living particles fly on, unless they are cleared.</summary>
    public void Stop(bool clear = false)
    {
        IsEmitting = false;
        if (clear)
            Count = 0;
    }

    /// <summary>Plays as if it had done so all along, so that a chimney smokes from the first frame on.</summary>
    public void PlayInFull()
    {
        const float step = 0.1f;
        Play();
        for (var seconds = style.Lifetime.Most; seconds > 0; seconds -= step)
            Advance(step);
    }

    public void LateUpdate()
    {
        Advance(Clock.Delta);
        if (!_wasAlive || IsAlive)
            return;
        // Lowered before the event, so that a handler may call Play again and still hear of the
        // next end.
        _wasAlive = false;
        Stopped?.Invoke();
    }

    internal override void Draw(DrawList list)
    {
        foreach (ref var particle in _particles.AsSpan(0, Count))
        {
            var age = particle.Age / particle.Lifetime;
            var color = Color.Lerp(style.StartColor, style.EndColor, age) * Tint;
            if (age < style.FadeIn)
                color = color with { A = color.A * age / style.FadeIn };
            var (place, size) = (PlaceOf(particle), particle.Size * float.Lerp(1, style.Growth, age));
            var width = size / Vector3.Distance(list.Viewpoint.Eye, place);
            if (width >= 1)
                continue;
            // Fades from full at 0.4 to nothing at 1, where the particle is skipped: a width of
            // 0.7 leaves half the alpha.
            if (width > Veiling)
                color = color with { A = color.A * (1 - width) / (1 - Veiling) };
            // The ten added seconds turn particles of different spin to different angles at birth.
            list.Add(this, Geometry, list.Viewpoint.Facing(place, new Vector2(size), particle.Spin * (particle.Age + 10)), color);
        }
    }

    private protected override Bounds Measure()
    {
        // Starts from a living particle, not the object, which may have moved far from particles
        // left in the world.
        var bounds = Bounds.Around(Count > 0 ? PlaceOf(_particles[0]) : Object.Position, Vector3.Zero);
        foreach (ref var particle in _particles.AsSpan(0, Count))
            bounds = bounds.Including(PlaceOf(particle));
        return bounds.Grown(style.Size.Most * MathF.Max(1, style.Growth));
    }

    private protected override bool HasChangedShape() => Count > 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Stop(clear: true);
        // Being disabled is no end of play, so Stopped isn't raised for it.
        _wasAlive = false;
    }

    private Vector3 PlaceOf(in Particle particle) => IsLocal ? Object.ToWorld(particle.Position) : particle.Position;

    private void Advance(float seconds)
    {
        // Held at zero, or strong drag in a long step would turn the particle round: drag 20 over
        // 0.1 seconds would give -1.
        var kept = MathF.Max(0, 1 - style.Drag * seconds);
        // Runs backwards, so that closing a gap only shifts particles that have had their step.
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            particle.Velocity = (particle.Velocity + style.Pull * seconds) * kept;
            particle.Position += particle.Velocity * seconds;
            if (particle.Age >= particle.Lifetime)
                _particles.AsSpan(i + 1, --Count - i).CopyTo(_particles.AsSpan(i));
        }
        if (!IsEmitting)
            return;

        // At a rate of 25, a step of 0.1 seconds owes 2.5: two are born and 0.5 waits. When the
        // array is full, the debt is still paid off, so no flood follows later.
        for (_owed += style.Rate * MathF.Min(seconds, style.Duration - _played); _owed >= 1; _owed--)
        {
            if (Count < _particles.Length)
                _particles[Count++] = NewParticle();
        }
        _played += seconds;
        // With a rate of zero the first step releases the burst and ends the emitting.
        IsEmitting = style.Rate > 0 && _played < style.Duration;
    }

    private Particle NewParticle()
    {
        // Draws the height on the unit sphere rather than the angle, which would crowd directions
        // around the axis. A cone of 90 gives heights from 0 to 1, the upper half.
        var rise = Runtime.CosmeticRandom.Between(MathF.Cos(float.DegreesToRadians(style.Cone)), 1);
        var (sin, cos) = MathF.SinCos(Runtime.CosmeticRandom.Between(0, MathF.Tau));
        var aside = MathF.Sqrt(MathF.Max(0, 1 - rise * rise));
        var velocity = new Vector3(cos * aside, rise, sin * aside) * Pick(style.Speed);
        var place = new Vector3(Pick((-0.5f, 0.5f)), Pick((-0.5f, 0.5f)), Pick((-0.5f, 0.5f))) * Area;
        return new Particle
        {
            Position = IsLocal ? place : Object.ToWorld(place),
            Velocity = IsLocal ? velocity : Vector3.Transform(velocity, Object.Rotation),
            Lifetime = Pick(style.Lifetime),
            Size = Pick(style.Size),
            Spin = float.DegreesToRadians(Pick((-style.Spin, style.Spin))),
        };
    }

    private float Pick((float Least, float Most) range) => Runtime.CosmeticRandom.Between(range.Least, range.Most);

    private record struct Particle(Vector3 Position, Vector3 Velocity, float Age, float Lifetime, float Size, float Spin);
}
