using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>house ID</c>: the neighbour's house has that look from the next load of the town on.</summary>
public sealed class HouseCommand : IScriptCommand
{
    public string Name => "house";

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        var (id, houses) = (line.Word(), runtime.Need<HouseSkinSavesHolder>());
        if (runtime.Need<HouseSkinSettingsAsset>().HouseSkinDatas.All(house => house.id != id))
            throw new ScriptException($"there is no house \"{id}\"");

        houses.UnlockSkin(id, null);
        houses.SetEquippedSkin(id);
        return Array.Empty<object>();
    }
}
