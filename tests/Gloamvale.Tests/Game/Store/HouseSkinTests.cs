using Gloamvale.Engine.Storage;
using Gloamvale.Game.Data.Cloud;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Skins.Houses;

namespace Gloamvale.Tests.Game.Store;

public sealed class HouseSkinTests : IDisposable
{
    private const string Winter = "skin_house_winter";

    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory]
    [InlineData("""{"sourcesOfBoughtSkins":{"skin_house_winter":"bundle","skin_house_gone":null}}""", true)]
    [InlineData("""{"sourcesOfBoughtSkins":null}""", false)]
    public void ARecordOfAnOlderVersionKeepsItsHousesAndIsNoProgressForTheCloud(string old, bool isOwned)
    {
        using (var older = new TestGame(_folder.Path))
            WriteRecord(older, old);
        using var game = new TestGame(_folder.Path);
        var houses = game.Get<HouseSkinSavesHolder>();

        Assert.Equal((isOwned, true, "SKIN_DEFAULT"), (houses.IsSkinBought(Winter), houses.IsSkinBought("SKIN_DEFAULT"), houses.EquippedSkin));
        Assert.Equal(isOwned ? ["bundle"] : null, houses.Data.GetSourceOfReceiptData(Winter).sourceOfReceipt);
        Assert.Equal(Progress(old), Progress(Json.Write(houses.Data)));

        houses.UnlockSkin("skin_house_spring", "bundle");
        Assert.NotEqual(Progress(old), Progress(Json.Write(houses.Data)));

        static string Progress(string json) =>
            ProgressFingerprint.Of(new SaveSnapshot { files = [new() { path = "HouseSkinSaveData0.data", json = json }] });
    }

    private void WriteRecord(TestGame game, string json)
    {
        game.Test.Step();
        foreach (var file in Directory.GetFiles(_folder["AppData"], "HouseSkinSaveData*"))
            File.WriteAllBytes(file, game.Get<IRawDataParser>().FromJson(json));
    }
}
