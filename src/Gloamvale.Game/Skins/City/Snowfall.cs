/*
 * Moves a single emitter on each update to the part of the nearest place that surrounds the
 * camera, and switches it on or off. Update reads Places, which TownDress refills when the looks
 * change, and needs the emitter that OnWake has made. Snow falls while a place is within reach on
 * the ground plan and the camera is in the outside room.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Snow over the gardens that wear the winter look, up to their fences. One emitter follows the viewer along the nearest of them.
/// </summary>
internal sealed class Snowfall : Component, IUpdate
{
    private const float Reach = 28;
    private const float HalfWidth = 9;
    private const float Height = 7;

    private static readonly ParticleStyle Flakes = new()
    {
        Rate = 110,
        MostParticles = 340,
        Cone = 14,
        Lifetime = (2.2f, 3.6f),
        Speed = (0.7f, 1.2f),
        Size = (0.09f, 0.18f),
        StartColor = Color.Hex(0xFBF6EA),
        EndColor = Color.Hex(0xFBF6EA, 0),
        FadeIn = 0.2f,
    };

    private ParticleEmitter _flakes = null!;

    public List<Bounds> Places { get; } = [];

    public void Update()
    {
        if (Runtime.Drawing.ScreenCamera is not { } camera)
            return;

        var viewer = camera.Object.Position;
        // With nothing in reach, distance stays at Reach. The emitter is then placed by the
        // default bounds, but snows comes out false.
        var (nearest, distance) = (default(Bounds), Reach);
        foreach (var place in Places)
        {
            var away = Vector3.Distance(Vector3.Clamp(viewer, place.Min, place.Max).Flat(), viewer.Flat());
            if (away < distance)
                (nearest, distance) = (place, away);
        }

        // It snows on the part of the garden that is near the viewer, and not beyond its edge.
        var half = new Vector3(HalfWidth, 0, HalfWidth);
        // A viewer well inside gets 18 m by 18 m around him; one at a fence or beyond it gets 9 m
        // inward from it.
        var middle = Vector3.Clamp(viewer, nearest.Min, nearest.Max);
        var (min, max) = (Vector3.Max(middle - half, nearest.Min), Vector3.Min(middle + half, nearest.Max));
        _flakes.Object.Position = ((min + max) / 2) with { Y = viewer.Y + Height / 4 };
        _flakes.Area = (max - min) with { Y = Height };

        var snows = distance < Reach && Runtime.Drawing.Rooms.RoomAt(viewer) == Runtime.Drawing.Rooms.Outside;
        // Compared first, so that a running emitter isn't started again on each update.
        if (snows != _flakes.IsEmitting)
        {
            if (snows)
                _flakes.PlayInFull();
            else
                _flakes.Stop();
        }
    }

    protected override void OnWake()
    {
        _flakes = Object.AddChild("Flakes").Add(new ParticleEmitter(Flakes, Runtime.Drawing.SharedShine)
        {
            PlaysOnEnable = false,
            Rooms = [Runtime.Drawing.Rooms.Outside],
        });
        // Turned over, so that the cone points down.
        _flakes.Object.Angles = new Vector3(180, 0, 0);
    }
}
