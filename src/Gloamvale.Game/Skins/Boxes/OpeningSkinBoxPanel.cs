/*
 * Stages the unveiling of a drawn skin. Open starts Play, which runs the stage, the flash and the
 * name in turn and then asks the skins controller whether the skin is new. If so, the buttons
 * appear and OnEvent equips or keeps it; if not, the duplicate window takes over. _isRevealed is
 * shared by all these paths and tells OnClose whether the skin still has to be settled.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Skins.Previews;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Skins.Boxes;

/// <summary>Says whether the new skin is to be put on.</summary>
public interface IOpeningSkinBoxClick : IEvent<IOpeningSkinBoxClick, bool>;

/// <summary>
/// The show for a skin that is new, which ends with whether it is to be put on. However it ends, the player has the skin or
/// its price afterwards.
/// </summary>
public sealed class OpeningSkinBoxPanel(
    OpeningSkinboxPanelView view, IWindowHandler windows, SkinsController skins, ViewPool pool, IAudioSystem audio, TimeManager time,
    ISceneController scenes, AnalyticProvider analytics) : Controller<OpeningSkinboxPanelView>(view, windows), IOpeningSkinBoxClick
{
    private const float SecondsInTheLight = 2;

    private Skin _skin = null!;
    private OpeningSkinBoxPoolable? _stage;
    /// <summary>
    /// False only while the show is running. Closing in that time makes OnClose hand the skin over,
    /// and later closings must not do so again.
    /// </summary>
    private bool _isRevealed;

    public override void Open(object? openData)
    {
        (_skin, _isRevealed) = (openData as Skin ?? throw new ArgumentException("The panel needs the skin that was drawn."), false);
        audio.SetPauseMusic(true);
        if (!scenes.IsMainMenu())
            time.PauseGame(this);
        // Not awaited, so the window is open while the show runs. The token ends the show when the
        // window goes.
        Play(Token).Forget(Runtime.Log);
    }

    public override void OnClose()
    {
        _stage?.Push();
        _stage = null;
        audio.SetPauseMusic(false);
        time.ResumeGame(this);
        // The window went before the reveal, so Play will not get to hand the skin over. The null
        // check covers a close for which Open never stored a skin.
        if (!_isRevealed && _skin is not null)
            skins.SettleWithoutShow(_skin);
        // Keeps a second close from settling the same skin twice.
        _isRevealed = true;
    }

    public override void Back()
    {
        // Before the reveal the back action does nothing, so the show can't be skipped with it.
        // Afterwards it means "keep".
        if (_isRevealed)
            OnEvent(false);
    }

    public void OnEvent(bool equips)
    {
        Close();
        if (equips)
        {
            // Relies on the skin belonging to some character, since the lookup's result is used
            // without a null check. The field _skin outlives Close, which is why it can still be
            // read here.
            skins.EquipSkin(skins.GetSkinsControllerDataBySkin(_skin.Id)!.NpcType, _skin);
            WindowHandler.OpenWindow(WindowType.EquippedSkinView, _skin);
        }
        analytics.GetEvent<IWindowButtonDesignAe>().Publish(Type, equips ? ButtonId.Equip : ButtonId.Close);
    }

    private async Task Play(CancellationToken token)
    {
        // Even if the model can't be shown, the player must get his skin.
        await Runtime.Log.GuardAsync(() => PutOnShow(token));
        // If the window was closed during the show, OnClose has settled the skin. Going on would
        // handle it a second time and put buttons on a closed window.
        token.ThrowIfCancellationRequested();

        // Set before the check, as from here on either the check or the duplicate window takes
        // care of the skin, and the Close below must not settle it too.
        _isRevealed = true;
        if (skins.CheckIsNewSkinFromBox(_skin))
        {
            // The stage is null if it failed to load. The buttons still come up then, so the
            // player can leave the window.
            _stage?.BringToLife();
            ConcreteView.ShowButtons(skins.IsChoiceWorn);
            return;
        }

        // Closes first, so that the duplicate window doesn't open over this one. It sells the skin
        // when it closes.
        Close();
        WindowHandler.OpenWindow(WindowType.SkinOhNoPanel, _skin);
    }

    private async Task PutOnShow(CancellationToken token)
    {
        ConcreteView.Reset();
        // Kept in the field for OnClose, which pushes it back and clears the field, and in a local
        // that the rest of this method can use regardless.
        var stage = _stage = await pool.PopStage<OpeningSkinBoxPoolable>(OpeningSkinBoxPoolable.Key, SkinStage.OpeningPlace);
        stage.Camera.Target = ConcreteView.Picture;
        // The picture stays hidden until the stage calls back from within its opening, so the
        // sound and the first view of it come together.
        await stage.ProceedOpening(_skin, () =>
        {
            audio.PlaySound("event:/Popup/OpenSkinBoxWindow");
            ConcreteView.ShowStage();
        });

        // The model is swapped in while the flash covers the picture. ShowName then starts to fade
        // the flash out.
        await ConcreteView.Flash();
        token.ThrowIfCancellationRequested();
        stage.ShowVisual();
        ConcreteView.ShowName(_skin);
        // Unscaled, because the game is paused during the show outside the main menu. The buttons
        // come only after this wait.
        await Runtime.Scheduler.Delay(SecondsInTheLight, TimeKind.Unscaled, token);
    }
}

[WindowTemplate(WindowType.OpeningSkinBoxPanel, WindowAttribute.Modal)]
public sealed class OpeningSkinboxPanelView : ViewUi<OpeningSkinBoxPanel, IOpeningSkinBoxClick>
{
    private const float BlinkDuration = 0.1f;
    private const float FadeDuration = 0.3f;

    private Image _stage = null!;
    private Image _blink = null!;
    private Element _words = null!;
    private Label _rarity = null!;
    private Label _name = null!;
    private Label _description = null!;
    private Element _buttons = null!;
    private Button _equip = null!;

    public Picture Picture { get; } = Picture.ForCamera(1200, 1080);

    /// <summary>
    /// The view may have been used for an earlier skin, so whatever that show left visible is
    /// hidden again.
    /// </summary>
    public void Reset()
    {
        _stage.Shown = false;
        _blink.Opacity = 0;
        _words.Shown = false;
        _buttons.Shown = false;
    }

    public void ShowStage() => _stage.Shown = true;

    /// <summary>
    /// Takes 0.1 seconds to reach full cover. The caller awaits the tween before it changes the
    /// stage behind it.
    /// </summary>
    public Tween Flash() => _blink.FadeTo(1, BlinkDuration).Unscaled();

    public void ShowName(Skin skin)
    {
        (_name.Term, _description.Term, _words.Shown) = (skin.Id, skin.Description, true);
        (_rarity.Term, _rarity.Color) = (skin.Rarity.ToTerm(), skin.Rarity.ToColor());
        _blink.FadeTo(0, FadeDuration).Unscaled();
    }

    public void ShowButtons(bool offersToEquip)
    {
        // Without this offer only "Keep" is left in the row.
        _equip.Shown = offersToEquip;
        (_buttons.Shown, _buttons.Opacity) = (true, 0);
        _buttons.FadeTo(1, FadeDuration).Unscaled();
    }

    public override void OnPush()
    {
        // A fade still running would go on changing the flash of a view that is out of use.
        Runtime.Tweens.StopFor(_blink);
        Picture.Release();
    }

    protected override void Build(Element root)
    {
        root.AddStageBackdrop();
        // The artwork draws from Picture, which the stage's camera renders into, and has the same
        // size so that nothing is stretched.
        _stage = root.AddImage("Stage", new PictureArtwork(Picture)).At(Anchor.Center).Sized(Picture.Width, Picture.Height);
        _words = root.AddColumn(0).At(Anchor.Top, 0, 26).Sized(1400);
        _rarity = _words.AddHudText();
        _name = _words.AddTitle();
        _description = _words.AddHudText().With(label => label.FontSize = 32);

        _buttons = root.AddRow(36).At(Anchor.Bottom, 0, -40);
        OnClick(_buttons.AddButton("Keep", "SKINBOX_KEEP", ButtonKind.Secondary), () => this.Event1(false));
        OnClick(_equip = _buttons.AddButton("Equip", "SKINBOX_EQUIP"), () => this.Event1(true));
        _blink = root.AddImage("Blink", color: SkinColors.Cream).Filling();
    }
}
