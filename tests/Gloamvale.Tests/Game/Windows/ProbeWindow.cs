/*
 * Provides windows without content that tests register in place of real ones to watch and disturb
 * how windows are opened and closed. Probes.Add binds one Probes object and registers a view
 * factory for each type; the views and windows built later share that object and report their
 * calls to it. A click on the view's button reaches ProbeWindow.OnEvent, which closes the window.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Tests.Game.Windows;

public interface IProbeClick : IEvent<IProbeClick>;

/// <summary>Notes the calls that a test's probe windows have got, and holds the failures that they are to cause.</summary>
public sealed class Probes
{
    /// <summary>
    /// Entries have the form "Missions.Open"; Take relies on the dot to find the call's name.
    /// </summary>
    private readonly List<string> _calls = [];

    /// <summary>
    /// Compared with the call's name alone, so it strikes every window of the set; null lets all
    /// calls pass.
    /// </summary>
    public string? FailsIn { get; set; }

    public WindowCanvasConfig CanvasConfig { get; set; } = new();

    /// <summary>
    /// Finished by default, so views are ready at once; an unfinished task keeps their Initialize
    /// pending.
    /// </summary>
    public Task Initializing { get; set; } = Task.CompletedTask;

    public static Probes Add(TestGame game, params (WindowType Type, WindowAttribute[] Attributes)[] windows)
    {
        var probes = new Probes();
        game.Runtime.Project.BindInstance(probes);
        foreach (var (type, attributes) in windows)
            game.Runtime.Content.AddWindow(type, () => new ProbeView(probes), attributes);
        return probes;
    }

    public void Note(WindowType type, string call)
    {
        // Throws before noting, so a failed call is missing from Take.
        if (call == FailsIn)
            throw new InvalidOperationException(call);
        _calls.Add($"{type}.{call}");
    }

    /// <summary>The calls of these names since the last time of asking.</summary>
    public string Take(params string[] names)
    {
        var taken = string.Join(' ', _calls.Where(call => names.Contains(call.Split('.')[1])));
        // Forgets calls of other names too, even though they were not returned.
        _calls.Clear();
        return taken;
    }
}

public sealed class ProbeView(Probes probes) : ViewUi<ProbeWindow, IProbeClick>
{
    public override WindowCanvasConfig CanvasConfig => probes.CanvasConfig;

    public override Task Initialize()
    {
        probes.Note(Type, "Initialize");
        return probes.Initializing;
    }

    protected override void Build(Element root) => OnClick(root.Add<Button>("Probe").Sized(100, 100), this.Event1);
}

public sealed class ProbeWindow : Controller<ProbeView>, IProbeClick
{
    private readonly Probes _probes;

    public ProbeWindow(ProbeView view, IWindowHandler windows, Probes probes) : base(view, windows)
    {
        _probes = probes;
        probes.Note(Type, "New");
    }

    public object? Data { get; private set; }

    public override void Open(object? openData)
    {
        Data = openData;
        _probes.Note(Type, "Open");
    }

    public override void OnClose() => _probes.Note(Type, "OnClose");

    public override void Block() => _probes.Note(Type, "Block");

    public override void Unblock() => _probes.Note(Type, "Unblock");

    public override void Dispose() => _probes.Note(Type, "Dispose");

    public void OnEvent() => Close();
}
