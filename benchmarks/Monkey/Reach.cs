/*
 * Adds up what MonkeyStory reports for the monkey's frames, over all stories of a run. Times and
 * counts go into sorted dictionaries and things merely seen into sorted sets, which keeps the
 * report in a stable order. ToString sets the seen windows and weapons against the known ones, so
 * Knows must have been called for the list of windows never seen to mean anything.
 */
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Weapons;

namespace Gloamvale.Benchmarks.Monkey;

/// <summary>Counts what the monkey has reached and used, and names what he never did. The test player's part doesn't count.</summary>
public sealed class Reach
{
    private readonly SortedDictionary<string, double> _sceneSeconds = [];
    private readonly SortedDictionary<string, double> _gameSeconds = [];
    private readonly SortedDictionary<string, int> _weapons = [];
    private readonly SortedDictionary<string, int> _events = [];
    private readonly SortedSet<string> _windows = [];
    private readonly SortedSet<string> _builtWindows = [];
    private readonly SortedSet<string> _tasks = [];

    /// <summary>
    /// Sums the scenes only. Frames in a mini-game are counted for their scene too, so adding
    /// _gameSeconds would count them twice.
    /// </summary>
    public double Hours => _sceneSeconds.Values.Sum() / 3600;

    /// <summary>
    /// Takes the window types that have a template in the content. Every start of a game calls
    /// this, and the union makes repeats harmless.
    /// </summary>
    public void Knows(ContentCatalog content) => _builtWindows.UnionWith(
        Enum.GetValues<WindowType>().Where(type => content.Has<Template>(WindowTemplates.KeyOf(type))).Select(type => $"{type}"));

    public void Frame(string scene) => Add(_sceneSeconds, scene, Clock.FixedStep);

    public void FrameOfGame(string minigame) => Add(_gameSeconds, minigame, Clock.FixedStep);

    public void Window(WindowType window) => _windows.Add($"{window}");

    public void Weapon(string kind) => Add(_weapons, kind, 1);

    public void Task(string task) => _tasks.Add(task);

    public void Count(string what) => Add(_events, what, 1);

    public override string ToString() => $"""
        {Hours:F2} hours. Minutes: {List(_sceneSeconds, seconds => $"{seconds / 60:F0}")}
        Minutes in mini-games: {List(_gameSeconds, seconds => $"{seconds / 60:F1}")}
        {List(_events, count => $"{count}")}; he began at {_tasks.Count} different tasks
        Weapons fired, swung or armed: {List(_weapons, count => $"{count}")}
            never: {string.Join(", ", Arsenal.Kinds.Select(kind => $"{kind}").Except(_weapons.Keys))}
        {_windows.Count} of {_builtWindows.Count} windows: {string.Join(", ", _windows)}
            never: {string.Join(", ", _builtWindows.Except(_windows))}
        """;

    /// <summary>
    /// A missing key starts from the type's zero, so the first amount creates the entry. Seconds
    /// and whole counts share this through INumber.
    /// </summary>
    private static void Add<T>(SortedDictionary<string, T> sums, string key, T amount) where T : struct, INumber<T> =>
        sums[key] = sums.GetValueOrDefault(key) + amount;

    private static string List<T>(SortedDictionary<string, T> sums, Func<T, string> show) =>
        string.Join(", ", sums.Select(sum => $"{sum.Key} {show(sum.Value)}"));
}
