/*
 * Shows one received reward as a card, with either an icon and a count or a live costume preview
 * and its name. UpdateRewardInfo and SetSkin write to the same label, and SetSkin also decides
 * which of the two pictures is seen. Clear empties what a costume leaves behind, so that the view
 * can serve for another reward.
 */
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Widgets;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards.Panels;

/// <summary>One of the things that a player has received: a picture with its count, or a costume in person with its name.</summary>
[Template]
public sealed class SimpleRewardItemView : ElementView
{
    private const float ShineRotateSpeed = 20;

    private static readonly Vector2 SkinSize = new(330, 420);

    [Inject] private readonly ViewPool _pool = null!;

    private readonly Picture _stage = Picture.ForCamera((int)SkinSize.X, (int)SkinSize.Y);
    private Image _card = null!;
    private Image _icon = null!;
    private Image _skin = null!;
    private Label _text = null!;

    public void UpdateRewardInfo(Artwork? sprite, int count) => (_icon.Artwork, _text.Text) = (sprite, RewardTexts.Amount(count));

    /// <param name="place">Each of the skins that are shown together needs a stage of its own.</param>
    public async Task SetSkin(Skins.Skin? skin, int place)
    {
        (_icon.Shown, _skin.Shown) = (skin is null, skin is not null);
        // Without a costume the icon and the count stay as UpdateRewardInfo set them, and no
        // preview is fetched.
        if (skin is null)
            return;

        _text.Term = skin.Id;
        // The preview comes from the pool and draws into this view's own picture. The costume is
        // created before the idle animation is started on it.
        var preview = await _pool.PopPreview(SkinStage.GiftPlace(place), _stage, Token);
        await preview.CreateSkin(skin);
        preview.PlayAnim(Const.SkinCatalogAnimationIdle);
    }

    /// <summary>
    /// The card is made tiny and transparent before the pause, so it stays unseen until its delay
    /// is over. Different delays let several cards appear in turn.
    /// </summary>
    public void ShowIntroAnimation(float delay, float duration)
    {
        (_card.Object.LocalScale, _card.Opacity) = (new Vector3(0.01f), 0);
        _ = Runtime.Tweens.Sequence(this)
            .Pause(delay)
            .Then(_card.Object.ScaleTo(1, duration).Eased(Ease.InOutBounce))
            .With(_card.FadeTo(1, duration).Eased(Ease.InOutBounce))
            .Unscaled();
    }

    public override void Clear()
    {
        base.Clear();
        // A costume's name would otherwise remain on the label for the next reward.
        _text.Term = null;
        _stage.Release();
    }

    protected override void Build(Element root)
    {
        _card = root.LaidOut(new Row()).AddCard("Reward").Sized(300).LaidOut(new Column(10, Stretches: false));
        var place = _card.Add("Place").Sized(256, 280);
        place.AddImage("Shine", SkinArt.Rays, SkinColors.Amber with { A = 0.35f }).At(Anchor.Center).Sized(300, 300)
            .Object.Add(new RotationImageUI(ShineRotateSpeed));
        _icon = place.AddIcon(Icons.Gift, 190).At(Anchor.Center);
        // Both sides are scaled by 0.7, to 231 by 294, so the costume keeps the proportions of its
        // camera picture.
        _skin = place.AddImage("Skin", new PictureArtwork(_stage)).At(Anchor.Center).Sized(SkinSize.X * 0.7f, SkinSize.Y * 0.7f);
        _text = _card.AddHudText().With(label => label.FontSize = 40).Sized(256, 96);
    }
}
