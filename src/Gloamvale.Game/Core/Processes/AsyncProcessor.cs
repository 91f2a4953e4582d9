namespace Gloamvale.Game.Core.Processes;

/// <summary>Hosts the routines of a scene's services, which end with the scene: <c>processor.Routines.Start(Steps())</c>.</summary>
public sealed class AsyncProcessor : Component
{
    public event Action? ApplicationQuitEvent;

    protected override void OnWake() => Runtime.Quitting += OnQuitting;

    protected override void OnDestroy() => Runtime.Quitting -= OnQuitting;

    private void OnQuitting() => ApplicationQuitEvent?.Invoke();
}
