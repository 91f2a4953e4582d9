using Gloamvale.Engine.Animation;
using Gloamvale.Game.Inventory.Holding;
using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

/// <summary>The spine of the player's skeleton, from the bottom up.</summary>
public readonly record struct ChestBones(SceneObject? Spine, SceneObject? Chest, SceneObject? UpperChest);

/// <summary>
/// Puts the hands on the anchors of what they hold. The hands' own anchors ride on the node that the gestures move, so a hand
/// that has let go stays as it was and finishes the gesture.
/// </summary>
public sealed class PlayerIK(Model model, SceneObject hold) : Component, IUpdate, ILateUpdate
{
    private static readonly Vector3 TabletPalm = new(0.2f, -0.03f, -0.02f);
    private static readonly Vector3 TabletPalmAngles = new(-35, 4, -6);

    private readonly Dictionary<ItemSize, (FingerTransforms Right, FingerTransforms Left)> _grips = [];
    private (SceneObject? Right, SceneObject? Left) _anchors;
    private (SceneObject Right, SceneObject Left) _tabletEdges;
    private IPlayerStateReader? _state;
    private ItemSize _itemSize;
    private bool _holdsTablet;
    private long _keyUntilFrame = long.MinValue;

    public Animator Anim => Object.Require<Animator>();

    public HandBone LeftHand { get; private set; } = null!;

    public HandBone RightHand { get; private set; } = null!;

    public ChestBones ChestBones { get; private set; }

    /// <summary>Where the right palm is when it turns a key.</summary>
    public SceneObject RightHandKeyAnchor { get; private set; } = null!;

    /// <summary>Rises before the face with "TakeTablet". A tablet hung on it is seen along +Z, and is about 0.36 m wide.</summary>
    public SceneObject TabletAnchor { get; private set; } = null!;

    public void Init(IPlayerStateReader state) => _state = state;

    public void SetItemSize(ItemSize size) => (_itemSize, _anchors) = (size, default);

    /// <summary>For the size that was set last, whose usual grip the fingers take.</summary>
    public void SetAcnhors(SceneObject right, SceneObject? left)
    {
        if (_itemSize == ItemSize.None)
            return;

        _anchors = (right, _itemSize is ItemSize.Big or ItemSize.Middle ? left : null);
        Grip(_itemSize);
    }

    public void SetLeftFingers(FingerTransforms grip) => SetFingers(LeftHand, grip);

    public void SetRightFingers(FingerTransforms grip) => SetFingers(RightHand, grip);

    public void OpenFingers() => Grip(ItemSize.None);

    /// <summary>The right hand alone, empty and open, ready to press or push something.</summary>
    public void ReadyEmptyHand()
    {
        OpenFingers();
        (RightHand.HandAnchor.LocalPosition, RightHand.HandAnchor.LocalAngles) = (new Vector3(0.2f, 0, 0), new Vector3(-38, -14, 70));
        (RightHand.FollowsAnchor, LeftHand.FollowsAnchor) = (true, false);
    }

    /// <summary>The right hand is at the key's anchor for as long as this is called every frame.</summary>
    public void KeyIK()
    {
        _keyUntilFrame = Clock.Frame + 1;
        Follow(RightHand, RightHandKeyAnchor);
    }

    public void Update()
    {
        var holdsTablet = Anim.IsIn(PlayerAnimators.TabletTag, PlayerAnimators.TabletLayer);
        if (holdsTablet && !_holdsTablet)
            Grip(ItemSize.Middle);
        if ((_holdsTablet && !holdsTablet) || Clock.Frame == _keyUntilFrame + 1)
            RightHand.FollowsAnchor = LeftHand.FollowsAnchor = false;
        _holdsTablet = holdsTablet;
        FollowAnchors();
    }

    public void LateUpdate()
    {
        FollowAnchors();
        if (LeftHand.FollowsAnchor)
            LeftHand.UpdateIK();
        if (RightHand.FollowsAnchor)
            RightHand.UpdateIK();
    }

    protected override void OnAttach()
    {
        (LeftHand, RightHand) = (HandBone.StartLeftHand(Object, hold), HandBone.StartRightHand(Object, hold));
        ChestBones = new(Object.Find("BipSpine"), Object.Find("BipSpine2"), Object.Find("BipSpine3"));
        foreach (var size in Enum.GetValues<ItemSize>())
        {
            var clip = model.Clip($"grip_{size}".ToLowerInvariant());
            _grips[size] = (RightHand.GripOf(clip), LeftHand.GripOf(clip));
        }

        RightHandKeyAnchor = Object.AddChild(nameof(RightHandKeyAnchor), new Vector3(0.1f, -0.12f, 0.7f));
        TabletAnchor = Object.AddChild(HandGestures.Tablet, HandGestures.TabletAway);
        _tabletEdges = (Edge(1), Edge(-1));

        SceneObject Edge(float side)
        {
            var edge = TabletAnchor.AddChild("Edge", TabletPalm * new Vector3(side, 1, 1));
            edge.LocalAngles = TabletPalmAngles * new Vector3(1, side, side);
            return edge;
        }
    }

    private static void SetFingers(HandBone hand, FingerTransforms grip)
    {
        var rotation = hand.HandAnchor.LocalRotation;
        grip.SetFingers(hand);
        hand.HandAnchor.LocalRotation = rotation;
    }

    private static void Follow(HandBone hand, SceneObject? anchor)
    {
        hand.FollowsAnchor = !anchor.IsMissing();
        if (!anchor.IsMissing())
            hand.HandAnchor.SetPose(anchor.Position, anchor.Rotation);
    }

    private void Grip(ItemSize size)
    {
        SetRightFingers(_grips[size].Right);
        SetLeftFingers(_grips[size].Left);
    }

    private void FollowAnchors()
    {
        var (right, left) = _holdsTablet ? _tabletEdges : _state?.HasState(PlayerState.CarryItem) == true ? _anchors : default;
        if (right is null)
            return;

        Follow(RightHand, Clock.Frame <= _keyUntilFrame ? RightHandKeyAnchor : right);
        Follow(LeftHand, left);
    }
}
