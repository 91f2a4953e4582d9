using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Inventory.Holding;

/// <summary>One hand of a skeleton with its fifteen finger joints, and an anchor for each that a held item can pose.</summary>
public sealed class HandBone
{
    private readonly SceneObject _hand;
    private readonly SceneObject _wrist;
    private readonly Reach _reach;
    private readonly List<(SceneObject Bone, SceneObject Anchor)> _fingers = [];

    private HandBone(SceneObject skeleton, SceneObject anchorParent, string side, float outward)
    {
        _hand = Bone($"Bip{side}Hand");
        _reach = _hand.Add<Reach>();
        HandAnchor = anchorParent.AddChild($"{side}HandAnchor");

        // The bones' own axes are the modeller's affair: the knuckles tell where forward and up are.
        var (index, little) = (Bone($"Bip{side}Finger1").LocalPosition, Bone($"Bip{side}Finger4").LocalPosition);
        var knuckles = (index + little) / 2;
        var level = Rotations.FromTo(knuckles, Vector3.UnitZ);
        _wrist = HandAnchor.AddChild($"{side}WristAnchor", new Vector3(outward * 0.22f, 0, -0.75f) * knuckles.Length());
        var thumbSide = Vector3.Transform(index - little, level);
        _wrist.LocalRotation = Rotations.About(Vector3.UnitZ, float.RadiansToDegrees(MathF.Atan2(thumbSide.X, thumbSide.Y))) * level;

        for (var finger = 0; finger < 5; finger++)
        {
            var anchor = _wrist;
            foreach (var joint in new[] { "", "1", "2" })
            {
                var bone = Bone($"Bip{side}Finger{finger}{joint}");
                anchor = anchor.AddChild($"{bone.Name}Anchor", bone.LocalPosition);
                anchor.LocalRotation = bone.LocalRotation;
                _fingers.Add((bone, anchor));
            }
        }

        SceneObject Bone(string name) => skeleton.Find(name) ?? skeleton.AddChild(name);
    }

    /// <summary>The middle of the palm: the fingers point along its +Z, and the thumb is on the side of its +Y.</summary>
    public SceneObject HandAnchor { get; }

    /// <summary>While set, the arm reaches for the anchor. Otherwise the hand is where the skeleton's clip has it.</summary>
    public bool FollowsAnchor
    {
        get => _reach.Target is not null;
        set => _reach.Target = value ? _wrist : null;
    }

    /// <summary>The hand's, then from thumb to little finger, each from root to tip.</summary>
    public IEnumerable<SceneObject> Anchors => _fingers.Select(finger => finger.Anchor).Prepend(HandAnchor);

    public static HandBone StartLeftHand(SceneObject skeleton, SceneObject anchorParent) => new(skeleton, anchorParent, "L", -1);

    public static HandBone StartRightHand(SceneObject skeleton, SceneObject anchorParent) => new(skeleton, anchorParent, "R", 1);

    /// <summary>Poses the fingers' anchors as the clip begins, and returns that grip.</summary>
    public FingerTransforms GripOf(Clip clip)
    {
        foreach (var (bone, anchor) in _fingers)
        {
            var rotations = clip.Tracks.FirstOrDefault(track => track.Bone == bone.Name)?.Rotation;
            anchor.LocalRotation = rotations?.Values[0] ?? bone.LocalRotation;
        }

        var grip = new FingerTransforms();
        grip.SaveFingers(this);
        return grip;
    }

    public void UpdateIK()
    {
        HandIK();
        FingersIK();
    }

    public void HandIK()
    {
        // The forearm rolls with the hand, as a real one does; left alone, the wrist would be wrung thin.
        var forearm = _hand.Parent!;
        var axis = _hand.LocalPosition.Normalized();
        var turn = Quaternion.Conjugate(forearm.Rotation) * _wrist.Rotation * Quaternion.Conjugate(_hand.LocalRotation);
        var roll = new Quaternion(axis * Vector3.Dot(new Vector3(turn.X, turn.Y, turn.Z), axis), turn.W);
        if (roll.LengthSquared() > 1e-6f)
            forearm.LocalRotation *= Quaternion.Normalize(roll);
        _hand.Rotation = _wrist.Rotation;
    }

    public void FingersIK()
    {
        foreach (var (bone, anchor) in _fingers)
            bone.LocalRotation = anchor.LocalRotation;
    }
}
