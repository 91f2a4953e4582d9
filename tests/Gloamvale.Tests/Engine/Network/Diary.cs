using Gloamvale.Engine.Network;

namespace Gloamvale.Tests.Engine.Network;

/// <summary>A networked component that writes all that happens to it into its player's log.</summary>
internal sealed class Diary : NetComponent
{
    private const string Mark = "diary: ";

    public readonly Replicated<int> Score = new(-1);
    public readonly Replicated<string> Title = new("");
    public readonly Replicated<bool> IsCrouched = new() { ByOwner = true };
    public readonly ReplicatedList<int> Broken = new();
    public readonly ReplicatedList<int> Steps = new() { ByOwner = true };

    public static Action<Runtime> Template => static runtime =>
    {
        runtime.Content.AddNetworkTemplate("Diary", root => root.Add<Diary>());
        runtime.Content.AddNetworkTemplate("Mover", root =>
        {
            root.Add<Diary>();
            root.Add<ClientNetworkTransform>();
        });
        runtime.Content.AddNetworkTemplate("Lift", root => root.Add<NetworkTransform>());
    };

    /// <summary>Runs on the host as the object is spawned.</summary>
    public Action<Diary>? Begin { get; set; }

    public static List<string> Of(TestRuntime player) =>
        [.. player.Logged(LogKind.Info).Where(line => line.StartsWith(Mark, StringComparison.Ordinal)).Select(line => line[Mark.Length..])];

    public static SceneObject Make(Runtime runtime, string template = "Diary", Vector3 at = default) =>
        runtime.Content.Require<Template>(template).Instantiate(runtime.Scenes.Active.Container, null, at);

    public static Diary Spawn(Runtime host, ulong owner = 0, Action<Diary>? begin = null)
    {
        var diary = Make(host).Require<Diary>();
        diary.Begin = begin;
        host.Network.SpawnFor(owner, diary.Object);
        return diary;
    }

    public void Tell(int what) => Call(HeardClientRpc, what);

    public void TellOne(ulong client, int what) => CallTo(client, HeardClientRpc, what);

    public void Ask(float what) => Call(AskServerRpc, what);

    public void AskAsOwner(int a, Vector3 b, string c) => Call(OwnerServerRpc, a, b, c);

    protected override void OnSpawned()
    {
        Begin?.Invoke(this);
        Note($"spawned {Score.Value} {Title.Value} {Broken.Count}");
        Score.Changed += (before, now) => Note($"score {before} {now}");
        IsCrouched.Changed += (_, now) => Note($"crouched {now}");
        Broken.Added += item => Note($"broken {item}");
        Steps.Added += item => Note($"step {item}");
    }

    protected override void OnDespawned() => Note("despawned");

    [ClientCall]
    private void HeardClientRpc(int what) => Note($"heard {what}");

    [HostCall(FromAnybody = true)]
    private void AskServerRpc(float what) => Note($"asked {what} by {Caller}");

    [HostCall]
    private void OwnerServerRpc(int a, Vector3 b, string c) => Note($"owner says {a} {b.Y} {c}");

    private void Note(string line) => Log.Info(Mark + line);
}
