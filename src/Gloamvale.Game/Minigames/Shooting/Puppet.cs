/*
 * Stands a model under a scene object and drives its animation, colour and ice. Build wires the
 * animator's states, after which callers play actions by name and feed in speed and stun. Clip
 * events come back through OnClipEvent and leave as Cue, which lets an enemy time its throws and
 * its death by the animation. Tint, freeze and animator state outlast a stay in the pool, so a
 * reused figure needs Reset.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core.Display;

namespace Gloamvale.Game.Minigames.Shooting;

/// <summary>The figure of a walking tree or a robot cat: its clips, and the looks that a hit gives it.</summary>
public sealed class Puppet(ModelInstance model, Animator animator) : Component, IClipEventReceiver
{
    public const string Idle = "idle";
    public const string Appear = "appear";
    public const string Throw = "throw";
    public const string Strike = "strike";
    public const string Die = "die";

    public const string ThrowCue = "Throw";
    public const string AttackCue = "Attack";
    public const string DieEndCue = "DieEnd";
    public const string StepCue = "Step";
    public const string IdleCue = "IdleAnim";
    public const string StunCue = "Stun";

    private const string Hit = "hit";
    private const float WalkClipSpeed = 1.3f;
    private const float RunClipSpeed = 3.2f;
    private const float RunsFrom = 2;
    private const float WalksFrom = 0.15f;

    private readonly Ice _ice = new(model.Renderers);

    /// <summary>One of the cues above has come in a clip.</summary>
    public event Action<string>? Cue;

    public IEnumerable<string> AwaitedEvents => [ThrowCue, AttackCue, DieEndCue, StepCue];

    /// <summary>
    /// Looked up on first use and then kept; the model must have a node named HandR.
    /// </summary>
    public SceneObject Hand => field ??= Object.Find("HandR")!;

    public static Puppet Build(SceneObject root, string modelKey, float size)
    {
        var model = root.Runtime.Content.Require<Model>(modelKey);
        var figure = Figures.Stand(model, root.AddChild("Model"));
        figure.Object.LocalScale = new Vector3(size);
        return figure.Object.Add(new Puppet(figure, figure.Object.Add(new Animator { Controller = Controller(model, size) })));
    }

    /// <summary>
    /// Appear cuts in at once, while the other states blend from the pose before them.
    /// </summary>
    public void Play(string state) => animator.Play(state, state == Appear ? 0 : 0.12f);

    /// <summary>Metres a second.</summary>
    public void SetSpeed(float speed) => animator.SetFloat("Speed", speed);

    public void SetStunned(bool isStunned) => animator.SetBool("Stunned", isStunned);

    public void SetShown(bool isShown)
    {
        foreach (var renderer in model.Renderers)
            renderer.Enabled = isShown;
    }

    public void SetFrozen(bool isFrozen)
    {
        // At speed 0 the clip stands still, so cues further along it wait for the thaw.
        animator.Speed = isFrozen ? 0 : 1;
        if (isFrozen)
            _ice.Freeze();
        else
            _ice.Thaw();
    }

    /// <summary>It always blushes, but reels only when it has nothing better to do.</summary>
    public void Flinch()
    {
        // The tween ends on white, which is the untinted look, so nothing has to restore the
        // colour afterwards.
        Runtime.Tweens.Number(Object, 0, 1, 0.3f, share => Tint(Color.Lerp(Color.Hex(0xFF4030), Color.White, share)));
        // Cutting a throw or strike short would lose its cue, and a projectile would stay in the
        // hand. Die isn't tested here; TurretEnemyView.Stun turns hits away once health is gone.
        if (!animator.IsIn(Throw) && !animator.IsIn(Strike) && !animator.IsIn(Appear))
            animator.Play(Hit, 0.04f);
    }

    public void Reset()
    {
        animator.Restart();
        Tint(Color.White);
        SetFrozen(false);
    }

    public void OnClipEvent(ClipEvent clipEvent) => Cue?.Invoke(clipEvent.Name);

    private static AnimatorController Controller(Model model, float size)
    {
        var controller = new AnimatorController().With(ParameterKind.Float, "Speed").With(ParameterKind.Bool, "Stunned");
        var (idle, stunned) = (State(Idle), State("stunned"));
        // The rate is Speed / (1.3 * size), which keeps the feet in step with the ground: a figure
        // of size 2 at Speed 1.3 plays the clip at half rate.
        var walk = controller.Base.State("walk", model.Clip("walk"), speed: 1 / (WalkClipSpeed * size), speedParameter: "Speed");
        var run = controller.Base.State("run", model.Clip("run"), speed: 1 / (RunClipSpeed * size), speedParameter: "Speed");
        // Actions have no way to the stunned state, so a stun set during a throw shows only after
        // the throw has returned to idle.
        foreach (var state in new[] { idle, walk, run })
            state.To(stunned).If("Stunned");
        stunned.To(idle).If("Stunned", false);
        // Idle holds up to 0.15, walk up to 2, run above that. From a standstill, Speed 3 passes
        // through walk on its way to run.
        idle.To(walk).When(animator => animator.GetFloat("Speed") > WalksFrom);
        walk.To(idle).When(animator => animator.GetFloat("Speed") <= WalksFrom);
        walk.To(run).When(animator => animator.GetFloat("Speed") > RunsFrom);
        run.To(walk).When(animator => animator.GetFloat("Speed") <= RunsFrom);
        foreach (var action in new[] { Appear, Throw, Strike, Hit })
            State(action).To(idle).AtEnd();
        // Without a transition out, a dead figure stays in this state until another is played or
        // the animator restarts.
        State(Die);
        return controller;

        AnimatorState State(string name) => controller.Base.State(name, model.Clip(name));
    }

    private void Tint(Color color)
    {
        for (var index = 0; index < model.Renderers.Count; index++)
            model.Renderers[index].Tint = color;
    }
}
