/*
 * Builds the journal button and watches the quest task statuses from OnStart to OnDestroy. Each
 * status written lights the dot, which stays lit until SetNotifier(false) is called, as
 * DetectiveHud does when the journal opens.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>The journal's button, with a dot that lights whenever a task is written.</summary>
public sealed class DetectiveHudVariantView : Element, IQuestDataObserver<QuestTaskStatuses>
{
    public static readonly IReadOnlyList<Key> Keys = [Key.J, Key.PadDown];

    [Inject] private readonly QuestTaskStatusHolder _tasks = null!;
    private RedNotifyDotController _dot = null!;

    public Button Button { get; private set; } = null!;

    public void SetNotifier(bool isLit) => _dot.SetEnable(isLit);

    public void SetOpacity(float value) => Opacity = value;

    public void EnableAnimation(bool enable)
    {
        // Stopping the old pulse and restoring the size comes first, so that a second call neither
        // stacks pulses nor starts from a half-grown button, and switching off leaves it at its
        // normal size.
        Runtime.Tweens.StopFor(Object);
        Object.LocalScale = Vector3.One;
        if (enable)
            Object.ScaleTo(1.15f, 0.4f).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth).Unscaled();
    }

    /// <summary>
    /// The arguments don't matter: a status of any quest lights the dot.
    /// </summary>
    public void Update(int questId, QuestTaskStatuses data) => SetNotifier(true);

    protected override void OnAttach()
    {
        Button = this.Sized(160, 68).AddHudButton("Journal", [.. Keys]).Filling();
        Button.AddIcon(Paper.Book, 42, SkinColors.Cream);
        _dot = Button.Add<RedNotifyDotController>("Dot");
    }

    protected override void OnStart() => _tasks.Attach(this);

    protected override void OnDestroy() => _tasks.Detach(this);
}
