/*
 * Builds, fills and claims a task note for the daily and the event views. A subclass must call
 * BuildNote in its Build before anything else, then pass its task to SetUp, which ends in
 * UpdateView. UpdateView writes everything anew from the task, so it can be repeated after each
 * change. Tasks and PictureKey are where the subclasses differ: who pays out a claim, and which
 * picture is loaded.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Rewards.SeasonPass.Tasks;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;
using TaskStatus = Gloamvale.Game.Rewards.SeasonPass.Tasks.TaskStatus;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>A job as a note: who or what it is about, what to do, how far it is, and what it pays. A done one is stamped.</summary>
public abstract class VexelPassTaskView : ElementView, IAssetRequestor
{
    [Inject] private readonly AssetProvider _assetProvider = null!;
    [Inject] private readonly IAudioSystem _audio = null!;
    private ProgressBar _progressSlider = null!;
    private Label _progressText = null!;
    private Label _experianceText = null!;
    private Element _completedViewRoot = null!;
    private Button _claimButton = null!;
    /// <summary>
    /// The key last asked for, whether its picture is shown, still loading or missing. ShowPicture
    /// compares with it to avoid loading twice.
    /// </summary>
    private string? _pictureKey;

    public event Action<IAssetRequestor>? Disposed;

    protected abstract TaskManager Tasks { get; }

    protected TaskData Task { get; private set; } = null!;

    protected Image Note { get; private set; } = null!;

    protected Image Picture { get; private set; } = null!;

    protected Label DescriptionText { get; private set; } = null!;

    /// <summary>Beside the points.</summary>
    protected Element Buttons { get; private set; } = null!;

    protected abstract string? PictureKey { get; }

    /// <summary>
    /// Forgetting the key makes the next UpdateView load the picture again, even for the same task.
    /// </summary>
    public override void OnPush()
    {
        base.OnPush();
        (_pictureKey, Picture.Shown) = (null, false);
        Disposed?.Invoke(this);
    }

    public virtual void UpdateView()
    {
        var config = Task.Config;
        _experianceText.Text = $"+{config.points}";
        // The cast keeps the fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
        // Math.Max avoids a division by zero when the count is 0.
        _progressSlider.Value = (float)Task.Progress / Math.Max(1, config.count);
        _progressText.Text = $"{Task.Progress}/{config.count}";
        DescriptionText.Text = Runtime.Texts.Format(config.descriptionKey ?? "", config.count);
        // The stamp stays on after the claim, while the button shows only before it. The button is
        // also made pressable again here, since Claim turns it off.
        _completedViewRoot.Shown = Task.Status is TaskStatus.Completed or TaskStatus.Claimed;
        (_claimButton.Shown, _claimButton.Interactable) = (Task.Status == TaskStatus.Completed, true);
        ShowPicture(Token).Forget(Log);
    }

    protected void SetUp(TaskData task)
    {
        Task = task;
        _claimButton.Object.Name = $"Collect{task.Index + 1}";
        UpdateView();
    }

    protected void WriteIn(Color ink) => DescriptionText.Color = _progressText.Color = _experianceText.Color = ink;

    protected void BuildNote(Element root, float pictureSize, float textSize)
    {
        Note = root.AddImage("Note", Paper.Slip).Filling().LaidOut(new Row(22)).Padded(new Insets(22, 16, 26, 16));
        Picture = Note.AddIcon(Paper.Stranger, pictureSize).Hidden();

        var words = Note.AddColumn(10).Growing();
        DescriptionText = words.AddStyled("Description", null, SkinText.Handwritten, textSize, Paper.Ink).Aligned(Anchor.Left);
        // A fixed height, so that long and short descriptions take equal room: a text size of 30
        // gives 87.
        DescriptionText.Height = textSize * 2.9f;
        var progress = words.AddRow(16);
        _progressSlider = progress.AddProgressBar(24).Growing();
        _progressText = progress.AddStyled("Progress", null, SkinText.Strong, 28, Paper.Ink).With(label => label.Wraps = false);
        // The least height leaves room for the buttons, which are 66 high, so the row doesn't
        // shrink when they are hidden.
        var pay = words.AddRow(10).With(row => row.MinSize = new Vector2(0, 68));
        pay.AddIcon(Icons.GoldStar, 40);
        _experianceText = pay.AddStyled("Points", null, SkinText.Strong, 38, Paper.Ink).Aligned(Anchor.Left).Growing();
        _experianceText.Wraps = false;
        Buttons = pay.AddRow(12);
        _claimButton = Buttons.AddButton("Collect", "PASS_CLAIM_POINTS", ButtonKind.Positive).Smaller().Sized(null, 66);
        _claimButton.Clicked += () => Claim().Forget(Log);

        _completedViewRoot = Note.AddStamp().At(Anchor.BottomLeft, 10, -16);
    }

    /// <summary>
    /// Needs the Buttons row, so BuildNote has to run first. The button's action runs after the
    /// sound has been started.
    /// </summary>
    protected Button AddSmallButton(string name, string term, Artwork icon, Action press)
    {
        var button = Buttons.AddButton(name, term, ButtonKind.Secondary, icon)
            .Smaller().Sized(null, 66).Padded(new Insets(16, 2, 16, SkinArt.Lip));
        button.Clicked += () => Press(press);
        return button;
    }

    private void Press(Action action)
    {
        _audio.PlaySound(UiSounds.Button);
        action();
    }

    private async Task Claim()
    {
        // Taken before the wait, so that the check afterwards asks about the token that was valid
        // when the button was pressed.
        var token = Token;
        _audio.PlaySound(UiSounds.Button);
        // Off during the wait, so that a second press can't send a second claim. UpdateView turns
        // it on again.
        _claimButton.Interactable = false;
        await Tasks.Claim(Task);
        if (!token.IsCancellationRequested)
            UpdateView();
    }

    private async Task ShowPicture(CancellationToken token)
    {
        var key = PictureKey;
        // UpdateView comes here on each change of progress. With an unchanged key the picture
        // stays as it is and doesn't flicker.
        if (key == _pictureKey)
            return;

        (_pictureKey, Picture.Opacity) = (key, 0);
        // No key, or a key without content, hides the picture, and the words get its room.
        Picture.Shown = key is not null && Runtime.Content.Has<Picture>(key);
        if (!Picture.Shown)
            return;

        var picture = await _assetProvider.Get<Picture>(this, key!);
        // The note may have been given another task during the wait. Its key then differs, and the
        // late picture is dropped.
        if (!token.IsCancellationRequested && key == _pictureKey)
            (Picture.Artwork, Picture.Opacity) = (new PictureArtwork(picture), 1);
    }
}
