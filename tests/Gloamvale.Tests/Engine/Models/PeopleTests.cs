/*
 * Checks the game's animated people and their costumes against rules that the code and the clips
 * rely on: feet that do not slide, props shown only when needed, matching bones, a triangle budget
 * and smooth loops. Models are loaded by keys relative to Folder, and the costumes come from
 * Wardrobe, so new skins are tested without a change here. Tests that need a pose call Show and
 * then Pose, and read bones or gathered batches from the stage.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Tests.Engine.Drawing;

namespace Gloamvale.Tests.Engine.Models;

public sealed class PeopleTests : IDisposable
{
    private const string Folder = "Models/People/";

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each has its own stage, freed
    /// in Dispose.
    /// </summary>
    private readonly Stage _stage = new();

    [Theory]
    [InlineData("Neighbor", "walk", 1.5f)]
    [InlineData("Neighbor", "run", 4.5f)]
    [InlineData("Policeman", "walk", 1.2f)]
    [InlineData("Policeman", "run", 3.5f)]
    public void AFootHoldsTheGroundAfterItsStepAtTheGaitsSpeed(string person, string gait, float speed)
    {
        var clip = Load(person).Clip(gait);
        var animator = Show(person);
        var foot = animator.Object.Find("BipRFoot")!;
        var step = clip.Events.First(moment => moment.Name == "StepRight").Time;

        // Looks at five moments after the right foot lands, from 1.1 to 1.5 times the time of the
        // step; a step at 0.4 s is watched from 0.44 to 0.6.
        var places = Enumerable.Range(1, 5).Select(tenth => PlaceAt(step * (1 + tenth / 10f))).ToList();

        Assert.True(clip.Loops);
        Assert.All(places, place => Assert.InRange(Vector3.Distance(place, places[0]), 0, 0.025));

        Vector3 PlaceAt(float second)
        {
            Pose(animator, clip, second / clip.Length);
            // The clip runs on the spot, so the way the body would have gone is added. At 1.5
            // units a second, a foot that holds the ground must slide back 0.15 in each 0.1 s.
            return foot.Position + Vector3.UnitZ * speed * second;
        }
    }

    [Fact]
    public void APropIsDrawnOnlyWhileItsClipShowsIt()
    {
        var animator = Show("Neighbor");
        var atRest = DrawnMeshes();

        Pose(animator, Load("Neighbor").Clip("stir"), 0.5f);
        var stirring = DrawnMeshes();
        Pose(animator, Load("Neighbor").Clip("run"), 0);

        // One mesh is drawn at rest, and two more while stirring. The last 1 shows that the next
        // clip hides them again.
        Assert.Equal((1, 3, 1), (atRest, stirring, DrawnMeshes()));
    }

    [Theory]
    [InlineData(NpcType.Neighbor)]
    [InlineData(NpcType.Policeman)]
    public void ACostumeHasItsMansBonesWhereHeHasThemSoThatItPlaysHisClips(NpcType man)
    {
        // Costumes may have more bones than the man, for things that only they hold.
        Assert.All(Costumes(man), key => Assert.Empty(Bones(Load($"{man}")).Except(Bones(Load(key)))));

        // The first node is left out. The rest are compared exactly, so the slightest difference
        // in a bone's name or rest pose fails.
        static IEnumerable<object> Bones(Model model) =>
            model.Nodes.Skip(1).Select(node => (object)(node.Name, node.Position, node.Rotation, node.Scale));
    }

    [Fact]
    public void BothMenFitTheirBudgetInAnyCostumeAndClip()
    {
        // The lower bound matters too: if node and track names no longer matched, the sums would
        // shrink and the upper bound alone would still pass.
        Assert.InRange(MostTriangles(NpcType.Neighbor) + MostTriangles(NpcType.Policeman), 5000, 7400);

        // Takes the worst pairing of costume and clip. A mesh counts when the clip has a track for
        // the bone "Prop" plus its node's name; the body counts in every clip.
        int MostTriangles(NpcType man) => (
            from key in Costumes(man).Append($"{man}")
            from clip in Load($"{man}").Clips.Concat(Load(key).Clips)
            let shown = clip.Tracks.Select(track => track.Bone).Append("PropBody")
            select Load(key).Nodes.Where(node => shown.Contains("Prop" + node.Name))
                .Sum(node => node.Mesh!.Indices.Length / 3)).Max();
    }

    [Fact]
    public void EveryLoopEndsAsItBegins()
    {
        var jumps =
            from key in Keys("")
            from clip in Load(key).Clips
            from track in clip.Tracks
            where clip.Loops && (Jumps(track.Position) || Jumps(track.Scale) || Turns(track.Rotation))
            select $"{key} {clip.Name} {track.Bone}";

        Assert.Empty(jumps);

        static bool Jumps(Keyframes<Vector3>? keys) => keys is not null && Vector3.Distance(keys.Values[0], keys.Values[^1]) > 0.005f;

        // A quaternion and its negative are the same rotation, hence Math.Abs. The dot product is
        // the cosine of half the angle, so 0.9995 allows about 3.6 degrees.
        static bool Turns(Keyframes<Quaternion>? keys) =>
            keys is not null && Math.Abs(Quaternion.Dot(keys.Values[0], keys.Values[^1])) < 0.9995f;
    }

    public void Dispose() => _stage.Dispose();

    private static void Pose(Animator animator, Clip clip, float share)
    {
        // Play sets the time as a share of the clip's length, and advancing by 0 applies the pose
        // without moving on.
        animator.Play(clip, normalizedTime: share);
        animator.Advance(0);
    }

    private int DrawnMeshes() => _stage.Gather().Batches.Length;

    private static IEnumerable<string> Costumes(NpcType man) =>
        from character in Wardrobe.Create()
        where character.NpcType == man
        from skin in character.Skins.Except([character.DefaultSkin])
        select skin.Model[Folder.Length..];

    private List<string> Keys(string prefix) =>
        _stage.Test.Runtime.Content.Keys<Model>(Folder + prefix).ConvertAll(key => key[Folder.Length..]);

    private Model Load(string person) => _stage.Test.Runtime.Content.Require<Model>(Folder + person);

    private Animator Show(string person)
    {
        var figure = _stage.Test.Runtime.CreateObject(person, new Vector3(0, 0, 6));
        Load(person).Instantiate(figure);
        return figure.Add<Animator>();
    }
}
