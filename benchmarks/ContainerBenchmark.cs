/*
 * Times how long a container takes to bind and start many services, and fails when the median is
 * over the limit. The classes are emitted once at run time, then each of the 51 rounds binds them
 * all in a fresh container.
 */
using System.Reflection;
using System.Reflection.Emit;
using Gloamvale.Benchmarks.Frames;

namespace Gloamvale.Benchmarks;

/// <summary>Binding and starting 300 services of 300 classes, each of which needs up to three of the earlier ones.</summary>
public sealed class ContainerBenchmark : IBenchmark
{
    private const int Services = 300;
    private const double MostMilliseconds = 0.6;

    public string Name => "container";

    public bool Run(string[] arguments)
    {
        var types = DefineServices();
        using var log = new Log();
        // The first start also pays for code that runs for the first time; the median, the 26th of
        // 51 in order, leaves it out.
        var starts = Enumerable.Range(0, 51).Select(_ => Bench.Milliseconds(Start)).ToList();
        Console.WriteLine($"container with {Services} services: first start {starts[0]:F1} ms, median {Bench.Median(starts):F2} ms");
        return Bench.Median(starts) <= MostMilliseconds;

        void Start()
        {
            using var container = new Container(log);
            foreach (var type in types)
                container.Bind(type).Eager();
            container.Start();
        }
    }

    private static List<Type> DefineServices()
    {
        var assembly = AssemblyBuilder.DefineDynamicAssembly(new AssemblyName("Services"), AssemblyBuilderAccess.Run);
        var module = assembly.DefineDynamicModule("Services");
        List<Type> types = [];
        while (types.Count < Services)
        {
            var type = module.DefineType($"Service{types.Count}", TypeAttributes.Public);
            // Only finished classes are in the list, so no cycle can arise: Service0 needs
            // nothing, Service1 needs one, Service10 needs 7, 8 and 9.
            var constructor = type.DefineConstructor(MethodAttributes.Public, CallingConventions.Standard, [.. types.TakeLast(3)]);
            constructor.GetILGenerator().Emit(OpCodes.Ret);
            types.Add(type.CreateType());
        }
        return types;
    }
}
