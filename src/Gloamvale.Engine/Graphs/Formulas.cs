/*
 * Builds trees of value nodes out of operators and methods. Each one hands Combine a title, its
 * inputs and a function that reads them, and Combine returns the value output of a new
 * FormulaNode. Building computes nothing: a read runs the function, which reads its own inputs in
 * turn, down to the leaves. An exception in any of these reads therefore surfaces at whoever reads
 * the outermost value.
 */
using Gloamvale.Engine.Texts;

namespace Gloamvale.Engine.Graphs;

/// <summary>The pure nodes, written as expressions: <c>hasKey &amp; !(coins &lt; 3)</c>. They are worked out on every read.</summary>
public static class Formulas
{
    // The right side is read only when it matters, so the left may guard it.
    extension(Value<bool>)
    {
        // Both operands are built and wired whatever their values; just the reading stops early,
        // through the && inside the function.
        public static Value<bool> operator &(Value<bool> a, Value<bool> b) => Combine($"{a} and {b}", [a, b], () => a.Read() && b.Read());

        public static Value<bool> operator |(Value<bool> a, Value<bool> b) => Combine($"{a} or {b}", [a, b], () => a.Read() || b.Read());

        public static Value<bool> operator !(Value<bool> a) => Combine($"not {a}", [a], () => !a.Read());
    }

    extension<T>(Value<T>)
        where T : INumber<T>
    {
        public static Value<T> operator +(Value<T> a, Value<T> b) => Combine($"{a} + {b}", [a, b], () => a.Read() + b.Read());

        public static Value<T> operator -(Value<T> a, Value<T> b) => Combine($"{a} - {b}", [a, b], () => a.Read() - b.Read());

        public static Value<T> operator *(Value<T> a, Value<T> b) => Combine($"{a} * {b}", [a, b], () => a.Read() * b.Read());

        // Follows the rules of T: for int, 7 / 2 gives 3 and a zero divisor throws on the read,
        // while for float it gives 3.5 and infinity.
        public static Value<T> operator /(Value<T> a, Value<T> b) => Combine($"{a} / {b}", [a, b], () => a.Read() / b.Read());

        public static Value<bool> operator <(Value<T> a, Value<T> b) => Combine($"{a} < {b}", [a, b], () => a.Read() < b.Read());

        public static Value<bool> operator >(Value<T> a, Value<T> b) => Combine($"{a} > {b}", [a, b], () => a.Read() > b.Read());

        // With NaN on either side this is false, as is >, so the one can't stand for the negation
        // of the other.
        public static Value<bool> operator <=(Value<T> a, Value<T> b) => Combine($"{a} <= {b}", [a, b], () => a.Read() <= b.Read());

        public static Value<bool> operator >=(Value<T> a, Value<T> b) => Combine($"{a} >= {b}", [a, b], () => a.Read() >= b.Read());
    }

    extension<T>(Value<T> value)
    {
        // Equals of T decides, so null is null, and a class without an Equals of its own is
        // compared by reference.
        public Value<bool> Is(Value<T> other) =>
            Combine($"{value} is {other}", [value, other], () => EqualityComparer<T>.Default.Equals(value.Read(), other.Read()));
    }

    extension(Value<SceneObject> target)
    {
        // The target is read anew as well, so the result follows a moving object.
        public Value<Vector3> Position() => Combine($"position of {target}", [target], () => target.Read().Position);

        /// <summary>Reading it throws when the object has none.</summary>
        public Value<T> Component<T>()
            where T : class => Combine($"{typeof(T).Name} of {target}", [target], () => target.Read().Require<T>());

        /// <summary>At any depth. Reading it throws when there is none.</summary>
        public Value<SceneObject> Child(string name) => Combine(
            name, [target], () => target.Read().Find(name) ?? throw new GraphException($"{target.Read()} has no child \"{name}\"."));
    }

    /// <summary>Fills <c>{0}</c>, <c>{1:0.0}</c> and so on.</summary>
    public static Value<string> Format(Value<string> text, params Value[] arguments) => Combine(
        $"{text}",
        [text, .. arguments],
        () => Placeholders.Fill(text.Read(), Array.ConvertAll(arguments, argument => argument.ReadBoxed())));

    /// <summary>A new list on every read.</summary>
    public static Value<List<T>> ListOf<T>(params Value<T>[] items) =>
        Combine("list", items, () => items.Select(item => item.Read()).ToList());

    /// <summary>
    /// The inputs only declare ports. The function reads through the values it has captured, so
    /// both must name the same ones, or the graph shows other wiring than the formula uses.
    /// </summary>
    private static Value<T> Combine<T>(string title, Value[] inputs, Func<T> read) => new FormulaNode<T>(title, inputs, read).Value;

    private sealed class FormulaNode<T>(string title, Value[] inputs, Func<T> read) : Node
    {
        public Value<T> Value => ValueOut(read);

        public override string Title => title;

        protected override void RegisterPorts()
        {
            // The count differs from formula to formula, so the index tells the inputs apart: a +
            // b has "0" and "1".
            for (var i = 0; i < inputs.Length; i++)
                ValueIn(inputs[i], $"{i}", isRequired: false);
            base.RegisterPorts();
        }
    }
}
