namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Makes the views of a scene's windows. A view stays with its controller, and is used again together with it.</summary>
public sealed class ScenarioViewPool(Container container, Func<WindowType, Task<Template>> loadTemplate)
{
    private readonly List<ScenarioView> _withoutController = [];

    public async Task<ScenarioView> Pop(WindowType type)
    {
        if (_withoutController.Find(view => view.Type == type) is { } free)
        {
            _withoutController.Remove(free);
            return free;
        }

        var made = (await loadTemplate(type)).Instantiate(container).Require<ScenarioView>();
        made.OwnerPool = this;
        return made;
    }

    public void Push(ScenarioView view)
    {
        view.Canvas.Shown = false;
        view.EndOpening();
    }

    /// <summary>For a view whose controller could not be built.</summary>
    internal void Release(ScenarioView view) => _withoutController.Add(view);
}
