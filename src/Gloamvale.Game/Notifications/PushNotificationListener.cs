using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Config;
using Gloamvale.Game.Notifications.Commands;
using IRemoteHolder = Gloamvale.Game.Core.Config.IConfigHolder;

namespace Gloamvale.Game.Notifications;

/// <summary>Runs what opened notifications and remote messages ask for, when the menu has time for it.</summary>
public sealed class PushNotificationListener : IConfigObserver<PushMessage>
{
    private const string LastMessageKey = "Push.LastMessage";

    private readonly CommandManager _commands;
    private readonly INotificationAdapter _adapter;
    private readonly AnalyticProvider _analytics;
    private readonly StoredSettings _settings;
    private PushMessage? _message;
    private string? _handledKey;

    public PushNotificationListener(
        CommandManager commands, INotificationAdapter adapter, AnalyticProvider analytics, StoredSettings settings, IRemoteHolder records)
    {
        _commands = commands;
        _adapter = adapter;
        _analytics = analytics;
        _settings = settings;
        records.Attach(this);
    }

    /// <summary>The record comes with every reload, its message once.</summary>
    public PushMessage Config1
    {
        set
        {
            if (!string.IsNullOrEmpty(value.id) && value.id != _settings.GetString(LastMessageKey))
                _message = value;
        }
    }

    /// <summary>One at a time, remote messages first.</summary>
    public void ProcessReceivedNotification()
    {
        if (_message is { } message)
        {
            // Noted only when it is shown, so that a message which came outside the menu is still there after the next start.
            _settings.SetString(LastMessageKey, message.id!);
            _message = null;
            _commands.ExecuteCommand(message.command.name, message.command.arguments);
        }
        else if (_adapter.GetReceivedNotification() is { } opened && opened.Key != _handledKey)
        {
            _handledKey = opened.Key;
            _analytics.GetEvent<IPushOpenDesignAe>().Publish(opened.intent.id, opened.intent.variant, opened.intent.name);
            _commands.ExecuteCommand(opened.intent.name, opened.intent.arguments);
        }
    }
}
