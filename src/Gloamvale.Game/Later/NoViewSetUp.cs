using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Stands in for the set-up of spawned items.</summary>
public sealed class NoViewSetUp : IViewInit
{
    public Task InitializeView(IReadOnlyList<View> views) => Task.CompletedTask;
}
