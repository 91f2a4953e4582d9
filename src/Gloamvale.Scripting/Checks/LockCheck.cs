using Gloamvale.Game.World.Locks;

namespace Gloamvale.Scripting.Checks;

/// <summary>No two locks of a level have the same id, or opening one would save the other as open, too.</summary>
public sealed class LockCheck : IContentCheck
{
    public IEnumerable<string> InScene(Scene scene) =>
        from locks in scene.Root.GetAllInChildren<LockBase>(includeInactive: true).Where(each => each.Uid != "").GroupBy(each => each.Uid)
        where locks.Count() > 1
        select $"These locks share one uid, and so their saves: {string.Join(", ", locks.Select(each => each.Object.Name))}.";
}
