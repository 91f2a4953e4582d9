/*
 * Checks that mistakes which don't stop a run are still caught: a test in which one happens fails
 * when its TestRuntime is disposed of. Slips maps a part of the expected message to a scene that
 * makes the mistake, and Errors hands its keys to the theory. The other tests cover objects that
 * can't be stored whole and a wait that runs out.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Engine.Storage;
using Xunit.Sdk;

namespace Gloamvale.Tests.Engine.Core;

/// <summary>Programming mistakes that don't stop the game, but let it go wrong.</summary>
public sealed class MistakeTests
{
    private static readonly Dictionary<string, Action<Scene>> Slips = new()
    {
        ["no term \"NO_SUCH_TERM\""] = scene => AddLabel(scene).Term = "NO_SUCH_TERM",
        ["raw term \"POP_BUT_YES\""] = scene => AddLabel(scene).Text = "POP_BUT_YES",
        ["no term \"PvP/NONE\""] = scene => AddLabel(scene).Term = "PvP/NONE",
        ["no parameter \"Wave\""] = scene => scene.Add("Man").Add<Animator>().SetTrigger("Wave"),
        ["no clip \"wave\""] = scene => scene.Add("Man").Add<Animator>().Play(new Model("Man", [], []).Clip("wave")),
        ["no sound event"] = scene => scene.Runtime.Sounds.Play("event:/Nothing"),
        ["Starter is eager but never initialised"] = scene => scene.Container.Bind<Starter>().Eager(),
        ["Needy on Late starts without having been injected"] = scene => scene.Runtime.CreateObject("Late").Add<Needy>(),
    };

    public static TheoryData<string> Errors => [.. Slips.Keys];

    [Theory]
    [MemberData(nameof(Errors))]
    public void AProgrammingMistakeFailsTheTestInWhichItHappens(string error)
    {
        // Has no using, since Dispose is the call that has to throw here.
        var test = new TestRuntime();
        test.Load(Slips[error]);
        test.Step(2);

        Assert.Contains(error, Assert.ThrowsAny<XunitException>(test.Dispose).Message);
    }

    [Fact]
    public void ARecordThatWouldLoseAPropertyIsRefused()
    {
        // Mixed has a public field beside its property, and Closed has a setter that is private;
        // either is refused on writing, before a stored value could be lost.
        Assert.Contains("Mixed.Gems", Assert.Throws<InvalidOperationException>(() => Json.Write(new Mixed())).Message);
        Assert.Contains("Closed.Gems", Assert.Throws<InvalidOperationException>(() => Json.Write(new Closed())).Message);
    }

    [Fact]
    public void AWaitInVainNamesWhatItWaitedFor()
    {
        using var test = new TestRuntime();

        // Nothing asks for a restart, so the wait lasts its full second, and the message holds the
        // text of the condition itself.
        var failure = Assert.ThrowsAny<XunitException>(() => test.Until(() => test.Runtime.WantsRestart, seconds: 1));

        Assert.Contains("test.Runtime.WantsRestart", failure.Message);
        Assert.InRange(test.Runtime.Clock.Frame, 50, 100);
    }

    private static Label AddLabel(Scene scene) => scene.Add("Canvas").Add<Canvas>().Add<Label>("Label");

    private sealed class Starter : IInitializable
    {
        public void Initialize()
        {
        }
    }

    private sealed class Needy : Component
    {
        [Inject]
        public Scene? Scene { get; set; }
    }

    private sealed class Mixed
    {
        public int apples = 1;

        public int Gems { get; set; }
    }

    private sealed class Closed
    {
        public int Gems { get; private set; }
    }
}
