/*
 * Hangs particle emitters on a costume's bones and runs them by the events of its clips. AddTo
 * looks up the skin's id in a table, makes an emitter for each entry and puts them in the list of
 * a new component. From then on OnClipEvent starts and stops them by event name, while OnEnable
 * clears them and starts those without a start event. The styles build on one another, and static
 * fields are set in the order of the text, so a style has to stand above those that copy it and
 * above the table.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Skins;

/// <summary>Light, steam and whatever else flies off a costume, at the moments that its own clip names.</summary>
public sealed class CostumeEffects : Component, IClipEventReceiver
{
    /// <summary>
    /// A shot gives 5 bubbles that live up to 2.2 s, so the cap of 16 has room for three shots in
    /// quick succession.
    /// </summary>
    private static readonly ParticleStyle Bubbles = new()
    {
        Burst = 5,
        Duration = 0.1f,
        MostParticles = 16,
        Cone = 16,
        Lifetime = (1.4f, 2.2f),
        Speed = (0.8f, 1.6f),
        Size = (0.06f, 0.14f),
        Drag = 0.8f,
        Pull = new Vector3(0, 0.35f, 0),
        StartColor = Color.Hex(0xBFEFFF, 0.8f),
    };

    /// <summary>
    /// 70 a second, living 0.6 s at most, make about 42 at a time, which is under the cap.
    /// </summary>
    private static readonly ParticleStyle Fire = new()
    {
        Rate = 70,
        MostParticles = 64,
        Cone = 9,
        Lifetime = (0.35f, 0.6f),
        Speed = (1.8f, 2.6f),
        Size = (0.1f, 0.16f),
        Growth = 3,
        Pull = new Vector3(0, 1, 0),
        StartColor = Color.Hex(0xFFE07A),
        EndColor = Color.Hex(0xFF8A2C, 0),
    };

    /// <summary>
    /// Keeps the cap and the upward pull of Fire.
    /// </summary>
    private static readonly ParticleStyle Steam = Fire with
    {
        Rate = 36,
        Cone = 14,
        Lifetime = (0.6f, 1),
        Speed = (0.7f, 1.2f),
        Size = (0.05f, 0.09f),
        Growth = 4,
        StartColor = Color.Hex(0xFFFFFF, 0.6f),
        EndColor = Color.Hex(0xDDE8F4, 0),
    };

    // Many faint halos over each other, which come and go: that flickers like a flame.
    private static readonly ParticleStyle Glow = new()
    {
        Rate = 16,
        MostParticles = 16,
        Area = new Vector3(0.04f),
        Lifetime = (0.4f, 0.8f),
        Speed = (0, 0),
        Size = (0.7f, 0.9f),
        StartColor = Color.Hex(0xFFB85A, 0.4f),
        FadeIn = 0.4f,
    };

    /// <summary>
    /// A rate of 0.4 is one flash in 2.5 s. The speed of zero comes from Glow, and makes AddTo set
    /// the emitter to local.
    /// </summary>
    private static readonly ParticleStyle Flash = Glow with
    {
        Rate = 0.4f,
        MostParticles = 8,
        Area = new Vector3(0.5f, 0.1f, 0.5f),
        Lifetime = (0.25f, 0.4f),
        Size = (0.4f, 0.6f),
        StartColor = Color.Hex(0xFFF0B0),
        FadeIn = 0,
    };

    /// <summary>
    /// Rate 0 ends the steady flashes that it would inherit, and the burst gives one bulb per
    /// event. As it has a speed, its emitter isn't local.
    /// </summary>
    private static readonly ParticleStyle ThrownBulb = Flash with
    {
        Rate = 0,
        Burst = 1,
        Duration = 0.1f,
        Area = Vector3.Zero,
        Cone = 2,
        Lifetime = (1.1f, 1.1f),
        Speed = (5, 5),
        Size = (0.35f, 0.35f),
        Growth = 1.6f,
        Pull = new Vector3(0, -5, 0),
    };

    /// <summary>
    /// The number after the place is the tilt: 0 is straight up, and the 84 of the dragon's fire is
    /// almost straight ahead.
    /// </summary>
    private static readonly Dictionary<string, Effect[]> Effects = new()
    {
        ["SKIN_NEIGHBOUR_2_SNAIL"] = [new("BipSpine4", new(0, -0.1f, -0.62f), 0, Glow) { Shines = true }],
        ["SKIN_NEIGHBOUR_3_ADMIRAL"] = [new("PropBubblePistol", new(0, 0.06f, 0.4f), 80, Bubbles, "OnPistolShoot")],
        ["SKIN_NEIGHBOUR_3_GHOST"] =
        [
            new("Hat", new(0, 0.1f, 0), 0, Flash) { Shines = true, IsForLevels = true },
            new("Hat", new(0, 0.1f, 0), 0, Flash with { Rate = 0, Burst = 6, Duration = 0.1f },
                "ShowAllLightBombEffects") { Shines = true },
            new(null, new(0.2f, 1.8f, 0.6f), 70, ThrownBulb, "ShootSphere") { Shines = true },
        ],
        ["SKIN_NEIGHBOUR_CHINESE_3_DRAGON"] = [new("Hat", new(0, 0.02f, 0.42f), 84, Fire, "StartFireEffect", "StopFireEffect")],
        ["SKIN_NEIGHBOUR_CHINESE_3_LAMPLIGHTER"] =
            [new("Hat", new(0, 0.15f, 0.2f), 0, Glow, "StartFireEffect", "StopFireEffect") { Shines = true }],
        ["SKIN_NEIGHBOUR_CHINESE_3_MINOTAUR"] =
        [
            new("BipHead", new(-0.05f, 0.09f, 0.36f), 70, Steam, "StartSmokeEffect", "StopSmokeEffect"),
            new("BipHead", new(0.05f, 0.09f, 0.36f), 70, Steam, "StartSmokeEffect", "StopSmokeEffect"),
        ],
    };

    private readonly List<(Effect Effect, ParticleEmitter Emitter)> _emitters = [];

    [Inject] private readonly ISceneController _scenes = null!;

    /// <summary>
    /// Effects without a start or stop leave nulls, which are dropped here. A name that two effects
    /// share comes twice.
    /// </summary>
    IEnumerable<string> IClipEventReceiver.AwaitedEvents =>
        _emitters.SelectMany(each => (string?[])[each.Effect.Start, each.Effect.Stop]).OfType<string>();

    /// <summary>Most costumes have none.</summary>
    public static void AddTo(SceneObject figure, string skinId)
    {
        if (!Effects.TryGetValue(skinId, out var effects))
            return;

        // The component exists before its list is filled, so effects without a start event begin
        // with the first OnEnable after that.
        var added = figure.Add<CostumeEffects>();
        foreach (var effect in effects)
        {
            // If the figure lacks the bone, the effect hangs on the figure itself, and its offset
            // counts from there.
            var place = (effect.Bone is null ? figure : figure.Find(effect.Bone) ?? figure).AddChild("Effect", effect.Place);
            place.LocalAngles = new Vector3(effect.Tilt, 0, 0);
            var material = effect.Shines ? Spots.Shine() : Spots.Puffs();
            var emitter = place.Add(new ParticleEmitter(effect.Style, material) { PlaysOnEnable = false });
            emitter.IsLocal = effect.Style.Speed.Most == 0;
            added._emitters.Add((effect, emitter));
        }
    }

    public void OnClipEvent(ClipEvent clipEvent)
    {
        // Goes through the whole list, as one event may concern several emitters: StartSmokeEffect
        // starts both of the minotaur's.
        foreach (var (effect, emitter) in _emitters)
        {
            if (clipEvent.Name == effect.Start)
                emitter.Play();
            else if (clipEvent.Name == effect.Stop)
                emitter.Stop();
        }
    }

    protected override void OnEnable()
    {
        foreach (var (effect, emitter) in _emitters)
        {
            // Takes away what was in the air when the costume was disabled. An effect with a start
            // event then waits for the next one, even if it was running before.
            emitter.Stop(clear: true);
            if (effect.Start is null && !(effect.IsForLevels && _scenes.IsMainMenu()))
                emitter.Play();
        }
    }

    /// <param name="Bone">Null for a place beside the character.</param>
    /// <param name="Tilt">Degrees by which it leans from straight up to straight ahead.</param>
    /// <param name="Start">Null for one that never ends.</param>
    private sealed record Effect(string? Bone, Vector3 Place, float Tilt, ParticleStyle Style, string? Start = null, string? Stop = null)
    {
        public bool Shines { get; init; }

        /// <summary>
        /// Matters just for effects without a start event: the ghost's steady flashes stay off in
        /// the main menu, while its burst still answers its event there.
        /// </summary>
        public bool IsForLevels { get; init; }
    }
}
