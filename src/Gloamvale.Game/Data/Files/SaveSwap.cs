using System.Globalization;
using Gloamvale.Engine.Storage;

namespace Gloamvale.Game.Data.Files;

/// <summary>
/// Puts a whole set of saves in the place of the present ones, which stay beside them with their date. The new ones are written first and
/// a marker vouches for them, so that the next start finishes what was broken off at any step.
/// </summary>
public static class SaveSwap
{
    public const string StagedFolderName = "AppData.staged";
    public const string ReadyMarkerName = "AppData.staged-ready";
    public const string ReplacedFolderName = "AppData.replaced";

    private const int MostReplaced = 10;

    public static bool IsStaged(string root) => File.Exists(Path.Combine(root, ReadyMarkerName));

    internal static void Stage(string root, IEnumerable<SaveNote> saves)
    {
        GiveUp(root);
        MakeRoom(root);
        var staged = Path.Combine(root, StagedFolderName) + Path.DirectorySeparatorChar;
        Directory.CreateDirectory(staged);

        try
        {
            // All versions are new at once, so none covers for another: here the disk is forced, before the marker vouches for them.
            foreach (var save in saves)
                save.PutBack(staged);
            SaveCopy.Write(staged, LocalDataProvider.FindSaves(staged).Select(path => SaveNote.Of(path, staged)));
            SafeFile.Write(Path.Combine(root, ReadyMarkerName), [], forceDisk: true);
        }
        catch
        {
            // On a full disk they would hold the room that the present saves need.
            GiveUp(root);
            throw;
        }
    }

    public static void GiveUp(string root)
    {
        Unstage(root);

        // What can't be deleted must not mix with what is staged next.
        var staged = Path.Combine(root, StagedFolderName);
        if (Directory.Exists(staged) && !IoHelper.TryDeleteDirectory(staged))
            SetAside(root, staged);
    }

    /// <summary>Must not be called while a game uses the saves. True when others were waiting to take their place.</summary>
    public static bool Finish(string root)
    {
        var (staged, live) = (Path.Combine(root, StagedFolderName), Path.Combine(root, LocalDataProvider.PathFolder));
        if (!IsStaged(root))
        {
            GiveUp(root);
            return false;
        }

        if (Directory.Exists(staged))
        {
            var replaced = Directory.Exists(live) ? SetAside(root, live) : null;
            try
            {
                Directory.Move(staged, live);
            }
            catch when (replaced is not null)
            {
                Directory.Move(replaced, live);
                throw;
            }
        }

        Unstage(root);
        return true;
    }

    /// <summary>As it stands in a name: the player's time, in an order that the alphabet keeps.</summary>
    internal static string Date(DateTime utc) => utc.ToLocalTime().ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture);

    /// <summary>Deletes all but the newest folders. One that can't be deleted stays.</summary>
    internal static void DeleteOldest(string parent, string name, int most)
    {
        foreach (var folder in Directory.GetDirectories(parent, name).OrderDescending(StringComparer.Ordinal).Skip(most))
            IoHelper.TryDeleteDirectory(folder);
    }

    /// <summary>Moves a file or folder to where replaced saves are kept, and says where that is.</summary>
    internal static string SetAside(string root, string path)
    {
        var isFile = File.Exists(path);
        var saved = isFile ? File.GetLastWriteTimeUtc(path) : LocalDataProvider.LastSavedUtc(path) ?? default;
        var target = Path.Combine(root, $"{ReplacedFolderName}-{Date(saved)}");
        while (Path.Exists(target))
            target += "+";

        // The saves may lie on another disk, from which only a file can be moved.
        if (isFile)
            File.Move(path, target);
        else
            Directory.Move(path, target);
        return target;
    }

    private static void Unstage(string root) => File.Delete(Path.Combine(root, ReadyMarkerName));

    private static void MakeRoom(string root)
    {
        var reserve = Path.Combine(root, LocalDataProvider.PathFolder, SaveReserve.FileName);
        if (File.Exists(reserve))
            File.Delete(reserve);
        DeleteOldest(root, ReplacedFolderName + "*", MostReplaced - 1);
    }
}
