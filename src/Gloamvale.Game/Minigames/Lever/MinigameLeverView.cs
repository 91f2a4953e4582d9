/*
 * Draws the lever, its lamps and sparks, the figure and the camera from the round's data. OnAttach
 * builds the scene, Follow hands over the data, and from then on Update reads it afresh in each
 * frame instead of listening to events. OnPush lets go of the data, after which Update does
 * nothing until the next Follow. The view never writes to the round.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Drawing.Effects;
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Display;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.Ui.Skin;
using Gloamvale.Game.World;
using Gloamvale.Game.World.Effects;

namespace Gloamvale.Game.Minigames.Lever;

/// <summary>The player at the lever, seen from the side. Its origin is the middle of the lever's plate, facing out of the wall.</summary>
[Template]
public sealed class MinigameLeverView : View, IUpdate
{
    public const string CharacterModel = "Models/People/Sleuth";
    public const int LampsCount = 6;

    private const int SmoothPointCount = 20;
    private const float Swing = 45;
    private const float Shake = 0.025f;
    private const string Pull = "pull";
    private const string RubHands = "Start";

    private static readonly Vector3 Eye = new(1.75f, 0.4f, 1.75f);
    private static readonly Color Green = Color.Hex(0x7CF08A);
    private static readonly Color Red = Color.Hex(0xFF3A2E);

    private readonly float[] _progressHistory = new float[SmoothPointCount];
    private readonly MeshRenderer[] _lamps = new MeshRenderer[LampsCount];
    private MinigameLeverDataHolder? _data;
    private Animator _character = null!;
    private SceneObject _bar = null!;
    private SceneObject _sparks = null!;
    private Camera _camera = null!;
    private Lamp _light = null!;
    private string? _clip;
    private int _progressHistoryIndex;
    private float _safeFor;

    /// <summary>It shows whatever the round's state is in each frame, so it may arrive at any moment of it.</summary>
    public void Follow(MinigameLeverDataHolder data)
    {
        (_data, _clip, _safeFor) = (data, null, 0);
        // Old values would otherwise let the bar start from where the last round left it. The
        // index may stay, since an average doesn't depend on the order.
        Array.Clear(_progressHistory);
        Update();
    }

    public void Update()
    {
        if (_data is not { } data)
            return;

        var isShocked = data.IsInProgress && data.IsPlayerShocked;
        // After a loss the target is 0, so the bar glides back down whatever progress was left.
        var progress = Smoothed(data.State.Reason == EndGameReason.Lose ? 0 : data.Progress);
        // Progress 0 gives -45 degrees, 0.5 gives 0 and 1 gives 45.
        _bar.LocalAngles = new Vector3(float.Lerp(-Swing, Swing, progress), 0, 0);
        Act(ClipFor(data), progress);
        ShowLamps(data);
        _sparks.IsActive = data.IsInProgress && !data.IsLeverSafe;
        // The camera shakes around Eye and returns to it when the shock ends. While the clock
        // stands still, it doesn't shake.
        _camera.Object.LocalPosition = isShocked && Clock.Delta > 0 ? Eye + Runtime.Random.InsideUnitSphere() * Shake : Eye;
    }

    public override void OnPush()
    {
        _data = null;
        base.OnPush();
    }

    protected override void OnAttach()
    {
        _bar = PartsModel.Puzzles.AddTo(Object, "LeverBar", new Vector3(0, 0, 0.1f));
        _sparks = _bar.AddChild("Sparks", new Vector3(0, 0, 0.45f));
        var sparks = Sprays.Bits.Colored(0xBFF4FF) with { Rate = 50, Duration = float.PositiveInfinity, Size = (0.02f, 0.05f) };
        _sparks.Add(new ParticleEmitter(sparks, new Material(Shading.Unlit) { Blend = Blend.Additive, Picture = Spots.Dot() }));

        var sockets = PartsModel.Puzzles.AddTo(Object, "LeverLamps", new Vector3(0, 0.95f, 0));
        // The row is centred: the first lamp sits at 0.45, the last at -0.45.
        for (var i = 0; i < LampsCount; i++)
            _lamps[i] = sockets.AddBulb(new Vector3(((LampsCount - 1) / 2f - i) * 0.18f, 0, 0.04f), 0.055f, SkinColors.Night);
        _light = Object.AddChild("Light", new Vector3(0.5f, 0.8f, 0.6f)).Add(new Lamp { Reach = 4 });

        var model = Runtime.Content.Require<Model>(CharacterModel);
        var figure = Object.AddChild("Figure", new Vector3(0, -1.2f, 1));
        figure.LocalAngles = new Vector3(0, 180, 0);
        Figures.Stand(model, figure);
        var clips = new AnimatorController();
        // Each name that ClipFor can return has to be in this list.
        foreach (var name in (string[])[RubHands, Pull, "shocked", "End", "sad"])
            clips.Base.State(name, model.Clip(name));
        _character = figure.Add(new Animator { Controller = clips });

        _camera = Object.AddChild("Camera", Eye).AddRoundCamera(fieldOfView: 58);
        _camera.Object.LocalRotation = Rotations.Looking(new Vector3(0, 0.15f, 0.45f) - Eye);
    }

    /// <summary>
    /// The reason is tested before the state, so the final clip holds through both Ending and
    /// Ended. A live lever that nobody touched shows the rubbing hands.
    /// </summary>
    private static string ClipFor(MinigameLeverDataHolder data) => data.State switch
    {
        { Reason: EndGameReason.Win } => "End",
        { Reason: EndGameReason.Lose } => "sad",
        { State: GameState.Starting } => RubHands,
        _ => data.IsPlayerShocked ? "shocked" : data.IsLeverSafe ? Pull : RubHands,
    };

    /// <summary>
    /// Averages the last 20 frames. A jump from 0 to 0.5 shows as 0.025 in the first frame and is
    /// complete after 20.
    /// </summary>
    private float Smoothed(float progress)
    {
        _progressHistoryIndex = (_progressHistoryIndex + 1) % SmoothPointCount;
        _progressHistory[_progressHistoryIndex] = progress;
        return _progressHistory.Average();
    }

    // The pull doesn't run by itself: the lever places it.
    private void Act(string clip, float progress)
    {
        // During a round the clip runs slower, so that it doesn't reach its end, where the hands take hold of the lever.
        _character.Speed = clip == Pull ? 0 : clip == RubHands && _data!.IsInProgress ? 0.8f : 1;
        // The pull is placed anew in each frame. Other clips are played on a change, as a repeated
        // call would keep starting them over; the first one after Follow has nothing to blend
        // from.
        if (clip == Pull)
            _character.Play(Pull, normalizedTime: progress);
        else if (clip != _clip)
            _character.Play(clip, blend: _clip is null ? 0 : 0.1f);
        _clip = clip;
    }

    private void ShowLamps(MinigameLeverDataHolder data)
    {
        var isLive = data.IsInProgress && !data.IsLeverSafe;
        // Counts the current safe spell and falls back to 0 when the lever is live or the round
        // isn't in progress.
        _safeFor = data.IsInProgress && !isLive ? _safeFor + Clock.Delta : 0;
        // With a dangerDelay of 5, one lamp is lit at the start, three at 2.5 seconds and five at
        // 4, when they turn amber. This keeps step with the sounds of CountLamps. The facade
        // refuses a delay of 0, so the division holds.
        var lit = data.IsInProgress ? 1 + (int)(_safeFor / data.Config.dangerDelay * (LampsCount - 1)) : 0;
        var color = lit >= LampsCount - 1 ? SkinColors.Amber : Green;
        for (var i = 0; i < LampsCount; i++)
            _lamps[i].Tint = isLive ? Red : i < lit ? color : SkinColors.Night;
        (_light.Color, _light.Power) = isLive ? (Red, 2.5f) : (SkinColors.Cream, 1f);
    }
}
