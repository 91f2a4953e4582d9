using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Core.Web;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Level.Hud.Buttons;
using Gloamvale.Game.Ui.Level.Hud.Minimap;
using Gloamvale.Game.Ui.Level.Hud.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Tests.Game.Ui;

/// <summary>Parts that no bar of the HUD uses at present.</summary>
public sealed class HudPartTests
{
    [Fact]
    public void HeldButtonsTellOfPressAndReleaseAndTheCrouchButtonToggles()
    {
        using var test = new TestRuntime();
        var (row, heard) = (test.AddCanvas().AddRow(), "");
        var sit = row.AddHudButton("Sit", Key.C).Object.Add(new SitButtonController());
        var mode = row.AddHudButton("Mode", Key.Q).Object.Add(new ChangeGunRegimeButton());
        var turn = row.AddHudButton("Turn", Key.T).Object.Add<PointerButton>();
        mode.OnPointerDown += () => heard += "Q";
        mode.OnPointerUp += () => heard += "q";
        turn.OnPress += () => heard += "T";
        turn.OnRelease += () => heard += "t";
        test.Step();

        Array.ForEach([Key.Q, Key.T, Key.C], test.Press);
        mode.SetState(ChangeRegimeButtonStates.Enable);
        test.Step();
        test.Press(Key.Q);

        Assert.Equal(("TtQq", SitButtonController.SitStates.StandUp), (heard, sit.State));
    }

    [Fact]
    public void AnEventsButtonCountsDownAndRestsOfflineAsAMapDoes()
    {
        using var game = new TestGame();
        var scene = game.LoadWithWindows();
        var canvas = game.Test.AddCanvas();
        var noise = canvas.Add("Noise");
        noise.Object.Add(scene.Container.Create<MinimapNoInternetDisabler>(noise));
        var view = game.Test.Await(game.Get<ViewPool>().PopAsync<GameEventHudVariantView>(nameof(GameEventHudVariantView), canvas.Object))!;

        view.SetEndTimer(game.Get<TimeHelper>().NowDateTime.AddMinutes(90));
        game.Test.Run(2);
        Assert.Contains("29", Assert.Single(game.Test.Texts()));
        Assert.Equal((true, false), (view.Button.IsInteractable, noise.Shown));

        game.Get<InternetCheckerController>().PretendOffline = true;
        game.Test.Run(13);
        Assert.Equal((false, true), (view.Button.IsInteractable, noise.Shown));
    }

    [Fact]
    public void AHealthBarThatIsUsedAgainHasOnlyItsNewSegments()
    {
        using var game = new TestGame();
        game.LoadWithWindows();
        var (pool, canvas) = (game.Get<ViewPool>(), game.Test.AddCanvas());
        var bar = game.Test.Await(pool.PopAsync<PlayerSpaceShipHealthBarView>(nameof(PlayerSpaceShipHealthBarView), canvas.Object))!;

        foreach (var segments in new[] { 3, 2 })
        {
            bar.Init(pool);
            for (var i = 0; i < segments; i++)
                game.Test.Await(bar.AddHealthFrameViews());
            bar.UpdateHealthFrameViews(segments - 1, active: false);
        }

        Assert.Equal([SkinColors.Amber, SkinColors.Violet], bar.Object.GetAllInChildren<Image>().Select(segment => segment.Color));
    }
}
