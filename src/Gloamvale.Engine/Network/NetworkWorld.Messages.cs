/*
 * Writes and reads the messages about objects, and writes those for joining and leaving. `Begin`
 * rewinds the one serializer for writing and `Post` hands its bytes to the session, so each
 * message has to be posted before the next begins. Spawns and changed values wait for `Flush`,
 * which calls and despawns run before their own message. Incoming messages enter at `Take`, which
 * finds object, component and member by their numbers, and for values and calls checks whether the
 * sender may do this.
 */
using System.Reflection;
using Gloamvale.Wire;

namespace Gloamvale.Engine.Network;

// Whatever is written first writes what has changed before it, so that nobody hears of a capture before its score.
public sealed partial class NetworkWorld
{
    private readonly NetSerializer _message = new();
    /// <summary>
    /// Holds each value once, as `IsChanged` is true for as long as it is in here.
    /// </summary>
    private readonly List<ReplicatedValue> _changed = [];

    internal void NoteChange(ReplicatedValue value)
    {
        var component = value.Component!;
        // Passes over a value that is already noted, and one that this computer has no say over.
        // An object that isn't written yet needs no note either, since its spawn message will
        // carry its values. A value set three times between two flushes is noted once.
        if (value.IsChanged || component.Spawned is not { IsWritten: true } || !(IsHost || (value.ByOwner && component.IsOwner)))
            return;

        value.IsChanged = true;
        _changed.Add(value);
    }

    /// <summary>Writes the spawns and changes that nobody has heard of yet.</summary>
    internal void Flush()
    {
        // Spawns go before changes, so that a change finds its object on the other side.
        while (_unwritten.TryDequeue(out var spawned))
        {
            // An object that has gone while it waited is dropped, and nobody hears of it.
            if (!_objects.Has(spawned))
                continue;

            Post(SpawnOf(spawned));
            // From here on `NoteChange` notes its values, as the spawn message has been made and
            // won't carry later ones.
            spawned.IsWritten = true;
        }

        foreach (var value in _changed)
        {
            // Reset even if the object is gone and nothing is posted, because the list is cleared
            // below and a value that kept its mark could never be noted again.
            value.IsChanged = false;
            // The owner of a value that he writes himself is left out.
            if (value.Component is { IsSpawned: true } component)
                Post(ChangeOf(value, component), except: value.ByOwner ? component.Owner : Nobody);
        }

        _changed.Clear();
    }

    /// <summary>Everything that a newcomer has to know.</summary>
    internal void Introduce(ulong client)
    {
        // The order counts: the host's time first, then all objects in spawn order, and
        // `Connected` behind the last of them.
        var approved = Begin(MessageKind.Approved);
        approved.Value(ServerTime);
        Post(approved, client);
        foreach (var known in _objects.InOrder)
            Post(SpawnOf(known), client);
        Post(Begin(MessageKind.Connected), client);
    }

    internal void PostJoin(ReadOnlySpan<byte> proof)
    {
        // Proof and join data follow each other without lengths, so the proof has to be just
        // `LineKeys.Length` bytes long. Each `Take` stands right before its copy, as a later one
        // may put a larger buffer in place of the one its span points to.
        var message = Begin(MessageKind.Join);
        proof.CopyTo(message.Take(LineKeys.Length));
        JoinData.CopyTo(message.Take(JoinData.Length));
        Post(message);
    }

    internal void PostLeave(string reason, ulong to = Everybody)
    {
        var message = Begin(MessageKind.Leave);
        // A reason of more than 61 bytes loses its end, see `TextForm`.
        message.Value(reason);
        Post(message, to);
    }

    internal void PostRest(in PoseRecord pose, ulong from)
    {
        var message = Begin(MessageKind.Rest);
        pose.Write(message.Take(PoseRecord.Bytes));
        // The sender is left out, as the pose came from him.
        Post(message, except: from);
    }

    /// <summary>Sends a call where it has to go, and returns whether it runs here too.</summary>
    internal bool SendCall<T>(NetComponent component, MethodInfo method, ulong client, Action<NetSerializer, T> write, T arguments)
    {
        if (!component.IsSpawned)
        {
            Log.Warning($"{component} is in no match and can't call {method.Name}.");
            return false;
        }

        var plan = NetPlan.Of(component.GetType());
        var index = plan.IndexOf(method);
        var toHost = plan.Calls[index].ToHost;
        // Client calls start only on the host. Host calls start only with the object's owner,
        // unless the mark allows anybody. This holds for the host as well: it can't make an
        // owner's call on a client's object.
        if (toHost is null ? !IsHost : !toHost.FromAnybody && !component.IsOwner)
        {
            Log.Error($"Only {(toHost is null ? "the host" : $"the owner of {component}")} may call {method.Name}.");
            return false;
        }

        // Nothing has to be sent when the only place to run is this computer: a host call made on
        // the host, or a client call meant for the host's own player.
        if (toHost is null ? client == LocalId : IsHost)
            return true;

        // Must come before `Begin`, since it writes its own messages into the same serializer. The
        // receiver then runs the call with the values it was made with.
        Flush();
        var message = Begin(MessageKind.Call);
        message.Value(component.Spawned!.Id);
        message.Value(component.Index);
        message.Value(index);
        write(message, arguments);
        Post(message, client);
        // A client call to everybody also runs on the host, and the caller sees to that when it
        // gets true. A host call sent by a client, or a client call to one other client, runs only
        // over there.
        return toHost is null && client == Everybody;
    }

