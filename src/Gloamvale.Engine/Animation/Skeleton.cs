namespace Gloamvale.Engine.Animation;

internal record struct BonePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static BonePose Blend(in BonePose from, in BonePose to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Lerp(from.Rotation, to.Rotation, share),
        Vector3.Lerp(from.Scale, to.Scale, share));
}

/// <summary>The objects below an animator that its clips move, each with the pose it had before any did.</summary>
internal sealed class Skeleton(SceneObject root)
{
    private readonly Dictionary<IReadOnlyList<BoneTrack>, Bone?[]> _bonesOfTracks = new(ReferenceEqualityComparer.Instance);

    public List<Bone> Bones { get; } = [];

    public SceneObject Root => root;

    /// <summary>One for each track; null where the model has no such bone.</summary>
    public Bone?[] BonesOf(Clip clip)
    {
        if (!_bonesOfTracks.TryGetValue(clip.Tracks, out var bones))
            _bonesOfTracks[clip.Tracks] = bones = Bind(clip);
        return bones;
    }

    private Bone?[] Bind(Clip clip) => [.. clip.Tracks.Select(track => root.Find(track.Bone) is { } found ? BoneOf(found) : null)];

    private Bone BoneOf(SceneObject target)
    {
        if (Bones.Find(bone => bone.Object == target) is { } known)
            return known;

        Bones.Add(new Bone(target));
        return Bones[^1];
    }

    public sealed class Bone
    {
        /// <summary>What the layers so far have made of the bone in this frame.</summary>
        public BonePose Pose;

        public Bone(SceneObject target)
        {
            Object = target;
            Pose = Rest = new BonePose(target.LocalPosition, target.LocalRotation, target.LocalScale);
        }

        public SceneObject Object { get; }

        public BonePose Rest { get; }
    }
}
