using Gloamvale.Game.Contracts;

namespace Gloamvale.Game.Skins.City;

/// <summary>
/// Puts elements on the level's own meshes, which the menu and the last film show too: so the town is as it was when the level ends.
/// What moves or can be used is no part of it.
/// </summary>
public sealed class TownDress : IDisposable
{
    private readonly Dictionary<(QuarterId, CategoryId), List<MeshRenderer>> _parts = [];
    private readonly Dictionary<(QuarterId, CategoryId), ModelNode?> _looks = [];
    private readonly Ornaments _ornaments;
    private readonly Snowfall _snow;
    private readonly Lazy<Shelter> _shelter;

    public TownDress(Scene scene, LevelModel? level = null)
    {
        _shelter = new Lazy<Shelter>(() => new Shelter([.. _parts.Values.SelectMany(parts => parts).Where(part => part.IsCulledInPieces)]));
        _ornaments = new Ornaments(scene);
        _snow = scene.Add(nameof(Snowfall)).Add<Snowfall>();
        foreach (var (thing, extras) in level?.All("Vis_") ?? [])
        {
            if (extras.Flag("moving") || !Enum.TryParse(extras.Text("quarter"), out QuarterId quarter)
                || !Enum.TryParse(extras.Text("category"), out CategoryId category) || thing.Get<MeshRenderer>() is not { } renderer)
                continue;

            if (!_parts.TryGetValue((quarter, category), out var parts))
                _parts[(quarter, category)] = parts = [];
            if (!parts.Exists(part => part.Mesh == renderer.Mesh))
                parts.Add(renderer);
        }
    }

    /// <summary>In place of what the slot wore. A look of null is the town's own.</summary>
    public void Wear(QuarterId quarter, CategoryId category, ModelNode? look)
    {
        _looks[(quarter, category)] = look;
        var paints = look is null ? null : new CityPaints(look.Extras, _shelter);
        foreach (var part in _parts.GetValueOrDefault((quarter, category)) ?? [])
            part.Mesh.Repaint(paints?.On(part));
    }

    /// <summary>Once after any number of changes.</summary>
    public void HangOrnaments()
    {
        _ornaments.Show(_looks);
        _snow.Places.Clear();
        foreach (var slot in _looks.Where(look => look.Value?.Extras.Flag("snow") == true && _parts.ContainsKey(look.Key))
            .Select(look => look.Key))
            _snow.Places.Add(_parts[slot].Aggregate(Bounds.Empty, static (all, part) => all.Including(part.Bounds)));
    }

    public void Dispose()
    {
        foreach (var part in _parts.Values.SelectMany(parts => parts))
            part.Mesh.Repaint(null);
    }
}
