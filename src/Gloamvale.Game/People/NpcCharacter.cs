using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Navigation;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.People.Markers;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.People;

/// <param name="Clip">The name of the model's clip, and of the trigger that starts it.</param>
/// <param name="Sound">An event path.</param>
public sealed record NpcMood(string Clip, float Seconds = 0, string? Sound = null);

/// <summary>All that tells one friendly person from another.</summary>
/// <param name="NameKey">A term; without one no name floats above him.</param>
/// <param name="Voice">The event path of his mumble.</param>
public sealed record NpcCharacter(string Model, string NameKey = "", string? Voice = null)
{
    public float Height { get; init; } = 1.8f;

    public NpcMood Idle { get; init; } = new("idle");

    public NpcMood Happy { get; init; } = new("happy", 1.5f);

    public NpcMood Angry { get; init; } = new("angry", 2);

    public NpcMood Sad { get; init; } = new("sad", 3);

    public NpcMood Electrocuted { get; init; } = new("shocked", 3);

    public float FreezeDuration { get; init; } = 5;

    public IReadOnlyList<Npc.Skin> Skins { get; init; } = [];

    /// <summary>Makes a template's root this person.</summary>
    public Npc Build(SceneObject root) => Build(root, new Npc(this));

    /// <inheritdoc cref="Build(SceneObject)"/>
    public T Build<T>(SceneObject root, T npc)
        where T : Npc
    {
        root.Layer = Layers.Npc;
        var model = root.Runtime.Content.Require<Model>(Model);
        var figure = root.AddChild("Figure");
        Figures.Stand(model, figure);
        figure.Add(new Animator { Controller = ControllerFor(model) });
        figure.Add<AnimationHandler>();
        root.AddChild(Hint.Anchor, Vector3.UnitY * (Height - 1.3f));
        root.AddChild(Npc.Face, Vector3.UnitY * (Height - 0.3f));
        root.Add(new SolidObstacle(root.Add(new CapsuleCollider { Radius = 0.35f, Height = Height, Center = Vector3.UnitY * Height / 2 })));
        root.Add(new Body { IsKinematic = true, HasGravity = false, Mass = 60 });

        // A stronger coat would leave a face no eyes.
        root.Add(new HighlightableObject { IncludeChildren = true, Strength = 0.12f, Rests = () => npc.IsSpeaking });
        return root.Add(npc);
    }

    private AnimatorController ControllerFor(Model model)
    {
        var controller = new AnimatorController();
        AnimatorState? idle = null;
        foreach (var name in new[] { Idle, Happy, Angry, Sad, Electrocuted }.Select(mood => mood.Clip).Distinct())
        {
            var clip = model.Clip(name);
            var isHeld = idle is null || name == Electrocuted.Clip;
            var state = controller.With(ParameterKind.Trigger, name).Base.State(name, clip with { Loops = isHeld });
            controller.Base.AnyTo(state, blend: 0.25f).On(name);
            if (!isHeld)
                state.To(idle!, blend: 0.3f).AtEnd();
            idle ??= state;
        }

        return controller;
    }
}
