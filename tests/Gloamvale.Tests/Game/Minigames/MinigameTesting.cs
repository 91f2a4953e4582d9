using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player;
using Gloamvale.Game.Player.State;
using Gloamvale.Game.Ui.Level.Hud;

namespace Gloamvale.Tests.Game.Minigames;

/// <summary>What the rest of the game has heard of the level's mini-games.</summary>
internal sealed class Outcomes : List<(string Id, EndGameReason Reason)>, IMinigameFinishedEvent
{
    public Outcomes(TestGame game) => game.Get<EventAggregator>().Subscribe<IMinigameFinishedEvent>(this);

    public void OnEvent(string id, EndGameReason reason) => Add((id, reason));
}

internal static class MinigameTesting
{
    public static int Apples(this TestGame game) => game.Get<IApplesHolder>().GetGoldenApplesCount();

    public static void AssertTheLevelIsBack(this TestGame game)
    {
        Assert.Same(game.Get<PlayerControllerNew>().MainCamera, game.Runtime.Drawing.MainCamera);
        Assert.False(game.Get<PlayerStateHolder>().HasState(PlayerState.IsControlDisabled));
        Assert.True(game.Get<HudHandler>().IsHudActive);
        Assert.False(game.Get<TimeManager>().IsPaused);
        Assert.Null(game.Get<MinigameScreen>().Window);
    }
}
