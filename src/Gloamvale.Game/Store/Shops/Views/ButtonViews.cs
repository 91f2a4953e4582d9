/*
 * Pooled buttons of the shop that share one life cycle: Build keeps what AddButton returns as
 * Button, OnPop prepares it for a new use and Clear drops its listeners. The subclasses supply the
 * look, and those derived from WindowButtonView also the type of window to open. RestoreButton and
 * SeeMoreButton have no click handler of their own, so their owner adds one.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Store.Shops.Items;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Store.Shops.Views;

/// <summary>A pooled button. Its listeners are dropped when it goes back.</summary>
public abstract class ButtonView : ElementView
{
    public Button Button { get; private set; } = null!;

    public override void Clear()
    {
        Button.RemoveListeners();
        base.Clear();
    }

    protected abstract Button AddButton(Element root);

    /// <summary>
    /// Sealed so that no subclass can leave Button unset, which Clear and OnPop rely on.
    /// </summary>
    protected sealed override void Build(Element root) => Button = AddButton(root.LaidOut(new Row()));
}

/// <summary>A button that opens a window by itself.</summary>
public abstract class WindowButtonView(WindowType window) : ButtonView
{
    [Inject] private readonly IWindowHandler _windows = null!;
    [Inject] private readonly IAudioSystem _audio = null!;

    public override void OnPop()
    {
        base.OnPop();
        // Has to be added on each pop, since Clear removes the listeners; added in AddButton it
        // would be gone after the first use.
        Button.Clicked += () =>
        {
            _audio.PlaySound(UiSounds.Button);
            _windows.OpenWindow(window);
        };
    }
}

[Template(Const.InfoButton)]
public sealed class SkinBoxInfoButtonView() : WindowButtonView(WindowType.SkinBoxesInfo)
{
    protected override Button AddButton(Element root) => root.AddIconButton("BoxInfo", Icons.Info, size: 62);
}

[Template]
public sealed class PromocodeButton() : WindowButtonView(WindowType.PromocodeEnter)
{
    protected override Button AddButton(Element root) => root.AddIconButton("Promocode", Icons.Gift, size: 62);
}

[Template]
public sealed class RestoreButton : ButtonView
{
    protected override Button AddButton(Element root) =>
        root.AddButton("Restore", "SHOP_RESTORE", ButtonKind.Secondary).Sized(null, 52).With(button => button.Caption!.FontSize = 26);
}

/// <summary>Ends the main page, and nudges now and then.</summary>
[Template]
public sealed class SeeMoreButton : ButtonView
{
    public override void OnPop()
    {
        base.OnPop();
        // One round takes 1.8 seconds: a pause of 1.2 and a punch of 0.6.
        Runtime.Tweens.Sequence(Object).Pause(1.2f).Then(Object.PunchScale(new Vector3(0.06f), 0.6f, swings: 1)).Looped().Unscaled();
    }

    protected override Button AddButton(Element root)
    {
        var card = root.AddControl<Button>("SeeMore", SkinArt.AmberButton, growth: 0.02f).LaidOut(new Column(10, Stretches: false));
        // Takes the size of a small item, so that it fits among the cards it follows.
        card.Size = ShopItem.SmallSize;
        card.AddIcon(Icons.Right, 110, SkinColors.Ink);
        card.AddStyled("Caption", "SHOP_SEE_MORE", SkinText.Lettered, 44, SkinColors.Ink);
        return card;
    }
}
