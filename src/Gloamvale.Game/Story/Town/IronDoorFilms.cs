using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Minigames.Catapult.Views;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Doors;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Story.Town;

/// <summary>Mary's picture on the board, and the thread that leads to the shop.</summary>
public sealed class TheBoard : CinematicScript
{
    protected override void Write(Film film)
    {
        var board = Place("Vis_DetectiveBoard");
        var (photo, last) = (board.Plus(-0.2f, 0.4f, 0.12f), board.Plus(0.85f, 0.85f, 0.12f));
        Pin("Mary", photo);
        Pin("MrCao", last);
        film.Shot(3.5f).From(photo.Plus(0.1f, 0.05f, 0.75f), photo.Plus(0.05f, 0.1f, 1.2f)).LookingAt(photo)
            .Sound("event:/MainRoad/MusicBox").Say("FILM_BOARD_1");
        film.Shot(3).From(photo.Plus(0.05f, 0.1f, 1.2f), last.Plus(-0.1f, 0, 0.85f)).LookingAt(photo, last).Say("FILM_BOARD_2");
        film.Shot(3.5f).From((19, 2.6f, -20), (24, 2, -18.5f)).LookingAt((31, 2.6f, -16)).Say("FILM_BOARD_3").At(1)
            .Sound("event:/Things/Bell");

        void Pin(string person, Spot at) => film.Prop(person, at, thing =>
        {
            thing.Add(new MeshRenderer(Shapes.Box(new Vector3(0.4f, 0.44f, 0.01f)), new Material(Color.Hex(0xE6D8BD), Shading.Unlit)));
            thing.AddChild("Ground", new Vector3(0, 0.02f, 0.006f))
                .Add(new MeshRenderer(Shapes.Box(new Vector3(0.35f, 0.35f, 0.002f)), new Material(Color.Hex(0x8FBDE3), Shading.Unlit)));
            var picture = thing.Runtime.Content.Require<Picture>($"Pictures/Portraits/{person}");
            var paint = new Material(Shading.Unlit) { Blend = Blend.Alpha, Picture = picture };

            // A picture's rows repeat, and the shoulders would show as a line above the head.
            paint.Set("_Offset", new Vector4(0, 0.002f, 0, 0));
            var face = thing.AddChild("Face", new Vector3(0, 0.02f, 0.012f));
            face.LocalAngles = new Vector3(0, 180, 0);
            face.Add(new SpriteRenderer(paint) { Size = new Vector2(0.35f), FacesViewer = false });
        });
    }
}

/// <summary>The mind reader shows what the neighbour thought when he last sat in it.</summary>
public sealed class HisThoughts : CinematicScript
{
    protected override void Write(Film film)
    {
        var chair = Place("Pt_MindReader");
        film.Shot(3.5f).From(Place("Pt_MindReaderLamp_01").Plus(-0.4f, -0.5f, -2.2f), chair.Plus(0.4f, 1.7f, -3.4f))
            .LookingAt("Pt_MindReaderLamp_02", chair.Up(1.9f)).Sound(MindReaderAudioPlayer.Sound).Say("FILM_THOUGHTS_1")
            .Over(share =>
                film.Find("Pt_LightSwitch")?.Require<NeighborBasementLightingController>().Light((int)(share * 8)), 2, Ease.Linear);

        var thoughts = film.Shot(7).From(chair.Plus(-0.5f, 1.7f, -3.9f), chair.Plus(0.4f, 1.7f, -3.5f))
            .LookingAt(chair.Plus(0, 1.7f, -0.8f))
            .Sound("event:/MainRoad/MusicBox").At(1).Say("FILM_THOUGHTS_2");
        foreach (var (index, picture) in new[] { "ChalkStar", "ChalkCrib", "ChalkSpoon" }.Index())
        {
            var bubble = film.Part(picture, chair.Plus(0, 1.6f, -0.2f)).Scaled(0.01f);
            thoughts.At(0.3f + index * 1.7f).Sound("event:/MainRoad/Pop").Scale(bubble, 1, 0.7f, Ease.OutBack)
                .Move(bubble, chair.Plus((index - 1) * 1.2f, index == 1 ? 2.15f : 1.85f, -0.9f), 0.7f);
        }

        var floor = chair.Plus(-1.4f, 0, -2.2f);
        var fumes =
            WorldEffects.Thoughts with { Area = new Vector3(0.8f, 0, 0.8f), Size = (0.1f, 0.3f), StartColor = MainRoadProps.CrystalGreen };
        var burp = film.Prop("Burp", floor, thing => thing.AddParticles(fumes, Vector3.UnitY * 0.16f)).Hidden();
        film.Shot(3.5f).From(chair.Plus(0.4f, 1.5f, -3.7f)).LookingAt(floor.Up(0.3f)).BlendIn(0.5f)
            .At(0.6f).Show(burp).Sound("event:/MainRoad/Burp").Shake(0.07f, 1.1f).At(1.4f).Say("FILM_THOUGHTS_3");
    }
}

