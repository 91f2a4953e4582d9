/*
 * Checks the reuse of views through ViewPool, the spawning of groups through SpawnProvider, and
 * the loading and unloading of assets by owner. Start gives all tests a scene with a pool, a view
 * set-up that does nothing and a template for crates; a test adds its own spawn data through the
 * build callback. Views go from the pool to a user with PopAsync or SpawnAsync and back with Push
 * or Despawn. The tests follow that path through reuse, failure and scene changes.
 */
using Gloamvale.Game.Core.Assets;
using Gloamvale.Game.Core.Spawn;
using Gloamvale.Game.Ui.Framework.Views;
using Gloamvale.Game.World.Spawners;

namespace Gloamvale.Tests.Game.Core;

public sealed class PoolTests
{
    private const string Crate = "TestCrate";

    [Fact]
    public void AReturnedViewComesBackAtItsNewPoseWithoutItsFormerOwnersTraces()
    {
        using var game = Start();
        var pool = game.Get<ViewPool>();
        var shelf = game.Runtime.CreateObject("Shelf", new Vector3(5, 0, 0));
        var crate = game.Test.Await(pool.PopAsync<CrateView>(Crate, additionalData: """{"apples":3}"""))!;
        var returns = 0;
        crate.Pushed += _ => returns++;
        Assert.Equal(3, crate.additionalData.apples);

        crate.Push();
        // A second Push must neither raise the event again nor put the crate into the pool twice.
        // In the latter case the two pops below would hand one crate to two users.
        crate.Push();
        Assert.False(crate.Object.IsActive);

        Assert.Same(crate, game.Test.Await(pool.PopAsync<CrateView>(Crate, Vector3.One, Quaternion.Identity, shelf)));
        Assert.NotSame(crate, game.Test.Await(pool.PopAsync<CrateView>(Crate)));
        Assert.Equal((1, 0, true), (returns, crate.additionalData.apples, crate.Object.IsActive));
        // The pose is given in world space: (1, 1, 1) under a shelf at (5, 0, 0) is (-4, 1, 1)
        // locally.
        Assert.Equal(new Vector3(-4, 1, 1), crate.Object.LocalPosition);
    }

    [Fact]
    public void AViewThatIsUsedAgainIsFreeOfItsLastUsersTweensAndTasks()
    {
        using var game = Start();
        var pool = game.Get<ViewPool>();
        var crate = game.Test.Await(pool.PopAsync<CrateView>(Crate))!;
        var lid = crate.Object.AddChild("Lid");
        var first = crate.Token;
        crate.Object.ScaleTo(0, 1);
        // The lid's move is still behind the pause when the crate is returned at 0.5 seconds, so
        // tweens that have not begun must be stopped as well, also those on child objects.
        game.Runtime.Tweens.Sequence().Pause(1).Then(lid.MoveLocalTo(Vector3.One, 1));
        game.Test.Run(0.5f);

        crate.Push();
        // A view in the pool has a cancelled token, and taking it out again gives it a fresh one.
        Assert.True(first.IsCancellationRequested && crate.Token.IsCancellationRequested);

        Assert.Same(crate, game.Test.Await(pool.PopAsync<CrateView>(Crate)));
        var second = crate.Token;
        // Two seconds are longer than what was left of either tween, so a survivor would have
        // changed the scale or moved the lid.
        game.Test.Run(2);
        Assert.Equal((Vector3.One, Vector3.Zero, false), (crate.Object.LocalScale, lid.LocalPosition, second.IsCancellationRequested));

        var ofAPart = lid.Add<BoxCollider>().Token;
        crate.Object.Destroy();
        Assert.True(second.IsCancellationRequested && ofAPart.IsCancellationRequested);
    }

