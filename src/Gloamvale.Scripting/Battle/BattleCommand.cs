namespace Gloamvale.Scripting.Battle;

/// <summary><c>battle</c>: takes part in the match until it is over for this player.</summary>
public sealed class BattleCommand : IScriptCommand
{
    public string Name => "battle";

    public IEnumerable Begin(ScriptLine line, Runtime runtime) => new BattlePlayer(runtime).Play();
}
