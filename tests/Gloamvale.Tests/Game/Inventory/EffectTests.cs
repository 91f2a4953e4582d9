using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Interaction;

namespace Gloamvale.Tests.Game.Inventory;

public sealed class EffectTests
{
    [Fact]
    public void AnOutlineAndAGlowComeAndGoWithoutDisturbingEachOther()
    {
        using var test = new TestRuntime();
        var renderer = test.Runtime.CreateObject("Lever").Add(new MeshRenderer(Shapes.Quad(), new Material()));
        var own = renderer.Materials;
        var (outline, glow) = (renderer.Object.Add<OutlineToggler>(), renderer.Object.Add<HighlightableObject>());

        glow.HighLightObject(Color.White);
        outline.OutlineOn();
        outline.OutlineOn();
        glow.DisableHighLightObject();
        Assert.Equal([.. own, outline.OutlineMat], renderer.Materials);

        outline.OutlineOff();
        Assert.Equal(own, renderer.Materials);
    }

    [Fact]
    public void PoisonClosesInClearsAndCanComeAgain()
    {
        using var test = new TestRuntime();
        var poison = test.Runtime.CreateObject("Eye").Add<Camera>().Object.Add<PoisonedEffect>();

        Assert.Equal([0.3f, 0.6f, 0, 0.3f], [After(true, 0.6f), After(true, 2), After(false, 1.3f), After(true, 0.6f)]);

        float After(bool isPoisoned, float seconds)
        {
            poison.IsPoisoned = isPoisoned;
            test.Run(seconds);
            return MathF.Round(poison.EffectRange, 1);
        }
    }

    [Theory]
    [InlineData(90, 0)]
    [InlineData(0, 30)]
    public void ACrateThatLiesOnItsSideGetsUpAndOneThatStandsIsLeftAlone(float roll, float yaw)
    {
        using var game = new TestGame();
        var crate = new Handler(game).LayOutBox().Object;
        crate.Add(game.Runtime.Scenes.Active.Container.Create<AutoRotateWorldItem>());
        crate.Rotation = Rotations.FromAngles(0, 30, roll);

        game.Test.Run(5);

        Assert.Equal(0, Rotations.Between(crate.Up, Vector3.UnitY), 2f);
        Assert.Equal(yaw, Rotations.Between(crate.Forward, Vector3.UnitZ), 2f);
    }

    [Fact]
    public void APropThatAClipBroughtOutGoesWhenTheStateChanges()
    {
        using var test = new TestRuntime();
        var man = test.Runtime.CreateObject("Man");
        var controller = new AnimatorController();
        controller.Base.State("Drink", new Clip("drink", 9).WithEvent("ToggleProp", 0, "Cup", 1));
        controller.Base.State("Run", new Clip("run", 9));
        var (animator, cup) = (man.Add(new Animator { Controller = controller }), man.AddChild("Cup"));
        man.Add(new AnimationPropToggler(animator, cup));

        test.Run(0.5f);
        Assert.True(cup.IsActive);
        animator.Play("Run", blend: 0.2f);
        test.Run(0.5f);
        Assert.False(cup.IsActive);
    }

    [Fact]
    public void TheTabletComesUpInBothHandsAndTakesThemDownAgain()
    {
        using var game = new TestGame();
        var player = new Handler(game).Player;
        var (ik, isUp, hasEnded) = (player.Animation.IK, false, false);
        player.Animation.SetActionWhenAnimFinished(() => hasEnded = true);
        ik.Routines.Start(AnimationHelper.CheckAnimationCompleted(ik.Anim, "TakeTablet", 1.2f, () => isUp = true));

        player.TakeTablet();
        game.Test.Until(() => isUp);
        Assert.True(hasEnded && ik.LeftHand.FollowsAnchor && player.ViewCamera.Sees(Bounds.Around(ik.TabletAnchor.Position, default)));

        player.HideTablet();
        game.Test.Run(1.2f);
        Assert.False(ik.LeftHand.FollowsAnchor || ik.RightHand.FollowsAnchor);
    }
}
