/*
 * Keeps the promo codes already used, as a list that the controller asks before it pays and adds
 * to when it does.
 */
using Gloamvale.Game.Data.Files;
using Gloamvale.Game.Data.Holders;

namespace Gloamvale.Game.Rewards.PromoCodes;

public struct PromocodesSaveData
{
    public List<PromocodeSaveData>? SaveData;

    /// <summary>
    /// A save without a list counts as no code used.
    /// </summary>
    public readonly bool IsPromocodeUsed(string code) => (SaveData ?? []).Exists(saved => saved.promocode == code && saved.isUsed);

    /// <summary>
    /// Doesn't look for duplicates, so ask IsPromocodeUsed first.
    /// </summary>
    public void SetPromocodeUsed(string code) => (SaveData ??= []).Add(new() { promocode = code, isUsed = true });
}

public struct PromocodeSaveData
{
    public string? promocode;
    public bool isUsed;
}

public sealed class PromocodesSaveHolder(ILocalDataProvider files, IHoldersRegistry registry)
    : DataHolder<PromocodesSaveData>(files, registry)
{
    protected override PromocodesSaveData CreateDefault() => new() { SaveData = [] };
}
