/*
 * Tests desktop notices over a real message bus, with the desktop's end played by the nested
 * Desktop. Each test starts a daemon of its own and reads its address, to which Desktop and
 * DBusNotices then connect. A notice goes out as a Notify call, its number comes back in the
 * reply, a click returns as a signal, and a withdrawal is another call. As these arrive at their
 * own pace, the tests wait with UntilOutside before they compare.
 */
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Gloamvale.Tests.Engine.Platform;

/// <summary>On a session bus of its own, with a desktop that takes notices.</summary>
public sealed class NoticeTests : IDisposable
{
    /// <summary>
    /// --nofork keeps the daemon in this very process, so that Kill ends it, and --print-address
    /// makes it write its address to the redirected output.
    /// </summary>
    private readonly Process _bus = Process.Start(
        new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;

    private readonly string _address;

    /// <summary>
    /// Blocks until the daemon has printed its address.
    /// </summary>
    public NoticeTests() => _address = _bus.StandardOutput.ReadLine()!;

    public void Dispose()
    {
        _bus.Kill();
        _bus.Dispose();
    }

    [BusFact]
    public void ANoticeReachesTheDesktopAndItsClickTheGame()
    {
        using var test = new TestRuntime();
        using var desktop = new Desktop(_address);
        using var notices = new DBusNotices("Gloamvale", _address);
        List<uint> clicked = [];
        notices.Clicked += clicked.Add;

        var number = Answer(test, notices.Show("Psst", "Your feet are getting cold."));
        desktop.Click(number!.Value);
        test.UntilOutside(() => clicked.Count > 0);
        notices.Withdraw(number.Value);
        test.UntilOutside(() => desktop.Calls.Count == 2);

        Assert.Equal(["Notify Gloamvale: Psst. Your feet are getting cold.", $"CloseNotification {number}"], desktop.Calls);
        Assert.Equal([number.Value], clicked);
    }

    [BusFact]
    public void WithoutAServiceOrABusNothingHappens()
    {
        using var test = new TestRuntime();
        using var alone = new DBusNotices("Gloamvale", _address);
        using var nowhere = new DBusNotices("Gloamvale", "unix:path=/nowhere");

        // The first has a bus on which nobody owns the service's name, the second a socket path
        // that leads nowhere. Both must answer with false and null; a failed task would throw from
        // Result instead.
        foreach (var notices in (DBusNotices[])[alone, nowhere])
            Assert.Equal((false, null), (Answer(test, notices.IsAvailable()), Answer(test, notices.Show("Psst", ""))));
    }

    private static T Answer<T>(TestRuntime test, Task<T> task)
    {
        test.UntilOutside(() => task.IsCompleted);
        return task.Result;
    }

    private sealed class Desktop : IPathMethodHandler, IDisposable
    {
        private const string Service = "org.freedesktop.Notifications";

        private readonly DBusConnection _bus;

        public Desktop(string address)
        {
            _bus = new DBusConnection(address);
            Task.Run(async () =>
            {
                // The handler is in place before the name is taken, so a call sent to that name
                // finds it. The constructor returns when all three steps are done, and notices may
                // be shown from then on.
                await _bus.ConnectAsync();
                _bus.AddMethodHandler(this);
                await _bus.RequestNameAsync(Service, RequestNameOptions.None);
            }).Wait();
        }

        public List<string> Calls { get; } = [];

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        public void Click(uint number)
        {
            using var writer = _bus.GetMessageWriter();
            // Without a destination the signal goes to whoever listens. "us" declares a number and
            // a string, which must be written in that order; "default" is the action that stands
            // for a click on the notice itself.
            writer.WriteSignalHeader(null, Path, Service, "ActionInvoked", "us");
            writer.WriteUInt32(number);
            writer.WriteString("default");
            _bus.TrySendMessage(writer.CreateMessage());
        }

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var body = context.Request.GetBodyReader();
            if (context.Request.MemberAsString == "Notify")
            {
                // The body can only be read in order, so the number of a replaced notice and the
                // icon are read and dropped to get to the title.
                var program = body.ReadString();
                body.ReadUInt32();
                body.ReadString();
                var title = body.ReadString();
                var text = body.ReadString();
                // Noted before the reply goes out, so the call is on record by the time Show has
                // its number.
                Calls.Add($"Notify {program}: {title}. {text}");
                using var reply = context.CreateReplyWriter("u");
                reply.WriteUInt32(7);
                context.Reply(reply.CreateMessage());
            }
            else
            {
                Calls.Add($"{context.Request.MemberAsString} {body.ReadUInt32()}");
            }

            return default;
        }

        public void Dispose() => _bus.Dispose();
    }

    /// <summary>Skipped on a machine without the desktop's message bus.</summary>
    private sealed class BusFactAttribute : FactAttribute
    {
        /// <summary>
        /// Setting Skip makes xUnit pass over the test, so no daemon is started for it.
        /// </summary>
        public BusFactAttribute()
        {
            var folders = Environment.GetEnvironmentVariable("PATH")!.Split(Path.PathSeparator);
            if (!Array.Exists(folders, folder => File.Exists(Path.Combine(folder, "dbus-daemon"))))
                Skip = "There is no dbus-daemon.";
        }
    }
}
