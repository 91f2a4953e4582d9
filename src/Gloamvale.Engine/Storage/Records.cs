using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Gloamvale.Engine.Storage;

/// <summary>Equality by value for any record, so that none needs an <c>Equals</c> of its own.</summary>
public static class Records
{
    private static readonly ConcurrentDictionary<Type, Func<object, object, bool>> ByType = new();

    /// <summary>Whether all fields are equal, collections element by element. Null differs from empty. Allocates nothing.</summary>
    public static bool Equal<T>(T a, T b) => typeof(T).IsValueType ? Comparison<T>.Equal(a, b) : Equal((object?)a, b);

    /// <inheritdoc cref="Equal{T}"/>
    public static bool Equal(object? a, object? b) => ReferenceEquals(a, b)
        || a is not null && b is not null && a.GetType() == b.GetType() && ByType.GetOrAdd(a.GetType(), Build)(a, b);

    /// <summary>Makes the comparison of such records on another thread, since the first one would wait for it.</summary>
    public static void PrepareFor(Type record)
    {
        if (!ByType.ContainsKey(record))
            Task.Run(() => ByType.GetOrAdd(record, Build));
    }

    /// <summary>Whether every field is null.</summary>
    public static bool IsBlank(object record) =>
        PublicFields(record.GetType()) is { Length: > 0 } fields && fields.All(field => field.GetValue(record) is null);

    /// <summary>The fields that make up a record: those of its base classes first, each in declared order.</summary>
    internal static FieldInfo[] PublicFields(Type type) => Fields(type, BindingFlags.Public);

    private static FieldInfo[] Fields(Type? type, BindingFlags visibility)
    {
        if (type is null)
            return [];

        var own = type.GetFields(visibility | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        return [.. Fields(type.BaseType, visibility), .. own.OrderBy(field => field.MetadataToken)];
    }

    private static Func<object, object, bool> Build(Type type)
    {
        if (IsPlain(type))
            return static (a, b) => a.Equals(b);
        if (type.IsSZArray)
            return Bind(nameof(ListsEqual), type.GetElementType()!);

        var shape = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        return shape == typeof(List<>) ? Bind(nameof(ListsEqual), type.GenericTypeArguments)
            : shape == typeof(Dictionary<,>) ? Bind(nameof(MapsEqual), type.GenericTypeArguments)
            : shape == typeof(HashSet<>) ? Bind(nameof(SetsEqual), type.GenericTypeArguments)
            : Compile<Func<object, object, bool>>(typeof(object), type);
    }

    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime);

    private static Func<object, object, bool> Bind(string method, params Type[] arguments) =>
        typeof(Records).GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(arguments)
            .CreateDelegate<Func<object, object, bool>>();

    // Compiled rather than reflected: a record is compared in every frame that reads it, and reflection would box each field.
    private static TDelegate Compile<TDelegate>(Type given, Type type)
    {
        var (a, b) = (Expression.Parameter(given), Expression.Parameter(given));
        return Expression.Lambda<TDelegate>(FieldsEqual(Typed(a), Typed(b)), a, b).Compile();

        Expression Typed(Expression record) =>
            given == type ? record : type.IsValueType ? Expression.Unbox(record, type) : Expression.Convert(record, type);
    }

    private static Expression FieldsEqual(Expression a, Expression b)
    {
        var fields = PublicFields(a.Type) is { Length: > 0 } visible ? visible : Fields(a.Type, BindingFlags.NonPublic);
        return fields
            .Select(field => ValuesEqual(Expression.Field(a, field), Expression.Field(b, field)))
            .Aggregate<Expression, Expression>(Expression.Constant(true), Expression.AndAlso);
    }

    private static Expression ValuesEqual(Expression a, Expression b)
    {
        // By the operator, a number that is NaN would differ from itself.
        if (a.Type == typeof(float) || a.Type == typeof(double))
            return Expression.Call(a, nameof(Equals), [], b);
        if (IsPlain(a.Type))
            return Expression.Equal(a, b);
        return a.Type.IsValueType ? FieldsEqual(a, b) : Expression.Call(typeof(Records), nameof(Equal), [], a, b);
    }

    private static bool SetsEqual<T>(object a, object b) => ((HashSet<T>)a).SetEquals((HashSet<T>)b);

    private static bool ListsEqual<T>(object a, object b)
    {
        var (list, other) = ((IReadOnlyList<T>)a, (IReadOnlyList<T>)b);
        if (list.Count != other.Count)
            return false;

        for (var i = 0; i < list.Count; i++)
        {
            if (!Equal(list[i], other[i]))
                return false;
        }

        return true;
    }

    private static bool MapsEqual<TKey, TValue>(object a, object b) where TKey : notnull
    {
        var (map, other) = ((Dictionary<TKey, TValue>)a, (Dictionary<TKey, TValue>)b);
        if (map.Count != other.Count)
            return false;

        foreach (var (key, value) in map)
        {
            if (!other.TryGetValue(key, out var counterpart) || !Equal(value, counterpart))
                return false;
        }

        return true;
    }

    private static class Comparison<T>
    {
        public static readonly Func<T, T, bool> Equal =
            IsPlain(typeof(T)) ? EqualityComparer<T>.Default.Equals : Compile<Func<T, T, bool>>(typeof(T), typeof(T));
    }
}
