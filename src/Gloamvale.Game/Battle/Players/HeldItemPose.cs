/*
 * Poses a right arm by turning its bones in world space, starting from whatever rotation they
 * have. For checks the skeleton, and the constructor notes each finger joint's rotation, which
 * Apply bends from and Release puts back. Apply works from the shoulder outwards, because turning
 * a bone moves all that hangs from it, and each step reads the positions that the last one left.
 * Grip reads the joints as they stand, so it belongs after Apply in a frame.
 */
namespace Gloamvale.Game.Battle.Players;

/// <summary>Bends a figure's right arm and closes its fingers, so that it holds something before it whatever else it does.</summary>
public sealed class HeldItemPose
{
    private const string UpperArmName = "BipRUpperArm";
    private const string ForearmName = "BipRForearm";
    private const string FingerPrefix = "BipRFinger";

    // Hanging down, a little out and forward; and from the elbow on forward.
    private static readonly Vector3 UpperArmDirection = new(0.14888752f, -0.94295418f, 0.29777503f);
    private static readonly Vector3 ForearmDirection = new(-0.11830844f, -0.11830844f, 0.9859037f);
    private static readonly float[] FingerCurl = [60, 75, 55];
    private static readonly float[] ThumbCurl = [15, 30, 25];

    private readonly SceneObject _model;
    private readonly SceneObject _hand;
    private readonly SceneObject _forearm;
    private readonly SceneObject _upperArm;
    private readonly SceneObject _index;
    private readonly SceneObject _pinky;
    /// <summary>
    /// A joint stands before its child here, and Apply needs that order. Straight is the local
    /// rotation at construction, so an earlier pose on the same hand must be released first.
    /// </summary>
    private readonly List<(SceneObject Joint, Quaternion Straight, float Curl)> _joints = [];
    private readonly List<SceneObject> _middles = [];

    private HeldItemPose(SceneObject model, SceneObject hand, SceneObject index, SceneObject pinky)
    {
        _model = model;
        _hand = hand;
        _index = index;
        _pinky = pinky;
        (_forearm, _upperArm) = (hand.Parent!, hand.Parent!.Parent!);
        foreach (var finger in hand.Children)
        {
            if (!finger.Name.StartsWith(FingerPrefix, StringComparison.Ordinal))
                continue;

            var isThumb = finger.Name == $"{FingerPrefix}0";
            var joint = finger;
            foreach (var curl in isThumb ? ThumbCurl : FingerCurl)
            {
                _joints.Add((joint, joint.LocalRotation, curl));
                if (joint.Children.Count == 0)
                    break;

                joint = joint.Children[0];
                // Only the second joint has the finger itself as its parent, so each finger but
                // the thumb gives Grip at most one point.
                if (!isThumb && joint.Parent == finger)
                    _middles.Add(joint);
            }
        }
    }

    /// <summary>Where the held thing is, in the world.</summary>
    public Vector3 Grip
    {
        get
        {
            var grip = Vector3.Zero;
            foreach (var middle in _middles)
                grip += middle.Position / _middles.Count;
            return grip;
        }
    }

    /// <summary>Null for a figure without such an arm.</summary>
    public static HeldItemPose? For(SceneObject model, SceneObject hand) =>
        hand.Parent is { Name: ForearmName, Parent.Name: UpperArmName }
        && hand.Find($"{FingerPrefix}1") is { } index && hand.Find($"{FingerPrefix}4") is { } pinky
            ? new HeldItemPose(model, hand, index, pinky)
            : null;

    public void Apply()
    {
        var forward = Vector3.Transform(ForearmDirection, _model.Rotation);
        Aim(_upperArm, _forearm.Position, Vector3.Transform(UpperArmDirection, _model.Rotation));
        Aim(_forearm, _hand.Position, forward);
        // Aims the point midway between the index and pinky knuckles along the forearm's line,
        // which keeps the wrist straight.
        Aim(_hand, (_index.Position + _pinky.Position) / 2, forward);

        // The knuckles line up with the figure.
        Turn(_hand, Across(_index.Position - _pinky.Position, forward), Across(_model.Up, forward));

        foreach (var (joint, straight, curl) in _joints)
        {
            // Without this reset the curl would add up with every call.
            joint.LocalRotation = straight;
            // The last joint has no child to point at, so the direction from its parent is used.
            var bone = joint.Children.Count > 0 ? joint.Children[0].Position - joint.Position : joint.Position - joint.Parent!.Position;
            var axis = Vector3.Cross(_model.Right, bone);
            if (axis.LengthSquared() > 1e-8f)
                joint.Rotation = Rotations.About(axis, curl) * joint.Rotation;
        }
    }

    /// <summary>Opens the hand again, since another may get the figure next.</summary>
    public void Release()
    {
        foreach (var (joint, straight, _) in _joints)
            joint.LocalRotation = straight;
    }

    /// <summary>
    /// The normal must have length 1: (1, 2, 3) across (0, 0, 1) gives (1, 2, 0).
    /// </summary>
    private static Vector3 Across(Vector3 vector, Vector3 normal) => vector - normal * Vector3.Dot(vector, normal);

    private static void Aim(SceneObject bone, Vector3 child, Vector3 direction) => Turn(bone, child - bone.Position, direction);

    private static void Turn(SceneObject bone, Vector3 from, Vector3 to)
    {
        // A vector of length 0.0001 or less gives no usable direction, so the bone stays as it is.
        if (from.LengthSquared() > 1e-8f && to.LengthSquared() > 1e-8f)
            bone.Rotation = Rotations.FromTo(from, to) * bone.Rotation;
    }
}
