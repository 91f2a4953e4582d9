/*
 * Registers the enemies' state factory, territory, scorpion pack, stun visuals and chase sounds
 * with the scene's container, the last two also under the interfaces they serve.
 */
using Gloamvale.Game.Ai.States;
using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Ai;

/// <summary>What a scene needs to have enemies in it.</summary>
public sealed class AiInstaller : IInstaller
{
    public void Install(Container container)
    {
        container.Bind<IStateAiFactory, StateAiFactory>();
        container.Bind<Territory>();
        container.Bind<ScorpionPack>();
        container.Bind<BaseStunVisualization>().As<IDisposable>();
        container.Bind<ChaseSoundController>().As<IPursuit>().As<INpcLevelSpawnEvent>().As<IDisposable>();
    }
}
