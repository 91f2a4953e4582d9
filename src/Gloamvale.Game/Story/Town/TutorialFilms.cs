using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Town;

/// <summary>A star falls, the town begins to hum, and Mary goes to find out why.</summary>
public sealed class TheStarFalls : CinematicScript
{
    private static readonly ParticleStyle Trail = WorldEffects.Sparks with
    {
        Rate = 60,
        MostParticles = 90,
        Lifetime = (0.8f, 1.4f),
        Size = (0.4f, 0.9f),
        Pull = Vector3.Zero,
        StartColor = Color.Hex(0xFFF0C0),
    };

    protected override void Write(Film film)
    {
        film.IsTutorial = true;
        var lamp = Place("Pt_TowerLamp");
        var star = film.Prop("Star", (-34, 50, 34), static star =>
        {
            star.AddGlow(Color.Hex(0xB8A0FF), 14);
            star.AddGlow(Color.White, 5);
            star.AddParticles(Trail, Vector3.Zero);
        });
        film.Shot(5.5f).From((-7, 3, -23), (-6, 3.6f, -21)).LookingAt((-8, 26, 18), (4, 15, 18)).Lens(52).Sound("event:/MainRoad/Star")
            .Say("FILM_STAR_1").Move(star, (14, 2, 32), 3.6f, Ease.InQuad)
            .At(3.6f).Hide(star).Flash(Color.Hex(0xE8DCFF, 0.8f), 1.2f).Shake(0.15f, 1.2f);

        // A set of its own, high above the town.
        Spot kitchen = (0, 60, -60);
        film.Part("Counter", kitchen);
        var (tap, toaster) = (film.Part("Tap", kitchen.Plus(-0.45f, 0, -0.25f)), film.Part("Toaster", kitchen.Plus(0.45f, 0, 0.05f)));
        var eyes = toaster.Object.AddChild("Eyes", new Vector3(0, 0.2f, 0.23f)).AsProp("Eyes");
        eyes.LocalScale = new Vector3(1, 0.05f, 1);
        film.Shot(4).From(kitchen.Plus(-1.4f, 0.5f, 0.75f), kitchen.Plus(-1.15f, 0.45f, 0.6f)).LookingAt(tap.Up(0.25f))
            .Sound("event:/MainRoad/HumLoud").Say("FILM_STAR_2")
            .Over(share =>
                tap.Object.Angles = new Vector3(0, 0, 4 * MathF.Sin(share * 150) * MathF.Sin(share * MathF.PI)), ease: Ease.Linear);
        film.Shot(3.5f).From(kitchen.Plus(0.2f, 0.45f, 1.15f)).LookingAt(toaster.Up(0.2f)).BlendIn(0.6f).Say("FILM_STAR_3")
            .At(1).Sound("event:/MainRoad/Pop").Over(share => eyes.LocalScale = new Vector3(1, 0.05f + share, 1), 0.2f)
            .Move(toaster, kitchen.Plus(0.45f, 0, 0.1f), 0.35f, Ease.Linear, arc: 0.1f).At(1.8f)
            .Spin(toaster, new Vector3(-14, -18, 0), 0.5f);

        Spot wall = (-19.85f, 2.18f, -8);
        var mary = film.Actor("Models/People/Mary", wall, facing: wall.Plus(-5, 0, -1.5f));
        film.Shot(6).From(wall.Plus(-3.6f, 0.1f, -1.8f), wall.Plus(-2.8f, 0.4f, -1.3f)).LookingAt(wall.Up(0.75f)).Lens(38)
            .Play(mary, "talk").Sound("event:/MainRoad/MusicBox").Say("FILM_STAR_4", 5)
            .At(2.2f).Play(mary, "salute").At(4.2f).Walk(mary, wall.Plus(2.3f, -0.18f, 0.4f), "run", 0.8f)
            .At(5).Move(mary, wall.Plus(3.6f, -2.18f, 0.6f), 0.6f, Ease.Linear, arc: 0.7f);

        var red = film.Prop("Red", lamp, static glow => glow.AddGlow(Color.Hex(0xFF2A20), 14)).Hidden();
        film.Shot(4).From(lamp.Plus(-12, -9, -24), lamp.Plus(-10, -7.5f, -20)).LookingAt(lamp.Up(-2.5f)).Lens(40).Hide(mary)
            .Say("FILM_STAR_5")
            .At(1.3f).Show(red).Sound("event:/MainRoad/Sting").Flash(Color.Hex(0xFF2A20, 0.35f), 1.5f);
    }
}

