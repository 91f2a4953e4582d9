namespace Gloamvale.Engine.Network;

public sealed partial class NetworkWorld
{
    /// <summary>The label of all templates that a host may show others; see <see cref="NetTemplates"/>.</summary>
    public const string TemplateLabel = "Networked";

    /// <summary>Well above what eight players leave lying about. A guest refuses more, so that a host can't fill its memory.</summary>
    public const int MostObjects = 1000;

    private readonly NetObjects _objects = new();
    private readonly Dictionary<uint, string> _templates = [];
    private readonly Queue<NetObject> _unwritten = [];

    /// <summary>Who made the running call to the host.</summary>
    internal ulong Caller { get; private set; } = Nobody;

    /// <summary>The spawned component of this class or interface of which there is one.</summary>
    public T? Only<T>()
        where T : class => _objects.All<T>() is [var only, ..] ? only : null;

    /// <summary>All spawned components of this class or interface, in spawn order.</summary>
    public ReadOnlyList<T> All<T>()
        where T : class => new(_objects.All<T>());

    /// <summary>That component on an object of this client.</summary>
    public T? Of<T>(ulong client)
        where T : NetComponent
    {
        foreach (var component in _objects.All<T>())
        {
            if (component.Owner == client)
                return component;
        }

        return null;
    }

    /// <summary>
    /// Host: shows everybody an object that a template made. Its components' <c>OnSpawned</c> runs in this call, and the others get
    /// the values that it has then. It ends with the scene, or when it is destroyed here.
    /// </summary>
    public void Spawn(SceneObject root) => SpawnFor(HostId, root);

    /// <summary>The same for the object that is a client's player: the client owns it, and it goes with the client.</summary>
    public void SpawnFor(ulong client, SceneObject root)
    {
        if (!IsHost || !Clients.Contains(client))
            throw new InvalidOperationException(
                $"{root} can't be spawned: {(IsHost ? $"there is no client {client}" : "only the host spawns")}.");
        if (root.Template is not { } template)
            throw new InvalidOperationException($"{root} can't be spawned: no template made it, so the others couldn't make it either.");
        if (TemplateOf(HashOf(template.Key)) is null || _objects.InOrder.Count >= MostObjects)
            throw new InvalidOperationException($"{root} can't be spawned: the others would refuse it.");

        var spawned = new NetObject(_objects.NextId(), HashOf(template.Key), client, root);
        _unwritten.Enqueue(spawned);
        Enter(spawned);
        Flush();
    }

    /// <summary>Host: takes the object from everybody and destroys it. Destroying it does the same.</summary>
    public void Despawn(SceneObject root)
    {
        if (_objects.Of(root) is { } known)
            Despawn(known);
    }

    internal void Despawn(NetObject gone)
    {
        if (gone.IsEnding || !_objects.Has(gone))
            return;

        gone.IsEnding = true;
        foreach (var component in gone.Components)
            component.RaiseDespawned();
        if (IsHost)
            PostDespawn(gone);
        _objects.Remove(gone);
        gone.Root.Destroy();
    }

    internal void DespawnAllOf(ulong client, bool hasLeft)
    {
        for (var i = _objects.InOrder.Count - 1; i >= 0; i = Math.Min(i, _objects.InOrder.Count) - 1)
        {
            if (_objects.InOrder[i] is not { } known || known.Owner != client)
                continue;

            known.HasOwnerLeft = hasLeft;
            Despawn(known);
        }
    }

    internal NetworkTransform? TransformOf(ushort id) => _objects.TryGet(id, out var known) ? known.Transform : null;

    /// <summary>Runs the caller's own part of a call.</summary>
    internal void RunHere<T>(T call, Action<T> run) => RunAs(LocalId, call, run);

    private void RunAs<T>(ulong caller, T call, Action<T> run)
    {
        var before = Caller;
        Caller = caller;
        Log.Guard(call, run);
        Caller = before;
    }

    private static uint HashOf(string key)
    {
        var hash = 2166136261;
        foreach (var letter in key)
            hash = (hash ^ letter) * 16777619;
        return hash;
    }

    private void Enter(NetObject spawned)
    {
        spawned.Transform?.Begin();
        _objects.Add(spawned);
        foreach (var component in spawned.Components)
        {
            if (component.IsSpawned)
                component.RaiseSpawned();
        }
    }

    private void DespawnAll()
    {
        while (_objects.InOrder.Count > 0)
            Despawn(_objects.InOrder[^1]);
        _unwritten.Clear();
        _changed.Clear();
    }

    private Template? TemplateOf(uint hash)
    {
        if (!_templates.ContainsKey(hash))
        {
            foreach (var key in _runtime.Content.Labelled(TemplateLabel))
                _templates[HashOf(key)] = key;
        }

        return _templates.TryGetValue(hash, out var known) ? _runtime.Content.Get<Template>(known) : null;
    }
}
