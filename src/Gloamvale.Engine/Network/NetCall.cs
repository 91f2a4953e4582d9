/*
 * Turns a marked method into an object that reads the method's arguments from a message and then
 * calls it. `Of` chooses the class by the number of parameters and closes it over the declaring
 * type and the parameter types. Each closed class binds a typed delegate when it is made, so that
 * `Run` needs no reflection. `Run` reads the arguments first and calls the method only if the
 * message was sound and fully read.
 */
using System.Reflection;

namespace Gloamvale.Engine.Network;

/// <summary>One method that can be called on another computer.</summary>
internal abstract class NetCall(MethodInfo method)
{
    /// <summary>
    /// The place in the array is the number of parameters, from none to three. A method with more
    /// finds no entry, and `Of` throws.
    /// </summary>
    private static readonly Type[] Kinds = [typeof(NetCall<>), typeof(NetCall<,>), typeof(NetCall<,,>), typeof(NetCall<,,,>)];

    public string Name { get; } = $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>Null for a call to the clients.</summary>
    public HostCallAttribute? ToHost { get; } = method.GetCustomAttribute<HostCallAttribute>();

    public static NetCall Of(MethodInfo method)
    {
        // A method of `Door` with an `int` and a `float` gives three types, so that `Kinds[2]`
        // becomes `NetCall<Door, int, float>`. The declaring type is used and not the component's
        // own, so an inherited method binds to its base class, to which a derived target can be
        // cast.
        Type[] types = [method.DeclaringType!, .. method.GetParameters().Select(parameter => parameter.ParameterType)];
        return (NetCall)Activator.CreateInstance(Kinds[types.Length - 1].MakeGenericType(types), method)!;
    }

    public override string ToString()
    {
        var arguments = method.GetParameters().Select(parameter => NetProtocol.TextOf(parameter.ParameterType));
        return $"{(ToHost is null ? "" : "host ")}{Name}({string.Join(", ", arguments)})";
    }

    /// <summary>False when the arguments weren't sound, and nothing was called.</summary>
    public abstract bool Run(NetComponent target, NetSerializer arguments);
}

internal sealed class NetCall<TTarget>(MethodInfo method) : NetCall(method)
    where TTarget : NetComponent
{
    /// <summary>
    /// The delegate isn't bound to an object: the target is its first argument, so one delegate
    /// serves for all components of the type. A method that returns something can't be bound to an
    /// `Action` and throws here.
    /// </summary>
    private readonly Action<TTarget> _run = method.CreateDelegate<Action<TTarget>>();

    public override bool Run(NetComponent target, NetSerializer arguments)
    {
        if (arguments.IsSoundAndRead)
            _run((TTarget)target);
        return arguments.IsSoundAndRead;
    }
}

internal sealed class NetCall<TTarget, T1>(MethodInfo method) : NetCall(method)
    where TTarget : NetComponent
{
    private readonly Action<TTarget, T1> _run = method.CreateDelegate<Action<TTarget, T1>>();

    public override bool Run(NetComponent target, NetSerializer arguments)
    {
        var a = arguments.Read<T1>();
        // The check has to follow the last read, as bytes are left over until then.
        if (!arguments.IsSoundAndRead)
            return false;

        _run((TTarget)target, a);
        return true;
    }
}

internal sealed class NetCall<TTarget, T1, T2>(MethodInfo method) : NetCall(method)
    where TTarget : NetComponent
{
    private readonly Action<TTarget, T1, T2> _run = method.CreateDelegate<Action<TTarget, T1, T2>>();

    public override bool Run(NetComponent target, NetSerializer arguments)
    {
        // A tuple is evaluated from left to right, so the arguments are read in the order in which
        // `CallTo` wrote them.
        var (a, b) = (arguments.Read<T1>(), arguments.Read<T2>());
        if (!arguments.IsSoundAndRead)
            return false;

        _run((TTarget)target, a, b);
        return true;
    }
}

internal sealed class NetCall<TTarget, T1, T2, T3>(MethodInfo method) : NetCall(method)
    where TTarget : NetComponent
{
    private readonly Action<TTarget, T1, T2, T3> _run = method.CreateDelegate<Action<TTarget, T1, T2, T3>>();

    public override bool Run(NetComponent target, NetSerializer arguments)
    {
        var (a, b, c) = (arguments.Read<T1>(), arguments.Read<T2>(), arguments.Read<T3>());
        if (!arguments.IsSoundAndRead)
            return false;

        _run((TTarget)target, a, b, c);
        return true;
    }
}
