using Gloamvale.Game.Player.State;

namespace Gloamvale.Game.Player.Hands;

/// <summary>While an item is carried, the arms reach for its anchors, and after that hands and fingers are put exactly on them.</summary>
public sealed class PlayerIK : Component, IUpdate, ILateUpdate
{
    private readonly Dictionary<ItemSize, (SceneObject? Right, SceneObject? Left)> _anchors = [];
    private IPlayerStateReader? _state;
    private ItemSize _itemSize;

    public HandBone LeftHand { get; private set; } = null!;

    public HandBone RightHand { get; private set; } = null!;

    public SceneObject? RightHandKeyAnchor { get; set; }

    private (SceneObject? Right, SceneObject? Left) Grips =>
        _state?.HasState(PlayerState.CarryItem) == true ? _anchors.GetValueOrDefault(_itemSize) : default;

    private bool IsTwoHanded => _itemSize is ItemSize.Big or ItemSize.Middle;

    public void Init(IPlayerStateReader state) => _state = state;

    public void SetItemSize(ItemSize size) => _itemSize = size;

    /// <summary>For the size that was set last.</summary>
    public void SetAcnhors(SceneObject right, SceneObject? left)
    {
        if (_itemSize != ItemSize.None)
            _anchors[_itemSize] = (right, IsTwoHanded ? left : null);
    }

    public void SetLeftFingers(FingerTransforms grip) => grip.SetFingers(LeftHand);

    public void SetRightFingers(FingerTransforms grip) => grip.SetFingers(RightHand);

    /// <summary>The right hand reaches for the key's anchor, until the next update.</summary>
    public void KeyIK() => (RightHand.Reach.Target, RightHand.Reach.Turns) = (RightHandKeyAnchor, true);

    public void Update()
    {
        (RightHand.Reach.Target, LeftHand.Reach.Target) = Grips;
        RightHand.Reach.Turns = !IsTwoHanded;
    }

    public void LateUpdate()
    {
        Hold(LeftHand, Grips.Left);
        Hold(RightHand, Grips.Right);
    }

    protected override void OnAttach() => (LeftHand, RightHand) = (new HandBone(Object, "L"), new HandBone(Object, "R"));

    private static void Hold(HandBone hand, SceneObject? grip)
    {
        if (grip.IsMissing())
            return;

        hand.HandAnchor.SetPose(grip.Position, grip.Rotation);
        hand.UpdateIK();
    }
}
