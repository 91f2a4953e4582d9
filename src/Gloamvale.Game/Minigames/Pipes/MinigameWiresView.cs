/*
 * Builds the dialog around a wire board, with a grid area sized from the levels, a line of
 * instructions, a result banner and two ways to close. IWiresView is the side of it that the
 * window controller works with: it takes the levels and the grid root to create the board, and
 * switches the win panel. The sealed views at the end supply the window type, title, controller
 * and boards.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Pipes;

public interface IWiresView
{
    LevelsManager LevelsManager { get; }

    /// <summary>
    /// Must have its size before a board is built, since the grid works out the side of a cell from
    /// its Width and Height.
    /// </summary>
    Element GridRoot { get; }

    void SetWinPanelActive(bool isActive);
}

public abstract class MinigameWiresView<TController>(string titleTerm, LevelsManager levels)
    : ViewUi<TController, IMinigamePipesButtonsClick>, IWiresView where TController : IWindowController, IMinigamePipesButtonsClick
{
    /// <summary>
    /// Sets the size of the grid area: 7 columns and 5 rows give 882 by 630, which the grid divides
    /// back into cells of 126.
    /// </summary>
    private const float CellSide = 126;

    private Button[] _waysOut = [];
    private ResultBanner _winPanel = null!;

    /// <summary>
    /// One set serves the view for its whole life, so each opening draws from the same boards
    /// without parsing them again.
    /// </summary>
    public LevelsManager LevelsManager => levels;

    public Element GridRoot { get; private set; } = null!;

    /// <summary>
    /// Hiding the ways out after a win leaves the closing to the controller, which does it after a
    /// delay. Passing false brings them back for the next opening.
    /// </summary>
    public void SetWinPanelActive(bool isActive)
    {
        _winPanel.Show(isActive ? EndGameReason.Win : EndGameReason.None, "WIRES_WON");
        foreach (var wayOut in _waysOut)
            wayOut.Shown = !isActive;
    }

    protected override void Build(Element root)
    {
        var (width, height) = (levels.NumberOfCols * CellSide, levels.NumberOfRows * CellSide);
        var dialog = root.AddDialog(titleTerm, width + 200);
        dialog.Buttons.Shown = false;
        var board = dialog.Body.AddRow().AddWell().LaidOut(new Row()).Padded(new Insets(20, 20));
        GridRoot = board.Add("Grid").Sized(width, height);

        var brief = dialog.Body.AddRow(14);
        brief.AddHudText("WIRES_GOAL").With(label => (label.Wraps, label.FontSize, label.Color) = (false, 32, SkinColors.Amber));
        brief.AddKeyCap(Key.MouseLeft, Key.PadSouth);
        brief.AddHudText("WIRES_TURN").With(label => (label.Wraps, label.FontSize) = (false, 30));
        _winPanel = root.AddResultBanner().At(Anchor.Center, 0, 390);
        _waysOut = [dialog.CloseButton, dialog.AddOutside()];
        foreach (var wayOut in _waysOut)
            OnClick(wayOut, () => this.Event1());
    }
}

[WindowTemplate(WindowType.MiniGameWiresAgatha, WindowAttribute.Modal)]
public sealed class MinigameWiresWindowAgathaView() : MinigameWiresView<MinigameWiresWindowAgatha>("WIRES_AGATHA", WireBoards.Agatha());

[WindowTemplate(WindowType.MiniGameWiresPeter, WindowAttribute.Modal)]
public sealed class MinigameWiresWindowPeterView() : MinigameWiresView<MinigameWiresWindowPeter>("WIRES_PETER", WireBoards.Peter());
