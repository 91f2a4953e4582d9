/*
 * Checks that a level can be collected once it has been left: Visit plays into it, keeps only a
 * weak reference to its root and returns to the menu.
 */
using System.Runtime.CompilerServices;
using Gloamvale.Game.Levels.Level1;
using Gloamvale.Tests.Game.Boot;

namespace Gloamvale.Tests.Game.Levels;

public sealed class LevelMemoryTests
{
    /// <summary>Fails when something of the level stays subscribed to a service of the project.</summary>
    [Fact]
    public void NothingKeepsAnEarlierVisitToTheLevelAlive()
    {
        using var road = new Road().ToMenu();
        road.Runtime.Scenes.Add(new Level1Scene());

        var firstVisit = Visit(road, "DIFFICULTY_NEW_GAME");
        // After a second visit, a service that keeps just the latest level no longer holds the
        // first.
        Visit(road, "DIFFICULTY_CONTINUE", "MENU_PLAY");
        GC.Collect();

        Assert.False(firstVisit.IsAlive);
    }

    /// <summary>
    /// Inlined, its temporary references to the root could live on in the test's frame and survive
    /// the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Visit(Road road, params string[] buttons)
    {
        road.Click(["MENU_PLAY", .. buttons, "LOADING_CONTINUE"]).Test.Run(1);
        var level = new WeakReference(road.Get<LevelModel>().Root);
        road.BackToMenu();
        return level;
    }
}
