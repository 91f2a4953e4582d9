using Gloamvale.Engine.Timelines;
using Gloamvale.Game.Core;
using Gloamvale.Game.Core.Audio;
using Gloamvale.Game.Core.CrossScene;
using Gloamvale.Game.Player;
using Gloamvale.Game.Skins;
using Gloamvale.Game.World;

namespace Gloamvale.Game.Cinematics;

/// <summary>A cinematic as it is written down: its actors, and its shots one after another.</summary>
public sealed class Film : Component
{
    [Inject] private readonly LevelObjects _objects = null!;
    [Inject] private readonly PlayerControllerNew _player = null!;
    private readonly List<Shot> _shots = [];
    private readonly List<Action<Timeline>> _cues = [];
    private readonly Dictionary<string, SceneObject?> _found = [];
    private readonly List<string> _hidden = [];
    private readonly List<string> _shown = [];
    private SceneObject _wrap = null!;
    private Action? _returns;

    /// <summary>Enemies and timers wait.</summary>
    public bool PausesGame { get; set; }

    public bool KeepsMusic { get; set; }

    /// <summary>What the picture sinks into before the film and after it; black, unless told otherwise.</summary>
    public Color Cover
    {
        get => Screen.Cover.Color;
        set => Screen.Cover.Color = value;
    }

    /// <summary>Neither the player nor the HUD come back.</summary>
    public bool KeepsPlayerAway { get; set; }

    /// <summary>It has the button that skips the whole tutorial.</summary>
    public bool IsTutorial { get; set; }

    public IReadOnlyList<Shot> Shots => _shots;

    public float Length => _shots.Sum(shot => shot.Length);

    public Camera Camera { get; private set; } = null!;

    internal CinematicScreen Screen { get; private set; } = null!;

    internal HashSet<string> Names { get; } = [];

    internal HashSet<string> Terms { get; } = [];

    internal HashSet<string> Sounds { get; } = [];

    /// <summary>A copy of a model. It faces as its anchor does, unless it is told what to face.</summary>
    public Actor Actor(string modelKey, Spot at, Spot? facing = null)
    {
        var model = Runtime.Content.Require<Model>(modelKey);
        var actor = new Actor(_wrap.AddChild(Path.GetFileName(modelKey)), model);
        WornCostume.AddTo(model.Instantiate(actor.Object), modelKey);
        return Cast(actor, at, facing);
    }

    /// <summary>Something that code builds: a glow, a lamp, sparks.</summary>
    public Actor Prop(string name, Spot at, Action<SceneObject> build)
    {
        var actor = new Actor(_wrap.AddChild(name), null);
        build(actor.Object);
        return Cast(actor, at, null);
    }

    /// <summary>Things of the level that are out of the picture while it plays.</summary>
    public void Hides(params string[] names) => _hidden.AddRange(names);

    /// <summary>Things of the level that are switched on only while it plays.</summary>
    public void Shows(params string[] names) => _shown.AddRange(names);

    /// <summary>Where the player stands when the film is over, and what he then looks at.</summary>
    public void ReturnsPlayer(Spot to, Spot facing)
    {
        Note(to, facing);
        _returns = () => _player.SetPositionAndRotation(
            to.PositionIn(this), Rotations.Looking((facing.PositionIn(this) - to.PositionIn(this)).Flat()));
    }

    /// <summary>The next shot, which follows with a cut.</summary>
    public Shot Shot(float seconds)
    {
        _shots.Add(new Shot(this, Length, seconds));
        return _shots[^1];
    }

    /// <summary>An object of the level, while the film plays. Null, and logged, when there is none.</summary>
    public SceneObject? Find(string name)
    {
        if (!_found.TryGetValue(name, out var found) && (found = _found[name] = _objects.Find(name)) is null)
            Log.Error($"{Object.Name} finds no \"{name}\".");
        return found;
    }

    public IEnumerable<string> MistakesIn(Scene scene) =>
    [
        .. scene.MissingObjects([.. Names, .. _hidden, .. _shown]),
        .. scene.MissingTerms(Terms),
        .. scene.MissingSounds(Sounds),
        .. _shots.Index().Where(shot => !shot.Item.IsFramed).Select(shot => $"has no camera in shot {shot.Index + 1}"),
    ];

    /// <summary>Fills a template's root with the film that is written, and the cinematic that plays it.</summary>
    internal static void Build(SceneObject root, Action<Film> write)
    {
        var film = root.Add<Film>();
        write(film);
        var timeline = root.Add(new Timeline(film.Length) { Camera = film.Camera.Object, Bus = AudioEventSystem.CinematicBus });
        film._cues.ForEach(cue => cue(timeline));

        // Last, so that the camera sees where the actors have moved to in the same frame.
        film._shots.ForEach(shot => shot.Frame(timeline, film._wrap.AddChild("Shot")));
        var (wrap, screen) = (film._wrap, film.Screen);
        var cinematic =
            root.Add(film.IsTutorial ? new TutorialCinematic(timeline, wrap, screen) : new BaseCinematic(timeline, wrap, screen));
        (cinematic.PauseGame, cinematic.HoldAudioTheme) = (film.PausesGame, film.KeepsMusic);
        (cinematic.ObjectsToHide, cinematic.ObjectsToShow) = (film._hidden, film._shown);
        cinematic.StayPlayerDisabledAfterEnd = film.KeepsPlayerAway;
        cinematic.Ending += () => film._returns?.Invoke();
    }

    internal void Cue(Action<Timeline> cue, params ReadOnlySpan<Spot?> spots)
    {
        _cues.Add(cue);
        Note(spots);
    }

    internal void Note(params ReadOnlySpan<Spot?> spots)
    {
        foreach (var spot in spots)
        {
            if (spot?.Name is { } name)
                Names.Add(name);
        }
    }

    internal void Put(Actor actor, Spot at, Spot? facing)
    {
        actor.Object.SetPose(at.PositionIn(this), at.RotationIn(this));
        if (facing is { } target)
            actor.Object.Rotation = Rotations.Looking((target.PositionIn(this) - actor.Object.Position).Flat());
    }

    protected override void OnAttach()
    {
        _wrap = Object.AddChild("Wrap");
        _wrap.IsActive = false;
        var unseen = LayerMask.Of(Layers.Hand, Layers.ItemInHands, Layers.MiniMapRender, Layers.BillboardText);
        Camera = _wrap.AddChild("Camera").Add(new Camera { IsMain = true, Layers = ~unseen });
        Layers.LimitDistances(Camera);
        Screen = new CinematicScreen(Object);
    }

    private Actor Cast(Actor actor, Spot at, Spot? facing)
    {
        Cue(timeline => timeline.Call(0, () => Put(actor, at, facing)), at, facing);
        return actor;
    }
}
