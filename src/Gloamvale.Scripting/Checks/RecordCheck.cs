using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Scripting.Checks;

/// <summary>Every saved record, with all that it may hold, can be stored without loss.</summary>
public sealed class RecordCheck : IContentCheck
{
    private readonly HashSet<Type> _records = [];

    public IEnumerable<string> InScene(Scene scene)
    {
        _records.UnionWith(scene.Container.ServiceTypes.Concat(scene.Runtime.Project.ServiceTypes).Select(RecordOf).OfType<Type>());
        return [];
    }

    public IEnumerable<string> InGame(Runtime runtime) => _records.Select(Json.WhyNotStorable).OfType<string>();

    private static Type? RecordOf(Type? holder)
    {
        var shape = holder is { IsGenericType: true } ? holder.GetGenericTypeDefinition() : null;
        return shape == typeof(DataHolder<>) || shape == typeof(MultiStorageDataHolder<>) ? holder!.GenericTypeArguments[0]
            : holder is null ? null
            : RecordOf(holder.BaseType);
    }
}
