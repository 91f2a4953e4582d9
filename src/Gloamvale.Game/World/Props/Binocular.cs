namespace Gloamvale.Game.World.Props;

/// <summary>What it shows is the story's business.</summary>
public sealed class Binocular : UsableObject
{
    public override void Interact() => InvokeInteractEvent();
}
