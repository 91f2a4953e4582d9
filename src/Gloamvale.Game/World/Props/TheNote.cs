/*
 * Opens the newspaper window for its key when used, and hands over OnNoteClosed as it is at that
 * moment, so the callback must be set before the press.
 */
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Player;
using Gloamvale.Game.Ui.Framework.Windows;

namespace Gloamvale.Game.World.Props;

public sealed class TheNote(string key) : UsableObject
{
    private const string AnalyticsName = "News";

    [Inject] private readonly PlayerAction _action = null!;

    public Action? OnNoteClosed { get; set; }

    public string Key { get; private set; } = key;

    /// <summary>
    /// A key without a text is shown as it is, so SetDescription also accepts literal words.
    /// </summary>
    public string NoteText => Runtime.Texts.Has(Key) ? Runtime.Texts.Get(Key) : Key;

    public void SetDescription(string term) => Key = term;

    public override void Interact()
    {
        InvokeInteractEvent();
        ReportUse(false, AnalyticsName);
        WindowHandler.OpenWindow(WindowType.PopupNewspaper, (Key, OnNoteClosed));
        ReportUse(true, AnalyticsName);
    }

    public override void UpdateHud()
    {
        Offer(SpecialButtonStates.TakeItem, "HUD_READ");
        _action.PushPullHint?.Invoke();
    }
}
