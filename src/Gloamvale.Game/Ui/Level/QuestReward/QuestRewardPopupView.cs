using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Skins;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Ui.Level.QuestReward;

[WindowTemplate(WindowType.QuestRewardWindow, WindowAttribute.Modal, WindowAttribute.PromptMessage)]
public sealed class QuestRewardPopupView : ViewUi<QuestRewardPopup, ICloseClick>
{
    private const float TurnSeconds = 7;

    // Far from all that the minimap, which draws the same layer, could see.
    private static readonly Vector3 StagePlace = new(5000, -500, 0);

    private Element _tiles = null!;
    private Image _skinGroup = null!;
    private SceneObject? _stage;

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

    /// <summary>As a hologram that stands still and turns.</summary>
    public void SetSkin(ICharacterSkin skin)
    {
        (_stage ??= BuildStage()).IsActive = _skinGroup.Shown = true;
        var (model, turntable) = (skin.SkinComponent.Object, _stage.Find("Turntable")!);
        model.SetParent(turntable, keepWorldPose: false);
        (model.LocalPosition, model.LocalRotation, model.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        foreach (var material in skin.SetShader([Const.AlphatestHologramShader, Const.AlphatestHologramShader]))
        {
            material.Set(Const.ScanScale, 0.1f);
            material.Set(Const.RimColor, new Color(0, 0.8f, 1));
        }

        skin.SetLayer(Layers.MiniMapRender);
        skin.AnimatorController.Play(Runtime.Content.Require<Model>(skin.CurrSkin.ClipsModel).Clip("defaultIdle"));
        skin.AnimatorController.Speed = 0;
        turntable.RotateBy(new Vector3(0, 360, 0), TurnSeconds).Eased(Ease.Linear).Looped().Unscaled().For(this);
    }

    public override void OnPush()
    {
        Runtime.Tweens.StopFor(this);
        _stage.OrNull()?.IsActive = false;
        base.OnPush();
    }

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("QUEST_REWARD_TITLE", width: 1040);
        dialog.CloseButton.Hidden();
        dialog.AddMessage("QUEST_REWARD_TEXT");
        _skinGroup = dialog.Body.AddRow().AddImage("Skin").Sized(340, 340).Hidden();
        _tiles = dialog.Body.AddRow(24);
        OnClick(dialog.Buttons.AddButton("Collect", "QUEST_REWARD_COLLECT", icon: Icons.Gift), this.Event1);
    }

    private SceneObject BuildStage()
    {
        var (stage, picture) = (Runtime.CreateObject("RewardStage"), Picture.ForCamera(384, 384));
        stage.Position = StagePlace;
        stage.AddChild("Turntable").LocalAngles = new Vector3(0, 200, 0);
        stage.AddChild("Camera", new Vector3(0, 1.15f, -4.6f)).Add(new Camera
        {
            Target = picture,
            FieldOfView = 32,
            Far = 10,
            Background = Background.Color,
            Layers = LayerMask.Of(Layers.MiniMapRender),
            Atmosphere = new Atmosphere(),
        });
        _skinGroup.Artwork = new PictureArtwork(picture);
        return stage;
    }
}
