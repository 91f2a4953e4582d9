/*
 * Keeps a plate on the HUD in step with the task news by looking at it in each frame. Queued news
 * goes first, one piece at a time, and after it the current task returns. Announce sets what is
 * shown and for how long; Update counts that time down and, when it is over, takes the next piece
 * or lets the plate grow quiet. Without task news nothing is ever shown.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Quests;
using Gloamvale.Game.Quests.Catalogue;
using Gloamvale.Game.Quests.Help;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>Shows the task that the player is at, announces a new one and ticks off the last. It waits while the HUD is hidden.</summary>
public sealed class TaskTrackerView : Image, IUpdate
{
    private const float TickedSeconds = 1.6f;
    private const float NewSeconds = 4;

    /// <summary>Once it has been read, what lies behind it matters more.</summary>
    private const float QuietOpacity = 0.85f;

    private const string NewSound = "event:/Quests/TaskNew";
    private const string DoneSound = "event:/Quests/TaskDone";

    [Inject(Optional = true)] private readonly TaskNews? _news = null;
    [Inject] private readonly QuestViewDataBase _catalogue = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private Label _caption = null!;
    private Label _title = null!;
    private Label _count = null!;
    private Image _tick = null!;
    private TaskId _shown;
    private TaskId _followed; // Shown again, without a word, after the news of others.
    /// <summary>
    /// Stands for no counter, as in ShowCount, so the hidden label is left alone until there is
    /// something to count.
    /// </summary>
    private int _shownCount = -1;
    /// <summary>
    /// True while a piece from the queue is shown, and not the current task.
    /// </summary>
    private bool _isPassing;
    private bool _hasBegun;
    private float _timeLeft;

    void IUpdate.Update()
    {
        if (_news is null)
            return;

        // Taken before the subtraction, so that the one frame in which the time runs out can be
        // told from those after it. Only then does the caption change and the fade begin.
        var wasFresh = _timeLeft > 0;
        _timeLeft -= Clock.Delta;
        // A piece of news keeps the plate for its whole time, even if the current task changes
        // meanwhile.
        if (_isPassing && _timeLeft > 0)
            return;

        var wasPassing = _isPassing;
        _isPassing = _news.ToTell.TryDequeue(out var news);
        if (_isPassing)
        {
            Announce(news.Task, news.IsDone);
        }
        else if (_news.Current.id != _shown || wasPassing)
        {
            // If the player is still at the task followed before the news came, it returns without
            // sound or pop. Any other task counts as new.
            Announce(_news.Current.id, isTicked: false, isNew: _news.Current.id != _followed);
            // Only after Announce, which sets the shown task.
            _followed = _shown;
        }
        else if (wasFresh && _timeLeft <= 0)
        {
            NameQuest();
            this.FadeTo(QuietOpacity, 0.6f).Unscaled();
        }

        // The progress belongs to the current task, so it is hidden while news of another passes.
        ShowCount(_isPassing ? null : _news.Current.progress);
    }

    protected override void OnAttach()
    {
        (Artwork, Opacity) = (SkinArt.HudPlate, 0);
        this.LaidOut(new Row(16)).Padded(new Insets(20, 12, 26, 14));
        _tick = this.AddIcon(Paper.Box, 42, SkinColors.Lilac).AddIcon(Icons.Check, 52, Color.Hex(0x8CF06E)).At(Anchor.Center, 6, -6)
            .Hidden();
        var texts = this.AddColumn();
        _caption = texts.AddNote().Aligned(Anchor.Left).With(label => label.FontSize = SkinText.SmallestSize);
        _title = texts.AddText().Aligned(Anchor.Left).With(label => (label.FontSize, label.MaxSize) = (32, new Vector2(480, 200)));
        _count = this.AddHudText().Colored(SkinColors.Amber).With(label => label.Wraps = false).Hidden();
    }

    private void NameQuest() => (_caption.Term, _caption.Color) = (_catalogue.QuestOf(_shown)?.titleKey, SkinColors.Lilac);

    private void Announce(TaskId task, bool isTicked, bool isNew = true)
    {
        // A task without a title gets no time and fades the plate out, so it holds up the queue
        // for no longer than a frame. A quiet return gets none either, as it has nothing to
        // announce.
        var title = _catalogue.QuestOf(task)?.GetTask(task)?.titleKey;
        (_shown, _timeLeft) = (task, title is null || !isNew ? 0 : isTicked ? TickedSeconds : NewSeconds);
        Runtime.Tweens.StopFor(this);
        this.FadeTo(title is null ? 0 : isNew ? 1 : QuietOpacity, 0.25f).Unscaled();
        if (title is null)
            return;

        (_title.Term, _tick.Shown) = (title, isTicked);
        if (!isNew)
        {
            NameQuest();
            return;
        }

        // The task that is there when the level opens isn't announced as new.
        if (!_hasBegun && !isTicked)
            NameQuest();
        else
            (_caption.Term, _caption.Color) = isTicked ? ("TASK_DONE", _tick.Color) : ("TASK_NEW", SkinColors.Amber);
        _hasBegun = true;
        // A finished task pops its tick, a new one the whole plate.
        var popped = isTicked ? _tick.Object : Object;
        popped.LocalScale = new Vector3(isTicked ? 2.4f : 1.25f);
        popped.ScaleTo(1, 0.4f).Eased(Ease.OutBack).Unscaled();
        _audio.PlaySound(isTicked ? DoneSound : NewSound);
    }

    private void ShowCount(IProgress[]? progress)
    {
        // Only a counter in the first place is shown: 2 of 5 becomes "2/5". Anything else gives -1
        // and hides the label.
        var counter = progress is [CountProgress first, ..] ? first : null;
        var count = counter?.Count ?? -1;
        if (count == _shownCount)
            return;

        (_shownCount, _count.Shown, _count.Text) = (count, counter is not null, $"{counter?.Count}/{counter?.Max}");
    }
}
