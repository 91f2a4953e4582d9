/*
 * Takes a wire puzzle window from its opening to its answer. Open pauses the game and starts the
 * building of a board; when that is solved, the grid's OnComplete leads to Celebrate, which shows
 * the win panel, waits and closes the window. OnClose resumes the game, clears the board and calls
 * one of the opener's two callbacks.
 */
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Minigames.Pipes;

public interface IMinigamePipesButtonsClick : IEvent<IMinigamePipesButtonsClick>;

/// <summary>Holds the game while a board is on the screen. Its close tells the opener whether the board was solved.</summary>
public abstract class MinigameWiresWindow<TView>(TView view, IWindowHandler windows)
    : Controller<TView>(view, windows), IMinigamePipesButtonsClick
    where TView : ScenarioView, IWindowView, IWiresView
{
    private const float WinSeconds = 1;

    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    [Inject] private readonly TimeManager _time = null!;
    [Inject] private readonly Scene _scene = null!;
    /// <summary>
    /// Null when the window was opened with anything else, and then closing calls nobody.
    /// </summary>
    private IMinigameDataProvider? _openData;

    /// <summary>
    /// Made on first use, when the view has its GridRoot, and kept for later openings so that
    /// OnComplete is subscribed just once.
    /// </summary>
    private MiniGamePipesGrid Grid => field ??= CreateGrid();

    public override void Open(object? openData)
    {
        _openData = openData as IMinigameDataProvider;
        _time.PauseGame(this);
        ConcreteView.SetWinPanelActive(false);
        // Not awaited, so Open returns while cells may still be on their way; clicks until then
        // turn pieces but complete nothing.
        Grid.BuildTheGrid(Token).Forget(Runtime.Log);
    }

    /// <summary>
    /// The answer is chosen first because Grid.Clear resets IsCurrentComplete, which would turn a
    /// win into a plain close. It is called last, when the game has been resumed and the board is
    /// gone.
    /// </summary>
    public override void OnClose()
    {
        (var answer, _openData) = (Grid.IsCurrentComplete ? _openData?.OnComplete : _openData?.OnGameClosed, null);
        _time.ResumeGame(this);
        if (_scene.Token.IsCancellationRequested)
            return;

        Grid.Clear();
        answer?.Invoke();
    }

    public void OnEvent() => Close();

    private MiniGamePipesGrid CreateGrid()
    {
        var grid = new MiniGamePipesGrid(ConcreteView.GridRoot, _pool, ConcreteView.LevelsManager);
        grid.OnComplete += () => Celebrate(Token).Forget(Runtime.Log);
        return grid;
    }

    private async Task Celebrate(CancellationToken token)
    {
        ConcreteView.SetWinPanelActive(true);
        _audio.PlaySound("event:/MiniGames/Wires/Complete");
        // Unscaled, because the game has been paused since Open.
        await Runtime.Scheduler.Delay(WinSeconds, TimeKind.Unscaled, token);
        _audio.PlaySound("event:/MiniGames/Wires/Switch");
        Close();
    }
}

public sealed class MinigameWiresWindowAgatha(MinigameWiresWindowAgathaView view, IWindowHandler windows)
    : MinigameWiresWindow<MinigameWiresWindowAgathaView>(view, windows);

public sealed class MinigameWiresWindowPeter(MinigameWiresWindowPeterView view, IWindowHandler windows)
    : MinigameWiresWindow<MinigameWiresWindowPeterView>(view, windows);
