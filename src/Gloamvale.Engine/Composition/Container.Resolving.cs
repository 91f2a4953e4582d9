/*
 * Turns a request for a contract into an instance. Resolve and injection meet in Satisfy, which
 * tries a binding, then a list, then a Lazy, and last the default of an optional dependency. A
 * binding goes to its owner's InstanceOf, which returns the stored instance or builds one; Create
 * and Run then call Satisfy again for what that class needs. Bindings under construction stand in
 * _building, which exposes cycles and lets errors name who asked.
 */
using System.Collections;

namespace Gloamvale.Engine.Composition;

public sealed partial class Container
{
    // Shared by a container and all below it, since one chain of needs can cross them.
    private readonly List<Binding> _building;
    /// <summary>
    /// Components that InjectTree has registered and nobody has injected yet. Compared by
    /// reference, so that two components that call themselves equal stay apart.
    /// </summary>
    private readonly HashSet<object> _uninjected = new(ReferenceEqualityComparer.Instance);

    public bool Has<T>(string? id = null) => Has(typeof(T), id);

    /// <summary>
    /// Creates nothing, and looks only for bindings under this very contract: a list that Resolve
    /// could gather doesn't count.
    /// </summary>
    public bool Has(Type contract, string? id = null) => BindingsOf(contract, id).Any();

    /// <summary>Whether the service ends with this container: it is held here and by no parent. Also answers after the end.</summary>
    public bool Owns(object? service) =>
        service is not null && _bindings.Exists(binding => binding.Instance == service) && Parent?.Owns(service) != true;

    /// <summary>Also gives all bindings of a contract when asked for an array or a list of it, and a <c>Lazy</c> of one.</summary>
    public T Resolve<T>(string? id = null) => (T)Resolve(typeof(T), id);

    /// <inheritdoc cref="Resolve{T}"/>
    public object Resolve(Type contract, string? id = null) => Satisfy(new Dependency(contract, id), null)!;

    /// <summary>
    /// Only a missing binding is excused. A contract bound twice in one container, or a constructor
    /// that throws, still raises its exception.
    /// </summary>
    public T? TryResolve<T>(string? id = null)
        where T : class => (T?)Satisfy(new Dependency(typeof(T), id, IsOptional: true), null);

    /// <summary>
    /// Leaves out services bound with an identifier.
    /// </summary>
    public List<T> ResolveAll<T>() => [.. ResolveAll(typeof(T)).Cast<T>()];

    /// <summary>Own bindings first, then the parents', each in binding order. Lazy ones are created.</summary>
    public List<object> ResolveAll(Type contract, string? id = null) =>
        BindingsOf(contract, id).ToList().ConvertAll(binding => binding.Owner.InstanceOf(binding));

    /// <summary>Builds and injects a class that need not be bound.</summary>
    public T Create<T>(params object[] arguments) => (T)Create(typeof(T), arguments);

    /// <inheritdoc cref="Create{T}"/>
    public object Create(Type type, params object[] arguments)
    {
        // A copy, since Run removes what it uses and a transient binding needs its arguments again
        // for the next instance.
        List<object> unused = [.. arguments];
        // The constructor picks first and the members share what is left. A leftover argument is
        // reported only after the instance has been built and injected.
        var instance = Run(InjectionPlan.Of(type).Constructor, type, null, unused)!;
        InjectMembers(instance, unused);
        return unused.Count == 0
            ? instance
            : throw new CompositionException($"{type.Readable()} takes no argument of type {unused[0].GetType().Readable()}.");
    }

    /// <summary>Fills and calls the members marked with <see cref="InjectAttribute"/>.</summary>
    public T Inject<T>(T target)
        where T : class
    {
        InjectMembers(target, []);
        return target;
    }

