/*
 * What TryShowConsentFlow reports back, with "not required" kept apart from "not showed".
 */
namespace Gloamvale.Game.Contracts.Ads;

public enum ConsentFlowShowStatus
{
    Unknown = 0,
    Showed = 1,
    NotShowed = 2,
    NotRequired = 3,
}
