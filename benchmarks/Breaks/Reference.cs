using Gloamvale.Benchmarks.Saves;
using Gloamvale.Game.Data.Files;

namespace Gloamvale.Benchmarks.Breaks;

/// <summary>An act that was played without a break: what it brought, and what it showed, where a break can interrupt it.</summary>
/// <param name="From">The saves with which it began.</param>
/// <param name="After">The saves that it left.</param>
/// <param name="Kills">
/// A copy of the folder for each change to it while something was shown. Between two changes, a kill always leaves the same.
/// </param>
internal sealed record Reference(
    Act Act, string From, string After, List<Place> Places,
    List<(Place Place, long Frame, string Folder)> Kills, List<string> Before, List<string> Belongings,
    IReadOnlyList<string> Errors)
{
    public static Reference Play(Act act, string from, Folders folders)
    {
        var after = folders.CopyOf(from);
        using var life = new Life(after, folders.Records);
        var (watch, before) = (new PlaceWatch(life.Runtime, act is DeedAct), Breaks.Belongings.Of(life.Runtime, act.Spent));
        List<(long Frame, string Folder)> copies = [];
        var (saves, lastSave) = (Path.Combine(after, LocalDataProvider.PathFolder), default(DateTime));
        life.Player.Play(act.Play(life.Player).Cast<object?>().Select(frame =>
        {
            watch.Look();
            if (watch.Shown.Any() && Directory.GetLastWriteTimeUtc(saves) is var save && save != lastSave)
            {
                lastSave = save;
                copies.Add((life.Runtime.Clock.Frame, folders.CopyOf(after)));
            }

            return frame;
        }));

        List<Place> places = [.. watch.Places];
        var kills = copies.SelectMany(copy =>
            places.Where(place => place.Begin <= copy.Frame && copy.Frame <= place.End)
                .Take(1).Select(place => (place, copy.Frame, copy.Folder)));
        return new(
            act, from, after, places, [.. kills], before, Breaks.Belongings.Of(life.Runtime, act.Spent), life.Errors);
    }
}
