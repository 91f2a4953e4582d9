using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Gloamvale.Engine.Storage;

/// <summary>Equality by value for any record, so that none needs an <c>Equals</c> of its own.</summary>
public static class Records
{
    private static readonly ConcurrentDictionary<Type, Func<object, object, bool>> ByKind = new();

    /// <summary>Whether all fields are equal, collections element by element. Null differs from empty. Allocates nothing.</summary>
    public static bool Equal<T>(T a, T b)
    {
        if (typeof(T).IsValueType)
            return Comparison<T>.Equal(a, b);
        if (ReferenceEquals(a, b))
            return true;
        if (a is null || b is null || a.GetType() != b.GetType())
            return false;

        return a.GetType() == typeof(T)
            ? Comparison<T>.Equal(a, b)
            : ByKind.GetOrAdd(a.GetType(), kind => Bind<Func<object, object, bool>>(nameof(KindsEqual), kind))(a, b);
    }

    /// <summary>Whether every field is null.</summary>
    public static bool IsBlank<T>(T record) =>
        PublicFields(typeof(T)) is { Length: > 0 } fields && fields.All(field => field.GetValue(record) is null);

    /// <summary>The fields that make up a record: those of its base classes first, each in declared order.</summary>
    internal static FieldInfo[] PublicFields(Type type) => Fields(type, BindingFlags.Public);

    private static FieldInfo[] Fields(Type? type, BindingFlags visibility)
    {
        if (type is null)
            return [];

        var own = type.GetFields(visibility | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        return [.. Fields(type.BaseType, visibility), .. own.OrderBy(field => field.MetadataToken)];
    }

    private static Func<T, T, bool> Build<T>()
    {
        var type = typeof(T);
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime))
            return EqualityComparer<T>.Default.Equals;
        if (type.IsSZArray)
            return Bind<Func<T, T, bool>>(nameof(ListsEqual), type.GetElementType()!);

        var shape = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (shape == typeof(List<>))
            return Bind<Func<T, T, bool>>(nameof(ListsEqual), type.GenericTypeArguments);
        if (shape == typeof(Dictionary<,>))
            return Bind<Func<T, T, bool>>(nameof(MapsEqual), type.GenericTypeArguments);
        if (shape == typeof(HashSet<>))
            return Bind<Func<T, T, bool>>(nameof(SetsEqual), type.GenericTypeArguments);

        return CompileFieldByField<T>();
    }

    // Compiled rather than reflected: a record is compared in every frame that reads it, and reflection would box each field.
    private static Func<T, T, bool> CompileFieldByField<T>()
    {
        var fields = PublicFields(typeof(T));
        if (fields.Length == 0)
            fields = Fields(typeof(T), BindingFlags.NonPublic);

        var a = Expression.Parameter(typeof(T));
        var b = Expression.Parameter(typeof(T));
        var allEqual = fields
            .Select(field => Expression.Call(typeof(Records), nameof(Equal), [field.FieldType],
                Expression.Field(a, field), Expression.Field(b, field)))
            .Aggregate<Expression, Expression>(Expression.Constant(true), Expression.AndAlso);
        return Expression.Lambda<Func<T, T, bool>>(allEqual, a, b).Compile();
    }

    private static TDelegate Bind<TDelegate>(string method, params Type[] arguments) where TDelegate : Delegate =>
        typeof(Records).GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(arguments)
            .CreateDelegate<TDelegate>();

    private static bool KindsEqual<T>(object a, object b) => Comparison<T>.Equal((T)a, (T)b);

    private static bool SetsEqual<T>(HashSet<T> a, HashSet<T> b) => a.SetEquals(b);

    private static bool ListsEqual<T>(IReadOnlyList<T> a, IReadOnlyList<T> b)
    {
        if (a.Count != b.Count)
            return false;

        for (var i = 0; i < a.Count; i++)
        {
            if (!Equal(a[i], b[i]))
                return false;
        }

        return true;
    }

    private static bool MapsEqual<TKey, TValue>(Dictionary<TKey, TValue> a, Dictionary<TKey, TValue> b) where TKey : notnull
    {
        if (a.Count != b.Count)
            return false;

        foreach (var (key, value) in a)
        {
            if (!b.TryGetValue(key, out var other) || !Equal(value, other))
                return false;
        }

        return true;
    }

    private static class Comparison<T>
    {
        public static readonly Func<T, T, bool> Equal = Build<T>();
    }
}
