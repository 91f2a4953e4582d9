/*
 * Shows the portrait of a skin in a modal window and holds the game still beneath it, except in
 * the main menu. Open fills the view and reports the opening. Both buttons of the view raise the
 * same event, whose handler closes the window, and OnClose lets the game go on.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

public interface IEquippedSkinClose : IEvent<IEquippedSkinClose>;

/// <summary>Confirms that the skin which it is opened with is being worn.</summary>
public sealed class EquippedSkinPanel(
    EquippedSkinPanelView view, IWindowHandler windows, StoreSpriteHolder sprites, TimeManager time, ISceneController scenes,
    AnalyticProvider analytics)
    : Controller<EquippedSkinPanelView>(view, windows), IEquippedSkinClose
{
    public override void Open(object? openData)
    {
        if (!scenes.IsMainMenu())
            time.PauseGame(this);
        // Set at each opening, so a window opened without a skin has no portrait instead of an
        // empty or earlier one.
        ConcreteView.Portrait.Shown = openData is Skin;
        if (openData is Skin skin)
            sprites.Show(ConcreteView.Portrait, skin.Id, Token);
        analytics.GetEvent<IOpenWindowDesignAe>().Publish(Type);
    }

    /// <summary>
    /// Runs in the main menu too, where Open has not paused anything.
    /// </summary>
    public override void OnClose() => time.ResumeGame(this);

    public void OnEvent()
    {
        Close();
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, ButtonId.Ok);
    }
}

[WindowTemplate(WindowType.EquippedSkinView, WindowAttribute.Modal)]
public sealed class EquippedSkinPanelView : ViewUi<EquippedSkinPanel, IEquippedSkinClose>
{
    public Image Portrait { get; private set; } = null!;

    protected override void Build(Element root)
    {
        var dialog = root.AddDialog("SKIN_EQUIPPED_TITLE");
        Portrait = dialog.Body.AddRow().AddIcon(Icons.Star, 440);
        dialog.Body.AddText("SKIN_EQUIPPED_TEXT");
        OnClick(dialog.Buttons.AddButton("Ok", "POP_BUT_OK"), this.Event1);
        OnClick(dialog.CloseButton, this.Event1);
    }
}
