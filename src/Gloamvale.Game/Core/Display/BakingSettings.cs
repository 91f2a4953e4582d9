namespace Gloamvale.Game.Core.Display;

// Light is baked and meshes are joined by the scripts under art/, so at run time these only keep their settings.

public sealed class LightmapModifier : Component
{
    public bool SetTransparentOnBake { get; init; }
    public bool SetTransformOnBake { get; init; }
    public float LocalScaleOnBake { get; init; } = 1;
    public Vector3 LocalOffsetOnBake { get; init; }
    public Material? SharedMaterial { get; init; }
}

public sealed class MeshCombiner : Component
{
    public string? MeshName { get; init; }
    public Mesh? Mesh { get; init; }
    public IReadOnlyList<Material> Materials { get; init; } = [];
}

public sealed class TemplateLightmapData : Component
{
    public IReadOnlyList<Picture> Lightmaps { get; init; } = [];
    public IReadOnlyList<SceneObject> StaticObjects { get; init; } = [];
}
