/*
 * Alternates between resting and walking, with the navigation agent as the judge of which one it
 * is. OnAttach builds the body, agent and animator that Update relies on; Update then feeds the
 * agent's speed to the animation and picks the next stop once the rest is over.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Navigation;

namespace Gloamvale.Gallery.Yard;

/// <summary>A character who walks from stop to stop and rests at each.</summary>
public sealed class Stroller(Model model, IReadOnlyList<Vector3> stops) : Component, IUpdate
{
    private const string Walking = "Walking";
    private const float WalkingSpeed = 1.5f;

    private NavAgent _agent = null!;
    private Animator _animator = null!;
    private int _stop;
    private float _rested;

    public float Rest { get; init; } = 2.5f;

    /// <summary>The sound of a footfall, if any.</summary>
    public string? Step { get; init; }

    public void Update()
    {
        _animator.SetBool(Walking, _agent.Velocity.Length() > 0.2f);
        // With no destination yet, the character counts as resting, so it waits before its first
        // walk.
        if (_agent.Destination is not null && !_agent.HasArrived)
            return;
        _rested += Clock.Delta;
        if (_rested < Rest)
            return;
        _rested = 0;
        // The counter is raised first, so the first goal is stops[1]; stops[0] is taken as the
        // starting place. The list must not be empty.
        _agent.GoTo(stops[++_stop % stops.Count]);
    }

    protected override void OnAttach()
    {
        model.Instantiate(Object);
        Object.Add(new CapsuleCollider { Radius = 0.4f, Height = 2, Center = Vector3.UnitY });
        Object.Add(new Body { IsKinematic = true });
        _agent = Object.Add(new NavAgent { Speed = WalkingSpeed, TurnSpeed = 240 });

        var controller = new AnimatorController().With(ParameterKind.Bool, Walking);
        var idle = controller.Base.State("Idle", model.Clip("idle").Looping());
        var walk = controller.Base.State("Walk", model.Clip("walk"));
        idle.To(walk).If(Walking);
        walk.To(idle).If(Walking, false);
        _animator = Object.Add(new Animator { Controller = controller });
        if (Step is not null)
            _animator.EventPassed += _ => Runtime.Sounds.Play(Step, Object);
    }
}
