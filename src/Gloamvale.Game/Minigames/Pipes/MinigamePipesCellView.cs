/*
 * Shows one cell of the board: a button that holds the image of the piece and a mark for a battery
 * or a bulb. Build makes the controls, Init fits them to a kind, and MarkAsSource or
 * MarkAsDestination has to come after Init, which hides the mark and sets the lock anew. A click
 * turns the piece and then raises OnClick, by which the grid checks the board.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Minigames.Pipes;

[Template]
public sealed class MinigamePipesCellView : ElementView
{
    private static readonly Artwork Battery = Icons.Painted(
        ("M9.5 2H14.5V5H9.5Z", SkinColors.Lilac),
        ("M5.5 4.5H18.5V22H5.5Z", SkinColors.Moss),
        ("M13.6 6.8 8.2 14H11.4L10.2 20 15.8 12.2H12.6Z", SkinColors.Amber));

    private static readonly Artwork DarkBulb = Bulb(SkinColors.Violet);
    private static readonly Artwork LitBulb = Bulb(Color.Hex(0xFFE45C));

    [Inject] private readonly IAudioSystem _audio = null!;
    private Image _mark = null!;
    private Image _pipeImage = null!;

    /// <summary>After the piece has turned.</summary>
    public event Action? OnClick;

    public Button Button { get; private set; } = null!;

    public Pipe? Pipe { get; private set; }

    /// <summary>
    /// The button itself holds the lock, so one flag stops clicks and also tells Scramble which
    /// cells to skip.
    /// </summary>
    public bool IsLockedRotation
    {
        get => !Button.Interactable;
        set => Button.Interactable = !value;
    }

    /// <summary>Sets all that an earlier use may have changed. Without a kind the cell is empty.</summary>
    public void Init(PipeData? kind)
    {
        // A new Pipe sets the image back to angle 0 and its unlit sprite, so no turn from an
        // earlier board remains.
        Pipe = kind is null ? null : new Pipe(_pipeImage, kind);
        (Button.Shown, _mark.Shown, IsLockedRotation) = (kind is not null, false, kind is null);
        Button.Artwork = SkinArt.Card;
        _pipeImage.Shown = kind?.Sprite is not null;
    }

    public void MarkAsSource() => Mark(Battery);

    public void MarkAsDestination()
    {
        Mark(DarkBulb);
        // The handler sits on the Pipe, which Init replaces, so a reused cell does not keep it.
        Pipe?.OnPipeConnecteChanged += isFull => _mark.Artwork = isFull ? LitBulb : DarkBulb;
    }

    /// <summary>
    /// The grid adds its handler each time it places a cell; without this a reused cell would check
    /// the board more than once per click.
    /// </summary>
    public override void OnPush()
    {
        (OnClick, Pipe) = (null, null);
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        // Locked cells are disabled buttons, so Disabled takes the Normal color to keep them from
        // looking different.
        Button = root.AddCardButton("Cell").Filling();
        (Button.HoverGrowth, Button.Colors) = (0, Button.Colors with { Disabled = Button.Colors.Normal });
        _pipeImage = root.AddImage("Pipe", null).Filling();
        _mark = root.AddImage("Mark", null).Filling();
        Button.Clicked += OnButtonClick;
    }

    private static Artwork Bulb(Color glass) =>
        Icons.Painted(("M9 17H15V21.5H9Z", SkinColors.Lilac), ("M9 17Q8.8 15 7.3 13.6A6.6 6.6 0 1 1 16.7 13.6Q15.2 15 15 17Z", glass));

    private void Mark(Artwork mark)
    {
        _mark.Artwork = mark;
        _mark.Shown = true;
        Button.Artwork = SkinArt.Well;
        IsLockedRotation = true;
    }

    private void OnButtonClick()
    {
        _audio.PlaySound(UiSounds.Button);
        // The openings change at once and only the image takes time, so OnClick already finds the
        // new state.
        Pipe?.RotateAnimated();
        OnClick?.Invoke();
    }
}
