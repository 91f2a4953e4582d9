/*
 * Lets scripts test the state of the match and the number of players. Read takes the argument once
 * and returns two delegates, a test and an explanation, which look at the network anew at each
 * call and so follow the match.
 */
using Gloamvale.Game.Battle.Arena;
using Gloamvale.Game.Battle.Players;
using Gloamvale.Game.Battle.Rules;

namespace Gloamvale.Scripting.Battle;

/// <summary><c>match STATE</c>: for example <c>Playing</c>.</summary>
public sealed class MatchCondition : IScriptCondition
{
    public string Name => "match";

    public ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        var state = line.OneOf<MatchState>();
        // Without a match the state is null, which equals no wanted state, so the test fails.
        return new(() => Match()?.State == state, () => Match() is { } match ? $"it is {match.State}" : "there is no match");

        PvPMatch? Match() => runtime.Network.Only<PvPMatch>();
    }
}

/// <summary><c>players N</c>: so many have a place in the match.</summary>
public sealed class PlayersCondition : IScriptCondition
{
    public string Name => "players";

    public ScriptCondition Read(ScriptLine line, Runtime runtime)
    {
        // The cast drops a fraction: 2.9 asks for 2.
        var wanted = (int)line.Float();
        return new(() => Count() == wanted, () => $"there are {Count()}");

        int Count() => runtime.Network.All<NetPlayerState>().Count;
    }
}
