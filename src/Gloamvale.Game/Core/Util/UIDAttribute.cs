namespace Gloamvale.Game.Core.Util;

/// <summary>Marks a text by which an object is found again in a save, and which therefore must be unique and never change.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class UIDAttribute : Attribute;
