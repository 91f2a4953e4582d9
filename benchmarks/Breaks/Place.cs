using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Minigames;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Scripting;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>Something that is shown for a while: a window, a film, a fade or a ribbon.</summary>
/// <param name="Begin">The first frame in which it is seen.</param>
/// <param name="End">The last.</param>
internal sealed record Place(string Name, long Begin, long End)
{
    /// <summary>The frames in which to break off: soon after it has come, in its middle, and just before it goes.</summary>
    public IEnumerable<long> Moments =>
        new[] { Begin + 2, (Begin + End) / 2, End - 2 }.Select(frame => Math.Clamp(frame, Begin, End)).Distinct();
}

/// <summary>Writes down what is shown, from frame to frame.</summary>
/// <param name="alsoInMenu">Otherwise only what is shown in a level counts.</param>
internal sealed class PlaceWatch(Runtime runtime, bool alsoInMenu)
{
    public const string Ribbon = "ribbon";

    private const int FramesBetweenLooksForRibbons = 10;

    private readonly List<Place> _gone = [];
    private readonly Dictionary<string, long> _shown = [];
    private bool? _hasRibbon;

    /// <summary>Everything that was shown, also what still is.</summary>
    public IEnumerable<Place> Places => _gone.Concat(_shown.Select(place => new Place(place.Key, place.Value, runtime.Clock.Frame)))
        .OrderBy(place => place.Begin);

    public IEnumerable<string> Shown => _shown.Keys;

    public void Look()
    {
        var (frame, names) = (runtime.Clock.Frame, NamesOfAll().ToHashSet());
        foreach (var (name, begin) in _shown.Where(each => !names.Contains(each.Key)).ToList())
        {
            _gone.Add(new Place(name, begin, frame - 1));
            _shown.Remove(name);
        }

        foreach (var name in names)
            _shown.TryAdd(name, frame);
    }

    private IEnumerable<string> NamesOfAll()
    {
        if ((!alsoInMenu && runtime.Find<PlayerControllerNew>() is null) || runtime.Find<IWindowHandler>() is not { } windows
            || windows.IsOpen(WindowType.LoadingWindow) || windows.IsOpen(WindowType.Preloader))
        {
            yield break;
        }

        if (windows.HasModalWindows())
            yield return $"{windows.GetTopWindow()!.Type}";
        if (windows.IsOpen(WindowType.ScreenBlocker))
            yield return "fade";
        if (windows.IsOpen(WindowType.FadeEffectView) && runtime.Scenes.Active.GetAll<BaseCinematic>() is [var film, ..])
            yield return Path.GetFileName(film.Object.Name);
        if (_hasRibbon != false || runtime.Clock.Frame % FramesBetweenLooksForRibbons == 0)
        {
            _hasRibbon = runtime.Interface.Canvases
                .Any(canvas => canvas.Object.GetAllInChildren<ResultBanner>().Exists(ribbon => ribbon.Shown));
        }

        if (_hasRibbon == true)
            yield return Ribbon;
    }
}
