/*
 * Slides a bar of rarity filters in from the right edge and gives the caller one answer. Open
 * takes the filter in force and the callback, and passes the filter to the view, which from then
 * on keeps what the player picks. A button or Back ends in OnEvent, which answers with the view's
 * filter on Apply and with the opening one otherwise, then lets the bar slide out before the
 * window closes. That exit can be cut short by a new opening, so the closing step checks how the
 * slide ended.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins.Boxes;
using Gloamvale.Game.Skins.Selection;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Wardrobe;

/// <summary>The filter that is in force, and who hears of the next one. Closing hands the old one back.</summary>
public readonly record struct SkinRarityFilterPopupData(SkinRarityFilter SkinRarityFilter, Action<SkinRarityFilter>? OnComplete);

public sealed class SkinRarityFilterWindow(SkinRarityFilterWindowView view, IWindowHandler windows)
    : Controller<SkinRarityFilterWindowView>(view, windows), SkinRarityFilterWindowView.IBtnClick
{
    /// <summary>
    /// Keeps its callback only until the answer is given; the filter stays, as the closing answer
    /// still needs it.
    /// </summary>
    private SkinRarityFilterPopupData _data;

    public override void Open(object? openData)
    {
        // Opened without the expected data, it runs on the default filter and a null callback.
        _data = openData is SkinRarityFilterPopupData data ? data : default;
        // OnEvent turns the pointer off for the way out, and a window called back would otherwise
        // stay deaf.
        ConcreteView.Transform.IgnoresPointer = false;
        ConcreteView.SetSkinRarityFilter(_data.SkinRarityFilter);
        ConcreteView.SlideTo(0);
    }

    public override void Back() => OnEvent(SkinRarityFilterWindowView.ButtonType.Close);

    public void OnEvent(SkinRarityFilterWindowView.ButtonType button)
    {
        // In the tuple below, the right side is evaluated first, so answer gets the callback
        // before the field loses it. A second press during the slide then finds null and answers
        // nobody twice.
        var isApplied = button == SkinRarityFilterWindowView.ButtonType.Apply;
        (var answer, _data) = (_data.OnComplete, _data with { OnComplete = null });

        // The answer is given at once, while the bar is still sliding out.
        ConcreteView.Transform.IgnoresPointer = true;
        Runtime.Log.Raise(answer, isApplied ? ConcreteView.SkinRarityFilter : _data.SkinRarityFilter);
        CloseWhenGone(Token).Forget(Runtime.Log);
    }

    /// <summary>Unless it has been called back on its way out.</summary>
    private async Task CloseWhenGone(CancellationToken opening)
    {
        // Both must hold, or Close would shut a window that has meanwhile been opened again.
        if (await ConcreteView.SlideTo(SkinRarityFilterWindowView.BarWidth) && !opening.IsCancellationRequested)
            Close();
    }
}

/// <summary>Four paper labels in the rarities' colours; the chosen one is larger.</summary>
[WindowTemplate(WindowType.SkinRarityFilter, WindowAttribute.Modal)]
public sealed class SkinRarityFilterWindowView : ViewUi<SkinRarityFilterWindow, SkinRarityFilterWindowView.IBtnClick>
{
    /// <summary>
    /// Both the bar's width and its way out: anchored and pivoted on the right, it stands wholly
    /// off the screen at x = 620.
    /// </summary>
    public const float BarWidth = 620;

    private const float DurationAnimation = 0.25f;

    private readonly List<(SkinRarityFilter Filter, Button Label)> _labels = [];
    private Image _fade = null!;
    private Image _bar = null!;

    public enum ButtonType
    {
        Close = 0,
        Apply = 1,
    }

    public interface IBtnClick : IEvent<IBtnClick, ButtonType>;

    public SkinRarityFilter SkinRarityFilter { get; private set; }

    /// <summary>
    /// Runs for Open and for a click on a label; such a click reaches the caller only when Apply
    /// reads the property.
    /// </summary>
    public void SetSkinRarityFilter(SkinRarityFilter filter)
    {
        SkinRarityFilter = filter;
        foreach (var (each, label) in _labels)
        {
            // An earlier scaling may still run after quick clicks, and two at once would pull the
            // label to different sizes.
            Runtime.Tweens.StopFor(label.Object);
            _ = label.Object.ScaleTo(each == filter ? 1.16f : 0.92f, 0.3f).Eased(Ease.OutBack).Unscaled();
            (label.IsChosen, label.Opacity) = each == filter ? (true, 1) : (false, 0.75f);
        }
    }

    /// <summary>At 0 the bar is in its place, and the rest of the screen is dark.</summary>
    public Tween SlideTo(float x)
    {
        // The old tweens go first, so a bar called back midway turns round where it is.
        Runtime.Tweens.StopFor(_fade);
        Runtime.Tweens.StopFor(_bar.Object);
        _ = _fade.FadeTo(x == 0 ? 1 : 0, DurationAnimation).Unscaled();
        return _bar.Object.MoveLocalTo(new Vector3(x, 0, 0), DurationAnimation).Eased(Ease.OutQuad).Unscaled();
    }

    /// <summary>
    /// Puts the bar outside and the tint out, so that SlideTo(0) has the full 620 to cover.
    /// </summary>
    public override Task OnPop()
    {
        (_fade.Opacity, _bar.Position) = (0, new Vector2(BarWidth, 0));
        return Task.CompletedTask;
    }

    protected override void Build(Element root)
    {
        _fade = root.AddTint().With(tint => tint.Color = tint.Color with { A = 0.8f });
        _bar = root.AddPanel("Bar").Spanning(Anchor.TopRight, Anchor.BottomRight, new Insets(0, -30)).Sized(BarWidth);
        _bar.Pivot = Anchor.Right;
        _bar.LaidOut(new Column(34, Stretches: false));
        _bar.AddHeading("WARDROBE_FILTER_TITLE");
        var labels = _bar.Add("Labels").LaidOut(new Column(34, Stretches: false));
        // The filter's Common wears the colour of SkinRarity.UNCOMMON, so the pairs can't be
        // derived from the names. Each filter's name also goes into its text key, as in
        // WARDROBE_FILTER_Rare, so renaming one needs a new text.
        foreach (var (filter, color) in new[]
        {
            (SkinRarityFilter.All, Paper.Cream), (SkinRarityFilter.Common, SkinRarity.UNCOMMON.ToColor()),
            (SkinRarityFilter.Rare, SkinRarity.RARE.ToColor()), (SkinRarityFilter.Epic, SkinRarity.EPIC.ToColor()),
        })
        {
            var label = labels.AddControl<Button>($"{filter}", Paper.Slip, growth: 0.03f).Sized(400, 110).LaidOut(new Row());
            (label.Color, label.IsOption) = (color, true);
            label.AddStyled("Caption", $"WARDROBE_FILTER_{filter}", SkinText.Lettered, 44, Paper.Ink).Wraps = false;
            label.Clicked += () => SetSkinRarityFilter(filter);
            _labels.Add((filter, label));
        }

        OnClick(_bar.AddButton("Apply", "WARDROBE_FILTER_APPLY"), () => this.Event1(ButtonType.Apply));
        OnClick(_bar.AddWayOut("Close", Icons.Close, 80).At(Anchor.TopLeft, -24, 60), () => this.Event1(ButtonType.Close));
    }
}
