/*
 * Stages the last film's scenes in the valley with the crew that Homecoming hands over. The
 * constructor builds the town hidden, Night shows it and moves the riders from the ship to the
 * ground, and Morning relies on both, so the two must run in that order. Switch sets the lit part
 * of the town and the camera's night sky together. What stands inside Do and Over runs when the
 * shot plays, while actors and props are made as the film is written.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Story.Mars;
using Gloamvale.Game.World;
using static Gloamvale.Game.Levels.Level3.Films.ValleySet;

namespace Gloamvale.Game.Levels.Level3.Films;

/// <summary>Who flies home in the last film.</summary>
internal sealed record Crew(Actor Ship, Actor Mary, Actor Sleuth, Actor Neighbor);

/// <summary>The last film's night and morning in the valley.</summary>
internal sealed class BackInTown
{
    private const float HisHouse = 16;

    private readonly Film _film;
    private readonly Crew _crew;
    private readonly Actor _town;
    private readonly Actor _redLamp;
    private ValleySet _valley = null!;

    public BackInTown(Film film, Crew crew)
    {
        (_film, _crew) = (film, crew);
        // Building the prop fills _valley, which TowerLamp reads in the next line, so the two
        // can't change places.
        _town = film.Prop("Valley", Origin, root => _valley = new ValleySet(root)).Hidden();
        _redLamp = TowerLamp(SignalLamp.Red, 8);
    }

    public void Night()
    {
        var (ship, mary, sleuth, neighbor) = _crew;
        var plug = _film.Actor("Models/Level3/Plug", At(3.6f, 1.2f, -17.2f));
        var socket = _film.Actor("Models/Level3/Socket", At(3.6f, 0, -17.15f), facing: At(3.6f, 0, -30));
        // At size 0.01 the shine can hardly be seen; the glow is here for its lamp, which reaches
        // 10.
        var lantern = _film.Glow(At(2.4f, 2.6f, -20.6f), Color.Hex(0xC8D0FF), 0.01f, reach: 10);
        var cabin = _film.Glow(ship, Color.Hex(0xFFC080), 9, reach: 9).Hidden();
        var perch = _valley.TowerLamp + Vector3.UnitY * 1.1f;

        // The clear fade lifts the black on which the flight through space ended. The ship starts
        // 15 above its perch and lands after 3.6 of the shot's 4 seconds.
        _film.Shot(4).From(At(-14, 17, -34), At(-7, 19, -16)).LookingAt(perch + Vector3.UnitY * 12, perch + Vector3.UnitY * 3)
            .Show(_town).Show(cabin).Aboard(cabin, ship, "Pt_Seat2").Do(FeedHisHouseAlone).Fade(Color.Clear)
            .Sound("event:/Level3/Film/TownHum")
            .Put(ship, perch + new Vector3(-5, 15, 0), facing: At(-12, 0, -34)).Move(ship, perch, 3.6f, Ease.OutQuad)
            .At(0.6f).Say("MARS_HOME_DARK");

        // Alight comes before the Puts, since it changes the riders' parent and with it what their
        // local pose is measured from.
        _film.Shot(3).From(At(-0.8f, 1.5f, -21.6f), At(-0.4f, 1.5f, -21.4f)).LookingAt(At(3.6f, 1.3f, -18.8f)).Say("MARS_HOME_POWER")
            .Do(() => Alight(neighbor, mary, sleuth)).Put(neighbor, At(3.6f, 0, -19), facing: plug).Play(neighbor, "heave")
            .Put(mary, At(6.2f, 0, -18.9f), facing: At(2, 0, -20)).Play(mary, "idle")
            .Put(sleuth, At(6.4f, 0, -19.9f), facing: At(2, 0, -20)).Play(sleuth, "idle")
            .At(2).Sound("event:/Level3/Film/Unplug").Do(() => Switch(0)).Hide(_redLamp).Shake().Flash(Color.Hex(0xC8D8FF, 0.7f), 0.3f)
            .Move(plug, At(3.6f, 0.6f, -19), 0.35f, Ease.OutQuad).Move(neighbor, At(3.6f, 0, -20.8f), 0.35f, Ease.OutQuad)
            .At(2.2f).Play(mary, "happy").Play(sleuth, "happy");

        // The lights come on from 0.5 to 4.1. The fade runs from 4.6 to 5, and the night's props
        // go at 4.98, when it has almost covered the picture.
        _film.Shot(5).From(At(-8, 13, -38), At(-22, 36, -72)).LookingAt(At(2, 10, 8)).Hide(lantern)
            .At(0.5f).Sound("event:/Level3/ChargeStation").Over(Switch, 3.6f, Ease.Linear)
            .At(4.6f).Fade(Color.Hex(0xFFF0D8), 0.4f)
            .At(4.98f).Hide(cabin).Hide(plug).Hide(socket);
    }

    public void Morning()
    {
        var (_, mary, sleuth, neighbor) = _crew;
        var bed = At(-9.9f, 0, -17);
        _film.Prop("Bed", bed - 0.2f * Vector3.UnitX, AddEarth);
        var seedling = _film.Actor("Models/Level3/Seedling", bed, facing: At(-8, 0, -22)).Scaled(0.3f).Hidden();
        var signs = _film.Actor("Models/Level3/Welcome", Origin).Hidden();
        var greenLamp = TowerLamp(Color.Hex(0x50FF80), 9).Hidden();

        _film.Shot(4).From(At(-7.2f, 1.2f, -21.4f), At(-7.7f, 1.1f, -20.6f)).LookingAt(At(-9.5f, 1, -16.8f)).Show(signs)
            .Do(() => _film.Camera.Atmosphere = MarsSkies.ValleyMorning).Fade(Color.Clear, 0.8f).Sound("event:/Level3/Film/Birds")
            .Put(neighbor, bed + new Vector3(-1, 0, 0), facing: bed).Play(neighbor, "plant")
            .Put(mary, bed + new Vector3(1.1f, 0, 0.2f), facing: bed - Vector3.UnitZ).Play(mary, "idle")
            .Put(sleuth, bed + new Vector3(2.1f, 0, 0), facing: bed - 2 * Vector3.UnitZ).Play(sleuth, "idle")
            .At(2).Play(mary, "happy")
            .At(2.3f).Play(sleuth, "happy");

        var street = At(-6.6f, 0, -25);
        // The seedling was hidden in the first shot, and now grows from 0.3 to its full size in
        // 1.2 seconds.
        _film.Shot(4).From(At(-6.7f, 1.1f, -21.4f), At(-6.8f, 1.1f, -23.6f)).LookingAt(At(-6.2f, 2.6f, -8), At(-4.4f, 7.2f, 0)).Lens(56, 74)
            .Show(seedling).Scale(seedling, 1, 1.2f, Ease.OutBack)
            .Put(neighbor, At(-6.1f, 0, -16.6f), facing: street).Play(neighbor, "waving")
            .Put(mary, At(-7.4f, 0, -17.3f), facing: street).Play(mary, "waving")
            .Put(sleuth, At(-4.6f, 0, -17.3f), facing: street).Play(sleuth, "waving")
            .At(2.6f).Show(greenLamp);
    }

    private Actor TowerLamp(Color color, float size)
    {
        var lamp = _film.Glow(_valley.TowerLamp, color, size);
        // The ball is unlit, so it keeps its full colour however dark the night around it is.
        lamp.Object.Add(new MeshRenderer(Shapes.Sphere(0.74f), new Material(color, Shading.Unlit)));
        return lamp;
    }

    private static void AddEarth(SceneObject bed)
    {
        var earth = bed.AddChild("Earth");
        earth.LocalScale = new Vector3(0.75f, 0.08f, 0.5f);
        earth.Add(new MeshRenderer(Shapes.Sphere(1), new Material(Color.Hex(0x6A4630))));
    }

    private void FeedHisHouseAlone()
    {
        // Must come first: Switch makes its own call of Light, which would otherwise have the last
        // word over the range from 0 to HisHouse.
        Switch(0);
        _valley.Light(0, HisHouse);
    }

    /// <summary>From 0, where all is dark, to 1: from the edge of the town to the neighbour's house, which comes last.</summary>
    private void Switch(float share)
    {
        // At share 0 the lit range starts at TownRadius, so the town is dark. At 0.5 it starts
        // halfway in, with a baked light of 1.1, and at 1 it starts at 0 with 2.2.
        _valley.Light(TownRadius * (1 - share));
        _film.Camera.Atmosphere = MarsSkies.ValleyNight with { BakedLight = 2.2f * share };
    }

    // Under a camera's own sky nothing casts a shadow, so each rider gets a dark spot below him.
    private void Alight(params Actor[] riders)
    {
        foreach (var rider in riders.Select(rider => rider.Object))
        {
            // The old world pose is dropped, so the rider has no proper place in the town until a
            // Put gives him one.
            rider.SetParent(_town.Object, keepWorldPose: false);
            // As a child of the rider the spot moves with him. A second call for the same rider
            // would add a second spot.
            var shade = rider.AddChild("Shade", Vector3.UnitY * 0.07f);
            shade.LocalAngles = new Vector3(90, 0, 0);
            shade.Add(new SpriteRenderer(Spots.Dot()) { FacesViewer = false, Tint = Color.Hex(0x0E0A22, 0.45f) });
        }
    }
}
