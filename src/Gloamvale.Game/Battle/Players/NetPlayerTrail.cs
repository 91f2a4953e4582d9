using Gloamvale.Engine.Network;

namespace Gloamvale.Game.Battle.Players;

/// <summary>
/// Where the player was a moment ago on the host's computer, as guests see him there. The host measures
/// their delay itself, so that no guest can claim a longer one.
/// </summary>
public sealed class NetPlayerTrail(NetPlayerState state) : Component, IFixedUpdate
{
    /// <summary>No more delay is made up for: on a slower line one has to aim ahead.</summary>
    private const float LongestCall = 0.15f;

    private readonly Vector3[] _past = new Vector3[(int)((LongestCall + NetworkTransform.ShownLate) / Clock.FixedStep) + 2];
    private int _latest;

    /// <summary>On the host: seconds until it hears what the player does.</summary>
    public static float CallSeconds(NetworkWorld network, ulong player) =>
        player == NetworkWorld.HostId ? 0 : Math.Clamp(network.RoundTripMs(player) / 2000f, 0, LongestCall);

    public void FixedUpdate()
    {
        _latest = (_latest + 1) % _past.Length;
        _past[_latest] = Object.Position;
    }

    /// <summary>
    /// On the host: where another player sees this one now. Guests' poses are shown late here as on
    /// their computers, so that among them only the delay of the call counts.
    /// </summary>
    public Vector3 SeenBy(ulong other)
    {
        if (other == NetworkWorld.HostId)
            return Object.Position;

        var late = CallSeconds(Runtime.Network, other) + (state.IsOwner ? NetworkTransform.ShownLate : 0);
        return _past[(_latest - (int)MathF.Round(late / Clock.FixedStep) + _past.Length) % _past.Length];
    }

    protected override void OnStart() => Array.Fill(_past, Object.Position);
}
