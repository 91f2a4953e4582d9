/*
 * Creates a bell, a round of posts and a guard, and links them through one blackboard variable.
 * The bell's flow graph sets it to true; the guard's behaviour tree reads it, looks into the noise
 * and sets it back to false. The tree repeats for good, choosing between the noise and the next
 * post.
 */
using Gloamvale.Engine.Behaviour;
using Gloamvale.Engine.Graphs;

namespace Gloamvale.Gallery.Graphs;

/// <summary>Walks his round; when the bell rings he turns to it, goes to look, and comes back.</summary>
public static class Guard
{
    private const string HeardNoise = "Heard a noise";

    public static Pressable AddWithBell(Scene scene, Vector3 bellPosition, Vector3[] round)
    {
        var bell = scene.Add("Bell", bellPosition);
        bell.AddBlock(new Vector3(0, 0.4f, 0), new Vector3(0.4f, 0.8f, 0.4f), 0x9A8FA6);
        var dome = bell.AddChild("Dome", new Vector3(0, 0.85f, 0));
        dome.Add(new MeshRenderer(Shapes.Sphere(0.18f), new Material(Color.Hex(0xF0C040))));
        dome.Add(new SphereCollider { Radius = 0.2f });

        var posts = round.Select((point, index) => scene.Add($"Post {index + 1}", point)).ToList();
        posts.ForEach(post => post.AddBlock(Vector3.Zero, new Vector3(0.8f, 0.04f, 0.8f), 0x9A8FA6));
        // The guard starts at the last point while his first target is posts[0], so he has a way
        // to walk at once. The round needs at least one point, as round[^1] throws on an empty
        // array.
        var guard = Walker.AddTo(scene, "Policeman", round[^1], stride: 1.2f).Object.Add(new GraphOwner(Patrol(posts, bell)));

        return Pressable.AddTo(bell, graph => graph.On(Pressable.Pressed)
            .Then(new SoundNode("event:/Things/Bell"))
            .Set(guard.Blackboard.Require<bool>(HeardNoise), true));
    }

    private static BehaviourTree Patrol(List<SceneObject> posts, SceneObject noise) => new("Guard", tree =>
    {
        var heardNoise = tree.Variable(HeardNoise, false);
        var post = tree.Variable("Post", posts[0]);
        // Calming down comes last, so the noise counts as heard until he has turned, gone there
        // and waited.
        var lookIntoIt = new SequenceTask(
            new TurnToTask { Target = noise },
            new MoveToTask { Target = noise, Speed = 2.2f, KeepDistance = 1.2f },
            new WaitTask(2),
            new DoTask(() => heardNoise.Write(false), "Calm down"));
        var walkOn = new SequenceTask(
            new MoveToTask { Target = post, Speed = 1.3f },
            new WaitTask(1),
            new DoTask(() => post.Write(posts[(posts.IndexOf(post.Read()) + 1) % posts.Count]), "Next post"));
        // The noise stands first in the selector and so goes before the round.
        return new RepeatTask(new SelectorTask(new WhileTask(heardNoise, lookIntoIt), walkOn));
    });

    private sealed class TurnToTask : ActionTask<SceneObject>
    {
        private const float DegreesPerSecond = 220;

        public required Value<SceneObject> Target { get; init; }

        public override string Title => $"Turn to {Target}";

        protected override Status OnUpdate(float seconds)
        {
            // Taken anew on each update, so the turn follows a target that moves. At 220 degrees a
            // second a half turn takes about 0.8 seconds.
            var wanted = Rotations.Looking((Target.Read().Position - Agent.Position).Flat());
            Agent.Rotation = Rotations.Towards(Agent.Rotation, wanted, DegreesPerSecond * seconds);
            return Rotations.Between(Agent.Rotation, wanted) < 1 ? Status.Success : Status.Running;
        }
    }
}
