namespace Gloamvale.Game.Notifications.Commands;

/// <summary>What a notification or a remote message may have the game do.</summary>
public interface ICommand
{
    string Name { get; }

    void Execute(IReadOnlyList<string> arguments);
}

public sealed class CommandManager(IReadOnlyList<ICommand> commands, Log log)
{
    /// <summary>A command that fails is only logged, so that its caller goes on.</summary>
    public void ExecuteCommand(string? name, IReadOnlyList<string>? arguments)
    {
        if (string.IsNullOrEmpty(name))
            return;

        if (commands.FirstOrDefault(command => command.Name == name) is { } known)
            log.Guard(known, command => command.Execute(arguments ?? []));
        else
            log.Error($"Command {name} cannot be executed. Reason: absence of command processor in Command manager");
    }
}
