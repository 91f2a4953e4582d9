/*
 * Plays a particle emitter when a flow arrives; the emitter is read at that moment.
 */
using Gloamvale.Engine.Drawing.Effects;

namespace Gloamvale.Engine.Graphs.Nodes;

public sealed class PlayParticlesNode : ActionNode
{
    public required Value<ParticleEmitter> Particles { get; init; }

    public override string Title => "Play particles";

    protected override void Run(ref Flow flow) => Particles.Read().Play();
}
