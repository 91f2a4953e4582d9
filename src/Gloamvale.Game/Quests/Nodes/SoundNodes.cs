/*
 * Plays sounds, music and a boom box tune for quest graphs through IAudioSystem.
 * PlaySoundFromAudioSystemNode keeps the clip it started and offers it as an output, which
 * StopSoundNode can take as its input. Nodes that name a sound also report typed-in names missing
 * from the scene's sounds when the content is checked. The boom box runs as an asynchronous loop
 * over its notes, and a pass number tells a waiting loop that it has been stopped or replaced.
 */
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Graphs.Tools;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;

namespace Gloamvale.Game.Quests.Nodes;

public sealed class PlaySoundFromAudioSystemNode : ActionNode, ICheckedNode
{
    [Inject] private readonly IAudioSystem _audio = null!;
    private IClipHolder? _clip;

    public required Value<string> AudioClip { get; init; }

    /// <summary>
    /// Holds only the latest clip: playing again replaces it, and an earlier sound can then no
    /// longer be stopped through this output. Null before the first run.
    /// </summary>
    public Value<IClipHolder?> OutClip => ValueOut(() => _clip);

    /// <summary>Left out, the sound comes from nowhere.</summary>
    public Value<SceneObject>? Transform { get; init; }

    /// <summary>
    /// TypedIn also looks into a choice by difficulty, so each typed-in name there is checked.
    /// Names computed at run time yield nothing here.
    /// </summary>
    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingSounds(AudioClip.TypedIn());

    protected override void Run(ref Flow flow) =>
        _clip = Transform is null ? _audio.PlaySound(AudioClip.Read()) : _audio.PlaySound3DAtTransform(AudioClip.Read(), Transform.Read());
}

public sealed class StopSoundNode : ActionNode
{
    public required Value<IClipHolder?> Clip { get; init; }

    /// <summary>
    /// The clip may be null, for instance when the sound has not been played yet; then there is
    /// nothing to stop.
    /// </summary>
    protected override void Run(ref Flow flow) => Clip.Read()?.Stop();
}

public sealed class SetMusicThemeNode : ActionNode, ICheckedNode
{
    [Inject] private readonly IAudioSystem _audio = null!;

    public required Value<string> Theme { get; init; }

    public IEnumerable<string> MistakesIn(Scene scene) => scene.MissingSounds(Theme.TypedIn());

    protected override void Run(ref Flow flow) => _audio.PlayMusic(Theme.Read());
}

/// <summary>Mutes the music in the name of its graph, until that lets it play again or stops.</summary>
public sealed class BackgroundMusicControllerNode : FlowNode, IFlowSource
{
    [Inject] private readonly IAudioSystem _audio = null!;

    public FlowOutput Out => FlowOut();

    public FlowInput PlayBackgroundMusic => FlowIn(flow => Mute(false, flow));

    public FlowInput StopBackgroundMusic => FlowIn(flow => Mute(true, flow));

    /// <summary>
    /// Lifts the mute made under this graph's name; otherwise it would outlast the graph that asked
    /// for it.
    /// </summary>
    protected override void OnGraphStopped() => _audio.MuteMusic(false, Graph);

    private void Mute(bool isMute, Flow flow)
    {
        _audio.MuteMusic(isMute, Graph);
        Out.Call(flow);
    }
}

/// <summary>Plays a tune note by note, each with sparks of its colour. Played again, it starts over.</summary>
public sealed class BoomBoxControllerNode(IReadOnlyList<BoomBoxControllerNode.InstrumentsCombination> combination)
    : FlowNode, IFlowTarget, IFlowSource
{
    [Inject] private readonly IAudioSystem _audio = null!;
    private int _pass;

    public FlowInput In => FlowIn(PlayTune, "Play");

    public FlowInput Stop => FlowIn(_ => Silence());

    public required Value<List<ParticleEmitter>> MainParticles { get; init; }

    public required Value<List<ParticleEmitter>> InstrumentsParticles { get; init; }

    public FlowOutput Complete => FlowOut();

    FlowOutput IFlowSource.Out => Complete;

    private async Task PlayTune(Flow flow)
    {
        // Each play takes a number of its own. If the first play has 1 and Stop or a second play
        // raises _pass to 2, the first one wakes from its delay, finds 1 != 2 and returns without
        // calling Complete.
        var (pass, token) = (++_pass, Graph.Token);
        MainParticles.Read().ForEach(sparks => sparks.Play());
        IClipHolder? sound = null;
        foreach (var note in combination)
        {
            foreach (var sparks in InstrumentsParticles.Read())
            {
                sparks.Tint = note.Color;
                sparks.Play();
            }

            // Cuts off the previous note, so that two notes do not sound over each other; before
            // the first one there is none.
            sound?.Stop();
            sound = _audio.PlaySound(note.Sound);
            // Milliseconds become seconds: 250 / 1000f is 0.25. Without the f, whole-number
            // division would give 0.
            await Runtime.Scheduler.Delay(note.DelayInMilliseconds / 1000f, token);
            if (pass != _pass)
                return;
            InstrumentsParticles.Read().ForEach(sparks => sparks.Stop());
        }

        // Comes before Complete, so that a tune started again from that output is not silenced by
        // the old one.
        Silence();
        Complete.Call(flow);
    }

    private void Silence()
    {
        // Raising the number is what ends a tune still waiting in its delay; the lines below only
        // stop the particles.
        _pass++;
        foreach (var sparks in MainParticles.Read().Concat(InstrumentsParticles.Read()))
            sparks.Stop();
    }

    public readonly record struct InstrumentsCombination(Color Color, string Sound, int DelayInMilliseconds);
}
