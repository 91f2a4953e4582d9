namespace Gloamvale.Game.Core.Util;

public abstract record EnumTypeBase;

/// <summary>Base of open sets of named values: equal when both the exact type and the value are.</summary>
public abstract record EnumType<T>(T Value) : EnumTypeBase;
