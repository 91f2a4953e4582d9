using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Core.Util;

namespace Gloamvale.Tests.Game.Core;

public sealed class SmallComponentTests
{
    [Fact]
    public void APuffSwitchesItselfOffAfterEachUse()
    {
        using var test = new TestRuntime();
        var puff = test.Runtime.CreateObject("Puff");
        puff.Add(new ParticleEmitter(new ParticleStyle { Burst = 3, Lifetime = (1, 1) }, new Material(Color.White)));
        puff.Add<ParticleDisabler>();

        for (var use = 0; use < 2; use++)
        {
            puff.IsActive = true;
            test.Run(0.8f);
            Assert.True(puff.IsActive);
            test.Run(0.4f);
            Assert.False(puff.IsActive);
        }
    }

    [Fact]
    public void ARopeFollowsItsTargetAndStaysWhereThatWasDestroyed()
    {
        using var test = new TestRuntime();
        var hook = test.Runtime.CreateObject("Crane", Vector3.UnitY).AddChild("Hook");
        var rope = test.Runtime.CreateObject("Rope").Add(new LineRenderer { Points = { Vector3.One, Vector3.One } });
        rope.Object.Add(new AnimatedLineRenderer(new LinePointTransform(1, hook)));

        hook.LocalPosition = Vector3.UnitX;
        test.Step();
        hook.Destroy();
        test.Step();

        Assert.Equal([Vector3.One, new Vector3(1, 1, 0)], rope.Points);
    }

    [Fact]
    public void AStatePlaysFromItsTriggerToItsEndAndALoopOnlyWhenAllowed()
    {
        using var test = new TestRuntime();
        var controller = new AnimatorController().With(ParameterKind.Trigger, "Throw");
        var idle = controller.Base.State("Idle", new Clip("idle", 1).Looping());
        idle.To(controller.Base.State("Throw", new Clip("throw", 1))).On("Throw");
        var animator = test.Runtime.CreateObject("Body").Add(new Animator { Controller = controller });

        test.Run(1.5f);
        Assert.Equal((false, true), (animator.IsStatePlaying("Idle"), animator.IsStatePlaying("Idle", isLoopAllowed: true)));

        animator.SetTrigger("Throw");
        test.Step();
        Assert.True(animator.IsStatePlaying("Throw"));
        test.Run(1.5f);
        Assert.False(animator.IsStatePlaying("Throw", isLoopAllowed: true));
    }

    [Fact]
    public void ALaterDistanceForALayerReplacesAnEarlierOne()
    {
        using var test = new TestRuntime();
        var camera = test.Runtime.CreateObject("Eye").Add(new Camera());
        var glass = Layers.ToMask(Layers.Glass);

        camera.Object.Add(new CameraLayerCullingDistance(new(glass, 5), new(glass, 9)));

        Assert.Equal((9, 9), (camera.LayerDistances[Layers.Glass], camera.LayerDistances.Sum()));
    }
}
