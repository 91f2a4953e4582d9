namespace Gloamvale.Game.World.Props;

/// <summary>Looks as if it could be used, and says why it can't.</summary>
public sealed class Remark(string term) : UsableObject
{
    protected override bool EnableHighlight => false;

    public override void Interact() => Refuse(term);
}
