/*
 * Makes ids of 24 characters by writing a new GUID's 16 bytes as Base64, so they may contain "/"
 * and "+".
 */
namespace Gloamvale.Game.Core.Util;

public sealed class IdFactory
{
    public string NewId() => Convert.ToBase64String(Guid.NewGuid().ToByteArray());
}
