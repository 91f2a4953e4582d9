/*
 * Plays the quests gallery as a player would, through short text scripts that wait for a state,
 * solve a task, press keys or check a result. Open starts a game, loads the gallery and waits
 * until it is ready, which has to come before any other command. The tests cover a whole run over
 * several sessions, runs under awkward conditions, the levers, and how the person Peter behaves.
 */
using Gloamvale.Gallery.Quests;
using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Damage;
using Gloamvale.Game.Core.Input;
using Gloamvale.Game.Core.Interaction;
using Gloamvale.Game.Inventory;
using Gloamvale.Game.People;
using Gloamvale.Game.Player.Hands;
using Gloamvale.Game.Ui.Framework.Hud;
using Gloamvale.Scripting.Solving;

namespace Gloamvale.Tests.Game.Quests;

public sealed class PicnicTests
{
    [Fact]
    public void ItIsPlayedByKeysAndMouseWithARestartAfterEveryTask()
    {
        using var folder = new TempFolder();
        // Each pass disposes its game before the next one opens, so the saves in the folder are
        // all that carries the run from task to task.
        foreach (var number in Enumerable.Range(1, 6))
        {
            using var game = Open(folder.Path);
            // The quest is still only Available when its first task begins. From the second
            // session on the save must show it as Accepted.
            game.Play($"until task Gallery_Task{number}\nexpect quest 900 {(number == 1 ? "Available" : "Accepted")}");
            game.Play($"solve Gallery_Task{number}");
        }

        using var last = Open(folder.Path);
        last.Play("until quest 900 Completed\nexpect done Gallery_Task6\nexpect not item TractorsKey\nexpect not object Lid");
        Assert.Equal(2, last.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType.Battery));
    }

    [Fact]
    public void TheTestPlayerGetsPastFullPocketsAndAWindowThatIgnoresEscape()
    {
        using var game = Open();
        // Solving starts at the first task although the third is named, so the tasks before it
        // have to be worked through too.
        game.Play("until task Gallery_Task1\ngive Katana 30\nopen SkinOhNoPanel\nsolve Gallery_Task3\nexpect item TractorsKey");
    }

    [Fact]
    public void ItIsPlayedToItsEndThoughListenersFail()
    {
        using var game = Open();
        game.Play("until task Gallery_Task1");
        game.Get<HudHandler>().OnHudActiveSet += Fail;
        game.Get<InputSystem>().OnSpecialButtonStateChange += Fail;
        // This event passes no value, so a lambda calls Fail with a dummy argument.
        game.Get<PlayerRaycaster>().OnTarget += static () => Fail(0);
        game.Get<ItemsHolder>().OnMoveEvent += Fail;
        game.Get<ItemsHolder>().OnCountEvent += Fail;

        game.Play("solve Gallery_Task6\nuntil quest 900 Completed");
        // An empty list would mean that no listener had failed, and the run would have proved
        // nothing.
        Assert.NotEmpty(game.Test.TakeExceptions());

        static void Fail<T>(T value) => throw new InvalidOperationException();
    }

    [Fact]
    public void EveryLeverCanBePulledThroughAllOfItsPositions()
    {
        using var game = Open();
        // Names and pulls are paired by position, and Zip ends with the shorter list. A lever
        // added to Levers.Names needs its number of pulls in the same place here.
        foreach (var (name, pulls) in Levers.Names.Zip([8, 6, 3, 3, 2, 4, 2, 3, 1]))
        {
            for (var i = 0; i < pulls; i++)
            {
                game.Runtime.Scenes.Active.Find($"Lever{name}")!.Require<IInteractable>().Interact();
                game.Test.Run(0.7f);
                // The solver is made anew after each pull because the scene has changed, and the
                // script it returns is played before the next pull.
                game.Play(new Solver(game.Runtime).Settle());
            }
        }
    }

    [Fact]
    public void APersonTurnsToThePlayerAndThawsWhole()
    {
        using var game = Open();
        var peter = game.Runtime.Scenes.Active.Find("Peter")!.Require<Npc>();
        // ToList reads the renderers now. Without it the query would run only in the final
        // comparison, after the thaw, and would compare the looks with themselves.
        var looks = peter.Renderers.Select(renderer => renderer.Materials).ToList();
        game.Play("place -2 0 6 0 0\nwait 2");
        Assert.Equal(1, peter.Animator.Object.Forward.Z, 0.01f);

        peter.HandleBulletHit(BulletAttribute.Freeze);
        peter.Stun(StunType.Freeze);
        // Cheering him up must not cut the freeze short, as the next check shows.
        peter.TryMakeHappy();
        Assert.True(peter.IsFrozen);
        game.Test.Run(6);
        // After six seconds he is no longer frozen but not idle yet either, so thawing has a stage
        // of its own before he is himself again.
        Assert.Equal((false, false), (peter.IsFrozen, peter.IsIdle));
        game.Test.Until(() => peter.IsIdle);
        Assert.Equal(looks, peter.Renderers.Select(renderer => renderer.Materials));
    }

    [Fact]
    public void OneWhoKeepsLookingAtAPersonCanSpeakToHimAgain()
    {
        using var game = Open();
        var talks = 0;
        game.Runtime.Scenes.Active.Find("Peter")!.Require<Npc>().OnInteracted += () => talks++;

        // Three presses make two talks: the one 0.3 seconds after the first is too early to begin
        // another, and the one eight seconds later counts although he has not looked away.
        game.Play("goto Peter\nface Peter\nwait 0.3\npress E\nwait 0.3\npress E\nwait 8\npress E");

        Assert.Equal(2, talks);
    }

    private static TestGame Open(string? folder = null)
    {
        var game = new TestGame(folder);
        game.Test.Load(QuestsGallery.SceneName);
        game.Play("until ready");
        return game;
    }
}
