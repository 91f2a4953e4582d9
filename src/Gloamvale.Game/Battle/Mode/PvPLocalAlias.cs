using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>The name that others see. There is none unless the player has written one into the settings.</summary>
public sealed class PvPLocalAlias(StoredSettings settings)
{
    public const string SettingKey = "Online.Nickname";

    public string Get() => settings.GetString(SettingKey);
}
