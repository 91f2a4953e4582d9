using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every saved record, with all that it may hold, can be stored without loss.</summary>
public sealed class RecordCheck : IContentCheck
{
    private readonly HashSet<Type> _records = [];

    public IEnumerable<string> InScene(Scene scene)
    {
        _records.UnionWith(scene.Container.ServiceTypes.Concat(scene.Runtime.Project.ServiceTypes).Select(HeldRecord.Of).OfType<Type>());
        return [];
    }

    public IEnumerable<string> InGame(Runtime runtime) => _records.Select(Json.WhyNotStorable).OfType<string>();
}
