using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Core.Util;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Player.Overlays;
using Gloamvale.Game.Weapons.Melee;
using Gloamvale.Game.World.Effects;
using Gloamvale.Tests.Game.Ai;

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
    public void SpecialAndTextOutlinesLeaveNoTraceThoughSwitchedOnTwice()
    {
        using var test = new TestRuntime();
        var (own, swap, coat) = (new Material(), new Material(), new Material(Shading.Outline));
        var renderer = test.Runtime.CreateObject("Bug").Add(new MeshRenderer(Shapes.Quad(), own));
        var special = renderer.Object.Add(new SpecialOutlineToggler(coat) { SwapRenderers = [renderer], MaterialPairs = [new(own, swap)] });
        var sign = test.Runtime.CreateObject("Sign").Add(new WorldText { Tint = Color.Black });
        var (rim, plain) = (sign.Object.Add<OutlineTogglerText>(), sign.Style);

        Array.ForEach<Action>([special.OutlineOn, special.OutlineOn, rim.OutlineOn, rim.OutlineOn], call => call());
        Assert.Equal([swap, coat], renderer.Materials);
        Assert.NotEqual(plain, sign.Style);

        special.OutlineOff();
        rim.OutlineOff();
        Assert.Equal([own], renderer.Materials);
        Assert.Equal((plain, Color.Black), (sign.Style, sign.Tint));
    }

    [Fact]
    public void APresentsLidFliesOffAndIsBackWhenTheViewIsUsedAgain()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var present = (NewYearPresent)he.LayOut(ItemType.NewYearPresent);
        var lid = present.Object.Find("Vis_Lid")!;
        var seat = lid.LocalPosition;

        present.PopTheLidOff(forceMagnitude: 300, forceVariance: 20, torqueMagnitude: 5);
        game.Test.Run(0.4f);
        Assert.True(lid.Position.Y > present.Object.Position.Y + 1);

        present.Push();
        Assert.Same(present, he.LayOut(ItemType.NewYearPresent));
        game.Test.Run(0.4f);
        Assert.Equal((true, seat), (lid.IsWithin(present.Object), lid.LocalPosition));
    }

    [Fact]
    public void OnlyABatsStrokeLeavesATrail()
    {
        using var game = new TestGame();
        var he = new Handler(game);
        var bat = (MeleeWeapon)he.LayOut(ItemType.Katana);
        var trail = bat.Object.Find("Trail")!.Require<MeshRenderer>();
        he.Take(bat);
        game.Test.Run(1);

        bat.Use();

        Assert.Equal([false, true, false], [After(0.06f), After(0.2f), After(0.6f)]);

        bool After(float seconds)
        {
            game.Test.Run(seconds);
            return trail.Enabled;
        }
    }

    [Fact]
    public void EffectsFeedTheirMaterialsWithTheirOwnTimeUntilTheObjectIsDestroyed()
    {
        using var test = new TestRuntime();
        var (shared, sliding) = (new Material(), new Material());
        var renderer = test.Runtime.CreateObject("Goo").Add(new MeshRenderer(Shapes.Quad(), shared));
        var goo = renderer.Object;
        goo.Position = Vector3.One;
        goo.Add(new MaterialExternalTime((sliding, 2)));
        goo.Add(new ShaderMaterialScriptTime(renderer) { TimeMultGlobal = 3 });
        goo.Add(new ProjectorPositionToShader(sliding));
        goo.Add(new DestroyInTime(1));

        test.Run(0.7f);
        Assert.Equal(0.4f, sliding.GetFloat("_ETime"), 0.05f);
        Assert.Equal(2.1f, renderer.Materials[0].GetFloat("_ScriptTime"), 0.1f);
        Assert.Equal((0, new Vector4(1, 1, 1, 0)), (shared.GetFloat("_ScriptTime"), sliding.GetVector("_projectorPosition")));

        goo.IsActive = false;
        test.Run(0.4f);
        Assert.True(goo.IsDestroyed);
    }

    [Fact]
    public void ALoopingClipThatIsJumpedToItsEndStaysThere()
    {
        using var test = new TestRuntime();
        var animator = test.Runtime.CreateObject("Door").Add<Animator>();
        var leaf = animator.Object.AddChild("Leaf");
        var rising = new Keyframes<Vector3>([0, 2], [default, Vector3.UnitY]);
        var opening = new Clip("open", 2) { Tracks = [new BoneTrack("Leaf", rising, null)] };

        AnimationHelper.JumpToEnd(animator, opening.Looping());
        var atOnce = leaf.LocalPosition;
        test.Run(0.5f);

        Assert.Equal((Vector3.UnitY, Vector3.UnitY), (atOnce, leaf.LocalPosition));
    }

    [Fact]
    public void TheHandStaysAtAKeyOnlyWhileItIsAskedTo()
    {
        using var game = new TestGame();
        var ik = new Handler(game).Player.Animation.IK;

        ik.KeyIK();
        game.Test.Step();
        Assert.True(ik.RightHand.FollowsAnchor);
        Assert.Equal(0, Vector3.Distance(ik.RightHandKeyAnchor.Position, ik.RightHand.HandAnchor.Position), 0.001f);

        game.Test.Step(3);
        Assert.False(ik.RightHand.FollowsAnchor);
    }

    [Fact]
    public void AVignetteThatAsksForThePursuitThemeGivesTheOldOneBack()
    {
        using var arena = new Arena(DifficultyMode.Ghost);
        var (audio, scene) = (arena.Game.Get<IAudioSystem>(), arena.Game.Runtime.Scenes.Active);
        var (calm, vignette) = (audio.CurrentThemeClip, scene.Root.Add(scene.Container.Create<VignetteController>()));

        Assert.Equal((ChaseSoundController.PursuitTheme, calm), (ThemeWith(true), ThemeWith(false)));

        string? ThemeWith(bool isAsked)
        {
            vignette.IsNeedChasingMusic = isAsked;
            arena.Test.Step(2);
            return audio.CurrentThemeClip;
        }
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
