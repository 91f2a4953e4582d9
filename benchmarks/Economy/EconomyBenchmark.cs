namespace Gloamvale.Benchmarks.Economy;

/// <summary>
/// <c>economy</c>: thirty evenings of players who take what the menu gives and play a little. It prints what each source paid and what
/// they could buy, and fails when a source pays over a fifth more or less than the prices allow for.
/// </summary>
public sealed class EconomyBenchmark : IBenchmark
{
    private const int Evenings = 30;
    private const int Players = 10; // The wheel pays each of them differently.
    private const double Tolerance = 0.2;

    /// <summary>
    /// What an evening brings: golden apples, and those together with the worth of all else, in apples. What no shop sells, like the
    /// calendar's costumes, has none.
    /// </summary>
    private static readonly (string Source, double Apples, double Worth)[] Plan =
    [
        ("Calendar", 9, 16),
        ("Wheel", 11, 22),
        ("Television", 15, 90),
        ("Windfall", 25, 25),
        ("Two mini-games", 8, 8),
        ("Over the roofs", 20, 23),
    ];

    public string Name => "economy";

    public bool IsRoutine => false;

    public bool Run(string[] arguments)
    {
        var earned = Plan.ToDictionary(row => row.Source, _ => new Goods(0, 0));
        List<(string Name, int Price)> wishes = [];
        for (var seed = 0; seed < Players; seed++)
        {
            using var player = new Player(seed);
            wishes = [.. player.WishList()];
            for (var evening = 0; evening < Evenings; evening++)
            {
                foreach (var (source, _, _) in Plan)
                    earned[source] += player.Earn(player.Sources[source]);
                player.Sleep();
            }
        }

        Console.WriteLine($"{"An evening on average",-32}{"apples",8}{"worth",8}   planned");
        var isAsPlanned = true;
        foreach (var (source, apples, worth) in Plan.Append(("All", Plan.Sum(row => row.Apples), Plan.Sum(row => row.Worth))))
        {
            var all = source == "All" ? earned.Values.Aggregate((sum, goods) => sum + goods) : earned[source];
            var (paid, value) = (all.Apples / Evenings / Players, all.Worth / Evenings / Players);
            var fits = IsNear(paid, apples) && IsNear(value, worth);
            isAsPlanned &= fits;
            Console.WriteLine($"{source,-32}{paid,8:F1}{value,8:F1}   {apples} and {worth}{(fits ? "" : "   OFF")}");
        }

        var purse = earned.Values.Sum(goods => goods.Apples) / Players;
        Console.WriteLine($"\nWith the {purse:F0} apples of {Evenings} evenings he can buy, one after the other:");
        foreach (var (name, price) in wishes)
        {
            if (price > purse)
                break;
            purse -= price;
            Console.WriteLine($"    {name}, {price}");
        }

        return isAsPlanned;
    }

    private static bool IsNear(double measured, double planned) => Math.Abs(measured - planned) <= planned * Tolerance;
}

/// <param name="Worth">Of the apples and all other goods together, at the shop's prices.</param>
internal readonly record struct Goods(double Apples, double Worth)
{
    public static Goods operator +(Goods one, Goods other) => new(one.Apples + other.Apples, one.Worth + other.Worth);

    public static Goods operator -(Goods one, Goods other) => new(one.Apples - other.Apples, one.Worth - other.Worth);
}
