namespace Gloamvale.Engine.Network;

/// <summary>Somebody asks the host to be let into the match; the first to ask is the host itself.</summary>
/// <param name="Client">His id, if he gets in.</param>
/// <param name="Data">His <see cref="NetworkWorld.JoinData"/>.</param>
/// <param name="Proves">Whether he really is the player with this id. Anybody can write another's id into his data.</param>
public sealed record JoinRequest(ulong Client, byte[] Data, Func<string, bool> Proves);
