using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Tests.Game.Core;

/// <summary>Lets views be spawned in a scene that has no player.</summary>
internal sealed class NoViewSetUp : IViewInit
{
    public Task InitializeView(IReadOnlyList<View> views) => Task.CompletedTask;
}
