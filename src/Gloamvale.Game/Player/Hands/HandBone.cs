using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Player.Hands;

/// <summary>One hand of a skeleton with its fifteen finger joints, and an anchor for each that a held item can pose.</summary>
public sealed class HandBone
{
    private readonly SceneObject _hand;
    private readonly List<(SceneObject Bone, SceneObject Anchor)> _fingers = [];

    /// <param name="side">"L" or "R".</param>
    public HandBone(SceneObject skeleton, string side)
    {
        _hand = Bone($"Bip{side}Hand");
        Reach = _hand.Add<Reach>();
        HandAnchor = skeleton.AddChild($"{side}HandAnchor");
        for (var finger = 0; finger < 5; finger++)
        {
            var anchor = HandAnchor;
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

    public SceneObject HandAnchor { get; }

    /// <summary>Bends the arm.</summary>
    public Reach Reach { get; }

    /// <summary>The hand's, then from thumb to little finger, each from root to tip.</summary>
    public IEnumerable<SceneObject> Anchors => _fingers.Select(finger => finger.Anchor).Prepend(HandAnchor);

    public void UpdateIK()
    {
        HandIK();
        FingersIK();
    }

    public void HandIK() => _hand.SetPose(HandAnchor.Position, HandAnchor.Rotation);

    public void FingersIK()
    {
        foreach (var (bone, anchor) in _fingers)
            bone.Rotation = anchor.Rotation;
    }
}
