namespace Gloamvale.Game.Core.Processes;

/// <summary>Hosts routines that outlive scenes.</summary>
public sealed class GlobalAsyncProcessor : Component
{
    protected override void OnWake() => Object.SurviveSceneChanges();
}
