/*
 * Lets quests wait for broken glass, for the ducks on a washstand and for a valve. Each event is
 * only a cue to read the object's flag again, so a duck that leaves the washstand incomplete
 * leaves the state false.
 */
using Gloamvale.Game.World.Glass;
using Gloamvale.Game.World.Props;
using Gloamvale.Game.World.Sewers;

namespace Gloamvale.Game.Quests.Conditions;

public sealed class IsGlassBrokenCondition(BrokenGlass glass) : FollowingCondition
{
    protected override bool IsMet => glass.IsBroken;

    protected override void Subscribe() => glass.OnGlassBroken += Refresh;

    protected override void StopTracking() => glass.OnGlassBroken -= Refresh;
}

public sealed class IsCorrectDucksPlacedCondition(WashstandHandler washstand) : FollowingCondition
{
    protected override bool IsMet => washstand.IsComplete;

    protected override void Subscribe() => washstand.OnDuckPlaced += Refresh;

    protected override void StopTracking() => washstand.OnDuckPlaced -= Refresh;
}

/// <summary>True while what the valve moves is down: it has let the water out.</summary>
public sealed class IsValveOpenedCondition(DoorVertical valve) : FollowingCondition
{
    /// <summary>
    /// The flag is turned round, so a valve whose Opened is false from the start meets the
    /// condition as soon as it is observed.
    /// </summary>
    protected override bool IsMet => !valve.Opened;

    protected override void Subscribe() => valve.OnChangeState += Refresh;

    protected override void StopTracking() => valve.OnChangeState -= Refresh;
}
