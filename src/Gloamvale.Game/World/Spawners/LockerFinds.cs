using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>
/// Counts what comes out of the lockers. What the player leaves lying, in whichever level, is there to be found again, unless it bursts.
/// </summary>
public sealed class LockerFinds
{
    private const string Mark = "locker";

    private readonly ConfiguredItemSpawnerDataHolder _collected;
    private readonly HashSet<string> _lying = [];

    public LockerFinds(ItemsReferencesMediator references, ConfiguredItemSpawnerDataHolder collected)
    {
        _collected = collected;

        // Only when it is really taken: a full backpack refuses it.
        references.OnPickUpItem += view => Collect(view.Uid, view.ItemType);
        references.OnFindLeftBehind += PutBack;
    }

    /// <summary>A uid that tells in every level where the unit came from.</summary>
    public string NewUid(string group)
    {
        var uid = $"{Mark} {group} {Guid.NewGuid()}";
        _lying.Add(uid);
        return uid;
    }

    /// <summary>The player has it for good. What comes from no locker, or was counted before, changes nothing.</summary>
    public void Collect(string uid, ItemType type)
    {
        if (GroupOf(uid) is { } group && _lying.Remove(uid))
            _collected.Collect(group, type);
    }

    private static string? GroupOf(string uid) => uid.Split(' ') is [Mark, var group, _] ? group : null;

    private void PutBack(BackpackItem view)
    {
        if (GroupOf(view.Uid) is not { } group || !_lying.Add(view.Uid))
            return;

        _collected.Collect(group, view.ItemType, -1);
        view.Pushed += _ =>
        {
            if (!view.Object.IsActive)
                Collect(view.Uid, view.ItemType);
        };
    }
}
