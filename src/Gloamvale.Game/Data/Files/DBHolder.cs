namespace Gloamvale.Game.Data.Files;

public struct DBDto
{
    public string? userId;
}

/// <summary>Keeps a user id as the pass phrase of the saves, in place of the device's. The game does not install it.</summary>
public sealed class DBHolder
{
    private readonly ILocalDataProvider _localDataProvider;
    private readonly DataProtectionProvider _protection;

    public DBHolder(ILocalDataProvider localDataProvider, DataProtectionProvider protection)
    {
        _localDataProvider = localDataProvider;
        _protection = protection;
        Load();
    }

    public string? GetUserId() => _protection.UserId;

    public void SetUserId(string userId)
    {
        _protection.UserId = userId;
        Save();
    }

    public void Save() => _localDataProvider.Save(new DBDto { userId = GetUserId() }, PathType.Persistent);

    public void Load()
    {
        var result = _localDataProvider.TryLoad(out DBDto data, PathType.Persistent);
        _protection.UserId = data.userId;
        if (result is LoadResult.Missing or LoadResult.Damaged)
            Save();
    }
}
