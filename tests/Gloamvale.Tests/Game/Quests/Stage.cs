using Gloamvale.Engine.Graphs;
using Gloamvale.Game.Analytics.Sources;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Writing;
using Gloamvale.Tests.Game.Player;

namespace Gloamvale.Tests.Game.Quests;

/// <summary>A level that is only a floor, on which quests are played; it can be quit and started again with the same saves.</summary>
internal sealed class Stage : IDisposable
{
    public const int QuestId = 900;

    private readonly TempFolder _folder = new();
    private readonly Action<Scene> _build;

    public Stage(Action<Stage, QuestBuilder> write, Action<Scene>? build = null, Action<TestGame>? before = null)
    {
        _build = scene =>
        {
            var script = new Script(quest => write(this, quest));
            scene.Container.Install(new Level1AnalyticInstaller());
            scene.Container.BindInstance(QuestCatalogue.Of(scene.Runtime.Texts, script));
            build?.Invoke(scene);
            scene.Add("Quests").Add(new ChainFlowScriptController("Test", script));
        };
        Start(before);
    }

    public TestGame Game { get; private set; } = null!;

    public TestRuntime Test => Game.Test;

    public Walker Walker { get; private set; } = null!;

    public TaskId Active => Game.Get<QuestTaskStatusHolder>().GetOrDefault(QuestId).ActiveTask;

    public QuestStatus Status => Game.Get<QuestStatusHolder>().GetOrDefault(QuestId);

    private List<string> Notes { get; } = [];

    public Step Note(string text) => Light.Action(() => Notes.Add(text));

    public Step Note<T>(Value<T> value) => Light.Action((T read) => Notes.Add($"{read}"), value);

    /// <summary>What the steps have noted since the last call.</summary>
    public string TakeNotes()
    {
        var notes = string.Join(' ', Notes);
        Notes.Clear();
        return notes;
    }

    public void Set(string flag, bool isSet = true)
    {
        if (isSet)
            Game.Get<QuestPropertyDataHolder>().SetProperty(flag, true);
        else
            Game.Get<QuestPropertyDataHolder>().RemoveProperty(flag);
        Test.Step();
    }

    public void Restart()
    {
        Game.Dispose();
        Start(null);
    }

    public void Reload() => Walker = Walker.OnAFloor(Game, _build);

    public void Dispose()
    {
        Game.Dispose();
        _folder.Dispose();
    }

    private void Start(Action<TestGame>? before)
    {
        Game = new TestGame(_folder.Path);
        before?.Invoke(Game);
        Reload();
    }

    public sealed class Script(Action<QuestBuilder> write, int id = QuestId, NpcType giver = NpcType.Peter)
        : QuestScript(id, giver, level: 1)
    {
        protected override void Write(QuestBuilder quest) => write(quest);
    }
}
