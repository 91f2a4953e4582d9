namespace Gloamvale.Game.Quests.Help;

public enum ScreenHintType
{
    Undefined = 0,
    SitJump = 1,
    Throw = 2,
    Interact = 3,
    Joystick = 4,

    /// <summary>The line in which people speak.</summary>
    Main = 5,
    MissionMain = 6,
    CenterBig = 7,
    QuestMain = 8,
}

/// <summary>A place on the HUD for one short text.</summary>
/// <param name="hintBody">Shown and hidden as a whole.</param>
public sealed class ScreenHint(ScreenHintType hintType, Element hintBody, Label hintText)
{
    public event Action<bool>? OnStateChanged;

    public ScreenHintType HintType => hintType;

    public bool IsValid => !hintBody.IsDestroyed;

    public bool IsShowed => IsValid && hintBody.Shown;

    public void ShowHint() => SetActive(true);

    public void ShowHint(string text)
    {
        SetActive(true);
        SetText(text);
    }

    /// <summary>Fades in, stays for so many seconds, and fades out.</summary>
    public void ShowHint(string text, float duration, float fadeDuration, bool useTextKey)
    {
        if (useTextKey)
            SetTextKey(text);
        else
            SetText(text);
        SetActive(true);
        hintBody.Opacity = 0;
        hintBody.Runtime.Tweens.Sequence(hintBody)
            .Then(hintBody.FadeTo(1, fadeDuration)).Pause(duration).Then(hintBody.FadeTo(0, fadeDuration)).OnComplete(HideHint);
    }

    public void HideHint() => SetActive(false);

    public void SetText(string text) => (hintText.Term, hintText.Text) = (null, text);

    /// <summary>The text follows the language.</summary>
    public void SetTextKey(string term) => hintText.Term = term;

    private void SetActive(bool isActive)
    {
        if (!IsValid)
            return;

        hintBody.Runtime.Tweens.StopFor(hintBody);
        hintBody.Opacity = 1;
        if (hintBody.Shown != isActive)
            hintBody.Runtime.Log.Raise(OnStateChanged, isActive);
        hintBody.Shown = isActive;
    }
}
