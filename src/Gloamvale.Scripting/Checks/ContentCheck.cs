/*
 * Runs the whole content check inside the constructor and leaves the outcome in its properties.
 * Graphs come first, then scenes, templates and the game as a whole, since checks may gather in
 * the scenes what they judge at the end. Mistakes come from the answers of the checks and from
 * errors in the log, and both are labelled with the current _place.
 */
using Gloamvale.Engine.Graphs.Tools;

namespace Gloamvale.Scripting.Checks;

/// <summary>Builds every graph and template, starts every scene, and shows them to each <see cref="IContentCheck"/>.</summary>
public sealed class ContentCheck
{
    private const int FramesOfAScene = 50;

    private readonly Runtime _runtime;
    private readonly List<IContentCheck> _checks = GameScripts.All<IContentCheck>();
    private readonly List<string> _mistakes = [];
    /// <summary>
    /// Logged errors do not say what was being checked, so this must be set before the work that
    /// may log them.
    /// </summary>
    private string _place = "Graphs";

    /// <param name="runtime">A repeatable one, which is of no use afterwards.</param>
    public ContentCheck(Runtime runtime)
    {
        _runtime = runtime;
        runtime.Log.Written += NoteError;
        var graphs = new GraphCheck(runtime);
        _mistakes.AddRange(graphs.Mistakes);

        var scenes = runtime.Scenes.Names.ToList();
        scenes.ForEach(CheckScene);
        var templates = runtime.Content.Keys<Template>();
        foreach (var key in templates)
            Ask($"Template {key}", check => check.InObjects(runtime.Content.Require<Template>(key).Prototype));
        Ask("Game", check => check.InGame(runtime));

        // Taken off before the notes are gathered, so errors logged there do not count as
        // mistakes.
        runtime.Log.Written -= NoteError;
        Notes = [.. _checks.SelectMany(check => check.Notes(runtime))];
        Summary = $"{scenes.Count} scenes, {templates.Count} templates and {graphs.Graphs} graphs checked, {Mistakes.Count} mistakes";
    }

    /// <summary>
    /// An error that recurs in many frames of one place counts once.
    /// </summary>
    public IReadOnlyList<string> Mistakes => [.. _mistakes.Distinct()];

    /// <summary>What is still to be done.</summary>
    public IReadOnlyList<string> Notes { get; }

    public string Summary { get; }

    private void CheckScene(string name)
    {
        _place = name;
        var load = _runtime.Scenes.Load(name);
        // Stepping drives the load. A failed one ends the loop through its error, and the scene is
        // then skipped.
        while (!load.IsDone && load.Error is null)
            _runtime.Step(Clock.FixedStep);
        if (!load.IsDone)
            return;

        var scene = _runtime.Scenes.Active;
        Ask(name, check => check.InScene(scene).Concat(check.InObjects(scene.Root)));
        // Lets errors of the first frames show up, and stops if the scene begins to load another.
        for (var frame = 0; frame < FramesOfAScene && !_runtime.Scenes.IsLoading; frame++)
            _runtime.Step(Clock.FixedStep);
    }

    private void Ask(string place, Func<IContentCheck, IEnumerable<string>> question)
    {
        _place = place;
        // ToList runs a lazy check to its end within Guard, so an exception arises there, before
        // any of that check's answers is noted.
        foreach (var check in _checks)
            _runtime.Log.Guard(check, asked => question(asked).ToList().ForEach(Note));
    }

    private void NoteError(LogEntry entry)
    {
        if (entry.Kind is LogKind.Error or LogKind.Exception)
            Note(entry.Text);
    }

    private void Note(string mistake) => _mistakes.Add($"{_place}: {mistake}");
}
