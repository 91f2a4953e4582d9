using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins;

// A box is saved at every stage: as a count, then as a drawn skin, until that is unlocked or sold.
public partial class SkinsController
{
    // Drawn ones for which no box opens.
    private readonly List<Skin> _spares = [];

    /// <summary>There is something to open or to sell. The running scene's <c>SkinBoxLoader</c> puts on the show.</summary>
    public event Action? BoxesWaiting;

    public void AddSkinBoxCount(NpcType type, int amount) => _saves.AddBoxes(type, Math.Max(0, amount));

    public void TryOpenRemainingSkinboxes()
    {
        if (_saves.DrawnSkinIds.Count > 0 || CharacterWithBoxes() is not null)
            _log.Raise(BoxesWaiting);
    }

    /// <summary>For the cheat panel: every costume comes out of a box, one after another.</summary>
    public void OpenAllSkinsOrderly()
    {
        foreach (var skin in GetAllSkinsList(includeHidden: true).Where(skin => skin.Rarity != SkinRarity.DEFAULT))
            _drops.OpenSkinbox(skin);
    }

    /// <summary>The skin to show next, drawn now if none is waiting. Null when no box is left.</summary>
    public Skin? NextSkinFromBox()
    {
        if (_saves.DrawnSkinIds.Count == 0 && CharacterWithBoxes() is { } character)
        {
            _drops.OpenSkinbox(character.NpcType);
            _saves.AddBoxes(character.NpcType, -1);
        }
        return GetSkin(_saves.DrawnSkinIds.FirstOrDefault());
    }

    /// <summary>For a skin that was won or given. One that the player has already is shown and sold, like a spare from a box.</summary>
    public void ReceivePrize(string? skinId, string? source)
    {
        if (GetSkin(skinId) is not { IsUnlocked: true } spare)
        {
            UnlockSkin(skinId, source);
            return;
        }

        _spares.Add(spare);
        HandleSkinboxOpen(spare);
    }

    /// <summary>It came without a box, and can only be sold.</summary>
    public bool IsSpare(Skin drawn) => _spares.Contains(drawn);

    /// <summary>Unlocks a drawn skin. False for a duplicate, which is left to <see cref="SellSkin"/>.</summary>
    public bool CheckIsNewSkinFromBox(Skin skin)
    {
        if (skin.IsUnlocked)
            return false;

        _saves.DrawnSkinIds.Remove(skin.Id);
        UnlockSkin(skin.Id, SkinBoxSource);
        return true;
    }

    /// <summary>Pays for a duplicate. The skin stays owned.</summary>
    public void SellSkin(Skin skin)
    {
        _saves.DrawnSkinIds.Remove(skin.Id);
        _spares.Remove(skin);
        _apples.AddGoldenApples(skin.SellPrice, skin.Rarity);
    }

    /// <summary>Gives the player what a drawn skin is worth, for a show that was cut short.</summary>
    public void SettleWithoutShow(Skin skin)
    {
        if (!CheckIsNewSkinFromBox(skin))
            SellSkin(skin);
    }

    private SkinsControllerData? CharacterWithBoxes() => _characters.FirstOrDefault(each => _saves.GetBoxCount(each.NpcType) > 0);

    private void HandleSkinboxOpen(Skin skin)
    {
        _saves.DrawnSkinIds.Add(skin.Id);
        _log.Raise(BoxesWaiting);
    }

    private void SettleWhatTheLastRunDrew()
    {
        foreach (var skin in _saves.DrawnSkinIds.Select(GetSkin).OfType<Skin>().ToList())
            SettleWithoutShow(skin);
        _saves.DrawnSkinIds.Clear();
    }
}
