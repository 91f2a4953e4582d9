using System.ComponentModel.DataAnnotations;

namespace Gloamvale.Server.Tests;

public sealed class CommandLineTests
{
    [Fact]
    public void ASettingComesWithItsValue_OrAloneWhereThatSaysEnough()
    {
        var settings = CommandLine.Read(["--listen", "--PORT=5", "--database", "Host=db;Password=--", "--local"]);

        Assert.Equal((ServerSettings.EveryAddress, 5, "Host=db;Password=--", true),
            (settings.Listen, settings.Port, settings.Database, settings.Local));
        Assert.Equal("192.0.2.1", CommandLine.Read(["--listen", "192.0.2.1"]).Listen);
    }

    [Theory]
    [InlineData("-port", "5")]
    [InlineData("--prot", "5")]
    [InlineData("--port")]
    [InlineData("--port", "many")]
    [InlineData("--port", "65536")]
    [InlineData("--relayThreads", "0")]
    [InlineData("--proxies", "10.0.0.1, 10.0.0.x")]
    public void AMistakeIsToldInALine(params string[] arguments)
    {
        var mistake = Assert.ThrowsAny<Exception>(() => CommandLine.Read(arguments));

        Assert.True(mistake is InvalidOperationException or ValidationException);
        Assert.DoesNotContain('\n', mistake.Message);
    }
}
