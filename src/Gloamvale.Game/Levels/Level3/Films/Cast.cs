/*
 * Holds the people's model paths and the helpers that put glows and particles into a film or seat
 * one actor on another. Each helper returns its actor or shot, so that calls can be chained.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>What the level's films share.</summary>
internal static class Cast
{
    public const string Neighbor = "Models/People/Neighbor";
    public const string Mary = "Models/People/Mary";
    public const string Sleuth = "Models/People/Sleuth";

    public static readonly Color Gold = Color.Hex(0xFFE680);

    /// <summary>A shine, which also lights what is near it.</summary>
    public static Actor Glow(this Film film, Spot at, Color color, float size, float reach = 0) => film.Prop("Glow", at, glow =>
    {
        glow.Add(new SpriteRenderer(Spots.Shine()) { Size = new Vector2(size), Tint = color, Lead = size / 4 });
        // With the default reach of 0 there is a sprite but no lamp.
        if (reach > 0)
            glow.Add(new Lamp { Color = color, Reach = reach, Power = 2.5f });
    });

    public static Actor Particles(this Film film, Spot at, ParticleStyle style, Vector3 angles) => film.Prop("Particles", at, root =>
    {
        // The angles go on a child, so that placing or turning the actor doesn't overwrite them.
        var source = root.AddChild("Source");
        source.LocalAngles = angles;
        source.Add(new ParticleEmitter(style, Spots.Shine()));
    });

    /// <summary>From now on the rider moves with the carrier.</summary>
    public static Shot Aboard(this Shot shot, Actor rider, Actor carrier, string seat) => shot.Do(() =>
    {
        // Runs when the shot gets here, not while the film is written. The carrier must have the
        // seat.
        rider.Object.SetParent(carrier.Object.Find(seat)!, keepWorldPose: false);
        (rider.Object.LocalPosition, rider.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    });
}
