namespace Gloamvale.Engine.Interface.Pointing;

/// <summary>Finds who hears of a pointer event, and tells them.</summary>
internal static class PointerTargets
{
    /// <summary>The nearest object from here upwards that has a live handler of this kind and takes input.</summary>
    public static SceneObject? Nearest<T>(SceneObject? start) where T : class
    {
        for (var current = start; current is not null; current = current.Parent)
        {
            foreach (var component in current.Components)
            {
                if (component is T && component.IsLive)
                    return current.Get<Element>() is { IsInteractable: false } ? null : current;
            }
        }

        return null;
    }

    public static void Tell<T>(SceneObject? target, in PointerEvent pointer, Action<T, PointerEvent> tell) where T : class
    {
        // A handler may add components or destroy the object, so the list is not walked with an enumerator.
        for (var i = 0; i < target?.Components.Count; i++)
        {
            if (target.Components[i] is { Enabled: true } and T handler)
                target.Runtime.Log.Guard(handler, (pointer, tell), static (handler, call) => call.tell(handler, call.pointer));
        }
    }

    public static void Press(SceneObject? target, in PointerEvent pointer) =>
        Tell<IPointerTarget>(target, pointer, static (handler, e) => handler.OnPointerDown(e));

    public static void Release(SceneObject? target, in PointerEvent pointer, bool clicks)
    {
        Tell<IPointerTarget>(target, pointer, static (handler, e) => handler.OnPointerUp(e));
        if (clicks && target is { IsActiveInHierarchy: true })
            Tell<IPointerTarget>(target, pointer, static (handler, e) => handler.OnPointerClick(e));
    }
}
