/*
 * Covers the given element while offline, from start to destruction. The cover is created
 * asynchronously, so OnDestroy may run before there is one to dispose.
 */
using Gloamvale.Game.Ui.Popups.NoInternet;


namespace Gloamvale.Game.Ui.Level.Hud.Minimap;

/// <summary>The offline cover for a map that is not the HUD's own.</summary>
public sealed class MinimapNoInternetDisabler(Element noiseEffectGroup) : Component
{
    [Inject]
    private readonly NoInternetDisablerFactory _disablers = null!;

    private NoInternetDisablerMap? _disabler;

    protected override void OnStart() => Cover().Forget(Log);

    protected override void OnDestroy() => _disabler?.Dispose();

    private async Task Cover()
    {
        _disabler = await _disablers.Create(noiseEffectGroup, scale: 1);
        // OnDestroy has then already passed with a null field, so the cover is disposed here.
        if (IsDestroyed)
            _disabler.Dispose();
    }
}
