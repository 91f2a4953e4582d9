using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.World.Triggers;

namespace Gloamvale.Game.World.Props;

/// <summary>The globe of the secret room. The planets turn once the dragon has its rocket.</summary>
/// <param name="planets">From the innermost outwards.</param>
public sealed class SolarSystem(SecretQuest secretQuest, SceneObject sun, IReadOnlyList<SceneObject> planets) : UsableObject, IUpdate
{
    private const float SunSpeed = 90;
    private const float SlowerPerOrbit = 10;

    [Inject] private readonly GlobalDataHolder _global = null!;

    /// <summary>Called at each press until the box has been opened.</summary>
    public Action? SpawnFreeSkinBox { get; set; }

    public override void Interact()
    {
        GlobusClick();
        InvokeInteractEvent();
    }

    public void GlobusClick()
    {
        Say("GLOBUS_TEXT");
        Object.RotateBy(new Vector3(0, 360, 0), 1.5f);
        if (!_global.Data.solarSystemSkinboxReceived)
            SpawnFreeSkinBox?.Invoke();
    }

    public void NoteSkinBoxOpened() => _global.Data.solarSystemSkinboxReceived = true;

    public void Update()
    {
        if (!secretQuest.IsPartsConnected)
            return;

        sun.RotateAround(sun.Position, Vector3.UnitY, SunSpeed * Clock.Delta);
        for (var orbit = 0; orbit < planets.Count; orbit++)
            planets[orbit].RotateAround(sun.Position, sun.Up, (SunSpeed - SlowerPerOrbit * (orbit + 1)) * Clock.Delta);
    }
}

/// <summary>The orrery is heard only inside its zone, and goes on where it left off.</summary>
public sealed class SolarAudioController : PlayerZone
{
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _clip;

    protected override void OnEntered()
    {
        _clip?.UnPause();
        _clip ??= _audio.PlaySound3DAtTransform("event:/GeneralCity/SecretRoom/Orrery", Object);
    }

    protected override void OnLeft() => _clip?.Pause();

    protected override void OnDestroy() => _clip?.Stop();
}
