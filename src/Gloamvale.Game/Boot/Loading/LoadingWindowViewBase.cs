/*
 * Builds the part that loading windows share: a screen-filling tap panel with a label near the
 * bottom, added after whatever the derived class draws in BuildScreen. The panel starts hidden;
 * ShowTapPanel reveals it with a blinking prompt, and its clicks go to Event1. OnPush hides it
 * again, so a window that is pushed once more starts without the prompt.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.Ui.Skin;

namespace Gloamvale.Game.Boot.Loading;

public interface ICloseBtnClick : IEvent<ICloseBtnClick>;

public interface ILoadingWindowView : IWindowView
{
    void ShowBackground(string pictureKey);

    void EnableProgressBar(bool isEnabled);

    /// <summary>The scene is there already, and only sets itself up.</summary>
    void SetAsFake();

    void SetAdTextActive(bool isActive);

    void ShowTapPanel();

    /// <summary>0 to 1.</summary>
    void SetProgressValue(float value);
}

/// <summary>The prompt that ends a loading screen: the whole screen is its button, and any key presses it.</summary>
public abstract class LoadingWindowViewBase<TController> : ViewUi<TController, ICloseBtnClick>, ILoadingWindowView
    where TController : IWindowController, ICloseBtnClick
{
    private const int AboveTheBars = 900;
    private const float BlinkSeconds = 0.8f;

    private Button _tapPanel = null!;
    private Label _tapText = null!;

    public override WindowCanvasConfig CanvasConfig => LoadingScreen.CanvasConfig with { OrderRange = AboveTheBars };

    public virtual void ShowBackground(string pictureKey)
    {
    }

    public virtual void EnableProgressBar(bool isEnabled)
    {
    }

    public virtual void SetAdTextActive(bool isActive)
    {
    }

    public abstract void SetAsFake();

    public abstract void SetProgressValue(float value);

    public void ShowTapPanel()
    {
        SetTapText("LOADING_CONTINUE");
        _tapPanel.Shown = true;
        // Swings between the opacity of 1 that SetTapText has just set and 0.6, with 0.8 seconds
        // each way, until StopFor ends it. Unscaled, so a slowed or stopped game clock doesn't
        // hold it up.
        _tapText.FadeTo(0.6f, BlinkSeconds).Eased(Ease.InOutSine).Looped(kind: LoopKind.BackAndForth).Unscaled();
    }

    public void SetTapText(string term)
    {
        // The running blink is stopped first, or it would go on writing over the opacity set here.
        Runtime.Tweens.StopFor(_tapText);
        (_tapText.Term, _tapText.Opacity) = (term, 1);
    }

    public void HideTapText()
    {
        Runtime.Tweens.StopFor(_tapText);
        _tapPanel.Shown = false;
    }

    public override void OnPush() => HideTapText();

    protected sealed override void Build(Element root)
    {
        // Runs before _tapPanel and _tapText are set, so an override of BuildScreen must not show,
        // hide or reword the prompt.
        BuildScreen(root);
        _tapPanel = root.Add<Button>("TapPanel").Filling().Hidden();
        (_tapPanel.Color, _tapPanel.IsDefault, _tapPanel.Keys) = (Color.Clear, true, Button.AnyKey);
        _tapPanel.Colors = new ControlColors(Color.White, Color.White, Color.White, Color.White);
        _tapPanel.Clicked += this.Event1;
        _tapText = _tapPanel.AddTitle().At(Anchor.Bottom, 0, -48);
    }

    protected abstract void BuildScreen(Element root);
}
