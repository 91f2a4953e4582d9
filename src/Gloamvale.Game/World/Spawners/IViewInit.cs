using Gloamvale.Game.Ui.Framework.Views;

namespace Gloamvale.Game.World.Spawners;

/// <summary>Sets freshly spawned views up before anybody else gets them.</summary>
public interface IViewInit
{
    Task InitializeView(IReadOnlyList<View> views);
}
