using System.Diagnostics.CodeAnalysis;

namespace Gloamvale.Engine.Core;

/// <summary>Something that can be gone while references to it live on.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class Destroyables
{
    /// <summary>Null or destroyed. Works through any interface, so weak lists and lockers can ask it of anything.</summary>
    public static bool IsMissing([NotNullWhen(false)] this object? subject) => subject is null or IDestroyable { IsDestroyed: true };

    public static T? OrNull<T>(this T? subject)
        where T : class => subject.IsMissing() ? null : subject;
}
