/*
 * Sells a duplicate skin behind a window that shows it twice. Open puts name and price into the
 * view and starts loading the stage, whose camera renders into the view's picture. The button only
 * closes the window, and the sale itself happens in OnClose, so that every way of closing leads to
 * it.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

public interface ISellBtnClick : IEvent<ISellBtnClick>;

/// <summary>For a skin that the player has already. It can only be sold, so it is sold however the window ends.</summary>
public sealed class SkinOhNoPanel(
    SkinOhNoPanelView view, IWindowHandler windows, SkinsController skins, ViewPool pool, TimeManager time, ISceneController scenes,
    AnalyticProvider analytics) : Controller<SkinOhNoPanelView>(view, windows), ISellBtnClick
{
    private Skin? _skin;
    private OhNoOpenedSkinBoxPoolable? _stage;

    public override void Open(object? openData)
    {
        _skin = openData as Skin ?? throw new ArgumentException("The panel needs the duplicate skin.");
        ConcreteView.Show(_skin);
        if (!scenes.IsMainMenu())
            time.PauseGame(this);
        // Not awaited, so the price and the button are there while the models are still loading.
        ShowTwins(_skin).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _stage?.Push();
        time.ResumeGame(this);
        (var sold, _skin, _stage) = (_skin, null, null);
        // The field was emptied before this, so a second close finds null and the skin is paid for
        // once.
        if (sold is not null)
            skins.SellSkin(sold);
    }

    /// <summary>
    /// The back action is left without effect, which makes the player use the sell button.
    /// </summary>
    public override void Back()
    {
    }

    public void OnEvent()
    {
        // Closing triggers the sale through OnClose. Selling here as well would pay twice.
        Close();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Sale);
    }

    private async Task ShowTwins(Skin skin)
    {
        _stage = await pool.PopStage<OhNoOpenedSkinBoxPoolable>(OhNoOpenedSkinBoxPoolable.Key, SkinStage.DuplicatePlace);
        _stage.Camera.Target = ConcreteView.Picture;
        await _stage.Show(skin);
    }
}

[WindowTemplate(WindowType.SkinOhNoPanel, WindowAttribute.Modal, WindowAttribute.AsTransient)]
public sealed class SkinOhNoPanelView : ViewUi<SkinOhNoPanel, ISellBtnClick>
{
    private readonly List<Label> _names = [];
    private Button _sell = null!;

    public Picture Picture { get; } = Picture.ForCamera(1300, 1080);

    public void Show(Skin skin)
    {
        // Both labels get the same name, one for each of the twins.
        _names.ForEach(name => name.Term = skin.Id);
        // A skin with a sell price of 200 gives "+ 200".
        _sell.Caption!.Text = $"+ {skin.SellPrice}";
    }

    public override void OnPush() => Picture.Release();

    protected override void Build(Element root)
    {
        root.AddStageBackdrop();
        root.AddImage("Stage", new PictureArtwork(Picture)).At(Anchor.Top).Sized(Picture.Width, Picture.Height);
        var words = root.AddColumn(6).At(Anchor.Top, 0, 40).Sized(1600);
        words.AddTitle("SKIN_DUPLICATE_TITLE");
        words.AddHudText("SKIN_DUPLICATE_TEXT");
        // One label on each side of the middle, at equal distance.
        foreach (var x in (float[])[-338, 338])
            _names.Add(root.AddHudText().At(Anchor.Top, x, 850).Sized(560));

        _sell = root.AddButton("Sell", null, ButtonKind.Positive).At(Anchor.Bottom, 0, -40);
        _sell.AddIcon(Icons.Apple, 52);
        OnClick(_sell, this.Event1);
    }
}
