using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Rewards;

/// <summary>A row of a promo code's gifts.</summary>
[Template]
public sealed class PromocodeRewardItemView : ElementView
{
    private Label _textTitle = null!;
    private Label _textCount = null!;
    private Image _image = null!;

    public void Setup(string title, int count, Artwork? image) =>
        (_textTitle.Text, _textCount.Text, _image.Artwork) = (title, $"X{count}", image);

    protected override void Build(Element root)
    {
        root.LaidOut(new Row(20)).MinSize = new Vector2(0, 96);
        _image = root.AddIcon(Icons.Gift, 88);
        _textTitle = root.AddText().Aligned(Anchor.Left).Growing();
        _textCount = root.AddHudText().Colored(SkinColors.Amber).With(label => label.Wraps = false);
    }
}
