using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Graphs;
using Gloamvale.Engine.Interface.Typography;
using Gloamvale.Engine.Navigation;
using Gloamvale.Engine.Network;
using Gloamvale.Engine.Sound;
using Gloamvale.Engine.Sound.Output;
using Gloamvale.Engine.Storage;
using Gloamvale.Engine.Texts;

namespace Gloamvale.Engine;

/// <summary>
/// One running game: it owns every facility and runs the frame. It needs no window, and two can live in one process.
/// Each facility is also bound in the project container.
/// </summary>
public sealed class Runtime : IDisposable
{
    private readonly FullScreenSwitch _fullScreen;
    private bool _isDisposed;

    public Runtime(RuntimeOptions options)
    {
        DataFolder = Directory.CreateDirectory(options.DataFolder).FullName;
        ContentFolder = options.ContentFolder;
        Log = new Log(options.Console, Path.Combine(DataFolder, "log.txt"));
        Project = new Container(Log);
        Hooks = new FrameHooks(Log);
        Survivors = new SceneObject(this, "Survivors", null);
        Prototypes = new SceneObject(this, "Prototypes", null, dormant: true);
        Share(this);
        Share(Log);

        Trace = options.Trace;
        IsDeveloper = options.IsDeveloper;
        Seed = options.Seed ?? Random.Shared.Next();
        Random = Share(new Random(Seed));
        CosmeticRandom = new Random(Random.Next());
        Desktop = Share(options.Desktop);
        Clock = Share(new Clock { IsRepeatable = options.IsRepeatable });
        Calendar = Share(options.IsRepeatable ? new SteppedCalendar(Clock) : TimeProvider.System);
        Scheduler = Share(new Scheduler(Clock, Log));
        Routines = new RoutineHost(Scheduler);
        Layers = Share(new LayerNames(Log));
        Physics = Share(new PhysicsWorld(Log));
        Input = Share(new InputState());
        Settings = Share(new StoredSettings(DataFolder, Log));
        _fullScreen = new FullScreenSwitch(Input, Desktop, Settings);
        Texts = Share(new TextTables(Path.Join(ContentFolder ?? DataFolder, "Texts"), Settings, Log));
        Texts.AddParameters(new KeyLabels(Desktop));
        Content = Share(new ContentCatalog(this, options.ContentFolder));
        var speakers = options.SoundDevice ?? (options.IsAudible ? SoundDevice.OpenSpeakers() : null);
        Sounds = Share(new SoundMixer(Content, Log, CosmeticRandom, speakers));
        Drawing = Share(new DrawingWorld());
        Content.AddLoader(new PictureLoader(Desktop));
        Content.AddLoader(new ModelLoader());
        Content.AddLoader(new FallbackFontLoader());
        Navigation = Share(new NavigationWorld());
        Tweens = Share(new Tweener(Clock, Log));
        Animation = new AnimationPass(Clock, Log);
        Interface = Share(new InterfaceSystem(this));
        Graphs = Share(new GraphRegistry(Log));
        Scenes = Share(new SceneDirector(this));
        Network = Share(new NetworkWorld(this));

        Sounds.Ears = () => Drawing.ScreenCamera?.Object;
        Sounds.IsRoofed = Physics.IsWallBetween;

        // Within a room only furniture can be in the way.
        Sounds.IsMuffled = (from, to) => !Drawing.Rooms.IsOneRoom(from, to) && Physics.IsWallBetween(from, to);
        Scenes.ActiveChanged += _ => Drawing.ForgetScene();
        Scenes.ActiveChanged += _ => Navigation.Mesh = null;
        Scenes.ActiveChanged += _ => Interface.World.Reset();
        Scenes.ActiveChanged += _ => Input.WantsPointerCaught = false;
    }

    /// <summary>The window lost the focus or was minimised (false), or has it back (true).</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>All that belongs to the frame has happened. A run that is quit ends at such a moment too.</summary>
    public event Action? FrameEnded;

    /// <summary>The run is ending; every scene and service is still there.</summary>
    public event Action? Quitting;

    public string DataFolder { get; }

    public string? ContentFolder { get; }

    public Log Log { get; }

    /// <summary>The services that live for the whole run.</summary>
    public Container Project { get; }

    /// <inheritdoc cref="RuntimeOptions.Trace"/>
    public ThreadTrace? Trace { get; }

    /// <summary>A run with the developer's tools: cheats, overlays.</summary>
    public bool IsDeveloper { get; }

    public int Seed { get; }

    /// <summary>The game's one source of chance, for the main thread. The same <see cref="Seed"/> gives the same numbers.</summary>
    public Random Random { get; }

