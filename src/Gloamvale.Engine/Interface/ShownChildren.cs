namespace Gloamvale.Engine.Interface;

/// <summary>Walks the active child elements of an object without allocating.</summary>
public struct ShownChildren(ReadOnlyList<SceneObject> objects, bool laidOutOnly)
{
    private int _next;

    public Element Current { get; private set; } = null!;

    public readonly ShownChildren GetEnumerator() => this;

    public bool MoveNext()
    {
        while (_next < objects.Count)
        {
            var child = objects[_next++];
            if (child.IsActive && ElementOf(child) is { } element && !(laidOutOnly && element.IgnoresLayout))
            {
                Current = element;
                return true;
            }
        }

        return false;
    }

    /// <summary>As <see cref="SceneObject.Get"/>, which has to look up its type in every call.</summary>
    private static Element? ElementOf(SceneObject child)
    {
        foreach (var component in child.Components)
        {
            if (component is Element element)
                return element;
        }

        return null;
    }
}