    /// <summary>Injects every component of a tree, inactive ones too. One that another asks for is injected at that moment.</summary>
    public void InjectTree(SceneObject root)
    {
        var components = root.GetAllInChildren<Component>(includeInactive: true);
        components.RemoveAll(static component => InjectionPlan.Of(component.GetType()).Members.Length == 0);
        // All are registered before the first is injected, so that one needed early can be
        // injected out of turn; the loop then finds it gone from the set and passes over it.
        _uninjected.UnionWith(components);
        foreach (var component in components)
            InjectIfWaiting(component);
    }

    /// <summary>What injecting this type would miss, found without creating anything.</summary>
    public IEnumerable<Dependency> MissingDependencies(Type type, bool withConstructor = false) => InjectionPlan.Of(type).Members
        .Concat(withConstructor ? [InjectionPlan.Of(type).Constructor] : [])
        .SelectMany(member => member.Dependencies)
        .Where(dependency => !dependency.IsOptional && ElementOf(dependency.Contract) is null
            && !Has(LazyValueOf(dependency.Contract) ?? dependency.Contract, dependency.Id));

    /// <summary>The same for each service of this container that is still to be built.</summary>
    public IEnumerable<(Type Service, Dependency Dependency)> MissingDependenciesOfServices() =>
        from binding in _bindings
        where binding is { Instance: null, Function: null }
        from dependency in MissingDependencies(binding.Type, withConstructor: true)
        where !binding.Arguments.Any(dependency.Contract.IsInstanceOfType)
        select (binding.Type, dependency);

    /// <summary>
    /// Gives the element type for arrays and for generic types that a List can stand in for:
    /// IEnumerable&lt;int&gt; gives int, Lazy&lt;int&gt; gives null.
    /// </summary>
    private static Type? ElementOf(Type contract)
    {
        if (contract.IsArray)
            return contract.GetElementType();

        return contract.GenericTypeArguments is [var element] && contract.IsAssignableFrom(typeof(List<>).MakeGenericType(element))
            ? element
            : null;
    }

    private static Type? LazyValueOf(Type contract) =>
        contract.IsGenericType && contract.GetGenericTypeDefinition() == typeof(Lazy<>) ? contract.GenericTypeArguments[0] : null;

    /// <summary>
    /// Walks from this container up to the root, and only as far as the caller reads. A null
    /// identifier matches only bindings without one.
    /// </summary>
    private IEnumerable<Binding> BindingsOf(Type contract, string? id)
    {
        for (var level = this; level is not null; level = level.Parent)
        {
            foreach (var binding in level._byContract.GetValueOrDefault(contract) ?? [])
            {
                if (binding.Id == id)
                    yield return binding;
            }
        }
    }

    private void InjectMembers(object target, List<object> arguments)
    {
        (target as Component)?.IsInjected = true;
        foreach (var member in InjectionPlan.Of(target.GetType()).Members)
            Run(member, target.GetType(), target, arguments);
    }

    /// <summary>
    /// Given arguments go before bindings, and each is used once: with 5 and 7 given, two int
    /// parameters get 5 and then 7.
    /// </summary>
    private object? Run(InjectionPlan.Step step, Type asker, object? target, List<object> arguments)
    {
        var values = new object?[step.Dependencies.Length];
        for (var i = 0; i < values.Length; i++)
        {
            var given = arguments.FindIndex(step.Dependencies[i].Contract.IsInstanceOfType);
            values[i] = given < 0 ? Satisfy(step.Dependencies[i], asker) : arguments[given];
            if (given >= 0)
                arguments.RemoveAt(given);
        }

        return step.Run(target, values);
    }

    private object? Satisfy(Dependency dependency, Type? asker)
    {
        // Two are enough to tell the cases apart. One here and one in the parent: the nearer wins.
        // Two in the same container, be it this one or a parent: an error.
        var found = BindingsOf(dependency.Contract, dependency.Id).Take(2).ToList();
        if (found is [var first, var second] && first.Owner == second.Owner)
        {
            var both = $"{first.Type.Readable()} and {second.Type.Readable()}";
            throw new CompositionException($"{Describe(dependency, asker)} is bound twice: {both}.");
        }

