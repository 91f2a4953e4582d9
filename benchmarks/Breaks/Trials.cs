using System.Globalization;
using Gloamvale.Benchmarks.Saves;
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

/// <summary>Plays acts, and each of them again with a break wherever something is shown.</summary>
/// <param name="part">Only acts whose name contains this are broken off.</param>
internal sealed class Trials(Folders folders, Crew crew, string part)
{
    private const int BreaksPerStoryToTheEnd = 10;
    private const float SecondsRefused = 1;
    private const float SecondsOfDay = 86_400;
    private const int MostNewsOfADay = 4;

    private int _count;
    private int _faults;

    public int Count => _count;

    public int Faults => _faults;

    /// <summary>Plays the chain up to its last wanted act.</summary>
    /// <param name="from">The saves with which it begins.</param>
    public void Add(Chain chain, string from)
    {
        if (!chain.Has(IsWanted))
            return;

        var act = chain.Acts[0];
        crew.Add(canWait: false, job: () => Attempt($"{act.Name}, without a break", () =>
        {
            var reference = Reference.Play(act, from, folders);
            var places = reference.Places.Select(place => place.Name).DefaultIfEmpty("nothing");
            Console.WriteLine($"{act.Name} shows {string.Join(", ", places)}");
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
            Try(place, Way.Killed, frame, () => GoOn(reference, place, folders.CopyOf(folder)));

        // Most deeds happen in the menu or in a mini-game, where nobody can catch the player.
        Way[] ways = reference.Act is TaskAct ? [Way.Quit, Way.Menu, Way.Caught] : [Way.Quit, Way.Menu];
        foreach (var place in reference.Places)
        {
            foreach (var moment in place.Moments)
            {
                foreach (var way in ways)
                    Try(place, way, moment, () => BreakOff(reference, place, way, moment));
            }
        }

        foreach (var record in Refusal.Changed(reference.From, reference.After).Append(Refusal.Everything))
            Add($"the disk refuses {(record is Refusal.Everything ? "everything" : record)}", () => Refuse(reference, record));

        if (reference.Act is DeedAct)
        {
            foreach (var (place, frame, folder) in reference.Kills)
                Add($"{place.Name}, the lid is shut for a day", () => Sleep(reference, frame, folder));
            Add("a clock that goes back and forth", () => SetTheClock(reference));
        }

        void Try(Place place, Way way, long moment, Func<IEnumerable<string>> trial)
        {
            var second = ((moment - place.Begin) * Clock.FixedStep).ToString("F1", CultureInfo.InvariantCulture);
            Add($"{place.Name} after {second} s, {way}", trial);
        }

        void Add(string name, Func<IEnumerable<string>> trial) => crew.Add(canWait: true, job: () =>
        {
            Interlocked.Increment(ref _count);
            Attempt($"{reference.Act.Name}, {name}", trial);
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
            // A script's failure is explained by its message; anything else needs its stack trace.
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

    /// <summary>
    /// The disk refuses to write a record, and the player quits a second after the first error about it. At the next start the disk works.
    /// </summary>
    private List<string> Refuse(Reference reference, string record)
    {
        var folder = folders.CopyOf(reference.From);
        var life = new Life(folder, folders.Records);
        using (new Refusal(folder, record))
        {
            var (clock, end) = (life.Runtime.Clock, double.MaxValue);
            life.Player.Play(reference.Act.Play(life.Player).Cast<object?>().TakeWhile(_ =>
            {
                if (life.Errors.Count > 0)
                    end = Math.Min(end, clock.RealTime + SecondsRefused);
                return clock.RealTime < end;
            }));
            life.Dispose();
        }

        return GoOn(reference, place: null, folder);
    }

    /// <summary>
    /// The computer sleeps for a day in this frame. The player must then have what he would have if the game had been killed instead, and
    /// started on the next day.
    /// </summary>
    /// <param name="killed">The folder as a kill in this frame leaves it.</param>
    private List<string> Sleep(Reference reference, long frame, string killed)
    {
        var folder = folders.CopyOf(reference.From);
        using (var life = new Life(folder, folders.Records))
        {
            life.Player.Play(reference.Act.Play(life.Player).Cast<object?>().TakeWhile(_ => life.Runtime.Clock.Frame < frame));
            life.Runtime.Step(SecondsOfDay);
            reference.Act.GoOn(life);
        }

        return Difference(Start(folders.CopyOf(killed), SecondsOfDay), Start(folder, SecondsOfDay));
    }

    /// <summary>The clock is put forward by a day, back, and forward again. Each day's presents may come only once.</summary>
    private List<string> SetTheClock(Reference reference)
    {
        var folder = folders.CopyOf(reference.After);
        Start(folder, later: 0);
        var both = Start(folder, SecondsOfDay);
        Start(folder, later: 0);
        return Difference(both, Start(folder, SecondsOfDay));
    }

    /// <summary>Starts the game and waits for all presents that come by themselves.</summary>
    /// <returns>What the player has then.</returns>
    private List<string> Start(string folder, float later)
    {
        using var life = new Life(folder, folders.Records);
        life.Runtime.Step(later);
        for (var news = 0; news < MostNewsOfADay; news++)
        {
            life.Player.CloseWindows();
            life.Player.Play("wait 4");
        }

        return Belongings.Of(life.Runtime);
    }

    private static List<string> Difference(List<string> expected, List<string> found) =>
        [.. found.Except(expected).Concat(expected.Except(found).Select(line => $"in place of {line}"))];

    private List<string> GoOn(Reference reference, Place? place, string folder)
    {
        using var life = new Life(folder, folders.Records);
        return GoOn(reference, place, life);
    }

    /// <param name="place">What was shown when the act was broken off; null if its saves need not be complete.</param>
    private List<string> GoOn(Reference reference, Place? place, Life life)
    {
        List<string> faults = [.. reference.Act.GoOn(life)];
        var found = Belongings.Of(life.Runtime, reference.Act.Spent);

        // After a break the player has either nothing of what the act brings, and then can take it again, or all of it.
        // The prize of a mini-game is saved before its ribbon is shown, so that from there on it must be there.
        var isDecided = place is not null && reference.Places.Exists(each => each.Name == PlaceWatch.Ribbon && each.Begin <= place.Begin);
        if (!isDecided && found.SequenceEqual(reference.Before) && !found.SequenceEqual(reference.Belongings))
        {
            life.Player.Play(reference.Act.Play(life.Player));
            found = Belongings.Of(life.Runtime, reference.Act.Spent);
        }

        faults.AddRange(Difference(reference.Belongings, found));
        if (reference.Act is TaskAct && Count % BreaksPerStoryToTheEnd == 0)
            life.Player.Play(new Walkthrough(life.Player.Solver).ToTheEnd());
        return [.. faults, .. life.Errors];
    }
}
