/*
 * Holds the boards of the two wire windows as text, one string per row and one character per cell.
 * Each call parses its boards into a new LevelsManager, from which the grid later picks one. A
 * cell's index is its place in the joined rows, so each board needs exactly the stated rows and
 * columns, and at least one source for its destinations. Turning keeps a piece's shape, so clicks
 * can bring back the drawn position: ┘ goes to └, ┌, ┐ and then ┘ again.
 */
namespace Gloamvale.Game.Minigames.Pipes;

/// <summary>Each board is written down solved, so each can be solved.</summary>
public static class WireBoards
{
    /// <summary>
    /// Each board here has a single source, which feeds all its destinations. In the fourth, the
    /// source at index 21 is paired with the destinations at 6 and 34, and the ┬ splits the wire
    /// between them.
    /// </summary>
    public static LevelsManager Agatha() => new(numberOfRows: 5, numberOfCols: 7)
    {
        Levels =
        [
            Level.Parse(
                " ─┘┐ ┌╴",
                " ┌──┐│ ",
                " │┐┐││ ",
                "╶┘ │└┘ ",
                " ┌┐│─┐ "),
            Level.Parse(
                "╶┐│└┐  ",
                " │──┐┌ ",
                " │─│└┌╴",
                " │└└─│ ",
                " └───┘ "),
            Level.Parse(
                " ┐─┐ ┐ ",
                " ┘ ┐ ┌╴",
                " ┌──┐│ ",
                " └─┐└┘ ",
                "╶──┘ └ "),
            Level.Parse(
                " ┌────╴",
                " └┬┐│  ",
                " ┌┘└┐┘ ",
                "╶┘┐┌┘│ ",
                "  ┐└──╴"),
            Level.Parse(
                " ┌┐┌─┐ ",
                "╶┘├┘ └╴",
                " ─└┐┐│ ",
                "  │└┐└ ",
                " ─ │└─╴"),
            Level.Parse(
                " └┌─┐┘ ",
                " ┌└┐└─╴",
                "╶┐┐│└│ ",
                " ├─┘└┐ ",
                " └────╴"),
        ],
    };

    /// <summary>
    /// Some boards here have two sources, paired with the destinations in reading order. In the
    /// fifth, 16 goes with 15 and 24 with 31.
    /// </summary>
    public static LevelsManager Peter() => new(numberOfRows: 5, numberOfCols: 8)
    {
        Levels =
        [
            Level.Parse(
                "  ┐─┌──╴",
                " ┌┌└│└─ ",
                " ┌──┘─┌╴",
                " ├┐─┌─┘ ",
                "╶┘└─┘│└ "),
            Level.Parse(
                "  │ ┐┌─╴",
                " ┘└ ┌│─ ",
                "╶┐┐┌┌│  ",
                " ├───┘│ ",
                " └─────╴"),
            Level.Parse(
                "╶┐┌──┐└ ",
                " └┘ │└┐ ",
                " └┌┘└┘└╴",
                " ┌─┐┌──╴",
                "╶┘┐└┘│└ "),
            Level.Parse(
                " ┌────┐ ",
                "╶┘ └│└└╴",
                " ──└└ │ ",
                "╶┐┌┐│┐┘ ",
                " └┘└───╴"),
            Level.Parse(
                " ┌────┐ ",
                " └┐┌└ └╴",
                "╶─┘┌──┐ ",
                "╶┐┌┘ ┐└╴",
                " └┘─│││ "),
            Level.Parse(
                "╶┐┌────╴",
                " └┘┌───╴",
                " └└│┘┐─ ",
                "╶┐┌┘ │─ ",
                " └┘─└││ "),
        ],
    };
}
