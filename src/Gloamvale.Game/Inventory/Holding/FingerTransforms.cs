namespace Gloamvale.Game.Inventory.Holding;

/// <summary>A grip: the world rotations of a hand's anchors, in the order of <see cref="HandBone.Anchors"/>.</summary>
public sealed class FingerTransforms
{
    public Quaternion[] Rotations { get; set; } = [];

    public void SaveFingers(HandBone? hand)
    {
        if (hand is not null)
            Rotations = [.. hand.Anchors.Select(anchor => anchor.Rotation)];
    }

    public void SetFingers(HandBone? hand)
    {
        foreach (var (anchor, rotation) in (hand?.Anchors ?? []).Zip(Rotations))
            anchor.Rotation = rotation;
    }
}
