using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.Skins;

/// <summary>Passes the events of a character's clips on to code.</summary>
public sealed class AnimationHandler : Component, IClipEventReceiver
{
    private readonly Dictionary<string, Action> _callbacks = [];

    public event Action? OnAnimationStart;

    public event Action? OnAnimationEnd;

    public void StartAnimation() => OnAnimationStart?.Invoke();

    public void EndAnimation() => OnAnimationEnd?.Invoke();

    /// <summary>An id that is taken keeps its first callback.</summary>
    public void Subscribe(string id, Action callback) => _callbacks.TryAdd(id, callback);

    public void UnSubscribe(string id) => _callbacks.Remove(id);

    public void TriggerEvent(string id) => _callbacks.GetValueOrDefault(id)?.Invoke();

    /// <summary>An event is its own id, unless it is called like one of the three methods.</summary>
    public void OnClipEvent(ClipEvent passed)
    {
        if (passed.Name == nameof(StartAnimation))
            StartAnimation();
        else if (passed.Name == nameof(EndAnimation))
            EndAnimation();
        else
            TriggerEvent(passed.Name == nameof(TriggerEvent) ? passed.Text : passed.Name);
    }
}
