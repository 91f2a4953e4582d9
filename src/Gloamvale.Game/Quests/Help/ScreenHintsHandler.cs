using Gloamvale.Game.Ui.Popups.Queue;


namespace Gloamvale.Game.Quests.Help;

/// <summary>The HUD's places for hints. While its main line shows something, prompt windows wait.</summary>
public sealed class ScreenHintsHandler(PromptMessageWindowValidator prompts, Scheduler scheduler) : IDisposable
{
    private readonly Dictionary<ScreenHintType, ScreenHint> _screenHints = [];
    private CancellationTokenSource? _message;

    public event Action<ScreenHintType>? OnHintAdded;

    public IReadOnlyDictionary<ScreenHintType, ScreenHint> ScreenHints => _screenHints;

    public void SetScreenHints(IReadOnlyDictionary<ScreenHintType, ScreenHint> slots)
    {
        foreach (var (type, slot) in slots)
        {
            slot.HideHint();
            _screenHints[type] = slot;
            if (type == ScreenHintType.Main)
                slot.OnStateChanged += OnMainChanged;
            OnHintAdded?.Invoke(type);
        }
    }

    /// <summary>The slot, as soon as the HUD has brought it.</summary>
    public async Task<ScreenHint> SlotAsync(ScreenHintType type, CancellationToken token)
    {
        await scheduler.Until(() => _screenHints.ContainsKey(type), token);
        return _screenHints[type];
    }

    /// <summary>Shows a text in the main line. False when it was cut short, by the token or by the next message.</summary>
    public async Task<bool> ShowMessage(string text, float seconds, CancellationToken token)
    {
        var slot = await SlotAsync(ScreenHintType.Main, token);
        using var message = CancellationTokenSource.CreateLinkedTokenSource(token);
        (var earlier, _message) = (_message, message);
        earlier?.Cancel();
        slot.ShowHint(text);
        var hasRunOut = await scheduler.Delay(seconds, message.Token).Quietly();
        if (_message == message)
        {
            _message = null;
            slot.HideHint();
        }

        return hasRunOut;
    }

    public void Dispose() => _screenHints.Clear();

    private void OnMainChanged(bool isOn)
    {
        if (isOn)
            prompts.Block(this);
        else
            prompts.Unblock(this);
    }
}
