using Gloamvale.Game.People.Markers;

namespace Gloamvale.Game.Ui.Level.Journal;

/// <summary>Lets one see through what it holds while a marker hangs behind it.</summary>
public sealed class PaleBeforeMarkers : Element, IUpdate
{
    private const float Pale = 0.25f;
    private const float ChangePerSecond = 4;

    [Inject(Optional = true)] private readonly HintModel? _markers = null;

    void IUpdate.Update() =>
        Opacity = Maths.MoveTowards(Opacity, _markers?.IsAnyIn(ScreenRect) == true ? Pale : 1, ChangePerSecond * Clock.UnscaledDelta);
}
