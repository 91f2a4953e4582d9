/*
 * Sets up the menu's view and then moves its camera. AddTo places a stand at the models'
 * viewpoint, hangs the camera under it, and adds smoke, people and either fireflies or the things
 * that come after the story. OpenEye enables the camera once the scene is ready to draw. Update
 * shifts it within the stand's own space, so the movement follows the viewpoint however that is
 * turned.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Levels;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Boot.Menu;

/// <summary>
/// The neighbour's house, seen by a camera that drifts to and fro and leans a little towards the pointer. It is dusk there until the
/// story is over, and then the morning after.
/// </summary>
public sealed class MenuBackdrop : Component, IUpdate
{
    public const string NeighborModel = "Models/People/Neighbor";

    private const string Mary = "Models/People/Mary";
    private const string Seedling = "Models/Level3/Seedling";
    private const string FriendlySigns = "Models/Level3/Welcome";
    private const string Viewpoint = "Pt_View_Menu";
    private const float EyeHeight = 1.6f;
    private const float SubjectDistance = 24;
    private const float DriftSeconds = 46;
    private const float LeanPerSecond = 2;

    private static readonly Vector3 NeighborPlace = new(2.2f, 0, -6.5f);
    private static readonly Vector3 MaryPlace = new(0.9f, 0, -5.2f);
    private static readonly Vector3 SeedlingPlace = new(3.5f, 0, -6.3f);
    private static readonly Vector2 DriftReach = new(1.5f, 0.35f);
    /// <summary>
    /// The y is negative, so a pointer at the greatest y lowers the camera by 0.25, and one at 0
    /// raises it by as much.
    /// </summary>
    private static readonly Vector2 LeanReach = new(0.5f, -0.25f);

    /// <summary>What is there only when the story is over.</summary>
    public static IReadOnlyList<string> AfterTheStory { get; } = [Mary, Seedling, FriendlySigns];

    private Vector2 _lean;
    private float _time;

    /// <summary>Adds nothing where the models lack the viewpoint: the menu works without a view.</summary>
    public static void AddTo(Scene scene, LevelModel level, bool isStoryOver)
    {
        if (level.Find(Viewpoint) is not { Object: var feet })
        {
            scene.Runtime.Log.Error($"The level's models lack {Viewpoint}.");
            return;
        }

        var stand = scene.Add("Backdrop");
        stand.SetPose(feet.Position + Vector3.UnitY * EyeHeight, feet.Rotation);
        var eye = stand.AddChild("Camera");
        eye.Add<MenuBackdrop>();
        Layers.LimitDistances(eye.Add(new Camera { IsMain = true, Enabled = false }));
        foreach (var chimney in level.All("Pt_Smoke"))
            Dusk.AddSmoke(chimney.Object);
        if (isStoryOver)
        {
            AddPerson(scene, NeighborModel, NeighborPlace, stand.Position, "waving");
            AddPerson(scene, Mary, MaryPlace, stand.Position, "waving");
            scene.Runtime.Content.Require<Model>(Seedling).Instantiate(scene.Add("Seedling", SeedlingPlace));
            scene.Runtime.Content.Require<Model>(FriendlySigns).Instantiate(scene.Add("FriendlySigns"));
        }
        else
        {
            AddPerson(scene, NeighborModel, NeighborPlace, stand.Position, "watching");
            Dusk.AddFireflies(stand.AddChild("Fireflies", new Vector3(0, -2, 10)), new Vector3(26, 4, 14));
        }
    }

    public void Update()
    {
        _time += Clock.UnscaledDelta;
        // The pointer may lie outside the window, hence the clamp to 0 to 1. The next line maps
        // that to -1 to 1, so the middle of the screen gives no lean.
        var pointer = Vector2.Clamp(Runtime.Input.PointerPosition / Runtime.Interface.ScreenSize, Vector2.Zero, Vector2.One);
        // Each frame covers a share of the way that is left: 0.032 of it for a frame of 0.016
        // seconds. Math.Min keeps a frame longer than half a second from overshooting.
        _lean = Vector2.Lerp(_lean, (pointer * 2 - Vector2.One) * LeanReach, Math.Min(1, Clock.UnscaledDelta * LeanPerSecond));

        // SinPi counts in half turns, hence the 2. After 11.5 seconds this is 0.5 and the sideways
        // drift is at its full 1.5; after 46 seconds it is 2 and one round is done. The height
        // runs 1.7 times as fast, so the whole path repeats only after ten rounds.
        var turns = 2 * _time / DriftSeconds;
        Object.LocalPosition = new Vector3(new Vector2(float.SinPi(turns), float.SinPi(turns * 1.7f)) * DriftReach + _lean, 0);
        // The target is a fixed point 24 units ahead of the stand, so the camera turns against its
        // own shift and keeps the same spot in the middle. This needs a parent, which AddTo
        // provides.
        Object.LookAt(Object.Parent!.ToWorld(Vector3.UnitZ * SubjectDistance));
    }

    protected override void OnStart() => Routines.Start(OpenEye());

    /// <summary>Facing the viewer.</summary>
    private static void AddPerson(Scene scene, string key, Vector3 place, Vector3 viewer, string clip)
    {
        var (model, person) = (scene.Runtime.Content.Require<Model>(key), scene.Add(Path.GetFileName(key), place));
        // The viewer's height is replaced by the person's own, so the figure turns on the spot
        // without tipping back towards the raised camera.
        person.LookAt(viewer with { Y = place.Y });
        WornCostume.AddTo(model.Instantiate(person), key);
        var poses = new AnimatorController();
        poses.Base.State(clip, model.Clip(clip).Looping());
        person.Add(new Animator { Controller = poses });
    }

    // A camera would have the whole level readied in one frame, which stalls the loading screen.
    private IEnumerator<Wait> OpenEye()
    {
        yield return Wait.For(Runtime.Scenes.Active.ReadyToDraw());
        Object.Require<Camera>().Enabled = true;
    }
}
