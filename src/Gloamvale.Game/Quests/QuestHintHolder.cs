using Gloamvale.Engine.Texts;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests.Catalogue;

namespace Gloamvale.Game.Quests;

public readonly record struct HintState(TaskId taskId, int boughtCount);

/// <param name="hintId">The hint's place among those of its task, from 0.</param>
public readonly record struct HintParameters(TaskId taskId, int hintId, string[]? parameters);

public struct QuestHints
{
    public HintState[]? hintStates;
    public HintParameters[]? hintParameters;

    public readonly HintState GetStates(TaskId taskId) => Array.Find(hintStates ?? [], state => state.taskId == taskId);

    public readonly HintParameters GetParameters(TaskId taskId, int hintId) =>
        Array.Find(hintParameters ?? [], entry => entry.taskId == taskId && entry.hintId == hintId);
}

public static class HintTexts
{
    /// <summary>A hint's text, with the terms that belong into its gaps.</summary>
    public static string FormatHint(this TextTables texts, string term, object[]? parameters) =>
        texts.Format(term, [.. (parameters ?? []).Select(value => value is string name && texts.Has(name) ? texts.Get(name) : value)]);
}

/// <summary>Bought hints, and what is filled into their texts. Both last until the game is quit, or a new one is begun.</summary>
public sealed class QuestHintHolder(ILocalDataProvider files, IHoldersRegistry registry) : QuestsDataHolder<QuestHints>(files, registry)
{
    protected override bool BlockSave => true;

    public int BoughtCount(int questId, TaskId taskId) => GetOrDefault(questId).GetStates(taskId).boughtCount;

    /// <summary>What is filled into the text of a task's hint, which stands at that place among its hints.</summary>
    public object[]? ParametersOf(QuestInfo quest, TaskId taskId, HintData hint, int hintId) =>
        hint.Has(HintAttribute.DefaultHint) ? [quest.availableOnLevel] : GetOrDefault(quest.id).GetParameters(taskId, hintId).parameters;

    public void SetState(int questId, HintState state)
    {
        var hints = GetOrDefault(questId);
        SetData(questId, hints with { hintStates = [.. hints.hintStates.Put(state, old => old.taskId == state.taskId)] });
    }

    public void SetParameters(int questId, HintParameters parameters)
    {
        var hints = GetOrDefault(questId);
        var all = hints.hintParameters.Put(parameters, old => old.taskId == parameters.taskId && old.hintId == parameters.hintId);
        SetData(questId, hints with { hintParameters = [.. all] });
    }

    public void Remove(int questId, HintState state)
    {
        var hints = GetData(questId);
        SetData(questId, hints with { hintStates = Array.FindAll(hints.hintStates ?? [], old => old != state) });
    }
}
