using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.QuestReward;

[WindowTemplate(WindowType.QuestRewardWindow, WindowAttribute.Modal, WindowAttribute.PromptMessage)]
public sealed class QuestRewardPopupView : ViewUi<QuestRewardPopup, ICloseClick>
{
    private Element _tiles = null!;
    private Image _skinGroup = null!;

    public override WindowCanvasConfig CanvasConfig => WindowCanvasConfig.Unasked;

    public Picture SkinPicture { get; } = Picture.ForCamera(384, 384);

    public void ClearRewards()
    {
        foreach (var tile in _tiles.Object.Children.ToArray())
            tile.Destroy();
        _skinGroup.Shown = false;
    }

    public void SetApples(int count)
    {
        if (count > 0)
            AddItem(Icons.Apple, count);
    }

    public void AddItem(Artwork icon, int count)
    {
        var tile = _tiles.AddCard("Reward").Sized(200).LaidOut(new Column(4, Stretches: false));
        tile.AddIcon(icon, 140);
        tile.AddHudText().With(label => label.FontSize = 46).Text = $"+{count}";
        tile.Object.LocalScale = new Vector3(0.01f);
        tile.Object.ScaleTo(1, 0.35f).Eased(Ease.OutBack).Delayed(0.2f * _tiles.Object.Children.Count).Unscaled();
    }

    public void ShowSkin() => _skinGroup.Shown = true;

    public override void OnPush() => SkinPicture.Release();

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("QUEST_REWARD_TITLE", width: 1040);
        dialog.CloseButton.Hidden();
        dialog.AddMessage("QUEST_REWARD_TEXT");
        _skinGroup = dialog.Body.AddRow().AddImage("Skin", new PictureArtwork(SkinPicture)).Sized(340, 340).Hidden();
        _tiles = dialog.Body.AddRow(24);
        OnClick(dialog.Buttons.AddButton("Collect", "QUEST_REWARD_COLLECT", icon: Icons.Gift), this.Event1);
    }
}
