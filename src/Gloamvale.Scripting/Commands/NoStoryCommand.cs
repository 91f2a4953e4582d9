using Gloamvale.Game.Cinematics;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Writing;

namespace Gloamvale.Scripting.Commands;

/// <summary><c>nostory</c>: for the rest of the run every level is only a place, without quests and their films.</summary>
public sealed class NoStoryCommand : IScriptCommand
{
    public string Name => "nostory";

    /// <summary>Of every level, unless chains are named.</summary>
    public static void LeaveOutStory(Runtime runtime, params TemplateResource[] chains)
    {
        foreach (var chain in chains is [] ? Enum.GetValues<TemplateResource>() : chains)
            runtime.Content.AddTemplate($"{nameof(TemplateResource)}-{chain}", static _ => { });
    }

    public IEnumerable Begin(ScriptLine line, Runtime runtime)
    {
        LeaveOutStory(runtime);
        runtime.Need<GlobalDataHolder>().Data.isTutorialActive = false;

        // A level that is starting may have fetched its story already. That sleeps until the loading screen has been clicked away.
        while (runtime.Scenes.IsLoading || runtime.Find<ILoader>() is { IsLoaded: false })
            yield return null;

        runtime.Scenes.Active.GetAll<ChainFlowScriptController>(includeInactive: true).ForEach(chain => chain.Object.Destroy());
        runtime.Scenes.Active.GetAll<BaseCinematic>().ForEach(film => film.Object.Destroy());
    }
}
