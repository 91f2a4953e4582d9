using Gloamvale.Engine.Animation;

namespace Gloamvale.Game.World.Effects;

/// <summary>
/// Shows and hides props at the clip event "ToggleProp", whose text names one and whose number says on or off. A change of state hides them
/// all, as it may cut a clip short before its props are gone.
/// </summary>
public sealed class AnimationPropToggler(Animator animator, params SceneObject[] props) : Component, IClipEventReceiver, IUpdate
{
    private string? _shownIn;

    private string? State => (animator.IsInTransition() ? animator.Next() : animator.Current()).Name;

    public IEnumerable<string> AwaitedEvents => [];

    public void OnClipEvent(ClipEvent passed)
    {
        if (passed.Name == nameof(ToggleProp))
            ToggleProp(passed);
    }

    public void ToggleProp(ClipEvent passed)
    {
        // A new state's first event may come before the update that would notice it.
        Update();
        Array.Find(props, prop => prop.Name == passed.Text)?.IsActive = passed.Number != 0;
    }

    public void Update()
    {
        if (_shownIn == State)
            return;

        _shownIn = State;
        HideAll();
    }

    protected override void OnWake() => HideAll();

    private void HideAll() => Array.ForEach(props, static prop => prop.IsActive = false);
}
