/*
 * Builds animation clips in code. Gestures given as lists of poses go through Keyed, the two sways
 * through Swaying, and the tablet clips straight to Sampled, which turns a function of time into
 * position and rotation keyframes for one named node. Each read of a property builds its clip
 * anew, so a caller that needs it often should keep it. Shared poses such as Carrying and Away let
 * one clip end where another begins.
 */
using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Player.Hands;

/// <summary>
/// The hands' clips. Each moves one node, which carries the hold positions and so the item; the arms follow it.
/// A key is a time, an offset from the carrying pose in the eye's space, and angles.
/// </summary>
internal static class HandGestures
{
    /// <summary>
    /// The track refers to its node by this name, and HandsRig creates the node with the same
    /// constant.
    /// </summary>
    public const string Hold = "Hold";
    public const string Tablet = "TabletAnchor";

    private const float SamplesPerSecond = 60;

    /// <summary>Where the node is while something is carried.</summary>
    public static readonly Vector3 Home = new(0, -0.22f, 0.58f);

    public static readonly Vector3 TabletAway = new(0, -0.8f, 0.35f);

    private static readonly Pose Carrying = new(default, default);
    /// <summary>
    /// Added to Home this puts the node at (0.04, -0.84, 0.36), well below the carrying pose.
    /// </summary>
    private static readonly Pose Away = new(new(0.04f, -0.62f, -0.22f), new(50, 0, 0));
    private static readonly Pose Drawn = new(new(0.1f, 0.13f, -0.07f), new(-30, 0, 0));
    private static readonly Pose DrawnByBoth = new(new(0, -0.03f, -0.12f), new(-10, 0, 0));
    /// <summary>
    /// The tablet poses are whole positions and not offsets from Home, because their clips pass a
    /// home of zero.
    /// </summary>
    private static readonly Pose TabletDown = new(TabletAway, new(70, 0, 0));
    private static readonly Pose TabletUp = new(new(0, -0.015f, 0.32f), default);

    public static Clip Idle => Keyed("idle", (0, Away), (1, Away)).Looping();

    public static Clip Carry => Swaying("carry", 3.2f, 0.002f, 0.003f);

    public static Clip Walk => Swaying("walk", 0.8f, 0.012f, 0.007f);

    public static Clip Take => Keyed("take", (0, At(-0.1f, 0.1f, 0.22f, 14)), (0.26f, At(0, -0.015f, -0.02f, -3)), (0.4f, Carrying));

    public static Clip TakeInventory => Keyed("take_inventory", (0, Away), (0.24f, At(0, 0.015f, 0, -4)), (0.4f, Carrying));

    /// <summary>
    /// The event falls on the key of the farthest reach, at 0.2 seconds; the two times belong
    /// together.
    /// </summary>
    public static Clip Interact => Keyed("interact", (0, Carrying), (0.2f, At(-0.13f, 0.11f, 0.2f, 10)), (0.5f, Carrying))
        .WithSureEvent(PlayerAnimationEventReceiver.MiddleOfInteraction, 0.2f);

    /// <summary>Lowers the item and draws it up again, as one fishes.</summary>
    public static Clip Magnet => Keyed("magnet", (0, Carrying), (0.4f, At(-0.1f, 0.02f, 0.2f, 32)), (0.7f, At(-0.06f, 0.1f, 0.1f, -14)),
        (1, Carrying)).WithSureEvent(PlayerAnimationEventReceiver.MiddleOfInteraction, 0.4f);

    /// <summary>
    /// Ends in Away, the pose that Idle holds, and not back in the carrying pose.
    /// </summary>
    public static Clip Use => Keyed("use", (0, At(0.03f, -0.2f, -0.05f, 10)), (0.11f, At(-0.09f, 0.09f, 0.18f, 0)),
        (0.2f, At(-0.08f, 0.07f, 0.14f, 6)), (0.5f, Away));

    public static Clip Nudge => Keyed("nudge", (0, Carrying), (0.1f, At(-0.02f, 0.025f, 0.07f, 5)), (0.32f, Carrying));

    public static Clip Sweep => Keyed("sweep", (0, Carrying), (0.14f, new(new(0.1f, 0.06f, -0.05f), new(-12, 14, -22))),
        (0.25f, new(new(-0.14f, 0.04f, 0.16f), new(40, -18, 38))), (0.34f, new(new(-0.26f, -0.08f, 0.1f), new(52, -30, 56))),
            (0.62f, Carrying));

    /// <summary>Without a swing back: in a match a blow lands with the click, and the weapon crosses the picture at once.</summary>
    public static Clip Slash => Keyed("slash", (0, new(new(0.02f, 0.08f, 0.12f), new(30, 4, -6))),
        (0.05f, new(new(-0.12f, 0.08f, 0.3f), new(62, -10, 16))),
        (0.13f, new(new(-0.26f, -0.04f, 0.18f), new(56, -30, 56))), (0.45f, Carrying));

    /// <summary>
    /// The keys at 0.24 and 0.36 hardly differ, so the blow lingers before the arm returns.
    /// </summary>
    public static Clip Chop => Keyed("chop", (0, Carrying), (0.15f, At(0, 0.15f, -0.06f, -28)), (0.24f, At(-0.2f, 0.07f, 0.16f, 48)),
        (0.36f, At(-0.19f, 0.05f, 0.14f, 42)), (0.66f, Carrying));

