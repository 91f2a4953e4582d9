using Gloamvale.Engine.Timelines;

namespace Gloamvale.Game.Cinematics;

/// <summary>
/// One shot: where the camera is and what it looks at, and then what happens, in the order of time. <see cref="At"/> moves on
/// within the shot. What takes time lasts to the shot's end, unless it is given its seconds.
/// </summary>
public sealed class Shot
{
    private const float UsualLens = 50;

    private readonly Film _film;
    private (Spot? From, Spot? To) _eye;
    private (Spot? From, Spot? To) _aim;
    private (float From, float To) _lens = (UsualLens, UsualLens);
    private float _blend;
    private float _shake;
    private float _now;

    internal Shot(Film film, float start, float length)
    {
        _film = film;
        Start = start;
        Length = length;
        _now = start;
    }

    public float Start { get; }

    public float Length { get; }

    internal bool IsFramed => _eye.From is not null;

    private float End => Start + Length;

    /// <summary>Where the camera stands; it travels on to the second spot. Given no aim, it looks the way its anchor faces.</summary>
    public Shot From(Spot eye, Spot? to = null) => Set(() => _eye = (eye, to), eye, to);

    /// <summary>What the camera keeps in the middle; it pans on to the second spot.</summary>
    public Shot LookingAt(Spot aim, Spot? to = null) => Set(() => _aim = (aim, to), aim, to);

    /// <summary>From the front and a little aside, slowly moving in.</summary>
    public Shot CloseOn(Actor actor, float height = 1.5f, float distance = 1.8f) =>
        From(actor.Ahead(distance, distance * 0.3f, height), actor.Ahead(distance * 0.85f, distance * 0.22f, height))
            .LookingAt(actor.Up(height));

    /// <summary>The field of view in degrees; it zooms on to the second.</summary>
    public Shot Lens(float degrees, float? to = null) => Set(() => _lens = (degrees, to ?? degrees));

    /// <summary>The camera glides over from the shot before, in place of a cut.</summary>
    public Shot BlendIn(float seconds) => Set(() => _blend = seconds);

    /// <summary>What is written after this happens so many seconds into the shot.</summary>
    public Shot At(float seconds) => Set(() => _now = Start + seconds);

    public Shot Play(Actor actor, string clip, bool loops = false)
    {
        var (now, animator, played) = (_now, actor.Animator, loops ? actor.Clip(clip).Looping() : actor.Clip(clip));
        _film.Cue(timeline => timeline.Animate(now, animator, played, blend: now == Start ? 0 : 0.25f));
        return this;
    }

    public Shot Put(Actor actor, Spot at, Spot? facing = null) => Set(() => Do(() => _film.Put(actor, at, facing)), at, facing);

    public Shot Show(Actor actor) => Do(() => actor.Object.IsActive = true);

    public Shot Hide(Actor actor) => Do(() => actor.Object.IsActive = false);

    /// <param name="arc">How far above the straight line it is halfway, for jumps and throws.</param>
    public Shot Move(Actor actor, Spot to, float? seconds = null, Func<float, float>? ease = null, float arc = 0) => Set(() => Change(
        () => actor.Object.Position,
        (from, share) =>
            actor.Object.Position = Vector3.Lerp(from, to.PositionIn(_film), share) + Vector3.UnitY * (4 * arc * share * (1 - share)),
        seconds,
        ease), to);

    /// <summary>The actor turns that way, and goes there at an even pace with the clip.</summary>
    public Shot Walk(Actor actor, Spot to, string clip, float? seconds = null) =>
        Play(actor, clip, loops: true).Turn(actor, to, 0.25f).Move(actor, to, seconds, Ease.Linear);

    public Shot Turn(Actor actor, Spot towards, float seconds = 0.5f) => Set(() => Change(
        () => (actor.Object.Rotation, To: Rotations.Looking((towards.PositionIn(_film) - actor.Object.Position).Flat())),
        (turn, share) => actor.Object.Rotation = Quaternion.Slerp(turn.Rotation, turn.To, share),
        seconds), towards);

