namespace Gloamvale.Game.Configs;

/// <summary>A command to every player, run once by each.</summary>
public struct PushMessage
{
    public bool correctParseMarker; // Not read.
    public string? id; // A message with another id is another message.
    public Notification.Command command;
}
