using Gloamvale.Game.Quests.Help;

namespace Gloamvale.Game.Rewards.SeasonPass;

/// <summary>Any errand's own arrow goes before this one.</summary>
public sealed class VexelPassHintManager(HelpArrowMediator helpArrowMediator) : IHintManager
{
    private const int Priority = 0;

    public void ShowHint(SceneObject target) => helpArrowMediator.ShowArrowHint(target, Priority);

    public void HideHint(SceneObject target) => helpArrowMediator.HideArrowHint(target);
}