    /// <summary>About its own axes, by pitch, yaw and roll in degrees.</summary>
    public Shot Spin(Actor actor, Vector3 angles, float? seconds = null, Func<float, float>? ease = null) => Change(
        () => actor.Object.Rotation, (from, share) => actor.Object.Rotation = from * Rotations.FromAngles(angles * share), seconds, ease);

    public Shot Scale(Actor actor, float to, float? seconds = null, Func<float, float>? ease = null) => Change(
        () => actor.Object.LocalScale, (from, share) =>
            actor.Object.LocalScale = Vector3.Lerp(from, new Vector3(to), share), seconds, ease);

    /// <summary>Any event will do: it is heard although the level's sounds are mute, and ends when the film is skipped.</summary>
    public Shot Sound(string path)
    {
        var now = _now;
        _film.Sounds.Add(path);
        _film.Cue(timeline => timeline.Sound(now, path));
        return this;
    }

    /// <summary>A subtitle.</summary>
    public Shot Say(string term, float? seconds = null)
    {
        _film.Terms.Add(term);
        return Over(share => ShowLine(term, share < 1), seconds, Ease.Linear);
    }

    /// <summary>The camera trembles by up to so many metres, ever less.</summary>
    public Shot Shake(float strength = 0.08f, float seconds = 0.6f) => Over(share => _shake = strength * (1 - share), seconds, Ease.Linear);

    /// <summary>The picture sinks into a colour. <see cref="Color.Clear"/> brings it back.</summary>
    public Shot Fade(Color to, float seconds = 0.5f) => Change(
        () => _film.Camera.Tint,
        (from, share) => _film.Camera.Tint = (to.A > 0 ? to : from) with { A = float.Lerp(from.A, to.A, share) },
        seconds);

    public Shot Flash(Color color, float seconds = 0.5f) => Do(() => _film.Camera.Tint = color).Fade(Color.Clear, seconds);

    /// <summary>A skipped film never gets here, so what must last belongs to the quest.</summary>
    public Shot Do(Action action)
    {
        var now = _now;
        _film.Cue(timeline => timeline.Call(now, action));
        return this;
    }

    /// <summary>Shows anything that runs from 0 to 1.</summary>
    public Shot Over(Action<float> show, float? seconds = null, Func<float, float>? ease = null)
    {
        var (from, to) = (_now, _now + seconds ?? End);
        _film.Cue(timeline => timeline.During(from, to, share => show((ease ?? Ease.InOutSine)(share))));
        return this;
    }

    internal void Frame(Timeline timeline, SceneObject pose) => timeline.Shot(Start, pose, _blend).During(Start, End, share =>
    {
        if (_eye.From is not { } from)
            return;

        // Half eased: a camera that moves is still moving at the cut.
        share = float.Lerp(share, Ease.InOutSine(share), 0.5f);
        pose.SetPose(Along(from, _eye.To, share), from.RotationIn(_film));
        if (_aim.From is { } aimFrom)
            pose.LookAt(Along(aimFrom, _aim.To, share));

        pose.Position += _shake * (pose.Right * MathF.Sin(timeline.Position * 71) + pose.Up * MathF.Sin(timeline.Position * 53));
        _film.Camera.FieldOfView = float.Lerp(_lens.From, _lens.To, share);
    });

    private Vector3 Along(Spot from, Spot? to, float share) => Vector3.Lerp(from.PositionIn(_film), (to ?? from).PositionIn(_film), share);

    private void ShowLine(string term, bool isShown)
    {
        var subtitle = _film.Screen.Subtitle;
        if ((subtitle.Term == term) != isShown)
            subtitle.Term = isShown ? term : null;
    }

    /// <summary>From whatever it is when the change begins.</summary>
    private Shot Change<T>(Func<T> read, Action<T, float> write, float? seconds, Func<float, float>? ease = null)
    {
        var (hasBegun, from) = (false, default(T)!);
        return Over(
            share =>
            {
                if (!hasBegun)
                    (hasBegun, from) = (true, read());
                write(from, share);
            },
            seconds,
            ease);
    }

    private Shot Set(Action change, params ReadOnlySpan<Spot?> spots)
    {
        change();
        _film.Note(spots);
        return this;
    }
}
