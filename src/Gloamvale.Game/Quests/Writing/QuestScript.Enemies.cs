using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Quests.Nodes;

namespace Gloamvale.Game.Quests.Writing;

// The neighbour and the policeman.
public abstract partial class QuestScript
{
    public static Value<BaseAI?> Neighbour => new GetNeighbourNode().Result;

    public static Value<BaseAI?> Policeman => new GetPolicemanNode().Result;

    /// <summary>One of the two is chasing or catching the player.</summary>
    public static Value<bool> IsChased => new IsChasedNode().Result;

    public static Ending NeighbourIs(params EnemyState[] states) =>
        When(new AIHasStateNode { AI = Neighbour }.Result.Ask(state => states.Contains(state)));

    /// <summary>As a loud noise there would.</summary>
    public static Step CallNeighbour(Value<string> place) => new MoveNeighbourToNoise { NoisePosition = Named(place).Position() };

    public static Step PutNeighbour(Value<string> place) =>
        new TeleportNeighbourNode { Position = Named(place).Position(), Rotation = Named(place).Ask(anchor => anchor.Angles) };

    /// <summary>Gives the neighbour another of the routes of his spawn record, counted from 1.</summary>
    public static Step Patrol(int route) => new SetPatrolPointSetNode { Target = Neighbour, Index = route };

    public static Step Chase() => new StartChasePlayer { Target = Neighbour };
}
