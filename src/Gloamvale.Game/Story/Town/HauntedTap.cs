using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.World.Effects;
using Gloamvale.Game.World.Props;

namespace Gloamvale.Game.Story.Town;

/// <summary>Something hums in the pipes, and the tap in the player's garden can't keep still.</summary>
public sealed class HauntedTap : Component, IViewWorker, IUpdate
{
    private const float FitSeconds = 1.5f;
    private const float ShakeSeconds = 0.8f;
    private const float Degrees = 5;

    private static readonly Vector3 Spout = new(0, 0.75f, 0.3f);

    private static readonly ParticleStyle Drops = WorldEffects.Thoughts with { Pull = new Vector3(0, -3, 0) };

    private ParticleEmitter _drops = null!;
    private float _time;
    private bool _isHaunted;

    public void StartWork() => (_isHaunted, _time) = (true, 0);

    public void StopWork() => _isHaunted = false;

    public void Update()
    {
        _time += Clock.Delta;
        var shakes = _isHaunted && _time % FitSeconds < ShakeSeconds;
        if (shakes && !_drops.IsEmitting)
            _drops.Play();
        else if (!shakes && _drops.IsEmitting)
            _drops.Stop();
        Object.LocalAngles = Object.LocalAngles with { Z = shakes ? Degrees * MathF.Sin(_time * 45) : 0 };
    }

    protected override void OnAttach() => _drops = Object.AddParticles(Drops, Spout, plays: false);
}
