/*
 * Compiles one delegate per type from an expression tree, when its static field is initialised, so
 * that generic code can calculate without boxing. A type that doesn't support the operation fails
 * at that first use, not at compile time.
 */
using System.Linq.Expressions;

namespace Gloamvale.Game.Core.Util;

/// <summary>Multiplication for a type that is only known at run time.</summary>
public static class Scale<T>
{
    public static readonly Func<T, double, T> Do = Compile();

    private static Func<T, double, T> Compile()
    {
        var value = Expression.Parameter(typeof(T));
        var factor = Expression.Parameter(typeof(double));
        var ownOperator = typeof(T).GetMethod("op_Multiply", [typeof(T), typeof(double)]);
        // The lookup may also return an operator whose parameter merely accepts a double, so the
        // parameter's type is compared exactly.
        var multipliesItself = ownOperator?.GetParameters()[1].ParameterType == typeof(double);
        // Types without such an operator go through double and back: an int 3 times 1.5 is 4.5,
        // which is cut to 4.
        var product = Expression.Multiply(multipliesItself ? value : Expression.Convert(value, typeof(double)), factor);
        return Expression.Lambda<Func<T, double, T>>(Expression.Convert(product, typeof(T)), value, factor).Compile();
    }
}

/// <summary>Addition for a type that is only known at run time.</summary>
public static class Add<T>
{
    public static readonly Func<T, T, T> Do = Compile();

    private static Func<T, T, T> Compile()
    {
        var a = Expression.Parameter(typeof(T));
        var b = Expression.Parameter(typeof(T));
        // The addition is unchecked, so integers wrap around on overflow.
        return Expression.Lambda<Func<T, T, T>>(Expression.Add(a, b), a, b).Compile();
    }
}
