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
        references.OnPickUpItem += Collect;
        references.OnFindLeftBehind += PutBack;
    }

    /// <summary>A uid that tells in every level where the unit came from.</summary>
    public string NewUid(string group)
    {
        var uid = $"{Mark} {group} {Guid.NewGuid()}";
        _lying.Add(uid);
        return uid;
    }

    private static string? GroupOf(BackpackItem view) => view.Uid.Split(' ') is [Mark, var group, _] ? group : null;

    private void Collect(BackpackItem view)
    {
        if (GroupOf(view) is { } group && _lying.Remove(view.Uid))
            _collected.Collect(group, view.ItemType);
    }

    private void PutBack(BackpackItem view)
    {
        if (GroupOf(view) is not { } group || !_lying.Add(view.Uid))
            return;

        _collected.Collect(group, view.ItemType, -1);
        view.Pushed += _ =>
        {
            if (!view.Object.IsActive)
                Collect(view);
        };
    }
}