        // Built by its owner, so that its own needs are looked up from there: a parent's service
        // never picks up a child's bindings.
        if (found is [var nearest, ..])
            return nearest.Owner.InstanceOf(nearest);
        // Reached only if the list type itself is not bound. With no services it gives an empty
        // list, not an error.
        if (ElementOf(dependency.Contract) is { } element)
            return ListOf(dependency, element);
        if (LazyValueOf(dependency.Contract) is { } value)
            return LazyOf(dependency with { Contract = value }, asker);

        return dependency.IsOptional ? dependency.Default : throw new CompositionException($"{Describe(dependency, asker)} is not bound.");
    }

    private object ListOf(Dependency dependency, Type element)
    {
        var services = ResolveAll(element, dependency.Id);
        // The services come as a list of objects, so they are copied into an array of the real
        // element type first.
        var array = Array.CreateInstance(element, services.Count);
        ((ICollection)services).CopyTo(array, 0);
        return dependency.Contract.IsArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(element), [array])!;
    }

    private object LazyOf(Dependency dependency, Type? asker)
    {
        var maker = (ILazyMaker)Activator.CreateInstance(typeof(LazyMaker<>).MakeGenericType(dependency.Contract))!;
        // Nothing is looked up until the value is read, so a missing binding shows only then. Two
        // services can need each other this way, if the value is read after construction.
        return maker.Make(() => Satisfy(dependency, asker));
    }

    private string Describe(Dependency dependency, Type? asker)
    {
        // The asker is often also the last binding under construction, hence Distinct. If A is
        // building B, the text reads "A > B".
        var askers = _building.Select(binding => binding.Type).Append(asker).OfType<Type>().Distinct().Select(TypeNames.Readable).ToList();
        return askers.Count == 0 ? $"{dependency}" : $"{dependency}, which {string.Join(" > ", askers)} asks for,";
    }

    private object InstanceOf(Binding binding)
    {
        if (binding.Instance is null)
            RaiseFirstResolving();
        // Read again, because a handler of the event may have created the service in the meantime.
        if (binding.Instance is { } known)
        {
            // A bound component may still be waiting for its turn in InjectTree.
            InjectIfWaiting(known);
            return known;
        }

        if (_building.Contains(binding))
        {
            // Drops what merely led to the cycle: with X, A and B under construction, a request
            // for A reads "A > B > A".
            var chain = _building.SkipWhile(link => link != binding).Append(binding).Select(link => link.Type.Readable());
            throw new CompositionException($"These need each other: {string.Join(" > ", chain)}.");
        }

        _building.Add(binding);
        try
        {
            // Create also injects the members, all before Instance is set, so a cycle through
            // members is caught as well.
            var made = binding.Function?.Invoke(this) ?? Create(binding.Type, binding.Arguments);
            InjectIfWaiting(made);
            if (binding.IsTransient)
                return made;

            // A function may hand out what somebody else owns.
            if (binding.Function is null)
                DisposeAtEnd(made);
            return binding.Instance = made;
        }
        finally
        {
            // Nested builds have removed their own entries by now, so the last one is this
            // binding, also after an exception.
            _building.RemoveAt(_building.Count - 1);
        }
    }

    private void InjectIfWaiting(object target)
    {
        // Removed before injecting, so that a component reached again during its own injection
        // isn't injected twice.
        if (_uninjected.Remove(target))
            _log.Guard(target, waiting => Inject(waiting));
    }

    /// <summary>
    /// Lets LazyOf call a maker whose type argument is known only at run time.
    /// </summary>
    private interface ILazyMaker
    {
        object Make(Func<object?> resolve);
    }

    private sealed class LazyMaker<T> : ILazyMaker
    {
        /// <summary>
        /// This mode doesn't keep an exception: after a failed read, the next one tries again.
        /// </summary>
        public object Make(Func<object?> resolve) => new Lazy<T>(() => (T)resolve()!, LazyThreadSafetyMode.PublicationOnly);
    }
}
