using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Battle.Mode;

/// <summary>The name that others see. Players sign in without one; whoever wants one writes it into his settings.</summary>
public sealed class PvPLocalAlias(StoredSettings settings)
{
    public const string SettingKey = "Online.Nickname";

    public string Get() => settings.GetString(SettingKey);
}
