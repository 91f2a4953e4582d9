/*
 * Numbers the replicated fields and the marked methods of a component type, and messages carry
 * these numbers instead of names. `NetComponent.Prepare` gets its values from `ValuesOf`. A sender
 * turns a method into its number with `IndexOf`, and the receiver finds the call under that number
 * in `Calls`. `ToString` spells out the same order, from which `NetProtocol` makes its hash.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Network;

/// <summary>What reflection says about the replicated fields and calls of one component type; worked out once.</summary>
internal sealed class NetPlan
{
    /// <summary>
    /// Each level gives only its own members, since the constructor walks up the base classes
    /// itself. Inherited members would otherwise be counted twice.
    /// </summary>
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConditionalWeakTable<Type, NetPlan> Plans = [];

    private readonly FieldInfo[] _values;
    private readonly Dictionary<MethodInfo, byte> _calls = [];

    private NetPlan(Type type)
    {
        // Base classes first, each in declared order, so that both sides count alike.
        List<Type> line = [];
        // For a `Door` derived from `Gate` with one value each, the value of `Gate` gets 0 and
        // that of `Door` 1. The type must derive from `NetComponent`, where the walk ends.
        for (var level = type; level != typeof(NetComponent); level = level!.BaseType)
            line.Insert(0, level!);
        _values = [.. line.SelectMany(level => level.GetFields(Declared).OrderBy(field => field.MetadataToken))
            .Where(field => field.FieldType.IsAssignableTo(typeof(ReplicatedValue)))];
        var methods = line.SelectMany(level => level.GetMethods(Declared).OrderBy(method => method.MetadataToken))
            .Where(method => method.IsDefined(typeof(HostCallAttribute)) || method.IsDefined(typeof(ClientCallAttribute)));
        Calls = [.. methods.Select(NetCall.Of)];
        // Numbers the same sequence that filled `Calls`, so a method's number is also its place
        // there.
        foreach (var (index, method) in methods.Index())
            _calls.Add(method, (byte)index);
    }

    public NetCall[] Calls { get; }

    public static NetPlan Of(Type type) => Plans.GetValue(type, static type => new NetPlan(type));

    /// <summary>
    /// Reads the fields when the object is prepared. They must be filled by then, and a value put
    /// into a field later isn't the one that travels.
    /// </summary>
    public ReplicatedValue[] ValuesOf(NetComponent component) => Array.ConvertAll(_values, field =>
        (ReplicatedValue?)field.GetValue(component) ?? throw new InvalidOperationException($"{component} has no value in {field.Name}."));

    /// <summary>
    /// Only the marked method itself is found. A lambda that calls it is another method, and
    /// throws.
    /// </summary>
    public byte IndexOf(MethodInfo method) => _calls.TryGetValue(method, out var index)
        ? index
        : throw new InvalidOperationException(
            $"{method.Name} is neither a {nameof(HostCallAttribute)} nor a {nameof(ClientCallAttribute)}.");

    /// <summary>All that travels, in its order.</summary>
    public override string ToString()
    {
        var values = _values.Select(field => $"{field.Name} {NetProtocol.TextOf(field.FieldType)}");
        return string.Join(", ", values.Concat(Calls.Select(call => $"{call}")));
    }
}
