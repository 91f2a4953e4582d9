/*
 * Passes requests to show or hide a target on to the help arrow mediator, and shows each with the
 * same fixed priority.
 */
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;

namespace Gloamvale.Game.Rewards.SeasonPass.Collectables;

/// <summary>Any errand's own arrow goes before this one.</summary>
public sealed class VexelPassHintManager(HelpArrowMediator helpArrowMediator) : IHintManager
{
    private const int Priority = 0;

    public void ShowHint(SceneObject target) => helpArrowMediator.ShowArrowHint(target, Priority);

    public void HideHint(SceneObject target) => helpArrowMediator.HideArrowHint(target);
}
