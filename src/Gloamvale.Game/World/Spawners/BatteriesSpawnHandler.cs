/*
 * Places a level's batteries once the inventory is ready, as a process that its constructor adds
 * to the chain. Process first fills the level's important points, then the important points of the
 * rooms, and spreads what remains over other points through ChoosePlace. CreateBattery lays out
 * each one, saves its position and counts it for its room in _placed. ChoosePlace reads both
 * records again for each battery, so every placement narrows the next choice.
 */
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Processes;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.Inventory.Items;
using Gloamvale.Game.Inventory.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Saves hold these uids.</summary>
public static class BatteriesSpawnConfig
{
    /// <summary>
    /// Both limits bind only the random choice. Important points and a battery's former place are
    /// used regardless, but they do count towards the limits.
    /// </summary>
    public const int MAXBatteriesOnFloor = 3;
    public const int MAXBatteriesInRoom = 2;

    public static readonly IReadOnlyList<string> Uids =
    [
        "5a5479270cbe64d55901628510f08178", "5bb67c183070641ccae834bfca60c1d5", "b635240585bae47a88909917f6227ee2",
        "f7716d8895c9843b19731f45307bfe63", "5f87a61c70b6a4e74a35124cc15301a5", "3d54ae5f6424549efa2ec47d268dc8bb",
        "f8dcf8f652e6a4a7fa4d610a2660dc9c",
    ];

    public static readonly IReadOnlyList<string> ImpotantUids =
        ["a74958f6-ba13-4372-ab53-3a4fbe4be74d", "bdb2df49-e3b3-4baf-b8e5-78b513857217", "60449dcd-ccea-4267-b3de-4a6d78d45b23"];
}

public sealed record BatteriesSpawnData(IReadOnlyList<BatteriesSpawnData.Floor> Floors, IReadOnlyList<Vector3> ImportantSpawnPoints)
{
    public sealed record Floor(IReadOnlyList<Room> Rooms);

    /// <param name="ImportantSpawnPoints">Filled first, in order.</param>
    public sealed record Room(IReadOnlyList<Vector3> ImportantSpawnPoints, IReadOnlyList<Vector3> OtherSpawnPoints);
}

/// <summary>The step of a level's start that lays out the batteries that are neither owned nor used up.</summary>
public sealed class BatteriesSpawnHandler : IProcess
{
    private const ItemType Kind = ItemType.StickyBullet;

    private readonly BatteriesSpawnData _data;
    /// <summary>
    /// A room without an entry has no batteries yet and is read as 0.
    /// </summary>
    private readonly Dictionary<BatteriesSpawnData.Room, int> _placed = [];
    [Inject] private readonly ItemsReferencesMediator _references = null!;
    [Inject] private readonly BatteriesSpawnHolder _saves = null!;
    [Inject] private readonly ItemsHolder _items = null!;
    [Inject] private readonly IItemFactory _factory = null!;
    [Inject] private readonly IInventoryProvider _inventory = null!;
    [Inject] private readonly Scene _scene = null!;

    public BatteriesSpawnHandler(BatteriesSpawnData data, ProcessController chain)
    {
        _data = data;
        chain.AddProcess(this);
    }

    public int ProcessPriority => 0;

    private IEnumerable<BatteriesSpawnData.Room> Rooms => _data.Floors.SelectMany(floor => floor.Rooms);

    public Task PreProcess() => Task.CompletedTask;

    public async Task Process()
    {
        await _scene.Runtime.Scheduler.Until(() => _inventory.IsInit, _scene.Token);
        // Zip ends with the shorter side: with three uids left and two points, the third uid is
        // not placed. If the first uid is used up, the second moves to the first point.
        foreach (var (uid, point) in BatteriesSpawnConfig.ImpotantUids.Where(IsAvailable).Zip(_data.ImportantSpawnPoints).ToList())
            await CreateBattery(uid, point);

        Queue<string> uids = new(BatteriesSpawnConfig.Uids.Where(IsAvailable));
        // With no listed uid left, and no battery owned or lying in the scene, one with a new uid
        // is still laid out.
        if (uids.Count == 0 && !_items.IsInInventory(Kind) && _references.FindReferenceInScene(Kind) is null)
            uids.Enqueue(Guid.NewGuid().ToString());
        // Take gets its number once, before the first Dequeue. Seven uids and five points leave
        // two uids for the loop below; four uids fill only the first four points.
        foreach (var (room, point) in Rooms.SelectMany(room => room.ImportantSpawnPoints.Select(point => (room, point))).Take(uids.Count))
            await CreateBattery(uids.Dequeue(), point, room);

        foreach (var uid in uids)
        {
            if (ChoosePlace(uid) is var (room, point))
                await CreateBattery(uid, point, room);
            else
                _scene.Runtime.Log.Warning($"There is no room for the battery {uid}.");
        }
    }

    public bool IsAvailable(string uid) => !_saves.IsDestroyed(uid) && !_items.IsInInventory(Kind, uid);

    private (BatteriesSpawnData.Room Room, Vector3 Point)? ChoosePlace(string uid)
    {
        // The saved position must equal one of a room's other points exactly; if it does not, the
        // battery gets a new place.
        if (_saves.Find(uid)?.position is { } saved && Rooms.FirstOrDefault(room => room.OtherSpawnPoints.Contains(saved)) is { } former)
            return (former, saved);

        // Includes the places of batteries that are used up or owned, so none of these is given to
        // a different battery.
        var taken = _saves.GetData().Select(status => status.position).ToHashSet();
        // A floor whose rooms hold 2 and 0 has 2 of 3 and stays in, but only its second room is
        // offered. One more battery there closes the floor.
        var floors = _data.Floors
            .Where(floor => floor.Rooms.Sum(_placed.GetValueOrDefault) < BatteriesSpawnConfig.MAXBatteriesOnFloor)
            .Select(floor => floor.Rooms.Where(HasRoom).ToList())
            .Where(rooms => rooms.Count > 0)
            .ToList();
        if (floors.Count == 0)
            return null;

        var chosen = _scene.Runtime.Random.Pick(_scene.Runtime.Random.Pick(floors));
        // First finds a point because HasRoom has checked the same set.
        return (chosen, chosen.OtherSpawnPoints.Except(taken).First());

        bool HasRoom(BatteriesSpawnData.Room room) =>
            _placed.GetValueOrDefault(room) < BatteriesSpawnConfig.MAXBatteriesInRoom && room.OtherSpawnPoints.Except(taken).Any();
    }

    private async Task CreateBattery(string uid, Vector3 point, BatteriesSpawnData.Room? room = null)
    {
        // An item outlives the level in which it lay, and a second one of its uid would be a second battery.
        if (_items.GetItemByUid(uid, Kind) is not { } item)
            (item = _factory.Create(Kind)).AddUid(uid);
        await _references.LayOut(item, point);
        // Saved only after the lay-out, so a battery that failed to appear leaves no new position
        // behind.
        _saves.Add(uid, point);
        if (room is not null)
            _placed[room] = _placed.GetValueOrDefault(room) + 1;
        await _scene.YieldIfLate();
    }
}
