/*
 * Commands that CommandManager finds by an exact match of Name and runs with the arguments of a
 * notification or remote message. The names are therefore part of the data's format, and renaming
 * one breaks the records that use it.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Notifications.Commands;

/// <summary>Opens one of the windows that need nothing to be opened with.</summary>
public sealed class OpenWindowCommand(IWindowHandler windows, Log log) : ICommand
{
    public const string CommandName = "OpenWindow";

    private static readonly WindowType[] Openable =
        [WindowType.VexelTV, WindowType.WheelOfFortune, WindowType.DailyBonusPopup, WindowType.VexelPassWindow, WindowType.Shop];

    public string Name => CommandName;

    public void Execute(IReadOnlyList<string> arguments)
    {
        // Reads only the first argument. TryParse heeds case, so "Shop" passes and "shop" doesn't;
        // it also takes numbers, so the list has the last word on what may open.
        if (arguments is not [var window, ..] || !Enum.TryParse(window, out WindowType type) || !Openable.Contains(type))
            log.Error($"Command {Name}: wrong argument(s).");
        else if (!windows.IsOpen(type))
            windows.OpenWindow(type);
    }
}

/// <summary>Coming back to the game is all there is to it.</summary>
public sealed class StartGameCommand : ICommand
{
    /// <summary>
    /// Needs to be known by name all the same, or CommandManager would log an error for it.
    /// </summary>
    public string Name => "StartGame";

    public void Execute(IReadOnlyList<string> arguments)
    {
    }
}

public sealed class ShowOfferCommand : ICommand, IPublisher<IPushNotifyShowOfferEvent>
{
    public string Name => "ShowSpecialOffer";

    public EventAggregator? EventAggregator { get; set; }

    public void Execute(IReadOnlyList<string> arguments) => this.Event1();
}
