using Gloamvale.Benchmarks.Breaks;

namespace Gloamvale.Tests.Game.Data;

public sealed class FirstFramesTests
{
    [Fact]
    public void WhatIsWonOrPaidForIsSavedAsSoonAsItIsShown()
    {
        var faults = FirstFrames.Faults();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
