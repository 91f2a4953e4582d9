/*
 * Works out by reflection what must be supplied to build an object of a type and to fill its
 * marked members. Of hands out a cached plan per type, whose constructor gathers the marked
 * members and turns each into a Step: the dependencies to resolve, and a delegate that uses their
 * values. Run takes those values in the order of the step's Dependencies. The type's own
 * constructor is looked up on first use, so a type that can't be built can still have its members
 * injected.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Composition;

/// <summary>One thing that a type asks of the container.</summary>
public readonly record struct Dependency(Type Contract, string? Id = null, bool IsOptional = false, object? Default = null)
{
    public override string ToString() => Id is null ? Contract.Readable() : $"{Contract.Readable()} \"{Id}\"";
}

/// <summary>What reflection says about building and injecting one type; worked out once.</summary>
internal sealed class InjectionPlan
{
    /// <summary>
    /// Reflection leaves a base class's private members out of a derived type's, so MarkedMembers
    /// asks each class in the chain for its own alone.
    /// </summary>
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// A plan refers back to its type. In an ordinary dictionary that would keep a collectible
    /// assembly loaded; here the entry goes when its key does.
    /// </summary>
    private static readonly ConditionalWeakTable<Type, InjectionPlan> Plans = [];
    private static readonly ConditionalWeakTable<Assembly, HashSet<int>> Owners = [];

    private readonly Type _type;

    private InjectionPlan(Type type)
    {
        _type = type;
        Members = [.. MarkedMembers(type).Select(StepFor)];
        IsNeeded = Members.SelectMany(member => member.Dependencies).Any(dependency => !dependency.IsOptional);
    }

    /// <summary>Base classes first; in each class fields, then properties, then methods.</summary>
    public Step[] Members { get; }

    /// <summary>Whether a marked member asks for something that it can't do without.</summary>
    public bool IsNeeded { get; }

    /// <summary>The public constructor with the most parameters.</summary>
    public Step Constructor => field ??= FindConstructor();

    public static InjectionPlan Of(Type type) => Plans.GetValue(type, static type => new InjectionPlan(type));

    private static IEnumerable<MemberInfo> MarkedMembers(Type? type)
    {
        if (type is null || type == typeof(object))
            return [];

        var inherited = MarkedMembers(type.BaseType).ToList();
        if (!DeclaresMarks(type))
            return inherited;

        MemberInfo[] own = [.. type.GetFields(Declared), .. type.GetProperties(Declared), .. type.GetMethods(Declared)];
        // The mark is read without inheritance, so an override that doesn't repeat it adds no
        // member of its own.
        return inherited.Concat(own.Where(member => member.IsDefined(typeof(InjectAttribute), inherit: false) && !IsCalledAlready(member)));

        // Calling the marked base method already reaches its override.
        bool IsCalledAlready(MemberInfo member) => member is MethodInfo method
            && inherited.OfType<MethodInfo>().Any(known => known.GetBaseDefinition() == method.GetBaseDefinition());
    }

    // Most types have none, and asking for all their members takes long.
    private static bool DeclaresMarks(Type type) => type.Assembly.IsDynamic
        || Owners.GetValue(type.Assembly, static assembly => AttributedMembers.OwnersOf<InjectAttribute>(assembly))
            .Contains(type.MetadataToken);

    private static Step StepFor(MemberInfo member) => member switch
    {
        FieldInfo field => Setter(member, field.FieldType, field.SetValue),
        PropertyInfo property => Setter(member, property.PropertyType, property.SetValue),
        _ => Call((MethodInfo)member),
    };

    private static Step Setter(MemberInfo member, Type contract, Action<object?, object?> set)
    {
        var mark = member.GetCustomAttribute<InjectAttribute>()!;
        return new Step([new Dependency(contract, mark.Id, mark.Optional)], (target, values) =>
        {
            set(target, values[0]);
            return null;
        });
    }

    /// <summary>
    /// Without the flag, whatever the method throws would arrive wrapped in a
    /// TargetInvocationException.
    /// </summary>
    private static Step Call(MethodInfo method) =>
        new(DependenciesOf(method), (target, values) => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null));

    private static Dependency[] DependenciesOf(MethodBase method) => Array.ConvertAll(method.GetParameters(), parameter =>
    {
        var mark = parameter.GetCustomAttribute<InjectAttribute>();
        // A default value makes a parameter optional even without a mark: "int count = 3" gives an
        // optional dependency with Default 3. One that is optional by its mark alone has a null
        // Default.
        var isOptional = parameter.HasDefaultValue || mark is { Optional: true };
        return new Dependency(parameter.ParameterType, mark?.Id, isOptional, parameter.HasDefaultValue ? parameter.DefaultValue : null);
    });

    private Step FindConstructor()
    {
        // MaxBy gives null when there is no public constructor, and the first one found when
        // several have equally many parameters.
        var constructor = _type.GetConstructors().MaxBy(candidate => candidate.GetParameters().Length);
        if (constructor is null || _type.IsAbstract)
            throw new CompositionException($"{_type.Readable()} can't be built: it is abstract or has no public constructor.");

        return new Step(DependenciesOf(constructor), (_, values) =>
            constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, values, null));
    }

    public sealed record Step(Dependency[] Dependencies, Func<object?, object?[], object?> Run);
}
