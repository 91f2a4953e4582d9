using System.Globalization;
using Gloamvale.Game.Core.Time;
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Ads;

/// <summary>The dates are packed as by <see cref="DateTime.ToBinary"/>, in decimal.</summary>
public struct PremiumData
{
    public string? PremiumStartDate;
    public string? EndPremiumDate;
    public bool NoAds;
}

/// <summary>Whether the player is spared the forced ads: for good, or for some days.</summary>
public sealed class PremiumHolder(ILocalDataProvider files, IHoldersRegistry registry, TimeHelper time)
    : DataHolder<PremiumData>(files, registry)
{
    public bool NoAds
    {
        get => Data.NoAds || Premium;
        set => Data.NoAds = value;
    }

    public bool Premium => CurPremiumTime > TimeSpan.Zero;

    public TimeSpan CurPremiumTime => EndPremiumDate - time.NowDateTime;

    public DateTime PremiumStartDate => Unpack(Data.PremiumStartDate);

    public DateTime EndPremiumDate => Unpack(Data.EndPremiumDate);

    /// <summary>The days are added to a period that is still running.</summary>
    public void BuyPremiumDay(int count)
    {
        var from = Premium ? EndPremiumDate : time.NowDateTime;
        if (!Premium)
            Data.PremiumStartDate = Pack(from);
        Data.EndPremiumDate = Pack(from.AddDays(Math.Min(count, (DateTime.MaxValue - from).Days)));
    }

    protected override PremiumData CreateDefault() => new() { PremiumStartDate = "0", EndPremiumDate = "0" };

    private static string Pack(DateTime date) => date.ToBinary().ToString(CultureInfo.InvariantCulture);

    private static DateTime Unpack(string? text)
    {
        var ticks = long.TryParse(text, CultureInfo.InvariantCulture, out var packed) ? packed & ((1L << 62) - 1) : 0;
        return new DateTime(Math.Min(ticks, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
    }
}

/// <summary>The store's narrow door to the no-ads flag.</summary>
public sealed class AdvertisementActivator(PremiumHolder premium)
{
    public bool IsAdsDisabled() => premium.NoAds;

    public void DisableAds() => premium.NoAds = true;
}
