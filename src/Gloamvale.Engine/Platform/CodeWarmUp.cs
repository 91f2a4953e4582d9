using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gloamvale.Engine.Platform;

/// <summary>Even precompiled code is linked at its first call, which would make every first window, film and shot stutter.</summary>
public static class CodeWarmUp
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Links the game's code and the engine's on another thread, and looks up what it wants injected. None of it runs.</summary>
    public static void Begin(Assembly game) => new Thread(() =>
    {
        foreach (var type in TypesOf(game, typeof(CodeWarmUp).Assembly))
        {
            InjectionPlan.Of(type);
            Link(type);
        }

        // Its innermost loops are always compiled for the machine at hand, which took most of a level's first physics step.
        foreach (var type in TypesOf(typeof(Jitter2.World).Assembly))
            Link(type);
    })
    { Name = nameof(CodeWarmUp), IsBackground = true }.Start();

    private static IEnumerable<Type> TypesOf(params Assembly[] assemblies) =>
        assemblies.SelectMany(assembly => assembly.GetTypes()).Where(type => !type.ContainsGenericParameters);

    private static void Link(Type type)
    {
        foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)).Where(HasOwnCode))
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    // What the compiler adds to records is hardly ever called.
    private static bool HasOwnCode(MethodBase method) =>
        method is { IsAbstract: false, ContainsGenericParameters: false }
        && (method.MethodImplementationFlags
            & (MethodImplAttributes.CodeTypeMask | MethodImplAttributes.InternalCall)) == MethodImplAttributes.IL
        && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl)
        && method.Name is not ("ToString" or "PrintMembers" or "Equals" or "GetHashCode" or "op_Equality" or "op_Inequality");
}