    [Fact]
    public void AGroupIsFedByEveryInstallerAndDespawnTakesOnlyWhatIsStillItsOwn()
    {
        using var game = Start(scene =>
        {
            // The shelf is turned by 90 degrees, so one unit along its Z axis points along the
            // world's X axis and the first crate lands at (6, 0, 0).
            var shelf = scene.Add("Shelf", new Vector3(5, 0, 0));
            shelf.Angles = new Vector3(0, 90, 0);
            scene.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, [new(Crate, Vector3.UnitZ, parent: shelf)])));
            scene.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, [new(Crate, Vector3.UnitY, new Vector3(0, 45, 0))])));
        });
        var spawner = game.Get<SpawnProvider>();

        // Nothing is installed for the Ghost group, which must simply add no views. The rest come
        // in the order of their installers.
        var views = game.Test.Await(spawner.SpawnAsync(SpawnType.Ghost, SpawnType.Main));
        Assert.Equal(0, Vector3.Distance(new Vector3(6, 0, 0), views[0].Object.Position), 3f / 1000);
        Assert.Equal(45, views[1].Object.Angles.Y, 3f / 1000);

        views[0].Push();
        // The first crate is returned and taken by another user. Despawn must then leave it
        // active, although the spawner once made it.
        Assert.Same(views[0], game.Test.Await(game.Get<ViewPool>().PopAsync<View>(Crate)));
        spawner.Despawn(SpawnType.Main, SpawnType.Hard);
        Assert.Equal([true, false], views.Select(view => view.Object.IsActive));
    }

    [Fact]
    public void ViewsAreSetUpBeforeTheSpawnerHandsThemOver()
    {
        using var game = Start(scene => scene.Container.Install(new SpawnInstaller(new SpawnData(SpawnType.Main, [new(Crate)]))));
        var setUp = new SlowSetUp();

        // Passing the set-up by hand makes the spawner use it in place of the bound one. The spawn
        // must stay unfinished until Done is set.
        var spawning = game.Runtime.Scenes.Active.Container.Create<SpawnProvider>(setUp).SpawnAsync(SpawnType.Main);
        game.Test.Step(5);
        Assert.False(spawning.IsCompleted);
        setUp.Done.SetResult();

        Assert.Equal(game.Test.Await(spawning), setUp.Views);
    }

    [Fact]
    public void ALongSpawnYieldsAndEndsWithItsScene()
    {
        var crates = new SpawnData(SpawnType.Main, [new(Crate), new(Crate)]);
        using var game = Start(scene => scene.Container.Install(new SpawnInstaller(crates)), isRepeatable: false);
        var spawner = game.Get<SpawnProvider>();

        var spawning = spawner.SpawnAsync(
            item =>
            {
                // The delay makes the first crate use up enough time for the spawner to yield
                // before the second, so the next scene loads while the spawn is under way.
                Thread.Sleep(40);
                return spawner.ViewSpawn(item);
            },
            SpawnType.Main);
        var next = game.Load("Next");

        Assert.True(spawning.IsCanceled);
        // Inactive views are included so that a leftover crate cannot hide by being switched off.
        Assert.Empty(next.GetAll<View>(includeInactive: true));
    }

    [Fact]
    [MayLog("NoSuchThing")]
    public void AGroupThatFailedHalfWayCanStillBeTakenBack()
    {
        // The first crate is already in the scene when the second key fails. The spawner must have
        // noted it by then, or Despawn could not find it.
        var crates = new SpawnData(SpawnType.Main, [new(Crate), new("NoSuchThing")]);
        using var game = Start(scene => scene.Container.Install(new SpawnInstaller(crates)), isRepeatable: false);
        var spawner = game.Get<SpawnProvider>();

        Assert.Throws<KeyNotFoundException>(() => game.Test.Await(spawner.SpawnAsync(SpawnType.Main)));
        var crate = Assert.Single(game.Runtime.Scenes.Active.GetAll<CrateView>());
        spawner.Despawn(SpawnType.Main);

        Assert.False(crate.Object.IsActive);
    }

    [Fact]
    public void AViewThatIsReturnedWhileItsSceneIsTornDownEndsWithIt()
    {
        using var game = Start();
        var shelf = game.Runtime.CreateObject("Shelf").Add<Shelf>();
        // The crate hangs below the shelf, whose OnDestroy returns it to the pool in the middle of
        // the teardown. The pool must not rescue it into the next scene.
        shelf.Crate = game.Test.Await(game.Get<ViewPool>().PopAsync<View>(Crate, shelf.Object))!;

        game.Load("Next");

        Assert.True(shelf.Crate.IsDestroyed);
    }

    [Fact]
    [MayLog("Pear")]
    public void ALabelSwapsWhatAKeyFindsUntilTheOverridesAreCleared()
    {
        using var game = Start();
        var (content, assets) = (game.Runtime.Content, game.Get<AssetProvider>());
        content.Add("Pear", () => "round");
        content.Add("Pear@Pixel", () => "square");
        // The label also covers the crate template, which is no string; loading the strings has to
        // pass over it. The part before the @ names the key that is replaced.
        content.Label("Pixels", "Pear@Pixel", Crate);

        game.Test.Await(assets.CacheResourcesOverrides<string>(["Pixels"]));
        Assert.Equal("square", game.Test.Await(assets.Get<string>(new Owner(), "Pear")));

        assets.ClearResourcesOverrides();
        Assert.Equal("round", game.Test.Await(assets.Get<string>(new Owner(), "Pear")));
        // A key that exists with another type counts as not found, as does a label without assets.
        Assert.Throws<KeyNotFoundException>(() => game.Test.Await(assets.Get<Template>(new Owner(), "Pear")));
        Assert.Throws<KeyNotFoundException>(() => game.Test.Await(assets.LoadResourcesStrict<string>(["Nothing"])));
    }

    [Fact]
    public void AnAssetIsUnloadedWithItsLastOwnerUnlessItWasPreloaded()
    {
        using var game = Start();
        var (content, assets) = (game.Runtime.Content, game.Get<AssetProvider>());
        var (first, second) = (new Owner(), new Owner());
        content.Add("Note", () => "note");
        content.Add("Map", () => "map");
        // The first owner asks twice for the same note, yet a single Leave gives up its whole
        // claim.
        game.Test.Await(Task.WhenAll(new[] { first, first, second }.Select(owner => assets.Get<string>(owner, "Note"))));
        game.Test.Await(Task.WhenAll(assets.Get<string>(first, "Map"), game.Get<PreloadedAssets>().Preload<string>(["Map"])));

        first.Leave();
        // Leaving again must not use up the claim of the second owner, so the note is still loaded
        // here.
        first.Leave();
        Assert.True(content.IsLoaded<string>("Note"));

        second.Leave();
        // The map's sole owner has left too, but preloading keeps it in memory.
        Assert.Equal((false, true), (content.IsLoaded<string>("Note"), content.IsLoaded<string>("Map")));
    }

    private static TestGame Start(Action<Scene>? build = null, bool isRepeatable = true)
    {
        var game = new TestGame(startServices: false, isRepeatable: isRepeatable);
        game.Runtime.Content.AddTemplate(Crate, root => root.Add<CrateView>());
        game.Load("Store", scene =>
        {
            scene.Container.Bind<ViewPool>();
            scene.Container.Bind<IViewInit, NoViewSetUp>();
            // The callback comes after the common bindings, and the crate template is registered
            // before the scene loads, so spawn data may name it.
            build?.Invoke(scene);
        });
        return game;
    }

    /// <summary>
    /// The field has the same lower-case name as the key in the JSON passed to PopAsync.
    /// </summary>
    public record struct Cargo(int apples);

    private sealed class CrateView : View<Cargo>;

    private sealed class SlowSetUp : IViewInit
    {
        public List<View> Views { get; } = [];

        /// <summary>
        /// The test completes this itself, which lets it look at the spawner while the set-up is
        /// still pending.
        /// </summary>
        public TaskCompletionSource Done { get; } = new();

        public Task InitializeView(IReadOnlyList<View> views)
        {
            Views.AddRange(views);
            return Done.Task;
        }
    }

    private sealed class Shelf : Component
    {
        public View? Crate { get; set; }

        protected override void OnDestroy() => Crate?.Push();
    }

    private sealed class Owner : IAssetRequestor
    {
        public event Action<IAssetRequestor>? Disposed;

        public void Leave() => Disposed?.Invoke(this);
    }
}
