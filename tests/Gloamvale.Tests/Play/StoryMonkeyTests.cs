/*
 * Tests automated play and the checks around it. The first test lets a seeded monkey play two
 * bouts and expects no faults, and the second plays a script through the program. The third runs a
 * TestGame in the same process and calls the bookkeeper by hand, first after proper gains and then
 * after one act of mischief.
 */
using Gloamvale.Benchmarks.Monkey;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Data.Records;
using Gloamvale.Game.Inventory;

namespace Gloamvale.Tests.Play;

public sealed class StoryMonkeyTests
{
    /// <summary>The benchmark "monkey" plays for hours.</summary>
    [Fact]
    public void TheTestPlayerGoesOnFromWhereAMonkeyHasLeftTheStory()
    {
        using var folder = new TempFolder();
        var faults = MonkeyStory.Faults(folder.Path, seed: 0, new Reach(), bouts: 2, toTheEnd: false);
        // The joined faults are the failure message, so a failed run shows what went wrong and not
        // only that something did.
        Assert.True(faults is [], string.Join('\n', faults));
    }

    /// <summary>The course's timer must not open in the loading scene.</summary>
    [Fact]
    public void ACourseThatIsLeftBeforeItsCountDownTakesNoWindowAlong()
    {
        // The daily bonus must be closed before Play is clicked. Half a second after PopupText
        // opens, the script leaves for the menu, while the course is still waiting to begin.
        const string Script = """
            nostory
            click "Accept"
            until window DailyBonusPopup 10
            wait 0.6
            press Escape
            until not window DailyBonusPopup 2
            click "Play"
            click "DIFFICULTY_NEW_GAME"
            until text "LOADING_CONTINUE"
            click "LOADING_CONTINUE"
            until ready
            begin JumpingPuzzlePathway2
            until window PopupText
            wait 0.5
            press Escape
            click ToMenu
            until scene MainMenu
            """;
        using var folder = new TempFolder();
        ProgramRun.Play(folder, Script, "--no-window");
    }

    [Theory]
    [InlineData("lose", "is lost")]
    [InlineData("conjure", "came from nowhere")]
    [InlineData("double", "is in two cells")]
    [InlineData("steal", "apples")]
    public void TheBookkeeperNoticesWhatComesOrGoesWithoutAReason(string mischief, string complaint)
    {
        using var game = new TestGame();
        List<string> complaints = [];
        var (keeper, inventory) = (new Bookkeeper(complaints.Add), game.Get<IInventoryProvider>());
        keeper.Watch(game.Runtime);
        Look();
        inventory.Payout(ItemType.Pan, 1);
        game.Get<IApplesHolder>().AddGoldenApples(10, product: null);
        Look();
        Assert.Empty(complaints);

        // Payout and AddGoldenApples have passed without complaint, so whatever is in the list
        // later comes from the mischief below.
        var (pan, katana) = (game.Get<ItemsHolder>().GetItem(ItemType.Pan)!, inventory.CreateItem(ItemType.Katana));
        if (mischief == "lose")
            pan.RemoveAllUnits();
        // Must come before the katana is placed: it then enters the inventory under the pan's id,
        // and one id lies in two cells.
        if (mischief == "double")
            katana.AddUid(pan.UId);
        if (mischief is "conjure" or "double")
            inventory.PlaceInInventory(katana);
        if (mischief == "steal")
            game.Get<ProtectedDataHolder>().AddApples(-1);
        Look();

        Assert.Contains(complaints, text => text.Contains(complaint));

        void Look()
        {
            keeper.AfterFrame();
            keeper.AfterMove();
        }
    }
}
