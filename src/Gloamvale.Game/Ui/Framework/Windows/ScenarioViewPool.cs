namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>Makes the views of a scene's windows. A view stays with its controller, and is used again together with it.</summary>
public sealed class ScenarioViewPool(Container container, Func<WindowType, Task<Template>> loadTemplate)
{
    private readonly Dictionary<WindowType, ScenarioView> _single = [];

    /// <summary>A new view of a transient window; of any other, the one that the scene has.</summary>
    public async Task<ScenarioView> Pop(WindowType type)
    {
        if (_single.TryGetValue(type, out var view))
            return view;

        view = (await loadTemplate(type)).Instantiate(container).Require<ScenarioView>();
        view.OwnerPool = this;
        if (!view.Attributes.Contains(WindowAttribute.AsTransient))
            _single[type] = view;
        return view;
    }

    public void Push(ScenarioView view)
    {
        view.Canvas.Shown = false;
        view.EndOpening();
    }
}
