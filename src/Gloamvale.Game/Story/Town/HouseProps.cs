using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Ui.Framework.Windows;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Flows;

namespace Gloamvale.Game.Story.Town;

public sealed record LightingData(Drawable Renderer, Material[] OffMaterials, Material[] OnMaterials);

/// <summary>The mind reader's lamps follow the states "On" and "Off" of their switch.</summary>
public sealed class NeighborBasementLightingController(InteractableFlow interactable, IReadOnlyList<LightingData> objectLightingData)
    : Component
{
    public const string On = "On";
    public const string Off = "Off";

    public InteractableFlow Interactable => interactable;

    public void LightsOn() => Light(objectLightingData.Count);

    public void LightsOff() => Light(0);

    /// <summary>The first so many lamps are lit, and the others dark.</summary>
    public void Light(int count)
    {
        for (var i = 0; i < objectLightingData.Count; i++)
            objectLightingData[i].Renderer.Materials = i < count ? objectLightingData[i].OnMaterials : objectLightingData[i].OffMaterials;
    }

    protected override void OnWake() => interactable.OnStateChange += () =>
    {
        if (interactable.State == On)
            LightsOn();
        else if (interactable.State == Off)
            LightsOff();
    };
}

public sealed class MindReaderAudioPlayer(NeighborBasementLightingController lighting) : Component
{
    public const string Sound = "event:/GeneralCity/Sewerage/MindReader";

    [Inject] private readonly IAudioSystem _audio = null!;

    protected override void OnWake() => lighting.Interactable.OnStateChange += () =>
    {
        if (lighting.Interactable.State == NeighborBasementLightingController.On)
            _audio.PlaySound3DAtTransform(Sound, Object);
    };
}

/// <summary>The board in the den opens the journal.</summary>
public sealed class InteractiveBoardView : UsableObject
{
    public override void Interact() => WindowHandler.OpenWindow(WindowType.DetectiveWindow);
}
