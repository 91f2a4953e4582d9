using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Ui.Cheats.Tabs;

[Template]
public sealed class CheatQuestsTabView : TabView
{
    [Inject]
    private readonly QuestsDataHolder<QuestStatus> _statuses = null!;

    [Inject]
    private readonly QuestViewDataBase _catalogue = null!;

    [Inject]
    private readonly SceneController _scenes = null!;

    private List<QuestInfo> _listed = [];
    private DropDown _list = null!;

    protected override void Build(Element root)
    {
        var row = root.AddRow(24);
        _list = row.AddChoice("Quest", [], width: 800);
        row.AddCheat("Complete", Complete);
    }

    protected override void OnEnable()
    {
        _listed = [.. _catalogue.GetAll().Where(quest => IsHere(quest) && _statuses.GetOrDefault(quest.id) != QuestStatus.Completed)];
        _list.Options = [.. _listed.Select(quest => new DropDownOption($"{quest.id}: {Runtime.Texts.Get(quest.titleKey)}"))];
        _list.SetSilently(0);
    }

    private bool IsHere(QuestInfo quest) => _scenes.IsMainMenu() || quest.availableOnLevel == _scenes.ActiveLevelIndex;

    private void Complete()
    {
        if (_listed.Count == 0)
            return;

        _statuses.SetData(_listed[_list.Value].id, QuestStatus.Completed);
        OnEnable();
    }
}
