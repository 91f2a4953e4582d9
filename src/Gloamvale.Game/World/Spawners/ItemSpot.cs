using Gloamvale.Engine.Storage;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Inventory.Views;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Here a thing for the pockets lies from the start. It belongs to none of the scene's spawn groups.</summary>
public sealed class ItemSpot(ItemType kind, string? uid = null) : Component
{
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly BackpackItemUtils _setUp = null!;

    protected override void OnStart() => LayOut().Forget(Log);

    private async Task LayOut()
    {
        var data = Json.Write(new BackpackItemAdditionalData { uid = uid });
        var view = await _pool.PopAsync<BackpackItem>(kind.ToString(), Object.Position, Object.Rotation, additionalData: data);
        view!.WorldItem.StandOn(Object.Position);
        await _setUp.InitializeBackpackItem(view);
    }
}
