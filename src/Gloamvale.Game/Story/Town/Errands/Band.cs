/*
 * Defines the bandstand's instruments and the tune made of them, and fits out the objects that the
 * player uses. An instrument's button plays its note and bursts sparks in its colour. The boom box
 * gets two named emitters and a button that starts switched off; the errand TheHum finds both by
 * name. That errand also reads Lullaby for the playback as well as for the answer it expects, so a
 * change here alters both alike.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Story.Town.Errands;

/// <summary>What stands in the bandstand. Each instrument has one note and one colour, in which the boom box plays it too.</summary>
public static class Band
{
    public const string BoomBox = "Pt_BoomBox";

    public static readonly IReadOnlyList<Instrument> Instruments =
    [
        new("Pt_BandInstrument_01", "Drum", "event:/Errands/Drum", Color.Hex(0xFFB347)),
        new("Pt_BandInstrument_02", "Chimes", "event:/Errands/Chimes", Color.Hex(0x5A9BFF)),
        new("Pt_BandInstrument_03", "Horn", "event:/Errands/Horn", Color.Hex(0xFF8FB5)),
        new("Pt_BandInstrument_04", "Guitar", "event:/Errands/Guitar", Color.Hex(0x9BE85A)),
    ];

    /// <summary>
    /// The numbers count from 1: 2, 4, 1, 4, 3 gives Chimes, Guitar, Drum, Guitar, Horn. This must
    /// stay below Instruments, because static fields are initialised in the order they are written.
    /// </summary>
    public static readonly IReadOnlyList<Instrument> Lullaby = [.. new[] { 2, 4, 1, 4, 3 }.Select(number => Instruments[number - 1])];

    /// <summary>
    /// One burst for each use. The limit of 36 leaves room for two bursts of 18 at once.
    /// </summary>
    private static readonly ParticleStyle Note = new()
    {
        Burst = 18,
        Duration = 0,
        MostParticles = 36,
        Cone = 50,
        Lifetime = (0.5f, 0.75f),
        Speed = (0.6f, 1.4f),
        Size = (0.1f, 0.2f),
        Pull = new Vector3(0, 1.5f, 0),
    };

    private static readonly ParticleStyle Tape = WorldEffects.Sparks with { Rate = 8, Speed = (0.3f, 0.7f), Pull = Vector3.Zero };

    public static void AddInstrument(SceneObject place, Instrument instrument)
    {
        // The style is shared, so the colour goes on the emitter of this one instrument.
        var sparks = AddSparks(place, "Notes", Note);
        sparks.Tint = instrument.Color;
        ErrandProps.Dress(place, instrument.Prop).Boxed().AddButtonFlow(instrument.Sound).OnInteracted += sparks.Play;
    }

    /// <summary>It can be used only while a task switches it on.</summary>
    public static void AddBoomBox(SceneObject place)
    {
        AddSparks(place, "BoomBoxNotes", Note);
        AddSparks(place, "BoomBoxTape", Tape);
        ErrandProps.Dress(place, "BoomBox").Boxed().AddButtonFlow().Enabled = false;
    }

    private static ParticleEmitter AddSparks(SceneObject place, string name, ParticleStyle style)
    {
        // Nothing plays until it is told to. The name is what quests look the emitter up by, so it
        // must match theirs.
        var sparks = place.AddParticles(style, Vector3.UnitY, plays: false);
        (sparks.Object.Name, sparks.Object.LocalAngles) = (name, new Vector3(-90, 0, 0));
        return sparks;
    }

    public sealed record Instrument(string Place, string Prop, string Sound, Color Color);
}
