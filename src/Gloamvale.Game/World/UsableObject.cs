/*
 * Gives usable things their common ways to answer the player: a button on the HUD, a pop-up text,
 * a sound at their place and an analytics report. A subclass must supply Interact and may override
 * UpdateHud. OnInteracted is raised only through InvokeInteractEvent, which the subclass has to
 * call itself.
 */
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.World;

/// <summary>The base of what the player can use: it glows, offers a button, speaks and sounds.</summary>
public abstract class UsableObject : HighlightableObject, IInteractable
{
    private const string RefusedSound = "event:/Interactable/Refused";

    [Inject] private readonly InputSystem _input = null!;
    [Inject] private readonly AnalyticProvider _analytics = null!;

    public event Action? OnInteracted;

    [Inject]
    protected IWindowHandler WindowHandler { get; private set; } = null!;

    [Inject]
    protected IAudioSystem AudioSystem { get; private set; } = null!;

    public abstract void Interact();

    public virtual void UpdateHud() => Offer(SpecialButtonStates.Interact);

    /// <param name="term">A better word for it than the button's own.</param>
    protected void Offer(SpecialButtonStates button, string? term = null)
    {
        // The state is written in any case, the term only if one is given; null leaves
        // SpecialButtonTerm alone.
        _input.SpecialButtonState = button;
        if (term is not null)
            _input.SpecialButtonTerm = term;
    }

    /// <summary>
    /// The word names what using it will do, so an open thing offers HUD_CLOSE.
    /// </summary>
    protected void OfferOpenOrClose(bool isOpen) => Offer(SpecialButtonStates.Interact, isOpen ? "HUD_CLOSE" : "HUD_OPEN");

    protected void InvokeInteractEvent() => Log.Raise(OnInteracted);

    protected void Say(string term, params object?[] arguments) =>
        WindowHandler.OpenWindow(WindowType.PopupText, Runtime.Texts.Format(term, arguments));

    protected void PlayHere(string? sound) => AudioSystem.PlaySound3DAtPosition(sound, Object.Position);

    /// <summary>
    /// The usual sound plays only if the argument is left out. An explicit null is passed on as
    /// null.
    /// </summary>
    protected void Refuse(string term, string? sound = RefusedSound)
    {
        Say(term);
        PlayHere(sound);
    }

    protected void ReportUse(bool success, string name) =>
        _analytics.GetEvent<IActiveItemDesignAe>().Publish(success, SubEventId.GameWindow, name);
}
