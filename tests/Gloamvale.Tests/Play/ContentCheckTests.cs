/*
 * Tests the checks that look for mistakes in the game's content. The first test runs them through
 * the program on the real content, where they must find nothing. The others plant mistakes in
 * templates, scenes and configs, and compare what is reported, so a change to the wording of a
 * message shows up here.
 */
using Gloamvale.Engine.Animation;
using Gloamvale.Game.Data.Holders;
using Gloamvale.Scripting.Checks;

namespace Gloamvale.Tests.Play;

public sealed class ContentCheckTests
{
    [Fact]
    public void TheProgramFindsNoMistakeInTheGameAndNeedsNoScreenForIt()
    {
        using var folder = new TempFolder();
        // An empty DISPLAY leaves the program without an X screen to open.
        var run = ProgramRun.Start(folder, "", new Dictionary<string, string> { ["DISPLAY"] = "" }, "--check-content");

        Assert.True(run.ExitCode == 0, run.Output);
        // The number may not start with 0, so a run that checked no graphs at all doesn't pass.
        Assert.Matches(@"[1-9]\d* graphs checked, 0 mistakes", run.Output);
    }

    [Fact]
    public void EachKindOfMistakeIsNamedWithItsPlace()
    {
        using var noContent = new TempFolder();
        // With an empty content folder, even the texts, sounds and models that the code itself
        // asks for are missing, which gives the last three patterns.
        using var test = new TestRuntime(contentFolder: noContent.Path);
        test.Runtime.Content.AddTemplate("Sign", root => root.Add<Label>().Term = "SIGN_TEXT");
        test.Runtime.Content.AddTemplate("Lever", root => _ = (root.Add<Animator>(), root.Add<Lever>()));
        test.Runtime.Scenes.Add(new TestRuntime.InlineScene("Ruin", scene => _ = new LevelModel(scene.Root)["Pt_Well"]));
        test.Runtime.Scenes.Add(new TestRuntime.InlineScene("Shed", scene =>
        {
            scene.Container.Bind<Caretaker>();
            scene.Container.Bind<DataHolder<Diary>>();
        }));

        var mistakes = string.Join('\n', new ContentCheck(test.Runtime).Mistakes);

        // The planted mistakes also leave errors and exceptions in the runtime. They are taken out
        // only after the join above has run the checks.
        _ = (test.TakeErrors(), test.TakeExceptions());
        string[] expected =
        [
            "Template Sign: .*SIGN_TEXT", "Template Lever: .*the event \"Pulled\"", "Lever needs Caretaker \"Old\"", "Ruin: .*Pt_Well",
            "Caretaker needs Version", "Page.Text would be lost", "the term \"POP_BUT_YES\"", "the sound event \"event:/",
            "the model \"Models/Level1/House\"",
        ];
        // A dot doesn't match a line break, so the place and the mistake must stand in the same
        // line.
        Assert.All(expected, pattern => Assert.Matches(pattern, mistakes));
    }

    [Fact]
    public void AShopThatNamesWhatIsMissingIsAMistake()
    {
        using var test = new TestRuntime();
        // "pam" is sold on a page but is no item, and "lid" is an item without a product. "box"
        // goes by id instead of storeId and must not be reported.
        test.Runtime.Content.Add("RemoteConfigs/ShopsConfig", () => """
            { "correctParseMarker": true,
              "shops": { "Kiosk": { "pages": [{ "key": "PAGE", "items": ["pan", "pam", "box"] }] } },
              "items": [{ "storeId": "pan" }, { "storeId": "lid" }, { "id": "box" }] }
            """);
        test.Runtime.Content.Add("RemoteConfigs/ProductCatalogConcreteV2", () => """
            { "correctParseMarker": true, "products": [
              { "id": "pan", "payouts": [{ "id": "BackPackItem", "name": "Pan" }, { "id": "GoldenApple" }] },
              { "id": "hat", "payouts": [{ "id": "BackPackItem", "name": "Pam" }, { "id": "Skin", "name": "SKIN_NOBODY" }] }] }
            """);

        // Collection wants exactly these four, in this order.
        Assert.Collection(
            new ShopCheck().InGame(test.Runtime),
            page => Assert.Contains("\"pam\"", page),
            item => Assert.Contains("\"lid\"", item),
            kind => Assert.Contains("\"Pam\"", kind),
            costume => Assert.Contains("\"SKIN_NOBODY\"", costume));
    }

    [Fact]
    public void AKindThatOnlyItsRecordLetsStackIsAMistake()
    {
        // Both records allow 5 to a stack, but only Gun may be reported, so Apple shows that a
        // kind which does stack passes.
        using var game = new TestGame(prepare: runtime => runtime.Content.Add("RemoteConfigs/ItemsConfig", () => """
            { "correctParseMarker": true, "items": [
              { "type": "Apple", "name": "ITEM_APPLE", "stackableCount": 5 }, { "type": "Gun", "name": "ITEM_TOY_GUN", "stackableCount": 5 }] }
            """));

        Assert.Equal(
            ["ItemsConfig.json lets Gun stack, but its [Kind] lacks Stacks = true."],
            new ItemCheck().InGame(game.Runtime).Where(mistake => mistake.Contains("stack")));
    }

    /// <summary>
    /// Nothing binds a Version, so the container can't build this one.
    /// </summary>
    private sealed record Caretaker(Version Tool);

    private sealed class Lever : Component, IClipEventReceiver
    {
        [Inject(Id = "Old")]
        public Caretaker? Caretaker { get; set; }

        /// <summary>
        /// The Animator beside it has no clip that raises this event, so the wait would be in vain.
        /// </summary>
        public IEnumerable<string> AwaitedEvents => ["Pulled"];

        public void OnClipEvent(ClipEvent clipEvent)
        {
        }
    }

    private struct Diary()
    {
        public List<Page> pages = [];
    }

    private sealed class Page
    {
        /// <summary>
        /// The private setter is what makes the check say that this text would be lost. It reaches
        /// Page through the list in Diary.
        /// </summary>
        public string Text { get; private set; } = "";
    }
}
