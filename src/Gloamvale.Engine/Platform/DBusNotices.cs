/*
 * Talks to the desktop's notification service over one D-Bus connection, which the first
 * IsAvailable or Show opens and all later calls share. Show sends a notice and returns the number
 * the service replies with; Withdraw takes that number, and Clicked passes on the number of a
 * notice whose action was invoked. D-Bus errors while connecting or calling end as false or null
 * instead of reaching the caller.
 */
using Tmds.DBus.Protocol;

namespace Gloamvale.Engine.Platform;

/// <summary>The notification service that Linux desktops offer on the session bus. Without a bus or a service nothing is shown.</summary>
/// <param name="address">Of another bus than the session's.</param>
public sealed class DBusNotices(string program, string? address = null) : IDesktopNotices, IDisposable
{
    private const string Service = "org.freedesktop.Notifications";
    private const string Path = "/org/freedesktop/Notifications";
    private const string DefaultAction = "default";

    private Task<DBusConnection?>? _connection;

    public event Action<uint>? Clicked;

    public async Task<bool> IsAvailable()
    {
        try
        {
            // A service that isn't running but can be activated counts too, since the bus starts
            // it at the first call.
            return await Connect() is { } bus
                && ((await bus.ListServicesAsync()).Contains(Service) || (await bus.ListActivatableServicesAsync()).Contains(Service));
        }
        catch (DBusExceptionBase)
        {
            return false;
        }
    }

    public async Task<uint?> Show(string title, string text)
    {
        if (!await IsAvailable() || await Connect() is not { } bus)
            return null;

        try
        {
            return await bus.CallMethodAsync(Notify(bus, title, text), static (message, _) => message.GetBodyReader().ReadUInt32());
        }
        catch (DBusExceptionBase)
        {
            return null;
        }
    }

    public void Withdraw(uint number)
    {
        // Never opens or awaits a connection: without a finished one there is nothing to withdraw,
        // and the caller isn't held up.
        if (_connection is { IsCompletedSuccessfully: true, Result: { } bus })
            bus.TrySendMessage(Close(bus, number));
    }

    public void Dispose()
    {
        if (_connection is { IsCompletedSuccessfully: true, Result: { } bus })
            bus.Dispose();
    }

    private static MessageBuffer Close(DBusConnection bus, uint number)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Path, Service, "CloseNotification", "u", MessageFlags.NoReplyExpected);
        writer.WriteUInt32(number);
        return writer.CreateMessage();
    }

    /// <summary>
    /// Keeps the task, not just its result, so calls during the opening await the same one. A null
    /// result is kept as well: after a failed attempt this object doesn't try again.
    /// </summary>
    private Task<DBusConnection?> Connect() => _connection ??= Open();

    private async Task<DBusConnection?> Open()
    {
        if ((address ?? DBusAddress.Session) is not { } place)
            return null;

        var bus = new DBusConnection(place);
        try
        {
            await bus.ConnectAsync();
            // Watched before the connection is handed out, so no click on a notice shown through
            // it is missed.
            await bus.WatchSignalAsync(
                Service, Path, Service, "ActionInvoked", static (message, _) => message.GetBodyReader().ReadUInt32(),
                (Action<Notification<uint>>)Hear, ObserverFlags.None);
            return bus;
        }
        catch (DBusExceptionBase)
        {
            bus.Dispose();
            return null;
        }
    }

    private void Hear(Notification<uint> click)
    {
        // A notification without a value carries no click, and reading its value would throw.
        if (click.HasValue)
            Clicked?.Invoke(click.Value);
    }

    private MessageBuffer Notify(DBusConnection bus, string title, string text)
    {
        // Actions go in pairs of key and label; the key "default" stands for a click on the notice
        // itself.
        string[] actions = [DefaultAction, program];
        using var writer = bus.GetMessageWriter();
        // The writes below must follow this signature in order and type.
        writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(program);
        // Zero replaces no earlier notice, so each call makes a new one.
        writer.WriteUInt32(0);
        writer.WriteString("");
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray(actions);
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        // -1 leaves it to the service how long the notice stays.
        writer.WriteInt32(-1);
        return writer.CreateMessage();
    }
}
