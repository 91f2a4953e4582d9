/*
 * Reports the golden apple count, or null where no holder is found.
 */
using Gloamvale.Game.Contracts;

namespace Gloamvale.Scripting.State;

public sealed class ApplesField : IStateField
{
    public string Name => "apples";

    public object? Read(Runtime runtime) => runtime.Find<IApplesHolder>()?.GetGoldenApplesCount();
}
