/*
 * Builds a scene that shows the ways to move things side by side: clips on keys, a layered
 * controller, a hand that reaches for a moving target, eased tweens and a timeline. Build places
 * everything once and binds the keys; after that the animators, tweens and the film run by
 * themselves. The neighbour is shared between the number keys and the film, so whichever plays a
 * clip last decides what he does.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Timelines;

namespace Gloamvale.Gallery.Animation;

/// <summary>Some clips of the neighbour, a policeman who runs and rages at once, a reaching hand, tweens, and a short film.</summary>
public sealed class AnimationGallery : SceneDefinition
{
    /// <summary>
    /// The order sets the keys: index 0 is on Digit1 and index 6 on Digit7, so a change here also
    /// concerns the hint.
    /// </summary>
    private static readonly string[] Clips = ["idle", "walk", "run", "jump", "stunned", "catch", "angry"];

    public override string Name => "Gallery/Animation";

    public override void Build(Scene scene)
    {
        var camera = FreeCamera.AddTo(scene, new Vector3(0, 1.8f, -5.5f), new Vector3(0, 1.2f, 0)).Object;
        scene.AddLawn();
        scene.AddHint("1 to 7: the neighbour's clips, T: a timeline, P: pause");
        // Swaps a time scale of 1 for 0 and back.
        scene.OnKey(Key.P, () => scene.Runtime.Clock.TimeScale = 1 - scene.Runtime.Clock.TimeScale);

        var (neighbor, clips) = AddPerson(scene, "Neighbor", x: 0);
        neighbor.Play(clips.Clip("idle").Looping());
        foreach (var (index, name) in Clips.Index())
            scene.OnKey(Key.Digit1 + index, () => neighbor.Play(clips.Clip(name).Looping(), blend: 0.25f));

        AddLayered(scene);
        AddReaching(scene);
        AddEases(scene);

        var star = scene.Root.AddBlock(new Vector3(0, 2.8f, 0), new Vector3(0.25f), 0xFFD060);
        // Off from the start, because the timeline hides what it shows only once it is played.
        star.IsActive = false;
        // The last shot leads back to where the camera stood when the scene was built. Its blend
        // starts at 3.5 and takes 1.5 seconds, so it arrives just at the film's length of 5; a
        // later start or a longer blend would be cut off.
        var film = scene.Add("Film").Add(new Timeline(5) { Camera = camera })
            .Shot(0, Pose(scene, new Vector3(-1.5f, 0.4f, -2)))
            .Shot(0.5f, Pose(scene, new Vector3(0.8f, 2.2f, -1.8f)), blend: 2)
            .Animate(1, neighbor, clips.Clip("angry"), blend: 0.2f)
            .Sound(1.4f, "event:/Neighbour/Step")
            .Show(1.4f, 3, star)
            .Animate(3, neighbor, clips.Clip("idle").Looping(), blend: 0.3f)
            .Shot(3.5f, Pose(scene, camera.Position), blend: 1.5f);
        scene.OnKey(Key.T, film.Play);
    }

    /// <summary>
    /// Gives back the model along with the animator, since callers look up their clips on the
    /// model.
    /// </summary>
    private static (Animator Animator, Model Model) AddPerson(Scene scene, string name, float x)
    {
        var model = scene.Runtime.Content.Require<Model>($"Models/People/{name}");
        var body = scene.Add(name, new Vector3(x, 0, 0));
        body.LocalAngles = new Vector3(0, 195, 0);
        model.Instantiate(body);
        return (body.Add<Animator>(), model);
    }

    private static void AddLayered(Scene scene)
    {
        var (runner, model) = AddPerson(scene, "Policeman", x: -2.2f);
        var controller = new AnimatorController();
        controller.Base.State("Run", model.Clip("run"));
        controller.AddLayer("BipSpine2").State("Rage", model.Clip("angry").Looping());
        runner.Controller = controller;
        runner.EventPassed += _ => scene.Runtime.Sounds.Play("event:/Policeman/Step", runner.Object);
    }

    private static void AddReaching(Scene scene)
    {
        var (reacher, model) = AddPerson(scene, "Policeman", x: 2.2f);
        reacher.Play(model.Clip("idle").Looping());
        var apple = reacher.Object.AddBlock(new Vector3(0.5f, 0.9f, 0.4f), new Vector3(0.12f), 0xFFC040);
        // Rises from 0.9 to 1.8 above the reacher's origin in 1.5 seconds, sinks again in as many,
        // and goes on without end.
        apple.MoveLocalBy(new Vector3(0, 0.9f, 0), 1.5f).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth);
        reacher.Object.Find("BipRHand")?.Add(new Reach { Target = apple });
    }

    private static void AddEases(Scene scene)
    {
        Func<float, float>[] eases = [Ease.Linear, Ease.OutQuad, Ease.InOutSine, Ease.OutBack, Ease.OutElastic, Ease.OutBounce];
        foreach (var (index, ease) in eases.Index())
        {
            // Six crates stand at x = -5, -3, -1, 1, 3 and 5, centred on the scene; the offset of
            // 5 depends on there being six eases.
            var crate = scene.Root.AddBlock(new Vector3(2 * index - 5, 4, 5), new Vector3(0.7f), 0xC89B6A);
            // One round takes 1.5 + 0.6 + 1 = 3.1 seconds. It ends at the height, size and angle
            // at which it began, so the restart shows no jump.
            scene.Runtime.Tweens.Sequence(crate)
                .Then(crate.MoveLocalBy(new Vector3(0, -3, 0), 1.5f).Eased(ease))
                .Then(crate.PunchScale(new Vector3(0.4f), 0.6f))
                .Then(crate.MoveLocalBy(new Vector3(0, 3, 0), 1)).With(crate.RotateBy(new Vector3(0, 360, 0), 1))
                .Looped();
        }
    }

    /// <summary>
    /// An empty object that only holds a camera pose. It looks at a point above the origin, where
    /// the neighbour stands.
    /// </summary>
    private static SceneObject Pose(Scene scene, Vector3 position)
    {
        var pose = scene.Add("Shot", position);
        pose.LookAt(new Vector3(0, 1.5f, 0));
        return pose;
    }
}
