using Gloamvale.Game.Contracts;
using Gloamvale.Game.Contracts.Analytics;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Records;

namespace Gloamvale.Tests.Game.Data;

public sealed class RecordHolderTests : IDisposable
{
    private readonly SaveFiles _saves = new();

    public void Dispose() => _saves.Dispose();

    private TestGame Start(Action<Runtime>? prepare = null) => new(_saves.Folder.Path, prepare);

    [Theory]
    [InlineData(20, -30, 0)]
    [InlineData(int.MaxValue - 1, 5, int.MaxValue)]
    [InlineData(20, 5, 25)]
    public void TheBalanceStaysWithinItsBoundsAndOutlivesTheKey(int first, int second, int expected)
    {
        byte[]? key;
        using (var game = Start())
        {
            var apples = game.Get<ProtectedDataHolder>();
            apples.AddApples(first);
            apples.AddApples(second);
            key = apples.Data.key;
        }

        using var next = Start();
        Assert.Equal(expected, next.Get<IApplesHolder>().GetGoldenApplesCount());
        Assert.NotEqual(key, next.Get<ProtectedDataHolder>().Data.key);
    }

    [Fact]
    [MayLog("could not be loaded")]
    public void ABalanceThatDoesNotDecryptGivesWayToTheSlotBefore()
    {
        using (var game = Start())
            game.Get<ProtectedDataHolder>().AddApples(40);
        using (var vandal = _saves.Start())
        {
            var holder = vandal.Runtime.Project.Resolve<Gloamvale.Game.Data.Holders.RegistryHolder>().GetHolder<ProtectedData>();
            holder.Data.apples = [1, 2, 3];
        }

        using var next = Start();
        Assert.Equal(40, next.Get<IApplesHolder>().GetGoldenApplesCount());
    }

    [Fact]
    public void TheOldBalanceIsCarriedOverOnce()
    {
        using (var game = Start(runtime => runtime.Settings.SetInt("GoldenApples", 250)))
            game.Get<ProtectedDataHolder>().AddApples(-50);

        using var next = Start();
        Assert.Equal(200, next.Get<IApplesHolder>().GetGoldenApplesCount());
    }

    [Fact]
    public void ListenersSeeTheNewBalanceAndTheAmountAskedFor()
    {
        using var game = Start();
        var (apples, gems) = (game.Get<IApplesHolder>(), game.Get<GemsHolder>());
        List<string> heard = [];
        apples.OnApplesChange += () => heard.Add($"={apples.GetGoldenApplesCount()}");
        apples.OnApplesAdd += amount => heard.Add($"+{amount}");
        apples.OnApplesReduce += amount => heard.Add($"-{amount}");
        gems.GemsReduceEvent += amount => heard.Add($"gems -{amount}");
        gems.GemsChangeEvent += () => heard.Add($"gems ={gems.GemsCount}");

        apples.AddGoldenApples(10, product: null);
        apples.ReduceGoldenApples(25, ResourceItemType.Play, ItemId.StopNeighbour);
        gems.AddGems(8);
        gems.ReduceGems(2, new ProductConcrete());

        Assert.Equal(["=10", "+10", "=0", "-25", "gems -2", "gems =6"], heard);
    }

    [Fact]
    public void OptionsOutliveANewGameAndARestartButTheSessionDoesNot()
    {
        using (var game = Start())
        {
            var settings = game.Get<SettingsHolder>();
            (settings.Music, settings.Sensitivity, settings.MusicVolume) = (false, 0.09f, 0.3f);
            game.Get<PlayerDataHolder>().Data.availableLevelsCount = 3;
            game.Get<SessionDataHolder>().Data = new SessionData { questReminderPopupDisabled = true, isGameplayLoaded = true };

            game.Runtime.Project.ResolveAll<IResetGameProgressEvent>().ForEach(holder => holder.OnEvent());

            Assert.True(game.Get<SessionDataHolder>().Data is { questReminderPopupDisabled: false, isGameplayLoaded: true });
        }

        using var next = Start();
        Assert.True(next.Get<SettingsHolder>() is { Music: false, Sounds: true, ClampedSensitivity: 0.05f, MusicVolume: 1 });
        Assert.True(next.Get<PlayerDataHolder>().Data is { availableLevelsCount: 0, lastLevelName: "Level1" });
        Assert.False(next.Get<SessionDataHolder>().Data.isGameplayLoaded);
    }

    [Fact]
    public void ASpecialDeviceIsNewOnlyUntilTheListIsCached()
    {
        using var game = Start();
        var (devices, id) = (game.Get<DeviceIdHolder>(), game.Get<DeviceId>().GetId());

        devices.SetDeviceIds(["other", id]);
        Assert.Equal((true, RoleType.Blogger), (devices.IsFirstEntrance, devices.GetRoleById(id)));
        devices.SetDeviceIds(null);
        Assert.Equal(RoleType.Player, devices.GetRoleById(id));
        devices.SetDeviceIds([id]);
        Assert.False(devices.IsFirstEntrance);
    }
}
