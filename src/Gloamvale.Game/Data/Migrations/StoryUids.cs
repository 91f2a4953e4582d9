using System.Security.Cryptography;
using System.Text;

namespace Gloamvale.Game.Data.Migrations;

/// <summary>The uids of the locks and quest steps that old saves knew by number. Levels and quests must give them these.</summary>
public static class StoryUids
{
    public static string Lock(string level, int number) => Uid($"{level}/lock/{number}");

    public static string ConditionHub(int questId, int number) => Uid($"quest{questId}/hub/{number}");

    private static string Uid(string name) => new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 16)).ToString();
}
