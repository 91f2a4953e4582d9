namespace Gloamvale.Game.Core.Display;

/// <summary>Freezes the look of some renderers, and thaws it again.</summary>
public sealed class Ice(params IReadOnlyList<Drawable> parts)
{
    private Material[][]? _thawed;

    public void Freeze()
    {
        if (_thawed is not null)
            return;

        _thawed = [.. parts.Select(static part => Array.FindAll(part.Materials, static material => !material.IsCoat))];
        foreach (var part in parts)
            part.SetFreezeShader();
    }

    // Glows and outlines come and go meanwhile, and are not ours to restore.
    public void Thaw()
    {
        foreach (var (part, materials) in parts.Zip(_thawed ?? []))
            part.Materials = [.. materials, .. part.Materials.Where(static material => material.IsCoat)];
        _thawed = null;
    }
}