/// <summary>Through the binocular: Mary's drone gets no further than the roof.</summary>
public sealed class TheDrone : CinematicScript
{
    protected override void Write(Film film)
    {
        film.IsTutorial = true;
        Spot eye = (-9, 10.5f, -14), roof = (2, 7, 1), landing = "Pt_TutorialKeyQuest_01";
        var man = film.Actor("Models/People/Neighbor", roof.Plus(1.2f, 0, 0), facing: roof.Plus(-5, 0, -1));
        var drone = film.Actor("Models/Items/Drone", roof.Plus(0, 1.4f, 1.6f)).Scaled(1.6f);
        var key = film.Actor("Models/Items/TractorsKey", roof.Plus(0.2f, 2.2f, -0.2f)).Scaled(1.6f).Hidden();

        // The street would cut off its lower half.
        key.Object.AddGlow(Color.Hex(0xFFD98A, 0.4f), 0.5f).OwnMaterial().IgnoresDepth = true;

        film.Shot(2.5f).From(eye).LookingAt(roof.Plus(-3, 0, 0), roof.Plus(0.5f, 1.5f, 0)).Lens(34, 14)
            .Play(man, "lookingAround", loops: true)
            .Sound("event:/Ambience/PipeNoise").At(1).Move(drone, roof.Plus(-0.6f, 1.9f, -0.3f), 1.5f);
        film.Shot(3.5f).From(eye).LookingAt(roof.Plus(0.5f, 1.5f, 0)).Lens(14, 11)
            .Say("FILM_DRONE_1").Play(man, "hitCamera").Sound("event:/MainRoad/Drone")
            .Move(drone, roof.Plus(0.2f, 2.3f, -0.2f), 2, arc: 0.4f)
            .At(2).Shake(0.02f).Move(drone, roof.Plus(-4, -3, -2), 1.3f, Ease.Linear, arc: 1.6f)
            .Spin(drone, new Vector3(500, 200, 700), 1.3f)
            .Show(key).Move(key, roof.Plus(-1, 4, -5), 1.5f, Ease.OutQuad);
        film.Shot(3.2f).From(landing.Plus(-2.2f, 1.1f, -2.4f)).LookingAt(landing.Up(1.2f), landing).Lens(40, 22).Hide(drone)
            .Put(key, landing.Plus(0.5f, 4, 1)).Move(key, landing.Up(0.1f), 1.6f, Ease.OutBounce).Spin(key, new Vector3(720, 130, 90), 1.6f)
            .At(0.55f).Sound("event:/MainRoad/KeyFall").Say("FILM_DRONE_2");
        film.Shot(4).From(eye).LookingAt(man.Up(1.6f)).Lens(9, 4.5f).Play(man, "watching", loops: true)
            .At(0.9f).Turn(man, eye, 0.3f).Sound("event:/MainRoad/Sting").At(1.3f).Say("FILM_DRONE_3");
    }
}

/// <summary>The end of the tutorial: the player is safe at home, the neighbour tucks in a pipe, and a voice comes from the radio.</summary>
public sealed class HomeAgain : CinematicScript
{
    protected override void Write(Film film)
    {
        film.IsTutorial = true;
        var door = Place("Vis_HomeDoor");
        film.Shot(2.8f).From(door.Plus(0.6f, 1.3f, 2.6f), door.Plus(1.4f, 1.5f, 5)).LookingAt(door.Up(1.4f)).Say("FILM_HOME_1")
            .At(0.2f).Sound("event:/GeneralCity/Door/DoorClose").Shake().At(1).Sound("event:/GeneralCity/Door/Latch");

        Spot foot = (12.2f, 0, 17.5f);
        film.Part("Pipe", foot, yaw: 90);
        film.Prop("Lamplight", foot.Plus(1.5f, 2.6f, -1.2f), static light => light.Add(new Lamp { Reach = 7, Power = 1.2f }));
        var man = film.Actor("Models/People/Neighbor", foot.Plus(0.62f, 0, 0.3f), facing: foot);
        var blanket = film.Part("Blanket", foot.Up(0.75f)).Scaled(0.9f);
        film.Shot(6).From(foot.Plus(1.6f, 1.5f, -4.4f), foot.Plus(1.2f, 1.4f, -3.2f)).LookingAt(foot.Plus(0.4f, 1.1f, 0))
            .Play(man, "warmUp", loops: true).Sound("event:/MainRoad/MusicBox")
            .At(0.8f).Move(blanket, foot.Up(0.5f), 1.4f).Scale(blanket, 1, 1.4f)
            .At(2.5f).Sound("event:/Neighbour/Hum").Say("FILM_HOME_2");

        var table = Place("Pt_Note_02").Plus(0.1f, 0, -0.35f);
        var radio = film.Actor("Models/Items/ZombieTransmitter", table.Up(0.07f), facing: table.Plus(1, 0, 0.3f));
        film.Shot(5).From(table.Plus(1.2f, 0.5f, 0.4f), table.Plus(0.7f, 0.3f, 0.2f)).LookingAt(radio).Sound("event:/MainRoad/Radio")
            .Over(share => radio.Object.LocalScale = new Vector3(1 + 0.04f * MathF.Sin(share * 90) * (1 - share)), ease: Ease.Linear)
            .At(1.2f).Say("FILM_HOME_3");
    }
}
