using Gloamvale.Engine.Animation;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Skins;

namespace Gloamvale.Game.Ai;

/// <param name="Name">An event of a clip, the trigger of an animation that begins, or a cue of <see cref="EnemyVoice"/>.</param>
/// <param name="Pause">The seconds for which it is not heard again.</param>
public readonly record struct SoundCue(string Name, string Sound, float Pause = 0);

/// <summary>An enemy's steps and voice, by which the player can tell through a wall what he is up to.</summary>
public sealed class EnemyVoice(IEnumerable<SoundCue> cues) : Component, IUpdate
{
    public const string Hunt = nameof(Hunt);

    /// <summary>Repeated while the enemy walks about without a suspicion.</summary>
    public const string Calm = nameof(Calm);

    /// <summary>See <see cref="Neighbor.IsDoubtful"/>.</summary>
    public const string Doubt = nameof(Doubt);

    private readonly Dictionary<string, Line> _lines = cues.ToDictionary(cue => cue.Name, cue => new Line(cue));
    [Inject] private readonly IAudioSystem _audio = null!;
    private BaseAI _enemy = null!;

    private RepeatedSounds Sounds => field ??= new(_audio, Object);

    public void ListenTo(Animator animator) => animator.EventPassed += passed => Say(passed.Name);

    public void Say(string cue)
    {
        if (!IsLive || !_lines.TryGetValue(cue, out var line) || Clock.Time < line.QuietUntil)
            return;

        line.QuietUntil = Clock.Time + line.Cue.Pause * Runtime.Random.Between(1, 1.5f);
        Sounds.Play(line.Cue.Sound);
    }

    public void Update()
    {
        if (_enemy is Neighbor { IsDoubtful: true })
            Say(Doubt);
        else if (_enemy.LastAnimationState == AnimState.Walk)
            Say(Calm);
    }

    protected override void OnWake()
    {
        _enemy = Object.Require<BaseAI>();
        _enemy.AnimationShown += animation => Say(animation.Trigger() ?? "");
    }

    private sealed class Line(SoundCue cue)
    {
        public SoundCue Cue => cue;

        public double QuietUntil { get; set; }
    }
}
