/*
 * Drives the interface with keys, pad and sticks, and checks where the focus goes, what is clicked
 * and which presses are ignored. Each test lays out controls on canvases of a TestRuntime, often
 * with sizes and places that decide the result, then presses keys and looks at the focused control
 * or at clicks noted in a string or count. Move sets the focus itself before its one key, Walk
 * goes on from where the focus is, and Push works the left stick. Many tests wait half a second
 * after a window opens or closes, because a press that comes too early is ignored.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Engine.Interface.Layouts;

namespace Gloamvale.Tests.Engine.Interface;

public sealed class KeyboardTests
{
    [Theory]
    [InlineData(Key.Right, Key.Down, Key.Return)]
    [InlineData(Key.PadRight, Key.PadDown, Key.PadSouth)]
    public void TheFocusPassesOverDisabledControlsStaysInTheTopWindowAndComesBack(Key right, Key down, Key submit)
    {
        using var test = new TestRuntime();
        // Three columns make two rows, "abc" above "def", of which b is disabled.
        var grid = test.AddCanvas().Add("Grid").LaidOut(new Grid(new Vector2(100), 10, Columns: 3));
        var clicked = "";
        foreach (var name in "abcdef")
            grid.Add<Button>($"{name}").With(button => button.Interactable = name != 'b').Clicked += () => clicked += name;
        var dialog = test.AddCanvas(1).Hidden();
        dialog.AddImage("Tint").Filling().CatchesPointer = true;
        dialog.Add<Button>("Ok").Sized(100, 100).Clicked += () => (clicked, dialog.Shown) = (clicked + "!", false);
        test.Step();

        // The first press only brings the focus in, at a. The second passes over b to c, down
        // leads to f, and the last clicks it.
        Array.ForEach([right, right, down, submit], test.Press);
        dialog.Shown = true;
        test.Step();
        // Right and down find nothing else in the dialog and must not reach the grid behind it.
        // The first submit closes the dialog; the second comes too soon after that to click f
        // again.
        Array.ForEach([right, down, submit, submit], test.Press);
        Assert.Equal("f!", clicked);

        // After half a second f, which has the focus back, listens again.
        test.Run(0.5f);
        test.Press(submit);
        Assert.Equal("f!f", clicked);
    }

    /// <summary>As when a match ends while the player jumps again and again: the result must not take his next press.</summary>
    [Theory]
    [InlineData(Key.Space, 0.4f)]
    [InlineData(Key.Space, 3)]
    [InlineData(Key.PadSouth, 0.3f)]
    public void AKeyThatIsPressedAgainAndAgainPressesNothingInAWindowThatOpensByItself(Key jump, float pause)
    {
        using var test = new TestRuntime();
        var clicks = 0;
        var canvas = test.AddCanvas().With(result => result.DeafTime = 0.5f);
        canvas.Add<Button>("Leave").With(button => button.IsDefault = true).Clicked += () => clicks++;
        // Pauses shorter than DeafTime show that repeated taps keep the window deaf, as eight of
        // them last far longer than 0.5 seconds. With the pause of 3 seconds, DeafTime alone would
        // not explain why Space presses nothing.
        for (var tap = 0; tap < 8; tap++)
        {
            test.Press(jump);
            test.Run(pause);
        }
        Assert.Equal(0, clicks);

        test.Run(0.7f);
        // After the rest the pad's button clicks at once. On the keyboard the three keys together
        // must give exactly one click.
        Key[] answers = jump == Key.Space ? [Key.Down, Key.Space, Key.Return] : [Key.PadSouth];
        Array.ForEach(answers, test.Press);
        Assert.Equal(1, clicks);
    }

    /// <summary>As after a lost mini-game, which the player wants to leave at once.</summary>
    [Fact]
    public void EnterPressesAWindowThatOpensByItselfAsSoonAsThatListensHoweverFastItIsPressed()
    {
        using var test = new TestRuntime();
        var clicks = 0;
        var canvas = test.AddCanvas().With(result => result.DeafTime = 0.5f);
        canvas.Add<Button>("Leave").With(button => button.IsDefault = true).Clicked += () => clicks++;
        // Two rounds wait for 0.4 seconds, within the DeafTime of 0.5. The 0.1 seconds after them
        // go past it, so these presses must not have prolonged it as the taps of a jump key do.
        for (var tap = 0; tap < 2; tap++)
        {
            test.Press(Key.Return);
            test.Run(0.2f);
        }
        Assert.Equal(0, clicks);

        test.Run(0.1f);
        test.Press(Key.Return);
        Assert.Equal(1, clicks);
    }

    /// <summary>As in the wardrobe, where a wide button in the row below must not keep the focus from the button that leads back.</summary>
    [Fact]
    public void TheFocusStaysInItsRowThoughAWideButtonReachesUnderIt()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        // Back ends at x = 132, which is 60 left of Tab, and shares its height. Below starts at y
        // = 180, only 29 under Tab's lower edge at 151, and reaches from x = 47 to 309. It is the
        // nearer one, but not in Tab's row.
        var back = canvas.Add<Button>("Back").At(Anchor.TopLeft, 44, 48).Sized(88, 88);
        canvas.Add<Button>("Below").At(Anchor.TopLeft, 47, 180).Sized(262, 72);
        test.Runtime.Interface.Focused = canvas.Add<Button>("Tab").At(Anchor.TopLeft, 192, 59).Sized(252, 92);
        test.Press(Key.F9);

        test.Press(Key.Left);

        Assert.Same(back, test.Runtime.Interface.Focused);
    }

    /// <summary>As in the shop, where one offer pulses and so is nearer at times.</summary>
    [Fact]
    public void OfTwoEquallyNearButtonsTheFirstGetsTheFocusThoughTheOtherPulses()
    {
        using var test = new TestRuntime();
        var row = test.AddCanvas().AddRow(10);
        var large = row.Add<Button>("Large").Sized(300, 410);
        var column = row.Add("Small").LaidOut(new Column(10));
        var first = column.Add<Button>("First").Sized(200, 200);
        // Scaled by 1.06 the button is 212 wide and reaches 6 nearer to Large than First does. The
        // column is 200 + 10 + 200 = 410 high like Large, so the two lie evenly above and below
        // its middle, and the order has to decide.
        column.Add<Button>("Second").Sized(200, 200).Object.LocalScale = new Vector3(1.06f);

        Assert.Same(first, Move(test, large, Key.PadRight));
    }

    [Fact]
    public void TheFocusEntersAGroupAtItsChosenButtonAndMovesOnFromThere()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var column = canvas.AddColumn(10);
        var cards = column.AddRow(10);
        var buttons = "abcd".Select(name => cards.Add<Button>($"{name}").Sized(100, 100)).ToList();
        buttons[1].IsChosen = true;
        var below = column.AddRow().Add<Button>("Play").Sized(100, 100);
        var beside = canvas.Add<Button>("Beside").At(Anchor.Right).Sized(100, 400);

        // Coming from below or from the right, the focus enters the row at b, the chosen one, even
        // though d stands nearest to Beside. Within the row it goes from neighbour to neighbour,
        // so d leads to c and not to b.
        Assert.Same(buttons[1], Move(test, below, Key.PadUp));
        Assert.Same(beside, Move(test, below, Key.PadRight));
        Assert.Same(buttons[1], Move(test, beside, Key.PadLeft));
        Assert.Same(buttons[2], Move(test, buttons[1], Key.PadRight));
        Assert.Same(buttons[2], Move(test, buttons[3], Key.PadLeft));
    }

    /// <summary>As in the choice of the level, while only the first one is open.</summary>
    [Fact]
    public void AWindowBeginsAtItsDefaultAndNotAtTheOnlyCard()
    {
        using var test = new TestRuntime();
        var column = test.AddCanvas().AddColumn(10);
        // A chosen option would get the first focus if there were others to choose from. Here it
        // is alone, so the default goes first.
        column.AddRow().Add<Button>("Card").Sized(100, 100).With(card => card.IsOption = card.IsChosen = true);
        var play = column.AddRow().Add<Button>("Play").Sized(100, 100).With(button => button.IsDefault = true);

        test.Press(Key.PadGuide);
        Assert.Same(play, test.Runtime.Interface.Focused);
    }

    /// <summary>
    /// As in the main menu: beside "Battle" there is nothing, but the journal is a little above, and the signs are far below.
    /// </summary>
    [Fact]
    public void PastTheEndOfARowTheFocusGoesToTheNearestButtonInThatDirection()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        // Battle ends at x = 1012 and reaches from y = 354 to 494. Sign is only 242 further right
        // but 406 below it; Journal is 656 further right but only 128 above, and wins. So the
        // distance across the direction weighs more than that along it.
        var battle = Add("Battle", 572, 354, 440, 140);
        var journal = Add("Journal", 1668, 162, 204, 64);
        var sign = Add("Sign", 1254, 900, 144, 116);

        Assert.Same(journal, Move(test, battle, Key.PadRight));
        Assert.Same(battle, Move(test, sign, Key.PadUp));

        // A bar in the other corner is another window, and not where up leads.
        var play = test.AddCanvas(1).Add<Button>("Play").At(Anchor.TopLeft, 100, 354).Sized(440, 140);
        Assert.Same(play, Move(test, play, Key.PadUp));

        Button Add(string name, float x, float y, float width, float height) =>
            canvas.Add<Button>(name).At(Anchor.TopLeft, x, y).Sized(width, height);
    }

    /// <summary>As in the menu, where "Settings" stands far above "Play", and another button just below it.</summary>
    [Fact]
    public void AStepBackLeadsToWhereOneCameFromUnlessSomethingElseMovedTheFocusMeanwhile()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var play = canvas.Add<Button>("Play").At(Anchor.BottomLeft).Sized(300, 100);
        var journal = canvas.Add<Button>("Journal").At(Anchor.TopRight, 0, 300).Sized(200, 100);
        var top = canvas.AddRow(10).At(Anchor.TopRight);
        var (apples, settings) = (top.Add<Button>("Apples").Sized(200, 100), top.Add<Button>("Settings").Sized(200, 100));

        // Walks start from here: the focus is on Apples, and the step that led there came from
        // Play.
        Assert.Same(apples, Move(test, play, Key.PadUp));
        // The first step down undoes the step up and returns to Play, though Journal is nearer.
        // After the detour to Settings and back, Apples was last reached from the side, so down
        // now leads to Journal.
        Assert.Equal("Play Apples Settings Apples Journal Apples",
            Walk(test, Key.PadDown, Key.PadUp, Key.PadRight, Key.PadLeft, Key.PadDown, Key.PadUp));

        // A focus that is set by code, as Move does, or moved with Tab must also forget the way
        // back to Play. In both cases down from Settings leads to Journal.
        Move(test, play, Key.PadUp);
        Assert.Same(journal, Move(test, settings, Key.PadDown));
        Move(test, play, Key.PadUp);
        Assert.Equal("Settings Journal", Walk(test, Key.Tab, Key.PadDown));
    }

    /// <summary>As in the wardrobe, where the buttons that turn the figure stand below and aside.</summary>
    [Fact]
    public void AStepDownBesideAShortLastRowLeadsToItsLastButton()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        AddGrid(canvas);
        var last = canvas.Object.Find("d")!.Require<Button>();
        // Only d is left in the last row, under a. Nothing stands right below c except, further
        // down in the corner, Turn, which is no part of the grid.
        canvas.Object.Find("e")!.Destroy();
        canvas.Object.Find("f")!.Destroy();
        canvas.Add<Button>("Turn").At(Anchor.BottomRight).Sized(80, 80);

        Assert.Same(last, Move(test, canvas.Object.Find("c")!.Require<Button>(), Key.PadDown));
    }

    /// <summary>
    /// As in the chooser of mini-games. Where going on costs something, as in the wardrobe, the press only moves the focus to that button.
    /// </summary>
    [Theory]
    [InlineData(false, "!")]
    [InlineData(true, "")]
    public void AWindowBeginsOnThePickedCardAndPressingThatGoesOnIfItCostsNothing(bool costs, string heard)
    {
        using var test = new TestRuntime();
        var column = test.AddCanvas().AddColumn(10);
        var cards = column.AddRow(10);
        cards.Add<Button>("Other").Sized(100, 100).IsOption = true;
        var picked = cards.Add<Button>("Picked").Sized(100, 100).With(card => card.IsOption = card.IsChosen = true);
        // StandsBack marks the button that costs something.
        var play = column.Add<Button>("Play").Sized(100, 100).With(button => (button.IsDefault, button.StandsBack) = (true, costs));
        var clicks = "";
        picked.Clicked += () => clicks += "card";
        play.Clicked += () => clicks += "!";

        test.Press(Key.PadGuide);
        Assert.Same(picked, test.Runtime.Interface.Focused);
        test.Run(0.5f);
        test.Press(Key.PadSouth);

        // Without costs the press on the card clicks Play and not the card, and the focus stays
        // where it was. With costs nothing is clicked, and Play has the focus instead.
        Assert.Equal((heard, costs), (clicks, play.HasFocus));
    }

    /// <summary>As in the chooser of mini-games, which starts the picked card: that must be the one that had the focus.</summary>
    [Fact]
    public void TheOptionThatTheFocusComesToIsPickedAndLeadsToTheDefault()
    {
        using var test = new TestRuntime();
        var column = test.AddCanvas().AddColumn(10);
        var (cards, answers) = (column.AddRow(10), column.AddRow(10));
        var options = "abc".Select(name => cards.Add<Button>($"{name}").Sized(100, 100)).ToList();
        foreach (var option in options)
        {
            option.IsOption = true;
            // Makes the options exclude each other: whichever is clicked becomes the only chosen
            // one.
            option.Clicked += () => options.ForEach(each => each.IsChosen = each == option);
        }
        options[0].Click();
        answers.Add<Button>("Anew").Sized(150, 100);
        var play = answers.Add<Button>("Play").Sized(150, 100).With(button => button.IsDefault = true);

        // The step itself picks b; no press is needed.
        Assert.Same(options[1], Move(test, options[0], Key.PadRight));
        Assert.True(options[1].IsChosen);
        // Move sets the focus on a by code, which picks nothing, so b stays the picked one and up
        // from Play returns to it. Down leads to the default, although Anew stands first in that
        // row.
        Assert.Same(play, Move(test, options[0], Key.PadDown));
        Assert.Same(options[1], Move(test, play, Key.PadUp));
        Assert.Same(options[1], Move(test, play, Key.Tab));
        Assert.True(options[1].IsChosen);

        // Hidden, as a filter might do it: the focus comes to another option and picks it.
        options[1].Shown = false;
        Assert.Same(options[0], Move(test, play, Key.Tab));
        Assert.True(options[0].IsChosen);
    }

    /// <summary>As in the choice of a mode, beside which the men stand whose costumes can be changed.</summary>
    [Fact]
    public void TheFocusPicksNoOptionWhenItPassesThemAllAndComesBackToThePickedOne()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var cards = canvas.AddRow(10);
        var options = "abc".Select(name => cards.Add<Button>($"{name}").Sized(100, 100)).ToList();
        foreach (var option in options)
        {
            option.IsOption = true;
            option.Clicked += () => options.ForEach(each => each.IsChosen = each == option);
        }
        // The layout is Man, then a, b and c, then Play, with c picked to begin with.
        options[2].Click();
        var man = canvas.Add<Button>("Man").At(Anchor.Left).Sized(100, 100);
        canvas.Add<Button>("Play").At(Anchor.Right).Sized(100, 100).IsDefault = true;

        Assert.Same(options[1], Move(test, options[2], Key.PadLeft));
        Assert.True(options[1].IsChosen);
        // The steps from c went over b and a and left the cards at Man, so they only passed: the
        // pick returns to c, where they began. The step back then enters at c and not at a, which
        // stands next to Man.
        Assert.Equal("a Man", Walk(test, Key.PadLeft, Key.PadLeft));
        Assert.Equal("c", Picked());
        Assert.Equal("c", Walk(test, Key.PadRight));

        // Here the focus stops at a without leaving the cards, so a stays picked.
        Assert.Equal("b a", Walk(test, Key.PadLeft, Key.PadLeft));
        Assert.Equal("a", Picked());
        // Leaving the cards for the default is different from passing them: the last option on the
        // way, c, stays picked.
        Assert.Equal("b c Play", Walk(test, Key.PadRight, Key.PadRight, Key.PadRight));
        Assert.Equal("c", Picked());

        string Picked() => options.Single(option => option.IsChosen).Object.Name;
    }

    /// <summary>As in the season's jobs, which stand between their tab and a button below them.</summary>
    [Fact]
    public void AStepTowardsALongTextScrollsItToItsEndBeforeTheFocusMovesOn()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var tab = canvas.Add<Button>("Tab").At(Anchor.Top).Sized(200, 100);
        // The text is 600 high in an area of 400, so 200 of it are hidden at first.
        var area = canvas.Add<ScrollArea>("Text").Sized(600, 400);
        area.Content = area.Add("Words").Sized(600, 600);
        var below = canvas.Add<Button>("Below").At(Anchor.Bottom).Sized(200, 100);

        // Two steps down scroll the text to its end while the focus waits on the tab, and only the
        // third moves it on. The way up is the same in reverse, back to a Fraction of 0.
        Assert.Same(tab, Move(test, tab, Key.PadDown));
        Assert.Same(tab, Move(test, tab, Key.PadDown));
        Assert.Equal(1, area.Fraction);
        Assert.Same(below, Move(test, tab, Key.PadDown));
        Assert.Same(below, Move(test, below, Key.PadUp));
        Assert.Same(below, Move(test, below, Key.PadUp));
        Assert.Equal(0, area.Fraction);
        Assert.Same(tab, Move(test, below, Key.PadUp));
    }

    /// <summary>As in the shop, where the third item hangs right below the tab.</summary>
    [Fact]
    public void FromATabTheFocusComesToTheFirstThingOnItsPage()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        // The wares begin at x = 0, 210 and 420. Tab reaches from 430 to 580, right above the
        // third, so only its Page can lead the focus to the first.
        var page = canvas.AddRow(10).At(Anchor.TopLeft, 0, 200);
        var wares = "abc".Select(name => page.Add<Button>($"{name}").Sized(200, 200)).ToList();
        var tabs = canvas.AddRow(10).At(Anchor.TopLeft, 270);
        tabs.Add<Button>("Other").Sized(150, 100);
        var tab = tabs.Add<Button>("Tab").Sized(150, 100).With(button => button.Page = page);

        Assert.Same(wares[0], Move(test, tab, Key.PadDown));

        // Buttons that stand back, as those that start a commercial, don't get the first focus.
        wares[0].StandsBack = true;
        Assert.Same(wares[1], Move(test, tab, Key.PadDown));
    }

    [Fact]
    public void LeftAndRightSwitchAToggleUnlessSomethingStandsBesideIt()
    {
        using var test = new TestRuntime();
        var column = test.AddCanvas().AddColumn(10);
        var (alone, row) = (column.AddRow().Add<Toggle>("Alone").Sized(100, 50), column.AddRow());
        var (left, right) = (row.Add<Toggle>("Left").Sized(100, 50), row.Add<Button>("Right").Sized(100, 50));

        // Nothing stands beside this toggle, so right switches it on and left switches it off
        // while the focus stays.
        Assert.Same(alone, Move(test, alone, Key.PadRight));
        Assert.True(alone.Value);
        Assert.Same(alone, Move(test, alone, Key.PadLeft));
        Assert.False(alone.Value);
        // Here the neighbour gets the focus, and the toggle must keep its value.
        Assert.Same(right, Move(test, left, Key.PadRight));
        Assert.False(left.Value);
    }

    /// <summary>
    /// As in a dialog with one answer, beside which there is only the cross in the corner, and in the cloud's, where the copy
    /// is deleted below.
    /// </summary>
    [Fact]
    public void RightFromTheOnlyButtonInItsRowLeadsNeitherUpToTheWayOutNorDown()
    {
        using var test = new TestRuntime();
        var panel = test.AddCanvas().AddColumn(100);
        var ok = panel.AddRow().Add<Button>("Ok").Sized(300, 100);
        panel.AddRow().Add<Button>("Delete").Sized(300, 100).StandsBack = true;
        // Lies to the right of Ok but 200 above the panel's corner, so it is in no row with it. It
        // also stands back, unlike a button that the focus may reach past the end of a row.
        panel.Add<Button>("Close").At(Anchor.TopRight, 200, -200).Sized(80, 80).StandsBack = true;

        Assert.Same(ok, Move(test, ok, Key.PadRight));
    }

    /// <summary>
    /// As in the settings, where the buttons of the cloud stand on the right, between a wide list and the way to the menu on the left.
    /// </summary>
    [Fact]
    public void UpAndDownLeadToTheNextRowWhereverItsButtonsStand()
    {
        using var test = new TestRuntime();
        var panel = test.AddCanvas().AddColumn(10);
        var list = panel.AddRow().Add<Button>("List").Sized(800, 60);
        var cloud = panel.AddRow();
        // Words and Rest can't get the focus. They only push More and Sync to the right and leave
        // Menu on the left, so that Menu has neither of them above it.
        cloud.Add("Words").Sized(600, 60);
        var (more, sync) = (cloud.Add<Button>("More").Sized(100, 60), cloud.Add<Button>("Sync").Sized(100, 60));
        var lowest = panel.AddRow();
        var menu = lowest.Add<Button>("Menu").Sized(200, 60);
        lowest.Add("Rest").Sized(600, 60);

        // List reaches over Menu, but two rows up. The row between must come first, at its nearer
        // button.
        Assert.Same(more, Move(test, menu, Key.PadUp));
        Assert.Same(list, Move(test, sync, Key.PadUp));
        Assert.Same(more, Move(test, list, Key.PadDown));
    }

    /// <summary>As in the journal, which has the tabs of its people on the left.</summary>
    [Fact]
    public void PastTheEndOfAPageTheFocusStaysOnIt()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        var page = canvas.AddColumn(10).At(Anchor.TopLeft, 200);
        var last = page.Add<Button>("Case").Sized(800, 80);
        var tabs = canvas.AddColumn(10).At(Anchor.TopLeft);
        // The three tabs are 150 high each and so reach far below the page's only button, which is
        // 80 high. Down from there must not take them for the next thing, since they belong to the
        // page and are not on it.
        foreach (var name in "abc")
            tabs.Add<Button>($"{name}").Sized(150, 150).With(tab => (tab.Page, tab.IsChosen) = (page, name == 'c'));

        Assert.Same(last, Move(test, last, Key.PadDown));
    }

    /// <summary>
    /// As in the shop, whose pages stand side by side. Its goods come some frames after its close button, where the focus waits for them.
    /// </summary>
    [Fact]
    public void TheFocusMovesToTheGoodsAsSoonAsTheyComeAndFollowsTheTurnedPage()
    {
        using var test = new TestRuntime();
        var canvas = test.AddCanvas();
        canvas.Add<Button>("Close").At(Anchor.TopLeft).Sized(100, 100).StandsBack = true;
        test.Press(Key.PadGuide);
        test.Step(3);
        // Close stands back, and it gets the focus only because there is nothing else yet.
        Assert.Equal("Close", test.Runtime.Interface.Focused?.Object.Name);

        var tabs = canvas.AddRow(10).At(Anchor.TopLeft, 200).Named("Tabs");
        var pages = canvas.AddRow(10).At(Anchor.TopLeft, 0, 200).Named("Pages");
        var (first, second) = (AddPage("First", "Key"), AddPage("Second", "Apple"));
        (first.IsChosen, second.Keys) = (true, [Key.PadRightShoulder]);
        second.Clicked += () => (first.IsChosen, second.IsChosen) = (false, true);
        // The focus leaves Close for the ware on the chosen tab's page, not for one of the tabs
        // that came with it.
        test.Step(2);
        Assert.Equal("Key", test.Runtime.Interface.Focused?.Object.Name);

        // The shoulder key clicks the second tab, whose handler makes it the chosen one, and the
        // focus goes along to that page's ware. Both pages stay visible, so the choice alone
        // decides.
        test.Press(Key.PadRightShoulder);
        test.Step();
        Assert.Equal("Apple", test.Runtime.Interface.Focused?.Object.Name);
        test.Press(Key.PadUp);
        Assert.Same(second, test.Runtime.Interface.Focused);

        Button AddPage(string name, string ware)
        {
            var tab = tabs.Add<Button>(name).Sized(100, 100);
            tab.Page = pages.AddRow(10).Named($"{name}Page");
            tab.Page.Add<Button>(ware).Sized(400, 100);
            return tab;
        }
    }

    [Fact]
    public void WhenAWindowClosesTheFocusIsOnTheButtonThatOpenedItThoughOthersStandAboveIt()
    {
        using var test = new TestRuntime();
        // The default on a canvas above the opener's: the place where the focus would begin if it
        // weren't remembered.
        test.AddCanvas().Add<Button>("Play").At(Anchor.Left).Sized(100, 100).IsDefault = true;
        var dialog = test.AddCanvas(1).Hidden();
        dialog.AddImage("Tint").Filling().CatchesPointer = true;
        dialog.Add<Button>("Ok").Sized(100, 100).Clicked += () => dialog.Shown = false;
        var opener = test.AddCanvas(-1).Add<Button>("Wheel").At(Anchor.Right).Sized(100, 100);
        opener.Clicked += () => dialog.Shown = true;

        // The focus is set by code, so the first press is ignored. Only after half a second does
        // the opener take one.
        test.Runtime.Interface.Focused = opener;
        test.Press(Key.PadSouth);
        Assert.False(dialog.Shown, "A press right after the focus was led here is meant for what had it before.");
        test.Run(0.5f);
        test.Press(Key.PadSouth);
        test.Step();
        Assert.Equal("Ok", test.Runtime.Interface.Focused?.Object.Name);
        test.Run(0.5f);
        test.Press(Key.PadSouth);
        test.Step();

        Assert.Same(opener, test.Runtime.Interface.Focused);
    }

    /// <summary>
    /// As in the shop, where a purchase changes the shelf below its window, and in the menu, where one visit follows another.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFocusComesBackToWhereItWasRightAfterAStepAndIntoAListThatWasMadeAnew(bool isMadeAnew)
    {
        using var test = new TestRuntime();
        var list = test.AddCanvas().AddRow(10);
        Fill();
        var dialog = test.AddCanvas(1).Hidden();
        dialog.AddImage("Tint").Filling().CatchesPointer = true;
        dialog.Add<Button>("Ok").Sized(100, 100).Clicked += () => dialog.Shown = false;
        test.Press(Key.PadGuide);

        // Each round goes on from where the last one ended. If the focus came back to a, the
        // default, the next step right would give b again instead of c.
        foreach (var name in "bcd")
        {
            test.Press(Key.PadRight);
            Assert.Equal($"{name}", test.Runtime.Interface.Focused?.Object.Name);
            dialog.Shown = true;
            test.Step(2);
            // The button that had the focus is destroyed while the dialog is open, so what was
            // remembered must lead to its successor.
            if (isMadeAnew)
                Fill();
            test.Run(0.5f);
            test.Press(Key.PadSouth);
            test.Step();
            Assert.Equal($"{name}", test.Runtime.Interface.Focused?.Object.Name);
        }

        void Fill()
        {
            // The new buttons have only name and place in common with the old ones.
            list.Object.Children.ToList().ForEach(child => child.Destroy());
            foreach (var name in "abcd")
                list.Add<Button>($"{name}").Sized(100, 100).IsDefault = name == 'a';
        }
    }

    [Fact]
    public void TheStickStepsOnceAlongItsStrongerAxisHoweverItTremblesAndRepeatsWhenHeld()
    {
        using var test = new TestRuntime();
        AddGrid(test.AddCanvas());

        // The stick trembles but isn't let go until the end, so this is one step. At (0.75, -0.66)
        // the x axis is the stronger one, which makes it a step to the right.
        Assert.Equal("b", Push(test, 0.1f, new(0.3f, 0), new(0.75f, -0.66f), new(0.6f, -0.1f), new(0.9f, 0), default));
        // Now y is the stronger axis, and negative means down: from b to e.
        Assert.Equal("e", Push(test, 0.1f, new(0.3f, -0.9f), default));
        Assert.Equal("d", Push(test, 0.1f, new(-1, 0), default));
        // Held for 0.6 seconds, the push repeats once and goes from d over e to f.
        Assert.Equal("f", Push(test, 0.6f, new(1, 0), default));
    }

    [Fact]
    public void TheRightStickScrollsATextThatTheFocusWouldJumpOver()
    {
        using var test = new TestRuntime();
        var list = test.AddCanvas().Add<ScrollArea>("List").Sized(300, 300);
        list.Content = list.AddColumn();
        list.Content.Add<Button>("First").Sized(100, 50);
        // Can't get the focus, and is far higher than the area of 300: a step from First to Last
        // would skip what it says.
        list.Content.Add("Text").Sized(100, 2000);
        list.Content.Add<Button>("Last").Sized(100, 50);
        test.Step();

        // The second argument is the right stick, here pushed fully down. Half a second should
        // scroll by 400 to 800, which is a speed of 800 to 1600 a second.
        test.Runtime.Input.FeedSticks(default, -Vector2.UnitY);
        test.Run(0.5f);

        Assert.InRange(list.Offset, 400, 800);
    }

    [Fact]
    public void AStickThatWasStillWalkingWhenAWindowOpenedDoesNotMoveItsFocus()
    {
        using var test = new TestRuntime();
        test.Runtime.Input.WantsPointerCaught = true;
        var window = test.AddCanvas().Hidden().With(canvas => canvas.NeedsPointer = true);
        AddGrid(window);
        // Pushes the stick while the window is still hidden; it is not let go before the window
        // opens.
        Push(test, 0.1f, Vector2.UnitX);

        window.Shown = true;

        // The stick stays where it was for a whole second, long enough to repeat, and yet the
        // focus stays at a. Only letting go and pushing anew counts as a step, to b.
        Assert.Equal("a", Push(test, 1, Vector2.UnitX));
        Assert.Equal("b", Push(test, 0.1f, default, Vector2.UnitX));
    }

    [Fact]
    public void AButtonsKeyWorksOnlyWhileTheButtonCouldBeClicked()
    {
        using var test = new TestRuntime();
        var button = test.AddCanvas().Add<Button>("Use").Sized(100, 100).With(b => b.Keys = [Key.E]);
        var cover = test.AddCanvas(1).AddImage("Cover").Filling().With(image => image.CatchesPointer = true).Hidden();
        var heard = "";
        button.Pressed += () => heard += "v";
        button.Released += () => heard += "^";
        button.Clicked += () => heard += "!";
        test.Step();

        test.Press(Key.E);
        test.Runtime.Input.FeedKey(Key.E, isDown: true);
        test.Step();
        // The cover comes while the key is held. The button is then released without a click, and
        // the whole press after that isn't heard at all: "v^!" from the first press, "v^" from the
        // second, nothing from the third.
        cover.Shown = true;
        test.Step();
        test.Runtime.Input.FeedKey(Key.E, isDown: false);
        test.Step();
        test.Press(Key.E);

        Assert.Equal("v^!v^", heard);
    }

    [Fact]
    public void ALongDropDownIsWalkedWithKeysAndEscapeClosesOnlyTheList()
    {
        using var test = new TestRuntime();
        var dropDown = test.AddCanvas().Add<DropDown>("Choice").Sized(300, 60);
        dropDown.Popup = dropDown.AddColumn().Hidden();
        dropDown.List = dropDown.Popup.Add<ScrollArea>("List").With(list => list.Content = list.AddColumn());
        dropDown.AddEntry = (parent, option, _) => parent.Add<Button>(option.Text).Sized(null, 60);
        dropDown.Options = [.. Enumerable.Range(0, 29).Select(i => new DropDownOption($"Option{i}"))];
        dropDown.SetSilently(3);
        test.Step();

        // Tab brings the focus to the control, Return opens the list at the present value 3, and
        // 20 steps down lead to 3 + 20 = 23, which the second Return picks.
        Key[] keys = [Key.Tab, Key.Return, .. Enumerable.Repeat(Key.Down, 20), Key.Return];
        Array.ForEach(keys, test.Press);
        Assert.Equal((23, false, true), (dropDown.Value, dropDown.IsOpen, dropDown.HasFocus));

        test.Run(0.5f);
        test.Press(Key.Return);
        // The list must open with the chosen entry in view, far down among 29 entries of 60 each.
        Assert.NotNull(test.Runtime.Interface.ClickPoint("Option23"));
        // The first Escape closes the list and is told as taken, so that others can leave it
        // alone. The second finds no open list and is not taken.
        test.Press(Key.Escape);
        Assert.Equal((false, true), (dropDown.IsOpen, test.Runtime.Interface.TookCancelKey));
        test.Press(Key.Escape);
        Assert.False(test.Runtime.Interface.TookCancelKey);
    }

    [Fact]
    public void AFieldFiltersAndLimitsWhatIsTypedOrPastedAndKeepsKeysFromButtons()
    {
        using var test = new TestRuntime();
        var (canvas, input) = (test.AddCanvas(), test.Runtime.Input);
        var field = canvas.Add<TextField>("Code").Sized(300, 60).With(f => (f.MaxLength, f.Accepts) = (6, char.IsDigit));
        // V is also the second half of the paste below, so this button would hear it if the field
        // didn't keep its keys to itself.
        canvas.Add<Button>("Use").At(Anchor.Top).Sized(50, 50).With(b => b.Keys = [Key.V]).Clicked += () =>
            Assert.Fail("The key was typed.");
        string? submitted = null;
        field.Submitted += text => submitted = text;

        test.Click("Code");
        // The letter is dropped, which leaves "123". Left puts the cursor before the 3, and
        // Backspace removes the 2: "13", with the cursor in between.
        input.FeedText("1a23");
        Array.ForEach([Key.None, Key.Left, Key.Backspace], test.Press);
        // Without the line break six digits remain, but with a MaxLength of 6 there is room for
        // four. 9876 goes in between 1 and 3 and gives "198763".
        test.Runtime.Desktop.Clipboard = "98\n7654";
        // Stays down for the rest of the test, so that V means pasting; Return submits all the
        // same.
        input.FeedKey(Key.LeftCtrl, isDown: true);
        Array.ForEach([Key.V, Key.Return], test.Press);

        Assert.Equal(("198763", false), (submitted, input.WantsText));
    }

    private static Control? Move(TestRuntime test, Control from, Key key)
    {
        // Moves nothing, but makes the window give out its first focus, so that this can't happen
        // later and undo the focus set next.
        test.Press(Key.PadGuide);
        test.Step();
        test.Runtime.Interface.Focused = from;
        test.Press(key);
        test.Step();
        return test.Runtime.Interface.Focused;
    }

    /// <summary>Presses each key in turn, and tells where the focus is after each.</summary>
    private static string Walk(TestRuntime test, params Key[] keys) => string.Join(' ', keys.Select(key =>
    {
        // Join runs through the sequence once, so each key is pressed after the focus of the one
        // before was read.
        test.Press(key);
        return test.Runtime.Interface.Focused?.Object.Name;
    }));

    private static void AddGrid(Canvas canvas)
    {
        // Gives the rows "abc" and "def", on which the expected letters rest.
        var grid = canvas.Add("Grid").LaidOut(new Grid(new Vector2(100), 10, Columns: 3));
        foreach (var name in "abcdef")
            grid.Add<Button>($"{name}");
    }

    /// <summary>Holds the left stick in each place in turn, and tells where the focus is then.</summary>
    private static string? Push(TestRuntime test, float seconds, params Vector2[] places)
    {
        // A place of default lets go of the stick and so ends a push; without it the next place
        // would count as the same push going on.
        foreach (var place in places)
        {
            test.Runtime.Input.FeedSticks(place, default);
            test.Run(seconds);
        }

        return test.Runtime.Interface.Focused?.Object.Name;
    }
}
