namespace Gloamvale.Engine.Interface;

/// <summary>Walks the active child elements of an object without allocating. A canvas among them is laid out by itself.</summary>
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
            if (child is { IsActive: true, Element: { } element and not Canvas } && !(laidOutOnly && element.IgnoresLayout))
            {
                Current = element;
                return true;
            }
        }

        return false;
    }
}
