using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Cinematics;

/// <summary>A person or a thing that exists only in a film. Hang lamps and particles on its object.</summary>
public sealed class Actor
{
    private readonly Model? _model;

    internal Actor(SceneObject thing, Model? model) => (Object, _model) = (thing, model);

    public SceneObject Object { get; }

    internal Animator Animator => Object.Get<Animator>() ?? Object.Add<Animator>();

    /// <summary>A node of its model, such as a hand or the head.</summary>
    public Spot this[string node] => Object.Find(node) ?? throw new KeyNotFoundException($"{Object.Name} has no \"{node}\".");

    /// <inheritdoc cref="Spot.Up"/>
    public Spot Up(float metres) => ((Spot)this).Up(metres);

    /// <inheritdoc cref="Spot.Ahead"/>
    public Spot Ahead(float metres, float right = 0, float up = 0) => ((Spot)this).Ahead(metres, right, up);

    /// <summary>It is not there until a shot shows it.</summary>
    public Actor Hidden()
    {
        Object.IsActive = false;
        return this;
    }

    public Actor Scaled(float scale)
    {
        Object.LocalScale = new Vector3(scale);
        return this;
    }

    internal Clip Clip(string name) =>
        _model?.Clip(name) ?? throw new InvalidOperationException($"{Object.Name} has no model, and so no clips.");
}
