using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Game.Core.Util;

/// <summary>Switches its object off when the last particle has died.</summary>
public sealed class ParticleDisabler : Component
{
    protected override void OnWake() => Object.Require<ParticleEmitter>().Stopped += () => Object.IsActive = false;
}
