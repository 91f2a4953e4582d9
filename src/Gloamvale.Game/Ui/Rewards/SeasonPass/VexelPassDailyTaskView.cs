using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Configs;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A job of today, in the words of the person who gives it.</summary>
[Template]
public sealed class VexelPassDailyTaskView : VexelPassTaskView
{
    public static readonly Vector2 Size = new(700, 262);

    [Inject] private readonly DailyTaskManager _dailyTaskManager = null!;
    private Button _hintButton = null!;
    private bool _hintsAllowed;

    protected override TaskManager Tasks => _dailyTaskManager;

    protected override string? PictureKey => TaskOwnerSprites.GetSpriteName(Task.Config.owner);

    public void Setup(TaskData task, bool hintsAllowed)
    {
        _hintsAllowed = hintsAllowed;
        SetUp(task);
        var isSign = task.Config.owner == TaskOwner.Neighbor;
        (Note.Artwork, Note.Color) = isSign ? (SeasonArt.Sign, Color.White) : (Paper.Slip, TaskOwnerSprites.PaperOf(task.Config.owner));
        WriteIn(isSign ? Paper.Cream : Paper.Ink);
        Note.Turned(task.Index % 3 - 1);
    }

    public override void UpdateView()
    {
        base.UpdateView();
        _hintButton.Shown = _hintsAllowed && Task.IsHintAwailable && _dailyTaskManager.CanShowHint;
    }

    protected override void Build(Element root)
    {
        BuildNote(root, pictureSize: 168, textSize: 34);
        _hintButton = AddSmallButton("Hint", "PASS_HINT", Icons.Video, () => _dailyTaskManager.ShowHint(Task));

        // It starts a commercial. Without the page's first focus it takes no second press that was meant for turning the page.
        _hintButton.StandsBack = true;
    }
}

/// <summary>What the people who leave jobs look like, and what they write on.</summary>
internal static class TaskOwnerSprites
{
    /// <summary>Null for somebody of whom there is no picture.</summary>
    public static string? GetSpriteName(TaskOwner owner) => owner switch
    {
        TaskOwner.Piter => "Pictures/Portraits/Peter",
        TaskOwner.Unknown or TaskOwner.Emily or TaskOwner.Phoebe => null,
        _ => $"Pictures/Portraits/{owner}",
    };

    public static Color PaperOf(TaskOwner owner) => owner switch
    {
        TaskOwner.Agatha => Color.Hex(0xE6DCF7),
        TaskOwner.Boy => Color.Hex(0xDDF0DC),
        TaskOwner.Brancy => Color.Hex(0xFBDCEB),
        TaskOwner.Mary => Color.Hex(0xFFF3B8),
        TaskOwner.Piter => Color.Hex(0xFCE0C6),
        TaskOwner.Policeman => Color.Hex(0xD6E4FA),
        _ => Color.White,
    };
}
