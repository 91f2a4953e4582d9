namespace Gloamvale.Game.Ui.Framework.Views;

/// <summary>A pooled view that is a piece of the interface.</summary>
public abstract class ElementView : View
{
    public Element Root { get; private set; } = null!;

    /// <summary>Adds the view's elements. Nothing is injected yet.</summary>
    protected abstract void Build(Element root);

    protected sealed override void OnAttach() => Build(Root = Object.Add<Element>());
}

public static class ElementViews
{
    /// <summary>Takes a view under an element. When the token is cancelled meanwhile, nothing is handed out.</summary>
    /// <exception cref="InvalidDataException">The name is not that of a <typeparamref name="TView"/> of the interface.</exception>
    public static async Task<TView> Place<TView>(this ViewPool pool, string? name, Element parent, CancellationToken token = default)
        where TView : View
    {
        if (name is null || !parent.Runtime.Content.Has<Template>(name) || await pool.GetFromTemplate<TView>(name) is not ElementView)
            throw new InvalidDataException($"\"{name}\" is no {typeof(TView).Name}.");
        token.ThrowIfCancellationRequested();

        var view = (await pool.PopAsync<TView>(name, parent.Object))!;
        (view.Object.LocalPosition, view.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return view;
    }
}
