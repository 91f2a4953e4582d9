namespace Gloamvale.Game.World.Effects;

/// <summary>Gives each material a timer of its own that runs from 0 to 1, over and over, as "_ETime".</summary>
public sealed class MaterialExternalTime(params (Material Material, float Speed)[] materials) : Component, IUpdate
{
    private readonly float[] _timers = new float[materials.Length];

    /// <summary>How far the material's picture slides in one round of its timer.</summary>
    public Vector2 Slide { get; init; } = Vector2.UnitY;

    public void Update()
    {
        for (var index = 0; index < materials.Length; index++)
        {
            var (material, speed) = materials[index];
            var time = _timers[index] + Clock.Delta * speed;
            material.Set("_ETime", time);
            material.Set("_Offset", new Vector4(Slide * time, 0, 0));
            _timers[index] = time - MathF.Floor(time);
        }
    }
}

/// <summary>Four clocks, each at its own pace, as "_ScriptTime" of these renderers alone. The first two slide the picture.</summary>
public sealed class ShaderMaterialScriptTime(params Drawable[] renderers) : Component, IUpdate
{
    public float TimeMultGlobal { get; set; } = 1;

    public Vector4 TimeMult { get; set; } = Vector4.One;

    public Vector4 Time { get; set; }

    public void Update()
    {
        Time += TimeMult * Clock.Delta * TimeMultGlobal;
        foreach (var renderer in renderers)
        {
            var material = renderer.OwnMaterial();
            material.Set("_ScriptTime", Time);
            material.Set("_Offset", Time);
        }
    }
}

/// <summary>Tells a projector's material where its object is, as "_projectorPosition".</summary>
public sealed class ProjectorPositionToShader(Material projector) : Component, IUpdate
{
    public void Update() => projector.Set("_projectorPosition", new Vector4(Object.Position, 0));
}