    /// <summary>Reads a message about an object; one that is gone by now is passed over.</summary>
    internal void Take(MessageKind kind, NetSerializer message, ulong from)
    {
        // Rests and spawns are handled before the id is looked up, as they read it themselves, and
        // a new object isn't known yet. A spawn or despawn that reaches the host falls through to
        // the last branch, where only values and calls have an effect.
        if (kind == MessageKind.Rest)
            TakeRest(message, from);
        else if (kind == MessageKind.Spawn && !IsHost)
            TakeSpawn(message);
        else if (!_objects.TryGet(message.Read<ushort>(), out var known))
            return;
        else if (kind == MessageKind.Despawn && !IsHost)
            TakeDespawn(message, known);
        else if (message.Read<byte>() is var place && place < known.Components.Count)
            Take(kind, message, known.Components[place], from);
    }

    private void Take(MessageKind kind, NetSerializer message, NetComponent component, ulong from)
    {
        // A number beyond the component's values or calls is passed over without a word.
        int index = message.Read<byte>();
        if (kind == MessageKind.Value && index < component.Values.Length)
        {
            var value = component.Values[index];
            // The host takes a value only from the object's owner, and only if it is one that the
            // owner writes. A client takes what it is sent.
            if (!IsHost || (value.ByOwner && component.Owner == from))
                value.ReadChange(message);
        }
        else if (kind == MessageKind.Call && NetPlan.Of(component.GetType()).Calls is var calls && index < calls.Length)
        {
            var call = calls[index];
            // On the host it must be a host call, from the owner or open to anybody. On a client
            // it must be a client call.
            var isAllowed = IsHost ? call.ToHost is { } rule && (rule.FromAnybody || component.Owner == from) : call.ToHost is null;
            if (!isAllowed)
                Log.Warning($"Client {from} may not call {call.Name}.");
            else
                RunAs(from, (call, component, message), static made => Run(made.call, made.component, made.message));
        }
    }

    private static void Run(NetCall call, NetComponent component, NetSerializer arguments)
    {
        if (!call.Run(component, arguments))
            component.Runtime.Log.Warning($"{call.Name} was called with arguments that aren't sound.");
    }

    private void TakeSpawn(NetSerializer message)
    {
        // These reads and `ReadValues` follow the order of `NetObject.Write`, and a change to one
        // side needs the same change on the other.
        var (id, hash, owner) = (message.Read<ushort>(), message.Read<uint>(), message.Read<ushort>());
        var (position, rotation) = (message.Read<Vector3>(), message.Read<Quaternion>());
        // Checked before anything is instantiated, so that a refused spawn leaves no object
        // behind.
        if (TemplateOf(hash) is not { } template || _objects.TryGet(id, out _) || _objects.InOrder.Count >= MostObjects)
        {
            Log.ErrorOnce("The host shows an object that can't be in a match.");
            return;
        }

        var root = template.Instantiate(_runtime.Scenes.Active.Container, null, position, rotation);
        // Counts as written because the host knows it already. Without this, `NoteChange` would
        // ignore what its owner changes here.
        var spawned = new NetObject(id, hash, owner, root) { IsWritten = true };
        // Needs the components that the constructor has prepared, and comes before `Enter` so that
        // the object enters with the host's values.
        spawned.ReadValues(message);
        // Only logged: the object enters all the same, with what could be read.
        if (!message.IsSoundAndRead)
            Log.Error($"{root} has other values on the host than here.");
        Enter(spawned);
    }

    private void TakeDespawn(NetSerializer message, NetObject known)
    {
        // Set before the despawn, so that components can ask for `HasOwnerLeft` while the object
        // ends.
        known.HasOwnerLeft = message.Read<bool>();
        Despawn(known);
    }

    private void TakeRest(NetSerializer message, ulong from)
    {
        var bytes = message.Take(PoseRecord.Bytes);
        if (bytes.IsEmpty)
            return;

        if (_poses.Take(PoseRecord.Read(bytes), from, isRest: true) is { } passing)
            PostRest(passing, from);
    }

    private void PostDespawn(NetObject gone)
    {
        // Sends the last changes ahead of the end. It may also write this object's own spawn, so
        // `IsWritten` is looked at only afterwards.
        Flush();
        if (!gone.IsWritten)
            return;

        var message = Begin(MessageKind.Despawn);
        message.Value(gone.Id);
        message.Value(gone.HasOwnerLeft);
        Post(message);
    }

    private NetSerializer SpawnOf(NetObject spawned)
    {
        var message = Begin(MessageKind.Spawn);
        spawned.Write(message);
        return message;
    }

    private NetSerializer ChangeOf(ReplicatedValue value, NetComponent component)
    {
        // Object, component and value number, in the order in which both `Take` methods read them.
        var message = Begin(MessageKind.Value);
        message.Value(component.Spawned!.Id);
        message.Value(component.Index);
        message.Value(value.Index);
        value.WriteChange(message);
        return message;
    }

    private NetSerializer Begin(MessageKind kind)
    {
        _message.Rewind();
        _message.Value((byte)kind);
        return _message;
    }

    private void Post(NetSerializer message, ulong to = Everybody, ulong except = Nobody)
    {
        // Without a session, or with one that is closing, the message is dropped silently. The
        // session gets a view of the shared buffer, which the next `Begin` overwrites.
        if (_session is { IsClosing: false } session)
            session.Post(message.Written, to, except);
    }
}
