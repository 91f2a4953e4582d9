using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.Ui.Town;

/// <summary>A pooled view with one button and one listener, which the view forgets when it goes back.</summary>
public abstract class ClickableView : ElementView
{
    [Inject] private readonly IAudioSystem _audio = null!;

    private Action? _click;

    public Button Button
    {
        get;
        protected set => (field = value).Clicked += Click;
    } = null!;

    public void SubscribeClick(Action click) => _click = click;

    public override void OnPush()
    {
        _click = null;
        base.OnPush();
    }

    private void Click()
    {
        _audio.PlaySound(UiSounds.Button);
        _click?.Invoke();
    }
}
