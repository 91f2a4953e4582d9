/*
 * Opens the wire puzzles of both characters through the mediator and checks how a board is drawn,
 * won, closed and cleaned up. The callbacks given at each opening write "solved" or "closed" into
 * one list, which Open clears first, so the list tells how the latest opening ended. The View
 * property reads the top window, so it needs an open puzzle.
 */
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Minigames.Pipes;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Tests.Game.Levels;

namespace Gloamvale.Tests.Game.Minigames;

public sealed class WiresTests : IDisposable
{
    private const string PressBeside = "click 30 500";

    private readonly WalkedLevel _level = MinigameTesting.LevelWithoutStory();
    private readonly List<string> _answers = [];

    private TestGame Game => _level.Game;

    private IWiresView View => (IWiresView)Game.Windows().GetTopWindow()!.View;

    private List<MinigamePipesCellView> Cells => View.GridRoot.Object.GetAllInChildren<MinigamePipesCellView>();

    [Theory]
    [InlineData(WindowType.MiniGameWiresAgatha)]
    [InlineData(WindowType.MiniGameWiresPeter)]
    public void EveryBoardIsDrawnUnsolvedAndIsWonByClicksInCellsThatComeBackClean(WindowType window)
    {
        var outcomes = new Outcomes(Game);
        HashSet<string> solved = [];
        // Which board comes up is left to chance, so the window is opened until six different ones
        // are solved. The limit of 80 turns a board that never appears into a failure instead of
        // an endless loop.
        for (var openings = 0; solved.Count < 6; openings++)
        {
            Assert.True(openings < 80, "Some board is never drawn.");
            Open(window);
            var board = string.Concat(Cells.Select(cell => cell.Pipe?.Kind.Identifier ?? ' '));
            Assert.Contains(board, View.LevelsManager.Levels.Select(level => new string(level.Cells)));
            // Empty cells and the two end pieces must not turn; the pieces between them must.
            Assert.Equal(board.Select(piece => piece is ' ' or '╶' or '╴'), Cells.Select(cell => cell.IsLockedRotation));

            var isNew = solved.Add(board);
            // A board seen before is closed with Escape. Those closings must not reach the
            // outcomes, which hold six wins and nothing else.
            Game.Play(isNew ? "win" : "press Escape");
            Assert.Equal([isNew ? "solved" : "closed"], _answers);
            Game.AssertTheLevelIsBack();
        }

        Assert.Equal(Enumerable.Repeat((window.ToString(), EndGameReason.Win), 6), outcomes);
    }

    [Fact]
    public void ABoardThatNoScrambleCanSpoilIsWonAtOnceAndNoPressBesideItClosesItThen()
    {
        Open(WindowType.MiniGameWiresAgatha);
        var boards = View.LevelsManager;
        Game.Play(PressBeside);
        Assert.Equal(["closed"], _answers);
        boards.RemoveLevels();
        // A cross looks the same after every quarter turn and the ends are locked, so this board
        // is solved however it is scrambled.
        boards.Levels.Add(Level.Parse("╶┼┼┼┼┼╴", new string(' ', 28)));

        Open(WindowType.MiniGameWiresAgatha);
        Game.Play(PressBeside);
        // The win is already settled but not yet reported. A press beside the board, which closed
        // the window above, must not turn it into "closed" meanwhile.
        Assert.Empty(_answers);
        Game.Test.Run(1);

        Assert.Equal(["solved"], _answers);
        Game.AssertTheLevelIsBack();
    }

    [Fact]
    public void ClosedWhileItIsBuiltItLeavesNoPause()
    {
        Game.Get<MinigamesMediator>().StartMiniGame(WindowType.MiniGameWiresPeter, new MinigameData());
        // No frame has run since the start, so the window closes before its board is finished.
        Game.Windows().CloseWindow(WindowType.MiniGameWiresPeter);
        Game.Test.Run(1);

        Game.AssertTheLevelIsBack();
        Open(WindowType.MiniGameWiresPeter);
        // A full count shows that the interrupted build left neither missing nor doubled cells.
        Assert.Equal(40, Cells.Count);
    }

    public void Dispose() => _level.Dispose();

    private void Open(WindowType window)
    {
        _answers.Clear();
        var data = new MinigameData { OnComplete = () => _answers.Add("solved"), OnGameClosed = () => _answers.Add("closed") };
        Game.Get<MinigamesMediator>().StartMiniGame(window, data);
        Game.Test.Run(0.5f);
    }
}
