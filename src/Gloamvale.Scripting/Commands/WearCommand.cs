/*
 * Sets a bundle on the town's slots that fit the line, then waits until the spawn handler reports
 * the town as dressed. None means no restriction: "wear Gingerbread Agata" changes all slots of
 * that quarter, and a category after it narrows this to the slots of that category.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins.City;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>wear BUNDLE [QUARTER [CATEGORY]]</c>: the town, a quarter or one part of it is dressed when the next line begins.</summary>
public sealed class WearCommand : IScriptCommand
{
    public string Name => "wear";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var bundle = line.OneOf<BundleId>();
        var quarter = line.HasMore ? line.OneOf<QuarterId>() : QuarterId.None;
        return Wear(bundle, quarter, line.HasMore ? line.OneOf<CategoryId>() : CategoryId.None, runtime);
    }

    private static IEnumerable Wear(BundleId bundle, QuarterId quarter, CategoryId category, Runtime runtime)
    {
        var (town, handler) = (runtime.Need<CitySkinDataHolder>(), runtime.Need<CitySkinSpawnHandler>());
        // The loop runs over a copy, so that Set may change the slots meanwhile.
        foreach (var slot in town.Data.Slots.ToList())
        {
            if ((quarter == QuarterId.None || quarter == slot.Quarter) && (category == CategoryId.None || category == slot.Category))
                town.Data.Set(slot.Quarter, slot.Category, bundle);
        }

        foreach (var frame in runtime.FramesUntil(new(() => handler.IsDressed, () => "the town is still changing"), seconds: 20))
            yield return frame;
    }
}
