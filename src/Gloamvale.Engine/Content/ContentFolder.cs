namespace Gloamvale.Engine.Content;

public static class ContentFolder
{
    /// <summary>The folder "content" beside the program, or above it when it runs from a checkout.</summary>
    public static string? Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var candidate = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(candidate))
                return candidate;
        }

        return null;
    }
}
