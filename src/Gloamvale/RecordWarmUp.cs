using System.Reflection;
using Gloamvale.Engine.Storage;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale;

/// <summary>
/// The serialiser's code for a record is compiled when one is first read or written, which would take a part of the start and make many
/// a first save stutter. This has it done on another thread.
/// </summary>
public static class RecordWarmUp
{
    private const int DeepestLevel = 6;

    private static readonly MethodInfo Clone = typeof(Json).GetMethod(nameof(Json.Clone))!;

    public static void Begin() =>
        new Thread(() => Saved().Concat(BuiltIn()).ToList().ForEach(Use)) { Name = nameof(RecordWarmUp), IsBackground = true }.Start();

    private static IEnumerable<Type> Saved() => typeof(IDataHolder).Assembly.GetTypes().Select(HeldRecord.Of).OfType<Type>().Distinct();

    private static IEnumerable<Type> BuiltIn() =>
        typeof(IConfigHolder).GetProperties().Select(property => property.PropertyType).Where(type => type.IsValueType).Distinct();

    private static void Use(Type record)
    {
        try
        {
            Clone.MakeGenericMethod(record).Invoke(null, [Example(record, level: 0)]);
        }
        catch (TargetInvocationException)
        {
            // Whoever needs the record meets the error too, and reports it.
        }
    }

    /// <summary>With one element in every list, so that the element's code is compiled too.</summary>
    private static object? Example(Type type, int level)
    {
        if (type == typeof(string))
            return "";
        if (level < DeepestLevel && type.IsSZArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Example(type.GetElementType()!, level + 1), 0);
            return array;
        }

        if (level < DeepestLevel && type.IsConstructedGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Activator.CreateInstance(type, Example(type.GenericTypeArguments[0].MakeArrayType(), level));
        if (!type.IsValueType)
            return null;

        var record = Activator.CreateInstance(type);
        foreach (var field in type.IsPrimitive || type.IsEnum ? [] : type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(record, Example(field.FieldType, level + 1));
        return record;
    }
}
