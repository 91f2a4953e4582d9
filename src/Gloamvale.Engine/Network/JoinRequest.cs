namespace Gloamvale.Engine.Network;

/// <summary>Somebody asks the host to be let into the match; the first to ask is the host itself.</summary>
/// <param name="Client">The id of the client, if it gets in.</param>
/// <param name="Data">The client's <see cref="NetworkWorld.JoinData"/>.</param>
/// <param name="Proves">Whether the client really is the player with this id: its data could name any.</param>
public sealed record JoinRequest(ulong Client, byte[] Data, Func<string, bool> Proves);
