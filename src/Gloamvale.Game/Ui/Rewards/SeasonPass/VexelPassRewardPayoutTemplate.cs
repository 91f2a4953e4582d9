/*
 * Lays out a fixed number of slots, each with a picture and a text, and fills them with the things
 * of a prize. For makes the slots and has to come once, before Populate, which may then be called
 * again for each new prize. Pictures are loaded one after another, and _population tells a waiting
 * call whether it is still the latest.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.SeasonPass;

/// <summary>Shows a prize's things side by side. Whatever finds no room is left out.</summary>
public sealed class VexelPassRewardPayoutTemplate : Element
{
    private readonly List<VexelPassRewardPayoutView> _payoutViews = [];
    /// <summary>
    /// The number of the latest call. If call 1 is waiting when call 2 starts, it finds 2 here
    /// afterwards and stops, so it can't write over the newer prize.
    /// </summary>
    private int _population;

    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    public VexelPassRewardPayoutTemplate For(int payouts, float iconSize, float fontSize, Color ink)
    {
        this.LaidOut(new Row(8));
        for (var i = 0; i < payouts; i++)
            _payoutViews.Add(new VexelPassRewardPayoutView(this, iconSize, fontSize, ink));
        return this;
    }

    /// <summary>A later call takes over from one that still waits for its pictures.</summary>
    public async Task Populate(IReadOnlyList<ProductPayout> payouts)
    {
        var population = ++_population;
        foreach (var (index, view) in _payoutViews.Index())
            view.Shown = index < payouts.Count;
        // Zip ends with the shorter list: with two slots and three things, the third is dropped.
        foreach (var (view, payout) in _payoutViews.Zip(payouts))
        {
            // Text first and no picture, so that this slot doesn't show an earlier prize's picture
            // during the wait.
            view.Setup(null, NameOf(payout));
            var sprite = await _sprites.GetSprite(payout);
            if (population != _population || IsDestroyed)
                return;
            view.Setup(sprite, NameOf(payout));
        }
    }

    /// <summary>
    /// A skin shows its translated name, as its count would say little. Other things show the
    /// count, so 5 becomes "x5".
    /// </summary>
    private string NameOf(ProductPayout payout) =>
        payout.id is PayoutId.Skin or PayoutId.HouseSkin ? Runtime.Texts.Get(payout.name ?? "") : $"x{payout.count}";
}

/// <summary>One thing of a prize, and how many there are.</summary>
internal sealed class VexelPassRewardPayoutView
{
    private readonly Element _root;
    private readonly Image _icon;
    private readonly Label _text;

    public VexelPassRewardPayoutView(Element parent, float iconSize, float fontSize, Color ink)
    {
        _root = parent.Add("Payout").LaidOut(new Column(0, Stretches: false));
        _icon = _root.AddIcon(Icons.Gift, iconSize);
        _text = _root.AddStyled("Count", null, SkinText.Strong, fontSize, ink);
        _text.MaxSize = new Vector2(iconSize * 1.5f, 64);
    }

    public bool Shown
    {
        get => _root.Shown;
        set => _root.Shown = value;
    }

    /// <summary>
    /// Without a picture the icon turns transparent but isn't hidden, so it keeps its room above
    /// the text.
    /// </summary>
    public void Setup(Artwork? sprite, string text) => (_icon.Artwork, _icon.Opacity, _text.Text) = (sprite, sprite is null ? 0 : 1, text);
}