/// <summary>What Mary recorded before she went.</summary>
public sealed class MarysDisc : CinematicScript
{
    protected override void Write(Film film)
    {
        var (screens, tape) = (Place("Vis_MaryBasementComputer"), Color.Hex(0x35C89A, 0.16f));
        film.Shot(2.5f).From(screens.Plus(-2.6f, 1, -0.9f), screens.Plus(-0.9f, 0.5f, -0.2f)).LookingAt(screens.Up(0.4f))
            .Sound("event:/MainRoad/Radio").At(2.1f).Fade(tape with { A = 1 }, 0.4f);

        Spot desk = (-36.1f, -4, 36.3f), wall = (-37.3f, -2.1f, 41.7f), table = (-39.3f, -3.2f, 38.6f);
        var mary = film.Actor("Models/People/Mary", desk, facing: desk.Plus(1, 0, 0)).Hidden();
        mary.Object.AddChild("Screen light", new Vector3(0.3f, 1.5f, 1)).Add(new Lamp { Color = Color.White, Reach = 3.5f, Power = 0.9f });
        film.Shot(3).From(mary.Ahead(0.5f, 0.03f, 1.2f)).LookingAt(mary.Up(1.15f)).Lens(70).Show(mary).Play(mary, "idle", loops: true)
            .Fade(tape, 0.4f).At(0.5f).Say("FILM_DISC_1").At(1).Sound("event:/Items/Tap").Shake(0.015f, 0.3f);
        film.Shot(5).CloseOn(mary, 1.05f, 1.15f).Lens(60).Play(mary, "talk", loops: true).Sound("event:/MainRoad/MusicBox")
            .Say("FILM_DISC_2");

        film.Part("CableMap", wall, yaw: 180);
        film.Shot(5).From(wall.Plus(0.3f, -0.4f, -3.3f), wall.Plus(0, -0.2f, -1.5f)).LookingAt(wall.Plus(-0.3f, -0.4f, 0), wall.Up(-0.15f))
            .Put(mary, wall.Plus(-1.1f, -1.9f, -1.2f), facing: wall).Play(mary, "point").Say("FILM_DISC_3").At(2)
            .Sound("event:/MainRoad/Hum");

        var sandwich = film.Part("Sandwich", table.Plus(0.55f, 0.03f, -0.5f)).Hidden();
        film.Shot(5).From(table.Plus(0.9f, 0.5f, -2.7f), table.Plus(1, 0.45f, -2.3f)).LookingAt(table.Plus(1, 0.15f, -0.4f)).Show(sandwich)
            .Put(mary, table.Plus(1.35f, -0.8f, -0.4f), facing: table.Plus(0.6f, 0, -2.5f)).Play(mary, "talk").Say("FILM_DISC_4")
            // It shrinks on its way into her pocket, or its corners would stick out of her coat.
            .At(1.2f).Move(sandwich, mary.Ahead(0.17f, 0.12f, 0.6f), 0.7f, arc: 0.3f).Scale(sandwich, 0.2f, 0.7f, Ease.InQuad)
            .At(1.9f).Hide(sandwich).Sound("event:/Hands/Pocket")
            .At(2.6f).Play(mary, "salute").At(4.6f).Fade(tape with { A = 1 }, 0.4f);

        var outside = film.Shot(5.5f).From((-27, 3.4f, -13), (-26, 3.8f, -10)).LookingAt((-18.7f, 2.6f, -1)).Hide(mary)
            .Fade(Color.Clear, 0.5f)
            .Sound("event:/MainRoad/Rumble").Say("FILM_DISC_5");
        for (var number = 1; number <= 4; number++)
        {
            var post = Place($"Pt_CatapultTarget_0{number}");
            outside.Move(film.Prop("Catapult", post.Plus(0, 0, 3.5f), BuildCatapult), post, 2 + number * 0.3f);
        }

        outside.At(3.2f).Sound("event:/MainRoad/Sting");
    }

