/*
 * Presents an offer as a parcel that opens, and registers one such look for each of three offers,
 * which differ in the colour of the tape. ShowRewards fills the title, the sender and up to two
 * lines of rewards; ShowOpenAnim then lifts the lid and raises those lines out of the box. The
 * illusion rests on the order in which Build adds the pieces and on a mask that ends just below
 * the box's upper edge. Clear gives the reward views back to the pool.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Store.Shops;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Offers.Views;

/// <summary>A parcel on the doormat. Its lid comes off, and what is sold looks out.</summary>
public sealed class OfferSpecialToolView(Color tape) : OfferView
{
    /// <summary>
    /// Distance from the top of the stage to the box. The lid, the inside and the opening are all
    /// placed from it, so the parcel can be moved by this one number.
    /// </summary>
    private const float BoxTop = 222;
    /// <summary>
    /// As far as a Front picture is tall, which puts the front line just below the edge of the
    /// opening's mask.
    /// </summary>
    private const float Hidden = 150;
    private const float LidSeconds = 0.45f;
    private const float LidFall = 0.3f;
    private const float BreathSeconds = 1.6f;

    private static readonly LineRewardViewSetting Front = new(ImageSize: 150, TextSize: 42);
    private static readonly LineRewardViewSetting Back = new(ImageSize: 116, TextSize: 34);
    /// <summary>
    /// 222 - 22 = 200 from the top, so the closed lid overlaps the rim of the box.
    /// </summary>
    private static readonly Vector2 LidClosed = new(0, BoxTop - 22);

    [Inject] private readonly ShopsConfigHolder _shops = null!;
    [Inject] private readonly ViewPool _pool = null!;
    [Inject] private readonly StoreSpriteHolder _sprites = null!;

    private RewardLines? _rewards;
    private Element _things = null!;
    private Element _firstLine = null!;
    private Element _secondLine = null!;
    private Label _sender = null!;
    private Image _lid = null!;

    protected override string OpenSound => "event:/Popup/OpenSkinBoxWindow";

    public override async Task ShowRewards(string productId, IReadOnlyList<ProductPayout> payouts)
    {
        // The pattern takes only a title with at least one character. With no shop item, or a null
        // or empty title, the product id stands in.
        Frame.Title.Term = _shops.GetShopItem(productId)?.title is [_, ..] title ? title : productId;
        // An offer gets a sender of its own as soon as a text with its id exists, and the common
        // one until then.
        _sender.Term = Runtime.Texts.Has("OFFER_FROM_" + productId) ? "OFFER_FROM_" + productId : "OFFER_FROM";
        // Made at the first call, since the injected fields are not yet set when field
        // initializers run. Later calls use it again, and its Show returns the earlier views.
        _rewards ??= new RewardLines(_pool, _sprites);
        await _rewards.Show(payouts, (_firstLine, Front), (_secondLine, Back), Token);
    }

    /// <summary>
    /// May run again on a view that is already open, so the old tweens are stopped and the lid and
    /// the things put back first; the breathing at the end loops until it is stopped. Before that
    /// come 0.25 seconds of rest, 0.45 of lifting and 0.3 of falling, 1 second in all.
    /// </summary>
    public override void ShowOpenAnim()
    {
        base.ShowOpenAnim();
        Runtime.Tweens.StopFor(this);
        (_lid.Position, _lid.Object.LocalRotation, _lid.Object.LocalScale) = (LidClosed, Quaternion.Identity, Vector3.One);
        _things.Position = new Vector2(0, Hidden);
        Runtime.Tweens.Sequence(this)
            .Pause(0.25f)
            .Then(_lid.Object.MoveLocalTo(new Vector3(150, 40, 0), LidSeconds))
            .With(_lid.Object.RotateLocalTo(new Vector3(0, 0, 24), LidSeconds))
            .With(_things.Object.MoveLocalTo(Vector3.Zero, LidSeconds).Eased(Ease.OutBack))
            .Then(_lid.Object.MoveLocalTo(new Vector3(352, 222, 0), LidFall).Eased(Ease.InQuad))
            .With(_lid.Object.RotateLocalTo(new Vector3(0, 0, 76), LidFall).Eased(Ease.InQuad))
            .With(_lid.Object.ScaleTo(0.72f, LidFall))
            .Then(_things.Object.MoveLocalTo(new Vector3(0, 8, 0), BreathSeconds).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth))
            .Unscaled();
    }

    public override void Clear()
    {
        // Null if no rewards were ever shown.
        _rewards?.Clear();
        base.Clear();
    }

    protected override void Build(Element root)
    {
        // Has to come first, because it creates the Frame that the stage is added to.
        base.Build(root);
        var stage = Frame.Body.AddImage("Doorstep", ParcelArt.Doorstep).Sized(ParcelArt.StageSize.X, ParcelArt.StageSize.Y);
        stage.AddStyled("Mat", "OFFER_MAT", SkinText.Lettered, 44, Color.Hex(0x3A2418)).At(Anchor.Bottom, 0, -20).Wraps = false;
        stage.AddImage("Inside", ParcelArt.Inside).At(Anchor.Top, 0, BoxTop - 52).Sized(ParcelArt.BoxSize.X, 60);

        // The box hides what is still in it; above it there is room for the things to come out.
        var opening = stage.Add("Opening").At(Anchor.Top).Sized(ParcelArt.StageSize.X, BoxTop + 34).With(part => part.Masks = true);
        _things = opening.Add("Things").Filling();
        // Added before the front line, so the larger front pictures overlap the back ones.
        _secondLine = _things.Add("Back").LaidOut(new Row(24)).At(Anchor.Top, 0, 6);
        _firstLine = _things.Add("Front").LaidOut(new Row(14)).At(Anchor.Bottom);

        // Added after the opening, so the front of the box covers the 34 units by which the
        // opening reaches below the rim.
        var box = stage.AddImage("Box", ParcelArt.Box(tape)).At(Anchor.Top, 0, BoxTop).Sized(ParcelArt.BoxSize.X, ParcelArt.BoxSize.Y);
        var label = box.AddSlip("Label", Paper.Cream).At(Anchor.Center).Sized(476).Turned(-2.5f);
        _sender = label.AddStyled("Sender", null, SkinText.Handwritten, 28, Paper.Ink);
        _lid = stage.AddImage("Lid", ParcelArt.Lid(tape)).At(Anchor.Top, LidClosed.X, LidClosed.Y)
            .Sized(ParcelArt.LidSize.X, ParcelArt.LidSize.Y);
        // The lid turns and shrinks about its middle as it falls.
        _lid.Pivot = Anchor.Center;
    }
}

/// <summary>
/// Each key gets a factory and not a view, so every use of a template builds its own parcel in that
/// offer's tape colour.
/// </summary>
public sealed class OfferTemplates : ITemplateSet
{
    public void AddTo(ContentCatalog content)
    {
        Add("StarterPackOffer", SkinColors.Amber);
        Add("LostPropertyOffer", SkinColors.Blue);
        Add("SuppliesOffer", SkinColors.Berry);

        void Add(string key, Color tape) => content.AddTemplate(key, root => root.Add(new OfferSpecialToolView(tape)));
    }
}
