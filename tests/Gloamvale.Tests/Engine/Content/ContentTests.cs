namespace Gloamvale.Tests.Engine.Content;

public sealed class ContentTests
{
    [Theory]
    [InlineData("../secret", "ContentTests")]
    [InlineData("Numbers/../Numbers/Good", "ContentTests")]
    [InlineData("Numbers/Broken", "is broken")]
    [MayLog("Version")]
    public void ABadKeyOrFileGivesTheStandInAndIsLoggedOnce(string key, string logged)
    {
        using var folder = new TempFolder();
        folder.Write("secret.version", "6.6");
        folder.Write("content/Numbers/Good.version", "1.2");
        folder.Write("content/Numbers/Broken.version", "one");
        using var test = new TestRuntime(contentFolder: folder["content"]);
        var content = test.Runtime.Content;
        content.AddLoader(new VersionLoader());

        Assert.Equal(new Version(0, 0), content.Get<Version>(key));
        Assert.Equal(new Version(0, 0), content.Get<Version>(key));

        Assert.Contains(logged, Assert.Single(test.Logged(LogKind.Error)));
        Assert.Equal(new Version(1, 2), test.Await(content.GetAsync<Version>("Numbers/Good")));
        // The value has been loaded by now, so it is there without another wait.
        Assert.True(content.GetAsync<Version>("Numbers/Good").IsCompleted);
    }

    private sealed class VersionLoader : IContentLoader<Version>
    {
        public IReadOnlyList<string> Extensions => [".version"];

        public Version StandIn => new(0, 0);

        public Version Load(string key, Stream file) => Version.Parse(new StreamReader(file).ReadToEnd());
    }
}
