namespace Gloamvale.Game.Ui.Framework.Windows;

/// <summary>
/// How popups come and go, also while the game is paused; windows and pooled views share it. The tint's opacity is faded
/// and its colour left alone, so a fade that is cut short can't leave the tint paler for good.
/// </summary>
public static class UiScenarioHelper
{
    public const float EntranceTime = 0.4f;

    public static void ScaleFadeIn(this Component view, Image tint, Element windowRoot, float time = EntranceTime, Action? callback = null)
    {
        var sequence = Begin(view, tint, windowRoot, callback);
        (tint.Opacity, windowRoot.Object.LocalScale) = (0, Vector3.Zero);
        sequence.Then(windowRoot.Object.ScaleTo(1, time).Eased(Ease.OutBack)).With(tint.FadeTo(1, time));
    }

    /// <summary>First the root, then the tint: it takes twice the time.</summary>
    public static void ScaleFadeOut(this Component view, Image tint, Element windowRoot, float time, Action? callback = null) =>
        Begin(view, tint, windowRoot, callback).Then(windowRoot.Object.ScaleTo(0, time)).Then(tint.FadeTo(0, time));

    public static void FadeIn(this Component view, Image tint, float time, float targetAlpha, Action? callback = null)
    {
        var sequence = Begin(view, tint, null, callback);
        (tint.Opacity, tint.Color) = (0, tint.Color with { A = targetAlpha });
        sequence.Then(tint.FadeTo(1, time));
    }

    public static void FadeOut(this Component view, Image tint, float time, Action? callback = null) =>
        Begin(view, tint, null, callback).Then(tint.FadeTo(0, time));

    private static Sequence Begin(Component view, Image tint, Element? windowRoot, Action? callback)
    {
        var tweens = view.Runtime.Tweens;
        tweens.StopFor(tint);
        if (windowRoot is not null)
            tweens.StopFor(windowRoot.Object);

        var sequence = tweens.Sequence(tint);
        sequence.Unscaled().OnComplete(() => callback?.Invoke());
        return sequence;
    }
}
