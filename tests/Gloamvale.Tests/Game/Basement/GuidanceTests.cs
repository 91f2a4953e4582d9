/*
 * Checks two aids to the player, the journal's hint and the glow on the map, in a level whose
 * probe is switched off so that it can't disturb them.
 */
using Gloamvale.Engine.Interface.Controls;
using Gloamvale.Game.Ai;
using Gloamvale.Game.Core.Events;
using Gloamvale.Game.Ui.Level.Journal;

namespace Gloamvale.Tests.Game.Basement;

public sealed class GuidanceTests
{
    [Fact]
    public void TheJournalOpensAtTheCurrentTaskWithItsHint()
    {
        using var cistern = Cistern.Quiet();
        cistern.Game.Play("solve Neighbor_Quest2_Task10\nwait 2\npress J\nwait 1");

        var slip = cistern.Game.Runtime.Scenes.Active.GetAll<DetectiveHintView>().Single();
        var page = slip.Object.GetInParents<ScrollArea>()!.ScreenRect;
        // The slip must begin at least 60 below the top of the page and end within it: on a page
        // from 100 to 500, one that begins at 150 fails.
        Assert.InRange(slip.ScreenRect.Position.Y - 60, page.Position.Y, page.End.Y);
        Assert.InRange(slip.ScreenRect.End.Y, page.Position.Y, page.End.Y);
    }

    [Fact]
    public void TheMapStopsGlowingAfterAnAlarmThatNobodyCallsOffButNotDuringAChase()
    {
        using var cistern = Cistern.Quiet();
        var (glow, chase) = (cistern.Named<Element>("Chase"), cistern.Game.Get<ChaseSoundController>());

        cistern.Game.Get<EventAggregator>().Publish<IAlertEvent, Vector3, bool>(Vector3.Zero, true);
        cistern.Run(1);
        Assert.True(glow.Shown);
        cistern.Run(4);
        Assert.False(glow.Shown);

        chase.StartChase(this);
        cistern.Game.Get<EventAggregator>().Publish<IAlertEvent, Vector3, bool>(Vector3.Zero, false);
        // Six seconds are more than the five after which the glow was gone above, so the chase
        // must be what keeps it.
        cistern.Run(6);
        Assert.True(glow.Shown);
    }
}
