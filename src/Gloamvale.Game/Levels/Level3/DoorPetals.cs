namespace Gloamvale.Game.Levels.Level3;

/// <summary>The four petals that shut a door's round mouth: upper, left, lower and right.</summary>
internal static class DoorPetals
{
    public const string Model = "Models/Level3/DoorPetal";
    public const float Middle = 1.25f;

    // A little more than the mouth's radius, whose edge is too thin to hide a tip.
    private const float Travel = 1.53f;

    public static SceneObject[] Add(SceneObject door) => [.. Enumerable.Range(0, 4).Select(quarter =>
    {
        var petal = door.AddChild("Petal", Vector3.UnitY * Middle);
        petal.LocalAngles = new Vector3(0, 0, 90 * quarter);
        foreach (var part in door.Runtime.Content.Require<Model>(Model).Instantiate(petal).Renderers)
            part.CastsShadow = false;
        return petal;
    })];

    public static Vector3 TravelOf(SceneObject petal) => Vector3.Transform(Vector3.UnitY * Travel, petal.LocalRotation);
}
