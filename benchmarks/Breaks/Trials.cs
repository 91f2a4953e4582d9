using System.Globalization;
using Gloamvale.Engine.Play;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Benchmarks.Breaks;

internal enum Way
{
    Killed,
    Quit,
    Menu,
    Caught,
}

/// <summary>Plays acts, and each of them again with a break at each of its places.</summary>
/// <param name="part">Only acts whose name has this in it are broken off.</param>
internal sealed class Trials(Folders folders, Crew crew, string part)
{
    private const int BreaksPerStoryToTheEnd = 10;

    private int _count;
    private int _faults;

    public int Count => _count;

    public int Faults => _faults;

    /// <summary>Plays it as far as a wanted act.</summary>
    /// <param name="from">The saves with which it begins.</param>
    public void Add(Chain chain, string from)
    {
        if (!chain.Has(IsWanted))
            return;

        var act = chain.Acts[0];
        crew.Add(canWait: false, job: () => Attempt($"{act.Name}, without a break", () =>
        {
            var reference = Reference.Play(act, from, folders);
            Console.WriteLine($"{act.Name} shows {string.Join(", ", reference.Places.Select(place => place.Name).DefaultIfEmpty("nothing"))}");
            foreach (var next in chain.AfterFirst())
                Add(next, reference.After);
            if (IsWanted(act))
                AddBreaks(reference);
            return reference.Errors;
        }));
    }

    private bool IsWanted(Act act) => act.Name.Contains(part, StringComparison.OrdinalIgnoreCase);

    private void AddBreaks(Reference reference)
    {
        foreach (var (place, frame, folder) in reference.Kills)
            Try(place, Way.Killed, frame, () => GoOn(reference, place, folder));

        // Nobody comes for him in the menu, nor during a mini-game.
        Way[] ways = reference.Act is TaskAct ? [Way.Quit, Way.Menu, Way.Caught] : [Way.Quit, Way.Menu];
        foreach (var place in reference.Places)
        {
            foreach (var moment in place.Moments)
            {
                foreach (var way in ways)
                    Try(place, way, moment, () => BreakOff(reference, place, way, moment));
            }
        }

        void Try(Place place, Way way, long moment, Func<IEnumerable<string>> trial) => crew.Add(canWait: true, job: () =>
        {
            Interlocked.Increment(ref _count);
            var second = ((moment - place.Begin) * Clock.FixedStep).ToString("F1", CultureInfo.InvariantCulture);
            Attempt($"{reference.Act.Name}, {place.Name} after {second} s, {way}", trial);
        });
    }

    private void Attempt(string name, Func<IEnumerable<string>> trial)
    {
        List<string> faults;
        try
        {
            faults = [.. trial()];
        }
        catch (Exception failure)
        {
            // Only a move that failed speaks for itself.
            faults = [failure is ScriptException ? failure.Message : $"{failure}"];
        }

        Interlocked.Add(ref _faults, faults.Count);
        if (faults.Count > 0)
            Console.WriteLine($"{name}:{string.Concat(faults.Select(fault => $"\n    {fault}"))}");
    }

    private IEnumerable<string> BreakOff(Reference reference, Place place, Way way, long moment)
    {
        var folder = folders.CopyOf(reference.From);
        using (var life = new Life(folder, folders.Records))
        {
            var (runtime, watch) = (life.Runtime, new PlaceWatch(life.Runtime, reference.Act is DeedAct));
            life.Player.Play(reference.Act.Play(life.Player).Cast<object?>().TakeWhile(_ => runtime.Clock.Frame < moment));
            watch.Look();
            if (!watch.Shown.Contains(place.Name))
                return ["It doesn't come again in the same way"];

            if (way == Way.Quit)
                runtime.Quit();
            else if (way == Way.Menu)
                life.GoToMenu();
            else if (!life.TryLoseACatch())
                return [];
            if (way != Way.Quit && reference.Act is TaskAct)
                return GoOn(reference, place, life);
        }

        return GoOn(reference, place, folder);
    }

    private List<string> GoOn(Reference reference, Place place, string folder)
    {
        using var life = new Life(folder, folders.Records);
        return GoOn(reference, place, life);
    }

    private List<string> GoOn(Reference reference, Place place, Life life)
    {
        List<string> faults = [.. reference.Act.GoOn(life)];
        var found = Belongings.Of(life.Runtime, reference.Act.Spent);

        // What he can take again must not be half taken. A win can't be: what it brings is his from the first frame of the ribbon.
        var isDecided = reference.Places.Exists(each => each.Name == PlaceWatch.Ribbon && each.Begin <= place.Begin);
        if (!isDecided && found.SequenceEqual(reference.Before))
        {
            life.Player.Play(reference.Act.Play(life.Player));
            found = Belongings.Of(life.Runtime, reference.Act.Spent);
        }

        faults.AddRange(found.Except(reference.Belongings).Concat(reference.Belongings.Except(found).Select(line => $"in place of {line}")));
        if (reference.Act is TaskAct && Count % BreaksPerStoryToTheEnd == 0)
            life.Player.Play(new Walkthrough(life.Player.Solver).ToTheEnd());
        return [.. faults, .. life.Errors];
    }
}
