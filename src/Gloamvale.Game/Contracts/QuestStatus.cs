/*
 * Numbers the states of a quest in tens, with None as the default.
 */
namespace Gloamvale.Game.Contracts;

public enum QuestStatus
{
    None = 0,
    Available = 10,
    Accepted = 20,
    Failed = 30,
    Completed = 40,
    Claimed = 50,
    Dead = 60,
}
