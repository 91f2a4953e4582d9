namespace Gloamvale.Engine.Platform;

/// <summary>What the game needs of the window and the system around it.</summary>
public interface IDesktop
{
    /// <summary>The size of the picture in pixels.</summary>
    Vector2 ScreenSize { get; }

    string GraphicsDevice { get; }

    string Clipboard { get; set; }

    bool IsFullScreen { get; set; }

    /// <summary>Keeps the screen saver off.</summary>
    bool KeepAwake { get; set; }

    /// <summary>The game runs, but nothing of it can be seen.</summary>
    bool IsMinimized { get; }

    IDesktopNotices Notices { get; }

    /// <summary>What stands on a letter key of the player's keyboard: "Z" on the French one where W is on others.</summary>
    string LabelOf(Key key);

    /// <summary>Brings the window back before the others, as far as the desktop allows that.</summary>
    void ComeBack();

    /// <summary>Opens an http or https address in the browser; anything else is refused, since it could start a program.</summary>
    bool OpenLink(string address);
}

/// <summary>The desktop of a run without a window.</summary>
public sealed class HeadlessDesktop : IDesktop
{
    public Vector2 ScreenSize { get; set; } = new(1280, 720);

    public string GraphicsDevice => "None";

    public string Clipboard { get; set; } = "";

    public bool IsFullScreen { get; set; }

    public bool KeepAwake { get; set; }

    public List<string> OpenedLinks { get; } = [];

    public bool IsMinimized { get; set; }

    public IDesktopNotices Notices { get; set; } = new NoNotices();

    public Dictionary<Key, string> KeyLabels { get; } = [];

    public string LabelOf(Key key) => KeyLabels.GetValueOrDefault(key) ?? $"{key}";

    public void ComeBack() => IsMinimized = false;

    public bool OpenLink(string address)
    {
        var isLink = WebLinks.TryParse(address, out var link);
        if (isLink)
            OpenedLinks.Add(link);
        return isLink;
    }
}

public static class WebLinks
{
    public static bool TryParse(string? address, out string link)
    {
        var isWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";
        link = isWeb ? uri!.AbsoluteUri : "";
        return isWeb;
    }
}
