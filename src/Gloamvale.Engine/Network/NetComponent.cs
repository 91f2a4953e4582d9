namespace Gloamvale.Engine.Network;

/// <summary>
/// A component that lives on every computer of a match. Its <see cref="ReplicatedValue"/> fields and the methods marked as
/// <see cref="HostCallAttribute"/> or <see cref="ClientCallAttribute"/> are found by themselves.
/// </summary>
public abstract class NetComponent : Component
{
    /// <summary>From just before <see cref="OnSpawned"/> until after <see cref="OnDespawned"/>.</summary>
    public bool IsSpawned { get; private set; }

    /// <summary>The client whose object this is: the host for all that is nobody's player. Stays known after the end.</summary>
    public ulong Owner => Spawned?.Owner ?? NetworkWorld.Nobody;

    /// <summary>This computer's player owns the object.</summary>
    public bool IsOwner => IsSpawned && Owner == Network.LocalId;

    /// <summary>At its end: the owner has left on purpose. Otherwise his line may have broken, and he may come back on a new one.</summary>
    public bool HasOwnerLeft => Spawned is { HasOwnerLeft: true };

    public NetworkWorld Network => Runtime.Network;

    internal NetObject? Spawned { get; private set; }

    internal ReplicatedValue[] Values { get; private set; } = [];

    internal byte Index { get; private set; }

    /// <summary>Who made the running <see cref="HostCallAttribute"/> call.</summary>
    protected ulong Caller => Network.Caller;

    internal void Prepare(NetObject spawned, byte index)
    {
        (Spawned, Index) = (spawned, index);
        Values = NetPlan.Of(GetType()).ValuesOf(this);
        for (var i = 0; i < Values.Length; i++)
            Values[i].Join(this, (byte)i);
    }

    internal void SetSpawned(bool isSpawned) => IsSpawned = isSpawned;

    internal void RaiseSpawned() => Log.Guard(this, static self => self.OnSpawned());

    internal void RaiseDespawned() => Log.Guard(this, static self => self.OnDespawned());

    /// <summary>
    /// The object is in the match. On the host its values are filled here, and the others see them when it comes to them;
    /// late joiners find those of the moment.
    /// </summary>
    protected virtual void OnSpawned()
    {
    }

    /// <summary>The object leaves the match, and is destroyed next.</summary>
    protected virtual void OnDespawned()
    {
    }

    /// <summary>Runs a marked method where its mark says: on the host, or on every client.</summary>
    protected void Call(Action method) => CallTo(NetworkWorld.Everybody, method);

    /// <inheritdoc cref="Call(Action)"/>
    protected void Call<T1>(Action<T1> method, T1 a) => CallTo(NetworkWorld.Everybody, method, a);

    /// <inheritdoc cref="Call(Action)"/>
    protected void Call<T1, T2>(Action<T1, T2> method, T1 a, T2 b) => CallTo(NetworkWorld.Everybody, method, a, b);

    /// <inheritdoc cref="Call(Action)"/>
    protected void Call<T1, T2, T3>(Action<T1, T2, T3> method, T1 a, T2 b, T3 c) =>
        CallTo(NetworkWorld.Everybody, method, a, b, c);

    /// <summary>Runs a <see cref="ClientCallAttribute"/> method on one client alone.</summary>
    protected void CallTo(ulong client, Action method)
    {
        if (Network.SendCall(this, method.Method, client, static (_, _) => { }, 0))
            Network.RunHere(method, static method => method());
    }

    /// <inheritdoc cref="CallTo(ulong, Action)"/>
    protected void CallTo<T1>(ulong client, Action<T1> method, T1 a)
    {
        if (Network.SendCall(this, method.Method, client, static (fields, a) => fields.Value(a), a))
            Network.RunHere((method, a), static call => call.method(call.a));
    }

    /// <inheritdoc cref="CallTo(ulong, Action)"/>
    protected void CallTo<T1, T2>(ulong client, Action<T1, T2> method, T1 a, T2 b)
    {
        if (Network.SendCall(this, method.Method, client, Write, (a, b)))
            Network.RunHere((method, a, b), static call => call.method(call.a, call.b));

        static void Write(NetSerializer fields, (T1 A, T2 B) arguments)
        {
            fields.Value(arguments.A);
            fields.Value(arguments.B);
        }
    }

    /// <inheritdoc cref="CallTo(ulong, Action)"/>
    protected void CallTo<T1, T2, T3>(ulong client, Action<T1, T2, T3> method, T1 a, T2 b, T3 c)
    {
        if (Network.SendCall(this, method.Method, client, Write, (a, b, c)))
            Network.RunHere((method, a, b, c), static call => call.method(call.a, call.b, call.c));

        static void Write(NetSerializer fields, (T1 A, T2 B, T3 C) arguments)
        {
            fields.Value(arguments.A);
            fields.Value(arguments.B);
            fields.Value(arguments.C);
        }
    }

    /// <summary>An object that is destroyed leaves the match, and so does one that loses a part of it.</summary>
    protected override void OnEnd()
    {
        if (IsSpawned)
            Network.Despawn(Spawned!);
    }
}