    public IDesktop Desktop { get; }

    public Clock Clock { get; }

    /// <summary>The date and the time of day on this computer.</summary>
    public TimeProvider Calendar { get; }

    public Scheduler Scheduler { get; }

    /// <summary>Routines that outlive scenes.</summary>
    public RoutineHost Routines { get; }

    public LayerNames Layers { get; }

    public PhysicsWorld Physics { get; }

    public InputState Input { get; }

    public StoredSettings Settings { get; }

    public TextTables Texts { get; }

    public ContentCatalog Content { get; }

    public SoundMixer Sounds { get; }

    public DrawingWorld Drawing { get; }

    public InterfaceSystem Interface { get; }

    public NavigationWorld Navigation { get; }

    public Tweener Tweens { get; }

    public GraphRegistry Graphs { get; }

    public SceneDirector Scenes { get; }

    public NetworkWorld Network { get; }

    /// <summary>The root of the objects that survive scene changes.</summary>
    public SceneObject Survivors { get; }

    public bool HasFocus { get; private set; } = true;

    /// <summary>Set once somebody has asked for the end of the run.</summary>
    public int? ExitCode { get; private set; }

    public bool WantsRestart { get; private set; }

    /// <summary>Frames a second, raised to the next whole share of the screen's rate: 72 for 60 at 144 Hz.</summary>
    public int FrameRateLimit { get; set; } = 250;

    /// <summary>Paths of PNG files that the next picture is written to.</summary>
    public Queue<string> WantedScreenshots { get; } = [];

    internal SceneObject Prototypes { get; }

    /// <summary>For particles and sounds, so that what is seen and heard doesn't change how the game goes.</summary>
    internal Random CosmeticRandom { get; }

    internal FrameHooks Hooks { get; }

    internal AnimationPass Animation { get; }

    /// <summary>An object in the active scene whose components wake as they are added, also while the scene is starting.</summary>
    public SceneObject CreateObject(string name, Vector3 position = default) => Scenes.Active.Loose.AddChild(name, position);

    /// <summary>Makes this runtime's main thread the calling one: what is awaited until the scope ends resumes in its frames.</summary>
    public MainThreadScope Enter() => new(Scheduler.Context);

    /// <summary>Runs one frame that took so many real seconds. Drawing comes after it.</summary>
    public void Step(float seconds)
    {
        using var scope = Enter();
        Scenes.ChangeIfDue();

        // In a match everybody's game would stand still with this one.
        Clock.IsInBackground = !HasFocus && !Network.IsListening;
        var physicsSteps = Clock.Advance(seconds);
        Network.BeginFrame();
        Input.BeginFrame();
        _fullScreen.HandleInput();
        Interface.HandleInput();

        for (var step = 0; step < physicsSteps; step++)
        {
            Physics.Show(betweenSteps: 1);
            Hooks.FixedUpdate();
            Physics.Step(Clock.FixedStep);
        }

        Physics.Show(Clock.StepFraction);
        Project.Tick();
        Hooks.Update();
        Scheduler.RunFrame();
        Tweens.Update();
        Animation.Update();
        Hooks.LateUpdate();
        Interface.LayOut();
        Sounds.Update(Clock.RealDelta);
        Network.EndFrame();
        Log.Raise(FrameEnded);
        Settings.EndFrame();
    }

    /// <summary>Without the focus, game time and unscaled time stand still, except in a match.</summary>
    public void SetFocus(bool hasFocus)
    {
        if (hasFocus == HasFocus)
            return;

        HasFocus = hasFocus;
        if (!hasFocus)
            Input.ReleaseAll();
        Log.Raise(FocusChanged, hasFocus);
    }

    /// <summary>Ends the run after this frame.</summary>
    public void Quit(int exitCode = 0) => ExitCode ??= exitCode;

    /// <summary>Ends the run after this frame, and has the program start again once everything is written.</summary>
    public void Restart()
    {
        // A run that has ended already, by a failure or by its player, stays ended.
        WantsRestart |= ExitCode is null;
        Quit();
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;

        _isDisposed = true;
        using var scope = Enter();
        Log.Raise(Quitting);
        Scenes.Active.End();
        Network.Dispose();
        Routines.IsOpen = false;
        Project.Dispose();
        Survivors.Destroy();
        Interface.Dispose();
        Sounds.Dispose();
        Settings.Flush();
        Physics.Dispose();
        Log.Dispose();
    }

    private T Share<T>(T facility)
        where T : notnull
    {
        Project.BindInstance(facility);
        return facility;
    }
}
