/*
 * Matches a person's walk animation to the speed of a navigation agent. AddTo assembles model,
 * agent, animator and this component; from then on Update writes the pace that drives both the
 * state changes and the walk clip's speed.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Gallery;

/// <summary>A person on an agent, whose legs keep pace with it.</summary>
public sealed class Walker(NavAgent agent, Animator animator, float stride) : Component, IUpdate
{
    private const string Pace = "Pace";

    /// <param name="stride">The speed at which the model's walk doesn't slide.</param>
    public static NavAgent AddTo(Scene scene, string person, Vector3 position, float stride)
    {
        var model = scene.Runtime.Content.Require<Model>($"Models/People/{person}");
        var controller = new AnimatorController().With(ParameterKind.Float, Pace);
        var idle = controller.Base.State("Idle", model.Clip("idle").Looping());
        var walk = controller.Base.State("Walk", model.Clip("walk").Looping(), speedParameter: Pace);
        // Starting above 0.2 but stopping below 0.1 keeps a pace in between from flickering
        // between the states.
        idle.To(walk).When(animator => animator.GetFloat(Pace) > 0.2f);
        walk.To(idle, blend: 0.3f).When(animator => animator.GetFloat(Pace) < 0.1f);

        var body = scene.Add(person, position);
        model.Instantiate(body);
        var agent = body.Add(new NavAgent { Speed = 1.2f * stride });
        body.Add(new Walker(agent, body.Add(new Animator { Controller = controller }), stride));
        return agent;
    }

    /// <summary>
    /// At full speed the pace is 1.2, whatever the stride, which must not be zero.
    /// </summary>
    public void Update() => animator.SetFloat(Pace, agent.Velocity.Length() / stride);
}