    public static Clip Recoil => Keyed("recoil", (0, Carrying), (0.05f, At(0, 0.015f, -0.06f, -9)), (0.28f, Carrying));

    public static Clip Reload =>
        Keyed("reload", (0, Carrying), (0.2f, At(-0.03f, -0.05f, -0.03f, -26)), (0.35f, At(-0.03f, -0.02f, -0.03f, -30)),
        (0.48f, At(-0.03f, -0.05f, -0.03f, -24)), (0.7f, Carrying));

    public static Clip TakeTablet => Sampled("take_tablet", Tablet, default, 1, time => Between(TabletDown, TabletUp, time));

    /// <summary>
    /// Dividing by the clip's length brings the share to 1 at the end, so both values of 0.8 have
    /// to change together.
    /// </summary>
    public static Clip HideTablet => Sampled("hide_tablet", Tablet, default, 0.8f, time => Between(TabletUp, TabletDown, time / 0.8f));

    /// <summary>As long as the charge takes, so that the player sees when it is full.</summary>
    public static Clip WindUp(bool isTwoHanded) =>
        Keyed("wind_up", (0, Carrying), (PlayerThrowHelper.FullChargeSeconds, isTwoHanded ? DrawnByBoth : Drawn));

    /// <summary>It begins where the arm is at its longest: the blend into it is the swing, from however far the arm was drawn.</summary>
    public static Clip Throw(bool isTwoHanded)
    {
        var inward = isTwoHanded ? 0 : -0.1f;
        var stretched = At(inward, isTwoHanded ? 0.07f : 0.13f, 0.18f, 4);
        // Two equal keys keep the arm stretched for 0.09 seconds, and the release at 0.08 falls
        // inside that time. With both hands inward is 0, and the throw stays in the middle.
        return Keyed("throw", (0, stretched), (0.09f, stretched), (0.2f, At(1.4f * inward, 0.04f, 0.22f, 26)), (0.5f, Away))
            .WithSureEvent(PlayerAnimationEventReceiver.Release, 0.08f);
    }

    private static Pose At(float right, float up, float ahead, float pitch) => new(new(right, up, ahead), new(pitch, 0, 0));

    private static Pose Between(Pose from, Pose to, float share)
    {
        // A share of 0.25 becomes about 0.16 and 0.5 stays 0.5. The speed is zero at both ends, so
        // the movement comes to rest at each key.
        var eased = share * share * (3 - 2 * share);
        return new(Vector3.Lerp(from.Offset, to.Offset, eased), Vector3.Lerp(from.Angles, to.Angles, eased));
    }

    /// <summary>
    /// Needs at least two keys in order of time; the last one sets the length. Interact at 0.35
    /// lies halfway between its keys at 0.2 and 0.5, which gives half the reach: an offset of
    /// (-0.065, 0.055, 0.1) and a pitch of 5.
    /// </summary>
    private static Clip Keyed(string name, params (float Time, Pose Pose)[] keys) => Sampled(name, Hold, Home, keys[^1].Time, time =>
    {
        // Time 0 finds the first key, which has no key before it, so the index is raised to 1.
        var next = Math.Max(1, Array.FindIndex(keys, key => key.Time >= time));
        return Between(keys[next - 1].Pose, keys[next].Pose, Maths.Fraction(keys[next - 1].Time, keys[next].Time, time));
    });

    private static Clip Swaying(string name, float seconds, float swing, float bob) => Sampled(name, Hold, Home, seconds, time =>
    {
        // Both sines complete whole turns within the clip, so the loop closes without a jump. The
        // bob runs twice as fast as the swing: Walk at 0.2 seconds is 0.012 to the right and at
        // middle height.
        var phase = time / seconds * MathF.Tau;
        return At(swing * MathF.Sin(phase), bob * MathF.Sin(2 * phase), 0, 0);
    }).Looping();

    private static Clip Sampled(string name, string node, Vector3 home, float seconds, Func<float, Pose> poseAt)
    {
        // The 0.28 seconds of Recoil make 16.8 steps, rounded up to 17, and so 18 keyframes with
        // both ends. The length has to be above zero.
        var steps = (int)MathF.Ceiling(seconds * SamplesPerSecond);
        // The cap keeps rounding from carrying the last time past the last key, where Keyed would
        // find none and fall back to the first pair.
        float[] times = [.. Enumerable.Range(0, steps + 1).Select(step => MathF.Min(seconds, seconds * step / steps))];
        var poses = Array.ConvertAll(times, time => poseAt(time));
        var positions = new Keyframes<Vector3>(times, Array.ConvertAll(poses, pose => home + pose.Offset));
        var rotations = new Keyframes<Quaternion>(times, Array.ConvertAll(poses, pose => Rotations.FromAngles(pose.Angles)));
        return new Clip(name, seconds) { Tracks = [new BoneTrack(node, positions, rotations)] };
    }

    private readonly record struct Pose(Vector3 Offset, Vector3 Angles);
}
