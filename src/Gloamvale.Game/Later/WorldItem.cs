namespace Gloamvale.Game.Inventory;

/// <summary>Stands in for a thing that can be picked up and thrown.</summary>
public sealed class WorldItem : Component;