    private static void BuildCatapult(SceneObject catapult)
    {
        CatapultTemplates.Parts.AddTo(catapult, "Catapult");
        CatapultTemplates.Parts.AddTo(catapult, "Arm", new Vector3(0, 0.75f, 0.1f));
    }
}

/// <summary>The magnet is off, and the neighbour has heard it.</summary>
public sealed class TheMagnetLetsGo : CinematicScript
{
    public static readonly Vector3 LeverDown = new(55, -90, 0);

    protected override void Write(Film film)
    {
        var lever = Place("Pt_NeighborServerLever");
        film.Prop("Sparks", lever.Plus(-0.2f, 0.3f, 0), static sparks => sparks.AddParticles(WorldEffects.Sparks, Vector3.Zero));
        film.Shot(2.2f).From(lever.Plus(-1.9f, 0.3f, -0.8f), lever.Plus(-1.5f, 0.2f, -0.5f)).LookingAt(lever)
            .Over(share => film.Find("Vis_NeighborServerLeverHandle")?.Angles = LeverDown with { X = 100 * share - 45 }, 0.25f, Ease.InQuad)
            .At(0.2f).Sound("event:/MainRoad/PowerDown").Shake(0.04f).Fade(Color.Hex(0x0A0820, 0.5f), 1.8f);

        var door = Place("Pt_Door_Iron");
        var breath =
            WorldEffects.Thoughts with { Area = new Vector3(0, 0.2f, 2), Size = (0.2f, 0.45f), StartColor = Color.Hex(0xCFEAF2, 0.5f) };
        var steam = film.Prop("Steam", door.Plus(0.4f, 0.2f, 0), thing => thing.AddChild("Sill").AddParticles(breath, Vector3.Zero))
            .Hidden();
        film.Shot(3).From(door.Plus(4.6f, 1.2f, -0.6f), door.Plus(3.6f, 1.3f, -0.3f)).LookingAt(door.Up(1.3f)).Fade(Color.Clear, 0.3f)
            .Show(steam).Sound("event:/MainRoad/Sigh").Shake(0.03f).Say("FILM_MAGNET_1");

        // Without power the way out is open, too.
        var reader = Place("Pt_Lock_ServerRoom");
        film.Shot(2.6f).From(reader.Ahead(1.5f, 0.5f, 0.1f), reader.Ahead(1.2f, 0.4f, 0.1f)).LookingAt(reader.Ahead(0, 0.3f))
            .At(0.7f).Sound(WorldSounds.CodeCorrect).Do(() => film.Find("Vis_Door_ServerRoom")?.Require<DoorBase>().Open());

        var stove = Place("Pt_NeighborPatrol_02");
        var man = film.Actor("Models/People/Neighbor", stove, facing: stove.Plus(-3, 0, -1.6f));
        var ladle = film.Part("Ladle", stove.Plus(-0.5f, 1.1f, -0.7f));
        film.Shot(3).From(stove.Plus(-1.6f, 0.35f, -2.4f)).LookingAt(stove.Up(0.5f), stove.Up(1.3f)).Lens(62).Play(man, "alert")
            .Move(ladle, stove.Plus(-0.7f, 0.02f, -1), 1, Ease.OutBounce).Spin(ladle, new Vector3(360, 70, 0), 1)
            .At(0.35f).Sound("event:/MainRoad/Clatter").At(1.2f).Play(man, "angry").Sound("event:/Neighbour/Hunt");
    }
}
