/*
 * Fills the note of VexelPassTaskView with a task of the event, whose points are claimed through
 * EventTaskManager.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A job that stays as long as the season.</summary>
[Template]
public sealed class VexelPassEventTaskView : VexelPassTaskView
{
    public static readonly Vector2 Size = new(690, 214);

    [Inject] private readonly EventTaskManager _eventTaskManager = null!;

    protected override TaskManager Tasks => _eventTaskManager;

    /// <summary>
    /// A config without an icon gives null, which makes ShowPicture leave the picture hidden
    /// instead of looking for a key without a name.
    /// </summary>
    protected override string? PictureKey => string.IsNullOrEmpty(Task.Config.icon) ? null : $"Pictures/Items/{Task.Config.icon}";

    public void Setup(TaskData task) => SetUp(task);

    protected override void Build(Element root) => BuildNote(root, pictureSize: 112, textSize: 30);
}
